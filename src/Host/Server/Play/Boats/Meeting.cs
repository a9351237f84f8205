using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play.Boats;

/// <summary>How two people talk who don't know each other's names.</summary>
public enum Route { Voice = 1, Text = 2 }

/// <summary>Two boats side by side.</summary>
public sealed class Meeting
{
    public const int Hidden = 2, Open = 3, Over = 0, MostInvitations = 3;

    public string Id { get; init; }
    public Route Route { get; init; }

    /// <summary>Who looked first.</summary>
    public string[] Users { get; init; }

    public long Start { get; init; }

    public int Stage { get; set; } = Hidden;

    public HashSet<string> Revealed { get; } = [];
    public Dictionary<string, int> Invitations { get; } = [];
    public Dictionary<string, long> LastInvitation { get; } = [];

    /// <summary>By their id, with the answers given so far.</summary>
    public Dictionary<string, JObject> Questions { get; } = [];

    /// <summary>The parts in a play, or the voices, that were drawn.</summary>
    public Dictionary<string, JObject> Roles { get; } = [];
    public Dictionary<string, JObject> Voices { get; } = [];

    /// <summary>Who proposed to act, or to borrow voices. That one has the first word.</summary>
    public string Director { get; set; }

    /// <summary>What has passed by.</summary>
    public string LastSight { get; set; }

    /// <summary>The other one has agreed.</summary>
    public bool IsPlaying { get; set; }

    public string Play { get; set; }

    public string Group => "boat-" + Id;

    /// <summary>The timbre in which somebody is heard: their own, or the one they drew.</summary>
    public int VoiceOf(string user) => Voices.TryGetValue(user, out var drawn) && int.TryParse(drawn.Get("voiceId", ""), out var number) ? number : Timbre.OfPerson(user).Id;

    public string Other(string user) => Users.First(one => one != user);

    public bool Has(string user) => Array.IndexOf(Users, user) >= 0;
}

/// <summary>Somebody who waits for company.</summary>
public sealed class Search
{
    public Route Route { get; set; }
    public bool TakesOther { get; set; }

    /// <summary>0 for anybody.</summary>
    public int Gender { get; init; }

    /// <summary>Each search is another one: what an earlier one still awaits comes to nothing.</summary>
    public int Number { get; init; }

    public long Since { get; init; }
}
