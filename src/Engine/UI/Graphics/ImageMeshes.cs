/*
 * Appends the geometry of sliced, tiled and partly filled pictures to the caller's MeshBuilder and
 * keeps nothing between calls. Sliced and Tiled both let Cut place four lines on each axis, which
 * gives a grid of three by three cells. Sliced stretches the cells over sixteen shared vertices,
 * while Tiled passes them to Repeat, which lays separate quads. Filled shows a share of the
 * rectangle, as one quad through Part or as a triangle fan through Fan; both cut position and
 * texture by the same fractions, so the picture is uncovered, not squeezed.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>The triangles of sliced, tiled and partly filled pictures.</summary>
static class ImageMeshes
{
    const int MostTiles = 4096;

    public static void Sliced(MeshBuilder mesh, Rect rect, Sprite sprite, float scale, bool center, uint color)
    {
        Span<float> x = stackalloc float[4], y = stackalloc float[4], u = stackalloc float[4], v = stackalloc float[4];
        Cut(rect, sprite, scale, x, y, u, v);
        int at = mesh.VertexCount;
        for (int row = 0; row < 4; row++)
            for (int column = 0; column < 4; column++)
                mesh.Add(new(x[column], y[row], 0), color, new(u[column], v[row]));
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                // Cells without width or height would only give empty triangles. Their vertices
                // stay in the mesh regardless, because the index arithmetic below counts on all
                // sixteen.
                if (row == 1 && column == 1 && !center || x[column] == x[column + 1] || y[row] == y[row + 1])
                    continue;
                // Rows run upwards in steps of four vertices, so corner + 4 lies above and corner
                // + 5 above to the right.
                int corner = at + row * 4 + column;
                mesh.Triangle(corner, corner + 4, corner + 5);
                mesh.Triangle(corner, corner + 5, corner + 1);
            }
    }

    public static void Tiled(MeshBuilder mesh, Rect rect, Sprite sprite, float scale, bool center, uint color)
    {
        Span<float> x = stackalloc float[4], y = stackalloc float[4], u = stackalloc float[4], v = stackalloc float[4];
        Cut(rect, sprite, scale, x, y, u, v);
        float unit = scale * 100 / sprite.PixelsPerUnit;
        var tile = new Vector2(
            sprite.Rect.Width - sprite.Border.X - sprite.Border.Z,
            sprite.Rect.Height - sprite.Border.Y - sprite.Border.W) * unit;
        // Borders that use up the sprite leave no middle to repeat, and then nothing is drawn,
        // borders included.
        if (tile.X <= 0 || tile.Y <= 0)
            return;
        float tiles = rect.Width / tile.X * rect.Height / tile.Y;
        // Enlarging both sides by the root of the excess brings the estimate back to the limit: 5
        // by 5 tiles on 1000 by 1000 make 40000, the factor is 3.125, and 64 by 64 tiles remain.
        if (tiles > MostTiles)
            tile *= MathF.Sqrt(tiles / MostTiles);
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                if (row == 1 && column == 1 && !center)
                    continue;
                // Only the middle column and row repeat; a border is one tile thick, so corners
                // become single quads and edges repeat along their length.
                var size = new Vector2(column == 1 ? tile.X : x[column + 1] - x[column], row == 1 ? tile.Y : y[row + 1] - y[row]);
                Repeat(
                    mesh,
                    Rect.Between(new(x[column], y[row]), new(x[column + 1], y[row + 1])),
                    Rect.Between(new(u[column], v[row]), new(u[column + 1], v[row + 1])),
                    size,
                    color);
            }
    }

    static void Repeat(MeshBuilder mesh, Rect rect, Rect uv, Vector2 tile, uint color)
    {
        // A border of zero thickness arrives here with a zero tile, and the loops below would
        // never advance.
        if (tile.X <= 0 || tile.Y <= 0)
            return;
        // The small tolerance keeps rounding from adding a sliver of a tile at the far edge.
        for (float y = rect.Y; y < rect.Top - 1e-3f; y += tile.Y)
            for (float x = rect.X; x < rect.Right - 1e-3f; x += tile.X)
            {
                // The last tile is cut, and its texture with it: a width of 25 with tiles of 10
                // gives 10, 10 and 5, the last showing the left half of the picture.
                float w = MathF.Min(tile.X, rect.Right - x), h = MathF.Min(tile.Y, rect.Top - y);
                mesh.Quad(new(x, y, w, h), new(uv.X, uv.Y, uv.Width * w / tile.X, uv.Height * h / tile.Y), color);
            }
    }

    /// <summary>The lines between the nine parts; borders shrink evenly where they don't fit.</summary>
    static void Cut(Rect rect, Sprite sprite, float scale, Span<float> x, Span<float> y, Span<float> u, Span<float> v)
    {
        var border = sprite.Border * (scale * 100 / sprite.PixelsPerUnit);
        // Borders of 20 and 20 in a width of 30 shrink by 0.75 to 15 each, so the middle closes
        // up. The lower bound avoids dividing by zero when there are no borders. Texture lines
        // don't shrink.
        float across = MathF.Min(1, rect.Width / MathF.Max(border.X + border.Z, 1e-6f));
        float along = MathF.Min(1, rect.Height / MathF.Max(border.Y + border.W, 1e-6f));
        var (outer, inner) = (sprite.OuterUv, sprite.InnerUv);
        (x[0], x[1], x[2], x[3]) = (rect.X, rect.X + border.X * across, rect.Right - border.Z * across, rect.Right);
        (y[0], y[1], y[2], y[3]) = (rect.Y, rect.Y + border.Y * along, rect.Top - border.W * along, rect.Top);
        (u[0], u[1], u[2], u[3]) = (outer.X, inner.X, inner.Right, outer.Right);
        (v[0], v[1], v[2], v[3]) = (outer.Y, inner.Y, inner.Top, outer.Top);
    }

    /// <summary>
    /// An amount outside 0 to 1 counts as nothing or as the whole. The meaning of origin depends on
    /// the method: a side for straight fills, a corner for Radial90, and the middle of a side for
    /// Radial180.
    /// </summary>
    public static void Filled(MeshBuilder mesh, Rect rect, Rect uv, uint color, FillMethod method, float amount, int origin, bool clockwise)
    {
        if (amount <= 0)
            return;
        if (amount >= 1)
        {
            mesh.Quad(rect, uv, color);
            return;
        }
        switch (method)
        {
            case FillMethod.Horizontal:
                // From the far side the part starts at 1 - amount: 0.25 covers 0.75 to 1.
                Part(mesh, rect, uv, color, origin == 0 ? 0 : 1 - amount, 0, amount, 1);
                break;
            case FillMethod.Vertical:
                Part(mesh, rect, uv, color, 0, origin == 0 ? 0 : 1 - amount, 1, amount);
                break;
            case FillMethod.Radial90:
            {
                // Origins 0 to 3 go lower left, upper left, upper right, lower right. The start
                // angle falls by 90 with each, so the quarter turn always sweeps across the
                // rectangle.
                var pivot = new Vector2(origin is 0 or 1 ? 0 : 1, origin is 0 or 3 ? 0 : 1);
                Fan(mesh, rect, uv, color, pivot, Vector2.One, 90 - 90 * origin, 90, amount, clockwise);
                break;
            }
            case FillMethod.Radial180:
            {
                // Origins 0 to 3 are the middles of the bottom, left, top and right sides. The
                // reach is half the rectangle along that side and all of it across.
                var pivot = origin switch { 0 => new Vector2(0.5f, 0), 1 => new(0, 0.5f), 2 => new(0.5f, 1), _ => new(1, 0.5f) };
                var reach = origin is 0 or 2 ? new Vector2(0.5f, 1) : new(1, 0.5f);
                Fan(mesh, rect, uv, color, pivot, reach, 180 - 90 * origin, 180, amount, clockwise);
                break;
            }
            default:
                Fan(mesh, rect, uv, color, new(0.5f), new(0.5f), -90 + 90 * origin, 360, amount, clockwise);
                break;
        }
    }

    static void Part(MeshBuilder mesh, Rect rect, Rect uv, uint color, float x, float y, float w, float h) =>
        mesh.Quad(
            new(rect.X + x * rect.Width, rect.Y + y * rect.Height, w * rect.Width, h * rect.Height),
            new(uv.X + x * uv.Width, uv.Y + y * uv.Height, w * uv.Width, h * uv.Height),
            color);

    /// <summary>
    /// Turns about a pivot (a fraction of the rectangle) from a clockwise start angle. The corners lie at 45 degrees whatever the
    /// rectangle's shape, so that equal amounts look alike on every side.
    /// </summary>
    static void Fan(
        MeshBuilder mesh, Rect rect, Rect uv, uint color, Vector2 pivot, Vector2 reach, float start, float sweep, float amount, bool clockwise)
    {
        // Against the clock, a quarter or half turn begins at its other end; a full turn begins at
        // the same place either way.
        float from = clockwise || sweep == 360 ? start : start - sweep;
        float sign = clockwise ? -1 : 1;
        float turned = sweep * amount;
        int center = Add(mesh, rect, uv, color, pivot);
        int last = Edge(from);
        // Degrees from the start to the first corner, above 0 and at most 90: clockwise from 90 it
        // is 45, and from 45 it is 90, as the corner stood on is not counted.
        float corner = clockwise
            ? from - (MathF.Ceiling((from - 45) / 90) * 90 - 90 + 45)
            : MathF.Floor((from - 45) / 90) * 90 + 90 + 45 - from;
        // Half a turn clockwise from the top passes corners at 45 and 135 and ends at 180, so
        // three triangles result. An end exactly on a corner is left to the last Edge, which
        // avoids a doubled point.
        for (; corner < turned; corner += 90)
            Next(Edge(from + sign * corner));
        Next(Edge(from + sign * turned));

        void Next(int point)
        {
            // Swapping the two outer points keeps the winding the same for both directions.
            if (clockwise)
                mesh.Triangle(center, last, point);
            else
                mesh.Triangle(center, point, last);
            last = point;
        }

        int Edge(float angle)
        {
            var (sin, cos) = MathF.SinCos(angle * Angles.ToRadians);
            // Dividing by the larger part moves the point from the circle to a square's edge: 45
            // degrees gives (1, 1). The larger part is at least about 0.7, so it can't be zero.
            var way = new Vector2(cos, sin) / MathF.Max(MathF.Abs(cos), MathF.Abs(sin));
            return Add(mesh, rect, uv, color, pivot + way * reach);
        }
    }

    static int Add(MeshBuilder mesh, Rect rect, Rect uv, uint color, Vector2 at)
    {
        mesh.Add(new(rect.X + at.X * rect.Width, rect.Y + at.Y * rect.Height, 0), color, new(uv.X + at.X * uv.Width, uv.Y + at.Y * uv.Height));
        return mesh.VertexCount - 1;
    }
}
