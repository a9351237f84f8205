using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Voices;

/// <summary>What an avatar does to a text: the movements of its mood.</summary>
sealed class Acting(Catalogue catalogue)
{
    readonly Lazy<HashSet<string>> movements = new(() =>
        [.. catalogue.Read("menus").Properties().SelectMany(menu => Goods.AllThingsOf(menu.Value as JObject ?? [])).Select(thing => thing.Id)]);

    public JObject Of(Mood mood) => new()
    {
        ["new_version"] = true,
        ["voice_emotion_color"] = mood.Colour,
        ["preceding_action"] = Known(mood.First) ? Action(mood.First) : null,
        ["resident_actions"] = new JArray(new[] { mood.Then, Mood.Calm.Then }.Where(Known).Take(1).Select(Action)),
    };

    /// <summary>An avatar refuses all of a post when one movement doesn't exist.</summary>
    bool Known(string asset) => asset != null && movements.Value.Contains(asset);

    /// <summary>"0" is a movement's first node.</summary>
    static JObject Action(string asset) => new() { ["asset_id"] = asset, ["node_id"] = "0" };
}
