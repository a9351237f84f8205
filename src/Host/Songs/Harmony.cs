using System;
using System.Collections.Generic;
using System.Linq;
using Content.Sounds;

namespace Host.Songs;

/// <summary>A chord by its usual name, such as "Am", "G7" or "C/E".</summary>
sealed class Harmony
{
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["6"] = [0, 4, 7, 9], ["sus4"] = [0, 5, 7], ["add9"] = [0, 2, 4, 7], ["dim"] = [0, 3, 6],
    };

    static readonly string[] names = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    readonly int root, bass;
    readonly int[] tones;

    Harmony(int root, int bass, int[] tones) => (this.root, this.bass, this.tones) = (root, bass, tones);

    /// <summary>Null for no chord.</summary>
    public static Harmony Read(string name)
    {
        var (chord, under) = name.Split('/') is [var above, var below] ? (above, below) : (name, "");
        var letters = chord.Length > 1 && chord[1] is '#' or 'b' ? 2 : 1;
        if (chord == "" || Height(chord[..letters] + "4") is not { } root || !kinds.TryGetValue(chord[letters..], out var tones)) return null;
        if (under == "") return new(root, root, tones);
        return Height(under + "4") is { } bass ? new(root, bass, tones) : null;
    }

    /// <summary>A note's height in semitones, such as 69 for "A4"; null for no note.</summary>
    public static int? Height(string name) => name != "x" && Score.TryHeight(name, out var hertz) ? (int)Math.Round(69 + 12 * Math.Log2(hertz / 440)) : null;

    public static string Name(int height) => names[height % 12] + (height / 12 - 1);

    /// <summary>
    /// What a band's sign plays, from the height "low" upwards: "c" the whole chord, "r" its root, "f" its fifth, a number one of its notes, counted from below.
    /// Kept so close together, chords lead into each other by themselves. Null for no sign.
    /// </summary>
    public IEnumerable<int> Play(string sign, int low)
    {
        int Near(int tone) => low + ((tone - low) % 12 + 12) % 12;
        var near = tones.Select(tone => Near(root + tone)).Order().ToList();
        return sign switch
        {
            "c" => near,
            "r" => [Near(bass)],
            "f" => [Near(root + tones[^1] is var top && tones.Length > 3 ? root + 7 : top)],
            _ => int.TryParse(sign, out var number) && number > 0 ? [near[(number - 1) % near.Count] + 12 * ((number - 1) / near.Count)] : null,
        };
    }
}
