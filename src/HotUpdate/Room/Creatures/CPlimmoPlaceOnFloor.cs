using KivoroFramework.RoomECS;

/// <summary>A creature that stays on a cell of the floor, which its record names.</summary>
public class CPlimmoPlaceOnFloor(string uid) : RoomBaseComponent(uid)
{
    bool _isSetData;

    public override void InitParam() => (CurComState, _isSetData) = (COMPONENTSTATE.None, false);
    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None && _isSetData;
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    /// <summary>The record holds the place already.</summary>
    public void SetTarPlacement(FurniturePlacement placement) => _isSetData = true;
}
