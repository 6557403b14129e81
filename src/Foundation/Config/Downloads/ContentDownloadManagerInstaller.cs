/*
 * Binds each concrete downloader type found in the loaded assemblies, then the
 * ContentDownloadManager, whose constructor takes a list of them.
 */
using Engine.Container;

namespace Foundation.Config;

/// <summary>Finds everyone who brings background content, in whichever project.</summary>
public sealed class ContentDownloadManagerInstaller : Installer
{
    public static IEnumerable<Type> FindDownloaders()
    {
        var own = typeof(ContentDownloadBase).Assembly;
        // A subclass can only live in this assembly or in one that references it, so the types of
        // the others needn't be listed. Assemblies not loaded yet aren't searched.
        return AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => assembly == own || assembly.GetReferencedAssemblies().Any(name => name.Name == own.GetName().Name))
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsSubclassOf(typeof(ContentDownloadBase)) && !type.IsAbstract);
    }

    public override void InstallBindings()
    {
        foreach (var type in FindDownloaders()) Container.Bind<ContentDownloadBase>().To(type).AsSingle().NonLazy();
        Container.Bind<ContentDownloadManager>().AsSingle().NonLazy();
    }
}
