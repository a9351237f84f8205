using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Engine;

/// <summary>Classes by the names that templates and the program's own registries use: in full, or by short name, where an engine class wins.</summary>
public static class TypeNames
{
    static readonly Dictionary<string, Type> byName = [], byShortName = [];

    static TypeNames() => Add(typeof(TypeNames).Assembly);

    /// <summary>Makes an assembly's classes known.</summary>
    public static void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.FullName is not { } name || type.IsDefined(typeof(System.Runtime.CompilerServices.CompilerGeneratedAttribute)))
                continue;
            byName.TryAdd(name, type);
            if (assembly == typeof(TypeNames).Assembly)
                byName.TryAdd(type.Name, type);
            else if (typeof(Component).IsAssignableFrom(type))
                byShortName.TryAdd(type.Name, type);
        }
    }

    public static Type Find(string name) =>
        name != null && (byName.TryGetValue(name, out var type) || byShortName.TryGetValue(name, out type)) ? type : null;

    public static IEnumerable<Type> Subclasses(Type of) => byName.Values.Distinct().Where(t => !t.IsAbstract && of.IsAssignableFrom(t));
}
