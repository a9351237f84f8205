/*
 * Builds the parcel, the low showcase and the loose parts of a box that opens, and writes them to
 * the stage. Box, Bow and Plinth describe solids as distance fields, Drawn turns them into one
 * mesh file and a node that shows it, and Template wraps such a node in a prefab with a collider.
 * Write adds rows only for what has a prefab.
 */
using System;
using System.Numerics;
using AssetCfg;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

namespace Content.Rooms;

/// <summary>What stands for things that aren't there yet, or can't be shown, and under clothes. All are half a metre wide; the room stretches them.</summary>
static class Parcels
{
    const string Folder = FurnitureFiles.Folder + "/Shell";
    /// <summary>
    /// Edge is the height where base and lid meet: .375 of .5, so the lid takes the upper quarter.
    /// </summary>
    const float Half = .25f, Edge = .375f;
    const int Paper = 0xFFE3C9, Ribbon = 0xF59C90;

    public static void Write(Stage stage)
    {
        var whole = Template(stage, "parcel", Drawn(stage, "parcel_mod", Box(0, Half * 2, Half)));
        // Both ids share one prefab, so a change to the parcel shows in both.
        foreach (string id in new[] { "QV_gr_defaultbox01_mod", "QV_gr_defaultbox02_mod" })
            stage.Add(id, new() { Type = EquipmentConfType.PrivateRoom, Model = whole });
        stage.Add("QV_gr_box01_mod", new() { Type = EquipmentConfType.PrivateRoom, Model = Template(stage, "showcase", Drawn(stage, "showcase_mod", Plinth())) });
        // Parts of the one that opens.
        Drawn(stage, "defaultbox_base_mod", Box(0, Edge, Half * .96f));
        // The nodes that come back aren't needed here; the calls are made for the mesh files that
        // they write. The base is .96 as wide as the lid, which therefore juts out a little.
        Drawn(stage, "defaultbox_lid_mod", Box(Edge, Half * 2, Half), Bow());
        Drawn(stage, "defaultbox_sheet_mod", Box(0, .03f, Half));
    }

    static Solid Box(float low, float high, float half)
    {
        // The rounding stays below half the height: the sheet, .03 high, has size.Y = .015 and
        // gets .009 instead of .035. The bounds leave .05 of room around the shape.
        var (middle, size) = (new Vector3(0, (low + high) / 2, 0), new Vector3(half, (high - low) / 2, half));
        return new Solid(Fields.Box(middle, size, MathF.Min(.035f, size.Y * .6f)), Paper, middle - size - new Vector3(.05f), middle + size + new Vector3(.05f)) { Cell = .018f, Budget = [420, 200, 100] }
            .Paint(Ribbon, p => MathF.Min(MathF.Abs(p.X), MathF.Abs(p.Z)) - .04f);
    }

    static Solid Bow()
    {
        // One loop is described, on the side where x is positive; the absolute value of x mirrors
        // it to the other. The smaller value joins the loops with the knot, whose lowest point,
        // .485, sinks into the lid's top at .5.
        Field loop = Fields.At(Fields.Ellipsoid(default, new(.085f, .04f, .05f)), new(.08f, .535f, 0), Quaternion.CreateFromYawPitchRoll(0, 0, .35f));
        return new(p => MathF.Min(loop(new(MathF.Abs(p.X), p.Y, p.Z)), Fields.Ellipsoid(new(0, .52f, 0), new(.035f))(p)), 0xF2776B, new(-.2f, .46f, -.1f), new(.2f, .62f, .1f))
        {
            Cell = .014f, Budget = [260, 120, 60],
        };
    }

    /// <summary>Low, so that what stands on it is seen.</summary>
    static Solid Plinth() => new Solid(Fields.Box(new(0, -.005f, 0), new(Half, .03f, Half), .025f), 0xFFF4E6, new(-.3f, -.06f, -.3f), new(.3f, .06f, .3f)) { Cell = .016f, Budget = [320, 160, 80] }
        .Paint(0xE9B387, p => .012f - p.Y);

    static JObject Drawn(Stage stage, string name, params Solid[] parts)
    {
        // The parts go into one mesh, so the lid and its bow are a single file and take the same
        // material.
        var maker = new MeshMaker();
        foreach (var part in parts)
            part.Build(maker, 0);
        return Models.Drawn(stage, Folder, maker.Finish(name, null, null, null));
    }

    static string Template(Stage stage, string name, JObject drawn)
    {
        // The collider is the full cube of .5 for the showcase too, although its plinth is much
        // lower.
        string path = $"{Folder}/{name}.prefab";
        var body = new JObject
        {
            ["name"] = "body",
            ["components"] = new JArray(new JObject { ["type"] = "BoxCollider", ["Center"] = new JArray(0, Half, 0), ["Size"] = new JArray(Half * 2, Half * 2, Half * 2) }),
            ["children"] = new JArray(drawn),
        };
        stage.Write(path, new JObject { ["name"] = name, ["children"] = new JArray(body) }.ToString(Formatting.None));
        return path;
    }
}
