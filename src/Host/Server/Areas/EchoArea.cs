/*
 * Shows the answers to a post, a large page around the post itself or a small one beside it, and
 * finds people whose last post has the same mood. Square and Beside both take their list from
 * EchoCards and page through it by the id of the last answer shown. Square also moves the viewer's
 * mark of what was seen, so it must work out what is new before it does that. Match and MatchOne
 * share Alike: the one notifies those people and waits a little for answers, the other describes a
 * single person. Each of these four first asks showOffs whether the post is for this viewer.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server.Posts;
using Host.Server.Voices;
using Host.Server.Wildlife;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Who answered a post, as they stand around it, and who feels the same as somebody new.</summary>
sealed class EchoArea(ServerTools tools, Kinds kinds, Finds finds, ShowOffs showOffs, Echoes echoes) : IServerArea
{
    const string Echo = "api/proxy/content-core-server/echo/", Deleted = "api/proxy//content-core-server/echo/del";
    /// <summary>
    /// AtOnce and AtOnceBesideOne are page sizes for Square and Beside. Patience is the number of
    /// waits in Match, and MostAlike is both how many people are notified and how many answers end
    /// the waiting.
    /// </summary>
    const int AtOnce = 12, AtOnceBesideOne = 6, Faces = 3, Patience = 4, MostAlike = 3;

    readonly EchoCards cards = new(tools, showOffs, echoes);
    readonly EchoVisitors visitors = new(tools, kinds, finds, echoes);

    public void Map(Routes routes)
    {
        // Done once here, when the routes are set up, and not for each request.
        visitors.FollowPosts();
        routes.Json(Echo + "square", Square);
        routes.Json(Echo + "list", Beside);
        routes.Json(Echo + "get_num", r => new JObject
        {
            ["echo_num"] = echoes.Count(r.Number("show_off_id")), ["unread_num"] = echoes.Unread(r.Number("show_off_id"), r.User),
        });
        routes.Json(Echo + "matching", Match);
        routes.Json(Echo + "matching_v2", MatchOne);
        // The echo_id is first read as the kind of id that cards carry. Only if that gives 0 is it
        // taken as a plain number.
        routes.Json(Deleted, r => echoes.Remove(r.TextOr("echo_id", "") is var id && EchoCards.EchoOf(id) is var known and not 0 ? known : r.Number("echo_id"), r.User)
            ? new JObject { ["deleted"] = true }
            : throw new ServerError(ServerError.NotFound, "no such answer"), once: true);
    }

    /// <summary>
    /// A complete answer with nothing in it. Square and Beside return it as it is for a post the
    /// viewer may not see, so the phone gets an empty list and no error.
    /// </summary>
    static JObject Nobody() => new() { ["echo_list"] = new JArray(), ["echo_total"] = 0, ["latest_profile_list"] = new JArray(), ["next_id"] = "" };

    /// <summary>Some people look alike.</summary>
    JArray FacesOf(IEnumerable<Posts.Echo> all) => new(all.Select(echo => cards.FaceOf(echo.From)).Where(face => face != "").Distinct().Take(Faces));

    /// <summary>The post itself stands in the middle of its answers. What somebody sees here isn't new to them any more.</summary>
    JToken Square(ServerRequest request)
    {
        var (answer, id, viewer) = (Nobody(), request.Number("show_off_id"), request.User);
        answer["last_read_time"] = "";
        if (!showOffs.IsFor(viewer, id)) return answer;
        // The phone's own mark wins over the stored one. The first page moves the stored mark, so
        // without sending last_read_time back, new answers would look old on the second page.
        var since = request.Number("last_read_time", echoes.SeenAt(id, viewer));
        // The list is whole, not a page; the echo_id tells cards which answer the phone asked for.
        var all = cards.Of(id, viewer, since, EchoCards.EchoOf(request.TextOr("echo_id", "")));
        // Starts behind the answer that was last shown. An unknown id gives -1, and so 0, the
        // beginning. Of 30 answers the pages hold 12, 12 and 6.
        var from = all.FindIndex(echo => echo.Id == request.Number("next_id")) + 1;
        var shown = all.Skip(from).Take(AtOnce).ToList();
        var host = showOffs.Write(id, viewer);
        // Fills in the writer, whose id is already on the card, before the fields below are set.
        cards.Describe(host, host.Get("userid", ""), viewer);
        (host["echo_show_off_id"], host["unread"], host["label_level"], host["index"]) = (host["show_off_id"], false, 0, 0);
        // The place goes out as text inside the JSON, and an empty place as null.
        host["location_info"] = Json.Text(host["location_info"] is JObject { Count: > 0 } place ? place : null);
        // The oldest of all answers, not of this page, so the mark stays on the same card while
        // paging.
        var first = all.MinBy(echo => echo.At);
        // The host is put in front of each page with index 0, so the answers of each page count
        // from 1.
        answer["echo_list"] = new JArray(shown.Select((echo, i) => cards.Write(echo, viewer, i + 1, EchoCards.IsNew(echo, viewer, since), echo == first)).Prepend(host));
        answer["echo_total"] = echoes.Count(id);
        answer["latest_profile_list"] = FacesOf(all.OrderByDescending(echo => echo.At));
        // Something is left only if this page wasn't empty, so there is a last one to take the id
        // from.
        answer["next_id"] = from + shown.Count < all.Count ? shown[^1].Id.ToString() : "";
        answer["last_read_time"] = since.ToString();
        // Only the first page can bring a visitor.
        if (from == 0 && visitors.Of(id, host.Get("userid", "")) is { } visitor) answer["plimmo_info"] = visitor;
        // Comes last: everything above still had to see the old mark.
        echoes.See(id, viewer);
        echoes.Look(id, viewer);
        return answer;
    }

    /// <summary>A few of them; the one that a chat asks for first.</summary>
    JToken Beside(ServerRequest request)
    {
        var (answer, id, viewer) = (Nobody(), request.Number("show_off_id"), request.User);
        if (!showOffs.IsFor(viewer, id)) return answer;
        var all = cards.Of(id, viewer, 0, request.Number("echo_id"));
        var from = all.FindIndex(echo => echo.Id == request.Number("next_id")) + 1;
        var shown = all.Skip(from).Take(AtOnceBesideOne).ToList();
        answer["echo_list"] = new JArray(shown.Select(echo =>
        {
            // Used only as a source of values; the phone expects other names here, so the fields
            // are copied one by one.
            var card = cards.Write(echo, viewer, 0, false, false);
            return new JObject
            {
                ["user_id"] = card["userid"], ["nick_name"] = card["nick_name"], ["profile"] = card["profile"], ["show_off_id"] = card["show_off_id"],
                ["echo_id"] = echo.Id.ToString(), ["echo_show_off_id"] = card["echo_show_off_id"], ["echo_type"] = Posts.Echo.Words, ["echo_num"] = echo.Times,
                ["create_time"] = card["create_time"], ["action_data"] = card["action_data"], ["show_data"] = card["show_data"], ["dress_data"] = card["dress_data"],
                ["location_info"] = card["location_info"],
            };
        }));
        answer["echo_total"] = echoes.Count(id);
        answer["latest_profile_list"] = FacesOf(all.OrderByDescending(echo => echo.At));
        answer["next_id"] = from + shown.Count < all.Count ? shown[^1].Id.ToString() : "";
        return answer;
    }

    /// <summary>Whoever feels the same hears of the post, and some answer within seconds.</summary>
    async Task<JToken> Match(ServerRequest request)
    {
        var id = request.Number("show_off_id");
        if (!showOffs.IsFor(request.User, id)) throw new ServerError(ServerError.NotFound, "no such post");
        // Each one is pushed before the waiting starts, since their answers are what it waits for.
        foreach (var one in Alike(id, request.User)) tools.Push(one, new Push.Alike(request.User, id));
        // Ends as soon as the post has three answers, and after four waits at the latest. Answers
        // from before count too, so a post that already has three doesn't wait at all.
        for (var waited = 0; waited < Patience && echoes.Count(id) < MostAlike; waited++) await tools.Delay(1);
        // Read after the waiting, so that the new answers are in it.
        var all = cards.Of(id, request.User);
        return new JObject
        {
            ["show_off_id"] = id.ToString(),
            ["echo_total"] = all.Count,
            ["show_num"] = all.Count,
            ["latest_profile_list"] = FacesOf(all),
            ["plimmo_have"] = false,
        };
    }

    /// <summary>One person whose post sounds alike; nobody when none does.</summary>
    JToken MatchOne(ServerRequest request)
    {
        var id = request.Number("show_off_id");
        if (!showOffs.IsFor(request.User, id)) throw new ServerError(ServerError.NotFound, "no such post");
        var answer = new JObject { ["show_off_id"] = id.ToString(), ["echo_id"] = "" };
        if (Alike(id, request.User).FirstOrDefault() is not { } found) return answer;
        // The row must exist: Alike only returns people with at least one post whose acted isn't
        // empty.
        var theirs = tools.Store.First($"select id, text from post where user = {found} and acted <> '' order by at desc limit 1")!.Value;
        // Puts nick_name and profile into the answer, which the next lines copy to the other names
        // this answer needs. It also brings dress_data, which is removed at the end.
        cards.Describe(answer, found, request.User);
        answer["nickname"] = answer["nick_name"];
        // Whatever is neither 1 nor 2 is sent as 3.
        answer["gender"] = tools.Store.First($"select gender from user where id = {found}")!.Value.Number(0) switch { 1 => 1, 2 => 2, _ => 3 };
        answer["aposepart"] = answer["profile"];
        answer["echo_id"] = theirs.Number(0).ToString();
        var (longitude, latitude) = Whereabouts.At(found, Quarter.Home, tools.NowMs);
        // At most five decimals, without trailing zeros.
        answer["location_info"] = new JObject { ["lon"] = longitude.ToString("0.#####"), ["lat"] = latitude.ToString("0.#####") };
        answer["echo_card"] = new JObject { ["content"] = theirs.Text(1), ["showOffId"] = theirs.Number(0).ToString(), ["userId"] = found, ["picUrl"] = answer["profile"] };
        answer.Remove("dress_data");
        return answer;
    }

    /// <summary>Whose last post has the same mood, in another order each time.</summary>
    string[] Alike(long post, string user)
    {
        // The post has to exist, which the callers make sure of through IsFor.
        var colour = Mood.Of(tools.Store.First($"select text from post where id = {post}")!.Value.Text(0)).Colour;
        return
        [
            .. tools.Store.Rows($"""
                select p.user, p.text from post p join user u on u.id = p.user and u.bot > 0 and u.is_private = 0 left join friend f on f.user = p.user and f.friend = {user}
                where p.user <> {user} and p.privacy = 0 and p.acted <> '' and coalesce(f.blocked, 0) = 0 group by p.user having p.at = max(p.at)
                """)
                .Where(row => Mood.Of(row.Text(1)).Colour == colour).Select(row => row.Text(0)).OrderBy(_ => tools.Random.Next()).Take(MostAlike),
        ];
    }
}
