using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>Several people in one room, without a window.</summary>
public sealed class RoomTests : IDisposable
{
    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    static JToken Person(JToken room, string user) => room["space_info"]["user_avatar_infos"].FirstOrDefault(p => (string)p["userid"] == user);

    [Fact]
    public void A_first_room_has_what_fits_and_its_owner()
    {
        var room = rooms.Room(Ann);
        var things = room["space_info"]["all_furniture_infos"];
        Assert.Equal(["table", "lamp", "chair", "sofa", "rug"], things.Select(t => (string)t["asset_id"]));
        Assert.Equal(3, (int)things[1]["position"]["y"]);
        Assert.Equal(Ann, (string)room["space_info"]["space_owner_list"].Single());
        Assert.NotNull(Person(room, Ann));
        Assert.Equal(100, (int)room["user_list"].Single()["user_status"]);
        Assert.Equal((string)room["owned_space_info"]["current_space_id"], (string)room["space_info"]["space_id"]);
    }

    [Fact]
    public void Three_people_share_a_room()
    {
        Assert.Equal(1, (int)rooms.Enter(Ann)["on_stage"]);
        Assert.Equal(1, (int)rooms.Enter(Bob)["on_stage"]);
        Assert.Equal([$"{Ann}:12"], rooms.News());
        var arrival = rooms.Enter(Cat);
        Assert.Equal("N" + Cat, (string)arrival["room_user_info"]["nickname"]);
        Assert.Equal([$"{Ann}:12", $"{Bob}:12"], rooms.News());
        var places = rooms.Room(Ann)["space_info"]["user_avatar_infos"].Select(p => ((int)p["position"]["x"], (int)p["position"]["z"])).ToList();
        Assert.All(places, a => Assert.All(places, b => Assert.True(a == b || Math.Abs(a.Item1 - b.Item1) >= 4 || Math.Abs(a.Item2 - b.Item2) >= 4)));

        var chair = rooms.Thing("chair");
        Assert.Equal(8, (int)rooms.Sit(Bob, chair)["opt_res"].Single()["opt_type"]);
        Assert.Equal([$"{Ann}:8", $"{Cat}:8"], rooms.News());
        var refusal = Assert.Throws<ServerError>(() => rooms.Sit(Cat, chair));
        Assert.Equal("room_conflict_seat", refusal.Message);
        Assert.NotNull(Person(refusal.Result["space_data"], Bob)["interacted_by"][chair]);
        Assert.Empty(Person(refusal.Result["space_data"], Cat)["interacted_by"]);
        Assert.Empty(rooms.News());

        var before = rooms.Room(Cat)["space_info"].ToString();
        rooms.Restart();
        Assert.Equal(before, rooms.Room(Cat)["space_info"].ToString());

        Assert.Equal(chair, (string)rooms.Leave(Bob)["affect_furn_list"].Single()["object_id"]);
        Assert.Equal([$"{Ann}:13", $"{Cat}:13"], rooms.News());
        rooms.Sit(Cat, chair);
        rooms.Leave(Ann);
        Assert.Equal([$"{Ann}:8"], rooms.News());
        Assert.NotNull(Person(rooms.Room(Cat), Ann));
        Assert.Null(Person(rooms.Room(Cat), Bob));
    }
}
