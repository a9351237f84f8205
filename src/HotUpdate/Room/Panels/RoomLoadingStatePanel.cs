/*
 * Offers one button that leaves the room, by a way that depends on the scene data, and then
 * closes.
 */
namespace KivoroFramework;

public class RoomLoadingStatePanel : UIPanelViewRef<APP.RoomLoadingStatePanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ReturnBtn.OnClick.Add(_ReturnBtnClick);
    }

    void _ReturnBtnClick()
    {
        // Without scene data neither way is taken and the panel just closes.
        if (DataManager.Instance.RoomDataModule.RoomSceneMsg is { } scene)
        {
            if (scene.cameraFovType != 0)
                NAModuleMgr.Instance.PopModule(null);
            else
                RoomMgr.Instance.BackRoomAtHomeFromCenter();
        }
        Close();
    }
}
