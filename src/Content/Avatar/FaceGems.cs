/*
 * Makes small raised stones as models of their own, one per mark point. Build turns a flat figure
 * to the slope of the face at that point, gives it thickness and meshes it; PieceAt supplies the
 * name that model and mesh carry, such as gems_hearts_17.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Little stones that stick to the face, one on each of some mark points.</summary>
sealed record FaceGems(string Name, int Rgb, float Half, Func<float, Field> Figure, params int[] Places)
{
    public static readonly FaceGems[] All =
    [
        new("gems_hearts", 0xF0566A, .0190f, half => Stencils.Heart(0, half), 17, 22),
        new("gems_stars", 0xFFD765, .0210f, half => Stencils.Star(0, half), 27, 32),
    ];

    public string PieceAt(int place) => $"{Name}_{place}";

    /// <summary>It lies flat on the face around its own origin.</summary>
    public Model Build(int place)
    {
        var at = MarkPoints.Places[place];
        var normal = HeadShape.Smooth.Normal(HeadShape.Face(at.X, at.Y));
        // The forward direction is the negated normal, so the frame's own z points out of the
        // face. The inverse takes a place of the model into that frame, where the figure lies
        // flat.
        var upright = Matrix4x4.CreateWorld(default, -normal, Vector3.UnitY);
        Matrix4x4.Invert(upright, out var flat);
        var figure = Figure(Half);
        Field stone = p =>
        {
            var q = Vector3.Transform(p, flat);
            // A soft intersection of the outline and a slab, .008 to either side for the hearts;
            // reach has to enclose it or the stone would be cut off.
            return -Fields.SoftMin(-figure(q with { Z = 1 }), Half * .42f - MathF.Abs(q.Z), Half * .5f);
        };
        var reach = new Vector3(Half * 1.6f);
        var maker = new MeshMaker();
        new Solid(stone, Rgb, -reach, reach) { Cell = Half * .16f, Budget = [240, 120, 60], Shine = .9f }.Build(maker, 0);
        string name = PieceAt(place);
        var model = new Model { Name = name, Root = { Name = name } };
        model.Root.Add(new() { Name = name + "_mesh", Mesh = maker.Finish(name + "_mesh", null, null, null), CastsShadow = false, Materials = { new() { Name = "cloth", Shading = Shading.Cloth } } });
        return model;
    }
}
