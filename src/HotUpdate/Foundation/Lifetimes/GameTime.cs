using System;
using System.Threading;
using System.Threading.Tasks;

/// <summary>
/// Waits that go by the game's clock: they stand still with it, and a test plays a whole game in seconds with a high
/// <see cref="Time.Scale"/>. They end with a cancelled token, which the caller sees as an <see cref="OperationCanceledException"/>.
/// </summary>
public static class GameTime
{
    public static async Task Wait(int milliseconds, CancellationToken token)
    {
        double end = Time.Now + milliseconds / 1000.0 - 1e-6;
        token.ThrowIfCancellationRequested();
        while (Time.Now < end)
        {
            await Loop.NextFrame();
            token.ThrowIfCancellationRequested();
        }
    }

    /// <summary>Looks once a frame. False when the limit has passed: nothing waits for ever.</summary>
    /// <param name="limit">Milliseconds.</param>
    public static async Task<bool> Until(Func<bool> condition, CancellationToken token, int limit)
    {
        double end = Time.Now + limit / 1000.0 - 1e-6;
        token.ThrowIfCancellationRequested();
        while (!condition())
        {
            if (Time.Now >= end)
                return false;
            await Loop.NextFrame();
            token.ThrowIfCancellationRequested();
        }
        return true;
    }
}
