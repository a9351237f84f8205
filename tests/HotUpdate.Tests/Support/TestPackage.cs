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
    static readonly Lazy<Dictionary<string, byte[]>> made = new(() =>
        Make(new content::Content.Layouts.PanelFiles()).Concat(Make(new content::Content.Layouts.Drawings())).ToDictionary());
    static int opened;

    static string Version => opened.ToString();

    public static void Open(string folder, Dictionary<string, string> templates)
    {
        string assets = Path.Combine(Repository(), "content", "assets");
        var files = new Dictionary<string, byte[]>(made.Value);
        foreach (var file in Directory.GetFiles(Path.Combine(assets, "Assets"), "*", SearchOption.AllDirectories))
            files[Path.GetRelativePath(assets, file)] = File.ReadAllBytes(file);
        foreach (var (path, text) in templates)
            files[(path.StartsWith("Assets/") ? "" : UITypeConst.Folder) + path + ".prefab"] = Encoding.UTF8.GetBytes(text);
        Open(folder, files);
    }

    /// <summary>What people read, as the phone app hands it over.</summary>
    public static byte[] Texts => Make(new content::Content.Build.Texts())["texts/en-US.json"];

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
    public static void Open(string folder, Dictionary<string, byte[]> files, string name = "ProPackage", params string[] tags)
    {
        opened++;
        string server = Directory.CreateDirectory(Path.Combine(folder, "server")).FullName;
        Write(server, files, name, tags);
        AssetSystem.Initialize();
        AssetSystem.Destroy(name);
        var package = AssetSystem.Create(name);
        Finish(package.Initialize(new() { RemoteFolder = server }));
        Finish(package.UpdateManifest(Version, true, 5));
    }

    public static string Repository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Kivoro.slnx")))
            folder = folder.Parent;
        return folder.FullName;
    }

    static void Write(string server, Dictionary<string, byte[]> files, string name, string[] tags)
    {
        using var stream = new MemoryStream();
        Bundle.Write(stream, 0, [.. files.Select(f => (f.Key, f.Value))]);
        var bytes = stream.ToArray();
        var bundle = new BundleInfo { FileName = Guid.NewGuid() + ".bundle", Hash = Convert.ToHexStringLower(SHA256.HashData(bytes)), Size = bytes.Length, Tags = tags };
        File.WriteAllBytes(Path.Combine(server, bundle.FileName), bytes);

        var paths = files.Keys.ToList();
        var manifest = new PackageManifest { Package = name, Version = Version };
        manifest.Bundles.Add(bundle);
        foreach (var (path, content) in files)
            manifest.Assets.Add(new()
            {
                Path = path,
                Needs = [.. Regex.Matches(Encoding.UTF8.GetString(content), "\"(Assets/[^\"]+)\"")
                    .Select(m => paths.IndexOf(m.Groups[1].Value)).Where(i => i >= 0 && paths[i] != path).Distinct()],
            });
        var whole = manifest.ToBytes();
        File.WriteAllBytes(Path.Combine(server, PackageManifest.FileName(name, Version)), whole);
        File.WriteAllText(Path.Combine(server, PackageManifest.HashFileName(name, Version)), Convert.ToHexStringLower(SHA256.HashData(whole)));
    }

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
}
