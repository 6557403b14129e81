/*
 * Sends platform and version in one request and turns the reply into an UpgradeType. A success
 * decides between Soft and AllFine; an error goes through Describe, where a forced upgrade is one
 * of the error codes. Each call sends a new request, and no earlier answer is reused.
 */
using Engine;
using Foundation.Net;
using Orvane.Client.VsnControlProto;
using Error = Orvane.Client.VsnControlProto.CheckVersionResponseError;

namespace Game.App;

/// <summary>Asks the platform core, which knows the versions itself.</summary>
public sealed class OrvaneVersionValidationService(OrvaneComm orvaneComm) : CommService<CheckVersionRequest, CheckVersionResponse>(orvaneComm)
{
    /// <summary>
    /// Both delegates go unused, because the server makes the comparison.
    /// </summary>
    public override Task<UpgradeType> CheckVersion(Func<string, string> minVersionDelegate, Func<string, string> incentivizedVersionDelegate) => CheckVersion();

    public override async Task<UpgradeType> CheckVersion()
    {
        // A null reply becomes an error response, so that a lost connection takes the same path as
        // a refusal and ends as ServiceUnavailableError.
        var response = await SendRequestAsync(new CheckVersionRequest { Platform = Platform.Android, Version = Engine.App.Version })
            ?? new CheckVersionResponse { Error = Error.CvrespErrServiceUnavailable };
        IsChecked = true;
        if (response.Success is { } success) return success.IsNewVersionAvailable ? UpgradeType.Soft : UpgradeType.AllFine;
        var (message, result) = Describe(response.Error);
        Log.Info($"ZoForceUpgrade: result= {message}");
        return result;
    }

    /// <summary>
    /// A code without an arm of its own gives UnknownError instead of an exception.
    /// </summary>
    private static (string Message, UpgradeType Result) Describe(Error error) => error switch
    {
        Error.CvrespErrServiceUnavailable => ("Service is unavailable", UpgradeType.ServiceUnavailableError),
        Error.CvrespErrProtocolMismatch => ("Mismatch in protocol", UpgradeType.ProtocolMismatchError),
        Error.CvrespErrUnrecognizedPlatform => ("Platform is not recognized", UpgradeType.UnrecognizedPlatformError),
        Error.CvrespErrUnconfiguredPlatform => ("Platform is not configured", UpgradeType.UnconfiguredPlatformError),
        Error.CvrespErrUnrecognizedVersionFormat => ("Version is not in correct format", UpgradeType.UnrecognizedVersionFormatError),
        Error.CvrespErrYouNeedToUpgrade => ("You must download the new version", UpgradeType.Force),
        _ => ("Unknown Error", UpgradeType.UnknownError),
    };
}
