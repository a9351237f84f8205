using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>
/// An event of a component that templates can wire: "OnClick": [{"target": "#panel:Close", "method": "Run", "argument": 1}].
/// Wired calls are copied with the component; listeners added by code are not.
/// </summary>
[Serializable]
public abstract class SignalBase
{
    [Authored] internal List<WiredCall> Wired = [];

    /// <summary>Removes what code has added; wired calls stay.</summary>
    public abstract void RemoveAll();

    protected void RunWired(object argument)
    {
        for (int i = 0; i < Wired.Count; i++)
            Wired[i].Run(argument);
    }

    protected static void Tell<TListener, TValue>(TListener listeners, TValue value, Action<TListener, TValue> call) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, value);
            }
            catch (Exception e)
            {
                Log.Exception(e, "signal");
            }
        }
    }
}

[Serializable]
public sealed class Signal : SignalBase
{
    Action listeners;

    public void Add(Action listener) => listeners += listener;
    public void Remove(Action listener) => listeners -= listener;
    public override void RemoveAll() => listeners = null;

    public void Invoke()
    {
        RunWired(null);
        Tell(listeners, 0, static (listener, _) => listener());
    }
}

[Serializable]
public sealed class Signal<T> : SignalBase
{
    Action<T> listeners;

    public void Add(Action<T> listener) => listeners += listener;
    public void Remove(Action<T> listener) => listeners -= listener;
    public override void RemoveAll() => listeners = null;

    public void Invoke(T value)
    {
        if (Wired.Count > 0)
            RunWired(value);
        Tell(listeners, value, static (listener, now) => listener(now));
    }
}

/// <summary>A listener that was set in an asset: a method by its name.</summary>
[Serializable]
public sealed class WiredCall
{
    public EngineObject Target;
    public string Method;

    /// <summary>Handed to the method; without one it gets the event's own value if it takes an argument.</summary>
    public string Argument;

    [Runtime] MethodInfo method;

    internal void Run(object value)
    {
        if (Target == null)
            return;
        try
        {
            method ??= Target.GetType().GetMethod(Method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                ?? throw new MissingMethodException(Target.GetType().Name, Method);
            var parameters = method.GetParameters();
            method.Invoke(Target, parameters.Length == 0 ? null : [Argument == null ? value : Convert(Argument, parameters[0].ParameterType)]);
        }
        catch (Exception e)
        {
            Log.Exception(e is TargetInvocationException { InnerException: { } inner } ? inner : e, $"{Target.Name}.{Method}");
        }
    }

    static object Convert(string text, Type type) =>
        type.IsEnum ? Enum.Parse(type, text) : System.Convert.ChangeType(text, type, System.Globalization.CultureInfo.InvariantCulture);
}
