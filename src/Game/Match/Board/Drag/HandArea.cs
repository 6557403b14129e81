using Engine;
using Foundation.Ui;
using Game.Footballers;
using Game.Match.Phases;

namespace Game.Match.Board;

/// <summary>The preparation's window, and what of it lies under the pointer.</summary>
internal static class HandArea
{
    private const int SaleLayer = 10, CardLayer = 13, HandLayer = 14;

    /// <summary>Null while it is closed.</summary>
    public static PreparationPhaseWindow? Window => IInputHandler.GetComponentFrom<PreparationPhaseWindow>(typeof(PreparationPhaseWindow));

    /// <summary>The card of the hand under the pointer.</summary>
    public static FootballerCardView? Card => Hit(CardLayer)?.GetComponent<FootballerCardView>();

    /// <summary>Over the hand a footballer is a card, over the pitch he is himself.</summary>
    public static bool IsUnderPointer => Hit(HandLayer) is not null;

    public static bool IsSaleUnderPointer => Hit(SaleLayer) is not null;

    private static SceneObject? Hit(int layer) =>
        InputManager.Instance is { } input && Window?.GetComponent<Canvas>() is { } canvas && input.IsPointerOverUI(canvas, layer, out var hit) ? hit : null;
}
