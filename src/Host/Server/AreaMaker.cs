/*
 * Builds the server's areas by reflection. Make calls itself for each constructor parameter, so
 * what a class needs is complete before the class itself, and the shared dictionary hands the same
 * object to all who ask.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Host.Server;

/// <summary>Finds all areas, and makes them and what their constructors ask for: each once, in the order of their names.</summary>
sealed class AreaMaker(ServerTools tools)
{
    readonly Dictionary<Type, object> made = new() { [typeof(ServerTools)] = tools, [typeof(FileServer)] = tools.Files };

    public List<IServerArea> All() =>
    [
        .. OwnClasses.Of<IServerArea>().OrderBy(type => type.FullName, StringComparer.Ordinal).Select(type => (IServerArea)Make(type)),
    ];

    public T One<T>() => (T)Make(typeof(T));

    object Make(Type type)
    {
        if (made.TryGetValue(type, out var one)) return one ?? throw new InvalidOperationException(type.Name + " needs itself");
        // Null marks a type as begun. If its own parameters lead back to it, the lookup above
        // finds the null and throws instead of recursing forever.
        made[type] = null;
        var constructor = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Single();
        return made[type] = constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. constructor.GetParameters().Select(asked => Make(asked.ParameterType))], null);
    }
}
