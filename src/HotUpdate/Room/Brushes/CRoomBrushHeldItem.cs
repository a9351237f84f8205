public class CRoomBrushHeldItem(string uid) : RoomBrushComponent(uid)
{
    public void Init(DragSession dragSession, string furnitureId, string spaceId) =>
        Take(new BrushHeldItem(dragSession, furnitureId, spaceId));
}
