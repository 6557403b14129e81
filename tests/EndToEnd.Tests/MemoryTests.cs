using Engine;
using Foundation.Ui;
using Game.Accounts;
using Game.App;
using Game.Tabs;

namespace EndToEnd.Tests;

public sealed class MemoryTests : WholeGame
{
    /// <summary>What stays in memory although it was closed adds up in an evening of play.</summary>
    [Fact]
    public void WhatWasClosedLeavesTheMemory()
    {
        SignIn();
        // Runs that have ended in this process may have left something.
        var before = Leftovers.Find();
        for (var i = 0; i < 2; i++)
        {
            foreach (var tab in MainMenuTabs.Rows.Append(MainMenuTabs.Find(MainMenuTabs.Home)!)) Visit(tab);
            Click<MainMenuHeaderWindow>("Settings");
            WaitUntilOpen<SettingsWindow>(true);
            Click<SettingsWindow>("Close");
            WaitUntilOpen<SettingsWindow>(false);
        }
        // Whoever was clicked last may still be known until the next click.
        Loop.RunUntil(() => false, limit: 3);
        var ways = Leftovers.Find().Where(leftover => !before.ContainsKey(leftover.Key)).Select(leftover => leftover.Value).ToArray();
        Assert.True(ways.Length == 0, string.Join("\n", ways));
    }

    private void Visit(MainMenuTab tab)
    {
        Click<MainMenuFooterWindow>(tab.Name);
        Assert.True(Loop.RunUntil(() => Loop.Scenes.FindFirst<MainMenuStatesManager>()!.ActiveStateType == tab.State, limit: 20, realTime: true), $"{tab.Name} did not open.");
    }

    private void Click<T>(string button) where T : Component => Loop.Scenes.FindFirst<T>()!.Owner.GetComponentsInChildren<Button>().First(b => b.Owner.Name == button).Click();

    private void WaitUntilOpen<T>(bool isOpen) =>
        Assert.True(Loop.RunUntil(() => GameUIManager.Instance.IsUIOpen(typeof(T)) == isOpen, limit: 20, realTime: true), $"{typeof(T).Name} did not {(isOpen ? "open" : "close")}.");
}
