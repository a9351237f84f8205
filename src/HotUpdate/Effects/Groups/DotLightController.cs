/*
 * Update writes a blend of two records on one light of the component, and Save reads a light back
 * into a record. The second record decides whether the light is on; the same record given twice is
 * applied unblended. Blend.Around leads positions along an arc, so that a light keeps its distance
 * while it swings round.
 */
using System;
using System.Numerics;

/// <summary>Puts light records on a scene's lights, or a blend of two.</summary>
public static class DotLightController
{
    public static void UpdateMainLight(LightComponent component, EffectLight from, EffectLight to, float lerp) => Update(component, LightID.MainLight, from, to, lerp);
    public static void UpdateFaceLight(LightComponent component, EffectLight from, EffectLight to, float lerp) => Update(component, LightID.FaceLight, from, to, lerp);
    public static void UpdateBackLight(LightComponent component, EffectLight from, EffectLight to, float lerp) => Update(component, LightID.BackLight, from, to, lerp);

    internal static void Update(LightComponent component, LightID id, EffectLight from, EffectLight to, float lerp)
    {
        var light = component.Of(id);
        if (light == null)
            return;
        light.SceneObject.SetActive(to is { Enable: true });
        // Without a first record the light is only switched on and keeps its values.
        if (to is not { Enable: true } || from == null)
            return;
        float t = Math.Clamp(lerp, 0, 1);
        light.Color = Color.Lerp(from.Color, to.Color, t);
        light.Intensity = float.Lerp(from.Intensity, to.Intensity, t);
        light.ShadowStrength = float.Lerp(from.ShadowStrength, to.ShadowStrength, t);
        // A mode can't be blended, so the second record's counts from the start; an undefined one
        // leaves the light's own.
        if (Enum.IsDefined(to.RenderMode))
            light.Mode = (LightMode)to.RenderMode;
        // A first position of exactly zero leaves the light where it is.
        if (from.Transform.Position != Vector3.Zero)
            light.Transform.LocalPosition = Blend.Around(from.Transform.Position, to.Transform.Position, t);
        light.Transform.LocalRotation = Quaternion.Slerp(Angles.ToRotation(from.Transform.Rotation), Angles.ToRotation(to.Transform.Rotation), t);
    }

    /// <summary>Writes a scene's light down; whether the main one is on isn't part of it.</summary>
    internal static void Save(Light light, EffectLight to)
    {
        if (to == null)
            return;
        // For the other lights one that is missing or off is noted as such, and the record keeps
        // its former values.
        if (to.Type != LightID.MainLight)
        {
            to.Enable = light != null && light.SceneObject.IsActive && light.Enabled;
            if (!to.Enable)
                return;
        }
        else if (light == null)
        {
            return;
        }
        (to.Color, to.Intensity, to.ShadowStrength) = (light.Color, light.Intensity, light.ShadowStrength);
        if (to.Type == LightID.MainLight)
            to.RenderMode = Enum.IsDefined((LightComponentRenderMode)light.Mode) ? (LightComponentRenderMode)light.Mode : LightComponentRenderMode.Auto;
        to.Transform = new() { Position = light.Transform.LocalPosition, Rotation = light.Transform.LocalEuler };
    }
}

static class Blend
{
    /// <summary>Along the arc around the origin.</summary>
    public static Vector3 Around(Vector3 a, Vector3 b, float t)
    {
        float from = a.Length(), to = b.Length();
        // A point at the origin has no direction to turn from, so the way is straight.
        if (from < 1e-5f || to < 1e-5f)
            return Vector3.Lerp(a, b, t);
        // Rounding can push the cosine just past 1, where Acos gives NaN.
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / (from * to), -1, 1)), sine = MathF.Sin(angle);
        // The sine is a divisor, so equal or opposite directions go straight. Otherwise direction
        // and length blend apart: from (2,0,0) to (0,0,4) at .5 gives about (2.12,0,2.12), length
        // 3, where a straight line gives (1,0,2), length 2.24.
        return sine < 1e-4f
            ? Vector3.Lerp(a, b, t)
            : (a / from * MathF.Sin((1 - t) * angle) + b / to * MathF.Sin(t * angle)) / sine * float.Lerp(from, to, t);
    }
}
