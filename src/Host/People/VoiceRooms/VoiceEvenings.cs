using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People.VoiceRooms;

/// <summary>A voice room that some people have now.</summary>
sealed record VoiceEvening(string Host, VoiceTalk.Subject Subject, int Place, int Seats, IReadOnlyList<string> Guests);

/// <summary>
/// Who meets whom to talk, and about what. It follows from the clock alone: whoever looks an hour later finds others there, however the time
/// has passed.
/// </summary>
static class VoiceEvenings
{
    const long Minute = 60_000, Length = 40 * Minute, Stay = 13 * Minute;
    const int Rooms = 4, Places = 5;
    static readonly int[] sizes = [6, 4, 8, 6];

    /// <summary>Everybody who likes to talk, in as many circles as there are rooms: nobody is in two.</summary>
    static readonly string[][] circles =
    [
        .. Enumerable.Range(0, Rooms).Select(room => Neighbours.All.Select(one => one.Who.Id).Concat(Profiles.All.Skip(Rooms).Select(who => who.Id)).Where((_, i) => i % Rooms == room).ToArray()),
    ];

    /// <param name="zone">How far the town's clocks are from the sun's in Greenwich: some subjects are for the night.</param>
    public static IEnumerable<VoiceEvening> At(long now, TimeSpan zone = default)
    {
        for (var room = 0; room < Rooms; room++)
        {
            // They don't all begin at once.
            var (time, people) = (now + room * Length / Rooms, circles[room]);
            var evening = time / Length;
            var subjects = VoiceTalk.At(DateTimeOffset.FromUnixTimeMilliseconds(evening * Length - room * Length / Rooms + Length / 2).ToOffset(zone).Hour);
            var host = people[Chance(evening, room, people.Length)];
            var guests = Enumerable.Range(0, sizes[room] - 1).Select(seat => people[Chance((time + seat * Stay / sizes[room]) / Stay, room * 31 + seat + 7, people.Length)]).Where(guest => guest != host).Distinct();
            yield return new(host, subjects[(int)((evening * 4 + room) % subjects.Count)], (int)((evening + room) % Places) + 1, sizes[room], [.. guests.Take(sizes[room] - 2)]);
        }
    }

    /// <summary>The same for the same time.</summary>
    static int Chance(long time, int what, int of)
    {
        var mixed = (ulong)(time * 31 + what) * 0x9E3779B97F4A7C15UL;
        mixed = (mixed ^ mixed >> 29) * 0xBF58476D1CE4E5B9UL;
        return (int)((mixed ^ mixed >> 32) % (ulong)of);
    }
}
