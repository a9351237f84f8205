public class CRoomBrushOrnament(string uid) : RoomBrushComponent(uid)
{
    public void Init(DragSession dragSession, string furnitureId, string spaceId) =>
        Take(new BrushOrnament(dragSession, furnitureId, spaceId));
}
