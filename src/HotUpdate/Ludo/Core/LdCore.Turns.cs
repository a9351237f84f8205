using System.Collections.Generic;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using static KivoroGame.LdGameStateMachine;

namespace KivoroGame;

// From the round's beginning to its end, turn by turn.
public partial class LdCore
{
    const float Mine = 5, Others = 9, SizeSeconds = .5f;

    /// <summary>When the server began it; whoever comes later has played since then.</summary>
    readonly double startTime = LudoPlayingDataManager.StartTimeOfIMNewRound is > 0 and var began ? began : Time.Now;

    /// <param name="isReconnect">One comes into the middle of it.</param>
    /// <param name="countdown">Seconds that are left of the turn.</param>
    public void Init(LudoMdu mdu, PanoramicInfo state, IReadOnlyCollection<UserInfo> users, int startSeat, LudoPreparePropModel model, bool isReconnect, int countdown)
    {
        LudoMdu = mdu;
        LudoGameData.SetPanoramicData(state, users);
        (LudoGameData.turnPlayerSeat, LudoGameData.CountdownSeconds, LudoGameData.LudoPreparePropModel) = (startSeat, countdown, model);
        NeedReconnect = isReconnect;
        if (isReconnect)
            LudoGameData.nReconnectBeginTurnId = LudoGameData.panoramicInfo.roomTurnInfo.turnId;
        NetMgr.Init();
        GameMachine.Start();
    }

    public void Update()
    {
        if (diceController == null)
            return;
        GameMachine.Update();
        NetMgr.Update();
        CharacterMgr.Update();
        SkillMgr.Update();
        diceController.Update();
    }

    internal void InitDice() => diceController = new(this);

    /// <summary>Somebody is on turn.</summary>
    /// <param name="countdown">Seconds that are left; below 0 a whole turn.</param>
    public void TurnChange(int countdown = -1)
    {
        if (CharacterMgr.GetCurPlayer() is not { } pawn || Cameras == null)
            return;
        CharacterMgr.SetPlayerChoose(false, 0, "", PropBackType.AutoTime);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerPropEnd);
        GameMachine.Enter(StateType.LdGameWaitInputState);
        Cameras.SetFullScreen(false);
        SwitchBack(pawn);
        if (pawn.IsMe)
            Map.UpdateArrowPathFx(Map.OneLineCount - pawn.GetLessMapCount() - 1);
        else
            Map.SetArrowPathFxActive(false);
        pawn.PlayDiceDefault();
        foreach (var other in CharacterMgr.listPlayer)
            if (other != pawn && other.CurMapCom.specialType == FlyingTileSpecialType.Start)
                other.Play(AnimState.anim_start);
        LudoTurnStartManager.BroadcastTurnStart(LudoGameData.turnPlayerSeat, countdown);
    }

    /// <summary>Back after a while away: as it is now, and then on from there.</summary>
    public void SmallReconnection(PanoramicInfo state, IReadOnlyCollection<UserInfo> users, int startSeat, int countdown)
    {
        LudoGameData.SetPanoramicData(state, users);
        (LudoGameData.turnPlayerSeat, LudoGameData.CountdownSeconds, LudoGameData.nReconnectBeginTurnId) = (startSeat, countdown, LudoGameData.panoramicInfo.roomTurnInfo.turnId);
        // What is being shown belongs to the past.
        ShowAnew();
        NetMgr.Reconnection();
        if (HasOpened)
            GameMachine.Enter(StateType.LdGameReconnectionState);
        else
            NeedReconnect = true;
    }

    internal void ReconnectionOk()
    {
        NeedReconnect = false;
        GameMachine.Enter(StateType.LdGameWaitInputState);
    }

    /// <summary>While somebody is on the last way home, all is a little faster.</summary>
    public void SetFinalLane(bool isFinal)
    {
        if (isFinal && LudoGameData.isFinalLane)
            return;
        LudoGameData.isFinalLane = isFinal;
        Map.PlayMapVfx(isFinal);
        UIManager.Instance.GetUI<KivoroFramework.LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).Alive()?.SetBgImage(!isFinal);
        PlayUsualMusic();
        if (isFinal)
            LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level6);
    }

    internal void PlayUsualMusic()
    {
        if (LudoGameData.isFinalLane)
            LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmFinaleAccelerate();
        else
            LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmInGame();
    }

    public void Sound(string key) => LudoMdu.CtrlGroup.SoundCtrl.PlayLudoSfxByKey(key);

    /// <summary>The picture follows a pawn.</summary>
    public void SwitchTarget(LdCharacter pawn) => Cameras?.SwitchTarget(pawn?.Avatar.Transform, false, Others, SizeSeconds);

    public void SwitchTarget(int seat) => SwitchTarget(CharacterMgr.GetPlayer(seat));

    /// <summary>From nearer: one may do something.</summary>
    public void SwitchTargetSelf(LdCharacter pawn) => Cameras?.SwitchTargetSelf(pawn?.Avatar.Transform, false, Mine, SizeSeconds);

    /// <summary>To who is on turn.</summary>
    internal void SwitchBack(LdCharacter pawn)
    {
        if (pawn?.IsMe == true)
            SwitchTargetSelf(pawn);
        else
            SwitchTarget(pawn);
    }

    /// <summary>Null for a seat that nobody of the room has.</summary>
    public MemberProxy GetMemberByPlayerSeat(int seat) => LudoMdu?.Model.LudoLiveRoomInfo.Members.Find(m => m.Player.PlayerSeats == seat);

    /// <summary>Who sits there, to whom it may concern.</summary>
    public void ShowCard(int seat)
    {
        if (GetMemberByPlayerSeat(seat) is { } member)
            LudoMdu.CtrlGroup.LudoComponentCtr.OpenLudoProfilePage(member.Uid);
    }

    /// <summary>The pointer is on something of a panel: the board doesn't answer. The panel itself takes no touches.</summary>
    public static bool HandleUIClick() => RaycastUtility.IsPointerOverUIObject();

    public void OnDestroy()
    {
        if (Life.HasEnded)
            return;
        if (LudoMdu != null)
            TrackQuit();
        Life.End();
        CharacterMgr.Destory();
        MapMgr.Destroy();
        if (instance == this)
            instance = null;
    }

    /// <summary>Something that one does on one's turn, or on somebody else's to hurry them.</summary>
    internal void Track(string action) => BusinessTrackHelper.ClickWidget(Tracked(action).SetFriendId(DataManager.GetMyUid()).SetParam("is_turn_user", "1"));

    BusinessTrackHelper.Builder Tracked(string action)
    {
        var turn = LudoGameData.panoramicInfo.roomTurnInfo;
        return new BusinessTrackHelper.Builder().SetPage("PageRumbaloInGame").SetCard("rumbalo_card").SetActionID(action).SetParam("room_id", turn.roomId).SetParam("round_id", turn.roundId);
    }

    void TrackQuit() => BusinessTrackHelper.ClickWidget(Tracked("quit").SetParam("homeowner_user_id", LudoMdu.Model.LudoLiveRoomInfo.HomeOwnerMember?.Uid ?? "").SetParam("duration_time", ((int)(Time.Now - startTime)).ToString()));
}
