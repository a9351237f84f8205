using System;
using System.IO;

namespace Host.Pages;

/// <summary>The folder of the phone's own pictures. A new phone has a few, as new phones do.</summary>
static class Album
{
    public static string Of(PhoneOptions options)
    {
        if (Directory.Exists(options.AlbumFolder)) return options.AlbumFolder;
        try
        {
            Directory.CreateDirectory(options.AlbumFolder);
            foreach (var (name, hour, wide, high) in new[] { ("Morning", 9, 960, 960), ("Evening", 18, 1200, 900), ("Night", 22, 900, 1200) })
                File.WriteAllBytes(Path.Combine(options.AlbumFolder, name + ".png"), Scenery.Photo(hour, wide, high));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        return options.AlbumFolder;
    }

    /// <summary>Answers whether there was room for the picture.</summary>
    public static bool Keep(PhoneOptions options, byte[] picture)
    {
        try
        {
            File.WriteAllBytes(Path.Combine(Of(options), $"{options.Clock.GetLocalNow():yyyy-MM-dd HH.mm.ss.fff}.png"), picture);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return false; }
    }
}
