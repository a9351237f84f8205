/*
 * Runs the stretch of a turn in which no prop is chosen yet. OnEnter clears what the last turn
 * left on the panel, starts to listen, and either goes on with a running countdown or waits for
 * LudoTurnStart. Both ways meet in Begin, which starts the clock and sorts out the prop list. When
 * OnPeerChoice accepts a message, it moves the machine on to PropSelected; OnExit ends the
 * lifetime that the listeners hang on.
 */
using framework.common;
using Kivoro.Unity.Im.Ludo;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;
using Level = VibrateNativeService.VibrationLevel;

namespace KivoroFramework;

/// <summary>Nobody thinks of using anything. Here turns begin.</summary>
public class LudoPlayingUIPropUnSelectState : State<LudoGamePlayingPanel>
{
    Lifetime entered;
    /// <summary>
    /// Nothing sets this back, not even OnExit, so the toast comes once for the whole life of this
    /// state object.
    /// </summary>
    bool isCheckGoOnDiceToastDone;

    /// <summary>One has thought of something, and the turn still runs.</summary>
    public bool IsGoOnCountDown { get; private set; }

    public override int GetStateType() => (int)EMachineState.PropUnSelect;

    public override void OnEnter(LudoGamePlayingPanel owner, object data)
    {
        base.OnEnter(owner, data);
        // Anything but a boxed true, null included, means that no turn is running yet.
        IsGoOnCountDown = data is true;
        owner.HideCountDown();
        owner.ClearTurnAndPropItemData();
        owner.SwitchPropExpandBtn(false);
        owner.OpenPropAvatarList(false, false);
        owner.ShowPropButtons();
        entered = owner.Life.Part();
        entered.Hear<int, int>(MsgType.LudoTurnStart, OnTurnStart);
        entered.Hear(MsgType.LudoGameTurnEndAutoDice, OnDiceShown);
        entered.Hear(LdCore.CurLudoMdu.CtrlGroup.GameDataSyncCtrl.OnReceivedUsingPropAction, OnPeerChoice);
        if (IsGoOnCountDown)
            Begin();
        else
            owner.SetRemainingCountDownSecondsNumber(LdCore.CurGameData.CountdownSeconds);
    }

    public void OnTurnStart(int seat, int countdown)
    {
        IsAllPlayerChoseProp = true;
        IsGoOnCountDown = false;
        if (LdCore.CurGameData.IsMe(seat))
            Owner.PlayHurtVibrate(Level.Level5);
        Owner.SetRemainingCountDownSecondsNumber(countdown);
        Owner.HideCountDown();
        Owner.ShowTurnPlayer();
        Begin();
    }

    void Begin()
    {
        Owner.StartCountDown();
        Owner.GetTurnTextAfterKeyForWhoseTurn();
        Owner.ShowPropButtons();
        if (!LudoGamePlayingPanel.IsMyTurn())
            Owner.CheckPropClose();
        else if (Owner.IsCanShowPropListUI())
            Owner.OpenPropList();
    }

    /// <summary>The number says the rest.</summary>
    void OnDiceShown()
    {
        Owner.CheckPropClose();
        Owner.EndCountDown();
        Owner.ShowPropButtons();
    }

    /// <summary>Once is enough.</summary>
    public void CheckGoOnDiceToast()
    {
        if (isCheckGoOnDiceToastDone)
            return;
        isCheckGoOnDiceToastDone = true;
        Owner.GetTurnTextAfterKeyForDiceBegin();
    }

    /// <summary>Whoever is on turn thinks of somebody.</summary>
    void OnPeerChoice(LudoUsingPropMsg told)
    {
        // Dropped are a message without a prop, an id that has no row, and one whose sender isn't
        // the player on turn, such as a late one from the seat before.
        if (told.PropId == LudoGamePlayingPanel.NoProp || LdCore.CurGameData.GetItemData((int)told.PropId) is not { } row || LdCore.CurGameData.GetUid(LdCore.CurGameData.turnPlayerSeat) != told.Uid)
            return;
        // Stored first, so that the item is there when the next state is entered.
        CurGamePlayingPropItem = row;
        Owner.ChangeMachineState(EMachineState.PropSelected);
    }

    public override void OnExit(LudoGamePlayingPanel owner)
    {
        IsGoOnCountDown = false;
        entered?.End();
    }
}
