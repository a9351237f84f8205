/*
 * Gathers keys for the objects of one timeline and gives them out as the JSON of a clip. Place,
 * Turn and Size sample a function of time through Keys, which files them by path and property; Go
 * joins Place and Turn so that a thing faces where it is heading. Fade needs a path that already
 * has keys, and Write comes last.
 */
using System;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Content.Boats;

/// <summary>Ways of things that fly, swim and drift, as keys of an animation.</summary>
sealed class Track(float length)
{
    const float Ahead = .05f;

    readonly JObject tracks = [];

    static JArray Key(float at, Vector3 v, string way = null)
    {
        var key = new JArray(MathF.Round(at, 3), MathF.Round(v.X, 3), MathF.Round(v.Y, 3), MathF.Round(v.Z, 3));
        if (way != null)
            key.Add(way);
        return key;
    }

    Track Keys(string path, string what, float step, Func<float, Vector3> value, string way = "linear")
    {
        var keys = new JArray();
        // The half step lets the last key fall on length even when the added steps have gathered
        // rounding errors.
        for (float t = 0; t < length + step / 2; t += step)
            keys.Add(Key(t, value(t), way));
        if (tracks[path] == null)
            tracks[path] = new JObject();
        tracks[path][what] = keys;
        return this;
    }

    public Track Turn(string path, float step, Func<float, Vector3> degrees) => Keys(path, "rotation", step, degrees);

    public Track Place(string path, float step, Func<float, Vector3> place) => Keys(path, "position", step, place);

    /// <summary>
    /// Kept at .001 or more, so that a hidden thing never has a scale of 0.
    /// </summary>
    public Track Size(string path, float step, Func<float, float> size) => Keys(path, "scale", step, t => new(MathF.Max(size(t), .001f)));

    /// <summary>Comes out of the air, and goes back there.</summary>
    public Track Fade(string path, float seconds)
    {
        // Fully there from seconds to length - seconds, so seconds may be at most half of length
        // for the keys to stay in order.
        tracks[path]["material _DitherAlpha"] = new JArray(new JArray(0, 0), new JArray(seconds, 1), new JArray(length - seconds, 1), new JArray(length, 0));
        return this;
    }

    /// <summary>Goes there head first, and leans into its turns.</summary>
    public Track Go(string path, float step, Func<float, Vector3> place, float lean = 0)
    {
        float last = 0;
        float Heading(float t)
        {
            var way = place(t + Ahead) - place(t - Ahead);
            float angle = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
            // Takes the equal angle nearest to the last one, so linear keys don't spin the long
            // way round: after 179, -179 becomes 181. It therefore has to be asked in order of
            // time, as Keys does.
            return last = angle + 360 * MathF.Round((last - angle) / 360);
        }
        return Place(path, step, place).Turn(path, step, t =>
        {
            var way = place(t + Ahead) - place(t - Ahead);
            // The old heading is read before Heading replaces it; their difference gives the lean.
            // At t = 0 there is none yet, so the lean is 0.
            float before = last, yaw = Heading(t), up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * 180 / MathF.PI;
            return new(-up, yaw, t == 0 ? 0 : Math.Clamp((before - yaw) / step * lean, -40, 40));
        });
    }

    public JObject Write() => new() { ["length"] = length, ["tracks"] = tracks };
}
