/*
 * Runs the opening of a pack as an exchange of touches and timeline signals. Initialise loads the
 * pack, binds it to the timelines and then allows the first touch. Each accepted PopReward moves
 * currentRewardIndex on and starts the first sequence that can handle the reward; the timeline
 * calls the signal methods here, of which SetCanPopNextReward allows the next touch. Collecting at
 * the end releases the pack and calls back.
 */
using Engine;
using Engine.Container;
using Foundation.Config;
using Game.Footballers;

namespace Game.Packs;

/// <summary>
/// Reveals what is in a pack, card by card: each touch leads on. What happens when is written in the timelines, which call back by signals.
/// </summary>
public sealed class GachaOpeningSequenceController : Component
{
    [Serialized] private SceneObject packRoot = null!, rewardsContainer = null!;
    [Serialized] private Transform rewardHolderRoot = null!;
    [Serialized] private GachaCardViewFactory gachaCardViewFactory = null!;

    /// <summary>The one above all others, which knows what they move.</summary>
    [Serialized] private TimelinePlayer sequences = null!;

    [Serialized] private TimelinePlayer introSequenceDirector = null!, consecutiveSequenceDirector = null!, lastCardSequenceDirector = null!;
    [Serialized] private TimelinePlayer podiumRevealSequenceDirector = null!, newCardSequenceDirector = null!, summarySequenceDirector = null!;
    [Serialized] private RarityReveals reveals = null!;
    [Serialized] private GachaFootballer3DCardsContainer cardsContainer = null!;
    [Serialized] private List<PodiumBannerView> podiumBanners = [];
    [Serialized] private PodiumHero podiumHero = null!;
    [Serialized] private Label footballerName = null!, footballerPosition = null!;
    [Serialized] private TapHint tapHint = null!;
    [Serialized] private StageRehearsal rehearsal = null!;

    /// <summary>Null where packs are opened for show only.</summary>
    [Inject] private readonly SoccerGachaService? gachaService;

    private RewardViews views = null!;
    private GachaOpeningSummarySequence summarySequence = null!;
    private IGachaOpeningSequence[] rewardOpeningSequences = [];
    /// <summary>
    /// Both are kept because the card before stays on the stage until the timeline signals
    /// CleanUpPreviousSequence.
    /// </summary>
    private IGachaOpeningSequence? activeSequence, previousActiveSequence;
    private AssetHandle<SceneObject>? pack;
    private PackComponentContainer packComponentContainer = null!;
    private IReadOnlyList<IGachaCardData> gachaRewards = [];
    private Action? onComplete;
    private int currentRewardIndex;
    private bool canPopNextReward;

    /// <summary>
    /// Null at -1, before the first touch, and again at gachaRewards.Count, after the last reward.
    /// The card sequences refuse null.
    /// </summary>
    private IGachaCardData? CurrentReward => gachaRewards.ElementAtOrDefault(currentRewardIndex);

    /// <summary>Puts the pack onto the stage. It waits there for the first <see cref="PopReward"/>.</summary>
    /// <param name="packAssetCatalogKey">The pack's object.</param>
    /// <param name="rewards">At least one.</param>
    /// <param name="completed">Called when the player has collected them.</param>
    public async Task Initialise(string packAssetCatalogKey, GachaPackRewards rewards, Action completed)
    {
        (gachaRewards, onComplete, currentRewardIndex) = (rewards.Rewards, completed, -1);
        // Stored before it is awaited, so that CleanUp can release it even if a later step throws.
        pack = ZoAssetCatalog.InstantiateAsync(packAssetCatalogKey, packRoot);
        packComponentContainer = (await pack.GetAsync()).GetComponent<PackComponentContainer>()
            ?? throw new InvalidOperationException($"\"{packAssetCatalogKey}\" is no pack: it has no {nameof(PackComponentContainer)}.");
        packComponentContainer.ParticleConstraint.AddSource(rewardHolderRoot);
        sequences.Bind("Pack", packComponentContainer.PackAnimator.Owner);
        sequences.Bind("Effects", packComponentContainer.VFXAnimator.Owner);
        sequences.Bind("MainCamera", Camera.Main!.Owner);
        // Later cards are prepared by SetCanPopNextReward; no signal comes before the first, so it
        // is done here.
        views.Prepare(gachaRewards[0]);
        Owner.PreparePictures();
        await summarySequence.PrepareAsync();
        await views.RehearseAsync(gachaRewards, rehearsal);
        // It falls when the player can see it.
        packRoot.SetActive(false);
        canPopNextReward = true;
    }

    /// <summary>What a touch does: it leads to the next reward, or hurries the one that is on its way.</summary>
    public void PopReward()
    {
        // False from one accepted touch until the timeline signals otherwise, so quick touches
        // skip no reward.
        if (!canPopNextReward)
        {
            activeSequence?.Director.Hurry();
            return;
        }
        packRoot.SetActive(true);
        canPopNextReward = false;
        currentRewardIndex++;
        previousActiveSequence = activeSequence;
        // Must come before Handle: two rewards in a row can share one director, and stopping it
        // later would halt the new run.
        activeSequence?.Director.Stop();
        reveals.Stop();
        // Take coins, a known footballer and a new one: index 0 goes to the first sequence, 1 to
        // the consecutive one and 2 to the new card's reveal. Index 3 has no reward, which leaves
        // only the summary to ask.
        activeSequence = Array.Find(rewardOpeningSequences, sequence => sequence.CanHandle(CurrentReward, currentRewardIndex, gachaRewards.Count));
        try
        {
            activeSequence?.Handle(packComponentContainer, CurrentReward);
        }
        catch (Exception e)
        {
            // All of it is in the wallet already: the player goes on.
            Log.Exception(e, $"revealing reward {currentRewardIndex + 1} of {gachaRewards.Count}");
            OnCollectPressed();
        }
    }

    public void CleanUp()
    {
        activeSequence?.Cleanup();
        summarySequence.Cleanup();
        ReleasePack();
    }

    protected override void OnCreated()
    {
        Captions.Localize(Owner);
        views = new RewardViews(rewardsContainer, gachaCardViewFactory);
        summarySequence = new GachaOpeningSummarySequence(summarySequenceDirector);
        summarySequence.OnCollectPress += OnCollectPressed;
        // The order matters. The first sequence must stand before the new card's reveal, as both
        // accept a new footballer at index 0. The reveal must stay last, because
        // SetCanPopNextReward finds it by that place.
        rewardOpeningSequences =
        [
            new GachaOpeningFirstSequence(introSequenceDirector, views, reveals),
            new GachaOpeningConsecutiveSequence(consecutiveSequenceDirector, views, reveals),
            new GachaOpeningFinalSequence(lastCardSequenceDirector, views, reveals),
            summarySequence,
            new GachaOpeningNewCardRevealSequence(podiumRevealSequenceDirector, newCardSequenceDirector, reveals),
        ];
    }

    /// <summary>
    /// Reached by the collect press and by a reward that failed to start. Clearing onComplete keeps
    /// a later call from calling back again.
    /// </summary>
    private void OnCollectPressed()
    {
        summarySequence.OnCollectPress -= OnCollectPressed;
        ReleasePack();
        onComplete?.Invoke();
        onComplete = null;
    }

    /// <summary>
    /// May be called repeatedly, as by collecting and then CleanUp: the cleared field allows one
    /// release for each pack.
    /// </summary>
    private void ReleasePack()
    {
        if (pack is not null) ZoAssetCatalog.Release(pack);
        pack = null;
    }

    [Signal]
    private void SetCanPopNextReward(bool value)
    {
        canPopNextReward = value;
        // With five rewards and index 1, three are left; past the last reward it is -1, and
        // nothing is prepared.
        var left = gachaRewards.Count - 1 - currentRewardIndex;
        tapHint.Show(value, activeSequence == rewardOpeningSequences[^1] ? 0 : left);
        // The next card is made now, while nothing else moves.
        if (value && left > 0 && gachaRewards[currentRewardIndex + 1] is var next and not FootballerGachaCardData { IsNew: true }) views.Prepare(next);
    }

    /// <summary>
    /// Does nothing for a sequence that cannot pop a reward, such as the first, which shows its
    /// card in Handle.
    /// </summary>
    [Signal] private void UpdatePoppingReward() => (activeSequence as IGachaOpeningSequenceRewardPop)?.UpdatePoppingRewardVisual();

    /// <summary>
    /// When one sequence handles two rewards in a row, previous and active are the same object.
    /// This signal must then come before UpdatePoppingReward, or it destroys the new card and loses
    /// hold of the old one.
    /// </summary>
    [Signal] private void CleanUpPreviousSequence() => previousActiveSequence?.Cleanup();

    [Signal] private void PackAppear() => GachaSoundPlayer.PlayPackAppear();

    [Signal] private void PackRip() => GachaSoundPlayer.PlayPackRip();

    [Signal] private void FirstRewardAppear() => GachaSoundPlayer.PlaySoundBasedOnProductId(gachaRewards[0].ProductId);

    /// <summary>
    /// Valid only while a reward is on show, since CurrentReward is null after the last.
    /// </summary>
    [Signal] private void StartFanfare() => reveals.PlayFanfare(CurrentReward!);

    [Signal]
    private void Fill3DCardAndUI()
    {
        if (activeSequence is not GachaOpeningNewCardRevealSequence { Reward: { } card }) return;
        cardsContainer.SetViewData(card);
        cardsContainer.Owner.PreparePictures();
        foreach (var banner in podiumBanners) banner.SetViewData(card);
        var footballer = card.FootballerData.GetViewData();
        footballerName.Text = footballer.FootballerName.ToUpperInvariant();
        footballerPosition.Text = LocalizationService.GetLocalizedText(footballer.FootballerType);
        podiumHero.Dress(card.FootballerData.Footballer);
    }

    /// <summary>
    /// The service's list comes first. Without a service, or when it gives null, the rewards just
    /// revealed are shown.
    /// </summary>
    [Signal] private void FillSummaryScreen() => summarySequence.Fill(gachaService?.GetLastGachaRewards() ?? new GachaPackRewards(gachaRewards));
}
