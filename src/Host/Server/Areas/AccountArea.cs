/*
 * Answers the requests about accounts from the table user, and creates that table in its
 * constructor. Map ties each route to a handler, and the handlers that write do so for the asking
 * user's id, not for one named in the parameters. New outfits, from SaveOutfit or Register, pass
 * Outfit.Read for their form and Goods for ownership before they are stored. Update and
 * KeepPictures end in Account, so the caller gets the record as it is after the change. Paths of
 * pictures that fall out of use go through Replace to FormerPictures.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.People;
using Host.Records;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Accounts, profiles and what everyone wears.</summary>
sealed class AccountArea : IServerArea
{
    readonly ServerTools tools;
    /// <summary>
    /// NotTheirs names something in an outfit that the user may not wear, or gives null when all is
    /// well.
    /// </summary>
    readonly Goods goods;
    readonly FormerPictures former;

    public AccountArea(ServerTools tools, Goods goods)
    {
        (this.tools, this.goods) = (tools, goods);
        former = new FormerPictures(tools);
        // Runs while the area is made, so the tables stand before Map's routes can be called.
        // Cards also joins the table friend, which has to exist by then too.
        tools.Store.Run($"""
            create table if not exists user(
                id text primary key, nickname text not null, avatar text not null default '', brief text not null default '',
                gender integer not null default 0, birthday text not null default '', region text not null default '',
                status integer not null default 0, vip integer not null default 0, bot integer not null default 0,
                outfit text not null, version integer not null default 1) without rowid
            """);
        tools.Store.Run($"create table if not exists user_state(user text primary key, record text not null) without rowid");
    }

    public void Map(Routes routes)
    {
        // Cards leaves out unknown ids, so an empty list here means that the asking user has no
        // account.
        routes.Json("api/proxy/user/info/getloginuserdress", r => Cards(r.User, [r.User]).FirstOrDefault() ?? throw NoUser(r.User));
        routes.Json("api/proxy/user/info/getusersdress", r => new JObject { ["user_profile_list"] = Cards(r.User, r.Ids("user_id")) });
        routes.Json("user/user/info/saveprofile", SaveOutfit);
        routes.Json("user/user/info/updateuserinfo", Update);
        // Stores nothing: the answer only repeats the user's id.
        routes.Json("user/underage/tag/update", r => new JObject { ["user_id"] = r.User });
        routes.Json("phone/account", Account);
        routes.Json("phone/account/register", Register);
        // The number of deleted rows is the answer: 1 for a deleted account, 0 when there was none
        // or it is marked as a bot.
        routes.Json("phone/account/forget", request => new JObject { ["gone"] = tools.Store.Run($"delete from user where id = {request.User} and bot = 0") });
        routes.Json("phone/account/pictures", KeepPictures);
    }

    /// <summary>
    /// The complete records of users as one of them sees them; unknown ids are left out. Outfits go out as the text they are kept in:
    /// taking them apart first would cost most of the time of a long list.
    /// </summary>
    JArray Cards(string viewer, string[] ids)
    {
        var cards = new JArray();
        // An id that is asked for twice gives one card, at its first place.
        foreach (var id in ids.Distinct())
        {
            // Left joins keep a user who has no state or isn't the viewer's friend. The note and
            // is_bff come from the viewer's own row in friend, so two viewers can get different
            // cards of one user. The numbers below count these columns from 0: change both
            // together.
            var found = tools.Store.First($"""
                select u.nickname, u.avatar, u.brief, u.status, u.vip, u.outfit, u.version, s.record, f.notename, f.is_bff
                from user u left join user_state s on s.user = u.id left join friend f on f.user = {viewer} and f.friend = u.id
                where u.id = {id}
                """);
            if (found is not { } user) continue;
            // JRaw puts the kept text into the answer without parsing it, so whatever is stored as
            // outfit or state has to be valid JSON, or the whole list becomes unreadable.
            cards.Add(new JObject
            {
                ["is_me"] = id == viewer ? 1 : 0,
                ["user_info"] = new JObject
                {
                    ["user_id"] = id,
                    ["nickname"] = user.Text(0),
                    ["avatar"] = tools.Files.Absolute(user.Text(1)),
                    ["status"] = user.Number(3),
                    ["notename_native"] = user.Text(8) ?? "",
                    ["true_nickname"] = user.Text(0),
                    ["audit_nickname"] = user.Text(0),
                    ["brief_describe"] = user.Text(2),
                    ["vip_type"] = user.Number(4),
                    ["is_bff"] = user.Number(9),
                    ["tags"] = new JArray(),
                    ["privacy_area_status"] = 0,
                    ["effect_stack"] = new JArray(),
                },
                ["state_info"] = user.Text(7) is { } state ? new JRaw(state) : StatusArea.DefaultState(id),
                ["user_asset"] = new JRaw(user.Text(5)),
                ["update_version"] = user.Number(6).ToString(),
            });
        }
        return cards;
    }

    /// <summary>Saves for who asks, whatever user the profile names.</summary>
    JToken SaveOutfit(ServerRequest request)
    {
        // The outfit lies two levels down: "user_profile" holds "profile", which is JSON as text,
        // and in that a second "user_profile" is the record. Without "profile" the text "null" is
        // parsed, which ends as "no record".
        var profile = Json.Object(request.Parameters["user_profile"]);
        Outfit outfit;
        try { outfit = Json.Parse(profile.Get("profile", "null")) is JObject saved ? Outfit.Read(saved["user_profile"] as JObject) : throw new JsonException("no record"); }
        catch (JsonException e) { throw new ServerError(ServerError.Malformed, "outfit: " + e.Message); }
        // The kept outfit serves twice: for the ownership check, and to see whether the clothes
        // have changed.
        var before = tools.Store.First($"select outfit, pictures from user where id = {request.User}") ?? throw NoUser(request.User);
        if (goods.NotTheirs(request.User, outfit, Outfit.Read(Json.Object(before.Text(0)))) is { } borrowed) throw new ServerError(ServerError.Malformed, "outfit: not theirs: " + borrowed);
        // Pictures of other clothes are worth nothing: new ones follow, if need be at the next start.
        var record = Json.Text(outfit.Write());
        // Has to come before the update, which empties the column that these paths are read from.
        if (record != before.Text(0)) Replace(before.Text(1), []);
        // The right-hand sides see the row as it was, so the case compares with the old outfit
        // although the same statement sets the new one. The version rises even when the clothes
        // are the same.
        if (tools.Store.Run($"update user set pictures = case when outfit = {record} then pictures else '' end, outfit = {record}, version = version + 1 where id = {request.User}") == 0)
            throw NoUser(request.User);
        return new JObject { ["user_id"] = request.User, ["dress_update_at"] = tools.NowMs, ["update_version"] = tools.Store.First($"select version from user where id = {request.User}")!.Value.Number(0).ToString() };
    }

    JToken Update(ServerRequest request)
    {
        var changes = request.Parameters;
        // A member that isn't sent stays as it is. Where there are two spellings, the capitalised
        // one wins.
        if ((changes["Name"] ?? changes["nickname"]) is { } name) Set("nickname", name);
        if ((changes["Gender"] ?? changes["gender"]) is { } gender) Set("gender", gender);
        if ((changes["Birthday"] ?? changes["birthday"]) is { } birthday) Set("birthday", birthday);
        if (changes["brief_describe"] is { } brief) Set("brief", brief);
        if (changes["is_private"] is { } isPrivate) Set("is_private", isPrivate);
        return Account(request);

        void Set(string what, JToken value)
        {
            // Null, objects and arrays count as empty text. That clears a birthday or brief, but
            // is refused for a nickname, as is a name of which Names.Clean leaves nothing.
            var text = value is JValue { Value: not null } ? value.ToString() : "";
            if (what == "nickname") text = Names.Clean(text);
            if (text.Length > 200 || what == "nickname" && text == "") throw new ServerError(ServerError.Malformed, what + " is wrong");
            // Text that is no number gives 0, and is_private becomes 1 for exactly 1: "2" or "yes"
            // give 0.
            var number = long.TryParse(text, out var parsed) ? parsed : 0;
            // The last arm takes every other name as the brief, so a new member needs an arm of
            // its own.
            _ = what switch
            {
                "nickname" => tools.Store.Run($"update user set nickname = {text} where id = {request.User}"),
                "gender" => tools.Store.Run($"update user set gender = {number} where id = {request.User}"),
                "is_private" => tools.Store.Run($"update user set is_private = {(number == 1 ? 1 : 0)} where id = {request.User}"),
                "birthday" => tools.Store.Run($"update user set birthday = {text} where id = {request.User}"),
                _ => tools.Store.Run($"update user set brief = {text} where id = {request.User}"),
            };
            if (what == "nickname") tools.Push(request.User, new Push.Event("RemarkNicknameNotification", new JObject { ["userid"] = request.User, ["nickname"] = text }));
        }
    }

    JToken Account(ServerRequest request)
    {
        var user = tools.Store.First($"select nickname, avatar, brief, gender, birthday, region, status, vip, pictures from user where id = {request.User}") ?? throw NoUser(request.User);
        // Files.Absolute is applied on the way out; the table keeps the paths as they were sent.
        // The standing picture is the "entirety" of the kept pictures.
        return new Person(request.User, user.Text(0), user.Text(2))
        {
            Picture = tools.Files.Absolute(user.Text(1)),
            Standing = tools.Files.Absolute(Json.Object(user.Text(8)).Get("entirety", "")),
            Gender = user.Number(3),
            Birthday = user.Text(4),
            Region = user.Text(5),
            Status = user.Number(6),
            Membership = user.Number(7),
        }.Write();
    }

    /// <summary>Pictures of the saved look: "apose", "aposepart" (the head, also the profile picture), "aposepart_ept", "entirety", "sitpart".</summary>
    JToken KeepPictures(ServerRequest request)
    {
        // Replaces the whole set: a kind that is missing or empty in the request is gone
        // afterwards, even if it was kept before.
        var pictures = new JObject();
        foreach (var kind in new[] { "apose", "aposepart", "aposepart_ept", "entirety", "sitpart" })
            if (request.TextOr(kind, "") is not "" and var path) pictures[kind] = path;
        // Reads the old set before the update below overwrites it.
        if (tools.Store.First($"select pictures from user where id = {request.User}") is { } before) Replace(before.Text(0), pictures);
        var (all, head) = (Json.Text(pictures), pictures.Get("aposepart", ""));
        // Without a new head the profile picture stays, though the other pictures change.
        tools.Store.Run($"update user set pictures = {all}, avatar = case when {head} = '' then avatar else {head} end where id = {request.User}");
        return Account(request);
    }

    /// <summary>
    /// Hands over only paths that the new set no longer uses. From {"apose": "a", "entirety": "e"}
    /// to {"apose": "b", "entirety": "e"}, that is "a"; with an empty new set it is all of them.
    /// </summary>
    void Replace(string before, JObject pictures) =>
        former.Add(Json.Object(before).Properties().Select(p => p.Value.ToString()).Except(pictures.Properties().Select(p => p.Value.ToString())));

    JToken Register(ServerRequest request)
    {
        var (name, avatar, brief) = (Names.Clean(request.Text("nickname", 60)), request.TextOr("avatar", ""), request.TextOr("brief_describe", ""));
        if (name == "") throw new ServerError(ServerError.Malformed, "the name shows nothing");
        // An outfit that is sent comes first, even for a guest. Otherwise a guest gets a random
        // one of the free outfits, and everyone else, or a guest when there are none, the default.
        var outfit = request.Parameters["outfit"] is JObject worn ? Outfit.Read(worn)
            // Guests choose nothing before they are here.
            : request.Parameters.Get("is_guest", false) && new Outfits(tools.Catalogue, new Random()).FreeAndNew() is { Count: > 0 } free ? free[Random.Shared.Next(free.Count)].Outfit : Outfit.Default;
        if (goods.NotTheirs(request.User, outfit, Outfit.Default) is { } borrowed) throw new ServerError(ServerError.Malformed, "outfit: not theirs: " + borrowed);
        // The insert itself finds out whether the id is free: a taken one adds no row, so two
        // requests for the same id can't both succeed.
        var added = tools.Store.Run($"""
            insert into user(id, nickname, avatar, brief, gender, birthday, region, vip, outfit)
            values({request.User}, {name}, {avatar}, {brief}, {request.Number("gender")}, {request.TextOr("birthday", "")}, {request.TextOr("region", "")},
                -1, {Json.Text(outfit.Write())})
            on conflict do nothing
            """);
        return added == 1 ? new JObject { ["userid"] = request.User } : throw new ServerError(ServerError.Malformed, "the id is taken");
    }

    static ServerError NoUser(string id) => new(ServerError.NotFound, "no user " + id);
}
