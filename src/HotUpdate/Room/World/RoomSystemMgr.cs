/*
 * Fills the system list of a room world with one instance of each system, all bound to the same
 * world. The base class holds the list, and this class only decides what stands in it and where. A
 * system's place in the list is its place in the frame, so moving an entry can change behaviour
 * although no system has changed.
 */
using KivoroFramework.RoomECS;

/// <summary>The order is the order of a frame: some systems count on what those before them have just done.</summary>
public class RoomSystemMgr : SystemManagerBase
{
    /// <summary>
    /// Each constructor is given WorldBase as it stands at this call, so the manager must have its
    /// world beforehand. A further call builds a whole new list, and whatever the former instances
    /// had kept in their fields isn't carried over. Put a new system after those whose results it
    /// reads and before those that read its own; the end of the list is right only if nothing
    /// earlier needs it in the same frame.
    /// </summary>
    public override void InitSystem() => _componentSystems =
        [
            new SRoomStateMachine(WorldBase), new SRoomData(WorldBase), new SRoomSpace(WorldBase), new SRoomAvatarDefaultAnim(WorldBase),
            new SRoomBrushAvatar(WorldBase), new SSitAnim(WorldBase), new SStateAnim(WorldBase), new SHeldAnim(WorldBase),
            new SRoomBrushProps(WorldBase), new SRoomBrushFurniture(WorldBase), new SRoomBrushSpace(WorldBase),
            new SRoomBrushHeldItem(WorldBase), new SRoomBrushOrnament(WorldBase), new SRoomAvatarAnim(WorldBase),
            new SRoomChat(WorldBase), new SFurnitureView(WorldBase), new SOrnamentView(WorldBase), new SClothView(WorldBase),
            new SCubeView(WorldBase), new SRoomNote(WorldBase), new SRoomPersistentAnim(WorldBase), new SPoseAnim(WorldBase), new SWindowView(WorldBase),
            new SRoomProperty(WorldBase), new SRoomFireWorkAnim(WorldBase), new STempObjView(WorldBase),
            new STempWallFloorView(WorldBase), new SKeyworldBubble(WorldBase), new SPhotoWallView(WorldBase),
            new SDownFloorView(WorldBase), new SOutRoomFurnitureColor(WorldBase), new SPhotoWallData(WorldBase),
            new SRoomBrushPhotoWall(WorldBase), new SOutRoomFurnitureView(WorldBase), new SDisplayPlatformView(WorldBase),
            new SClickProp(WorldBase), new SPhotoWallPlay(WorldBase), new SPlimmoView(WorldBase), new SPlimmoData(WorldBase),
            new SPlimmoROV(WorldBase), new SPlimmoPlaceOnFloor(WorldBase), new SPlimmoInteractFurniture(WorldBase),
            new SRoomPlimmoWallGroup(WorldBase), new SPlimmoOnWall(WorldBase), new SPlimmoAnim(WorldBase),
            new SRoomLoadPlimmo(WorldBase), new SNoteBoardView(WorldBase), new SWeatherStickView(WorldBase), new SLightView(WorldBase),
            new SDunZiShadow(WorldBase), new SWeatherStickShadow(WorldBase), new SGardenSlot(WorldBase), new SGardenView(WorldBase),
            new SFlowerView(WorldBase), new SFlowerTransform(WorldBase), new SFlowerAnim(WorldBase), new SRoomSlotView(WorldBase),
            new SBrushFlower(WorldBase), new SDunZiPosition(WorldBase), new SNewFlowerSlote(WorldBase), new SRoomAvatarView(WorldBase),
            new SRoomEnergyBubble(WorldBase), new SRoomFlowerFertilizer(WorldBase), new SFlowerDragBrush(WorldBase),
            new SFlowerTempObjView(WorldBase), new SLullenView(WorldBase), new SRoomLullen(WorldBase),
        ];
}
