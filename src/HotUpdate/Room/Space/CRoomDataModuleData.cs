/*
 * Holds one RoomDataModule from construction until Destroy sets it to null, so readers reach the
 * store through a null check.
 */
using KivoroFramework.RoomECS;

/// <summary>The store of this room's data.</summary>
public class CRoomDataModuleData(string uid) : ComponentBase(uid)
{
    public RoomDataModule RoomDataModule { get; set; } = new();

    public override void InitParam() { }
    public override bool IsRefresh() => false;
    public override bool IsComplete() => true;
    public override void Destroy() => RoomDataModule = null;
}
