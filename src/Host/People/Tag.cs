/*
 * Turns a statement into a short question back, made of an auxiliary and a pronoun. Of strips
 * opening words, keeps what follows the last "but", then tries three readings in order: a
 * contraction in front, a subject with an auxiliary, a subject with a plain verb. The first that
 * fits wins, and null means no tag. Topic and Stated work on such a tag, split at its blank. The
 * tables are lower case, as the message is by then.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>The shortest way to show that one has listened: "did she?" to "she called me first", "is it?" to "the rabbit is missing".</summary>
static partial class Tag
{
    const int LongestSubject = 4;

    static readonly string[] aux = ["am", "is", "are", "was", "were", "has", "have", "had", "will", "would", "can", "could", "isn't", "aren't", "wasn't", "weren't", "hasn't", "haven't", "won't", "wouldn't", "can't", "cannot", "couldn't", "doesn't", "don't", "didn't", "did", "does", "do"];

    /// <summary>
    /// Mostly pasts that the "ed" test in Of can't find; "led" and "fed" are too short for it.
    /// Words are parted by one blank, also where the two strings join.
    /// </summary>
    static readonly HashSet<string> past = [.. ("went got found lost saw made bought met forgot ate spent broke quit said told gave took came left sent wrote read put hit cut let set shut cost hurt ran sat stood slept kept felt fell fought brought thought taught caught " +
        "built burnt learnt dreamt drank drove rode flew grew knew threw blew drew sang rang swam began won heard held paid sold stole spoke woke wore tore swore chose froze hid bit shook stuck struck spent lent meant dealt led fed bled sank shot spat lit became understood").Split(' ')];

    static readonly string[] between = ["both", "already", "now", "probably", "almost", "all", "just", "really", "even", "still", "always", "never", "also", "only", "finally", "actually", "literally", "accidentally"];

    /// <summary>What one is, not what one has done.</summary>
    static readonly string[] states = ["called", "named", "made", "tired", "scared", "bored", "stressed", "closed", "married", "used", "allowed", "supposed", "injured", "excited", "worried", "relieved", "concerned", "interested", "retired", "convinced"];

    static readonly string[] women = ["mum", "mother", "sister", "grandma", "grandmother", "girlfriend", "gf", "wife", "daughter", "aunt", "niece", "granddaughter"], men = ["dad", "father", "brother", "grandpa", "grandfather", "boyfriend", "bf", "husband", "son", "uncle", "nephew", "grandson"];
    /// <summary>
    /// These become "they" and may stand without a determiner: "nobody came" gives "did they".
    /// </summary>
    static readonly string[] anybody = ["boss", "teacher", "neighbour", "cousin", "friend", "doctor", "coach", "colleague", "coworker", "flatmate", "stranger", "customer", "client", "landlord", "kid", "child", "baby", "nobody", "everyone", "everybody", "somebody", "someone", "people", "parents", "police", "waiter", "driver", "captain", "manager", "nurse", "guy", "man", "woman", "girl", "boy", "lady", "owner", "baker", "dentist", "therapist", "trainer", "player", "girlfriend's", "locksmith", "plumber", "barber", "cashier", "vet", "postman", "mailman", "optician", "hairdresser", "professor", "trainee", "intern", "roommate", "classmate", "class", "team", "family", "office", "student", "students"];

    /// <summary>Null where it isn't plain who does what.</summary>
    public static string Of(string message)
    {
        // The curly apostrophe must become a straight one, or "can’t" would match neither the
        // table nor the pattern.
        var text = Begin().Replace(message.Trim().ToLowerInvariant().Replace('’', '\''), "");
        // What comes last is what they want to say.
        if (text.LastIndexOf(" but ", StringComparison.Ordinal) is > 0 and var but) text = text[(but + 5)..];
        if (text.Contains('?') || text.Contains('"')) return null;
        var words = text.Split([' ', ',', '.', '!'], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2) return null;
        if (Contracted().Match(words[0]) is { Success: true } two)
        {
            var (who, rest) = (Turned(two.Groups[1].Value), two.Groups[2].Value);
            // "'s" may be "has" or "is", and the next word decides: "she's lost it" gives "has
            // she", "she's tired" gives "is she", since states overrule the "ed".
            var isDone = words[1].EndsWith("ed", StringComparison.Ordinal) && !states.Contains(words[1]) || words[1] is "been" or "got" or "gone" or "never" or "had" or "already" or "lost";
            var (verb, isNot) = (rest switch { "m" or "re" => "are", "ve" => "have", "s" => isDone ? "has" : "is", _ => "will" }, words[1] is "not" or "never");
            return isNot ? $"{Denied(verb)} {who}" : $"{verb} {who}";
        }
        // Each candidate starts at the first word and leaves at least one for the verb. They stay
        // in order, shortest first.
        var places = Enumerable.Range(1, Math.Min(words.Length - 1, LongestSubject)).Select(i => (Who: Subject(words[..i]), At: i)).Where(one => one.Who != null).ToList();
        // Auxiliaries are sought behind all candidates before any plain verb. In "the old boats
        // are gone" the subject "the old" would otherwise take "boats" for a verb and give "does
        // it" instead of "are they".
        foreach (var (subject, at) in places)
        {
            var (who, i) = (subject, at);
            while (i < words.Length - 1 && between.Contains(words[i])) i++;
            // Ends the whole search, so "she might come" gets no tag.
            if (words[i] is "could" or "would" or "might" or "should" or "may") return null;
            if (!aux.Contains(words[i])) continue;
            // The verb shows a plural that the noun hides: "the fish are dead" gives "are they".
            if (who == "it" && words[i] is "are" or "were" or "have" or "don't") who = "they";
            var verb = who is "you" or "they" ? words[i] switch { "am" or "is" => "are", "was" => "were", "has" => "have", "isn't" => "aren't", "wasn't" => "weren't", "hasn't" => "haven't", "doesn't" => "don't", "cannot" => "can't", var same => same } : words[i];
            // "Never" may also stand before the auxiliary, where the loop skipped it: "she never
            // was" gives "wasn't she". A verb already in "n't" isn't denied twice.
            return (words.ElementAtOrDefault(i + 1) is "not" or "never" || words[at] == "never") && !verb.EndsWith("n't", StringComparison.Ordinal) ? $"{Denied(verb)} {who}" : $"{verb} {who}";
        }
        foreach (var (who, at) in places)
        {
            var i = at;
            while (i < words.Length - 1 && between.Contains(words[i])) i++;
            var verb = words[i];
            // "Need" and "feed" end in "eed" but are no pasts, so "i need help" goes on to "do
            // you".
            if (past.Contains(verb) || verb.Length > 3 && verb.EndsWith("ed", StringComparison.Ordinal) && !verb.EndsWith("eed", StringComparison.Ordinal)) return $"did {who}";
            if (words[0] is "i" or "we" or "they" && at == 1) return $"do {who}";
            // A double s is no verb ending, as in "miss". "My family likes it" has "they" for its
            // subject and so gives "do they".
            if (verb.Length > 2 && verb[^1] == 's' && verb[^2] != 's') return $"{(who == "they" ? "do" : "does")} {who}";
        }
        return null;
    }

    /// <summary>What one says with it, in going-on.txt.</summary>
    public static string Topic(string tag) => tag.Split(' ') switch
    {
        ["did", var who] => who == "you" ? "you did" : "they did",
        ["do" or "does", var who] => who == "you" ? "you do" : "they do",
        ["are" or "were", "you"] => "you are",
        ["have", "you"] => "is that so",
        ["is" or "are" or "was" or "were" or "has" or "have", _] => "they are",
        _ => "is that so",
    };

    /// <summary>"She did" of "did she".</summary>
    public static string Stated(string tag) => string.Join(' ', tag.Split(' ').Reverse());

    static string Denied(string verb) => verb switch { "will" => "won't", "can" => "can't", _ => verb + "n't" };

    static string Turned(string who) => who is "i" or "we" ? "you" : who;

    /// <summary>
    /// The pronoun for these words, or null if they can't be a subject. A leading "you" is refused,
    /// so such a message gets no tag.
    /// </summary>
    static string Subject(string[] words)
    {
        if (words is [var one] && one is "i" or "we" or "he" or "she" or "it" or "they") return Turned(words[0]);
        var last = words[^1];
        // Several words need a determiner in front. Words that begin a clause or join nouns rule a
        // candidate out, while a shorter one may still stand.
        if (words.Length < 2 && !anybody.Contains(last) || words.Length > 1 && !Determiner().IsMatch(words[0]) || words.Any(word => word is "who" or "that" or "of" or "in" or "and" or "i" or "you" or "he" or "she" or "we" or "they")) return null;
        // The ending tells the plural: "boats" is "they", but "glass" and "bus" are "it". Whatever
        // else follows a determiner is "it" too, even "my best"; the next word then has to prove
        // it.
        return women.Contains(last) ? "she" : men.Contains(last) ? "he" : anybody.Contains(last) || last is "feet" or "teeth" or "children" or "women" or "men" || last.Length > 3 && last[^1] == 's' && last[^2] != 's' ? "they" : "it";
    }

    /// <summary>
    /// Repeats, so "ok so, " goes as a whole. The separator is required, which keeps "sorry" from
    /// losing its "so", and "oh no" must come before "oh", or "no" would be left over.
    /// </summary>
    [GeneratedRegex(@"^(?:(?:and|but|so|then|ok|okay|well|omg|wow|lol|haha|honestly|now|today|apparently|yeah|like|literally|oh no|oh|bro|dude|guess what|also|because|anyway|i think|i guess|i feel like|turns out|it turns out)[,!. ]+)+")]
    private static partial Regex Begin();

    [GeneratedRegex("^(i|we|he|she|it|they)'(m|re|ve|s|ll)$")]
    private static partial Regex Contracted();

    [GeneratedRegex("^(?:my|our|the|his|her|their|a|an|this|that|every|some)$")]
    private static partial Regex Determiner();
}
