using System;
using System.Linq;
using Xunit;

namespace HotUpdate.Tests.Boxes;

public class BoxTests : FeatureTest
{
    sealed class Picture : IDisposable
    {
        public bool IsGone { get; private set; }

        public void Dispose() => IsGone = true;
    }

    [Fact]
    public void What_was_not_used_for_longest_makes_room()
    {
        var cache = new LruCache<string, Picture>(2);
        var (a, b, c) = (new Picture(), new Picture(), new Picture());
        cache.Put("a", a);
        cache.Put("b", b);
        Assert.True(cache.TryGet("a", out var found) && found == a);
        cache.Put("c", c);
        Assert.Equal(["c", "a"], cache.Select(x => x.Key));
        Assert.Equal((false, true, false), (a.IsGone, b.IsGone, c.IsGone));
        Assert.False(cache.TryGet("b", out _));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void All_sounds_are_after_a_visit_what_they_were(bool before, bool switchedOn)
    {
        AudioManager.Instance.MusicMute = AudioManager.Instance.SfxMute = before;
        AudioManager.Instance.PlayMusic(new AudioClip(new float[48000], 1, 48000));
        var music = AudioManager.Instance.Get<AudioSource>();
        var visit = new BlindBoxMdu();
        var sounds = new BlindBoxSoundCtrl(visit) { IsPlayMusic = switchedOn };
        Assert.Equal(!switchedOn || !SoundPlay.isMusicOpen, AudioManager.Instance.MusicMute);
        Assert.False(music.IsPlaying);
        visit.Life.End();
        sounds.OnDispose();
        Assert.True(music.IsPlaying);
        Assert.Equal((before, before), (AudioManager.Instance.MusicMute, AudioManager.Instance.SfxMute));
    }

    [Theory]
    [InlineData(-1, 0, 0, 0)]
    [InlineData(0.15, 0.5, 0, 0)]
    [InlineData(0.4, 1, 0.5, 0)]
    [InlineData(0.75, 1, 1, 0.5)]
    [InlineData(2, 1, 1, 1)]
    public void A_strip_rolls_up_from_its_beginning(float torn, float first, float middle, float last)
    {
        var (a, b, c) = BlindBoxInteractorTeartape.GetABC(torn);
        Assert.Equal((first, middle, last), (MathF.Round(a, 4), MathF.Round(b, 4), MathF.Round(c, 4)));
    }
}
