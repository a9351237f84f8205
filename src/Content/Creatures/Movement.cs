using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Creatures;

/// <summary>A movement in the making. Times are in seconds; all creatures can play it, since it only turns and stretches what each has.</summary>
sealed class Movement(long id, int state, string name, float length, bool loop = false)
{
    const string Body = "tdbody_point/body";
    const float Hidden = .001f;

    readonly Dictionary<string, Dictionary<string, JArray>> tracks = [];
    readonly List<(float At, string Face)> faces = [(0, "open")];
    readonly JArray events = [];

    public long Id => id;
    public int State => state;
    public string Name => name;

    public bool IsLoop => loop;

    Movement Keys(string path, string what, IEnumerable<JArray> keys)
    {
        if (!tracks.TryGetValue(path, out var values))
            tracks.Add(path, values = []);
        values[what] = new JArray(keys);
        return this;
    }

    static JArray Key(float at, float x, float y, float z, string way = null) =>
        way == null ? new(at, MathF.Round(x, 4), MathF.Round(y, 4), MathF.Round(z, 4)) : new(at, MathF.Round(x, 4), MathF.Round(y, 4), MathF.Round(z, 4), way);

    /// <summary>Hops into the air: from when, to when, how high.</summary>
    public Movement Hop(params (float From, float To, float High)[] hops)
    {
        var keys = new List<JArray>();
        foreach (var (from, to, high) in hops)
            for (int i = 0; i <= 8; i++)
                keys.Add(Key(from + (to - from) * i / 8, 0, 4 * high * i / 8 * (1 - i / 8f), 0, "linear"));
        if (keys.Count == 0 || (float)keys[0][0] > 0)
            keys.Insert(0, Key(0, 0, 0, 0, "linear"));
        return Keys("", "position", keys);
    }

    /// <summary>Flat below 1 and long above, with the same volume.</summary>
    public Movement Squash(params (float At, float High)[] keys) =>
        Keys(Body, "scale", keys.Select(k => Key(k.At, 1 / MathF.Sqrt(k.High), k.High, 1 / MathF.Sqrt(k.High))));

    /// <summary>The whole creature, from nothing to its full size.</summary>
    public Movement Grow(params (float At, float Size)[] keys) =>
        Keys("tdbody_point", "scale", keys.Select(k => Key(k.At, MathF.Max(k.Size, Hidden), MathF.Max(k.Size, Hidden), MathF.Max(k.Size, Hidden))));

    /// <summary>Degrees about each axis.</summary>
    public Movement Turn(string part, params (float At, float X, float Y, float Z)[] keys) =>
        Keys(part switch { "" or "tdbody_point" => part, "body" => Body, "foot_l" or "foot_r" => "tdbody_point/" + part, _ => $"{Body}/{part}" }, "rotation",
            keys.Select(k => Key(k.At, k.X, k.Y, k.Z)));

    /// <summary>Both arms, feet or ears; the right one mirrored.</summary>
    public Movement Both(string parts, params (float At, float X, float Y, float Z)[] keys) =>
        Turn(parts + "_l", keys).Turn(parts + "_r", [.. keys.Select(k => (k.At, k.X, -k.Y, -k.Z))]);

    /// <summary>open, shut, happy, asleep or wow, each until the next.</summary>
    public Movement Face(params (float At, string Face)[] changes)
    {
        foreach (var change in changes)
        {
            faces.RemoveAll(f => f.At == change.At);
            faces.Add(change);
        }
        return this;
    }

    public Movement Blink(params float[] at)
    {
        foreach (float time in at)
            Face((time, "shut"), (time + .12f, "open"));
        return this;
    }

    /// <summary>When it leaves the ground, and when it is down again.</summary>
    public Movement Steps(float off, float down)
    {
        events.Add(new JArray(off, "OnMoveStart"));
        events.Add(new JArray(down, "OnMoveEnd"));
        return this;
    }

    public JObject Write()
    {
        var order = faces.OrderBy(f => f.At).ToArray();
        // What one movement leaves hidden the next one shows again.
        Show("eyes", f => f is "open" or "wow" ? (1, 1) : f == "shut" ? (1.05f, .1f) : (Hidden, Hidden));
        Show("happy", f => f == "happy" ? (1, 1) : (Hidden, Hidden));
        Show("asleep", f => f == "asleep" ? (1, 1) : (Hidden, Hidden));
        Show("mouth", f => f == "wow" ? (Hidden, Hidden) : (1, 1));
        Show("gape", f => f == "wow" ? (1, 1) : (Hidden, Hidden));
        if (!tracks.TryGetValue("", out var whole) || !whole.ContainsKey("position"))
            Hop();
        return new()
        {
            ["length"] = length, ["loop"] = loop, ["events"] = events,
            ["tracks"] = JObject.FromObject(tracks),
        };

        void Show(string part, Func<string, (float Wide, float High)> size) => Keys($"{Body}/{part}", "scale", order.Select(f =>
        {
            var (wide, high) = size(f.Face);
            return Key(f.At, wide, high, wide, "step");
        }));
    }
}
