/*
 * Previews moving one cube of the room, with its walls, ornaments, photo walls and contents. Start
 * collects the places it may go to and what belongs to it. Update turns the pointer into a cube
 * position and calls Show when that changes, until Ended is set. CanStay and IsKeptFree then judge
 * spacePosByCoord, and Settle makes everything match the record again. Settle has to come before
 * End, which drops the list of photo walls.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static BaseRoomStateMachine;

/// <summary>Drags a cube of the room with all that stands in it. Its component decides what comes of it; the records wait for that.</summary>
public class BrushSpace : BrushBase
{
    /// <summary>
    /// Cells by which photo walls are raised while the cube is dragged.
    /// </summary>
    const int Lifted = 4;

    readonly string _spaceId;
    readonly CRoomGrid _cRoomGrid;
    readonly CRoomSpaceGrid _roomSpaceGrid;
    readonly RoomSpaceItem _spaceItem;
    readonly List<string> _oramentList = [];

    List<Cells> _canMovePosList = [], _removeMoveList = [];
    GridItemSet _affectedSet = new();
    Cells _oriSpacePos;
    /// <summary>
    /// Makes Update pass over its first call that has a pointer ray.
    /// </summary>
    bool _firstDrag = true;

    /// <summary>Where the finger has it.</summary>
    public Cells spacePosByCoord;

    /// <summary>Of the whole room.</summary>
    public List<FurnitureWallIndex> currentWallIndexs = RoomTool.GetCurrentPhotoWallIndex();

    /// <summary>The finger has let go.</summary>
    public bool Ended;
    public bool IsNoteBoardInTwoSpace;

    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    public CRoomGrid CRoomGrid => _cRoomGrid;
    public RoomSpaceItem Item => _spaceItem;

    /// <summary>What moves along, and what reaches into other cubes.</summary>
    public GridItemSet Content => _affectedSet;
    public Cells From => _oriSpacePos;

    public BrushSpace(DragSession dragSession, SpaceSign space) : base(dragSession)
    {
        _spaceId = Store.SpaceId;
        (_cRoomGrid, _roomSpaceGrid) = (World.GetCRoomGrid(_spaceId), World.GetCRoomSpaceGrid(_spaceId));
        _spaceItem = World.GetCRoomSpace(_spaceId).GetRoomSpaceItem(space.spaceIndex);
        IsNoteBoardInTwoSpace = RoomTool.IsNoteBoardInTwoSpace(space.spaceIndex, true);
    }

    public override void Start(StateType nextState)
    {
        var (store, cube) = (Store, _spaceItem.SpaceInfo);
        _canMovePosList = store.GetSpaceCanMovePosList(store.RoomInfo.GetSpaceInfos(), cube);
        _removeMoveList = store.RemoveSpaceCanMovePosListByOtherPhotoWall(_canMovePosList, cube);
        _roomSpaceGrid?.ShowLine(_canMovePosList);
        // Both begin at the recorded place: nothing is redrawn until the finger reaches another
        // cube, and Show measures its offset from _oriSpacePos.
        spacePosByCoord = _oriSpacePos = cube.Position;
        _affectedSet = _cRoomGrid.GetEntityInCell(FurnitureHelper.SpacePos2CellPos(cube));
        // Ornaments are matched by the cube's index, and a missing list counts as empty.
        _oramentList.AddRange((store.RoomInfo.GetAllOrnamentInfos() ?? []).Where(o => o.SpaceIndex == cube.Index).Select(o => o.object_id));
        _spaceItem.StartEdit(_affectedSet);
    }

    public bool CanStay(Cells place) => _canMovePosList.Contains(place);

    /// <summary>Only somebody else's photos are in the way there.</summary>
    public bool IsKeptFree(Cells place) => _removeMoveList.Contains(place);

    /// <summary>On the floor, under the finger.</summary>
    public Vector3 GetPos()
    {
        var ray = Camera.Main.ScreenRay(Input.PointerPosition);
        return FurnitureHelper.ProjectY(ray.Origin, ray.Direction);
    }

    /// <summary>
    /// Ended is assigned in the condition, not compared: it turns true once there is no ray, and
    /// the rest is skipped, so spacePosByCoord keeps the last place.
    /// </summary>
    public override void Update()
    {
        // Near its edge the finger moves the view.
        if (Ended = !DragSession.TryGetRay(out _, true))
            return;
        if (_firstDrag)
        {
            _firstDrag = false;
            return;
        }
        // World units become grid cells, 4 to a unit. 2.6 gives 10.4 and so cell 10; -0.1 gives
        // -0.4 and so cell -1, where a plain cast would give 0.
        var point = GetPos() * 4;
        var place = FurnitureHelper.GetSpacePosByCoord(new((int)MathF.Floor(point.X), 0, (int)MathF.Floor(point.Z)));
        if (place != spacePosByCoord)
            Show(place);
    }

    void Show(Cells place)
    {
        spacePosByCoord = place;
        Put(place, true);
        foreach (string id in _oramentList)
            World.GetCOrnamentView(id, _spaceId)?.Lift(place);
        // The record still has the old place, so the photo walls are told the new one directly.
        SyncPhotoWallPos(place + new Cells(0, Lifted, 0));
        // The offset is counted from the start of the drag, not from the last step: from (16, 0,
        // 0) to (32, 0, 16) it is (16, 0, 16).
        _affectedSet.SetPosition(place - _oriSpacePos);
        foreach (var item in _affectedSet.ChildrenInfo)
            ViewOf(item)?.SyncPos(item.Id, item.Placement, FaceDirection.FaceY, false, default);
        _roomSpaceGrid?.ShowQuad(place, CanStay(place));
    }

    CFurnitureView ViewOf(GridItemInfo item) => World.GetCFurnitureView(RoomEntityFactory.GetObjectIdByUID(item.Id), _spaceId);

    // Moving the walls notes their place in the record.
    void Put(Cells place, bool isLifted)
    {
        // Kept and written back after the move, so the record holds its former place during the
        // preview. Without this, Settle could not return the cube.
        var record = _spaceItem.SpaceInfo.Position;
        _spaceItem.SyncPos(place, isLifted, default);
        _spaceItem.ChangePosition(record);
    }

    /// <summary>All of it stands where its records say.</summary>
    public void Settle()
    {
        // Positions come from the record. A new place must therefore be written there before this
        // is called, or the cube goes back to its old one.
        _spaceItem.EndEdit();
        Put(_spaceItem.SpaceInfo.Position, false);
        SyncPhotoWallPos(_spaceItem.SpaceInfo.Position);
        foreach (string id in _oramentList)
            World.GetCOrnamentView(id, _spaceId)?.SyncPos(id, false);
        foreach (var item in _affectedSet.ChildrenInfo)
            ViewOf(item)?.SyncPos(item.Id, false);
    }

    public void HideGrid()
    {
        _roomSpaceGrid?.HideLine();
        _roomSpaceGrid?.HideQuad();
    }

    /// <summary>
    /// Sends a message for the photo walls of this cube and passes over those of others. After End
    /// the list is null and nothing is sent.
    /// </summary>
    public void SyncPhotoWallPos(Cells place)
    {
        foreach (var wall in currentWallIndexs ?? [])
            if (wall.spaceIndex == _spaceItem.SpaceInfo.Index)
                Messenger.Broadcast(MsgType.RefreshPhotoWallPosWhenDragSpaceGrid, new PhotoWallSpaceInfo
                {
                    wallId = wall.objectId, spaceIndex = wall.spaceIndex, wallIndex = wall.wallIndex, spaceId = _spaceId, pos = place,
                });
    }

    public override void End()
    {
        base.End();
        currentWallIndexs = null;
    }
}
