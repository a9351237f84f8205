/// <summary>Tells the others in a room what changed here, and applies what they tell.</summary>
public abstract partial class RoomSyncBase(RoomDataModule store)
{
    public RoomDataModule RoomDataModule { get; } = store;
}

public partial class PersonalRoomSync(RoomDataModule store) : RoomSyncBase(store);
