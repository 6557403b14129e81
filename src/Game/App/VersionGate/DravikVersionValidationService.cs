/*
 * Holds a version check back until the connection has brought either a session or an error, then
 * compares the running version with two limits that the caller's delegates supply. The listeners
 * from the constructor set the two flags, and CheckVersion polls one of them frame by frame.
 * Neither flag is reset, so later checks no longer wait, and a refusal for BadClientVersion goes
 * on forcing the upgrade.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Net;
using Rules.Tables;

namespace Game.App;

/// <summary>Compares with the versions of the tables, once the server has answered; its own refusal counts, too.</summary>
public sealed class DravikVersionValidationService : IVersionValidation
{
    private bool isServerRequestingForceUpgrade;
    private bool serverResponse;

    public DravikVersionValidationService(DravikComm dravikComm)
    {
        dravikComm.AddMessageListener<ConnectionError>(error =>
        {
            serverResponse = true;
            // The |= keeps an earlier refusal when a later error has another reason.
            isServerRequestingForceUpgrade |= error.Reason == ConnectionError.Types.Reason.BadClientVersion;
        });
        dravikComm.AddMessageListener<CreateSessionResponse>(_ => serverResponse = true);
    }

    public Task<UpgradeType> CheckVersion() =>
        throw new NotImplementedException("Dravik requires configuration values. Use CheckVersion overload method.");

    public async Task<UpgradeType> CheckVersion(Func<string, string> minVersionDelegate, Func<string, string> incentivizedVersionDelegate)
    {
        while (!serverResponse) await Wait.NextFrame();
        var softDue = MinClientVersions.IsVersionLower(Engine.App.Version, incentivizedVersionDelegate(MinClientVersions.Platform));
        // Tested before the soft result: a version below both limits gives Force.
        if (MinClientVersions.IsVersionLower(Engine.App.Version, minVersionDelegate(MinClientVersions.Platform)) || isServerRequestingForceUpgrade) return UpgradeType.Force;
        return softDue ? UpgradeType.Soft : UpgradeType.AllFine;
    }
}
