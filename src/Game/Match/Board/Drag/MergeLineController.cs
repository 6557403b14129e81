/*
 * Keeps at most one merge line: drawing removes the former one, copies the template and hands the
 * copy both transforms. Removing without a line does nothing, so callers need not check.
 */
using Engine;
using Foundation.Core;
using Game.Match.Pitch;

namespace Game.Match.Board;

public sealed class MergeLineController : SceneSingleton<MergeLineController>
{
    [Serialized] private Template lineTemplate = null!;

    private MergeLine? mergeLine;

    public void DrawLineBetweenFootballers(FootballerAvatar from, FootballerAvatar to)
    {
        RemoveLineBetweenFootballers();
        mergeLine = lineTemplate.Copy<MergeLine>(Owner);
        mergeLine.DrawLine(from.Transform, to.Transform);
    }

    public void RemoveLineBetweenFootballers()
    {
        mergeLine?.Owner.Destroy();
        mergeLine = null;
    }
}
