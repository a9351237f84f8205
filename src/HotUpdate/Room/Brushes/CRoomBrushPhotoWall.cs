/// <summary>While a wall of photos is dragged. Let go, it takes the place of the wall there; what hangs there must go first.</summary>
public class CRoomBrushPhotoWall(string uid) : RoomBrushComponent(uid)
{
    BrushPhotoWall _brush;
    bool waitConfirm, isSettled;

    public void Init(DragSession dragSession, string furnitureId, string spaceId)
    {
        (waitConfirm, isSettled) = (false, false);
        Take(_brush = new BrushPhotoWall(dragSession, furnitureId, spaceId));
    }

    public override void Update()
    {
        if (waitConfirm)
            return;
        base.Update();
        if (!_brush.Ended)
            return;
        waitConfirm = true;
        LetGo();
    }

    void LetGo()
    {
        var from = RoomTool.FindPhotoWall(_brush.EditData.FurnitureInfo);
        int side = _brush.IsLeft ? 0 : 1;
        if (!_brush.LastIsValid)
        {
            if (_brush.ErrorType != 0)
                UIManager.Instance.ShowMessageWithKey(_brush.ErrorType == BrushPhotoWall.HasNotes
                    ? "mine_kzone_toast_note_cannot" : "mine_kzone_toast_picturewall_cannot");
            GoBack();
        }
        else if (from is { } place && place.spaceIndex == _brush.SpaceInfo.Index && place.wallIndex == side)
            GoBack();
        else if (_brush.GetWallHanging().Count == 0)
            Move(from, side);
        else
            RoomResMgr.Ask(UIType.CommonConfirmPanel2, "kzone_personalspace_photowall_popup_title_changephotowall",
                "kzone_personalspace_photowall_popup_content_changephotowall", "kzone_personalspace_photowall_popup_buttom_changephotowall",
                "global_popupbutton_general_center_think", () =>
                {
                    if (isSettled)
                        return;
                    RoomTool.RemoveWallHang(_brush.SpaceInfo.Index, SpaceId, side);
                    Move(from, side);
                }, GoBack);
    }

    void Move(FurnitureWallIndex? from, int side)
    {
        var (data, cube) = (_brush.EditData, _brush.SpaceInfo);
        var replaced = side == 0 ? cube.WallLeft : cube.WallRight;
        RoomTool.SetPhotoWall(cube.Index, side, SpaceId, data.FurnitureInfo, data.FurnitureConf);
        if (from is { } left)
            RoomTool.PutWallBack(left, SpaceId, replaced);
        Settle();
    }

    void GoBack()
    {
        if (isSettled)
            return;
        _brush.ReturnToOld();
        Settle();
    }

    void Settle()
    {
        isSettled = true;
        World.GetCRoomStateMachine(SpaceId).CurState = _brush.NextState;
    }

    /// <summary>Interrupted, it stays where it was.</summary>
    public override void End()
    {
        if (!isSettled && IsComplete())
            _brush.ReturnToOld();
        isSettled = true;
        base.End();
        RoomUtil.RefreshAllWalls(SpaceId);
    }
}
