using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>One of several seats of a thing, and how somebody sits there.</summary>
public readonly record struct Seat(int Index, int Motion)
{
    public static Seat Read(JObject from) => new(from.Get("interact_furniture_pos_index", 0), from.Get("interact_furniture_anim_index", 0));

    public JObject Write() => new() { ["interact_furniture_pos_index"] = Index, ["interact_furniture_anim_index"] = Motion };
}

/// <summary>Somebody's avatar in a room.</summary>
public sealed record RoomPerson(string User)
{
    const int MostLinks = 20;
    static readonly Cells[] sizes = [new(4, 6, 6), new(4, 6, 4), new(4, 11, 4)];

    public Stand Stand { get; init; }

    /// <summary>0 sits, 1 squats, 2 stands.</summary>
    public int Pose { get; init; } = 2;

    /// <summary>What they sit on or stand at.</summary>
    public IReadOnlyDictionary<string, Seat> Uses { get; init; } = new Dictionary<string, Seat>();

    /// <summary>What they hold, each with its motion.</summary>
    public IReadOnlyDictionary<string, int> Holds { get; init; } = new Dictionary<string, int>();

    /// <summary>Things they brought along, and take with them.</summary>
    public IReadOnlyList<string> Brought { get; init; } = [];

    /// <summary>What they do on and on: asset and motion.</summary>
    public JObject Acts { get; init; } = [];

    public JObject Poses { get; init; } = [];

    /// <summary>In seconds, as all times of presence.</summary>
    public long Since { get; init; }

    public long OnStageSince { get; init; }

    public bool IsStaring { get; init; }

    public bool LivesHere { get; init; }

    /// <summary>Who sits is where the seat is.</summary>
    public Box? Body => Uses.Count > 0 ? null : Stand.Over(sizes[Pose]);

    public bool HasToDoWith(string thing) => Uses.ContainsKey(thing) || Holds.ContainsKey(thing) || Brought.Contains(thing);

    /// <summary>The same person where somebody says they are, doing what that one does.</summary>
    public RoomPerson Doing(RoomPerson wanted) =>
        wanted with { User = User, Brought = Brought, Since = Since, OnStageSince = OnStageSince, IsStaring = IsStaring, LivesHere = LivesHere };

    /// <summary>With some of their things only.</summary>
    public RoomPerson With(Func<string, bool> kept) => this with
    {
        Uses = Uses.Where(u => kept(u.Key)).ToDictionary(),
        Holds = Holds.Where(h => kept(h.Key)).ToDictionary(),
        Brought = [.. Brought.Where(kept)],
    };

    public static RoomPerson Read(JObject from) => new(from.Get("userid", ""))
    {
        Stand = Stand.Read(from),
        Pose = Math.Clamp(from.Get("avatar_anim_index", 2), 0, sizes.Length - 1),
        Uses = ReadUses(from["interacted_by"]),
        Holds = ReadHolds(from["hold_with"]),
        Brought = [.. (from["own_furniture_id"] as JArray ?? []).Select(id => id.ToString()).Distinct()],
        Acts = Motions(from["persistent_anim"]),
        Poses = Motions(from["pose_anim"]),
        Since = from.Get("enter_at", 0L),
        OnStageSince = from.Get("on_stage_at", 0L),
        IsStaring = from.Get("is_stare", 0) == 1,
        LivesHere = from.Get("is_roommate", 0) == 1,
    };

    public static Dictionary<string, Seat> ReadUses(JToken from) =>
        Links(from).ToDictionary(p => p.Name, p => Seat.Read(Json.Object(p.Value)));

    public static Dictionary<string, int> ReadHolds(JToken from) =>
        Links(from).ToDictionary(p => p.Name, p => Json.Object(p.Value).Get("hold_furniture_anim_index", 0));

    static JObject Motions(JToken from) =>
        new(Links(from).Select(p => new JProperty(p.Name, new JObject { ["anim_index"] = Json.Object(p.Value).Get("anim_index", 0) })));

    static IEnumerable<JProperty> Links(JToken from) => (from as JObject ?? []).Properties().Take(MostLinks);

    public JObject Write()
    {
        var person = new JObject { ["userid"] = User, ["avatar_anim_index"] = Pose };
        Stand.Write(person);
        person["interacted_by"] = new JObject(Uses.Select(u => new JProperty(u.Key, u.Value.Write())));
        person["hold_with"] = new JObject(Holds.Select(h => new JProperty(h.Key, new JObject { ["hold_furniture_anim_index"] = h.Value })));
        person["own_furniture_id"] = new JArray(Brought);
        person["persistent_anim"] = Acts;
        person["pose_anim"] = Poses;
        person["enter_at"] = Since;
        person["on_stage_at"] = OnStageSince;
        person["is_stare"] = IsStaring ? 1 : 0;
        person["is_bot"] = false;
        person["is_roommate"] = LivesHere ? 1 : 0;
        return person;
    }
}

/// <summary>Somebody in a room who has no place in it, and looks on.</summary>
public sealed record Onlooker(string User, long Since, bool IsStaring = false, bool LivesHere = false)
{
    const long Day = 24 * 3600;

    public static Onlooker Read(JObject from) =>
        new(from.Get("userid", ""), from.Get("enter_at", 0L), from.Get("is_stare", 0) == 1, from.Get("is_roommate", 0) == 1);

    public JObject Write() =>
        new()
        {
            ["userid"] = User, ["is_stare"] = IsStaring ? 1 : 0, ["is_roommate"] = LivesHere ? 1 : 0,
            ["enter_at"] = Since, ["should_out_at"] = Since + Day,
        };
}
