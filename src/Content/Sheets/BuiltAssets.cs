/*
 * Opens the two built asset packages for the sheets and loads assets from them by path. Open must
 * come before Paths and Load, since it fills the shared packages field; later calls return at
 * once.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading;
using Content.Checks;
using Engine;

namespace Content.Sheets;

/// <summary>The packages of the last content build, opened as the program opens them.</summary>
static class BuiltAssets
{
    /// <summary>
    /// Set only when both packages have opened, so after a failed Open the next call tries again.
    /// </summary>
    static AssetPackage[] packages;

    public static void Open(string repository)
    {
        if (packages != null)
            return;
        // The component types of the program must be registered before templates that name them
        // are loaded.
        foreach (string assembly in ProgramFiles.Find(repository) ?? throw new FileNotFoundException("Build the program first: templates hold its components."))
            if (!assembly.EndsWith("Engine.dll"))
                TypeNames.Add(Assembly.LoadFrom(assembly));
        string built = Path.Combine(repository, "build", "content");
        AssetSystem.Initialize();
        packages = [.. new[] { ("ProPackage", "packaged"), ("ResPackage", "server") }.Select(p =>
        {
            var package = AssetSystem.Create(p.Item1);
            var opening = package.Initialize(new() { PackagedFolder = Path.Combine(built, p.Item2, "packages"), BundleOffset = static _ => Build.Packer.Offset });
            // Opening moves on only while frames run, so this loop plays them itself, for at most
            // 2000 turns. A package that hasn't succeeded by then throws below.
            for (int i = 0; i < 2000 && !opening.IsDone; i++)
            {
                Thread.Sleep(1);
                Loop.Frame(.001);
            }
            return opening.Succeeded ? package : throw new InvalidDataException(opening.Error);
        })];
    }

    public static IEnumerable<string> Paths => packages.SelectMany(p => p.FindPaths(_ => true));

    /// <summary>Null when there is none.</summary>
    public static T Load<T>(string path) where T : EngineObject => packages.FirstOrDefault(p => p.Contains(path))?.Load(path, typeof(T)).Asset as T;
}
