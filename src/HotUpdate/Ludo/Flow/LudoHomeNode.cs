using System;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;
using Track = KivoroGame.LudoBusinessTrackHelper;

namespace KivoroGame;

/// <summary>From here one goes into a round, with strangers, friends or robots.</summary>
public class LudoHomeNode : LudoBaseBusinessNode
{
    /// <summary>What was found while the game was loaded: nothing, a round that still runs, or one that has ended meanwhile.</summary>
    internal const string Type = "type";

    internal const int Nothing = 0, Running = 1, Ended = 2;

    /// <summary>Who is told nothing for so long may try again.</summary>
    const float Patience = 15;

    Lifetime waiting;
    Ludo.IMGameRoomInfo.Message _cacheGameRoomInfoMsg;
    int enterType;
    bool _isClickToInviteBtn, _waitForGameing, isEntering;

    public override Node NodeType => Node.LudoHomeNode;

    public LudoLoadingAnimCtrl LudoLoadingAnimCtrl => LudoMdu.CtrlGroup.LudoLoadingAnimCtrl;

    public override void OnCreate()
    {
        base.OnCreate();
        enterType = Intent?.GetExtraWithDefault(Type, Nothing) ?? Nothing;
        // The page comes first.
        Life.AfterFrames(1, _CheckEnterType);
    }

    /// <summary>Nobody who is awaited on the board is led elsewhere; into that very room one goes at once.</summary>
    void _CheckEnterType()
    {
        var entered = LudoMdu.Model.EnterLudoParams ?? new();
        LudoMdu.Model.EnterLudoParams = null;
        if (enterType == Running && Extra<RoomTurnInfo>("RoomTurnInfo") is { } turn && turn.RoomId != entered.RoomId)
            _ShowRecoveryDialog(turn.RoomId, turn.RoundId);
        else if (entered is { EnterType: 1 or 2, RoomId.Length: > 0 })
            _InvitedToRoom(entered.RoomId);
        else if (enterType == Ended)
            _ShowGameResultDialog();
        else if (entered.EnterType == 3)
            _SinglePlayerStartMatch(entered.RoomId);
    }

    public override void OnNewIntent(BusinessNodeIntent intent)
    {
        base.OnNewIntent(intent);
        // Invited while one was in another room.
        if (intent != null && intent.GetExtra("roomId", out var room) && room is string { Length: > 0 } id)
            Life.AfterFrames(1, () => _InvitedToRoom(id));
    }

    protected override void Show()
    {
        _waitForGameing = isEntering = false;
        _cacheGameRoomInfoMsg = null;
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmTeamWaiting();
        // One has left before there was a board behind the clouds.
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
        Front.Pair(LudoLoadingAnimCtrl.InitLoadingAnim, LudoLoadingAnimCtrl.HideLoadingAnim);
        Panel(UIType.LudoHomePanel);
        var (room, sync) = (LudoMdu.GameRoomMgr, LudoMdu.CtrlGroup.GameDataSyncCtrl);
        Front.Hear(room.OnSelfJoinRoom, _OnSelfJoinRoom);
        Front.Hear(room.OnRoomGameInfoSync, _OnRoomGameInfoSync);
        Front.Hear(sync.OnGameStartAction, _OnGameStart);
        Front.Hear(sync.OnReceivedGameRoomInfoAction, _OnReceivedGameRoomInfo);
        // One has come back for the last throw, or let one's pawn go on by itself.
        Front.Hear(sync.OnReceivedGameRoundResultAction, told => GoOn(() =>
        {
            // Nobody goes back into a round that is over.
            UIManager.Instance.CancelAllDialog();
            Front.AfterFrames(1, () => PushLudoGameSettlementNode(told.GameRoundResultInfo, told.RoomTurnInfo, told.UserInfo));
        }));
        // Also when the network was away as one left: nobody is heard from here.
        room.StopGroupConversation();
    }

    void _OnSelfJoinRoom(IMRoomGameSelfJoinMsg joined) => LudoMdu.GameRoomMgr.StartGroupConversation(() => waiting?.End());

    /// <summary>The phone has entered the room's conversation.</summary>
    void _OnRoomGameInfoSync(IMRoomGameInfoSyncMsg told)
    {
        GameRoomMgr.StopGroupInTimer();
        if (told.Code != (int)Code.ScSuccess)
        {
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            return;
        }
        if (told.InfoData.RoomInfo.Status != (int)LudoRoomPrepareNode.RoomStatus.Start)
        {
            GoOn(() => Front.AfterFrames(1, () =>
            {
                var intent = new BusinessNodeIntent().PutExtra(LudoGameConst.IsClickToInviteBtn, _isClickToInviteBtn);
                _isClickToInviteBtn = false;
                Push(Node.LudoRoomPrepareNode, intent);
            }));
            return;
        }
        _waitForGameing = true;
        if (_cacheGameRoomInfoMsg != null)
            _OnReceivedGameRoomInfo(_cacheGameRoomInfoMsg);
    }

    /// <summary>Round and room come in either order; one goes into the round when both are known.</summary>
    void _OnReceivedGameRoomInfo(Ludo.IMGameRoomInfo.Message told)
    {
        if (!_waitForGameing)
            _cacheGameRoomInfoMsg = told;
        else if (told is { GameRoundResultInfo: null, PanoramicInfo: not null })
            Play("GameRoomInfo", told);
    }

    void _OnGameStart(Ludo.IMNewRoundStart.Message round) => Play("Message", round);

    void Play(string kind, IMessage round)
    {
        GameRoomMgr.StopGroupInTimer();
        GoOn(() => LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayCloseAnim(Front, () => Push(Node.LudoGamePlayingNode, new BusinessNodeIntent().PutExtra(kind, round))));
    }

    /// <summary>Wherever it leads first.</summary>
    void GoOn(Action go)
    {
        if (isEntering)
            return;
        isEntering = true;
        go();
    }

    void _ShowRecoveryDialog(string roomId, string roundId)
    {
        if (string.IsNullOrEmpty(roomId))
            return;
        Track.ViewDialogHostingPopUp(roundId);
        UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_gamepage_popup_title_backgame").SetContentKey("ludo_gamepage_popup_content_backgame")
            .SetPositiveTextKey("ludo_loadingpage_popup_button_enter").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetPositiveCallBack(Life.Guard(() =>
            {
                _InvitedToRoom(roomId);
                Track.ClickDialogHostingPopUp(roundId, true);
            }))
            .SetNegativeCallBack(() => Track.ClickDialogHostingPopUp(roundId, false)).Show();
    }

    /// <summary>It ended while one was away.</summary>
    void _ShowGameResultDialog()
    {
        Action show = Life.Guard(() => Push(Node.LudoGameSettlementNode, Intent));
        UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_gamepage_popup_title_toresultpage").SetPositiveTextKey("global_popupbutton_general_center_known").SetShowCancel(false)
            .SetPositiveCallBack(show).SetCanceledCallBack(show).Show();
    }

    bool _CheckResourceVersion()
    {
        string why = !LudoMdu.Model.EnvironmentIsNewest ? "ludo_loadingpage_toast_update" : !LudoMdu.Model.ResPackageVersionSupport ? "global_general_tip_toast_restart" : null;
        if (why != null)
            UIManager.Instance.ShowMessageWithKey(why);
        return why == null;
    }

    public void OnStartBtnClick()
    {
        if (_CheckResourceVersion())
            _SinglePlayerStartMatch("");
    }

    /// <summary>A room for friends, who are chosen there.</summary>
    public void OnInviteBtnClick()
    {
        if (!_CheckResourceVersion())
            return;
        _isClickToInviteBtn = true;
        _CreateRoom();
    }

    public static void OnReturnBtnClick() => LudoMdu.Leave();

    public static void OnIntroduceBtnClick() => LudoLoadingNode.OnIntroduceBtnClick();

    void _CreateRoom() => Enter(then => UnlessPlaying(then, () => LudoMdu.GameRoomMgr.CreateGameRoom(then)));

    /// <summary>Also back into a room that one is still in.</summary>
    void _InvitedToRoom(string room)
    {
        _isClickToInviteBtn = false;
        Enter(then => LudoMdu.GameRoomMgr.JoinGameRoom(room, then));
    }

    void _SinglePlayerStartMatch(string room)
    {
        _isClickToInviteBtn = false;
        Enter(then => UnlessPlaying(then, () => LudoMdu.Net.SinglePlayerStartMatch(room, then)));
    }

    /// <summary>Nobody gives up a round that still goes on by a tap on something else.</summary>
    void UnlessPlaying(Action<bool> then, Action begin) => LudoNet.GetPlayingGameRoom(waiting, answer =>
    {
        if (answer.Value?.RoomTurn is { } running)
            _ShowRecoveryDialog(running.RoomId, running.RoundId);
        else if (answer.IsUnknown)
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        else
        {
            begin();
            return;
        }
        then(false);
    });

    void Enter(Action<Action<bool>> ask)
    {
        var ctrl = LudoMdu.CtrlGroup.LudoCommonWaitingCtrl;
        var mine = Front.Instead(ref waiting);
        mine.Pair(ctrl.ShowWaiting, ctrl.HideWaiting);
        mine.After(Patience, mine.End);
        ask(isIn =>
        {
            if (!isIn)
                mine.End();
        });
    }
}
