using System.Numerics;
using Engine;
using Foundation.Core;
using Foundation.Ui;

namespace Game.Tutorial;

/// <summary>Shows one highlight at a time, and keeps it on its target, wherever that moves.</summary>
public sealed class HighlightManager : SingletonBehaviour<HighlightManager>
{
    [Serialized] private Template softEdgeMaskTemplate = null!;

    private HighlightSoftEdgeMask? highlightSoftEdgeMask;
    private HighlightInfo? highlightInfo;

    /// <summary>What is shown now.</summary>
    public HighlightInfo? Current => highlightSoftEdgeMask.Exists() ? highlightInfo : null;

    public bool IsShowing(HighlightInfo info) => Current == info;

    /// <summary>In place of the one before.</summary>
    public void ActivateHighlight(HighlightInfo info)
    {
        DeactivateHighlight();
        highlightInfo = info;
        highlightSoftEdgeMask = softEdgeMaskTemplate.Copy<HighlightSoftEdgeMask>();
        highlightSoftEdgeMask.Owner.KeepAcrossScenes();
        Follow(info, highlightSoftEdgeMask);
        highlightSoftEdgeMask.Show(info);
    }

    /// <summary>For steps that end: they also do when the game closes, and the manager may be gone by then.</summary>
    public static void Clear()
    {
        if (Instance.Exists()) Instance.DeactivateHighlight();
    }

    public void DeactivateHighlight()
    {
        if (highlightSoftEdgeMask.Exists()) highlightSoftEdgeMask.Owner.Destroy();
        (highlightSoftEdgeMask, highlightInfo) = (null, null);
    }

    protected override void OnLateFrame()
    {
        if (highlightInfo is null || !highlightSoftEdgeMask.Exists()) return;
        if (highlightInfo.FromTransform.Exists()) Follow(highlightInfo, highlightSoftEdgeMask);
        else DeactivateHighlight();
    }

    private static void Follow(HighlightInfo info, HighlightSoftEdgeMask mask) =>
        mask.Follow(PointOf(info.FromTransform), info.ToTransform.Exists() ? PointOf(info.ToTransform) : null, info);

    /// <summary>On the stage: of a widget the middle, whatever its pivot is, and of the windows' manager that of the screen.</summary>
    private static Vector2 PointOf(Transform target)
    {
        if (target is RectTransform { WorldCenter: var center }) return new Vector2(center.X, center.Y);
        return target == GameUIManager.Instance.Transform ? default : Camera.Main?.WorldToStage(target.Position) ?? default;
    }
}
