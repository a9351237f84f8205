using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Rooms;

/// <summary>What stands where, and what is still free.</summary>
public sealed partial class Room
{
    static readonly Cells bodySize = new(4, 11, 4);

    /// <summary>What a thing takes up; nothing while somebody holds it, or outside.</summary>
    Box? Over(RoomThing thing) =>
        thing.List != RoomThing.Outside && pieces[thing.Asset] is { } piece && !People.Exists(p => p.Holds.ContainsKey(thing.Id))
            ? thing.Stand.Over(piece.Size) : null;

    /// <summary>Whether a box lies in the room's cubes.</summary>
    bool Holds(Box box)
    {
        if (box.Low.Y < 0 || box.High.Y > Cells.PerCube) return false;
        var cubes = Cubes.Select(c => (c.X >> 4, c.Z >> 4)).ToHashSet();
        for (var x = box.Low.X >> 4; x <= (Math.Max(box.High.X, box.Low.X + 1) - 1) >> 4; x++)
            for (var z = box.Low.Z >> 4; z <= (Math.Max(box.High.Z, box.Low.Z + 1) - 1) >> 4; z++)
                if (!cubes.Contains((x, z))) return false;
        return true;
    }

    bool IsFree(Box box, string except = "") => IsFreeOfThings(box, except)
        && !People.Exists(p => p.User != except && p.Body is { } other && other.Meets(box));

    bool IsFreeOfThings(Box box, string except) => Holds(box)
        && !Things.Exists(t => t.Id != except && Over(t) is { } other && other.Meets(box));

    /// <summary>Whether a thing has its place there, whoever stands around.</summary>
    public bool Fits(RoomThing thing) => Over(thing) is not { } box || IsFreeOfThings(box, thing.Id);

    /// <summary>How high something would stand there, on whatever carries it.</summary>
    public int Top(Box box) => Things
        .Where(t => pieces[t.Asset] is { Carries: true }).Select(t => Over(t)).OfType<Box>()
        .Where(under => under.Low.X <= box.Low.X && under.High.X >= box.High.X && under.Low.Z <= box.Low.Z && under.High.Z >= box.High.Z)
        .Select(under => under.High.Y).DefaultIfEmpty(0).Max();

    /// <summary>Seen along the diagonal, one of two people would hide the other.</summary>
    const int Apart = 5;

    /// <summary>The free place on the floor nearest to the room's middle where people hide each other least, or null.</summary>
    public Stand? FreePlace(string person = "")
    {
        var cubes = Cubes;
        var (x, z) = (cubes.Average(c => c.X) + 6, cubes.Average(c => c.Z) + 6);
        int[] taken = [.. People.Where(p => p.User != person).Select(p => p.Body).OfType<Box>().Select(b => b.Low.X - b.Low.Z)];
        foreach (var place in cubes
            .SelectMany(cube => Enumerable.Range(0, 13 * 13).Select(i => new Cells(cube.X + i % 13, 0, cube.Z + i / 13)))
            .OrderBy(p => taken.Select(t => Math.Max(0, Apart - Math.Abs(t - p.X + p.Z))).DefaultIfEmpty(0).Max())
            .ThenBy(p => (p.X - x) * (p.X - x) + (p.Z - z) * (p.Z - z)).ThenBy(p => p.X))
            if (IsFree(new(place, bodySize), person)) return new(place);
        return null;
    }

    /// <summary>A seat that nobody sits on, or null.</summary>
    (RoomThing Thing, int Index)? FreeSeat(string only = "")
    {
        foreach (var thing in Things.Where(t => only == "" || t.Id == only))
            for (var i = 0; i < (pieces[thing.Asset]?.Seats ?? 0); i++)
                if (!People.Exists(p => p.Uses.TryGetValue(thing.Id, out var seat) && seat.Index == i)) return (thing, i);
        return null;
    }

    /// <summary>Refuses what two want at once: seats, things in the hand, places.</summary>
    void Check(RoomPerson person, bool moved)
    {
        foreach (var (thing, seat) in person.Uses)
        {
            if (Thing(thing) is not { } found) throw new RoomConflict("room_conflict_gone");
            if (pieces[found.Asset] is { Seats: > 0 and var seats } && seat.Index >= seats || seat.Index < 0)
                throw new RoomConflict("room_conflict_gone");
            if (People.Exists(p => p.User != person.User && p.Uses.TryGetValue(thing, out var other) && other.Index == seat.Index))
                throw new RoomConflict("room_conflict_seat");
        }
        foreach (var thing in person.Holds.Keys)
        {
            if (Thing(thing) == null) throw new RoomConflict("room_conflict_gone");
            if (People.Exists(p => p.User != person.User && (p.Holds.ContainsKey(thing) || p.Uses.ContainsKey(thing))))
                throw new RoomConflict("room_conflict_held");
        }
        if (moved && person.Body is { } body && !IsFree(body, person.User)) throw new RoomConflict("room_conflict_place");
    }

    void Replace(RoomPerson person)
    {
        var at = People.FindIndex(p => p.User == person.User);
        if (at < 0) People.Add(person);
        else People[at] = person;
    }

    void Replace(RoomThing thing)
    {
        var at = Things.FindIndex(t => t.Id == thing.Id);
        if (at < 0) Things.Add(thing);
        else Things[at] = thing;
    }

    /// <summary>Takes things away; who used or held them lets go. Returns those people.</summary>
    List<RoomPerson> Remove(ICollection<string> gone)
    {
        Things.RemoveAll(t => gone.Contains(t.Id));
        List<RoomPerson> affected = [];
        foreach (var person in People.Where(p => gone.Any(p.HasToDoWith)).ToList())
        {
            var now = person.With(thing => !gone.Contains(thing));
            // Who sat on it stands up where there is place.
            if (now.Body is { } body && person.Body == null && !IsFree(body, now.User) && FreePlace(now.User) is { } free)
                now = now with { Stand = free, Pose = 2 };
            Replace(now);
            affected.Add(now);
        }
        return affected;
    }
}
