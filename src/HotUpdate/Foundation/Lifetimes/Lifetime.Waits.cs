using System;
using System.Collections;
using System.Threading.Tasks;

// Waiting that ends with the owner.
public sealed partial class Lifetime
{
    public Task Wait(int milliseconds) => GameTime.Wait(milliseconds, Token);

    public async Task NextFrame()
    {
        await Loop.NextFrame();
        Token.ThrowIfCancellationRequested();
    }

    /// <summary>False when the limit has passed.</summary>
    public Task<bool> Until(Func<bool> condition, int limit) => GameTime.Until(condition, Token, limit);

    /// <summary>
    /// Again and again, first after that many seconds of game time. It never drifts: a late frame makes up for what was due.
    /// </summary>
    public Routine Every(float seconds, Action action)
    {
        Routine routine = null;
        return routine = Run(Repeat(Math.Max(seconds, 0.001), () =>
        {
            if (routine is not { IsDone: true })
                action();
        }));
    }

    /// <summary>Runs a scene of waits. It may end half-way with its owner; other faults are logged.</summary>
    public async void Play(Func<Task> scene)
    {
        try
        {
            if (!HasEnded)
                await scene();
        }
        catch (OperationCanceledException) when (HasEnded)
        {
        }
        catch (Exception e)
        {
            YLog.Error(e, "Lifetime");
        }
    }

    static IEnumerator Repeat(double seconds, Action action)
    {
        double due = Time.Now;
        for (; ; )
        {
            due += seconds;
            while (Time.Now < due - 1e-6)
                yield return null;
            action();
        }
    }
}
