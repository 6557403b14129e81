/*
 * Plays matches in the level editor, where the designer controls both sides, and checks whose
 * numbers apply. The first match uses untouched sheets, the second the edited ones, and after each
 * return to the menu the usual numbers must be back. The test moves by waiting: EnterStadium,
 * PlaceOne and Click run the loop until the screen they need is there, and Wait adds the logged
 * errors to its failure. The properties at the top read the running game anew at each use, so they
 * follow from one match to the next.
 */
using System.Text.Json;
using Engine;
using Foundation.Config;
using Foundation.Core;
using Foundation.Ui;
using Game.App;
using Game.Match.Board;
using Game.Match.LevelEditor;
using Game.Match.Modes;
using Game.Match.Phases;
using Rules.Tables;

namespace EndToEnd.Tests;

/// <summary>A designer tries a number, and goes back to his own matches.</summary>
public sealed class LevelEditorTests() : WholeGame("--debug")
{
    /// <summary>
    /// Has to differ from the number in the sheet, or the second match would prove nothing.
    /// </summary>
    private const int TriedEnergy = 9;

    /// <summary>
    /// The cast holds only while a match of the editor is running.
    /// </summary>
    private static LevelEditorPlayerRoundStateHandler Sides => (LevelEditorPlayerRoundStateHandler)PlayerRoundStateManager.Instance!.PlayerRoundStateHandler;

    private static NodeController Nodes => StadiumManager.Instance.Stadium!.NodeController;

    /// <summary>
    /// Comes from the first row, the one that the test rewrites in 5-energy.csv.
    /// </summary>
    private static int FirstEnergy => ConfigurationService.Get<RoundSettings>()[0].DeltaEnergy;

    /// <summary>Sheets that nobody has changed say the same.</summary>
    private static string Numbers => JsonSerializer.Serialize<object[]>(
    [
        ConfigurationService.Get<FootballerInfo>().Values, ConfigurationService.Get<FootballerStats>().Values, ConfigurationService.Get<FootballerMerge>().Values,
        ConfigurationService.Get<FootballerDebuff>().Values, ConfigurationService.Get<GameSettings>().Values, ConfigurationService.Get<RoundSettings>().Values,
    ]);

    public override void Dispose()
    {
        base.Dispose();
        // The router is static and would otherwise reach the next test in this process. It is
        // cleared after the base class has ended the game.
        BuildEnvironmentRouter.Instance = null;
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void BothSidesPlayWithTheNumbersOfTheSheetsWhichNoOtherMatchSees()
    {
        SignIn();
        // Taken before the editor opens, as the measure for everything later.
        var (usual, numbers) = (FirstEnergy, Numbers);
        EnterStadium("Stadium2");
        Assert.Equal(numbers, Numbers);
        Assert.Equal((usual, usual), (Sides.LocalPlayerRoundState.CurrentEnergy, Sides.OpponentPlayerRoundState.CurrentEnergy));
        PlaceOne(isOpponent: false);
        Click<PreparationPhaseWindow>("Switch");
        // After the switch the local state is that of the other side, which is why PlaceOne can
        // read the energy there for both.
        Assert.False(Sides.LocalPlayerRoundState.IsActualLocalPlayer);
        PlaceOne(isOpponent: true);
        Click<PreparationPhaseWindow>("Ready");
        WaitFor<LevelEditorRoundResultState>();
        // The state alone is not enough, as the window may open later. The limit is long because a
        // whole round is played out in real time.
        Assert.True(Loop.RunUntil(() => States.ActiveStateType == typeof(LevelEditorPreparationState) && IsOpen<PreparationPhaseWindow>(), limit: 90, realTime: true), "The round did not end.");
        Assert.Equal(2, GameplayManager.Instance!.ActiveGameplay!.CurrentRoundNumber);

        // Again, with another number, and without the row for the stars of keepers, who never get any.
        var sheets = Path.Combine(DataFolder, "server", "sheets");
        var (energy, stars) = (Path.Combine(sheets, "5-energy.csv"), Path.Combine(sheets, "2-stars.csv"));
        // The line break before the 0 ties the change to the start of a row: with a usual 4, "0,4"
        // becomes "0,9", while "10,4" stays.
        File.WriteAllText(energy, File.ReadAllText(energy).Replace($"\n0,{usual}", $"\n0,{TriedEnergy}") + "\n");
        File.WriteAllLines(stars, File.ReadAllLines(stars).Where(row => !row.Contains("goalkeeper")));
        States.TransitionTo<LevelEditorMatchFinishState>();
        Click<MatchEndWindow>("Again");
        // "Again" leads straight to the choice of stadiums, so no menu button is pressed.
        EnterStadium("Stadium1", fromMenu: false);
        Assert.Equal((TriedEnergy, TriedEnergy), (FirstEnergy, Sides.LocalPlayerRoundState.CurrentEnergy));

        States.TransitionTo<LevelEditorMatchFinishState>();
        WaitFor<LevelEditorMatchFinishState>();
        States.TransitionTo<MainMenuState>();
        WaitFor<MainMenuState>();
        // The numbers are compared only once the pitch is gone, so that the editor has finished
        // leaving.
        Wait(() => FieldManager.Instance is null, "The pitch is still there.");
        Assert.Equal(usual, FirstEnergy);

        // Leaving before a match has begun.
        Click<MainMenuWindow>("editor");
        Wait(IsOpen<LevelEditorStadiumSelectionWindow>, "There are no stadiums to choose.");
        WaitFor<LevelEditorState>();
        Wait(() => !IsOpen<LoadingWindow>(), "It is still loading.");
        Click<LevelEditorStadiumSelectionWindow>("Back");
        WaitFor<MainMenuState>();
        Wait(() => FieldManager.Instance is null && !IsOpen<LevelEditorStadiumSelectionWindow>(), "The editor is still there.");
        Assert.Equal((usual, null), (FirstEnergy, GameplayManager.Instance.ActiveGameplay));
        Assert.Equal([], Errors);
    }

    private void EnterStadium(string name, bool fromMenu = true)
    {
        if (fromMenu) Click<MainMenuWindow>("editor");
        Wait(() => IsOpen<LevelEditorStadiumSelectionWindow>() && !IsOpen<LoadingWindow>(), "There are no stadiums to choose.");
        Click<LevelEditorStadiumSelectionWindow>(name);
        WaitFor<LevelEditorPreparationState>();
        Wait(IsOpen<PreparationPhaseWindow>, "The preparation did not begin.");
    }

    private void PlaceOne(bool isOpponent)
    {
        var window = GameUIManager.Instance.GetInstanceFromType<PreparationPhaseWindow>()!;
        // The third slot grows to full size as the hand is dealt; before that its card is no place
        // to press.
        Wait(() => window.SlotController.GetCardRootInSlot(2).Parent!.Transform.LocalScale.X > 0.99f, "No hand was dealt.");
        // The cheapest of the three needs the least energy, so it is the likeliest to be
        // affordable.
        var card = Enumerable.Range(0, 3).Select(window.GetCardView).MinBy(card => card.ViewData.EnergyCost)!;
        // GetNodes takes true for the near side, hence the negation. A keeper's node is left out
        // because the card is placed as a field player.
        var node = Nodes.GetNodes(!isOpponent).First(node => node is not GoalKeeperNode);
        var energy = Sides.LocalPlayerRoundState.CurrentEnergy;
        Press(PlaceOf(card));
        Move(PlaceOf(node));
        Release();
        Wait(() => !node.IsEmpty(), "He was not placed.");
        Assert.Equal(energy - card.ViewData.EnergyCost, Sides.LocalPlayerRoundState.CurrentEnergy);
    }

    private void Click<T>(string name) where T : UIComponent
    {
        // Yields null while the window is missing or the button cannot be pressed, so Wait can ask
        // again at each step.
        Button? Find() => (GameUIManager.Instance.GetInstanceFromType(typeof(T)) as T)?.Owner.GetComponentsInChildren<Button>().FirstOrDefault(button => button.Owner.Name == name && button.IsInteractable);
        Wait(() => Find() is not null, $"There is no button \"{name}\".");
        Find()!.Click();
    }

    private static bool IsOpen<T>() where T : UIComponent => GameUIManager.Instance.IsUIOpen(typeof(T));

    /// <summary>
    /// The message is built after the loop has run, so it includes errors logged during the wait.
    /// </summary>
    private void Wait(Func<bool> condition, string failure) => Assert.True(Loop.RunUntil(condition, limit: 30, realTime: true), $"{failure} {string.Join(Environment.NewLine, Errors)}");
}
