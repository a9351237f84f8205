/*
 * Gathers the names that a finished build offers and answers whether a given one is among them.
 * The constructor reads nearly all of it once from the stage folders under the output; shader
 * names come from the repository's sources and bones from the rig. Templates and Menus go back to
 * the built files whenever they are asked for.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using AssetCfg;
using Content.Avatar;
using Newtonsoft.Json.Linq;

namespace Content.Checks;

/// <summary>Names of all that a content build has made.</summary>
sealed partial class Made
{
    readonly string stages;
    /// <summary>
    /// HasAsset needs the ordinal order: paths with the same beginning then stand side by side, and
    /// a range finds "Assets/A/Icon1.png" for "Assets/A/Icon".
    /// </summary>
    readonly SortedSet<string> assets = new(StringComparer.Ordinal);
    readonly HashSet<string> ids, texts, shapes, shaders, bones;

    /// <summary>
    /// Needs a complete build, since a missing catalogue, text or avatar file ends in an exception.
    /// </summary>
    public Made(string repository, string output)
    {
        stages = Path.Combine(output, "stage");
        foreach (string stage in Directory.GetDirectories(stages))
            foreach (string file in Directory.GetFiles(stage, "*", SearchOption.AllDirectories))
                assets.Add(Path.GetRelativePath(stage, file).Replace('\\', '/'));
        string items = Path.Combine(stages, "catalogue/Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/ResData/AssetItem.bytes");
        ids = [.. CatalogueFile.Read<AssetItem>(File.ReadAllBytes(items)).Keys];
        texts = [.. JObject.Parse(File.ReadAllText(Path.Combine(stages, "texts/texts/en-US.json"))).Properties().Select(p => p.Name)];
        shapes = [.. JObject.Parse(File.ReadAllText(Path.Combine(stages, "avatar.rows")))["tables"]["BSKeyData"].Select(r => (string)r["lod0"])];
        bones = [.. AvatarRig.Rig.BoneNames];
        shaders = [.. new[] { "src/Engine", "content/assets" }
            .SelectMany(f => Directory.GetFiles(Path.Combine(repository, f), "*.shader", SearchOption.AllDirectories))
            .Select(f => ShaderName().Match(File.ReadAllText(f)).Groups[1].Value.Trim())];
    }

    /// <summary>
    /// Paths are kept without their stage, so the file is looked for again in each stage and the
    /// first one found is taken.
    /// </summary>
    public IEnumerable<(string Path, string File)> Templates => assets
        .Where(a => a.EndsWith(".prefab") || a.EndsWith(".mat"))
        .Select(a => (a, Directory.GetDirectories(stages).Select(s => Path.Combine(s, a)).First(File.Exists)));

    public JObject Menus => JObject.Parse(File.ReadAllText(Path.Combine(stages, "catalogue/server/menus.json")));

    /// <summary>An asset, or the beginning of some assets' paths.</summary>
    public bool HasAsset(string path) =>
        assets.Contains(path) || !Path.HasExtension(path) && assets.GetViewBetween(path, path + '\uffff').Count > 0;

    public bool HasId(string id) => ids.Contains(id);

    public bool HasText(string key) => texts.Contains(key);

    public IEnumerable<string> TextKeys => texts;

    /// <summary>
    /// A name that ends in "_" passes without being looked up.
    /// </summary>
    public bool HasShape(string name) => shapes.Contains(name) || name.EndsWith('_');

    public bool HasShader(string name) => shaders.Contains(name);

    public bool HasBone(string name) => bones.Contains(name);

    /// <summary>
    /// The match may take a carriage return along at the line's end; the constructor trims it off.
    /// </summary>
    [GeneratedRegex("^shader (.+)$", RegexOptions.Multiline)]
    private static partial Regex ShaderName();
}
