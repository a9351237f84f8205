using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.People;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>A new user's first look: four questions, an outfit that fits the answers, skin tones and suits to choose from.</summary>
sealed class NewcomerArea(ServerTools tools, Goods goods) : IServerArea
{
    /// <summary>A question with its two answers: keys of texts, and words in the names of clothes that go with each.</summary>
    sealed record Question(string Key, string A, string B, string WearsA, string WearsB)
    {
        public string Of(string part) => $"newcomer_{Key}_{part}";
    }

    static readonly Question[] questions =
    [
        new("free_day", "out", "home", "varsity puffer sneakers cargo star bucket", "cardigan hoodie joggers slippers onesie beanie"),
        new("road_snack", "sweet", "spicy", "heart pleated tulle coral rose lilac pink cream sun janes", "boots ink red night dark olive varsity"),
        new("own_room", "neat", "messy", "cardigan sailor blouse striped white square", "hoodie cargo dungarees tousled braids curls"),
        new("new_song", "dance", "hum", "skirt star tee beret sneakers", "waves dress round trousers vest"),
    ];

    readonly Lazy<List<Dressed>> looks = new(() => new Outfits(tools.Catalogue, new Random(1)).FreeAndNew());

    public void Map(Routes routes)
    {
        tools.Store.Run($"create table if not exists newcomer(user text primary key, answers text not null) without rowid");
        routes.Json("api/proxy/user/external/faq/list", _ => new JArray(questions.Select((q, i) => new JObject
        {
            ["question_id"] = (i + 1).ToString(),
            ["question_text"] = tools.Texts.Of(q.Of("question")),
            ["options"] = new JArray(Option("A", q.Of(q.A)), Option("B", q.Of(q.B))),
        })));
        routes.Json("api/proxy/user/external/faq/get_assets", FirstLook);
        routes.Json("api/proxy/economy-go/asset/getregistersuit", r =>
        {
            var page = goods.Page(r, Goods.ThingsOf(tools.Catalogue.Read("newcomer")));
            page["color_list"] = tools.Catalogue.Read("newcomer")["skin_tones"]?.DeepClone() ?? new JArray();
            return page;
        });
    }

    /// <summary>The same answers always give the same look, and each other answer another one. Who comes back without answers has kept theirs.</summary>
    JToken FirstLook(ServerRequest request)
    {
        var given = new Dictionary<string, string>();
        foreach (var answer in (request.Parameters["answer"] as JArray ?? []).Select(Json.Object)) given[answer.Get("question_id", "")] = answer.Get("option", "");
        var letters = string.Concat(questions.Select((_, i) => given.GetValueOrDefault((i + 1).ToString()) == "B" ? 'B' : 'A'));
        if (given.Count > 0) tools.Store.Run($"insert into newcomer(user, answers) values({request.User}, {letters}) on conflict do update set answers = excluded.answers");
        else letters = tools.Store.First($"select answers from newcomer where user = {request.User}")?.Text(0) ?? letters;

        var gender = tools.Store.First($"select gender from user where id = {request.User}")?.Number(0) ?? 0;
        var look = LookFor(letters, gender) ?? new Dressed(Outfit.Default);
        return new JObject
        {
            ["asset_list"] = new JArray(look.Outfit.Assets),
            ["color_info"] = new JArray(look.Outfit.Colours.Where(colour => colour.Get("tag", "") != "SkinColor")),
            ["tag_list"] = new JArray(questions.Select((question, i) => new JObject
            {
                ["tag_id"] = (i * 2 + (letters[i] == 'B' ? 1 : 0)).ToString(), ["tag_name"] = tools.Texts.Of(question.Of(letters[i] == 'B' ? question.B : question.A) + "_tag"),
            })),
        };
    }

    /// <summary>
    /// All answers choose in turn what goes with them best, of what the ones before have left. Those that differ in one choose from
    /// two halves, so that they differ however few looks there are.
    /// </summary>
    Dressed LookFor(string letters, long gender)
    {
        var side = letters.Count(letter => letter == 'B') % 2;
        List<Dressed> all = [.. looks.Value.Where(look => gender is not (1 or 2) || look.Gender == gender).Where((_, i) => i % 2 == side)], left = [];
        for (var answers = 0; all.Count > 0; answers++)
        {
            var turn = string.Concat(questions.Select((_, i) => (answers >> i & 1) == 1 ? 'B' : 'A'));
            if (turn.Count(letter => letter == 'B') % 2 != side) continue;
            var wanted = questions.SelectMany((question, i) => (turn[i] == 'B' ? question.WearsB : question.WearsA).Split(' ')).ToList();
            if (left.Count == 0) left.AddRange(all);
            var best = left.MaxBy(look => look.Outfit.Assets.Sum(piece => wanted.Count(piece.Contains)));
            if (turn == letters) return best;
            left.Remove(best);
        }
        return null;
    }

    JObject Option(string letter, string key) => new() { ["option_letter"] = letter, ["option_text"] = tools.Texts.Of(key) };
}
