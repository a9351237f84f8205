using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>
/// What an avatar can do in a chat: the things of the catalogue's chat menus that name a "mood"
/// ("happy", "laugh", "love", "sad", "hello") and how they "act" ("emotion", "pose", "state", "together").
/// </summary>
sealed class Gestures(Catalogue catalogue)
{
    readonly ILookup<string, JObject> byMood = Goods.Menus(catalogue.Read("menus")["chat"] as JObject ?? []).SelectMany(Goods.AllItemsOf)
        .Where(item => item.ContainsKey("mood")).ToLookup(item => item.Get("mood", ""));

    /// <summary>A gesture for the mood, or null when there is none.</summary>
    public JObject Find(string mood, Random random)
    {
        var fitting = byMood[mood ?? ""].ToList();
        return fitting.Count == 0 ? null : fitting[random.Next(fitting.Count)];
    }

    /// <summary>A pose or a state that someone else has taken; null for anything else.</summary>
    public JObject Pose(string asset) => byMood.SelectMany(one => one).FirstOrDefault(item => item.Get("asset_id", "") == asset && item.Get("act", "") is "pose" or "state");

    /// <summary>The message for a gesture. It carries how both stand afterwards, taken on from the last gesture's message.</summary>
    public static JObject Message(JObject gesture, Profile who, string partner, JObject last)
    {
        var asset = gesture.Get("asset_id", "");
        var act = gesture.Get("act", "emotion");
        var standing = Json.Object(Json.Object(last)["allAnimInfo"]);
        var (mine, theirs) = (Standing(standing, who.Id), Standing(standing, partner));
        if (act is "pose" or "state")
        {
            mine["SitAssetId"] = mine["StateAssetId"] = mine["TogetherAssetId"] = theirs["TogetherAssetId"] = "";
            mine[act == "pose" ? "SitAssetId" : "StateAssetId"] = asset;
            if (gesture["node"] is { } node) ((JObject)mine["CurrentNodes"])[asset] = node;
        }
        return new JObject
        {
            ["assetId"] = asset,
            ["itemId"] = asset,
            ["actionType"] = act switch { "pose" => "posture_motion", "together" => "", _ => "emotional_motion" },
            ["showName"] = gesture.Get("name_key", ""),
            ["actionDesc"] = gesture.Get("name_key", ""),
            ["thumbPath"] = gesture.Get("thumb_path", ""),
            ["nickName"] = who.Name,
            ["profile"] = "",
            ["count"] = 1,
            ["actionIcon"] = gesture.Get("thumb_path", ""),
            ["operateId"] = who.Id,
            ["conversationType"] = "private",
            ["disposable"] = "0",
            ["menuType"] = 0,
            ["allAnimInfo"] = Json.Text(standing),
        };
    }

    static JObject Standing(JObject all, string user)
    {
        if (all[user] is not JObject one) all[user] = one = [];
        foreach (var key in new[] { "SitAssetId", "StateAssetId", "ExpressionAssetId", "TogetherAssetId" }) one[key] ??= "";
        if (one["HeldList"] is not JArray) one["HeldList"] = new JArray();
        if (one["CurrentNodes"] is not JObject) one["CurrentNodes"] = new JObject();
        return one;
    }
}
