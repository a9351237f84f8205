/*
 * Decides in Enter, from two flags in the store, whether the room can be shown. If so, the first
 * Update moves on to loading. If not, a panel gives the reason and the mode stays until something
 * else ends it.
 */
using App.Common.Localization;

/// <summary>A room made by a newer program can't be shown, and one from before all others neither.</summary>
public abstract class BaseVersionCheckState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    bool canEnterRoomLoadState;

    public override void Enter(params object[] args)
    {
        // Too new is tested first, so when both flags are set the text about updating is shown.
        string key = Store.CodeVersionHighNeedUpdate ? "mine_profile_otherprofile_updatespace"
            : Store.DataVersionLowCannotOpen ? "kzone_profile_otherprofile_otherversionlow" : null;
        canEnterRoomLoadState = key == null;
        if (key == null)
            return;
        Panels.CloseUI(UIType.PersonalSpaceLoadingPanel);
        Net.TellWhetherClosed(true);
        ShowRoomVersionCheckPanel(LanguageManager.Instance.GetStringForKey(key));
    }

    /// <summary>
    /// Without a scene message the comparison with 0 fails, so the panel goes to the center.
    /// </summary>
    public void ShowRoomVersionCheckPanel(string tip) =>
        Panels.ShowUI(UIType.RoomVersionCheckPanel, Store.RoomSceneMsg?.cameraFovType == 0 ? ScreenType.Top : ScreenType.Center, tip);

    public override void Update()
    {
        if (canEnterRoomLoadState)
            Wish = BaseRoomStateMachine.StateType.RoomLoadState;
    }

    public override void Exit()
    {
        // Only a refusal sent true, so only then is false due. It must be read before the flag is
        // cleared below.
        if (!canEnterRoomLoadState)
            Net.TellWhetherClosed(false);
        canEnterRoomLoadState = false;
        Panels.CloseUI(UIType.RoomVersionCheckPanel);
    }
}
