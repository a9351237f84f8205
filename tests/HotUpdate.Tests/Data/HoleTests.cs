/*
 * Feeds records in which one value has been replaced by null to the card classes and to the user
 * and outfit code, to show that no such gap makes them throw. Holes turns a JSON text into one
 * variant per value, and Try runs an action on a variant and notes its exception. Failures are
 * gathered before the assertion, so a single run names all the paths that break. Only exceptions
 * count; answers and log entries are not checked.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Data;

/// <summary>Whole records in which any one thing is null.</summary>
public class HoleTests : DataTest
{
    /// <summary>
    /// TYPE is replaced with each kind before the text is parsed. The second content entry keeps a
    /// whole neighbour beside a hole in the first, and the other way round.
    /// </summary>
    const string Card = """
        {"card_id":"c","card_type":"TYPE","vip_type":0,"suit_type":2,"tags":[{"pos":1}],"asset_count_map":{},"activity_info":{"activity_type":1},"collocation_info":{"item":["A"]},
         "item_list":[{"item_type":"sku","item_id":"s","origin_price":5,"campaign_list":[{"type":1,"campaign_id":"d"}],
           "content_list":[{"id":"A","category_three":1601001,"object_list":[{"object_id":"o"}]},{"id":"B","category_three":1601002,"object_list":[{"object_id":"p"}]}]}]}
        """;

    /// <summary>
    /// state_data is JSON inside a string, so Holes sees one value there: it becomes null as a
    /// whole, and nothing within it is tried.
    /// </summary>
    const string User = """
        {"is_me":0,"user_info":{"user_id":"u","status":100,"tags":[{"tag_name_key":"k"}],"effect_stack":[{"name":"frozen","state":1}]},
         "state_info":{"content_id":"c","state_data":"{\"anim_info\":[{\"AssetId\":\"1\",\"inner_content\":{\"type\":\"2\"}}]}","kiv_index_id":"x","buzz_topic_info":{"topic_id":"t"}},
         "user_asset":{"dress":{"normal":{"item":["A","B"],"style":"s"}},"facial":["F"],"sticker":["S"],"color_info":[{"tag":"HairColor"}],"clolor_shade_info":[{"tag":"HairColor"}],"qv_model":1}}
        """;

    /// <summary>
    /// Gives the path and text of one variant for each object, array and plain value below the
    /// root. For example {"a":[1]} has two: "a" becomes null in the first, and the array becomes
    /// [null] in the second.
    /// </summary>
    static IEnumerable<(string Path, string Json)> Holes(string json)
    {
        // Properties are left out because a JProperty can't be replaced by a bare value; the value
        // it holds is counted instead.
        int count = JObject.Parse(json).Descendants().OfType<JToken>().Count(t => t is not JProperty);
        for (int i = 0; i < count; i++)
        {
            // Parsed anew each time, so a variant has one hole only and index i counts through the
            // same tokens as the count above.
            var record = JObject.Parse(json);
            var hole = record.Descendants().Where(t => t is not JProperty).ElementAt(i);
            // Has to be read before Replace, which cuts the token off from its parents and with
            // them from its path.
            string path = hole.Path;
            hole.Replace(JValue.CreateNull());
            yield return (path, record.ToString());
        }
    }

    static void Try(string what, Action action, List<string> broken)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            // MethodInfo.Invoke wraps what the method threw, so the inner exception is the one
            // worth reporting. Actions that call directly are noted as they are.
            broken.Add($"{what}: {(e as TargetInvocationException)?.InnerException ?? e}");
        }
    }

    [Theory]
    [InlineData(typeof(AssetUIItem))]
    [InlineData(typeof(SpaceAssetUIItem))]
    [InlineData(typeof(ShopItemUIItem))]
    [InlineData(typeof(ShowOffPropItemInfo))]
    [InlineData(typeof(DressUpUIItemInfo))]
    [InlineData(typeof(CommonAnimAssetItemInfo))]
    [InlineData(typeof(AssetData))]
    public void Cards_answer_all_questions(Type type)
    {
        // Whatever is said of them.
        Allow("");
        Pack();
        var broken = new List<string>();
        // Keeps methods that can be called without making up objects: parameters may only be out
        // or value types, which get null or their default. Property accessors are methods as well,
        // so a value type setter runs too.
        var questions = type.GetMethods(BindingFlags.Instance | BindingFlags.Public)
            .Where(m => m.DeclaringType != typeof(object) && m.GetParameters().All(p => p.IsOut || p.ParameterType.IsValueType)).ToArray();
        foreach (string kind in new[] { "sku", "suit", "official_space", "activity", "collocation" })
            foreach (var (path, json) in Holes(Card.Replace("TYPE", kind)))
            {
                // One card answers all questions of a variant, so what one call changes is seen by
                // the next.
                object card = Json.Read(json, type);
                foreach (var question in questions)
                    Try($"{kind} {path} {question.Name}", () => question.Invoke(card, [.. question.GetParameters().Select(p => p.IsOut ? null : Activator.CreateInstance(p.ParameterType))]), broken);
            }
        Assert.True(broken.Count == 0, string.Join("\n", broken.Distinct()));
    }

    [Fact]
    public void Users_can_still_be_shown()
    {
        // Whatever is said of them.
        Allow("");
        Pack();
        var broken = new List<string>();
        foreach (var (path, json) in Holes(User))
            Try(path, () =>
            {
                var record = Json.Read<asset_user_info>(json);
                // A refused record is no failure, and the outfit steps below still run on it.
                if (record.TryGetAvatarInfo(out var info))
                {
                    DataManager.Instance.SetAvatarInfo(info);
                    // Reading the avatar back makes DataManager copy it, so copying is tried on
                    // the incomplete data too.
                    info = DataManager.GetAvatarInfo(info.uid);
                    _ = info.assetInfo.IsFrozen;
                    info.statusInfo.IsEqualsToOther(info.statusInfo, false);
                }
                var outfit = record.GetEquipments();
                outfit.GetAssetIds();
                outfit.DebugStr();
                if (outfit.GetAssetIds() is { Count: > 0 } ids)
                    new AvatarDressupInfoMsgNew { property_list = outfit }.LoadEquipmentInfos(ids, 0);
                DataUtility.MakeDressUpWithDefault(outfit, true);
                DataUtility.MakeDressUpWithDefault(outfit, false);
            }, broken);
        Assert.True(broken.Count == 0, string.Join("\n", broken));
    }
}
