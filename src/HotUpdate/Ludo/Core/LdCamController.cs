using System;
using System.Numerics;

namespace KivoroGame;

/// <summary>The board's views: one follows who is on turn, one shows all of it, and two fingers lead from one to the other.</summary>
public class LdCamController
{
    /// <summary>Until another pawn is in the picture.</summary>
    public const int SwitchMills = 500;

    const float SwitchDelay = .2f, Mine = 5, Others = 9, SizeSeconds = .5f, FarSize = 18, OverviewSize = 21, maxPixelSize = -500, Near = -100;

    static readonly Vector3 slope = new(35, -135, 0), far = new(10.59f, 11.74f, 10.59f), overview = new(10.46f, 10, 10.46f);

    readonly LdCore core;
    readonly VirtualCamera mainVirtualCamera, fullScreenVirtualCamera, fingerSwitchVirtualCamera;
    readonly CameraFraming framing;
    readonly CameraBrain mainBrain;

    Vector3 originalFingerSwitchCameraPos;
    float originalFingerSwitchCameraSize, deltaPixelSize;

    /// <summary>What <see cref="UITransfer"/> took the picture from.</summary>
    int seen;

    Lifetime switching;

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

    /// <summary>Follows a pawn; one's own from nearer. Of two wishes at once the later one counts.</summary>
    public void SwitchTarget(LdCharacter pawn, bool atOnce = false)
    {
        if (pawn?.Avatar != null)
            core.Life.Instead(ref switching).After(SwitchDelay, () => Follow(pawn, atOnce));
    }

    void Follow(LdCharacter pawn, bool atOnce)
    {
        float size = pawn.IsMe || atOnce ? Mine : Others;
        mainVirtualCamera.Follow = pawn.Avatar.Transform;
        framing.Damping = new(atOnce ? 0 : .8f);
        Tween.KillAll(mainVirtualCamera);
        if (atOnce)
            mainVirtualCamera.OrthographicSize = size;
        else
            Tween.To(() => mainVirtualCamera.OrthographicSize, v => mainVirtualCamera.OrthographicSize = v, size, SizeSeconds).SetTarget(mainVirtualCamera);
    }

    /// <param name="slowly">From then on every change of view glides.</param>
    public void SetFullScreen(bool isOn, bool slowly = false)
    {
        if (slowly)
            mainBrain.BlendTime = 1;
        fullScreenVirtualCamera.SceneObject.SetActive(isOn);
    }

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
        fingerSwitchVirtualCamera.OrthographicSize = float.Lerp(originalFingerSwitchCameraSize, OverviewSize, s);
        core.Map.CheckArrowPathFxActive(fingerSwitchVirtualCamera.OrthographicSize);
    }

    public void SetFingerSwitchCameraDisable()
    {
        isPinch = false;
        fingerSwitchVirtualCamera.SceneObject.SetActive(false);
        core.Map.SetArrowPathFxActive(false);
        Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, true);
    }

    /// <summary>A storyboard's camera draws over everything: meanwhile the board needn't. Null gives the picture back.</summary>
    public void UITransfer(Camera storyboard)
    {
        if (mainCamera != null)
            mainCamera.CullingMask = storyboard == null ? seen : 0;
    }
}
