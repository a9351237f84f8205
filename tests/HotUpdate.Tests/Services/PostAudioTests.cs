/*
 * Tests the voice manager, from fetching and caching clips to playing, stopping and muting them by
 * session, and the request for audio focus. The constructor prepares host, frame loop and user
 * before Init, and Fetch then polls GetAudioClip until a clip or an error is there. A clip can
 * come from memory, from its file in ShowOffAudio or from the server, and server.Asked shows
 * whether it was downloaded. Playing and muting are checked through the messages sent to the
 * host's AudioService.
 */
using System;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;

namespace HotUpdate.Tests;

public class PostAudioTests : ServiceTest
{
    /// <summary>
    /// The same server as for pictures, here handing out 20 silent frames, about 520 milliseconds
    /// of sound.
    /// </summary>
    readonly PictureServer server = new() { File = Silence(20) };

    static ShowOffAudioManager Voices => ShowOffAudioManager.Instance;

    /// <summary>
    /// The order counts: the host's answer for durations, the loop that calls OnUpdate and the user
    /// are in place before Init, and two frames pass before a test begins.
    /// </summary>
    public PostAudioTests()
    {
        MainThread.Adopt();
        Host.On("AudioService/duration", 0);
        new SceneObject("voices").Add<VoiceLoop>();
        DataManager.SetMe("mia");
        Voices.Init();
        Frame(2);
    }

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    /// <summary>MP3 frames of 26 milliseconds without a sound.</summary>
    static byte[] Silence(int frames)
    {
        // The array is filled with zeros beyond its first four bytes, and Silence repeats the same
        // frame: 20 of them make 8340 bytes.
        byte[] one = new byte[417];
        (one[0], one[1], one[2], one[3]) = (0xFF, 0xFB, 0x90, 0xC0);
        return [.. Enumerable.Repeat(one, frames).SelectMany(f => f)];
    }

    /// <summary>
    /// Returns the address whether the clip arrived or an error was logged, so the caller has to
    /// check the clip. An error logged earlier in the same test ends the wait at once.
    /// </summary>
    string Fetch(string file)
    {
        string address = server.Address + file;
        Until(() => Voices.GetAudioClip(address).Item1 != null || Errors.Count > 0, 2000);
        return address;
    }

    [Fact]
    public void A_voice_is_fetched_once_and_kept_for_the_next_run()
    {
        // Replaces the 0 of the constructor; the manager returns the host's figure as the second
        // item beside the clip.
        Host.On("AudioService/duration", 2.5f);
        string address = Fetch("a.mp3?sign=1");
        Assert.Equal(2.5f, Voices.GetAudioClip(address).Item2);
        // The file is named without the query, so "a.mp3?sign=1" and "a.mp3?sign=2" share it, and
        // a new signature costs no new download.
        Assert.Equal("a.mp3", Path.GetFileName(Directory.GetFiles(Path.Combine(Runtime.TemporaryFolder, "ShowOffAudio")).Single()));
        Voices.Dispose();
        Fetch("a.mp3?sign=2");
        Assert.Single(server.Asked);

        // Unless the file has been damaged.
        foreach (byte[] damaged in new byte[][] { [], [1, 2, 3] })
        {
            // Empties the memory first; otherwise the clip kept there would be returned and the
            // damaged file not read.
            Voices.Dispose();
            File.WriteAllBytes(Path.Combine(Runtime.TemporaryFolder, "ShowOffAudio", "a.mp3"), damaged);
            Assert.NotNull(Voices.GetAudioClip(Fetch("a.mp3?sign=3")).Item1);
        }
        // One first download and one for each of the two damaged files.
        Assert.Equal(3, server.Asked.Count);
    }

    [Fact]
    public void Of_many_voices_the_last_ones_are_kept_in_memory_and_the_first_in_its_file()
    {
        const int most = 30, all = most + 5;
        // Not inlined, so that no reference to a clip is left in the test's own frame, where it
        // could keep the clip alive through the collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Heard(int voice) => new(Voices.GetAudioClip(Fetch($"{voice}.mp3?x")).Item1);
        var heard = Enumerable.Range(0, all).Select(Heard).ToArray();
        Frame(2);
        GC.Collect();
        // At least the 30 that are to be kept must live, and at least one of the 35 must be gone.
        Assert.InRange(heard.Count(clip => clip.IsAlive), most, all - 1);
        Assert.True(heard[^1].IsAlive);
        // The first voice comes back without a new request, so its file outlasts its place in
        // memory.
        Fetch("0.mp3?x");
        Assert.Equal(all, server.Asked.Count);
    }

    [Fact]
    public void A_slow_voice_without_a_signature_is_heard_and_kept()
    {
        server.DelayMilliseconds = 1500;
        string address = server.Address + "slow.mp3";
        // Polls directly, with a longer limit than Fetch has. GetAudioClip is called again and
        // again while the answer is delayed, yet it must ask the server once.
        Until(() => Voices.GetAudioClip(address).Item1 != null, 5000);
        Assert.Single(server.Asked);
        Assert.Empty(Errors);
        Assert.True(Voices.CheckNativeHasClip(address, out _));
    }

    [Fact]
    public void An_address_that_has_run_out_is_renewed()
    {
        server.Status = 403;
        // Runs when the manager asks for a new address. It sets the server to 200, so the second
        // download succeeds, and trims the slash because the uri begins with one.
        OnServer("ossmanager/renewal/pub/change/url", parameters =>
        {
            server.Status = 200;
            return new { url = server.Address.TrimEnd('/') + parameters["uri"] + "?sign=new" };
        });
        Fetch("b.mp3?sign=old");
        // Fetch kept polling with the old address, so the renewed clip is also found under that
        // one.
        Assert.Equal(["/b.mp3?sign=old", "/b.mp3?sign=new"], server.Asked);

        // A 404 must not lead to a renewal: the handler above would set the status to 200 and a
        // clip would arrive. The empty wait list shows that the voice has been given up.
        server.Status = 404;
        Assert.Null(Voices.GetAudioClip(Fetch("c.mp3?x")).Item1);
        Assert.Empty(Voices.AudioWaitList);
    }

    /// <summary>
    /// The flag says whether the name made from the address can be saved at all. In either case no
    /// file may appear directly in the temporary folder.
    /// </summary>
    [Theory]
    [InlineData("http://x/..?a")]
    [InlineData("http://x/..%5c..?a", true)]
    [InlineData("http://x/a\\..\\..\\b?a")]
    [InlineData("/../../../etc/passwd", true)]
    public void No_address_leads_out_of_the_folder(string address, bool isPlainName = false)
    {
        Assert.False(Voices.CheckNativeHasClip(address, out _));
        Assert.Equal(isPlainName, ShowOffAudioManager.SaveToNative(Voices.GetAudioName(address), [1]) != null);
        Assert.Empty(Directory.GetFiles(Runtime.TemporaryFolder));
    }

    [Fact]
    public void A_session_has_one_voice()
    {
        // Fetched beforehand, because a voice is played from its local file, as the music_url
        // below shows.
        string address = Fetch("a.mp3?x"), file = Path.Combine(Runtime.TemporaryFolder, "ShowOffAudio", "a.mp3");
        Voices.Play(AudioSession.MapSquare, address, "one");
        Assert.Contains($$$"""{"sourceList":[{"music_id":0,"music_url":{{{Json.Write(file)}}}}],"startTime":0,"playControl":{"isMute":false}}""", Sent("AudioService/play").Single());
        Assert.Equal("""{"session":"MapSquare","zIndex":10}""", SentBy(() => Voices.Play(AudioSession.MapSquare, address, "two"), "AudioService/stop"));
        // "one" was already replaced by "two", so stopping it sends nothing and the count of stop
        // messages stays at one.
        Voices.StopAudio(AudioSession.MapSquare, "one", true);
        Assert.Single(Sent("AudioService/stop"));
        Voices.Play(AudioSession.MapSquare, server.Address + "unknown.mp3?x", "three");
        // The unknown voice has not been downloaded yet, so no third play message goes out at this
        // point.
        Assert.Equal(2, Sent("AudioService/play").Length);

        Voices.PlayEchoBarAudio(address, "echo", 3, AudioSession.EchoBar);
        Voices.PlayEchoBarAudio(address, "echo2", 4, AudioSession.EchoBar);
        // The voice started with 3 is stopped at zIndex 103 when the next one takes over the
        // session.
        Assert.Equal("""{"session":"EchoBar","zIndex":103}""", Sent("AudioService/stop").Last());
    }

    [Fact]
    public void Heard_is_what_feature_world_and_user_allow()
    {
        // Runs the action and returns the sessions of the unmute messages it caused, by skipping
        // those sent before.
        string[] Heard(Action act)
        {
            int before = Sent("AudioService/unmute").Length;
            act();
            return [.. Sent("AudioService/unmute")[before..].Select(s => (string)Json.Parse(s)["session"])];
        }
        Assert.Equal(["AR"], Heard(() => Voices.SetSessionWorldMuteFlag(AudioSession.AR, true)));
        // The world still allows AR, but its feature no longer does, so no unmute message may
        // follow.
        Assert.Empty(Heard(() => Voices.SetSessionLogicMuteFlag(AudioSession.AR, false)));
        Voices.SetGlobalMuteState("GlobalAudioStatusKey", true, true);
        // The choice is stored per user: the key gets the name from SetMe as its ending.
        Assert.True(SharePreferenceBridge.GetBoolean("GlobalAudioStatusKey_mia"));
        Messenger.Broadcast(MsgType.ApplicationWillResignActive);
        Assert.Equal(["Test"], Heard(() => Messenger.Broadcast(MsgType.ApplicationDidBecomeActive)));
        Assert.False(Voices.CheckAudioPlayIsMute(AudioSession.POIRoom));
        // Now the user's flag is stored as false, and after the login message POIRoom counts as
        // muted.
        Voices.SetGlobalMuteState("GlobalAudioStatusKey", false, true);
        Messenger.Broadcast(MsgType.UserLogInEvent);
        Assert.True(Voices.CheckAudioPlayIsMute(AudioSession.POIRoom));
    }

    [Fact]
    public void The_focus_is_asked_for_by_name()
    {
        string told = null;
        Host.On("AudioFocusService/requestAudioFocus", p => Boot.Tests.FakeHost.Success(new { audioFocusId = p["audioFocusId"] }));
        Assert.Equal("2", AudioFocusManager.Instance.RequestAudioFocus(AudioFocusManager.AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK, id => told = id));
        Assert.Equal("""{"type":"AUDIOFOCUS_GAIN_DUCK","audioFocusId":"2"}""", Sent("AudioFocusService/requestAudioFocus").Single());
        Until(() => told == "2");
        // Refuses the second request. The callback then gets "-1"; told still holds "2" until
        // then, so the wait cannot end too early.
        Host.On("AudioFocusService/requestAudioFocus", _ => new { code = 5, msg = "no", tips = "", result = (object)null });
        AudioFocusManager.Instance.RequestAudioFocus(AudioFocusManager.AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK, id => told = id);
        Until(() => told == "-1");
    }

    // Frames of a test take a tenth of their time.
    sealed class VoiceLoop : Behaviour
    {
        void Update() => ShowOffAudioManager.Instance.OnUpdate(Time.Delta / 10);
    }
}
