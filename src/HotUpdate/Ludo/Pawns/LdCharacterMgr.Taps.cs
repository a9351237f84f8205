using App.Common.Localization;
using static KivoroGame.LdGameStateMachine;
using Level = VibrateNativeService.VibrationLevel;

namespace KivoroGame;

// One tap on somebody tells who they are, two nudge who lets everybody wait.
public partial class LdCharacterMgr
{
    const float m_fClickTime = .5f, m_fClickTimeNext = 1.5f, m_fClickTimeNextMsg = 10;

    LdCharacter touched, m_clickTargetPlayer;
    bool isDoubleClick;
    float m_fClickTimeCount;
    double nextPoke, nextToast;

    void UpdatePointer()
    {
        if (Core.Cameras.isPinch)
            touched = null;
        if (Input.IsPointerPressed)
        {
            touched = RaycastUtility.IsPointerOverUIObject() ? null : Core.diceController.Pointed;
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
        if (m_clickTargetPlayer != pawn)
            (m_clickTargetPlayer, m_fClickTimeCount, isDoubleClick) = (pawn, m_fClickTime, false);
        else
            isDoubleClick = true;
    }

    void Answer()
    {
        var pawn = m_clickTargetPlayer;
        m_clickTargetPlayer = null;
        if (!isDoubleClick)
        {
            pawn.ShowCard();
            return;
        }
        Core.LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(Level.Level5);
        if (Time.Now < nextPoke || Core.GameMachine.CurrentStateType != StateType.LdGameWaitInputState || pawn.Seat != Core.LudoGameData.turnPlayerSeat)
            return;
        nextPoke = Time.Now + m_fClickTimeNext;
        pawn.PlayRootPoke();
        Core.LudoMdu.CtrlGroup.GameDataSyncCtrl.SyncPokeEvent(pawn.RoomUserInfo.Uid);
        LudoGamePlayingTrackHelper.ClickWidget("poke", pawn.RoomUserInfo.Uid);
    }

    /// <summary>Somebody has no patience with one.</summary>
    public void RecvPoke(string uid, string targetUid)
    {
        if (!DataManager.IsMe(targetUid) || GetPlayerIsMe() is not { } me)
            return;
        me.PlayRootPoke();
        Core.LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(Level.Level5);
        if (Time.Now < nextToast)
            return;
        nextToast = Time.Now + m_fClickTimeNextMsg;
        string name = GetPlayerByUid(uid)?.RoomUserInfo.NickNameBySplit ?? "";
        UIManager.Instance.ShowMessage(LanguageManager.Instance.GetStringForKey("ludo_gamepage_toast_chuochuo").Replace("%s", TextLooks.Plain(name)));
    }
}
