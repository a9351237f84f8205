/*
 * Passes the public fields to the rainbow material once a frame. A tab gets no more than the
 * progress; a voice also gets alpha, tint, tiling if wanted and a smoothing range that swings with
 * the volume. Start keeps the smoothing range as it was set, and each frame's range is worked out
 * from that copy, so the shifts don't add up.
 */
using System;
using System.Numerics;

/// <summary>The rainbow of a tab, or of a voice that swells with its volume.</summary>
public class TabRainbowAnimProgress : Behaviour
{
    public Vector4 smoothParams;
    public Vector2 tiling = Vector2.One;
    public Color color = Color.White;
    public float progress, alpha = 1, speed = 1;

    /// <summary>A voice's: everything beyond the progress counts.</summary>
    public bool notTab;
    public bool needTiling, needControlRainbow;

    /// <summary>Hides the rainbow.</summary>
    public bool disableRainbow;

    /// <summary>How loud it is.</summary>
    public float volumeOffset;

    Material rainbowMat;
    Vector4 originalSmoothParams;
    float lastFrameVolumeOffset;

    void Start()
    {
        rainbowMat = Get<Renderer>().Material;
        originalSmoothParams = smoothParams;
    }

    void Update()
    {
        rainbowMat.SetFloat("_Progress", progress);
        if (!notTab)
            return;
        if (needTiling)
            rainbowMat.SetVector("_Tiling", new(tiling, 0, 0));
        rainbowMat.SetFloat("_Alpha", alpha);
        rainbowMat.SetColor("_Tint", color);
        if (!needControlRainbow)
            return;
        if (volumeOffset > 0)
        {
            // The time runs round from 0 to twice the volume and is folded into a rise and a fall.
            // At volume 1 the result swings between 0.5 and 1, which shifts the range by 0.1 to
            // 0.2 below. At volume 0 this is skipped, as the remainder would have no divisor, and
            // the last value stays.
            double round = 2 * volumeOffset, place = Time.Now * speed % round;
            lastFrameVolumeOffset = (volumeOffset - MathF.Abs((float)place - volumeOffset)) * 0.5f + 0.5f;
        }
        var o = originalSmoothParams;
        smoothParams = disableRainbow ? new Vector4(o.Z, o.W, o.Z, o.W) + new Vector4(0.1f) : o + new Vector4(lastFrameVolumeOffset / 5);
        rainbowMat.SetVector("_SmoothParams", smoothParams);
    }
}
