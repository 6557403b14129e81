using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>Shows a footballer as he would be with one star more.</summary>
public sealed class FootballerMergeVisualiser(FootballerAvatar avatarInNode)
{
    public void ShowAsMergeable()
    {
        avatarInNode.StatsHandler.UpgradeToNextStar(this);
        avatarInNode.VisualiseFootballerStats();
    }

    public void ResetShowingAsMergeable()
    {
        avatarInNode.StatsHandler.DowngradeToPreviousStar(this);
        avatarInNode.VisualiseFootballerStats();
    }
}
