using System.IO;

// Where pictures lie and how they are written.
public static partial class SnapshotUtility
{
    const string DefaultFolder = "Screenshot";

    /// <summary>A PNG or a JPEG with the app's tag behind it.</summary>
    public static string WriteTexture2DToPath(Texture2D texture, string path, bool hasTransparency, int jpgQuality)
    {
        byte[] bytes = hasTransparency ? texture.EncodePng() : texture.EncodeJpeg(jpgQuality);
        File.WriteAllBytes(path, bytes);
        PictureTag.Append(path, bytes);
        return path;
    }

    /// <summary>In the temporary folder; makes the folder.</summary>
    public static string GetFilePath(string folder, string name)
    {
        string full = Dirs.DataDir(folder);
        Directory.CreateDirectory(full);
        return Path.Combine(full, name);
    }

    /// <summary>Always a ".png", whatever is in it; empty for an empty folder or name.</summary>
    public static string GetImgSavePath(string folder, string name)
    {
        if (string.IsNullOrEmpty(folder) || string.IsNullOrEmpty(name))
            return "";
        string path = GetFilePath(folder, name);
        return path.Contains(".png") ? path : path + ".png";
    }

    /// <summary>The signed-in user's own; null without one.</summary>
    public static string GetCommonSaveFolder() => DataManager.GetMyUid() is { Length: > 0 } id ? $"{DefaultFolder}/{id}" : null;

    public static void DestroyScreenshotTexture2D(Texture2D texture)
    {
        if (texture != null)
            EngineObject.Destroy(texture);
    }
}
