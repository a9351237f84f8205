/*
 * Lends out copies of one template and takes them back for reuse. CreateInstance takes an idle
 * instance or makes an empty one and marks it active with its callback; PrefabInstance.Init then
 * gets the template, copies it if there is no object yet, and runs the callback. Release goes
 * through InternalFree, which parks the object under the pool's node and makes the instance idle
 * again. The pool's own Init must run first, as it makes that node.
 */
using System;
using System.Collections.Generic;

namespace Framework;

/// <summary>Keeps the instances of one template for the next who needs one.</summary>
public class PrefabPoolNode
{
    readonly List<PrefabInstance> mIdleInstances = [];
    readonly HashSet<PrefabInstance> mActiveInstances = [], mWaitInitInstances = [];
    Transform mPoolNode;

    public string PrefabName { get; private set; }

    internal void Init(string name, Transform parent)
    {
        PrefabName = name;
        mPoolNode = new SceneObject(name).Transform;
        mPoolNode.SetParent(parent, false);
        AppEntry.RegisterUpdate(Update);
    }

    internal PrefabInstance CreateInstance(Action onLoadComplete)
    {
        PrefabInstance instance;
        if (mIdleInstances.Count > 0)
        {
            // The last one freed goes out first, and removing at the end of the list moves no
            // other element.
            instance = mIdleInstances[^1];
            mIdleInstances.RemoveAt(mIdleInstances.Count - 1);
        }
        else
        {
            instance = new PrefabInstance(this);
        }
        instance.InternalAcquire(onLoadComplete);
        mActiveInstances.Add(instance);
        mWaitInitInstances.Add(instance);
        return instance;
    }

    internal void InternalFree(PrefabInstance inst)
    {
        // An instance that isn't lent out stops here, so a second Release can't list it as idle
        // twice and have it handed to two users.
        if (!mActiveInstances.Remove(inst))
            return;
        // Transform is still null when the release comes before the template; the instance then
        // goes idle empty and gets its copy in a later Init.
        if (inst.Transform != null)
            inst.Transform.SetParent(mPoolNode, false);
        mWaitInitInstances.Remove(inst);
        mIdleInstances.Add(inst);
    }

    internal void Destroy()
    {
        AppEntry.UnRegisterUpdate(Update);
        // PrefabInstance.Destroy doesn't call back into the pool, so the sets don't change under
        // the loops; Release would remove from the active set here.
        foreach (var instance in mActiveInstances)
            instance.Destroy();
        foreach (var instance in mIdleInstances)
            instance.Destroy();
        mActiveInstances.Clear();
        mWaitInitInstances.Clear();
        mIdleInstances.Clear();
        if (mPoolNode != null)
            EngineObject.Destroy(mPoolNode.SceneObject);
        mPoolNode = null;
    }

    void Update() => mWaitInitInstances.Clear();
}

/// <summary>One instance, from the pool and back to it.</summary>
public class PrefabInstance(PrefabPoolNode mPool)
{
    bool mActive;
    Action mOnLoadComplete;

    public SceneObject SceneObject { get; private set; }
    public Transform Transform { get; private set; }
    public bool Valid => SceneObject != null;

    /// <summary>Copies the template the first time.</summary>
    public void Init(SceneObject template)
    {
        if (SceneObject == null)
        {
            SceneObject = EngineObject.Instantiate(template);
            Transform = SceneObject.Transform;
        }
        SceneObject.SetActive(mActive);
        // When released before the template came, the copy is kept hidden for the next user and
        // nobody is called.
        if (!mActive)
            return;
        // An exception from the callback ends in the log and doesn't reach the caller of Init.
        try
        {
            mOnLoadComplete?.Invoke();
        }
        catch (Exception e)
        {
            YLog.Error(e, mPool.PrefabName);
        }
    }

    public void Release()
    {
        mPool.InternalFree(this);
        if (!mActive)
            return;
        mOnLoadComplete = null;
        mActive = false;
        if (SceneObject != null)
            SceneObject.SetActive(false);
    }

    public void Destroy()
    {
        EngineObject.Destroy(SceneObject);
        SceneObject = null;
        Transform = null;
        mOnLoadComplete = null;
        mActive = false;
    }

    internal void InternalAcquire(Action onLoadComplete)
    {
        if (mActive)
            return;
        mOnLoadComplete = onLoadComplete;
        mActive = true;
    }
}
