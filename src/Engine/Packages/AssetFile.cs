/*
 * Chooses by the "type" text of a JSON file which function builds the engine object. A missing or
 * unknown type ends in a FormatException that names the file.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Reads "*.asset" files: JSON whose "type" says what it is.</summary>
sealed class AssetFile : JsonLoader
{
    /// <summary>
    /// A new type needs just an entry here; upper and lower case matter.
    /// </summary>
    static readonly Dictionary<string, Func<AssetSource, JObject, EngineObject>> makers = new()
    {
        ["FontAsset"] = FontAsset.Read,
        ["SpriteAsset"] = SpriteAsset.Read,
        ["PostProfile"] = PostProfile.Read,
    };

    protected override EngineObject Create(AssetSource source, JObject file) =>
        makers.TryGetValue((string)file["type"] ?? "", out var make)
            ? make(source, file)
            : throw new FormatException($"{source.Path}: what is a \"{file["type"]}\"?");
}
