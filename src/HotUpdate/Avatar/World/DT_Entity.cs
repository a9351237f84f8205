public enum E_EntityType
{
    Avatar, Furniture, WallFloor, CommonEntity, LefWall, RightWall, Floor, Column, RoomBackGround, Room, Wall, PhotoBoard, PhotoFrame, Plimmo, ExhibitionStand,
}

public enum E_EntityState { None, Alive, Dead, Cach, Destroy }

/// <summary>Who an entity is and whether it is about to go.</summary>
public class DT_Entity
{
    public string uid;
    public string name;
    public E_EntityType entityType;
    public E_EntityState entityState = E_EntityState.Alive;
    public bool isDestroy;
}
