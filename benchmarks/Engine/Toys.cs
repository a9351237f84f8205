/*
 * Sets up a small scene of coloured shapes with a sun and a camera. Build composes the whole
 * scene, while Sun and Put also serve other scenes as building blocks. What they make has no
 * parent, so a caller that wants it under a root must attach it.
 */
using System.Numerics;
using Engine;

namespace Benchmarks;

/// <summary>Rounded things on a floor in soft light: something to look at while working on light and materials.</summary>
static class Toys
{
    public static Camera Build()
    {
        Sun();
        // Centred at -0.2 with a height of 0.4, the floor has its top at 0, where the pieces
        // stand.
        Put("floor", Primitives.RoundedBox(new(9, 0.4f, 9), 0.15f), "#F6D9B4", new(0, -0.2f, 0));
        Put("ball", Primitives.Sphere(48), "#F2776B", new(-1.3f, 0.5f, -0.3f));
        Put("post", Primitives.Capsule(0.4f, 2, 32), "#7CCDB2", new(0, 1, 0.4f));
        Put("cube", Primitives.RoundedBox(new(1, 1, 1), 0.2f, 6), "#7DB4EA", new(1.3f, 0.5f, -0.2f)).LocalEuler = new(0, 30, 0);
        // Turned by 90 degrees the capsule lies down, so its centre is one radius, 0.25, above the
        // floor.
        Put("pill", Primitives.Capsule(0.25f, 1.2f, 24), "#FFC94D", new(0.2f, 0.25f, -1.2f)).LocalEuler = new(0, 20, 90);
        Put("pearl", Primitives.Sphere(32), "#FFFFFF", new(-0.6f, 0.2f, -1.4f)).LocalScale = new(0.4f);

        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 30;
        camera.Transform.Position = new(0, 3.2f, -8);
        camera.Transform.LookAt(new(0, 0.7f, 0));
        return camera;
    }

    public static void Sun()
    {
        var sun = new SceneObject("sun").Add<Light>();
        sun.Transform.LookAt(new(-0.55f, -0.95f, 0.95f));
        sun.Color = new(1, 0.96f, 0.90f);
    }

    public static Transform Put(string name, Mesh mesh, string color, Vector3 position)
    {
        var renderer = new SceneObject(name).Add<MeshRenderer>();
        renderer.Mesh = mesh;
        // Each piece gets a material of its own, so colouring one leaves the others alone.
        var material = new Material(Shader.Find("Lit"));
        material.SetColor("_BaseColor", Color.Parse(color));
        renderer.SharedMaterial = material;
        renderer.Transform.Position = position;
        return renderer.Transform;
    }
}
