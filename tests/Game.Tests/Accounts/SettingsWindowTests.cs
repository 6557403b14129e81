/*
 * Tests the settings window by clicking through its buttons, and the music switch by turning it
 * off and on in the middle of its fade. The window's callbacks write words into one list, so the
 * list shows both what was called and in which order.
 */
using Engine;
using Foundation.Config;
using Foundation.Ui.Audio;
using Game.Accounts;
using Game.Tests.App;

namespace Game.Tests.Accounts;

public class SettingsWindowTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ShowingTheStoredSettingsChangesNoneAndEveryButtonDoesItsOwn(bool withApple)
    {
        using var windows = new GameWindows();
        var heard = new List<string>();
        // Gives back an action that writes the word when it is called, not now.
        Action Note(string what) => () => heard.Add(what);
        var data = new SettingsWindowData(Note("help"), Note("terms"), Note("privacy"), Note("credits"), Note("close"), Note("copy"), Note("facebook"),
            withApple ? Note("apple") : null, null, "1.2.0(#345) / Production / 7 / 12", "player")
        {
            OnSoundEffectsValueChanged = on => heard.Add($"sound {on}"),
            OnMusicValueChanged = on => heard.Add($"music {on}"),
            SoundEffectsEnabled = true,
        };
        var window = windows.Open<SettingsWindow>(w => w.SetupAsync(data));
        window.SetLoginState(true, false);
        windows.Loop.Step();
        // Putting the stored values into the switches must not look like a change by the player.
        Assert.Empty(heard);

        // The array fixes the buttons before the clicks can alter the window.
        foreach (var button in window.Owner.GetComponentsInChildren<Button>().ToArray()) button.Click();
        // Sound was on and music was left off, so one click each gives "sound False" and "music
        // True". Without an Apple action there is no such button.
        string[] expected = ["close", "sound False", "music True", "facebook", .. withApple ? ["apple"] : Array.Empty<string>(), "help", "credits", "terms", "privacy", "copy"];
        Assert.Equal(expected, heard);
        // He sees that his id has been copied, and the id again.
        bool Shows(string text) => window.Owner.GetComponentsInChildren<Label>().Any(label => label.Text == text);
        Assert.True(Shows(LocalizationService.GetLocalizedText("copied")) && !Shows("player"));
        Assert.True(windows.Loop.RunUntil(() => Shows("player"), limit: 3));
    }

    [Fact]
    public void MusicThatIsSwitchedOnAgainBeforeItHasGoneGoesOn()
    {
        using var windows = new GameWindows();
        var music = AudioManager.Instance.SampleDictionary[AudioEvents.backgroundmusicEvent]!;
        music.audioEvent.Trigger();
        var began = music.LastPlayedTime;
        MainMenuSettings.OnMusicValueChanged(false);
        // The condition is never true, so this runs the full 0.1, too short for the music to have
        // faded out.
        windows.Loop.RunUntil(() => false, limit: 0.1);
        MainMenuSettings.OnMusicValueChanged(true);
        // Long enough for a fade that was not called off to stop the music.
        windows.Loop.RunUntil(() => false, limit: 1.1);
        Assert.True(music.audioEvent.IsPlaying);
        // A second start would sound beside the first.
        Assert.Equal(began, music.LastPlayedTime);
        // The fade must not leave other music quieter.
        Assert.Equal(1, AudioManager.Instance.Play(AudioEvents.matchmakingmusicevent)!.Volume);
    }
}
