/// <summary>On the room while a flower can be dragged from its card into the garden.</summary>
public class CFlowerDragBrush(string uid) : RoomBaseComponent(uid)
{
    public override bool IsRefresh() => true;
}
