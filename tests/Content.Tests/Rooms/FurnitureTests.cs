/*
 * Checks every piece of furniture against the room's grid and a triangle budget. Meshes come from
 * the content build's output if there is one, otherwise the piece is built on the spot. The finest
 * mesh gives the bounding box, which is adjusted for special kinds before it is compared with the
 * allowed box.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Rooms;
using Engine;
using Xunit;
using Piece = Content.Rooms.Furniture;

namespace Content.Tests.Rooms;

public class FurnitureTests
{
    public static TheoryData<string> Pieces => [.. Piece.All.Select(f => f.Id)];

    /// <summary>
    /// Null when no made output is found; Meshes then builds each piece itself.
    /// </summary>
    static readonly string made = ContentBuild.FindMade(ContentBuild.FindRepository(), new FurnitureFiles());

    /// <summary>From the finest to the plainest, as the content build has just made them.</summary>
    static List<MeshData> Meshes(Piece piece) =>
        made == null ? piece.Build().Root.Children.ConvertAll(n => n.Mesh)
        : [.. Enumerable.Range(0, 3).Select(level => Read(Path.Combine(made, FurnitureFiles.Folder, piece.Id, $"{piece.Id}_modLOD{level}.mesh")))];

    static MeshData Read(string path)
    {
        using var file = File.OpenRead(path);
        return MeshData.Read(file);
    }

    [Theory, MemberData(nameof(Pieces))]
    public void A_piece_stays_within_its_cells_and_is_light_enough_for_a_full_room(string id)
    {
        var piece = Piece.All.Single(f => f.Id == id);
        var meshes = Meshes(piece);
        var (low, high) = (meshes[0].Positions.Aggregate(Vector3.Min), meshes[0].Positions.Aggregate(Vector3.Max));
        // Nobody sees what goes on below the ground.
        if (!piece.Hangs)
            low.Y = System.MathF.Max(low.Y, 0);
        const float spare = .035f;
        // Half the allowed box, from the size in cells. With half = .5 and the spare of .035, a
        // side may reach .535 from the middle.
        var half = new Vector3(piece.Size.X, piece.Size.Y, piece.Size.Z) * Piece.Cell / 2;
        // Hanging pieces start at the wall, z = 0, and are centred in height. Standing ones start
        // at the floor, y = 0, and are centred in depth.
        var middle = piece.Hangs ? new Vector3(0, 0, half.Z) : new(0, half.Y, 0);
        // Takes no cells, but a whole wall.
        if (piece.Kind == "ornament")
            (half, middle) = (new(2, 2.1f, .15f), new(2, 2.1f, .05f));

        // A whole wall stands where another one was.
        if (piece.Kind == "photowall")
            (low.Z, high.Z) = (0, 0);
        // Vector3.Min works per axis, so the result equals the limit only if low goes past it on
        // no axis. The next line does the same for the upper side.
        Assert.True(Vector3.Min(low - middle, -half - new Vector3(spare)) == -half - new Vector3(spare), $"{low} is outside");
        Assert.True(Vector3.Max(high - middle, half + new Vector3(spare)) == half + new Vector3(spare), $"{high} is outside");
        int[] triangles = [.. meshes.Select(m => m.Submeshes.Sum(s => s.Length) / 3)];
        Assert.InRange(triangles[0], 1, 1500);
        // Each coarser level must have strictly fewer triangles than the one before.
        Assert.True(triangles[1] < triangles[0] && triangles[2] < triangles[1], string.Join(" ", triangles));
    }
}
