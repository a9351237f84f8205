using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>A change that a room doesn't take. Who wanted it gets the room as it is.</summary>
public sealed class RoomConflict(string reason, int code = RoomConflict.Taken) : Exception(reason)
{
    public const int Taken = 409;

    /// <summary>A thing is no longer theirs, or stands somewhere else.</summary>
    public const int NotTheirs = 30408;

    /// <summary>No place for one more who lives here; somebody has decided that already.</summary>
    public const int StageIsFull = 14000, Done = 14003;

    public int Code => code;

    /// <summary>Which thing, as people call it.</summary>
    public string Thing { get; init; } = "";

    /// <summary>The room as it would be without that. Null when nothing else would change.</summary>
    public Room Rest { get; init; }
}

/// <summary>
/// One room as it truly is: things, people and their places. Everything that happens in it is a method here, and works on this copy
/// alone; who called keeps it, or drops it after a <see cref="RoomConflict"/>.
/// </summary>
public sealed partial class Room(string id, Pieces pieces)
{
    /// <summary>One for two is closed when they no longer belong together. A place of the town has a room, too, with a party now and then.</summary>
    public const int Personal = 101, Party = 102, Place = 103, Couple = 105, Closed = 0;
    const int DataVersion = 2, MostCreatures = 30, MostFertilizedHours = 12;
    const string Fertilized = "fertilized_until", CubesSeen = "cubes_seen";

    /// <summary>What the owner chooses and the server only keeps.</summary>
    static readonly string[] looks = ["background", "climate", "background_music", "light", "block_infos"];
    static readonly string[] living = ["all_plimmo_infos", "weather_stick", "flowers", Fertilized, CubesSeen];

    Cells[] cubes;
    JToken cubesOf;

    public string Id => id;

    public int Kind { get; init; } = Personal;

    public IReadOnlyList<string> Owners { get; init; } = [];

    /// <summary>Rises with each saved decoration.</summary>
    public long Version { get; private set; }

    public List<RoomThing> Things { get; } = [];

    public List<RoomPerson> People { get; } = [];

    public List<Onlooker> Onlookers { get; } = [];

    /// <summary>Walls, floors, light and the like, as the 3D part reads them.</summary>
    public JObject Looks { get; } = [];

    public bool Owns(string user) => Owners.Contains(user);

    public RoomThing Thing(string thing) => Things.Find(t => t.Id == thing);

    public RoomPerson Person(string user) => People.Find(p => p.User == user);

    public bool Has(string user) => Person(user) != null || Onlookers.Exists(o => o.User == user);

    /// <summary>The corner of each cube that the room is built of.</summary>
    public IReadOnlyList<Cells> Cubes
    {
        get
        {
            var blocks = Looks["block_infos"];
            if (cubes == null || cubesOf != blocks) (cubes, cubesOf) = (CubesIn(blocks), blocks);
            return cubes;
        }
    }

    static Cells[] CubesIn(JToken blocks) =>
        [.. (blocks as JArray ?? []).OfType<JObject>().Select(cube => Cells.Read(cube["position"])).DefaultIfEmpty()];

    /// <summary>How many cubes it might have more than when it was last decorated.</summary>
    public int NewCubes(int unlocked) => Math.Max(0, unlocked - Math.Max(Cubes.Count, Looks.Get(CubesSeen, 0)));

    public void SawCubes(int unlocked) => Looks[CubesSeen] = unlocked;

    public static Room Read(JObject from, Pieces pieces, int kind = Personal)
    {
        var room = new Room(from.Get("space_id", ""), pieces)
        {
            Kind = kind,
            Owners = [.. (from["space_owner_list"] as JArray ?? []).Select(o => o.ToString())],
            Version = from.Get("space_version", 0L),
        };
        room.Things.AddRange(ThingsIn(from).Where(thing => thing.Id != "").DistinctBy(thing => thing.Id));
        room.People.AddRange((from["user_avatar_infos"] as JArray ?? []).OfType<JObject>().Select(RoomPerson.Read).Where(p => p.User != "").DistinctBy(p => p.User)
            .Select(person => person.With(thing => room.Thing(thing) != null)));
        room.Onlookers.AddRange((from["off_stage_avatar_infos"] as JArray ?? []).OfType<JObject>().Select(Onlooker.Read));
        foreach (var key in looks.Concat(living).Where(key => from[key] is { } part && LooksCheck.IsSound(key, part))) room.Looks[key] = from[key];
        return room;
    }

    static IEnumerable<RoomThing> ThingsIn(JObject room) =>
        RoomThing.Lists.SelectMany(list => (room[list] as JArray ?? []).OfType<JObject>().Select(thing => RoomThing.Read(thing, list)));

    /// <summary>As it is kept, and as the 3D part reads it. All lists are there: it can't add to a missing one.</summary>
    public JObject Write()
    {
        var room = new JObject
        {
            ["space_version"] = Version,
            ["space_id"] = id,
            ["space_owner"] = Owners.Count > 0 ? Owners[0] : "",
            ["space_owner_list"] = new JArray(Owners),
            ["data_version"] = DataVersion,
            ["min_code_version"] = DataVersion,
            ["plimmo_count_max"] = MostCreatures,
        };
        foreach (var list in RoomThing.Lists) room[list] = new JArray(Things.Where(t => t.List == list).Select(t => t.Write(People)));
        room["user_avatar_infos"] = new JArray(People.Select(p => p.Write()));
        room["off_stage_avatar_infos"] = new JArray(Onlookers.Select(o => o.Write()));
        foreach (var list in new[] { "background_music", "light", "block_infos", "all_plimmo_infos", "flowers" }) room[list] = new JArray();
        room.Merge(Looks, new() { MergeArrayHandling = MergeArrayHandling.Replace });
        return room;
    }

    /// <summary>The stick that makes the weather just now, or null.</summary>
    public JObject Stick(long now) => Looks["weather_stick"] is JObject stick && stick.Get("expire_time", 0L) > now ? stick : null;

    /// <summary>Makes the weather for some hours, longer if it's the same stick. Returns when it ends.</summary>
    public long UseStick(string thing, string asset, string owner, string name, long now, int hours)
    {
        var from = Stick(now) is { } same && (string)same["object_id"] == thing ? same.Get("expire_time", now) : now;
        var ends = from + hours * 3_600_000L;
        Looks["weather_stick"] = new JObject
        {
            ["object_id"] = thing, ["asset_id"] = asset, ["owner"] = owner, ["asset_name_key"] = name, ["expire_time"] = ends,
        };
        return ends;
    }

    public bool IsFertilized(long now) => Looks.Get(Fertilized, 0L) > now;

    /// <summary>Good for the flowers for some hours. False when they have enough for a while.</summary>
    public bool Fertilize(long now, int hours)
    {
        var until = Math.Max(Looks.Get(Fertilized, 0L), now) + hours * 3_600_000L;
        if (until > now + MostFertilizedHours * 3_600_000L) return false;
        Looks[Fertilized] = until;
        return true;
    }
}
