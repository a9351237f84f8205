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

    /// <summary>What a cube wears.</summary>
    static readonly string[] parts = ["wall_left", "wall_right", "floor"];

    /// <summary>Begins the ids of what every room has without owning it.</summary>
    const string Standard = "default_";

    /// <summary>
    /// Takes over things and looks. Guests and what they brought stay the server's: who is in the way steps aside, or looks on.
    /// Returns the things for which there was no place. What isn't theirs is refused together with all else, which the refusal carries:
    /// who agrees saves that.
    /// </summary>
    /// <param name="cubes">How many cubes they may have; those that are there stay in any case.</param>
    /// <param name="plots">How many flowers.</param>
    public List<RoomThing> Decorate(string user, JObject wanted, Func<string, string, bool> owned, int cubes, int plots)
    {
        if (!Owns(user)) throw new RoomConflict("room_conflict_not_yours");
        if (LooksCheck.Fault(wanted) is { } fault) throw new ServerError(ServerError.Malformed, "nobody could read this room: " + fault);
        var guests = People.Where(p => !Owns(p.User)).ToList();
        var theirs = guests.SelectMany(p => p.Brought).ToHashSet();
        var brought = Things.Where(t => theirs.Contains(t.Id)).ToList();
        var known = Things.ToDictionary(t => t.Id);
        HashSet<string> ids = [];
        List<string> refused = [];
        List<RoomThing> things = [];
        foreach (var thing in ThingsIn(wanted).Where(t => !theirs.Contains(t.Id)))
        {
            var isThere = known.GetValueOrDefault(thing.Id)?.Asset == thing.Asset;
            if (thing.Id != "" && ids.Add(thing.Id) && (isThere || owned(thing.Id, thing.Asset))) things.Add(thing);
            else refused.Add(thing.Asset);
        }
        if (things.Count > MostThings) throw new RoomConflict("room_conflict_full");
        wanted = WithOwnSurfaces(wanted, owned, refused);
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
        if (refused.Count > 0) throw NotTheirs(refused[0], this);
        return failed;
    }

    /// <summary>Where a room wears what isn't theirs, it keeps what it has.</summary>
    JObject WithOwnSurfaces(JObject wanted, Func<string, string, bool> owned, List<string> refused)
    {
        var known = SurfacesOf(Looks).ToHashSet();
        bool IsRefused((string Id, string Asset) surface)
        {
            if (IsStandard(surface.Id) || known.Contains(surface) || owned(surface.Id, surface.Asset)) return false;
            refused.Add(surface.Asset);
            return true;
        }

        wanted = (JObject)wanted.DeepClone();
        foreach (var key in looks.Where(key => key != "block_infos"))
            if (SurfacesOf(new() { [key] = wanted[key] }).Any(IsRefused)) wanted[key] = Looks[key];
        var cubes = (Looks["block_infos"] as JArray ?? []).OfType<JObject>().ToList();
        foreach (var cube in (wanted["block_infos"] as JArray ?? []).OfType<JObject>())
            foreach (var part in parts)
                if (cube[part] is JObject surface && IsRefused((cube.Get(RealId(part), ""), surface.Get("asset_id", ""))))
                {
                    var before = cubes.Find(c => c.Get("index", 0) == cube.Get("index", 0));
                    (cube[part], cube[RealId(part)]) = (before?[part], before?[RealId(part)]);
                }
        return wanted;
    }

    static string RealId(string part) => $"real_{part}_object_id";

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

    RoomConflict NotTheirs(string asset, Room rest = null) =>
        new("room_conflict_not_yours", RoomConflict.NotTheirs) { Thing = pieces[asset]?.Name ?? "", Rest = rest };

    /// <summary>Walls, floors and all else that a room wears, by the thing that each comes from: one wallpaper does for several walls.</summary>
    static IEnumerable<(string Id, string Asset)> SurfacesOf(JObject room)
    {
        var (music, lights) = (room["background_music"] as JArray ?? [], room["light"] as JArray ?? []);
        IEnumerable<JToken> single = [room["background"], room["climate"], .. music, .. lights];
        foreach (var thing in single.OfType<JObject>()) yield return (thing.Get("object_id", ""), thing.Get("asset_id", ""));
        foreach (var cube in (room["block_infos"] as JArray ?? []).OfType<JObject>())
            foreach (var part in parts)
                if (cube[part] is JObject surface) yield return (cube.Get(RealId(part), ""), surface.Get("asset_id", ""));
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
