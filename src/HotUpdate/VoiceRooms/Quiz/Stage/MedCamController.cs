using System.Numerics;

namespace VoiceRooms;

/// <summary>All five, or only oneself while one answers.</summary>
public class MedCamController
{
    public enum CameraState { Default, Focus, Gift }

    const float SwitchDelay = 0.2f, Blend = 0.5f, Near = -20, WholeSize = 6, MySize = 3.5f, High = 7.72f, Lower = 4;

    readonly MedCore core;
    readonly VirtualCamera defaultVirtualCamera, focusVirtualCamera;

    public Camera mainCamera { get; }

    public CameraState currentCameraState { get; private set; }

    public MedCamController(MedCore core, Transform stage)
    {
        this.core = core;
        mainCamera = stage.Find("Main Camera").Get<Camera>();
        mainCamera.SceneObject.GetOrAdd<CameraBrain>().BlendTime = Blend;
        var (place, turn) = (mainCamera.Transform.Position, mainCamera.Transform.Rotation);
        focusVirtualCamera = View("focusVirtualCamera", MySize);
        var framing = focusVirtualCamera.SceneObject.Add<CameraFraming>();
        (framing.Offset, framing.Distance, framing.Damping) = (new(0, 1.1f, 0), 14, new(0.8f));
        defaultVirtualCamera = View("defaultCamera", WholeSize);

        VirtualCamera View(string name, float size)
        {
            var view = new SceneObject(name, stage).Add<VirtualCamera>();
            view.Transform.Place(place, turn);
            (view.Orthographic, view.OrthographicSize, view.Near) = (true, size, Near);
            return view;
        }
    }

    public void SwitchTarget(Transform newFollowTarget) => core.Life.After(SwitchDelay, () =>
    {
        if (focusVirtualCamera != null)
            focusVirtualCamera.Follow = newFollowTarget;
    });

    public void SetCameraState(CameraState state)
    {
        currentCameraState = state;
        if (defaultVirtualCamera == null)
            return;
        bool isMine = state == CameraState.Focus && core.CharacterMgr.GetMe() != null;
        defaultVirtualCamera.SceneObject.SetActive(!isMine);
        core.CharacterMgr.ShowOthers(!isMine);
        if (isMine)
            return;
        // Half of the picture is behind a board of the phone.
        var body = defaultVirtualCamera.Transform;
        Tween.KillAll(body);
        body.TweenPosition(body.Position with { Y = state == CameraState.Gift ? Lower : High }, Blend);
    }

    /// <summary>Off while something else fills the picture.</summary>
    public void SetAllCameraEnabled(bool isOn)
    {
        if (mainCamera != null)
            mainCamera.Enabled = isOn;
    }
}
