using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Animation;
using Content.Skills;

namespace Content.Chat;

/// <summary>Two who do something with each other: a line of content/chat/together.txt.</summary>
/// <param name="Turned">Degrees by which the whole pair is turned.</param>
/// <param name="Card">What its picture in the menu shows; null for what no menu has.</param>
sealed record Couple(string Id, ClipDraft Left, ClipDraft Right, Actor[] Actors, float Turned, string[] Card)
{
    public static Couple Read(string text, IReadOnlyDictionary<string, ClipDraft> clips)
    {
        string[] halves = text.Split('|'), head = halves[0].Split(':'), parts = [.. head[1].Split(',').Select(p => p.Trim())];
        string id = head[0].Trim();
        var (left, right) = (clips[parts[0]], clips[parts[1]]);
        float[] places = [.. parts[2].Split(' ').Select(p => float.Parse(p, CultureInfo.InvariantCulture))];
        float apart = places[0], aside = places.ElementAtOrDefault(1);
        int[] turns = parts.Length > 3 ? [.. parts[3].Split(' ').Select(int.Parse)] : [112, 248];
        // A round that would never end is danced twice.
        int times = left.Loop ? 2 : 1;
        return new(id, left, right,
        [
            new(new(id + "_left", left.Name, times, ""), "left", "seat_L", -apart / 2, -aside / 2, turns[0]),
            new(new(id + "_right", right.Name, times, ""), "right", "seat_R", apart / 2, aside / 2, turns[1]),
        ], places.ElementAtOrDefault(2), halves.Length > 1 ? halves[1].Split(' ', StringSplitOptions.RemoveEmptyEntries) : null);
    }

    public static IEnumerable<Couple> All(string repository, IReadOnlyDictionary<string, ClipDraft> clips) =>
        File.ReadLines(Path.Combine(repository, ChatActions.Source)).Select(l => l.Split('#')[0].Trim()).Where(l => l != "").Select(l => Read(l, clips));

    /// <summary>Both at one moment, as somebody sees them who stands before them.</summary>
    public (ClipDraft, float, string, Matrix4x4)[] At(float second, string left, string right)
    {
        Matrix4x4 Place(Actor a) => Turn(a.Turn) * Matrix4x4.CreateTranslation(a.X, 0, a.Z) * Turn(Turned + 180);
        return [(Left, second, left, Place(Actors[0])), (Right, second, right, Place(Actors[1]))];

        static Matrix4x4 Turn(float degrees) => Matrix4x4.CreateRotationY(degrees * MathF.PI / 180);
    }
}
