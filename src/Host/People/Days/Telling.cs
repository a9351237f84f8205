using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.People.Days;

/// <summary>Something to tell everybody: a line of content/talk/posts.txt, whose first lines explain the form.</summary>
/// <param name="Of">Whose section it stands in; empty for what anybody may tell.</param>
/// <param name="Own">In the writer's language, where that is another one.</param>
sealed record Telling(string Of, string English, string Chinese, string Own)
{
    /// <summary>Told by whom they visited, by whom they had as a guest, or by a friend who was in the room of the person at the window.</summary>
    const string Guest = "guest", Host = "host", Yours = "yours";

    public static readonly IReadOnlyList<Telling> All = Read();

    static readonly HashSet<string> holidays = [.. "newyear valentine aprilfools songkran catday halloween christmaseve christmas newyearseve lunarnewyear lanterns dragonboat midautumn".Split(' ')];

    /// <summary>What the moment must be like.</summary>
    public string[] When { get; init; } = [];

    /// <summary>What the same person has told some days before.</summary>
    public Telling Before { get; init; }

    public bool IsOfGuest { get; init; }
    public bool IsOfHost { get; init; }
    public bool IsOfYou { get; init; }

    public bool IsOfHoliday => When.Any(holidays.Contains);

    /// <summary>Own life, at any time.</summary>
    public bool IsPlain => When.Length == 0 && Before == null && Of != "" && !IsOfGuest && !IsOfHost;

    /// <summary>As somebody says it, and what others read below it.</summary>
    public (string Text, JObject Words) By(Profile who, string language, string you)
    {
        var isChinese = language.StartsWith("zh", StringComparison.Ordinal);
        var text = Own != "" ? Own : isChinese && who.Region is ("SG" or "TW") ? Chinese : English;
        return (Named(text), new JObject { ["en"] = Named(English), ["zh"] = Named(Chinese) });

        string Named(string words) => words.Replace("{you}", you);
    }

    static List<Telling> Read()
    {
        using var stream = typeof(Telling).Assembly.GetManifestResourceStream("talk/posts") ?? throw new FileNotFoundException("posts");
        using var reader = new StreamReader(stream);
        var (all, of) = (new List<Telling>(), "");
        foreach (var raw in reader.ReadToEnd().Split('\n'))
        {
            var line = raw.Trim();
            if (line == "" || line[0] == '#') continue;
            if (raw[0] != ' ')
            {
                of = line == "Everybody" ? "" : line;
                continue;
            }
            var goesOn = line[0] == '+';
            if (goesOn) line = line[1..].Trim();
            string[] when = [];
            if (line[0] == '[')
            {
                when = line[1..line.IndexOf(']')].Split(' ');
                line = line[(line.IndexOf(']') + 1)..];
            }
            var parts = line.Split('|', StringSplitOptions.TrimEntries);
            all.Add(new Telling(of, parts[0], parts.ElementAtOrDefault(1) ?? "", parts.ElementAtOrDefault(2) ?? "")
            {
                When = [.. when.Except([Guest, Host, Yours])], Before = goesOn ? all[^1] : null,
                IsOfGuest = when.Contains(Guest), IsOfHost = when.Contains(Host), IsOfYou = when.Contains(Yours),
            });
        }
        return all;
    }
}
