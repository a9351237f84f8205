/*
 * Keeps a renderer's own materials and works out which set it shows. The methods for fading and
 * for the outline change the state and leave it to Apply to build the array from IsTranslucent,
 * IsParticel and outline. Effects take another path: their scene object is switched off and on.
 * The copies are made once, reused at each switch, and live until Dispose.
 */
using System;
using System.Linq;

namespace App.Modules.Common.Player;

/// <summary>The materials of one renderer: its own, see-through copies, and an outline behind either.</summary>
public sealed class RendererMats : IDisposable
{
    const string DitherAlpha = "_DitherAlpha";

    static readonly string[] effectShaders = ["CommonEffect", "VFX_particles_blend", "VFX_particles_add"];

    Material outline;

    public RendererMats(Renderer renderer)
    {
        Render = renderer;
        if (renderer == null)
            return;
        Original = renderer.Materials;
        IsParticel = Original.Any(m => m != null && effectShaders.Any(m.Shader.Name.Contains));
        // Kept apart because the log names the renderer after it is gone.
        Name = renderer.Name;
    }

    public Renderer Render { get; }
    public string Name { get; }

    /// <summary>Effects aren't made see-through but hidden.</summary>
    public bool IsParticel { get; private set; }
    public Material[] Original { get; private set; } = [];

    /// <summary>Null until first needed, and null in the place of an outline.</summary>
    public Material[] Translucent { get; private set; }
    public bool IsTranslucent { get; private set; }

    /// <param name="shader">For materials whose own can't fade.</param>
    public void EnableTranslucent(Shader shader)
    {
        if (Render == null || IsTranslucent)
            return;
        IsTranslucent = true;
        // Without a usable shader the renderer is hidden too. The flag stays set, so
        // DisableTranslucent undoes the same thing that was done here.
        IsParticel |= shader == null || !shader.IsSupported;
        if (IsParticel)
        {
            Render.SceneObject.SetActive(false);
            return;
        }
        Translucent ??= Array.ConvertAll(Original, m => m == null || m.Name.Contains("outline") ? null : Copy(m, shader));
        Apply();
    }

    static Material Copy(Material source, Shader shader)
    {
        var copy = new Material(source);
        if (!source.Has(DitherAlpha))
            copy.Shader = shader;
        // Written out on the copy, so that it keeps the source's place in the drawing order under
        // the other shader as well.
        copy.RenderQueue = source.ActualQueue;
        return copy;
    }

    public void DisableTranslucent()
    {
        if (Render == null || !IsTranslucent)
            return;
        IsTranslucent = false;
        if (IsParticel)
            Render.SceneObject.SetActive(true);
        else
            Apply();
    }

    public float Alpha { set => SetAlpha(value); }

    public void SetAlpha(float alpha)
    {
        foreach (var material in Translucent ?? [])
            if (material != null)
                material.SetFloat(DitherAlpha, alpha);
    }

    public void AddOutLine(Material outline)
    {
        if (outline == null || Render == null || this.outline != null)
            return;
        this.outline = outline;
        Apply();
    }

    public void RemoveOutLine()
    {
        if (Render == null || outline == null)
            return;
        outline = null;
        Apply();
    }

    void Apply()
    {
        var shown = IsTranslucent && !IsParticel ? Translucent : Original;
        // The outline takes an extra slot at the end: [skin, hair] becomes [skin, hair, outline].
        Render.SharedMaterials = outline == null ? shown : [.. shown, outline];
    }

    public void Dispose()
    {
        // The renderer must let go of the copies before they are destroyed. If it is gone itself,
        // both calls return and the copies are still destroyed.
        DisableTranslucent();
        RemoveOutLine();
        foreach (var material in Translucent ?? [])
            EngineObject.Destroy(material);
        Translucent = null;
    }
}
