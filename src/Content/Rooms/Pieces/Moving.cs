/*
 * Builds three toys with moving or see-through parts: a fan, a fish tank and a glass screen. In
 * each class Make puts together the fixed body, while Moving lists the parts kept apart from it,
 * each with a place, shader, component or effect of its own. Both take their measures from the
 * same constants, so body and moving parts stay aligned when one changes. The tank also needs
 * animation files: WriteWays writes them through the stage, under the same paths that Swimmer
 * gives to its Animator components. Part names count too, because tracks and component references
 * name the parts they mean.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json.Linq;

namespace Content.Rooms.Pieces;

sealed class BreezyFan() : Furniture("fan_breeze", "Breezy fan", "微风落地扇", "toy", 65, 3, 7, 3)
{
    const float Axle = 1.32f, Front = .17f;

    public override bool IsSwitched => true;

    /// <summary>
    /// Solids in a part are measured from that part's place, so the blades lie around zero and
    /// their place is the axle itself.
    /// </summary>
    public override IReadOnlyList<MovingPart> Moving =>
    [
        new("blades", new(0, Axle, .07f), [.. Enumerable.Range(0, 4).Select(Blade), Shape(Fields.Ellipsoid(default, new(.06f, .06f, .05f)), Tints.Sun, default, new(.07f), 120, .4f, .014f)])
        {
            Components = [MovingPart.Component("FanRot")],
        },
        new("ribbons", new(0, Axle, Front), new Ribbon(new(-.13f, -.12f, .02f), .46f, .022f, Tints.Coral, 0), new Ribbon(new(.02f, -.17f, .02f), .46f, .022f, Tints.Sky, 1.7f), new Ribbon(new(.16f, -.1f, .02f), .46f, .022f, Tints.Sun, 3.1f))
        {
            Shader = "Assets/GameRes/Room/Moving/FanRibbon.shader",
        },
    ];

    static Solid Blade(int index)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, index * MathF.PI / 2);
        // Moves the blade's middle .17 out from the axle: index 0 points up, index 1 lands at
        // (-.17, 0, 0). With its half length of .145 a blade reaches .315, just inside the guard
        // ring of radius .35 and thickness .016.
        var at = Vector3.Transform(new(0, .17f, 0), turn);
        // The right-hand factor acts first: the blade is twisted .5 about its own length, then
        // turned into place. In the other order all blades would twist about the upright axis.
        // Twisted, a blade takes up about .05 either way in depth, which fits between the rings at
        // -.01 and .17.
        var tilt = turn * Quaternion.CreateFromAxisAngle(Vector3.UnitY, .5f);
        return Shape(Fields.At(Fields.Ellipsoid(default, new(.1f, .145f, .016f)), at, tilt), 0xFFF9F0, at, new(.17f), 150, .3f, .014f);
    }

    protected override void Make()
    {
        Add(Fields.Loft(0, new(0, .27f, .27f, 0), new(.04f, .26f, .26f, 0), new(.08f, .1f, .1f, 0), new(.12f, .045f, .045f, 0)), Tints.Mint, new(0, .05f, 0), new(.3f, .1f, .3f), 240, .3f, .018f);
        Add(Fields.Capsule(new(0, .1f, 0), new(0, Axle - .08f, -.04f), .032f, .026f), 0xFFF4E6, new(0, .7f, -.02f), new(.07f, .68f, .08f), 180, .4f, .014f);
        Add(Fields.Capsule(new(0, Axle, -.14f), new(0, Axle, -.02f), .09f, .1f), Tints.Mint, new(0, Axle, -.08f), new(.13f, .13f, .2f), 220, .3f, .016f);
        // The guard: two rings, and wires from the middle outwards.
        foreach (float z in new[] { -.01f, Front })
            Add(Fields.Torus(new(0, Axle, z), Vector3.UnitZ, .35f, .016f), Tints.Mint, new(0, Axle, z), new(.38f, .38f, .03f), 200, .3f, .014f);
        Add(Fields.Ellipsoid(new(0, Axle, Front), new(.065f, .065f, .02f)), Tints.Mint, new(0, Axle, Front), new(.08f, .08f, .03f), 70, .3f, .014f);
        for (int i = 0; i < 12; i++)
        {
            // Angles run from straight up towards +x, hence sine for x and cosine for y. The
            // board's long side is its y, and turning by the negative angle lays it along this
            // direction: i = 3 gives (1, 0, 0) and a level wire from .05 to .35.
            var way = new Vector3(MathF.Sin(i * MathF.Tau / 12), MathF.Cos(i * MathF.Tau / 12), 0);
            Board(new Vector3(0, Axle, Front) + way * .2f, new(.005f, .15f, .005f), 0xE9F5EF, 0, .4f, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -i * MathF.Tau / 12));
        }
    }
}

sealed class ReefTank() : Furniture("tank_reef", "Little reef", "小小珊瑚缸", "toy", 150, 6, 6, 3)
{
    /// <summary>
    /// Bottom and Top are heights above the floor, while Wide and Deep are half sizes measured from
    /// the middle.
    /// </summary>
    const float Bottom = .7f, Top = 1.4f, Wide = .66f, Deep = .29f;

    public override bool IsSwitched => true;

    public override IReadOnlyList<MovingPart> Moving =>
    [
        .. Enumerable.Range(0, 3).Select(Swimmer),
        Weed("weed_left", new(-.47f, Bottom, -.1f), 0), Weed("weed_right", new(.5f, Bottom, .02f), 1),
        new("kelp", new(.2f, Bottom, -.16f), Stem())
        {
            Shader = "Assets/GameRes/Room/Moving/Weed.shader", Values = new() { ["_High"] = .5f, ["_Stem"] = 1 },
            Components = [MovingPart.Component("PlantDynamicsGoldfishRoot", ("localAxis", new JArray(0, 0, 1)))],
        },
        .. new[] { .2f, .34f, .47f }.Select(Lantern),
        new("bubbles", new(-.22f, Bottom + .04f, -.08f)) { Effect = "tank_bubbles" },
        new("water", default, new Pane(new(0, (Bottom + Top) / 2, Deep + .012f), Wide, (Top - Bottom) / 2, 0xC4EBF7, .8f))
        {
            Shader = "LitTransparent", Values = new() { ["_BaseColor"] = "#DDF4FF38", ["_Smoothness"] = .8f }, Components = [MovingPart.Component("TankRest")],
        },
    ];

    /// <summary>Round the tank and back, each on a way of its own.</summary>
    static MovingPart Swimmer(int index)
    {
        // Colours are looked up by index, so a fourth swimmer needs an entry in both arrays as
        // well as a pass of its own in WriteWays.
        int[] colours = [0xFF9A5C, 0xFFD45E, 0xF48FB4], stripes = [0xFFF9F0, 0xF2A64B, 0xFFE3EC];
        float size = 1 - index * .14f;
        Field body = Fields.Blend(.01f, Fields.Ellipsoid(default, new Vector3(.028f, .05f, .085f) * size), Fields.Ellipsoid(new Vector3(0, .045f, -.01f) * size, new Vector3(.008f, .03f, .04f) * size));
        // Paint covers where its field is below zero. The stripes are two bands at z = .03 and
        // -.03, each .016 wide; their places shrink with the fish but their width does not.
        var fish = Shape(body, colours[index], default, new(.12f), 320, .5f, .009f)
            .Paint(stripes[index], p => MathF.Min(MathF.Abs(p.Z - .03f * size), MathF.Abs(p.Z + .03f * size)) - .008f, .5f)
            .Paint(0x3D2A35, Fields.Mirror(Fields.Sphere(new Vector3(.022f, .012f, .06f) * size, .01f)), .6f);
        Field fins = Fields.Union(Fields.Ellipsoid(new Vector3(0, .025f, -.035f) * size, new Vector3(.007f, .035f, .028f) * size), Fields.Ellipsoid(new Vector3(0, -.025f, -.035f) * size, new Vector3(.007f, .035f, .028f) * size));
        // Must stay equal to the path built in WriteWays, or the Animator names a controller that
        // was not written.
        string swim = $"{FurnitureFiles.Folder}/tank_reef/swim{index}.controller";
        // This part stands still at the tank's bottom, and the clip moves its child. The names
        // "fish" and "tail" are the track paths "fish" and "fish/tail" in WriteWays, so rename
        // them in both places.
        return new($"swimmer{index}", new(0, Bottom, 0))
        {
            Components = [MovingPart.Component("Animator", ("Controller", swim)), MovingPart.Component("AnimationTimeRandom")],
            Children = [new("fish", new(.3f - index * .3f, .2f + index * .17f, .05f), fish) { Children = [new("tail", new(0, 0, -.075f * size), Shape(fins, colours[index], new(0, 0, -.03f), new(.05f, .08f, .06f), 90, .5f, .008f))] }],
        };
    }

    internal static void WriteWays(Stage stage)
    {
        // 32 steps give 33 keys. The last one, at the full length, repeats the first place so that
        // the loop closes without a jump.
        const int keys = 32;
        for (int index = 0; index < 3; index++)
        {
            float length = 9 + index * 2.3f, phase = index * 2.1f;
            var (places, turns, tail) = (new JArray(), new JArray(), new JArray());
            float before = 0;
            for (int i = 0; i <= keys; i++)
            {
                float angle = i * MathF.Tau / keys, time = i * length / keys;
                // The heading comes from two points just behind and just ahead on the way, so it
                // follows any change to At without a formula of its own. Height is left out, which
                // keeps the fish level.
                var way = At(angle + .02f) - At(angle - .02f);
                float turn = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
                // Atan2 jumps from -180 to 180, and linear keys across that jump would spin the
                // fish nearly all the way round. Adding whole turns picks the angle nearest the
                // last one: after -170, a turn of 175 becomes -185.
                if (i > 0)
                    turn += MathF.Round((before - turn) / 360) * 360;
                var at = At(angle);
                places.Add(new JArray(time, at.X, at.Y, at.Z, "linear"));
                // The assignment inside the key keeps the unwrapped angle for the next step; the
                // raw one would lose the turns gathered so far.
                turns.Add(new JArray(time, 0, before = turn, 0, "linear"));
                // The tail changes side at each key. It starts and ends on -24 only because the
                // number of keys is even; an odd number would make it snap at the loop.
                tail.Add(new JArray(time, 0, i % 2 == 0 ? -24 : 24, 0));

                // An oval .5 by .14 that rises and sinks twice in a lap. Odd swimmers go round the
                // other way, each .16 above the one before. The third peaks at .54 above Bottom,
                // well under Top.
                Vector3 At(float a) => new(
                    (index % 2 == 0 ? 1 : -1) * MathF.Cos(a) * .5f, .17f + index * .16f + MathF.Sin(a * 2 + phase) * .05f, MathF.Sin(a) * .14f + .05f);
            }
            string path = $"{FurnitureFiles.Folder}/tank_reef/swim{index}";
            stage.Write(path + ".anim", new JObject
            {
                ["length"] = length, ["loop"] = true,
                ["tracks"] = new JObject { ["fish"] = new JObject { ["position"] = places, ["rotation"] = turns }, ["fish/tail"] = new JObject { ["rotation"] = tail } },
            }.ToString());
            stage.Write(path + ".controller", new JObject { ["default"] = "swim", ["states"] = new JObject { ["swim"] = path + ".anim" } }.ToString());
        }
    }

    static MovingPart Weed(string name, Vector3 place, int kind) => new(name, place, [.. Enumerable.Range(0, 4).Select(i =>
    {
        // The remainder scatters the heights without chance, so each build gives the same plant:
        // .3, .45, .425 and .4 for i from 0 to 3. Kind turns the whole tuft by one radian so that
        // the two differ.
        float turn = i * 1.7f + kind, high = .3f + i * 13 % 7 * .025f;
        var foot = new Vector3(MathF.Cos(turn) * .045f, 0, MathF.Sin(turn) * .035f);
        return (IPart)Shape(Fields.Limb(new(foot, .016f), new(foot * 1.5f + new Vector3(.012f, high * .5f, 0), .02f), new(foot * 1.8f + new Vector3(-.012f, high, 0), .006f)),
            kind == 0 ? 0x69B78F : 0xB5CF6A, foot + new Vector3(0, high / 2, 0), new(.09f, high / 2 + .03f, .09f), 70, .3f, .012f);
    })])
    {
        Shader = "Assets/GameRes/Room/Moving/Weed.shader", Values = new() { ["_High"] = .4f }, Components = [MovingPart.Component("PlantDynamics")],
    };

    /// <summary>Red tells how far it swings there.</summary>
    static Solid Stem()
    {
        var stem = Shape(Fields.Limb(new(0, 0, 0, .014f), new(.015f, .25f, 0, .011f), new(0, .52f, 0, .006f)), 0x4FA07E, new(0, .26f, 0), new(.05f, .3f, .04f), 90, .3f, .01f);
        // Red is 0 at the foot, .45 at a height of .25 and .9 from .5 upwards. The clamp matters
        // because the stem ends a little above .5.
        stem.Tone = static (p, c) => c with { X = Math.Clamp(p.Y / .5f, 0, 1) * .9f };
        return stem;
    }

    /// <summary>
    /// Index comes from Select and puts the lanterns on alternate sides of the kelp, at x = .235,
    /// .165 and .235. Their heights must stay below the stem's .52.
    /// </summary>
    static MovingPart Lantern(float high, int index) => new($"lantern{index}", new(.2f + (index % 2 == 0 ? .035f : -.035f), Bottom + high, -.15f),
        Shape(Fields.Ellipsoid(default, new(.03f, .034f, .03f)), 0xFFB26B, default, new(.045f), 90, .5f, .01f))
    {
        // Refers to the kelp by part name and component name, so both have to match the "kelp"
        // entry in Moving.
        Shader = "Assets/GameRes/Room/Moving/Weed.shader",
        Components = [MovingPart.Component("PlantDynamicsGoldfish", ("rootDynamics", "#kelp:PlantDynamicsGoldfishRoot"))],
    };

    protected override void Make()
    {
        Board(new(0, .33f, 0), new(.72f, .31f, .34f), Tints.Cream, .04f, .2f);
        foreach (int side in new[] { -1, 1 })
        {
            Board(new(side * .35f, .34f, .335f), new(.32f, .24f, .02f), 0xBDE3D3, .03f, .2f);
            Add(Fields.Sphere(new(side * .08f, .36f, .37f), .026f), Tints.Wood, new(side * .08f, .36f, .37f), new(.04f), 50, .4f, .012f);
        }
        Board(new(0, .655f, 0), new(.74f, .025f, .355f), Tints.Wood, .02f, .25f);
        Board(new(0, Top + .025f, 0), new(.72f, .035f, .335f), Tints.Wood, .025f, .25f);
        // The posts stand from .68, the top of the wooden plate, to 1.42, inside the lid, so no
        // gap shows at either end.
        foreach (int x in new[] { -1, 1 })
            foreach (int z in new[] { -1, 1 })
                Board(new(x * .69f, (Bottom + Top) / 2, z * .305f), new(.016f, (Top - Bottom) / 2 + .02f, .016f), 0xEFFBFF, .008f, .5f);
        // The lighter paint covers what is above a wavy line around y = 1.13, .03 up or down.
        Add(Fields.Box(new(0, (Bottom + Top) / 2, -.3f), new(.68f, (Top - Bottom) / 2, .01f), .004f), 0x86CDEB, new(0, (Bottom + Top) / 2, -.3f), new(.72f, .39f, .03f), 200, .3f, .026f)
            .Paint(0xA9DFF3, p => Bottom + .43f + .03f * MathF.Sin(p.X * 9) - p.Y, .3f);
        // The larger of two fields is their overlap: a box cut off by a rippled surface .021 to
        // .049 above Bottom. Plants start at Bottom itself, so their feet are hidden in the sand.
        Add(p => MathF.Max(p.Y - Bottom - .035f - .014f * MathF.Sin(p.X * 11 + 1) * MathF.Cos(p.Z * 9), Fields.Box(new(0, Bottom, 0), new(.68f, .09f, .3f), .01f)(p)), 0xF7E2B4,
            new(0, Bottom + .03f, 0), new(.7f, .09f, .32f), 220, .2f, .026f);
        Add(Fields.Blend(.02f, Fields.Capsule(new(-.12f, Bottom, -.05f), new(-.13f, Bottom + .2f, -.08f), .035f, .028f), Fields.Capsule(new(-.13f, Bottom + .1f, -.07f), new(-.04f, Bottom + .24f, -.08f), .026f, .022f),
            Fields.Capsule(new(-.13f, Bottom + .08f, -.07f), new(-.23f, Bottom + .17f, -.04f), .024f, .02f)), 0xF48C86, new(-.13f, Bottom + .12f, -.06f), new(.17f, .17f, .1f), 300, .2f, .014f);
        Add(Fields.Blend(.03f, Fields.Ellipsoid(new(.38f, Bottom + .03f, -.1f), new(.12f, .07f, .08f)), Fields.Ellipsoid(new(.27f, Bottom + .02f, .06f), new(.07f, .05f, .06f))), Tints.Lilac,
            new(.34f, Bottom + .04f, -.03f), new(.19f, .1f, .18f), 170, .2f, .016f);
    }
}

sealed class RibbedScreen() : Furniture("screen_ribbed", "Ribbed glass screen", "波纹玻璃屏风", "toy", 90, 7, 7, 1)
{
    const float Half = .8f, High = .78f;

    /// <summary>
    /// Each pane is .03 narrower on both sides than its half of the screen, which brings its edges
    /// to the faces of the posts. Its upper and lower edges, at 1.68 and .12, end inside the rails.
    /// </summary>
    public override IReadOnlyList<MovingPart> Moving =>
    [
        new("glass", new(0, .9f, 0), new WavyPane(new(-Half / 2, 0, 0), Half / 2 - .03f, High, 4, .014f), new WavyPane(new(Half / 2, 0, 0), Half / 2 - .03f, High, 4, .014f))
        {
            Shader = "Assets/GameRes/Room/Moving/Bent.shader", Values = new() { ["_Bend"] = .04f, ["_Tint"] = "#E6F4F2" }, Components = [MovingPart.Component("OpaqueTexCounter")],
        },
    ];

    protected override void Make()
    {
        foreach (int x in new[] { -1, 0, 1 })
        {
            Board(new(x * Half, .88f, 0), new(.03f, .86f, .035f), Tints.Wood, .018f, .3f);
            Board(new(x * Half, .025f, 0), new(.035f, .025f, .12f), Tints.DarkWood, .009f, .3f);
        }
        foreach (float y in new[] { .1f, 1.7f })
            Board(new(0, y, 0), new(Half, .028f, .03f), Tints.Wood, .009f, .3f);
    }
}
