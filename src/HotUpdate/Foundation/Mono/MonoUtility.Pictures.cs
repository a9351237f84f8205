/*
 * Loads pictures from files, captures cameras and merges textures. PhotoPaster is the longest
 * path: it loads a shared material once, lets Compose draw frame and photo into a borrowed render
 * target, reads that back and writes a PNG. With a margin it calls itself once more, using an
 * empty square as the frame. Textures made on the way are destroyed here, while the caller's photo
 * is destroyed only on request.
 */
using System;
using System.IO;
using System.Numerics;
using KivoroFramework.Utility;

// Between files, cameras and textures.
public static partial class MonoUtility
{
    const string mergeMatPath = "photo_frame_paster";

    static Material mergeMat;

    public static byte[] ReadPNG(string path) => File.ReadAllBytes(path);

    /// <summary>Null for a file that is no picture.</summary>
    public static Texture2D LoadTextureFromFile(string path) => WebImagePool.LoadLocalTexture(path, 0, 0);

    public static Sprite LoadPhotoFromFile(string path, out Texture2D _tt)
    {
        // The texture is handed out as well, so the caller can reach what the sprite draws from.
        // Both are null when loading fails.
        _tt = LoadTextureFromFile(path);
        return _tt == null ? null : new Sprite(_tt, new(0, 0, _tt.Width, _tt.Height), new(10, 10));
    }

    public static Sprite LoadPhotoFromFile(string path) => LoadPhotoFromFile(path, out _);

    /// <summary>What the camera sees, as large as the screen, without transparency.</summary>
    public static Texture2D CaptureCamera(Camera camera)
    {
        var picture = camera.Capture(Screen.Width, Screen.Height);
        var pixels = picture.Pixels;
        // Sets the top byte, the alpha, and leaves the colour: 0x40112233 becomes 0xFF112233.
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] |= 0xFF000000;
        picture.Apply();
        return picture;
    }

    public static Texture2D RenderTextureToTexture2D(RenderTexture texture) => texture.Read(mipmaps: true);

    /// <summary>The second laid over the first, both in the middle.</summary>
    public static Texture2D CombineTexture(Texture2D tex1, Texture2D tex2)
    {
        // Textures of 100x50 and 60x80 give 100x80, with the first at left 0, bottom 15 and the
        // second at left 20, bottom 0.
        int width = Math.Max(tex1.Width, tex2.Width), height = Math.Max(tex1.Height, tex2.Height);
        var result = new Texture2D(width, height);
        Lay(tex1, static (_, over) => over);
        Lay(tex2, static (under, over) =>
        {
            var (u, o) = (Color.Unpack(under), Color.Unpack(over));
            // Alpha is mixed like the colours: 1 under 0.5 gives 1 + (0.5 - 1) * 0.5 = 0.75.
            return new Color(Mix(u.R, o.R, o.A), Mix(u.G, o.G, o.A), Mix(u.B, o.B, o.A), Mix(u.A, o.A, o.A)).Pack();
        });
        result.Apply();
        return result;

        void Lay(Texture2D texture, Func<uint, uint, uint> blend)
        {
            uint[] source = texture.ReadPixels(), target = result.Pixels;
            int left = (width - texture.Width) / 2, bottom = (height - texture.Height) / 2;
            for (int y = 0; y < texture.Height; y++)
                for (int x = 0; x < texture.Width; x++)
                {
                    ref uint pixel = ref target[(bottom + y) * width + left + x];
                    pixel = blend(pixel, source[y * texture.Width + x]);
                }
        }

        static float Mix(float from, float to, float part) => from + (to - from) * part;
    }

    /// <summary>
    /// A photo inside a frame picture, saved as PNG: place is width, height, left and bottom in pixels of the frame.
    /// With a transparent margin it stands in the middle of a square a third larger. Gives the file's path.
    /// </summary>
    public static string PhotoPaster(Texture frameTex, Texture photoTex, Vector4 photoPos, bool isHaveTransparentFrame = true, bool isClearPhoto = false)
    {
        // A missing shader leaves the field null, so the next call tries again. This call then
        // returns null before touching the photo, even if it was to be destroyed.
        if (mergeMat == null && BuiltInAssets.Load<Shader>(mergeMatPath) is { } shader)
            mergeMat = new Material(shader);
        if (mergeMat == null || frameTex == null)
        {
            YLog.Error("photo_paster_merge is missing");
            return null;
        }
        var composed = Compose(frameTex, photoTex, photoPos);
        // Has to wait until Compose has drawn the photo.
        if (isClearPhoto)
            EngineObject.Destroy(photoTex);
        if (isHaveTransparentFrame)
        {
            // A 300x400 frame gives a side of 533, and the casts cut the offsets from 116.5 and
            // 66.5 to 116 and 66.
            int width = composed.Width, height = composed.Height, side = (int)(Math.Max(width, height) * 1.3333334f);
            var square = new Texture2D(side, side);
            // The first flag, false, stops a further round; the second, true, makes the inner call
            // destroy the composed picture.
            string path = PhotoPaster(square, composed, new(width, height, (int)((side - width) * 0.5f), (int)((side - height) * 0.5f)), false, true);
            EngineObject.Destroy(square);
            return path;
        }
        string file = Path.Combine(Dirs.DataDir("CombinTexture"), $"PhotoPaster{TimeUtility.GetTimeStamp()}.png");
        SafeFile.Write(file, composed.EncodePng());
        EngineObject.Destroy(composed);
        return file;
    }

    static Texture2D Compose(Texture frame, Texture photo, Vector4 place)
    {
        // The material is shared between calls, so all four values are set anew before drawing.
        // PhotoPaster has already checked that it exists.
        mergeMat.SetTexture("_PhotoTex", photo);
        mergeMat.SetFloat("_FrameWidth", frame.Width);
        mergeMat.SetFloat("_FrameHeight", frame.Height);
        mergeMat.SetVector("_PhotoPosition", place);
        var target = RenderTexture.Borrow(frame.Width, frame.Height);
        Drawing.Blit(frame, target, mergeMat);
        var composed = RenderTextureToTexture2D(target);
        // The target goes back only after its pixels have been read into the texture.
        target.Return();
        return composed;
    }
}
