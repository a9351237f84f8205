/*
 * Follows two friends through asking, answering and parting, and then the status one of them
 * shows. All goes through server.Post, with Do as the short way to the couple's own paths. Every
 * step depends on the one before it: a question must be open before it can be answered, and a bond
 * must exist before it can be ended. Days pass by moving the server's clock.
 */
using System;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>Two friends who belong together, and how one of them is.</summary>
public sealed class CoupleTests : IDisposable
{
    const string Info = "api/proxy/content-core-server/state/info";

    readonly TestRooms server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The rest of the path is given in what. Left empty, it asks how things stand and changes
    /// nothing the tests rely on.
    /// </summary>
    JToken Do(string user, string what, string other = "", int agree = 0) => server.Post(user, "phone/couple" + what, new { user_id = other, agree });

    [Fact]
    public void Friends_belong_together_from_the_answer_until_one_ends_it()
    {
        Assert.ThrowsAny<Exception>(() => Do(Ann, "/ask", Dan));
        Do(Ann, "/ask", Bob);
        // Asking alone makes no couple; Bob has to agree first.
        Assert.Equal("", (string)Do(Ann, "")["partner"]);
        // Cat was not asked, so she can't answer in Bob's place.
        Assert.ThrowsAny<Exception>(() => Do(Cat, "/answer", Ann, 1));
        Do(Bob, "/answer", Ann, 1);
        Assert.Equal((Ann, Bob), ((string)Do(Bob, "")["partner"], (string)Do(Ann, "")["partner"]));
        // Both are taken now.
        Assert.ThrowsAny<Exception>(() => Do(Ann, "/ask", Cat));
        // The day of the answer counts as the first, so two days later it is day 3.
        server.Clock.Advance(TimeSpan.FromDays(2).TotalSeconds);
        var mine = server.Post(Ann, Info, new { });
        var bond = mine["couple_info"]["couple"];
        Assert.Equal((true, Bob, 3, 1), ((bool)mine["have_couple"], (string)mine["couple_info"]["couple_user"]["userid"], (int)bond["couple_days"], (int)bond["couple_rank"]));
        Do(Bob, "/end");
        Assert.False((bool)server.Post(Ann, Info, new { })["have_couple"]);
        // Bob has ended it for both, which leaves Ann nothing to end.
        Assert.ThrowsAny<Exception>(() => Do(Ann, "/end"));
    }

    [Fact]
    public void Blocking_the_partner_ends_it()
    {
        Do(Ann, "/ask", Bob);
        Do(Bob, "/answer", Ann, 1);
        // Blocking somebody else first shows that it is the partner's block that ends the bond,
        // not any block.
        server.Post(Ann, "phone/friends/block", new { user_id = Cat, block = 1 });
        Assert.Equal(Bob, (string)Do(Ann, "")["partner"]);
        server.Post(Ann, "phone/friends/block", new { user_id = Bob, block = 1 });
        Assert.Equal(("", ""), ((string)Do(Ann, "")["partner"], (string)Do(Bob, "")["partner"]));
    }

    [Fact]
    public void A_status_lasts_for_a_day_and_follows_new_clothes()
    {
        const string operate = "api/proxy/content-core-server/state/operate";
        var post = server.Post(Ann, "api/proxy/moments/showoff/publish", new
        {
            show_data = new { final_text = "hi", state_image = "files/one.webp" }, action_data = new { resident_id = "home_tea" }, dress_data = new { dress = new { normal = new { item = new[] { "top_star" } } } },
        })["show_off_list"]![0]!["show_off_id"];
        // Type 1 reads the status. It takes its name from the resident_id of the post and points
        // back to that post.
        Assert.Equal(("home_tea", (string)post), ((string)server.Post(Ann, operate, new { type = 1 })["state_id"], (string)server.Post(Ann, operate, new { type = 1 })["show_off_id"]));
        // Type 2 gives the post new pictures. Bob must then see the state image as its film, not
        // the other picture.
        server.Post(Ann, operate, new { type = 2, show_off_id = post, state_image = "files/two.webp", show_off_image = "files/two.png" });
        Assert.EndsWith("two.webp", (string)server.Post(Bob, "phone/posts", new { user_id = Ann })[0]!["film"]);
        // One hour more than a day, so the status has run out.
        server.Clock.Advance(TimeSpan.FromHours(25).TotalSeconds);
        Assert.Equal("", (string)server.Post(Ann, operate, new { type = 1 })["state_id"]);
    }
}
