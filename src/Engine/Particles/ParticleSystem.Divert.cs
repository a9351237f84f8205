using System.Numerics;

namespace Engine;

public sealed partial class ParticleSystem
{
    /// <summary>
    /// Those that have come into the box around a shape go another way from there, and live so many seconds more. To be asked in every
    /// frame; a moment that is shown again knows nothing of it.
    /// </summary>
    public void Divert(Collider into, Vector3 velocity, float seconds)
    {
        if (!Matrix4x4.Invert(into.Transform.LocalToWorld, out var toShape))
            return;
        toShape = ToWorld * toShape;
        var now = Instances;
        for (int i = 0; i < now.Length; i++)
        {
            ref var p = ref particles[i];
            bool wasInside = p.IsInside;
            p.IsInside = into.LocalBounds.Contains(Vector3.Transform(now[i].Place, toShape));
            if (!p.IsInside || wasInside)
                continue;
            float age = (float)(time - p.Birth);
            (p.Past, p.Angle, p.Phase) = (p.PartAt(age), p.Angle + p.Turn * age, p.Phase + age * SwayPace);
            (p.Birth, p.Life, p.Velocity) = (time, seconds, velocity);
            p.Place = now[i].Place - new Vector3(SwayAt(p.Phase), 0, 0);
            isStale = true;
        }
    }
}
