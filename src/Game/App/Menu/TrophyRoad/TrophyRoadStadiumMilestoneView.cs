/*
 * Fills a stadium's row: name, rules, scenery and the cards of its footballers. A stadium just
 * reached is first drawn as locked, then a sequence plays that calls back to unlock the cards one
 * by one. The cards are kept while the list of footballers stays the same, and otherwise destroyed
 * and laid out anew to fit the space.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Foundation.Config;
using Foundation.Ui;
using Game.Progression;

namespace Game.App;

/// <summary>A stadium on the road: how one plays there, and who joins from there on.</summary>
public sealed class TrophyRoadStadiumMilestoneView : Component, ITrophyRoadMilestoneView
{
    private const double BetweenCards = 0.1;
    /// <summary>
    /// LargestCard caps the scale; Width and Height are the room that all cards share.
    /// </summary>
    private const float LargestCard = 0.86f, Width = 780, Height = 500;
    private const int CardsInARow = 5;

    [Serialized] private Label stadiumName = null!, stadiumNumberText = null!, formation = null!, rounds = null!;
    [Serialized] private GridLayout footballersContainer = null!;
    [Serialized] private SceneObject lockIcon = null!, darkOverlay = null!;
    [Serialized] private AssetLoader sky = null!, land = null!, stadium = null!, formationIcon = null!;
    [Serialized] private StadiumLifeView life = null!;
    [Serialized] private MaterialReplacer materialReplacer = null!;
    [Serialized] private AnimationSequencer unlocking = null!;
    [Serialized] private TrophyRoadMilestoneProgressBar progressBar = null!;

    private ICardsProvider cardsProvider = null!;
    private List<ICardAnimationController> cards = [];
    /// <summary>
    /// The products the present cards were made for, compared to tell whether they can stay.
    /// </summary>
    private List<string> footballers = [];

    public void Setup(TrophyRoadMilestoneViewModel viewModel)
    {
        // Holds because the list uses the stadium template only for stadium milestones.
        var milestone = (TrophyRoadStadiumMilestone)viewModel.MilestoneData;
        stadiumName.Text = LocalizationService.GetLocalizedText(milestone.StadiumName);
        stadiumNumberText.Text = LocalizationService.Format("road_stadium", milestone.TierIdNumber);
        (formation.Text, rounds.Text) = (milestone.Formation, milestone.NumberOfRounds.ToString(CultureInfo.InvariantCulture));
        // A stadium being unlocked is no longer locked by its points, but must look so until the
        // animation opens it.
        var isLocked = milestone.IsLocked || viewModel.IsUnlocking;
        ShowCards(milestone.FootballersIds, isLocked);
        sky.LoadAsset(milestone.StadiumBackgroundAssetName + "_sky");
        land.LoadAsset(milestone.StadiumBackgroundAssetName + "_land");
        stadium.LoadAsset(milestone.StadiumAssetName);
        life.Show(milestone.StadiumAssetName);
        formationIcon.LoadAsset(milestone.FormationAssetName);
        progressBar.Setup(viewModel);
        // The view may have unlocked another stadium before.
        unlocking.Rewind();
        // Set after the rewind, so that the state of this milestone has the last word.
        lockIcon.SetActive(isLocked);
        darkOverlay.SetActive(isLocked);
        // A reused row may still wear the locked material, so it is taken off before the new state
        // decides.
        materialReplacer.ResetTargets();
        if (isLocked) materialReplacer.ApplyMaterial();
        // Last, when the cards and locks it is to open are in place.
        if (viewModel.IsUnlocking) unlocking.Play();
    }

    protected override void OnCreated() => cardsProvider = GetComponent<ICardsProvider>()!;

    /// <summary>Those that are there already stay: a new card gets its lock a moment later.</summary>
    private void ShowCards(List<string> products, bool isLocked)
    {
        if (products.SequenceEqual(footballers))
        {
            foreach (var card in cards) card.SetLockIcon(isLocked);
            return;
        }
        footballers = products;
        foreach (var card in footballersContainer.Owner.Children) card.Destroy();
        // Rows of equal length, as large as they fit.
        var count = Math.Max(1, products.Count);
        var rows = (count + CardsInARow - 1) / CardsInARow;
        // Both divisions round up. Seven cards make (7 + 4) / 5 = 2 rows and (7 + 1) / 2 = 4
        // columns, not a row of five above a row of two.
        var columns = (count + rows - 1) / rows;
        footballersContainer.ConstraintCount = columns;
        // How often a cell with its spacing fits into its share of the room, in each direction.
        // With 4 columns and 2 rows a share is 195 by 250.
        var room = new Vector2(Width / columns, Height / rows) / (footballersContainer.CellSize + footballersContainer.Spacing);
        // The tighter direction decides, so the cards keep their proportions.
        var size = Math.Min(LargestCard, Math.Min(room.X, room.Y));
        footballersContainer.Transform.LocalScale = new Vector3(size, size, 1);
        // A new list replaces the old one, which an unlocking still under way can therefore go on
        // reading.
        cards = cardsProvider.CreateCards(products, footballersContainer.Owner, isLocked);
    }

    /// <summary>One after the other. The sequence says when.</summary>
    [Signal] private void UnlockCards() => UnlockCardsAsync().Forget();

    private async Task UnlockCardsAsync()
    {
        foreach (var card in cards)
        {
            // The row may have been given other footballers during the wait, and its old cards
            // destroyed.
            if (card.Exists()) card.TriggerUnlockAnimation();
            // Stops quietly when the row itself is destroyed.
            if (await Wait.Seconds(BetweenCards, DestroyedToken).QuietCancel()) return;
        }
    }
}
