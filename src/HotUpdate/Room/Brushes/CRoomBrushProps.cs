public class CRoomBrushProps(string uid) : RoomBrushComponent(uid)
{
    public void Init(DragSession dragSession, string furnitureId, string spaceId) =>
        Take(new BrushPropsBase(dragSession, furnitureId, spaceId));
}
