/*
 * Trains one yes-or-no guess for each answer, on top of the language model that Learner adapts.
 * Run picks the mode from the options; the constructor then turns the talks into messages and
 * fills head, from an earlier file or from how often each answer fits. Learn hands Follow to the
 * Learner, which calls it on several threads and changes head in place between steps. Settle
 * afterwards moves only the last part of head, and Write stores everything. The constructor reads
 * a file in the order in which Write wrote it, so both must change together.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>Learns from the talks in content/talk/said which answers fit a message, and writes content/talk/learned.bin (<see cref="Listening"/>). Takes an hour or less.</summary>
sealed unsafe class LearnCommand
{
    const int Rounds = 3, RoundsOfNeed = 5, RoundsOnTop = 2, Step = 64, AtOnce = 4, Size = SentenceModel.Size, Both = 2 * Size, OneInMany = 8;

    const float GoingOn = 0.6f, Tiny = 0.001f, Stride = 3;

    const int Settling = 300;

    /// <summary>So much more counts what people have said of answers that they were shown, and so few other talks keep it from forgetting the rest.</summary>
    const int JudgedCounts = 3, OthersMeanwhile = 8;

    /// <summary>Behind answers that are all that would pass.</summary>
    const string NoOther = "!";

    /// <summary>Must never be forgotten.</summary>
    const string Serious = "inneed";

    /// <param name="Start">Where the message begins, after what was said before it.</param>
    /// <param name="Fits">The numbers of the answers that fit.</param>
    /// <param name="Others">Those that don't; null for all others.</param>
    /// <param name="IsWhole">Nothing else would pass.</param>
    sealed record Message(int[] Pieces, int Start, int[] Fits, int[] Others, bool IsWhole) : Lesson(Pieces);

    readonly Learner learner;
    /// <summary>
    /// The place of a name here is its number in Fits, Others and head, so the order must not
    /// change once messages are made.
    /// </summary>
    readonly string[] names;
    readonly bool goesOn;

    /// <summary>It goes on from need.bin, and needs little more than what is new.</summary>
    readonly bool knowsNeed;

    readonly List<Message> learning = [], testing = [];
    /// <summary>
    /// For each of the Both numbers of a message it holds one weight for each name, and after all
    /// of these one starting value for each name, from Both * names.Length on.
    /// </summary>
    readonly float[] head;

    public static int Run(string[] options)
    {
        if (options.Contains("topics")) return LearnTopics.Run(options);
        var talk = Path.Combine(Build.ContentBuild.FindRepository(), "content", "talk");
        var (learned, need, isNeed) = (Path.Combine(talk, "learned.bin"), Path.Combine(talk, "need.bin"), options.Contains("need"));
        // With need and on it continues need.bin; with need alone it starts from learned.bin, of
        // which only the additions and the row for the one answer are of use; with neither need,
        // on nor settle it begins anew.
        var command = new LearnCommand(talk, isNeed && options.Contains("on") ? need : isNeed || options.Contains("on") || options.Contains("settle") ? learned : null, isNeed || options.Contains("judged") || options.Contains("settle"), isNeed ? Serious : null);
        if (!options.Contains("settle")) command.Learn(options.Contains("test"));
        if (!isNeed) command.Settle();
        command.Write(isNeed ? need : learned);
        return 0;
    }

    /// <param name="learned">What it goes on from; null to begin anew.</param>
    /// <param name="isBrief">Learns only what people have judged, and a few others.</param>
    /// <param name="only">The one answer that it learns about; null for all.</param>
    LearnCommand(string folder, string learned, bool isBrief, string only)
    {
        // Numbers are taken from it one after another: names, additions, table, starting values.
        // Another order would read the wrong ones.
        using var earlier = learned == null ? null : new Numbers(learned);
        goesOn = earlier != null;
        var earlierNames = earlier?.Text().Trim().Split(' ') ?? [];
        knowsNeed = earlierNames is [Serious];
        learner = new Learner(folder, goesOn ? new Additions(earlier) : null);
        // An empty line ends a talk. The last " : " parts a message from its answers, so "a : b :
        // c" is the text "a : b" with the answer "c". A name with "!" before it was judged not to
        // fit.
        var talks = new[] { "english", "chinese", "judged" }.SelectMany(name => File.ReadAllText(Path.Combine(folder, "said", name + ".txt")).Split("\n\n")).Select(one => one.Split('\n').Where(line => line.Contains(" : ") && line[0] != '#').Select(line => (Text: line[..line.LastIndexOf(" : ")], Fits: line[(line.LastIndexOf(" : ") + 3)..].Split(' '))).ToList()).Where(one => one.Count > 0).ToList();
        // What people ask their friends about is harmless.
        if (only != null) talks.AddRange(TalkFiles.WithExamples(folder).SelectMany(file => Examples.In(File.ReadAllText(Path.Combine(folder, file + ".txt")))).SelectMany(topic => topic.Sentences).Select(text => new List<(string Text, string[] Fits)> { (text, []) }));
        names = only != null ? [only] : [.. talks.SelectMany(one => one).SelectMany(line => line.Fits).Select(name => name.TrimStart('!')).Where(name => name != "").Distinct().Order(StringComparer.Ordinal)];
        for (var i = 0; i < talks.Count; i++)
        {
            // Kept for learning is talk 9, as 9 % 8 is 1, and for testing talk 64, as 64 % 64 is
            // 0; talk 10 stays only if somebody judged it or it is about the serious answer. If
            // need is known already, every sixteenth takes the place of every eighth: 17, but not
            // 9.
            if (isBrief && i % (knowsNeed ? 2 * OthersMeanwhile : OthersMeanwhile) != 1 && i % (OthersMeanwhile * OneInMany) > 0 && !talks[i].Any(line => line.Fits.Contains(Serious) || (knowsNeed ? line.Fits is ["!" + Serious] : IsJudged(line.Fits)))) continue;
            var before = new List<List<int>>();
            foreach (var (text, fits) in talks[i])
            {
                var now = learner.Reader.Read(text);
                // With the names asks-time, hello, inneed and joke, "hello !" gives Fits hello and
                // Others joke: asks- names and the serious one are left open, not counted as
                // wrong. "hello !joke" gives the same Others because joke is named. Without any
                // "!" Others is null. Whole talks go to one list, so testing never sees a talk
                // that was learned from in part.
                var (pieces, start) = MessageReader.Join(before, now);
                (i % OneInMany == 0 ? testing : learning).Add(new Message(pieces, start, Places(fits.Where(name => name[0] != '!')), IsJudged(fits) ? Places(fits.Contains(NoOther) ? names.Where(name => !name.StartsWith("asks-", StringComparison.Ordinal) && name != Serious && !fits.Contains(name)) : fits.Where(name => name[0] == '!').Select(name => name[1..])) : null, fits.Contains(NoOther)));
                before.Add(now);
            }
        }
        head = new float[(Both + 1) * names.Length];
        for (var i = 0; i < names.Length; i++)
        {
            // One more and two more keep the share off 0 and 1, where the logarithm would be
            // infinite. If 3 of 98 messages fit, it is 4 / 100, and the start is ln(0.04 / 0.96),
            // about -3.18; with all weights at zero, Chances gives back 0.04.
            var share = (learning.Count(one => one.Fits.Contains(i)) + 1f) / (learning.Count + 2);
            head[Both * names.Length + i] = MathF.Log(share / (1 - share));
        }
        if (!goesOn) return;
        // The file has a row for each name, head a row for each number, so they are turned here. A
        // name that is gone has place -1 and is passed over; a new one keeps zero weights and the
        // start from above.
        var (rows, one, places) = (earlier.Table(earlierNames.Length, Both), new float[Both], earlierNames.Select(name => Array.IndexOf(names, name)).ToArray());
        for (var i = 0; i < places.Length; i++)
        {
            rows.Read(i, one);
            for (var k = 0; k < Both && places[i] >= 0; k++) head[k * names.Length + places[i]] = one[k];
        }
        var middles = earlier.Floats(places.Length);
        for (var i = 0; i < places.Length; i++)
            if (places[i] >= 0) head[Both * names.Length + places[i]] = middles[i];
    }

    bool IsAlone => names.Length == 1;

    static bool IsJudged(string[] fits) => fits.Any(name => name[0] == '!');

    /// <summary>
    /// Names that aren't learned are dropped, so when it learns about one answer only, a message
    /// that fits others ends up with no Fits and counts as one that doesn't mean it.
    /// </summary>
    int[] Places(IEnumerable<string> some) => [.. some.Select(name => Array.IndexOf(names, name)).Where(place => place >= 0)];

    /// <param name="isTest">Keeps one talk in eight out, and tells how well those are understood.</param>
    void Learn(bool isTest)
    {
        // The lists are copied because the Learner shuffles what it gets. The last names.Length
        // numbers of head are the starting values, which are not pulled towards zero as the
        // weights are.
        learner.Learn(isTest ? learning.ToArray() : [.. learning, .. testing], knowsNeed ? RoundsOnTop : IsAlone ? RoundsOfNeed : goesOn ? 1 : Rounds, Step, goesOn ? GoingOn : 1, Follow, head, names.Length, (round, reader) => { if (isTest) Tell(round, reader); });
    }

    /// <summary>Answers that are seldom the best, but often good enough, are chosen too seldom: how likely each is in general is told by the messages with all that would pass.</summary>
    void Settle()
    {
        var messages = learning.Concat(testing).Where(one => one.IsWhole).ToArray();
        // Turns each chance back into the sum before the curve, so that a shift can be added to
        // it. Clamping keeps 0 and 1 from becoming infinite. The model runs just once here, as the
        // shift doesn't change what it reads.
        var likely = learner.Each(messages, (reader, place, i) => Chances(Together(reader, place, messages[i])).Select(chance => MathF.Log(Math.Clamp(chance, Tiny, 1 - Tiny) / (1 - Math.Clamp(chance, Tiny, 1 - Tiny)))).ToArray());
        Parallel.For(0, names.Length, name =>
        {
            // An answer that fits none of these would be pushed down at every step, so it keeps
            // its value.
            if (!messages.Any(one => one.Fits.Contains(name))) return;
            // Moves until the average chance equals the part of the messages that the answer fits.
            // With an average of 0.1 and a part of 0.3, the first step adds 0.2 * 3 = 0.6.
            var more = 0f;
            for (var step = 0; step < Settling; step++)
                more -= messages.Select((one, i) => 1 / (1 + MathF.Exp(-likely[i][name] - more)) - (one.Fits.Contains(name) ? 1 : 0)).Average() * Stride;
            head[Both * names.Length + name] += more;
        });
    }

    void Tell(int round, LearningReader reader)
    {
        if (!IsAlone)
        {
            Console.WriteLine($"\nround {round}: {100 * Right(reader, false):F1} in 100 answers were marked as fitting; of those that people have judged, {100 * Right(reader, true):F1}");
            return;
        }
        var chances = testing.Chunk(AtOnce).SelectMany(some =>
        {
            reader.Read([.. some.Select(one => one.Pieces)]);
            return some.Select((one, i) => (IsMeant: one.Fits.Length > 0, Chance: Chances(Together(reader, i, one))[0])).ToArray();
        }).ToList();
        foreach (var sure in new[] { 0.3f, 0.5f, 0.7f, 0.9f })
            Console.WriteLine($"\nround {round}, from {sure} on: heard {Share(true, sure):F1} in 100 that mean it, and {Share(false, sure):F2} of the others");

        double Share(bool isMeant, float sure) => 100 * chances.Where(one => one.IsMeant == isMeant).Average(one => one.Chance >= sure ? 1 : 0);
    }

    /// <summary>How a message is read as a whole: what its pieces mean, and what those before it do.</summary>
    static float[] Together(LearningReader reader, int number, Message message)
    {
        // The first half is the average of the message's own pieces, the second that of those
        // before it. With 10 pieces and Start 6, the last four count 1/4 each, the first six 1/6
        // each. With Start 0 the second half stays zero.
        var (whole, (at, count)) = (new float[Both], reader.PlaceOf(number));
        for (var i = 0; i < count; i++)
        {
            var (side, share) = i >= message.Start ? (0, 1f / (count - message.Start)) : (Size, 1f / message.Start);
            for (var k = 0; k < Size; k++) whole[side + k] += reader.Result[(at + i) * Size + k] * share;
        }
        return whole;
    }

    float[] Chances(float[] whole)
    {
        // ToArray copies the starting values, so adding to them leaves head alone. Each answer
        // gets its own chance, and they needn't add up to one.
        var chances = head.AsSpan(Both * names.Length).ToArray();
        for (var k = 0; k < Both; k++)
            if (whole[k] != 0)
                for (var i = 0; i < chances.Length; i++) chances[i] += whole[k] * head[k * chances.Length + i];
        for (var i = 0; i < chances.Length; i++) chances[i] = 1 / (1 + MathF.Exp(-chances[i]));
        return chances;
    }

    /// <summary>
    /// Needs the messages to have been read by this pupil's reader just before. Results are added
    /// to OffHead and Off, since one pupil may take several parts of a step and all pupils are
    /// summed later.
    /// </summary>
    void Follow(Pupil pupil, Message[] messages, int all)
    {
        var reader = pupil.Reader;
        for (var number = 0; number < messages.Length; number++)
        {
            var (message, whole) = (messages[number], Together(reader, number, messages[number]));
            // Chance minus 1 for what fits, chance minus 0 for the rest. A chance of 0.7 for a
            // fitting answer gives -0.3, or -0.9 if people judged the message; answers they didn't
            // judge are then set to 0 and teach nothing.
            var off = Chances(whole);
            foreach (var fits in message.Fits) off[fits]--;
            if (message.Others != null)
                for (var i = 0; i < off.Length; i++) off[i] = message.Fits.Contains(i) || message.Others.Contains(i) ? off[i] * JudgedCounts : 0;
            for (var i = 0; i < off.Length; i++) pupil.OffHead[Both * off.Length + i] += off[i] /= all;
            var (at, count) = reader.PlaceOf(number);
            for (var k = 0; k < Both; k++)
            {
                var sum = 0f;
                for (var i = 0; i < off.Length; i++)
                {
                    pupil.OffHead[k * off.Length + i] += whole[k] * off[i];
                    sum += head[k * off.Length + i] * off[i];
                }
                // Mirrors Together: what was averaged over these pieces goes back to them in equal
                // parts. With Start 0 the second range is empty, so nothing is divided by zero.
                var (from, to) = k < Size ? (message.Start, count) : (0, message.Start);
                for (var i = from; i < to; i++) reader.Off[(at + i) * Size + k % Size] += sum / (to - from);
            }
        }
    }

    float Right(LearningReader reader, bool isJudged)
    {
        // Right means that the likeliest candidate is one that fits. For judged messages the
        // candidates are only the answers named in Fits and Others, for the rest all but the asks-
        // ones.
        var (right, all) = (0, testing.Where(one => one.Others != null == isJudged).ToList());
        foreach (var some in all.Chunk(AtOnce))
        {
            reader.Read([.. some.Select(one => one.Pieces)]);
            for (var i = 0; i < some.Length; i++)
            {
                var chances = Chances(Together(reader, i, some[i]));
                var known = isJudged ? some[i].Fits.Concat(some[i].Others) : Enumerable.Range(0, names.Length).Where(name => !names[name].StartsWith("asks-", StringComparison.Ordinal));
                if (some[i].Fits.Contains(known.MaxBy(name => chances[name]))) right++;
            }
        }
        return (float)right / Math.Max(1, all.Count);
    }

    void Write(string path)
    {
        using var to = new BinaryWriter(File.Create(path));
        Numbers.Write(to, string.Join(' ', names));
        learner.Write(to);
        // Back to a row for each name: with 5 names, number 3 of name 2 stands at 2 * Both + 3 in
        // the file and comes from 3 * 5 + 2 = 17 in head.
        var turned = new float[Both * names.Length];
        for (var i = 0; i < turned.Length; i++) turned[i] = head[i % Both * names.Length + i / Both];
        Numbers.Write(to, turned, Both);
        to.Write(MemoryMarshal.AsBytes(head.AsSpan(Both * names.Length)));
    }
}
