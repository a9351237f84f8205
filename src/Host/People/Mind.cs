using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Host.People.Meaning;
using Host.Server;

namespace Host.People;

/// <summary>Where people talk.</summary>
public enum Place { Chat, Room, Voice, Quiz, Karaoke, Board, Boat }

/// <param name="Other">Whom they talk with.</param>
/// <param name="Mine">What they have said there, the last first; null lets them remember it themselves.</param>
public sealed record Situation(Place Place, string Other = "", IReadOnlyList<string> Mine = null);

/// <summary>What someone says, one message after the other, and the mood in which they move. Either may be missing.</summary>
public sealed record Reply(string[] Texts, string Mood);

/// <summary>
/// One person's mind: how they write, what they like, what they know of others. All that they say comes out of it, wherever they are.
/// </summary>
public sealed partial class Mind
{
    const int SaidLately = 40, LongestStory = 4;

    /// <summary>After that, they begin anew.</summary>
    static readonly TimeSpan stillTalking = TimeSpan.FromMinutes(30);

    readonly SmallTalk talk;
    readonly Memory memory;
    readonly Lazy<Sense> sense;
    readonly Dictionary<Place, List<string>> said = [];
    readonly ServerTools tools;
    string language, guest;

    /// <summary>What others have told lately, the last first.</summary>
    readonly Dictionary<(Place, string), (List<string> Lines, DateTime At)> stories = [];

    /// <summary>What they are arranging, with whom.</summary>
    readonly Dictionary<string, Arrangement> plans = [];

    internal Mind(Profile who, ServerTools tools, Memory memory)
    {
        (Who, this.tools, this.memory, sense) = (who, tools, memory, Sense.Of(tools.Catalogue.Folder));
        talk = new SmallTalk(who, new Random(tools.Random.Next()), () => tools.Texts.Language);
    }

    public Profile Who { get; }

    /// <summary>Answers what somebody said, or a [sign] of what they did. Understanding takes some milliseconds, aside.</summary>
    public async Task<Reply> Answer(Situation here, string line)
    {
        if (line is ['[', .., ']']) return Remark(here, line);
        line = Addressed(Cantonese.Written(Repeated().Replace(line, "")));
        if (InNeed.In(line) is { } need) return Care(here, line, need);
        if (IsCaring(here)) return Say(here, mine => talk.Care(line, mine), true);
        if (Say(here, mine => talk.Listen(line, mine), true) is { } listening) return listening;
        // Where a game goes on, and among strangers, one word at a time is enough.
        var isAtEase = here.Place is Place.Chat or Place.Room or Place.Voice;
        List<string> earlier = stories.TryGetValue((here.Place, Whom(here)), out var story) && memory.Now - story.At < stillTalking ? story.Lines : [];
        stories[(here.Place, Whom(here))] = ([line, .. earlier.Take(LongestStory - 1)], memory.Now);
        var (told, asked, heard) = sense == null ? (null, line, null) : await Task.Run(() => Hear(line, earlier, isAtEase));
        // In words that no phrase knows. Who may be in danger isn't asked how they mean it, but told whom to call.
        if ((InNeed.In(told) ?? InNeed.In(heard)) is { } meant) return (meant == InNeed.Perhaps ? Say(here, mine => talk.Warn(line, mine), true) : null) ?? Care(here, line, meant);
        if (earlier.Count == 0) talk.BeginTalk();
        var reply = Say(here, mine => talk.Warn(line, mine) ?? (here.Other == "" ? null : Recall(here.Other, line, heard, mine)) ?? (isAtEase ? Arrange(here, line, mine, heard) : null) ?? (told == null ? talk.Answer(asked, mine, heard) : talk.Answer(told, asked, mine, heard)));
        // Who has told much of theirs isn't asked "and you?".
        return reply == null || earlier.Count < 2 ? reply : reply with { Texts = [.. reply.Texts.Select(text => AsksBack().Replace(text, ""))] };
    }

    /// <summary>"Ben早上好" says good morning, and "bro" hello.</summary>
    string Addressed(string line)
    {
        if (line.StartsWith(Who.Name, StringComparison.OrdinalIgnoreCase) && line.Length > Who.Name.Length && Meaning.Glossary.IsChinese(line[Who.Name.Length])) return line[Who.Name.Length..];
        return Hails().IsMatch(line.Replace(Who.Name, "mate", StringComparison.OrdinalIgnoreCase)) ? "hey" : line;
    }

    /// <summary>What they told, if that wants a word of its own, and what they asked. "Is it ok?" means nothing without what stands before it, so the whole is heard first.</summary>
    (Heard Told, string Asked, Heard Heard) Hear(string line, List<string> earlier, bool isAtEase)
    {
        var two = isAtEase ? TwoThings.In(line) : null;
        // Thumbs leave out the mark.
        if (two is { Told: not null } && line[^1] is not ('?' or '？')) line += "?";
        var whole = sense.Value.Hear(line, earlier, Who.Name);
        if (two == null) return (null, line, whole);
        if (two.Told == null) return (null, two.Asked, sense.Value.Hear(two.Asked, earlier, Who.Name));
        if (!AtStake.IsOfYou(two.Asked) && (whole.Meant is [{ Nearness: >= Meant.Likely }, ..] || AtStake.In(whole))) return (null, line, whole);
        return (sense.Value.Hear(two.Told, earlier, Who.Name), two.Asked, sense.Value.Hear(two.Asked, [two.Told, .. earlier], Who.Name));
    }

    /// <param name="need">A sign of <see cref="InNeed"/>.</param>
    Reply Care(Situation here, string line, string need)
    {
        if (need == InNeed.Themselves && (here.Place != Place.Chat || here.Other != "")) Remember(Whom(here), Fact.Need(here.Place, memory.Now));
        return Say(here, mine => talk.Care(line, mine, need), true);
    }

    /// <summary>What they say to something that happens, a [sign] of content/talk such as "[won]" or "[good move]"; often nothing.</summary>
    public Reply Remark(Situation here, string sign) => IsCaring(here) ? new Reply([], "nod") : Say(here, mine => talk.Answer(sign, mine));

    /// <summary>Words that somebody gave them, as they write.</summary>
    public string Write(string text) => talk.Write(text);

    /// <summary>Whether it is about what they live for.</summary>
    public bool Loves(string line) => Message.Words(Who.Brief).Any(word => word.Length > 3 && line.Contains(word, StringComparison.OrdinalIgnoreCase));

    /// <summary>Begins anew after a silence.</summary>
    public Reply Begin(Situation here) => IsCaring(here) ? Say(here, mine => talk.Care(InNeed.Silence, mine), true) : Say(here, talk.Begin);

    bool IsCaring(Situation here) => memory.IsInNeed(Who.Id, Whom(here), here.Place);

    /// <summary>What somebody said among others isn't taken for the next one's at the same computer.</summary>
    string Whom(Situation here) => here is { Other: "", Place: not Place.Chat } ? memory.Guest : here.Other;

    /// <summary>What there is to come back to in what somebody said; null for nothing.</summary>
    internal async Task<Told> Note(string line)
    {
        var told = StrangeTalk.WithoutAsking(line);
        return told == "" || new Message(told).IsQuestion ? null : StrangeTalk.Note(sense == null ? new Heard(told, [], null) : await Task.Run(() => sense.Value.Hear(told, [])));
    }

    /// <summary>A word to a stranger's answer, and no question.</summary>
    internal Reply Acknowledge(Situation here) => Say(here, mine => talk.About(StrangeTalk.Answered, null, mine));

    /// <summary>Takes up again what somebody told them; null when all has been asked about it.</summary>
    internal Reply ComeBack(Situation here, Told about) => Say(here, mine => talk.ComeBack(about, mine));

    /// <summary>Keeps what somebody told, until it is time to come back to it.</summary>
    public void Remember(string other, Fact fact) => memory.Keep(Who.Id, other, fact);

    /// <summary>What they ask about a thing they know, when its time has come.</summary>
    internal Reply AskAfter(Fact fact, IReadOnlyList<string> mine) => talk.About(fact.Asked.Name, fact.Asked.About, mine);

    /// <inheritdoc cref="SmallTalk.Open"/>
    internal Reply Open(string topic, IReadOnlyList<string> mine, ICollection<string> used, string about = null) => talk.Open(topic, mine, used, about);

    /// <summary>A greeting leaves room for a question.</summary>
    internal static bool IsOpening(string line, Heard heard) => new Message(line).Length <= 2 && Greeting().IsMatch(line) || heard?.Meant is [{ Topic: "how are you" or "morning" or "doing now" or "miss you" or "back home" }, ..];

    /// <summary>Listens for what to remember, and comes back to something known where the talk has room for it.</summary>
    Reply Recall(string other, string line, Heard heard, IReadOnlyList<string> mine)
    {
        line = SmallTalk.Shortened(line);
        memory.Settle(Who.Id, other, line);
        foreach (var fact in Fact.In(line, memory.Now)) Remember(other, fact);
        if (talk.LaughedAt(line, mine) is { } joke) Remember(other, new("joke", joke, "", memory.Now.Date.AddDays(2)));
        if (Fact.PetAsked(line) is { } kind) return talk.About(memory.Pet(Who.Id, other, kind) is { } name ? "knows pet" : "forgot", memory.Pet(Who.Id, other, kind) ?? kind, mine);
        if (!IsOpening(line, heard)) return null;
        foreach (var (_, fact, id) in memory.Due(other, memory.Now).Where(one => one.User == Who.Id))
        {
            if (AskAfter(fact, mine) is not { } reply) continue;
            memory.Said(id);
            return reply;
        }
        return null;
    }

    /// <summary>What is agreed stays in their memory.</summary>
    Reply Arrange(Situation here, string line, IReadOnlyList<string> mine, Heard heard)
    {
        var (other, key) = (here.Other, here.Other == "" ? "among others " + memory.Guest : here.Other);
        if (!plans.TryGetValue(key, out var plan)) plans.Add(key, plan = memory.Meeting(Who.Id, other) is { } known ? new Arrangement(known) : new Arrangement());
        var before = plan.IsAgreed ? plan.Fact : null;
        var reply = talk.Arrange(plan, line, mine, memory.Now, heard);
        var after = plan.IsAgreed ? plan.Fact : null;
        if (before != after && other != "") memory.Arrange(Who.Id, other, after);
        return reply;
    }

    Reply Say(Situation here, Func<IReadOnlyList<string>, Reply> say, bool isEarnest = false)
    {
        talk.Place = here.Place;
        if (here.Mine != null) return say(here.Mine);
        // What they said before the phone changed its language doesn't hold them to the old one, and what they said to somebody else wants no answer.
        if (language != tools.Texts.Language || guest != memory.Guest)
        {
            said.Clear();
            (language, guest) = (tools.Texts.Language, memory.Guest);
        }
        // Where a game goes on nobody makes speeches.
        var isBrief = !isEarnest && here.Place is Place.Quiz or Place.Karaoke or Place.Board;
        if (!said.TryGetValue(here.Place, out var mine)) said.Add(here.Place, mine = []);
        if (say(mine) is not { } reply) return null;
        if (isBrief && reply.Texts.Length > 1) reply = reply with { Texts = [reply.Texts[0]] };
        mine.InsertRange(0, reply.Texts.Reverse());
        if (mine.Count > SaidLately) mine.RemoveRange(SaidLately, mine.Count - SaidLately);
        return reply;
    }

    /// <summary>What the friend has just said, before they answer it: "potato? ok, I'll try".</summary>
    [GeneratedRegex(@"^[a-z' ]{2,20}\? +(?=(?:ok|okay|yeah|yes|sure|hm+|lol|haha|no|nah)\b.{4})(?!.*\?)", RegexOptions.IgnoreCase)]
    private static partial Regex Repeated();

    [GeneratedRegex(@"(?<=[.!…~。！～]) *(?:and |(?:what|how) about )?(?:you|yours)\? *$|(?<=[。！!～~ ]) *那?你(?:呢|有养吗|有養嗎)[?？] *$", RegexOptions.IgnoreCase)]
    private static partial Regex AsksBack();

    [GeneratedRegex(@"^(?:bro+|bruh|dude|mate|oi+|girl|sis|babe|psst|wagwan|niaje|howzit|(?:ay|ey) up|al+right (?=\w))(?: ?(?:mate|bro|love|pal|man))?[.!?~ ]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Hails();

    /// <summary>In short Chinese characters. A "yes" answers something else.</summary>
    [GeneratedRegex(@"^\s*(?:(?:hi+|hey+a?|hello+|hiya|yo|hola|good (?:morning|evening|afternoon))\b|👋|你好|嗨|哈[囉喽啰]|在吗|在不在|早)", RegexOptions.IgnoreCase)]
    private static partial Regex Greeting();
}
