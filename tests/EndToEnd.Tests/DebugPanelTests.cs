/*
 * Tests the developers' panel in a bare game loop: what it keeps from the game while it is open,
 * and how it shows and changes what registered objects offer. Small classes stand in for the game.
 * One counts the input that reaches it, the others carry the attributes from which the options are
 * made.
 */
using Desktop;
using Engine;
using Foundation.Core;

namespace EndToEnd.Tests;

public sealed class DebugPanelTests : IDisposable
{
    private readonly GameLoop loop = new();

    public void Dispose() => loop.Dispose();

    private class Cheats
    {
        public int Calls { get; private set; }

        [DebuggableProperty("Lives", "Panel test", 2)] public int LivesLeft { get; set; } = 3;

        /// <summary>
        /// Private, and declared in the base class of the registered object. Reflection on the
        /// derived type does not return such a method, so the search has to visit the base types
        /// too.
        /// </summary>
        [DebuggableAction(category: "Panel test", sortPriority: 1)] private void Win() => Calls++;
    }

    private sealed class MoreCheats : Cheats
    {
        [DebuggableProperty(category: "Panel test", sortPriority: 3)] public bool Invincible { get; set; }

        /// <summary>
        /// Carries the attribute like the others but is missing from the expected options, so a
        /// double must be passed over without trouble.
        /// </summary>
        [DebuggableProperty(category: "Panel test")] public double NotOffered { get; set; }
    }

    private sealed class Game : Component
    {
        public int TimesBack { get; private set; }
        public int Touches { get; private set; }

        /// <summary>
        /// Escape is counted in the normal frame and touches in the late one, so the panel must
        /// hold back input in both phases.
        /// </summary>
        protected override void OnFrame() => TimesBack += GameLoop.Current.Input.WentDown(Key.Escape) ? 1 : 0;

        protected override void OnLateFrame() => Touches += GameLoop.Current.Input.PointerWentDown ? 1 : 0;
    }

    [Fact]
    public void NothingBehindThePanelHearsOfEscapeAndTouches()
    {
        DebugPanel.Add();
        var game = new SceneObject("Game").AddComponent<Game>();
        loop.Scenes.FindFirst<DebugPanel>()!.Open();
        // The first Escape and touch belong to the open panel, so the game has heard 0 of them.
        // The second pair reaches it, and it has heard 1 of each.
        foreach (var heard in new[] { 0, 1 })
        {
            loop.Input.SetPointer(default, held: true);
            loop.Input.Press(Key.Escape);
            loop.Step();
            Assert.Equal((heard, heard), (game.TimesBack, game.Touches));
            // The pointer has to go up for a frame, or the next round would not count as a new
            // touch.
            loop.Input.SetPointer(default, held: false);
            loop.Step();
        }
    }

    [Fact]
    public void DevelopersCallAndChangeWhatObjectsOffer()
    {
        var cheats = new MoreCheats();
        ZoDebugger.Register(cheats);
        // Registering the same object twice is intended: the expected names below must still
        // appear once each.
        ZoDebugger.Register(cheats);
        Assert.Equal(["Win", "Invincible", "Lives"], ZoDebugger.Options.Where(option => option.Category == "Panel test").Select(option => option.Name));

        DebugPanel.Add();
        var panel = loop.Scenes.FindFirst<DebugPanel>()!;
        panel.Open();
        loop.Step();
        Find<Button>("Win").Click();
        Find<Toggle>("Invincible").IsOn = true;
        var lives = Find<InputField>("Lives");
        Assert.Equal("3", lives.Text);
        // A text takes effect when the field loses the selection. The 9 is accepted, while "many"
        // is no number and the field returns to 9.
        lives.Text = "9";
        lives.OnUnselected();
        lives.Text = "many";
        lives.OnUnselected();
        Assert.Equal((1, true, 9, "9"), (cheats.Calls, cheats.Invincible, cheats.LivesLeft, lives.Text));

        // The widget that stands in the same row as the text.
        T Find<T>(string text) where T : Component =>
            panel.Owner.GetComponentsInChildren<T>().Single(widget => Row(widget).GetComponentsInChildren<Label>().Any(label => label.Text == text));

        // A button holds its label itself, whereas a toggle or an input field stands beside it
        // under a common parent.
        static SceneObject Row(Component widget) => widget is Button ? widget.Owner : widget.Owner.Parent!;
    }
}
