using SkiaSharp;

namespace Host.Pages;

/// <summary>Where the town's places lie on its map, in points at natural size.</summary>
static class TownPlan
{
    /// <summary>How wide a quarter is.</summary>
    public const float Quarter = 1600;

    const double Longitude = 103.8320, Latitude = 1.2853, Degrees = 0.02;

    public static SKPoint At(double longitude, double latitude) =>
        new((float)((longitude - Longitude) / Degrees * Quarter), (float)((Latitude - latitude) / Degrees * Quarter));
}
