/*
 * Owns the objects on the page's stage and reports back some frames after the camera has got a new
 * target. The message stores its parameters, sets the limits and the viewport's scale, and calls
 * Refresh, which waits the number of frames that the camera's parameters ask for before it runs
 * their OnComplete. Reset clears the stage but keeps its framework. A small second behaviour pins
 * an object to a fixed place in the world.
 */
using System;
using System.Numerics;

/// <summary>Holds what stands before the page's camera, and tells when it has been framed.</summary>
public class PersonalHomePagePropAdapter : Behaviour
{
    const string RotateRoot = "RotateRoot", OffsetRoot = "OffsetRoot", Origin = "CoordinateOrigin";

    public SceneObject viewport, target;
    public float minScale = 2, maxScale = 2, lockCenterDistance = 10, scale = 0.05f;
    public Vector3 LocalScaleLast = Vector3.One;

    [Runtime] PersonalHomePageCameraTargetTypeParam _PersonalHomePageCameraTargetTypeParam;
    [Runtime] int animYieldFrame;
    [Runtime] Routine _co;
    [Runtime] Action _onComplete, _onChangeScale;

    void Awake() => this.Life.Hear<PersonalHomePageCameraTargetTypeParam>(MsgType.HomePageCameraTargetChange,
        OnPersonalHomePageCameraTargetType);

    /// <summary>
    /// Holds one action, so a second call replaces the first and null removes it. It is separate
    /// from the OnComplete of the camera's parameters, which Refresh runs.
    /// </summary>
    public void SetOnComplete(Action a) => _onComplete = a;
    public void OnComplete() => _onComplete?.Invoke();
    public void SetOnChangeScale(Action a) => _onChangeScale = a;
    public void OnChangeScale() => _onChangeScale?.Invoke();

    public void OnPersonalHomePageCameraTargetType(PersonalHomePageCameraTargetTypeParam param)
    {
        if (param == null)
            return;
        _PersonalHomePageCameraTargetTypeParam = param;
        // Without a camera there is nothing to wait for: the parameters stay stored, but their
        // OnComplete isn't scheduled from here.
        if (param.CameraParam == null)
            return;
        animYieldFrame = param.CameraParam.GetFrameIndex();
        lockCenterDistance = PersonalHomePageConst.LockCenterDistance;
        (minScale, maxScale) = (PersonalHomePageConst.ModelMinScale, PersonalHomePageConst.ModelMaxScale);
        viewport.Transform.LocalScale = new(PersonalHomePageConst.BoxScale);
        Refresh();
    }

    public void Refresh()
    {
        // Only the latest wait counts. If a new message comes before the frames are over, the
        // callback of the earlier one isn't run.
        _co?.Stop();
        _co = this.Life.AfterFrames(animYieldFrame, () =>
        {
            var framed = _PersonalHomePageCameraTargetTypeParam.OnComplete;
            // Cleared before the call, so that another Refresh with the same parameters doesn't
            // report twice, and a callback that sets a new one doesn't lose it.
            _PersonalHomePageCameraTargetTypeParam.OnComplete = null;
            framed?.Invoke();
        });
    }

    /// <summary>Empties it.</summary>
    public void Reset()
    {
        foreach (var part in new[] { target.Transform, viewport.Transform })
            (part.LocalPosition, part.LocalRotation, part.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        DestroyOthers(target.Transform);
        DestroyOthers(Transform);
    }

    void DestroyOthers(Transform parent)
    {
        // Goes backwards so that a child that leaves the list doesn't shift those still to be
        // visited.
        for (int i = parent.ChildCount - 1; i >= 0; i--)
        {
            var child = parent.GetChild(i).SceneObject;
            // Parts of the framework are known by name alone, so a renamed one would be destroyed
            // by the next Reset.
            bool isKept = child.Name is RotateRoot or OffsetRoot or Origin || child.Name == target.Name || child.Name == viewport.Name;
            if (!isKept && child.Name != SceneObject.Name)
                Destroy(child);
        }
    }

    public Bounds GetBounds(SceneObject go, bool includeChildren) => go == null ? default : BoundsUtility.GetBounds(go, includeChildren);

    /// <summary>
    /// Works out no bounds itself; it only hands the action to the caller for the main thread.
    /// </summary>
    public void UpdateBoundsOnMainThread(Action action) => AppBoot.MainThreadCaller.Put(action);
}

/// <summary>Keeps an object of the page's scene where it stands, whatever its parents do.</summary>
public class PersonalPageShadowHelper : Behaviour
{
    public Vector3 rot, pos;

    /// <summary>
    /// Written after the frame's Update calls, so what parents did there is undone. Both values are
    /// in world space and stay zero until somebody sets them.
    /// </summary>
    void LateUpdate() => (Transform.Euler, Transform.Position) = (rot, pos);
}
