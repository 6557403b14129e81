using System.Numerics;
using Engine;
using Foundation.Ui.Audio;
using Game.Footballers;
using Game.Match.Modes;
using Game.Match.Pitch;

namespace Game.Match.Board;

/// <summary>A card of the hand is dragged. As soon as the pointer leaves the hand, the card becomes its footballer.</summary>
public abstract class CardInputHandler : IInputHandler
{
    private const float MergeFlight = 0.16f;

    /// <summary>Whoever waits for the player's first move hears of it here.</summary>
    public Action<FootballerCardView>? OnCardPlaced { get; set; }

    protected static bool IsLocalHalf => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState.IsActualLocalPlayer;

    protected FootballerCardView? CardView { get; set; }

    private protected CarriedFootballer? Model { get; private set; }

    public abstract bool OnBeginDrag();
    public abstract bool OnDrag(Vector3? point);
    public abstract bool OnEndDrag();
    public abstract void Clear();

    /// <summary>The card under the pointer, if the player can pay for it.</summary>
    protected static FootballerCardView? AffordableCard => HandArea.Card is { } card && ZelmoraInputManager.CanAffordEnergy(card.FootballerData, out _) ? card : null;

    protected void TakeOut(FootballerCardView card)
    {
        CardView = card;
        AudioEvents.pickfootballerevent.Trigger(1, 0);
        Model = new CarriedFootballer(FieldManager.Instance!.InstantiateAvatarFor(card.FootballerData, !IsLocalHalf));
        Model.SetVisible(false);
    }

    /// <summary>He stands where he was let go until the server has answered.</summary>
    protected void LeaveModelOn(Node node)
    {
        if (Model is { Avatar: var avatar }) LeaveAsync(avatar, node).Forget();
        Model = null;
    }

    /// <summary>He flies into somebody else, and is gone.</summary>
    protected void LeaveModelTo(Node node)
    {
        if (Model is { Avatar: var avatar }) avatar.Held.Drop(node.Transform.Position, avatar.Owner.Destroy, MergeFlight);
        Model = null;
    }

    protected void DestroyModel()
    {
        Model?.Avatar.Owner.Destroy();
        Model = null;
    }

    private static async Task LeaveAsync(FootballerAvatar avatar, Node node)
    {
        avatar.Held.Drop(node.Transform.Position);
        // Without a server he has been replaced already, and the node may be locked for the next lesson.
        await Wait.Until(() => !node.Exists() || !node.IsLocked || node.AvatarInNode?.FootballerData == avatar.FootballerData);
        if (avatar.Exists()) avatar.Owner.Destroy();
    }

    /// <summary>Tells the cost by the energy that the player still has.</summary>
    protected bool CanStillPay(out int energyCostValue) => ZelmoraInputManager.CanAffordEnergy(CardView!.FootballerData, out energyCostValue);
}
