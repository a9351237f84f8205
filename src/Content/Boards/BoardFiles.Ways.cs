/*
 * Lays a flat band along the spaces a colour passes and returns it as an inactive node, together
 * with an anchor for each space. Each space adds two corners to the mesh, and from the second on
 * two triangles join them to the pair before.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Content.Rooms;
using Newtonsoft.Json.Linq;

namespace Content.Boards;

// The way of each colour, as a band of arrows over the board.
public sealed partial class BoardFiles
{
    const float BandWide = .34f, BandHigh = .05f;

    static JObject ArrowPath(Stage stage, int seat, Vector3[] way)
    {
        string material = $"{Folder}/Way{seat + 1}.mat";
        stage.Write(material, new JObject { ["shader"] = "Effects/ArrowPath", ["properties"] = new JObject { ["_BaseColor"] = $"#{colours[seat]:X6}", ["_Arrows"] = way.Length } }.ToString());
        var maker = new MeshMaker();
        // The way needs at least two different places, since the length is a divisor below; along
        // / length then runs from 0 to 1.
        float length = way.Zip(way.Skip(1), Vector3.Distance).Sum(), along = 0;
        for (int i = 0; i < way.Length; i++)
        {
            // The direction runs from the space before to the one after, which slants the band's
            // edge evenly at a corner. The ends use themselves in place of the neighbour they
            // lack, and height is dropped to keep the band level.
            var ahead = Vector3.Normalize((way[Math.Min(i + 1, way.Length - 1)] - way[Math.Max(i - 1, 0)]) with { Y = 0 });
            var aside = new Vector3(ahead.Z, 0, -ahead.X) * BandWide;
            if (i > 0)
                along += Vector3.Distance(way[i - 1], way[i]);
            for (int side = 0; side < 2; side++)
                maker.Corner(way[i] + aside * (1 - 2 * side) + Vector3.UnitY * BandHigh, Vector3.UnitY, Vector4.One, new(along / length, side));
            if (i == 0)
                continue;
            // Index of this pair's first corner, which relies on a maker that was empty: for i = 1
            // the triangles are 0, 1, 2 and 2, 1, 3, both turned upwards.
            int last = i * 2;
            maker.Triangle(last - 2, last - 1, last);
            maker.Triangle(last, last - 1, last + 1);
        }
        var band = Models.Drawn(stage, Folder, maker.Finish("way" + (seat + 1), null, null, null), material);
        band["components"][0]["CastsShadow"] = false;
        return new()
        {
            ["name"] = $"vfx_game_Flyingbox_ArrowPath_00{seat + 1}", ["active"] = false, ["components"] = new JArray("ArrowModelPath"),
            ["children"] = new JArray(Node("AnchorPoints", default, [.. way.Select((place, i) => Node(i.ToString(), place))]), band),
        };
    }
}
