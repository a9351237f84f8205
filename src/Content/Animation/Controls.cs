using System;
using System.Collections.Generic;
using System.Linq;
using Content.Avatar;

namespace Content.Animation;

/// <summary>One thing that a pose description sets, as a stretch of a row of numbers.</summary>
/// <param name="Other">The same of the other side.</param>
/// <param name="Flips">Which numbers change their sign in a mirrored pose.</param>
/// <param name="Pace">Turns a second at which it follows what is asked; 0 follows exactly.</param>
public sealed record Control(string Name, int At, int Size, string Other, bool[] Flips, float Pace, float Damping);

/// <summary>Everything that can be posed. docs/animation.md tells what the numbers mean.</summary>
public static class Controls
{
    static readonly List<Control> all = [];
    static readonly Dictionary<string, Control> byName = [];

    public static IReadOnlyList<Control> All => all;
    public static int Count { get; private set; }

    /// <summary>Blend shapes by the words that poses use.</summary>
    public static readonly IReadOnlyDictionary<string, string> Faces = new Dictionary<string, string>
    {
        ["blink"] = FaceShapes.Blink, ["happy"] = FaceShapes.Happy, ["wide"] = FaceShapes.Wide,
        ["winkL"] = FaceShapes.WinkLeft, ["winkR"] = FaceShapes.WinkRight, ["sad"] = FaceShapes.Sad, ["angry"] = FaceShapes.Angry,
        ["smile"] = FaceShapes.Smile, ["a"] = "QV_mod_a", ["o"] = "QV_mod_o", ["e"] = "QV_mod_e", ["s"] = "QV_mod_s",
        ["laugh"] = "QV_mouse_big", ["grin"] = "QV_mouse_grin01", ["cat"] = "QV_mouse_cat", ["pout"] = "QV_mouse_pout",
    };

    /// <summary>Thumb, four fingers, how far they spread.</summary>
    public static readonly IReadOnlyDictionary<string, float[]> Hands = new Dictionary<string, float[]>
    {
        ["relaxed"] = [.25f, .20f, .27f, .33f, .38f, .1f],
        ["open"] = [0, .03f, .02f, .03f, .05f, .8f],
        ["flat"] = [.1f, .03f, .03f, .03f, .03f, 0],
        ["fist"] = [1, 1, 1, 1, 1, 0],
        ["point"] = [1, .02f, 1, 1, 1, 0],
        ["peace"] = [1, 0, 0, 1, 1, .9f],
        ["thumb"] = [-.5f, 1, 1, 1, 1, 0],
        ["hold"] = [.55f, .52f, .55f, .58f, .60f, 0],
        ["horns"] = [1, 0, 1, 1, 0, .2f],
        ["soft"] = [.15f, .12f, .22f, .34f, .42f, .3f],
    };

    static Controls()
    {
        Add("hips", 3, 3.2f, .85f, flips: [true, false, false]);
        Add("pelvis", 3, 3.0f, .85f, flips: [false, true, true]);
        Add("waist", 3, 2.7f, .75f, flips: [false, true, true]);
        Add("head", 3, 2.5f, .68f, flips: [false, true, true]);
        Add("lift", 1, 0);
        Add("spin", 1, 0, flips: [true]);
        Add("steady", 1, 0);
        Add("talk", 1, 0);
        Add("calm", 1, 0);
        Pair("shrug", 2, 3.0f, .8f);
        Pair("hand", 3, 3.4f, .74f);
        Pair("palm", 3, 0);
        Pair("tip", 3, 0);
        // What palm and tip come to in a key pose; these are what moves.
        Pair("twist", 1, 3.2f, .85f);
        Pair("swing", 2, 3.0f, .70f);
        Pair("elbow", 1, 2.8f, .8f);
        Pair("lap", 1, 0);
        Pair("fingers", 6, 4.2f, .95f);
        Pair("foot", 3, 0);
        Pair("sole", 3, 0);
        Pair("knee", 1, 0);
        foreach (var face in Faces.Keys)
            if (face is "winkL" or "winkR")
                Add(face, 1, 8, 1, other: face == "winkL" ? "winkR" : "winkL");
            else
                Add(face, 1, 6, 1);
    }

    static void Pair(string name, int size, float pace, float damping = 1)
    {
        Add(name + "L", size, pace, damping, other: name + "R");
        Add(name + "R", size, pace, damping, other: name + "L");
    }

    static void Add(string name, int size, float pace, float damping = 1, bool[] flips = null, string other = null)
    {
        var control = new Control(name, Count, size, other ?? name, flips ?? new bool[size], pace, damping);
        all.Add(control);
        byName.Add(name, control);
        Count += size;
    }

    public static Control Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>"hands" for both of "handL" and "handR".</summary>
    public static Control[] Meant(string name) =>
        Find(name) is { } one ? [one]
        : name == "feet" ? [Find("footL"), Find("footR")]
        : (name == "fingers" ? name : name.TrimEnd('s')) is var stem && Find(stem + "L") is { } left ? [left, Find(stem + "R")]
        : [];

    public static float[] Mirror(float[] pose)
    {
        var turned = new float[pose.Length];
        foreach (var control in all)
            for (int i = 0; i < control.Size; i++)
                turned[Find(control.Other).At + i] = control.Flips[i] ? -pose[control.At + i] : pose[control.At + i];
        return turned;
    }

    public static string Names => string.Join(' ', all.Select(c => c.Name));
}
