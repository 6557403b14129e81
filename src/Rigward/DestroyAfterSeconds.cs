/*
 * Adds up frame time and destroys its owner once that reaches the set seconds.
 */
using Engine;

namespace Rigward;

public sealed class DestroyAfterSeconds : Component
{
    [Serialized] private float seconds;
    private float timer;

    protected override void OnFrame()
    {
        timer += Time.Delta;
        if (timer >= seconds) Owner.Destroy();
    }
}
