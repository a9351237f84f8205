using System.Globalization;

namespace VoiceRooms;

/// <summary>Looks at the singer, from one place or from the paths of a chorus.</summary>
public class KTVCamController
{
    public enum CameraState { Default, Gift }

    public const string Path = "KTVCameraPath_";
    const float SwitchDelay = 0.2f, Blend = 0.5f, Middle = 0.5f, Upper = 0.4f;

    readonly KTVCore core;
    readonly AssetHandleWrapper ahw;

    public Camera mainCamera { get; }
    public VirtualCamera mainVirtualCamera { get; }
    public Animator cameraAnimator { get; }
    public CameraState currentCameraState { get; private set; }

    public KTVCamController(KTVCore core, Transform stage)
    {
        this.core = core;
        mainCamera = stage.FindDeep("Main Camera").Alive()?.Get<Camera>();
        if (mainCamera == null)
        {
            YLog.Error("Main Camera not found in KTVCore.CurMap.MapObj");
            return;
        }
        var brain = mainCamera.SceneObject.GetOrAdd<CameraBrain>();
        (brain.BlendTime, mainCamera.SceneObject.Name) = (Blend, "mainBrain");
        mainVirtualCamera = stage.FindDeep("MainVirtualCamera").Alive()?.Get<VirtualCamera>();
        if (mainVirtualCamera == null)
            return;
        cameraAnimator = mainVirtualCamera.SceneObject.GetOrAdd<Animator>();
        if (KTVCore.IsTest || core.DataMgr.GetAssetPathByKey("anim_ktv_cam_path") is not { Length: > 0 } path)
            return;
        ahw = ResourcesMgr.LoadAssetSyncByHandle<AnimatorController>(path);
        cameraAnimator.Controller = ahw.GetAssetObject<AnimatorController>();
    }

    /// <summary>Half of the picture may lie behind a board of the phone: the singer is above it then.</summary>
    public void SetCameraState(CameraState state)
    {
        currentCameraState = state;
        if (mainVirtualCamera == null || mainVirtualCamera.Get<CameraAim>() is not { } aim || aim == null)
            return;
        Tween.KillAll(aim);
        Tween.To(() => aim.ScreenY, v => aim.ScreenY = v, state == CameraState.Gift ? Upper : Middle, Blend).SetTarget(aim);
    }

    public void SwitchTarget(Transform newFollowTarget) => core.Life.After(SwitchDelay, () =>
    {
        if (mainVirtualCamera != null && newFollowTarget != null)
            mainVirtualCamera.LookAt = newFollowTarget;
    });

    /// <summary>Nobody is there any more: it goes on looking at the place.</summary>
    public void LookAtPlace(Transform place)
    {
        if (mainVirtualCamera != null)
            mainVirtualCamera.LookAt = place;
    }

    /// <param name="seconds">Of it that others have seen already.</param>
    public void SwitchCameraPath(float pathType, float seconds = 0)
    {
        string path = Path + pathType.ToString("0.######", CultureInfo.InvariantCulture);
        float length = GetClipLength(path);
        Play(path, length > 0 ? seconds / length : 0);
    }

    public void SetCameraToDefault() => Play(Path + "Default", 0);

    void Play(string state, float from)
    {
        if (cameraAnimator != null)
            cameraAnimator.Play(state, 0, from);
    }

    public float GetClipLength(string clipName) => cameraAnimator == null ? 0 : cameraAnimator.ClipLength(clipName);

    public void Destroy() => ahw?.Release();
}
