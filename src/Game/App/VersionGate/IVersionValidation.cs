namespace Game.App;

public enum UpgradeType
{
    Force, Soft, AllFine, ServiceUnavailableError, ProtocolMismatchError, UnrecognizedPlatformError, UnconfiguredPlatformError,
    UnrecognizedVersionFormatError, UnknownError,
}

/// <summary>Says whether this version of the game may still play.</summary>
public interface IVersionValidation
{
    Task<UpgradeType> CheckVersion();

    /// <param name="minVersionDelegate">The oldest version that may play, by platform.</param>
    /// <param name="incentivizedVersionDelegate">The oldest that is not invited to upgrade.</param>
    Task<UpgradeType> CheckVersion(Func<string, string> minVersionDelegate, Func<string, string> incentivizedVersionDelegate);
}
