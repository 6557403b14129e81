/*
 * Hands singletons one shared parent, made on first request and made anew once the kept one no
 * longer exists, so ask here each time.
 */
using Engine;

namespace Foundation.Core;

/// <summary>The object under which singletons live through scene loads.</summary>
internal static class PersistentSingletonsParentObject
{
    private static SceneObject? sceneObject;

    public static SceneObject SceneObject
    {
        get
        {
            if (sceneObject.Exists()) return sceneObject;
            sceneObject = new SceneObject("PersistentSingletons");
            sceneObject.KeepAcrossScenes();
            return sceneObject;
        }
    }
}
