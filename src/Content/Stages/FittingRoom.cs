using System;
using System.IO;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Content.Squares;

namespace Content.Stages;

/// <summary>What one stands on while dressing up: a round step before a curtain that is drawn aside.</summary>
public sealed class FittingRoom : Step
{
    const int Cloth = 0xF7C9BC, Lining = 0xE9A79B, Gold = 0xFFD98A;

    public override string Name => "fitting room";

    public override string[] Inputs => ["src/Content/Stages/FittingRoom.cs", "src/Content/Squares/Plant.cs", "src/Content/Modelling"];

    public override void Run(Stage stage)
    {
        var mesh = new MeshMaker();
        Spot At(float x, float z) => new(mesh, new(x, z), 0, 1);
        // The light comes from above: below the feet it is a little darker.
        Plant.Turned(At(0, 0), 0xF1CFC0, 40, (.34f, .001f), (0, .001f));
        Plant.Turned(At(0, 0), 0xFBE6DA, 40, (.62f, 0), (.34f, .001f));
        Plant.Turned(At(0, 0), 0xFFF4EC, 40, (.80f, -.012f), (.78f, 0), (.62f, 0));
        Plant.Turned(At(0, 0), Gold, 40, (.80f, -.05f), (.815f, -.03f), (.80f, -.012f));
        Plant.Turned(At(0, 0), 0xF9DDD0, 40, (1.05f, -.22f), (1.05f, -.12f), (1.03f, -.10f), (.80f, -.10f), (.80f, -.05f));
        Save(stage, "podium", mesh);
        mesh = new();
        for (int side = -1; side <= 1; side += 2)
            Curtain(mesh, side);
        Save(stage, "curtain", mesh);
    }

    static void Save(Stage stage, string name, MeshMaker mesh)
    {
        using var bytes = new MemoryStream();
        mesh.Finish(name, null, null, null).Write(bytes);
        stage.Write($"Assets/GameRes/Avatar/fitting_{name}.mesh", bytes.ToArray());
    }

    /// <summary>
    /// Falls in folds from above the picture, is held at the waist and then falls again. Wide windows see more of it.
    /// It covers much of the picture, so its light is painted on.
    /// </summary>
    static void Curtain(MeshMaker mesh, int side)
    {
        const int folds = 60, rows = 14;
        const float top = 4.6f, foot = -2.2f, held = .95f;
        var points = new Vector3[folds + 1, rows + 1];
        for (int i = 0; i <= folds; i++)
            for (int j = 0; j <= rows; j++)
            {
                float t = i / (float)folds, y = float.Lerp(foot, top, j / (float)rows);
                // the inner edge sweeps aside down to where it is held
                float inner = y > held ? .98f - .62f * MathF.Pow((y - held) / (top - held), 1.5f) : .98f - .08f * MathF.Sin(MathF.Min((held - y) * 2, 1.6f));
                float fold = MathF.Sin(t * 38 + .25f * MathF.Sin(y * 1.3f)) * (.055f + .05f * Fields.Smooth(held, held + 1.2f, y) + .05f * Fields.Smooth(held, held - 1.2f, y));
                points[i, j] = new(side * (inner + (9 - inner) * t * (.35f + .65f * t)), y, 1.55f + fold);
            }
        mesh.Net(points, false, (i, _) => Colour.Of(i < 2 ? Lining : Colour.Mix(Cloth, Lining, .5f - .5f * MathF.Sin(i / (float)folds * 38)), .1f), side < 0);
        Vector3 tie = new(side * 1.16f, held, 1.42f);
        for (int i = -3; i <= 3; i++)
            Plant.Ball(new(mesh, new(tie.X + i * .06f, tie.Z), 0, 1), new(0, tie.Y + .012f * i * i * side * side, 0), new(.042f), Gold, 8, 6);
    }
}
