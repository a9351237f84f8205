/*
 * Turns the text of a song into its words, melody, choruses and a score for the band. Read goes
 * through it line by line: bands and parts are only collected, and each "play" then sets a part on
 * the timeline, phrase by phrase. Times are counted in quarter notes and become seconds by the
 * tempo when they are stored in the song. Everything gathers in fields, so a reader serves for one
 * song. Whatever can't be understood ends the reading with an exception that names the line.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Content.Sounds;

namespace Host.Songs;

/// <summary>Reads a song as it is written in content/songs, and lets its band play.</summary>
sealed class SongReader(string id)
{
    /// <summary>How the notes of a song are counted.</summary>
    const double Step = 0.5;

    /// <summary>What an instrument does over and over, whatever the chords are.</summary>
    sealed record Pattern(string Instrument, string Options, int Low, double Step, List<(string Sign, double Length)> Signs);

    /// <summary>A breath of the melody with the chords under it.</summary>
    sealed class Phrase
    {
        public readonly List<(Harmony Chord, double Length)> Chords = [];
        public readonly List<(string Instrument, string Options, string Notes)> Lines = [];
        /// <summary>
        /// Null when nobody sings in this phrase; a null height within it is a rest. Lengths are in
        /// quarter notes.
        /// </summary>
        public List<(int? Height, double Length)> Tune;
        /// <summary>
        /// How many quarter notes before the phrase its melody begins.
        /// </summary>
        public double Early;

        /// <summary>
        /// The chords alone decide how long a phrase is; the melody has to fit in.
        /// </summary>
        public double Length => Chords.Sum(one => one.Length);
    }

    sealed record Part(string Name, List<Phrase> Phrases)
    {
        public List<Pattern> Band = [];

        /// <summary>The words of the last time.</summary>
        public List<string> Words = [];
    }

    readonly Dictionary<string, List<Pattern>> bands = [];
    readonly Dictionary<string, Part> parts = [];
    readonly List<SongLine> lines = [];
    readonly List<Chorus> choruses = [];
    readonly Score score = new("") { Loudness = -14 };
    Both title, from;
    /// <summary>
    /// The time is where the next phrase begins, in quarter notes.
    /// </summary>
    double bar = 4, time;
    int number;

    public Song Read(string text)
    {
        List<Pattern> band = null;
        Part part = null, playing = null;
        List<string> words = [];
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var line = raw.Trim();
            if (line is "" or ['#', ..]) continue;
            var (key, rest) = line.Split(' ', 2) is [var first, var more] ? (first, more.Trim()) : (line, "");
            // From the first "play" on, any other line is words, so tempo, bands and parts have to
            // stand above it. A line of words can't have "play" as its first word.
            if (playing != null && key != "play")
            {
                words.Add(line);
                continue;
            }
            switch (key)
            {
                case "song": title = InBoth(rest); break;
                case "from": from = InBoth(rest); break;
                case "tempo": score.Tempo = Number(rest); break;
                case "bar": bar = Number(rest); break;
                case "room": score.Room = Number(rest); break;
                case "band":
                    bands.Add(rest, band = []);
                    // With no part open, the instrument lines that follow go to the band.
                    part = null;
                    break;
                case "part":
                    var names = rest.Split(' ');
                    parts.Add(names[0], part = new(names[0], []));
                    // The band has to be written above the part that names it.
                    if (names.Length > 1) part.Band = bands.GetValueOrDefault(names[1]) ?? throw Wrong($"there is no band \"{names[1]}\"");
                    break;
                case "chords": part!.Phrases.Add(ReadChords(rest)); break;
                case "play":
                    // Only now are the words of the part before complete, so it is played one
                    // "play" late; the last one follows after the loop.
                    if (playing != null) Play(playing, words);
                    (playing, words) = (parts.GetValueOrDefault(rest) ?? throw Wrong($"there is no part \"{rest}\""), []);
                    break;
                default:
                    var colon = line.IndexOf(':');
                    if (colon < 0) throw Wrong("neither notes nor anything known");
                    var head = line[..colon].Split(' ', 2);
                    var options = head.Length > 1 ? head[1] : "";
                    // Lines inside a part belong to the latest phrase, so "chords" has to come
                    // before them.
                    if (part == null) band!.Add(ReadPattern(head[0], options, line[(colon + 1)..]));
                    else if (head[0] != "sing") part.Phrases[^1].Lines.Add((head[0], options, line[(colon + 1)..]));
                    else
                    {
                        part.Phrases[^1].Early = options.StartsWith("early=", StringComparison.Ordinal) ? Number(options[6..]) : 0;
                        // Steps become quarter notes here: "C4*2" lasts 2 * 0.5 = 1. The list is
                        // filled at once, so that a mistake is reported with the number of this
                        // line.
                        part.Phrases[^1].Tune = [.. Steps(line[(colon + 1)..]).Select(one => (HeightOf(one.Sign), one.Length * Step))];
                    }
                    break;
            }
        }
        if (playing != null) Play(playing, words);
        return new Song(id, title, from, score.Tempo, Seconds(time), lines, choruses, score);
    }

    /// <summary>
    /// Only makes the exception; the callers throw it, which lets it stand after "??".
    /// </summary>
    FormatException Wrong(string what) => new($"content/songs/{id}.txt:{number}: {what}");

    Both InBoth(string text) => text.Split('|', StringSplitOptions.TrimEntries) is [var english, var chinese] ? new(english, chinese) : throw Wrong("not in two languages");

    double Number(string text) => double.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw Wrong($"\"{text}\" is no number");

    /// <summary>Null for a rest.</summary>
    int? HeightOf(string note) => note == "-" ? null : Harmony.Height(note) ?? throw Wrong($"\"{note}\" is no note");

    /// <summary>
    /// At a tempo of 120, four quarter notes last 2 seconds.
    /// </summary>
    double Seconds(double quarters) => quarters * 60 / score.Tempo;

    /// <summary>"C4*2": a sign and how many steps it lasts.</summary>
    IEnumerable<(string Sign, double Length)> Steps(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(one => one.Split('*') is [var sign, var length] ? (sign, Number(length)) : (one, 1));

    Phrase ReadChords(string text)
    {
        var phrase = new Phrase();
        foreach (var one in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // A chord without a length lasts a bar as it is set at this point: with a bar of 4,
            // "Am G7*2" gives 4 and 2 quarter notes. A later "bar" doesn't change it.
            var (name, length) = one.Split('*') is [var sign, var quarters] ? (sign, Number(quarters)) : (one, bar);
            phrase.Chords.Add((Harmony.Read(name) ?? throw Wrong($"\"{name}\" is no chord"), length));
        }
        return phrase;
    }

    Pattern ReadPattern(string instrument, string options, string signs)
    {
        // 48 is C3. The options for low and step are used up here; the others go on to the score
        // as they are.
        var (low, step, others) = (48, Step, new List<string>());
        foreach (var option in options.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (option.StartsWith("low=", StringComparison.Ordinal)) low = Harmony.Height(option[4..]) ?? throw Wrong($"\"{option}\" names no note");
            else if (option.StartsWith("step=", StringComparison.Ordinal)) step = Number(option[5..]);
            else others.Add(option);
        }
        return new(instrument, string.Join(' ', others), low, step, [.. Steps(signs)]);
    }

    void Play(Part part, List<string> words)
    {
        // A part played without words takes those of its last time, so a chorus need be written
        // out only once.
        if (words.Count == 0) words = part.Words;
        part.Words = words;
        // Each phrase with a melody takes one line of words, in order; phrases without one take
        // none.
        var sung = part.Phrases.Count(phrase => phrase.Tune != null);
        if (words.Count != sung) throw Wrong($"{words.Count} lines of words for {sung} of \"{part.Name}\"");
        var (began, next) = (time, 0);
        foreach (var phrase in part.Phrases)
        {
            foreach (var pattern in part.Band) Accompany(pattern, phrase);
            foreach (var (instrument, options, notes) in phrase.Lines) Add($"{instrument} {options} at={Text(time)}: {notes}");
            if (phrase.Tune != null) Sing(phrase, words[next++]);
            // Moves on only after band, lines and melody have all been set at the phrase's
            // beginning.
            time += phrase.Length;
        }
        if (part.Name.StartsWith("chorus", StringComparison.Ordinal)) choruses.Add(new(Seconds(began), Seconds(time - began)));
    }

    /// <summary>
    /// Always with a decimal point, whatever the computer's language, since the score reads it back
    /// as text.
    /// </summary>
    static string Text(double value) => value.ToString("0.####", CultureInfo.InvariantCulture);

    void Add(string line)
    {
        // The score answers with what is wrong, or null when it took the line.
        if (score.Add(line) is { } problem) throw Wrong(problem);
    }

    /// <summary>The pattern again and again as long as the phrase lasts; each chord is struck anew.</summary>
    void Accompany(Pattern pattern, Phrase phrase)
    {
        var notes = new List<string>();
        var (at, i) = (0.0, 0);
        // The small tolerance here and below keeps rounding from leaving slivers of notes.
        while (at < phrase.Length - 0.001)
        {
            // The signs start over when they run out, and from the first again with every phrase.
            // The last one is cut off where the phrase ends.
            var (sign, steps) = pattern.Signs[i++ % pattern.Signs.Count];
            var end = Math.Min(phrase.Length, at + steps * pattern.Step);
            // These two pass on as they are, and no change of chord divides them.
            if (sign is "-" or "x")
            {
                notes.Add($"{sign}*{Text(end - at)}");
                at = end;
                continue;
            }
            var begins = 0.0;
            // Splits the sign where the chords change, passing over those already finished. With
            // "C*2 G*2", a low of C3 and a "c" four quarter notes long, the first round writes
            // C3+E3+G3*2 and the second D3+G3+B3*2.
            foreach (var (chord, length) in phrase.Chords)
            {
                var until = Math.Min(end, begins += length);
                if (until - at < 0.001) continue;
                notes.Add($"{string.Join('+', (chord.Play(sign, pattern.Low) ?? throw Wrong($"no band knows \"{sign}\"")).Select(Harmony.Name))}*{Text(until - at)}");
                at = until;
                if (at > end - 0.001) break;
            }
        }
        // The pattern's own step is already worked into the lengths, hence step=1.
        Add($"{pattern.Instrument} {pattern.Options} step=1 at={Text(time)}: {string.Join(' ', notes)}");
    }

    void Sing(Phrase phrase, string words)
    {
        var (notes, at) = (new List<SungNote>(), time - phrase.Early);
        foreach (var (height, length) in phrase.Tune)
        {
            // A rest adds no note but still moves the time on.
            if (height != null) notes.Add(new(Seconds(at), Seconds(length), height.Value));
            at += length;
        }
        // A melody may end before its chords do, but not after them.
        if (at > time + phrase.Length + 0.001) throw Wrong("the melody is longer than its chords");
        // An early beginning may reach into the phrase before, as long as the last line has ended
        // by then. The melody needs at least one note that is no rest.
        if (lines.Count > 0 && lines[^1].Until > notes[0].At + 0.001) throw Wrong($"\"{words}\" begins while the line before it is still sung");
        var text = InBoth(words);
        // Both languages are sung on the same notes, so each has to have as many syllables.
        lines.Add(new(Share(text.English, notes, SplitWords(text.English)), Share(text.Chinese, notes, SplitSigns(text.Chinese))));
    }

    /// <summary>A syllable for each note; "~" holds the one before it.</summary>
    List<Syllable> Share(string text, List<SungNote> notes, List<string> syllables)
    {
        if (syllables.Count != notes.Count) throw Wrong($"{syllables.Count} syllables for {notes.Count} notes: {text}");
        var shared = new List<Syllable>();
        // Trimmed for the comparison because a word's last syllable carries a blank. The first
        // syllable can't be "~", as there is none before it to hold.
        for (var i = 0; i < notes.Count; i++)
            if (syllables[i].Trim() != "~") shared.Add(new(syllables[i], [notes[i]]));
            else shared[^1] = shared[^1] with { Notes = [.. shared[^1].Notes, notes[i]] };
        return shared;
    }

    /// <summary>
    /// The blank added to each word stays with its last syllable and shows where words end: "hel-lo
    /// you" gives "hel", "lo " and "you ".
    /// </summary>
    static List<string> SplitWords(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(word => (word + " ").Split('-'))];

    static List<string> SplitSigns(string text)
    {
        var syllables = new List<string>();
        // Every letter is a syllable of its own. Commas, blanks and the like join the one before
        // them, and are dropped where none has come yet.
        foreach (var sign in text)
            if (char.IsLetter(sign) || sign == '~') syllables.Add(sign.ToString());
            else if (syllables.Count > 0) syllables[^1] += sign;
        return syllables;
    }
}
