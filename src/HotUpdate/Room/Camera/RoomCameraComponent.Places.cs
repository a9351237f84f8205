using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App;

// What the camera learns from the things in the room.
public partial class RoomCameraComponent
{
    const int Cube = 16;
    const float Metres = 4, AroundRoom = 1.1f;

    /// <summary>After something was put on a map's place: one can look around among the people there.</summary>
    public static void LimitRect(Camera camera = null)
    {
        var room = DataManager.Instance.RoomDataModule;
        if (Camera.Main == null || room.RoomType != RoomType.POI)
            return;
        (camera == null ? Camera.Main : camera).SceneObject.Get<RoomCameraComponent>().Alive()?.LimitRect(PeoplePlaces(room));
    }

    static List<Vector3> PeoplePlaces(RoomDataModule room)
    {
        var world = RoomMgr.Instance.ECSRoomWorld;
        string spaceId = DataManager.Instance.CurRoomSpaceId;
        var origin = Vector3.Zero;
        if (world?.GetCRoom(spaceId) is { } shown && (shown.poiRoot.Alive() ?? shown.RoomRoot.Alive()) is { } root)
            origin = root.Transform.Position;
        // Also towards what nobody stands at.
        List<Vector3> places = [.. (room.RoomInfo?.GetSpaceInfos() ?? []).Select(cube => new Vector3(cube.Position.x, 0, cube.Position.z) * Metres / Cube + new Vector3(2, 0, 2)).DefaultIfEmpty(new(2, 0, 2))];
        foreach (var avatar in room.RoomInfo?.GetUserAvatarInfos() ?? [])
        {
            var seat = avatar.interacted_by is { Count: > 0 } seats ? world?.GetCFurnitureData(seats.Keys.First(), spaceId) : null;
            places.Add(origin + (seat == null ? PlaceOf(avatar) : PlaceOf(seat)));
        }
        return places;
    }

    static Vector3 PlaceOf(UserAvatarInfo avatar) =>
        FurnitureHelper.GetCenterPosition(
            avatar.Position, FaceDirection.FaceY, RoomAnimHelper.CalculateSize(avatar), avatar.Rotation, true).position;

    static Vector3 PlaceOf(CFurnitureData seat)
    {
        if (seat.FurnitureInfo is not { } info || seat.FurnitureConf is not { } conf)
            return default;
        // On the ground: how high a seat is doesn't matter here.
        Cells ground = new(info.Position.x, 0, info.Position.z);
        return FurnitureHelper.GetCenterPosition(ground, info.Direction, conf.size, info.Rotation, conf.rootAtFoot).position;
    }

    /// <summary>The sun's shadow stands over the middle of the cubes, and covers them all.</summary>
    public static void SetAvatarBirthPosition()
    {
        var shadow = SceneObject.Find("Environment").Alive()?.Transform.FindDeep("ShadowCamera").Alive()?.SceneObject;
        if (shadow != null && (shadow.Get<SetShadows>() ?? shadow.Get<SetShadowsCamera>()) is { } placing)
        {
            placing.avatarBirthPosition = GetShadowCameraAvatarBornPos();
            if (placing.shadowCam.Alive() is { } camera && DataManager.Instance.RoomDataModule.RoomInfo?.GetSpaceInfos() is { Count: > 0 } spaces)
                camera.OrthographicSize = RadiusOf(spaces) + AroundRoom;
        }
    }

    /// <summary>Of the ball around all cubes, which are as high as they are wide.</summary>
    static float RadiusOf(List<RoomSpaceInfo> spaces)
    {
        float Across(System.Func<RoomSpaceInfo, int> place) => (spaces.Max(place) - spaces.Min(place)) / (float)Cube * Metres + Metres;
        return new Vector3(Across(s => s.Position.x), Metres, Across(s => s.Position.z)).Length() / 2;
    }

    public static Vector3 GetShadowCameraAvatarBornPos()
    {
        if (DataManager.Instance.RoomDataModule.RoomInfo?.GetSpaceInfos() is not { Count: > 0 } spaces)
            return new(2);
        int a = spaces.Min(s => s.Position.x / Cube), b = spaces.Min(s => s.Position.z / Cube);
        int c = spaces.Max(s => s.Position.x / Cube), d = spaces.Max(s => s.Position.z / Cube);
        return new((a + c) * 2 + 2, 2, (b + d) * 2 + 2);
    }
}
