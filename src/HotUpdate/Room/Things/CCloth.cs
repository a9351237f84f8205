/// <summary>
/// Adds nothing to its base: the type alone tells it apart.
/// </summary>
public class CCloth(string uid) : RoomBaseComponent(uid);
