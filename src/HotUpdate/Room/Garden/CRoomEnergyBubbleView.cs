/// <summary>
/// Adds nothing to its base; what tells is its presence.
/// </summary>
public class CRoomEnergyBubbleView(string uid) : RoomBaseComponent(uid);
