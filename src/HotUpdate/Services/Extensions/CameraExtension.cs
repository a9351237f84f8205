/*
 * Renders a camera once into a borrowed target and returns the pixels as a new texture. The public
 * methods differ in the target's size, the use of a material and whether the result is made
 * opaque; all of them end in Take. Take passes the picture through the material if there is one,
 * reads it back and lets Cut copy out the rectangle when the whole picture won't do.
 */
using System;

/// <summary>Pictures of what a camera sees, of its screen's or the rectangle's size.</summary>
public static class CameraExtension
{
    const int Samples = 4;

    /// <summary>Seen through the material.</summary>
    public static Texture2D Capture(this Camera camera, Rect rect, Material material) => material == null
        ? throw new ArgumentNullException(nameof(material))
        : Take(camera, rect, (int)rect.Width, (int)rect.Height, material);

    public static Texture2D CaptureCamera(this Camera camera, Rect rect, Material material = null) => Take(camera, rect, Screen.Width, Screen.Height, material);

    public static Texture2D CaptureCamera2(this Camera camera, Rect rect, Material material = null) => Take(camera, rect, (int)rect.Width, (int)rect.Height, null);

    /// <summary>Without transparency, as the next but one.</summary>
    public static Texture2D CaptureCamera3(this Camera camera, Rect rect, Material material = null) =>
        Take(camera, rect, Screen.Width, Screen.Height, material, opaque: true);

    public static Texture2D CaptureCamera4(this Camera camera, Rect rect, Material material = null) =>
        Take(camera, rect, (int)rect.Width, (int)rect.Height, material);

    public static Texture2D CaptureAvatarCamera(this Camera camera, Rect rect, Material material = null) =>
        Take(camera, rect, (int)rect.Width, (int)rect.Height, material, opaque: true);

    static Texture2D Take(Camera camera, Rect rect, int width, int height, Material material, bool opaque = false)
    {
        var kept = camera.Target;
        var target = RenderTexture.Borrow(width, height, samples: Samples);
        RenderTexture through = null;
        try
        {
            camera.Target = target;
            camera.Render();
            if (material != null)
                Drawing.Blit(target, through = RenderTexture.Borrow(width, height), material);
            var whole = (through ?? target).Read();
            // The copy is spared only if the rectangle is the entire target and alpha may stay as
            // it is.
            if (rect.X == 0 && rect.Y == 0 && (int)rect.Width == width && (int)rect.Height == height && !opaque)
                return whole;
            var part = Cut(whole, (int)rect.X, (int)rect.Y, (int)rect.Width, (int)rect.Height, opaque);
            // The part has its own pixels, so the full picture would otherwise be left over.
            EngineObject.DestroyNow(whole);
            return part;
        }
        finally
        {
            // Runs even if rendering throws. The camera gets its former target back before the
            // borrowed one is returned, so it doesn't keep pointing at it.
            camera.Target = kept;
            target.Return();
            through?.Return();
        }
    }

    internal static Texture2D Cut(Texture2D whole, int left, int bottom, int width, int height, bool opaque)
    {
        var part = new Texture2D(width, height);
        // The bounds skip what lies outside the picture: with a width of 100, left 80 and a part
        // 50 wide, only x 0 to 19 is copied, and with left -10 copying begins at x 10. Opaque sets
        // the top byte of each copied pixel, the alpha.
        for (int y = Math.Max(0, -bottom); y < Math.Min(height, whole.Height - bottom); y++)
            for (int x = Math.Max(0, -left); x < Math.Min(width, whole.Width - left); x++)
                part.Pixels[y * width + x] = whole.Pixels[(y + bottom) * whole.Width + x + left] | (opaque ? 0xFF000000 : 0);
        part.Apply();
        return part;
    }
}
