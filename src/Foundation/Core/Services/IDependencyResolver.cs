namespace Foundation.Core;

/// <summary>Gives services to objects that the container did not build.</summary>
public interface IDependencyResolver
{
    T Resolve<T>() where T : class;
}
