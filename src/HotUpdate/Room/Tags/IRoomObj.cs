/// <summary>On the models of what can be picked in a room: says what was hit.</summary>
public interface IRoomObj;

public class RoomPlayer : Behaviour, IRoomObj
{
    public string Uid, SpaceId;

    public void Init(string id, string spaceId) => (Uid, SpaceId) = (id, spaceId);
}

public class Furniture : Behaviour, IRoomObj
{
    public string furnitureInsId, SpaceId;

    public void Init(string id, string spaceId) => (furnitureInsId, SpaceId) = (id, spaceId);
}

public class Room3dIcon : Behaviour, IRoomObj
{
    public string iconType;
}

public class WallContainer : Behaviour, IRoomObj
{
    public string furnitureInsId;

    public void Init(string id) => furnitureInsId = id;
}
