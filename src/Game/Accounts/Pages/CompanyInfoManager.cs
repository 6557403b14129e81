using Engine;

namespace Game.Accounts;

/// <summary>Opens the company's information pages. One object of the first scene carries it through the whole run.</summary>
public sealed class CompanyInfoManager : Component
{
    public const string ReviewFormID = "16925657260817";

    /// <summary>By which the support desk knows this game.</summary>
    public const string GameID = "game_halvren";

    private CompanyInfoImplementation implementation = null!;

    public static CompanyInfoManager Instance { get; private set; } = null!;

    /// <summary>Scheme and host of the support desk, without a slash at the end; the program sets it.</summary>
    public static string SupportDesk { get; set; } = "";

    /// <summary>Who asks when a review is sent without a name.</summary>
    public static string ReviewsAddress { get; set; } = "";

    protected override void OnCreated()
    {
        Instance = this;
        Owner.KeepAcrossScenes();
        Initialize();
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null!;
    }

    public void Initialize() => SetImplementation();

    public void SetImplementation() => implementation = Owner.AddComponent<CApiCompanyInfoImplementation>();

    public void DisplayCustomerSupportPage() => implementation.DisplayCustomerSupportPage();
    public void DisplayMoreGamesPage() => implementation.DisplayMoreGamesPage();
    public void DisplayCorporateInfo() => implementation.DisplayCorporateInfo();
    public void DisplayPrivacyPolicy() => implementation.DisplayPrivacyPolicy();
    public void DisplayTermsAndConditions() => implementation.DisplayTermsAndConditions();
    public void DisplayAccountDeletionInfo() => implementation.DisplayAccountDeletionInfo();
    public void DisplayFennowCustomerSupportPage(string gameID) => implementation.DisplayFennowCustomerSupportPage(gameID);
    public void DisplayFennowPrivacyPolicy() => implementation.DisplayFennowPrivacyPolicy();
    public void DisplayFennowTermsAndConditions() => implementation.DisplayFennowTermsAndConditions();
    public void DisplayOstrelCustomerSupportPage(string gameID) => implementation.DisplayOstrelCustomerSupportPage(gameID);
    public void DisplayOstrelPrivacyPolicy() => implementation.DisplayOstrelPrivacyPolicy();
    public void DisplayOstrelTermsAndConditions() => implementation.DisplayOstrelTermsAndConditions();

    /// <summary>The support desk's request form, filled in with game and player.</summary>
    public void DisplayCustomerSupportPage(bool isFirstTierGame, string gameID, string userID)
    {
        var form = isFirstTierGame ? "&ticket_form_id=" : "&ticket_form_id=40168&tf_23722788=";
        Webpage.OpenWebPage($"{SupportDesk}/hc/en-us/requests/new?mobile_site=true&tf_22867176={userID}{form}{gameID}", false);
    }

    public void DisplayFeedbackPage(string gameReviewsID, string subject) => Webpage.OpenWebPage(
        $"{SupportDesk}/hc/en-us/requests/new?mobile_site=true&ticket_form_id={ReviewFormID}&tf_16925575919761={gameReviewsID}"
        + $"&tf_subject={subject}&tf_anonymous_requester_email={ReviewsAddress}", false);
}
