/*
 * Packs test files into a bundle with a manifest and makes the asset system load them as a
 * package. Templates given as text are joined with the UI's real ones, which PackCommon makes once
 * on first use and keeps in a folder until the process ends. Each Open counts the version up,
 * writes bundle, manifest and hash into the test's server folder, replaces the package of that
 * name and runs frames until it is ready. The counter and the asset system are shared by all
 * callers.
 */
extern alias content;
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace HotUpdate.Tests;

/// <summary>The UI's real templates and those of a test, as the program's main asset package.</summary>
static class TestPackage
{
    /// <summary>The UI's real templates with their pictures, packed once for all tests.</summary>
    static readonly Lazy<Packed> common = new(PackCommon);
    static int opened;

    static string Version => opened.ToString();

    /// <summary>
    /// A key such as "Foo" becomes the panels' folder + "Foo.prefab"; one that starts with
    /// "Assets/" keeps its path and only gets the ending.
    /// </summary>
    public static void Open(string folder, Dictionary<string, string> templates) =>
        Open(folder, templates.ToDictionary(
            t => (t.Key.StartsWith("Assets/") ? "" : UITypeConst.Folder) + t.Key + ".prefab",
            t => Encoding.UTF8.GetBytes(t.Value)), common.Value, "ProPackage");

    /// <summary>What people read, as the phone app hands it over.</summary>
    public static byte[] Texts => Make(new content::Content.Build.Texts())["texts/en-US.json"];

    /// <summary>
    /// Takes what the content build has already made for the step, or else runs the step into a
    /// temporary folder, which is read into memory before it is deleted. Problems that the step
    /// reports end in an exception.
    /// </summary>
    static Dictionary<string, byte[]> Make(content::Content.Build.Step step)
    {
        if (content::Content.Build.ContentBuild.FindMade(Repository(), step) is { } made)
            return Read(made);
        string folder = Directory.CreateTempSubdirectory("made").FullName;
        try
        {
            var stage = new content::Content.Build.Stage(Repository(), folder);
            step.Run(stage);
            if (!stage.Problems.IsEmpty)
                throw new InvalidDataException(string.Join('\n', stage.Problems));
            return Read(folder);
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    static Dictionary<string, byte[]> Read(string folder) =>
        Directory.GetFiles(folder, "*", SearchOption.AllDirectories).ToDictionary(f => Path.GetRelativePath(folder, f), File.ReadAllBytes);

    /// <summary>Takes the place of the package before.</summary>
    public static void Open(string folder, Dictionary<string, byte[]> files, string name = "ProPackage", params string[] tags) =>
        Open(folder, files, null, name, tags);

    static void Open(string folder, Dictionary<string, byte[]> files, Packed packaged, string name, params string[] tags)
    {
        // Counted up first, because the manifest, both file names and the update below use the
        // same version.
        opened++;
        string server = Directory.CreateDirectory(Path.Combine(folder, "server")).FullName;
        var own = Pack(server, files, tags);
        // The test's own bundle comes first, so its files win over the common ones with the same
        // path.
        var manifest = MakeManifest(name, packaged == null ? [own] : [own, packaged]).ToBytes();
        File.WriteAllBytes(Path.Combine(server, PackageManifest.FileName(name, Version)), manifest);
        File.WriteAllText(Path.Combine(server, PackageManifest.HashFileName(name, Version)), Convert.ToHexStringLower(SHA256.HashData(manifest)));
        AssetSystem.Initialize();
        AssetSystem.Destroy(name);
        var package = AssetSystem.Create(name);
        // Own files come from the server folder, the common bundle from the folder in which it was
        // packed.
        Finish(package.Initialize(new() { RemoteFolder = server, PackagedFolder = packaged?.Folder }));
        Finish(package.UpdateManifest(Version, true, 5));
    }

    /// <summary>
    /// Climbs from the program's folder to the one that holds the solution file. Without such a
    /// folder above, Parent ends in null and the loop throws.
    /// </summary>
    public static string Repository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Kivoro.slnx")))
            folder = folder.Parent;
        return folder.FullName;
    }

    static Packed PackCommon()
    {
        string assets = Path.Combine(Repository(), "content", "assets");
        var files = Make(new content::Content.Layouts.PanelFiles()).Concat(Make(new content::Content.Layouts.Drawings())).ToDictionary();
        // Files kept in the repository replace made ones with the same path, while a path made by
        // both steps throws in ToDictionary.
        foreach (var (path, bytes) in Read(Path.Combine(assets, "Assets")))
            files[Path.Combine("Assets", path)] = bytes;
        string folder = Directory.CreateTempSubdirectory("packed").FullName;
        // The folder has to outlast each test, since later packages still refer to the bundle in
        // it.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, true);
        return Pack(folder, files);
    }

    static Packed Pack(string folder, Dictionary<string, byte[]> files, params string[] tags)
    {
        using var stream = new MemoryStream();
        Bundle.Write(stream, 0, [.. files.Select(f => (f.Key, f.Value))]);
        var bytes = stream.ToArray();
        var bundle = new BundleInfo { FileName = Guid.NewGuid() + ".bundle", Hash = Convert.ToHexStringLower(SHA256.HashData(bytes)), Size = bytes.Length, Tags = tags };
        File.WriteAllBytes(Path.Combine(folder, bundle.FileName), bytes);
        // Every file is searched as text for quoted paths that begin with "Assets/". The file's
        // own path is left out and repeats count once.
        return new(folder, bundle, files.ToDictionary(f => f.Key, f =>
            Regex.Matches(Encoding.UTF8.GetString(f.Value), "\"(Assets/[^\"]+)\"").Select(m => m.Groups[1].Value).Where(p => p != f.Key).Distinct().ToArray()));
    }

    /// <summary>Of two files with the same path the first one's counts.</summary>
    static PackageManifest MakeManifest(string name, Packed[] parts)
    {
        var manifest = new PackageManifest { Package = name, Version = Version, Bundles = [.. parts.Select(p => p.Bundle)] };
        // DistinctBy keeps the first entry for a path, and i remembers which bundle it came from.
        var assets = parts.SelectMany((part, i) => part.Mentioned.Select(m => (Path: m.Key, Bundle: i, Mentioned: m.Value))).DistinctBy(a => a.Path).ToList();
        var places = assets.Select((a, i) => (a.Path, i)).ToDictionary();
        // Needs holds positions in the manifest's own list of assets, so the order of assets must
        // match places. Mentioned paths that no part contains are dropped.
        foreach (var (path, bundle, mentioned) in assets)
            manifest.Assets.Add(new() { Path = path, Bundle = bundle, Needs = [.. mentioned.Where(places.ContainsKey).Select(m => places[m])] });
        return manifest;
    }

    /// <summary>
    /// Runs at most 1000 frames of 0.01 s, ten seconds of the loop's time, and sleeps between them
    /// to let work on other threads go on. An operation that is unfinished by then throws like a
    /// failed one.
    /// </summary>
    static void Finish(PackageOperation operation)
    {
        for (int i = 0; i < 1000 && !operation.IsDone; i++)
        {
            System.Threading.Thread.Sleep(1);
            Loop.Frame(0.01);
        }
        if (!operation.Succeeded)
            throw new InvalidOperationException(operation.Error);
    }

    /// <summary>A bundle in its folder, and which paths each of its files mentions.</summary>
    sealed record Packed(string Folder, BundleInfo Bundle, Dictionary<string, string[]> Mentioned);
}
