/*
 * Lays out dressed figures on a floor under one root and fills the caller's list of arms, which
 * the caller then passes to Wave with a rising frame number to keep them moving.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Benchmarks;

/// <summary>Dressed avatars that wave on a floor.</summary>
static class Crowd
{
    public static SceneObject Build(Figures figures, int count, int level, List<Transform> arms)
    {
        string[] looks = ["ana", "mia", "kim"];
        var root = new SceneObject("crowd");
        // 31 figures give the root of 23.25, rounded up to 5 columns, and so 7 rows, the last with
        // one figure.
        int columns = (int)MathF.Ceiling(MathF.Sqrt(count * 0.75f));
        for (int i = 0; i < count; i++)
        {
            var figure = figures.Create(looks[i % looks.Length], level);
            figure.Transform.SetParent(root.Transform);
            figure.Transform.Position = new((i % columns - (columns - 1) / 2f) * 1.1f, 0, i / columns * 1.3f);
            // Turns vary from 155 to 204 without chance, so each run shows the same crowd: figure
            // 2 gets 180 + 24 - 25 = 179.
            figure.Transform.Euler = new(0, 180 + i * 37 % 50 - 25, 0);
            arms.Add(figure.Transform.FindDeep("Shoulder_R"));
            arms.Add(figure.Transform.FindDeep("Shoulder_L"));
        }
        Toys.Sun();
        Toys.Put("floor", Primitives.RoundedBox(new(14, 0.2f, 16), 0.1f), "#FFF1DE", new(0, -0.1f, 4)).SetParent(root.Transform);
        var camera = new SceneObject("camera", root.Transform).Add<Camera>();
        camera.Background = Color.Parse("#FBE2D4");
        camera.Orthographic = true;
        camera.OrthographicSize = 5.6f;
        camera.Near = -20;
        camera.Far = 60;
        camera.Transform.Position = new(0, 6, -6);
        camera.Transform.Euler = new(30, 0, 0);
        return root;
    }

    public static void Wave(List<Transform> arms, int frame)
    {
        // The index is the phase, so a figure's two arms are one radian apart. The rotation
        // replaces the rest pose.
        for (int i = 0; i < arms.Count; i++)
            arms[i].LocalRotation = Angles.ToRotation(0, 0, MathF.Sin(frame * 0.2f + i) * 20) * Quaternion.Identity;
    }
}
