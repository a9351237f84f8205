/*
 * Writes shape weights on skinned meshes, straight away or step by step in a routine on the shared
 * context. Smooth calls that take a name look up its index, those without a start weight read the
 * current one, and all end in the overload with index, from and to. That overload needs
 * OnAttachContext to have run, which BodyController.GetFeature sees to when it creates the
 * feature. The caller gets back a BodyOperationCancel, which each step reads.
 */
using System;

/// <summary>
/// A one-way flag between the caller and the routine. Nothing resets it, so each smooth change gets
/// its own.
/// </summary>
public class BodyOperationCancel
{
    public bool IsCancel { get; private set; }

    /// <summary>The next step is the last.</summary>
    public void Cancel() => IsCancel = true;
}

/// <summary>Sets shapes of meshes, weights from 0 to 100, at once or over some seconds.</summary>
public interface IBodyFeatureBlendShape : IBodyFeature
{
    void SetBlendShape(SkinnedRenderer skinnedMeshRenderer, string key, float value);
    void SetBlendShape(SkinnedRenderer skinnedMeshRenderer, int index, float value);
    BodyOperationCancel SetBlendShapeSmoothly(SkinnedRenderer skinnedMeshRenderer, string key, float to, float duration, Action<float> callback);
    BodyOperationCancel SetBlendShapeSmoothly(SkinnedRenderer skinnedMeshRenderer, int index, float to, float duration, Action<float> callback);
    BodyOperationCancel SetBlendShapeSmoothly(SkinnedRenderer skinnedMeshRenderer, string key, float from, float to, float duration, Action<float> callback);
    BodyOperationCancel SetBlendShapeSmoothly(SkinnedRenderer skinnedMeshRenderer, int index, float from, float to, float duration, Action<float> callback);
    void ResetBlendShapeValues(SkinnedRenderer skinnedMeshRenderer);
}

public class BodyFeatureBlendShape : IBodyFeatureBlendShape, IUnityAttachContextListener
{
    BodyControllerMonoContext mContext;

    /// <summary>
    /// A negative index, as Index gives without a renderer or mesh, makes the call do nothing.
    /// </summary>
    public virtual void SetBlendShape(SkinnedRenderer skinnedMeshRenderer, string key, float value)
    {
        if (Index(skinnedMeshRenderer, key) is >= 0 and var index)
            skinnedMeshRenderer.SetShapeWeight(index, value);
    }

    public virtual void SetBlendShape(SkinnedRenderer skinnedMeshRenderer, int index, float value) => skinnedMeshRenderer.SetShapeWeight(index, value);

    static int Index(SkinnedRenderer renderer, string key) => renderer == null || renderer.Mesh == null ? -1 : renderer.Mesh.ShapeIndex(key);

    public virtual BodyOperationCancel SetBlendShapeSmoothly(SkinnedRenderer skinnedMeshRenderer, string key, float to, float duration, Action<float> callback) =>
        SetBlendShapeSmoothly(skinnedMeshRenderer, Index(skinnedMeshRenderer, key), to, duration, callback);

    /// <summary>
    /// Starts from the weight the shape has now, so a change that was cut short can go on from
    /// where it stood without a jump.
    /// </summary>
    public virtual BodyOperationCancel SetBlendShapeSmoothly(SkinnedRenderer skinnedMeshRenderer, int index, float to, float duration, Action<float> callback) =>
        SetBlendShapeSmoothly(skinnedMeshRenderer, index, skinnedMeshRenderer.GetShapeWeight(index), to, duration, callback);

    public virtual BodyOperationCancel SetBlendShapeSmoothly(SkinnedRenderer skinnedMeshRenderer, string key, float from, float to, float duration, Action<float> callback) =>
        SetBlendShapeSmoothly(skinnedMeshRenderer, Index(skinnedMeshRenderer, key), from, to, duration, callback);

    public virtual BodyOperationCancel SetBlendShapeSmoothly(SkinnedRenderer skinnedMeshRenderer, int index, float from, float to, float duration, Action<float> callback)
    {
        // Applied before the routine starts, so the start weight shows even if the first step
        // comes later.
        skinnedMeshRenderer.SetShapeWeight(index, from);
        var cancel = new BodyOperationCancel();
        Routine routine = null;
        // Shared by the step and the code after StartRoutine. A step may run before StartRoutine
        // has returned, while routine is still null, and then can only leave word here that it
        // should be stopped.
        bool over = false;
        routine = mContext.StartRoutine(BodyUtils.FromToByDuration(from, to, duration, (part, value) =>
        {
            // A renderer that is gone midway ends both the writing and the callbacks, so a
            // callback can't count on seeing a part of 1.
            if (over || skinnedMeshRenderer == null)
                return;
            skinnedMeshRenderer.SetShapeWeight(index, value);
            // The callback is given the progress, not the weight; a part of 1 means the change is
            // complete.
            callback?.Invoke(part);
            // Read after the callback, so a cancel made inside it takes effect in this very step,
            // while one made between steps lets one more weight through.
            over = part >= 1 || cancel.IsCancel;
            if (over)
                routine?.Stop();
        }));
        // Catches a change that was over before routine had its value.
        if (over)
            routine.Stop();
        return cancel;
    }

    public virtual void ResetBlendShapeValues(SkinnedRenderer skinnedMeshRenderer)
    {
        if (skinnedMeshRenderer == null || skinnedMeshRenderer.Mesh == null)
            return;
        // Goes through the mesh's whole list, so the hat and ear shapes that BlendShapeController
        // spares go to 0 too.
        for (int i = 0; i < skinnedMeshRenderer.Mesh.ShapeCount; i++)
            skinnedMeshRenderer.SetShapeWeight(i, 0);
    }

    public virtual void Dispose() => mContext = null;

    public virtual void OnAttachContext(BodyControllerMonoContext context) => mContext = context;
}
