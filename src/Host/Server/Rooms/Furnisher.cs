using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>
/// Makes somebody's first room out of rooms.json, with pieces and colours of their own. The same person gets the same room.
/// A place names a piece or a category; what the catalogue lacks, or what doesn't fit, is left out.
/// </summary>
sealed class Furnisher(Catalogue catalogue, Pieces pieces, Goods goods)
{
    readonly Creatures creatures = new(catalogue, goods);

    static readonly (string Key, string Asset, string Id)[] shell =
    [
        ("wall_left", "wall_left_mod", "default_LeftWallColor"),
        ("wall_right", "wall_right_mod", "default_RightWallColor"),
        ("floor", "new_floor_mod", "default_NewFloorColor"),
    ];

    /// <summary>The plans for two who belong together, and for places of the town.</summary>
    const string ForTwo = "two", ForPlaces = "place-";

    /// <summary>In a room of somebody simulated, who still wants to walk about.</summary>
    const int MostThings = 18;

    static readonly string[] fresh = ["seat", "lamp", "plant", "toy"];

    IEnumerable<JObject> Plans => (catalogue.Read("rooms")["rooms"] as JArray ?? []).OfType<JObject>();

    /// <summary>Two cubes side by side. Each of the two owns one half of what stands there.</summary>
    public Room FurnishForTwo(string space, string[] owners)
    {
        var plan = Plans.FirstOrDefault(plan => plan.Get("name", "") == ForTwo) ?? [];
        var room = new Room(space, pieces) { Kind = Room.Couple, Owners = owners };
        Paint(room, owners[0], plan["colours"] as JArray ?? [], 0, owners.Length);
        foreach (var (i, place) in (plan["things"] as JArray ?? []).OfType<JObject>().Index()) Put(room, owners[i % owners.Length], place, null);
        Tune(room, plan, owners[0]);
        foreach (var owner in owners) MoveIn(room, owner);
        return room;
    }

    /// <summary>Two cubes, in colours of its own. Nobody lives there.</summary>
    public Room FurnishPlace(Spot spot)
    {
        var plan = Plans.FirstOrDefault(plan => plan.Get("name", "") == ForPlaces + spot.Kind) ?? [];
        var room = new Room(spot.Room, pieces) { Kind = Room.Place, Owners = [spot.Room] };
        Paint(room, spot.Room, plan["colours"] as JArray ?? [], spot.Key.Sum(letter => letter) % 31 - 15, 2);
        Tune(room, plan, spot.Room, "default_Music");
        foreach (var thing in (plan["things"] as JArray ?? []).OfType<JObject>()) Put(room, spot.Room, thing, null);
        return room;
    }

    public Room Furnish(string user, bool isNewcomer)
    {
        var plans = Plans.Where(plan => plan.Get("name", "") is var name && name != ForTwo && !name.StartsWith(ForPlaces, StringComparison.Ordinal)).ToArray();
        var room = new Room(user, pieces) { Owners = [user] };
        var seed = Encoding.UTF8.GetBytes(user).Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter));
        var random = new Random(seed);
        var plan = plans.Length == 0 ? [] : isNewcomer ? plans[0]
            : plans[int.TryParse(user, out var number) ? number % plans.Length : random.Next(plans.Length)];
        Paint(room, user, plan["colours"] as JArray ?? [], isNewcomer ? 0 : random.Next(-24, 25));
        if (plan.Get("light", "") is { Length: > 0 } light) room.Looks["light"] = new JArray(new JObject { ["object_id"] = "default_Light", ["asset_id"] = light, ["owner"] = user });
        Tune(room, plan, user);
        foreach (var place in (plan["things"] as JArray ?? []).OfType<JObject>()) Put(room, user, place, isNewcomer ? null : random);
        creatures.MoveIn(room, user, isNewcomer);
        MoveIn(room, user);
        return room;
    }

    /// <param name="id">Otherwise it is theirs, like the furniture.</param>
    void Tune(Room room, JObject plan, string user, string id = null)
    {
        if (plan.Get("tune", "") is not { Length: > 0 } tune) return;
        room.Looks["background_music"] = new JArray(new JObject { ["object_id"] = id ?? goods.Give(user, tune).ToString(CultureInfo.InvariantCulture), ["asset_id"] = tune, ["owner"] = user });
    }

    public static void MoveIn(Room room, string user)
    {
        room.Enter(user, 0);
        if (room.Person(user) != null) return;
        room.Onlookers.Clear();
        room.People.Add(new(user));
    }

    /// <summary>For rooms that are older than their creatures.</summary>
    public void LetCreaturesIn(Room room, bool isNewcomer) => creatures.MoveIn(room, room.Id, isNewcomer);

    /// <summary>Colours of the walls, the floor and what is around, each a little off so that no two rooms are alike.</summary>
    static void Paint(Room room, string user, JArray colours, int off, int cubes = 1)
    {
        room.Looks["block_infos"] = new JArray(Enumerable.Range(0, cubes).Select(Cube));
        room.Looks["background"] = Surface("default_OutEnvColor", "background_mod", shell.Length);

        JObject Cube(int index)
        {
            var cube = new JObject { ["index"] = index, ["position"] = new Cells(index * Cells.PerCube, 0, 0).Write() };
            for (var i = 0; i < shell.Length; i++)
            {
                cube[shell[i].Key] = Surface($"{shell[i].Id}_{index}", shell[i].Asset, i);
                cube[$"real_{shell[i].Key}_object_id"] = shell[i].Id;
            }
            return cube;
        }

        JObject Surface(string id, string asset, int colour) => new()
        {
            ["object_id"] = id, ["asset_id"] = asset, ["owner"] = user,
            ["color"] = Colour(colour < colours.Count ? (string)colours[colour] : "E5E5E5", off),
        };
    }

    static JObject Colour(string hex, int off)
    {
        var rgb = int.Parse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new() { ["r"] = Part(16, off), ["g"] = Part(8, -off / 2), ["b"] = Part(0, -off), ["a"] = 255 };

        int Part(int shift, int by) => Math.Clamp((rgb >> shift & 255) + by, 0, 255);
    }

    /// <summary>One more thing along a wall; null when nothing new has a place there.</summary>
    public Piece PutNew(Room room, string user, Random random)
    {
        if (room.Things.Count >= MostThings) return null;
        var choice = pieces.All.Where(p => fresh.Contains(p.Category) && p is { DyedFrom: "", Kind: "", Hangs: false, GoesOnTop: false, IsHeld: false } && !room.Things.Exists(thing => thing.Asset == p.Id || pieces[thing.Asset]?.DyedFrom == p.Id)).ToArray();
        random.Shuffle(choice);
        var walls = Enumerable.Range(0, Cells.PerCube).SelectMany(i => new[] { new Cells(i, 0, 0), new Cells(0, 0, i) }).ToArray();
        foreach (var piece in choice.Select(shape => InColour(shape, user)))
            foreach (var at in walls)
            {
                var thing = new RoomThing("new", piece.Id, user) { Stand = new(at) };
                if (!room.Fits(thing) || room.People.Exists(person => person.Body is { } body && body.Meets(thing.Stand.Over(piece.Size)))) continue;
                room.Things.Add(thing with { Id = goods.Give(user, piece.Id).ToString(CultureInfo.InvariantCulture) });
                return piece;
            }
        return null;
    }

    /// <summary>Each has their own taste, so that not all have the same bed.</summary>
    Piece InColour(Piece shape, string user)
    {
        var colours = pieces.All.Where(p => p.Id == shape.Id || p.DyedFrom == shape.Id).OrderBy(p => p.Id, StringComparer.Ordinal).ToArray();
        return colours[(user + shape.Id).Sum(letter => letter) % colours.Length];
    }

    void Put(Room room, string user, JObject place, Random random)
    {
        var what = place.Get("what", "");
        // Of a category only what fits the place, and one board for notes is enough. Photo walls stand where a wall was.
        var isOnWall = place.Get("side", Stand.Up) != Stand.Up;
        var choice = pieces.All.Where(p => p.Id == what || p.Category == what && p.DyedFrom == "" && p.Hangs == isOnWall && p.Kind is not ("messageboard" or "photowall")).OrderBy(p => p.Id, StringComparer.Ordinal).ToArray();
        random?.Shuffle(choice);
        foreach (var shape in choice)
        {
            var piece = random == null ? shape : InColour(shape, user);
            var stand = new Stand(Cells.Read(place["at"]), place.Get("turn", 0), piece.Hangs ? place.Get("side", Stand.AlongX) : Stand.Up);
            // What stands on a table stands as high as the table is.
            if (piece.GoesOnTop) stand = stand with { At = stand.At with { Y = room.Top(stand.Over(piece.Size)) } };
            var thing = new RoomThing("new", piece.Id, user) { Stand = stand };
            if (!room.Fits(thing)) continue;
            room.Things.Add(thing with { Id = goods.Give(user, piece.Id).ToString(CultureInfo.InvariantCulture) });
            return;
        }
    }
}
