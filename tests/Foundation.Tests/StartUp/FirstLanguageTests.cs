/*
 * Checks which language the game starts in, given the device's locale, a stored choice and the
 * texts that exist.
 */
using Engine;
using Foundation.Config;
using Foundation.StartUp;
using Rules.Tables;

namespace Foundation.Tests.StartUp;

public class FirstLanguageTests : ConfigStage
{
    /// <summary>
    /// The locale is static and outlives the test, so Dispose puts it back.
    /// </summary>
    private readonly string formerLocale = Engine.App.Locale;
    private readonly FoundationLocalization<Rules.Tables.Language, Languages> localization = new();

    public override void Dispose()
    {
        Engine.App.Locale = formerLocale;
        LocalizationService.Implementation = null!;
        base.Dispose();
    }

    /// <summary>
    /// Texts exist for en and de. A device set to de-AT gets de, pt-BR falls back to en, and a
    /// stored de beats en-US. The unknown choice xx leads to en, not to the device's de.
    /// </summary>
    [Theory]
    [InlineData("de-AT", null, "de")]
    [InlineData("pt-BR", null, "en")]
    [InlineData("en-US", "de", "de")]
    [InlineData("de-DE", "xx", "en")]
    public void ThePlayersChoiceComesBeforeTheDevicesLanguage(string locale, string? chosen, string expected)
    {
        Loop.Run(ConfigurationService.PreloadAllAsync(), realTime: true);
        foreach (var code in (string[])["en", "de"]) File.Copy(Path.Combine(AssetCatalog.FindContentFolder(), $"{code}_text.json"), Path.Combine(Content, $"{code}_text.json"));
        Engine.App.Locale = locale;
        FoundationLocalizationPersistence.SetLanguage(chosen ?? "");
        Assert.True(Loop.Run(localization.InitializeAsync(null), realTime: true));
        Assert.Equal(expected, LocalizationService.Implementation.CurrentLanguage);
    }

    [Fact]
    public void ARegionsOwnTextsAreFound()
    {
        Engine.App.Locale = "pt-BR";
        // The region decides: pt on a pt-BR device finds pt_br, written in lower case with an
        // underscore.
        Assert.Equal("pt_br", localization.GetLocalizedLanguage("pt", new FoundationLanguageBuilder { LocalizedLanguages = ["en", "pt_br"] }));
    }
}
