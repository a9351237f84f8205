using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;

namespace KivoroGame;

/// <summary>A round, from its beginning or from the middle, to its end.</summary>
public class LudoGamePlayingNode : LudoBaseBusinessNode
{
    public override LudoBusinessNodeType NodeType => Node.LudoGamePlayingNode;

    public LdCore Core { get; private set; }

    LudoSwitchCamSizeCtrl overview;
    LdCharacter touched;

    /// <summary>Of what one takes along, and then the wait for the others.</summary>
    Lifetime choice;

    public override void OnCreate()
    {
        base.OnCreate();
        var world = Game.LudoWorld;
        Life.Pair(world.HideStart, world.HideEnd);
        Core = new(world, LudoMdu.Model.LudoEnvironmentInfo, LudoMdu.SoundCtrl);
        Life.OnEnd(Core.OnDestroy);
        Core.NetMgr.Throws = LudoMdu.GameRoomMgr.Roll;
        Core.NetMgr.Uses = LudoMdu.GameRoomMgr.UseProp;
        overview = new(Core);
        Core.Ended = result => Go(Node.LudoGameSettlementNode, result);
        switch (Told)
        {
            case Ludo.IMNewRoundStart.Message round:
                Begin(round.PanoramicInfo, round.UserInfo, round.TurnPlayerSeat, false, -1);
                break;
            case Ludo.IMGameRoomInfo.Message state:
                Begin(state.PanoramicInfo, state.UserInfo, state.TurnPlayerSeat, true, state.CountdownSeconds);
                break;
        }
    }

    void Begin(PanoramicInfo state, IReadOnlyCollection<UserInfo> users, int turn, bool isRunning, int countdown)
    {
        Life.Play(async () =>
        {
            bool isThere = await Core.Init(state, users, turn, isRunning, countdown);
            LudoMdu.TransitionCtrl.PlayOpenAnim();
            if (isThere || !IsNodeActive())
                return;
            UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
            Go(Node.LudoHomeNode);
        });
        foreach (var told in LudoMdu.GameDataSyncCtrl.SinceStart)
            Core.NetMgr.Receive(told);
        LudoMdu.GameDataSyncCtrl.Hear(Life, Core.NetMgr.Receive);
    }

    protected override void Show()
    {
        Panel(UIType.LudoGamePlayingPanel);
        Front.Hear(LudoMdu.GameRoomMgr.OnRoomOver, () =>
        {
            LudoMdu.Model.LudoLiveRoomInfo.Dispose();
            LudoMdu.GameRoomMgr.StopConference();
            Go(Node.LudoHomeNode);
        });
        choice = Front.Part();
        Front.Hear(MsgType.LudoGameStartLoadOk, () =>
        {
            LudoMdu.TransitionCtrl.PlayOpenAnim();
            _ = new LudoHugeAvatarCtrl(Core.Life, Core, LudoMdu.GameRoomMgr);
            if (Core.IsChoosingProps && Told is Ludo.IMGameRoomInfo.Message state && state.PlayerChosePropInfos.Any(one => Core.LudoGameData.IsMe(one.PlayerSeat)))
                WaitForChoices();
            else if (Core.IsChoosingProps)
                choice.Pair(() => UIManager.Instance.ShowBusinessNodeBindUI(UIType.LudoGamePreparePropPanel, this), () => UIManager.Instance.CloseUI(UIType.LudoGamePreparePropPanel));
        });
        Front.Hear<int, int>(MsgType.LudoTurnStart, (_, _) => choice.End());
    }

    public override void OnPause()
    {
        overview.DeActiveCtrl();
        // "Leave the game?" means nothing once it is over.
        UIManager.Instance.CancelAllDialog();
        LudoUserCtrl.CloseLudoProfilePage();
        GameRoomMgr.CloseKeyBoard();
        GameRoomMgr.HideConversation();
        base.OnPause();
    }

    public override void Update()
    {
        overview.OnUpdate();
        Core.Update();
        if (Core.HasOpened)
            LookForTap();
    }

    /// <summary>On somebody else: one sees who they are, and may mute them.</summary>
    void LookForTap()
    {
        if (Input.IsPointerPressed)
            touched = RaycastUtility.IsPointerOverUIObject() ? null : Core.diceController.Pointed;
        if (Core.Cameras.isPinch)
            touched = null;
        if (!Input.IsPointerReleased || touched == null)
            return;
        if (!touched.IsMe && touched == Core.diceController.Pointed)
            LudoMdu.UserCtrl.OpenLudoProfilePage(touched.RoomUserInfo?.Uid ?? "");
        touched = null;
    }

    public void ChooseProp(int prop, System.Action<bool> then) => LudoMdu.GameRoomMgr.RequestPrepareProp(prop, Front.Guard<bool>(hasIt =>
    {
        then(hasIt);
        // The last one's choice begins the round at once.
        if (hasIt && Core.IsChoosingProps)
            WaitForChoices();
    }));

    void WaitForChoices() => Front.Instead(ref choice).Pair(
        () => LudoMdu.TipsCtrl.ShowTipP2(LanguageManager.Instance.GetStringForKey("ludo_roompage_match_hint_waiting")), LudoMdu.TipsCtrl.HideTips);

    /// <summary>One's pawn goes on by itself.</summary>
    public void AskToLeave() => UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_qutigame_popup_title_confirm")
        .SetPositiveTextKey("ludo_roompage_qutigame_popup_button_quit").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
        .SetPositiveCallBack(Front.Guard(() => LudoMdu.GameRoomMgr.QuitGameRoom(hasLeft =>
        {
            if (hasLeft && IsNodeActive())
                Go(Node.LudoHomeNode);
        }))).Show();
}
