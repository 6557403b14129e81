using System.Globalization;
using Dravik.UserProto;
using Engine;
using Foundation.Net;

namespace Game.App;

/// <summary>Compares with the versions of the tables, once the server has answered; its own refusal counts, too.</summary>
public sealed class DravikVersionValidationService : IVersionValidation
{
    /// <summary>The row of the table that holds on every platform.</summary>
    private const string Platform = "ANDROID";

    private bool isServerRequestingForceUpgrade;
    private bool serverResponse;

    public DravikVersionValidationService(DravikComm dravikComm)
    {
        dravikComm.AddMessageListener<ConnectionError>(error =>
        {
            serverResponse = true;
            isServerRequestingForceUpgrade |= error.Reason == ConnectionError.Types.Reason.BadClientVersion;
        });
        dravikComm.AddMessageListener<CreateSessionResponse>(_ => serverResponse = true);
    }

    public Task<UpgradeType> CheckVersion() =>
        throw new NotImplementedException("Dravik requires configuration values. Use CheckVersion overload method.");

    public async Task<UpgradeType> CheckVersion(Func<string, string> minVersionDelegate, Func<string, string> incentivizedVersionDelegate)
    {
        while (!serverResponse) await Wait.NextFrame();
        var softDue = IsVersionLower(Engine.App.Version, incentivizedVersionDelegate(Platform));
        if (IsVersionLower(Engine.App.Version, minVersionDelegate(Platform)) || isServerRequestingForceUpgrade) return UpgradeType.Force;
        return softDue ? UpgradeType.Soft : UpgradeType.AllFine;
    }

    /// <summary>Compares number by number as far as the local version goes; numbers that the target lacks count as 0.</summary>
    internal static bool IsVersionLower(string localVersion, string targetVersion)
    {
        var target = targetVersion.Split('.');
        foreach (var (i, part) in localVersion.Split('.').Index())
        {
            var (local, other) = (Number(part), i < target.Length ? Number(target[i]) : 0);
            if (local != other) return local < other;
        }
        return false;
    }

    private static int Number(string part) => int.Parse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
}
