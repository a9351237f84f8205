/*
 * Copies or blurs the camera's picture into textures kept between frames, then hands the result to
 * Use, which publishes it as a global texture. Each blur step reads what the step before it wrote,
 * so two textures take turns. Copying and filling draw elsewhere, so Record ends by resuming the
 * camera's picture.
 */
using System;

namespace Engine;

/// <summary>Gives all shaders the picture so far under a name: smaller, and blurred as often as wanted. Add it while somebody looks at it.</summary>
public class ScreenCopy(string name, int downsample = 1, int blurs = 0, float offset = 1.5f) : RenderPass
{
    const int Least = 16;

    readonly Material[] blur = new Material[Math.Max(blurs, 0)];
    RenderTexture first, second;

    public override PassPoint Point => PassPoint.AfterTransparent;

    /// <summary>Cameras that draw onto the screen.</summary>
    public override bool Wants(Camera camera) => camera.Target == null;

    public override void Record(PassContext context)
    {
        var source = context.Target;
        if (source.Width < 2 || source.Height < 2)
            return;
        // 1920 by 1080 at downsample 4 gives 480 by 270; a side stays at Least or more even when
        // the source is smaller.
        int width = Math.Max(source.Width / Math.Max(downsample, 1), Least), height = Math.Max(source.Height / Math.Max(downsample, 1), Least);
        RenderTexture.Fit(ref first, width, height, "screen copy");
        if (blur.Length == 0)
        {
            Drawing.Copy(source, first);
        }
        else if (blur.Length > 1)
        {
            RenderTexture.Fit(ref second, width, height, "screen copy");
        }
        for (int i = 0; i < blur.Length; i++)
        {
            blur[i] ??= new(Shader.Find("Hidden/BlurDown"));
            blur[i].SetVector("_Step", new(offset + 0.5f * i, 0, 0, 0));
            // Step 0 goes from source to first, step 1 from first to second, step 2 from second to
            // first.
            Drawing.Fill(i % 2 == 0 ? first : second, blur[i], i == 0 ? source : i % 2 == 0 ? second : first);
        }
        // An even number of steps ends in second; an odd number, or a plain copy, ends in first.
        Use(context, blur.Length > 0 && blur.Length % 2 == 0 ? second : first);
        context.Resume();
    }

    protected virtual void Use(PassContext context, RenderTexture copy) => ShaderGlobals.SetTexture(name, copy);
}
