/*
 * Builds a scene under one root object, with a camera and a sun, and draws models in it with the
 * engine's own materials and renderers. The first stage also starts the engine's drawing on a
 * hidden window, which later stages share and Dispose leaves open. Add makes the objects and
 * registers bones by name; SetShape, Bone and Draw then work on what was added.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Content.Modelling.Preview;

/// <summary>Puts models into a live scene of the engine, to see them as the program will draw them.</summary>
public sealed class EngineStage : IDisposable
{
    static Window window;

    readonly SceneObject root = new("stage");
    readonly Dictionary<string, Transform> bones = [];
    readonly Camera camera;

    public EngineStage(Vector3 eye, Vector3 target, float fieldOfView)
    {
        if (window == null)
        {
            MainThread.Adopt();
            Engine.Drawing.Begin(window = new Window("preview", 64, 64, hidden: true));
            Engine.Drawing.SetQuality(3);
        }
        camera = new SceneObject("cam", root.Transform).Add<Camera>();
        camera.Enabled = false;
        Look(eye, target, fieldOfView);
        var sun = new SceneObject("sun", root.Transform).Add<Light>();
        // The vector points to the sun and has the same numbers as Stage.Sun, so it is negated to
        // get the way the light travels.
        sun.Transform.Rotation = Facing(-Vector3.Normalize(new(.42f, .78f, .62f)));
    }

    public void Look(Vector3 eye, Vector3 target, float fieldOfView)
    {
        camera.Transform.Position = eye;
        camera.Transform.Rotation = Facing(Vector3.Normalize(target - eye));
        camera.FieldOfView = fieldOfView;
    }

    /// <summary>
    /// Turns +Z onto forward, which must have unit length for Asin. A positive pitch tips +Z down,
    /// hence the minus; (1, 0, 0) gives a yaw of 90 degrees and no pitch.
    /// </summary>
    static Quaternion Facing(Vector3 forward) => Quaternion.CreateFromYawPitchRoll(MathF.Atan2(forward.X, forward.Z), -MathF.Asin(forward.Y), 0);

    /// <summary>The first model with a skeleton lends its bones to those that come after it.</summary>
    public SceneObject Add(Model model, int level, Transform parent = null, Action<Material, ModelMaterial> paint = null)
    {
        var textures = model.Textures.ToDictionary(t => t.Key, t => TextureFile.Decode(t.Value, mipmaps: true));
        var made = new List<(SceneObject Object, ModelNode Node)>();
        var top = Make(model.Root, parent ?? root.Transform);
        foreach (var (o, node) in made)
            if (node.Mesh == null)
                bones.TryAdd(node.Name, o.Transform);
        // Needs the bones of the whole tree registered first, as a mesh node may come before the
        // bones it uses. A bone name that no model has brought makes the lookup throw.
        foreach (var (o, node) in made)
        {
            // With level 1, "bodyLOD0" is skipped while "bodyLOD1" and "hat" are drawn. Visibility
            // counts for the node alone, so the children of an invisible node still appear.
            if (node.Mesh == null || !node.Visible || node.Name.Contains("LOD") && !node.Name.EndsWith("LOD" + level))
                continue;
            var renderer = o.Add<SkinnedRenderer>();
            renderer.CastsShadow = node.CastsShadow;
            renderer.Mesh = new Mesh(node.Mesh);
            renderer.Bones = Array.ConvertAll(node.Mesh.Bones, b => bones[b]);
            renderer.SharedMaterials = [.. node.Materials.Select(m =>
            {
                var material = new Material(Shader.Find(m.Shader));
                foreach (var (property, name) in m.Textures)
                    material.SetTexture(property, textures[name]);
                foreach (var (property, value) in m.Values)
                    material.SetVector(property, value);
                paint?.Invoke(material, m);
                return material;
            })];
        }
        return top;

        SceneObject Make(ModelNode node, Transform above)
        {
            var o = new SceneObject(node.Name, above);
            o.Transform.LocalPosition = node.Position;
            o.Transform.LocalRotation = node.Rotation;
            o.Transform.LocalScale = node.Scale;
            made.Add((o, node));
            foreach (var child in node.Children)
                Make(child, o.Transform);
            return o;
        }
    }

    public void SetShape(string name, float weight)
    {
        // The weight is passed on times 100, so .5 becomes 50.
        foreach (var renderer in root.GetAllInChildren<SkinnedRenderer>())
            renderer.SetShapeWeight(name, weight * 100);
    }

    public Transform Bone(string name) => bones[name];

    public Picture Draw(int width, int height)
    {
        var drawn = camera.Capture(width, height);
        var picture = new Picture(width, height);
        // Rows are swapped because Picture keeps the top row first: at a height of 64, row 0 is
        // read from row 63.
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                picture.Pixels[x + y * width] = drawn.Pixels[x + (height - 1 - y) * width];
        return picture;
    }

    public void Dispose() => EngineObject.DestroyNow(root);
}
