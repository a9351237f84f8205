/*
 * Tests parts of the blind box module one by one: the cache, the sound control, the tear strip,
 * paying and web pictures. The two paying tests set up a fake host that answers the open-box path
 * and gives a 404 code for other paths, then send the request through PayCtrl and wait for its
 * callback. The remaining tests call the classes directly, without that host.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Boot.Tests;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivoro.Blindbox.Protobuf.GameResult;
using Xunit;

namespace HotUpdate.Tests.Boxes;

public class BoxTests : PageTest
{
    /// <summary>
    /// Only records that it was disposed, which lets the test see what the cache lets go of.
    /// </summary>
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
        // Reading "a" makes it the most recently used, so the third entry pushes out "b" though
        // "a" was put in earlier. The cache lists the newest first and disposes what it drops, but
        // not what it still holds.
        Assert.True(cache.TryGet("a", out var found) && found == a);
        cache.Put("c", c);
        Assert.Equal(["c", "a"], cache.Select(x => x.Key));
        Assert.Equal((false, true, false), (a.IsGone, b.IsGone, c.IsGone));
        Assert.False(cache.TryGet("b", out _));
    }

    /// <summary>
    /// During the visit the box's own switch decides about the music, together with the general
    /// music setting, and the music from before is stopped. After the visit that music plays again
    /// and both mutes are back at their earlier value, also when they were on.
    /// </summary>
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

    /// <summary>
    /// The three parts fill one after the other: at 0.4 the first is full and the middle half done,
    /// while the last has not begun. Values below 0 or above 1 stay at the ends. Rounding hides
    /// float noise.
    /// </summary>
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

    [Fact]
    public void A_box_that_came_empty_can_be_asked_for_again()
    {
        Allow("Assets/");
        Begin();
        int asked = 0;
        Host.On("NAServerReq/pbRequest", p =>
        {
            if ((string)p["path"] != BlindBoxNetCtrl.APIPlayerOpenBoxUrl)
                return new { code = 404, msg = "", tips = "", result = (object)null };
            asked++;
            // The code reports success but there is no data in it, which has to count as a failed
            // opening.
            return FakeHost.Success(new { pbResult = new Kivoro.Base.Protobuf.Result { Code = 1 }.ToByteString().ToBase64() });
        });
        var visit = new BlindBoxMdu();
        visit.Init();
        visit.Model.InitMock();
        var paid = new List<bool>();
        for (int i = 1; i < 3; i++)
        {
            visit.CtrlGroup.PayCtrl.RequestOpenBox(1, paid.Add);
            // Waits for each answer before asking again. Two requests must reach the host, so a
            // failed one may not leave the way blocked.
            Until(() => paid.Count == i);
        }
        Assert.Equal(2, asked);
        Assert.Equal([false, false], paid);
        visit.Dispose();
    }

    [Fact]
    public void Whoever_turns_the_row_while_a_box_opens_sees_the_one_they_paid_for()
    {
        Allow("Assets/");
        Begin();
        var visit = new BlindBoxMdu();
        Host.On("NAServerReq/pbRequest", p =>
        {
            if ((string)p["path"] != BlindBoxNetCtrl.APIPlayerOpenBoxUrl)
                return new { code = 404, msg = "", tips = "", result = (object)null };
            var boxes = new Kivoro.Blindbox.Protobuf.APIPlayerOpenBox.Response { OpenBoxResult = new() { OpenBoxRewards = { new OpenBoxReward { BoxSeries = 3, GoodsId = "none" } } } };
            return FakeHost.Success(new { pbResult = new Kivoro.Base.Protobuf.Result { Code = 1, Data = Any.Pack(boxes) }.ToByteString().ToBase64() });
        });
        visit.Init();
        visit.Model.InitMock();
        visit.Model.curSeriesId = 3;
        var seen = new List<(bool, ulong, int)>();
        // Reads the series inside the callback, because what counts is the state at the moment the
        // answer is handed on.
        visit.CtrlGroup.PayCtrl.RequestOpenBox(1, isPaid => seen.Add((isPaid, visit.Model.curSeriesId, BlindBoxState.SeriesId)));
        // Turns the row to series 4 while the request is under way. The answer holds a reward of
        // series 3, so the view must return to it; the state counts from zero and therefore says
        // 2.
        visit.Model.curSeriesId = 4;
        visit.CtrlGroup.MapCtrl.SwitchModel(3);
        Until(() => seen.Count > 0);
        Assert.Equal((true, 3ul, 2), seen[0]);
        visit.Dispose();
    }

    [Fact]
    public void A_picture_that_did_not_arrive_is_asked_for_again()
    {
        Expect("save web file failed:");
        MainThread.Adopt();
        using var server = new PictureServer { File = new Texture2D(2, 2).EncodePng(), Status = 404 };
        var resources = new BlindBoxResourceCtrl(new());
        Texture2D Shown()
        {
            // The same address is used both times. A failed load must give null without being
            // remembered, so that the second call asks the server again.
            var picture = resources.RequestWebImageAsync(server.Address + "a.png", "");
            Until(() => picture.IsDone, 3000);
            return picture.Result;
        }
        Assert.Null(Shown());
        server.Status = 200;
        Assert.NotNull(Shown());
        resources.OnDispose();
    }
}
