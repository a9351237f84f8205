using System;
using System.IO;
using System.Numerics;
using Content.Build;
using Content.Modelling;

namespace Content.Stages;

/// <summary>The curtain behind whoever dresses up, drawn aside.</summary>
public sealed class FittingRoom : Step
{
    const int Cloth = 0xF7C9BC, Lining = 0xE9A79B;

    public override string Name => "fitting room";

    public override string[] Inputs => ["src/Content/Stages/FittingRoom.cs", "src/Content/Modelling"];

    public override void Run(Stage stage)
    {
        var mesh = new MeshMaker();
        for (int side = -1; side <= 1; side += 2)
            Curtain(mesh, side);
        using var bytes = new MemoryStream();
        mesh.Finish("curtain", null, null, null).Write(bytes);
        stage.Write("Assets/GameRes/Avatar/fitting_curtain.mesh", bytes.ToArray());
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
    }
}
