using System.Collections.Generic;
using System.Linq;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What the bubbles over the user's avatar on the map say: what there is to join today, and questions to answer with a post.</summary>
sealed class BubbleArea(ServerTools tools, Signs signs, Haunts haunts) : IServerArea
{
    const string Path = "api/proxy/activity-internal/bubble/index/info";
    const int Campaigns = 2;

    /// <summary>How many questions somebody has had on a day.</summary>
    readonly Dictionary<(string User, int Day), int> asked = [];

    int Today => tools.Clock.GetLocalNow().DayOfYear;

    public void Map(Routes routes)
    {
        routes.Json(Path, Notices);
        routes.Json(Path + "/qa", Question);
    }

    /// <summary>Each day begins with others.</summary>
    IEnumerable<Activity> All => Activity.All.Skip(Today * Campaigns % Activity.All.Count).Concat(Activity.All.Take(Today * Campaigns % Activity.All.Count));

    JToken Notices(ServerRequest request) => new JObject
    {
        ["activity_bubbles"] = new JArray(All.Take(Campaigns).Select(one => new JObject
        {
            ["bubble_id"] = one.Id, ["bubble_text"] = tools.Texts.Of($"activity_{one.Id}_line"), ["icon_url"] = signs.Of(one.Sign, one.Colour), ["style_url"] = "", ["activity_id"] = one.Id,
        })),
        ["system_bubbles"] = new JArray(new[] { haunts.Party(Quarter.Home) }.Where(party => party != null).Select(party => new JObject
        {
            ["bubble_id"] = "party_" + party.Key, ["bubble_text"] = tools.Texts.Of("bubble_party").Replace("%s", party.Name(tools.Texts)), ["icon_url"] = "", ["style_url"] = "", ["activity_id"] = "",
        })),
    };

    /// <summary>Null when there are no more today.</summary>
    JToken Question(ServerRequest request)
    {
        // The square asks without a place, and wants a card in any case.
        if (!request.Parameters.ContainsKey("lng")) return new JObject { ["bubble_id"] = "", ["bubble_title"] = "", ["bubble_content"] = "" };
        var key = (request.User, Today);
        var next = asked.GetValueOrDefault(key);
        if (All.Skip(Campaigns + next).FirstOrDefault() is not { } one) return JValue.CreateNull();
        asked[key] = next + 1;
        return new JObject
        {
            ["bubble_id"] = "question_" + one.Id, ["bubble_title"] = one.Name(tools.Texts), ["bubble_content"] = tools.Texts.Of($"activity_{one.Id}_play"), ["activity_id"] = one.Id, ["activity_type"] = 0,
            ["icon_url"] = signs.Of(one.Sign, one.Colour), ["bubble_title_color"] = one.Colour, ["bubble_mid_circle_color"] = "#FFFFFF", ["bubble_background_url"] = "",
        };
    }
}
