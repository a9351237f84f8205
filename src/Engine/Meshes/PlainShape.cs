using System;
using System.Numerics;

namespace Engine;

public enum PlainShapeKind { Box, Ball, Capsule, Plane }

/// <summary>Draws a simple shape in one colour, without files: for sketches and for pages that show the engine.</summary>
public sealed class PlainShape : Behaviour
{
    public PlainShapeKind Kind;
    public Vector3 Size = Vector3.One;
    public Color Color = Color.White;

    /// <summary>Of a box's edges.</summary>
    public float Round = .03f;
    public string Shader = "Lit";

    void Awake()
    {
        var renderer = SceneObject.GetOrAdd<MeshRenderer>();
        renderer.Mesh = Kind switch
        {
            PlainShapeKind.Ball => Primitives.RoundedBox(new(Size.X), Size.X / 2, 8),
            PlainShapeKind.Capsule => Primitives.Capsule(Size.X / 2, Size.Y),
            PlainShapeKind.Plane => Primitives.Plane(Size.X),
            _ => Primitives.RoundedBox(Size, MathF.Min(Round, MathF.Min(Size.X, MathF.Min(Size.Y, Size.Z)) / 2)),
        };
        renderer.SharedMaterial = new(Engine.Shader.Find(Shader));
        renderer.SharedMaterial.SetColor("_BaseColor", Color);
    }
}
