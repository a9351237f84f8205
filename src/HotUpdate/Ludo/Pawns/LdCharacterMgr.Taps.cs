/*
 * Turns presses and releases into taps on pawns. UpdatePointer remembers the pawn that was pressed
 * and counts a tap only if the release is over the same one. ClickTargetPlayer then holds the tap
 * back for a moment to see whether a second follows, and Answer shows the card or sends the nudge.
 * RecvPoke is the other end, for a nudge that comes in.
 */
using App.Common.Localization;
using static KivoroGame.LdGameStateMachine;
using Level = VibrateNativeService.VibrationLevel;

namespace KivoroGame;

/// <summary>How somebody has been tapped.</summary>
public enum ClickType { None, OneClick, DoubleClick }

// One tap on somebody tells who they are, two nudge who lets everybody wait.
public partial class LdCharacterMgr
{
    /// <summary>
    /// How long a tap waits for a second one, then the least time between nudges sent, and between
    /// messages about nudges received.
    /// </summary>
    const float m_fClickTime = .5f, m_fClickTimeNext = 1.5f, m_fClickTimeNextMsg = 10;

    /// <summary>Shows above whom one has nudged; null until then.</summary>
    public SceneObject clickEffect;

    LdCharacter touched, m_clickTargetPlayer;
    ClickType m_clickType;
    float m_fClickTimeCount;
    double nextPoke, nextToast;

    void UpdatePointer()
    {
        if (Core.Cameras.isPinch)
            touched = null;
        if (Input.IsPointerPressed)
        {
            touched = LdCore.HandleUIClick() ? null : Core.diceController.Pointed;
            // While one chooses in one's own turn, the press itself is the choice; clearing the
            // pawn keeps the release from counting as well.
            if (m_bIsPlayerChoose && Core.LudoGameData.IsMyTurn)
            {
                UsePropChoosePlayer(touched);
                touched = null;
            }
        }
        if (Input.IsPointerReleased && touched != null)
        {
            if (!touched.IsMe && !m_bIsPlayerChoose && touched == Core.diceController.Pointed)
                ClickTargetPlayer(touched);
            touched = null;
        }
        if (m_clickTargetPlayer != null && (m_fClickTimeCount -= Time.Delta) <= 0)
            Answer();
    }

    void ClickTargetPlayer(LdCharacter pawn)
    {
        // A tap on another pawn replaces the one that waits, which then gets no answer. A second
        // tap does not restart the countdown: after .2 of the .5, it is answered when the other .3
        // are over. If it comes too early for a nudge, or in another state than the waiting for
        // input, it cancels both, and not even the card appears.
        if (m_clickTargetPlayer != pawn)
            (m_clickTargetPlayer, m_fClickTimeCount, m_clickType) = (pawn, m_fClickTime, ClickType.OneClick);
        else if (Time.Now < nextPoke || Core.GameMachine.CurrentStateType != StateType.LdGameWaitInputState)
            (m_clickTargetPlayer, m_clickType) = (null, ClickType.None);
        else
            m_clickType = ClickType.DoubleClick;
    }

    void Answer()
    {
        var (pawn, type) = (m_clickTargetPlayer, m_clickType);
        (m_clickTargetPlayer, m_clickType) = (null, ClickType.None);
        if (type == ClickType.OneClick)
        {
            EventSystem.Answer();
            pawn.ShowCard();
            return;
        }
        Vibrate();
        // The turn may have passed on since the tap; only who has it now is nudged.
        if (pawn.Seat != Core.LudoGameData.turnPlayerSeat)
            return;
        nextPoke = Time.Now + m_fClickTimeNext;
        PlayerChuoYiChuo(pawn.Seat);
        Core.LudoMdu.CtrlGroup.GameDataSyncCtrl.SyncPokeEvent(pawn.RoomUserInfo.Uid);
        Core.Track("poke");
    }

    void Vibrate() => Core.LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(Level.Level5);

    /// <summary>Somebody is nudged, as one sees and feels.</summary>
    public void PlayerChuoYiChuo(int seat)
    {
        GetPlayer(seat)?.PlayRootPoke();
        SquareAudioPlayHelper.PlayPoke();
        Vibrate();
    }

    /// <summary>Somebody has no patience with one.</summary>
    public void RecvPoke(string uid, string targetUid)
    {
        if (!DataManager.IsMe(targetUid) || GetPlayerIsMe() is not { } me)
            return;
        PlayerChuoYiChuo(me.Seat);
        // The nudge is felt each time, only the message is rationed.
        if (Time.Now < nextToast)
            return;
        nextToast = Time.Now + m_fClickTimeNextMsg;
        string name = GetPlayerByUid(uid)?.RoomUserInfo.NickNameBySplit ?? "";
        UIManager.Instance.ShowMessage(LanguageManager.Instance.GetStringForKey("ludo_gamepage_toast_chuochuo").Replace("%s", TextLooks.Plain(name)));
    }
}
