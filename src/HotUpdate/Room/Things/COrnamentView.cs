/*
 * Hangs an ornament on a wall of a cube and keeps its model in step with OrnamentInfo. ReadRecord
 * copies the record into SpaceIndex, WallIndex and IsLeft, InitSpacePos turns the index into
 * cells, and Put sets the model's place, mirroring and turn. SaveWallRelation changes the record
 * and SpacePos but not the model, which moves with a later SyncPos. Dragging and lifting show the
 * model elsewhere and leave SpacePos as it was.
 */
using System.Numerics;

/// <summary>Takes a whole wall of a cube. Made for the left one, and mirrored for the right.</summary>
public class COrnamentView(string uid) : CFurnitureView(uid)
{
    /// <summary>
    /// SaveWallRelation writes 1 for the right wall, while ReadRecord takes any number but this one
    /// as right.
    /// </summary>
    const int LeftWall = 0;

    /// <summary>Its brush moves it.</summary>
    public bool isEdit;

    /// <summary>Where it was hung last.</summary>
    public int SpaceIndex { get; private set; }
    public int WallIndex { get; private set; }
    public bool IsLeft { get; private set; }
    public Cells SpacePos { get; private set; }
    /// <summary>
    /// True from InitParam until the first HangUp, so that the focus message goes out once at most.
    /// </summary>
    public bool IsBone { get; private set; }

    public OrnamentInfo OrnamentInfo => Info as OrnamentInfo;

    public override void InitParam()
    {
        (SpaceIndex, WallIndex, isEdit) = (-1, -1, false);
        base.InitParam();
        InitSpacePos();
        IsBone = true;
    }

    public void InitSpacePos() => SpacePos = RoomNewDataUtil.GetSpacePosByIndex(SpaceIndex, SpaceId);

    /// <summary>Into the record; the system hangs it there.</summary>
    public void SaveWallRelation(int spaceIndex, bool isLeft, Cells spacePos)
    {
        // Without a record SpacePos stays as it was too, so the two don't drift apart.
        if (OrnamentInfo is not { } info)
            return;
        (info.SpaceIndex, info.wallIndex) = (spaceIndex, isLeft ? LeftWall : 1);
        SpacePos = spacePos;
    }

    public static (Vector3 Position, Vector3 Euler) GetOrnamentPos(bool isLeft, Cells spacePos) =>
        (FurnitureHelper.GetPositionBySpaceCoord(spacePos, false), isLeft ? default : new(0, 90, 0));

    public override void SyncPos(string id, bool withTween)
    {
        // The record has to be read first, because InitSpacePos works from SpaceIndex.
        if (!ReadRecord())
            return;
        InitSpacePos();
        HangUp(SpacePos);
    }

    /// <summary>Its cube is dragged.</summary>
    public void SyncPos(Cells spacePos)
    {
        if (ReadRecord())
            HangUp(spacePos);
    }

    /// <summary>It follows a finger, on that wall.</summary>
    public void Lift(Cells spacePos, bool? isLeft = null)
    {
        // Null keeps the wall it had last.
        IsLeft = isLeft ?? IsLeft;
        Put(spacePos, new(0, 1, 0));
    }

    /// <summary>
    /// Doesn't read the record: it uses the index and wall that were read last, and raises the
    /// model by one unit while it is edited.
    /// </summary>
    public override void SyncPos(string id, FurniturePlacement placement, FaceDirection edit, bool withTween, Vector3 offset)
    {
        InitSpacePos();
        Put(SpacePos, offset + new Vector3(0, edit == FaceDirection.None ? 0 : 1, 0));
    }

    /// <param name="offset">In cells.</param>
    public void SyncPosOffset(Vector3 offset)
    {
        if (!ReadRecord() || Go is not { } shown)
            return;
        var place = shown.Transform.Position;
        // Put brings mirroring and turn up to date, but it also moves the model, so the place
        // noted before is put back with the offset. A cell is a quarter unit: (4, 0, 0) moves it
        // by 1, and repeated calls add up.
        Put(SpacePos, default);
        shown.Transform.Position = place + offset * .25f;
    }

    bool ReadRecord()
    {
        if (OrnamentInfo is not { } info)
            return false;
        (SpaceIndex, WallIndex, IsLeft) = (info.SpaceIndex, info.wallIndex, info.wallIndex == LeftWall);
        return true;
    }

    void HangUp(Cells spacePos)
    {
        Put(spacePos, default);
        if (IsBone && World.GetCRoomStateMachine(SpaceId)?.CurState == BaseRoomStateMachine.StateType.WaitInputEditState)
            Messenger.Broadcast(MsgType.FocusOnFurniture, true);
        IsBone = false;
    }

    void Put(Cells spacePos, Vector3 offset)
    {
        if (Go is not { } shown)
            return;
        var (position, euler) = GetOrnamentPos(IsLeft, spacePos);
        // Scale works before the turn. A point at (2, h, 0) on the left is mirrored to (-2, h, 0)
        // for the right, and the 90 degrees take it to (0, h, 2), which is the offset Middle uses
        // there.
        shown.Transform.LocalScale = new(IsLeft ? 1 : -1, 1, 1);
        (shown.Transform.Position, shown.Transform.Euler) = (position + offset, euler);
    }

    public override Vector3 GetTopPosition() => Middle(4.9f);

    public override Vector3 GetBottomPosition() => Middle(4);

    /// <summary>
    /// Without a model this gives the zero vector, which callers can't tell from a real place.
    /// </summary>
    Vector3 Middle(float high) => Go is { } shown ? shown.Transform.Position + (IsLeft ? new(2, high, 0) : new Vector3(0, high, 2)) : default;
}
