using System;
using App.KivoroFramework.Extension;
using AppBoot;

// Their actions run on the main thread at its next pass, never within the call.

/// <summary>Runs once, with the last value, when no call has come for a while.</summary>
public class DebounceAction<T>(Action<T> action, int milliseconds)
{
    readonly Action<T> _action = new Action<T>(value => MainThreadCaller.Put(() => action(value))).Debounce(milliseconds);

    public void OnClick(T value) => _action(value);
}

/// <summary>Runs once when no call has come for a while.</summary>
public class DebounceUnityAction(Action action, int milliseconds)
{
    readonly Action<bool> _unityAction = new Action<bool>(_ => MainThreadCaller.Put(action)).Debounce(milliseconds);

    public void OnClick() => _unityAction(true);
}

/// <summary>Runs for the first call and loses those that follow too soon. A condition that says no still counts as a call.</summary>
public class ThrottleAction<T>(Action<T> action, int milliseconds, Func<bool> condition = null)
{
    readonly Action<T> _action = new Action<T>(value =>
    {
        if (condition == null || condition())
            MainThreadCaller.Put(() => action(value));
    }).Throttle(milliseconds);

    public void OnClick(T value) => _action(value);
}

public class ThrottleAction<T1, T2>(Action<T1, T2> action, int milliseconds, Func<bool> condition = null)
{
    readonly Action<T1, T2> _action = new Action<T1, T2>((first, second) =>
    {
        if (condition == null || condition())
            MainThreadCaller.Put(() => action(first, second));
    }).Throttle(milliseconds);

    public void OnClick(T1 first, T2 second) => _action(first, second);
}

public class ThrottleUnityAction(Action action, int milliseconds, Func<bool> condition = null)
{
    readonly Action<bool> _unityAction = new Action<bool>(_ =>
    {
        if (condition == null || condition())
            MainThreadCaller.Put(action);
    }).Throttle(milliseconds);

    public void OnClick() => _unityAction(true);
}
