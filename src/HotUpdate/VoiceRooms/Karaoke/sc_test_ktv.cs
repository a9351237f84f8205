/*
 * Runs the karaoke stage on a bench by feeding it the messages and sound data that a server and a
 * song would bring. Build sets up the core with a resource list and a melody, then adds panel
 * controls that mostly work by sending such messages through Tell. Sing takes a turn through
 * loading, ready and start, while ComeIn joins one that is already running. Sound delivers pitch
 * and spectrum thirty times a second, reckoned from the moment in since. The fields singer and
 * song must be set before Room and Singer are called, because both read them.
 */
using System;
using System.ComponentModel;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Kivkara.Protobuf.Common;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using Newtonsoft.Json.Linq;
using Kara = Kivoro.Kivkara.Protobuf;

namespace VoiceRooms;

/// <summary>The karaoke's stage, with a server and a song that only seem to be there.</summary>
[Description("The karaoke's stage: a singer, songs of three tempos, heat, likes and a chorus")]
public class sc_test_ktv : Bench
{
    const string List = "Assets/GameRes/Karaoke/karaoke.json";
    const float UntilSinging = 4, ChorusStart = 8, ChorusLength = 20, Alone = 30;
    const int Bins = 128;

    /// <summary>Half a second each; 0 is a rest.</summary>
    static readonly float[] melody = [262, 294, 330, 330, 0, 392, 440, 392, 330, 0, 523, 587, 659, 0, 0, 98, 98, 131, 0, 0];

    static readonly (string Name, double Beats)[] tempos = [("slow", 72), ("middling", 104), ("fast", 132)];

    readonly float[] spectrum = new float[Bins];
    KTVCore core;
    KTVMdu karaoke;
    AssetHandleWrapper paths;
    SongInfo song = new();
    int singer = 1;
    /// <summary>
    /// The time at which the song began; NaN while nobody sings, which keeps Sound silent.
    /// </summary>
    double since = double.NaN;

    /// <summary>
    /// Settled means that the singer stands on stage fully dressed and at full size, and that the
    /// state machine has reached Singing.
    /// </summary>
    public override bool IsSettled => core.CharacterMgr.Character is { IsOnStage: true } who && who.Avatar.IsSkinComplete() && who.Avatar.Transform.LocalScale.X == 1 && core.KTVStateController.curState == KTVState.Singing;

    /// <summary>What a key released lets the singer do.</summary>
    static readonly (Key Key, string State)[] keys = [(Key.I, nameof(KTVCharacter.AnimState.ready)), (Key.O, nameof(ChorusAnimType.L0)), (Key.P, nameof(ChorusAnimType.R1))];

    protected override void Build()
    {
        // Tied to the bench's life, so that the test flag does not outlast it.
        this.Life.Pair(static () => KTVCore.IsTest = true, static () => KTVCore.IsTest = false);
        core = KTVCore.Instance;
        core.World = World;
        var list = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>(List);
        // Unknown fields are ignored, so that a list with more in it than the message type knows
        // can still be read.
        core.DataMgr.EnvironmentInfo = KTVEnvironmentInfo.FromApiResponse(new JsonParser(JsonParser.Settings.Default.WithIgnoreUnknownFields(true)).Parse<Kara.APIGameResourcesConfig.Response>(list.GetAssetObject<TextAsset>().Text));
        list.Release();
        // StartTime counts in milliseconds and Duration in seconds: the fourth note starts at 1500
        // and lasts 0.5.
        core.DataMgr.CurrentKivkaraPitchData = new() { PitchDatas = [.. melody.Select((hertz, i) => new PitchDataItem { StartTime = i * 500, Duration = 0.5f, Pitch = hertz })] };
        karaoke = new();
        karaoke.Init();
        this.Life.OnEnd(() =>
        {
            karaoke.Dispose();
            core.OnDestroy();
        });
        this.Life.EachFrame(core.Update);
        this.Life.EachFrame(() =>
        {
            foreach (var (key, state) in keys)
                if (Input.IsReleased(key))
                    core.CharacterMgr.Character?.PlayAnimation(state);
        });
        this.Life.Every(1 / 30f, Sound);
        (karaoke.BusinessNodeManager.GetCurrentNode() as KTVLoadingNode)?.Test();
        this.Life.Play(async () =>
        {
            // The first song, the middling one, waits for the character manager and 1.8 seconds
            // more.
            await this.Life.Until(() => core.CharacterMgr.IsInited, 20000);
            await this.Life.Wait(1800);
            Sing(1);
        });
        // Declared before it is assigned, because the handler refers to the button itself.
        Button alone = null;
        alone = Panel.Button("Without these for a while", () =>
        {
            var controls = alone.GetInParents<Canvas>().SceneObject;
            controls.SetActive(false);
            this.Life.After(Alone, () => controls.SetActive(true));
        });
        Panel.Buttons([.. tempos.Select((tempo, i) => (tempo.Name, (Action)(() => Sing(i))))]);
        // The slider gives fractions but heat is a whole level, so 2.6 is sent as 3.
        Panel.Slider("Heat", 0, 3, 0, heat => Tell(new Kara.IMTurnHotUpdate.Message { HotInfo = new() { HotLevel = (int)MathF.Round(heat) } }));
        Panel.Slider("Accuracy", 0, 100, 30, score => core.VoiceRoomCommonHandle.VMAccuracyScore(new() { AccuracyScore = ((int)score).ToString() }));
        var bars = new SceneObject("Spectrum", Transform).Add<AudioSpectrumTest>();
        bars.Transform.Position = new(0, 0, -1.5f);
        bars.spectrumData = spectrum;
        bars.SceneObject.SetActive(false);
        Panel.Toggle("What is heard, as bars", false, bars.SceneObject.SetActive);
        Panel.Buttons(("Like", () => core.NetMgr.ShowLike(TurnPlayerLikeMode.LikePlayer)), ("Dislike", () => core.NetMgr.ShowLike(TurnPlayerLikeMode.DislikePlayer)));
        Panel.Toggle("Point at who sings", false, on => core.VoiceRoomCommonHandle.UpdateSelectedAvatarList(on ? ["1"] : []));
        Panel.Toggle("A board below", false, on => core.VoiceRoomCommonHandle.VMBoardStatus(VoiceRoomManager.EVoiceRoomDialogStatus.Gift, on ? 700 : 0));
        Panel.Buttons(("The song ends", () => Tell(new Kara.IMTurnResult.Message())), ("Nobody sings", () =>
        {
            // Silences Sound before the stage is told that the turn is gone.
            since = double.NaN;
            Tell(new Kara.IMGameReset.Message());
        }), ("Come in at 20", ComeIn));
        string[] moves = [nameof(KTVCharacter.AnimState.ready), "singlow", "singing", "singhighprocess", .. Enum.GetNames<ChorusAnimType>()];
        Panel.Choice("Move", moves, 0, i => core.CharacterMgr.Character?.PlayAnimation(moves[i]));
        Panel.Toggle("Camera paths", false, MoveCamera);
        // CurMap is null until the stage has loaded completely, so a choice made before that does
        // nothing.
        Panel.Choice("Camera", [.. Enumerable.Range(0, 9).Select(path => path.ToString())], 0, path => core.MapMgr.CurMap?.CamController.SwitchCameraPath(path));
    }

    /// <summary>The core leaves its camera where it is while it is tried out.</summary>
    void MoveCamera(bool isMoving)
    {
        if (core.MapMgr.CurMap?.CamController.cameraAnimator is not { } animator)
            return;
        // Loaded at the first use and kept, so that switching back and forth neither loads again
        // nor registers a second release.
        if (isMoving && paths == null)
        {
            paths = ResourcesMgr.LoadAssetSyncByHandle<AnimatorController>(core.DataMgr.GetAssetPathByKey("anim_ktv_cam_path"));
            this.Life.OnEnd(paths.Release);
        }
        animator.Controller = isMoving ? paths.GetAssetObject<AnimatorController>() : null;
    }

    /// <summary>
    /// Wraps the message as a push and parses it back, so that it enters the receiver in the form a
    /// pushed message has.
    /// </summary>
    void Tell(IMessage message) => core.KTVImpIMReceiver.OnReceiveGameIMMessage(LiveRoomData.Parser.ParseFrom(Wire.Pushes.Wrap(LiveRoomBizType.LiveroomBizKivkara, message).Body));

    UserInfo Singer()
    {
        // The test data hold only the worn items; they are nested under dress, normal and item and
        // then compressed, because the user info carries its outfit as a gzipped string.
        var worn = JObject.Parse(HotUpdate.FrameWork.TestAvatarData.avatarDataArray[singer])["dressProperties"];
        var outfit = new JObject { ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = worn } } };
        return new() { Uid = "singer" + singer, NickName = "Friend " + singer, DressDataGzip = CompressUtility.GZipCompressStr(outfit.ToString()) };
    }

    /// <summary>
    /// The host is always singer1, so only the middling song is sung by the host; the other two
    /// have a guest on stage.
    /// </summary>
    PanoramicInfo Room(TurnPhase phase) => new() { TurnPhase = (int)phase, RoomRound = new() { TurnId = 1 }, RoomBaseInfo = new() { HostUid = "singer1" }, CurSingerInfo = new() { SingerUid = "singer" + singer, Song = song } };

    void Sing(int tempo)
    {
        // The tempo's index also picks the singer, so each tempo brings its own avatar.
        singer = tempo;
        // The chorus times travel as text. The invariant culture keeps a decimal point in them on
        // systems that write a comma.
        song = new() { Bpm = tempos[tempo].Beats, MusicSource = 1, CharusInfos = { new SongChorusInfo { Start = ChorusStart.ToString(System.Globalization.CultureInfo.InvariantCulture), Duration = ChorusLength.ToString(System.Globalization.CultureInfo.InvariantCulture) } } };
        since = double.NaN;
        Tell(new Kara.IMTurnStartLoading.Message { PanoramicInfo = Room(TurnPhase.Loading), UserInfo = Singer() });
        Tell(new Kara.IMTurnReady.Message { PanoramicInfo = Room(TurnPhase.Ready) });
        // The start follows four seconds after ready, and only then does since get a time, so the
        // sound begins together with the turn.
        this.Life.After(UntilSinging, () =>
        {
            since = Time.Now;
            Tell(new Kara.IMTurnStart.Message { PanoramicInfo = Room(TurnPhase.Start), CurSongInfo = song, EffectSeed = "20300606" });
        });
    }

    /// <summary>As somebody who enters the room then.</summary>
    void ComeIn()
    {
        const int seconds = 20;
        core.CharacterMgr.DestroyCharacter();
        // Set back by the same 20 seconds that TurnDuration reports, so that melody and beat agree
        // with the turn. As the chorus runs from 8 to 28, the newcomer arrives in the middle of
        // it.
        since = Time.Now - seconds;
        core.NetMgr.OnGameReady(new() { PanoramicInfo = Room(TurnPhase.Start), UserInfo = Singer(), CurSongInfo = song, EffectSeed = "20300606", TurnDuration = seconds, HotInfo = new() { HotLevel = 2 } });
    }

    void Sound()
    {
        if (double.IsNaN(since))
            return;
        // beat runs from 0 on the beat to just under 1 before the next: at 104 beats a minute, one
        // second in, it is 0.73.
        double time = Time.Now - since, beat = time * song.Bpm / 60 % 1;
        // Two notes a second: at 3.2 seconds it is index 6, the 440. The twenty entries repeat
        // every ten seconds.
        float pitch = melody[(int)(time * 2) % melody.Length];
        // Decibels that slope from -30 in the bass to about -70 in the treble. Between beats the
        // lowest four bins sink by up to 25 and the others by 10, so the pulse is strongest in the
        // bass; the sine adds a ripple of 6 either way.
        for (int i = 0; i < Bins; i++)
            spectrum[i] = -30 - 40f * i / Bins - 25 * (float)beat * (i < 4 ? 1 : 0.4f) + 6 * MathF.Sin(i * 0.7f + (float)time * 5);
        // A rest is sent with volume 0 while the spectrum goes on, as when the music plays and the
        // singer pauses.
        core.VoiceRoomCommonHandle.VMUpdateKivkaraInfo(new KivkaraInfo { VoicePitch = pitch, Volume = pitch > 0 ? 60 : 0, BgmSpectrumData = { spectrum } });
    }
}
