using Foundation.Ui;

namespace Game.Accounts;

/// <summary>Shows the company's pages in the system's browser: the desktop's stand-in for the two native libraries.</summary>
public static class CompanyPages
{
    /// <param name="site">Where the pages lie, without a slash at the end.</param>
    public static void Register(string site)
    {
        void Page(string function, string page) => NativeLibraries.Register("vyservices", function, () => GenericPopupUtils.OpenInBrowser($"{site}/{page}"));

        Page("vy_displayCustomerSupportPage", "support");
        Page("vy_displayPrivacyPolicy", "privacy");
        Page("vy_displayTermsAndConditions", "terms");
        Page("vy_displayAccountDeletionInfo", "deletion");

        NativeLibraries.Register("vyprime", "vy_webpage_createInstance", () => (nint)1);
        NativeLibraries.Register("vyprime", "vy_webpage_deleteInstance", (nint _) => { });
        NativeLibraries.Register("vyprime", "vy_webpage_show", (nint _, string address, int _, IReadOnlyList<string> _) => GenericPopupUtils.OpenInBrowser(address));
    }
}
