using App.Common.Localization;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;

namespace KivoroGame;

/// <summary>A round, from its beginning or from the middle, to its end.</summary>
public class LudoGamePlayingNode : LudoBaseBusinessNode
{
    public override LudoBusinessNodeType NodeType => Node.LudoGamePlayingNode;

    public LdCore Core { get; private set; }

    /// <summary>Of what one takes along, and then the wait for the others.</summary>
    Lifetime choice;

    public override void OnCreate()
    {
        base.OnCreate();
        var world = Game.LudoWorld;
        Life.Pair(world.HideStart, world.HideEnd);
        Core = LdCore.Begin();
        Life.OnEnd(Core.OnDestroy);
        Core.Ended = result => Go(Node.LudoGameSettlementNode, result);
        Core.Failed = () =>
        {
            LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
            UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
            Go(Node.LudoHomeNode);
        };
        var times = LudoMdu.Model.LudoEnvironmentInfo.GameLogicShow;
        switch (Told)
        {
            case Ludo.IMNewRoundStart.Message round:
                Core.Init(LudoMdu, round.PanoramicInfo, round.UserInfo, round.TurnPlayerSeat, new()
                {
                    PropIdList = [.. round.CanChosePropIds], ChosePropCountDownSeconds = times.ChosePropCountDown, NewRoundAssetSeconds = times.NewRoundAssetMills / 1000,
                }, false, -1);
                break;
            case Ludo.IMGameRoomInfo.Message state:
                Core.Init(LudoMdu, state.PanoramicInfo, state.UserInfo, state.TurnPlayerSeat, new()
                {
                    IsReconnectEntry = true, PropIdList = [.. state.CanChosePropIds], HaveBeenChosenPropInfoList = [.. state.PlayerChosePropInfos],
                    ChosePropCountDownSeconds = state.ChosePropCountdownSeconds, IsAllChosenProp = state.PlayerChosePropInfos.Count == state.PanoramicInfo.PlayerInfos.Count,
                }, true, state.CountdownSeconds);
                break;
        }
    }

    protected override void Show()
    {
        Panel(UIType.LudoGamePlayingPanel);
        LudoMdu.CtrlGroup.LudoSwitchCamSizeCtrl.ActiveCtrl();
        Front.Hear(LudoMdu.GameRoomMgr.OnRoomOver, () =>
        {
            LudoMdu.Model.LudoLiveRoomInfo.Dispose();
            LudoMdu.GameRoomMgr.StopConference();
            Go(Node.LudoHomeNode);
        });
        choice = Front.Part();
        Front.Hear(MsgType.LudoGameStartLoadOk, () =>
        {
            LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
            _ = new LudoHugeAvatarCtrl(Core.Life, Core, LudoMdu.GameRoomMgr);
            if (Core.IsChoosingProps && Core.LudoGameData.LudoPreparePropModel.HaveBeenChosenPropInfoList.Exists(one => Core.LudoGameData.IsMe(one.PlayerSeat)))
                WaitForChoices();
            else if (Core.IsChoosingProps)
                choice.Pair(() => UIManager.Instance.ShowBusinessNodeBindUI(UIType.LudoGamePreparePropPanel, this), () => UIManager.Instance.CloseUI(UIType.LudoGamePreparePropPanel));
        });
        Front.Hear<int, int>(MsgType.LudoTurnStart, (_, _) => choice.End());
    }

    public override void OnPause()
    {
        LudoMdu.CtrlGroup.LudoSwitchCamSizeCtrl.DeActiveCtrl();
        // "Leave the game?" means nothing once it is over.
        UIManager.Instance.CancelAllDialog();
        LudoComponentCtr.CloseLudoProfilePage();
        LudoMessageCtrl.CloseKeyBoard();
        GameRoomMgr.HideConversation();
        base.OnPause();
    }

    public override void Update() => Core.Update();

    public void ChooseProp(int prop, System.Action<bool> then) => LudoMdu.Net.RequestPrepareProp(LudoMdu.Model.Turn, prop, Front.Guard<bool>(hasIt =>
    {
        then(hasIt);
        // The last one's choice begins the round at once.
        if (hasIt && Core.IsChoosingProps)
            WaitForChoices();
    }));

    void WaitForChoices() => Front.Instead(ref choice).Pair(
        () => LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipP2(LanguageManager.Instance.GetStringForKey("ludo_roompage_match_hint_waiting")), LudoMdu.CtrlGroup.LudoTipsCtrl.HideTips);

    /// <summary>One's pawn goes on by itself.</summary>
    public void AskToLeave() => UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_qutigame_popup_title_confirm")
        .SetPositiveTextKey("ludo_roompage_qutigame_popup_button_quit").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
        .SetPositiveCallBack(Front.Guard(() => LudoMdu.GameRoomMgr.QuitGameRoom(hasLeft =>
        {
            if (hasLeft && IsNodeActive())
                Go(Node.LudoHomeNode);
        }))).Show();
}
