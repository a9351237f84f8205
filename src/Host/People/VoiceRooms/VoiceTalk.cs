using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Host.People.VoiceRooms;

/// <summary>One thing after the other that several people say (content/talk/voice-rooms.txt, whose first lines explain the form).</summary>
sealed record VoiceTalk(string Subject, List<VoiceTalk.Line> Lines)
{
    /// <param name="Who">0 for A, 1 for B and so on.</param>
    public sealed record Line(int Who, string English, string Chinese)
    {
        public string In(string language) => language.StartsWith("zh", StringComparison.Ordinal) ? Chinese : English;
    }

    /// <summary>What people say to each sign; a photo's sign names it.</summary>
    public static readonly Dictionary<string, List<Line>> Signs = [];

    /// <summary>What rooms are called, and what is talked about there.</summary>
    public static readonly List<Line> Subjects = [];

    public static readonly List<VoiceTalk> All = Read();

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
                Subjects.Add(Words(0, line[2..]));
                sign = null;
            }
            else if (sign != null) sign.Add(Words(0, line));
            else
            {
                if (open == null) talks.Add(open = new VoiceTalk(Subjects[^1].English, []));
                open.Lines.Add(Words(line[0] - 'A', line[3..]));
            }
        }
        return talks;

        static Line Words(int who, string text) => text.Split('|', StringSplitOptions.TrimEntries) is [var english, var chinese] ? new(who, english, chinese) : throw new FormatException(text);
    }
}
