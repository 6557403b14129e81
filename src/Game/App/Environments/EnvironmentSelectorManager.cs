using Engine.Container;
using Foundation.Config;
using Foundation.Core;

namespace Game.App;

/// <summary>What belongs to one environment's backend must not reach another's: a change wipes the user, the save files and the downloaded content.</summary>
public sealed class EnvironmentSelectorManager : IDisposable
{
    private readonly BuildEnvironmentRouter router = BuildEnvironmentRouter.Instance ?? throw new InvalidOperationException("BuildEnvironment Settings not found.");

    public EnvironmentSelectorManager() => router.OnEnvironmentChangedEvent += OnBuildEnvironmentChanged;

    public void Dispose() => router.OnEnvironmentChangedEvent -= OnBuildEnvironmentChanged;

    private static void OnBuildEnvironmentChanged(BuildEnvironment environment)
    {
        UserService.UserData = null;
        PersistenceUtils.CleanPersistentData();
        CatalogCache.CleanCachedAssetData();
    }
}

public sealed class EnvironmentSelectorInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<EnvironmentSelectorManager>().AsSingle().NonLazy();
}
