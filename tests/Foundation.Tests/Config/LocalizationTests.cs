/*
 * Checks the localization service with texts held in memory instead of language files. Each test
 * builds the service through DefaultLocalizationService, which makes it the static implementation,
 * switches languages on the game loop and then reads labels, amounts or language codes. The
 * service and App.Locale are static and outlive a test, so Dispose puts them back before it ends
 * the loop.
 */
using Engine;
using Foundation.Config;

namespace Foundation.Tests.Config;

public class LocalizationTests : IDisposable
{
    /// <summary>
    /// Only "en" has "bye" and only the others have "decimal_point", so a test can tell a text of
    /// the current language from one taken from the default.
    /// </summary>
    private sealed class Texts : ILanguageBuilder
    {
        public Task<LanguageChangeResult> BuildLanguageAsync(string languageCode) => Task.FromResult(IsLanguageLocalized(languageCode)
            ? new LanguageChangeResult(true, new Language(languageCode, languageCode == "en"
                ? new Dictionary<string, string?> { ["hello"] = "Hello", ["bye"] = "Goodbye" }
                : new Dictionary<string, string?> { ["hello"] = "Hallo", ["decimal_point"] = "," }))
            : new LanguageChangeResult(false, null));

        public bool IsLanguageLocalized(string languageCode) => languageCode is "en" or "de" or "pt_br";
    }

    private readonly GameLoop loop = new();

    public void Dispose()
    {
        App.Locale = "en-US";
        LocalizationService.Implementation = null!;
        loop.Dispose();
    }

    [Fact]
    public void LabelsFollowTheLanguageUntilTheyGo()
    {
        Assert.True(loop.Run(DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new Texts(), "en", null)));
        var label = new SceneObject().AddComponent<Label>();
        var key = new LocalizedKey { key = "hello" };
        key.SetTextComponent(label);
        Assert.Equal(("Hello", "en"), (label.Text, LocalizationService.Implementation.CurrentLanguage));

        loop.Run(LocalizationService.Implementation.ChangeLanguageAsync("de"));
        // "bye" is missing in "de" and comes from "en", the default language given above;
        // "nothing" is in neither, so the key itself is returned.
        Assert.Equal(("Hallo", "Goodbye", "nothing"), (label.Text, LocalizationService.GetLocalizedText("bye"), LocalizationService.GetLocalizedText("nothing")));

        // "xx" cannot be built, so the call returns false and leaves the German service in place.
        Assert.False(loop.Run(DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new Texts(), "en", "xx")));
        Assert.Equal("Hallo", LocalizationService.GetLocalizedText("hello"));

        // Two of them would fight over the label.
        Assert.Same(label.Owner.AddComponent<RichTextLocalizedKey>(), label.Owner.AddComponent<RichTextLocalizedKey>());

        // Once detached, the label keeps its last text through a change of language.
        key.SetTextComponent(null);
        loop.Run(LocalizationService.Implementation.ChangeLanguageAsync("en"));
        Assert.Equal("Hallo", label.Text);
    }

    [Fact]
    public void AmountsAreShortAsTheLanguageWritesThem()
    {
        loop.Run(DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new Texts(), "en", null));
        // 123456 is 123.456 thousand; five digits leave 123.45, cut off and not rounded to 123.46.
        Assert.Equal("123.45K", LocalizationService.ShortenAmount(123_456, 5));
        loop.Run(LocalizationService.Implementation.ChangeLanguageAsync("de"));
        Assert.Equal("123,45K", LocalizationService.ShortenAmount(123_456, 5));
    }

    /// <summary>
    /// A region without texts falls back to its language, "pt-BR" is found as "pt_br", and an
    /// unknown language ends at the default "en".
    /// </summary>
    [Theory]
    [InlineData("de-AT", "de")]
    [InlineData("pt-BR", "pt_br")]
    [InlineData("fr-FR", "en")]
    public void WithoutAChoiceTheDeviceDecides(string locale, string expected)
    {
        App.Locale = locale;
        loop.Run(DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new Texts(), "en", null));
        Assert.True(loop.Run(LocalizationService.Implementation.ChangeLanguageAsync("")).IsSuccessful);
        Assert.Equal(expected, LocalizationService.Implementation.CurrentLanguage);
        Assert.Equal(("en", "zh-Hant", null), (LocalizationUtils.GetLanguageCode(SystemLanguage.English), LocalizationUtils.GetLanguageCode(SystemLanguage.ChineseTraditional), LocalizationUtils.GetLanguageCode((SystemLanguage)42)));
    }

    [Fact]
    public void ATextOfItsOwnDropsTheKey()
    {
        loop.Run(DefaultLocalizationService.TryBuildAndSetAsImplementationAsync(new Texts(), "en", null));
        var label = new SceneObject().AddComponent<Label>();
        var text = label.Owner.AddComponent<LocalizedText>();
        Assert.False(text.Enabled);
        text.LocalizationKey = "hello";
        loop.Step();
        Assert.Equal((true, "Hello"), (text.Enabled, label.Text));

        // A text set directly clears the key and disables the component, so the change to German
        // below no longer touches the label.
        text.Text = "Ahoy";
        loop.Run(LocalizationService.Implementation.ChangeLanguageAsync("de"));
        Assert.Equal((false, null, "Ahoy"), (text.Enabled, text.LocalizationKey, label.Text));
    }
}
