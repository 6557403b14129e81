using Engine;

namespace Foundation.Ui;

/// <summary>Shows opponents as silhouettes while a match is being prepared.</summary>
public sealed class SilhouetteFeature : RenderObjectsFeature;
