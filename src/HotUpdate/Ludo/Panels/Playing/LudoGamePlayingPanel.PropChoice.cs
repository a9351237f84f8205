using System.Collections.Generic;
using System.Linq;
using framework.common;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

namespace KivoroFramework;

public enum EMachineState { PropUnSelect, PropSelected }

// Before the throw one thing may be used on somebody. All see who is being thought of.
public partial class LudoGamePlayingPanel
{
    /// <summary>Nobody thinks of anything any more.</summary>
    public const int NoProp = -1;

    /// <summary>Turns in which one has used something: one thing in each.</summary>
    readonly HashSet<long> TurnIsUsedDic = [];

    /// <summary>In this turn.</summary>
    public bool HasUsedProp => TurnIsUsedDic.Contains(Data.panoramicInfo.roomTurnInfo.turnId);

    public Fsm<LudoGamePlayingPanel> UIMachine { get; private set; }

    /// <summary>Whom it may hit, by seat.</summary>
    public List<AvatarProfileMemberModel> CurrentPropChooseMemberList { get; } = [];

    void InitMachine()
    {
        DestroyMachine();
        UIMachine = Fsm<LudoGamePlayingPanel>.Create(this);
        UIMachine.Register<LudoPlayingUIPropUnSelectState>();
        UIMachine.Register<LudoPlayingUIPropSelectedState>();
        ChangeMachineState(EMachineState.PropUnSelect);
    }

    void DestroyMachine()
    {
        UIMachine?.ExitCurrentState();
        UIMachine = null;
    }

    /// <param name="goesOn">The turn has time left.</param>
    public void ChangeMachineState(EMachineState state, bool goesOn = false)
    {
        if (!IsEqualCurrentState(state))
            UIMachine?.ChangeState((int)state, goesOn);
    }

    bool IsEqualCurrentState(EMachineState state) => UIMachine?.GetCurStateIndex() == (int)state;

    public static bool IsMyTurn() => Data.turnPlayerSeat == MyPlayerSeatInGamePlaying;

    public static AvatarProfileMemberModel GetCurrentTurnMember() => GetMemberByPlayerSeat(Data.turnPlayerSeat);

    public static bool IsIHavePropList() => Data.GetMyPlayerInfo()?.HasPropNum > 0;

    public void SyncUsingPropState(int prop, IReadOnlyCollection<int> seats) => LudoMdu.CtrlGroup.GameDataSyncCtrl.SyncUsingPropState(prop, seats);

    public void ExitProSelectState()
    {
        if (IsEqualCurrentState(EMachineState.PropSelected))
            ChangeMachineState(EMachineState.PropUnSelect, IsGoOnCountDown);
    }

    /// <summary>Not again for whoever has thought of something in this turn.</summary>
    public bool IsCanShowPropListUI() => UIMachine?.GetCurState() is not LudoPlayingUIPropUnSelectState { IsGoOnCountDown: true };

    /// <summary>What is being explained stays to be read.</summary>
    public void CheckPropClose()
    {
        if (!IsShowGuideDialog)
            SwitchPropExpandBtn(false);
    }

    /// <summary>One has decided, or wants to see the board.</summary>
    public void HandleConfirmUI()
    {
        HideNewGuideUI();
        OpenPropAvatarList(false, false);
        ClosePropListAnimationWhenClick();
    }

    /// <summary>Bright is what one could use now. A pale one still says why not.</summary>
    public void ShowPropButtons()
    {
        bool isOpen = LdCore.Instance.CanRoll() && !HasUsedProp;
        foreach (var button in PropButtons)
            if (button.CurrentConfigItemModel == CurGamePlayingPropItem)
                button.OnSelected();
            else if (isOpen && CurGamePlayingPropItem == null)
                button.RevertToCanSelect();
            else
                button.UnSelected();
    }

    void OnClickPropItem(PropItem row)
    {
        bool isChosen = IsEqualCurrentState(EMachineState.PropSelected);
        if (row == CurGamePlayingPropItem)
            return;
        if (!IsMyTurn() || !isChosen && !LdCore.Instance.CanRoll())
            ToastNotAvailableAtThisTime();
        else if (HasUsedProp)
            ToastOnlyOneEveryTurn();
        else if (IsCanSelectForPropId(row.PropId))
            Choose(row, isChosen);
    }

    static void ToastNotAvailableAtThisTime() => UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_cannotuseprop");

    static void ToastOnlyOneEveryTurn() => UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_onlyone");

    bool IsCanSelectForPropId(int prop)
    {
        if (Data.GetPropPlayerList(prop).Count >= Data.ItemSelectNum(prop))
            return true;
        UIManager.Instance.ShowMessageWithKey("ludo_gamepage_toast_stealprop_nobody");
        return false;
    }

    /// <param name="isSwitch">Instead of another thing.</param>
    void Choose(PropItem row, bool isSwitch)
    {
        HideNewGuideUI();
        CurGamePlayingPropItem = row;
        Messenger.Broadcast(MsgType.MySelectPropEnter, DataManager.GetMyUid(), row);
        SyncUsingPropState(row.PropId, []);
        if (isSwitch)
            (UIMachine.GetCurState() as LudoPlayingUIPropSelectedState)?.ShowCandidates(false);
        else
            ChangeMachineState(EMachineState.PropSelected);
        ShowPropButtons();
    }

    /// <summary>There is no way back.</summary>
    public void UseProp()
    {
        var (prop, seats, turn) = (CurGamePlayingPropItem, TargetPlayerSeats.ToArray(), Data.panoramicInfo.roomTurnInfo.turnId);
        TurnIsUsedDic.Add(turn);
        IsCanCheckTurnTextAfterMySelectPropEnd = false;
        HandleConfirmUI();
        FillHurtTextAfterKey(prop.PropId, seats);
        PauseCountDown();
        Messenger.Broadcast(MsgType.MySelectPropEnd, prop, PropBackType.PropUse);
        LdCore.CurNetMgr.RequestUseProp(prop.PropId, seats, () =>
        {
            // Nothing has come of it: one may try again.
            TurnIsUsedDic.Remove(turn);
            if (turn != Data.panoramicInfo.roomTurnInfo.turnId)
                return;
            IsCanCheckTurnTextAfterMySelectPropEnd = true;
            ExitProSelectState();
        });
    }

    public void ClearTurnAndPropItemData()
    {
        CurGamePlayingPropItem = null;
        TargetPlayerSeats.Clear();
    }

    /// <summary>One of those whom it may hit, on the bar above the props.</summary>
    public ProfileAvatarItemSample AddCandidate(AvatarProfileMemberModel member, System.Action<AvatarProfileMemberModel, bool> clicked)
    {
        var made = EngineObject.Instantiate(viewRef.ProfilePicItemSample);
        made.Name = "Target" + member.PlayerInfo.PlayerSeatIndex;
        made.Transform.SetParent(viewRef.PropAvatarListContent.Transform, false);
        made.SetActive(true);
        var item = made.Get<ProfileAvatarItemSample>();
        item.SetData(member, clicked);
        return item;
    }

    /// <param name="isReady">As many are chosen as it needs.</param>
    public void ShowConfirm(int chosen, int wanted, bool isReady)
    {
        viewRef.PlayingConfirmBtn.SceneObject.SetActive(IsMyTurn());
        viewRef.ConfirmText.Text = Text("global_popupbutton_general_center_confirm") + (wanted > 1 ? $" ({chosen}/{wanted})" : "");
        viewRef.ConfirmSelectImg.Enabled = isReady;
        viewRef.ConfirmUnSelectImg.Enabled = !isReady;
        viewRef.ConfirmText.Color = isReady ? silent : pale;
    }

    public Signal Confirmed => viewRef.PlayingConfirmBtn.OnClick;
}
