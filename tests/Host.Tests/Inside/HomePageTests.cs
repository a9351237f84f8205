/*
 * Checks which of Ann's posts a reader gets, and in which order, over the several paths that list
 * them. Tell publishes as Ann and returns the new id, and Ids and Page fetch the ids that a given
 * reader sees, so most tests publish, change something and compare lists. Bob starts as a friend
 * and Dan as a stranger, which is what the privacy tests rest on. Some tests restart the server in
 * between, to show that a change was kept and not only remembered.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>A person's posts in the lists that their page shows, and who may see them.</summary>
public sealed class HomePageTests : IDisposable
{
    const string Posts = "api/proxy/moments/showoff/", Lists = "api/proxy/content-core-server/showoff/";

    readonly TestRooms server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Privacy 0 is for everybody and 1 for friends. Publishing answers with a list, of which
    /// Single expects just the new post.
    /// </summary>
    string Tell(string text, int privacy = 0) => (string)server.Post(Ann, Posts + "publish", new
    {
        privacy_status = privacy, show_data = new { final_text = text }, dress_data = new { dress = new { normal = new { item = new[] { "top_star" } } } },
    })["show_off_list"].Single()["show_off_id"];

    string[] Ids(string reader, string path, object parameters) => [.. server.Post(reader, path, parameters)["show_off_list"].Select(p => (string)p["show_off_id"])];

    /// <summary>
    /// Always Ann's page, in the order the server gives it, which is newest first.
    /// </summary>
    string[] Page(string reader) => Ids(reader, Posts + "recent", new { content_userid = Ann });

    [Fact]
    public void All_of_many_posts_are_met_once_in_both_directions()
    {
        Assert.Empty(Page(Bob));
        // ToList is needed: the query publishes while it is read, so going through it a second
        // time would publish another 130 posts. Reverse brings the newest to the front, as the
        // lists have it.
        var told = Enumerable.Range(0, 130).Select(i => Tell("post " + i)).Reverse().ToList();
        var first = server.Post(Bob, Posts + "recent", new { content_userid = Ann });
        Assert.Equal(told.Take(20), first["show_off_list"].Select(p => (string)p["show_off_id"]));
        // The total counts all 130 although the page carries 20.
        Assert.True((int)first["show_off_num"] == 130 && (int)first["foot_num"] == 20);

        // With is_first the post asked for is part of the answer. Without it, as in the loop, the
        // answer begins after that post, so none is met twice.
        var met = new List<string>(Ids(Bob, Lists + "detail_list", new { show_off_id = told[0], is_first = true, operate_type = 0 }));
        while (Ids(Bob, Lists + "detail_list", new { show_off_id = met[^1], operate_type = 0 }) is { Length: > 0 } more) met.AddRange(more);
        Assert.Equal(told, met);
        // The other direction starts at the oldest post and asks for newer ones with operate_type
        // 1. Each page goes in front, so the list stays newest first and can be compared as it is.
        var back = new List<string> { told[^1] };
        while (Ids(Bob, Lists + "detail_list", new { show_off_id = back[0], operate_type = 1 }) is { Length: > 0 } more) back.InsertRange(0, more);
        Assert.Equal(told, back);
    }

    [Fact]
    public void Deleted_posts_are_gone_everywhere_after_a_restart_too()
    {
        var (gone, stays) = (Tell("one"), Tell("two"));
        server.Post(Ann, Posts + "del", new { show_off_id = gone });
        // The deletion has to outlast the running server, so every list below is asked after the
        // restart.
        server.Restart();
        foreach (var (path, parameters) in new (string, object)[]
        {
            (Posts + "recent", new { content_userid = Ann }), (Lists + "recent_list", new { target_userid = Ann }),
            (Lists + "detail_list", new { show_off_id = stays, is_first = true, operate_type = 0 }),
            ("api/proxy/moments-service/moments/showoff/batch_detail", new { show_off_list = new[] { gone, stays }.Select(id => new { show_off_id = id, user_id = Ann }) }),
        })
            Assert.Equal([stays], Ids(Bob, path, parameters));
        // A list leaves a deleted post out, but opening it directly is refused.
        Assert.Throws<ServerError>(() => server.Post(Bob, Lists + "detail_list", new { show_off_id = gone, is_first = true }));
    }

    [Theory]
    [InlineData("", "content_id")]
    [InlineData("ShowOff_Report", "contentId")]
    [InlineData("Report_ShowoffPlace", "showOffId")]
    public void Whoever_reports_a_post_sees_it_no_more(string process, string key)
    {
        var (bad, good) = (Tell("bad"), Tell("good"));
        // Reports come in two shapes: the id as a number directly in the request, or a process key
        // with the content as JSON text inside a string, where the id is a string too. All must
        // hide the same post.
        var request = process == "" ? new JObject { [key] = long.Parse(bad) } : new JObject { ["processKey"] = process, ["reportedContent"] = new JObject { [key] = bad }.ToString() };
        server.Post(Bob, "phone/report", new { request, reason = "rude" });
        server.Restart();
        Assert.Equal([good], Page(Bob));
        Assert.Equal([good], Ids(Bob, Lists + "detail_list", new { show_off_id = good, is_first = true, operate_type = 0 }));
        // The report hides the post for Bob alone; Cat still sees both.
        Assert.Equal([good, bad], Page(Cat));
        Assert.Equal([long.Parse(good)], Feed(Bob));
        Assert.Equal([long.Parse(good), long.Parse(bad)], Feed(Cat));

        // This path gives ids as numbers where the others give strings, hence the parsing in the
        // comparisons.
        long[] Feed(string reader) => [.. server.Post(reader, "phone/posts", new { user_id = Ann }).Select(post => (long)post["id"])];
    }

    [Fact]
    public void Strangers_see_what_is_for_everybody_and_nothing_of_private_accounts()
    {
        var (open, close) = (Tell("for all"), Tell("for friends", 1));
        Assert.Equal([close, open], Page(Bob));
        Assert.Equal([open], Page(Dan));
        // A private account closes even the post that was for everybody to Dan, while Bob as a
        // friend keeps seeing both.
        server.Post(Ann, "user/user/info/updateuserinfo", new { is_private = 1 });
        Assert.Equal([close, open], Page(Bob));
        Assert.Empty(Page(Dan));
        Assert.Equal(1, (int)server.Post(Dan, Posts + "recent", new { content_userid = Ann })["is_private"]);
        // Knowing the id does not help either: the post is left out of the answer without an
        // error.
        Assert.Empty(Ids(Dan, "api/proxy/moments-service/moments/showoff/batch_detail", new { show_off_list = new[] { new { show_off_id = open, user_id = Ann } } }));

        server.Post(Ann, "phone/friends/block", new { user_id = Bob, block = 1 });
        // Whoever is blocked gets an ordinary answer with a flag and no posts, so the page can say
        // why it is empty.
        var blocked = server.Post(Bob, Posts + "recent", new { content_userid = Ann });
        Assert.True((int)blocked["has_block"] == 1 && !blocked["show_off_list"].Any());
    }

    [Fact]
    public void Who_follows_each_other_is_friends()
    {
        Assert.Equal((1, 0), Relation(server.Post(Dan, "phone/follow", new { user_id = Ann })));
        // The same bond seen from the other side: Ann does not follow Dan, but he follows her, so
        // the pair is turned round.
        Assert.Equal((0, 1), Relation(server.Post(Ann, "phone/profile", new { user_id = Dan })));
        Assert.Equal((1, 1), Relation(server.Post(Ann, "phone/follow", new { user_id = Dan })));
        // No request for friendship was sent; the second follow alone put Dan among Ann's friends.
        Assert.Contains(server.Post(Ann, "phone/friends", new { }), friend => (string)friend["friends_userid"] == Dan);

        // First whether the one who asks follows the other, then whether they are followed back.
        static (int, int) Relation(JToken answer) => ((int)answer["is_follow"], (int)answer["is_followed"]);
    }

    [Fact]
    public void Featured_posts_come_first_until_there_is_no_more_room_and_each_reader_has_read_their_own()
    {
        // Oldest first here, unlike the lists, so told[0] is the first post and told[7] the last.
        var told = Enumerable.Range(0, 8).Select(i => Tell("post " + i)).ToList();
        foreach (var id in told.Take(6)) server.Post(Ann, Lists + "feature", new { show_off_id = id, operate_type = 0 });
        // Six are featured already and there is no room for a seventh. It is refused and pushes
        // none of the others out.
        Assert.Equal(20011, Assert.Throws<ServerError>(() => server.Post(Ann, Lists + "feature", new { show_off_id = told[6], operate_type = 0 })).Code);
        Assert.Throws<ServerError>(() => server.Post(Bob, Lists + "feature", new { show_off_id = told[0], operate_type = 1 }));
        // Taking one out leaves told[1] to told[5], which the list gives with the latest in front.
        server.Post(Ann, Lists + "feature", new { show_off_id = told[0], operate_type = 1 });
        Assert.Equal(told.Skip(1).Take(5).Reverse(), Ids(Bob, Lists + "feature_list", new { target_userid = Ann }));

        // Only Bob has read the post. The same list then shows one read post to him and none to
        // Ann.
        server.Post(Bob, Lists + "recent/read", new { target_userid = Ann, show_off_id = told[7] });
        bool[] Read(string reader) => [.. server.Post(reader, Lists + "recent_list", new { target_userid = Ann })["show_off_list"].Select(p => (bool)p["is_read"])];
        Assert.Equal((1, 0), (Read(Bob).Count(read => read), Read(Ann).Count(read => read)));
    }

    [Fact]
    public void A_place_leads_to_what_its_writer_told_there()
    {
        // The place can be given by an id, by a name or by both, and the result is the id of the
        // new post.
        string There(string place, int privacy = 0, string name = "") => (string)server.Post(Ann, Posts + "publish", new
        {
            privacy_status = privacy, show_data = new { final_text = "here", is_show_location = true, custom_location_osm_id = place, custom_location_name = name },
        })["show_off_list"].Single()["show_off_id"];

        // Three posts are at the pier, the middle one for friends only. The one from the cafe must
        // not turn up below, so its id is not kept.
        var (first, _, hidden, last) = (There("pier"), There("cafe"), There("pier", 1), There("pier"));
        // The search starts from a post and leads to the others at its place, newest first. Dan
        // does not learn of the hidden one, which Bob as a friend gets.
        Assert.Equal([last, first], Found(Dan, first));
        Assert.Equal([last, hidden, first], Found(Bob, first));
        // These two differ only in the name, so the name has to tell the places apart; otherwise
        // both would be found together.
        var (sofa, _) = (There("", name: "my sofa"), There("", name: "Grandma's garden"));
        Assert.Equal([sofa], Found(Bob, sofa));

        string[] Found(string reader, string post) => [.. server.Post(reader, "phone/post/place", new { id = post })["show_off_ids"].Select(id => (string)id)];
    }

    [Fact]
    public void Likes_and_answers_of_others_are_told_once_as_new()
    {
        var post = Tell("hello");
        // Ann likes her own post too, which is not news to her. Bob's like and Dan's answer make
        // the 2 below.
        foreach (var user in new[] { Ann, Bob }) server.Post(user, "phone/post/like", new { id = post });
        server.Post(Dan, "api/proxy/content-core-server/echo/publish", new
        {
            echo_type = 3, show_off_id = post, content_user_id = Ann, show_data = new { final_text = "well said" }, action_data = new { }, uniq_key = "1",
        });
        // Asking for the number does not mark anything as seen; fetching the notices does, and so
        // the order of the next calls matters.
        int New() => (int)server.Post(Ann, "phone/notices/new", new { })["count"];
        Assert.Equal(2, New());
        var told = server.Post(Ann, "phone/notices", new { });
        // Sorted, so that the test does not depend on the order of the notices. Bob's entry comes
        // first because his id sorts before Dan's.
        Assert.Equal([(Bob, true, ""), (Dan, false, "well said")], told.Select(one => ((string)one["user"], (bool)one["like"], (string)one["said"])).Order());
        Assert.Equal(0, New());
    }

    [Fact]
    public void Friends_can_only_stop_following_by_not_being_friends()
    {
        const string unfollow = "api/proxy/relation/relation/follow/cancel";
        // Bob and Ann are friends, and friendship holds the following in place, so cancelling it
        // alone is refused.
        Assert.Throws<ServerError>(() => server.Post(Bob, unfollow, new { to_userid = Ann }));
        server.Post(Dan, "phone/follow", new { user_id = Ann });
        var post = Tell("hello");
        int Offered(string reader) => (int)server.Post(reader, "api/proxy/moments/buzzkiv/detail", new { kiv_index_id = post })["relation_status"];
        // Bob gets 0 although he is a friend, and Dan gets 1 because he only follows. After he
        // cancels, Dan gets 0 as well.
        Assert.Equal((0, 1), (Offered(Bob), Offered(Dan)));
        server.Post(Dan, unfollow, new { to_userid = Ann });
        Assert.Equal(0, Offered(Dan));
    }
}
