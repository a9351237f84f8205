using System;

/// <summary>From the bytes of a picture file to a texture.</summary>
static class PictureDecoder
{
    /// <summary>From any thread. Throws when the file is damaged.</summary>
    public static (uint[] Pixels, int Width, int Height) Read(byte[] file) =>
        AstcFile.IsAstc(file) ? AstcFile.Decode(file) : TextureFile.DecodePixels(file);

    public static Texture2D Make((uint[] Pixels, int Width, int Height) picture, string name = "")
    {
        var texture = TextureFile.Make(picture.Pixels, picture.Width, picture.Height);
        texture.Name = name;
        texture.Apply(dropCopy: true);
        return texture;
    }
}
