using System;
using KivoroFramework.RoomECS;

/// <summary>A creature that lives around the house.</summary>
public class CPlimmoAgent(string uid) : RoomBaseComponent(uid)
{
    /// <summary>1 in a group, 0 alone.</summary>
    public int groupType, singleType;
    public PlimmoOutHomeGroup plimmoOutHomeGroup;
    public PlimmoInfo plimmoInfo;

    /// <summary>Its number in the crowd.</summary>
    public int sid;
    public Action actionDelete;

    public override void InitParam() => CurComState = COMPONENTSTATE.None;
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    public override void Destroy()
    {
        actionDelete?.Invoke();
        (plimmoOutHomeGroup, actionDelete) = (null, null);
    }
}
