/*
 * Creates a body's features on demand and passes the engine's frame events on to those that listen
 * for them. Init subscribes the controller to the shared BodyControllerMonoContext, creating that
 * if there is none, and counts the controller in mRefCount. An event then goes from the context
 * through an OnUnity method to Tell, which calls the features that implement the matching
 * interface. Dispose undoes this, and destroys the context when no counted controller is left or
 * when forced to.
 */
using System;
using System.Collections.Generic;
using System.Threading;

/// <summary>A service on the meshes and materials of one body.</summary>
public interface IBodyFeature : IDisposable;

public class BodyRefCount
{
    readonly Lock gate = new();

    public int Count { get; private set; }

    public void Malloc()
    {
        lock (gate)
            Count++;
    }

    /// <summary>
    /// Stops at 0, so a surplus Release can't leave -1 behind and swallow the next Malloc.
    /// </summary>
    public void Release()
    {
        lock (gate)
            Count = Math.Max(Count - 1, 0);
    }
}

/// <summary>The features of one avatar's body, each made when it is first asked for. All bodies share one context.</summary>
public class BodyController :
    IUnityOnAwakeLister, IUnityOnStartLister, IUnityOnEnableListener, IUnityOnDisableListener, IUnityOnUpdateListener,
    IUnityOnLateUpdateListener, IUnityOnFixedUpdateListener, IUnityOnDestroyListener, IUnityOnEndFrameRenderingListener
{
    static readonly BodyRefCount mRefCount = new();

    static BodyController() => TestReset.Register(static () =>
    {
        Context = null;
        while (mRefCount.Count > 0)
            mRefCount.Release();
    });

    public static BodyControllerMonoContext Context { get; set; }

    System.Collections.Generic.OrderedDictionary<string, IBodyFeature> mDic = [];
    /// <summary>
    /// The context this controller subscribed to. Dispose unsubscribes here and not from Context,
    /// which may by then be null or another object.
    /// </summary>
    BodyControllerMonoContext heard;
    bool mIsInit;

    public void Init()
    {
        if (mIsInit)
            return;
        if (Context == null)
            Context = BodyControllerMonoContext.CreateContext();
        Listen(Context, true);
        mIsInit = true;
        mRefCount.Malloc();
    }

    void Listen(BodyControllerMonoContext context, bool on)
    {
        Tie(ref context.EventAwake, OnUnityAwake);
        Tie(ref context.EventEnable, OnUnityEnable);
        Tie(ref context.EventDisable, OnUnityDisable);
        Tie(ref context.EventStart, OnUnityStart);
        Tie(ref context.EventUpdate, OnUnityUpdate);
        Tie(ref context.EventLateUpdate, OnUnityLateUpdate);
        Tie(ref context.EventFixedUpdate, OnUnityFixedUpdate);
        Tie(ref context.EventDestroy, OnUnityDestroy);
        Tie(ref context.EventEndFrameRendering, OnUnityEndFrameRendering);
        heard = on ? context : null;

        // Delegates are immutable, so + and - give a new one that must be written back through the
        // ref. A relay made again from the same object and method equals the earlier one, which is
        // how - finds it.
        void Tie(ref Action list, Action relay) => list = on ? list + relay : list - relay;
    }

    /// <summary>Null before <see cref="Init"/> and after <see cref="Dispose"/>.</summary>
    public T GetFeature<T>() where T : class, IBodyFeature, new()
    {
        if (!mIsInit || mDic == null)
            return null;
        lock (mDic)
        {
            string key = typeof(T).FullName;
            if (mDic.TryGetValue(key, out var known))
                return (T)known;
            // The context is attached before the feature is stored or returned, so callers get it
            // ready for use.
            var feature = new T();
            (feature as IUnityAttachContextListener)?.OnAttachContext(Context);
            mDic.Add(key, feature);
            return feature;
        }
    }

    public void Dispose(bool isForceDisposeContext = false)
    {
        // Checked so that a second Dispose doesn't take away another controller's count.
        if (mIsInit)
            mRefCount.Release();
        if (mDic is { } features)
            lock (features)
            {
                // Set to null first, so a feature that calls back while it is disposed gets null
                // from GetFeature, and a Tell under way ends.
                mDic = null;
                foreach (var feature in features.Values)
                    feature.Dispose();
                features.Clear();
            }
        if (!ReferenceEquals(heard, null))
            Listen(heard, false);
        mIsInit = false;
        // With two bodies the first Dispose lowers the count from 2 to 1 and stops here; the
        // second reaches 0 and goes on to destroy the context.
        if (!isForceDisposeContext && mRefCount.Count > 0)
            return;
        if (Context != null)
            EngineObject.Destroy(Context.SceneObject);
        Context = null;
    }

    void Tell<T>(Action<T> call) where T : class
    {
        // The count is read anew each turn, so a feature that a listener adds is reached in the
        // same round. If a listener disposes the controller, the comparison with null is false and
        // the loop ends.
        for (int i = 0; i < mDic?.Count; i++)
            if (mDic.GetAt(i).Value is T listener)
                call(listener);
    }

    public virtual void OnUnityAwake() => Tell<IUnityOnAwakeLister>(static l => l.OnUnityAwake());
    public virtual void OnUnityStart() => Tell<IUnityOnStartLister>(static l => l.OnUnityStart());
    public virtual void OnUnityEnable() => Tell<IUnityOnEnableListener>(static l => l.OnUnityEnable());
    public virtual void OnUnityDisable() => Tell<IUnityOnDisableListener>(static l => l.OnUnityDisable());
    public virtual void OnUnityUpdate() => Tell<IUnityOnUpdateListener>(static l => l.OnUnityUpdate());
    public virtual void OnUnityLateUpdate() => Tell<IUnityOnLateUpdateListener>(static l => l.OnUnityLateUpdate());
    public virtual void OnUnityFixedUpdate() => Tell<IUnityOnFixedUpdateListener>(static l => l.OnUnityFixedUpdate());
    public virtual void OnUnityEndFrameRendering() => Tell<IUnityOnEndFrameRenderingListener>(static l => l.OnUnityEndFrameRendering());

    public virtual void OnUnityDestroy()
    {
        Tell<IUnityOnDestroyListener>(static l => l.OnUnityDestroy());
        // The context is going away, and forgetting it lets the next Init create a new one.
        Context = null;
    }
}
