/*
 * Plays whole rounds on the karaoke stage and checks what a person in the room would see, and that
 * closing leaves no objects behind. Open or Begin builds the stage, Tell hands it server messages,
 * Play and Pass run frames together with the karaoke's world and core, and Close takes it all
 * down. Most tests work with the stage alone; the last one goes through the room's page and the
 * phone's server. Core and karaoke are replaced with each opening, so values to be compared later
 * must be read before Close.
 */
using System;
using System.Linq;
using System.Threading;
using Com.Kivoro.Quorvel.Proto.Im;
using Google.Protobuf;
using Host.Server.Play;
using HotUpdate.Application.NAModuleManage;
using Kivoro.Kivkara.Protobuf.Common;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using VoiceRooms;
using Kara = Kivoro.Kivkara.Protobuf;

namespace HotUpdate.Tests;

/// <summary>The karaoke's stage as it stands, with messages as a server sends them.</summary>
public sealed class KaraokeStageTests : JoinedPageTest
{
    KTVCore core;
    KTVMdu karaoke;

    void Open()
    {
        Begin();
        Play(() => core.CharacterMgr.IsInited, 5);
    }

    /// <summary>
    /// Starts the loading and returns without waiting for it, which lets a test leave in the
    /// middle; Open also waits for the characters.
    /// </summary>
    void Begin()
    {
        core = KTVCore.Instance;
        // The resource list is read from the package instead of being asked from a server. The
        // handle is released once its text has been parsed, and fields unknown to the message are
        // ignored.
        var list = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>("Assets/GameRes/Karaoke/karaoke.json");
        core.DataMgr.EnvironmentInfo = KTVEnvironmentInfo.FromApiResponse(new JsonParser(JsonParser.Settings.Default.WithIgnoreUnknownFields(true)).Parse<Kara.APIGameResourcesConfig.Response>(list.GetAssetObject<TextAsset>().Text));
        list.Release();
        karaoke = new();
        // Straight after Init the current node has to be the loading node, or the cast below
        // throws.
        karaoke.Init();
        ((KTVLoadingNode)karaoke.BusinessNodeManager.GetCurrentNode()).Test();
    }

    public override void Dispose()
    {
        // A test that has closed the stage itself is not closed twice; one that failed halfway is
        // closed here, while the phone is still connected.
        if (karaoke != null && KTVCore.IsRunning)
            Close();
        base.Dispose();
    }

    /// <summary>
    /// The world is not driven by Frame, so it gets an update of its own, of no length, between two
    /// frames.
    /// </summary>
    void Close()
    {
        karaoke.Dispose();
        core.OnDestroy();
        Frame();
        Game.KTVGameWorld.DoUpdate(0);
        Frame();
    }

    void Play(Func<bool> until, double seconds)
    {
        // The condition is checked before each frame and before the time limit, so a condition
        // that is already true costs no frame.
        for (double end = Time.Now + seconds; !until();)
        {
            Assert.True(Time.Now < end, $"it stands still in {core.KTVStateController.curState}");
            Frame();
            // Clothes are read beside the frames.
            Thread.Sleep(1);
            // The base's Features object updates neither this world nor the core, so both are
            // stepped here after each frame.
            Game.KTVGameWorld.DoUpdate(Time.Delta);
            core.Update();
        }
    }

    /// <summary>
    /// Plays the time through frame by frame, unlike the base's Pass(double), which jumps. A float
    /// or whole number chooses this one, but a double literal such as 0.2 would choose the base's.
    /// </summary>
    void Pass(float seconds)
    {
        double end = Time.Now + seconds;
        Play(() => Time.Now >= end, seconds + 1);
    }

    /// <summary>
    /// Wraps the message as the server does for a push and hands its body straight to the receiver.
    /// No frame runs in between, so some tests check the state immediately after it.
    /// </summary>
    void Tell(IMessage message) => core.KTVImpIMReceiver.OnReceiveGameIMMessage(LiveRoomData.Parser.ParseFrom(Wire.Pushes.Wrap(LiveRoomBizType.LiveroomBizKivkara, message).Body));

    static Kivoro.Base.Protobuf.UserInfo Singer(string uid = "20000002") => new() { Uid = uid, NickName = "Ana" };

    /// <summary>
    /// The first chorus has a start that is no number and must be passed over. The second runs from
    /// 15 to 15 + 12.5 = 27.5 s, on which the times in the tests rest.
    /// </summary>
    static SongInfo Song(double beats = 100) => new() { Bpm = beats, MusicSource = 1, CharusInfos = { new SongChorusInfo { Start = "soon", Duration = "9" }, new SongChorusInfo { Start = "15", Duration = "12.5" } } };

    /// <summary>
    /// Turn 1 with the default singer as host; tests that need another turn or host change the
    /// result.
    /// </summary>
    static PanoramicInfo Room(TurnPhase phase, SongInfo song) => new() { TurnPhase = (int)phase, RoomRound = new() { TurnId = 1 }, RoomBaseInfo = new() { HostUid = "20000002" }, CurSingerInfo = new() { Song = song } };

    /// <summary>
    /// Takes a song through loading, ready and start. Ready is sent only when the singer is
    /// prepared, and the seed "12" is the one that tests of latecomers use again.
    /// </summary>
    void Sing(SongInfo song)
    {
        Tell(new Kara.IMTurnStartLoading.Message { PanoramicInfo = Room(TurnPhase.Loading, song), UserInfo = Singer() });
        Play(() => core.KTVStateController.curState == KTVState.Prepare, 20);
        Tell(new Kara.IMTurnReady.Message { PanoramicInfo = Room(TurnPhase.Ready, song) });
        Pass(3.2f);
        Tell(new Kara.IMTurnStart.Message { PanoramicInfo = Room(TurnPhase.Start, song), CurSongInfo = song, EffectSeed = "12" });
    }

    /// <summary>
    /// A pitch of 0 is a rest and comes with volume 0; any higher one has volume 50.
    /// </summary>
    void Note(float hertz) => core.VoiceRoomCommonHandle.VMUpdateKivkaraInfo(new() { VoicePitch = hertz, Volume = hertz > 0 ? 50 : 0, BgmSpectrumData = { -20, -30, -40, -50 } });

    bool IsShown(string name) => core.Effects.Root.Transform.FindDeep(name).SceneObject.IsActive;

    [Fact]
    public void A_song_from_the_first_light_to_the_bow()
    {
        Open();
        Sing(Song(79.9));
        // The speed chooses the colour: 79.9 beats give blue here, 100 give green and 130 give red
        // in later checks.
        Assert.Equal(KTVEffectManager.SongType.Blue, core.Effects.CurrentSongType);
        Assert.True(IsShown("vfx_game_ktv_bottomdisk_01") && !IsShown("vfx_game_ktv_bottomdisk_02"));

        // A note opens the mouth within a tenth of a second, a rest closes it.
        var singer = core.CharacterMgr.Character;
        // Several meshes belong to the singer; the one wanted is the first that has a shape for
        // "a".
        var head = singer.Mouth.GetInParents<ShapeScope>(true).GetAllInChildren<SkinnedRenderer>(true).First(static m => m.Mesh?.ShapeIndex("QV_mod_BS.QV_mod_a") >= 0);
        // The widest of the four mouth shapes counts, so 0 means that none of them is open.
        float Opening() => new[] { "o", "a", "e", "s" }.Max(shape => head.GetShapeWeight(head.Mesh.ShapeIndex("QV_mod_BS.QV_mod_" + shape)));
        Play(() => !singer.IsInWaitSalsa(), 5);
        double sung = Time.Now;
        // The note is sent again before each frame, as the condition runs once per frame. The
        // limit of 1 s only ends a hanging test; the check below allows a tenth of a second and a
        // millisecond more.
        Play(() =>
        {
            Note(330);
            return Opening() > 40;
        }, 1);
        Assert.InRange(Time.Now - sung, 0, 0.101);
        // Twenty rests with at least 0.03 s after each give the mouth 0.6 s to close.
        for (int i = 0; i < 20; i++)
        {
            Note(0);
            Pass(0.03f);
        }
        Assert.Equal(0, Opening());

        // Level 3 is told twice, and the repetition must not switch the lights off again.
        foreach (int heat in new[] { 2, 3, 3 })
            Tell(new Kara.IMTurnHotUpdate.Message { HotInfo = new() { HotLevel = heat } });
        Assert.True(IsShown("Stars") && IsShown("vfx_game_ktv_shadowshape_01"));
        Tell(new Kara.IMTurnHotUpdate.Message { HotInfo = new() { HotLevel = 1 } });
        Assert.False(IsShown("Stars"));

        // The first chorus has no times; the second is danced by whoever sings well.
        Play(() => core.KTVStateController.SongTime > 14.9, 20);
        // At 14.9 s nobody may dance yet, which also shows that the chorus without a time was not
        // started. 0.3 s later the second one has begun.
        Assert.False(core.chorusController.IsPlaying);
        Pass(0.3f);
        Assert.True(core.chorusController.IsPlaying && core.chorusController.Cuts.Count > 2);

        // The next song arrives with no frame after the result, in the middle of the chorus.
        // Colour, dance and heat of the old song must all be gone one second later.
        Tell(new Kara.IMTurnResult.Message());
        Tell(new Kara.IMTurnStartLoading.Message { PanoramicInfo = Room(TurnPhase.Loading, Song(130)), UserInfo = Singer() });
        Tell(new Kara.IMTurnReady.Message { PanoramicInfo = Room(TurnPhase.Ready, Song(130)) });
        Pass(1);
        Assert.Equal((KTVEffectManager.SongType.Red, false, 0), (core.Effects.CurrentSongType, core.chorusController.IsPlaying, core.Effects.currentHotLevel));
        Assert.False(IsShown("vfx_game_ktv_bottomdisk_01"));
        Close();
    }

    [Fact]
    public void Who_comes_in_at_second_20_sees_second_20()
    {
        Open();
        Sing(Song());
        Play(() => core.KTVStateController.SongTime >= 20, 25);
        // Second 20 is 5 s into the chorus that began at 15. Move and cut are kept here to be
        // compared with what a latecomer gets from the same seed.
        var (move, cut) = (core.chorusController.GetCurrentAnimation(5), core.chorusController.GetCurrentCamera(5));
        Close();

        Open();
        // The latecomer gets one message with the running song and the 20 s already sung, instead
        // of the messages for loading, ready and start.
        core.NetMgr.OnGameReady(new() { PanoramicInfo = Room(TurnPhase.Start, Song()), UserInfo = Singer(), CurSongInfo = Song(), EffectSeed = "12", TurnDuration = 20 });
        double begun = Time.Now;
        Play(() => core.KTVStateController.curState == KTVState.Singing, 20);
        // The song does not wait for the singer to load: if that takes 2 s, the stage must come in
        // at 22.
        Assert.Equal(20 + Time.Now - begun, core.KTVStateController.SongTime, 0.1);
        Assert.True(core.Effects.Root.Transform.FindDeep("vfx_game_ktv_lightspotbase_02").FindDeep("guangbang").Get<ParticleSystem>().Rate > 0);
        Pass(0.2f);
        Assert.True(core.chorusController.IsPlaying);
        Assert.Equal((move, cut), (core.chorusController.GetCurrentAnimation(5), core.chorusController.GetCurrentCamera(5)));
        Play(() => !core.chorusController.IsPlaying, 10);
        // The chorus ends at 15 + 12.5 s, although this phone did not see it begin.
        Assert.Equal(27.5, core.KTVStateController.SongTime, 0.2);
        Close();
    }

    [Fact]
    public void Who_comes_in_just_before_a_song_sees_the_stage_open_for_it()
    {
        Open();
        core.NetMgr.OnGameReady(new() { PanoramicInfo = Room(TurnPhase.Ready, Song(79)), UserInfo = Singer(), CurSongInfo = Song(79), EffectSeed = "12" });
        // The singer still dresses.
        Tell(new Kara.IMTurnStart.Message { PanoramicInfo = Room(TurnPhase.Start, Song(79)), CurSongInfo = Song(79), EffectSeed = "12" });
        // The state changes with the message itself, before the singer is loaded; the stage may
        // open for the song later.
        Assert.Equal(KTVState.Singing, core.KTVStateController.curState);
        Play(() => IsShown("vfx_game_ktv_bottomdisk_01"), 20);
        Close();
    }

    [Fact]
    public void What_began_or_ended_while_the_phone_was_out_of_reach_is_made_up_for()
    {
        Open();
        core.NetMgr.OnGameReady(new() { PanoramicInfo = Room(TurnPhase.DefaultGamePhase, null) });
        Sing(Song(130));
        // The state told next speaks of 20 s, but for the turn already being sung. The song must
        // go on from this time and not jump to 20.
        double begun = core.KTVStateController.SongTime;

        // Nothing has happened: the song goes on.
        Tell(State(TurnPhase.Start, 1, 20));
        Pass(0.2f);
        Assert.Equal(begun + 0.2, core.KTVStateController.SongTime, 0.1);

        // Somebody else hosts the room.
        var handedOver = State(TurnPhase.Start, 1, 20);
        // Only the host differs, so the same turn must go on while the room's owner changes.
        handedOver.PanoramicInfo.RoomBaseInfo = new() { HostUid = "20000007" };
        Tell(handedOver);
        Assert.True(core.DataMgr.IsRoomOwner("20000007"));

        // Somebody else sings.
        Tell(State(TurnPhase.Start, 2, 20));
        // Turn 2 is new to the stage, so the singer is replaced and the song taken up at 20 s,
        // plus the time the loading took.
        Play(() => core.CharacterMgr.Character?.Uid == "20000003" && core.KTVStateController.curState == KTVState.Singing, 20);
        Assert.InRange(core.KTVStateController.SongTime, 20, 30);
        Assert.Equal(KTVEffectManager.SongType.Green, core.Effects.CurrentSongType);

        // An aborted turn goes to the result at once, and the phase without a game then removes
        // the singer.
        Tell(State(TurnPhase.Abort, 2, 0));
        Assert.Equal(KTVState.Result, core.KTVStateController.curState);
        Tell(State(TurnPhase.DefaultGamePhase, 2, 0));
        Assert.Null(core.CharacterMgr.Character);
        Close();

        static Kara.IMGameRoomInfo.Message State(TurnPhase phase, long turn, int seconds)
        {
            var room = Room(phase, Song());
            room.RoomRound.TurnId = turn;
            // The singer's id follows the turn: turn 1 gives 20000002 and turn 2 gives 20000003. A
            // singer is sent only while the song runs.
            return new() { PanoramicInfo = room, UserInfo = phase == TurnPhase.Start ? Singer("2000000" + (turn + 1)) : null, CurSongInfo = Song(), EffectSeed = "12", TurnDuration = seconds };
        }
    }

    /// <summary>But for what the program makes once and keeps.</summary>
    static string[] Objects() => [.. Scene.FindAll<Transform>().Select(static t => t.SceneObject.Name).Where(static name => !name.Contains("singleton") && !name.Contains("Manager") && name[0] != '[').Order()];

    /// <summary>
    /// A second singer is called 0.1 s after the first, while the first may still be loading. Only
    /// the later one may remain, both as character and as entity in the world.
    /// </summary>
    [Fact]
    public void Whoever_is_called_later_takes_the_place_and_nothing_is_left_behind()
    {
        string[] before = null;
        for (int round = 0; round < 3; round++)
        {
            Open();
            Tell(new Kara.IMTurnStartLoading.Message { PanoramicInfo = Room(TurnPhase.Loading, Song()), UserInfo = Singer("20000003") });
            Pass(0.1f);
            Tell(new Kara.IMTurnStartLoading.Message { PanoramicInfo = Room(TurnPhase.Loading, Song()), UserInfo = Singer() });
            Play(() => core.KTVStateController.curState == KTVState.Prepare, 20);
            Assert.Equal("20000002", core.CharacterMgr.Character.Uid);
            Assert.Single(Game.KTVGameWorld.snapshot.GetAllEntities().Values, static one => !one.data.isDestroy);
            // A chorus is started so that the stage is closed in the middle of a dance.
            core.chorusController.Init(0, 20, 1);
            core.chorusController.Start();
            Close();
            Assert.False(KTVCore.IsRunning);
            // The first round sets the measure and the next two must match it. Names are sorted
            // but repeats are kept, so a second copy of an object is noticed too.
            before ??= Objects();
            Assert.Equal(before, Objects());
        }
        Assert.Null(UIManager.Instance.GetUI(UIType.KTVEffectPanel));
    }

    [Fact]
    public void One_may_leave_at_any_moment_of_the_loading()
    {
        // One full opening and closing comes first, so that objects made once and kept are already
        // in the list.
        Open();
        Close();
        var before = Objects();
        // Leaves after 0, 3, 6 and so on up to 18 further frames, to hit different steps of the
        // loading.
        for (int frames = 0; frames < 20; frames += 3)
        {
            Begin();
            Pass(1);
            for (int i = 0; i < frames; i++)
            {
                Frame();
                Thread.Sleep(2);
            }
            Close();
            // Loading that was under way at the closing may still finish. These frames let it do
            // so, and whatever it then left behind would show in the list.
            for (int i = 0; i < 5; i++)
            {
                Frame();
                Thread.Sleep(5);
            }
            Assert.Equal(before, Objects());
        }
    }

    [Fact]
    public void A_room_goes_on_to_the_quiz_and_back_and_leaves_nothing_behind()
    {
        SoundPlay.Init();
        UnityPbBridgeService.Instance.Init();
        // The server opens the room, and its description goes to the page as the page's
        // parameters, so from here on the page builds the stage and not Begin.
        string room = (string)As(Me, "phone/play/open", new { kind = (int)PlayKind.Karaoke })["room"];
        string info = (string)As(Me, "phone/play/party")["roomInfo"];
        var page = new VoiceRoomModuleEntry("VoiceRoomScene", Json.Write(new { roomInfo = info }), "1");
        page.OnEnter();
        page.OnResume();
        string[] before = null;
        for (int round = 0; round < 3; round++)
        {
            Until(static () => KTVCore.Instance.CharacterMgr.IsInited, 300);
            // Once the phone's word is lost, and the stage asks for it.
            if (round != 1)
                As(Me, "phone/play/return", new { room });
            // The karaoke counts as back when its background is shown, whether the phone sent word
            // or the stage had to ask for it.
            Until(static () => KTVCore.Instance.MapMgr.CurMap.BgObj.ActiveSelf, 250);
            // The first time some things are made that stay.
            if (round > 1)
                Assert.Equal(before, Objects());
            // Taken anew in each round, so the only comparison is that of round 2 with round 1.
            before = Objects();
            Go(VoiceRoomConst.KivShowGameId);
            Assert.False(KTVCore.IsRunning);
            Until(static () => MedCore.CurMap is { IsLoadFinish: true }, 150);
            // Music is started in the quiz so that the change back can show that it ends with the
            // quiz.
            MedCore.Instance.SoundMgr.PlayBgmByKey("sound_med_bgm1");
            Until(IsMusicOn, 100);
            Go(VoiceRoomConst.KTVGameId);
            Assert.False(MedCore.IsRunning || IsMusicOn());
        }
        // The page is paused before it is left, the reverse of entering and resuming, and leaving
        // it must end the karaoke.
        page.OnPause();
        page.OnExit();
        Assert.False(KTVCore.IsRunning);

        static bool IsMusicOn() => AudioManager.Instance.SceneObject.GetAllInChildren<AudioSource>(true).Exists(static source => source is { Group: SoundGroup.Music, IsPlaying: true });

        // Sends the change of game as an event from the phone and allows ten frames until the core
        // of the new game runs.
        void Go(int game)
        {
            Phone.Guest.PostEvent(VoiceRoomRefreshCtrl.RefreshGameEvent, Newtonsoft.Json.Linq.JToken.FromObject(new { roomId = "1", gameId = game, showId = "1" }));
            Until(() => game == VoiceRoomConst.KTVGameId ? KTVCore.IsRunning : MedCore.IsRunning, 10);
        }

        // Counts frames instead of seconds and takes the place of the base's Until here. It also
        // updates the worlds of both games, since either may be running.
        void Until(Func<bool> done, int frames)
        {
            for (; !done(); frames--)
            {
                Assert.True(frames > 0, "the room stands still");
                Frame();
                Thread.Sleep(1);
                Game.KTVGameWorld.DoUpdate(Time.Delta);
                Game.MedWorld.DoUpdate(Time.Delta);
            }
        }
    }
}
