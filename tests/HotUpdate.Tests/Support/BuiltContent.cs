/*
 * Opens the two built packages from disk for tests that need real content, running the loop until
 * each is ready and throwing if the build is missing or a package fails.
 */
using System;
using System.IO;

namespace HotUpdate.Tests;

/// <summary>The program's own content, as the content build left it.</summary>
static class BuiltContent
{
    public static readonly string Folder = Path.Combine(TestPackage.Repository(), "build", "content");

    public static void Open()
    {
        new SceneObject("launcher").Add<YooAssetLauncher>();
        AssetSystem.Initialize();
        Open("ProPackage", Path.Combine(Folder, "packaged", "packages"));
        Open("ResPackage", Path.Combine(Folder, "server", "packages"));
    }

    static void Open(string name, string folder)
    {
        if (!Directory.Exists(folder))
            throw new DirectoryNotFoundException("These tests look at the program's content: build it first.");
        // Packages are held by name for the whole process, so one left by an earlier test goes
        // first.
        AssetSystem.Destroy(name);
        var begun = AssetSystem.Create(name).Initialize(new() { PackagedFolder = folder, BundleOffset = _ => 32 });
        // Initialising moves on with the loop, so frames must run here; the short sleep leaves
        // time for work beside it.
        while (!begun.IsDone)
        {
            System.Threading.Thread.Sleep(1);
            Loop.Frame(1 / 30.0);
        }
        if (!begun.Succeeded)
            throw new InvalidOperationException(begun.Error);
    }
}
