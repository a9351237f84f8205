using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>A rectangle laid on the face, as seen from the front, that carries a picture.</summary>
public sealed class FacePatch(Vector2 centre, Vector2 half, float lift, Vector2 uvFrom, Vector2 uvTo, bool mirrored) : IPart
{
    /// <summary>Moves a place of the patch, both from -1 to 1, in the measure of its half size.</summary>
    public (string Shape, Func<Vector2, Vector2> Move)[] Moves = [];
    public int Grid = 12;
    public int Submesh;

    public void Build(MeshMaker mesh, int level)
    {
        int n = level switch { 0 => Grid, 1 => Math.Max(Grid * 2 / 3, 4), _ => Math.Max(Grid / 2, 3) };
        float above = lift * (1 + level * 1.4f);
        mesh.Submesh = Submesh;
        var corners = new int[n + 1, n + 1];
        for (int j = 0; j <= n; j++)
            for (int i = 0; i <= n; i++)
            {
                var at = new Vector2(i * 2f / n - 1, 1 - j * 2f / n);
                var p = Place(at, above);
                var uv = new Vector2(mirrored ? 1 - i / (float)n : i / (float)n, 1 - j / (float)n);
                corners[i, j] = mesh.Corner(p, HeadShape.Smooth.Normal(p), Vector4.One, uvFrom + (uvTo - uvFrom) * uv);
                foreach (var (shape, move) in Moves)
                    mesh.Move(FaceShapes.Name(shape, level), corners[i, j], Place(move(at), above) - p);
            }
        // from below up: when the patch folds, its upper rows lie on top
        for (int j = n - 1; j >= 0; j--)
            for (int i = 0; i < n; i++)
            {
                int a = corners[i, j], b = corners[i + 1, j], c = corners[i + 1, j + 1], d = corners[i, j + 1];
                // x grows to the avatar's right, which is on the left when looking at its face
                mesh.Triangle(a, c, b);
                mesh.Triangle(a, d, c);
            }
    }

    Vector3 Place(Vector2 at, float above)
    {
        var p = HeadShape.Face(centre.X + at.X * half.X, centre.Y + at.Y * half.Y);
        return p + HeadShape.Smooth.Normal(p) * above;
    }
}
