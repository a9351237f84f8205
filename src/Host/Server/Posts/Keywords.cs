/*
 * Picks out of a text the few words that hint at what it is about. Of gives up to two of them for
 * a list, and One gives a single one that always has to fit over a head. Both take their
 * candidates from Words, which drops filler and whatever isn't purely letters, and rank them by
 * Weight. One alone has a way out when no candidate is left: it shortens the beginning of the
 * text. Nothing is remembered between calls.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Host.Server.Posts;

/// <summary>The words of a post that others see before they hear it.</summary>
static class Keywords
{
    /// <summary>
    /// The limits count different things: Shortest counts characters, Longest counts widths as
    /// Width adds them up, and the two for a start count text elements. Longest is also the bonus
    /// in Weight.
    /// </summary>
    const int Most = 2, Shortest = 4, Longest = 12, LongestStart = 9, LongestWideStart = 6;

    /// <summary>
    /// The wide punctuation is only among the ends. A Chinese sentence with a comma therefore stays
    /// one piece in Words, fails the test for letters there, and is left to the second half of One.
    /// </summary>
    static readonly char[] gaps = [' ', ',', '.', '!', '?', ';', ':', '…', '\n'], ends = [',', '.', '!', '?', '，', '。', '！', '？', '…', '\n'], quotes = ['"', '\'', '“', '”', '‘', '’', '(', ')', '*', '~'];

    /// <summary>Words that say nothing by themselves.</summary>
    static readonly HashSet<string> small = new("""
        a about after again against almost already all also always am an and another any anybody anyone anything are around as at away be because been before being but by can come
        could did do does doing done down each else even ever every everybody everyone everything few for from get gets getting go goes going gone got had has have
        having he her here hers him his how i if in instead into is it its just keep keeps know let like look made make makes many may maybe me might mine more most
        much must my myself need never no nobody not nothing now of off oh on once one only or other our ours out over own perhaps please put really said same say says
        see she should since so some somebody someone something sometimes still such take than that the their theirs them then there these they thing things think
        this those though three through till to together told too try two under until up us very want wants was way we were what whatever when where which while who
        whole whose why will with without would yes yet you your yours
        """.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries), StringComparer.OrdinalIgnoreCase);

    /// <summary>What happened, rather than what with: taken only where there is nothing else.</summary>
    static readonly HashSet<string> pale = new("""
        alone along behind bought both built coming count crying either felt finally first follow following forgot found good great halfway hard heard hello holding interesting
        last late learnt left light listen long lost louder lovely middle minute minutes name new next nicer nine number old person practising quick quiet ready remember right ring
        sad sat seven slow small smallest sorry thousand tired today tonight turns wonderful word words works wrong
        """.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries), StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// The bonus of 12 is as much as the longest word can weigh, so a pale word never beats another
    /// one: "garden" weighs 6 + 12 = 18, "wonderful" only 9, and "quickly" 7 for its ending. "seed"
    /// is too short for the rule about endings and gets 16.
    /// </summary>
    static int Weight(string word) => word.Length
        + (pale.Contains(word) || word.Length > 4 && (word.EndsWith("ed", StringComparison.OrdinalIgnoreCase) || word.EndsWith("ly", StringComparison.OrdinalIgnoreCase)) ? 0 : Longest);

    /// <summary>
    /// Trimming can leave nothing of a lone "*", and All is true for an empty word, hence the test
    /// for "". Quotes go only from the outside, so "don't" drops out for the apostrophe within.
    /// Twelve narrow letters or six wide ones are the most.
    /// </summary>
    static IEnumerable<string> Words(string text) =>
        text.Split(gaps, StringSplitOptions.RemoveEmptyEntries).Select(word => word.Trim(quotes)).Where(word => word != "" && word.All(char.IsLetter) && !small.Contains(word) && Width(word) <= Longest);

    /// <summary>Those that say most, in their order.</summary>
    public static IEnumerable<string> Of(string text)
    {
        var words = Words(text).Where(word => word.Length >= Shortest).Distinct().ToList();
        // Taken by weight, then put back in the order of the text. "The puppets danced behind
        // lanterns" ranks lanterns (20) before puppets (19), and gives puppets, lanterns.
        return words.OrderByDescending(Weight).Take(Most).OrderBy(words.IndexOf);
    }

    /// <summary>The word that floats over a head. Where none says enough, or words stand without gaps, what is said first.</summary>
    public static string One(string text)
    {
        // Two letters are enough for a word with wide ones, others need four. Without any
        // candidate MaxBy gives null and the start of the text is used.
        if (Words(text).Where(word => word.Length > 1 && (word.Length >= Shortest || !word.Any(IsWide))).MaxBy(Weight) is { } word) return word;
        var start = text.Split(ends, StringSplitOptions.RemoveEmptyEntries).Select(part => part.Trim()).FirstOrDefault(part => part != "") ?? "";
        // "今天天气真好呀" is 14 wide, too much for Words, and becomes "今天天气真好…" here.
        if (start.Any(IsWide)) return Cut(start.Split(' ')[0], LongestWideStart);
        // As many whole words as there is room for.
        while (start.Length > LongestStart && start.LastIndexOf(' ') is > 0 and var end) start = start[..end];
        // "we are going out" has already shrunk to "we are" by now. Only a first word that is too
        // long by itself still gets cut.
        return Cut(start, LongestStart);
    }

    static string Cut(string text, int longest)
    {
        // Counted in text elements, so that an emoji made of several chars isn't cut in half. The
        // dots come on top of the limit.
        var units = new StringInfo(text);
        return units.LengthInTextElements <= longest ? text : units.SubstringByTextElements(0, longest) + "…";
    }

    static int Width(string word) => word.Sum(letter => IsWide(letter) ? 2 : 1);

    /// <summary>Chinese, Japanese and Korean letters take the room of two others.</summary>
    static bool IsWide(char letter) => letter is >= '\u2E80' and < '\uD800';
}
