/*
 * Writes the sights that pass the boats: meshes, animation clips, templates, their entries on the
 * stage and a table of hours for the server. Write first makes the meshes, then a template for
 * each sight. School, Dolphins, Gulls, Jellies and Drifting describe their things with Drawn and
 * hand them to Moving, which fills a Track, writes it as a clip and returns the timeline that
 * plays it. Names tie all this together: a track finds its object by name, and a timeline finds
 * its clip and target by its own.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Content.Build;
using Content.Modelling;
using Content.Squares;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

namespace Content.Boats;

/// <summary>
/// What passes by while two talk: a template for each, whose children are timelines. All of it moves along with the boats, and what
/// stays where it is drifts back as fast as they sail.
/// </summary>
static class Sights
{
    const string Folder = "Assets/GameRes/Boats/Sights/", Meshes = "Assets/GameRes/Boats/";
    /// <summary>
    /// Units in a second. Only Drifting uses it, for things that stay in the water.
    /// </summary>
    const float Sailing = 1.2f;

    /// <summary>By the row of "FloatingScenaryData": between which hours it comes.</summary>
    static readonly (string Id, string Name, int From, int Until)[] all =
    [
        ("23011415252301020000011", "Fish", 7, 20), ("23011415264801010000011", "Gulls", 6, 18), ("floating_sight_dolphins", "Dolphins", 6, 21),
        ("23011415232901020000011", "Town", 7, 18), ("23011415273201020000011", "Flowers", 6, 19), ("floating_sight_lanterns", "Lanterns", 18, 24),
        ("23011415303601010000011", "Glow", 20, 24), ("23011415303601010000011", "Glow", 0, 5), ("23011415314201010000011", "Jellies", 19, 24), ("23011415314201010000011", "Jellies", 0, 6),
    ];

    public static void Write(Stage stage)
    {
        foreach (var (name, size, make) in new (string, float, Action<MeshMaker>)[]
        {
            ("dolphin", 1.3f, Animals.Dolphin), ("fish", 1.9f, Animals.Fish), ("gull_far", 1.4f, Animals.FarGull), ("gull_wing_far", 1.4f, Animals.FarWing), ("jelly", 1, Animals.Jelly),
            ("flowers", 1, Afloat.Flowers), ("lanterns", 1, Afloat.Lanterns), ("halos", 1, Afloat.Halos), ("town", 1, Town.Build), ("splash", 1, Afloat.Splash),
        })
        {
            var mesh = new MeshMaker();
            make(mesh);
            // Scaled after modelling, so the makers work in their own measure. Only positions
            // change, and this has to come before Finish.
            for (int i = 0; i < mesh.Positions.Count; i++)
                mesh.Positions[i] *= size;
            stage.Write($"{Meshes}{name}.mesh", mesh.Finish(name, null, null, null).Write);
        }
        Template(stage, "Fish", School(stage, "Fish1", 1), School(stage, "Fish2", -1));
        Template(stage, "Dolphins", Dolphins(stage));
        Template(stage, "Gulls", Gulls(stage));
        Template(stage, "Jellies", Jellies(stage));
        // No keys here: the track stays empty, and the timeline only gives the effect its 30
        // seconds.
        Template(stage, "Glow", Moving(stage, "Glow", 30, [Effect("Motes")], _ => { }));
        // Starts 20 ahead and, at 1.2 a second for 40 seconds, ends 28 behind.
        Template(stage, "Flowers", Drifting(stage, "Flowers", 40, 20, Drawn("Blossoms", "flowers", "Afloat", false)));
        Template(stage, "Lanterns", Drifting(stage, "Lanterns", 40, 18, Drawn("Papers", "lanterns", "PaperLight", false), Drawn("Halos", "halos", "Halos", false)));
        Template(stage, "Town", Drifting(stage, "Town", 48, -13, Drawn("Houses", "town", "Boat", false)));
        // Hours that cross midnight take two rows with the same id, as Glow has 20 to 24 and 0 to
        // 5. The object is added once for them, while the server's table keeps both rows.
        foreach (var (id, name, _, _) in all.DistinctBy(s => s.Id))
            stage.Add(id, new() { Type = EquipmentConfType.FloatingObj, Model = $"{Folder}{name}.prefab" });
        stage.Write("server/boat_sights.json", new JObject { ["sights"] = new JArray(all.Select(s => new JObject { ["id"] = s.Id, ["name"] = s.Name, ["from"] = s.From, ["until"] = s.Until })) }.ToString(Formatting.None));
    }

    static void Template(Stage stage, string name, params JObject[] timelines) =>
        stage.Write($"{Folder}{name}.prefab", new JObject { ["name"] = name, ["children"] = new JArray(timelines) }.ToString(Formatting.None));

    static JObject Drawn(string name, string mesh, string material, bool shadow = true, params JObject[] children) => new()
    {
        ["name"] = name, ["children"] = new JArray(children),
        ["components"] = new JArray(new JObject { ["type"] = "MeshRenderer", ["Mesh"] = $"{Meshes}{mesh}.mesh", ["SharedMaterials"] = new JArray($"{Meshes}{material}.mat"), ["CastsShadow"] = shadow }),
    };

    static JObject Effect(string name) => new() { ["name"] = name, ["template"] = $"{Folder}{name}.prefab" };

    /// <summary>A timeline that moves what lies below it.</summary>
    static JObject Moving(Stage stage, string name, float seconds, IEnumerable<JObject> things, Action<Track> move)
    {
        // The track must be filled before it is written. Its paths start below this object, as in
        // "Gull0/WingR".
        var track = new Track(seconds);
        move(track);
        // The clip is named after the timeline, so two with one name would overwrite each other;
        // hence Fish1 and Fish2.
        string clip = $"{Folder}{name}.anim";
        stage.Write(clip, track.Write().ToString(Formatting.None));
        return new()
        {
            ["name"] = name, ["id"] = name, ["children"] = new JArray(things),
            ["components"] = new JArray(new JObject
            {
                ["type"] = "TimelinePlayer", ["Wrap"] = "None",
                ["Timeline"] = new JObject
                {
                    ["Tracks"] = new JArray(new JObject
                    {
                        ["type"] = "AnimationTrack", ["Name"] = name, ["Target"] = "#" + name,
                        ["Clips"] = new JArray(new JObject { ["Length"] = seconds, ["Action"] = new JObject { ["type"] = "PlayAnimation", ["Clip"] = clip } }),
                    }),
                },
            }),
        };
    }

    /// <summary>Stays in the water while the boats sail past.</summary>
    static JObject Drifting(Stage stage, string name, float seconds, float ahead, params JObject[] things) =>
        Moving(stage, name, seconds, things, track =>
        {
            foreach (var thing in things)
            {
                // The step is the whole length, which gives just two keys, at 0 and at the end.
                // That is enough, as the speed is constant and keys are linear.
                track.Place((string)thing["name"], seconds, t => new(0, 0, ahead - Sailing * t));
                // Has to follow Place, which creates the entry for this path that Fade writes
                // into.
                track.Fade((string)thing["name"], 3);
            }
        });

    /// <summary>
    /// Angle 0 is straight ahead on +Z, a quarter turn is +X, and PI is behind: Around(PI, 5, 1)
    /// gives (0, 1, -5).
    /// </summary>
    static Vector3 Around(float angle, float away, float high) => new(MathF.Sin(angle) * away, high, MathF.Cos(angle) * away);

    /// <summary>Height of a thing that leaps: long in the air, short below.</summary>
    static float Leap(float time, float period, float air, float high)
    {
        // Time since it last left the water, from 0 up to period; Floor keeps it so for negative
        // times too.
        float at = (time / period - MathF.Floor(time / period)) * period;
        // Two parabolas that meet at -.15, where it leaves and enters. The upper one reaches high
        // at half of air. The lower one goes down by .6 * (period - air) more: for the dolphins,
        // with 1.35 under water, to -.96.
        return at < air ? -.15f + 4 * (high + .15f) * at / air * (1 - at / air) : -.15f - 2.4f * (at - air) * (period - at) / (period - air);
    }

    /// <summary>Once around the boats, beginning behind them.</summary>
    static JObject School(Stage stage, string name, int side)
    {
        const int count = 14;
        const float seconds = 13;
        // A fixed seed gives the same school at each build, and side makes it another one for each
        // of the two: 6 and 4.
        var random = new Random(side + 5);
        float From(float low, float high) => low + (high - low) * random.NextSingle();
        // ToArray matters: the list is read once for the objects and again for their ways, and a
        // lazy query would draw new numbers the second time.
        var fish = Enumerable.Range(0, count).Select(i => (Name: "Fish" + i, Away: From(5, 8.5f), Late: From(0, 2.8f), Shift: From(0, 3), High: From(1.3f, 2.9f))).ToArray();
        return Moving(stage, name, seconds, fish.Select(f => Drawn(f.Name, "fish", "Boat")), track =>
        {
            // The angle begins 1.1 short of straight behind, on the side given, and runs .56 a
            // second: 7.28 in 13 seconds, a little over one round. Late holds a fish back by up to
            // 1.57.
            foreach (var (id, away, late, shift, high) in fish)
                track.Go(id, .1f, t => Around(MathF.PI - side * (1.1f - (t - late) * .56f), away + .5f * MathF.Sin(t * .8f + shift), Leap(t + shift, 2.9f, 2.35f, high)));
        });
    }

    static JObject Dolphins(Stage stage)
    {
        const float seconds = 18, period = 3.1f, air = 1.75f;
        // Shift moves a dolphin within its leap, and Late holds it back on the circle, so that
        // they come in small groups and don't leap as one.
        var pod = new (string Name, float Away, float Shift, float Late)[] { ("Dolphin1", 5.2f, 0, 0), ("Dolphin2", 6.4f, .6f, .3f), ("Dolphin3", 5.8f, 1.9f, 1.4f), ("Dolphin4", 6, 0.8f, 5), ("Dolphin5", 5.3f, 2.2f, 5.6f), ("Dolphin6", 6.2f, 1.2f, 9) };
        return Moving(stage, "Dolphins", seconds, pod.SelectMany(d => new[] { Drawn(d.Name, "dolphin", "Boat"), Drawn(d.Name + "Splash", "splash", "Boat", false) }), track =>
        {
            foreach (var (id, away, shift, late) in pod)
            {
                Vector3 At(float t) => Around(MathF.PI - .9f + (t - late) * .4f, away, Leap(t + shift, period, air, 2.4f));
                track.Go(id, .1f, At);
                // Water flies where one comes out and where it goes in, but not into one's eyes.
                float Since(float t) => Math.Min(Cycle(t + shift), Cycle(t + shift - air));
                // Since is the time from the last crossing of the surface, out or in. Going back
                // by it finds the spot of that crossing, so the splash stays there while the
                // dolphin moves on. It rises from -.5 to 0 in .35 seconds and sinks again by .7.
                track.Place(id + "Splash", .1f, t => At(t - Since(t)) with { Y = -.5f + MathF.Sin(MathF.Min(Since(t) / .7f, 1) * MathF.PI) * .5f });
                // Grows from .6 to 1.3, then is gone. Both the 1.75 in the air and the 1.35 below
                // outlast .7, so a splash has ended before the next needs the same object. Those
                // at Z of 1 or more stay hidden.
                track.Size(id + "Splash", .1f, t => Since(t) < .7f && At(t).Z < 1 ? .6f + Since(t) : 0);
            }
        });

        // Floor instead of %, which would keep the minus sign: Cycle(-1.75) is 1.35.
        static float Cycle(float t) => t - MathF.Floor(t / period) * period;
    }

    static JObject Gulls(Stage stage)
    {
        const float seconds = 16;
        // 17 and 5 share no factor with 7, so the remainders give each gull its own distance, 8 to
        // 12.5, and its own height, 3.4 to 6.4, in mixed order.
        var flock = Enumerable.Range(0, 7).Select(i => (Name: "Gull" + i, Away: 8 + i * 17 % 7 * .75f, High: 3.4f + i * 5 % 7 * .5f, Late: i * .42f)).ToArray();
        JObject Gull(string name)
        {
            JObject right = Drawn("WingR", "gull_wing_far", "Boat", false), left = Drawn("WingL", "gull_wing_far", "Boat", false);
            (right["position"], left["position"]) = (new JArray(.05f, .04f, .02f), new JArray(-.05f, .04f, .02f));
            return Drawn(name, "gull_far", "Boat", false, right, left);
        }
        return Moving(stage, "Gulls", seconds, flock.Select(g => Gull(g.Name)), track =>
        {
            foreach (var (id, away, high, late) in flock)
            {
                track.Go(id, .2f, t => Around(MathF.PI - 1.3f + (t - late) * .44f, away, high + .35f * MathF.Sin(t * 1.1f + late * 5)), .4f);
                // A few strokes, then it glides.
                float Stroke(float t) => MathF.Sin(t * 11) * 34 * Math.Clamp(MathF.Sin(t * 1.3f + late * 6) * 2 + .7f, 0, 1) + 9;
                // Swings by up to 34 degrees about a resting 9. The clamped slow sine fades the
                // strokes out, and while it is 0 the wing is held at 9.
                track.Turn(id + "/WingR", .08f, t => new(0, 0, Stroke(t)));
                // Both wings share one mesh, so the left one is turned half around. At a stroke of
                // 9 it stands at 171, which is 9 degrees up on the other side.
                track.Turn(id + "/WingL", .08f, t => new(0, 0, 180 - Stroke(t)));
            }
        });
    }

    /// <summary>Of a jellyfish: how far its beat goes in a second.</summary>
    const float Pulse = 2.1f;

    /// <summary>It shines up with each beat.</summary>
    static JObject Shining(JObject jelly, float own)
    {
        const int frames = 30;
        // The part of a beat at which the jelly is widest. Jellies swells it with sin(t * Pulse +
        // own), which peaks at a quarter turn; own = 3 gives -.227, wrapped to .773. Pulse and own
        // must be the same in both places, or light and beat part.
        float brightest = .25f - own / MathF.Tau;
        brightest -= MathF.Floor(brightest);
        ((JArray)jelly["components"]).Add(new JObject
        {
            ["type"] = "FloatingJellyFishMatAnim", ["totalFrames"] = (int)MathF.Round(MathF.Tau / Pulse * frames), ["beginColor"] = new JArray(0, 0, 0, 1), ["keyColor"] = new JArray(.75, .7, .8, 1),
            ["curve"] = new JObject { ["Keys"] = new JArray(Enumerable.Range(-2, 5).Select(i => new JObject { ["Time"] = brightest + i * .5f, ["Value"] = i % 2 == 0 ? 1 : 0 })) },
        });
        return jelly;
    }

    /// <summary>They rise out of the water and into the sky, as if it went on there.</summary>
    static JObject Jellies(Stage stage)
    {
        const int count = 22;
        const float seconds = 26;
        var random = new Random(3);
        float From(float low, float high) => low + (high - low) * random.NextSingle();
        // Even ones gather behind the boats. Odd ones are spread from about 1.2 to 5.1 around the
        // circle, so none starts straight ahead. ToArray keeps the drawn numbers for both
        // readings, as in School.
        var shoal = Enumerable.Range(0, count).Select(i => (Name: "Jelly" + i, Angle: i % 2 == 0 ? MathF.PI + From(-.75f, .45f) : 1 + i * (MathF.Tau - 2) / count, Away: From(3.4f, 8), Late: From(0, 9), Size: From(.7f, 1.35f), Own: From(0, 6))).ToArray();
        return Moving(stage, "Jellies", seconds, shoal.Select((j, i) => Shining(Drawn(j.Name, "jelly", i % 3 == 0 ? "JellyPink" : i % 3 == 1 ? "JellyBlue" : "JellyLilac", false), j.Own)), track =>
        {
            foreach (var (id, angle, away, late, size, own) in shoal)
            {
                float Beat(float t) => t * Pulse + own;
                // Waits at -1.2 until its time comes, then rises .42 a second: one that starts at
                // once ends near 9.7, one that waits 9 seconds near 5.9. The bobbing follows the
                // beat by one radian.
                track.Place(id, .2f, t => Around(angle + t * .03f, away, -1.2f + MathF.Max(t - late, 0) * .42f + .07f * MathF.Sin(Beat(t) - 1)));
                track.Turn(id, .4f, t => new(7 * MathF.Sin(t * .7f + own), own * 60, 7 * MathF.Cos(t * .6f + own)));
                track.Size(id, .2f, t => size * (1 + .07f * MathF.Sin(Beat(t))));
            }
        });
    }
}
