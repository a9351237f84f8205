/*
 * Checks the karaoke's calculations apart from its stage: random numbers, chorus sequences, the
 * body's state, the line for high notes and the sound bands. Expected random numbers come from a
 * second implementation in this class, the others from fixed values or from rules that a result
 * must keep. Where time matters, the tests run the loop in frames of a set length, so the outcome
 * does not hang on the computer's speed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using VoiceRooms;

namespace HotUpdate.Tests;

/// <summary>What must come out alike on every phone in the room.</summary>
public sealed class KaraokeRulesTests : FeatureTest
{
    /// <summary>The sequence as other programs have it, step by step.</summary>
    static IEnumerable<int> Samples(int seed)
    {
        // This is the subtractive generator that .NET uses for a seeded System.Random. Math.Abs
        // would overflow for int.MinValue, so the largest number stands in for it.
        const int largest = int.MaxValue;
        var s = new int[56];
        int mj = 161803398 - (seed == int.MinValue ? largest : Math.Abs(seed)), mk = 1;
        s[55] = mj;
        for (int i = 1; i < 55; i++)
        {
            // As 21 and 55 have no common factor, the steps 21, 42, 8 and so on reach each place
            // from 1 to 54 once.
            int at = 21 * i % 55;
            s[at] = mk;
            mk = mj - mk;
            if (mk < 0)
                mk += largest;
            mj = s[at];
        }
        for (int round = 0; round < 4; round++)
            for (int i = 1; i < 56; i++)
            {
                // The difference may leave the range of int; it has to wrap around, as in the
                // known sequence, and not throw.
                s[i] = unchecked(s[i] - s[1 + (i + 30) % 55]);
                if (s[i] < 0)
                    s[i] += largest;
            }
        // Both places run from 1 to 55 and round again, 21 apart: the first sample takes s[1] -
        // s[22].
        for (int next = 0, other = 21; ;)
        {
            next = next == 55 ? 1 : next + 1;
            other = other == 55 ? 1 : other + 1;
            int sample = s[next] - s[other];
            // One less than the largest keeps the sample divided by int.MaxValue below 1, so
            // NextInt(1000) stays below 1000.
            if (sample == largest)
                sample--;
            if (sample < 0)
                sample += largest;
            yield return s[next] = sample;
        }
    }

    [Theory, InlineData(1), InlineData(20300606), InlineData(-77), InlineData(int.MinValue)]
    public void A_seed_gives_the_same_numbers_everywhere(int seed)
    {
        var random = new SeededRandomUtil(seed);
        foreach (int sample in Samples(seed).Take(200))
            Assert.Equal((int)(sample * (1.0 / int.MaxValue) * 1000), random.NextInt(1000));
    }

    [Theory, InlineData(20, 5), InlineData(31.4f, 6), InlineData(2, 7)]
    public void A_chorus_is_the_same_dance_for_one_seed(float seconds, int seed)
    {
        // Both names are read from the same property, so the first sequence is copied before the
        // second run can fill the list again.
        var (one, other) = (KTVCore.Instance.chorusController, KTVCore.Instance.chorusController);
        one.Init(0, seconds, seed);
        one.GenerateChorusAnimationSequence();
        var first = one.Moves.ToArray();
        other.Init(0, seconds, seed);
        other.GenerateChorusAnimationSequence();
        Assert.Equal(first, other.Moves);

        Assert.Equal((int)ChorusAnimType.end, first[^1].animationType);
        Assert.Equal(seconds, first[^1].endTime, 0.01f);
        // Without the closing move, neighbours must differ and follow each other with less than a
        // millisecond between them.
        var dance = first[..^1];
        Assert.All(dance.Take(2), static move => Assert.InRange(move.animationType, (int)ChorusAnimType.R1, (int)ChorusAnimType.R3));
        for (int i = 1; i < dance.Length; i++)
            Assert.True(dance[i].animationType != dance[i - 1].animationType && Math.Abs(dance[i].startTime - dance[i - 1].endTime) < 0.001f, $"move {i}");
        // A song part too short for any move may leave the dance empty.
        Assert.True(dance.Length == 0 || dance[^1].animationType >= (int)ChorusAnimType.R0);
    }

    [Fact]
    public void A_chorus_lasts_as_long_as_it_is_however_slow_the_pictures_come()
    {
        var chorus = KTVCore.Instance.chorusController;
        new SceneObject("frames").Add<Frames>();
        chorus.Init(0, 20, 3);
        chorus.Start();
        double begun = Time.Now;
        while (chorus.IsPlaying)
        {
            // 20 s need 299 frames of 0.067 s, which makes 20.03 s and lies within the limits
            // below.
            Loop.Frame(0.067);
            Assert.True(Time.Now - begun < 21);
        }
        Assert.InRange(Time.Now - begun, 19.9, 20.1);
    }

    sealed class Frames : Behaviour
    {
        void Update() => AppEntry.Update(Time.Delta);
    }

    /// <summary>
    /// Three notes of 150 are too few and four are enough, while two high ones suffice and 600
    /// itself counts as high. Each "|" stands for half a second in frames; after it six rests keep
    /// the state and the seventh ends it.
    /// </summary>
    [Theory]
    [InlineData("150 150 150", 0), InlineData("150 150 150 150", 2), InlineData("104 104 104 104", 2), InlineData("3 3 3", 1), InlineData("50 50 0 50", 1)]
    [InlineData("800 800", 3), InlineData("600 600", 3), InlineData("150 150 150 150 | 0 0 0 0 0 0", 2), InlineData("150 150 150 150 | 0 0 0 0 0 0 0", 0)]
    public void The_body_follows_after_a_few_notes_of_a_kind(string hertz, int state)
    {
        // The line is static, so it is set here and does not depend on a song that another test
        // has measured.
        BodyAnimatorContral.highLine = 600;
        foreach (string word in hertz.Split(' '))
            if (word == "|")
                for (int i = 0; i < 5; i++)
                    Loop.Frame(0.1);
            else
                BodyAnimatorContral.SetAnimator(KTVCore.Instance, int.Parse(word), []);
        Assert.Equal(state, BodyAnimatorContral.currentState);
    }

    [Theory, InlineData(60, 440), InlineData(74, 587.33f), InlineData(84, 698), InlineData(587.33f, 587.33f)]
    public void High_is_what_lies_above_most_of_a_song(float pitch, float line)
    {
        var core = KTVCore.Instance;
        // The note of 100 lasts no time and must carry no weight. 74 is expected as the MIDI note
        // of 587.33 Hz, while 587.33 is already a frequency; the outer cases are held at 440 and
        // 698.
        core.DataMgr.CurrentKivkaraPitchData = new() { PitchDatas = [new() { Duration = 0, Pitch = 100 }, .. Enumerable.Repeat(new PitchDataItem { Duration = 1, Pitch = pitch }, 3)] };
        core.KTVStateController.CalculatePitchThreshold();
        Assert.Equal(line, BodyAnimatorContral.highLine, 0.1f);
        // In order, the weights add up to 1, 2 and 4. 0.9 of 4 is 3.6, which lies 1.6 / 2 of the
        // way from 62 to 64: 63.6.
        Assert.Equal(63.6f, KTVStateController.WeightedPercentile([(64, 2), (60, 1), (62, 1)], 0.9f), 0.001f);
    }

    [Fact]
    public void Four_bands_follow_the_music_from_bass_to_treble()
    {
        var bands = new SceneObject("wave").Add<SetSoundWave>();
        var spectrum = new float[512];
        Array.Fill(spectrum, SetSoundWave.ConvertDbToLinear(-200));
        spectrum[1] = SetSoundWave.ConvertDbToLinear(6);
        for (int i = 0; i < 20; i++)
        {
            bands.SetSoundWaveData(spectrum, 44100, 20, 20000);
            Loop.Frame(0.05);
        }
        // The sound moves from a low place in the spectrum to a high one. Within one second, 20
        // frames of 0.05 s, the bass must have sunk and the treble risen.
        spectrum[1] = 0;
        spectrum[300] = 1;
        for (int i = 0; i < 20; i++)
        {
            bands.SetSoundWaveData(spectrum, 44100, 20, 20000);
            Loop.Frame(0.05);
        }
        Assert.True(bands.Bands[0] < 0.2f && bands.Bands[3] > 0.7f, string.Join(' ', bands.Bands.ToArray()));
    }
}
