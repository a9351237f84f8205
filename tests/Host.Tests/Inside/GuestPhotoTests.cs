/*
 * Checks what guests leave in Ann's room and where the server places people. Bob enters through
 * TestRooms and takes photos, which are gathered by visit for Ann to read and delete; the second
 * test puts somebody to sleep and then lets a guest in. Both work on a fresh TestRooms, and people
 * have to enter before they can take part.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>What friends leave behind in a room, and how people are there.</summary>
public sealed class GuestPhotoTests : IDisposable
{
    const string Moment = "api/proxy/userspace/moment/", Assets = "api/proxy/economy-go/asset/";

    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    /// <summary>
    /// The room is Ann's whoever asks, and the answer holds one entry for a visit, with its photos
    /// inside.
    /// </summary>
    JToken[] Visits(string user) => [.. rooms.Post(user, Moment + "list", new { space_id = Ann, last_id = 0, num = 10 })["list"]];

    [Fact]
    public void Photos_belong_to_who_lives_there()
    {
        rooms.Enter(Ann);
        // Bob has not come in yet, and only then may he take a photo there.
        Assert.Throws<ServerError>(() => rooms.Post(Bob, "phone/room/photo", new { space_id = Ann }));
        rooms.Enter(Bob);
        for (var i = 0; i < 2; i++) rooms.Post(Bob, "phone/room/photo", new { space_id = Ann });
        var visit = Assert.Single(Visits(Ann));
        // Two photos from one stay make one visit with two unread, not two visits.
        Assert.Equal((Bob, 2), ((string)visit["userid"], (int)visit["unread_num"]));
        var photos = visit["moment"]["list"];
        Assert.NotNull(rooms.Files.Find((string)photos[0]["pic"]));
        // Bob took these photos himself, yet he may not list them, mark them as read or delete
        // them, because he does not live there.
        foreach (var (path, what) in new (string, object)[] { ("list", new { space_id = Ann }), ("resetnum", new { visit_id = visit["visit_id"] }), ("delete", new { moment_id = photos[0]["moment_id"] }) })
            Assert.Throws<ServerError>(() => rooms.Post(Bob, Moment + path, what));

        rooms.Post(Ann, Moment + "resetnum", new { visit_id = visit["visit_id"] });
        rooms.Post(Ann, Moment + "delete", new { moment_id = photos[0]["moment_id"] });
        visit = Assert.Single(Visits(Ann));
        // Marking as read keeps the photos; only the deletion takes one away, so 0 are unread and
        // 1 is left.
        Assert.Equal((0, 1), ((int)visit["unread_num"], (int)visit["moments_num"]));
        rooms.Post(Ann, Moment + "delete", new { moment_id = photos[1]["moment_id"] });
        // A visit goes with its last photo and does not stay in the list empty.
        Assert.Empty(Visits(Ann));
    }

    [Fact]
    public void Nobody_is_put_where_somebody_sleeps()
    {
        rooms.Enter(Ann);
        var card = rooms.Post(Ann, Assets + "getspacestateasset", new { menu_id = 7 })["list"].Single();
        var thing = card.SelectToken("item_list[0].content_list[0].object_list[0].object_id");
        var at = rooms.Room(Ann)["space_info"]["user_avatar_infos"].Single()["position"];
        // Ann falls asleep on the very spot where she stood, so that spot is what Bob has to be
        // kept away from.
        rooms.Ask(Ann, "change_upload", new
        {
            space_id = Ann,
            opt_list = new[] { new { opt_type = 9, opt_data = new { interact_type = 1, furniture_info = new { object_id = thing, asset_id = "asleep", position = at, direction = 2 } } } },
        });
        rooms.Enter(Bob);
        var bob = rooms.Room(Ann)["space_info"]["user_avatar_infos"].Single(p => (string)p["userid"] == Bob)["position"];
        // A distance of 4 along one axis is enough. With Ann at (10, 10), Bob may be at (14, 10)
        // but not at (13, 13).
        Assert.True(Math.Abs((int)bob["x"] - (int)at["x"]) >= 4 || Math.Abs((int)bob["z"] - (int)at["z"]) >= 4, $"{bob} {at}");
    }
}
