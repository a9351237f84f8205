/*
 * Answers requests about a person's page: lists of their posts, single posts, who follows whom,
 * and the changes a writer may make to their own posts. Relation is the hub: it reads how viewer
 * and person stand to each other and decides whether the page is open, and List leaves out the
 * posts if it isn't. One, Single, There and Details go through Seen instead, which asks about each
 * post by itself. Follow keeps the follow table and makes a friendship once both directions are
 * there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>A person's page: their posts in several lists, who follows whom, and who may see what.</summary>
sealed partial class HomePageArea : IServerArea
{
    const string Posts = "api/proxy/content-core-server/showoff/";
    const int OnPage = 20, AtOnce = 20, MostOfDay = 50, MostAsked = 100, MostFeatured = 6, Normal = 100, Closed = 500, IsFull = 20011;
    const int After = 0, Before = 1;
    static readonly TimeSpan day = TimeSpan.FromDays(1);

    readonly ServerTools tools;
    readonly ShowOffs posts;
    readonly Doors doors;
    readonly Invitations invitations;

    public HomePageArea(ServerTools tools, ShowOffs posts, Doors doors, Invitations invitations)
    {
        (this.tools, this.posts, this.doors, this.invitations) = (tools, posts, doors, invitations);
        tools.Store.Run($"create table if not exists follow(user text not null, target text not null, primary key(user, target)) without rowid");
        tools.Store.Run($"create table if not exists post_read(post integer not null references post on delete cascade, user text not null, primary key(post, user)) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/moments/showoff/recent", r => List(r, r.Id("content_userid"), new(OnPage)));
        // The last 24 hours up to now, not the calendar day.
        routes.Json(Posts + "recent_list", r => List(r, r.Id("target_userid"), new(MostOfDay) { Since = tools.NowMs - (long)day.TotalMilliseconds }));
        routes.Json(Posts + "feature_list", r => List(r, r.Id("target_userid"), new(MostFeatured) { IsFeatured = true }));
        routes.Json(Posts + "detail_list", Beside);
        routes.Json(Posts + "recommend_detail", One);
        routes.Json(Posts + "feature", Feature);
        routes.Json(Posts + "recent/read", Read);
        routes.Json("api/proxy/moments-service/moments/showoff/batch_detail", Details);
        routes.Json("phone/profile", Profile);
        routes.Json("phone/post/place", There);
        routes.Json("phone/footprints", Footprints);
        routes.Json("phone/follow", r => Follow(r.User, r.Id("user_id"), r.Number("follow", 1) == 1));
        routes.Json("api/proxy/relation/relation/follow/cancel", r => Follow(r.User, r.Id("to_userid"), false));
        routes.Json("api/proxy/moments/buzzkiv/detail", Single);
        routes.Json("api/proxy/userspace/eventspace/enter", invitations.Accept);
        // Any status but 1 is stored as 0. The update matches the id together with the caller, and
        // Own turns a count of zero rows into an error.
        routes.Json("api/proxy/external/content/update_privacy", r => Own(tools.Store.Run($"""
            update post set privacy = {(r.Number("privacy_status") == 1 ? 1 : 0)} where id = {r.Number("content_id")} and user = {r.User}
            """)));
        routes.Json("api/proxy/moments/buzz/delete", r => Own(tools.Store.Run($"delete from post where id = {r.Number("kiv_index_id")} and user = {r.User}")));
    }

    /// <summary>How the two stand to each other, as the phone and the 3D part read it.</summary>
    JObject Relation(string viewer, string user, out bool isOpen)
    {
        // The row is there whenever the user exists, since friends are joined on the left. Below
        // it is read by position: 7 is the viewer's friend row, 8 the other's without a block, 9
        // the blocks on either side added up, 10 and 11 the follows each way. A new column belongs
        // at the end, or the numbers shift.
        var row = tools.Store.First($"""
            select u.nickname, u.avatar, u.status, u.vip, u.is_private, mine.notename, coalesce(mine.is_bff, 0),
                mine.user is not null, theirs.user is not null and theirs.blocked = 0, coalesce(mine.blocked, 0) + coalesce(theirs.blocked, 0),
                exists(select 1 from follow f where f.user = {viewer} and f.target = u.id), exists(select 1 from follow f where f.user = u.id and f.target = {viewer})
            from user u left join friend mine on mine.user = {viewer} and mine.friend = u.id left join friend theirs on theirs.user = u.id and theirs.friend = {viewer}
            where u.id = {user}
            """);
        var isMe = viewer == user;
        // An unknown user counts as 500 and a stored 0 as 100; other values pass as they are.
        var status = row is not { } known ? Closed : known.Number(2) is 0 ? Normal : known.Number(2);
        var (isFriend, isBlocked) = (row?.Number(7) == 1 && row?.Number(8) == 1, row?.Number(9) > 0);
        // One's own page is open whatever the status. Anybody else's needs a known user, a status
        // under 400 and no block on either side; a private page then opens to friends alone. A
        // stranger looking at a page with is_private 1 gets false, a friend true.
        isOpen = isMe || row != null && status < 400 && !isBlocked && (isFriend || row?.Number(4) != 1);
        // Friends count as following each other even without rows in follow. The viewer's own note
        // for the person goes before the nickname.
        return new()
        {
            ["user_id"] = user,
            ["user_status"] = status,
            ["has_block"] = isBlocked ? 1 : 0,
            ["is_follow"] = isFriend || row?.Number(10) == 1 ? 1 : 0,
            ["is_followed"] = isFriend || row?.Number(11) == 1 ? 1 : 0,
            ["is_private"] = (int)(row?.Number(4) ?? 0),
            ["profile"] = tools.Files.Absolute(row?.Text(1) ?? ""),
            ["nickname"] = row?.Text(5) is { Length: > 0 } note ? note : row?.Text(0) ?? "",
            ["is_bff"] = row?.Number(6) ?? 0,
            ["is_vip"] = row?.Number(3) > 0,
            ["online_status"] = FriendArea.Seen(tools, user, viewer),
        };
    }

    JObject List(ServerRequest request, string user, ShowOffs.Filter filter)
    {
        var answer = Relation(request.User, user, out var isOpen);
        var found = isOpen ? posts.List(request.User, user, filter) : [];
        // Only a list without Since and IsFeatured gives the full number of posts; the filtered
        // ones give what they found, and a closed page gives 0.
        var all = isOpen && filter is { Since: 0, IsFeatured: false } ? posts.Count(request.User, user) : found.Count;
        answer["show_off_list"] = new JArray(found);
        answer["show_off_num"] = all;
        answer["foot_num"] = found.Count;
        answer["next_id"] = found.LastOrDefault()?["show_off_id"] ?? "";
        return answer;
    }

    /// <summary>From a post on: itself and those after it the first time, then further ones on either side.</summary>
    JToken Beside(ServerRequest request)
    {
        var id = request.Number("show_off_id");
        if (tools.Store.First($"select user, featured, at from post where id = {id}") is not { } post) throw new ServerError(ServerError.NotFound, "no such post");
        var place = new ShowOffs.Place(id, post.Number(1) == 1, post.Number(2));
        // The place right before it, so that it comes first itself.
        if (request.Parameters["is_first"]?.ToString() is "True" or "true" or "1") place = place with { Id = id + 1 };
        // The writer comes from the post's row, and List decides whether their page is open. An
        // operate_type of 1 asks for the posts before, any other value for those after.
        return List(request, post.Text(0), new(AtOnce) { Beside = place, IsBefore = request.Number("operate_type") == Before });
    }

    JToken One(ServerRequest request)
    {
        var user = request.Id("show_off_userid");
        var relation = Relation(request.User, user, out _);
        var post = Seen(request.User, [request.Number("show_off_id")]).FirstOrDefault() ?? throw new ServerError(ServerError.NotFound, "no such post");
        // The relation is merged over the post, so where both have a field the relation's value
        // wins unless it is null. It describes the user named in the request.
        post.Merge(relation);
        post["OnlineStatus"] = relation["online_status"];
        return post;
    }

    /// <summary>Those of the posts that the viewer may see, in the order asked for.</summary>
    /// <param name="silent">Those that nobody acts out, too.</param>
    IEnumerable<JObject> Seen(string viewer, IEnumerable<long> ids, bool silent = false)
    {
        // Repeated ids go before the cap of 100, and ids that turn out hidden still count towards
        // it. This runs while the caller goes through the result, so going through twice writes
        // the posts twice.
        foreach (var id in ids.Distinct().Take(MostAsked))
        {
            if (silent ? doors.Shows(id, viewer) : posts.IsFor(viewer, id)) yield return posts.Write(id, viewer);
        }
    }

    /// <summary>
    /// Takes an answer of Relation, which sets both flags for friends as well as for two who follow
    /// each other.
    /// </summary>
    static bool IsFriend(JObject relation) => (int)relation["is_follow"] == 1 && (int)relation["is_followed"] == 1;

    static JToken Own(int changed) => changed == 1 ? new JObject() : throw new ServerError(ServerError.NotFound, "no such post");

    /// <summary>A post on a page of its own, with its parts packed as texts. What it says is its topic.</summary>
    JToken Single(ServerRequest request)
    {
        const int content = 101, happening = 102, wordless = 3;
        var post = Seen(request.User, [request.Number("kiv_index_id")], silent: true).FirstOrDefault() ?? throw new ServerError(ServerError.NotFound, "no such post");
        var invitation = invitations.Read(request.Number("kiv_index_id"), request.User);
        var show = Json.Object(post["show_data"]);
        var (id, user) = ((string)post["show_off_id"], (string)post["user_id"]);
        var relation = Relation(request.User, user, out _);
        // The first of these that isn't empty: the state's image, the post's, then the writer's.
        // If all are empty it is null.
        var picture = new[] { show.Get("state_image", ""), post.Get("show_off_image", ""), post.Get("profile", "") }.FirstOrDefault(address => address != "");
        // An invitation has no topic; otherwise the topic is final_text or, where that is missing,
        // the text in the post's row.
        return new JObject
        {
            ["userid"] = user,
            ["user_info"] = new JObject { ["userid"] = user, ["nickname"] = post["nickname"], ["profile"] = post["profile"] },
            ["kiv_index_id"] = id,
            ["kiv_index_type"] = invitation == null ? content : happening,
            ["event_data"] = invitation == null ? "" : Json.Text(invitation),
            ["content_type"] = wordless,
            ["privacy_status"] = post["privacy_status"],
            ["create_time"] = post["create_time"],
            // Friends can't follow each other no longer.
            ["relation_status"] = IsFriend(relation) ? 0 : relation["is_follow"],
            ["state_data"] = Json.Text(new JObject { ["state_image_url"] = picture }),
            ["ext_data"] = Json.Text(new JObject { ["location_info"] = new JObject { ["geo_sub_locality"] = show.Get("is_show_location", false) ? PostArea.Named(show) : "" } }),
            ["buzz_topic_info"] = invitation != null ? null : new JObject { ["topic_id"] = "", ["topic_title"] = show.Get<string>("final_text") ?? tools.Store.First($"select text from post where id = {request.Number("kiv_index_id")}")?.Text(0) },
        };
    }

    /// <summary>What the post's writer told at the same place, the latest first, as the 3D part takes a place.</summary>
    JToken There(ServerRequest request)
    {
        var post = Seen(request.User, [request.Number("id")]).FirstOrDefault() ?? throw new ServerError(ServerError.NotFound, "no such post");
        var (user, show) = ((string)post["user_id"], Json.Object(post["show_data"]));
        // A place that its writer has named has no number.
        var (place, name) = (show.Get("custom_location_osm_id", ""), show.Get("custom_location_name", ""));
        // A post with a place number matches by that number; one without matches others without by
        // name. At most 99 rows plus the asked post make the 100 that Seen takes, so the asked one
        // is not cut off, and Seen drops it if it came twice.
        var ids = tools.Store.Rows($"""
            select id from post
            where user = {user} and acted <> '' and json_extract(acted, '$.show.is_show_location') and coalesce(json_extract(acted, '$.show.custom_location_osm_id'), '') = {place}
                and ({place} <> '' or coalesce(json_extract(acted, '$.show.custom_location_name'), '') = {name})
            order by at desc, id desc limit {MostAsked - 1}
            """).Select(row => row.Number(0)).Append(request.Number("id"));
        return new JObject
        {
            ["show_off"] = new JObject { ["userid"] = user, ["show_off_id"] = post["show_off_id"], ["show_data"] = post["show_data"], ["create_time"] = post["create_time"] },
            ["show_off_ids"] = new JArray(Seen(request.User, ids).Select(one => one["show_off_id"])),
        };
    }

    JToken Details(ServerRequest request)
    {
        var asked = (request.Parameters["show_off_list"] as JArray ?? []).OfType<JObject>().ToList();
        // Made a list at once, because the loop below writes into these objects and a second pass
        // through Seen would call Write anew.
        var found = Seen(request.User, asked.Select(one => one.Get("show_off_id", 0L))).ToList();
        // The answer is about one person: the first user_id asked for that isn't empty, else the
        // writer of the first post found, else the viewer.
        var user = asked.Select(one => one.Get("user_id", "")).Concat(found.Select(post => (string)post["user_id"])).FirstOrDefault(id => id != "") ?? request.User;
        var answer = Relation(request.User, user, out _);
        var isMember = tools.Store.First($"select vip from user where id = {user}")?.Number(0) == 1;
        foreach (var post in found) (post["online_status"], post["is_vip"]) = (answer["online_status"], isMember);
        answer["show_off_list"] = new JArray(found);
        return answer;
    }

    JToken Feature(ServerRequest request)
    {
        var (id, isFeatured) = (request.Number("show_off_id"), request.Number("operate_type") == 0 ? 1 : 0);
        // The post itself isn't counted, so featuring it twice passes. With five others featured
        // it is let in, with six it is refused. Taking a post off the list skips this check.
        if (isFeatured == 1 && tools.Store.First($"select count(*) from post where user = {request.User} and featured = 1 and id <> {id}")!.Value.Number(0) >= MostFeatured)
            throw new ServerError(IsFull, "no room for more featured posts");
        if (tools.Store.Run($"update post set featured = {isFeatured} where id = {id} and user = {request.User}") != 1) throw new ServerError(ServerError.NotFound, "no such post");
        return new JObject { ["show_off_id"] = id.ToString(), ["is_featured"] = isFeatured == 1 };
    }

    JToken Read(ServerRequest request)
    {
        // Selecting from post means that an unknown id adds nothing, and the pair as key means
        // that reading again adds nothing. The answer is the same either way.
        tools.Store.Run($"insert into post_read select id, {request.User} from post where id = {request.Number("show_off_id")} on conflict do nothing");
        return new JObject { ["show_off_id"] = request.Number("show_off_id").ToString() };
    }

    /// <summary>Who somebody is, for the phone's part of their page.</summary>
    JToken Profile(ServerRequest request)
    {
        var user = request.Id("user_id");
        var answer = Relation(request.User, user, out var isOpen);
        var about = tools.Store.First($"select brief, pictures from user where id = {user}");
        answer["brief_describe"] = about?.Text(0) ?? "";
        answer["can_see"] = isOpen;
        answer["posts"] = isOpen ? posts.Count(request.User, user) : 0;
        answer["last_day"] = Count(new(MostOfDay) { Since = tools.NowMs - (long)day.TotalMilliseconds });
        answer["featured"] = Count(new(MostFeatured) { IsFeatured = true });
        answer["first"] = Count(new(1)).FirstOrDefault();
        // Just the viewer's own block on this person, while has_block from Relation also covers
        // the other way round.
        answer["my_block"] = tools.Store.First($"select blocked from friend where user = {request.User} and friend = {user}")?.Number(0) ?? 0;
        return answer;

        // A closed page gives empty lists, and thereby a null for first.
        JArray Count(ShowOffs.Filter filter) => new(isOpen
            ? posts.List(request.User, user, filter).Select(post => new JObject
            {
                ["show_off_id"] = post["show_off_id"], ["show_off_image"] = post["show_off_image"], ["is_read"] = post["is_read"],
                ["colour"] = post["show_data"]["voice_emotion_color"], ["create_time"] = post["create_time"], ["is_featured"] = post["is_featured"],
            })
            : []);
    }

    /// <summary>Asks somebody to be friends, or says yes: two who follow each other are.</summary>
    JToken Follow(string me, string user, bool isWanted)
    {
        Relation(me, user, out _);
        // The checks come before any change: no following oneself, a user that doesn't exist or
        // one who has blocked the caller, and no unfollowing between friends.
        if (me == user || tools.Store.First($"select 1 from user where id = {user}") == null) throw new ServerError(ServerError.NotFound, "no user " + user);
        if (tools.Store.First($"select 1 from friend where user = {user} and friend = {me} and blocked = 1") != null) throw new ServerError(ServerError.NotFound, "blocked");
        if (!isWanted && IsFriend(Relation(me, user, out _))) throw new ServerError(ServerError.Malformed, "friends follow each other");
        // True if a row was really added, so that repeating the request pushes nothing the second
        // time.
        var isNew = isWanted && tools.Store.Run($"insert into follow(user, target, at) values({me}, {user}, {tools.NowMs}) on conflict do nothing") == 1;
        if (!isWanted) tools.Store.Run($"delete from follow where user = {me} and target = {user}");
        // The join finds a row if both directions are in follow, whichever came second. The push
        // below then says friend rather than asks.
        if (tools.Store.First($"select 1 from follow a join follow b on b.user = a.target and b.target = a.user where a.user = {me} and a.target = {user}") is var both && both != null) Friendship.Make(tools, me, user);
        if (isNew) tools.Push(user, new Push.Doorbell(me, both == null ? Push.Doorbell.AsksToBeFriends : Push.Doorbell.IsFriend));
        // Read again, since the changes above alter the flags.
        return Relation(me, user, out _);
    }
}
