/*
 * Runs the panel while a prop is being aimed: it shows a head for each possible target and keeps
 * the marks, the text and the confirm button in step with TargetPlayerSeats. Choices come from
 * clicks here, from the 3D board or from the player on turn elsewhere, and all of them end in
 * Refresh. Only clicks are broadcast and synced; mirrored choices are not sent on, so they don't
 * echo. CurGamePlayingPropItem must be set before entering, because ShowCandidates reads it at
 * once.
 */
using System.Collections.Generic;
using System.Linq;
using framework.common;
using Kivoro.Unity.Im.Ludo;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

namespace KivoroFramework;

/// <summary>Something has been taken out of a pocket: whom is it for? Who isn't on turn sees what the one on turn thinks.</summary>
public class LudoPlayingUIPropSelectedState : State<LudoGamePlayingPanel>
{
    /// <summary>
    /// Holds the subscriptions of one stay in this state. OnExit ends it, so entering again doesn't
    /// leave old handlers beside the new ones.
    /// </summary>
    Lifetime entered;
    int maxSelectCount = 1;

    static LdGameData Data => LdCore.CurGameData;

    /// <summary>
    /// Clicks are trimmed to the maximum, but mirrored seats are taken as they come, hence at least
    /// and not exactly.
    /// </summary>
    bool IsConfirmReady => TargetPlayerSeats.Count >= maxSelectCount;

    public override int GetStateType() => (int)EMachineState.PropSelected;

    public override void OnEnter(LudoGamePlayingPanel owner, object data)
    {
        base.OnEnter(owner, data);
        entered = owner.Life.Part();
        entered.Hear<int, int>(MsgType.LudoTurnStart, OnTurnStart);
        entered.Hear(MsgType.LudoGameTurnEndAutoDice, owner.CountDownToZero);
        entered.Hear<long, List<int>>(MsgType.MySelectPropPlayingFrom3D, (_, seats) => MirrorTargets(seats));
        entered.Hear(LdCore.CurLudoMdu.CtrlGroup.GameDataSyncCtrl.OnReceivedUsingPropAction, OnPeerChoice);
        entered.Pair(() => owner.Confirmed.Add(Confirm), () => owner.Confirmed.Remove(Confirm));
        ShowCandidates(true);
    }

    void OnTurnStart(int seat, int countdown)
    {
        // The change must come first, as GetCurState gives the new state only afterwards.
        Owner.ChangeMachineState(EMachineState.PropUnSelect);
        // It came too late to hear of it.
        (Owner.UIMachine.GetCurState() as LudoPlayingUIPropUnSelectState)?.OnTurnStart(seat, countdown);
    }

    public void ShowCandidates(bool hasAnimation)
    {
        // Heads and targets of the prop before must go first, since this also runs when the player
        // on turn switches props.
        Clear();
        var prop = CurGamePlayingPropItem;
        maxSelectCount = Data.ItemSelectNum(prop.PropId);
        var seats = Data.GetPropPlayerList(prop.PropId);
        foreach (var member in GetAllMembersList().Where(m => seats.Contains(m.PlayerInfo.PlayerSeatIndex)))
        {
            member.MonoItem = Owner.AddCandidate(member, OnClickTarget);
            Owner.CurrentPropChooseMemberList.Add(member);
        }
        Owner.OpenPropAvatarList(true, hasAnimation);
        Refresh();
    }

    void Refresh()
    {
        foreach (var member in Owner.CurrentPropChooseMemberList)
            if (TargetPlayerSeats.Contains(member.PlayerInfo.PlayerSeatIndex))
                member.MonoItem.OnSelected();
            else
                member.MonoItem.UnSelected();
        Owner.FillWillReturnTextAfterKeyWhenChoose(CurGamePlayingPropItem, TargetPlayerSeats);
        Owner.ShowConfirm(TargetPlayerSeats.Count, maxSelectCount, IsConfirmReady);
    }

    /// <summary>The oldest choice makes room for the newest.</summary>
    void OnClickTarget(AvatarProfileMemberModel member, bool isChecked)
    {
        if (!LudoGamePlayingPanel.IsMyTurn() || CurGamePlayingPropItem is not { } prop)
            return;
        int seat = member.PlayerInfo.PlayerSeatIndex;
        if (!Data.ItemCanSelect(prop.PropId, seat))
        {
            // Something has happened to them meanwhile.
            UIManager.Instance.ShowMessageWithKey(member.IsMe && prop.PropId != LdSkillMgr.Swap ? "ludo_gamepage_toast_cannotchooseme" : prop.UnUseNoticeKey);
            // Puts the clicked head's mark back to what TargetPlayerSeats says.
            Refresh();
            return;
        }
        // Taking the seat out first keeps it from standing there twice. With a maximum of 2,
        // choosing 0 after [1, 3] gives [1, 3, 0], and dropping the first leaves [3, 0].
        TargetPlayerSeats.Remove(seat);
        if (isChecked)
            TargetPlayerSeats.Add(seat);
        if (TargetPlayerSeats.Count > maxSelectCount)
            TargetPlayerSeats.RemoveAt(0);
        Refresh();
        // Who listens keeps what they were told.
        var targets = new List<int>(TargetPlayerSeats);
        Messenger.Broadcast(MsgType.MySelectPropPlayingFrom2D, (long)prop.PropId, targets);
        Owner.SyncUsingPropState(prop.PropId, targets);
    }

    void MirrorTargets(IEnumerable<int> seats)
    {
        // The list is emptied before seats is read, so seats must not be TargetPlayerSeats itself.
        TargetPlayerSeats.Clear();
        TargetPlayerSeats.AddRange(seats);
        Refresh();
    }

    void OnPeerChoice(LudoUsingPropMsg told)
    {
        // Only the player on turn is heard, and never during one's own turn.
        if (LudoGamePlayingPanel.IsMyTurn() || Data.GetUid(Data.turnPlayerSeat) != told.Uid)
            return;
        if (told.PropId == LudoGamePlayingPanel.NoProp)
        {
            Owner.ExitProSelectState();
            return;
        }
        if (Data.GetItemData((int)told.PropId) is not { } row)
            return;
        if (row != CurGamePlayingPropItem)
        {
            // Set before ShowCandidates, which builds the heads from it and empties the targets;
            // that is why the mirroring follows. For the same prop the heads stay.
            CurGamePlayingPropItem = row;
            ShowCandidates(false);
        }
        MirrorTargets(told.TargertPlayerSeats);
    }

    void Confirm()
    {
        if (IsConfirmReady && LudoGamePlayingPanel.IsMyTurn())
            Owner.UseProp();
    }

    void Clear()
    {
        TargetPlayerSeats.Clear();
        foreach (var member in Owner.CurrentPropChooseMemberList)
        {
            EngineObject.DestroyNow(member.MonoItem.SceneObject);
            // The member outlives its head, so it must not keep hold of a destroyed one.
            member.MonoItem = null;
        }
        Owner.CurrentPropChooseMemberList.Clear();
    }

    public override void OnExit(LudoGamePlayingPanel owner)
    {
        entered?.End();
        Clear();
    }
}
