using System.Runtime.CompilerServices;

namespace Engine;

public static class TaskEnds
{
    /// <summary>Waits until a task has ended, however it ended: a failure is the business of whoever started it.</summary>
    public static ConfiguredTaskAwaitable Ended(this Task task) =>
        task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
}
