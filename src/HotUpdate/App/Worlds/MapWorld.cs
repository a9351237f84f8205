/*
 * Drives a map scene laid over the phone app's map: its manager, which is shown, hidden and
 * destroyed with the world, and its camera. Creating the prefab records where the camera stands,
 * and that record is what every reset returns to. The manager and the camera are looked up in the
 * prefab on each use, so without a prefab they are null and the calls do nothing.
 */
using System;
using System.Numerics;

/// <summary>How near the map is.</summary>
public enum MapState { None = -1, FarView, MediumView, CloseView, Focus }

/// <summary>Runs what stands on a map; a component of the map's scene.</summary>
public interface IMapManager
{
    MapState State { get; }

    void InitOrShow();
    void Hide();
    void Destroy();
}

/// <summary>An overlay on the phone app's map, with a camera that finds back to where it began.</summary>
public abstract class MapWorld : OverlayWorld
{
    const float ResetSeconds = 0.5f, ResetDelay = 0.1f;

    (Vector3 Position, Vector3 Euler, Vector3 Scale, float Size) start;

    protected override string SceneName => "sc_room_poiRoomStart";

    /// <summary>
    /// Inactive objects are searched too, so the manager is also found while the scene is hidden.
    /// </summary>
    public IMapManager NativeSceneMgr => _scenePrefab == null ? null : _scenePrefab.GetInChildren<IMapManager>(includeInactive: true);

    public Camera GetCamera() => _scenePrefab == null ? null : _scenePrefab.GetInChildren<Camera>(includeInactive: true);

    public string ScenePrefabInfo() =>
        _scenePrefab == null ? "_scenePrefab not exist" : $"_scenePrefab {_scenePrefab.ActiveSelf} {_scenePrefab.IsActive}";

    public override SceneObject CreateScenePrefab()
    {
        base.CreateScenePrefab();
        // Needs the prefab that the base has just created.
        InitCamera();
        return _scenePrefab;
    }

    public override void CloseWorld()
    {
        // Hide and Destroy come before the base closes the world, because the manager is reached
        // through the prefab.
        Hide();
        NativeSceneMgr?.Destroy();
        base.CloseWorld();
    }

    protected override void OnShow()
    {
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.NativeMapScene);
        NativeSceneMgr?.InitOrShow();
    }

    protected override void OnHide() => NativeSceneMgr?.Hide();

    void InitCamera()
    {
        if (GetCamera() is not { } camera)
            return;
        var place = camera.Transform;
        // Taken before anything moves the camera; a later record would make resets return to the
        // wrong place.
        start = (place.LocalPosition, place.LocalEuler, place.LocalScale, camera.OrthographicSize);
        // If the prefab is gone when the delay ends, the reset finds no camera and does nothing.
        Timers.After(ResetDelay, () => NativeMapCameraReset(ResetSeconds));
    }

    /// <summary>The window has another size: this is what the camera finds back to.</summary>
    public void NativeMapCameraFit(float size)
    {
        start.Size = size;
        if (GetCamera() is not { } camera)
            return;
        // A zoom still running would overwrite the new size on its next step.
        camera.KillTweens();
        camera.OrthographicSize = size;
    }

    public void NativeMapCameraReset(float duration, Action callback = null)
    {
        if (GetCamera() is not { } camera)
        {
            // Called at once, so that a caller waiting for the reset is not left hanging.
            callback?.Invoke();
            return;
        }
        var place = camera.Transform;
        place.KillTweens();
        place.TweenLocalPosition(start.Position, duration);
        place.TweenLocalEuler(start.Euler, duration);
        place.TweenScale(start.Scale, duration);
        // The callback hangs on the zoom alone, which lasts as long as the three movements.
        Zoom(camera, start.Size, duration).OnComplete(callback);
    }

    /// <summary>
    /// Changes only the size and leaves the record alone, so a reset undoes it.
    /// </summary>
    public void NativeMapCameraFocus(float duration, float cameraSize)
    {
        if (GetCamera() is { } camera)
            Zoom(camera, cameraSize, duration);
    }

    static Tween Zoom(Camera camera, float size, float duration)
    {
        camera.KillTweens();
        // The target ties the tween to the camera, which lets KillTweens find it.
        return Tween.To(() => camera.OrthographicSize, s => camera.OrthographicSize = s, size, duration).SetTarget(camera);
    }
}
