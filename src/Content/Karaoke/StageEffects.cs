/*
 * Describes the karaoke's effects as JSON: materials, node trees with particles and meshes, and
 * the clips and controllers that move them. Write keeps the stage in a static field, through which
 * Json writes everything, and then builds each tree from the small helpers: Node makes it, Put,
 * Turned and Size change the same node and give it back, and Variants repeats it for each song.
 * The parts refer to each other by path and node name as plain text, so a renamed node, mesh or
 * material must be renamed in the clips and trees that mention it.
 */
using System;
using System.Linq;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Karaoke;

/// <summary>The stage's effects as templates. Most are there three times, for slow, middling and fast songs: 01 blue, 02 green, 03 red.</summary>
static class StageEffects
{
    const string Own = KaraokeFiles.Own, Bundle = KaraokeFiles.Bundle, Sprites = "Assets/GameRes/Effect/Sprites/";

    /// <summary>A song's colour, a lighter one and what goes with them.</summary>
    static readonly (string Name, string Main, string Light, string Other)[] songs = [("Blue", "#7DB4EA", "#D6E9FF", "#C9B4F2"), ("Green", "#7CCDB2", "#D9FFE9", "#FFE08A"), ("Red", "#F2776B", "#FFD9C4", "#FFC94D")];

    /// <summary>
    /// Set first of all by Write, since Json and all that goes through it read it. Being static, it
    /// serves one run at a time.
    /// </summary>
    static Stage stage;

    public static void Write(Stage into)
    {
        stage = into;
        // One material for each sprite, under the sprite's own name; Particles asks for it by that
        // name when it draws without a mesh.
        foreach (string sprite in new[] { "heart", "star", "glint", "note", "notes", "puff", "drop" })
            Json($"{Own}{sprite}.mat", new JObject { ["shader"] = "Effects/VFX_particles_blend", ["properties"] = new JObject { ["_MainTex"] = $"{Sprites}{sprite}.png" } });
        // Each material's name ends in the song's name, and the trees below pick theirs by putting
        // the same two parts together, such as "Rim" and "Green".
        foreach (var (name, main, light, _) in songs)
        {
            Material("Shine" + name, "Shine", ("_Color", main), ("_Intensity_Opacity_DistortionIntensity_AlphaChannel", new JArray(1, 1, 0, 0)));
            // Light that brightens what is dark, and hardly what is bright.
            Material("Beam" + name, "Beam", ("_Color", light), ("_SrcBlend", 4), ("_DstBlend", 1));
            Material("Rim" + name, "Beam", ("_Color", main));
            Material("Wave" + name, "Wave", ("_BaseColor", main), ("_Top", light), ("_BaseMap_ST", new JArray(1, .33, 0, 0)));
            // Convert.ToInt32 reads hex digits but no "#", so the first character is cut off:
            // "#7DB4EA" becomes 0x7DB4EA before it is mixed.
            Json($"{Own}Plate{name}.mat", new JObject { ["shader"] = "Lit", ["properties"] = new JObject { ["_BaseColor"] = Colour.Text(Colour.Mix(Convert.ToInt32(main[1..], 16), 0x4A2C50, .22f)), ["_Smoothness"] = .4 } });
            Json($"{Own}Stick{name}.mat", new JObject { ["shader"] = "Unlit", ["properties"] = new JObject { ["_BaseColor"] = light } });
        }

        // Of its cones one sees the near side only, twice as strong.
        Material("Lamps", "Beam", ("_Color", "#FFD58C"), ("_Cull", 2));

        // Two animators work on different nodes: the root's opens and changes the record, the one
        // on Turn spins it, so neither disturbs the other. The four faces lie .003 above one
        // another, from 0 to .009, so that they do not share a plane. The scale 1.32 is also where
        // RecordOpens ends.
        Effect("vfx_ktv_centerdisk", Node("vfx_ktv_centerdisk", [Animator(Own + "Record.controller")], Node("Turn", [Animator(Own + "Turn.controller")],
            Size(Node("Record", [], [.. new[] { "bg", "01", "02", "03" }.Select((face, i) => Put(Node(face, [Mesh("disc", "Record")]), 0, i * .003f, 0))]), 1.32f))));
        // The plate's top is at .034, so the glow at .045 lies just over it. At a scale of 2.06
        // the brightest part of the ring, .95 to .97, comes to about 1.96 to 2, outside the
        // plate's edge of 1.88.
        Effect("vfx_ktv_bottomdisk", Variants("vfx_ktv_bottomdisk", "vfx_game_ktv_bottomdisk_", song => [Animator(Own + "Plate.controller")], song =>
            [Node("Plate", [], Node("Disc", [Mesh("plate", "Plate" + song.Name)]), Size(Put(Node("Glow", [Mesh("ring", "Rim" + song.Name)]), 0, .045f, 0), 2.06f))]));
        // Shade, Cones and Pool are the paths that the three light clips address, so these names
        // have to agree with Moves.
        Effect("vfx_ktv_spotlight", Variants("vfx_ktv_spotlight", "vfx_game_ktv_spotlight_", song => [Animator(Own + "Spotlight.controller")], song =>
            [Node("Shade", [Mesh("shade", "Shade")]), Node("Cones", [Mesh("cones", "Lamps")]), Size(Put(Node("Pool", [Mesh("pool", "Beam" + song.Name)]), 0, .07f, 0), 1.5f)]));
        // The sticks hang below their group's node and so rise and sway with it, without tracks of
        // their own.
        Effect("vfx_ktv_shadowshape", Variants("vfx_ktv_shadowshape", "vfx_game_ktv_shadowshape_", song => [Animator(Own + "People.controller")], song =>
            [.. Enumerable.Range(0, 2).Select(group => Node("People" + group, [Mesh("people" + group, "Soft")], Node("Sticks", [Mesh("sticks" + group, "Stick" + song.Name)])))]));
        Effect("vfx_ktv_radar", Variants("vfx_ktv_radar", "vfx_game_ktv_Radar_", _ => [], song =>
            [Put(Node("Rings", Particles("Shine" + song.Name, "ring", new { Rate = .8, Life = new[] { 2.6, 2.6 }, Size = new[] { 3.1, 3.1 }, SizeOverLife = new[] { .5, .68, .82, .92, 1 }, Facing = "Free" }, "0,.55,.4,0")), 0, .03f, 0)]));
        // The same tree twice, with the second livelier: its rates grow by 1.9, so the beams go
        // from 11 to 20.9, and they rise at 2 instead of 1.3. These variants are written as
        // active, unlike those of the other effects.
        foreach (var (effect, more, high) in new[] { ("vfx_ktv_lightspotbase", 1.0, 1.3), ("vfx_ktv_lightspotbase_plus", 1.9, 2.0) })
            Effect(effect, Variants(effect, "vfx_game_ktv_lightspotbase_", _ => [], song =>
            [
                Put(Node("guangbo", Particles("Shine" + song.Name, "ring", new { Rate = .9 * more, Life = new[] { 1.5, 1.9 }, Size = new[] { 1.7, 1.95 }, SizeOverLife = new[] { .72, .9, 1 }, Velocity = new[] { 0, .18 * more, 0 }, Facing = "Free" }, "0,.7,0")), 0, .09f, 0),
                Put(Node("guangbang", Particles("Shine" + song.Name, "beam", new { Rate = 11 * more, Life = new[] { 1.1, 1.7 }, Size = new[] { .2, .3 }, SizeOverLife = new[] { .4, 1, 1, .8 }, Shape = "Ring", Area = new[] { 3.1, 0, 3.1 }, Velocity = new[] { 0, high, 0 }, Facing = "Free" }, "0,1,.8,0", song.Main, song.Light, song.Other)), 0, .2f, 0),
            ], areShown: true));
        Effect("vfx_ktv_star", Node("vfx_ktv_star", [],
            Put(Node("Stars", Particles("star", null, new { Rate = 5, Life = new[] { 2.6, 3.8 }, Size = new[] { .06, .13 }, Area = new[] { 4.4, .6, 1.2 }, Velocity = new[] { 0, -.62, 0 }, Sway = .14, Angle = new[] { -40, 40 }, Turn = new[] { -70, 70 }, SizeOverLife = new[] { 0, 1, 1, 1, .5 } }, "1,1,1,0", "#FFC94D", "#FFE08A", "#FFF3E4")), 0, 3.5f, 1.4f),
            Put(Node("Glints", Particles("glint", null, new { Rate = 7, Life = new[] { .5, .9 }, Size = new[] { .05, .12 }, Area = new[] { 4, 2.6, 1.6 }, SizeOverLife = new[] { 0, 1, 0 } }, "1", "#FFF6D8", "#FFFFFF")), 0, 1.9f, .7f)));
        // With a rate of 0 the stars come from the single burst alone, twelve at once, and the
        // effect does not loop.
        Effect("vfx_ktv_up", Node("vfx_ktv_up", [], Put(Node("Stars", Particles("star", null, new { Loop = false, Duration = 1, Rate = 0, Bursts = new[] { new { Time = 0, Count = 12 } }, Life = new[] { .7, 1.1 }, Size = new[] { .05, .1 }, Outward = new[] { .8, 1.6 }, Velocity = new[] { 0, 1, 0 } }, "1,1,0", "#FFC94D", "#FFF3E4")), 0, .6f, 0)));
        // The wave's mesh has radius 1 and height 1. Only its width is scaled, to 2.5, so the
        // height stays one unit.
        Effect("vfx_ktv_soundwave", Node("vfx_ktv_soundwave", [], [.. songs.Select(song =>
            Size(Node("SurroundSoundWave_" + song.Name, [Mesh("wave", "Wave" + song.Name), new JObject { ["type"] = "VoiceRooms.SetSoundWave" }]), new JArray(2.5, 1, 2.5)))]));
        // A tree for the screen, with rects in place of positions, so Variants does not fit; the
        // numbering and the inactive start are the same. Two more hex digits go behind the song's
        // colour, as in #7DB4EA70.
        Json(Bundle + "vfx_ktv_bg/prefab/vfx_ktv_gradientbg.prefab", new JObject
        {
            ["name"] = "vfx_ktv_gradientbg", ["rect"] = Whole(),
            ["children"] = new JArray(songs.Select((song, i) => new JObject
            {
                ["name"] = $"vfx_ktv_gradientbg_0{i + 1}", ["active"] = false, ["rect"] = Whole(),
                ["children"] = Edges(song.Main + "70"),
            })),
        });

        // Nobody sings: the microphone waits for somebody.
        Json(Bundle + "vfx_ktv_bg/prefab/vfx_game_ktv_BG_01.prefab", Node("vfx_game_ktv_BG_01", [], Node("Waiting", [Animator(Own + "Waiting.controller")], Node("Stand",
            [Mesh("stand", "Soft")], Size(Put(Turned(Node("Microphone", [Mesh("microphone", "Soft")]), -52, 0, 0), 0, 1.36f, .02f), 1.9f)),
            Put(Node("Notes", Particles("notes", null, new { Rate = 1.3, Life = new[] { 2.4, 3.2 }, Size = new[] { .1, .16 }, Area = new[] { .7, .2, .4 }, Velocity = new[] { 0, .42, 0 }, Sway = .12, Angle = new[] { -14, 14 }, SizeOverLife = new[] { 0, 1, 1, .9 } }, "0,1,1,0", songs[0].Main, songs[1].Main, songs[2].Main, "#FFC94D")), 0, 1.55f, 0))));
        Loading();
        // The child bears the name that the tracks of MicrophoneRests and MicrophoneTurns use as
        // their path.
        Json(Bundle + "mic/prefab/QV_zt_microphone_rig.prefab", Node("QV_zt_microphone_rig", [], Put(Node("Microphone", [Mesh("microphone", "Soft")]), 0, 0, -.017f)));

        // Hearts start around 3.3 and fall at 1.7; a life of 1.2 to 1.6 takes them down by about 2
        // to 2.7, before gravity or spread are thought of.
        Json(Own + "Like.prefab", Node("Like", [], Put(Node("Hearts", Particles("heart", null, new
        {
            Loop = false, Duration = 1.5, Rate = 26, Life = new[] { 1.2, 1.6 }, Size = new[] { .09, .2 }, Area = new[] { 3.6, .5, 1.2 }, Velocity = new[] { 0, -1.7, 0 }, Spread = .3, Sway = .1, Angle = new[] { -18, 18 }, SizeOverLife = new[] { 0, 1, 1, 1 },
        }, "1,1,1,0", "#F2607A", "#F7899B", "#FFC2C9")), 0, 3.3f, .95f)));
        // The rain starts .15 below the cloud's middle and goes on for .2 longer than the cloud
        // does.
        Json(Own + "Dislike.prefab", Node("Dislike", [],
            Put(Node("Cloud", Particles("puff", null, new { Loop = false, Duration = 1.4, Rate = 9, Life = new[] { 1, 1.5 }, Size = new[] { .22, .34 }, Area = new[] { 1, .12, .5 }, SizeOverLife = new[] { .3, 1, 1, .7 } }, "0,.9,.9,0", "#8D7A96", "#A794AE")), 0, 2.75f, -.2f),
            Put(Node("Rain", Particles("drop", null, new { Loop = false, Duration = 1.6, Rate = 20, Life = new[] { .8, .95 }, Size = new[] { .04, .07 }, Area = new[] { 1.1, .1, .5 }, Velocity = new[] { 0, -1.6, 0 }, Gravity = new[] { 0, -2, 0 } }, "1,1,0", "#7DB4EA", "#B5D6F5")), 0, 2.6f, -.2f)));
        Moves();
    }

    /// <summary>Things that turn in the air; each has a place of its own until all fly into the stage.</summary>
    static void Loading()
    {
        // These are names of meshes that Things saves. Their order also sets the node's number and
        // the place on the circle, and the angles below count on there being six.
        string[] things = ["note", "star", "heart", "record", "moon", "flower"];
        var flying = things.Select((thing, i) =>
        {
            // Sixths of a circle of radius 1.42, in turn at heights 1.75 and .85. The thing's own
            // turn of 60 degrees for each step keeps up with its place.
            var at = Draw.On(1.42f, i * MathF.Tau / 6, i % 2 == 0 ? 1.75f : .85f);
            return Put(Size(Turned(Node($"Eff_T_kivkara_sprite_00{i + 1}_dz", [Mesh(thing, "Soft")]), 0, i * 60, 0), .72f), at.X, at.Y, at.Z);
        });
        // The tilt sits on the inner node, so MkRoot is only lifted and its own rotation stays
        // free.
        var microphone = Put(Node("MkRoot", [], Turned(Node("Microphone", [Mesh("microphone_large", "Soft")]), 12, 0, 24)), 0, 1.25f, 0);
        // The things to be animated are under Ani; the camera, sky and sun are under Own, so the
        // loading picture brings its own view and light.
        Json(Bundle + "vfx_ktv_bg/prefab/KTVLoadingPrefab.prefab", Node("KTVLoadingPrefab", [], Node("Ani", [], Node("vfx_game_ktv_BG_02", [], [microphone, .. flying])),
            Node("Own", [],
                Put(Turned(Node("LoadingCamera", [new JObject { ["type"] = "Camera", ["FieldOfView"] = 32, ["Near"] = .3, ["Far"] = 60, ["Background"] = "#8E4258" }]), 7, 0, 0), 0, 1.9f, -9.6f),
                Node("Sky", [new JObject { ["type"] = "MeshRenderer", ["Mesh"] = "Assets/GameRes/Chat/Backgrounds/wide_card.mesh", ["SharedMaterials"] = new JArray(Own + "Sky.mat"), ["CastsShadow"] = false, ["FillsPicture"] = true }]),
                Turned(Node("Sun", [new JObject { ["type"] = "Light", ["Color"] = "#FFF1DE", ["Intensity"] = .8 }]), 44, 24, 0))));
    }

    /// <summary>How things on the stage move, and when they go over into each other.</summary>
    static void Moves()
    {
        // A key is a time followed by its values. The record grows flat from nothing to 1.42, a
        // little too far, and settles at 1.32, while its height stays 1.
        Clip("RecordOpens", .6, false, ("Turn/Record", "scale", [[0, 0, 1, 0], [.4, 1.42, 1, 1.42], [.6, 1.32, 1, 1.32]]));
        // Face 02 spreads over the one below until it is full at .5, and at that moment face 03,
        // the highest, is switched on.
        Clip("RecordChanges", .5, false, ("Turn/Record/02", "scale", [[0, .02, 1, .02], [.5, 1, 1, 1]]), ("Turn/Record/03", "active", [[0, 0], [.5, 1]]));
        Controller("Record", ("open", "RecordOpens", null), ("change", "RecordChanges", null));
        // The empty path is the node that carries the animator. The clip ends at 360 degrees,
        // which looks like 0, so the loop shows no jump; one round takes 16.
        Clip("Turn", 16, true, ("", "rotation", [[0, 0, 0, 0, "linear"], [16, 0, 360, 0]]));
        Controller("Turn", ("turn", "Turn", null));

        Clip("PlateOpens", .5, false, ("Plate", "scale", [[0, .6, 0, .6], [.32, 1.06, 1, 1.06], [.5, 1, 1, 1]]));
        // Starts from the scale at which PlateOpens ends, so an opened plate shrinks without a
        // jump.
        Clip("PlateGoes", .2, false, ("Plate", "scale", [[0, 1, 1, 1], [.2, .5, 0, .5]]));
        Controller("Plate", ("open", "PlateOpens", null), ("Eff_Ani_game_kivkara_pan_dissapel", "PlateGoes", null));

        Clip("LightComes", .5, false, ("Shade", "material _Strength", [[0, 0], [.5, 1]]), ("Cones", "material _Strength", [[0, 0], [.5, 1]]), ("Pool", "material _Strength", [[0, 0], [.5, 1]]));
        // Begins and ends at the strength 1 that LightComes leaves, so neither the change of state
        // nor the loop can be seen. The shade holds still while the cones dip to .72 and the pool
        // to .8.
        Clip("LightBreathes", 2.4, true, ("Shade", "material _Strength", [[0, 1], [2.4, 1]]), ("Cones", "material _Strength", [[0, 1], [1.2, .72], [2.4, 1]]), ("Pool", "material _Strength", [[0, 1], [1.2, .8], [2.4, 1]]));
        // Each part is switched off at the same key at which its strength reaches 0, so nothing
        // bright is cut away.
        Clip("LightGoes", .5, false, ("Shade", "material _Strength", [[0, 1], [.5, 0]]), ("Shade", "active", [[0, 1], [.5, 0]]), ("Cones", "material _Strength", [[0, 1], [.5, 0]]), ("Pool", "material _Strength", [[0, 1], [.5, 0]]), ("Cones", "active", [[0, 1], [.5, 0]]), ("Pool", "active", [[0, 1], [.5, 0]]));
        // "start" leads on to "breathe" by itself; "disappear" has to be asked for, and nothing
        // follows it.
        Controller("Spotlight", ("start", "LightComes", "breathe"), ("breathe", "LightBreathes", null), ("disappear", "LightGoes", null));

        // Both groups begin 1.3 below the floor. The second waits there until .2 and arrives at
        // .9, when the first has already settled from its small overshoot.
        Clip("PeopleCome", .9, false, ("People0", "position", [[0, 0, -1.3, 0], [.7, 0, .06, 0], [.9, 0, 0, 0]]), ("People1", "position", [[0, 0, -1.3, 0], [.2, 0, -1.3, 0], [.9, 0, 0, 0]]));
        // The groups lean against each other, 2.4 degrees to either side, and hop in turn: at .5
        // the first is up at .07 and the second down. First and last keys are equal so that the
        // loop closes.
        Clip("PeopleSway", 2, true, ("People0", "rotation", [[0, 0, 0, -2.4], [1, 0, 0, 2.4], [2, 0, 0, -2.4]]), ("People1", "rotation", [[0, 0, 0, 2.4], [1, 0, 0, -2.4], [2, 0, 0, 2.4]]),
            ("People0", "position", [[0, 0, 0, 0], [.5, 0, .07, 0], [1, 0, 0, 0], [1.5, 0, .07, 0], [2, 0, 0, 0]]), ("People1", "position", [[0, 0, .05, 0], [.5, 0, 0, 0], [1, 0, .05, 0], [1.5, 0, 0, 0], [2, 0, .05, 0]]));
        Controller("People", ("come", "PeopleCome", "sway"), ("sway", "PeopleSway", null));

        Clip("WaitingComes", .5, false, ("Stand", "scale", [[0, 0, 0, 0], [.34, 1.08, 1.08, 1.08], [.5, 1, 1, 1]]));
        // The notes go off at the first key, the stand only when it has shrunk to nothing at .35.
        Clip("WaitingGoes", .35, false, ("Stand", "scale", [[0, 1, 1, 1], [.35, 0, 0, 0]]), ("Notes", "active", [[0, 0], [.35, 0]]), ("Stand", "active", [[0, 1], [.35, 0]]));
        Controller("Waiting", ("come", "WaitingComes", null), ("disappear", "WaitingGoes", null));

        Clip("MicrophoneRests", 1, true, ("Microphone", "rotation", [[0, 0, 0, 0], [1, 0, 0, 0]]));
        // Stands still until 1.9, goes round once by 2.5 and holds 360, which looks the same as
        // the 0 of MicrophoneRests, so the change to the resting clip needs no turn back.
        Clip("MicrophoneTurns", 3.2, false, ("Microphone", "rotation", [[0, 0, 0, 0], [1.9, 0, 0, 0], [2.5, 0, 360, 0], [3.2, 0, 360, 0]]));
    }

    static void Json(string path, JObject json) => stage.Write(path, json.ToString(Formatting.None));

    /// <summary>
    /// The name serves as folder and as file: "vfx_ktv_up" lands in
    /// vfx_ktv_up/prefab/vfx_ktv_up.prefab below the bundle.
    /// </summary>
    static void Effect(string name, JObject root) => Json($"{Bundle}{name}/prefab/{name}.prefab", root);

    /// <summary>
    /// For shaders that lie in the karaoke's own folder. Materials with "Lit", "Unlit" or the
    /// particle shader go straight through Json, because the path and ending added here would not
    /// fit them.
    /// </summary>
    static void Material(string name, string shader, params (string Name, JToken Value)[] properties) =>
        Json($"{Own}{name}.mat", new JObject { ["shader"] = $"{Own}{shader}.shader", ["properties"] = new JObject(properties.Select(p => new JProperty(p.Name, p.Value))) });

    /// <summary>
    /// Tracks are grouped by path because a JObject refuses a second property of the same name: in
    /// LightGoes, "Shade" has a strength and an "active" track, which must share one entry. The
    /// same path and property given twice would still throw.
    /// </summary>
    static void Clip(string name, double seconds, bool loops, params (string Path, string Property, object[][] Keys)[] tracks) => Json($"{Own}{name}.anim", new JObject
    {
        ["length"] = seconds, ["loop"] = loops,
        ["tracks"] = new JObject(tracks.GroupBy(t => t.Path).Select(path => new JProperty(path.Key, new JObject(path.Select(t => new JProperty(t.Property, new JArray(t.Keys.Select(k => new JArray(k))))))))),
    });

    /// <summary>
    /// A state without a successor is a bare clip path. Otherwise it is an object: "start" of the
    /// spotlight holds LightComes.anim and "to" with "breathe" as its key and an empty text as its
    /// value.
    /// </summary>
    static void Controller(string name, params (string State, string Clip, string Then)[] states) => Json($"{Own}{name}.controller", new JObject
    {
        ["states"] = new JObject(states.Select(s => new JProperty(s.State, s.Then == null ? $"{Own}{s.Clip}.anim" : new JObject { ["clip"] = $"{Own}{s.Clip}.anim", ["to"] = new JObject { [s.Then] = "" } }))),
    });

    /// <summary>Light around the picture, without its clear middle: that would cost as much as the rest.</summary>
    static JArray Edges(string colour)
    {
        // The strips cover just the places where RecordPictures.Edges leaves any alpha: .2 of the
        // width on each side and .11 of the height at each end. The open middle is .6 by .78,
        // nearly half of the picture.
        const float side = RecordPictures.Reach, end = RecordPictures.Reach * RecordPictures.Flat;
        // Each part is given by two corners, left, low, right and high. Anchors take them as they
        // are, while UvRect wants a corner and a size: the right strip (.8, .11, 1, .89) becomes
        // (.8, .11, .2, .78). So each strip shows its own piece of the picture, as if it were
        // stretched over the whole.
        return [.. new[] { (0f, 0f, 1f, end), (0, 1 - end, 1, 1), (0, end, side, 1 - end), (1 - side, end, 1, 1 - end) }.Select(part => new JObject
        {
            ["name"] = "Edge", ["rect"] = new JObject { ["anchors"] = new JArray(part.Item1, part.Item2, part.Item3, part.Item4), ["position"] = new JArray(0, 0), ["size"] = new JArray(0, 0) },
            ["components"] = new JArray(new JObject
            {
                ["type"] = "RawImage", ["Texture"] = Own + "edges.png", ["Color"] = colour, ["RaycastTarget"] = false,
                ["UvRect"] = new JArray(part.Item1, part.Item2, part.Item3 - part.Item1, part.Item4 - part.Item2),
            }),
        })];
    }

    static JObject Whole() => new() { ["stretch"] = new JArray(0, 0, 0, 0) };

    static JObject Animator(string controller) => new() { ["type"] = "Animator", ["controller"] = controller };

    /// <summary>
    /// Only the microphones and the stand cast shadows; the shapes of light and the flying things
    /// do not. The test goes by the mesh's name, so a new solid thing has to be added here.
    /// </summary>
    static JObject Mesh(string mesh, string material) => new() { ["type"] = "MeshRenderer", ["Mesh"] = $"{Own}{mesh}.mesh", ["SharedMaterials"] = new JArray($"{Own}{material}.mat"), ["CastsShadow"] = mesh.StartsWith("microphone") || mesh == "stand" };

    static JObject Node(string name, JObject[] components, params JObject[] children)
    {
        // Empty lists are left out altogether, so a plain node has nothing but its name.
        var node = new JObject { ["name"] = name };
        if (components.Length > 0)
            node["components"] = new JArray(components.Cast<object>().ToArray());
        if (children.Length > 0)
            node["children"] = new JArray(children.Cast<object>().ToArray());
        return node;
    }

    static JObject Put(JObject node, float x, float y, float z)
    {
        // Rounded to three digits to keep the text short and steady: 1.42 times the sine of 60
        // degrees, 1.2298, is written as 1.23. A second call replaces the first position.
        node["position"] = new JArray(MathF.Round(x, 3), MathF.Round(y, 3), MathF.Round(z, 3));
        return node;
    }

    static JObject Turned(JObject node, float x, float y, float z)
    {
        node["rotation"] = new JArray(x, y, z);
        return node;
    }

    static JObject Size(JObject node, JToken size)
    {
        // Takes a single number for all three axes or an array of three, since both turn into a
        // JToken.
        node["scale"] = size;
        return node;
    }

    static JObject Variants(string root, string name, Func<(string Name, string Main, string Light, string Other), JObject[]> components, Func<(string Name, string Main, string Light, string Other), JObject[]> children, bool areShown = false) =>
        Node(root, [], [.. songs.Select((song, i) =>
        {
            // The song's place in the table makes the number, so its order is part of the
            // templates' names. Unless areShown is set, no variant is visible until one is
            // switched on.
            var node = Node($"{name}0{i + 1}", components(song), children(song));
            node["active"] = areShown;
            return node;
        })]);

    /// <param name="mesh">None for sprites.</param>
    /// <param name="fade">Alpha over the life.</param>
    static JObject[] Particles(string material, string mesh, object fields, string fade, params string[] colours)
    {
        var drawn = new JObject { ["type"] = "ParticleRenderer", ["SharedMaterials"] = new JArray($"{Own}{material}.mat") };
        if (mesh != null)
            drawn["Mesh"] = $"{Own}{mesh}.mesh";
        // Read with the invariant culture, so that the point is a decimal point on any machine.
        // "0,.55,.4,0" gives four alphas at 0, a third, two thirds and 1 of the life.
        var alphas = fade.Split(',').Select(a => float.Parse(a, System.Globalization.CultureInfo.InvariantCulture)).ToArray();
        // Colors is what a particle may be born with, white if none is given; ColorOverLife stays
        // white and carries only the fade.
        var system = new JObject { ["type"] = "ParticleSystem", ["Colors"] = Gradient(colours.Length > 0 ? colours : ["#FFFFFF"], [1]), ["ColorOverLife"] = Gradient(["#FFFFFF"], alphas) };
        // The property names of the anonymous object become the JSON's fields. Merge joins arrays
        // instead of replacing them, so the fields must not bring Colors or ColorOverLife again;
        // no call here does.
        system.Merge(JObject.FromObject(fields));
        return [drawn, system];
    }

    /// <summary>
    /// Several colours are steps, and a step's time is its end: three colours end at a third, two
    /// thirds and 1. Alphas spread evenly from 0 to 1, and a single one is set at 0, which avoids
    /// dividing zero by zero.
    /// </summary>
    static JObject Gradient(string[] colours, float[] alphas) => new()
    {
        ["Mode"] = colours.Length > 1 ? "Steps" : "Blend",
        ["Colors"] = new JArray(colours.Select((c, i) => new JObject { ["Color"] = c, ["Time"] = (i + 1f) / colours.Length })),
        ["Alphas"] = new JArray(alphas.Select((a, i) => new JObject { ["Alpha"] = a, ["Time"] = alphas.Length > 1 ? i / (alphas.Length - 1f) : 0 })),
    };
}
