using System;
using System.Collections.Generic;
using System.Linq;
using Host.Server;

namespace Host.People;

/// <summary>The minds of all who live in town, made when they are first needed.</summary>
public sealed class Minds(ServerTools tools)
{
    /// <summary>How long the next one waits before adding something, in seconds.</summary>
    const double Turn = 3;

    public Memory Memory { get; } = new(tools);

    readonly Dictionary<string, Profile> profiles = Profiles.All.Concat(Profiles.Strangers).Concat(Neighbours.All.Select(one => one.Who)).ToDictionary(p => p.Id);
    readonly Dictionary<string, Mind> minds = [], machines = [];

    /// <summary>Null for who isn't simulated.</summary>
    public Mind Of(string user)
    {
        if (!minds.TryGetValue(user, out var mind) && profiles.TryGetValue(user, out var who)) minds.Add(user, mind = new Mind(who, tools, Memory));
        return mind;
    }

    /// <summary>Of one that is no person and keeps somebody company in a boat. Elsewhere machines say nothing.</summary>
    public Mind Machine(string user)
    {
        if (!machines.TryGetValue(user, out var mind))
            machines.Add(user, mind = new Mind(new Profile(user, tools.Store.First($"select nickname from user where id = {user}")?.Text(0) ?? "", 0, "", "", "calm"), tools, Memory));
        return mind;
    }

    /// <summary>Who of those present answers what was said to all, and after how many seconds: who was called by name, else who loves what it is about, else one of them.</summary>
    public IEnumerable<(Mind Who, double After)> Answering(string line, IEnumerable<string> present)
    {
        var all = present.Select(Of).Where(mind => mind != null).ToList();
        if (all.Count == 0) return [];
        var concerned = all.Where(mind => Calls(line, mind.Who)).ToList();
        if (concerned.Count == 0) concerned = [.. all.Where(mind => mind.Loves(line)).Take(1)];
        if (concerned.Count == 0) concerned = [all[tools.Random.Next(all.Count)]];
        return concerned.Select((mind, i) => (mind, 1 + tools.Random.NextDouble() + i * Turn));
    }

    /// <summary>Whose name a line begins with, as in "Theo, look!"; null for nobody's.</summary>
    public Profile SpokenTo(string line) => profiles.Values.FirstOrDefault(who => line.Length > who.Name.Length && line.StartsWith(who.Name, StringComparison.OrdinalIgnoreCase) && line[who.Name.Length] is ',' or '，');

    /// <summary>Whether somebody else was spoken to.</summary>
    public bool IsForOthers(string line, string user) => !Calls(line, profiles[user]) && profiles.Values.Any(who => Calls(line, who));

    static bool Calls(string line, Profile who) =>
        line.IndexOf(who.Name, StringComparison.OrdinalIgnoreCase) is >= 0 and var at && (at == 0 || !char.IsAsciiLetter(line[at - 1])) && (at + who.Name.Length == line.Length || !char.IsAsciiLetter(line[at + who.Name.Length]));
}
