using System;

/// <summary>Out of focus, for as long as <see cref="Status"/> isn't 0: the cameras' pictures themselves, or only a copy for shaders.</summary>
public sealed class DownSampleScreenBlur(int downsample = 2, int blurPasses = 3, bool copyToFramebuffer = true) : ScreenCopy("_ScreenBlurTex", downsample, Math.Max(blurPasses, 1))
{
    public const string Status = "_RenderFeatureScrCaptureStatus";

    public override bool Wants(Camera camera) => ShaderGlobals.GetFloat(Status) != 0;

    protected override void Use(PassContext context, RenderTexture copy)
    {
        if (copyToFramebuffer)
            Drawing.Copy(copy, context.Target);
        else
            base.Use(context, copy);
    }
}
