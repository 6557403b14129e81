/*
 * Picks the version check by which connection was injected, and binds that same connection as
 * NetworkComm. With both present the Orvane one wins; with neither, an error is logged and nothing
 * is bound.
 */
using Engine;
using Engine.Container;
using Foundation.Net;

namespace Game.App;

/// <summary>Binds the version check to the connection that the game has, and opens that connection's gate.</summary>
public sealed class ForceUpgradeInstaller : Installer
{
    [InjectOptional] private readonly OrvaneComm? orvaneComm;
    [InjectOptional] private readonly DravikComm? dravikComm;

    public override void InstallBindings()
    {
        if (orvaneComm is not null)
        {
            Container.Bind<IVersionValidation>().To<OrvaneVersionValidationService>().AsSingle().NonLazy();
            Container.Bind<NetworkComm>().FromInstance(orvaneComm);
            orvaneComm.IgnoreAuthentication = true;
            return;
        }
        if (dravikComm is null)
        {
            Log.Error("ZoForceUpgrade: No bindings present for NetworkComm");
            return;
        }
        // NonLazy, since the service's constructor registers the listeners: built only at first
        // use, it could miss an answer that had already come.
        Container.Bind<IVersionValidation>().To<DravikVersionValidationService>().AsSingle().NonLazy();
        Container.Bind<NetworkComm>().FromInstance(dravikComm);
        dravikComm.IgnoreAuthentication = true;
    }
}
