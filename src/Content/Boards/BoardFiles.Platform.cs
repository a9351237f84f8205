/*
 * Builds the platform of the waiting players as a tree of JSON nodes, and the podiums. Platform
 * computes the places once with SeatOn and uses them twice, for the coloured discs in the mesh and
 * for the nodes that carry the effects, so both stay together. With and Effect also serve the
 * board.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json.Linq;

namespace Content.Boards;

// The platform on which everybody waits for a round.
public sealed partial class BoardFiles
{
    const string Effects = Folder + "/Effects/";
    /// <summary>
    /// A place reaches 1.1 + .54 = 1.64 from the middle, just inside the platform's 1.66.
    /// Neighbouring places are about 1.56 apart and 1.08 wide, so they do not touch.
    /// </summary>
    const float PlaceOut = 1.1f, PlaceWide = .54f, PlatformWide = 1.66f;

    /// <summary>Turned by a quarter from one to the next, so that the platform can bring each of them to the front.</summary>
    static Vector3 SeatOn(int seat) => Vector3.Transform(new(0, 0, PlaceOut), Quaternion.CreateFromAxisAngle(Vector3.UnitY, (seat + 1) * MathF.PI / 2));

    static JObject Platform(Stage stage)
    {
        var places = Enumerable.Range(0, BoardPlan.Seats).Select(SeatOn).ToArray();
        // The tops of the places lie at 0, .05 above the platform's, while their undersides at
        // -.16 sink into it and leave no gap.
        var ground = Drawn(stage, "platform", maker =>
        {
            Puffs.Build(maker, 0);
            Disc(maker, new(0, -.05f, 0), PlatformWide, .42f, Cream, 0xFFF3DC);
            for (int seat = 0; seat < places.Length; seat++)
                Disc(maker, places[seat], PlaceWide, .16f, Cream, colours[seat]);
        });
        // "#turns" and "#seats" have to match the ids given to the nodes Turns and Seats below.
        // Ground and places both hang under Seats, so they move as one.
        return new()
        {
            ["name"] = "ludo_platform",
            ["components"] = new JArray(
                new JObject { ["type"] = "LudoPlatformMotion", ["platformRoot"] = "#turns", ["platformChild"] = "#seats", ["animName"] = "pick", ["loopSpeed"] = 0, ["duration"] = .9, ["delay"] = .3 },
                new JObject { ["type"] = "Animator", ["controller"] = Folder + "/platform.controller" }),
            ["children"] = new JArray(
                new JObject { ["name"] = "Camera", ["tag"] = "MainCamera", ["components"] = new JArray(new JObject { ["type"] = "Camera", ["Orthographic"] = true, ["OrthographicSize"] = 3.8, ["Near"] = -100, ["Far"] = 200, ["Background"] = "#BFE2F8" }) },
                Node("LightGroup", default, Node("Daylight", default), Node("Dark", default)),
                With(Node("Turns", default, Node("Sways", default, With(Node("Seats", default, [ground, .. places.Select(Place)]), "id", "seats"))), "id", "turns")),
        };
    }

    /// <summary>A column in somebody's colour; its top is where it stands.</summary>
    static JObject Podium(Stage stage, int seat)
    {
        // The top lies at the origin and the column reaches 3 down from there. Side and top are
        // swapped against the places: here the side has the seat's colour and the top is cream.
        const float wide = .4f, deep = 3;
        return Template("ludo_podium", Drawn(stage, "podium" + seat, maker => Disc(maker, default, wide, deep, colours[seat], Cream)));
    }

    /// <summary>It floats: below it there is sky again.</summary>
    static Solid Puffs => new Solid(Fields.Blend(.35f, [.. Enumerable.Range(0, 7).Select(i =>
        {
            // Seven puffs in a ring around a larger one in the middle. The remainders vary them
            // without chance: heights are -.62, -.72 or -.82 and sizes 1, 1.2 or 1.1 times. A puff
            // reaches at most 1.05 + .72 * 1.2 = 1.914 outwards, within the bounds of 2.1.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7);
            return Fields.Ellipsoid(new(cos * 1.05f, -.62f - .1f * (i % 3), sin * 1.05f), new Vector3(.72f, .46f, .72f) * (1 + .1f * (i * 5 % 3)));
        }), Fields.Ellipsoid(new(0, -.85f, 0), new(1.1f, .62f, 1.1f))]), 0xFDFBFF, new(-2.1f, -1.7f, -2.1f), new(2.1f, -.1f, 2.1f))
    {
        // The colour starts to turn at a height of -.5, is halfway at -1.05 and would be full at
        // -1.6.
        Cell = .1f, Budget = [5000, 3000, 1500], Tone = (p, colour) => Vector4.Lerp(colour, Colour.Of(0xC9D8F2, 0), Math.Clamp((-.5f - p.Y) / 1.1f, 0, 1)),
    };

    /// <summary>
    /// The same turn as in SeatOn, in degrees, so each point faces away from the middle. Of its
    /// effects only "free" is active at first.
    /// </summary>
    static JObject Place(Vector3 place, int seat) => With(Node("point" + (seat + 1), place,
        Effect("vfx_empty", "free", true), Effect("vfx_entry", "enter", false), Effect($"vfx_1st0{seat + 1}", "/Effect/confetti", false)),
        "rotation", new JArray(0, (seat + 1) * 90, 0));

    /// <summary>
    /// A leading slash means a path from Assets/GameRes, as in "/Effect/confetti"; other names are
    /// sought in the board game's own Effects folder. The name must not be empty, as its first
    /// character is read.
    /// </summary>
    static JObject Effect(string name, string effect, bool isShown) =>
        new() { ["name"] = name, ["active"] = isShown, ["template"] = effect[0] == '/' ? $"Assets/GameRes{effect}.prefab" : $"{Effects}{effect}.prefab" };

    /// <summary>
    /// Changes the node it is given and returns that same one, so that calls can be nested.
    /// </summary>
    static JObject With(JObject node, string key, JToken value)
    {
        node[key] = value;
        return node;
    }
}
