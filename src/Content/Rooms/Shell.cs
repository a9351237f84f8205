using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Content.Build;
using Content.Modelling;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

namespace Content.Rooms;

/// <summary>What everybody's first room is made of: four metres square, nearly white, since the room's own colours tint it.</summary>
static class Shell
{
    const float Side = 4, High = 4, Rail = .84f, Thick = .16f;
    const int Cells = 16, Plain = 0xFFFFFF, Plaster = 0xF6F1EF, Shade = 0xEDE1DA, Grass = 0xC9E6B4;

    // The program asks for some of them by two names.
    public static void Write(Stage stage)
    {
        Models.WriteMaterials(stage);
        // The left wall stands along x, the right one along z.
        string column = Template(stage, "wall_column_mod", Column());
        AddWall(stage, ["wall_left_mod", "wall_01_l_mod"], true, column);
        AddWall(stage, ["wall_right_mod", "wall_01_r_mod"], false, null);
        Add(stage, ["new_floor_mod", "floor_new_mod"], "floor", Floor(), (Cells, 0, Cells), stands: [Template(stage, "pier_top", PierTop())]);
        Add(stage, ["background_mod"], "background", Ground(), default);
        stage.Write($"{FurnitureFiles.Folder}/Shell/bare_ground.mesh", stream => Ground(false).Write(stream));
        stage.Add("241223062626101900006510", new() { Type = EquipmentConfType.PrivateRoom, Model = Template(stage, "plinth", [.. Plinth()]), PrivateRoomItem = new() });
        foreach (var surface in Surface.All)
            surface.Write(stage, column);
        Parcels.Write(stage);
        // For the marks of what is being moved: their shaders give it its size.
        using (var quad = new MemoryStream())
        {
            Chat.ChatFiles.Card(1, 1).Write(quad);
            foreach (string folder in new[] { "IncludeRes/ExportBundle/ab_effect/ab_effect_zone/default/prefab", "GameRes/Room/Shell" })
                stage.Write($"Assets/{folder}/quad.mesh", quad.ToArray());
        }
        RoomLight.Write(stage);
        Climate(stage);
    }

    /// <param name="paper">Its colour above the rail, at so many sixteenths of a metre from the corner and quarters above the floor.</param>
    internal static MeshData AddWall(Stage stage, string[] ids, bool isLeft, string column, Func<int, int, int> paper = null)
    {
        var mesh = isLeft ? Wall(ids[0], (u, v, out_) => new(u, v, out_), true, paper) : Wall(ids[0], (u, v, out_) => new(out_, v, u), false, paper);
        Add(stage, ids, isLeft ? "wallleft" : "wallright", mesh, isLeft ? (Cells, Cells, 0) : (0, Cells, Cells), column);
        return mesh;
    }

    internal static MeshData AddFloor(Stage stage, string id, Func<int, int, int> tile)
    {
        var mesh = Floor(id, tile);
        Add(stage, [id], "floor", mesh, (Cells, 0, Cells));
        return mesh;
    }

    /// <summary>Specks of dust in the sun; they go with the camera.</summary>
    static void Climate(Stage stage) => stage.Add("roomweatherSun", new()
    {
        Type = EquipmentConfType.Climate, Model = "Assets/GameRes/Effect/room_sun.prefab", PrivateClimateItem = new(),
    });

    internal static void Add(Stage stage, string[] ids, string kind, MeshData mesh, (int X, int Y, int Z) size, string column = null, List<string> stands = null)
    {
        string path = Template(stage, ids[0], mesh, column != null, kind == "background");
        foreach (string id in ids)
            stage.Add(id, new()
            {
                Type = EquipmentConfType.PrivateRoom,
                Model = path,
                Resources = column == null ? null : new() { ["column"] = column },
                PrivateRoomItem = new() { FurnitureType = kind, XSize = size.X, YSize = size.Y, ZSize = size.Z, WallColumn = column == null ? null : "column", ExhibitionStandPaths = stands },
            });
    }

    static string Template(Stage stage, string name, MeshData mesh, bool hasColumn = false, bool isGround = false)
    {
        return Template(stage, name, [mesh], hasColumn, isGround);
    }

    static string Template(Stage stage, string name, MeshData[] parts, bool hasColumn = false, bool isGround = false)
    {
        string path = $"{FurnitureFiles.Folder}/Shell/{name}.prefab";
        var children = new JArray(parts.Select(mesh => Models.Drawn(stage, FurnitureFiles.Folder + "/Shell", mesh, material: isGround ? Models.Shadowless : Models.Soft)));
        if (isGround)
            children[0]["components"][0]["FillsPicture"] = true;
        if (hasColumn)
            children.Add(new JObject { ["name"] = "column" });
        stage.Write(path, new JObject { ["name"] = name, ["children"] = children }.ToString(Formatting.None));
        return path;
    }

    /// <summary>From the foot up, over the top and down the back: how far it stands out.</summary>
    static readonly (float V, float Out, int Colour)[] rows =
    [
        (0, .035f, Plain), (.12f, .035f, Plain), (.13f, .012f, Shade), (Rail - .05f, .012f, Shade), (Rail - .04f, .04f, Plain), (Rail, .045f, Plain), (Rail + .02f, .03f, Plain),
        (Rail + .03f, 0, Plaster), (Rail + .25f, 0, Plaster), (Rail + .7f, 0, Plaster), (High / 2, 0, Plaster), (High - .04f, 0, Plaster), (High - .012f, 0, Plain),
        (High, -.012f, Plain), (High, -.012f - Thick / 2, Plain), (High, .012f - Thick, Plain), (High - .012f, -Thick, Plain), (0, -Thick, Plain),
    ];

    /// <summary>Panelling, a rail, plaster above; a rim on top, for whoever looks down on it.</summary>
    static MeshData Wall(string name, Func<float, float, float, Vector3> place, bool turn, Func<int, int, int> paper)
    {
        const int wide = 64;
        var points = new Vector3[wide + 1, rows.Length];
        for (int i = 0; i <= wide; i++)
            for (int j = 0; j < rows.Length; j++)
            {
                // a groove every half metre of panelling
                bool isGroove = i % 8 == 0 && j is (2 or 3);
                // behind, the two meet round the corner
                float along = i == 0 ? MathF.Min(rows[j].Out, 0) : i * Side / wide;
                // a hair lower, where the next cube's wall may go on
                points[i, j] = place(along, rows[j].V - (along < 0 ? .002f : 0), rows[j].Out - (isGroove ? .012f : 0));
            }
        return Finish(name, points, (i, j) => Colour.Of(i % 8 == 0 && j is (2 or 3) ? 0xDCCFC8 : rows[j].Colour == Plaster && paper != null ? paper(i, (int)(rows[j].V * 4)) : rows[j].Colour, .05f) * Dim(i * Side / wide, rows[j].V), turn);
    }

    /// <summary>Less light comes into corners: how far from them, in metres. Faint, since another cube may go on there.</summary>
    static Vector4 Dim(float corner, float foot, float strength = .13f)
    {
        float light = (1 - .07f * MathF.Exp(-corner / .3f)) * (1 - strength * MathF.Exp(-foot / .35f));
        return new(light, MathF.Pow(light, 1.25f), MathF.Pow(light, 1.3f), 1);
    }

    /// <summary>Boards along x, each with a tone of its own.</summary>
    static MeshData Floor(string name = "new_floor_mod", Func<int, int, int> tile = null)
    {
        var maker = new MeshMaker();
        const int rows = 10, tiles = 8;
        for (int i = 0; tile != null && i < tiles * tiles; i++)
        {
            float left = i % tiles * Side / tiles, near = i / tiles * Side / tiles;
            Board(maker, left, left + Side / tiles, near, near + Side / tiles, Colour.Of(tile(i % tiles, i / tiles), .2f));
        }
        for (int row = 0; tile == null && row < rows; row++)
        {
            float near = row * Side / rows, far = near + Side / rows, cut = (row * 7 % 5 + 1) * Side / 6;
            foreach (var (from, to, tone) in new[] { (0f, cut, row * 3 % 4), (cut, Side, (row * 5 + 2) % 4) })
                Board(maker, from, to, near, far, Colour.Of(Colour.Mix(Plain, 0xE6D6CC, tone / 3f), .12f));
        }
        // the rim that shows from outside
        var side = Colour.Of(Shade, .05f);
        Quad(maker, new(0, 0, Side), new(Side, 0, Side), new(Side, -.15f, Side), new(0, -.15f, Side), Vector3.UnitZ, side);
        Quad(maker, new(Side, 0, Side), new(Side, 0, 0), new(Side, -.15f, 0), new(Side, -.15f, Side), Vector3.UnitX, side);
        return maker.Finish(name, null, null, null);
    }

    /// <summary>
    /// Between the floor and the ground half a metre below, with a soft shadow on the ground that fades into it: both have the ground's colour.
    /// In parts, since it ends where another cube goes on.
    /// </summary>
    static IEnumerable<MeshData> Plinth()
    {
        var (left, corner, right) = (new Vector3(0, 0, Side), new Vector3(Side, 0, Side), new Vector3(Side, 0, 0));
        yield return Part("front", maker => PlinthSide(maker, left, corner, Vector3.UnitZ));
        yield return Part("side", maker => PlinthSide(maker, right, corner, Vector3.UnitX));
        yield return Part("corner", maker => ShadowRound(maker, corner, 0));
        yield return Part("frontEnd", maker => ShadowRound(maker, left, 1));
        yield return Part("sideEnd", maker => ShadowRound(maker, right, -1));

        static MeshData Part(string name, Action<MeshMaker> make)
        {
            var maker = new MeshMaker();
            make(maker);
            return maker.Finish(name, null, null, null);
        }
    }

    static void PlinthSide(MeshMaker maker, Vector3 from, Vector3 to, Vector3 away)
    {
        const float top = -.15f, bottom = -.52f;
        Quad(maker, from + Vector3.UnitY * top, to + Vector3.UnitY * top, to + Vector3.UnitY * bottom, from + Vector3.UnitY * bottom, away, Colour.Of(0xFAF3F1, .02f));
        for (int i = 1; i < shadow.Length; i++)
            Ground(maker, (from + away * shadow[i - 1].Far, i - 1), (to + away * shadow[i - 1].Far, i - 1), (to + away * shadow[i].Far, i), (from + away * shadow[i].Far, i));
    }

    /// <summary>How dark the ground is, by how far it lies from the floor.</summary>
    static readonly (float Far, float Light)[] shadow = [(0, .7f), (.1f, .77f), (.25f, .86f), (.5f, .95f), (.95f, 1)];

    /// <summary>A quarter of a circle: between +x and +z, or that many quarters further.</summary>
    static void ShadowRound(MeshMaker maker, Vector3 middle, int quarter)
    {
        const int pieces = 6;
        Vector3 Way(int i) => new(MathF.Cos((quarter + i / (float)pieces) * MathF.PI / 2), 0, MathF.Sin((quarter + i / (float)pieces) * MathF.PI / 2));
        for (int j = 1; j <= pieces; j++)
            for (int i = 1; i < shadow.Length; i++)
                Ground(maker, (middle + Way(j - 1) * shadow[i - 1].Far, i - 1), (middle + Way(j) * shadow[i - 1].Far, i - 1), (middle + Way(j) * shadow[i].Far, i), (middle + Way(j - 1) * shadow[i].Far, i));
    }

    static void Ground(MeshMaker maker, params ReadOnlySpan<(Vector3 Place, int Step)> corners)
    {
        const float ground = -.497f;
        Span<int> made = stackalloc int[4];
        for (int i = 0; i < 4; i++)
        {
            float light = shadow[corners[i].Step].Light;
            made[i] = maker.Corner(corners[i].Place with { Y = ground }, Vector3.UnitY, new(light, MathF.Pow(light, 1.2f), MathF.Pow(light, 1.1f), 0));
        }
        // triangles are seen from where their corners run clockwise
        bool turn = Vector3.Cross(corners[2].Place - corners[0].Place, corners[3].Place - corners[0].Place).Y < 0;
        maker.Triangle(made[0], made[turn ? 2 : 1], made[turn ? 1 : 2]);
        maker.Triangle(made[0], made[turn ? 3 : 2], made[turn ? 2 : 3]);
    }

    static void Board(MeshMaker maker, float left, float right, float near, float far, Vector4 colour)
    {
        const float gap = .006f;
        var seam = colour * new Vector4(.80f, .76f, .74f, 1);
        Quad(maker, new(left, 0, near), new(left, 0, far), new(right, 0, far), new(right, 0, near), Vector3.UnitY, seam);
        // in pieces, so that it can darken towards the walls
        float[] cuts = [left + gap, .. new[] { .15f, .4f, .9f }.Where(x => x > left + gap && x < right - gap), right - gap];
        for (int i = 1; i < cuts.Length; i++)
        {
            (float x, float z)[] corners = [(cuts[i - 1], near + gap), (cuts[i - 1], far - gap), (cuts[i], far - gap), (cuts[i], near + gap)];
            int[] made = [.. corners.Select(c => maker.Corner(new(c.x, .001f, c.z), Vector3.UnitY, colour * Dim(c.x, c.z, .07f)))];
            maker.Triangle(made[0], made[1], made[2]);
            maker.Triangle(made[0], made[2], made[3]);
        }
    }

    static void Quad(MeshMaker maker, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal, Vector4 colour)
    {
        int[] corners = [maker.Corner(a, normal, colour), maker.Corner(b, normal, colour), maker.Corner(c, normal, colour), maker.Corner(d, normal, colour)];
        // triangles are seen from where their corners run clockwise
        bool turn = Vector3.Dot(Vector3.Cross(b - a, c - a), normal) < 0;
        maker.Triangle(corners[0], corners[turn ? 2 : 1], corners[turn ? 1 : 2]);
        maker.Triangle(corners[0], corners[turn ? 3 : 2], corners[turn ? 2 : 3]);
    }

    /// <summary>A meadow around the room, unless snow or a night takes its place, and plain ground beyond it. A fortieth of its size: the room enlarges it.</summary>
    static MeshData Ground(bool isMeadow = true)
    {
        const int edge = 0xDDEFC9;
        const float middle = .05f;
        (float Radius, int Colour)[] rings = [(.001f, Grass), (.10f, Grass), (.165f, Grass), (.196f, edge), (.222f, Plain), (.36f, Colour.Mix(Plain, 0xF6E3DA, .5f)), (2, 0xF6E3DA)];
        var points = new Vector3[72, rings.Length];
        for (int i = 0; i < 72; i++)
            for (int j = 0; j < rings.Length; j++)
            {
                float around = i * MathF.Tau / 72, radius = rings[j].Radius * (j is > 1 and < 5 ? Wave(around) : 1);
                points[i, j] = new(middle + MathF.Cos(around) * radius, 0, middle + MathF.Sin(around) * radius);
            }
        var maker = new MeshMaker();
        maker.Net(points, true, (_, j) => Colour.Of(isMeadow || j > 3 ? rings[j].Colour : Plain, 0), turn: true);
        const int flowers = 90;
        int[] petals = [0xFFB3B8, 0xFFFFFF, 0xFFDF80, 0xD9C3F7, 0xFFFFFF];
        for (int i = 0; i < flowers && isMeadow; i++)
        {
            // evenly, but for the room in the middle
            float around = i * 2.39996f, far = MathF.Sqrt(.065f * .065f + (.178f * .178f - .065f * .065f) * i / flowers) * Wave(around);
            var at = new Vector3(middle + MathF.Cos(around) * far, 0, middle + MathF.Sin(around) * far);
            if (i % 3 == 2)
                Spot(at, .0002f, 16, a => .0070f * (1 + .14f * MathF.Sin(a * 3 + i)), 0xBCDEA6);
            else
            {
                float radius = .0026f + .0006f * (i % 4);
                Spot(at, .0004f, 20, a => radius * (.70f + .30f * MathF.Abs(MathF.Cos(a * 2.5f))), petals[i % petals.Length]);
                Spot(at, .0006f, 7, _ => radius * .32f, 0xFFC24E);
            }
        }
        return maker.Finish("background_mod", null, null, null);

        static float Wave(float around) => 1 + .07f * MathF.Sin(around * 3 + 1) + .05f * MathF.Sin(around * 5 + 2);

        void Spot(Vector3 at, float up, int corners, Func<float, float> radius, int colour)
        {
            int Corner(float x, float z) => maker.Corner(at + new Vector3(x, up, z), Vector3.UnitY, Colour.Of(colour, 0));
            int centre = Corner(0, 0);
            int[] rim = [.. Enumerable.Range(0, corners).Select(i => i * MathF.Tau / corners).Select(a => Corner(MathF.Cos(a) * radius(a), MathF.Sin(a) * radius(a)))];
            for (int i = 0; i < corners; i++)
                maker.Triangle(centre, rim[(i + 1) % corners], rim[i]);
        }
    }

    /// <summary>For the pier outside: it goes with the floor.</summary>
    static MeshData PierTop()
    {
        var maker = new MeshMaker();
        new Solid(Fields.Box(new(0, .03f, 0), new(.9f, .035f, .9f), .03f), 0xEBCBAE, new(-.96f, -.04f, -.96f), new(.96f, .1f, .96f)) { Cell = .03f, Budget = [360, 180, 90] }
            .Paint(0xDDB592, p => .012f - MathF.Abs((p.X + 9) % .3f - .15f)).Build(maker, 0);
        return maker.Finish("pier_top_mod", null, null, null);
    }

    /// <summary>Where a corner juts into the room, both walls end a little before it: this goes on with their panelling.</summary>
    static MeshData Column()
    {
        const float wide = .2f;
        var maker = new MeshMaker();
        for (int i = 1; rows[i - 1].V < High; i++)
        {
            var ((low, near, _), (high, far, colour)) = (rows[i - 1], rows[i]);
            var shade = Colour.Of(colour, .05f) * Dim(1, low);
            Quad(maker, new(-wide, low, near), new(-wide, high, far), new(far, high, far), new(near, low, near), Vector3.UnitZ, shade);
            Quad(maker, new(near, low, -wide), new(far, high, -wide), new(far, high, far), new(near, low, near), Vector3.UnitX, shade);
        }
        Quad(maker, new(-wide, High, -wide), new(-wide, High, 0), new(0, High, 0), new(0, High, -wide), Vector3.UnitY, Colour.Of(Plain, .05f));
        return maker.Finish("wall_column_mod", null, null, null);
    }

    static MeshData Finish(string name, Vector3[,] points, Func<int, int, Vector4> colour, bool turn)
    {
        var maker = new MeshMaker();
        maker.Net(points, false, colour, turn);
        return maker.Finish(name, null, null, null);
    }
}
