/*
 * Applies a batch of changes that one person in the room asks for, and returns them as they were
 * done, for passing on. The public Do runs the batch through the private Do, which works directly
 * on the room's People and Things, so a later change builds on what earlier ones left. Rights and
 * existence are checked at each change; places, seats and things in the hand are checked once all
 * have run. A refusal is a RoomConflict that ends the batch.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>One change of a batch, as it came or as it was done.</summary>
public readonly record struct RoomChange(int Type, JObject Data)
{
    /// <summary>
    /// These are the numbers in "opt_type". Do takes Thing, TakeAway, Person, Use, Bring, LetGo,
    /// PutBack and Other; the rest end in its default case and are refused.
    /// </summary>
    public const int Thing = 2, TakeAway = 3, Person = 4, StepUp = 5, StepDown = 6, WholeRoom = 7, Use = 8, Bring = 9, Other = 10,
        Enter = 12, Leave = 13, LetGo = 14, PutBack = 15, Creatures = 16, Roommate = 17, Garden = 18, Moved = 20, Result = 31;

    public static RoomChange Read(JObject from) => new(from.Get("opt_type", 0), from["opt_data"] as JObject ?? []);

    public JObject Write() => new() { ["opt_type"] = Type, ["opt_data"] = Data };
}

/// <summary>What people do while they are in the room.</summary>
public sealed partial class Room
{
    /// <summary>
    /// Compared before adding: with nine brought things a tenth still comes in, with ten Bring is
    /// refused.
    /// </summary>
    const int MostBrought = 10;

    /// <summary>
    /// Does all of a batch or, with a <see cref="RoomConflict"/>, none of it. Only its end has to fit: who swaps two things needs no third place.
    /// </summary>
    /// <param name="owned">Whether a thing of this id and asset is theirs and stands nowhere else.</param>
    public List<RoomChange> Do(string user, IEnumerable<RoomChange> changes, Func<string, string, bool> owned)
    {
        if (Person(user) is not { } before) throw new RoomConflict("room_conflict_outside");
        // Taken before anything changes, so that the last loop checks only things whose box is
        // new. What a hand held has no box here and is checked once it is put back.
        var stood = Things.ToDictionary(t => t.Id, t => Over(t));
        // ToList makes the changes run now; a lazy Select would leave the checks below looking at
        // the room as it was.
        var done = changes.Select(change => Do(user, change, owned)).ToList();
        var person = Person(user);
        // Seats and held things are checked in any case, the body's place only if it changed: who
        // stays put isn't refused for where they already stood.
        Check(person, person.Body != before.Body);
        foreach (var thing in Things)
            if (Over(thing) is { } box && box != stood.GetValueOrDefault(thing.Id) && !IsFree(box, thing.Id))
                throw new RoomConflict("room_conflict_place");
        return done;
    }

    RoomChange Do(string user, RoomChange change, Func<string, string, bool> owned)
    {
        var (person, data) = (Person(user), change.Data);
        switch (change.Type)
        {
            case RoomChange.Thing:
            {
                var wanted = RoomThing.Read(data["furn_data"] as JObject ?? []);
                var thing = Thing(wanted.Id) ?? throw new RoomConflict("room_conflict_gone");
                // Only another Stand needs the right to move; sending the same one passes.
                if (wanted.Stand != thing.Stand && !MayMove(person, thing)) throw new RoomConflict("room_conflict_not_yours");
                // Nothing but the Stand comes from the request; asset and owner stay as the room
                // has them.
                Replace(thing = thing with { Stand = wanted.Stand });
                return new(change.Type, new() { ["furn_type"] = data.Get("furn_type", "normal"), ["furn_data"] = thing.Write(People) });
            }
            case RoomChange.TakeAway:
            {
                var thing = MineOr(person, (data["furn_data"] as JObject ?? []).Get("object_id", ""));
                var affected = Remove([thing.Id]);
                return new(change.Type, new()
                {
                    ["furn_type"] = data.Get("furn_type", "normal"),
                    ["furn_data"] = new JObject { ["object_id"] = thing.Id, ["asset_id"] = thing.Asset, ["owner"] = thing.Owner },
                    ["affect_avatar_infos"] = new JArray(affected.Select(p => p.Write())),
                });
            }
            case RoomChange.Person:
            {
                var wanted = RoomPerson.Read(data);
                Replace(person = person.Doing(wanted));
                return new(change.Type, person.Write());
            }
            case RoomChange.Use:
            {
                if (data["interacted_by"] is JObject uses) person = person with { Uses = RoomPerson.ReadUses(uses) };
                // Uses are replaced as a whole, but holds are added. What was sent comes first, so
                // DistinctBy prefers it: {a: 0} and a sent {a: 1} give {a: 1}. Letting go takes a
                // PutBack.
                if (data["hold_with"] is JObject holds)
                    person = person with { Holds = RoomPerson.ReadHolds(holds).Concat(person.Holds).DistinctBy(h => h.Key).ToDictionary() };
                Replace(person);
                return new(change.Type, With(data, user, "interact_type", "interacted_by", "hold_with"));
            }
            case RoomChange.Bring:
            {
                var thing = RoomThing.Read(data["furniture_info"] as JObject ?? []) with { Owner = user };
                // An id that is already in the room passes only for the person who brought it.
                if (thing.Id == "" || Thing(thing.Id) is { } there && !person.Brought.Contains(there.Id) || !owned(thing.Id, thing.Asset))
                    throw new RoomConflict("room_conflict_not_yours", RoomConflict.NotTheirs);
                if (person.Brought.Count >= MostBrought) throw new RoomConflict("room_conflict_full");
                Replace(thing);
                person = person with { Brought = [.. person.Brought.Union([thing.Id])] };
                var seat = new Seat(data.Get("pose_index", 0), data.Get("anim_index", 0));
                // Type 1 uses the thing and drops other uses; anything else, also a missing type,
                // puts it into the hand. The dictionary is copied because the earlier person
                // record still refers to the old one.
                person = data.Get("interact_type", 2) == 1
                    ? person with { Uses = new Dictionary<string, Seat> { [thing.Id] = seat } }
                    : person with { Holds = new Dictionary<string, int>(person.Holds) { [thing.Id] = 0 } };
                Replace(person);
                var applied = With(data, user, "interact_type", "pose_index", "anim_index");
                applied["furniture_info"] = thing.Write(People);
                return new(change.Type, applied);
            }
            case RoomChange.LetGo or RoomChange.PutBack:
            {
                var thing = Thing((data["furn_data"] as JObject ?? []).Get("object_id", ""))
                    ?? throw new RoomConflict("room_conflict_gone");
                // LetGo takes a brought thing out of the room; PutBack only empties the hand, so
                // the thing takes up its place again and must fit at the end.
                if (change.Type == RoomChange.LetGo) Remove([MineOr(person, thing.Id).Id]);
                else Replace(person with { Holds = person.Holds.Where(h => h.Key != thing.Id).ToDictionary() });
                return new(change.Type, new() { ["userid"] = user, ["furn_type"] = "normal", ["furn_data"] = thing.Write(People) });
            }
            // Handed back as it came, without touching the room.
            case RoomChange.Other:
                return change;
            default:
                throw new RoomConflict("room_conflict_unknown");
        }
    }

    /// <summary>Owners move everything that is the room's; others what they brought.</summary>
    bool MayMove(RoomPerson person, RoomThing thing) =>
        person.Brought.Contains(thing.Id)
            || Owns(person.User) && !People.Exists(p => p.User != person.User && p.Brought.Contains(thing.Id));

    /// <summary>
    /// Being the room's owner isn't enough here: the thing must be among what this person brought,
    /// and still be there.
    /// </summary>
    RoomThing MineOr(RoomPerson person, string thing) =>
        person.Brought.Contains(thing) && Thing(thing) is { } mine ? mine : throw new RoomConflict("room_conflict_not_yours");

    /// <summary>
    /// Keys that the request lacks are left out, not written as null.
    /// </summary>
    static JObject With(JObject data, string user, params string[] keys) =>
        new([new JProperty("userid", user), .. keys.Where(data.ContainsKey).Select(key => new JProperty(key, data[key]))]);
}
