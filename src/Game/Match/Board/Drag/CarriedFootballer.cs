using System.Numerics;
using Game.Footballers;
using Game.Match.Pitch;
using Game.Match.Show;

namespace Game.Match.Board;

/// <summary>A footballer who hangs on the pointer, and shows what he would be worth where he would stand.</summary>
internal sealed class CarriedFootballer(FootballerAvatar avatar)
{
    public static readonly Vector3 BeforePointer = new(0, 0, 1);

    private Node? shownOn;

    public FootballerAvatar Avatar => avatar;

    private HeldFootballer Held => avatar.GetComponent<HeldFootballer>()!;

    /// <param name="place">Where he would stand if he were let go now.</param>
    public void Follow(Vector3 point, Node? place)
    {
        MoveTo(place?.Transform.Position ?? point + BeforePointer, place is not null);
        ShowPowersOn(place ?? OwnLine());
    }

    /// <param name="snaps">It is a place where he may stand.</param>
    public void MoveTo(Vector3 point, bool snaps) => Held.Hold(point, snaps);

    /// <summary>He is shown or hidden as a whole, and comes out of his card with a pop.</summary>
    public void SetVisible(bool visible)
    {
        if (avatar.Owner.ActiveSelf == visible) return;
        avatar.Owner.SetActive(visible);
        if (visible) Held.PopOut();
    }

    public void ShowPowersOn(Node? node)
    {
        if (node is null || node == shownOn) return;
        shownOn = node;
        avatar.StatsHandler.ApplyDebuff(avatar.FootballerData, node);
        avatar.VisualiseFootballerStats();
    }

    private Node? OwnLine() => Array.Find(StadiumManager.Instance.Stadium!.NodeController.GetNodes(!avatar.IsOpponent),
        node => !FootballerStatUtils.ShouldApplyDebuff(node.NodeType, avatar.FootballerData.Footballer.GetType()));
}
