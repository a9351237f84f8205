/*
 * Tests the songs, the scoring of singing and the made-up singers by calculated sound, without a
 * microphone. Sine and Speech build sound as long as a song, and Heard passes it through a pitch
 * finder and a judge as live singing would go, in pieces of a thirtieth of a second. Other tests
 * measure the backing music, the finished recordings and the time it takes to find a note. Many
 * limits are ranges, and the measured values are written to the output to help when one is missed.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Content.Sounds;
using Host.Bridge;
using Host.Server.Voices;
using Host.Services.Karaoke;
using Host.Songs;
using Xunit;
using Xunit.Abstractions;

namespace Host.Tests.Inside;

/// <summary>The songs themselves, those who sing them, and how it is heard.</summary>
public sealed class SongTests(ITestOutputHelper output)
{
    /// <summary>
    /// The number of samples in a thirtieth of a second, the piece size for the pitch finder.
    /// </summary>
    const int Frame = IMicrophone.Rate / 30;

    /// <summary>
    /// Whistles the melody with each pitch multiplied by the factor: 1 is exact, 0.5 an octave
    /// lower. A note sounds for nine tenths of its length, so repeated notes are parted by silence.
    /// </summary>
    static float[] Sine(Song song, double factor)
    {
        var all = new float[(int)(song.Seconds * IMicrophone.Rate)];
        foreach (var note in song.Melody)
            for (var i = 0; i < (int)(note.Length * 0.9 * IMicrophone.Rate); i++)
                all[(int)(note.At * IMicrophone.Rate) + i] = (float)(0.3 * Math.Sin(2 * Math.PI * note.Hertz * factor * i / IMicrophone.Rate));
        return all;
    }

    static float[] Speech(Song song, int timbre)
    {
        var said = Waves.Read(Babble.Say("Well, I went to the market today and it was raining, so we took the bus home and had some tea. ", Timbre.Of(timbre)));
        // Starts the sentence over whenever it ends, until the song is filled.
        return [.. Enumerable.Range(0, (int)(song.Seconds * IMicrophone.Rate)).Select(i => said[i % said.Length])];
    }

    static int Heard(Song song, float[] sound)
    {
        // Both are new for each song, so no earlier sound affects the score.
        var (finder, judge) = (new PitchFinder(), new SongJudge(song.Melody));
        // The judge is told a time 0.03 s before the end of the piece, so the first one counts at
        // about 0.003 s. A rest shorter than a piece is left out.
        for (var at = 0; at + Frame <= sound.Length; at += Frame) judge.Hear((at + Frame) / (double)IMicrophone.Rate - 0.03, 1 / 30.0, finder.Hear(sound.AsSpan(at, Frame)).Hertz);
        return judge.Score();
    }

    /// <summary>
    /// Well sung, whistled or an octave lower must reach at least 86, while speech and noise must
    /// stay under 20. The middle rows show that the score falls as the pitch drifts.
    /// </summary>
    [Theory]
    [InlineData("sung well", 90, 100)]
    [InlineData("sung well in a deep voice", 90, 100)]
    [InlineData("whistled", 90, 100)]
    [InlineData("an octave lower", 86, 100)]
    [InlineData("a quarter tone off", 30, 85)]
    [InlineData("half a tone off", 0, 30)]
    [InlineData("speech", 0, 19)]
    [InlineData("deep speech", 0, 19)]
    [InlineData("noise", 0, 19)]
    [InlineData("silence", 0, 0)]
    public void The_right_melody_counts_in_any_octave_and_nothing_else_does(string what, int least, int most)
    {
        // The fixed seed makes the same noise in every run.
        var random = new Random(1);
        foreach (var song in SongBook.All)
        {
            // An octave has twelve half tones, so half a tone is a factor of 2^(1/12), about
            // 1.059, and a quarter tone about 1.029. The 12.0 matters: 1 / 12 in whole numbers is
            // 0, which would leave the melody in tune.
            var sound = what switch
            {
                "sung well" => new Singer(1, 1, 3).Sing(song),
                "sung well in a deep voice" => new Singer(2, 1, 3).Sing(song),
                "whistled" => Sine(song, 1),
                "an octave lower" => Sine(song, 0.5),
                "a quarter tone off" => Sine(song, Math.Pow(2, 0.5 / 12)),
                "half a tone off" => Sine(song, Math.Pow(2, 1 / 12.0)),
                "speech" => Speech(song, 1),
                "deep speech" => Speech(song, 2),
                "noise" => [.. Enumerable.Range(0, (int)(song.Seconds * IMicrophone.Rate)).Select(_ => (float)(random.NextDouble() - 0.5))],
                _ => new float[(int)(song.Seconds * IMicrophone.Rate)],
            };
            var score = Heard(song, sound);
            output.WriteLine($"{song.Id}: {score}");
            Assert.True(score >= least && score <= most, $"{song.Id} {what}: {score}");
        }
    }

    [Fact]
    public void Eight_songs_of_all_tempos_have_choruses_and_sound_clean()
    {
        Assert.True(SongBook.All.Count >= 8);
        Assert.Contains(SongBook.All, song => song.Tempo < 80);
        Assert.Contains(SongBook.All, song => song.Tempo is >= 80 and <= 120);
        Assert.Contains(SongBook.All, song => song.Tempo > 120);
        foreach (var song in SongBook.All)
        {
            // The time is only written out; no limit is set on it.
            var watch = Stopwatch.StartNew();
            var (left, right) = song.Band.Play();
            output.WriteLine($"{song.Id}: {song.Seconds:0.0} s, loudest {left.Concat(right).Max(Math.Abs):0.00}, made in {watch.ElapsedMilliseconds} ms; choruses {string.Join(", ", song.Choruses.Select(one => $"{one.At:0.0} + {one.Length:0.0}"))}");
            Assert.InRange(song.Seconds, 35, 100);
            // Loud enough to be heard, yet below 1, where samples would be cut off.
            Assert.InRange(left.Concat(right).Max(Math.Abs), 0.3, 0.99);
            Assert.NotEmpty(song.Choruses);
            Assert.All(song.Choruses, chorus => Assert.InRange(chorus.Length, 8, 40));
            // Nobody has to sing before having heard something.
            Assert.True(song.Lines[0].At > 3);
        }
    }

    [Theory]
    [InlineData("jasmine", true)]
    [InlineData("jingle-bells", false)]
    public void Songs_are_a_little_softer_than_people_who_speak(string id, bool isSung)
    {
        // A name of its own keeps runs at the same time from sharing a file, and it is deleted
        // even when a check fails.
        var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.wav");
        try
        {
            Playback.Make(SongBook.Of(id), isSung ? new Singer(1, 1, 3) : null, file);
            var wave = File.ReadAllBytes(file);
            // The two sides alternate in samples of two bytes, so one step is four bytes: the left
            // side starts at byte 44, the right at 46.
            float[] Side(int side) => [.. Enumerable.Range(0, (wave.Length - 44) / 4).Select(i => BitConverter.ToInt16(wave, 44 + i * 4 + side * 2) / 32768f)];
            // About -20 with or without a singer, 2 below the -18 that the babbled voices are held
            // to.
            Assert.InRange(Loudness.Of(Side(0), Side(1)), -20.2, -19.8);
        }
        finally { File.Delete(file); }
    }

    [Fact]
    public void Some_sing_well_and_some_bravely()
    {
        foreach (var skill in new[] { 1, 0.75, 0.5, 0.25, 0 })
        {
            // Five singers per song, each with another seed, so that one lucky voice doesn't
            // decide. Judge scores them without any sound being made.
            var scores = SongBook.All.SelectMany(song => Enumerable.Range(0, 5).Select(seed => new Singer(seed + 1, skill, seed).Judge(song).Score())).ToList();
            output.WriteLine($"{skill}: {scores.Min()} to {scores.Max()}, {scores.Average():0}");
            // Only the two ends are checked: the best must do well every time, the worst just on
            // average. The skills between are only written out.
            if (skill == 1) Assert.True(scores.Min() > 85);
            if (skill == 0) Assert.InRange(scores.Average(), 15, 60);
        }
    }

    [Fact]
    public void Finding_a_note_is_quick()
    {
        // Ten seconds from the tenth second on, where the melody is under way.
        var (finder, sound) = (new PitchFinder(), Sine(SongBook.All[0], 1).AsSpan(IMicrophone.Rate * 10, IMicrophone.Rate * 10).ToArray());
        // Runs unmeasured first, so that compiling the code on first use doesn't count as its
        // speed.
        for (var i = 0; i < 100; i++) finder.Hear(sound.AsSpan(i * Frame, Frame));
        var times = Enumerable.Range(0, 200).Select(i =>
        {
            var began = Stopwatch.GetTimestamp();
            finder.Hear(sound.AsSpan(i * Frame, Frame));
            return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }).Order().ToList();
        output.WriteLine($"{times[100]:0.000} ms");
        // The middle one of 200 sorted times, so a few pauses of the computer don't make the test
        // fail.
        Assert.True(times[100] < 2);
    }
}
