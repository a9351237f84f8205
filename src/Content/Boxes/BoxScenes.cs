/*
 * Builds the box scenes as JSON trees and hands each to a callback with its path, along with the
 * animation clips and controllers from BoxClips. Write is the way in; Frame, Home, One and Ten
 * nest the small builders of Tree. Inside a prefab a component or track points at a node by "#"
 * and the id given to that node with Id, so both must be renamed together. Tracks name their clips
 * by file name, and positions come from BoxModel, Strip and Stands, so that colliders and places
 * follow the models.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Newtonsoft.Json.Linq;
using static Content.Boxes.Tree;

namespace Content.Boxes;

/// <summary>The three scenes, the frame that carries every box, and their movements.</summary>
static class BoxScenes
{
    /// <summary>
    /// Places on the ring. They are 22.5 degrees apart, and One derives both position and turn from
    /// this number.
    /// </summary>
    const int Ring = 16;
    /// <summary>
    /// Falls between the two painted rings of Stands.Table, which end at .65 and begin at 1.08.
    /// </summary>
    const float Radius = .93f;

    public static void Write(Action<string, JObject> write)
    {
        write(BoxFiles.Scenes + "Prefabs/BlindBoxPrefabTest.prefab", Frame());
        write(BoxFiles.Scenes + "Prefabs/BlindBoxBg.prefab", Node("BlindBoxBg", ["BlindBoxBG"], [Node("Paper", [Mesh("quad", "Paper")])]));
        write(BoxFiles.Scenes + "BlindBoxPreview.prefab", Node("BlindBoxPreview", [], [Lights()]));
        write(BoxFiles.Scenes + "BlindBoxGame.prefab", Home());
        write(BoxFiles.Scenes + "BlindBoxGotchaOne.prefab", One());
        write(BoxFiles.Scenes + "BlindBoxGotchaTen.prefab", Ten());
        foreach (var (name, clip) in BoxClips.All())
            write($"{BoxFiles.Folder}Clips/{name}.anim", clip);
        // Maps each state to the path of its clip. A state named twice in one controller throws,
        // since a JObject takes a property only once.
        foreach (var (name, states) in BoxClips.Controllers)
            write($"{BoxFiles.Folder}Clips/{name}.controller", new() { ["states"] = new JObject(states.Select(s => new JProperty(s.State, $"{BoxFiles.Folder}Clips/{s.Clip}.anim"))) });
    }

    /// <summary>The content's place comes before that of its glitter: whoever looks for the first finds it.</summary>
    static JObject Frame() => Node("BlindBoxPrefabTest", [Part("Animator", ("Controller", BoxFiles.Folder + "Clips/frame.controller"))],
    [
        Node("Ani", ["Animator"],
        [
            Node("Point_Bottom"),
            Node("Point_Teartape").At(0, BoxModel.Seam, 0),
            Node("Point_Top").At(0, BoxModel.Seam, 0),
            Node("Point_Content", [], [Node("Goods", [Mesh("quad", "Goods")]).Sized(.47f, .47f, 1)]).At(0, .10f, 0).Sized(.4f, .4f, .4f),
            Node("Point_ContentEffect").At(0, .354f, 0),
            Node("Mod"),
            Node("Collider_Box", [Part("BoxCollider", ("Center", Three(0, BoxModel.Top / 2, 0)), ("Size", Three(BoxModel.Half * 2, BoxModel.Top, BoxModel.Half * 2)))]),
            Node("Collider_Teartape", [Part("BoxCollider", ("Center", Three(0, BoxModel.Seam, -BoxModel.Half - .012f)), ("Size", Three(Strip.Half * 2, .075f, .02f)))]),
        ]),
    ]);

    /// <summary>
    /// The mask has all bits but bit 3, so the camera leaves out layer 3. One and Ten put the
    /// camera at zero inside a node called Eye, and their clips move that node.
    /// </summary>
    static JObject Camera(float x, float y, float z, float pitch, float field = 34) => Node("Main Camera",
        [Part("Camera", ("FieldOfView", field), ("Near", .05f), ("Far", 40), ("Background", "#FFF1E6"), ("CullingMask", ~(1 << 3)))]).At(x, y, z).Turned(pitch, 0, 0).With("tag", "MainCamera");

    /// <summary>
    /// Shared by the preview and the three scenes, so a change here shows in all four.
    /// </summary>
    static JObject Lights() => Node("lightgroup", [], [Node("Sun", [Part("Light", ("Color", "#FFF4E4"), ("Intensity", 1), ("ShadowStrength", .45f))]).Turned(46, 26, 0)]);

    /// <summary>
    /// Root, Turn, Jump and Point are nested so that each movement has a node of its own: turning
    /// and shaking add up instead of overwriting each other. The track "box" has a null target
    /// because this tree holds no box, only the point for it. An end of -1 makes a timeline count
    /// as playing for ever.
    /// </summary>
    static JObject Home() => Node("BlindBoxGame",
    [
        Part("BlindBoxInteractorHomeReference", ("modelPoint", "#point"), ("autoRotTarget", "#turn"), ("shakeTarget", "#jump"), ("root", "#root"), ("easterEggPoint", "#egg"),
            ("timelineRoot", "#lines"), ("autoRotationSpeed", 9), ("scaleCurve", Curve((0, 0), (.35f, 1), (.7f, .25f), (1, 0))), ("rotationCurve", Curve((0, 0), (.3f, 1), (.65f, .4f), (1, 0)))),
    ],
    [
        Camera(0, .86f, -2.35f, 19.5f), Lights(),
        Node("Stage", [],
        [
            Node("Stand", [Mesh("stand", "Soft", true)]),
            Node("Root", [], [Node("Turn", [], [Node("Jump", [], [Node("Point").Id("point")]).Id("jump")]).Id("turn")]).Id("root"),
            Node("EasterEgg").At(0, -.11f, 0).Id("egg"),
        ]).Id("stage"),
        Node("Timelines", [],
        [
            Timeline("Timeline_Start", -1, .5f, [("stage", "#stage", "home_start", 0)]),
            Timeline("Timeline_OpenBox", -1, 1.8f, [("box", null, "open", 0)]),
        ]).Id("lines"),
    ]);

    /// <summary>
    /// The table is moved back by Radius, and place 0 lies at -Radius on it, so "assemble1" lands
    /// on the scene's origin before the camera. Place 4 is at x = -Radius with a turn of 90
    /// degrees: each place is turned by its own angle, which keeps the front of its box facing
    /// outwards. Changing Radius moves both together. Every timeline here counts as playing for
    /// exactly its length.
    /// </summary>
    static JObject One() => Node("BlindBoxGotchaOne",
    [
        Part("BlindBoxInteractorOneReference", ("root", "#ring"), ("timelineRoot", "#lines"), ("clickThreshold", 3), ("rotationSpeed", 5), ("teartapeTips", BoxFiles.Folder + "Shine.mat")),
    ],
    [
        Node("Eye", [], [Camera(0, 0, 0, 0)]).At(0, 1.02f, -3.05f).Turned(15, 0, 0).Id("eye"), Lights(),
        Node("Table", [],
        [
            Node("Top", [Mesh("table", "Soft", true)]),
            Node("Ring", [], [.. Enumerable.Range(0, Ring).Select(i => Node("assemble" + (i + 1)).At(
                -Radius * MathF.Sin(i * MathF.Tau / Ring), 0, -Radius * MathF.Cos(i * MathF.Tau / Ring)).Turned(0, i * 360f / Ring, 0))]).Id("ring"),
        ]).At(0, 0, Radius).Id("table"),
        Node("Timelines", [],
        [
            Timeline("Timeline_Start", 1.9f, 1.9f, [("eye", "#eye", "eye_start", 0), ("table", "#table", "table_start", 0)]),
            Timeline("Timeline_FocusOn", .75f, .75f, [("eye", "#eye", "eye_near", 0)]),
            Timeline("Timeline_FocusOff", .6f, .6f, [("eye", "#eye", "eye_far", 0)]),
            Timeline("Timeline_ShakeBox", .5f, .5f, [("box", null, "shake", 0)]),
            Timeline("Timeline_OpenBox", 1.9f, 1.9f, [("box", null, "open", 0), ("eye", "#eye", "eye_open", 0)]),
            Timeline("Timeline_OpenBox_Special", 3.5f, 3.5f, [("box", null, "open_special", 0), ("eye", "#eye", "eye_special", 0)]),
        ]).Id("lines"),
    ]);

    static JObject Ten()
    {
        // Ten short clips that call OnOpenBoxStart on the scene's outermost node, one for each
        // box. With .12 and .08 the last begins at .84.
        JObject Calls(float first, float apart) => Part("TimelineTrack", ("Name", "calls"), ("Target", "#scene"), ("Clips", new JArray(Enumerable.Range(0, 10).Select(i => new JObject
        {
            ["Start"] = first + i * apart, ["Length"] = .1f, ["Action"] = Part("CallFunction", ("Function", "OnOpenBoxStart")),
        }))));
        // Box i pops i * apart seconds after the first, so at .08 the tenth begins at .72. Calls
        // must be given the same distance, so that each call stays .12 behind the pop of its box.
        IEnumerable<(string, string, string, float)> All(string clip, float apart) =>
            [.. Enumerable.Range(0, 10).Select(i => ("assemble" + (i + 1), (string)null, clip, i * apart)), ("eye", "#eye", "eye_ten_open", 0f)];

        // The order of Stands.Ten decides which place gets which name: its first entry becomes
        // "assemble1", the only one enlarged. "SpecialGoods" begins switched off.
        return Node("BlindBoxGotchaTen", [Part("BlindBoxInteractorTenReference", ("root", "#places"), ("timelineRoot", "#lines"))],
        [
            Node("Eye", [], [Camera(0, 0, 0, 0)]).At(0, 1.9f, -4.4f).Turned(20, 0, 0).Id("eye"), Lights(),
            Node("Places", [Mesh("steps", "Soft", true)], [.. Stands.Ten.Select((at, i) => Node("assemble" + (i + 1)).At(at.X, at.Y, at.Z).Sized(i == 0 ? Stands.First : 1))]).Id("places"),
            Node("Screen", [Part("Canvas", ("SortingOrder", 500)), Part("CanvasScaler")], [Node("SpecialGoods", [Part("Image", ("RaycastTarget", false))]).With("rect", JObject.Parse("""{"size": [620, 620]}""")).Off()])
                .With("rect", new JObject()),
            Node("Timelines", [],
            [
                Timeline("Timeline_Start", 1.3f, 1.3f, [("eye", "#eye", "eye_ten_start", 0), ("places", "#places", "ten_start", 0)]),
                Timeline("Timeline_OpenBox", 2.2f, 2.2f, All("pop", .08f), Calls(.12f, .08f)),
                Timeline("Timeline_OpenBox_Special", 2.6f, 2.6f, All("pop", .10f), Calls(.12f, .10f)),
            ]).Id("lines"),
        ]).Id("scene");
    }

    /// <summary>
    /// Keys must come in rising time, since slopes divide by the time between neighbours. For (0,
    /// 0), (.35, 1), (.7, .25) the slope at the middle key is .25 / .7, about .36; the first and
    /// last keys are flat.
    /// </summary>
    static JObject Curve(params (float Time, float Value)[] keys) => new()
    {
        ["Keys"] = new JArray(keys.Select((k, i) =>
        {
            // Smooth through the keys between the ends.
            float slope = i == 0 || i == keys.Length - 1 ? 0 : (keys[i + 1].Value - keys[i - 1].Value) / (keys[i + 1].Time - keys[i - 1].Time);
            // The same slope on both sides keeps the curve from having a corner at the key.
            return new JObject { ["Time"] = k.Time, ["Value"] = k.Value, ["InTangent"] = slope, ["OutTangent"] = slope };
        })),
    };
}
