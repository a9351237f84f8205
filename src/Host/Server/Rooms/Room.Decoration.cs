using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>An owner saves what they have furnished.</summary>
public sealed partial class Room
{
    const int MostThings = 500, MostCubes = 4;

    /// <summary>Begins the ids of what every room has without owning it.</summary>
    const string Standard = "default_";

    /// <summary>
    /// Takes over things and looks. Guests and what they brought stay the server's: who is in the way steps aside, or looks on.
    /// Returns the things for which there was no place.
    /// </summary>
    /// <param name="cubes">How many cubes they may have; those that are there stay in any case.</param>
    /// <param name="plots">How many flowers.</param>
    public List<RoomThing> Decorate(string user, JObject wanted, Func<string, string, bool> owned, int cubes, int plots)
    {
        if (!Owns(user)) throw new RoomConflict("room_conflict_not_yours");
        var guests = People.Where(p => !Owns(p.User)).ToList();
        var theirs = guests.SelectMany(p => p.Brought).ToHashSet();
        var brought = Things.Where(t => theirs.Contains(t.Id)).ToList();
        var things = ThingsIn(wanted).Where(t => !theirs.Contains(t.Id)).ToList();
        if (things.Count > MostThings) throw new RoomConflict("room_conflict_full");
        var known = Things.ToDictionary(t => t.Id);
        HashSet<string> ids = [];
        foreach (var thing in things)
        {
            var isThere = known.GetValueOrDefault(thing.Id)?.Asset == thing.Asset;
            if (thing.Id == "" || !ids.Add(thing.Id) || !isThere && !owned(thing.Id, thing.Asset)) throw NotTheirs(thing.Asset);
        }
        var surfaces = SurfacesOf(Looks).ToHashSet();
        foreach (var surface in SurfacesOf(wanted))
            if (!IsStandard(surface.Id) && !surfaces.Contains(surface) && !owned(surface.Id, surface.Asset)) throw NotTheirs(surface.Asset);
        CheckCubes(wanted["block_infos"]);
        if (CubesIn(wanted["block_infos"]).Length > Math.Max(cubes, Cubes.Count))
            throw new RoomConflict("room_conflict_not_yours", RoomConflict.NotTheirs) { Thing = Sales.CubeThing.NameKey };

        foreach (var key in looks.Where(wanted.ContainsKey)) Looks[key] = wanted[key];
        Replant(wanted["flowers"], plots);
        var people = (wanted["user_avatar_infos"] as JArray ?? []).OfType<JObject>().Select(RoomPerson.Read);
        var me = people.FirstOrDefault(p => p.User == user);
        if (me != null && Person(user) is { } old) Replace(old.Doing(me) with { Brought = me.Brought });
        Things.Clear();
        List<RoomThing> failed = [];
        foreach (var thing in things.Select(t => t with { Owner = known.GetValueOrDefault(t.Id)?.Owner ?? user }))
            if (Fits(thing)) Things.Add(thing);
            else failed.Add(thing);
        Things.AddRange(brought.Where(Fits));
        var there = People.OrderBy(p => !Owns(p.User)).ToList();
        People.Clear();
        foreach (var person in there) Settle(person);
        Version++;
        return failed;
    }

    /// <summary>An owner says which of their creatures live here. Returns them as they are kept.</summary>
    public JArray Settle(string user, JArray wanted, Func<string, string, bool> owned)
    {
        if (!Owns(user)) throw new RoomConflict("room_conflict_not_yours");
        if (wanted.Count > MostCreatures) throw new RoomConflict("room_conflict_full");
        var known = (Looks["all_plimmo_infos"] as JArray ?? []).OfType<JObject>().Select(c => c.Get("object_id", "")).ToHashSet();
        foreach (var creature in wanted.OfType<JObject>())
            if (creature.Get("object_id", "") is var id && !known.Contains(id) && !owned(id, creature.Get("asset_id", "")))
                throw NotTheirs(creature.Get("asset_id", ""));
        Looks["all_plimmo_infos"] = new JArray(wanted.OfType<JObject>());
        return (JArray)Looks["all_plimmo_infos"];
    }

    /// <summary>Finds somebody a place after the room has changed around them.</summary>
    void Settle(RoomPerson person)
    {
        var ids = Things.Select(t => t.Id).ToHashSet();
        person = person.With(ids.Contains);
        if (person.Body is { } body && !IsFree(body, person.User))
        {
            if (FreePlace(person.User) is { } free) person = person with { Stand = free, Pose = 2 };
            else if (!Owns(person.User))
            {
                Things.RemoveAll(t => person.Brought.Contains(t.Id));
                Onlookers.Add(new(person.User, person.Since, person.IsStaring, person.LivesHere));
                return;
            }
        }
        People.Add(person);
    }

    RoomConflict NotTheirs(string asset) => new("room_conflict_not_yours", RoomConflict.NotTheirs) { Thing = pieces[asset]?.Name ?? "" };

    /// <summary>Walls, floors and all else that a room wears, by the thing that each comes from: one wallpaper does for several walls.</summary>
    static IEnumerable<(string Id, string Asset)> SurfacesOf(JObject room)
    {
        var (music, lights) = (room["background_music"] as JArray ?? [], room["light"] as JArray ?? []);
        IEnumerable<JToken> single = [room["background"], room["climate"], .. music, .. lights];
        foreach (var thing in single.OfType<JObject>()) yield return (thing.Get("object_id", ""), thing.Get("asset_id", ""));
        foreach (var cube in (room["block_infos"] as JArray ?? []).OfType<JObject>())
            foreach (var part in new[] { "wall_left", "wall_right", "floor" })
                if (cube[part] is JObject surface) yield return (cube.Get($"real_{part}_object_id", ""), surface.Get("asset_id", ""));
    }

    /// <summary>The 3D part has room for four by four cubes on one floor.</summary>
    static void CheckCubes(JToken blocks)
    {
        var cubes = CubesIn(blocks);
        var isSound = cubes.Distinct().Count() == cubes.Length
            && cubes.All(c => c.Y == 0 && c.X % Cells.PerCube == 0 && c.Z % Cells.PerCube == 0)
            && cubes.Max(c => c.X) - cubes.Min(c => c.X) < MostCubes * Cells.PerCube
            && cubes.Max(c => c.Z) - cubes.Min(c => c.Z) < MostCubes * Cells.PerCube;
        if (!isSound) throw new RoomConflict("room_conflict_place");
    }

    /// <summary>What every room has, and what has no thing behind it.</summary>
    static bool IsStandard(string thing) => thing == "" || thing.StartsWith(Standard, StringComparison.Ordinal);
}
