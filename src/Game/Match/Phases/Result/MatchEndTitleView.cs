/*
 * Shows the match's result by switching on one of three texts. Nothing here switches a text off,
 * so call just one method per view.
 */
using Engine;

namespace Game.Match.Phases;

/// <summary>The scarf with the match's result.</summary>
public sealed class MatchEndTitleView : Component
{
    [Serialized] private SceneObject victoryText = null!, defeatText = null!, drawText = null!;

    public void ShowVictoryText() => victoryText.SetActive(true);

    public void ShowDefeatText() => defeatText.SetActive(true);

    public void ShowDrawText() => drawText.SetActive(true);
}
