/*
 * Films the stage with two virtual cameras, a wide one and one that follows a player, and with a
 * separate real camera for a picture of two. Switching the wide view's object off or on decides
 * which view the main camera blends to. SetCameraState also hides or shows the other players and,
 * once the blend is over, sets the board's depth. Work that waits runs through core.Life, so its
 * callbacks look again for what may have gone meanwhile.
 */
using System.Linq;
using System.Numerics;

namespace VoiceRooms;

/// <summary>All five, or only oneself while one answers; and before them two who think alike, in a picture of their own.</summary>
public class MedCamController
{
    /// <summary>
    /// Gift differs from Default only in the height of the wide camera.
    /// </summary>
    public enum CameraState { Default, Focus, Gift }

    const float SwitchDelay = 0.2f, Blend = 0.5f, Near = -20, WholeSize = 6, MySize = 3.5f, High = 7.72f, Lower = 4, Away = 10, PairSize = 3, FromFar = 3.8f, Dark = 0.8f, Settled = 0.8f;

    /// <summary>Where copies of the two stand, a little above their feet.</summary>
    static readonly Vector3 apart = new(-99, -97.9f, 0);

    readonly MedCore core;
    readonly Transform stage;
    VirtualCamera defaultVirtualCamera, focusVirtualCamera;
    Camera hepaiCamera;
    Renderer hepaiBg;

    public Camera mainCamera { get; }

    public CameraState currentCameraState { get; private set; }

    public MedCamController(MedCore core, Transform stage)
    {
        (this.core, this.stage, mainCamera) = (core, stage, stage.Find("Main Camera").Get<Camera>());
        // Both setups copy the main camera's position or direction, so mainCamera has to be found
        // before them.
        SetupCameras();
        InitHepai();
    }

    void SetupCameras()
    {
        mainCamera.SceneObject.GetOrAdd<CameraBrain>().BlendTime = Blend;
        focusVirtualCamera = View("focusVirtualCamera", MySize);
        var framing = focusVirtualCamera.SceneObject.Add<CameraFraming>();
        (framing.Offset, framing.Distance, framing.Damping) = (new(0, 1.1f, 0), 14, new(0.8f));
        defaultVirtualCamera = View("defaultCamera", WholeSize);
    }

    VirtualCamera View(string name, float size)
    {
        var view = new SceneObject(name, stage).Add<VirtualCamera>();
        // Both views start with the main camera's pose, so a blend between them doesn't turn the
        // picture.
        view.Transform.Place(mainCamera.Transform.Position, mainCamera.Transform.Rotation);
        (view.Orthographic, view.OrthographicSize, view.Near) = (true, size, Near);
        return view;
    }

    void InitHepai()
    {
        hepaiBg = stage.Find("HepaiBg").Get<Renderer>();
        hepaiCamera = new SceneObject("HepaiCamera", stage).Add<Camera>();
        hepaiCamera.SceneObject.SetActive(false);
        // The camera stands 10 units back from the copies' place and looks at it. With a far plane
        // of 20 they are halfway into its depth. It clears depth only, so what is already drawn
        // stays visible around the two.
        hepaiCamera.Transform.Place(apart - Away * mainCamera.Transform.Forward, mainCamera.Transform.Rotation);
        (hepaiCamera.Orthographic, hepaiCamera.Near, hepaiCamera.Far, hepaiCamera.Clear, hepaiCamera.Depth, hepaiCamera.CullingMask) = (true, Near, 2 * Away, CameraClear.Depth, 1, Layers.Mask("FloatingPhoto"));
    }

    public void SwitchTarget(Transform newFollowTarget) => core.Life.After(SwitchDelay, () =>
    {
        if (focusVirtualCamera != null)
            focusVirtualCamera.Follow = newFollowTarget;
    });

    /// <summary>
    /// The state is recorded even when the views are gone. Focus narrows the picture only for
    /// somebody who plays; a spectator keeps the wide view, though currentCameraState says Focus.
    /// </summary>
    public void SetCameraState(CameraState state)
    {
        currentCameraState = state;
        if (defaultVirtualCamera == null)
            return;
        if (state == CameraState.Focus && core.CharacterMgr.MyIsPlayers)
        {
            defaultVirtualCamera.SceneObject.SetActive(false);
            core.CharacterMgr.HideOtherPlayer();
            // The distance is measured when the timer fires, after 0.8 s, because the 0.5 s blend
            // is over by then. One unit more puts the board just behind oneself.
            PlaceBoard(() => Distance(core.CharacterMgr.GetMe(), focusVirtualCamera) + 1);
            return;
        }
        defaultVirtualCamera.SceneObject.SetActive(true);
        core.CharacterMgr.ShowOtherPlayer();
        PlaceBoard(() => core.CharacterMgr.ListPlayer.Select(player => Distance(player, defaultVirtualCamera)).DefaultIfEmpty(float.MinValue).Max());
        // Half of the picture is behind a board of the phone.
        var body = defaultVirtualCamera.Transform;
        // A movement still under way would pull against the new one. Only the height changes, to 4
        // for Gift and 7.72 otherwise.
        Tween.KillAll(body);
        body.TweenPosition(body.Position with { Y = state == CameraState.Gift ? Lower : High }, Blend);
    }

    /// <summary>
    /// A missing player yields the smallest float, so anybody present outranks them in the search
    /// for the farthest.
    /// </summary>
    static float Distance(MedCharacter player, VirtualCamera view) => player == null ? float.MinValue : Vector3.Distance(player.Avatar.Transform.Position, view.Transform.Position);

    /// <summary>The question hangs behind the players: nobody's head vanishes in it.</summary>
    void PlaceBoard(System.Func<float> depth) => core.Life.After(Settled, () =>
    {
        if (core.QuestionUI is { } board && board.SceneObject.GetInChildren<Fixed3DWorldCanvas>() is { } canvas)
            canvas.SetDepth(depth());
    });

    /// <summary>The stage grows dark behind the two, who come nearer.</summary>
    public void SetHepaiActive(bool active)
    {
        if (hepaiCamera == null || hepaiBg == null)
            return;
        hepaiCamera.SceneObject.SetActive(active);
        // The dark ground is switched on even when leaving, because its way from 0.8 back to 0
        // must be seen; OnComplete then switches it off. The camera for the two has no such delay
        // and goes at once.
        hepaiBg.SceneObject.SetActive(true);
        Tween.KillAll(hepaiCamera);
        Tween.KillAll(hepaiBg);
        if (active)
            Tween.Between(FromFar, PairSize, Blend, size => hepaiCamera.OrthographicSize = size).SetEase(Ease.OutBack).SetTarget(hepaiCamera);
        var (material, from, to) = (hepaiBg.Material, active ? 0 : Dark, active ? Dark : 0);
        Tween.Between(from, to, Blend, alpha => material.SetColor("_BaseColor", Color.Black.WithAlpha(alpha))).SetTarget(hepaiBg).OnComplete(() => hepaiBg.SceneObject.SetActive(active));
    }

    /// <summary>Off while something else fills the picture.</summary>
    public void SetAllCameraEnabled(bool isOn)
    {
        // This sets the cameras' own switch, not that of their objects, so whether the picture of
        // two is open survives it.
        foreach (var camera in new[] { mainCamera, hepaiCamera }.Where(static camera => camera != null))
            camera.Enabled = isOn;
    }
}
