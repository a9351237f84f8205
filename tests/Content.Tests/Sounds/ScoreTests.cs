/*
 * Checks the small text language for sounds and what it plays. Score.Add takes one line and
 * returns null or a message about the mistake, and Play renders the added lines to left and right
 * samples. Waves is tested for reading recordings made at another sample rate.
 */
using System;
using System.Linq;
using Content.Sounds;
using Xunit;

namespace Content.Tests.Sounds;

public class ScoreTests
{
    [Fact]
    public void ALoopRingsOnIntoItsBeginning()
    {
        var score = new Score("a.wav") { Loop = 4, Room = 0 };
        Assert.Null(score.Add("bell at=3: C5"));
        var (left, right) = score.Play();
        // A loop of 4 lasts two seconds, so the bell at 3 starts at 1.5 and rings past the end.
        // What is left over must be heard in the first 1000 samples.
        Assert.Equal(2 * Instruments.Rate, left.Length);
        Assert.True(left[..1000].Max(Math.Abs) > 0.01f);
        Assert.Equal(score.Loudness, Loudness.Of(left, right), 1);
    }

    [Fact]
    public void RecordingsOfEarlierVersionsKeepTheirLength()
    {
        byte[] wave = Waves.Write(new float[44100]);
        // Byte 24 of a WAV header holds the sample rate. The patched file says 44100 samples at
        // 44100 a second, so reading it must give one second at the engine's rate.
        BitConverter.TryWriteBytes(wave.AsSpan(24), 44100);
        Assert.Equal(Instruments.Rate, Waves.Read(wave).Length);
    }

    [Theory]
    [InlineData("bell: C5", null)]
    [InlineData("bell volume=.3 at=1: C5>F#5*2 Bb3+D4 - voice", "\"voice\" is no note")]
    [InlineData("bell at=0,2.5: C5", null)]
    [InlineData("bell at=0,4: C5", "after the loop's end")]
    [InlineData("bell at=0,x: C5", "\"at=0,x\" is no option")]
    [InlineData("voice: A3=q", "\"A3=q\" is no note")]
    [InlineData("bell: C5*0", "\"C5*0\" is no note")]
    [InlineData("horn: C5", "no instrument \"horn\"")]
    [InlineData("bell loud=1: C5", "\"loud=1\" is no option")]
    public void MistakesAreNamed(string line, string problem)
    {
        string found = new Score("a.wav") { Loop = 4 }.Add(line);
        if (problem == null)
            Assert.Null(found);
        else
            Assert.Contains(problem, found);
    }
}
