using System;

/// <summary>The same waves as in Sea.shader and Wake.shader.</summary>
public static class SeaWaves
{
    public static float HeightAt(float x, float z)
    {
        float t = (float)(Time.Now % 3600);
        return 0.06f * MathF.Sin(0.496f * x + 0.372f * z + t * 0.85f)
            + 0.034f * MathF.Sin(-0.52f * x + 1.02f * z + t * 1.25f)
            + 0.014f * MathF.Sin(1.94f * x - 0.48f * z + t * 1.7f);
    }
}
