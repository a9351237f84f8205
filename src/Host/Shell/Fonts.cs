/*
 * Chooses a typeface for a letter and a weight, and remembers the answers in static dictionaries.
 * For looks in found, then lets Search ask Get for one family after another, and falls back on
 * Main. Get prefers the faces read by Load over the system's and caches a miss as null too. The
 * public methods take the lock on loaded; the private ones count on their caller holding it, and
 * For may call Main inside because the lock can be entered again by the same thread.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using SkiaSharp;

namespace Host.Shell;

/// <summary>Finds a face for every letter: Kanit first, a friendly sans where it is missing, Noto behind them.</summary>
public static class Fonts
{
    static readonly string[] Friendly = ["Kanit", "Nunito", "Quicksand", "Noto Sans", "Lato", "Open Sans", "DejaVu Sans", "Segoe UI", "Arial"];
    static readonly string[] Behind =
    [
        "Noto Sans CJK SC", "Noto Sans SC", "PingFang SC", "Microsoft YaHei", "Noto Sans Thai", "Noto Sans", "DejaVu Sans",
        "Noto Sans Arabic", "Noto Sans Hebrew", "Noto Sans Devanagari", "Noto Sans Symbols2", "Noto Sans Symbols", "Noto Sans Math",
    ];
    static readonly string[] Pictures = ["Noto Color Emoji", "Apple Color Emoji", "Segoe UI Emoji"];

    static readonly Dictionary<string, List<SKTypeface>> loaded = new(StringComparer.OrdinalIgnoreCase);
    static readonly Dictionary<(string, int), Face> faces = [];
    static readonly Dictionary<(int, int, bool), Face> found = [];
    static readonly Dictionary<int, Face> mains = [];
    static string folder;

    const int Strong = 500, Bold = 700;

    /// <summary>Font files of this folder come before the system's.</summary>
    public static void Load(string path)
    {
        lock (loaded)
        {
            // The folder read last is not read again, and a missing one changes nothing. A
            // different folder adds its faces to those already loaded.
            if (path == folder || !Directory.Exists(path)) return;
            Read(path);
            folder = path;
            // Cached answers may be system faces or misses that the new files now change, so all
            // three caches start afresh.
            faces.Clear();
            found.Clear();
            mains.Clear();
        }
    }

    static void Read(string path)
    {
        // Sorted, because MinBy in Get keeps the first of two equally close weights and the order
        // of the files would otherwise decide.
        foreach (var file in Directory.EnumerateFiles(path).Where(f => f.EndsWith(".ttf") || f.EndsWith(".otf") || f.EndsWith(".ttc")).Order())
        {
            if (SKTypeface.FromFile(file) is not { } face) continue;
            if (!loaded.TryGetValue(face.FamilyName, out var family)) loaded[face.FamilyName] = family = [];
            family.Add(face);
        }
    }

    public static Face Main(int weight)
    {
        lock (loaded)
        {
            if (mains.TryGetValue(weight, out var known)) return known;
            return mains[weight] = Friendly.Select(name => Get(name, weight)).FirstOrDefault(f => f != null) ?? Get(null, weight);
        }
    }

    /// <summary>The face that can draw a letter with its marks; the main one when none can.</summary>
    public static Face For(ReadOnlySpan<char> letter, int weight, bool picture)
    {
        // The first rune alone is searched for and used as key. Text that can't be decoded gives
        // the replacement character U+FFFD.
        System.Text.Rune.DecodeFromUtf16(letter, out var first, out _);
        lock (loaded)
        {
            if (found.TryGetValue((first.Value, weight, picture), out var known)) return known;
            return found[(first.Value, weight, picture)] = Search(first.Value, weight, picture) ?? Main(weight);
        }
    }

    static Face Search(int letter, int weight, bool picture)
    {
        // Picture fonts are asked at weight 400 whatever the text has. When none has the letter,
        // the search goes on as for plain text.
        if (picture)
            foreach (var name in Pictures)
                if (Get(name, 400) is { } face && face.Has(letter)) return face;
        // Control characters stay with the main face, without a search for a glyph.
        if (letter < 0x20 || Main(weight).Has(letter)) return Main(weight);
        foreach (var name in Behind.Concat(Pictures))
            if (Get(name, weight) is { } face && face.Has(letter)) return face;
        // Only the family name of the system's match is used, so that Get can apply the weight and
        // cache the face.
        if (SKFontManager.Default.MatchCharacter(letter) is { } matched) return Get(matched.FamilyName, weight);
        foreach (var name in SKFontManager.Default.FontFamilies)
            if (name.StartsWith("Noto Sans") && Get(name, weight) is { } face && face.Has(letter)) return face;
        return null;
    }

    /// <summary>Beside strong letters, plain ones of another font look like a mistake: many fonts have only plain and bold.</summary>
    static bool IsTooThin(SKTypeface face, int weight) => weight >= Strong && face.FontWeight < Strong;

    static SKTypeface Match(string name, int weight)
    {
        using var style = new SKFontStyle(weight, 5, SKFontStyleSlant.Upright);
        return SKFontManager.Default.MatchFamily(name, style);
    }

    static Face Get(string name, int weight)
    {
        if (faces.TryGetValue((name ?? "", weight), out var face)) return face;
        SKTypeface typeface;
        // For weight 500 and faces of 400 and 700, the scores are 100 + 1000 and 200, so the bold
        // one wins although 400 is nearer.
        if (name == null) typeface = SKTypeface.Default;
        else if (loaded.TryGetValue(name, out var family)) typeface = family.MinBy(f => Math.Abs(f.FontWeight - weight) + (IsTooThin(f, weight) ? 1000 : 0));
        else
        {
            typeface = Match(name, weight);
            if (typeface != null && IsTooThin(typeface, weight)) typeface = Match(name, Bold) ?? typeface;
            // The system may answer with a substitute family. Counting that as a miss lets the
            // callers go on to the next name in their list.
            if (typeface != null && !typeface.FamilyName.Equals(name, StringComparison.OrdinalIgnoreCase)) typeface = null;
        }
        return faces[(name ?? "", weight)] = typeface == null ? null : new Face(typeface);
    }
}
