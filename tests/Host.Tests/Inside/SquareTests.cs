/*
 * Asks the map request who is around a place and checks the people, posts and neighbouring places
 * in the answer. Reply sends the request with a usual position, Look takes the result out of it,
 * and People joins its two lists, those with a post to show and those without. Several tests first
 * change something through another request, such as entering a room or publishing a post, and then
 * look again to see the effect. xUnit makes a new instance for each test, so none sees another's
 * phone.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Services;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>Who is around a place, asked through the pipe as the 3D part does.</summary>
public sealed class SquareTests : IDisposable
{
    const string Path = "api/proxy/data/map_data_new";

    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    JToken Reply(object more = null, int page = 1)
    {
        var asked = new JObject { ["current_lon"] = 103.832, ["current_lat"] = 1.2853, ["country_code"] = "SG", ["is_permissions"] = true, ["direction"] = 0, ["page_num"] = page };
        // Merge overwrites the usual values with those in more, so a test names only what differs.
        // Null becomes an empty object and changes nothing.
        asked.Merge(JObject.FromObject(more ?? new()));
        return phone.Request(Path, asked, "POST");
    }

    JToken Look(object more = null, int page = 1) => Reply(more, page)["result"];

    static List<JToken> People(JToken look) => [.. look["showoff_list"].Concat(look["user_infos"])];

    static IEnumerable<string> Ids(JToken look) => People(look).Select(one => (string)one["userid"]);

    [Fact]
    public void Pages_bring_everybody_once_with_the_user_in_the_middle()
    {
        var first = Look();
        Assert.Equal(Account.DemoUser, (string)People(first).Single(one => (int)one["index"] == 0)["userid"]);
        Assert.InRange(People(first).Count, 25, 31);
        // The index counts through both lists together, from 0 for the user up without a gap or a
        // double.
        Assert.Equal(Enumerable.Range(0, People(first).Count), People(first).Select(one => (int)one["index"]).Order());
        Assert.All(People(first), one => Assert.NotEmpty((string)one["dress_data"]));
        Assert.All(first["showoff_list"], post => Assert.Contains(".wav", (string)Json.Object(post["show_data"])["voice_uri_new"]));
        var seen = Ids(first).ToList();
        // The body replaces look before the condition reads last_page again, so the page that
        // calls itself the last is still added. If the first page is the last, nothing more is
        // asked.
        for (var (look, page) = (first, 2); !(bool)look["last_page"]; page++) seen.AddRange(Ids(look = Look(page: page)));
        // One page holds at most 31, so more than that shows that later pages brought somebody.
        Assert.True(seen.Count > 31);
        Assert.Equal(seen.Count, seen.Distinct().Count());
        // The number in the hint leaves out the user, who is among those seen.
        Assert.Equal((int)first["hint_info"]["num"], seen.Count - 1);
    }

    [Fact]
    public void A_guest_in_ones_room_isnt_out_on_the_square_too()
    {
        var friend = (string)Look()["recommend_info"]["userid"];
        string Somebody() => (string)phone.Ask("phone/town").First(place => (string)place["id"] == "home")["somebody"];
        var name = Somebody();
        // This request is made in the friend's name, who thereby enters the user's room.
        // Afterwards neither the square nor the phone's list of places may still name the friend
        // as being outside.
        phone.Core.Server.Request(friend, "POST", "api/proxy/userspace/mile/enter_out", new() { ["event_type"] = "enter", ["space_id"] = Account.DemoUser }).GetAwaiter().GetResult();
        Assert.NotEqual(friend, (string)Look()["recommend_info"]["userid"]);
        Assert.NotEqual(name, Somebody());
    }

    [Fact]
    public void Who_comes_back_later_meets_others_first()
    {
        var before = Ids(Look()).Skip(1).ToHashSet();
        // A second look right away may repeat at most 15 of the people from the first.
        Assert.InRange(Ids(Look()).Skip(1).Count(before.Contains), 0, 15);
        phone.Clock.Advance(6 * 3600);
        // Both sides are sorted, so the same people in another order would fail. After six hours
        // somebody else has to be there.
        Assert.NotEqual(before.Order(), Ids(Look()).Skip(1).Order());
    }

    [Fact]
    public void Every_side_leads_to_another_place_until_the_town_ends()
    {
        var home = Look()["place_info"];
        Assert.True((bool)home["present_place"]);
        // Direction 4 leads from home to the harbour and direction 3 leads back. The user stays at
        // home meanwhile, which is why the harbour is not the present place and does not list the
        // user.
        var harbour = Look(new { place_id = home["place_id"], direction = 4 });
        Assert.Equal(("harbour", false), ((string)harbour["place_info"]["place_id"], (bool)harbour["place_info"]["present_place"]));
        Assert.InRange(People(harbour).Count, 8, 31);
        Assert.DoesNotContain(Account.DemoUser, Ids(harbour));
        Assert.Equal("home", (string)Look(new { place_id = "harbour", direction = 3 })["place_info"]["place_id"]);
        // Reply is used here because a refusal stands in code and msg, beside the result that Look
        // would take.
        var end = Reply(new { place_id = "hill", direction = 1 });
        Assert.Equal((20021, "map_square_toast_no_other_place"), ((int)end["code"], (string)end["msg"]));
    }

    [Fact]
    public void A_filter_shows_only_who_joins_in_and_a_phone_without_a_place_is_at_home()
    {
        // With a filter the list of people without a post has to be empty, since only a post can
        // carry the activity that is asked for.
        var pets = Look(new { screen_type = 1, screen_value = "pets" });
        Assert.Empty(pets["user_infos"]);
        Assert.All(pets["showoff_list"], post => Assert.Equal("pets", (string)Json.Object(post["show_data"])["activity_info"]["activity_id"]));
        // With no permission and a position of 0, 0 the answer falls back to home and says so in
        // is_ip.
        var lost = Look(new { current_lon = 0, current_lat = 0, is_permissions = false })["place_info"];
        Assert.Equal(("home", true), ((string)lost["place_id"], (bool)lost["is_ip"]));
    }

    [Fact]
    public void Neighbours_have_something_else_to_say_after_two_days()
    {
        // last holds what each neighbour said in the round before, and compared counts those met
        // in two rounds running. A look shows only some people, so without the count the test
        // could pass without comparing anything.
        var (last, compared) = (new Dictionary<string, string>(), 0);
        for (var round = 0; round < 4; round++)
        {
            var said = Look()["showoff_list"].Where(post => Host.People.Neighbours.All.Any(one => one.Who.Id == (string)post["userid"]))
                .ToDictionary(post => (string)post["userid"], post => (string)Json.Object(post["show_data"])["final_text"]);
            foreach (var (who, text) in said)
                if (last.TryGetValue(who, out var before))
                {
                    Assert.NotEqual(before, text);
                    compared++;
                }
            last = said;
            // The clock moves by two days, 172800 seconds, while the phone is off, so the next
            // round meets a fresh start.
            phone.Restart(() => phone.Clock.Advance(2 * 86400));
        }
        Assert.True(compared > 0);
    }

    [Fact]
    public async Task What_neighbours_say_can_be_heard()
    {
        var voice = (string)Json.Object(Look()["showoff_list"].Last()["show_data"])["voice_uri_new"];
        using var web = new HttpClient();
        // A WAV file begins with these four letters. Loading it with a plain HttpClient shows that
        // the address in the post works outside the phone's own requests too.
        Assert.Equal("RIFF"u8.ToArray(), (await web.GetByteArrayAsync(voice))[..4]);
    }

    [Fact]
    public void Who_says_hello_to_a_neighbour_gets_an_answer()
    {
        const string Neighbour = "20001004";
        phone.Ask("phone/chat/send", new() { ["targetId"] = Neighbour, ["objectName"] = MessageKind.Text, ["content"] = """{"content": "hello!"}""" });
        phone.Run(12);
        // Until the answer comes, the last words in this chat are the user's own, so the sender
        // tells whether the neighbour wrote back within the twelve seconds.
        Assert.Equal(Neighbour, phone.Ask("phone/chats").Select(chat => ChatMessage.Read((JObject)chat)).First().Sender);
    }

    [Fact]
    public void Posts_tell_more_when_asked_for()
    {
        var post = Look()["showoff_list"].Last(one => (bool)one["is_vip"]);
        var details = phone.Request("api/proxy/moments-service/moments/showoff/batch_detail",
            new() { ["show_off_list"] = new JArray(new JObject { ["show_off_id"] = post["show_off_id"] }, new JObject { ["show_off_id"] = "999999" }) }, "POST")["result"]["show_off_list"];
        // Single shows that the unknown id is left out of the list and does not make the whole
        // request fail.
        Assert.Equal(((string)post["userid"], true), ((string)details.Single()["user_id"], (bool)details.Single()["is_vip"]));
    }

    /// <summary>
    /// From English one telling word is expected, or a few words together as in "in it's". Text
    /// without spaces is cut after six characters and gets an ellipsis, so the Japanese line of
    /// eleven is shortened, while the Chinese one of five stays whole.
    /// </summary>
    [Theory]
    [InlineData("my bicycle is blue", "bicycle")]
    [InlineData("One's own bed is the best of them all", "best")]
    [InlineData("It's so hot", "hot")]
    [InlineData("in it's where I'd be", "in it's")]
    [InlineData("ねこに手紙を書きました", "ねこに手紙を…")]
    [InlineData("去公园散步", "去公园散步")]
    public void A_word_over_a_head_leaves_room_for_others(string said, string shown)
    {
        var made = phone.Request("api/proxy/moments/showoff/publish", JObject.FromObject(new { show_data = new { final_text = said }, action_data = new { } }), "POST")["result"]["show_off_list"][0];
        // Publishing answers with the id of the new post, and the next look has to show exactly
        // one post with it.
        var post = Look()["showoff_list"].Single(one => (string)one["show_off_id"] == (string)made["show_off_id"]);
        Assert.Equal(shown, (string)Json.Object(post["show_data"])["voice_text_keywords_one"]);
    }

    [Fact]
    public void A_post_stands_alone_until_somebody_answers()
    {
        JToken Answers(JToken post) => phone.Request("api/proxy/content-core-server/echo/square", new() { ["show_off_id"] = post["show_off_id"] }, "POST")["result"];
        var post = phone.Request("api/proxy/moments/showoff/publish", JObject.FromObject(new { show_data = new { final_text = "anybody there?" }, action_data = new { } }), "POST")["result"]["show_off_list"][0];
        // The total counts only answers, but the list holds the post itself as well, so 0 goes
        // together with one entry.
        Assert.Equal(0, (int)Answers(post)["echo_total"]);
        Assert.Equal((string)post["show_off_id"], (string)Answers(post)["echo_list"].Single()["show_off_id"]);
        var me = phone.Request("api/proxy/content-core-server/state/info")["result"];
        // No state is reported until phone/status sets one. Its asset_id then comes back as
        // resident_id.
        Assert.Equal((Account.DemoUser, false), ((string)me["userid"], (bool)me["have_state"]));
        phone.Ask("phone/status", new() { ["asset_id"] = "post_sway" });
        Assert.Equal("post_sway", (string)phone.Request("api/proxy/content-core-server/state/info")["result"]["resident_id"]);
    }
}
