using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>Who left a place and what that changed for others.</summary>
public sealed record Departure(string User)
{
    /// <summary>Whether their avatar went, too.</summary>
    public bool WasSeen { get; init; }

    /// <summary>Still there, without a place.</summary>
    public Onlooker Onlooker { get; init; }

    public IReadOnlyList<RoomPerson> Affected { get; init; } = [];

    /// <summary>Things that they had used or held.</summary>
    public IReadOnlyList<JObject> Freed { get; init; } = [];

    /// <summary>What they had brought along.</summary>
    public IReadOnlyList<string> Removed { get; init; } = [];
}

/// <summary>Who came, where they are now, and who had to make room.</summary>
public sealed record Arrival(RoomPerson Person, Onlooker Onlooker, Departure MadeRoom = null)
{
    /// <summary>They stood there before: nobody needs to be told.</summary>
    public bool WasThere { get; init; }
}

/// <summary>People come and go.</summary>
public sealed partial class Room
{
    const int MostGuests = 19;

    /// <summary>In seconds: from then on who comes may take one's place.</summary>
    const int SurePlace = 300;

    /// <summary>Somebody comes in: to a free place, a free seat, the place of who has been there longest, or they look on.</summary>
    public Arrival Enter(string user, long now, bool staring = false)
    {
        if (Person(user) is { } there)
        {
            Replace(there = there with { Since = now, IsStaring = staring });
            return new(there, null) { WasThere = true };
        }
        var isNew = !Onlookers.Exists(o => o.User == user);
        var livesHere = Onlookers.Exists(o => o.User == user && o.LivesHere);
        Onlookers.RemoveAll(o => o.User == user);
        if (!staring && StepUp(new(user) { Since = now, OnStageSince = now, LivesHere = livesHere }, "") is { } arrival) return arrival;
        var onlooker = new Onlooker(user, now, staring, livesHere);
        Onlookers.Add(onlooker);
        return new(null, onlooker) { WasThere = !isNew };
    }

    /// <summary>Somebody has been there for a while: on a seat, if one is free.</summary>
    public void Settle(string user, long now)
    {
        if (FreeSeat() is var (thing, seat))
            People.Add(new(user) { Since = now, OnStageSince = now, Stand = thing.Stand, Uses = new Dictionary<string, Seat> { [thing.Id] = new(seat, 0) } });
        else Enter(user, now);
    }

    /// <summary>An onlooker takes a place, at a piece of furniture if one is named.</summary>
    public Arrival StepUp(string user, string furniture, long now)
    {
        if (Person(user) is { } there) return new(there, null) { WasThere = true };
        var onlooker = Onlookers.Find(o => o.User == user) ?? throw new RoomConflict("room_conflict_outside");
        Onlookers.Remove(onlooker);
        return StepUp(new(user) { Since = onlooker.Since, OnStageSince = now, LivesHere = onlooker.LivesHere }, furniture)
            ?? throw new RoomConflict("room_conflict_full");
    }

    Arrival StepUp(RoomPerson person, string furniture)
    {
        if (People.Count(p => !Owns(p.User)) < MostGuests && Placed(person, furniture) is { } placed)
        {
            People.Add(placed);
            return new(placed, null);
        }
        var longest = People.Where(p => !Owns(p.User) && !p.LivesHere).MinBy(p => p.OnStageSince);
        if (longest == null || person.OnStageSince - longest.OnStageSince <= SurePlace) return null;
        var madeRoom = StepDown(longest.User);
        People.Add(person = person with { Stand = longest.Stand, Uses = longest.Uses.Where(u => Thing(u.Key) != null).ToDictionary() });
        return new(person, null, madeRoom);
    }

    /// <summary>Somebody gives their place up and looks on.</summary>
    public Departure StepDown(string user)
    {
        if (Person(user) is not { } person) throw new RoomConflict("room_conflict_outside");
        var left = TakeOut(person);
        Onlookers.Add(new(user, person.Since, person.IsStaring, person.LivesHere));
        return left with { Onlooker = Onlookers[^1] };
    }

    public bool IsMate(string user) => Person(user) is { LivesHere: true } || Onlookers.Exists(o => o.User == user && o.LivesHere);

    /// <summary>Somebody goes. Those who live here leave their avatar behind, or go on waiting for a place.</summary>
    public Departure Leave(string user)
    {
        if (Onlookers.Find(o => o.User == user) is { } onlooker)
        {
            if (onlooker.LivesHere) return new(user);
            Onlookers.Remove(onlooker);
            return new(user) { Onlooker = onlooker };
        }
        return Person(user) is { } person && !Owns(user) && !person.LivesHere ? TakeOut(person) : new(user);
    }

    /// <summary>From now on their avatar is there also while they are away.</summary>
    public Arrival MoveIn(string user, long now)
    {
        if (Person(user) is { } there)
        {
            Replace(there = there with { LivesHere = true });
            return new(there, null) { WasThere = true };
        }
        Onlookers.RemoveAll(o => o.User == user);
        return StepUp(new(user) { Since = now, OnStageSince = now, LivesHere = true }, "")
            ?? throw new RoomConflict("room_conflict_full", RoomConflict.StageIsFull);
    }

    /// <param name="looksOn">They are in the room just now, and stay without a place.</param>
    public Departure MoveOut(string user, bool looksOn)
    {
        if (Onlookers.Find(o => o.User == user && o.LivesHere) is { } waiting)
        {
            Onlookers.Remove(waiting);
            if (!looksOn) return new(user);
            Onlookers.Add(waiting with { LivesHere = false });
            return new(user) { Onlooker = Onlookers[^1] };
        }
        if (Person(user) is not { LivesHere: true } person) throw new RoomConflict("room_conflict_gone", RoomConflict.Done);
        var left = TakeOut(person);
        if (!looksOn) return left;
        Onlookers.Add(new(user, person.Since));
        return left with { Onlooker = Onlookers[^1] };
    }

    /// <summary>Its owners are back. What stands elsewhere by now is missing, and their guests have long gone.</summary>
    public void Reopen(System.Func<RoomThing, bool> isFree)
    {
        Onlookers.Clear();
        People.RemoveAll(p => !Owns(p.User));
        Remove([.. Things.Where(t => !Owns(t.Owner) || !isFree(t)).Select(t => t.Id)]);
    }

    Departure TakeOut(RoomPerson person)
    {
        People.Remove(person);
        var affected = Remove([.. person.Brought]);
        return new(person.User)
        {
            WasSeen = true,
            Removed = person.Brought,
            Affected = affected,
            Freed = [.. Things.Where(t => person.Uses.ContainsKey(t.Id) || person.Holds.ContainsKey(t.Id)).Select(t => t.Write(People))],
        };
    }

    RoomPerson Placed(RoomPerson person, string furniture)
    {
        if (furniture == "" && FreePlace() is { } place) return person with { Stand = place };
        return FreeSeat(furniture) is var (thing, seat)
            ? person with { Stand = thing.Stand, Uses = new Dictionary<string, Seat> { [thing.Id] = new(seat, 0) } }
            : null;
    }
}
