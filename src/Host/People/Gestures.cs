using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>
/// What an avatar can do in a chat: the things of the catalogue's chat menus, and of "chat_company" that only friends use,
/// each with a mood ("happy", "laugh", "hug") and how it acts ("emotion", "pose", "state", "together").
/// </summary>
sealed class Gestures(Catalogue catalogue)
{
    public const string Together = "together";

    /// <summary>What the friend's avatar feels; it isn't in the catalogue.</summary>
    public static readonly Thing Poke = new(MessageKind.Poke, "", "", 0);

    readonly List<Thing> all = [.. new[] { "chat", "chat_company" }.SelectMany(name => Goods.AllThingsOf(catalogue.Read("menus")[name] as JObject ?? []))];

    /// <summary>What fits the mood.</summary>
    public IEnumerable<Thing> For(string mood) => all.Where(thing => mood != null && thing.Mood == mood);

    public Thing Known(string asset) => all.Find(thing => thing.Id == asset);

    /// <param name="last">The last gesture's message.</param>
    public static bool IsSitting(JObject last, string user) => Json.Object(Json.Object(last)["allAnimInfo"])[user] is JObject one && one.Get("SitAssetId", "") != "";

    public static bool NeedsLegs(Thing gesture) => gesture.IsWhole || gesture.Act == Together;

    /// <summary>The message for a gesture. It carries how both stand afterwards, taken on from the last gesture's message.</summary>
    public static JObject Message(Thing gesture, Profile who, string partner, JObject last)
    {
        var standing = Json.Object(Json.Object(last)["allAnimInfo"]);
        var (mine, theirs) = (Standing(standing, who.Id), Standing(standing, partner));
        if (gesture.Act is "pose" or "state")
        {
            mine["SitAssetId"] = mine["StateAssetId"] = mine["TogetherAssetId"] = theirs["TogetherAssetId"] = "";
            mine[gesture.Act == "pose" ? "SitAssetId" : "StateAssetId"] = gesture.Id;
            if (gesture.Node is { } node) ((JObject)mine["CurrentNodes"])[gesture.Id] = node;
        }
        return new JObject
        {
            ["assetId"] = gesture.Id,
            ["itemId"] = gesture.Id,
            ["actionType"] = gesture.Act switch { "pose" => "posture_motion", Together => "", _ => "emotional_motion" },
            ["showName"] = gesture.NameKey,
            ["actionDesc"] = gesture.NameKey,
            ["thumbPath"] = gesture.Picture,
            ["nickName"] = who.Name,
            ["profile"] = "",
            ["count"] = 1,
            ["actionIcon"] = gesture.Picture,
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
