using System.Collections.Generic;
using System.Linq;
using Host.Server;

namespace Host.People;

/// <summary>Three things that somebody really likes: a stranger's signs, and a subject to begin with. They agree with what they say when asked.</summary>
static class Likings
{
    const int Signs = 3;

    static readonly string[] all =
    [
        "cats", "rain", "trains", "noodles", "stars", "karaoke", "chess", "plants", "comics", "swimming", "old maps", "tea", "ghost stories", "baking", "night walks",
        "the sea", "puzzles", "vinyl", "birds", "cycling", "naps", "museums", "dumplings", "football", "poems", "lego", "thunder", "markets",
    ];

    /// <summary>Text keys.</summary>
    public static IEnumerable<string> Of(ServerTools tools, string user)
    {
        var who = new Profile(user, "", 0, "", tools.Store.First($"select brief from user where id = {user}")?.Text(0) ?? "", "");
        return all.OrderBy(thing => Opinions.Of(who, $"do you like {thing}?")?.Topic switch { "loves" => 0, "likes" => 1, _ => 2 }).ThenBy(thing => Hand.Number(thing + user)).Take(Signs)
            .Select(thing => "floating_liking_" + thing.Replace(' ', '_'));
    }
}
