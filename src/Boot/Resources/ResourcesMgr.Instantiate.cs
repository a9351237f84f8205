/*
 * Loads templates and makes scene objects of them, by callback, at once, as a task or through a
 * queue. All of these end in Make, which ties the asset handle to the new instance, so that
 * destroying the instance also releases the load. InstantiateHandle only puts a request in the
 * list; Update starts it, looks each frame whether it is complete or cancelled, and then removes
 * it and calls back. A failed load reaches the caller as a null object.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using framework.common;

namespace framework.resourcemgr;

/// <summary>A queued instantiation; nothing is loaded before the next frame.</summary>
public class GameObjectHandle
{
    public object data;
    public string path;
    /// <summary>
    /// Set when Update starts the load, so that later frames don't start it again.
    /// </summary>
    public bool isInvoke;

    /// <summary>The load has ended; without an object when it failed.</summary>
    public bool isComplete;

    public bool isCancel;
    public SceneObject gameObject;
    /// <summary>
    /// Not a parameter of InstantiateHandle: the caller sets it on the returned request, which is
    /// in time because only Update calls it.
    /// </summary>
    public Action<SceneObject> callback;
    public E_ResLoadType loadType;
    public Vector3 pos;
    public uint priority;

    /// <summary>
    /// Only marks the request. The next Update removes it and destroys an object that is already
    /// there; an instance that arrives later is destroyed on arrival. Once the callback has run,
    /// the request has left the queue and cancelling no longer touches the object.
    /// </summary>
    public void Cancel()
    {
        callback = null;
        isInvoke = false;
        isCancel = true;
    }
}

public partial class ResourcesMgr
{
    static readonly List<GameObjectHandle> allGameObjectHandles = [];

    public static void Instantiate(string path, Action<SceneObject> callback, E_ResLoadType loadType = E_ResLoadType.Async, uint priority = 0, bool tryUnloadBundleAfterDestroy = false)
    {
        var package = GetPackage(path);
        if (package == null)
        {
            YLog.Error("[ResourcesMgr] cant not find " + path + " in all package");
            callback?.Invoke(null);
            return;
        }
        Instantiate(package, path, callback, loadType, priority, tryUnloadBundleAfterDestroy);
    }

    public static void Instantiate(AssetPackage package, string path, Action<SceneObject> callback, E_ResLoadType loadType, uint priority, bool tryUnloadBundleAfterDestroy)
    {
        if (package == null)
        {
            callback?.Invoke(null);
            return;
        }
        LoadAsset<SceneObject>(package, path, result =>
        {
            var instance = Make(result);
            // Has to follow Make, which adds the component that takes the package and path.
            if (instance != null && tryUnloadBundleAfterDestroy)
                instance.Get<GameObjectAssetReference>().SetTryUnloadBundleWhenDestroyed(package, path);
            callback?.Invoke(instance);
        }, loadType, priority);
    }

    /// <summary>
    /// Takes over the handle of the result: it goes to the instance, or is released here when the
    /// asset is no SceneObject. A null result needs no release, since ResultOf has done that for a
    /// failed load.
    /// </summary>
    static SceneObject Make(AssetResult result)
    {
        if (result?.asset is not SceneObject template)
        {
            result?.assetHandle.Release();
            return null;
        }
        var instance = EngineObject.Instantiate(template);
        instance.Add<GameObjectAssetReference>().assetHandle = result.assetHandle;
        return instance;
    }

    /// <summary>
    /// Relies on a Sync load running the callback before Instantiate returns. Null when the path is
    /// in no package or the load fails.
    /// </summary>
    public static SceneObject InstantiateSync(string path)
    {
        SceneObject made = null;
        Instantiate(path, o => made = o, E_ResLoadType.Sync);
        return made;
    }

    public static Task<SceneObject> InstantiateUni(string path, E_ResLoadType loadType = E_ResLoadType.Async, uint priority = 0)
    {
        var package = GetPackage(path);
        if (package == null)
        {
            YLog.Error("[ResourcesMgr] cant not find " + path + " in all package");
            return Task.FromResult<SceneObject>(null);
        }
        return InstantiateUni(package, path, loadType, priority);
    }

    /// <summary>
    /// A null package gives a null object without a message, unlike the overload that looks the
    /// package up.
    /// </summary>
    public static async Task<SceneObject> InstantiateUni(AssetPackage package, string path, E_ResLoadType loadType, uint priority) =>
        package == null ? null : Make(await LoadUniAsset<SceneObject>(package, path, loadType, priority));

    public static GameObjectHandle InstantiateHandle(string path, object data, E_ResLoadType loadType, Vector3 position, uint priority)
    {
        // The queue is served by the component's frame.
        _ = Instance;
        var request = new GameObjectHandle { path = path, data = data, loadType = loadType, pos = position, priority = priority };
        allGameObjectHandles.Add(request);
        return request;
    }

    void Update()
    {
        // Backwards, so that a removal doesn't shift the requests still to be visited. With three
        // requests, the one at 2 may finish and its callback queue another, which lands at 2
        // again; the loop goes on at 1 and the new one waits for the next frame.
        for (int i = allGameObjectHandles.Count - 1; i >= 0; i--)
        {
            if (i >= allGameObjectHandles.Count)
                continue;
            var request = allGameObjectHandles[i];
            if (!request.isInvoke && !request.isCancel)
            {
                request.isInvoke = true;
                // A load that ends inside this call has set isComplete by the test below and is
                // delivered in the same frame; others are found by a later Update.
                Instantiate(request.path, instance =>
                {
                    if (instance == null)
                    {
                        // Complete without an object, so the request still leaves the queue and
                        // its callback gets null.
                        request.isComplete = true;
                        return;
                    }
                    instance.Transform.LocalPosition = request.pos;
                    request.gameObject = instance;
                    request.isComplete = true;
                    // Cancelled while it loaded: nobody will take it.
                    if (!allGameObjectHandles.Contains(request))
                        EngineObject.Destroy(instance);
                }, request.loadType, request.priority);
            }
            if (!request.isComplete && !request.isCancel)
                continue;
            // Removed before the callback runs, so that one which throws isn't called again each
            // frame.
            allGameObjectHandles.Remove(request);
            if (request.isCancel)
                EngineObject.Destroy(request.gameObject);
            else
                request.callback?.Invoke(request.gameObject);
        }
    }
}
