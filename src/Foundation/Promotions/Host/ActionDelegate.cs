/*
 * Maps the method names in an offer's config to code and runs them. Register fills the table from
 * the constructor, and Execute looks a name up and hands back the method's result. An action that
 * answers Delayed gets its real result later: for purchases it comes through OnPurchaseComplete to
 * ActionManager.
 */
using Foundation.Ui;

namespace Foundation.Promotions;

public delegate ActionResult ActionWrapperMethod(ActionParameters parameters);

/// <summary>What buttons of offers can do. The game adds and overrides.</summary>
public class ActionDelegate
{
    private readonly Dictionary<string, ActionWrapperMethod> methods = [];

    /// <summary>
    /// An override of Register runs before the subclass's own constructor body, so it cannot use
    /// what that body sets.
    /// </summary>
    public ActionDelegate() => Register();

    public ActionResult Execute(string methodName, Offer offer, string parameter)
    {
        if (methods.TryGetValue(methodName, out var method)) return method(new ActionParameters(offer, parameter));
        // A misspelt name in an offer's config ends here, and the message lists the names that
        // exist.
        throw new InvalidOperationException($"Offer \"{offer.Config.OfferName}\": there is no action \"{methodName}\". There are {string.Join(", ", methods.Keys)}.");
    }

    /// <summary>The end of a purchase that was delayed. After a restart the store may tell it before the offers are there.</summary>
    public void OnPurchaseComplete(string transactionId, bool success)
    {
        // If the dispatcher takes the event, Notify runs from its queue; if not, it runs at once.
        if (!PromoEventDispatcher.AddEventToQueue(Notify)) Notify();

        // The waiting action is found only if its parameter was this same transaction id.
        void Notify() => ActionManager.NotifySuccess(nameof(Purchase), transactionId, success);
    }

    /// <summary>As the analytics know it.</summary>
    public static string MapActionTypeName(string actionType) => actionType switch
    {
        nameof(RedirectToTarget) => "redirect",
        nameof(Purchase) => "purchase",
        nameof(OpenURL) => "url",
        nameof(Dismiss) => "dismiss",
        _ => actionType,
    };

    public virtual bool IsActionValid(ActionConfig action) => true;

    protected virtual void Register()
    {
        RegisterMethod(nameof(Purchase), Purchase);
        RegisterMethod(nameof(RedirectToTarget), RedirectToTarget);
        RegisterMethod(nameof(OpenURL), OpenURL);
        RegisterMethod(nameof(Dismiss), Dismiss);
    }

    /// <summary>
    /// Add throws on a name already taken, so Purchase is changed by overriding it, not by
    /// registering it again.
    /// </summary>
    protected void RegisterMethod(string name, ActionWrapperMethod method) => methods.Add(name, method);

    protected virtual ActionResult Purchase(ActionParameters parameters) => ActionResult.Fail;

    /// <summary>
    /// The parameter names the display type to open.
    /// </summary>
    protected virtual ActionResult RedirectToTarget(ActionParameters parameters) =>
        PromoManager.ShowOfferForDisplayType(parameters.ActionConfigParameter, parameters.Offer) ? ActionResult.Success : ActionResult.Fail;

    /// <summary>Pages of the web only: content may not start anything on the player's machine.</summary>
    private static ActionResult OpenURL(ActionParameters parameters)
    {
        if (!Uri.TryCreate(parameters.ActionConfigParameter, UriKind.Absolute, out var address)) return ActionResult.Fail;
        // A file path parses as an absolute address too, so the scheme is checked as well.
        if (address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps) return ActionResult.Fail;
        GenericPopupUtils.OpenInBrowser(address.AbsoluteUri);
        return ActionResult.Success;
    }

    private static ActionResult Dismiss(ActionParameters parameters) => ActionResult.Success;
}
