/*
 * Parses a clip's JSON into tracks with one curve for each number of a value. Read finds a track's
 * kind from its property, lets Curves turn the keys into curves, and then adds events and length.
 * Curves takes the count of numbers from the first key and turns the word at a key's end into
 * tangents.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Reads a clip from text: { "length": 1, "loop": true, "events": [[0.5, "Land"]], "tracks": { "Body/Arm": { "rotation": [[0, 0, 0, 0], [1, 0, 90, 0]] } } }.
/// A key is its time, its numbers, and if need be how the value goes on from it: "ease", "linear", "step" or "smooth".
/// </summary>
public static class ClipText
{
    public static AnimationClip Read(string text)
    {
        var source = JObject.Parse(text);
        var clip = new AnimationClip { Loop = (bool?)source["loop"] ?? false };
        foreach (var (path, properties) in (JObject)source["tracks"] ?? [])
            foreach (var (property, keys) in (JObject)properties)
            {
                // Splits at the first space only, so "shape Smile Left" is the shape "Smile Left".
                // Whatever fits no pattern is a field under its whole text.
                var (kind, name) = property.Split(' ', 2) switch
                {
                    ["position"] => (TrackKind.Position, ""),
                    ["rotation"] => (TrackKind.Rotation, ""),
                    ["scale"] => (TrackKind.Scale, ""),
                    ["active"] => (TrackKind.Active, ""),
                    ["shape", var shape] => (TrackKind.Shape, shape),
                    ["material", var value] => (TrackKind.Material, value),
                    _ => (TrackKind.Field, property),
                };
                var curves = Curves((JArray)keys, kind == TrackKind.Active);
                clip.Tracks.Add(new(path, kind, name, curves));
                // One curve speaks for the whole track, since all its curves have keys at the same
                // times.
                clip.Length = MathF.Max(clip.Length, curves[0].Duration);
            }
        foreach (var e in source["events"] as JArray ?? [])
            clip.Events.Add(new((float)e[0], (string)e[1], e.Count() > 2 ? (string)e[2] : null));
        // The sort isn't stable: events with equal times may change places.
        clip.Events.Sort((a, b) => a.Time.CompareTo(b.Time));
        // A written length wins, even over longer tracks.
        clip.Length = (float?)source["length"] ?? clip.Length;
        return clip;
    }

    static AnimationCurve[] Curves(JArray keys, bool steps)
    {
        // [0, 0, 90, 0, "linear"] has four values that aren't text; less the time that makes a
        // width of 3. Later keys need at least as many numbers.
        int width = keys[0].Count(v => v.Type != JTokenType.String) - 1;
        if (width is < 1 or > 4)
            throw new FormatException($"a key needs its time and one to four numbers: {keys[0]}");
        var curves = new AnimationCurve[width];
        for (int k = 0; k < width; k++)
        {
            var points = new List<CurveKey>();
            foreach (var key in keys)
                points.Add(new((float)key[0], (float)key[k + 1]));
            // Each round sets the tangents on both sides of one gap, by the word of the key that
            // opens it; a word on the last key has no effect. The keys are copies, so they must be
            // written back. "smooth" takes the slope between a key's two neighbours: for (0, 0),
            // (1, 2), (2, 2) the middle key gets 1 and the outer ones 0.
            for (int i = 0; i + 1 < points.Count; i++)
            {
                var (a, b) = (points[i], points[i + 1]);
                string way = keys[i].Last.Type == JTokenType.String ? (string)keys[i].Last : steps ? "step" : "ease";
                (a.OutTangent, b.InTangent) = way switch
                {
                    "ease" => (0, 0),
                    "step" => (float.PositiveInfinity, float.PositiveInfinity),
                    "linear" => (Slope(a, b), Slope(a, b)),
                    "smooth" => (i > 0 ? Slope(points[i - 1], b) : 0, i + 2 < points.Count ? Slope(a, points[i + 2]) : 0),
                    _ => throw new FormatException($"a key goes on \"ease\", \"linear\", \"step\" or \"smooth\", not \"{way}\""),
                };
                (points[i], points[i + 1]) = (a, b);
            }
            curves[k] = new() { Keys = points };
        }
        return curves;
    }

    /// <summary>
    /// Keys at the same time give 0 instead of a division by 0.
    /// </summary>
    static float Slope(CurveKey a, CurveKey b) => b.Time > a.Time ? (b.Value - a.Value) / (b.Time - a.Time) : 0;
}
