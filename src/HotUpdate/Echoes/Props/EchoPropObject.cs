using System;
using System.Numerics;

/// <summary>One flight of a prop's picture across the screen. It fades in the second half, and hits where it ends.</summary>
public class EchoPropObject : Behaviour
{
    const string Color = "_Color";

    [Runtime] public float lifeTime, t;
    [Runtime] public EchoPropShoot spawner;

    /// <summary>In pixels; z is how far away.</summary>
    [Runtime] public Vector3 startPosition, targetPosition;

    /// <summary>The picture's own, so that the others don't fade with it.</summary>
    [Runtime] public Material material;
    [Runtime] public AnimationCurve sizeCurve;
    [Runtime] public bool parabolic;

    public void Fly(EchoPropShoot shooter, float seconds, Vector3 from, Vector3 to, AnimationCurve size, bool isArch)
    {
        (spawner, lifeTime, t, startPosition, targetPosition, sizeCurve, parabolic, Enabled) = (shooter, seconds, 0, from, to, size, isArch, true);
        if (material == null && Get<Image>() is { } image && image != null)
            image.Material = material = new Material(image.Material == null ? Graphic.DefaultMaterial : image.Material);
        Transform.Position = from;
        Show(0);
    }

    void Update()
    {
        if (spawner == null)
            return;
        t += Time.Delta;
        float part = t / lifeTime;
        Transform.Position = parabolic ? Arch(part) : Vector3.Lerp(startPosition, targetPosition, Math.Clamp(part, 0, 1));
        Show(part);
        if (t < lifeTime)
            return;
        spawner.Hit(Transform.Position);
        spawner.DestroyObject(SceneObject, EchoPropShoot.objectTypes.prop);
    }

    void Show(float part)
    {
        Transform.LocalScale = new(sizeCurve?.Keys.Count > 0 ? sizeCurve.Evaluate(part) : 1);
        float late = Math.Clamp(2 * part - 1, 0, 1);
        if (material != null)
            material.SetColor(Color, Engine.Color.White.WithAlpha(1 - (3 * late * late - 2 * late * late * late)));
    }

    /// <summary>Straight up at first, then over.</summary>
    Vector3 Arch(float part)
    {
        var above = startPosition with { Y = (startPosition.Y + targetPosition.Y) / 2 };
        return (1 - part) * (1 - part) * startPosition + 2 * part * (1 - part) * above + part * part * targetPosition;
    }

    void OnDestroy()
    {
        if (material != null)
            EngineObject.Destroy(material);
    }
}
