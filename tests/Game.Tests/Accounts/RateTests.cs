using Engine;
using Game.Accounts;

namespace Game.Tests.Accounts;

public class RateTests
{
    [Fact]
    public void WhatTheLibraryTellsOnAnyThreadCountsFromTheNextFrame()
    {
        using var loop = new GameLoop();
        StoredSettings.SetInt("rate_num_shown_version_versionString", 3);
        Action appeared = null!, disappeared = null!;
        var shown = new List<string>();
        NativeLibraries.Register("vyprime", "vy_connection_load_helper", () => { });
        NativeLibraries.Register("vyservices", "vy_rate_startWithDelegate", (StartRatePrompt)((_, _, _, _, _, _, _, _, _, _, didAppear, _, didDisappear, custom, _) =>
        {
            Assert.Null(custom);
            (appeared, disappeared) = (didAppear, didDisappear);
        }));
        NativeLibraries.Register("vyservices", "vy_rate_canShowRatePopup", () => 0);
        NativeLibraries.Register("vyservices", "vy_rate_showRatePopup", () => Show("plain"));
        NativeLibraries.Register("vyservices", "vy_rate_showRatePopupWithId", (string identifier) => Show(identifier));

        var rate = new SceneObject("Rate").AddComponent<GameRate>();
        rate.ShowPopupOnConditions("");
        rate.ShowPopupOnConditions("victory");
        Assert.Equal(["plain", "victory"], shown);

        var library = new Thread(() => appeared());
        library.Start();
        library.Join();
        Assert.False(rate.IsShowingPopup);
        loop.Step();
        Assert.True(rate.IsShowingPopup);
        Assert.Equal(4, StoredSettings.GetInt("rate_num_shown_version_versionString", 0));
        disappeared();
        loop.Step();
        Assert.False(rate.IsShowingPopup);

        int Show(string popup)
        {
            shown.Add(popup);
            return 1;
        }
    }
}
