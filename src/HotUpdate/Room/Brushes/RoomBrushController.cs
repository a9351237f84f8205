using static BaseRoomStateMachine;

/// <summary>
/// Gives the room the brush of what is being dragged. A mode names what was pressed and asks for <see cref="StateType.DragEditState"/>,
/// which does the rest.
/// </summary>
public class RoomBrushController
{
    public IBrushBase CurBrush;

    // One of them is set.
    public Furniture PressedFurniture;

    /// <summary>What the user's own avatar sits in and takes along.</summary>
    public Furniture PressedPropsFurniture;
    public RoomPlayer PressedRoomPlayer;
    public SpaceSign PressedSpace;
    public Flower PressedFlower;

    public bool FromOperate, FromGuestEdit;

    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    /// <summary>
    /// Leaves <see cref="CurBrush"/> empty for flowers, which have a system of their own, and where there is nothing to drag.
    /// </summary>
    public void SetBrush(DragSession dragSession, CRoomGrid roomGrid, CRoomStateMachine stateMachine)
    {
        CurBrush = null;
        try
        {
            CurBrush = Create(dragSession, stateMachine);
        }
        finally
        {
            (PressedFurniture, PressedPropsFurniture, PressedRoomPlayer, PressedFlower) = (null, null, null, null);
        }
    }

    IBrushBase Create(DragSession dragSession, CRoomStateMachine stateMachine)
    {
        bool isEvent = Store.RoomType == App.RoomType.Event;
        if (PressedFurniture != null)
            return OfFurniture(dragSession, stateMachine.PreState, PressedFurniture.furnitureInsId, PressedFurniture.SpaceId);
        if (PressedPropsFurniture != null)
        {
            if (isEvent)
                return null;
            var props = Add<CRoomBrushProps>();
            props.Init(dragSession, PressedPropsFurniture.furnitureInsId, PressedPropsFurniture.SpaceId);
            return props;
        }
        if (PressedRoomPlayer != null)
        {
            if (isEvent)
                return null;
            var avatar = Add<CRoomBrushAvatar>();
            avatar.InitBrushAvatar(dragSession, PressedRoomPlayer);
            return avatar;
        }
        if (PressedSpace != null)
        {
            var space = Add<CRoomBrushSpace>();
            space.Init(dragSession, PressedSpace);
            return space;
        }
        if (PressedFlower != null)
        {
            var flower = Add<CBrushFlower>();
            (flower.NextState, flower.dragSession) = (stateMachine.PreState, dragSession);
            return null;
        }
        YLog.Error("pressed furniture is null");
        return null;
    }

    static IBrushBase OfFurniture(DragSession dragSession, StateType before, string id, string spaceId)
    {
        var data = World.GetCFurnitureData(id, spaceId);
        if (data?.AssetConfArtItem?.AnimType == (int)AnimType.HeldItem
            && before is StateType.WaitInputOperateState or StateType.RoomGuestEditorState)
        {
            var held = Add<CRoomBrushHeldItem>();
            held.Init(dragSession, id, spaceId);
            return held;
        }
        if (data?.FurnitureConf?.furnitureType == nameof(FURNITURETYPE.ornament))
        {
            var ornament = Add<CRoomBrushOrnament>();
            ornament.Init(dragSession, id, spaceId);
            return ornament;
        }
        if (data?.FurnitureConf?.functionType == (int)FunctionType.PhotoWall)
        {
            var photos = Add<CRoomBrushPhotoWall>();
            photos.Init(dragSession, id, spaceId);
            return photos;
        }
        var furniture = Add<CRoomBrushFurniture>();
        furniture.Init(dragSession, id, spaceId, before == StateType.WaitInputEditState);
        return furniture;
    }

    static T Add<T>() where T : RoomBaseComponent => World.AddRoomComponent<T>(Store.SpaceId, typeof(T).Name);

    public void Clear()
    {
        (CurBrush, FromOperate) = (null, false);
        (PressedFurniture, PressedPropsFurniture, PressedRoomPlayer, PressedSpace, PressedFlower) = (null, null, null, null, null);
    }

    /// <summary>An ended brush doesn't end again.</summary>
    public void End()
    {
        var ended = CurBrush;
        CurBrush = null;
        ended?.End();
    }
}
