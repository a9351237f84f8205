using System;
using System.IO;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Engine;

namespace Content.VoiceRooms;

/// <summary>The shapes of a seat's head circle, one unit from side to side, as seen along z.</summary>
static class Circles
{
    const int Edges = 96;

    /// <summary>How far from the middle somebody may show at all: farther than anybody reaches, with what they hold.</summary>
    const float Far = 2.4f;

    /// <summary>The cut lies below the rim, which hides it.</summary>
    const float Cut = .488f, RimFrom = .472f, RimTo = .5f, Soft = .006f;

    public static void Write(Stage stage, string folder)
    {
        Save(stage, folder + "disc.mesh", Disc());
        Save(stage, folder + "cover.mesh", Cover());
        Save(stage, folder + "rim.mesh", Rim());
        Save(stage, folder + "place.mesh", Place());
    }

    static void Save(Stage stage, string path, MeshMaker mesh)
    {
        using var bytes = new MemoryStream();
        mesh.Finish(Path.GetFileNameWithoutExtension(path), null, null, null).Write(bytes);
        stage.Write(path, bytes.ToArray());
    }

    static int Corner(MeshMaker maker, Vector2 at, float alpha = 1) => maker.Corner(new(at, 0), -Vector3.UnitZ, new(1, 1, 1, alpha), at + new Vector2(.5f));

    static Vector2 On(float radius, float angle) => new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius;

    static MeshMaker Disc()
    {
        var maker = new MeshMaker();
        int middle = Corner(maker, default), last = Corner(maker, On(RimTo, 0));
        for (int i = 1; i <= Edges; i++)
        {
            int next = Corner(maker, On(RimTo, -i * MathF.Tau / Edges));
            maker.Triangle(middle, last, next);
            last = next;
        }
        return maker;
    }

    /// <summary>A picture with half of it again on either side, turned over: it goes on without a seam.</summary>
    static MeshMaker Place()
    {
        var maker = new MeshMaker();
        foreach (var (from, to, first, last) in new[] { (-1f, -.5f, .5f, 0f), (-.5f, .5f, 0, 1), (.5f, 1, 1, .5f) })
        {
            int At(float x, float y, float u) => maker.Corner(new(x, y - .5f, 0), -Vector3.UnitZ, Vector4.One, new(u, y));
            int a = At(from, 0, first), c = At(to, 1, last);
            maker.Triangle(a, At(from, 1, first), c);
            maker.Triangle(a, c, At(to, 0, last));
        }
        return maker;
    }

    /// <summary>Where the body must not show: everywhere but in the circle and straight above it, where there is room for hair and hats.</summary>
    static MeshMaker Cover()
    {
        var maker = new MeshMaker();
        Plate(new(-Far, -Far), new(-Cut, Far));
        Plate(new(Cut, -Far), new(Far, Far));
        for (int i = 0; i < Edges / 2; i++)
        {
            Vector2 a = On(Cut, MathF.PI + i * MathF.Tau / Edges), b = On(Cut, MathF.PI + (i + 1) * MathF.Tau / Edges);
            Four(a with { Y = -Far }, a, b, b with { Y = -Far });
        }
        return maker;

        void Plate(Vector2 low, Vector2 high) => Four(low, new(low.X, high.Y), high, new(high.X, low.Y));

        void Four(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
        {
            int first = Corner(maker, a), third = Corner(maker, c);
            maker.Triangle(first, Corner(maker, b), third);
            maker.Triangle(first, third, Corner(maker, d));
        }
    }

    /// <summary>The lower half of the edge, before whoever sits there; it ends softly at both sides.</summary>
    static MeshMaker Rim()
    {
        var maker = new MeshMaker();
        (float Radius, float Alpha)[] rings = [(RimFrom, 0), (RimFrom + Soft, 1), (RimTo - Soft, 1), (RimTo, 0)];
        int[] last = null;
        for (int i = 0; i <= Edges / 2; i++)
        {
            float angle = MathF.PI + i * MathF.Tau / Edges, end = Math.Clamp(Math.Min(i, Edges / 2 - i) / 4f, 0, 1);
            int[] next = Array.ConvertAll(rings, ring => Corner(maker, On(ring.Radius, angle), ring.Alpha * end));
            for (int j = 0; last != null && j + 1 < next.Length; j++)
            {
                maker.Triangle(last[j + 1], last[j], next[j]);
                maker.Triangle(last[j + 1], next[j], next[j + 1]);
            }
            last = next;
        }
        return maker;
    }
}
