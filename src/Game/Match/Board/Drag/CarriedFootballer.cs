using System.Numerics;
using Engine;
using Game.Footballers;
using Game.Match.Pitch;
using Game.Match.Show;

namespace Game.Match.Board;

/// <summary>A footballer who hangs on the pointer, and shows what he would be worth where he would stand.</summary>
internal sealed class CarriedFootballer(FootballerAvatar avatar)
{
    public static readonly Vector3 BeforePointer = new(0, 0, 1);

    private static readonly Vector3 Beside = new(0.45f, 0, 0.5f);

    private Node? shownOn;
    private HandCard? card;

    public FootballerAvatar Avatar => avatar;

    private HeldFootballer Held => avatar.Held;

    /// <param name="point">Under the pointer.</param>
    /// <param name="place">Where he would stand if he were let go now.</param>
    /// <param name="home">Where he stands until then; null for somebody new, who shows what he is worth at his best.</param>
    public void Follow(Vector3 point, Node? place, Node? home = null)
    {
        MoveTo(place is null ? point + BeforePointer : PlaceOn(place), place is not null);
        ShowPowersOn(place ?? home ?? OwnLineOf(avatar));
    }

    /// <param name="point">On the pitch.</param>
    /// <param name="snaps">It is a place where he may stand.</param>
    public void MoveTo(Vector3 point, bool snaps)
    {
        if (avatar.Owner.ActiveSelf) Held.Hold(point, snaps);
        else avatar.Transform.Position = point;
    }

    /// <summary>He is shown or hidden as a whole, and comes out of his card with a pop.</summary>
    public void SetVisible(bool visible)
    {
        if (avatar.Owner.ActiveSelf == visible) return;
        avatar.Owner.SetActive(visible);
        if (visible) Held.PopOut();
    }

    /// <summary>Over the hand, where nobody can stand, whoever comes from the pitch is a card.</summary>
    public void ShowAsCard(bool isCard)
    {
        if (isCard) (card ??= TurnIntoCard()).Carry(GameLoop.Current.Input.Pointer);
        else if (card is not null) TurnBack();
    }

    /// <summary>He is let go over the sale. Unless the server refuses, nobody sees him again.</summary>
    public async Task LeaveForSaleAsync(Node node)
    {
        card?.Sink();
        card = null;
        await Wait.Until(() => !node.Exists() || !node.IsLocked);
        if (avatar.Exists()) ShowBody(true);
    }

    private void ShowPowersOn(Node? node)
    {
        if (node is null || node == shownOn) return;
        shownOn = node;
        ShowPowers(avatar, node);
    }

    /// <summary>What a footballer is worth on a place.</summary>
    public static void ShowPowers(FootballerAvatar avatar, Node node) => avatar.ShowPowersOn(node, OwnLineOf(avatar));

    private static Node? OwnLineOf(FootballerAvatar avatar) => StadiumManager.Instance.Stadium!.NodeController.GetNodeOfOwnLine(avatar.Footballer, avatar.IsOpponent);

    /// <summary>Where somebody stands already, he comes beside him, on the outer side and a little behind: so both are seen with their numbers as they change places.</summary>
    private Vector3 PlaceOn(Node node)
    {
        var middle = node.Transform.Position;
        return node.AvatarInNode is null || node.AvatarInNode == avatar ? middle : middle + Beside * new Vector3(middle.X < 0 ? -1 : 1, 1, 1);
    }

    private HandCard TurnIntoCard()
    {
        ShowBody(false);
        var hand = HandArea.Window!.Owner;
        var made = GameplayDeckManager.Instance!.CardFactory.GetGameplayCardsOf([new FootballerCardFactoryData(hand, avatar.FootballerData)])[0].GetComponent<HandCard>()!;
        made.SetAffordable(true);
        made.PopOut(GameLoop.Current.Input.Pointer);
        return made;
    }

    private void TurnBack()
    {
        card!.Owner.Destroy();
        card = null;
        ShowBody(true);
        Held.PopOut();
    }

    private void ShowBody(bool shown)
    {
        if (shown) avatar.RendererToggler.EnableRender();
        else avatar.RendererToggler.DisableRender();
        avatar.Plate.IsShown = shown;
    }
}
