using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms;

/// <summary>A box with narrow round edges: boards, books, frames. Exact, and of few triangles.</summary>
sealed class Board(Vector3 centre, Vector3 half, float round, Vector4 colour, Quaternion turn) : IPart
{
    public void Build(MeshMaker mesh, int level)
    {
        // From afar nobody sees a narrow one.
        float edge = level == 2 || level == 1 && round < .01f ? 0 : MathF.Min(round, MathF.Min(half.X, MathF.Min(half.Y, half.Z)) * .9f);
        // Three corners where three faces meet: one on each of them.
        var corners = new (Vector3 Place, int Index)[2, 2, 2, 3];
        foreach (var (i, j, k) in Signs())
            for (int axis = 0; axis < 3; axis++)
            {
                var sign = new Vector3(i * 2 - 1, j * 2 - 1, k * 2 - 1);
                var (place, normal) = (half - new Vector3(edge), Vector3.Zero);
                place[axis] = half[axis];
                normal[axis] = sign[axis];
                var at = centre + Vector3.Transform(place * sign, turn);
                corners[i, j, k, axis] = (at, mesh.Corner(at, Vector3.Transform(normal, turn), colour));
            }
        for (int axis = 0; axis < 3; axis++)
            for (int side = 0; side < 2; side++)
            {
                int a = axis;
                Four((u, v) => Of(a, side, u, v, a));
                if (edge <= 0)
                    continue;
                // The edges along this axis, and at its end their corners.
                for (int other = 0; other < 2; other++)
                    Four((u, v) => Along(a, u, side, other, v == 0 ? (a + 1) % 3 : (a + 2) % 3));
            }
        if (edge > 0)
            foreach (var (i, j, k) in Signs())
                Triangle(corners[i, j, k, 0], corners[i, j, k, 1], corners[i, j, k, 2]);

        (Vector3, int) Of(int axis, int side, int u, int v, int face) => axis switch { 0 => corners[side, u, v, face], 1 => corners[v, side, u, face], _ => corners[u, v, side, face] };
        (Vector3, int) Along(int axis, int end, int u, int v, int face) => Of(axis, end, u, v, face);

        void Four(Func<int, int, (Vector3, int)> at)
        {
            Triangle(at(0, 0), at(1, 0), at(1, 1));
            Triangle(at(0, 0), at(1, 1), at(0, 1));
        }

        void Triangle((Vector3 Place, int Index) a, (Vector3 Place, int Index) b, (Vector3 Place, int Index) c)
        {
            bool isOutside = Vector3.Dot(Vector3.Cross(b.Place - a.Place, c.Place - a.Place), (a.Place + b.Place + c.Place) / 3 - centre) > 0;
            mesh.Triangle(a.Index, isOutside ? b.Index : c.Index, isOutside ? c.Index : b.Index);
        }
    }

    static (int, int, int)[] Signs() => [(0, 0, 0), (0, 0, 1), (0, 1, 0), (0, 1, 1), (1, 0, 0), (1, 0, 1), (1, 1, 0), (1, 1, 1)];
}
