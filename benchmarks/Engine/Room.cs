/*
 * Builds a furnished room corner with its light and camera. Build makes the sun, then lays out the
 * pieces through the local functions Box and Round, which take each one from Toys.Put and hang it
 * under the root. The camera hangs there too, but the sun does not, so moving or destroying the
 * returned root leaves the sun as it is.
 */
using System;
using System.Numerics;
using Engine;

namespace Benchmarks;

/// <summary>A corner of a room with some eighty pieces in it.</summary>
static class Room
{
    public static SceneObject Build()
    {
        var root = new SceneObject("room");
        Toys.Sun();
        Box(new(7, 0.3f, 7), new(0, -0.15f, 0), "#E8B27C");
        Box(new(7, 4.4f, 0.2f), new(0, 2.2f, 3.5f), "#FFEFD8");
        Box(new(0.2f, 4.4f, 7), new(-3.5f, 2.2f, 0), "#FCE0D0");
        // Planks 0.74 wide stand 0.77 apart, which leaves gaps of 0.03.
        for (int i = 0; i < 9; i++)
            Box(new(0.74f, 0.02f, 6.9f), new(-3.08f + i * 0.77f, 0.01f, 0), i % 2 == 0 ? "#E9B581" : "#DFA870");
        Round(new(0, 0.03f, -0.2f), new(3.4f, 0.05f, 2.6f), "#F7C9C0");
        Box(new(2.4f, 0.5f, 1.5f), new(-2.1f, 0.35f, 2.3f), "#D98E57");
        Box(new(2.3f, 0.3f, 1.4f), new(-2.1f, 0.7f, 2.3f), "#FFFFFF");
        Box(new(1.6f, 0.34f, 1.5f), new(-1.7f, 0.74f, 2.3f), "#8FC1EE");
        Box(new(0.6f, 0.3f, 1), new(-2.9f, 0.95f, 2.3f), "#FFF6DD");
        Box(new(1.6f, 0.1f, 0.8f), new(2.2f, 1.05f, 2.9f), "#E9A868");
        // i % 2 picks x (1.5 or 2.9) and i / 2 picks z (2.6 or 3.2).
        for (int i = 0; i < 4; i++)
            Box(new(0.1f, 1, 0.1f), new(1.5f + i % 2 * 1.4f, 0.5f, 2.6f + i / 2 * 0.6f), "#FFFFFF");
        string[] covers = ["#F2776B", "#7CCDB2", "#FFC94D", "#7DB4EA", "#B79CE8"];
        for (int row = 0; row < 3; row++)
        {
            Box(new(1.8f, 0.07f, 0.35f), new(0.6f, 1.9f + row * 0.62f, 3.25f), "#C98550");
            // i * 7 % 5 runs 0, 2, 4, 1, 3, so heights vary between 0.3 and 0.42 yet are the same
            // in each run.
            for (int i = 0; i < 12; i++)
                Box(new(0.1f, 0.3f + i * 7 % 5 * 0.03f, 0.24f), new(-0.15f + i * 0.125f, 2.1f + row * 0.62f, 3.25f), covers[(i + row) % 5]);
        }
        for (int i = 0; i < 3; i++)
        {
            Box(new(0.06f, 0.9f, 0.7f), new(-3.37f, 2.6f, -1.8f + i * 1.2f), "#FFFFFF");
            Box(new(0.08f, 0.72f, 0.52f), new(-3.36f, 2.6f, -1.8f + i * 1.2f), covers[i + 1]);
        }
        var camera = new SceneObject("camera", root.Transform).Add<Camera>();
        camera.Background = Color.Parse("#FBE2D4");
        camera.Orthographic = true;
        camera.OrthographicSize = 4.4f;
        // The camera stands inside the room; a negative near plane keeps what lies behind it in
        // the picture.
        camera.Near = -30;
        camera.Far = 60;
        camera.Transform.Position = new(0.2f, 1.9f, 0);
        camera.Transform.Euler = new(28, -32, 0);
        return root;

        // The rounding is 0.05, but at most 0.4 of the thinnest side: a plank 0.02 high gets
        // 0.008.
        void Box(Vector3 size, Vector3 at, string color) =>
            Toys.Put("piece", Primitives.RoundedBox(size, MathF.Min(0.05f, MathF.Min(size.X, MathF.Min(size.Y, size.Z)) * 0.4f), 2), color, at).SetParent(root.Transform);

        void Round(Vector3 at, Vector3 scale, string color)
        {
            var t = Toys.Put("piece", Primitives.Sphere(32), color, at);
            t.LocalScale = scale;
            t.SetParent(root.Transform);
        }
    }
}
