namespace Game.Footballers;

/// <summary>Has the server raise a footballer's level.</summary>
public sealed class FootballerUpgradeManager
{
    /// <returns>Whether the footballer is better now.</returns>
    public Task<bool> SendUpgradeProductRequest(string productId, CancellationToken cancellation = default) => Task.FromResult(false);
}
