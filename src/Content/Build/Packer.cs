/*
 * Sorts the staged files by path, copies those outside Assets/ as they are, and packs the rest
 * into bundles with a manifest for each package. Run empties the target folders first, then
 * copies, then calls Pack for ProPackage and for ResPackage with the assets whose rule names that
 * package. Mistakes gather in one list that RuleOf and Pack add to as well; packing goes on after
 * them, and the caller gets the list at the end. Bundle names and versions are hashes of the bytes
 * written, so they change with the contents.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.Build;

/// <summary>
/// Packs staged assets into the two packages: the main one comes with the program, the resource one from the server folder.
/// content/packages.json says by path which package and tags an asset has; the first rule that fits counts.
/// </summary>
sealed partial class Packer(string repository, string output, string[] stages)
{
    /// <summary>Bytes before a bundle's contents; the program knows the number too.</summary>
    public const int Offset = 32;

    sealed record Rule(string Path, string Package, string[] Tags);

    readonly List<string> problems = [];

    public List<string> Run()
    {
        var rules = JArray.Parse(File.ReadAllText(Path.Combine(repository, "content/packages.json")))
            .Select(r => new Rule((string)r["path"], (string)r["package"], [.. r["tags"]?.Select(t => (string)t) ?? []]))
            .ToArray();
        // Ordinal order carries through to the bundles, the asset numbers and so the version,
        // which keeps them independent of the order in which the disk lists files. When two stages
        // hold the same path, the earlier stage's file stays.
        var files = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var stage in stages)
            foreach (var file in Directory.GetFiles(stage, "*", SearchOption.AllDirectories))
            {
                string path = Path.GetRelativePath(stage, file).Replace('\\', '/');
                if (!files.TryAdd(path, file))
                    problems.Add($"{path} is made twice");
            }

        // Emptying has to come before the copying below, since files staged under server/, fonts/
        // and texts/ land in these same folders.
        string packaged = Fresh("packaged"), server = Fresh("server");
        Fresh("fonts");
        Fresh("texts");
        foreach (var (path, file) in files.Where(f => !f.Key.StartsWith("Assets/")))
        {
            // The path keeps its first folder: resources/a.png goes to packaged/resources/a.png,
            // while server/menus.json goes to server/menus.json in the output.
            string root = path.StartsWith("resources/") ? packaged : output;
            string target = Path.Combine(root, path);
            Directory.CreateDirectory(Path.GetDirectoryName(target));
            File.Copy(file, target, true);
        }

        var assets = files.Where(f => f.Key.StartsWith("Assets/")).ToArray();
        var built = new JArray();
        foreach (var package in new[] { "ProPackage", "ResPackage" })
        {
            // An asset without a rule has a null Rule here, which equals neither package name, so
            // it drops out and Pack can rely on Rule being set.
            var own = assets.Select(a => (a.Key, a.Value, Rule: RuleOf(rules, a.Key))).Where(a => a.Rule?.Package == package).ToArray();
            string folder = Directory.CreateDirectory(Path.Combine(package == "ProPackage" ? packaged : server, "packages")).FullName;
            var manifest = Pack(package, own, folder);
            // Only the bundles that come with the program are listed as built in; FileCRC32
            // carries the bundle's SHA-256 in hexadecimal. The other package needs its version
            // first, because the address contains it.
            if (package == "ProPackage")
                foreach (var bundle in manifest.Bundles)
                    built.Add(new JObject { ["PackageName"] = package, ["FileName"] = bundle.FileName, ["FileCRC32"] = bundle.Hash });
            else
                WriteAddress(packaged, server, manifest.Version);
        }
        File.WriteAllText(Path.Combine(packaged, "BuildinFileManifest.bytes"), new JObject { ["BuildinFiles"] = built }.ToString());
        return problems;
    }

    string Fresh(string name)
    {
        string folder = Path.Combine(output, name);
        if (Directory.Exists(folder))
            Directory.Delete(folder, true);
        return Directory.CreateDirectory(folder).FullName;
    }

    /// <summary>
    /// Rules match by the beginning of the path, so a narrow one has to stand before a broad one:
    /// after "Assets/a/", a rule for "Assets/a/b/" would not be reached.
    /// </summary>
    Rule RuleOf(Rule[] rules, string path)
    {
        var rule = Array.Find(rules, r => path.StartsWith(r.Path, StringComparison.Ordinal));
        if (rule == null)
            problems.Add($"content/packages.json: no rule for {path}");
        return rule;
    }

    /// <summary>One bundle a folder and set of tags; large files alone.</summary>
    PackageManifest Pack(string package, (string Path, string File, Rule Rule)[] assets, string folder)
    {
        var manifest = new PackageManifest { Package = package };
        var index = new Dictionary<string, int>();
        var contents = new Dictionary<string, byte[]>();
        // Subfolders are groups of their own: Assets/a/x.png and Assets/a/b/y.png don't share a
        // bundle. Groups come in the order of their first asset, so the sorting done in Run still
        // holds.
        foreach (var group in assets.GroupBy(a => (Path.GetDirectoryName(a.Path), string.Join(',', a.Rule.Tags))))
        {
            var bytes = group.Select(a => (a.Path, Bytes: File.ReadAllBytes(a.File))).ToArray();
            // A file above 1,048,576 bytes gets its own bundle; one of just that size stays with
            // the others. The last filter drops the shared bundle when the group has only large
            // files.
            var bundles = bytes.Where(b => b.Bytes.Length > 1 << 20).Select(b => new[] { b })
                .Append([.. bytes.Where(b => b.Bytes.Length <= 1 << 20)])
                .Where(b => b.Length > 0);
            foreach (var bundle in bundles)
            {
                using var stream = new MemoryStream();
                Bundle.Write(stream, Offset, bundle);
                var whole = stream.ToArray();
                // The hash covers the whole file as it lies on disk, the bytes before the contents
                // included.
                string hash = Convert.ToHexStringLower(SHA256.HashData(whole));
                var info = new BundleInfo { FileName = hash[..24] + ".bundle", Hash = hash, Size = whole.Length, Tags = group.First().Rule.Tags };
                File.WriteAllBytes(Path.Combine(folder, info.FileName), whole);
                foreach (var (path, content) in bundle)
                {
                    // Both numbers are positions in the manifest's lists, taken before the adding.
                    // While the first bundle's assets are added, Bundles.Count is 0, which is the
                    // place the bundle gets after the loop; adding it earlier would shift each
                    // reference by one.
                    index[path] = manifest.Assets.Count;
                    contents[path] = content;
                    manifest.Assets.Add(new AssetInfo { Path = path, Bundle = manifest.Bundles.Count });
                }
                manifest.Bundles.Add(info);
            }
        }
        // Runs once the index is complete, since an asset can name one from a later bundle. Quoted
        // paths that aren't in this package are left out, as is the asset's own.
        foreach (var asset in manifest.Assets.Where(a => a.Path.EndsWith(".prefab") || a.Path.EndsWith(".mat") || a.Path.EndsWith(".asset")))
            asset.Needs = [.. Paths().Matches(Encoding.UTF8.GetString(contents[asset.Path]))
                .Select(m => m.Groups[1].Value)
                .Distinct()
                .Where(p => p != asset.Path && index.ContainsKey(p))
                .Select(p => index[p])];
        if (manifest.FindCircle() is { } circle)
            problems.Add("These assets name each other, so that none can load first: " + string.Join(", ", circle));

        // The digest is taken before Version is set, as a version can't be part of its own hash.
        // Its first eight bytes, modulo 10^15, give 15 digits: a remainder of 42 becomes
        // "000000000000042". The manifest is then turned into bytes again, so that the saved file
        // and its hash contain the version.
        var digest = SHA256.HashData(manifest.ToBytes());
        manifest.Version = (BitConverter.ToUInt64(digest) % 1_000_000_000_000_000).ToString("D15");
        var bytesOfAll = manifest.ToBytes();
        File.WriteAllBytes(Path.Combine(folder, PackageManifest.FileName(package, manifest.Version)), bytesOfAll);
        File.WriteAllText(Path.Combine(folder, PackageManifest.HashFileName(package, manifest.Version)), Convert.ToHexStringLower(SHA256.HashData(bytesOfAll)));
        File.WriteAllText(Path.Combine(folder, package + ".version"), manifest.Version);
        return manifest;
    }

    /// <summary>Where the resource package comes from, for the program's first start and for the server's answer.</summary>
    static void WriteAddress(string packaged, string server, string version)
    {
        string text = new JObject
        {
            ["target_code"] = "",
            ["target_material_list"] = new JArray($"../server/packages/ResPackage_{version}.zip"),
            ["target_code_zip"] = "",
            ["target_material_list_zip"] = new JArray(),
        }.ToString();
        Directory.CreateDirectory(Path.Combine(packaged, "assetspack"));
        File.WriteAllText(Path.Combine(packaged, "assetspack", "ResourceVersionInfo.json"), text);
        File.WriteAllText(Path.Combine(server, "version.json"), text);
    }

    /// <summary>
    /// Group 1 is the path without its quotes; it ends at the next quote.
    /// </summary>
    [GeneratedRegex("\"(Assets/[^\"]+)\"")]
    private static partial Regex Paths();
}
