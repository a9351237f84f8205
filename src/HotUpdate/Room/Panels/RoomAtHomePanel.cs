/*
 * Runs the overlay of a room at home and hands the room over to editing or operating. The edit and
 * enter handlers move the room's state machine on, but only from RoomAtHomeState, so a second tap
 * finds another state and does nothing. SetVolume swaps the dimming object against the room's
 * volume, and the ways into editing and back as well as OnClose call it to bring the normal look
 * back. OnAwake must have run first, because it finds the volume and binds the buttons and
 * messages.
 */
using App.Common.Localization;
using static BaseRoomStateMachine;
using static UnityRedBadgeManager;

namespace KivoroFramework;

/// <summary>Over the half-high room of a profile.</summary>
public class RoomAtHomePanel : UIPanelViewRef<APP.RoomAtHomePanelRef>
{
    /// <summary>What dims the room until one goes in.</summary>
    public SceneObject shaderGo;
    [Runtime] SceneObject _roomVolume;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    /// <summary>
    /// Null while there is no room world; the handlers' patterns then fail and they return without
    /// doing anything.
    /// </summary>
    static CRoomStateMachine Machine => RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(Room.SpaceId);

    public bool IsMeRoom => Room.IsMeRoom;
    public bool OldUser => Room.IsOldUser;
    public static RectTransform RedDotPos =>
        UIManager.Instance.GetUI<RoomAtHomePanel>(UIType.RoomAtHomePanel).Alive()?.viewRef.EnterRoomBtn.Transform as RectTransform;

    public override void OnAwake()
    {
        base.OnAwake();
        // The volume is found by its name in the scene, not through viewRef. If nothing is found,
        // SetVolume passes over it by way of Alive().
        if (_roomVolume == null)
            _roomVolume = SceneObject.Find("RoomVolume");
        viewRef.Self.SetActive(IsMeRoom);
        viewRef.Friend.SetActive(!IsMeRoom);
        viewRef.NewUser.SetActive(false);
        viewRef.EnterRoomBtn.SceneObject.SetActive(false);
        viewRef.NewUserEditBtn.OnClick.Add(OnClickEditBtn);
        viewRef.NewUserReturnBtn.OnClick.Add(OnClickNewUserReturnBtn);
        Life.Hear<RedBadgeType, int>(MsgType.UpdateRedBadge, OnRedBadgeUpdate);
        Life.Hear(MsgType.GotoEditorPanelTab, GotoEditorPanelTab);
        // With zero offset and size the area fills its anchors exactly: full width, from 0.6 to 1
        // of the height. In a parent 1000 high that is a strip 400 high.
        var enter = viewRef.Enter;
        (enter.AnchorMin, enter.AnchorMax, enter.AnchoredPosition, enter.SizeDelta) = (new(0, 0.6f), new(1), default, default);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (viewRef.NewUserEditBtn.SceneObject.GetInChildren<Label>(includeInactive: true) is { } text)
            text.Text = LanguageManager.Instance.GetStringForKey("mine_personalspace_newuser_decorate");
        ShowRedTip(false);
    }

    public void ShowRedTip(bool isShown)
    {
        if (!IsMeRoom)
            viewRef.EnterRoomBtn.SceneObject.SetActive(false);
    }

    void OnRedBadgeUpdate(RedBadgeType type, int value)
    {
        if (type is RedBadgeType.PersonalSpaceNewItems or RedBadgeType.Visitor)
            ShowRedTip(value > 0);
    }

    public void GotoEditorPanelTab() => OnClickEditBtn();

    /// <summary>The dimming goes, and the room's own look comes back.</summary>
    public void SetVolume(bool isShown)
    {
        // The two objects change together: without the dimming object the volume isn't touched
        // either.
        if (shaderGo == null)
            return;
        shaderGo.SetActive(!isShown);
        _roomVolume.Alive()?.SetActive(isShown);
    }

    /// <summary>
    /// Reached by the button and by the GotoEditorPanelTab message, so the check of the state holds
    /// for both.
    /// </summary>
    public void OnClickEditBtn()
    {
        if (Machine is not { CurState: StateType.RoomAtHomeState } machine)
            return;
        SetVolume(true);
        viewRef.NewUser.SetActive(false);
        machine.CurState = StateType.WaitInputEditState;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMySpaceNew").SetCard("decorate_card"));
    }

    public void OnClickNewUserReturnBtn()
    {
        RoomMgr.Instance.BackRoomAtHomeFromCenter();
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateHomePage);
        viewRef.NewUser.SetActive(false);
        SetVolume(true);
    }

    public void OnClickEnterRoomBtn()
    {
        if (Machine is not { CurState: StateType.RoomAtHomeState } machine)
            return;
        machine.CurState = StateType.WaitInputOperateState;
        // The state has changed for visitors, too; only in one's own room do the buttons and the
        // look change as well.
        if (!IsMeRoom)
            return;
        viewRef.EnterRoomBtn.SceneObject.SetActive(false);
        viewRef.NewUserReturnBtn.SceneObject.SetActive(true);
        SetVolume(true);
    }

    public override void OnClose()
    {
        base.OnClose();
        // The volume is no part of this panel, so it would stay switched off after closing if it
        // weren't shown again here.
        SetVolume(true);
        viewRef.NewUser.SetActive(false);
    }
}
