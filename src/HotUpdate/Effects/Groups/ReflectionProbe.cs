using System.Numerics;

/// <summary>How the surroundings are taken for reflections. It travels with a scene's light; no shader reflects.</summary>
public class ReflectionProbe : Behaviour
{
    public int Importance = 1, Resolution = 128;
    public bool Hdr = true;
    public float BlendDistance = 1;
    public Vector3 BoxSize = new(10);
    public Color BackgroundColor = Color.Clear;
}
