/*
 * Opens the game's company pages with their addresses pointed at a test server, then requests each
 * recorded address over HTTP and expects a success status. The headless host records what would
 * have gone to a browser.
 */
using Engine;
using Game.Accounts;

namespace Game.Tests.Accounts;

public class CompanyPagesTests
{
    [Fact]
    public async Task TheServerHasEveryPageThatTheGameOpens()
    {
        await using var test = await TestServer.StartAsync();
        using var web = new HttpClient();
        foreach (var address in OpenAll(test.Server.WebAddress)) Assert.True((await web.GetAsync(address)).IsSuccessStatusCode, address);
    }

    private static List<string> OpenAll(string site)
    {
        using var loop = new GameLoop();
        CompanyPages.Register(site);
        CompanyInfoManager.SupportDesk = site;
        var company = new SceneObject("Company").AddComponent<CompanyInfoManager>();
        Action[] pages =
        [
            company.DisplayCustomerSupportPage, company.DisplayMoreGamesPage, company.DisplayCorporateInfo,
            company.DisplayPrivacyPolicy, company.DisplayTermsAndConditions, company.DisplayAccountDeletionInfo,
            () => company.DisplayFennowCustomerSupportPage("game"), company.DisplayFennowPrivacyPolicy, company.DisplayFennowTermsAndConditions,
            () => company.DisplayOstrelCustomerSupportPage("game"), company.DisplayOstrelPrivacyPolicy, company.DisplayOstrelTermsAndConditions,
            () => company.DisplayCustomerSupportPage(false, "game", "player"), () => company.DisplayFeedbackPage("game", "subject"),
        ];
        foreach (var open in pages) open();
        var opened = ((HeadlessHost)loop.Host).OpenedAddresses;
        // A page that opened nothing would just be missing from the list and pass unnoticed, so
        // the 14 calls must leave 14 addresses.
        Assert.Equal(pages.Length, opened.Count);
        FacebookGraphAPIModule.Host = site + "/facebook";
        // The picture address is built without being opened, so it is added by hand as the
        // fifteenth. The spread copies the others before the loop is disposed.
        return [.. opened, FacebookGraphAPIModule.GetFullProfilePictureUrl("ana", 128)];
    }
}
