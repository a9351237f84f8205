/*
 * One shared pass serves all avatars: the first Begin adds it and the last End removes it. Record
 * draws by layer and not by avatar, asking the registered effects only whether anybody shows ice
 * or glitch.
 */
using System.Collections.Generic;

/// <summary>Draws what wears a <see cref="RenderTag"/> once more, in ice or torn apart.</summary>
sealed class ClothingPass : RenderPass
{
    const string Picture = "_GlitchPicture";

    /// <summary>What is painted on lies under the ice.</summary>
    const int LastSolid = 2100;

    static readonly ClothingPass pass = new();
    static readonly List<ClothingEffect> shown = [];

    static ClothingPass() => TestReset.Register(static () =>
    {
        shown.Clear();
        Remove(pass);
    });

    static Material frost, glitch;

    public override PassPoint Point => PassPoint.AfterTransparent;

    public static void Begin(ClothingEffect effect)
    {
        if (shown.Count == 0)
            Add(pass);
        shown.Add(effect);
    }

    /// <summary>
    /// An effect that isn't registered changes nothing, so a second End can't remove the pass.
    /// </summary>
    public static void End(ClothingEffect effect)
    {
        if (shown.Remove(effect) && shown.Count == 0)
            Remove(pass);
    }

    /// <summary>
    /// Made at the first use and kept in the field for later frames.
    /// </summary>
    static Material Made(ref Material material, string shader)
    {
        if (material == null)
            material = new(Shader.Find(shader));
        return material;
    }

    public override void Record(PassContext context)
    {
        if (shown.Exists(e => e.Shown == RenderTag.Frozen))
            context.Draw(renderingLayers: RenderTag.GetRenderingLayerMaskByTagName(RenderTag.Frozen), lastQueue: LastSolid, material: Made(ref frost, "Avatar/Frost"));
        if (!shown.Exists(e => e.Shown == RenderTag.Glitch))
            return;
        // Glitch reads the frame through a global texture, so it gets a copy of the target. Ice is
        // drawn before and is therefore in that copy.
        var picture = RenderTexture.Borrow(context.Target.Width, context.Target.Height, isEmpty: false);
        context.CopyTo(picture);
        ShaderGlobals.SetTexture(Picture, picture);
        context.Draw(renderingLayers: RenderTag.GetRenderingLayerMaskByTagName(RenderTag.Glitch), material: Made(ref glitch, "Avatar/Glitch"));
        picture.Return();
    }
}
