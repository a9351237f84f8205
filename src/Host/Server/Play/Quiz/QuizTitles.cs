/*
 * Gives each player of a round a title and the reason for it. Of serves players from most hits to
 * fewest, and Signs lists what fits a player in order of preference; the first sign with a line
 * not yet given supplies the title. Nothing is drawn at random, so the same round and texts yield
 * the same titles.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Play.Quiz;

/// <summary>What each is called after a round, by what stands out most in their answers. No two are called the same.</summary>
static class QuizTitles
{
    const int Often = 2, Always = 3;

    public sealed record Title(string Name, string Why);

    /// <param name="nameOf">What a person is called.</param>
    public static Dictionary<string, Title> Of(QuizRound round, string language, Func<string, string> nameOf)
    {
        var (titles, given) = (new Dictionary<string, Title>(), new HashSet<QuizWords.Line>());
        // Computed from the round instead of drawn: one player with places 1, 1, -1 and one hit
        // gives 1 + 3 = 4, which picks index 1 of three free lines.
        var chance = round.Players.Values.Sum(one => Math.Abs(one.Places.Sum()) + one.Hits * 3);
        // Who has done most gets the first choice.
        foreach (var (user, player) in round.Players.OrderByDescending(one => one.Value.Hits).ThenBy(one => one.Key, StringComparer.Ordinal))
        {
            var pair = round.Pairs.Where(one => one.Has(user)).MaxBy(one => one.Times);
            // Once the fitting lines are all taken, those of "any" are offered again, so that sign
            // needs at least one line.
            var free = Signs(player, pair).Select(sign => QuizWords.Host["title " + sign].Where(line => !given.Contains(line)).ToList()).FirstOrDefault(lines => lines.Count > 0) ?? [.. QuizWords.Host["title any"]];
            var line = free[chance % free.Count];
            given.Add(line);
            var told = line.In(language).Replace("{name}", pair == null ? "" : nameOf(pair.One == user ? pair.Other : pair.One));
            // A line needs a colon, plain or full-width; the first one parts title from reason.
            var end = told.IndexOfAny([':', '：']);
            titles.Add(user, new(told[..end].Trim(), told[(end + 1)..].Trim()));
        }
        return titles;
    }

    /// <summary>
    /// Order is priority: Of stops at the first sign with a free line.
    /// </summary>
    static IEnumerable<string> Signs(QuizPlayer player, QuizPair pair)
    {
        var (above, below) = (player.Places.Count(place => place > 0), player.Places.Count(place => place < 0));
        if (player.HasLeft) yield return "left";
        if (player.Hits >= Always) yield return "middle";
        if (pair?.Times >= Often) yield return "pair";
        if (player.Silences >= Often) yield return "silent";
        if (player.Likes >= Always) yield return "liked";
        if (player.Dislikes >= Always) yield return "disliked";
        if (above >= Always) yield return "high";
        if (below >= Always) yield return "low";
        if (above > 0 && below > 0 && player.Misses >= Often) yield return "wild";
        if (player.Misses >= Always) yield return "missed";
        if (player.Hits >= Often) yield return "hits";
        if (pair != null) yield return "alike";
        if (player.Hits == 0 && player.Misses == 0) yield return "near";
        yield return "any";
    }
}
