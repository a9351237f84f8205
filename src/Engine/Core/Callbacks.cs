/*
 * Finds a component class's life-cycle methods by reflection and turns them into delegates that
 * take a plain Component. Of keeps one set per type, so the search isn't repeated at each call.
 * The constructor asks Find for each name, and Find picks the nearest declaration and has Plain,
 * Flagged or Routine wrap it with a cast to the declaring class.
 */
using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The life-cycle methods of one component class, found by name once.</summary>
sealed class Callbacks
{
    /// <summary>
    /// Threads that race for a new type may each build a set, but all get the one that was stored.
    /// </summary>
    static readonly ConcurrentDictionary<Type, Callbacks> known = new();

    /// <summary>
    /// Null where the class has no such method. The field names are also the method names looked
    /// for, so renaming one changes what is found.
    /// </summary>
    public readonly Action<Component> Awake, OnEnable, OnDisable, OnDestroy, FixedUpdate, Update, LateUpdate, OnQuit;
    public readonly Func<Component, IEnumerator> Start;
    public readonly Action<Component, bool> OnPause, OnFocus;
    public readonly int Order;
    public readonly bool AlwaysNotifyDestroy;

    public static Callbacks Of(Type type) => known.GetOrAdd(type, t => new Callbacks(t));

    Callbacks(Type type)
    {
        Awake = Find<Action<Component>>(type, nameof(Awake), nameof(Plain));
        OnEnable = Find<Action<Component>>(type, nameof(OnEnable), nameof(Plain));
        OnDisable = Find<Action<Component>>(type, nameof(OnDisable), nameof(Plain));
        OnDestroy = Find<Action<Component>>(type, nameof(OnDestroy), nameof(Plain));
        FixedUpdate = Find<Action<Component>>(type, nameof(FixedUpdate), nameof(Plain));
        Update = Find<Action<Component>>(type, nameof(Update), nameof(Plain));
        LateUpdate = Find<Action<Component>>(type, nameof(LateUpdate), nameof(Plain));
        OnQuit = Find<Action<Component>>(type, nameof(OnQuit), nameof(Plain));
        OnPause = Find<Action<Component, bool>>(type, nameof(OnPause), nameof(Flagged), typeof(bool));
        OnFocus = Find<Action<Component, bool>>(type, nameof(OnFocus), nameof(Flagged), typeof(bool));
        // The routine form is tried first; a Start with another return type gives null here and is
        // taken by the plain search below.
        Start = Find<Func<Component, IEnumerator>>(type, nameof(Start), nameof(Routine), returns: typeof(IEnumerator));
        if (Start == null && Find<Action<Component>>(type, nameof(Start), nameof(Plain)) is { } start)
            Start = c =>
            {
                // Returning null gives both forms of Start one signature, with no routine to go on
                // with.
                start(c);
                return null;
            };
        Order = type.GetCustomAttribute<UpdateOrderAttribute>(true)?.Order ?? 0;
        AlwaysNotifyDestroy = type.IsDefined(typeof(AlwaysNotifyDestroyAttribute), true);
    }

    /// <summary>
    /// Walks from the class towards its bases, since reflection on a subclass doesn't return a
    /// base's private methods. The first match wins: a base's method of that name runs only if the
    /// subclass calls it.
    /// </summary>
    static T Find<T>(Type type, string name, string wrapper, Type argument = null, Type returns = null) where T : Delegate
    {
        for (var t = type; t != null && t != typeof(Component) && t != typeof(Behaviour); t = t.BaseType)
        {
            var method = t.GetMethod(
                name,
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly,
                argument == null ? Type.EmptyTypes : [argument]);
            if (method == null || method.IsGenericMethod)
                continue;
            // Ends the search instead of trying the bases, as the nearer method hides theirs.
            if (returns != null && method.ReturnType != returns)
                return null;
            return (T)typeof(Callbacks)
                .GetMethod(wrapper, BindingFlags.Static | BindingFlags.NonPublic)
                .MakeGenericMethod(t)
                .Invoke(null, [method]);
        }
        return null;
    }

    static Action<Component> Plain<T>(MethodInfo method) where T : Component
    {
        // An Action can't bind to a method that returns something, such as a Task, so this one is
        // invoked by reflection and its result dropped.
        if (method.ReturnType != typeof(void))
            return c => method.Invoke(c, null);
        // Has no bound instance; the component is passed as the first argument, so one delegate
        // serves all instances.
        var call = method.CreateDelegate<Action<T>>();
        return c => call((T)c);
    }

    /// <summary>
    /// The method has to return void for the delegate to bind.
    /// </summary>
    static Action<Component, bool> Flagged<T>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Action<T, bool>>();
        return (c, flag) => call((T)c, flag);
    }

    /// <summary>
    /// If the method is an iterator, this call runs none of its body; that begins with the first
    /// MoveNext.
    /// </summary>
    static Func<Component, IEnumerator> Routine<T>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Func<T, IEnumerator>>();
        return c => call((T)c);
    }
}
