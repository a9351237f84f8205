namespace Engine;

/// <summary>The picture that the program shows, in pixels.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 540;
    public static int Height { get; private set; } = 1170;

    /// <summary>Pixels a point of the phone's own measure.</summary>
    public static float Density { get; set; } = 2;

    /// <summary>A minimised window keeps its last size.</summary>
    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0)
            return;
        Width = width;
        Height = height;
    }
}
