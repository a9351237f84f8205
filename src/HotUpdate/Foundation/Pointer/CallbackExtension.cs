using System;
using System.Numerics;

namespace App.KivoroFramework.Extension;

/// <summary>Callbacks of the UI that quick fingers can't run twice.</summary>
public static class CallbackExtension
{
    /// <summary>Runs the last call only, that time after it, on a thread of the pool.</summary>
    public static Action Debounce(this Action action, int milliseconds)
    {
        var debounced = ObjectExtension.Debounce<int>(_ => action(), milliseconds);
        return () => debounced(0);
    }

    /// <summary>Runs at once, then hands every call of that time to the second callback.</summary>
    public static Action Throttle(this Action action, int milliseconds, Action dropped = null)
    {
        var window = new ThrottleWindow(milliseconds);
        return () =>
        {
            if (!window.IsOpen)
            {
                dropped?.Invoke();
                return;
            }
            action();
            window.Close();
        };
    }

    public static Callback<T> Throttle<T>(this Callback<T> action, int milliseconds)
    {
        var throttled = ObjectExtension.Throttle<T>(new Action<T>(action), milliseconds);
        return value => throttled(value);
    }

    /// <summary>Adds a listener that runs once in that much game time.</summary>
    public static Action Throttle(this Action all, Action added, int milliseconds) => all + new ActionWrapper(added, milliseconds).Run;

    public static Action RemoveThrottle(this Action all, Action added)
    {
        foreach (var member in all?.GetInvocationList() ?? [])
            if (member.Target is ActionWrapper entry && entry.WrappedAction == added)
                return all - (Action)member;
        return all;
    }

    public static void AddThrottleListener(this Signal click, Action action, int milliseconds, Action dropped = null) =>
        click.Add(action.Throttle(milliseconds, dropped));

    /// <summary>The lower left corner in the world, and the size in pixels.</summary>
    public static Rect GetRectInScreen(this RectTransform transform)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        transform.GetWorldCorners(corners);
        var scaler = transform.GetInParents<CanvasScaler>(true);
        float scale = Screen.Height / (scaler == null ? 1624 : scaler.ReferenceSize.Y);
        return new(corners[0].X, corners[0].Y, transform.Rect.Width * scale, transform.Rect.Height * scale);
    }

    sealed class ActionWrapper(Action action, int milliseconds)
    {
        bool closed;

        public Action WrappedAction => action;

        public void Run()
        {
            if (closed)
                return;
            action();
            closed = true;
            CoroutineUtility.YieldTimeAction(milliseconds / 1000f, () => closed = false);
        }
    }
}
