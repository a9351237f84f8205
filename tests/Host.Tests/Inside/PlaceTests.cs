/*
 * Checks that the views of a town agree with each other: the map, the rooms behind its places, the
 * bubbles, the posts and the parties. Each test asks the server through the phone and compares the
 * answers, advancing the phone's clock where people should move on or a party should begin or end.
 * The helpers ask anew at each call, so a value that has to outlast a change is stored in a local
 * first. What people say in a room is caught from the core's pushes, not from an answer.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>Places of the town: who is there, on the map and in their rooms.</summary>
public sealed class PlaceTests : IDisposable
{
    const string Mile = "api/proxy/userspace/mile/";

    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// Sends the place under all three names, so one helper serves reading a room as well as
    /// entering and leaving it. Without a way, event_type goes out as JSON null.
    /// </summary>
    JToken Room(string action, string place, string way = null) =>
        phone.Request(Mile + action, new JObject { ["target_user_id"] = place, ["from_space_id"] = place, ["space_id"] = place, ["event_type"] = way }, "POST")["result"];

    /// <summary>
    /// Takes the place with the most people, so that there is somebody to compare and to do the
    /// greeting.
    /// </summary>
    JToken Liveliest() => phone.Ask("phone/map", new JObject { ["place_id"] = "home" })["places"]!.MaxBy(one => one["people"]!.Count());

    [Fact]
    public void Whoever_the_map_shows_at_a_place_is_in_its_room_and_greets_who_comes_in()
    {
        var place = Liveliest();
        var id = (string)place["poi_space_id"];
        var people = place["people"]!.Select(one => (string)one["id"]).ToList();
        Assert.InRange(people.Count, 2, 18);
        Assert.InRange(place["show_off_list"]!.Count(), 1, 3);

        var room = Room("get_space_data", id);
        Assert.Equal(place["title"], room["owned_space_info"]!["space_name"]);
        // Everybody on the map must be in the room. The room may hold more people than the map
        // shows.
        Assert.Empty(people.Except(room["space_info"]!["user_avatar_infos"]!.Select(one => (string)one["userid"])));
        Assert.Equal(1, (int)Room("enter_out", id, "enter")["on_stage"]);
        // If nobody speaks, HeardIn gives null and so does the sender, which is not among the
        // people, so the check fails.
        Assert.Contains((string)HeardIn(id)?["senderUserId"], people);

        // Half a day later others are there.
        Room("enter_out", id, "out");
        phone.Clock.Advance(12 * 3600);
        // Both lists are sorted, so the same people in another order would not count as a change.
        Assert.NotEqual(people.Order(), Room("get_space_data", id)["space_info"]!["user_avatar_infos"]!.Select(one => (string)one["userid"]).Order());
    }

    /// <summary>The first line that somebody says there.</summary>
    JObject HeardIn(string place)
    {
        JObject heard = null;
        // Keeps the first call whose spaceId is this place and passes over lines from elsewhere.
        phone.Core.Pushed += push => heard ??= push is Push.Call { Parameters: JObject said } && (string)said["spaceId"] == place ? said : null;
        // At most 100 steps of half a second, so a silent room ends in null after 50 seconds of
        // phone time.
        for (var i = 0; i < 100 && heard == null; i++)
        {
            phone.Clock.Advance(0.5);
            phone.Core.Update();
        }
        return heard;
    }

    [Fact]
    public void Bubbles_offer_what_one_can_join_and_questions_until_there_are_no_more()
    {
        const string bubbles = "api/proxy/activity-internal/bubble/index/info";
        var here = new JObject { ["lng"] = 103.832, ["lat"] = 1.2853 };
        // The ids of the campaigns start the list to which the questions are added, so the check
        // for repeats covers both kinds.
        var campaigns = phone.Request(bubbles, here)["result"]["activity_bubbles"]!.Select(one => (string)one["activity_id"]).ToList();
        Assert.Equal(2, campaigns.Count);
        // The condition fetches the next question and ends the loop once the result is no object.
        // The id is added after the body, which fails at 20 entries. With two campaigns that
        // leaves room for 18 questions, and a server that never runs out can't hang the test.
        for (JToken question; (question = phone.Request(bubbles + "/qa", here)["result"]) is JObject; campaigns.Add((string)question["activity_id"])) Assert.True(campaigns.Count < 20);
        Assert.Equal(campaigns.Distinct(), campaigns);
        // The square, which names no place, gets a card in any case.
        Assert.IsType<JObject>(phone.Request(bubbles + "/qa", new JObject { ["new_user_process"] = 1 })["result"]);
    }

    [Fact]
    public void The_posts_of_a_place_were_all_told_there()
    {
        var posts = phone.Ask("phone/posts", new JObject { ["place"] = "place_market" });
        Assert.NotEmpty(posts);
        Assert.All(posts, post => Assert.Equal("place_market", (string)post["place"]));
        // A place without posts gives an empty list and not those of other places.
        Assert.Empty(phone.Ask("phone/posts", new JObject { ["place"] = "place_frogs" }));
    }

    [Fact]
    public void Whoever_throws_a_party_invites_everybody_until_it_is_over()
    {
        // Looks for the first place whose invitation is an object, and gives null while nobody is
        // throwing a party.
        JToken Party() => phone.Ask("phone/map", new JObject { ["place_id"] = "home" })["places"]!.FirstOrDefault(one => one["invitation"] is JObject);
        // Moves on hour by hour for up to a day, since the hour at which a party starts isn't
        // fixed here.
        for (var hour = 0; hour < 24 && Party() == null; hour++) phone.Clock.Advance(3600);
        var place = Party();
        var (id, room) = ((string)place["invitation"]!["id"], (string)place["poi_space_id"]);
        Assert.Contains(phone.Ask("phone/posts", new JObject()), post => (string)post["id"] == id && (bool)post["invitation"]);

        // event_data is JSON inside a string, so it has to be parsed a second time.
        JObject Note() => JObject.Parse((string)phone.Request("api/proxy/moments/buzzkiv/detail", new JObject { ["kiv_index_type"] = 102, ["kiv_index_id"] = id }, "POST")["result"]!["event_data"]);
        int Come() => (int)phone.Request("api/proxy/userspace/eventspace/enter", new JObject { ["event_space_id"] = room }, "POST")["code"];
        // Note and head count are taken before entering, as the starting point for the comparison
        // below.
        var (before, there) = (Note(), place["people"]!.Count());
        Assert.Equal((room, false, there), ((string)before["event_info"]!["event_space_id"], (bool)before["is_join_group"], (int)before["event_info"]["member_cur_count"]));
        // Coming in twice is accepted both times but counts once: the number of members rises by
        // one, not two.
        Assert.Equal((0, 0), (Come(), Come()));
        Assert.Equal((true, there + 1), ((bool)Note()["is_join_group"], (int)Note()["event_info"]!["member_cur_count"]));

        phone.Clock.Advance(5 * 3600);
        // Five hours later the party is over: its note remains readable with status 3, and
        // entering is refused with 40023.
        Assert.Equal((3, 40023), ((int)Note()["event_info"]!["event_status"], Come()));
    }
}
