using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>The line of lashes that shows when an eye closes; while it is open, the line has no width.</summary>
public sealed class ClosedLid(EyeStyle style, int side, params (string Shape, float Bend)[] closed) : IPart
{
    public void Build(MeshMaker mesh, int level)
    {
        int n = level switch { 0 => 14, 1 => 8, _ => 5 };
        float above = .0018f * (1 + level * 1.4f);
        // as with the mouth's line: thick enough where the level is seen smallest
        float half = level switch { 0 => .072f, 1 => .088f, _ => .115f };
        mesh.Submesh = 0;
        // a spot of the picture that has the lashes' colour
        var uv = new Vector2(side > 0 ? .25f : .75f, .5f + (style.Lid(0, true) + style.LashWidth * .35f) / 2);
        var corners = new int[n + 1, 2];
        for (int i = 0; i <= n; i++)
        {
            float t = i * 2f / n - 1;
            for (int k = 0; k < 2; k++)
            {
                var p = Place(new(t * style.Width, style.Lid(t * style.Width, true) + .02f), above);
                corners[i, k] = mesh.Corner(p, HeadShape.Smooth.Normal(p), Vector4.One, uv);
                foreach (var (shape, bend) in closed)
                {
                    float thick = half * MathF.Sqrt(MathF.Max(0, 1 - t * t * t * t)) * (.75f + .3f * t);
                    var at = style.Closed(t * 1.08f, bend) + new Vector2(0, k == 0 ? thick : -thick);
                    mesh.Move(FaceShapes.Name(shape, level), corners[i, k], Place(at, above) - p);
                }
            }
        }
        for (int i = 0; i < n; i++)
        {
            var (a, b, c, d) = (corners[i, 0], corners[i + 1, 0], corners[i + 1, 1], corners[i, 1]);
            if (side < 0)
                (b, d) = (d, b);
            mesh.Triangle(a, c, b);
            mesh.Triangle(a, d, c);
        }
    }

    Vector3 Place(Vector2 at, float above)
    {
        var p = HeadShape.Face((EyeStyle.Centre.X + at.X * EyeStyle.Unit) * side, EyeStyle.Centre.Y + at.Y * EyeStyle.Unit);
        return p + HeadShape.Smooth.Normal(p) * above;
    }
}
