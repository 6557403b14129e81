using Foundation.Ui;

namespace Game.Accounts;

/// <summary>Shows the company's pages in the system's browser: the desktop's stand-in for the two native libraries.</summary>
public static class CompanyPages
{
    /// <param name="site">Where the pages lie, without a slash at the end.</param>
    public static void Register(string site)
    {
        void Open(string page) => GenericPopupUtils.OpenInBrowser($"{site}/{page}");
        void Page(string function, string page) => NativeLibraries.Register("vyservices", function, () => Open(page));

        Page("vy_displayCustomerSupportPage", "support");
        Page("vy_displayPrivacyPolicy", "privacy");
        Page("vy_displayTermsAndConditions", "terms");
        Page("vy_displayAccountDeletionInfo", "deletion");
        Page("vy_displayMoreGamesPage", "company");
        Page("vy_displayCorporateInfo", "company");
        // Its brands have no pages of their own here.
        foreach (var brand in (string[])["Fennow", "Ostrel"])
        {
            NativeLibraries.Register("vyservices", $"vy_display{brand}CustomerSupportPage", (string _) => Open("support"));
            Page($"vy_display{brand}PrivacyPolicy", "privacy");
            Page($"vy_display{brand}TermsAndConditions", "terms");
        }

        NativeLibraries.Register("vyprime", "vy_webpage_createInstance", () => (nint)1);
        NativeLibraries.Register("vyprime", "vy_webpage_deleteInstance", (nint _) => { });
        NativeLibraries.Register("vyprime", "vy_webpage_show", (nint _, string address, int _, IReadOnlyList<string> _) => GenericPopupUtils.OpenInBrowser(address));
    }
}
