using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Node = KivoroGame.LudoBusinessNodeType;

namespace KivoroGame;

/// <summary>Only lets in whom the game is offered to.</summary>
public class LudoInitNode : LudoBaseBusinessNode
{
    public override LudoBusinessNodeType NodeType => Node.LudoInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        if (UnityGlobalConfigManager.RumbaloSwitch)
            Go(Node.LudoLoadingNode);
    }

    protected override void Show() => Panel(UIType.DefaultFaultPanel);
}

/// <summary>Asks what the game is made of, and whether one still plays.</summary>
public class LudoLoadingNode : LudoBaseBusinessNode
{
    Lifetime trouble;

    public override LudoBusinessNodeType NodeType => Node.LudoLoadingNode;

    protected override void Show()
    {
        LudoNet.GetGameResourceConfig(Front, 0, answer =>
        {
            if (answer.IsUnknown)
            {
                TellTrouble();
                return;
            }
            trouble?.End();
            if (!answer.IsGood || answer.Value.GameBoard == null)
            {
                UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
                LudoMdu.Leave();
                return;
            }
            LudoMdu.Model.LudoEnvironmentInfo = LudoEnvironmentInfo.Of(answer.Value);
            LudoNet.GetPlayingGameRoom(Front, running =>
            {
                if (running.IsUnknown)
                    TellTrouble();
                else
                    Go(Node.LudoHomeNode, running.Value?.RoomTurn);
            });
        });
    }

    /// <summary>It is asked for again and again; meanwhile there is a way out.</summary>
    void TellTrouble() => Front.Instead(ref trouble).Pair(() => UIManager.Instance.ShowUI(UIType.CommonNetErrorPanel), () => UIManager.Instance.CloseUI(UIType.CommonNetErrorPanel));
}

/// <summary>From here one goes into a round, with strangers, friends or robots.</summary>
public class LudoHomeNode : LudoBaseBusinessNode
{
    bool isEntering;

    public override LudoBusinessNodeType NodeType => Node.LudoHomeNode;

    public override void OnCreate()
    {
        base.OnCreate();
        var entered = LudoMdu.Model.EnterLudoParams;
        LudoMdu.Model.EnterLudoParams = null;
        if (Told is RoomTurnInfo running && running.RoomId != entered?.RoomId)
            Life.AfterFrames(1, () => OfferToGoOn(running));
        else if (entered is { EnterType: 1 or 2, RoomId.Length: > 0 })
            Life.AfterFrames(1, () => Join(entered.RoomId));
        else if (entered is { EnterType: 3 })
            Life.AfterFrames(1, () => StartMatch(entered.RoomId));
    }

    protected override void Show()
    {
        isEntering = false;
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmTeamWaiting();
        // One has left before there was a board behind the clouds.
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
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
    void GoOn(System.Action go)
    {
        if (isEntering)
            return;
        isEntering = true;
        go();
    }

    void OfferToGoOn(RoomTurnInfo running) => UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_gamepage_popup_title_backgame").SetContentKey("ludo_gamepage_popup_content_backgame")
        .SetPositiveTextKey("ludo_loadingpage_popup_button_enter").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
        .SetPositiveCallBack(Life.Guard(() => Join(running.RoomId))).Show();

    /// <summary>Also back into a room that one is still in.</summary>
    void Join(string room) => Enter(then => LudoMdu.GameRoomMgr.JoinGameRoom(room, then));

    Lifetime waiting;

    void Wait() => Front.Instead(ref waiting).Pair(() => UIManager.Instance.ShowLoading(), () => UIManager.Instance.HideLoading());

    void EndWaiting() => waiting?.End();

    public void StartMatch(string room = "") => Enter(then => UnlessPlaying(then, () => LudoMdu.Net.SinglePlayerStartMatch(room, then)));

    /// <summary>A room for friends, who are chosen there.</summary>
    public void InviteFriends() => Enter(then => UnlessPlaying(then, () =>
    {
        LudoMdu.Model.IsClickToInvite = true;
        LudoMdu.GameRoomMgr.CreateGameRoom(then);
    }));

    /// <summary>Nobody gives up a round that still goes on by a tap on something else.</summary>
    void UnlessPlaying(System.Action<bool> then, System.Action begin) => LudoNet.GetPlayingGameRoom(waiting, answer =>
    {
        if (answer.Value?.RoomTurn is { } running)
            OfferToGoOn(running);
        else if (answer.IsUnknown)
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        else
        {
            begin();
            return;
        }
        then(false);
    });

    void Enter(System.Action<System.Action<bool>> ask)
    {
        const float longest = 15;
        Wait();
        // Who is told nothing may try again.
        waiting.After(longest, EndWaiting);
        ask(isIn =>
        {
            if (!isIn)
                EndWaiting();
        });
    }
}
