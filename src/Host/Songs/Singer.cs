using System;
using System.Collections.Generic;
using System.Linq;
using Content.Sounds;
using Host.Bridge;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Songs;

/// <summary>
/// Somebody who lives in town and sings: with the voice in which they talk, and as well as they can. Who can't sings bravely on, a little beside the notes
/// and the time. The same person sings the same song in the same turn alike for everybody.
/// </summary>
/// <param name="Skill">From 0, bravely, to 1, well.</param>
public sealed record Singer(int Voice, double Skill, int Seed)
{
    /// <summary>How long a voice glides from note to note, and from when on a held note trembles.</summary>
    const double Glide = 0.07, Steady = 0.3, Opening = 0.07;
    const double Octave = 0.5;

    /// <summary>A note as it is sung.</summary>
    readonly record struct Sung(double At, double Length, double Hertz, string Vowel, bool IsHeld);

    /// <summary>As the server tells of whoever sings now.</summary>
    public static Singer Read(JObject now) => new(now.Get("voice", 0), now.Get("skill", 0.0), now.Get("seed", 0));

    static double Near(double from, double to, double share) => from + (to - from) * share;

    List<Sung> Notes(Song song)
    {
        var random = new Random(Seed);
        // Deep voices sing an octave lower.
        var octave = Timbre.Of(Voice).Height < 200 ? Octave : 1;
        var (sung, beside) = (new List<Sung>(), 0.0);
        foreach (var line in song.Lines)
        {
            // Each breath begins anew, and strays from there.
            beside = Bell() * Near(0.5, 0.02, Skill);
            foreach (var syllable in line.English)
            {
                var late = Math.Abs(Bell()) * Near(0.07, 0.012, Skill);
                foreach (var note in syllable.Notes)
                {
                    beside += Bell() * Near(0.26, 0.015, Skill);
                    var slip = random.NextDouble() < Near(0.2, 0, Skill) ? random.Next(2) * 4 - 2 : 0;
                    sung.Add(new(note.At + late, note.Length, note.Hertz * octave * Math.Pow(2, (beside * 0.8 + slip) / 12), Vowel(syllable.Text), note != syllable.Notes[0]));
                }
            }
        }
        return sung;

        double Bell() => (random.NextDouble() + random.NextDouble() + random.NextDouble()) * 2 - 3;
    }

    static string Vowel(string text) => text.ToLowerInvariant().FirstOrDefault(sign => "aeiou".Contains(sign)) is var vowel && vowel != 0 ? vowel.ToString() : "i";

    /// <summary>The voice alone, as long as the song; its loudest moment is 0.7.</summary>
    public float[] Sing(Song song)
    {
        var (timbre, notes, sounds) = (Timbre.Of(Voice), Notes(song), new List<(double At, float[] Samples)>());
        for (var i = 0; i < notes.Count;)
        {
            var until = i + 1;
            while (until < notes.Count && notes[until].IsHeld) until++;
            var (syllable, from) = (notes[i..until], i > 0 ? notes[i - 1].Hertz : notes[i].Hertz);
            var length = syllable[^1].At + syllable[^1].Length - syllable[0].At - 0.03;
            sounds.Add((syllable[0].At, Even(Speech.Sing(length * timbre.Small, syllable[0].Vowel, i, t => Height(syllable, from, t / timbre.Small) / timbre.Small, Opening * timbre.Small))));
            i = until;
        }
        return Babble.Mix(sounds, song.Seconds, timbre.Small);
    }

    /// <summary>Vowels resound on some notes more than on others; singers learn to carry all alike.</summary>
    static float[] Even(float[] sound)
    {
        const double quick = 1 / 400.0, loud = 0.3, begins = 0.03 * Instruments.Rate, ends = 0.07 * Instruments.Rate;
        var strength = new double[sound.Length];
        var power = 0.0;
        for (var i = 0; i < sound.Length; i++) strength[i] = power += (sound[i] * sound[i] - power) * quick;
        power = 0;
        for (var i = sound.Length - 1; i >= 0; i--) strength[i] = Math.Max(strength[i], power += (sound[i] * sound[i] - power) * quick);
        for (var i = 0; i < sound.Length; i++)
            sound[i] = (float)(sound[i] * loud / Math.Sqrt(strength[i] + 1e-3) * Math.Min(1, i / begins) * Math.Min(1, (sound.Length - i) / ends));
        return sound;
    }

    /// <summary>Comes from the note before, and trembles where it rests.</summary>
    double Height(List<Sung> syllable, double from, double time)
    {
        var i = syllable.Count - 1;
        while (i > 0 && syllable[i].At - syllable[0].At > time) i--;
        var since = time - (syllable[i].At - syllable[0].At);
        var before = i > 0 ? syllable[i - 1].Hertz : from;
        // Nobody glides all the way up to a new word.
        if (i == 0) before = syllable[0].Hertz * Math.Pow(before / syllable[0].Hertz, 0.3);
        var share = Math.Clamp(since / Glide, 0, 1);
        var height = syllable[i].Hertz * Math.Pow(before / syllable[i].Hertz, 1 - share * share * (3 - 2 * share));
        return height * (1 + Math.Clamp((since - Steady) * 3, 0, 1) * Near(0.022, 0.011, Skill) * Math.Sin(time * 35));
    }

    /// <summary>What is sung at that moment; 0 for a rest.</summary>
    public Func<double, double> Heights(Song song)
    {
        var notes = Notes(song);
        return time => notes.FindLast(note => note.At <= time) is { Length: > 0 } sung && time < sung.At + sung.Length - 0.03 ? sung.Hertz : 0;
    }

    /// <summary>Who has heard it all, and can tell how it was up to any moment.</summary>
    public SongJudge Judge(Song song)
    {
        const double often = 1 / 30.0;
        var (judge, heights) = (new SongJudge(song.Melody), Heights(song));
        for (var at = 0.0; at < song.Seconds; at += often) judge.Hear(at, often, heights(at));
        return judge;
    }
}
