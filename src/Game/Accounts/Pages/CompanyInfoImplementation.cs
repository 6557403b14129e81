/*
 * Puts the company's information pages behind one abstract component, so that a caller can ask for
 * a page without knowing how it is shown. One implementation turns each request into a function
 * name, looks that up in NativeLibraries and invokes it; the other has empty bodies. The lookup is
 * made anew at each call and nothing is kept, so a function must be registered by the time its
 * page is asked for, not when the component is made.
 */
using Engine;

namespace Game.Accounts;

/// <summary>
/// A page added here needs a body in both subclasses, and a function registered under the exact
/// name that the native one passes.
/// </summary>
public abstract class CompanyInfoImplementation : Component
{
    public abstract void DisplayCustomerSupportPage();
    public abstract void DisplayMoreGamesPage();
    public abstract void DisplayCorporateInfo();
    public abstract void DisplayPrivacyPolicy();
    public abstract void DisplayTermsAndConditions();
    public abstract void DisplayAccountDeletionInfo();
    public abstract void DisplayFennowCustomerSupportPage(string gameID);
    public abstract void DisplayFennowPrivacyPolicy();
    public abstract void DisplayFennowTermsAndConditions();
    public abstract void DisplayOstrelCustomerSupportPage(string gameID);
    public abstract void DisplayOstrelPrivacyPolicy();
    public abstract void DisplayOstrelTermsAndConditions();
}

/// <summary>Leaves the pages to the native services library.</summary>
public sealed class CApiCompanyInfoImplementation : CompanyInfoImplementation
{
    /// <summary>
    /// Half of the lookup key: functions are found only if they were registered under this same
    /// library name.
    /// </summary>
    private const string Library = "vyservices";

    public override void DisplayCustomerSupportPage() => Show("vy_displayCustomerSupportPage");
    public override void DisplayMoreGamesPage() => Show("vy_displayMoreGamesPage");
    public override void DisplayCorporateInfo() => Show("vy_displayCorporateInfo");
    public override void DisplayPrivacyPolicy() => Show("vy_displayPrivacyPolicy");
    public override void DisplayTermsAndConditions() => Show("vy_displayTermsAndConditions");
    public override void DisplayAccountDeletionInfo() => Show("vy_displayAccountDeletionInfo");
    public override void DisplayFennowCustomerSupportPage(string gameID) => Show("vy_displayFennowCustomerSupportPage", gameID);
    public override void DisplayFennowPrivacyPolicy() => Show("vy_displayFennowPrivacyPolicy");
    public override void DisplayFennowTermsAndConditions() => Show("vy_displayFennowTermsAndConditions");
    public override void DisplayOstrelCustomerSupportPage(string gameID) => Show("vy_displayOstrelCustomerSupportPage", gameID);
    public override void DisplayOstrelPrivacyPolicy() => Show("vy_displayOstrelPrivacyPolicy");
    public override void DisplayOstrelTermsAndConditions() => Show("vy_displayOstrelTermsAndConditions");

    /// <summary>
    /// The registered delegate must be an Action. One of another type makes Get throw
    /// EntryPointNotFoundException, just as a missing name does.
    /// </summary>
    private static void Show(string function) => NativeLibraries.Get<Action>(Library, function)();

    /// <summary>
    /// For the support pages that take a game's ID: here the function must be registered as an
    /// Action&lt;string&gt;, and the ID is passed on unchanged.
    /// </summary>
    private static void Show(string function, string gameID) => NativeLibraries.Get<Action<string>>(Library, function)(gameID);
}

/// <summary>Shows nothing: for a program without the native library.</summary>
public sealed class FakeCompanyInfoImplementation : CompanyInfoImplementation
{
    public override void DisplayCustomerSupportPage() { }
    public override void DisplayMoreGamesPage() { }
    public override void DisplayCorporateInfo() { }
    public override void DisplayPrivacyPolicy() { }
    public override void DisplayTermsAndConditions() { }
    public override void DisplayAccountDeletionInfo() { }
    public override void DisplayFennowCustomerSupportPage(string gameID) { }
    public override void DisplayFennowPrivacyPolicy() { }
    public override void DisplayFennowTermsAndConditions() { }
    public override void DisplayOstrelCustomerSupportPage(string gameID) { }
    public override void DisplayOstrelPrivacyPolicy() { }
    public override void DisplayOstrelTermsAndConditions() { }
}
