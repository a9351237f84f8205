/*
 * Calls a function by its name on the components of an object, with one text argument at most.
 * Call goes through the components and asks Find for a method, which searches once for a pair of
 * type and name and remembers the answer. A failing call is logged and doesn't keep the remaining
 * components from being called.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>Functions that animations call by name, on every component of an object that has one.</summary>
public static class NamedCalls
{
    static readonly Dictionary<(Type, string), MethodInfo> known = [];

    public static void Call(SceneObject target, string function, string argument)
    {
        if (target == null)
            return;
        bool found = false;
        // Tests the target again in each round, because a called function may destroy it.
        for (int i = 0; target && i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (Find(component.GetType(), function) is not { } method)
                continue;
            // Set before the call, so that a function that throws is not reported as missing too.
            found = true;
            try
            {
                var parameters = method.GetParameters();
                // The invariant culture reads "0.5" the same on every system.
                method.Invoke(component, parameters.Length == 0 ? null : [Convert.ChangeType(argument, parameters[0].ParameterType, CultureInfo.InvariantCulture)]);
            }
            catch (Exception e)
            {
                Log.Exception((e as TargetInvocationException)?.InnerException ?? e, $"{component.GetType().Name}.{function}");
            }
        }
        if (!found && target)
            Log.Warning($"an animation of {target.Name} calls \"{function}\", which nothing there has");
    }

    /// <summary>
    /// A miss is stored as null and counts as known, so it isn't searched for again.
    /// </summary>
    static MethodInfo Find(Type type, string function) =>
        known.TryGetValue((type, function), out var method) ? method : known[(type, function)] = Search(type, function);

    static MethodInfo Search(Type type, string function)
    {
        MethodInfo method = null;
        // Going up class by class lets the most derived match win and also reaches private
        // functions of base classes.
        for (var t = type; t != null && t != typeof(Behaviour) && method == null; t = t.BaseType)
            method = Array.Find(
                t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly),
                m => m.Name == function && m.GetParameters().Length < 2);
        return method;
    }
}
