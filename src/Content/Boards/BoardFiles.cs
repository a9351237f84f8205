/*
 * Produces the prefabs, pictures and lists of the board game. Run builds each thing as a JSON tree
 * whose meshes come from Drawn, and Add writes the tree and registers it under its id. Put and
 * Disc shape the tiles; the pictures of the rules use them too, so a change to either shows in
 * both. Positions and kinds of spaces come from BoardPlan, and a seat's number picks its colour.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Content.Rooms;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Boards;

/// <summary>The board game's board, dice and props, and the list by which server and stage find them.</summary>
public sealed partial class BoardFiles : Step
{
    const string Folder = "Assets/GameRes/Ludo", List = "content/boardgame.json";
    /// <summary>
    /// Radius of a tile, thickness of a tile, and radius of the pad on which a seat starts.
    /// </summary>
    const float Tile = .84f, Thick = .36f, Pad = 1.1f;
    const int Cream = 0xFFF7EA;

    /// <summary>Of the seats: pink, green, blue, yellow.</summary>
    static readonly int[] colours = [0xF59ADB, 0x74DDA5, 0x5FBDF5, 0xFFD34A];

    public override string Name => "board game";

    /// <summary>
    /// The list is named here because Run reads it through stage.Input.
    /// </summary>
    public override string[] Inputs => ["src/Content/Boards", "src/Content/Modelling", List];

    public override void Run(Stage stage)
    {
        Add(stage, "ludo_board", Board(stage));
        Add(stage, "ludo_platform", Platform(stage));
        // The seat's number becomes part of the id and so of the path, "ludo_podium0" and on,
        // though each prefab's root is called "ludo_podium".
        for (int seat = 0; seat < BoardPlan.Seats; seat++)
            Add(stage, "ludo_podium" + seat, Podium(stage, seat));
        Add(stage, "ludo_dice", Template("ludo_dice", Drawn(stage, "dice", maker => Things.Dice(0xFFFDF8, 0xF2776B).Build(maker, 0))));
        // The one that says how far somebody slips.
        Add(stage, "ludo_dice_back", Template("ludo_dice_back", Drawn(stage, "dice_back", maker => Things.Dice(0x7B6BC8, 0xFFF7EA).Build(maker, 0))));
        // Registered directly, since this prefab is not built here and Add would write one.
        stage.Add("ludo_logo", new() { Model = Folder + "/logo.prefab" });
        foreach (var (name, parts) in Things.Props)
            Add(stage, name, Template(name, Drawn(stage, name, maker => Array.ForEach(parts(), part => part.Build(maker, 0)))));
        Pictures(stage);
        // The stage of the workshop has no server to ask.
        string list = System.IO.File.ReadAllText(stage.Input(List));
        // The same text goes to both places unchanged, so server and stage cannot differ.
        stage.Write("server/boardgame.json", list);
        stage.Write(Folder + "/boardgame.json", list);
    }

    /// <summary>
    /// The id is both the file's name and the key it is registered under, so a repeated id would
    /// write to the same path again.
    /// </summary>
    static void Add(Stage stage, string id, JObject template)
    {
        string path = $"{Folder}/{id}.prefab";
        stage.Write(path, template.ToString(Formatting.None));
        stage.Add(id, new() { Model = path });
    }

    static JObject Template(string name, JObject drawn, params JObject[] parts) => new() { ["name"] = name, ["components"] = new JArray(parts), ["children"] = new JArray(drawn) };

    /// <summary>
    /// Each call has a maker of its own, so a mesh holds only what its callback has put in.
    /// </summary>
    static JObject Drawn(Stage stage, string name, Action<MeshMaker> make)
    {
        var maker = new MeshMaker();
        make(maker);
        return Models.Drawn(stage, Folder, maker.Finish(name, null, null, null));
    }

    static JObject Board(Stage stage)
    {
        // World positions by the id of the space, worked out once so that tiles, clouds, nodes,
        // ways and effects agree. Ids up to BoardPlan.End are tiles; a seat's pad is at End + 1 +
        // seat.
        var places = BoardPlan.Spaces.ToDictionary(s => s.Key, s => BoardPlan.InWorld(s.Value));
        var seats = Enumerable.Range(0, BoardPlan.Seats);
        // The effects start inactive. Those for take-off stand on the pads, the finale and the
        // light wave at the end space, and the two jump marks have no position of their own.
        return new()
        {
            ["name"] = "ludo_board",
            ["children"] = new JArray(
                Drawn(stage, "tiles", maker =>
                {
                    // Pads are left out of this mesh, because each is drawn under a node of its
                    // own further down.
                    foreach (var (id, place) in places)
                        if (id <= BoardPlan.End)
                            Put(maker, id, place);
                }),
                // After what hides so much of them.
                Drawn(stage, "clouds", maker => Clouds([.. places.Values]).Build(maker, 0)),
                Node("Mapid", default, [.. places.Select(p => Node(p.Key.ToString(), p.Value))]),
                Node("AssetRoot", default, [.. seats.Select(seat => Node(
                    $"QV_gr_flyingbox_03_0{seat + 1}_LP", places[BoardPlan.End + 1 + seat], Drawn(stage, $"pad{seat + 1}", maker => Disc(maker, default, Pad, .5f, Cream, colours[seat]))))]),
                Node("ArrowPath", default, [.. seats.Select(seat => ArrowPath(stage, seat, [.. BoardPlan.Way(seat).Select(space => places[space])]))]),
                Node("Vfx", default, [.. seats.Select(seat => With(Effect($"vfx_gr_flyingbox_TakeOff_0{seat + 1}", "takeoff", false), "position", At(places[BoardPlan.End + 1 + seat]))),
                    With(Effect("vfx_game_Flyingbox_final", "finale", false), "position", At(places[BoardPlan.End])),
                    With(Effect("vfx_game_Flyingbox_lightwave", "lightwave", false), "position", At(places[BoardPlan.End])),
                    Effect("jumpFx_Current", "jumptip", false), Effect("jumpFx_Target", "jumptip", false)])),
        };
    }

    /// <summary>
    /// A node without children still gets an empty "children" array.
    /// </summary>
    static JObject Node(string name, Vector3 place, params JObject[] children) =>
        new() { ["name"] = name, ["position"] = At(place), ["children"] = new JArray(children) };

    /// <summary>
    /// Four decimals keep the noise of turned and added floats out of the JSON.
    /// </summary>
    static JArray At(Vector3 place) => new(MathF.Round(place.X, 4), MathF.Round(place.Y, 4), MathF.Round(place.Z, 4));

    /// <summary>
    /// Draws a space by its id. One that belongs to no seat becomes the large tile with a dot in
    /// each colour; others are a lane tile or a plain one. A space of flight also gets six white
    /// discs on a diagonal, three to each side, at .16, .31 and .46 along both axes and shrinking
    /// from .2 to .12.
    /// </summary>
    static void Put(MeshMaker maker, int id, Vector3 place)
    {
        int seat = BoardPlan.SeatOf(id);
        if (seat < 0)
        {
            // The radius is .84 * 1.35 = 1.134. The dots sit .52 from the middle, a quarter turn
            // apart, and are raised by .03 so that they stand out of the sunken top.
            Disc(maker, place, Tile * 1.35f, Thick, Cream, 0xFFE9A8);
            for (int i = 0; i < colours.Length; i++)
                Disc(maker, place + Vector3.Transform(new(Tile * .62f, .03f, 0), Quaternion.CreateFromAxisAngle(Vector3.UnitY, i * MathF.PI / 2)), Tile * .34f, .05f, colours[i], colours[i]);
            return;
        }
        // Lane tiles are a little smaller, .756 against .84, and have a coloured side where the
        // others are cream.
        bool isLane = id > 100;
        Disc(maker, place, isLane ? Tile * .9f : Tile, Thick, isLane ? colours[seat] : Cream, colours[seat]);
        // From here one flies.
        if (BoardPlan.IsFlight(id))
            for (int side = -1; side <= 1; side += 2)
                for (int feather = 0; feather < 3; feather++)
                    Disc(maker, place + new Vector3(-side * (.16f + feather * .15f), .04f, side * (.16f + feather * .15f)), .2f - feather * .04f, .06f, 0xFFFFFF, 0xFFFFFF);
    }

    /// <summary>A round cushion whose top lies at the place.</summary>
    static void Disc(MeshMaker maker, Vector3 place, float radius, float thick, int side, int top)
    {
        // Corners grow with the size, 30 for a tile of .84, but never fall below 22, so that small
        // dots still look round.
        int around = Math.Max(22, (int)(radius * 36));
        // The rounding takes up to .3 of the thickness and no more than .07: a tile of .36 gets
        // .07, a dot of .05 gets .015.
        float edge = MathF.Min(thick * .3f, .07f);
        (float Out, float Up, int Colour)[] profile =
            [(radius - edge, -thick, side), (radius, -thick + edge, side), (radius, -edge, side), (radius - edge * .3f, -edge * .3f, side), (radius - edge, 0, side), (radius * .84f, 0, side), (radius * .82f, -.012f, top), (0, -.012f, top)];
        // One row for each step around and one column for each point of the profile, which runs
        // from the lower rim outwards, up and in to the middle. The underside is left open. The
        // side's colour goes over the rim to .84 of the radius, where the top sinks by .012.
        var points = new Vector3[around, profile.Length];
        for (int i = 0; i < around; i++)
        {
            // The last step stops short of the full circle, so the first row is not repeated.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
            for (int j = 0; j < profile.Length; j++)
                points[i, j] = place + new Vector3(cos * profile[j].Out, profile[j].Up, sin * profile[j].Out);
        }
        maker.Net(points, true, (_, j) => Colour.Of(profile[j].Colour, .2f));
    }

    /// <summary>
    /// One puff below each place, 1.42 to 1.70 down and 1 to 1.24 times the size. The remainders by
    /// 3 and 4 repeat together only after twelve places, which hides the pattern. Before blending,
    /// the highest puff ends 1.42 - .95 * 1.24 = .242 under its place.
    /// </summary>
    static Solid Clouds(Vector3[] places)
    {
        // The margins hold the largest puff, which reaches 1.86 sideways and less than 2.9 down.
        // There must be at least one place, as Aggregate throws on an empty array.
        Vector3 low = places.Aggregate(Vector3.Min) - new Vector3(3, 4, 3), high = places.Aggregate(Vector3.Max) + new Vector3(3, 1, 3);
        // Wide rather than high, and always a little below what stands on them.
        var puffs = places.Select((place, i) => Fields.Ellipsoid(place - Vector3.UnitY * (1.42f + .14f * (i % 3)), new Vector3(1.5f, .95f, 1.5f) * (1 + .08f * (i * 7 % 4)))).ToArray();
        // The tone turns from a height of -.5 and would be full at -2.3, so the undersides look
        // shaded.
        return new Solid(Fields.Blend(.7f, puffs), 0xFDFBFF, low, high)
        {
            Cell = .24f, Budget = [9000, 5000, 2500], Tone = (p, colour) => Vector4.Lerp(colour, Colour.Of(0xC9D8F2, 0), Math.Clamp((-.5f - p.Y) / 1.8f, 0, 1)),
        };
    }
}
