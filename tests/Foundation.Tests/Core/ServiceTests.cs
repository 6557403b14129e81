/*
 * Checks how one implementation of a service takes over from another, and how the user record
 * passes through its service. Speaker notes each turn it gains or loses in the static list Heard,
 * so the first test can compare the whole sequence at its end. The record tests set
 * UserService.UserData and read PersistenceService beside it to see what is stored at that moment.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public class ServiceTests : CoreStage
{
    private static readonly List<string> Heard = [];

    private interface ISpeaker;

    private class Speaker(string name) : ISpeaker, IServiceImplementation
    {
        /// <summary>
        /// The provider makes its default through this constructor, which is why the first line
        /// heard is "default after none".
        /// </summary>
        public Speaker() : this("default") { }

        public void SetSelfAsImplementation() => ServiceProvider<ISpeaker, Speaker>.Implementation = this;
        public void OnSetAsImplementation(object? previousImplementation) => Heard.Add($"{name} after {(previousImplementation as Speaker)?.Name ?? "none"}");
        public void OnRemovedAsImplementation() => Heard.Add($"{name} goes");

        private string Name => name;
    }

    [Fact]
    public void ImplementationsHearOfTheirTurnAndTheDefaultComesBack()
    {
        var first = ServiceProvider<ISpeaker, Speaker>.Implementation;
        Assert.Same(first, ServiceProvider<ISpeaker, Speaker>.Implementation);
        var other = new Speaker("other");
        other.SetSelfAsImplementation();
        other.SetSelfAsImplementation();
        // Null takes the current speaker off and brings back the very object that served first.
        ServiceProvider<ISpeaker, Speaker>.Implementation = null!;
        Assert.Same(first, ServiceProvider<ISpeaker, Speaker>.Implementation);
        Assert.Equal(["default after none", "default goes", "other after default", "other goes", "default after other"], Heard);
    }

    [Fact]
    public void AUsersRecordIsAnnouncedAndStoredWithEachChange()
    {
        UserService.UserData = null;
        var heard = new List<string>();
        // Both handlers read the store while the event runs: this one still finds the old record,
        // the next one the new record.
        UserWillUpdateEventHandler before = (from, to) => heard.Add($"{from?.UserId} to {to?.UserId}, stored {Stored()?.UserId}");
        UserUpdatedEventHandler after = (_, _) => heard.Add($"stored {Stored()?.UserId}");
        UserService.UserWillUpdate += before;
        UserService.UserUpdated += after;
        UserService.UserData = new UserData { UserId = "u1" };
        UserService.UserData = new UserData(UserService.UserData) { UserId = "u2" };
        UserService.UserData = null;
        UserService.UserWillUpdate -= before;
        UserService.UserUpdated -= after;
        Assert.Equal([" to u1, stored ", "stored u1", "u1 to u2, stored u1", "stored u2", "u2 to , stored u2", "stored "], heard);

        static UserData? Stored() => PersistenceService.Get<UserData?>("UserData", null, PersistenceScope.Device);
    }

    private sealed class UserForThisRun : DefaultUserService
    {
        /// <summary>
        /// With both overrides empty the record lives in the service alone, so PersistenceService
        /// has nothing under its key.
        /// </summary>
        public override void SaveToDisk() { }
        public override void LoadFromDisk() { }
    }

    [Fact]
    public void AUserServiceMayKeepTheRecordInAWayOfItsOwn()
    {
        DataAsset.Create<UserForThisRun>().SetSelfAsImplementation();
        UserService.UserData = new UserData { UserId = "u1" };
        Assert.Equal("u1", UserService.User?.UserId);
        Assert.Null(PersistenceService.Get<UserData?>("UserData", null, PersistenceScope.Device));
        // The service is static, so the one installed here must not stay for later tests.
        UserService.Implementation = null!;
    }
}
