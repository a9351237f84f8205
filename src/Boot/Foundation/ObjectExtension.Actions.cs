using System;
using System.Threading;
using Engine;

namespace App.KivoroFramework.Extension;

/// <summary>Blocks on values, and actions that don't run at every call.</summary>
public static class ObjectExtension
{
    public static T Also<T>(this T value, Action<T> block)
    {
        block(value);
        return value;
    }

    public static R Let<T, R>(this T value, Func<T, R> block) => block(value);

    /// <summary>Runs at once, then loses every call for that time.</summary>
    public static Action<T> Throttle<T>(this Action<T> action, int milliseconds)
    {
        var window = new ThrottleWindow(milliseconds);
        return value =>
        {
            if (!window.IsOpen)
                return;
            action(value);
            window.Close();
        };
    }

    public static Action<T1, T2> Throttle<T1, T2>(this Action<T1, T2> action, int milliseconds)
    {
        var window = new ThrottleWindow(milliseconds);
        return (first, second) =>
        {
            if (!window.IsOpen)
                return;
            action(first, second);
            window.Close();
        };
    }

    /// <summary>Runs the last call only, that time after it, on a thread of the pool.</summary>
    public static Action<T> Debounce<T>(this Action<T> action, int milliseconds)
    {
        CancellationTokenSource pending = null;
        return value =>
        {
            pending?.Cancel();
            pending = new CancellationTokenSource();
            Later(action, value, milliseconds, pending.Token);
        };
    }

    static void Later<T>(Action<T> action, T value, int milliseconds, CancellationToken token) =>
        System.Threading.Tasks.Task.Delay(milliseconds, token).ContinueWith(
            done =>
            {
                if (!done.IsCanceled && !token.IsCancellationRequested)
                    Run(action, value);
            },
            System.Threading.Tasks.TaskScheduler.Default);

    static void Run<T>(Action<T> action, T value)
    {
        try
        {
            action(value);
        }
        catch (Exception e)
        {
            framework.common.YLog.Error(e, "Debounce");
        }
    }
}

/// <summary>Open until a call has run, and again when its time is over.</summary>
public sealed class ThrottleWindow(int milliseconds)
{
    long opens = long.MinValue;

    public bool IsOpen => Time.Clock.GetTimestamp() >= opens;

    public void Close() => opens = Time.Clock.GetTimestamp() + Time.Clock.TimestampFrequency * milliseconds / 1000;
}
