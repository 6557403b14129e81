/*
 * Groups the configured credits by section, opens the credits window with them and closes it when
 * its button is pressed.
 */
using Engine;
using Foundation.Config;
using Foundation.Ui;
using Rules.Tables;

namespace Game.Accounts;

public sealed class MainMenuCredits
{
    public void Open()
    {
        var data = new CreditsWindowData(OnClose, GetCredits());
        GameUIManager.Instance.EnterAsyncWithParameters<CreditsWindow>(window => window.SetupAsync(data)).Forget();
    }

    private static void OnClose() => GameUIManager.Instance.ExitAsync<CreditsWindow>().Forget();

    private static OrderedDictionary<string, List<string>> GetCredits()
    {
        // Keeps the order of insertion, so a section stands where its first credit was found: rows
        // of sections A, B, A give A with two names, then B.
        var credits = new OrderedDictionary<string, List<string>>();
        foreach (var credit in ConfigurationService.Get<Credits>().Values)
        {
            if (!credits.TryGetValue(credit.Section, out var names)) credits[credit.Section] = names = [];
            names.Add(credit.Name);
        }
        return credits;
    }
}
