/*
 * Holds one sound as it is written and plays it into stereo samples. Add checks a line of notes
 * and keeps its texts; Play reads them again, has Instruments make each tone, mixes the tones at
 * their times, adds the Echo, sets the loudness and trims the end. Loop has to be set before Add,
 * which compares the notes with it; the other settings matter only to Play. Play changes neither
 * lines nor settings, as all it mixes is its own.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;

namespace Content.Sounds;

/// <summary>
/// A sound as written: tempo, length and lines of notes.
/// <code>
/// sound Assets/sounds/pop.wav
/// blip volume=.4: C5>C6*.5
/// </code>
/// </summary>
public sealed class Score(string path)
{
    /// <summary>
    /// Starts and Step are in quarter notes; a note's "*2" multiplies Step. Notes stay as text,
    /// already checked by Add.
    /// </summary>
    sealed record Line(string Instrument, double Volume, double Pan, double Step, double[] Starts, int Times, string[] Notes)
    {
        /// <summary>When it begins, in quarter notes.</summary>
        public double LastNote
        {
            get
            {
                // Everything played, less the last length, gives the last beginning: "C4 E4*2"
                // with step 0.5, twice from 0, is 1.5 * 2 - 1 = 2. A rest counts as a note here.
                var lengths = Notes.Select(note => TryRead(note, out _, out double steps) ? steps * Step : 0).ToArray();
                return Starts.Max() + lengths.Sum() * Times - lengths.LastOrDefault();
            }
        }
    }

    /// <summary>
    /// Their order matters to Play: it numbers the seeds as it goes, so moving a line changes how
    /// instruments with chance sound.
    /// </summary>
    readonly List<Line> lines = [];

    public string Path => path;

    /// <summary>Quarter notes a minute.</summary>
    public double Tempo = 120;

    /// <summary>Quarter notes after which it begins again; what still rings goes on into the beginning. 0: it doesn't.</summary>
    public double Loop;

    /// <summary>How much comes back from the walls.</summary>
    public double Room = 0.08;

    /// <summary>How loud it is among those that it stands with; ½ for the usual one.</summary>
    public double Volume = Usual;

    /// <summary>An ordinary wave file, however long: for those who know no other.</summary>
    public bool IsPlain;

    /// <summary>In LUFS, what the usual one reaches; see <see cref="Sounds.Loudness"/>.</summary>
    public double Loudness = -22;

    /// <summary>
    /// Usual is the Volume that leaves Loudness as it is; Highest is the peak that no gain may
    /// exceed.
    /// </summary>
    const double Usual = 0.5, Highest = 0.95;

    /// <summary>A line "instrument option=value ...: notes"; answers what is wrong with it, or null.</summary>
    public string Add(string text)
    {
        int colon = text.IndexOf(':');
        if (colon < 0)
            return "a line of notes is \"instrument option=value: notes\"";
        var head = text[..colon].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (head.Length == 0 || !Instruments.All.ContainsKey(head[0]))
            return $"there is no instrument \"{head.FirstOrDefault()}\"; known: {string.Join(", ", Instruments.All.Keys)}";
        // Holds the defaults and at the same time the names allowed. "at" stands apart because it
        // takes a list, as in at=0,8,16.
        var options = new Dictionary<string, double> { ["volume"] = 0.5, ["pan"] = 0, ["step"] = 0.5, ["times"] = 1 };
        double[] starts = [0];
        foreach (string option in head.Skip(1))
        {
            var pair = option.Split('=');
            if (pair is ["at", var places] && places.Split(',') is var all && all.All(place => TryNumber(place, out _)))
                starts = [.. all.Select(place => double.Parse(place, CultureInfo.InvariantCulture))];
            else if (pair.Length == 2 && options.ContainsKey(pair[0]) && TryNumber(pair[1], out double value))
                options[pair[0]] = value;
            else
                return $"\"{option}\" is no option; known: at, {string.Join(", ", options.Keys)}";
        }
        var notes = text[(colon + 1)..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Each note is tried now, so a mistake is reported with its line and Play needn't check
        // again.
        foreach (string note in notes)
            if (!TryRead(note, out _, out _))
                return $"\"{note}\" is no note";
        var line = new Line(head[0], options["volume"], options["pan"], options["step"], starts, (int)options["times"], notes);
        lines.Add(line);
        // The line is already kept here: this message doesn't leave it out.
        return Loop > 0 && line.LastNote >= Loop ? $"a note begins at {line.LastNote}, after the loop's end" : null;
    }

    /// <summary>"C4", "C4>G4" (gliding), "C4+E4+G4" (together), "A3=o" (with a vowel), "-" (a rest), any of them "*2" (steps long).</summary>
    static bool TryRead(string text, out List<(double From, double To, string Vowel)> heights, out double steps)
    {
        // A rest is a success with no heights, so callers must allow for an empty list. "C4+E4*2"
        // gives two heights and 2 steps: the star counts for the whole chord.
        heights = [];
        steps = 1;
        int star = text.IndexOf('*');
        if (star >= 0)
        {
            if (!TryNumber(text[(star + 1)..], out steps) || steps <= 0)
                return false;
            text = text[..star];
        }
        if (text == "-")
            return true;
        foreach (string one in text.Split('+'))
        {
            var parts = one.Split('=');
            // Without ">" the first and the last end are the same text, so From equals To and the
            // tone stays level.
            var ends = parts[0].Split('>');
            if (!TryHeight(ends[0], out double from) || !TryHeight(ends[^1], out double to))
                return false;
            string vowel = parts.Length > 1 ? parts[1] : "";
            if (!Speech.Knows(vowel))
                return false;
            heights.Add((from, to, vowel));
        }
        return true;
    }

    /// <summary>In hertz.</summary>
    public static bool TryHeight(string name, out double height)
    {
        height = 0;
        // The same height as A4. It suits kick, brush, hat and clap, which don't use the note's
        // height.
        if (name == "x")
            height = 440;
        else if (name.Length >= 2 && "C D EF G A B".IndexOf(name[0]) is >= 0 and var tone && name[0] != ' ')
        {
            int sharp = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
            if (!int.TryParse(name.AsSpan(sharp == 0 ? 1 : 2), out int octave))
                return false;
            // The place in "C D EF G A B" is the number of semitones above C, and A, at 9, is the
            // reference. C4 gives 440 * 2^(-9/12) = 261.6 Hz; Bb3 gives 440 * 2^(1/12 - 1) = 233.1
            // Hz.
            height = 440 * Math.Pow(2, (tone + sharp - 9) / 12.0 + octave - 4);
        }
        return height > 0;
    }

    /// <summary>
    /// Independent of the machine's language, so ".4" means the same everywhere.
    /// </summary>
    static bool TryNumber(string text, out double value) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    /// <summary>Stereo, -1 to 1.</summary>
    public (float[] Left, float[] Right) Play()
    {
        double beat = 60 / Tempo;
        // In samples: loop=32 at tempo=96 is 32 * 0.625 s, or 960000. A loop's buffers have their
        // final size from the start; otherwise they are empty and grow in the local Add.
        int loop = Loop > 0 ? (int)(Loop * beat * Instruments.Rate) : 0, end = 0, seed = 1;
        var (left, right) = (new float[loop], new float[loop]);
        var played = new Dictionary<(string, Tone), float[]>();
        foreach (var (line, start) in lines.SelectMany(line => line.Starts.Select(start => (line, start))))
        {
            double time = start * beat;
            for (int again = 0; again < line.Times; again++)
                foreach (string text in line.Notes)
                {
                    TryRead(text, out var heights, out double steps);
                    // Voices of a chord share the volume by the root of their number: three at 0.5
                    // get 0.29 each. For a rest the division by zero does no harm, as the loop
                    // below doesn't run.
                    double length = steps * line.Step * beat, volume = line.Volume / Math.Sqrt(heights.Count);
                    foreach (var (from, to, vowel) in heights)
                    {
                        // Seed 0 makes equal notes equal keys, so they are played once and reused;
                        // with chance, each sounding gets a seed of its own.
                        var tone = new Tone(from, to, length, vowel, Instruments.HasChance(line.Instrument) ? seed : 0);
                        if (!played.TryGetValue((line.Instrument, tone), out var samples))
                            played.Add((line.Instrument, tone), samples = Instruments.All[line.Instrument](tone));
                        seed++;
                        // Pan lowers the far side and never raises the near one: 0.5 gives half on
                        // the left and all on the right.
                        Add(samples, (int)(time * Instruments.Rate), (float)(volume * Math.Min(1 - line.Pan, 1)), (float)(volume * Math.Min(1 + line.Pan, 1)));
                    }
                    // Only after the whole chord, so that its voices begin together.
                    time += length;
                }
        }
        // The buffers may be longer than what was played, so end counts, with 0.7 s more for the
        // echo to die away. A loop keeps its exact length.
        int count = loop > 0 ? loop : end + (Room > 0 ? (int)(Instruments.Rate * 0.7) : 0);
        Array.Resize(ref left, count);
        Array.Resize(ref right, count);
        if (Room > 0)
            (left, right) = (Echo(left, 1), Echo(right, 1.07));
        // Measured after the echo, which can raise it. DefaultIfEmpty gives 0 for a score without
        // samples, where Max would throw.
        float peak = left.Concat(right).Select(Math.Abs).DefaultIfEmpty().Max();
        float gain = 1;
        if (peak > 0)
        {
            // In decibels: volume=.25 asks for 6 less than Loudness. If 8 are missing, the gain
            // would be 2.5, but with a peak of 0.5 it stops at 0.95 / 0.5 = 1.9.
            double wanted = Loudness + 20 * Math.Log10(Volume / Usual) - Sounds.Loudness.Of(left, right);
            gain = (float)Math.Min(Math.Pow(10, wanted / 20), Highest / peak);
            for (int i = 0; i < count; i++)
                (left[i], right[i]) = (left[i] * gain, right[i] * gain);
        }
        if (Loop == 0)
        {
            // What nobody hears any more is left out.
            float faint = Math.Min(0.003f, peak * gain / 100);
            while (count > 1 && Math.Abs(left[count - 1]) < faint && Math.Abs(right[count - 1]) < faint)
                count--;
            // The last 20 ms at most; i counts back from the end, so the very last sample becomes
            // 0.
            int fade = Math.Min(count, Instruments.Rate / 50);
            for (int i = 0; i < fade; i++)
                (left[count - 1 - i], right[count - 1 - i]) = (left[count - 1 - i] * i / fade, right[count - 1 - i] * i / fade);
        }
        return (left[..count], right[..count]);

        void Add(float[] samples, int at, float toLeft, float toRight)
        {
            end = Math.Max(end, at + samples.Length);
            // Doubling saves a copy for every note. Resize replaces the arrays of Play itself,
            // which this function shares.
            if (loop == 0 && end > left.Length)
            {
                Array.Resize(ref left, end * 2);
                Array.Resize(ref right, end * 2);
            }
            for (int i = 0; i < samples.Length; i++)
            {
                // In a loop, whatever reaches past the end is added at the beginning.
                int k = loop > 0 ? (at + i) % loop : at + i;
                left[k] += samples[i] * toLeft;
                right[k] += samples[i] * toRight;
            }
        }
    }

    /// <summary>Four walls; a loop is run through twice, so that its end is heard at its beginning.</summary>
    float[] Echo(float[] dry, double size)
    {
        double[] distances = [0.0297, 0.0371, 0.0411, 0.0437];
        var wet = new float[dry.Length];
        foreach (double distance in distances)
        {
            // A ring as long as the delay: the place about to be written holds what was written
            // one round before, so back has to be read first.
            var wall = new float[(int)(distance * size * Instruments.Rate)];
            int at = 0;
            float soft = 0;
            // The first turn of a loop only fills the walls and adds nothing to wet; the second
            // hears them already ringing.
            for (int turn = Loop > 0 ? 0 : 1; turn < 2; turn++)
                for (int i = 0; i < dry.Length; i++)
                {
                    float back = wall[at];
                    // Each return is duller than the last and comes back at 0.78, so after ten
                    // rounds at most about 8% is left.
                    soft += (back - soft) * 0.45f;
                    wall[at] = dry[i] + soft * 0.78f;
                    at = (at + 1) % wall.Length;
                    if (turn == 1)
                        wet[i] += back;
                }
        }
        for (int i = 0; i < dry.Length; i++)
            wet[i] = dry[i] + wet[i] * (float)(Room / 2);
        return wet;
    }
}
