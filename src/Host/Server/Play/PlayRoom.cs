using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace Host.Server.Play;

/// <summary>What people do together in a room. The numbers are those of the 3D part's games.</summary>
public enum PlayKind { BoardGame = 100101, Quiz = 100201, Karaoke = 100202, Topics = 100203 }

/// <summary>
/// A room where people play: the one truth from which all its records, pushes and answers are made. Only <see cref="PlayRooms"/> changes it.
/// </summary>
public sealed class PlayRoom
{
    public string Id { get; init; }

    public PlayKind Kind { get; internal set; }

    /// <summary>One run of its game. Another game in the same room is another show.</summary>
    public string Show { get; internal set; }

    public string Name { get; internal set; } = "";

    public string Owner { get; internal set; }

    public int Seats { get; init; }

    public long Since { get; init; }

    /// <summary>In the order in which they came.</summary>
    public List<Member> Members { get; init; } = [];

    public HashSet<string> Invited { get; init; } = [];

    /// <summary>Who was sent away and may not come back.</summary>
    public HashSet<string> Banned { get; init; } = [];

    /// <summary>What is going on, in the game's own words, and when it ends; 0 while nothing is awaited.</summary>
    public string Phase { get; internal set; } = "";

    public long PhaseEnds { get; internal set; }

    /// <summary>What the room's game knows: a plain class of its own, kept with the room.</summary>
    public object Game { get; set; }

    /// <summary>Each phase is another turn: the clock of an earlier one ends nothing.</summary>
    [JsonIgnore] internal int Turn;

    /// <summary>The conversation of those who are here.</summary>
    [JsonIgnore] public string Group => GroupOf(Id);

    public static string GroupOf(string room) => "play-" + room;

    [JsonIgnore] public IEnumerable<Member> Seated => Members.Where(member => member.Seat >= 0).OrderBy(member => member.Seat);

    [JsonIgnore] public IEnumerable<int> FreeSeats => Enumerable.Range(0, Seats).Except(Members.Select(member => member.Seat));

    public Member Of(string user) => Members.Find(member => member.User == user);

    public Member At(int seat) => seat < 0 ? null : Members.Find(member => member.Seat == seat);
}

/// <summary>Somebody in a room where people play.</summary>
public sealed class Member
{
    public string User { get; init; }

    /// <summary>-1 watches.</summary>
    public int Seat { get; internal set; } = -1;

    public bool IsReady { get; internal set; }

    public bool HasMicrophone { get; internal set; }

    /// <summary>The owner doesn't let them speak or write.</summary>
    public bool IsSilenced { get; internal set; }

    /// <summary>Something of the member's own that the others see, as their phone wrote it.</summary>
    public string Data { get; internal set; } = "";

    /// <summary>Whom they don't want to hear.</summary>
    public HashSet<string> Deaf { get; init; } = [];
}
