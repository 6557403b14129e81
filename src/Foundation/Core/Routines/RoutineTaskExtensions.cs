using System.Collections;
using Engine;

namespace Foundation.Core;

public static class RoutineTaskExtensions
{
    /// <summary>Ends with the task, and fails as it failed.</summary>
    public static IEnumerator AsRoutine(this Task task)
    {
        yield return new WaitUntil(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }
}
