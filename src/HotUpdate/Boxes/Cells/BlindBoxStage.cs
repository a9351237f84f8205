/*
 * Shows an avatar inside a UI picture by means of a separate 3D box with its own camera. Open
 * requests the box and, once it arrives, Furnish sets up camera and scene, MakeRoots builds the
 * turning nodes and the avatar control creates the figure at scale zero. Wear then dresses it and
 * Appear makes it visible. Close may come at any moment, even before the box has arrived.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

/// <summary>Somebody on a picture of a panel, who can be turned and brought nearer.</summary>
public class BlindBoxStage(BlindBoxMdu mdu)
{
    const int HeldSlots = 2008;

    readonly BlindBoxAvatarCtrl avatarCtrl = new(mdu);
    Independent3DBox _boxPlayer;
    Independent3DCameraComponent _playerCamera;
    /// <summary>
    /// Set by Close and read when the box arrives, as the request itself isn't cancelled.
    /// </summary>
    bool isGone;

    public ET_Avatar Avatar => avatarCtrl.Avatar;

    /// <summary>Whether fingers turn the figure.</summary>
    public bool IsTouchable
    {
        // Without effect until Furnish has found the camera component.
        set
        {
            if (_playerCamera != null)
                _playerCamera.Enabled = value;
        }
    }

    /// <param name="size">Half of how much of the height can be seen.</param>
    /// <param name="created">Somebody stands there, not dressed in a prize yet.</param>
    /// <param name="dressed">Each time an outfit is on.</param>
    public void Open(RawImage picture, float size, float height, float turned, Action created, Action dressed)
    {
        // As large as the picture is by then: a panel that opens has no size yet.
        var wait = Independent3DManager.Instance.Create(new BlindBoxSceneProvider(), new SceneObject("PlayerBoxOrigin"), picture, 0, 0, Vector3.Zero, useHDR: true);
        wait.completed += () =>
        {
            if (!wait.IsValid || wait.Result == null)
                return;
            // Stored before the test below, so that Close finds the late box and releases it.
            _boxPlayer = wait.Result;
            if (isGone || picture == null)
            {
                Close();
                return;
            }
            try
            {
                Furnish(picture, size, height);
                avatarCtrl.Create(Game.BlindBoxWorld, MakeRoots(), created, dressed, turned);
            }
            catch (Exception e)
            {
                YLog.Error(e, "nobody can try this on");
                // Called after a failure as well, so a panel waiting for it can go on, perhaps
                // without an avatar.
                created();
            }
        };
    }

    void Furnish(RawImage picture, float size, float height)
    {
        // The camera draws just the avatar's layer, which is why BlindBoxAvatarCtrl sets that
        // layer again after dressing.
        var camera = _boxPlayer.Camera;
        (camera.CullingMask, camera.Orthographic, camera.OrthographicSize) = (Layers.Mask(BlindBoxAvatarCtrl.PlayerLayerName), true, size);
        (camera.Transform.LocalPosition, camera.Transform.LocalRotation) = (new(0, height, -8.2f), Quaternion.Identity);
        if (_boxPlayer.SceneRoot.Alive() is { } scene)
        {
            scene.Transform.SetParent(Game.BlindBoxWorld.Root.Transform, false);
            (scene.Transform.LocalPosition, scene.Name) = (Vector3.Zero, "PlayerSceneRoot");
        }
        if (camera.Transform.FindDeep("BgCanvas") is { IsDestroyed: false } behind)
            behind.SceneObject.SetActive(false);
        _playerCamera = picture.Get<Independent3DCameraComponent>();
    }

    /// <summary>
    /// Two nested nodes: fingers turn RotateRoot, while the avatar under OffsetRoot keeps its own
    /// starting angle.
    /// </summary>
    SceneObject MakeRoots()
    {
        var rotateRoot = new SceneObject("RotateRoot", _boxPlayer.Root.Transform);
        if (_playerCamera != null)
        {
            _playerCamera.SetCameraController(new(rotateRoot.Transform, fullRebound: true), _boxPlayer.Camera);
            _playerCamera.SetInitRotate(0);
            _playerCamera.SetEnableRotate(true);
            // The picture itself belongs to the panel.
            _playerCamera.SetNoNeedCheckUI(true);
        }
        return new("OffsetRoot", rotateRoot.Transform);
    }

    /// <summary>
    /// The figure goes back to angle 0 whether turning is switched on or off.
    /// </summary>
    public void EnableRotate(bool isEnabled)
    {
        if (_playerCamera == null)
            return;
        _playerCamera.SetInitRotate(0);
        _playerCamera.SetEnableRotate(isEnabled);
        _playerCamera.SetNoNeedCheckUI(isEnabled);
    }

    /// <summary>
    /// HeldSlots is the id of the SlotTypeConf row that gives the outfit its initial mask.
    /// </summary>
    public void Wear(Kivoro.Blindbox.Protobuf.GamePanoramic.GoodsAsset outfit) => avatarCtrl.RefreshDressUp(outfit, HeldSlots);

    public void Hide() => avatarCtrl.Avatar?.SetScale(Vector3.Zero, true);

    /// <summary>
    /// A T0 suit brings its own animation, and then runs at once without waiting for it. Otherwise
    /// then runs when the avatar has grown to full size.
    /// </summary>
    public void Appear(Action then = null)
    {
        if (avatarCtrl.Avatar?.GetIsWearT0Suit() == true)
        {
            avatarCtrl.PlayT0SuitAppear();
            then?.Invoke();
        }
        else
        {
            avatarCtrl.Appear(then);
        }
    }

    /// <summary>
    /// Can run twice: the avatar and the box are null after the first time. The scene was moved
    /// under the world's root by Furnish, so it is destroyed here, before the box is released.
    /// </summary>
    public void Close()
    {
        isGone = true;
        avatarCtrl.OnDispose();
        if (_boxPlayer?.SceneRoot is { IsDestroyed: false } scene)
            EngineObject.DestroyNow(scene);
        _boxPlayer?.Release();
        _boxPlayer = null;
    }
}
