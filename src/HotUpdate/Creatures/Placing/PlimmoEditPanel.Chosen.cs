/*
 * Follows the creature chosen in the room, keeps its buttons over it and lets it be turned or
 * taken back. _curSelectPlimmoId is the one chosen, _curFocusPlimmoId the one the camera was last
 * sent to; an empty string means none. While the two differ, LateUpdate calls Focus again as soon
 * as the creature's view is ready and has its position. DropFocus clears both.
 */
namespace KivoroFramework;

// The creature that one has tapped, and what one can do with it.
public partial class PlimmoEditPanel
{
    [Runtime] string _curSelectPlimmoId = "", _curFocusPlimmoId = "";

    /// <summary>Somebody looks another way than before.</summary>
    [Runtime] bool isTurned;

    /// <summary>
    /// A view that isn't complete counts as none, so callers need only test for null.
    /// </summary>
    CPlimmoView _curFocusPlimmoView =>
        World?.GetCPlimmoView(_curSelectPlimmoId, Room.SpaceId) is { } view && view.IsComplete() ? view : null;

    CPlimmoData Chosen => World?.GetCPlimmoData(_curSelectPlimmoId, Room.SpaceId);

    void OnClickPlimmo(string objectId)
    {
        _curSelectPlimmoId = objectId;
        Focus();
    }

    void Focus()
    {
        if (_curFocusPlimmoView is not { } view)
            return;
        // What walks about or sits somewhere looks where it likes.
        Show(Chosen is { isMove: false } still && string.IsNullOrEmpty(still.GetFurnitureId()), viewRef.BtnRotate.SceneObject);
        if (view.Go is { } shown && shown != null && RoomTool.RoomCamera is { } camera)
        {
            // Set only when the camera is really sent there; otherwise the ids go on differing and
            // LateUpdate tries again.
            _curFocusPlimmoId = _curSelectPlimmoId;
            camera.FocusOnAvatar(shown.Transform, true);
        }
        Panels.ShowUI(UIType.RoomFurniturePanel, _curSelectPlimmoId);
    }

    void EndFocus()
    {
        Panels.CloseUI(UIType.RoomFurniturePanel);
        if (IsExpanded)
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
    }

    void DropFocus()
    {
        Show(false, viewRef.FurnitureOperationArea.SceneObject);
        // With nothing chosen only the buttons are hidden; the furniture panel and the camera
        // state are left alone.
        if (_curSelectPlimmoId == "" && _curFocusPlimmoId == "")
            return;
        _curSelectPlimmoId = _curFocusPlimmoId = "";
        EndFocus();
    }

    void LateUpdate()
    {
        if (_curSelectPlimmoId == "" || !Room.IsMeRoom || _curFocusPlimmoView is not { } view
            || Camera.Main is not { } camera || camera == null)
            return;
        Show(true, viewRef.FurnitureOperationArea.SceneObject);
        var top = camera.WorldToScreen(view.GetTopPosition());
        // The point above the creature goes from world to screen and from there into the area's
        // own coordinates. If that fails, the buttons stay where they were.
        if (viewRef.FurnitureOperationArea.ScreenToLocal(new(top.X, top.Y), out var local))
            viewRef.Pos.LocalPosition = new(local, 0);
        // One that has just been invited finds its place a moment later.
        if (_curSelectPlimmoId != _curFocusPlimmoId && view.IsSetPositon)
            Focus();
    }

    void OnBtnRotate()
    {
        Chosen?.Rotation();
        isTurned = true;
    }

    void OnBtnReturen()
    {
        string id = _curSelectPlimmoId;
        PlimmoMgr.Instance.DeletePlimmoEntityView(id);
        // Otherwise AskRecent below would announce the remembered kind again, and its cell would
        // invite a creature right after this one was taken back.
        if (Room.RoomSceneMsg is { } entered)
            entered.SelectPlimmoAssetId = null;
        var creature = RoomUtil.DestroyPlimmoByObjectId(id, true);
        DropFocus();
        if (creature == null)
            return;
        // Somebody else's creature leaves the room but isn't returned to one's own list. An empty
        // owner counts as oneself.
        if (!string.IsNullOrEmpty(creature.OwnerId) && creature.OwnerId != DataManager.GetMyUid())
        {
            Panels.ShowMessageWithKey("mine_kzone_toast_takeback");
            return;
        }
        Return(creature);
        if (IsRecent)
            AskRecent();
    }
}
