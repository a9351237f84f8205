using System;
using System.Globalization;
using System.IO;

/// <summary>The line behind each picture file by which the app knows its own: settings in the resource "PictureTag".</summary>
public class PictureTag
{
    static PictureTag settings;

    /// <summary>Seven characters.</summary>
    public string Prefix = "KIVOPIC";

    /// <summary>32 characters.</summary>
    public string Key = "a photograph for friends to keep";

    static PictureTag Settings => settings ??= BuiltInAssets.Load<TextAsset>("PictureTag") is { } asset ? Json.Read<PictureTag>(asset.Text) : new();

    /// <param name="picture">The file so far.</param>
    public static void Append(string path, byte[] picture)
    {
        string plain = $"{FileUtility.GetMD5Hash(picture)}_{Time.Local.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture)}";
        File.AppendAllText(path, $"{Settings.Prefix}:{FileUtility.Encrypt(plain, Settings.Key)}");
    }
}
