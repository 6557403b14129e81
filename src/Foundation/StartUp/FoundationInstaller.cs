/*
 * Fills the dependency container when a game starts. InstallBindings calls one step for each area;
 * a step either builds an object and binds that instance, or binds a type for the container to
 * create. The state and window managers are built here, after the game's overrides have registered
 * what they manage. The game's own bindings follow the framework's main ones and precede the
 * defaults that apply only if nothing is bound. Virtual steps let a game replace the network, the
 * economy or the creation of windows.
 */
using Engine;
using Engine.Container;
using Foundation.Config;
using Foundation.Core;
using Foundation.Economy;
using Foundation.Net;
using Foundation.Ui;
using Rules.Configuration;
using Rules.Expressions;

namespace Foundation.StartUp;

/// <summary>
/// Binds the services that every game on this framework needs, in a fixed order, and leaves to the game which states and windows
/// exist and what else is bound.
/// </summary>
public abstract class FoundationInstaller<TUILayerEnum, TUIGroupEnum, TGameUIManager, TLanguageEntity, TLanguagesTable> : Installer, IDependencyResolver
    where TUILayerEnum : struct, Enum
    where TUIGroupEnum : struct, Enum
    where TGameUIManager : UIManager<TUILayerEnum, TUIGroupEnum>
    where TLanguagesTable : class, ITable, IReadOnlyDictionary<string, TLanguageEntity>
{
    private const int ReadTimeout = 20_000;

    [Serialized] private ZoAssetCatalogProjectSpecificSettings? assetCatalogSettings;

    /// <summary>
    /// Lets code that receives the IDependencyResolver resolve services without knowing the
    /// container.
    /// </summary>
    public T Resolve<T>() where T : class => Container.Resolve<T>();

    public override void InstallBindings()
    {
        UnobservedFailures.Watch();
        Container.Bind<IDependencyResolver>().FromInstance(this);
        BindZoAssetCatalogTypes();
        ConstructAndBindStatesManager();
        ConstructAndBindNetworkServices();
        ConstructAndBindUserService();
        // One object over the save files: two caches of the same file would overwrite each other.
        Container.Bind<IPersistenceService>().FromInstance(PersistenceService.Implementation);
        ConstructAndBindWYX();
        ConstructAndBindUIManager();
        // Has to stay before the IfNotBound lines: a game that binds its own IFoundationCustomizer
        // or ZoAssetCatalogManager here keeps it, and the default is passed over.
        InstallProjectContextBindings();
        Container.Bind<IFoundationCustomizer>().To<FoundationDefaultCustomizer>().AsSingle().IfNotBound();
        // NonLazy: created without waiting for someone to resolve it.
        Container.Bind<ZoAssetCatalogManager>().AsSingle().NonLazy().IfNotBound();
        Container.Bind<IFoundationLocalization>().To<FoundationLocalization<TLanguageEntity, TLanguagesTable>>().AsSingle();
    }

    protected abstract void InstallProjectContextBindings();

    /// <summary>
    /// Called before the network, user, economy and window services are bound, so an override
    /// should register states and not resolve those services.
    /// </summary>
    protected abstract void RegisterStates(ZoStatesManagerSetup setup);

    /// <summary>
    /// Called before InstallProjectContextBindings, so the game's own bindings from there are not
    /// available yet.
    /// </summary>
    protected abstract void RegisterUIs(UIManagerSetup<TUILayerEnum, TUIGroupEnum> setup);

    /// <summary>
    /// Null means that no deserializer for the game's own message extensions is handed to the
    /// connection.
    /// </summary>
    protected virtual IGameSpecificMessageExtensionDeserializer? CreateExtensionDeserializer() => null;

    /// <summary>
    /// The first item creates the windows, whatever its name says: ConstructAndBindUIManager passes
    /// both to the UI manager. The default creates them through the container, so that they can
    /// receive its services.
    /// </summary>
    protected virtual (IUIInstantiator StatesInstantiator, IUITemplateLoader TemplateLoader) CreateUIManagerInitializationComponents() =>
        (new UIContainerInstantiator(Container), new UIAssetCatalogTemplateLoader());

    protected virtual void ConstructAndBindNetworkServices()
    {
        // Missing settings or an empty endpoint stop the installation here, and not at the first
        // request.
        var router = BuildEnvironmentRouter.Instance ?? throw new InvalidOperationException("BuildEnvironment Settings not found.");
        var endpoint = router.Settings.NetworkSettings.DravikEndpoint;
        if (string.IsNullOrEmpty(endpoint)) throw new InvalidOperationException("DravikEndPoint not set.");
        var comm = DravikComm.CreateDravikComm(endpoint, CreateExtensionDeserializer(), ReadTimeout);
        Container.Bind<DravikComm>().FromInstance(comm);
        // The same connection under its second type, so that users of either share one object.
        Container.Bind<IProtoNetworkHandler>().FromInstance(comm);
    }

    protected virtual void ConstructAndBindWYX()
    {
        Container.Bind<IWyxDataModelEntityProvider>().To<ConfigurationWyxDataModelEntityProvider>().AsSingle();
        // Leads to whatever is bound as IExternalWallet, so both types give the same wallet. It
        // may stand before that binding, since it is followed only when someone resolves it.
        // IWyxServiceBackend below works the same way.
        Container.Bind<IWallet>().FromResolve<IExternalWallet>();
        Container.Bind<IExternalWallet>().To<DefaultExternalWallet>().AsSingle();
        Container.Bind<IBundleDictionaryHandler>().To<DefaultBundleDictionaryHandler>().AsSingle();
        Container.Bind<IWyxFunctionsHandler>().To<DefaultWyxFunctionsHandler>().AsSingle();
        Container.Bind<IExpressionSolver>().To<DefaultExpressionSolver>().AsSingle();
        Container.Bind<IConditionExpressionSolver>().To<DefaultConditionExpressionSolver>().AsSingle();
        Container.Bind<IBundleExpressionSolver>().To<DefaultBundleExpressionSolver>().AsSingle();
        Container.Bind<IWyxServiceBackend>().FromResolve<IWyxServiceRemoteBackend>();
        Container.Bind<IWyxServiceRemoteBackend>().To<DefaultWyxServiceRemoteBackend>().AsSingle();
        Container.Bind<IInAppPurchasesService>().To<DefaultInAppPurchasesService>().AsSingle();
        Container.Bind<IWyxService>().To<DefaultWyxService>().AsSingle();
    }

    /// <summary>
    /// The settings have to be assigned in the installer's serialized field; without them the
    /// installation stops before anything is built on them.
    /// </summary>
    private void BindZoAssetCatalogTypes() => Container.Bind<ZoAssetCatalogProjectSpecificSettings>().FromInstance(
        assetCatalogSettings ?? throw new InvalidOperationException($"{nameof(assetCatalogSettings)} not bound."));

    private void ConstructAndBindStatesManager()
    {
        var setup = new ZoStatesContainerManagerSetup(Container);
        // Registration comes first, because Initialize receives the finished setup.
        RegisterStates(setup);
        var manager = new SceneObject("MainStatesManager").AddComponent<ZoStatesManager>();
        manager.Initialize(new ZoStatesContainerInstantiator(Container), setup);
        // The manager lives on an object of its own, which must outlast a change of scene because
        // the container keeps handing out this instance.
        manager.Owner.KeepAcrossScenes();
        Container.Bind<ZoStatesManager>().FromInstance(manager);
    }

    private void ConstructAndBindUserService()
    {
        var service = DataAsset.Create<DefaultUserService>();
        // The object that makes itself the implementation is the one bound below, so both ways
        // lead to the same user service.
        service.SetSelfAsImplementation();
        Container.Bind<IUserService>().FromInstance(service);
    }

    private void ConstructAndBindUIManager()
    {
        var (instantiator, templateLoader) = CreateUIManagerInitializationComponents();
        var setup = new UIManagerSetup<TUILayerEnum, TUIGroupEnum>();
        // As with the states, the windows are registered before Initialize receives the setup.
        RegisterUIs(setup);
        var manager = new SceneObject("MainUIManager").AddComponent<TGameUIManager>();
        manager.Initialize(templateLoader, instantiator, setup);
        manager.Owner.KeepAcrossScenes();
        Container.Bind<TGameUIManager>().FromInstance(manager);
    }
}
