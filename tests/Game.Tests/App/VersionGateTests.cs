/*
 * Checks how a version check weighs the app's own version against the least allowed and the
 * invited one. The check stays open until the server answers the session request; a later refusal
 * for a bad client version forces the upgrade whatever the tables say. App.Version is static, so
 * it is saved per test and put back in Dispose.
 */
using Dravik.UserProto;
using Engine;
using Foundation.Net;
using Game.App;

namespace Game.Tests.App;

public sealed class VersionGateTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before any test body, so this holds the value from before the test
    /// writes its own.
    /// </summary>
    private readonly string formerVersion = Engine.App.Version;
    private readonly GameLoop loop = new();
    private readonly FakeChannel channel = new();
    private readonly DravikComm comm;
    private readonly DravikVersionValidationService service;

    public VersionGateTests()
    {
        comm = DravikComm.CreateDravikComm(channel, new DravikMessageHandler(null));
        service = new DravikVersionValidationService(comm);
        loop.Run(comm.OpenChannelAsync());
    }

    public void Dispose()
    {
        Engine.App.Version = formerVersion;
        comm.Dispose();
        loop.Dispose();
    }

    /// <summary>
    /// Parts compare as numbers: 1.10.0 passes 1.9.9, though as text it would sort below. Own 1.2
    /// passes 1.2.1, so a part that one side lacks does not count.
    /// </summary>
    [Theory]
    [InlineData("1.4.2", "1.5.0", "1.5.0", UpgradeType.Force)]
    [InlineData("1.4.2", "1.4.0", "1.4.3", UpgradeType.Soft)]
    [InlineData("1.4.2", "1.4.2", "1.4.2", UpgradeType.AllFine)]
    [InlineData("1.10.0", "1.9.9", "1.9.9", UpgradeType.AllFine)]
    [InlineData("1.2", "1.2.1", "1.2.1", UpgradeType.AllFine)]
    [InlineData("1.2.3", "1.2", "1.3", UpgradeType.Soft)]
    public void TheTablesTellWhoMustUpgradeOnceTheServerHasAnswered(string own, string least, string invited, UpgradeType expected)
    {
        Engine.App.Version = own;
        var check = service.CheckVersion(_ => least, _ => invited);
        // The condition is never true, so this simply runs the full 0.2 to show that the check
        // still waits.
        loop.RunUntil(() => false, limit: 0.2);
        Assert.False(check.IsCompleted);

        channel.Receive(new FromServer { CreateSessionResponse = new() });
        Assert.Equal(expected, loop.Run(check));

        channel.Receive(new FromServer { ConnectionError = new() { Reason = ConnectionError.Types.Reason.BadClientVersion } });
        Assert.Equal(UpgradeType.Force, loop.Run(service.CheckVersion(_ => least, _ => invited)));
    }
}
