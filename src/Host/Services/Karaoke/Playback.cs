using System;
using System.IO;
using System.Linq;
using Content.Sounds;
using Host.Songs;

namespace Host.Services.Karaoke;

/// <summary>A song as it sounds: the band, and whoever sings with a voice of this program.</summary>
/// <param name="File">Null when it couldn't be written: then nothing is heard, but the song goes on.</param>
sealed record Playback(string File, float[][] Spectrum)
{
    public const int ASecond = 30;

    const float Alone = 0.9f, Behind = 0.75f, Voice = 0.55f;

    /// <summary>Takes a second or two, beside the main thread.</summary>
    public static Playback Make(Song song, Singer singer, string file)
    {
        var (left, right) = song.Band.Play();
        var spectrum = Songs.Spectrum.Of(left, right, ASecond);
        var voice = singer?.Sing(song) ?? [];
        var band = singer == null ? Alone : Behind;
        for (var i = 0; i < left.Length; i++)
        {
            var sung = i < voice.Length ? voice[i] * Voice : 0;
            (left[i], right[i]) = (left[i] * band + sung, right[i] * band + sung);
        }
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            System.IO.File.WriteAllBytes(file, Waves.Write(left, right));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { file = null; }
        return new(file, spectrum);
    }
}
