/*
 * Takes messages from KTVImpIMReceiver, calls from the phone app through the common handle, and
 * host events, and turns them into changes of core.DataMgr, the state controller, the singer, the
 * map and the effects. A turn usually runs through OnTurnStartLoading, OnTurnReady, OnTurnStart
 * and OnTurnResult. Somebody who joins midway comes in through OnGameReady, and a reconnected
 * phone through CatchUp; both can lead to ProcessRestore. Since loading a singer takes time, the
 * counter told shows whether the turn has moved on meanwhile. Init must run before messages are
 * expected, and Destroy undoes it.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Kivoro.Base.Protobuf;
using Kivoro.Kivkara.Protobuf.Common;
using Kivoro.Kivkara.Protobuf.GamePanoramic;
using Kivoro.Kivkara.Protobuf.GameResourcesConfig;
using Newtonsoft.Json.Linq;
using Kara = Kivoro.Kivkara.Protobuf;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace VoiceRooms;

/// <summary>Turns all that server and phone app tell into what the stage does.</summary>
public class KTVNetManager(KTVCore core)
{
    const string XEvent_KivkaraPitchData = "KivkaraPitchDataEvent", Reconnected = "kIMReconnectSuccessStr";
    const float UntilOpening = 3, LikeShown = 3;
    const int Slow = 80, Fast = 120;

    /// <summary>
    /// Three lifetimes that can end before core.Life does: the event subscriptions, the delayed
    /// opening of the stage, and the loading of a singer.
    /// </summary>
    Lifetime subscriptions, opening, singerLoad;

    /// <summary>Counts what the server tells of turns: who has waited for a singer to dress sees whether it still holds.</summary>
    int told;

    /// <summary>The stage is there. Before that, others wait for how the room stands.</summary>
    bool hasJoined;

    public KTVNet KTVNet { get; } = new(core);
    public VoiceRoomUserData UserData { get; } = new(core.Life);

    public void Init()
    {
        // A part of core.Life, so that Destroy can drop the subscriptions by themselves. Each Pair
        // holds the removal next to the adding.
        subscriptions = core.Life.Part();
        var host = core.VoiceRoomCommonHandle;
        // These are plain assignments, not events: each slot has one listener, and Destroy empties
        // it by setting null.
        host.VMVoiceVolumeChangeAction = OnVoiceVolumeChange;
        host.VMMicUpdateAction = OnMicUpdate;
        host.VMAccuracyScoreAction = OnAccuracyScore;
        host.VMUpdateKivkaraInfoAction = OnKivkaraInfoUpdate;
        host.VMUpdateVolumeVibrationAction = OnVMUpdateVolumeVibrationAction;
        host.VMBoardStatusAction = OnVMBoardStatusAction;
        host.VMGroupInSuccess = into => core.DataMgr.roomIntoInfo = into;
        host.UpdateSelectedAvatarListAction = Select;
        var server = core.KTVImpIMReceiver;
        subscriptions.Pair(() => server.KTVOnTurnStartLoading += OnTurnStartLoading, () => server.KTVOnTurnStartLoading -= OnTurnStartLoading);
        subscriptions.Pair(() => server.KTVOnTurnReady += OnTurnReady, () => server.KTVOnTurnReady -= OnTurnReady);
        subscriptions.Pair(() => server.KTVTurnStartAction += OnTurnStart, () => server.KTVTurnStartAction -= OnTurnStart);
        subscriptions.Pair(() => server.KTVOnTurnResult += OnTurnResult, () => server.KTVOnTurnResult -= OnTurnResult);
        subscriptions.Pair(() => server.KTVOnTurnHotUpdate += OnHotScore, () => server.KTVOnTurnHotUpdate -= OnHotScore);
        subscriptions.Pair(() => server.KTVOnTurnGameReset += OnTurnGameReset, () => server.KTVOnTurnGameReset -= OnTurnGameReset);
        subscriptions.Pair(() => server.KTVOnTurnPlayerLikeOrTrampleAction += OnPlayerLike, () => server.KTVOnTurnPlayerLikeOrTrampleAction -= OnPlayerLike);
        subscriptions.Pair(() => server.KTVReceivedGameReadyAction += CatchUp, () => server.KTVReceivedGameReadyAction -= CatchUp);
        subscriptions.HearHost(XEvent_KivkaraPitchData, OnReceiveKivkaraPitchDataEvent);
        // Turns may have passed unheard during the break, so the room's state is asked for again;
        // a game room message that follows goes to CatchUp.
        subscriptions.HearHost(Reconnected, _ => core.VoiceRoomManager?.AskForVoiceRoomGroupInStatus(null));
        if (core.VoiceRoomMdu != null)
            KTVNet.GetGreetingKeys();
    }

    public void Destroy()
    {
        subscriptions?.End();
        var host = core.VoiceRoomCommonHandle;
        (host.VMVoiceVolumeChangeAction, host.VMMicUpdateAction, host.VMAccuracyScoreAction, host.VMUpdateKivkaraInfoAction) = (null, null, null, null);
        (host.VMUpdateVolumeVibrationAction, host.VMBoardStatusAction, host.VMGroupInSuccess, host.UpdateSelectedAvatarListAction) = (null, null, null, null);
    }

    void OnTurnStartLoading(Kara.IMTurnStartLoading.Message msg)
    {
        core.DataMgr.panoramicInfo = msg.PanoramicInfo;
        // Comes before Load, because ending a song raises told. If the loading had already noted
        // the old count, it would take the singer for outdated and never go to Prepare.
        EndSong();
        Load(loading => ProcessLoadChararcter(loading, msg.UserInfo));
    }

    /// <summary>One singer at a time: whoever is called later takes the place.</summary>
    void Load(Func<Lifetime, Task> scene)
    {
        // Instead puts a new lifetime in the place of the one in singerLoad, which Reset can also
        // end.
        var loading = core.Life.Instead(ref singerLoad);
        loading.Play(() => scene(loading));
    }

    void OnTurnReady(Kara.IMTurnReady.Message msg)
    {
        Note(msg.PanoramicInfo);
        // A song without a known tempo counts as 0, which gives the slow colour.
        SetBpm(msg.PanoramicInfo?.CurSingerInfo?.Song?.Bpm ?? 0);
        // The opening waits three seconds and can be called off: a result or a reset ends this
        // lifetime, so that the lights don't start after the turn is over.
        core.Life.Instead(ref opening).After(UntilOpening, () =>
        {
            // The singer may still be loading, or gone, when the time is up. Then nothing opens
            // here; ProcessRestore starts the lights itself if the song has begun by the time the
            // singer is there.
            if (core.CharacterMgr.Character is not { } singer)
                return;
            core.CharacterMgr.SetPlayerRootScale(1);
            singer.PlaySalsa(0);
            singer.PlayAnimation(nameof(KTVCharacter.AnimState.start));
            core.Effects?.GameStart();
            core.MapMgr.CurMap?.ShowBg(false);
        });
    }

    void OnTurnStart(Kara.IMTurnStart.Message msg)
    {
        Note(msg.PanoramicInfo);
        // That was a chorus of the song before.
        core.DataMgr.curChorusId = -1;
        ProcessTurnStart(Seed(msg.EffectSeed), msg.CurSongInfo, 0, false);
    }

    void OnTurnResult(Kara.IMTurnResult.Message msg)
    {
        Note(msg.PanoramicInfo);
        ProcessTurnResult();
    }

    /// <summary>
    /// A message without room info keeps what is known. OnTurnStartLoading and OnGameReady bypass
    /// this and store even null.
    /// </summary>
    void Note(PanoramicInfo now) => core.DataMgr.panoramicInfo = now ?? core.DataMgr.panoramicInfo;

    void ProcessTurnResult()
    {
        // Raised before the state changes, so that a singer still loading doesn't pull the stage
        // back from Result to Prepare.
        told++;
        opening?.End();
        core.KTVStateController.ChangeState(KTVState.Result, 0);
    }

    /// <summary>A turn may break off without a result.</summary>
    void EndSong()
    {
        // In other states there is no song to close, and told and the opening stay untouched.
        if (core.KTVStateController.curState == KTVState.Singing)
            ProcessTurnResult();
    }

    void OnTurnGameReset(Kara.IMGameReset.Message msg)
    {
        Note(msg.PanoramicInfo);
        Reset();
    }

    void Reset()
    {
        EndSong();
        // EndSong may have raised the count already. That does no harm, as told is only compared
        // for being equal, and outside Singing this is the only raise.
        told++;
        opening?.End();
        singerLoad?.End();
        core.CharacterMgr.DestroyCharacter();
        core.MapMgr.CurMap?.ShowBg(true);
        core.Effects?.CloseSpotlight();
    }

    /// <summary>
    /// Missing heat counts as level 0 here, while CatchUp and ProcessRestore leave the level alone
    /// when it is missing.
    /// </summary>
    void OnHotScore(Kara.IMTurnHotUpdate.Message msg) => core.KTVStateController.OnKTVHotLevelUpdate(msg.HotInfo?.HotLevel ?? 0);

    void OnPlayerLike(Kara.IMTurnPlayerLikeDisLike.Message msg)
    {
        // Everybody's votes arrive here, but only the user's own one is shown on this phone.
        if (DataManager.IsMe(msg.ActionPlayerUid))
            ShowLike((TurnPlayerLikeMode)msg.TurnPlayerLikeMode);
    }

    public void ShowLike(TurnPlayerLikeMode mode)
    {
        // Any other mode gives null and shows nothing. The same goes for an effect that the
        // server's asset list doesn't name or gives no path for.
        string effect = mode switch { TurnPlayerLikeMode.LikePlayer => "vfx_valuation_up01", TurnPlayerLikeMode.DislikePlayer => "vfx_valuation_down01", _ => null };
        if (effect != null && core.DataMgr.GetAssetPathByKey(effect) is { Length: > 0 } path)
            MedEffectManager.Instance.PlayEffect(effect, path, default, default, null, LikeShown);
    }

    /// <summary>What isn't a number gives 0, and everybody a dance of their own.</summary>
    static int Seed(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int seed) ? seed : 0;

    /// <summary>
    /// Both limits belong to the middle colour: 79 is Blue, 80 and 120 are Green, 121 is Red.
    /// </summary>
    void SetBpm(double bpm) => core.Effects?.SwitchSongType(bpm < Slow ? KTVEffectManager.SongType.Blue : bpm <= Fast ? KTVEffectManager.SongType.Green : KTVEffectManager.SongType.Red);

    void ProcessTurnStart(int effectSeed, SongInfo songInfo, float passedDuration, bool isRestore)
    {
        // Tells a singer who is still loading that the song has begun, so that
        // ProcessLoadChararcter leaves the Singing state alone.
        told++;
        // Without song info an empty song stands in: tempo 0, no choruses, and a music source of
        // 0, which skips the starting score.
        songInfo ??= new();
        core.CharacterMgr.SetPlayerRootScale(1);
        core.DataMgr.effectSeed = effectSeed;
        var levels = core.DataMgr.EnvironmentInfo?.SongAccuracyLevels ?? [];
        // Lights have a colour only once the song has one.
        if (isRestore)
            SetBpm(songInfo.Bpm);
        // Nobody begins with what another one has sung.
        core.DataMgr.curAccuracyScore = 0;
        if (songInfo.MusicSource != 0)
        {
            // The score starts at the lower limit of level 3, and the intonation at the upper
            // limit of level 2. Both are 0 if the server has listed no such level.
            core.DataMgr.curAccuracyScore = Level(3).MinLimit;
            core.Effects?.SetIntonation(Level(2).MaxLimit);
        }
        core.DataMgr.listSongChorusInfo = [.. songInfo.CharusInfos];
        if (isRestore)
            core.Effects?.GameStart();
        core.KTVStateController.ChangeState(KTVState.Singing, passedDuration);

        // If a level number is listed twice, the last entry counts; if it is missing, an empty
        // level stands in, so callers needn't check for null.
        SongAccuracyLevel Level(int number) => levels.FindLast(level => level.Level == number) ?? new();
    }

    async Task ProcessLoadChararcter(Lifetime loading, UserInfo userInfo)
    {
        if (userInfo == null)
            return;
        // Noted before the first wait, so that a start, result or reset during the loading shows
        // up as a difference at the end.
        int before = told;
        if (!KTVCore.IsTest && core.VoiceRoomMdu != null)
            UserData.LoadUserData(userInfo.Uid);
        // A singer who is already on stage with the same uid is kept; anybody else is removed and
        // loaded afresh.
        if (core.CharacterMgr.Character is not { IsOnStage: true } singer || singer.Uid != userInfo.Uid)
        {
            core.CharacterMgr.DestroyCharacter();
            await loading.Wait(1);
            // A singer may be announced before the loading screen has finished CharacterMgr.Init,
            // and can't be created until then.
            while (!core.CharacterMgr.IsInited)
                await loading.Wait(1);
            bool isLoaded = false;
            core.CharacterMgr.CreateCharacter(userInfo, () => isLoaded = true);
            while (!isLoaded)
                await loading.Wait(1);
        }
        // With an unchanged count the stage goes to Prepare. If the song started during the
        // loading, Prepare would cut it off, so only the names are shown.
        if (told == before)
            core.KTVStateController.ChangeState(KTVState.Prepare, 0);
        else
            KTVStateController.ShowNames();
    }

    /// <summary>The phone was out of reach for a while: what began or ended meanwhile is made up for, and what still goes on goes on.</summary>
    void CatchUp(Kara.IMGameRoomInfo.Message msg)
    {
        if (!hasJoined)
            return;
        var (before, now) = (core.DataMgr.panoramicInfo, msg.PanoramicInfo);
        // The same phase of the same round means that no turn was missed, so the song, the singer
        // and the lights are left as they are. RoomRound is compared by its contents, since each
        // message brings a new object.
        if (now.TurnPhase == before?.TurnPhase && now.RoomRound.Equals(before.RoomRound))
        {
            Note(now);
            if (msg.HotInfo != null)
                core.KTVStateController.OnKTVHotLevelUpdate(msg.HotInfo.HotLevel);
            // Whoever sings may host the room by now.
            if (now.RoomBaseInfo?.HostUid != before.RoomBaseInfo?.HostUid)
                Messenger.Broadcast(MsgType.KTVEnterGame);
            return;
        }
        Note(now);
        if ((TurnPhase)now.TurnPhase == TurnPhase.DefaultGamePhase)
        {
            Reset();
            return;
        }
        // A song still running here belongs to what was missed and is closed first. If the phone
        // knew Ready and the room is now at Start, there is none to close, and OnGameReady picks
        // the song up midway.
        EndSong();
        if ((TurnPhase)now.TurnPhase is not (TurnPhase.Finish or TurnPhase.Abort))
            OnGameReady(msg);
    }

    /// <summary>The stage has loaded, and the server says how the room stands.</summary>
    public void OnGameReady(Kara.IMGameRoomInfo.Message msg)
    {
        hasJoined = true;
        core.DataMgr.panoramicInfo = msg.PanoramicInfo;
        // Missing room info is read as phase 0. After a finished or aborted turn only the result
        // is shown, and no singer is loaded.
        if ((TurnPhase)(msg.PanoramicInfo?.TurnPhase ?? 0) is TurnPhase.Finish or TurnPhase.Abort)
            ProcessTurnResult();
        else if (msg.UserInfo != null)
            Load(loading => ProcessRestore(loading, msg));
    }

    /// <summary>The song goes on while the singer dresses.</summary>
    async Task ProcessRestore(Lifetime loading, Kara.IMGameRoomInfo.Message msg)
    {
        // Both are taken before the loading: the count to see whether the turn moved on, the time
        // to know how long the song ran on meanwhile.
        var (before, since) = (told, Time.Now);
        await ProcessLoadChararcter(loading, msg.UserInfo);
        core.MapMgr.CurMap?.ShowBg(false);
        bool isOpen = (TurnPhase)(msg.PanoramicInfo?.TurnPhase ?? 0) is TurnPhase.Ready or TurnPhase.Start;
        // Live messages have overtaken msg, so its chorus, song position and heat are stale and
        // are not applied.
        if (told != before)
        {
            SetBpm(msg.CurSongInfo?.Bpm ?? 0);
            // The song has begun meanwhile, and what opens the stage was told before one came.
            if (isOpen && core.KTVStateController.curState == KTVState.Singing)
                core.Effects?.GameStart();
            return;
        }
        // Set before the turn starts, as ProcessTurnStart doesn't touch it; only OnTurnStart
        // clears it to -1.
        core.DataMgr.curChorusId = msg.ChorusId;
        // The time spent loading is added to the position in the message: a TurnDuration of 40 and
        // 2.5 spent on dressing start the song at 42.5.
        if (isOpen)
            ProcessTurnStart(Seed(msg.EffectSeed), msg.CurSongInfo, msg.TurnDuration + (float)(Time.Now - since), true);
        else
            SetBpm(msg.CurSongInfo?.Bpm ?? 0);
        if (msg.HotInfo != null)
            core.KTVStateController.OnKTVHotLevelUpdate(msg.HotInfo.HotLevel);
    }

    /// <summary>Thirty times a second while somebody sings.</summary>
    void OnKivkaraInfoUpdate(KivkaraInfo info)
    {
        core.KTVStateController.OnKTVBGMVolumeInfoUpdate(new() { SpectrumData = [.. info.BgmSpectrumData] });
        core.KTVStateController.OnKTVVolumeInfoUpdate(new() { Pitch = info.VoicePitch, Volume = info.Volume });
        if (core.CharacterMgr.Character is { } singer)
            Messenger.Broadcast(MsgType.MedMicVolumeChange, singer.Uid, (float)info.Volume);
    }

    /// <summary>
    /// Read with the invariant culture, so that "87.5" means the same on a phone whose language
    /// writes a decimal comma.
    /// </summary>
    void OnAccuracyScore(Kara.IMSongAccuracyScore.Message msg) => core.KTVStateController.OnKTVAccuracyScoreUpdate(float.Parse(msg.AccuracyScore, CultureInfo.InvariantCulture));

    void OnVoiceVolumeChange(List<(string uid, float volume)> volumes)
    {
        foreach (var (uid, volume) in volumes)
            Messenger.Broadcast(MsgType.MedMicVolumeChange, uid, volume);
    }

    public void OnMicUpdate(MicInfo.Response microphones)
    {
        // The answer to a question may come after the karaoke.
        if (core.Life.HasEnded)
            return;
        core.DataMgr.multiMicInfo = microphones;
        foreach (var microphone in microphones.MicInfoMap.Values)
            Messenger.Broadcast(MsgType.MedUpdateMic, microphone.Uid, microphone.MicType);
    }

    void OnVMUpdateVolumeVibrationAction(VolumeData volumes)
    {
        // Only the first entry for music matters; without one, volume and switch stay as they are.
        if (volumes?.VolumeList.FirstOrDefault(static item => item.Type == VolumeType.Music) is not { } music)
            return;
        // The phone counts from 0 to 100 and the sound from 0 to 1, so 40 becomes 0.4.
        core.KTVImpVoiceRoomSound.SetVolume(music.Volume / 100f);
        core.KTVImpVoiceRoomSound.IsPlayMusic = music.Switch;
    }

    /// <summary>A board of the phone covers the lower half: the singer moves up.</summary>
    void OnVMBoardStatusAction(VoiceRoomManager.EVoiceRoomDialogStatus status, int boardHeight)
    {
        // Only the height decides, not the status. Once the board is gone, an empty list also
        // clears the selected people.
        core.MapMgr.CurMap?.CamController.SetCameraState(boardHeight > 0 ? KTVCamController.CameraState.Gift : KTVCamController.CameraState.Default);
        if (boardHeight <= 0)
            Select([]);
    }

    static void Select(List<string> people) => Messenger.Broadcast(MsgType.MedUpdateSelectPlayer, people);

    void OnReceiveKivkaraPitchDataEvent(JToken body)
    {
        string text = Json.TextOf(body);
        if (string.IsNullOrEmpty(text))
        {
            YLog.Error("OnReceiveKivkaraPitchDataEvent body is null!!!!");
            return;
        }
        KTVKivkaraPitchData line = null;
        try
        {
            line = Json.Read<KTVKivkaraPitchData>(text);
        }
        catch (Newtonsoft.Json.JsonException) { }
        // Unreadable text leaves line null and ends up in the same error as a missing list. The
        // melody known before stays; an empty list is accepted and replaces it.
        if (line?.PitchDatas != null)
            core.DataMgr.CurrentKivkaraPitchData = line;
        else
            YLog.Error("OnReceiveKivkaraPitchDataEvent ParseJson Error, pitchData is null!!!!\n body = " + text);
    }
}
