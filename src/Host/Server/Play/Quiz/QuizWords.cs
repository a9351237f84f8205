using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Play.Quiz;

/// <summary>What is said around the quiz, by sign: content/talk/quiz-host.txt and quiz-remarks.txt, whose first lines explain the form.</summary>
public sealed class QuizWords
{
    public sealed record Line(string English, string Chinese)
    {
        public string In(string language) => language.StartsWith("zh", StringComparison.OrdinalIgnoreCase) ? Chinese : English;
    }

    public static readonly QuizWords Host = new("quiz-host"), Remarks = new("quiz-remarks");

    readonly Dictionary<string, List<Line>> lines = [];

    /// <param name="name">Of a file of that form in content/talk.</param>
    internal QuizWords(string name)
    {
        List<Line> under = null;
        foreach (var line in People.Talk.Text(name).Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#'))
        {
            if (line[0] == '@') lines.Add(line[1..].Trim(), under = []);
            else if (line.Split('|', StringSplitOptions.TrimEntries) is [var english, var chinese]) under!.Add(new(english, chinese));
            else throw new FormatException($"{name}: not in two languages: {line}");
        }
    }

    public IReadOnlyDictionary<string, List<Line>> All => lines;

    /// <summary>Empty for a sign that nobody speaks of.</summary>
    public IReadOnlyList<Line> this[string sign] => lines.GetValueOrDefault(sign) ?? [];
}
