/*
 * Plays short clips through SoundPlay and looks at the audio sources while frames go by.
 * SoundPlay.Init has to run before anything can be heard. Music fades, so the checks wait some
 * frames after a change. A Lifetime that has called TakeMusic holds the music from before it, and
 * End gives that back if it is still wanted.
 */
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class SoundTests : RunningTest
{
    /// <summary>
    /// One channel at 8000 samples a second, so 0.1 seconds are 800 samples.
    /// </summary>
    static AudioClip Tone(float seconds) => new(new float[(int)(seconds * 8000)], 1, 8000);

    [Fact]
    public void The_switches_are_kept_and_only_mute()
    {
        // Before Init there is no source to be had, only null.
        Assert.Null(SoundPlay.PlaySFX(Tone(1)));
        SharePreference.SaveInt("MusicOpen", 2);
        SoundPlay.Init();
        // The stored 2 is turned into 0, while the switch that was not set here reads 1.
        Assert.Equal((0, 1), (SharePreference.GetInt("MusicOpen"), SharePreference.GetInt("SoundOpen")));
        Assert.True(AudioManager.Instance.MusicMute);

        var ends = new List<string>();
        SoundPlay.PlayMusic(Tone(0.2f), false, () => ends.Add("music"));
        // The 0.2 delays the effect, so it ends after about 0.3 seconds, later than the music with
        // its 0.2. Muted music still reports its end.
        var effect = SoundPlay.PlaySFX(Tone(0.1f), false, 0.2f, 1, () => ends.Add("effect"));
        var stopped = SoundPlay.PlaySFX(Tone(0.1f), true);
        Assert.Equal(1, effect.Pitch);
        SoundPlay.StopSFX(stopped);
        Frame(5);
        Assert.Empty(ends);
        Frame(7);
        Assert.Equal(["music", "effect"], ends);
        // Sources that are done get used again.
        Assert.Contains(SoundPlay.PlaySFX(Tone(0.1f)), new[] { effect, stopped });
    }

    [Fact]
    public void Music_fades_out()
    {
        SoundPlay.Init();
        SoundPlay.PlayMusic(Tone(1));
        var music = AudioManager.Instance.Get<AudioSource>();
        Frame(40);
        Assert.True(music.IsPlaying);
        SoundPlay.StopMusic();
        Frame(9);
        Assert.InRange(music.Volume, 0.3f, 0.7f);
        Frame(12);
        Assert.False(music.IsPlaying);
    }

    [Fact]
    public void Whoever_leaves_stops_only_their_own_music()
    {
        SoundPlay.Init();
        var (room, shop) = (Tone(9), Tone(9));
        SoundPlay.PlayMusic(room);
        var before = AudioManager.Instance.Get<AudioSource>();
        var page = new Lifetime();
        page.TakeMusic();
        SoundPlay.PlayMusic(shop);
        // The room's music is only waiting under the page. Stopping it leaves the shop's alone,
        // but then nothing comes back when the page ends.
        AudioManager.Instance.StopMusic(room);
        Frame(25);
        Assert.True(AudioManager.Instance.IsOn(shop) && !Audio.IsSilent);
        page.End();
        Frame(25);
        Assert.True(!before.IsPlaying && Audio.IsSilent);
    }

    [Fact]
    public void One_tune_goes_before_the_next_comes()
    {
        SoundPlay.Init();
        var (first, second) = (Tone(9), Tone(9));
        SoundPlay.PlayMusic(first);
        var music = AudioManager.Instance.Get<AudioSource>();
        Assert.Equal(1, music.Volume);
        Frame(9);
        SoundPlay.PlayMusic(second);
        // The source is silent at the change, and the second tune rises from 0 to 1.
        Assert.Equal(0, music.Volume);
        Frame(25);
        Assert.Equal((second, 1), (music.Clip, music.Volume));
        // Asked for again it goes on, and is as loud as before.
        float at = music.Time;
        SoundPlay.StopMusic();
        Frame(5);
        SoundPlay.PlayMusic(second);
        Frame(25);
        Assert.True(music.Time > at && music.Volume == 1);
    }

    [Fact]
    public void What_played_before_a_page_goes_on_after_it()
    {
        SoundPlay.Init();
        SoundPlay.PlayMusic(Tone(2), false);
        var before = AudioManager.Instance.Get<AudioSource>();
        Frame(15);
        Lifetime first = new(), second = new();
        first.TakeMusic();
        // Paused music keeps nobody from resting.
        Assert.True(Audio.IsSilent);
        SoundPlay.PlayMusic(Tone(2));
        second.TakeMusic();
        SoundPlay.PlayMusic(Tone(2));
        float at = before.Time;
        Frame(15);
        // The second page still lies on top, so the end of the first must not wake the oldest
        // music. That happens when the second ends, from the very position where it paused.
        first.End();
        Assert.True(!before.IsPlaying && before.Time == at);
        SoundPlay.StopMusicImmediately();
        second.End();
        Assert.True(before.IsPlaying && before.Time == at);
        Frame(3);
        Assert.True(before.Time > at);
    }
}
