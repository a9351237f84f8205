public class CRoomBrushFurniture(string uid) : RoomBrushComponent(uid)
{
    /// <param name="canDrop">Dragged out of the room, it leaves it.</param>
    public void Init(DragSession dragSession, string furnitureId, string spaceId, bool canDrop) =>
        Take(new BrushFurniture(dragSession, furnitureId, spaceId, canDrop));
}
