using System;
using System.IO;
using System.Linq;
using Content.Sounds;
using Host.Server.Voices;
using Host.Songs;

namespace Host.Services.Karaoke;

/// <summary>A song as it sounds: the band, and whoever sings with a voice of this program.</summary>
/// <param name="File">Null when it couldn't be written: then nothing is heard, but the song goes on.</param>
sealed record Playback(string File, float[][] Spectrum)
{
    public const int ASecond = 30;

    const float Voice = 0.73f;

    /// <summary>A little below whoever speaks meanwhile, in LUFS.</summary>
    const double Heard = -20;

    /// <summary>Takes a second or two, beside the main thread.</summary>
    public static Playback Make(Song song, Singer singer, string file)
    {
        var (left, right) = song.Band.Play();
        var spectrum = Songs.Spectrum.Of(left, right, ASecond);
        var voice = singer?.Sing(song) ?? [];
        for (var i = 0; i < Math.Min(left.Length, voice.Length); i++)
            (left[i], right[i]) = (left[i] + voice[i] * Voice, right[i] + voice[i] * Voice);
        var gain = Babble.Gain(Heard, left, right);
        for (var i = 0; i < left.Length; i++) (left[i], right[i]) = (left[i] * gain, right[i] * gain);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            System.IO.File.WriteAllBytes(file, Waves.Write(left, right));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { file = null; }
        return new(file, spectrum);
    }
}
