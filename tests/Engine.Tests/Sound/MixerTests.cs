/*
 * Checks the sound mixer by the samples it gives out, and the readers of packed and wave files by
 * what they return or refuse. Mix runs a single voice into a fresh buffer, in which left and right
 * samples alternate; the test of groups goes through the shared Audio instead and must tidy up
 * after itself. A voice keeps its position and volume between calls, so the order of calls
 * matters.
 */
using System;
using System.IO;
using System.Linq;
using Xunit;

namespace Engine.Tests;

public class MixerTests
{
    static float[] Mix(Voice voice, int frames)
    {
        var stereo = new float[frames * 2];
        voice.Mix(stereo, frames, 48000, 1);
        return stereo;
    }

    [Fact]
    public void Clips_of_another_rate_keep_their_height_and_end()
    {
        var ramp = new AudioClip([0, 0.25f, 0.5f, 0.75f], 1, 24000);
        var once = new Voice(ramp) { Delay = 2 / 48000.0 };
        // Two silent frames for the delay, then two frames for each sample of the clip, with the
        // values between them interpolated. The last sample has no successor and is held for its
        // second frame, and silence follows. The filter keeps the left side.
        Assert.Equal([0, 0, 0, 0.125f, 0.25f, 0.375f, 0.5f, 0.625f, 0.75f, 0.75f, 0, 0], Mix(once, 12).Where((_, i) => i % 2 == 0));
        Assert.True(once.IsOver);

        var loop = new Voice(ramp) { Loop = true, Pan = 1 };
        // One round is 8 frames, so the ninth is the first of the next round, and the call after
        // it begins at .125.
        var both = Mix(loop, 9);
        Assert.Equal(0, both.Where((_, i) => i % 2 == 0).Max());
        Assert.Equal(0.125f, Mix(loop, 1)[1]);
        Assert.False(loop.IsOver);
    }

    [Fact]
    public void A_change_of_volume_glides()
    {
        var voice = new Voice(new AudioClip([.. Enumerable.Repeat(1f, 1000)], 1, 48000));
        // The voice must have sounded at full volume once, so that there is something to glide
        // from.
        Mix(voice, 10);
        voice.Volume = 0;
        var samples = Mix(voice, 100);
        for (int i = 2; i < samples.Length; i++)
            Assert.InRange(samples[i - 2] - samples[i], 0, 0.011f);
        Assert.Equal(0, samples[^1], 5);
    }

    [Fact]
    public void Music_makes_way_for_voices_but_songs_dont()
    {
        // Constant clips of 0, .1 and .2, so the output tells who is heard and how loud. The voice
        // is silent and lasts 1 s; what changes is its effect on the others.
        var clips = Enumerable.Range(0, 3).Select(i => new AudioClip([.. Enumerable.Repeat(i * .1f, 48000 * (i == 0 ? 1 : 9))], 1, 48000)).ToArray();
        Voice voice = new(clips[0]) { Group = SoundGroup.Voices }, music = new(clips[1]) { Group = SoundGroup.Music }, song = new(clips[2]) { Group = SoundGroup.Songs };
        Audio.Play(music);
        Audio.Play(song);
        try
        {
            Assert.Equal(.3f, After(.5), 4);
            Audio.Play(voice);
            // The music is halved and the song isn't: .05 + .2.
            Assert.Equal(.25f, After(.3), 4);
            // Two seconds after its start the 1 s voice is over, and the music is back.
            Assert.Equal(.3f, After(1.7), 4);
            Audio.Switch(false, true);
            Assert.Equal(0, After(.5), 4);
        }
        finally
        {
            // The switches and the playing voices are static and would reach into other tests.
            Audio.Switch(true, true);
            Audio.Stop(music);
            Audio.Stop(song);
        }

        static float After(double seconds)
        {
            var stereo = new float[960];
            // 960 values are 480 frames, or 10 ms at 48000, hence 100 blocks a second.
            for (int i = 0; i < seconds * 100; i++)
                Audio.Mix(stereo);
            return stereo[^1];
        }
    }

    [Fact]
    public void Packed_music_sounds_as_before_and_in_any_order()
    {
        // Two full blocks and a partial one, so that the last block's real length matters.
        const int Length = PackedSound.Block * 2 + 777;
        float[][] sides = [[.. Enumerable.Range(0, Length).Select(i => .4f * MathF.Sin(i * .05f))], [.. Enumerable.Range(0, Length).Select(i => .2f * MathF.Sin(i * .31f) * MathF.Sin(i * .0007f))]];
        byte[] file = PackedSound.Pack(48000, sides);
        // At most a quarter of what two sides of 16-bit samples would take.
        Assert.InRange(file.Length, 1, Length * 2 * 2 / 4);
        // Starts 300 frames before the end of the first block, so the reading crosses block
        // borders and wraps from the end to the start.
        var voice = new Voice(SoundFile.Open(file)()) { Loop = true, Position = PackedSound.Block - 300 };
        var heard = Mix(voice, Length);
        double noise = 0;
        for (int i = 0; i < Length; i++)
            for (int side = 0; side < 2; side++)
                noise += Math.Pow(heard[i * 2 + side] - sides[side][(i + PackedSound.Block - 300) % Length], 2);
        // The root of the mean squared error over both sides.
        Assert.InRange(Math.Sqrt(noise / Length / 2), 0, .002);
        Assert.Equal(Length / 48000.0, SoundFile.Seconds(file), 6);
        foreach (int length in new[] { 4, 12, file.Length - 1 })
            Assert.Throws<InvalidDataException>(() => SoundFile.Open(file[..length]));
    }

    [Theory]
    [InlineData(8, 1, new byte[] { 128, 192 })]
    [InlineData(16, 1, new byte[] { 0, 0, 0, 64 })]
    [InlineData(24, 1, new byte[] { 0, 0, 0, 0, 0, 64 })]
    [InlineData(32, 3, new byte[] { 0, 0, 0, 0, 0, 0, 0, 63 })]
    public void Wave_files(int bits, int kind, byte[] data)
    {
        var file = new MemoryStream();
        var w = new BinaryWriter(file);
        w.Write("RIFF"u8);
        w.Write(0);
        w.Write("WAVELIST"u8);
        // A chunk of 3 bytes that the reader must skip. Chunks of odd length are padded to an even
        // one, so 4 bytes follow.
        w.Write(3);
        w.Write(0);
        w.Write("fmt "u8);
        w.Write(16);
        w.Write((short)kind);
        w.Write((short)1);
        w.Write(22050);
        w.Write(0);
        w.Write((short)0);
        w.Write((short)bits);
        w.Write("data"u8);
        w.Write(data.Length);
        w.Write(data);
        var (samples, channels, rate) = WaveFile.Read(file.ToArray());
        Assert.Equal(samples.Length / (double)channels / rate, SoundFile.Seconds(file.ToArray()), 6);
        Assert.Equal((1, 22050), (channels, rate));
        Assert.Equal([0, 0.5f], samples);
        // Cuts the file at each place after the "WAVE" mark and before the samples, where some
        // part of the headers is missing.
        for (int length = 12; length < file.Length - data.Length; length++)
            Assert.Throws<InvalidDataException>(() => SoundFile.Read(file.ToArray()[..length]));
        // The sound thread would read before the clip's beginning.
        file.Position = 32;
        w.Write(-22050);
        Assert.Throws<InvalidDataException>(() => WaveFile.Read(file.ToArray()));
    }
}
