public class CRoomBrushPhotoWall(string uid) : RoomBrushComponent(uid)
{
    public void Init(DragSession dragSession, string furnitureId, string spaceId) =>
        Take(new BrushPhotoWall(dragSession, furnitureId, spaceId));
}
