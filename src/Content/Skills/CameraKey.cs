using System;
using System.Collections.Generic;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>What a camera shows at a moment.</summary>
/// <param name="IsCut">It jumps here; otherwise it has come here gently since the moment before.</param>
/// <param name="View">Degrees from bottom to top.</param>
sealed record CameraKey(float Time, bool IsCut, Vector3 From, Vector3 To, float View)
{
    /// <summary>Often enough for the eye to rest on what it looks at while it moves.</summary>
    const float Step = .05f;

    public static JObject Clip(IReadOnlyList<CameraKey> keys, float seconds)
    {
        JArray places = [], turns = [], views = [];
        var last = Quaternion.Identity;
        for (int i = 0; i < keys.Count; i++)
        {
            var (a, b) = (keys[i], keys[Math.Min(i + 1, keys.Count - 1)]);
            float end = i + 1 < keys.Count ? b.Time : MathF.Max(seconds, a.Time + Step);
            bool stays = b.IsCut || a == b;
            int steps = stays ? 1 : (int)MathF.Ceiling((end - a.Time) / Step);
            for (int k = 0; k < steps; k++)
            {
                float t = k / (float)steps, way = t * t * (3 - 2 * t);
                Add(a.Time + t * (end - a.Time), Vector3.Lerp(a.From, b.From, way), Vector3.Lerp(a.To, b.To, way), float.Lerp(a.View, b.View, way), stays ? "step" : "linear");
            }
        }
        return new()
        {
            ["length"] = seconds,
            ["tracks"] = new JObject { [""] = new JObject { ["position"] = places, ["rotation"] = turns, ["Camera.FieldOfView"] = views } },
        };

        void Add(float time, Vector3 from, Vector3 to, float view, string way)
        {
            var turn = Engine.Angles.Look(to - from);
            last = Quaternion.Dot(turn, last) < 0 ? -turn : turn;
            places.Add(new JArray(time, from.X, from.Y, from.Z, way));
            turns.Add(new JArray(time, last.X, last.Y, last.Z, last.W, way));
            views.Add(new JArray(time, view, way));
        }
    }
}
