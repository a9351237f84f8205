using System;
using App.Common.Localization;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;
using Track = KivoroGame.LudoBusinessTrackHelper;

namespace KivoroGame;

/// <summary>From here one goes into a round, with strangers, friends or robots.</summary>
public class LudoHomeNode : LudoBaseBusinessNode
{
    /// <summary>Who is told nothing for so long may try again.</summary>
    const float Patience = 15;

    Lifetime waiting;
    bool isEntering;

    public override Node NodeType => Node.LudoHomeNode;

    public override void OnCreate()
    {
        base.OnCreate();
        var entered = LudoMdu.Model.EnterLudoParams;
        LudoMdu.Model.EnterLudoParams = null;
        if (Told is RoomTurnInfo running && running.RoomId != entered?.RoomId)
            Life.AfterFrames(1, () => _ShowRecoveryDialog(running));
        else if (entered is { EnterType: 1 or 2, RoomId.Length: > 0 })
            Life.AfterFrames(1, () => Join(entered.RoomId));
        else if (Told is Ludo.IMGameRoundResult.Message missed)
            Life.AfterFrames(1, () => _ShowGameResultDialog(missed));
        else if (entered is { EnterType: 3 })
            Life.AfterFrames(1, () => _SinglePlayerStartMatch(entered.RoomId));
    }

    protected override void Show()
    {
        isEntering = false;
        // Also when the network was away as one left: nobody is heard from here.
        LudoMdu.GameRoomMgr.StopGroupConversation();
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmTeamWaiting();
        // One has left before there was a board behind the clouds.
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
        var logo = LudoMdu.CtrlGroup.LudoLoadingAnimCtrl;
        Front.Pair(logo.InitLoadingAnim, logo.HideLoadingAnim);
        Panel(UIType.LudoHomePanel);
        var (room, sync) = (LudoMdu.GameRoomMgr, LudoMdu.CtrlGroup.GameDataSyncCtrl);
        Front.Hear(room.OnSelfJoinRoom, _ => room.StartGroupConversation());
        Front.Hear(room.OnRoomGameInfoSync, told =>
        {
            if (told.InfoData?.RoomInfo is { Status: not LudoLiveRoomInfo.Playing })
                GoOn(() => Front.AfterFrames(1, () => Go(Node.LudoRoomPrepareNode)));
        });
        Front.Hear(sync.OnGameStartAction, Play);
        Front.Hear(sync.OnReceivedGameRoomInfoAction, told =>
        {
            if (told is { GameRoundResultInfo: null, PanoramicInfo: not null })
                Play(told);
        });
        // One has come back for the last throw, or let one's pawn go on by itself.
        Front.Hear(sync.OnReceivedGameRoundResultAction, told => GoOn(() => Front.AfterFrames(1, () => Go(Node.LudoGameSettlementNode, told))));
        // Invited while one was in another room.
        if (LudoMdu.Model.EnterLudoParams is not { RoomId: { Length: > 0 } other })
            return;
        LudoMdu.Model.EnterLudoParams = null;
        Front.AfterFrames(1, () => Join(other));
    }

    void Play(IMessage round) => GoOn(() => LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayCloseAnim(Front, () => Go(Node.LudoGamePlayingNode, round)));

    /// <summary>Wherever it leads first.</summary>
    void GoOn(Action go)
    {
        if (isEntering)
            return;
        isEntering = true;
        go();
    }

    void _ShowRecoveryDialog(RoomTurnInfo running)
    {
        Track.ViewDialogHostingPopUp(running.RoundId);
        UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_gamepage_popup_title_backgame").SetContentKey("ludo_gamepage_popup_content_backgame")
            .SetPositiveTextKey("ludo_loadingpage_popup_button_enter").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetPositiveCallBack(Life.Guard(() =>
            {
                Join(running.RoomId);
                Track.ClickDialogHostingPopUp(running.RoundId, true);
            }))
            .SetNegativeCallBack(() => Track.ClickDialogHostingPopUp(running.RoundId, false)).Show();
    }

    /// <summary>It ended while one was away.</summary>
    void _ShowGameResultDialog(Ludo.IMGameRoundResult.Message missed)
    {
        Action show = Life.Guard(() => Go(Node.LudoGameSettlementNode, missed));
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
        if (_CheckResourceVersion())
            Enter(then => UnlessPlaying(then, () =>
            {
                LudoMdu.Model.IsClickToInvite = true;
                LudoMdu.GameRoomMgr.CreateGameRoom(isOpen =>
                {
                    if (!isOpen)
                        LudoMdu.Model.IsClickToInvite = false;
                    then(isOpen);
                });
            }));
    }

    /// <summary>Also back into a room that one is still in.</summary>
    void Join(string room) => Enter(then => LudoMdu.GameRoomMgr.JoinGameRoom(room, then));

    void _SinglePlayerStartMatch(string room) => Enter(then => UnlessPlaying(then, () => LudoMdu.Net.SinglePlayerStartMatch(room, then)));

    /// <summary>Nobody gives up a round that still goes on by a tap on something else.</summary>
    void UnlessPlaying(Action<bool> then, Action begin) => LudoNet.GetPlayingGameRoom(waiting, answer =>
    {
        if (answer.Value?.RoomTurn is { } running)
            _ShowRecoveryDialog(running);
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
