/// <summary>On the models of what can be picked in a room: says what was hit.</summary>
public interface IRoomObj;

/// <summary>
/// Says who was hit only once Init has run, as with the other tags here that have an Init.
/// </summary>
public class RoomPlayer : Behaviour, IRoomObj
{
    public string Uid, SpaceId;

    public void Init(string id, string spaceId) => (Uid, SpaceId) = (id, spaceId);
}

/// <summary>
/// PhotoBoard and PhotoFrame derive from it, so a test for Furniture matches them too; ask for the
/// narrower type first.
/// </summary>
public class Furniture : Behaviour, IRoomObj
{
    public string furnitureInsId, SpaceId;

    public void Init(string id, string spaceId) => (furnitureInsId, SpaceId) = (id, spaceId);
}

/// <summary>
/// Has no Init: whoever adds it sets iconType itself.
/// </summary>
public class Room3dIcon : Behaviour, IRoomObj
{
    public string iconType;
}

/// <summary>
/// Knows no space, unlike Wall; who reads it must have the space from elsewhere.
/// </summary>
public class WallContainer : Behaviour, IRoomObj
{
    public string furnitureInsId;

    public void Init(string id) => furnitureInsId = id;
}

public class Wall : Behaviour, IRoomObj
{
    public string furnitureInsId, SpaceId;

    public void Init(string id, string spaceId) => (furnitureInsId, SpaceId) = (id, spaceId);
}

public class Floor : Behaviour, IRoomObj
{
    public string furnitureInsId, SpaceId;

    public void Init(string id, string spaceId) => (furnitureInsId, SpaceId) = (id, spaceId);
}

/// <summary>
/// Told apart by an index instead of an id.
/// </summary>
public class SpaceSign : Behaviour, IRoomObj
{
    public int spaceIndex;

    public void Init(int index) => spaceIndex = index;
}

public class Flower : Behaviour, IRoomObj
{
    public string flowerInsId, SpaceId;

    public void Init(string id, string spaceId) => (flowerInsId, SpaceId) = (id, spaceId);
}

/// <summary>
/// Carries no data: the type alone is the answer.
/// </summary>
public class NewFlowerSlot : Behaviour, IRoomObj;

public class Plimmo : Behaviour, IRoomObj
{
    public string PlimmoId, SpaceId;
    /// <summary>
    /// The cells as given to Init; they don't follow a later move by themselves.
    /// </summary>
    public Cells Pos;

    public void Init(string id, string spaceId, Cells pos) => (PlimmoId, SpaceId, Pos) = (id, spaceId, pos);
}
