using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Host.People.VoiceRooms;

/// <summary>One thing after the other that several people say (content/talk/voice-rooms.txt, whose first lines explain the form).</summary>
sealed record VoiceTalk(VoiceTalk.Subject About, List<VoiceTalk.Line> Lines)
{
    /// <param name="Who">0 for A, 1 for B and so on.</param>
    public sealed record Line(int Who, string English, string Chinese)
    {
        public string In(string language) => language.StartsWith("zh", StringComparison.Ordinal) ? Chinese : English;
    }

    /// <summary>What a room is called, and its talks are about.</summary>
    /// <param name="IsElse">It takes the place of the one before at hours that aren't that one's.</param>
    public sealed record Subject(string English, string Chinese, int From, int To, bool IsElse)
    {
        public string In(string language) => new Line(0, English, Chinese).In(language);

        public bool Fits(int hour) => From < To ? hour >= From && hour < To : hour >= From || hour < To;
    }

    /// <summary>What people say to each sign; a photo's sign names it.</summary>
    public static readonly Dictionary<string, List<Line>> Signs = [];

    public static readonly List<Subject> Subjects = [];

    public static readonly List<VoiceTalk> All = Read();

    /// <summary>As many at any hour.</summary>
    public static List<Subject> At(int hour) => [.. Subjects.Where(one => !one.IsElse).Select(one => one.Fits(hour) ? one : Subjects[Subjects.IndexOf(one) + 1])];

    public int People => Lines.Max(line => line.Who) + 1;

    static List<VoiceTalk> Read()
    {
        using var stream = typeof(VoiceTalk).Assembly.GetManifestResourceStream("talk/voice-rooms") ?? throw new FileNotFoundException("voice-rooms");
        using var reader = new StreamReader(stream);
        var talks = new List<VoiceTalk>();
        VoiceTalk open = null;
        List<Line> sign = null;
        foreach (var line in reader.ReadToEnd().Split('\n').Select(line => line.Trim()))
        {
            if (line.StartsWith('#')) continue;
            if (line == "") open = null;
            else if (line[0] == '@') Signs.Add(line[2..], sign = []);
            else if (line[0] == '=')
            {
                Subjects.Add(About(line[2..].Split('|', StringSplitOptions.TrimEntries)));
                sign = null;
            }
            else if (sign != null) sign.Add(Words(0, line));
            else
            {
                if (open == null) talks.Add(open = new VoiceTalk(Subjects[^1], []));
                open.Lines.Add(Words(line[0] - 'A', line[3..]));
            }
        }
        return talks;

        static Subject About(string[] parts) => parts is [var english, var chinese, .. var hours]
            ? hours is [var given] && given.Split('-') is [var from, var to] ? new(english, chinese, int.Parse(from, CultureInfo.InvariantCulture), int.Parse(to, CultureInfo.InvariantCulture), false) : new(english, chinese, 0, 24, hours is ["else"])
            : throw new FormatException(string.Join('|', parts));

        static Line Words(int who, string text) => text.Split('|', StringSplitOptions.TrimEntries) is [var english, var chinese] ? new(who, english, chinese) : throw new FormatException(text);
    }
}
