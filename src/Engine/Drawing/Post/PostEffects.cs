/*
 * Draws bloom, tone, colour grading and vignette over a camera's picture. Apply first leaves early
 * if nothing is to be done, then has DrawGlow make the blurred light and Colors fold the colour
 * settings into one matrix, and finally draws the graded picture back into the target. Materials
 * and glow pictures are static, made at first need and shared by all cameras, so one picture has
 * to be graded after the other.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Grades a camera's finished picture as its <see cref="PostVolume"/> says. Without one, or switched off, it costs nothing.</summary>
public static class PostEffects
{
    const int Levels = 4;

    static readonly RenderTexture[] pyramid = new RenderTexture[Levels];
    static Material grade, filledGrade, bright;
    static readonly Material[] down = new Material[Levels], up = new Material[Levels];

    public static bool Enabled = true, Bloom = true, Tone = true;

    /// <returns>Whether the picture was touched.</returns>
    /// <param name="isFilled">No pixel of the picture is transparent.</param>
    internal static bool Apply(Camera camera, RenderTexture target, bool isFilled)
    {
        if (!Enabled || Drawing.Leaves(Drawing.Savings.Grading) || !camera.PostProcessing || target.Width < 2 || target.Height < 2 || PostVolume.For(camera) is not { } profile)
            return false;
        bool glows = Bloom && profile.Glows && profile.Bloom > 0, toned = Tone && profile.Tone > 0;
        if (!glows && !toned && !profile.Grades)
            return false;

        // Without transparency and vignette the simpler shader is enough; it gets no vignette
        // values and is filled with srgb off.
        bool isPlain = isFilled && profile.Vignette == 0;
        var grade = isPlain ? filledGrade ??= new(Shader.Find("Hidden/GradeFilled")) : PostEffects.grade ??= new(Shader.Find("Hidden/Grade"));
        var glow = glows ? DrawGlow(profile, target) : null;
        var tint = profile.BloomTint.ToLinear();
        // Null when nothing glows; the colour below is then zero, so no glow of an earlier camera
        // is carried on.
        grade.SetTexture("_Glow", glow);
        grade.SetVector("_GlowColor", glows ? new Vector4(tint.R, tint.G, tint.B, 0) * profile.Bloom : default);
        grade.SetMatrix("_Colors", Colors(profile));
        // Contrast is in percent around none: 20 gives a factor of 1.2, and 0 leaves 1.
        grade.SetVector("_Curve", new(1 + profile.Contrast / 100, toned ? profile.Tone : 0, 0, 0));
        if (!isPlain)
        {
            grade.SetKeyword("VIGNETTE", profile.Vignette > 0);
            grade.SetColor("_VignetteColor", profile.VignetteColor);
            grade.SetVector("_Vignette", new(profile.Vignette, Math.Max(profile.VignetteSoftness, 0.01f), 0, 0));
        }

        // The target cannot be read while it is drawn to, so the shader reads a borrowed copy,
        // given back right after.
        var before = RenderTexture.Borrow(target.Width, target.Height, isEmpty: false);
        Drawing.Copy(target, before);
        Drawing.Fill(target, grade, before, srgb: !isPlain);
        before.Return();
        return true;
    }

    /// <summary>What is bright, blurred on ever smaller pictures and added up again.</summary>
    static RenderTexture DrawGlow(PostProfile profile, RenderTexture source)
    {
        bright ??= new(Shader.Find("Hidden/Bright"));
        bright.SetVector("_Threshold", new(profile.BloomThreshold, 0, 0, 0));
        int width = source.Width, height = source.Height, levels = Levels;
        // A picture of 1920 x 1080 gives glows of 960 x 540, 480 x 270, 240 x 135 and 120 x 67; in
        // software the first of these is left out.
        if (Drawing.IsSoftware)
            // The largest costs more than all others and adds the least.
            (width, height, levels) = (width / 2, height / 2, Levels - 1);
        for (int i = 0; i < levels; i++)
        {
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
            RenderTexture.Fit(ref pyramid[i], width, height, "glow");
            Drawing.Fill(pyramid[i], i == 0 ? bright : down[i] ??= new(Shader.Find("Hidden/BlurDown")), i == 0 ? source : pyramid[i - 1]);
        }
        // From the smallest upwards, so each level already holds all smaller ones when it is drawn
        // into the next larger.
        for (int i = levels - 1; i > 0; i--)
        {
            up[i] ??= new(Shader.Find("Hidden/BlurUp"));
            up[i].SetVector("_Share", new(profile.BloomScatter, 0, 0, 0));
            Drawing.Fill(pyramid[i - 1], up[i], pyramid[i]);
        }
        // Belongs to the pyramid and is overwritten by the next glow; the caller must not give it
        // back.
        return pyramid[0];
    }

    /// <summary>Exposure, filter, saturation and hue in one step, in linear light.</summary>
    static Matrix4x4 Colors(PostProfile p)
    {
        var filter = p.Filter.ToLinear();
        // Each step of exposure doubles the light: 1 gives a factor of 2, and -1 a half.
        var colors = Matrix4x4.CreateScale(new Vector3(filter.R, filter.G, filter.B) * MathF.Pow(2, p.Exposure));
        // Turns colours around the axis of greys, so greys keep their hue.
        if (p.HueShift != 0)
            colors *= Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(Vector3.One), p.HueShift * Angles.ToRadians);
        if (p.Saturation == 0)
            return colors;
        float s = 1 + p.Saturation / 100;
        // The weights add up to 1, so greys stay as they are at any saturation. At -100, s is 0
        // and all three channels get the same weighted sum; at 50, s is 1.5 and grey is taken away
        // by half.
        var grey = new Vector3(0.2126f, 0.7152f, 0.0722f) * (1 - s);
        return colors * new Matrix4x4(
            grey.X + s, grey.X, grey.X, 0,
            grey.Y, grey.Y + s, grey.Y, 0,
            grey.Z, grey.Z, grey.Z + s, 0,
            0, 0, 0, 1);
    }
}
