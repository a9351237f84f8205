using KivoroFramework.RoomECS;

/// <summary>A colour of the surroundings that waits to be put on a model outside the room.</summary>
public class COutRoomFurnitureColor(string uid) : RoomBaseComponent(uid)
{
    Color _targetColor;

    public Color TargetColor
    {
        get => _targetColor;
        set
        {
            _targetColor = value;
            CurComState = COMPONENTSTATE.Preparing;
        }
    }

    public override void InitParam()
    {
        // What comes later goes with what is there.
        if (World.GetCRoom(SpaceId)?.Surroundings is { } known)
            TargetColor = known;
        else if (World.GetCRoomDataModuleData(SpaceId)?.RoomDataModule?.RoomInfo?.GetBackgroundInfos() is { object_id: { } id } background && id.Contains("default_"))
            TargetColor = new ColorParam(RoomUtil.GetColor(background.colorParam, ItemCategory.OutEnvColor)).ToUnityColor();
    }

    public override bool IsRefresh() => CurComState == COMPONENTSTATE.Preparing;

    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;
}
