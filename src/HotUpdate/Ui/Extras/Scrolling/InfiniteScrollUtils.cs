using System;

public static class InfiniteScrollUtils
{
    /// <summary>Runs the action as long as the condition holds.</summary>
    public static void RetryUntil(Func<bool> condition, Action action)
    {
        while (condition())
            action?.Invoke();
    }
}
