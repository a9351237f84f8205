/*
 * Switches between two renderers by the voice's level: one for silence, the other for speech,
 * whose material and scale are animated here. When a voice sets in, the smoothing is first raised
 * frame by frame, and the scale follows the voice after that.
 */
using System;
using System.Numerics;

/// <summary>Waves that grow with a voice; a quiet look while nobody speaks.</summary>
public class WaveRainbowVoiceAnim : Behaviour
{
    public Renderer meshrenderer, meshrenderer1;

    /// <summary>0 to 1.</summary>
    public float voiceValue;

    /// <summary>Size at silence and at full voice.</summary>
    public Vector2 bounds = Vector2.One;
    public Vector4 smoothParams, originalSmoothParams;
    public float speed = 0.05f, speed1 = 0.5f;

    float timer, timer1;

    void Update()
    {
        if (voiceValue <= 0)
        {
            // The speaking renderer's state tells whether silence has already been handled, so the
            // switch is made once.
            if (!meshrenderer.Enabled)
                return;
            meshrenderer.Enabled = false;
            meshrenderer1.Enabled = true;
            timer = 0;
            return;
        }
        timer += speed * Time.Delta;
        timer1 += speed1 * Time.Delta;
        var mat = meshrenderer.Material;
        mat.SetFloat("_Progress", 0.5f - timer);
        meshrenderer.Enabled = true;
        // During this lead-in the method returns early, so the quiet renderer isn't switched off
        // yet and the scale stays as it is.
        if (smoothParams.X < 0.5f)
        {
            smoothParams += new Vector4(timer1);
            mat.SetVector("_SmoothParams", smoothParams);
            return;
        }
        mat.SetVector("_SmoothParams", originalSmoothParams);
        meshrenderer1.Enabled = false;
        // Bounds of 1 and 2 with a voice of 0.5 give a scale of 1.5 on each axis; a voice above 1
        // counts as 1.
        Transform.LocalScale = new(float.Lerp(bounds.X, bounds.Y, Math.Clamp(voiceValue, 0, 1)));
    }
}
