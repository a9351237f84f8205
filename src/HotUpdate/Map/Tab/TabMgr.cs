using System;
using System.Numerics;
using AppBoot.AppBootTasks;

/// <summary>The user's own avatar at the lower edge of the map, as near to the camera as nothing else.</summary>
public class TabMgr : Behaviour
{
    const float ShowHideDuration = 0.3f, Away = 0.1f;

    /// <summary>In points, from the lower edge.</summary>
    const float Head = 190;

    /// <summary>Of its arms, in points.</summary>
    const float Reach = 55;

    /// <summary>What bubbles are drawn in.</summary>
    const float CanvasHeight = 1624, UnitsAPoint = 1.92f;

    public TabNewUserBubbleMgr newUserBubbleMgr;
    public SceneObject tabAvatarRootGo, avatarParentGo, avatarHideScaleRoot, bubbles;

    /// <summary>How far ahead of the camera it stands.</summary>
    public float awayFromCamera = 6;

    Camera _camera;
    float _cameraInitSize;
    TabAvatarMgr _tabAvatarMgr;

    /// <summary>How high the avatar's head is, in pixels of the screen.</summary>
    public float TabAvatarHeadHeightOfPixels { get; set; }

    /// <summary>The host has shown the map.</summary>
    public bool IsSeen { get; set; }

    public bool IsAvatarReady => _tabAvatarMgr is { CurrentStatus: TabAvatarMgr.Status.Playing };

    /// <param name="feet">How high it stands above the lower edge, in units of the camera's picture.</param>
    public void Init(Camera parentCamera, float feet)
    {
        if (_camera != null || parentCamera == null)
        {
            YLog.Error("[TabMgr][Init]" + (parentCamera == null ? " camera is null." : " already initialized."));
            return;
        }
        _camera = parentCamera;
        Transform.SetParent(parentCamera.Transform, keepWorld: false);
        (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        Fit(feet);
        _tabAvatarMgr = new(avatarParentGo.Transform, _cameraInitSize * 0.95f - feet, () => IsSeen, IsTouched);
    }

    /// <summary>Between its feet and its head, and as wide as its arms reach.</summary>
    bool IsTouched()
    {
        float unit = GetNaInitDataTask.ScaleFactor;
        var feet = _camera.WorldToScreen(tabAvatarRootGo.Transform.Position);
        var pointer = Input.WatchedPointer - new Vector2(feet.X, feet.Y);
        return MathF.Abs(pointer.X) < Reach * unit && pointer.Y > 0 && pointer.Y < Head * unit;
    }

    /// <summary>The window has another size.</summary>
    public void Fit(float feet)
    {
        if (_camera == null)
            return;
        _cameraInitSize = _camera.OrthographicSize;
        tabAvatarRootGo.Transform.LocalPosition = new(0, feet - _cameraInitSize, awayFromCamera);
        TabAvatarHeadHeightOfPixels = Head * GetNaInitDataTask.ScaleFactor;
        float unit = Screen.Height / CanvasHeight;
        bubbles.Rect.AnchoredPosition = new(0, TabAvatarHeadHeightOfPixels / unit);
        bubbles.Transform.LocalScale = new(GetNaInitDataTask.ScaleFactor / unit / UnitsAPoint);
    }

    /// <summary>It keeps its size while the camera looks closer.</summary>
    public void UpdateOfCheckCameraSize()
    {
        if (_camera != null)
            tabAvatarRootGo.Transform.LocalScale = new(_camera.OrthographicSize / _cameraInitSize);
    }

    public void Show() => Scale(1);

    public void Hide() => Scale(Away);

    void Scale(float to)
    {
        if (_camera == null)
            return;
        bubbles.SetActive(to == 1);
        var scaled = avatarHideScaleRoot.Transform;
        scaled.KillTweens();
        if (to == 1)
            avatarHideScaleRoot.SetActive(true);
        scaled.TweenScale(to, ShowHideDuration).OnComplete(() => avatarHideScaleRoot.SetActive(to == 1));
    }

    public static void NotifyNaTabReady() => NativeManager.SendNativeEvent("UnityHomePageCompleted");

    /// <summary>Somebody who has just been made.</summary>
    public void AvatarJumpToTab(ET_Avatar avatar)
    {
        IsSeen = true;
        _tabAvatarMgr?.SetAvatar(avatar);
    }

    public void ChangeDressUp(DT_DressUp dress) => _tabAvatarMgr?.ChangeDressUp(dress);

    void Update()
    {
        UpdateOfCheckCameraSize();
        _tabAvatarMgr?.Update();
    }

    public void Destroy()
    {
        _tabAvatarMgr?.Destroy();
        _tabAvatarMgr = null;
        _camera = null;
    }
}
