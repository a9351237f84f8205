/*
 * Tells the user why a room can't be entered, and for one reason offers another try. SetData takes
 * the reason as a localization key, which decides the text, the picture and whether the retry
 * button shows. A retry asks the server about the room again, then either enters it or follows its
 * owner to the space they have changed to.
 */
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>There is no place in the room just now.</summary>
public class RoomNotEmptyPosTipsPanel : UIPanelViewRef<APP.RoomNotEmptyPosTipsPanelRef>
{
    const string Later = "kzone_personalspace_spacepage_toast_comebacklater", MovedOut = "mine_personalspace_spacepage_move_noentryretry";

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackBtn.OnClick.Add(() => NAModuleMgr.Instance.PopModule(null));
        viewRef.ErrorBtn.OnClick.Add(TryAgineEnterRoom);
        viewRef.ErrorBtnText.Text = LanguageManager.Instance.GetStringForKey("global_content_general_tryagain");
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        OnOpenLister = SetSelfName;
        string key = args is [string given, ..] ? given : Later;
        viewRef.DontEnterRoomImg.SetActive(key == MovedOut);
        viewRef.DefaultImg.SetActive(key != MovedOut);
        // With a key other than Later the panel leaves only the way back.
        viewRef.ErrorBtn.SceneObject.SetActive(key == Later);
        viewRef.ErrorText.Text = LanguageManager.Instance.GetStringForKey(key);
    }

    void SetSelfName() => viewRef.SelfRoomName.Text =
        LanguageManager.Instance.GetStringForKey("global_mine_general_someoneskzone").Replace("%s", Room.GetUserNameFromDynamic(Room.Uid));

    /// <summary>
    /// The second case doesn't look at success: a SpaceChangedCode above 0 is enough. A reply that
    /// fits neither case changes nothing, and the panel stays for another try.
    /// </summary>
    public void TryAgineEnterRoom() =>
        NetManager.Instance.RoomNet.GetUserRoomMsgV_New(Room.Uid, Room.RoomSceneMsg?.targetSpaceId, 0, (success, _, _, _, reply) =>
        {
            // The answer may come after the panel is gone.
            if (this == null)
                return;
            if (success && reply?.owned_space_info?.SpaceId == DataManager.Instance.CurRoomSpaceId)
                Enter();
            else if (reply?.owned_space_info is { SpaceChangedCode: > 0 })
                GoWhereTheyLiveNow();
        });

    void Enter()
    {
        string spaceId = DataManager.Instance.CurRoomSpaceId;
        RoomResMgr.Instance.RefreshRoom(spaceId);
        NetManager.Instance.RoomNet.UserPostEnterOrOutRoom("enter", spaceId, Room.Uid, 0, (success, _) =>
        {
            if (!success)
            {
                // Entering was refused: the panel stays open under the message.
                UIManager.Instance.ShowMessageWithKey(Later);
                return;
            }
            if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomStateMachine(spaceId) is { } machine)
                machine.CurState = BaseRoomStateMachine.StateType.WaitInputOperateState;
            this.Alive()?.Close();
        });
    }

    static void GoWhereTheyLiveNow()
    {
        if (!Room.IsMeRoom)
            NAModuleMgr.Instance.PopModule(null);
        // Set before the broadcast, so that a listener reading the target finds the scene's own
        // space.
        if (Room.RoomSceneMsg is { } scene)
            scene.targetSpaceId = scene.SpaceId;
        Messenger.Broadcast<string>(MsgType.SwitchRoomTypeDone, null);
    }
}
