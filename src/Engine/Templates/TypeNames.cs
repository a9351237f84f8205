using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Classes by the names that templates and the program's own registries use: in full, or by short name, where an engine class wins.
/// Only those that are asked for get loaded: a large assembly has thousands.
/// </summary>
public static class TypeNames
{
    static readonly Assembly own = typeof(TypeNames).Assembly;
    static readonly List<(Assembly Assembly, Dictionary<string, int[]> Short)> added = [];
    static readonly ConcurrentDictionary<string, Type> found = new();

    static TypeNames() => Add(own);

    /// <summary>Makes an assembly's classes known.</summary>
    public static void Add(Assembly assembly)
    {
        lock (added)
        {
            if (added.Any(a => a.Assembly == assembly))
                return;
            var names = new Dictionary<string, int[]>();
            var reader = Names(assembly);
            foreach (var handle in reader.TypeDefinitions)
            {
                string name = reader.GetString(reader.GetTypeDefinition(handle).Name);
                // The compiler's own.
                if (name.Contains('<'))
                    continue;
                ref var tokens = ref CollectionsMarshal.GetValueRefOrAddDefault(names, name, out _);
                tokens = [.. tokens ?? [], MetadataTokens.GetToken(handle)];
            }
            added.Add((assembly, names));
            found.Clear();
        }
    }

    /// <summary>What an assembly is made of, without loading any of it.</summary>
    internal static unsafe MetadataReader Names(Assembly assembly) =>
        assembly.TryGetRawMetadata(out byte* start, out int length)
            ? new(start, length)
            : throw new ArgumentException($"{assembly} was made while running");

    public static Type Find(string name)
    {
        if (name == null)
            return null;
        if (found.TryGetValue(name, out var type))
            return type;
        lock (added)
            return found[name] = Search(name);
    }

    static Type Search(string name)
    {
        // These stand between names.
        if (name.AsSpan().IndexOfAny(",[]*&\\") >= 0)
            return null;
        foreach (var (assembly, names) in added)
            if ((assembly.GetType(name) ?? (assembly == own ? Short(assembly, names, name).FirstOrDefault() : null)) is { } type)
                return type;
        return added.Where(a => a.Assembly != own).SelectMany(a => Short(a.Assembly, a.Short, name))
            .FirstOrDefault(typeof(Component).IsAssignableFrom);
    }

    static IEnumerable<Type> Short(Assembly assembly, Dictionary<string, int[]> names, string name) =>
        names.GetValueOrDefault(name, []).Select(token => assembly.ManifestModule.ResolveType(token));
}
