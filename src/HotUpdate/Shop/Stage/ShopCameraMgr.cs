/*
 * Listens to shop messages to move the orthographic camera and to turn the light with it. A target
 * message brings the framing for the new thing and, if there is one, jumps to its half-screen
 * view; later screen messages choose between its two views. A target must therefore have come
 * before a screen change can do anything. ShopCameraMgr reaches ShopLightMgr by broadcast alone,
 * so neither holds the other.
 */
using System;
using System.Numerics;

/// <summary>Moves the stage's camera between the view above the panel and the one that has the window to itself.</summary>
public class ShopCameraMgr : Behaviour
{
    public float duration = 0.5f;

    Camera _camera;
    ShopCameraTargetType targetType;
    ShopCameraScreenType screenType = ShopCameraScreenType.HalfScreen;
    /// <summary>
    /// Replaced by each target message, also with null; the camera then stays where it is and
    /// screen changes are only logged.
    /// </summary>
    ShopCameraParam _cameraParam;

    void Awake()
    {
        _camera = Get<Camera>();
        _camera.Orthographic = true;
        this.Life.Hear<ShopCameraScreenTypeParam>(MsgType.ShopCameraScreenChange, OnShopCameraChangeFov);
        this.Life.Hear<ShopCameraTargetTypeParam>(MsgType.ShopCameraTargetChange, OnShopCameraTargetType);
    }

    /// <summary>Something new is seen above the panel at once.</summary>
    void OnShopCameraTargetType(ShopCameraTargetTypeParam param)
    {
        (targetType, _cameraParam) = (param.TargetType, param.CameraParam);
        // NeedAnim is left false here, so the camera jumps.
        if (_cameraParam != null)
            OnShopCameraChangeFov(new() { ScreenType = ShopCameraScreenType.HalfScreen });
    }

    void OnShopCameraChangeFov(ShopCameraScreenTypeParam param)
    {
        if (_camera == null || _cameraParam == null)
        {
            YLog.Error("ShopCamera or _cameraParam is null, please set it!!");
            return;
        }
        screenType = param.ScreenType;
        var framing = screenType switch
        {
            ShopCameraScreenType.HalfScreen => _cameraParam.halfScreen,
            ShopCameraScreenType.FullScreen => _cameraParam.fullScreen,
            _ => throw new ArgumentOutOfRangeException(nameof(param), screenType, null),
        };
        Messenger.Broadcast(MsgType.ShopLightUpdateRotate, framing.rotation.Y);
        // The size glides on the camera and the place on the Transform, so both are stopped; a
        // leftover glide would pull the camera away from the values set below.
        _camera.KillTweens();
        Transform.KillTweens();
        Vector3 place = framing.position.ToNumbers() + ShopConst.InitPosition, turn = framing.rotation.ToNumbers();
        if (!param.NeedAnim)
        {
            (Transform.Position, Transform.LocalEuler, _camera.OrthographicSize) = (place, turn, framing.GetSize);
            return;
        }
        Transform.TweenPosition(place, duration);
        Transform.TweenLocalEuler(turn, duration);
        Tween.Between(_camera.OrthographicSize, framing.GetSize, duration, size => _camera.OrthographicSize = size).SetTarget(_camera);
    }
}

/// <summary>Keeps the light on the side from which the camera looks.</summary>
public class ShopLightMgr : Behaviour
{
    public SceneObject editShopLight, bagShopLight;

    void Awake() => this.Life.Hear<float>(MsgType.ShopLightUpdateRotate, OnLightUpdateRotate);

    void Start()
    {
        if (DataManager.Instance.ShopDataModule.ShopType != ShopType.None)
            ShowEditShopLight();
    }

    public void ShowEditShopLight()
    {
        editShopLight.SetActive(true);
        bagShopLight.SetActive(false);
    }

    public void OnLightUpdateRotate(float y)
    {
        var light = editShopLight.Transform;
        // Only Y changes, measured from the default view: -135.344 gives 0, and a camera at -90
        // would give 45.344.
        light.LocalEuler = light.LocalEuler with { Y = y - ShopConst.ShopLightDefaultRotate.Y };
    }
}
