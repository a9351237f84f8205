using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>
/// What an avatar can do in a chat: the things of the catalogue's chat menus, and of "chat_company" that only friends use,
/// each with a "mood" ("happy", "laugh", "hug") and how it "acts" ("emotion", "pose", "state", "together").
/// </summary>
sealed class Gestures(Catalogue catalogue)
{
    public const string Together = "together";

    readonly List<JObject> all = [.. new[] { "chat", "chat_company" }.SelectMany(name => Goods.Menus(catalogue.Read("menus")[name] as JObject ?? [])).SelectMany(Goods.AllItemsOf)];

    /// <summary>What fits the mood.</summary>
    public IEnumerable<JObject> For(string mood) => all.Where(item => mood != null && item.Get("mood", "") == mood);

    public JObject Known(string asset) => all.Find(item => item.Get("asset_id", "") == asset);

    /// <param name="last">The last gesture's message.</param>
    public static bool IsSitting(JObject last, string user) => Json.Object(Json.Object(last)["allAnimInfo"])[user] is JObject one && one.Get("SitAssetId", "") != "";

    public static bool NeedsLegs(JObject gesture) => gesture.Get("whole", false) || gesture.Get("act", "") == Together;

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
