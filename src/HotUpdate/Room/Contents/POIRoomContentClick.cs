/// <summary>On what shows a post at a place on the map.</summary>
public class POIRoomContentClick : Behaviour, IRoomObj
{
    [Runtime] public RoomBaseComponent baseView;
    public string post_id;
}
