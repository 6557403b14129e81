/*
 * Sets up the canvas on its own object: on creation it applies render mode, plane distance and a
 * camera found by tag or layer, and at start the sorting layer. The object must carry a Canvas.
 */
using System.Numerics;
using Engine;
using Foundation.Core;

namespace Foundation.Ui;

/// <summary>Gives a canvas its camera, which may stand in another scene.</summary>
public sealed class UICameraFinder : Component
{
    public enum SearchMode { Tag = 0, Layer = 1, MainCamera = 2 }

    [Serialized] private CanvasSpace canvasRenderMode;
    [Serialized] private float planeDistance = 100;
    [Serialized] private string sortingLayer = "Default";
    [Serialized] private bool preserveScale;
    [Serialized] private SearchMode searchMode;
    [Serialized] private string tagText = "";
    [Serialized] private int layer;

    private Canvas canvas = null!;

    private static IEnumerable<Camera> Cameras => GameLoop.Current.Scenes.FindAll<Camera>(includeInactive: true);

    public Camera? CheckByTag() => Cameras.FirstOrDefault(camera => camera.Owner.Tag == tagText);

    public Camera? CheckByLayer() => Cameras.FirstOrDefault(camera => layer.IsInLayerMask(camera.Owner.Layer));

    protected override void OnCreated()
    {
        canvas = GetComponent<Canvas>()!;
        // Read before the canvas is changed, so that preserveScale can put back the scale whatever
        // the new settings do to it.
        Vector3 initialScale = Transform.LocalScale;
        canvas.Space = canvasRenderMode;
        canvas.PlaneDistance = planeDistance;
        // MainCamera mode yields null here and so takes Camera.Main, as does a tag or layer search
        // without a match.
        canvas.Camera = searchMode switch
        {
            SearchMode.Tag => CheckByTag(),
            SearchMode.Layer => CheckByLayer(),
            _ => null,
        } ?? Camera.Main;
        if (preserveScale) Transform.LocalScale = initialScale;
    }

    protected override void OnStarted() => canvas.SortingLayer = sortingLayer;
}
