/*
 * Tells how people are at the moment, for the avatars on home pages. A status comes from one of
 * two places: the latest post with a state image, for a day, or else the record that Set keeps in
 * "user_state". StatusOf finds the post, and Said turns either source into one small object that
 * Present and Beside read. Operate reports the post's status or renews its picture, and Menus
 * lists the states to choose from.
 */
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people are up to: their current status.</summary>
sealed class StatusArea(ServerTools tools, Goods goods, ShowOffs showOffs, Couples couples) : IServerArea
{
    /// <summary>
    /// A day in milliseconds. After that StatusOf passes the post over, though it stays in the
    /// table.
    /// </summary>
    const long Lasts = 86_400_000;
    /// <summary>
    /// The asset an avatar plays when nothing else is chosen: in DefaultState, and as the random
    /// action in Present.
    /// </summary>
    const string StandingAround = "22092821120901010000015";

    /// <summary>The 3D part knows the ground that belongs to each.</summary>
    static readonly string[][] colours = [["#FFF6AA", "#FFF6D2", "#FFFFFF"], ["#88E7FF", "#DCF2FF", "#FFFFFF"], ["#FFDBFB", "#FFE4F9", "#FFFFFF"], ["#ACFFD4", "#DAFEEA", "#FFFFFF"]];

    /// <summary>In the morning, in the evening, and at any other time.</summary>
    static readonly (string Type, string Words)[] greetings =
        [("1", "homepage_square_relationship_message_morning"), ("3", "homepage_square_relationship_message_evening"), ("5", "homepage_square_relationship_message_missing")];

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/content-core-server/state/operate", Operate);
        routes.Json("api/proxy/economy-go/asset/get_boop_state_menu_asset", Menus);
        routes.Json("phone/status", Set);

        routes.Json("api/proxy/content-core-server/state/info", r => Present(r.User));

        // Nobody drifts off yet, and no creature invites.
        routes.Json("api/proxy/economy-go/mall/plimmo_exchange_physical", _ => new JObject { ["cdn_domain"] = tools.Files.Address, ["last_id"] = 0 });
    }

    /// <summary>All states at once, by menus.</summary>
    JToken Menus(ServerRequest request)
    {
        var owned = goods.OwnedBy(request.User);
        // Made into a list because it is walked twice below, once for the menus and once for their
        // things. A catalogue without "home_status" gives no menus and no error.
        var menus = Goods.Menus(tools.Catalogue.Read("menus")["home_status"] as JObject ?? []).ToList();
        // The colours go round: with four sets, the fifth menu has the first set again. They
        // travel as JSON text inside the JSON.
        var info = goods.List(menus.Select((menu, index) => new JObject
        {
            ["menu_id"] = menu["id"], ["menu_type"] = menu["type"], ["name_key"] = menu["name_key"],
            ["app_ext_info"] = Json.Text(new JObject { ["color_value"] = new JArray(colours[index % colours.Length]) }),
        }));
        return new JObject
        {
            ["menu_info"] = info,
            ["asset_list"] = new JArray(menus.Select(menu =>
            {
                // One page per menu, with all its things on it.
                var page = goods.List(Goods.AllThingsOf(menu).Select(thing => goods.Card(thing, owned).Write()));
                // Every card names its menu, so the phone can tell where it belongs. The page's
                // last_id is emptied afterwards, as nothing follows.
                foreach (var card in page["list"]) (card["ref_menu_id"], card["content_key"]) = (menu["id"], "");
                (page["menu_id"], page["last_id"]) = (menu["id"], "");
                return page;
            })),
        };
    }

    /// <summary>The post that says how somebody is: the latest, for a day. 0 without one.</summary>
    long StatusOf(string user) => tools.Store.First($"""
        select id from post where user = {user} and at > {tools.NowMs - Lasts} and acted <> '' and coalesce(json_extract(acted, '$.show.state_image'), '') <> ''
        order by at desc, id desc limit 1
        """)?.Number(0) ?? 0;

    /// <summary>Tells which status is on, or takes a new picture of it.</summary>
    JToken Operate(ServerRequest request)
    {
        const int update = 2;
        // Looked up first, because both kinds of request need it. It is the newest post of the
        // last day whose record has a state image, or 0.
        var id = StatusOf(request.User);
        // Any other type only reads.
        if (request.Number("type") == update)
        {
            // Only the status that is on now can be changed, not an older post. The check for 0
            // stands by itself, since a request without a usable id could otherwise match "no
            // status".
            if (id == 0 || id != request.Number("show_off_id")) throw new ServerError(ServerError.NotFound, "no such status");
            // The row must exist: StatusOf has just read its id from the same table.
            var acted = Json.Object(tools.Store.First($"select acted from post where id = {id}")!.Value.Text(0));
            // This entry also makes the post a status. Were it stored empty, StatusOf would skip
            // the post from the next request on.
            acted["show"]!["state_image"] = tools.Files.Relative(request.TextOr("state_image", ""));
            // Without clothes in the request, the post keeps the outfit it has.
            if (Json.Object(request.Parameters["dress_data"]) is { Count: > 0 } worn) acted["outfit"] = Outfit.Read(worn).Write();
            tools.Store.Run($"update post set acted = {Json.Text(acted)}, picture = {tools.Files.Relative(request.TextOr("show_off_image", ""))} where id = {id}");
        }
        // Without a status both ids are empty strings, and Acting isn't called, as it would find
        // no post to read.
        return new JObject { ["type"] = request.Number("type"), ["state_id"] = id == 0 ? "" : Acting(id), ["show_off_id"] = id == 0 ? "" : id.ToString() };
    }

    /// <summary>
    /// What the avatar does in this post, from the record's "action". The post has to exist; an
    /// action without a resident_id gives the empty string.
    /// </summary>
    string Acting(long post) => Json.Object(Json.Object(tools.Store.First($"select acted from post where id = {post}")!.Value.Text(0))["action"]).Get("resident_id", "");

    /// <summary>
    /// For a user who has chosen nothing: time "0" and is_default 1, where Set writes the present
    /// time and 0. It touches no table.
    /// </summary>
    public static JObject DefaultState(string user) => State(user, "0", StandingAround, "", "", 1);

    /// <summary>How the user is, for their avatar on their home page.</summary>
    JObject Present(string user)
    {
        var me = tools.Store.First($"select nickname, gender, outfit from user where id = {user}") ?? throw new ServerError(ServerError.NotFound, "no user " + user);
        // Both are read once here. An empty status makes the fields below fall back to their
        // defaults, and a null partner leaves out the couple.
        var (status, partner) = (Said(user), couples.Of(user));
        return new()
        {
            ["is_featured"] = false,
            ["create_at"] = status.Get("create_time", "0"),
            ["userid"] = user,
            ["nickname"] = me.Text(0),
            ["dress_data"] = Json.Packed(new JRaw(me.Text(2))),
            ["effect_stack"] = new JArray(),
            ["random_action"] = new JObject { ["AssetId"] = StandingAround, ["IsCouple"] = false },
            ["show_off_id"] = status.Get("show_off_id", ""),
            ["voice_emotion_color"] = status.Get("voice_emotion_color", ""),
            ["voice_emotion_color_sec"] = status.Get("voice_emotion_color_sec", ""),
            ["final_text"] = status.Get("final_text", ""),
            ["voice_icon"] = status.Get("voice_icon", ""),
            ["resident_id"] = status.Get("resident_id", ""),
            ["have_state"] = status.Count > 0,
            ["gender"] = me.Number(1),
            ["have_couple"] = partner != null,
            ["couple_info"] = partner == null ? null : new JObject { ["couple"] = Bond(user, partner), ["couple_user"] = Beside(partner) },
            ["greet_info"] = new JArray(greetings.Select(greeting => new JObject
            {
                ["type"] = greeting.Type, ["content_key"] = greeting.Words, ["summary_key"] = greeting.Words, ["icon"] = "", ["anim_url"] = "", ["conv_icon"] = "",
            })),
        };
    }

    JObject Bond(string user, string partner)
    {
        // Score, days and rank come from Couples; the level is 1 for every couple.
        var bond = couples.Write(user, partner);
        return new() { ["couple_level"] = 1, ["partner_uid"] = partner, ["couple_intimacy_score"] = bond["score"], ["couple_days"] = bond["days"], ["couple_rank"] = bond["rank"] };
    }

    /// <summary>The partner as they are, for the avatar beside the user's.</summary>
    JObject Beside(string partner)
    {
        // Unlike Present, this takes for granted that the partner has a row in "user".
        var who = tools.Store.First($"select nickname, avatar, gender, outfit from user where id = {partner}")!.Value;
        var found = Said(partner);
        // For a partner only a post counts. A state kept by Set has no show_off_id, so it is
        // dropped here and have_state becomes false, while Present would show it for the user.
        var status = found.Get("show_off_id", "") == "" ? [] : found;
        return new()
        {
            ["userid"] = partner, ["nickname"] = who.Text(0), ["profile"] = tools.Files.Absolute(who.Text(1)), ["gender"] = who.Number(2), ["dress_data"] = Json.Packed(new JRaw(who.Text(3))),
            ["online_status"] = Presence.Of(tools, partner), ["effect_stack"] = new JArray(), ["is_vip"] = false, ["user_type"] = 0,
            ["show_off_id"] = status.Get("show_off_id", ""), ["have_state"] = status.Count > 0, ["resident_id"] = status.Get("resident_id", ""),
            ["final_text"] = status.Get("final_text", ""), ["voice_icon"] = status.Get("voice_icon", ""), ["voice_emotion_color"] = status.Get("voice_emotion_color", ""),
        };
    }

    /// <summary>Empty for whoever has no status.</summary>
    JObject Said(string user)
    {
        // Without a post, the kept record answers, but with its resident_id alone. It takes two
        // rounds of parsing, because State stores state_data as text within the record. No record,
        // or one without an action, gives an empty object, which is how callers see that there is
        // no status.
        if (StatusOf(user) is not (> 0 and var id))
            return tools.Store.First($"select record from user_state where user = {user}") is { } kept
                && Json.Object(Json.Object(kept.Text(0))["state_data"])["anim_info"] is JArray { Count: > 0 } acts
                ? new() { ["resident_id"] = Json.Object(acts[0]).Get("AssetId", "") } : [];
        // The post is written out as for any reader, and the words, colours and icon are picked
        // from its show_data.
        var post = showOffs.Write(id);
        var show = Json.Object(post["show_data"]);
        return new()
        {
            ["show_off_id"] = post["show_off_id"], ["create_time"] = post["create_time"], ["resident_id"] = Acting(id),
            ["voice_emotion_color"] = show["voice_emotion_color"], ["voice_emotion_color_sec"] = show["voice_emotion_color_sec"], ["voice_emotion_color_third"] = show["voice_emotion_color_third"],
            ["final_text"] = show["final_text"], ["voice_icon"] = show["voice_icon"],
        };
    }

    JToken Set(ServerRequest request)
    {
        // The time goes in as text, like create_time elsewhere. The last argument marks the state
        // as chosen, not the default.
        var state = State(request.User, tools.NowMs.ToString(), request.Id("asset_id"), request.TextOr("show_name_key", ""), request.TextOr("thumb_path", ""), 0);
        var text = Json.Text(state);
        // One row per user: a second choice replaces the first. No columns are named, so the
        // values must match the table's order, user and then record.
        tools.Store.Run($"insert into user_state values({request.User}, {text}) on conflict(user) do update set record = excluded.record");
        return state;
    }

    /// <summary>
    /// Builds the record for Set and DefaultState, so both have the same fields. The keys
    /// state_data, anim_info and AssetId are read back by Said and have to change together with it;
    /// state_data must stay text and not become an object.
    /// </summary>
    static JObject State(string user, string time, string asset, string nameKey, string thumb, int isDefault) => new()
    {
        ["userid"] = user,
        ["is_bff"] = 0,
        ["content_id"] = "",
        ["show_type"] = 0,
        ["content_type"] = 3,
        ["from_type"] = 0,
        ["content_state_type"] = 0,
        ["state_data"] = Json.Text(new JObject
        {
            ["state_image_url"] = "",
            ["show_name_key"] = nameKey,
            ["thumb_path"] = thumb,
            ["anim_info"] = new JArray(new JObject { ["AssetId"] = asset, ["Index"] = 0, ["inner_content"] = new JObject(), ["object_id"] = "", ["object_type"] = 0 }),
        }),
        ["content_data"] = "",
        ["ext_data"] = "",
        ["create_time"] = time,
        ["buzz_id"] = "",
        ["buzz_info"] = "",
        ["reward_info"] = "",
        ["is_default"] = isDefault,
        ["kiv_index_type"] = 101,
        ["kiv_index_id"] = "",
        ["privacy_status"] = 0,
        ["docid"] = "",
    };
}
