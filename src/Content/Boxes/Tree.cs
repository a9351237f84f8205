/*
 * Builds the JSON of prefabs through calls that can be nested and chained. Node makes an element,
 * Part a component, and the extension methods set one key and return the same node. Timeline
 * combines them into a player with its tracks and switches the node off. Paths of meshes,
 * materials and clips are put together here, so callers give only bare names.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Boxes;

/// <summary>Writes templates in few words.</summary>
static class Tree
{
    /// <summary>
    /// Empty or missing lists leave their key out altogether, so a plain node has only its name.
    /// </summary>
    public static JObject Node(string name, JToken[] components = null, JObject[] children = null)
    {
        var node = new JObject { ["name"] = name };
        if (components is { Length: > 0 }) node["components"] = new JArray(components.ToArray<object>());
        if (children is { Length: > 0 }) node["children"] = new JArray(children.ToArray<object>());
        return node;
    }

    /// <summary>
    /// Rounding to five places removes the noise of float arithmetic: the sine of half a turn,
    /// about -0.00000009, comes out as 0.
    /// </summary>
    static JArray Numbers(params float[] numbers) => new(numbers.Select(n => MathF.Round(n, 5)));

    public static JObject At(this JObject node, float x, float y, float z) => node.With("position", Numbers(x, y, z));

    public static JObject Turned(this JObject node, float x, float y, float z) => node.With("rotation", Numbers(x, y, z));

    public static JObject Sized(this JObject node, float evenly) => node.Sized(evenly, evenly, evenly);

    public static JObject Sized(this JObject node, float x, float y, float z) => node.With("scale", Numbers(x, y, z));

    public static JObject Id(this JObject node, string id) => node.With("id", id);

    public static JObject Off(this JObject node) => node.With("active", false);

    /// <summary>
    /// Changes the node in place and replaces a value already there, so of two calls with one key
    /// the last wins.
    /// </summary>
    public static JObject With(this JObject node, string key, JToken value)
    {
        node[key] = value;
        return node;
    }

    /// <summary>
    /// A null value is written as null and not left out, as with the target of a track that has
    /// none.
    /// </summary>
    public static JObject Part(string type, params (string Key, JToken Value)[] values)
    {
        var part = new JObject { ["type"] = type };
        foreach (var (key, value) in values)
            part[key] = value;
        return part;
    }

    public static JObject Mesh(string mesh, string material, bool casts = false) => Part("MeshRenderer",
        ("Mesh", $"{BoxFiles.Folder}{mesh}.mesh"), ("SharedMaterials", new JArray($"{BoxFiles.Folder}{material}.mat")), ("CastsShadow", casts));

    /// <summary>
    /// For vectors inside a component, where At and Sized, which set keys of a node, do not fit.
    /// </summary>
    public static JArray Three(float x, float y, float z) => Numbers(x, y, z);

    /// <summary>A timeline, and how long it counts as playing; below 0 for ever.</summary>
    /// <param name="tracks">Name, target, clip and when it begins.</param>
    public static JObject Timeline(string name, float ends, float length, IEnumerable<(string Name, string Target, string Clip, float Start)> tracks, params JObject[] more) =>
        Node(name,
        [
            Part("TimelinePlayer", ("Wrap", "Hold"), ("Timeline", new JObject
            {
                ["Length"] = length,
                ["Tracks"] = new JArray([.. tracks.Select(t => Part("AnimationTrack", ("Name", t.Name), ("Target", t.Target), ("Clips", new JArray(new JObject
                {
                    ["Start"] = t.Start, ["Length"] = length - t.Start, ["Action"] = Part("PlayAnimation", ("Clip", $"{BoxFiles.Folder}Clips/{t.Clip}.anim")),
                })))), .. more]),
            })),
            Part("BlindBoxTimelineEndTimeSign", ("time", ends)),
        ]).Off();
}
