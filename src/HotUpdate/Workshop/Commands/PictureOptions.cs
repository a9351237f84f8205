/*
 * Passes settings of Drawing and Runtime through as properties, keeping no values itself.
 * OptionsPage makes sliders from the ranges and a switch from the bool, and reads them repeatedly,
 * since this class sends no notices.
 */
using System.ComponentModel;

/// <summary>What pictures cost: move one, and read the frame's time on the page beside.</summary>
public sealed class PictureOptions
{
    const string Picture = "Picture";

    [Category(Picture), DisplayName("Part of the pixels"), Range(0.3f, 1)]
    public float RenderScale { get => Drawing.RenderScale; set => Drawing.RenderScale = value; }

    [Category(Picture), DisplayName("Frames a second"), Range(5, 120)]
    public float FrameRate { get => Runtime.TargetFrameRate; set => Runtime.TargetFrameRate = (int)value; }

    [Category(Picture), DisplayName("Shadows as far as"), Range(0, 100)]
    public float ShadowDistance { get => Drawing.ShadowDistance; set => Drawing.ShadowDistance = value; }

    [Category(Picture), DisplayName("Simple shading")]
    public bool SimpleShading { get => Drawing.SimpleShading; set => Drawing.SimpleShading = value; }
}
