/*
 * Makes small films from a silent tune and coloured pictures, and checks how Film opens, seeks and
 * cleans up after them. Picture and Tune write the ingredients into a temporary folder, Film.Make
 * joins them, and Open puts the result on a FileServer, since Film.Open takes an address. What
 * Film stores for itself goes into the folder "temporary", which has to be empty in the end.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Host.Shell;
using SkiaSharp;
using Xunit;

namespace Host.Tests.Shell;

/// <summary>Only where ffmpeg is installed.</summary>
sealed class FilmFactAttribute : FactAttribute
{
    public FilmFactAttribute()
    {
        // With Skip set, xunit reports the test as skipped, with this reason, instead of running
        // it.
        if (!Film.CanPlay) Skip = "ffmpeg isn't installed";
    }
}

public sealed class FilmTests : IDisposable
{
    static readonly SKSizeI place = new(80, 60);

    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly FileServer files;

    public FilmTests() => files = new(folder, folder, 0, new HostLog(folder));

    public void Dispose()
    {
        files.Dispose();
        Directory.Delete(folder, true);
    }

    string At(string name) => Path.Combine(folder, name);

    string Picture(SKColor colour)
    {
        using var surface = SKSurface.Create(new SKImageInfo(200, 200));
        surface.Canvas.Clear(colour);
        using var picture = surface.Snapshot();
        using var data = picture.Encode();
        File.WriteAllBytes(At(colour + ".png"), data.ToArray());
        return At(colour + ".png");
    }

    /// <summary>A second of silence.</summary>
    string Tune()
    {
        using var wave = new BinaryWriter(File.Create(At("tune.wav")));
        // One channel of 16-bit samples: 8000 of them make 16000 bytes a second. Each int in the
        // loop below is little-endian and may hold two 16-bit fields, so 1 | 1 << 16 is format 1
        // (PCM) with one channel.
        const int rate = 8000;
        wave.Write("RIFF"u8);
        wave.Write(36 + rate * 2);
        wave.Write("WAVEfmt "u8);
        foreach (var number in new[] { 16, 1 | 1 << 16, rate, rate * 2, 2 | 16 << 16 }) wave.Write(number);
        wave.Write("data"u8);
        wave.Write(rate * 2);
        wave.Write(new byte[rate * 2]);
        return At("tune.wav");
    }

    /// <summary>
    /// Saved as mp4 whatever the file is called, so that a refusal has to come from the contents.
    /// </summary>
    Task<Film> Open(string file) => Film.Open(files.Address + files.Save(File.ReadAllBytes(file), "mp4"), At("temporary"), place);

    [FilmFact]
    public async Task A_film_shows_what_belongs_to_its_time_and_leaves_nothing_behind()
    {
        await Film.Make(At("film.mp4"), Tune(), Picture(SKColors.Red), Picture(SKColors.Blue));
        var film = await Open(At("film.mp4"));
        Assert.InRange(film.Seconds, 6.5, 7.5);
        Assert.True(new FileInfo(film.Sound).Length > 30_000);
        SKColor Middle() => SKBitmap.FromImage(film.Picture).GetPixel(40, 30);
        Assert.True(Middle().Red > 200 && Middle().Blue < 80);
        // The picture for a time isn't there at once, so the test keeps seeking to the same second
        // until blue arrives.
        while (Middle().Blue < 200)
        {
            Assert.True(film.Seek(6));
            await Task.Delay(5);
        }
        Assert.True(Middle().Red < 80);
        while (film.Seek(60)) await Task.Delay(5);
        film.Rewind();
        while (film.Seek(.1f) && Middle().Red < 200) await Task.Delay(5);
        // The loop above also ends when Seek returns false, so the colour is checked once more.
        Assert.True(Middle().Red > 200);
        film.Dispose();
        Assert.Empty(Directory.GetFiles(At("temporary")));

        using var still = SKBitmap.Decode(await Film.Still(At("film.mp4")));
        Assert.Equal(640, still.Width);
    }

    [FilmFact]
    public async Task What_names_other_files_is_no_film()
    {
        await Film.Make(At("film.mp4"), Tune(), Picture(SKColors.Red));
        // Both lists name a good film by its path, which would play if it were followed; tune.wav
        // is sound without a picture.
        File.WriteAllText(At("list.mp4"), $"#EXTM3U\n#EXT-X-TARGETDURATION:4\n#EXTINF:4,\nfile://{At("film.mp4")}\n#EXT-X-ENDLIST\n");
        File.WriteAllText(At("concat.mp4"), $"ffconcat version 1.0\nfile '{At("film.mp4")}'\n");
        foreach (var name in new[] { "list.mp4", "concat.mp4", "tune.wav" })
        {
            Assert.Null(await Open(At(name)));
            Assert.Null(await Film.Still(At(name)));
        }
        Assert.Null(await Film.Open(files.Address + "files/none.mp4", At("temporary"), place));
        // GetFiles throws if the folder is missing, so it has to exist even after refusals.
        Assert.Empty(Directory.GetFiles(At("temporary")));
    }
}
