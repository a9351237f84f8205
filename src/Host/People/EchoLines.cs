/*
 * Chooses what people answer to a post, and once gives older posts such answers in bulk. The lines
 * come from an embedded resource, read when the class is first used and kept by language; Answers
 * narrows them to those that fit the post's words and mood. Answer picks a single one, while Seed
 * has Gather deal a shuffled set to many people. Show turns a text into the form that an echo
 * keeps.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Host.Server.Posts;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>What people answer to a post (content/talk/echoes.txt), and who has done so before the first start.</summary>
static class EchoLines
{
    /// <summary>
    /// Added to a random sort key from 0 to 1 where the writer's bot is Neighbours.Bot: a draw of
    /// 0.1 becomes 0.7 and still comes before 0.8.
    /// </summary>
    const double LessKnown = 0.6;
    /// <summary>
    /// Random.Next excludes its upper bound: the first 36 posts get 5 to 40 answers, the others 0
    /// to 4.
    /// </summary>
    const int Best = 36, FewestOfBest = 5, MostOfBest = 41, MostOfOthers = 5;
    const long Minute = 60_000;

    /// <summary>0 for what is serious, 1 for what speaks of the same, 2 for the same mood, 3 for what always fits.</summary>
    const int Serious = 0, Same = 1, OfMood = 2, Always = 3, Never = 4;

    static readonly Mood[] low = [.. "sad angry scared".Split(' ').Select(Mood.Of)];

    /// <summary>Lines by language, each with the mood or the words that it answers.</summary>
    static readonly ILookup<string, (int Fit, Mood Mood, Phrase[] Words, string Text)> lines = Read().ToLookup(line => Language(line.Text));

    static IEnumerable<(int Fit, Mood Mood, Phrase[] Words, string Text)> Read()
    {
        using var stream = typeof(EchoLines).Assembly.GetManifestResourceStream("talk/echoes") ?? throw new FileNotFoundException("echoes");
        using var reader = new StreamReader(stream);
        // Lines without exactly one bar, and those beginning with #, are dropped. "sad | Oh no"
        // becomes an OfMood line without words; "any" leaves mood and words both null, by which
        // Fits knows it.
        return [.. reader.ReadToEnd().Split('\n').Select(line => line.Split('|', StringSplitOptions.TrimEntries)).Where(parts => parts.Length == 2 && !parts[0].StartsWith('#'))
            .Select(parts => parts[0] switch
            {
                ['!' or '~', .. var words] => (parts[0][0] == '!' ? Serious : Same, null, Phrase.List(words), parts[1]),
                "any" => (Always, null, null, parts[1]),
                var mood => (OfMood, Mood.Of(mood), (Phrase[])null, parts[1]),
            })];
    }

    /// <summary>
    /// One Chinese character makes a mixed text zh; an empty text is en. Lines and posts pass the
    /// same test, so their keys agree.
    /// </summary>
    static string Language(string text) => text.Any(letter => letter is >= '\u4e00' and < '\ua000') ? "zh" : text.Any(letter => letter is >= '\u0e00' and < '\u0e80') ? "th" : "en";

    /// <summary>In the post's language: to what it speaks of, else to its mood.</summary>
    /// <param name="said">What others have answered already.</param>
    public static string Answer(string post, IReadOnlySet<string> said, Random random)
    {
        var all = Answers(post);
        var left = all.Where(line => !said.Contains(line.Text)).ToList();
        if (left.Count == 0) left = all;
        // The lowest Fit is the closest. Of 1, 2, 2 and 3 the first is taken; once that is said,
        // one of the 2s. Min throws on an empty list, so Answers must find something.
        var best = left.Min(line => line.Fit);
        var fitting = left.FindAll(line => line.Fit == best);
        return fitting[random.Next(fitting.Count)].Text;
    }

    static List<(int Fit, string Text)> Answers(string post)
    {
        if (InNeed.In(post) == InNeed.Themselves) return SmallTalk.CaringWords(InNeed.Post, Language(post) == "zh").ConvertAll(text => (Serious, text));
        var (mood, message) = (Mood.Of(post), new Message(post));
        var all = lines[Language(post)].Select(line => (Fit: Fits(line) ? line.Fit : Never, line.Text)).Where(line => line.Fit != Never).ToList();
        // A serious line drops the lighter ones, except that a sad post keeps those of its mood;
        // low[0] is "sad", so the order in that array matters. Fits has already kept ~ and "any"
        // lines from low moods.
        return all.Exists(line => line.Fit == Serious) ? all.FindAll(line => line.Fit == Serious || line.Fit == OfMood && mood == low[0]) : all;

        bool Fits((int Fit, Mood Mood, Phrase[] Words, string Text) line) =>
            line.Words != null ? (line.Fit == Serious || !low.Contains(mood)) && line.Words.Any(phrase => phrase.Fits(message, out _)) : line.Mood == null ? !low.Contains(mood) : line.Mood == mood;
    }

    public static JObject Show(string who, string text) => new()
    {
        ["timbre_id"] = Stories.TimbreOf(who).Id.ToString(),
        ["final_text"] = text, ["voice_to_text"] = text, ["origin_voice_text"] = text,
        ["voice_emotion_color"] = Mood.Of(text).Colour,
    };

    /// <summary>The posts that most people know have been answered by many, others by a few.</summary>
    public static void Seed(ServerTools tools, int seed)
    {
        if (tools.Store.First($"select value from setting where key = 'echoes'") != null) return;
        var random = new Random(seed);
        // Takes a user's newest acted post; if that is private or empty, no older one replaces it.
        // Sorting by id first gives the seeded draws a fixed order to fall on.
        var posts = tools.Store.Rows($"""
            select p.id, p.user, p.text, p.at, u.bot from post p join user u on u.id = p.user
            where p.acted <> '' and p.privacy = 0 and p.text <> '' and p.id in (select max(id) from post where acted <> '' group by user) order by p.id
            """).OrderBy(row => random.NextDouble() + (row.Number(4) == Neighbours.Bot ? LessKnown : 0)).ToList();
        var people = tools.Store.Rows($"select id from user where bot > 0 and is_private = 0 and status = 0 and outfit <> ''").Select(row => row.Text(0)).ToArray();
        var acting = new Acting(tools.Catalogue);
        var actions = Mood.All.Append(Mood.Calm).ToDictionary(mood => mood, acting.Of);
        var echoes = new Echoes(tools);
        tools.Store.Transaction(() =>
        {
            foreach (var (place, post) in posts.Index())
            {
                random.Shuffle(people);
                var count = place < Best ? random.Next(FewestOfBest, MostOfBest) : random.Next(MostOfOthers);
                Gather(echoes, post, people.Where(one => one != post.Text(1)).Take(count), mood => actions[mood], tools.NowMs, random);
            }
            // Written in the same transaction as the echoes, so an interrupted run starts again.
            // FirstStart.Postpone reads this time.
            tools.Store.Run($"insert into setting values('echoes', {tools.NowMs.ToString()}) on conflict do nothing");
        });
    }

    /// <summary>These have answered a post, one after the other since it was told.</summary>
    /// <param name="post">Its id, writer, text and time.</param>
    internal static void Gather(Echoes echoes, Row post, IEnumerable<string> people, Func<Mood, JObject> acting, long now, Random random)
    {
        var (id, writer, at, all) = (post.Number(0), post.Text(1), post.Number(3), people.ToList());
        // Ten minutes and four people give answers after 2, 4, 6 and 8 minutes. Minute is the
        // least span, so answers to a brand-new post still differ in time, though they may lie
        // just after now.
        var step = Math.Max(Minute, now - at) / (all.Count + 1);
        var answers = Answers(post.Text(2)).ToArray();
        random.Shuffle(answers);
        foreach (var (i, who) in all.Index())
        {
            var text = answers[i % answers.Length].Text;
            echoes.Add(new Echo(0, id, writer, who, at + step * (i + 1)) { Kind = Echo.Words, Show = Show(who, text), Action = acting(Mood.Of(text)) }, "", out _);
        }
    }
}
