using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>An owner saves what they have furnished.</summary>
public sealed partial class Room
{
    const int MostThings = 500;

    /// <summary>Begins the ids of what every room has without owning it.</summary>
    const string Standard = "default_";

    /// <summary>
    /// Takes over things and looks. Guests and what they brought stay the server's: who is in the way steps aside, or looks on.
    /// Returns the things for which there was no place.
    /// </summary>
    public List<RoomThing> Decorate(string user, JObject wanted, Func<string, string, bool> owned)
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
            if (!ids.Add(thing.Id) || !IsStandard(thing.Id) && !(known.TryGetValue(thing.Id, out var before) && before.Asset == thing.Asset) && !owned(thing.Id, thing.Asset))
                throw new RoomConflict("room_conflict_not_yours", RoomConflict.NotTheirs) { Thing = pieces[thing.Asset]?.Name ?? "" };

        foreach (var key in looks.Where(wanted.ContainsKey)) Looks[key] = wanted[key];
        if (RoomPerson.Read((wanted["user_avatar_infos"] as JArray ?? []).OfType<JObject>().FirstOrDefault(p => (string)p["userid"] == user) ?? []) is { User: not "" } me && Person(user) is { } old)
            Replace(old with { Stand = me.Stand, Pose = me.Pose, Uses = me.Uses, Holds = me.Holds, Brought = me.Brought, Acts = me.Acts, Poses = me.Poses });
        Things.Clear();
        List<RoomThing> failed = [];
        foreach (var thing in things.Select(t => t with { Owner = known.GetValueOrDefault(t.Id)?.Owner ?? user }))
            if (Fits(thing)) Things.Add(thing);
            else failed.Add(thing);
        Things.AddRange(brought.Where(Fits));
        var people = People.OrderBy(p => !Owns(p.User)).ToList();
        People.Clear();
        foreach (var person in people) Settle(person);
        Version++;
        return failed;
    }

    /// <summary>Finds somebody a place after the room has changed around them.</summary>
    void Settle(RoomPerson person)
    {
        var ids = Things.Select(t => t.Id).ToHashSet();
        person = person with { Uses = person.Uses.Where(u => ids.Contains(u.Key)).ToDictionary(), Holds = person.Holds.Where(h => ids.Contains(h.Key)).ToDictionary(), Brought = [.. person.Brought.Where(ids.Contains)] };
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

    static bool IsStandard(string thing) => thing.StartsWith(Standard, StringComparison.Ordinal);
}
