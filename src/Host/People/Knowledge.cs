using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>What everybody knows who has a kitchen, a phone and a window: content/talk/knowledge.txt, whose first lines explain the form.</summary>
static partial class Knowledge
{
    /// <summary>In a long question one word tells little.</summary>
    const int Short = 9;

    /// <summary>Who tells that much tells it in other words, too; what they ask stands at the end.</summary>
    const int Long = 14;

    static readonly Lazy<(string[][] Words, string Answer)[]> all = new(() => [.. Talk.Text("knowledge").Split('\n').Where(line => line.Length > 0 && line[0] != '#').Select(line => line.Split(" > ", 2))
        .Select(parts => (parts[0].Split(' ').Select(words => words.Split('/')).ToArray(), parts[1].Trim()))]);

    /// <summary>What there is to answer, the surest first; nothing to what isn't asked, and to what is about the friend.</summary>
    public static IEnumerable<string> Of(Message message)
    {
        if (!message.IsQuestion && !Wonders().IsMatch(message.Text) || OfTheFriend().IsMatch(Anybody().Replace(message.Text, ""))) return [];
        // The glossary writes out what thumbs leave out, and somebody may ask just that.
        string[] said = [.. message.Spoken, .. Message.Words(message.Text)], asked = message.Length <= Long ? said : [.. Message.Words(Clause().Split(message.Text.TrimEnd('?', '!', '.', ' '))[^1])];
        return all.Value.Where(one => one.Words.Length > 1 || message.Length <= Short).Where(one => Has(one.Words.Length > 2 ? said : asked, one.Words)).OrderByDescending(one => one.Words.Length).Select(one => one.Answer);

        static bool Has(string[] said, string[][] all) => all.All(words => words.Any(word => said.Any(one => Phrase.IsSame(one, word))));
    }

    [GeneratedRegex(@"\b(?:idk|don['’]?t know|no idea|no clue|wonder(?:ing)?|need to know|forgot) (?:how|why|what|when|if|whether)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Wonders();

    /// <summary>"How do you boil an egg?" asks how one does.</summary>
    [GeneratedRegex(@"\b(?:how (?:long |often |much )?(?:do|would|can|should) (?:you|u)\b(?! (?:feel|like|know))|(?:do|would|did) (?:you|u) (?:happen to )?know\b|(?:can|could) (?:you|u) (?=eat|freeze|drink|wash|reheat)|what do (?:you|u) (?:do|call|say)\b|(?:can|could) (?:you|u) (?:tell me|explain)\b|how (?:can|could) (?:you|u) tell\b)", RegexOptions.IgnoreCase)]
    private static partial Regex Anybody();

    [GeneratedRegex("[,.!?;]+ ")]
    private static partial Regex Clause();

    [GeneratedRegex(@"\b(?:you|u|ur|your|yours|you['’]re|youre)\b", RegexOptions.IgnoreCase)]
    private static partial Regex OfTheFriend();
}
