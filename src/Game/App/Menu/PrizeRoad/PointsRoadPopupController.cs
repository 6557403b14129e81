using System.Globalization;
using Engine;
using Foundation.Economy;
using Foundation.Ui;
using Game.Progression;
using Game.Shop;

namespace Game.App;

/// <summary>The two widgets of the home screen that open the popup about both.</summary>
public enum PointsRoadEntryPoint { PointsBank, PointsRoad }

/// <summary>Opens the popups about prize road and points bank.</summary>
public sealed class PointsRoadPopupController(
    PrizeRoadManager prizeRoadManager, PointsBankManager pointsBankManager, PrizeRoadEventReporter prizeRoadReporter, PointsBankEventReporter pointsBankReporter)
{
    private const string FirstPrize = "pack_boot_tier_01";

    /// <summary>0 to 1; a road that is not known yet stands at its beginning.</summary>
    public static float Ratio(PrizeRoadState? state) => state is { CurrentTierDeltaMaxPoints: > 0 and var needed } ? Math.Clamp((float)state.CurrentTierDeltaPoints / needed, 0, 1) : 0;

    /// <param name="entryPoint">Which of them was pressed.</param>
    /// <param name="addToQueue">It waits for its turn behind an open popup, instead of covering it.</param>
    public async Task EnterRewardCollectionPopupAsync(PointsRoadEntryPoint entryPoint, bool addToQueue = false)
    {
        var road = prizeRoadManager.GetPrizeRoadState(PrizeRoadUIController.Road);
        var bank = await pointsBankManager.GetPointsBank();
        await GameUIManager.Instance.EnterAsyncWithParameters<PointsBankRewardCollectionPopup>(popup =>
        {
            // A press on the prize may have claimed it as the popup came: the road then knows the next one.
            var prize = road?.NextPrize;
            return popup.SetupAsync(
                string.Create(CultureInfo.InvariantCulture, $"{road?.CurrentTierDeltaPoints ?? 0}/{road?.CurrentTierDeltaMaxPoints ?? 0}"), Ratio(road), bank, prize, () => ShowPack(entryPoint, road, prize));
        }, addToQueue);
    }

    /// <summary>Tells what is in a pack that the road gives.</summary>
    public static Task EnterPackInfoPopupAsync(string pack = FirstPrize, bool addToQueue = false) =>
        GameUIManager.Instance.EnterAsyncWithParameters<PackInfoPopup>(popup => popup.SetupAsync(pack), addToQueue);

    private void ShowPack(PointsRoadEntryPoint entryPoint, PrizeRoadState? road, IProductPropertyValue? prize)
    {
        EnterPackInfoPopupAsync(prize?.Product.Name ?? FirstPrize).Forget();
        if (entryPoint == PointsRoadEntryPoint.PointsBank) pointsBankReporter.ReportInfoClickEvent();
        else prizeRoadReporter.ReportInfoClickEvent(road?.IsReadyToCollect() == true ? PointsRoadEventReporterRewardStatus.Unclaimed : PointsRoadEventReporterRewardStatus.Blocked);
    }
}
