using System.Collections.Generic;
using Kivoro.Base.Protobuf.GameCommon;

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
    internal readonly Dictionary<string, int> Told = [];

    /// <summary>What people hold up or do; never both.</summary>
    internal readonly Dictionary<string, (StatusProp Status, PlacardProp Placard)> Shown = [];

    /// <summary>With whom people want to change seats.</summary>
    internal readonly Dictionary<string, string> Swaps = [];

    /// <summary>Everybody who has ever come in: the host's frame grows with them.</summary>
    internal readonly HashSet<string> Guests = [];

    internal int Frame = -1;
}
