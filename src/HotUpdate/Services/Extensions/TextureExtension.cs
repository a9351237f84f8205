/// <summary>
/// Copies the texture into a borrowed target and reads that back; the target is returned even if
/// this fails.
/// </summary>
public static class TextureExtension
{
    /// <summary>A copy whose pixels can be read.</summary>
    public static Texture2D ToTexture2D(this Texture texture)
    {
        var target = RenderTexture.Borrow(texture.Width, texture.Height);
        try
        {
            Drawing.Copy(texture, target);
            return target.Read();
        }
        finally
        {
            target.Return();
        }
    }
}
