using System;
using System.Collections.Concurrent;
using System.Collections.Generic;

namespace Engine;

/// <summary>The weights of one typeface, drawn into one atlas.</summary>
public sealed class FontFamily
{
    static readonly ConcurrentDictionary<string, FontFamily> known = new();

    readonly SortedList<int, FontFile> faces;
    readonly FontFace[] opened;

    FontFamily(string name, SortedList<int, FontFile> faces)
    {
        Name = name;
        this.faces = faces;
        opened = new FontFace[faces.Count];
        Atlas = new GlyphAtlas(name + " atlas");
    }

    public string Name { get; }

    public GlyphAtlas Atlas { get; }

    /// <summary>"Kanit", "Noto Sans", "Noto Sans CJK JP"...; null when no such file is installed.</summary>
    public static FontFamily Find(string name)
    {
        if (known.TryGetValue(name, out var family))
            return family;
        var faces = FontFiles.Find(name);
        return faces.Count == 0 ? null : known.GetOrAdd(name, new FontFamily(name, faces));
    }

    public static FontFamily FromFile(string path) =>
        known.GetOrAdd(path, static p => new FontFamily(System.IO.Path.GetFileNameWithoutExtension(p), new() { [400] = new(p, 0) }));

    /// <summary>The file that comes nearest; heavy when it has to be thickened to look like that weight.</summary>
    public FontFace Face(int weight, out bool heavy)
    {
        int best = 0;
        for (int i = 1; i < faces.Count; i++)
            if (Math.Abs(faces.Keys[i] - weight) < Math.Abs(faces.Keys[best] - weight))
                best = i;
        // Beside letters that are strong, plain ones of another script look thin.
        if (weight >= 500 && faces.Keys[best] < 500 && best + 1 < faces.Count)
            best++;
        heavy = weight >= 600 && faces.Keys[best] < 500;
        return opened[best] ??= FontFace.Open(faces.Values[best].Path, faces.Values[best].Index);
    }
}
