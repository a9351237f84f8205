/*
 * Builds a three-second animation in which a picture pops up, tips over and strews 34 small
 * images, and hangs it in a template as a child named "shower". Write fills two collections side
 * by side through Add: the image objects and, under the same names, their key tracks. It then
 * stores the picture, the clip and a controller whose one state is that clip, and the new child's
 * Animator refers to the controller. The template must already have a "children" array.
 */
using System;
using Content.Build;
using Newtonsoft.Json.Linq;

namespace Content.Rooms;

/// <summary>Something tips over above the room, and grains of it fall out. The program puts this on its canvas.</summary>
static class Shower
{
    const float Seconds = 3;
    const int Grains = 34;

    static readonly string[] colours = ["#FFD35C", "#F79AB4", "#7CCDB2", "#FFFFFF", "#F2877B"], shapes = ["flower", "petal", "drop"];

    /// <param name="picture">Of the thing itself.</param>
    internal static void Write(Stage stage, string id, byte[] picture, JObject template)
    {
        string folder = $"{FurnitureFiles.Folder}/{id}", sprite = folder + "/tipped.png", clip = folder + "/strewn.anim", controller = folder + "/strewn.controller";
        // The fixed seed gives the same numbers on each run; adding, removing or reordering a
        // Between call shifts all those drawn after it.
        var (parts, tracks, random) = (new JArray(), new JObject(), new Random(1));
        float Between(double low, double high) => MathF.Round((float)(low + (high - low) * random.NextDouble()), 2);
        void Add(string name, string image, float size, string colour, JObject track)
        {
            parts.Add(new JObject
            {
                ["name"] = name, ["rect"] = new JObject { ["size"] = new JArray(size, size) }, ["scale"] = 0.001f,
                ["components"] = new JArray(new JObject { ["type"] = "Image", ["Sprite"] = image, ["Color"] = colour, ["PreserveAspect"] = true, ["RaycastTarget"] = false }),
            });
            // Tracks are keyed by the part's own name, so a repeated name would overwrite the
            // earlier track.
            tracks[name] = track;
        }

        for (int i = 0; i < Grains; i++)
        {
            // The latest start with the longest fall ends at 1.6 + 1.35 = 2.95, still inside
            // Seconds. A fall lasts at least 1, so the scale keys at from + .12 and to - .3 stay
            // in order.
            float from = Between(.65, 1.6), to = from + Between(1, 1.35), x = Between(-300, 300), low = Between(-640, -420);
            // The middle position key lies 45% of the way across: for x = 130 it is at -70 + 200 *
            // .45 = 20.
            Add("grain" + i, $"{FurnitureFiles.Folder}/grain_{shapes[i % shapes.Length]}.png", Between(20, 46), colours[i % colours.Length], new()
            {
                ["position"] = Keys([from, -70, -30, 0], [from + .3f, -70 + (x + 70) * .45f, Between(10, 60), 0], [to, x, low, 0]),
                ["rotation"] = Keys([from, 0, 0, 0], [to, 0, 0, Between(-300, 300)]),
                ["scale"] = Keys([0, .001f, .001f, 1], [from, .001f, .001f, 1], [from + .12f, 1, 1, 1], [to - .3f, 1, 1, 1], [to, .001f, .001f, 1]),
            });
        }
        // It first reaches 122 at .62, just before the earliest grain can start at .65.
        Add("bag", sprite, 230, "#FFFFFF", new()
        {
            ["position"] = Keys([0, 0, -20, 0], [.3f, 0, 30, 0], [.6f, 0, 20, 0]),
            ["rotation"] = Keys([0, 0, 0, 0], [.3f, 0, 0, -8], [.62f, 0, 0, 122], [.9f, 0, 0, 108], [1.15f, 0, 0, 124], [1.4f, 0, 0, 108], [1.65f, 0, 0, 122], [2, 0, 0, 116]),
            ["scale"] = Keys([0, .001f, .001f, 1], [.22f, 1.08f, 1.08f, 1], [.34f, 1, 1, 1], [1.9f, 1, 1, 1], [2.15f, .001f, .001f, 1]),
        });
        stage.Write(sprite, picture);
        stage.Write(clip, new JObject { ["length"] = Seconds, ["tracks"] = tracks }.ToString());
        stage.Write(controller, new JObject { ["states"] = new JObject { ["strewn"] = clip } }.ToString());
        ((JArray)template["children"]).Add(new JObject
        {
            ["name"] = "shower", ["rect"] = new JObject { ["size"] = new JArray(0, 0) },
            ["components"] = new JArray(new JObject { ["type"] = "Animator", ["Controller"] = controller }), ["children"] = parts,
        });
    }

    /// <summary>
    /// Each inner array is a time followed by three values.
    /// </summary>
    static JArray Keys(params float[][] keys) => [.. Array.ConvertAll(keys, key => new JArray(key))];
}
