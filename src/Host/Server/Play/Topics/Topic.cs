using System.Collections.Generic;
using Newtonsoft.Json;

namespace Host.Server.Play.Topics;

/// <summary>What a room to talk in knows beyond who is there.</summary>
public sealed class Topic
{
    /// <summary>A number of the catalogue's places.</summary>
    public int Place { get; init; }

    public int Seats { get; init; }

    /// <summary>What they talk about, as a key of the texts; empty for nothing special.</summary>
    public string Subject { get; set; } = "";

    /// <summary>Who sits where, as everybody has been told.</summary>
    public Dictionary<string, int> Told { get; init; } = [];

    public Dictionary<string, Showing> Shown { get; init; } = [];

    /// <summary>With whom people want to change seats.</summary>
    [JsonIgnore] internal readonly Dictionary<string, string> Swaps = [];

    /// <summary>Everybody who has ever come in: the host's frame grows with them.</summary>
    public HashSet<string> Guests { get; init; } = [];

    public int Frame { get; set; } = -1;
}
