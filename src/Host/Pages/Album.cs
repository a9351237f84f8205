using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Shell;

namespace Host.Pages;

/// <summary>The folder of the phone's own pictures. A new phone has a few, as new phones do.</summary>
static class Album
{
    static readonly (string Name, int Hour, int Wide, int High)[] firstPictures = [("Morning", 9, 960, 960), ("Evening", 18, 1200, 900), ("Night", 22, 900, 1200)];

    /// <summary>A new phone has a video, too: it takes a moment longer.</summary>
    public static Task Making { get; private set; } = Task.CompletedTask;

    public static string Of(PhoneOptions options)
    {
        if (Directory.Exists(options.AlbumFolder)) return options.AlbumFolder;
        try
        {
            Directory.CreateDirectory(options.AlbumFolder);
            foreach (var (name, hour, wide, high) in firstPictures)
                File.WriteAllBytes(Path.Combine(options.AlbumFolder, name + ".png"), Scenery.Photo(hour, wide, high));
            Making = Task.Run(() => MakeFilm(options));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        return options.AlbumFolder;
    }

    /// <summary>Its pictures with a tune.</summary>
    static async Task MakeFilm(PhoneOptions options)
    {
        var tune = Path.Combine(options.ContentFolder, "server", "records", "film.wav");
        if (!Film.CanPlay || !File.Exists(tune)) return;
        try { await Film.Make(Path.Combine(options.AlbumFolder, "One day.mp4"), tune, [.. firstPictures.Select(picture => Path.Combine(options.AlbumFolder, picture.Name + ".png"))]); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception) { }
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
