using System.Collections.Generic;
using System.Linq;
using static BaseRoomStateMachine;

/// <summary>While a cube is dragged. When the finger lets go it is put down, put back, or its owner is asked.</summary>
public class CRoomBrushSpace(string uid) : RoomBrushComponent(uid)
{
    BrushSpace _brushSpace;
    CRoomDataModuleData cRoomDataModuleData;
    bool waitConfirm, isSettled;

    RoomDataModule Store => cRoomDataModuleData?.RoomDataModule;

    public override void InitParam()
    {
        base.InitParam();
        (cRoomDataModuleData, waitConfirm, isSettled) = (World.GetCRoomDataModuleData(SpaceId), false, false);
    }

    public void Init(DragSession dragSession, SpaceSign space) => Take(_brushSpace = new BrushSpace(dragSession, space));

    public override void Start(StateType nextState)
    {
        Messenger.Broadcast(MsgType.HideWeatherStickShadow);
        Messenger.Broadcast(MsgType.BrushSpaceStart);
        base.Start(nextState);
    }

    public override void Update()
    {
        if (waitConfirm)
            return;
        base.Update();
        if (!_brushSpace.Ended)
            return;
        waitConfirm = true;
        LetGo();
    }

    void LetGo()
    {
        var (from, to) = (_brushSpace.From, _brushSpace.spacePosByCoord);
        _brushSpace.HideGrid();
        if (to == from || !_brushSpace.CanStay(to))
        {
            if (_brushSpace.IsKeptFree(to))
                UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_picturewall_cannot");
            Exit();
            return;
        }
        var covered = CoveredPhotos(to);
        if (covered.Count == 0)
            Commit(to);
        else
            RoomResMgr.AskToUnload(() => TakeDown(covered, to), Exit, UIType.CommonConfirmPanel4);
    }

    /// <summary>One's own: those that the cube carries against another one, and those of its new neighbours.</summary>
    List<FurnitureWallIndex> CoveredPhotos(Cells to)
    {
        int index = _brushSpace.Item.SpaceInfo.Index;
        List<FurnitureWallIndex> carried = [], others = [];
        RoomTool.IsHaveMyPhotoWall(index, SpaceId, carried);
        RoomTool.IsNeedRemoveMyPhotoWall(to, SpaceId, others);
        return [.. carried.Where(w => RoomTool.IsNeedRemoveMyPhotoWall(to, index, w.wallIndex, SpaceId)), .. others.Where(w => w.spaceIndex != index)];
    }

    void TakeDown(List<FurnitureWallIndex> photos, Cells to)
    {
        // The room may have gone on while the question stood there.
        if (isSettled)
            return;
        RoomTool.TakePhotosDown(photos.Select(p => p.objectId), SpaceId);
        foreach (var photo in photos)
        {
            RoomTool.PutWallBack(photo, SpaceId);
            _brushSpace.currentWallIndexs?.Remove(photo);
        }
        Commit(to);
    }

    void Commit(Cells to)
    {
        Finish(to);
        Exit();
    }

    /// <summary>Back to choosing among the cubes.</summary>
    void Exit()
    {
        if (isSettled)
            return;
        Settle();
        if (World.GetCRoomStateMachine(SpaceId) is { } machine)
            machine.CurState = StateType.HardDecorationState;
        Messenger.Broadcast(MsgType.BrushSpaceEnd);
    }

    void Settle()
    {
        isSettled = true;
        _brushSpace.Settle();
        Messenger.Broadcast(MsgType.RefreshWeatherStickShadow, SpaceId);
    }

    /// <summary>Interrupted, it stays where it was.</summary>
    public override void End()
    {
        if (!isSettled && IsComplete())
        {
            _brushSpace.HideGrid();
            Settle();
        }
        base.End();
    }

    /// <summary>The grid is made anew for the room's new shape, and everything finds its place in it again.</summary>
    public void Finish(Cells to)
    {
        var (grid, content) = (_brushSpace.CRoomGrid, _brushSpace.Content);
        grid.RemoveAllOutRoomFurniture();
        var standing = World.RoomEntityMgr.GetAllFurnitureEntitiy(SpaceId).Keys.Where(grid.IsInRoomGrid).Select(grid.GetInfo).ToList();
        var (carried, across) = (content.Children().ToHashSet(), content.Affected().ToList());
        standing.RemoveAll(item => carried.Contains(item.Id) || across.Contains(item.Id));
        _brushSpace.Item.ChangePosition(to);
        grid.ChangeSize(Store.RoomInfo.GetSpaceInfos());

        // What reached into other cubes goes back to its owner.
        var lost = across;
        foreach (var item in standing)
            if (!grid.Place(item.Id, item.Placement, item.Conf, false))
            {
                YLog.Error("error can not place!!!" + item.Id);
                lost.Add(item.Id);
            }
        foreach (var item in content.ChildrenInfo)
            if (!grid.Place(item.Id, item.Placement, item.Conf, false))
                lost.Add(item.Id);
            else if (World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(item.Id), SpaceId) is { } data)
                data.Placement = item.Placement;
        lost.AddRange(grid.HangAnew());
        foreach (string uid in lost)
            RoomTool.DeleteFurniture(SpaceId, RoomEntityFactory.GetObjectIdByUID(uid));

        Store.BroadcastSelectedIds();
        RoomUtil.RefreshAllWalls(SpaceId);
        World.GetCWindowMgr(SpaceId)?.SelectLightWindow();
        grid.PlaceAllOutRoomFurniture();
        Messenger.Broadcast(MsgType.RefreshDisplayPlatformData);
    }
}
