// What pictures of the open scene ask about rooms.

public abstract partial class RoomViewTask
{
    /// <summary>
    /// Without a main camera or its RoomCameraComponent, isDone stays as the caller passed it.
    /// </summary>
    static partial void LookAtRoom(Camera main, Camera camera, float distance, ref bool isDone)
    {
        if (main == null || main.SceneObject.Get<RoomCameraComponent>() is not { } view)
            return;
        // The component belongs to the main camera, but the transform and camera handed to it are
        // those of the other one.
        view.SetCameraDefault(camera.Transform, camera, distance);
        isDone = true;
    }
}

public partial class InnerDecoratedSnapshotTask
{
    static partial void ShowWeather(bool isShown)
    {
        var store = DataManager.Instance.RoomDataModule;
        // With no current weather stick, or no object for its view, nothing is switched.
        if (store.GetRoomInfo<RoomInfoNew>()?.GetCurEffectWeatherStickInfo() is { } stick)
            RoomMgr.Instance.ECSRoomWorld.GetCWeatherStickView(stick.object_id, store.SpaceId).Go?.SetActive(isShown);
    }
}

public partial class SendImageToUserSpaceTask
{
    /// <summary>
    /// Overwrites the caller's value in both cases.
    /// </summary>
    static partial void AskIsPlace(ref bool isPlace) => isPlace = DataManager.Instance.RoomDataModule.RoomType == App.RoomType.POI;
}
