/*
 * Runs the feed: publishing and listing posts, counting new ones, the latest word from a friend,
 * and likes. List picks the rows in one query and Read turns each into a Post, by column position.
 * The table post_seen holds when the user last opened the general feed; List moves that mark, and
 * CountNew and Latest measure from it. A post must also be visible to the reader, by seen_post in
 * the queries and by Doors for likes.
 */
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people tell everybody: the phone's feed. Avatars act most of it out.</summary>
sealed class PostArea : IServerArea
{
    const int MostAtOnce = 30;
    const string PartyColour = "#F2776B";

    /// <summary>What strangers told longer ago stands on their own pages only.</summary>
    const long StrangersStay = 3 * Tomorrow, Tomorrow = 86_400_000;

    readonly ServerTools tools;
    readonly Signs signs;
    readonly ShowOffs showOffs;
    readonly Doors doors;
    readonly Invitations invitations;

    public PostArea(ServerTools tools, Signs signs, ShowOffs showOffs, Doors doors, Invitations invitations)
    {
        (this.tools, this.signs, this.showOffs, this.doors, this.invitations) = (tools, signs, showOffs, doors, invitations);
        tools.Store.Run($"create table if not exists post(id integer primary key, user text not null, text text not null, picture text not null, at integer not null)");
        tools.Store.Run($"create index if not exists post_of on post(user, id)");
        // The key allows one like for each user and post, and the likes go when the post does.
        tools.Store.Run($"create table if not exists post_like(post integer not null references post on delete cascade, user text not null, primary key(post, user)) without rowid");
        tools.Store.Run($"create table if not exists post_hidden(post integer not null references post on delete cascade, user text not null, primary key(post, user)) without rowid");
        // One row for each user: the time, in milliseconds, when they last opened the first page
        // of the general feed.
        tools.Store.Run($"create table if not exists post_seen(user text primary key, at integer not null) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/post", Publish);
        routes.Json("phone/posts", List);
        routes.Json("phone/posts/new", CountNew);
        routes.Json("phone/latest", Latest);
        // Without "like" this one likes.
        routes.Json("phone/post/like", r => Like(r, r.Number("id"), r.Number("like", 1) == 1));
        // Here a like needs "status" at 1; any other value takes it back.
        routes.Json("api/proxy/comments/like/publish", r => Like(r, r.Number("kiv_index_id"), r.Number("status") == 1));
        routes.Json("api/proxy/comments/query/comments_likes_num", r => Likes(r.User, Seen(r, r.Number("kiv_index_id"))));
    }

    JToken Publish(ServerRequest request)
    {
        var (text, picture) = (request.TextOr("content_text", ""), request.TextOr("image_url", ""));
        // Text or picture alone is enough.
        if (text == "" && picture == "") throw new ServerError(ServerError.Malformed, "an empty post");
        // The id comes from ShowOffs and is inserted explicitly, so the table doesn't choose its
        // own.
        var id = ShowOffs.NextId(tools.Store);
        tools.Store.Run($"insert into post(id, user, text, picture, at) values({id}, {request.User}, {text}, {picture}, {tools.NowMs})");
        return new JObject { ["id"] = id };
    }

    /// <summary>The posts of whoever the user may know, one person's, or those of one place, the latest first; the last one's "at" and "id" continue further back.</summary>
    JToken List(ServerRequest request)
    {
        var (me, of) = (request.User, request.TextOr("user_id", ""));
        // A room that belongs to no spot gives "", which the query takes as no place asked for.
        var place = Spot.OfRoom(request.TextOr("place", ""))?.Key ?? "";
        // Together they say where to go on. Missing, they lie above every post, which gives the
        // first page.
        var (at, id) = (request.Number("at", long.MaxValue), request.Number("id", long.MaxValue));
        // Only the first page of the general feed counts as looking. One person's page, a place or
        // older posts leave the mark, so new posts are still announced.
        if (of == "" && place == "" && at == long.MaxValue)
        {
            invitations.To(Quarter.Home);
            tools.Store.Run($"insert into post_seen values({me}, {tools.NowMs}) on conflict do update set at = excluded.at");
        }
        // "theirs" is the writer's friend row for the reader, "mine" the reader's for the writer.
        // Strangers' posts leave the general feed after three days (259,200,000 ms) but stay on
        // their page and at their place. Others' posts dated a day or more ahead are held back.
        // Comparing "at" and "id" as a pair splits equal times: after (1000, 9) comes (1000, 7),
        // neither skipped nor repeated.
        return new JArray(tools.Store.Rows($"""
                select p.id, p.user, case when mine.notename <> '' then mine.notename else u.nickname end, u.avatar, p.text, p.at, p.picture, p.acted, p.privacy,
                    (select count(*) from post_like l where l.post = p.id), exists(select 1 from post_like l where l.post = p.id and l.user = {me}),
                    (select count(*) from echo e where e.post = p.id), u.bot, exists(select 1 from invitation i where i.post = p.id)
                from post p join user u on u.id = p.user
                    left join friend mine on mine.user = {me} and mine.friend = p.user left join friend theirs on theirs.user = p.user and theirs.friend = {me}
                where (p.user = {of} or {of} = '' and ({place} <> '' or u.bot < {People.Neighbours.Bot} or theirs.user is not null)) and (p.at, p.id) < ({at}, {id})
                    and exists(select 1 from seen_post s where s.post = p.id and s.viewer = {me})
                    and ({place} = '' or p.acted <> '' and json_extract(p.acted, '$.show.custom_location_osm_id') = {place} and json_extract(p.acted, '$.show.is_show_location'))
                    and (p.user = {me} or theirs.user is not null or {of} <> '' or {place} <> '' or p.at > {tools.NowMs - StrangersStay})
                    and (p.user = {me} or p.at < {tools.NowMs + Tomorrow})
                order by p.at desc, p.id desc limit {MostAtOnce}
                """)
            .Select(row => Read(row).Write()));
    }

    Post Read(Row row)
    {
        var acted = Json.Object(row.Text(7));
        var show = Json.Object(acted["show"]);
        var activity = Activity.Of(acted.Get("activity", ""));
        // Works on "show" itself, as no result is taken, and so stands before Named reads the
        // place from it.
        Spot.Name(show, tools.Texts);
        // A post without "acted" is a plain one, of text and picture; the lines below choose
        // between the two kinds.
        var (isActed, isInvitation) = (acted.Count > 0, row.Number(13) == 1);
        // A newer voice takes the place of the first one when there is one.
        var voice = show.Get("voice_uri_new", "") is { Length: > 0 } changed ? changed : show.Get("voice_uri", "");
        // Acted posts of bots that have words but no recording get a babbled voice.
        if (voice == "" && isActed && row.Number(12) > 0 && row.Text(4) != "") voice = showOffs.Babbled(row.Text(4), show);
        // The picture column has two uses: in an acted post it replaces the writer's avatar, in a
        // plain one it is the picture itself. An acted post takes its picture from "voice_icon".
        return new(row.Number(0), row.Text(1), row.Text(2), tools.Files.Absolute(isActed && row.Text(6) != "" ? row.Text(6) : row.Text(3)), row.Text(4), row.Number(5))
        {
            // For an invitation the name, colour and sign of the party stand in place of the
            // activity's own.
            Film = tools.Files.Absolute(show.Get("state_image", "")),
            Picture = tools.Files.Absolute(isActed ? show.Get("voice_icon", "") : row.Text(6)),
            Voice = tools.Files.Absolute(voice),
            Colour = show.Get("voice_emotion_color", ""),
            Place = !show.Get("is_show_location", false) ? "" : Named(show),
            IsInvitation = isInvitation,
            Activity = isInvitation ? tools.Texts.Of("invitation_chip") : activity?.Name(tools.Texts) ?? "",
            ActivityColour = isInvitation ? PartyColour : activity?.Colour ?? "",
            ActivityPicture = isInvitation ? signs.Of("smile", PartyColour) : activity == null ? "" : signs.Of(activity.Sign, activity.Colour),
            Translation = showOffs.Translation(row.Text(4), show),
            IsForFriends = row.Number(8) != 0,
            Likes = row.Number(9),
            IsLiked = row.Number(10) == 1,
            Echoes = row.Number(11),
        };
    }

    /// <summary>What the writer calls the place, else how it is known.</summary>
    internal static string Named(JObject show) =>
        new[] { "custom_location_name", "custom_location_alias_name", "custom_location_osm_name" }.Select(key => show.Get(key, "")).FirstOrDefault(name => name != "") ?? "";

    /// <summary>How many posts of friends came since the user last looked, with the faces of who wrote them, the latest first.</summary>
    JToken CountNew(ServerRequest request)
    {
        // Grouped by writer, so each gives one row with a count and a face. Someone who never
        // opened the feed is measured from 0, and all visible posts of friends count.
        var writers = tools.Store.Rows($"""
            select count(*), u.avatar from post p join friend f on f.user = {request.User} and f.friend = p.user left join user u on u.id = p.user
            where exists(select 1 from seen_post s where s.post = p.id and s.viewer = {request.User}) and p.at > coalesce((select at from post_seen where user = {request.User}), 0)
            group by p.user order by max(p.at) desc
            """);
        // Four posts by one friend and one by another make a count of 5 with two faces. Friends
        // without an avatar add to the count but take none of the three places.
        return new JObject
        {
            ["count"] = writers.Sum(writer => writer.Number(0)),
            ["faces"] = new JArray(writers.Where(writer => writer.Text(1) is { Length: > 0 }).Take(3).Select(writer => tools.Files.Absolute(writer.Text(1)))),
        };
    }

    /// <summary>What a friend does that concerns the user most: is in their room, or has said something that they haven't seen.</summary>
    JToken Latest(ServerRequest request)
    {
        // Looks in the room whose id is the user's own; of several friends there, the one who came
        // last is named.
        var guest = tools.Store.First($"""
            select case when f.notename <> '' then f.notename else u.nickname end, u.avatar from room_guest g join friend f on f.user = {request.User} and f.friend = g.user join user u on u.id = g.user
            where g.space = {request.User} order by g.since desc limit 1
            """);
        // A guest goes before any post, and the answer then has no "words" or "at".
        if (guest is { } here) return new JObject { ["name"] = here.Text(0), ["face"] = tools.Files.Absolute(here.Text(1)) };
        // Posts without words are passed over, and those dated in the future wait until their time
        // has come.
        var post = tools.Store.First($"""
            select case when f.notename <> '' then f.notename else u.nickname end, u.avatar, p.text, p.at, p.acted from post p join friend f on f.user = {request.User} and f.friend = p.user join user u on u.id = p.user
            where p.text <> '' and exists(select 1 from seen_post s where s.post = p.id and s.viewer = {request.User}) and p.at > coalesce((select at from post_seen where user = {request.User}), 0) and p.at <= {tools.NowMs}
            order by p.at desc limit 1
            """);
        // An empty object means that there is nothing to tell.
        if (post is not { } said) return new JObject();
        var translation = showOffs.Translation(said.Text(2), Json.Object(Json.Object(said.Text(4))["show"]));
        return new JObject { ["name"] = said.Text(0), ["face"] = tools.Files.Absolute(said.Text(1)), ["words"] = translation != "" ? translation : said.Text(2), ["at"] = said.Number(3) };
    }

    JToken Like(ServerRequest request, long id, bool isLiked)
    {
        // Seen throws for a post that the user may not see, before a like is written or the writer
        // hears of it.
        var writer = tools.Store.First($"select user from post where id = {Seen(request, id)}")!.Value.Text(0);
        // Liking twice changes nothing, and the time of the first like stays.
        if (isLiked) tools.Store.Run($"insert into post_like(post, user, at) values({id}, {request.User}, {tools.NowMs}) on conflict do nothing");
        else tools.Store.Run($"delete from post_like where post = {id} and user = {request.User}");
        // The writer is told of a like and of one taken back, but not of their own.
        if (writer != request.User) tools.Push(writer, new Push.Feed(request.User, id));
        return Likes(request.User, id);
    }

    /// <summary>Nobody learns anything of a post that isn't for their eyes.</summary>
    long Seen(ServerRequest request, long id) => doors.Shows(id, request.User) ? id : throw new ServerError(ServerError.NotFound, "no such post");

    JObject Likes(string viewer, long id)
    {
        // An aggregate without grouping gives one row even with no likes. The sum counts the
        // viewer's own like, 0 or 1; over no rows it is null, hence the coalesce.
        var likes = tools.Store.First($"""
            select count(*), coalesce(sum(user = {viewer}), 0), (select count(*) from echo where post = {id}) from post_like where post = {id}
            """)!.Value;
        return new() { ["likes"] = likes.Number(0), ["likes_num"] = likes.Number(0), ["like_flag"] = likes.Number(1) == 1, ["comments_num"] = likes.Number(2) };
    }
}
