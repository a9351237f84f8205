using KivoroFramework.RoomECS;

/// <summary>Reset, all creatures of the room are given their places anew.</summary>
public class CRoomLoadPlimmo(string uid) : RoomBaseComponent(uid)
{
    public override void InitParam() => Reset();
    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None;
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    public void Reset() => CurComState = COMPONENTSTATE.None;
}
