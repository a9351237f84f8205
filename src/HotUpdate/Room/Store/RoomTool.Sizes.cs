using System;

public partial class RoomTool
{
    /// <summary>White for what is no cube.</summary>
    public static Color GetCubColor(string objectId, string spaceId) =>
        RoomMgr.Instance.ECSRoomWorld?.GetCCubeView(objectId, spaceId)?.CubeFurnitureInfo?.colorParam.ToUnityColor() ?? Color.White;

    /// <summary>What makes a thing fit onto another one.</summary>
    public static float ScaleCube(Cells model, Cells host)
    {
        return .8f * Math.Min(Fit(host.x, model.x), Math.Min(Fit(14 - host.y, model.y), Fit(host.z, model.z)));

        static float Fit(int room, int size) => size == 0 ? 100 : (float)room / size;
    }
}
