using System;
using System.Numerics;

namespace KivoroGame;

/// <summary>The board's views: one follows who is on turn, one shows all of it, and two fingers lead from one to the other.</summary>
public class LdCamController
{
    /// <summary>Until another pawn is in the picture.</summary>
    public const int SwitchMills = 500;

    const float SwitchDelay = .2f, FarSize = 18, Farthest = 21, maxPixelSize = -500, Near = -100;

    /// <summary>How close to the picture's edge a pawn may be, how far the board's clouds reach beyond its spaces, what the last ones need above and below them, and how far all of it lies below the texts.</summary>
    const float FromEdge = 4.5f, Clouds = 1.5f, Above = 8.4f, Below = 4, BelowTexts = 1.8f;

    static readonly Vector3 slope = new(35, -135, 0), right = Vector3.Transform(Vector3.UnitX, Angles.ToRotation(slope)), up = Vector3.Transform(Vector3.UnitY, Angles.ToRotation(slope)), far = new(10.59f, 11.74f, 10.59f), overview = new Vector3(10.46f, 10, 10.46f) + up * BelowTexts;

    readonly LdCore core;
    readonly VirtualCamera mainVirtualCamera, fullScreenVirtualCamera, fingerSwitchVirtualCamera;
    readonly CameraFraming framing;
    readonly CameraBrain mainBrain;
    readonly SceneObject mainRawImage;
    readonly SetUIParam setUIParam;

    /// <summary>How far the board's spaces lie in the picture, from left to right and from below.</summary>
    readonly (float First, float Last) wide, high;

    Vector3 originalFingerSwitchCameraPos;
    float originalFingerSwitchCameraSize, deltaPixelSize;

    /// <summary>What <see cref="UITransfer"/> took the picture from.</summary>
    int seen;

    Transform followTarget;
    Lifetime switching, opening;

    public LdCamController(LdCore core, Transform parent)
    {
        this.core = core;
        mainCamera = parent.Find("Camera").Get<Camera>();
        seen = mainCamera.CullingMask;
        mainBrain = mainCamera.SceneObject.GetOrAdd<CameraBrain>();
        mainBrain.BlendTime = 0;
        mainVirtualCamera = View("mainVirtualCamera", mainCamera.Transform.Position, mainCamera.OrthographicSize, true);
        framing = mainVirtualCamera.SceneObject.Add<CameraFraming>();
        (framing.Offset, framing.Distance) = (Vector3.UnitY, 30);
        fullScreenVirtualCamera = View("FullScreenVirtualCamera", far, FarSize, false);
        fingerSwitchVirtualCamera = View("FingerSwitchVirtualCamera", far, FarSize, false);
        fingerSwitchVirtualCamera.Priority = 20;
        mainRawImage = parent.Find("ScreenCanvas").Find("MainScreenRawImage").SceneObject;
        setUIParam = mainRawImage.Get<SetUIParam>();
        setUIParam.Init();
        (wide, high) = (core.Map.Reach(right), core.Map.Reach(up));
        core.Life.EachFrame(KeepBoardInSight);

        VirtualCamera View(string name, Vector3 place, float size, bool isOn)
        {
            var view = new SceneObject(name, parent).Add<VirtualCamera>();
            view.SceneObject.SetActive(isOn);
            view.Transform.Place(place, Angles.ToRotation(slope));
            (view.Orthographic, view.OrthographicSize, view.Near) = (true, size, Near);
            return view;
        }
    }

    public Camera mainCamera { get; }

    /// <summary>Two fingers hold the view: nothing else listens to them.</summary>
    public bool isPinch { get; private set; }

    /// <summary>All of the board is in the picture.</summary>
    public bool isFullScreen { get; private set; }

    /// <summary>Follows something. Of two wishes at once the later one counts.</summary>
    public void SwitchTarget(Transform target, bool immediately, float size, float duration)
    {
        if (target != null)
            core.Life.Instead(ref switching).After(SwitchDelay, () => Follow(target, immediately, size, duration));
    }

    /// <summary>The same for one's own pawn.</summary>
    public void SwitchTargetSelf(Transform target, bool immediately, float size, float duration) => SwitchTarget(target, immediately, size, duration);

    void Follow(Transform target, bool immediately, float size, float duration)
    {
        mainVirtualCamera.Follow = followTarget = target;
        framing.Damping = new(immediately ? 0 : .8f);
        Tween.KillAll(mainVirtualCamera);
        if (immediately)
            mainVirtualCamera.OrthographicSize = size;
        else
            Tween.To(() => mainVirtualCamera.OrthographicSize, v => mainVirtualCamera.OrthographicSize = v, size, duration).SetTarget(mainVirtualCamera);
    }

    /// <summary>Half of the picture would be sky while somebody stands at the board's edge.</summary>
    void KeepBoardInSight()
    {
        if (followTarget == null)
            return;
        float size = mainVirtualCamera.OrthographicSize, half = size * mainCamera.Aspect, most = Math.Max(half - FromEdge, 0);
        // In a wide window the texts at the upper edge lie over the board.
        var middle = followTarget.Position + Vector3.UnitY * (half > size ? 1.6f : 1);
        float across = Vector3.Dot(middle, right), along = Vector3.Dot(middle, up), centre = (wide.First + wide.Last) / 2, play = Math.Max((wide.Last - wide.First) / 2 + Clouds - half, 0), low = high.First - Below + size;
        framing.Offset = middle - followTarget.Position + right * Math.Clamp(Math.Clamp(across, centre - play, centre + play) - across, -most, most)
            + up * (Math.Clamp(along, low, Math.Max(high.Last + Above - size, low)) - along);
    }

    /// <param name="slowly">From then on every change of view glides.</param>
    public void SetFullScreen(bool isOn, bool slowly = false)
    {
        if (slowly)
            mainBrain.BlendTime = 1;
        fullScreenVirtualCamera.SceneObject.SetActive(isFullScreen = isOn);
    }

    /// <summary>As near as all of the board can be, whatever the window's shape.</summary>
    float Overview => Math.Min(Math.Max(((wide.Last - wide.First) / 2 + Clouds) / mainCamera.Aspect, (high.Last - high.First + Above + Below) / 2), Farthest);

    public void SetFingerSwitchCameraActive()
    {
        (isPinch, deltaPixelSize) = (true, 0);
        fingerSwitchVirtualCamera.TakeFrom(mainCamera);
        (originalFingerSwitchCameraPos, originalFingerSwitchCameraSize) = (mainCamera.Transform.Position, mainCamera.OrthographicSize);
        fingerSwitchVirtualCamera.SceneObject.SetActive(true);
        Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, false);
    }

    /// <param name="pixels">Below 0 while the fingers come together, in a window as wide as the design.</param>
    public void UpdateFingerSwitchCameraSize(float pixels)
    {
        deltaPixelSize += pixels;
        float t = Math.Clamp(deltaPixelSize / maxPixelSize, 0, 1), s = t * t * (3 - 2 * t);
        fingerSwitchVirtualCamera.Transform.Position = Vector3.Lerp(originalFingerSwitchCameraPos, overview, s);
        fingerSwitchVirtualCamera.OrthographicSize = float.Lerp(originalFingerSwitchCameraSize, Overview, s);
        core.Map.CheckArrowPathFxActive(fingerSwitchVirtualCamera.OrthographicSize);
    }

    public void SetFingerSwitchCameraDisable()
    {
        isPinch = false;
        fingerSwitchVirtualCamera.SceneObject.SetActive(false);
        core.Map.SetArrowPathFxActive(false);
        Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, true);
    }

    /// <summary>A storyboard opens like a flower over the board, which needn't be drawn any more when it fills the screen. Null gives the picture back.</summary>
    public void UITransfer(Camera storyboard)
    {
        var opens = core.Life.Instead(ref opening);
        if (mainCamera == null || setUIParam == null)
            return;
        mainCamera.CullingMask = seen;
        setUIParam.MaskScale = 0;
        mainRawImage.SetActive(storyboard != null);
        setUIParam.SetCamera(storyboard);
        if (storyboard == null)
            return;
        var mask = mainRawImage.Get<Animator>();
        mask.Play("UIMask", 0, 0);
        opens.After(mask.ClipLength("storyboard_opens"), () =>
        {
            // Straight to the screen it has the quality of all the rest.
            if (storyboard != null)
                storyboard.Target = null;
            mainCamera.CullingMask = 0;
            mainRawImage.SetActive(false);
        });
    }

    public void Destroy() => setUIParam.Alive()?.Destroy();
}
