/*
 * Moves an avatar from one page to the next while a copy of the old page's camera covers the
 * change. AnchorAvatar creates a task with the one before it and starts it; OnStart sets the
 * target pose, copies the camera, puts the avatar under a holder named after the post and begins
 * the zoom. When the zoom ends, the copy is removed and the action given by the subclass ends the
 * journey. OnStop clears up, and its order matters, because removing the avatar also empties the
 * info that the other steps read.
 */
using System;
using System.Numerics;
using framework.common;
using KivoroFramework.Task;

/// <summary>One avatar on its way from page to page.</summary>
public abstract class AnchorAvatarBaseTask : BaseTask
{
    protected const float Seconds = 1;

    /// <summary>How a map square is seen as a whole.</summary>
    protected static readonly (Vector3, Vector3, float) squareFromAfar = (new(0, 11.62189f, -21.80738f), new(24.682f, 0, 0), 6.5f);

    /// <summary>
    /// The second is the camera the shadows followed before; RemoveCamera gives it back to them.
    /// </summary>
    Camera _tempCamera, _shadowedCamera;
    SetShadows _shadows;
    /// <summary>
    /// A struct, so the public property hands out copies, and disposing one of those doesn't empty
    /// this field.
    /// </summary>
    AnchorAvatar.AnchorAvatarInfo _anchorAvatarInfo;
    /// <summary>
    /// Kept so that a zoom restarted by OnUpdateCamera, which passes no action, still ends the
    /// journey.
    /// </summary>
    Action arrived;

    protected AnchorAvatarBaseTask(string uniqueId, ET_Avatar avatar, Camera camera, AnchorAvatarBaseTask before)
    {
        PreAnchorAvatarTask = before;
        // Cuts the chain so that old tasks don't pile up: after A, B and C, C knows B but B no
        // longer knows A.
        if (before != null)
            before.PreAnchorAvatarTask = null;
        // The parent is read here, before OnStart moves the avatar under the holder.
        _anchorAvatarInfo = new() { UniqueId = uniqueId, EtAvatar = avatar, OriginParent = avatar.Transform.Parent, Camera = camera };
        // OnStop takes this listener away again; until then the messenger keeps the task
        // reachable.
        Messenger.AddListener<string>(MsgType.ShowOffDeleteCompleted, OnShowOffDeleted);
    }

    /// <summary>No farther back than one.</summary>
    public AnchorAvatarBaseTask PreAnchorAvatarTask { get; private set; }
    public AnchorAvatar.AnchorAvatarInfo AnchorAvatarInfo => _anchorAvatarInfo;
    public Transform AnchorAvatarParentTrans => DataManager.Instance.AnchorAvatar.Transform;
    public (Vector3 Position, Vector3 Euler, float Size) TargetCameraPose { get; protected set; }

    protected ET_Avatar Avatar => _anchorAvatarInfo.EtAvatar;

    bool HasAvatar => Avatar != null && Avatar.SceneObject != null;

    /// <summary>
    /// Null for an empty id, which is also what a disposed info has, so a second removal finds no
    /// holder.
    /// </summary>
    Transform Holder => string.IsNullOrEmpty(_anchorAvatarInfo.UniqueId) ? null : AnchorAvatarParentTrans.Find(_anchorAvatarInfo.UniqueId);

    public override void Update() { }

    void OnShowOffDeleted(string showOffId)
    {
        if (showOffId == _anchorAvatarInfo.UniqueId)
            TryRemoveAnchorAvatar(true);
    }

    public static (Vector3 Position, Vector3 Euler, float Size) GetPoseByCamera(Camera camera) =>
        (camera.Transform.Position, camera.Transform.Euler, camera.OrthographicSize);

    /// <summary>There another camera goes on.</summary>
    public void OnUpdateCamera(Camera camera)
    {
        TargetCameraPose = GetPoseByCamera(camera);
        if (_tempCamera == null)
            return;
        // Nothing changes when it does.
        (_tempCamera.Environment, _tempCamera.Background, _tempCamera.CullingMask) = (camera.Environment, camera.Background, camera.CullingMask);
        (_tempCamera.Near, _tempCamera.Far) = (camera.Near, camera.Far);
        // Starts from the size reached so far and takes the full time again.
        TrySmoothCameraToTargetCameraPose();
    }

    public void SetActive(bool isActive)
    {
        if (_tempCamera != null)
            _tempCamera.SceneObject.SetActive(isActive);
        if (HasAvatar)
            Avatar.SceneObject.SetActive(isActive);
    }

    /// <summary>
    /// Hands the avatar out without detaching it. The taker has to give it another parent, since
    /// TryRemoveAnchorAvatar treats one still in the holder as not taken over.
    /// </summary>
    public bool TryGetAnchorAvatar(out AnchorAvatar.AnchorAvatarInfo info)
    {
        info = _anchorAvatarInfo;
        return HasAvatar;
    }

    /// <summary>It draws over all others of its page.</summary>
    protected void PrepareCamera()
    {
        var from = _anchorAvatarInfo.Camera;
        // Without a camera to copy there is no zoom, and TrySmoothCameraToTargetCameraPose reports
        // the arrival at once.
        if (from == null)
            return;
        _tempCamera = CloneUtility.DeepCloneComponent(from);
        _tempCamera.SceneObject.Tag = "Untagged";
        _tempCamera.Depth = from.Depth + 1;
        _tempCamera.Transform.SetParent(AnchorAvatarParentTrans);
        _shadows = Scene.FindFirst<SetShadows>();
        // The right side is read in full first, so the old camera is remembered before the copy
        // replaces it.
        if (_shadows != null)
            (_shadowedCamera, _shadows.renderingCam) = (_shadows.renderingCam, _tempCamera);
    }

    protected void TrySetAnchorAvatar()
    {
        var holder = Holder;
        // A holder of the same id left by an earlier task is used again.
        // AnchorAvatar.PushAnchorAvatar looks it up by this name as well.
        if (holder == null)
        {
            holder = new SceneObject(_anchorAvatarInfo.UniqueId).Transform;
            holder.SetParent(AnchorAvatarParentTrans, keepWorld: false);
        }
        if (HasAvatar)
            Avatar.Transform.SetParent(holder);
    }

    /// <summary>Looks from there at once, and sees more and more.</summary>
    protected bool TrySmoothCameraToTargetCameraPose(Action done = null)
    {
        if (done != null)
            arrived = done;
        if (_tempCamera == null)
        {
            arrived?.Invoke();
            return false;
        }
        var (camera, (position, euler, size)) = (_tempCamera, TargetCameraPose);
        (camera.Transform.Position, camera.Transform.Euler) = (position, euler);
        // Otherwise an earlier zoom would go on and both would set the size. SetTarget below ties
        // the zoom to the camera, so that KillTweens finds it.
        camera.KillTweens();
        Tween.Between(camera.OrthographicSize, size, Seconds, value => camera.OrthographicSize = value).SetTarget(camera).OnComplete(() =>
        {
            // Runs before the arrival action, which may stop the task; the second call from OnStop
            // then finds nothing to do.
            RemoveCamera();
            arrived?.Invoke();
        });
        return true;
    }

    /// <summary>
    /// May be called repeatedly: the end of the zoom, the removal of the avatar and OnStop all come
    /// through here.
    /// </summary>
    void RemoveCamera()
    {
        if (_tempCamera == null)
            return;
        if (_shadows != null)
            _shadows.renderingCam = _shadowedCamera;
        _tempCamera.KillTweens();
        EngineObject.Destroy(_tempCamera.SceneObject);
        _tempCamera = null;
    }

    /// <summary>Whoever was taken over stays where they are.</summary>
    public bool TryRemoveAnchorAvatar(bool isDestroy)
    {
        if (Holder is { } holder && holder != null)
        {
            // An empty holder means that somebody took the avatar over, so it is neither moved nor
            // destroyed.
            if (holder.ChildCount > 0 && HasAvatar)
            {
                // Moved out first, or it would go down with the holder.
                Avatar.Transform.SetParent(AnchorAvatarParentTrans);
                if (isDestroy)
                    DestroyAvatar();
            }
            EngineObject.Destroy(holder.SceneObject);
        }
        RemoveCamera();
        // Has to come last, since Holder and Avatar read this info. Afterwards the id is empty and
        // AnchorAvatar no longer finds the avatar by it.
        _anchorAvatarInfo.Dispose();
        return true;
    }

    void DestroyAvatar()
    {
        LetGo();
        Avatar.Transform.KillTweens();
        Avatar.SetDestroy(true);
    }

    /// <summary>From now on its owner may destroy it.</summary>
    protected void LetGo()
    {
        // Releases until the count is zero, so a count of 2 takes two rounds. With no avatar it
        // ends at once.
        while (Avatar is { AnchorAvatarReferenceCount: > 0 } avatar)
            avatar.ReleaseAnchorAvatarReferenceCount();
    }

    public override void OnStop()
    {
        Messenger.RemoveListener<string>(MsgType.ShowOffDeleteCompleted, OnShowOffDeleted);
        RemoveCamera();
    }
}

/// <summary>From the map square to those who answered a post.</summary>
public class MapSquareToEchoSquareTask(string uniqueId, ET_Avatar avatar, Camera camera, AnchorAvatarBaseTask before)
    : AnchorAvatarBaseTask(uniqueId, avatar, camera, before)
{
    public override void OnStart()
    {
        TargetCameraPose = squareFromAfar;
        PrepareCamera();
        // OnStop doesn't release this reference, so the avatar stays held while the other page is
        // open. EchoSquareToMapSquareTask releases one on the way back.
        Avatar.AddAnchorAvatarReferenceCount();
        TrySetAnchorAvatar();
        Avatar.Transform.Position = Vector3.Zero;
        TrySmoothCameraToTargetCameraPose(Finish);
    }

    public override void OnStop()
    {
        base.OnStop();
        TryRemoveAnchorAvatar(false);
    }
}

/// <summary>And back to where one came from.</summary>
public class EchoSquareToMapSquareTask(string uniqueId, ET_Avatar avatar, Camera camera, AnchorAvatarBaseTask before)
    : AnchorAvatarBaseTask(uniqueId, avatar, camera, before)
{
    public override void OnStart()
    {
        // Aims at the page the earlier journey left, if that task still holds its camera.
        // OnUpdateCamera may set another aim later.
        if (PreAnchorAvatarTask?.AnchorAvatarInfo.Camera is { } square && square != null)
            TargetCameraPose = GetPoseByCamera(square);
        PrepareCamera();
        TrySetAnchorAvatar();
        TrySmoothCameraToTargetCameraPose(() =>
        {
            PreAnchorAvatarTask?.Stop();
            Stop();
        });
    }

    public override void OnStop()
    {
        base.OnStop();
        // Before the removal, which empties the info and would leave no avatar to release.
        Avatar?.ReleaseAnchorAvatarReferenceCount();
        TryRemoveAnchorAvatar(false);
    }
}

/// <summary>From the stage of a new post to its place on the map square.</summary>
public class ShowoffToMapSquareTask(string uniqueId, ET_Avatar avatar, Camera camera, AnchorAvatarBaseTask before)
    : AnchorAvatarBaseTask(uniqueId, avatar, camera, before)
{
    public override void OnStart()
    {
        TargetCameraPose = squareFromAfar;
        PrepareCamera();
        Avatar.AddAnchorAvatarReferenceCount();
        TrySetAnchorAvatar();
        var body = Avatar.Transform;
        (body.Position, body.LocalEuler) = (Vector3.Zero, new(0, -180, 0));
        // Takes as long as the zoom, so the avatar reaches full size as the camera arrives.
        body.TweenScale(1, Seconds);
        TrySmoothCameraToTargetCameraPose(Stop);
    }

    public override void OnStop()
    {
        base.OnStop();
        // Needed although destroying releases too: an avatar that was taken over skips that branch
        // and would keep its references.
        LetGo();
        // Destroys the avatar if nobody took it over by the end of the journey.
        TryRemoveAnchorAvatar(true);
    }
}
