using Engine.Container;

namespace Foundation.Config;

/// <summary>Finds everyone who brings background content.</summary>
public sealed class ContentDownloadManagerInstaller : Installer
{
    public override void InstallBindings()
    {
        foreach (var type in typeof(ContentDownloadBase).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(ContentDownloadBase)) && !type.IsAbstract)
                Container.Bind<ContentDownloadBase>().To(type).AsSingle().NonLazy();
        Container.Bind<ContentDownloadManager>().AsSingle().NonLazy();
    }
}
