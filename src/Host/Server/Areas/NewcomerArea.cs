using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>A new user's first look: four questions, an outfit that fits the answers, skin tones and suits to choose from.</summary>
sealed class NewcomerArea(ServerTools tools, Goods goods) : IServerArea
{
    // Keys of texts.
    static readonly (string Question, string A, string B, string TagA, string TagB)[] questions =
    [
        ("newcomer_free_day_question", "newcomer_free_day_out", "newcomer_free_day_home", "newcomer_free_day_out_tag", "newcomer_free_day_home_tag"),
        ("newcomer_road_snack_question", "newcomer_road_snack_sweet", "newcomer_road_snack_spicy", "newcomer_road_snack_sweet_tag", "newcomer_road_snack_spicy_tag"),
        ("newcomer_own_room_question", "newcomer_own_room_neat", "newcomer_own_room_messy", "newcomer_own_room_neat_tag", "newcomer_own_room_messy_tag"),
        ("newcomer_new_song_question", "newcomer_new_song_dance", "newcomer_new_song_hum", "newcomer_new_song_dance_tag", "newcomer_new_song_hum_tag"),
    ];

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/user/external/faq/list", _ => new JArray(questions.Select((q, i) => new JObject
        {
            ["question_id"] = (i + 1).ToString(),
            ["question_text"] = tools.Texts.Of(q.Question),
            ["options"] = new JArray(Option("A", q.A), Option("B", q.B)),
        })));
        routes.Json("api/proxy/user/external/faq/get_assets", FirstLook);
        routes.Json("api/proxy/economy-go/asset/getregistersuit", r =>
        {
            var page = goods.Page(r, Goods.ThingsOf(tools.Catalogue.Read("newcomer")));
            page["color_list"] = tools.Catalogue.Read("newcomer")["skin_tones"]?.DeepClone() ?? new JArray();
            return page;
        });
    }

    /// <summary>The same answers always give the same look.</summary>
    JToken FirstLook(ServerRequest request)
    {
        var answers = new Dictionary<string, bool>();
        foreach (var answer in (request.Parameters["answer"] as JArray ?? []).Select(Json.Object))
            answers[answer.Get("question_id", "")] = answer.Get("option", "") == "B";
        var chosen = questions.Select((_, i) => answers.GetValueOrDefault((i + 1).ToString())).ToList();
        var random = new Random(chosen.Aggregate(1, (all, b) => all * 2 + (b ? 1 : 0)));
        var menus = Goods.Menus(tools.Catalogue.Read("dress")).Select(menu => Goods.ThingsOf(menu).Where(thing => thing.Price == 0).ToList()).Where(items => items.Count > 0);
        return new JObject
        {
            ["asset_list"] = new JArray(menus.Select(items => items[random.Next(items.Count)].Id)),
            ["tag_list"] = new JArray(questions.Select((q, i) => new JObject { ["tag_id"] = (i * 2 + (chosen[i] ? 1 : 0)).ToString(), ["tag_name"] = tools.Texts.Of(chosen[i] ? q.TagB : q.TagA) })),
        };
    }

    JObject Option(string letter, string key) => new() { ["option_letter"] = letter, ["option_text"] = tools.Texts.Of(key) };
}
