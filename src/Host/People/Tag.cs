using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>The shortest way to show that one has listened: "did she?" to "she called me first", "is it?" to "the rabbit is missing".</summary>
static partial class Tag
{
    const int LongestSubject = 4;

    static readonly string[] aux = ["is", "are", "was", "were", "has", "have", "had", "will", "would", "can", "could", "isn't", "aren't", "wasn't", "weren't", "hasn't", "haven't", "won't", "wouldn't", "can't", "couldn't", "doesn't", "don't", "didn't", "did", "does", "do"];

    static readonly HashSet<string> past = [.. ("went got found lost saw made bought met forgot ate spent broke quit said told gave took came left sent wrote read put hit cut let set shut cost hurt ran sat stood slept kept felt fell fought brought thought taught caught " +
        "built burnt learnt dreamt drank drove rode flew grew knew threw blew drew sang rang swam began won heard held paid sold stole spoke woke wore tore swore chose froze hid bit shook stuck struck spent lent meant dealt led fed bled sank shot spat lit became understood").Split(' ')];

    static readonly string[] women = ["mum", "mother", "sister", "grandma", "grandmother", "girlfriend", "wife", "daughter", "aunt", "niece", "granddaughter"], men = ["dad", "father", "brother", "grandpa", "grandfather", "boyfriend", "husband", "son", "uncle", "nephew", "grandson"];
    static readonly string[] anybody = ["boss", "teacher", "neighbour", "cousin", "friend", "doctor", "coach", "colleague", "flatmate", "landlord", "kid", "child", "baby", "nobody", "everyone", "everybody", "somebody", "someone", "people", "parents", "police", "waiter", "driver", "captain", "manager", "nurse", "guy", "man", "woman", "girl", "boy", "lady", "owner", "baker", "dentist", "therapist", "trainer", "player", "girlfriend's", "class", "team", "family", "office", "student", "students"];

    /// <summary>Null where it isn't plain who does what.</summary>
    public static string Of(string message)
    {
        var text = Begin().Replace(message.Trim().ToLowerInvariant().Replace('’', '\''), "");
        if (text.Contains('?') || text.Contains('"')) return null;
        var words = text.Split([' ', ',', '.', '!'], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2) return null;
        if (Contracted().Match(words[0]) is { Success: true } two)
        {
            var (who, rest) = (Turned(two.Groups[1].Value), two.Groups[2].Value);
            var isDone = words[1].EndsWith("ed", StringComparison.Ordinal) && words[1] is not ("called" or "named" or "made" or "tired" or "scared" or "bored" or "stressed" or "closed" or "married" or "used" or "allowed" or "supposed" or "injured" or "excited" or "worried" or "relieved") || words[1] is "been" or "got" or "gone" or "never" or "had" or "already" or "lost";
            return rest switch { "m" or "re" => $"are {who}", "ve" => $"have {who}", "s" => $"{(isDone ? "has" : "is")} {who}", "ll" => $"will {who}", _ => null };
        }
        for (var i = 1; i < Math.Min(words.Length, LongestSubject + 1); i++)
        {
            if (Subject(words[..i]) is not { } who) continue;
            var verb = words[i];
            if (verb is "both" or "already" or "now" or "probably" or "almost" or "all" or "just" or "really" or "even" or "still" or "always" or "never" or "also" or "only" or "finally" or "actually" or "literally" && i + 1 < words.Length) verb = words[i + 1];
            if (verb is "could" or "would" or "might" or "should" or "may") return null;
            if (aux.Contains(verb)) return $"{(who is "you" or "they" ? verb switch { "is" => "are", "was" => "were", "has" => "have", "isn't" => "aren't", "wasn't" => "weren't", "hasn't" => "haven't", "doesn't" => "don't", _ => verb } : verb)} {who}";
            if (past.Contains(verb) || verb.Length > 3 && verb.EndsWith("ed", StringComparison.Ordinal)) return $"did {who}";
            if (words[0] is "i" or "we" or "they" && i == 1) return $"do {who}";
            if (verb.Length > 2 && verb[^1] == 's' && verb[^2] != 's') return $"{(who == "they" ? "do" : "does")} {who}";
        }
        return null;
    }

    static string Turned(string who) => who is "i" or "we" ? "you" : who;

    static string Subject(string[] words)
    {
        if (words is [var one] && one is "i" or "we" or "he" or "she" or "it" or "they") return Turned(words[0]);
        var last = words[^1];
        if (words.Length < 2 && !anybody.Contains(last) || words.Length > 1 && !Determiner().IsMatch(words[0]) || words.Any(word => word is "who" or "that" or "of" or "in" or "and")) return null;
        return women.Contains(last) ? "she" : men.Contains(last) ? "he" : anybody.Contains(last) || last.Length > 3 && last[^1] == 's' && last[^2] != 's' ? "they" : "it";
    }

    [GeneratedRegex(@"^(?:(?:and|but|so|then|ok|okay|well|omg|wow|lol|haha|honestly|now|today|apparently|yeah|like|literally|oh no|oh|bro|dude|guess what|also|because|anyway)[,!. ]+)+")]
    private static partial Regex Begin();

    [GeneratedRegex("^(i|we|he|she|it|they)'(m|re|ve|s|ll)$")]
    private static partial Regex Contracted();

    [GeneratedRegex("^(?:my|our|the|his|her|their|a|an|this|that|every|some)$")]
    private static partial Regex Determiner();
}
