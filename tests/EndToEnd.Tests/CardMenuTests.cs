/*
 * Opens the gallery's page of cards and works its drop-down menus with a simulated pointer. The
 * constructor loads the scene, waits for the cards and keeps the first slot, which the test then
 * presses and asks whether its menu is open.
 */
using Engine;
using Foundation.Ui;
using Game.Footballers;

namespace EndToEnd.Tests;

/// <summary>Real presses on the gallery's cards.</summary>
public sealed class CardMenuTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly DropDownDeckItemHolder slot;

    public CardMenuTests()
    {
        loop.Run(loop.Scenes.LoadAsync("gallery", LoadMode.Single));
        loop.Scenes.FindFirst<Desktop.Gallery>()!.Open("cards");
        // The cards do not all stand there at once, so the slot is chosen only after more than ten
        // have appeared.
        Assert.True(loop.RunUntil(() => loop.Scenes.FindAll<DropDownDeckItemHolder>().Count() > 10, limit: 30, realTime: true));
        slot = loop.Scenes.FindAll<DropDownDeckItemHolder>().First();
        loop.Step();
    }

    private bool IsOpen => slot.DeckItemDropDown.ShouldActive(false);

    public void Dispose() => loop.Dispose();

    /// <summary>
    /// Moves the pointer there for one frame before it goes down, then holds it for the given
    /// seconds. A condition that is never true just lets time pass, and the last second gives the
    /// menu time to react.
    /// </summary>
    private void Press(SceneObject thing, double seconds)
    {
        var place = Screen.ToWindow(new(thing.Transform.Position.X, thing.Transform.Position.Y));
        loop.Input.SetPointer(place, held: false);
        loop.Step();
        loop.Input.SetPointer(place, held: true);
        loop.RunUntil(() => false, limit: seconds);
        loop.Input.SetPointer(place, held: false);
        loop.RunUntil(() => false, limit: 1);
    }

    /// <summary>
    /// A short tap and a long hold must have the same effect.
    /// </summary>
    [Theory]
    [InlineData(0.05)]
    [InlineData(1.5)]
    public void AMenuWaitsForTheClickAndAnotherTapOnItsCardClosesIt(double seconds)
    {
        Press(slot.Owner, seconds);
        Assert.True(IsOpen);
        Press(slot.Owner, seconds);
        Assert.False(IsOpen);

        // The second press closed the menu, so this one opens it again for the choice of a button.
        Press(slot.Owner, seconds);
        Press(slot.DeckItemDropDown.Owner.GetComponentsInChildren<DeckDropDownButton>().First().Owner, seconds);
        Assert.False(IsOpen);
        Assert.True(GameUIManager.Instance.IsUIOpen(typeof(FootballerInfoWindow)));
    }
}
