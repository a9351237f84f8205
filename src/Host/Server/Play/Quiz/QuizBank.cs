/*
 * Reads the quiz's questions once, on first use, into two lists: those with a subject and a
 * daring, and those about words, which hold a placeholder. Choose orders the first list for a
 * round and About fills the second with the players' words. Understand goes the other way, from a
 * text back to the question that says how people answer it.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Play.Quiz;

/// <summary>All questions: content/talk/quiz-questions.txt.</summary>
public static class QuizBank
{
    const string Word = "{word}";
    const double Alike = 0.25;

    /// <summary>
    /// An Id is the place within its own list, so a question and one about words can share it.
    /// Moving lines in the text changes Ids, and Choose looks up by Id what was asked.
    /// </summary>
    static readonly List<QuizQuestion> questions = [], aboutWords = [];
    static readonly Dictionary<string, QuizQuestion> texts = [];

    static QuizBank()
    {
        // Lines before the first heading get no subject and daring 1.
        var (subject, daring, isAboutWords) = (QuizSubject.None, 1, false);
        foreach (var line in People.Talk.Text("quiz-questions").Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#'))
        {
            if (line[0] == '=')
            {
                // "= love 2" opens questions on Love with daring 2, whatever the case of the
                // letters; "= words" opens those about words, where subject and daring don't
                // count. An unknown subject throws, and the class can't be used from then on.
                var head = line[1..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                isAboutWords = head[0] == "words";
                if (!isAboutWords) (subject, daring) = (Enum.Parse<QuizSubject>(head[0], true), int.Parse(head[1]));
                continue;
            }
            var to = isAboutWords ? aboutWords : questions;
            to.Add(QuizQuestion.Read(to.Count, isAboutWords ? QuizSubject.None : subject, isAboutWords ? 1 : daring, line));
        }
        // Questions about words are left out: with the placeholder still in them they would match
        // no text that was asked.
        foreach (var question in questions) (texts[question.English], texts[question.Chinese]) = (question, question);
    }

    public static IReadOnlyList<QuizQuestion> All => questions;

    /// <summary>Fitting ones in random order, mostly as daring as asked for; what was asked lately comes last.</summary>
    public static IEnumerable<QuizQuestion> Choose(QuizSubject subjects, int daring, IReadOnlyDictionary<int, long> asked, Random random) => questions
        .Where(one => (subjects == QuizSubject.None || (one.Subject & subjects) != 0) && one.Daring <= daring)
        .Select(one => (Question: one, Order: random.NextDouble() * (one.Daring == daring ? 1 : 3)))
        .OrderBy(one => asked.GetValueOrDefault(one.Question.Id)).ThenBy(one => one.Order).Select(one => one.Question);

    /// <summary>Questions about key words, each word as often as the others.</summary>
    public static IEnumerable<string> About(IReadOnlyList<string> words, string language, Random random) =>
        aboutWords.OrderBy(_ => random.Next()).Select((one, i) => one.In(language).Replace(Word, words[i % words.Count]));

    /// <summary>What people understand by a question: itself, or for one of somebody's own the most similar.</summary>
    public static QuizQuestion Understand(string text)
    {
        if (texts.TryGetValue(text, out var known)) return known;
        var said = Parts(text);
        // Both languages are tried and the better one counts. A question about words is found here
        // too, because all but the filled-in word is the same.
        var (nearest, nearness) = questions.Concat(aboutWords)
            .Select(one => (one, Nearness: Math.Max(Common(said, Parts(one.English)), Common(said, Parts(one.Chinese))))).MaxBy(one => one.Nearness);
        // A stand-alone question with Id -1, which is in neither list, and plain answers from 1 to
        // 20.
        return nearness > Alike ? nearest : new QuizQuestion(-1, QuizSubject.None, 1, "brave", 1, 20, false, text, text);
    }

    /// <summary>
    /// Shared parts divided by all different parts. Two sets of 5 with 2 in common give 2 / 8 =
    /// 0.25, which is not yet above Alike; 3 in common give 3 / 7. Nothing in common gives 0 at
    /// once, which also spares two empty sets the division by zero.
    /// </summary>
    static double Common(HashSet<string> one, HashSet<string> other) => one.Count(other.Contains) is > 0 and var common ? (double)common / (one.Count + other.Count - common) : 0;

    /// <summary>Words, and pairs of Chinese characters.</summary>
    static HashSet<string> Parts(string text)
    {
        var parts = text.ToLowerInvariant().Split([' ', ',', '.', '?', '!', ':', '"', '(', ')'], StringSplitOptions.RemoveEmptyEntries).Where(word => char.IsAsciiLetterOrDigit(word[0])).ToHashSet();
        // Chinese has no spaces to split at, so neighbours are paired: three characters give two
        // overlapping pairs.
        for (var i = 1; i < text.Length; i++)
            if (text[i] > 0x2E80 && text[i - 1] > 0x2E80) parts.Add(text[(i - 1)..(i + 1)]);
        return parts;
    }
}
