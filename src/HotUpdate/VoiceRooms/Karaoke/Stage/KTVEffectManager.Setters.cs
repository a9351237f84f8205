/*
 * Setters that change one property of a particle system, and two fades, one for a particle
 * material and one for a sound wave. Each fade hangs its tween on the object it changes and first
 * kills the tweens already there, so the latest call decides where the fade ends.
 */
namespace VoiceRooms;

// What one can change about particles and waves. Without any, nothing happens.
public partial class KTVEffectManager
{
    const string Opacity = "_Intensity_Opacity_DistortionIntensity_AlphaChannel", Tint = "_BaseColor";

    /// <summary>What is in the air flies on.</summary>
    public static void SetParticleRate(ParticleSystem ps, float rate)
    {
        if (ps == null)
            return;
        ps.Rate = rate;
        if (rate > 0)
            ps.Play();
    }

    public static void SetParticleColor(ParticleSystem ps, Gradient gradient)
    {
        if (ps != null && gradient != null)
            ps.Colors = gradient;
    }

    public static void SetParticleColor(ParticleSystem ps, Color color) => SetParticleColor(ps, new Gradient(color));

    public static void SetParticleSize(ParticleSystem ps, float min, float max)
    {
        if (ps != null)
            ps.Size = new(min, max);
    }

    public static void SetParticleSpeed(ParticleSystem ps, float speed)
    {
        if (ps != null)
            ps.Outward = new(speed);
    }

    public static void SetParticleLifetime(ParticleSystem ps, float lifetime)
    {
        if (ps != null)
            ps.Life = new(lifetime);
    }

    /// <param name="size">At the end of their life.</param>
    public static void SetParticleSizeOverLifetime(ParticleSystem ps, float size)
    {
        // Replaces the last key and keeps those before it: [1, 0.5, 0] with size 2 becomes [1,
        // 0.5, 2]. The list must hold at least one key.
        if (ps != null)
            ps.SizeOverLife = [.. ps.SizeOverLife[..^1], size];
    }

    public static void SetParticleAlpha(ParticleSystem ps, float alpha, float duration, System.Action callback = null)
    {
        if (ps == null || ps.Get<ParticleRenderer>() is not { } drawn || drawn == null)
            return;
        var material = drawn.Material;
        Tween.KillAll(ps);
        // The vector is read anew at each step, so that changes made to X, Z and W during the fade
        // survive; only Y is the opacity.
        if (duration <= 0)
            material.SetVector(Opacity, material.GetVector(Opacity) with { Y = alpha });
        else
            Tween.Between(material.GetVector(Opacity).Y, alpha, duration, y => material.SetVector(Opacity, material.GetVector(Opacity) with { Y = y })).SetTarget(ps).OnComplete(callback);
    }

    /// <summary>A wave that nobody sees isn't drawn.</summary>
    public static void SetSoundWaveAlpha(Renderer wave, float alpha, float duration)
    {
        var material = wave.Material;
        var color = material.GetColor(Tint);
        Tween.KillAll(wave);
        // Switched on before a fade in, or nothing of it would show. A fade to 0 leaves the wave
        // drawn until the tween completes.
        wave.Enabled |= alpha > 0;
        Tween.Between(color.A, alpha, duration, a => material.SetColor(Tint, color.WithAlpha(a))).SetTarget(wave).OnComplete(() => wave.Enabled = alpha > 0);
    }
}
