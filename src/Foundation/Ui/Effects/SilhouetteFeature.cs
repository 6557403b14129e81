using Engine;

namespace Game.Ui;

/// <summary>Shows opponents as silhouettes while a match is being prepared.</summary>
public sealed class SilhouetteFeature : RenderObjectsFeature;
