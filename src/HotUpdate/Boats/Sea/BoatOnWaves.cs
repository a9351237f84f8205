using System;
using System.Numerics;

/// <summary>Lies in the water as the waves go under it. On dry land it lies still.</summary>
public class BoatOnWaves : Behaviour
{
    const float Long = 1.1f, Wide = 0.5f, Sway = 1.4f;

    /// <summary>Shines as bright as the hour wants it; null for none.</summary>
    public Light lamp;

    void Update()
    {
        var sky = SeaSky.Current;
        if (sky == null)
            return;
        if (lamp != null)
            lamp.Intensity = sky.Lanterns;
        var keel = Transform.Parent;
        Vector3 ahead = keel.Forward * Long, aside = keel.Right * Wide;
        float bow = At(ahead), stern = At(-ahead), right = At(aside), left = At(-aside);
        Transform.LocalPosition = new(0, (bow + stern + right + left) / 4, 0);
        Transform.LocalEuler = new Vector3(MathF.Atan((stern - bow) / (2 * Long)), 0, MathF.Atan((right - left) / (2 * Wide))) * (Sway * Angles.ToDegrees);

        float At(Vector3 from) => SeaWaves.HeightAt(keel.Position.X + from.X, keel.Position.Z + from.Z);
    }
}
