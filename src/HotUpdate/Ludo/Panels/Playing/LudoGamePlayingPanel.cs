using System.Collections.Generic;
using System.Linq;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

namespace KivoroFramework;

/// <summary>Over the board: how far each one is, how long a turn lasts, what one has and may say, and the way out.</summary>
public partial class LudoGamePlayingPanel : LudoBasePanel<APP.LudoGamePlayingPanelRef, LudoGamePlayingNode>
{
    /// <summary>Below the way.</summary>
    const float TipsPlace = 246;

    /// <summary>Half the bar and a margin.</summary>
    const float FromCorner = -390;

    static readonly FlyingColor[] seats = [FlyingColor.Red, FlyingColor.Green, FlyingColor.Blue, FlyingColor.Yellow];

    readonly Dictionary<FlyingColor, LudoAvatarSliderItem> AvatarSliderDic = [];

    /// <summary>Since it was opened last.</summary>
    Lifetime shown;

    static LdGameData Data => LdCore.CurGameData;

    public override void OnAwake()
    {
        base.OnAwake();
        var sample = viewRef.LudoAvatarSliderRoundImg;
        foreach (var seat in seats)
        {
            var head = EngineObject.Instantiate(sample.SceneObject);
            head.Name = "LudoAvatarSliderRoundImg" + seat;
            head.Transform.SetParent(sample.Transform.Parent, false);
            head.SetActive(true);
            AvatarSliderDic.Add(seat, head.Get<LudoAvatarSliderItem>());
        }
        viewRef.BtnReturnCancel.OnClick.Add(OnClickReturnCancelBtn);
        InitListener();
        InitPropButtons();
        InitTextEvents();
        this.Life.Hear(MsgType.LudoGameStartLoadOk, InitAvatarSlider);
        this.Life.Hear<int>(MsgType.LudoConnect, OnReceiveLudoConnect);
        this.Life.Hear<FlyingColor, int, int>(MsgType.PlayerLessCount, OnReceivePlayerLessCount);
        this.Life.Hear<string, PropItem>(MsgType.MySelectPropEnter, OnReceiveMySelectPropEnter);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        this.Life.Instead(ref shown).Hear(LudoMdu.CtrlGroup.GameDataSyncCtrl.OnReceivedGameBotChoosePropAction, OnReceivedGameBotChoosePropAction);
        PlaceTalkBar();
        InitAvatarSlider();
        if (GetAllMembersList().Count == 0)
            return;
        SetBgImage(true);
        InitPropList();
        FillActionListData();
        InitMicrophone();
        ClearNewGuideForProp();
        InitMachine();
        Tips.PlaceTips(TipsPlace);
        ShowTipP2("ludo_gamepage_top_tips_begins");
    }

    public override void ScreenResolutionChange() => PlaceTalkBar();

    /// <summary>In a wide window one's own figure stands in the middle, as low as the bar: that goes to the corner.</summary>
    void PlaceTalkBar()
    {
        bool isWide = Screen.Width > Screen.Height;
        foreach (var rect in (RectTransform[])[viewRef.TalkBar.Get<RectTransform>(), viewRef.LudoGameActionDialog.Get<RectTransform>()])
        {
            rect.AnchorMin = rect.AnchorMax = new(isWide ? 1 : .5f, 0);
            rect.AnchoredPosition = rect.AnchoredPosition with { X = isWide ? FromCorner : 0 };
        }
    }

    static AvatarProfileMemberModel GetMemberByPlayerSeat(int playerSeat) => GetAllMembersList().FirstOrDefault(m => m.PlayerInfo.PlayerSeatIndex == playerSeat);

    static AvatarProfileMemberModel GetMemberByUserId(string userId) => GetAllMembersList().FirstOrDefault(m => m.UserInfo.Uid == userId);

    /// <summary>As the pawns stand by now; before there are any, at the start.</summary>
    void InitAvatarSlider()
    {
        FillAllMembersList();
        if (GetAllMembersList().Count == 0)
        {
            YLog.Error("Nobody plays: the panel closes");
            PopCurrentNode();
            return;
        }
        foreach (var member in GetAllMembersList())
        {
            var pawn = LdCore.CurCharacterMgr.GetPlayer(member.PlayerInfo.PlayerSeatIndex);
            int all = LdCore.CurMap.OneLineCount;
            AvatarSliderDic[member.PlayerInfo.playerSeat].SetData(new() { Member = member, TheLessCount = pawn?.GetLessMapCount() ?? all, AllCount = all });
        }
        LudoPlayingAvatarSliderManager.UpdateUIToCommonSlider(viewRef.LudoAvatarSliderRoundImgCommon, AvatarSliderDic);
    }

    /// <summary>The bar takes over their colour.</summary>
    public void ShowTurnPlayer()
    {
        IsCanCheckTurnTextAfterMySelectPropEnd = true;
        LudoPlayingAvatarSliderManager.UpdateUIToCommonSlider(viewRef.LudoAvatarSliderRoundImgCommon, AvatarSliderDic);
    }

    void OnReceiveMySelectPropEnter(string playingUserId, PropItem propItem) => SetBgImage(false);

    void OnReceivePlayerLessCount(FlyingColor playerSeatColor, int lessCount, int allCount) => UpdateAvatarSlider(playerSeatColor, lessCount, allCount);

    public void UpdateAvatarSlider(FlyingColor playerSeatColor, int lessCount, int allCount)
    {
        AvatarSliderDic.GetValueOrDefault(playerSeatColor)?.UpdateValue(lessCount, allCount);
        LudoPlayingAvatarSliderManager.UpdateUIToCommonSlider(viewRef.LudoAvatarSliderRoundImgCommon, AvatarSliderDic);
    }

    /// <summary>The light behind what one reads at the top. On the last way home the board has its own.</summary>
    public void SetBgImage(bool isOn) => viewRef.BgImage.Enabled = isOn && !Data.isFinalLane;

    /// <summary>One's pawn goes on by itself. People, unlike robots, would miss one.</summary>
    public void ShowDialogForSecondRetain()
    {
        var dialog = UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_qutigame_popup_title_confirm")
            .SetPositiveTextKey("ludo_roompage_qutigame_popup_button_quit").SetNegativeTextKey("global_popupbutton_general_center_think").SetShowCancel(false)
            .SetPositiveCallBack(this.Life.Guard(() => LudoMdu.GameRoomMgr.QuitGameRoom(hasLeft =>
            {
                if (hasLeft && LudoMdu.BusinessNodeManager.GetCurrentNode() is LudoGamePlayingNode)
                    PopCurrentNode();
            })));
        if (GetAllMembersList().Count(m => !m.PlayerInfo.isBot) > 1)
            dialog.SetContentKey("ludo_roompage_qutigame_popup_content_confirm");
        dialog.Show();
    }

    void OnClickReturnCancelBtn() => ShowDialogForSecondRetain();

    public void PopCurrentNode() => CurrentNode?.Pop();

    /// <summary>Back after a while away.</summary>
    void OnReceiveLudoConnect(int countdownSeconds)
    {
        SetRemainingCountDownSecondsNumber(countdownSeconds);
        // Nobody is on turn while all still choose what they take along.
        if (!LdCore.Instance.IsChoosingProps)
            StartCountDown();
        InitAvatarSlider();
    }

    public override void OnClose()
    {
        base.OnClose();
        shown?.End();
        TurnIsUsedDic.Clear();
        (IsCanCheckTurnTextAfterMySelectPropEnd, IsDoneToastChosenPrepareProp) = (true, false);
        DestroyMachine();
        ClearAllMembersList();
        LudoMdu.CtrlGroup.LudoTipsCtrl.HideTips();
        NativeDialogWidget.Instance.HideLudoImageDialog();
    }

    /// <summary>The back key takes back what one is about to do, then it asks as the button does.</summary>
    public override bool OnEscape()
    {
        if (viewRef.LudoGameActionDialog.IsInScreen)
            OnClickActionListBtn();
        else if (MayTakeBack)
            OnClickReturnBackBtn();
        else
            ShowDialogForSecondRetain();
        return true;
    }
}
