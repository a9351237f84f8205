using System;
using System.Linq;
using System.Numerics;
using Content.Build;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Karaoke;

/// <summary>Where the camera goes in a chorus; it always looks at the singer. Three near paths, three in between, three far ones.</summary>
static class CameraPaths
{
    /// <summary>Degrees beside the middle, metres away from the singer and above the stage.</summary>
    readonly record struct Place(float Side, float Away, float High)
    {
        public JArray At(float time)
        {
            var at = Draw.On(Away, MathF.PI - Side * MathF.PI / 180, High);
            return new(time, MathF.Round(at.X, 3), MathF.Round(at.Y, 3), MathF.Round(at.Z, 3), "smooth");
        }
    }

    static readonly Place whole = new(0, 9.6f, 1.9f);

    static readonly (float Seconds, Place[] Way)[] paths =
    [
        (2.6f, [new(-17, 4.9f, 1.6f), new(0, 4.5f, 1.5f), new(16, 4.7f, 1.75f)]),
        (2.4f, [new(36, 4.7f, .9f), new(18, 4.1f, 1.3f)]),
        (2.8f, [new(-42, 4.6f, 2.5f), new(-22, 4.4f, 1.9f)]),
        (3.4f, [new(27, 6.8f, 1.2f), new(0, 6.3f, 1.45f), new(-25, 6.8f, 1.8f)]),
        (3.2f, [new(-32, 7.3f, 3), new(-6, 6.2f, 2)]),
        (3, [new(5, 7.8f, 1), new(-3, 6, 1.25f)]),
        (4.2f, [new(-34, 9.8f, 3.2f), new(0, 9.2f, 2.9f), new(33, 9.8f, 3.4f)]),
        (3.8f, [new(18, 10.4f, 4.4f), new(2, 8.8f, 2.6f)]),
        (3.6f, [new(2, 8.8f, 1.3f), new(-18, 10.4f, 2.5f)]),
    ];

    public static void Write(Stage stage)
    {
        const string name = "KTVCameraPath_";
        // Nobody stands quite still, and the camera doesn't either.
        Save("Default", 12, true, .72f, [whole, new(2.2f, 9.5f, 1.95f), whole, new(-2.2f, 9.5f, 1.85f), whole]);
        for (int i = 0; i < paths.Length; i++)
            Save(i.ToString(), paths[i].Seconds, false, i < 3 ? 1.3f : i < 6 ? .95f : .72f, paths[i].Way);
        stage.Write(KaraokeFiles.Bundle + "anim/KTVCameraPath.controller", new JObject
        {
            ["states"] = new JObject(Enumerable.Range(-1, paths.Length + 1).Select(i => name + (i < 0 ? "Default" : i)).Select(state => new JProperty(state, $"{KaraokeFiles.Own}{state}.anim"))),
        }.ToString(Formatting.None));

        void Save(string path, float seconds, bool loop, float look, Place[] way) => stage.Write($"{KaraokeFiles.Own}{name}{path}.anim", new JObject
        {
            ["length"] = seconds, ["loop"] = loop,
            ["tracks"] = new JObject { [""] = new JObject
            {
                ["position"] = new JArray(way.Select((place, i) => place.At(seconds * i / (way.Length - 1)))),
                // From near one looks at the face, from far at the whole of them; below lie the words of the song.
                ["CameraAim.Offset"] = new JArray(new JArray(0, 0, look, 0), new JArray(seconds, 0, look, 0)),
            } },
        }.ToString(Formatting.None));
    }
}
