using System.Collections.Generic;

/// <summary>A scene that another one can open over.</summary>
public interface IOnSceneAdditive
{
    void OnAdditiveSceneOpen();
    void OnAdditiveSceneClose();
}

/// <summary>The scenes over one another; each learns when it is covered and when it is free again.</summary>
public class SceneAdditiveMgr : Singleton<SceneAdditiveMgr>
{
    readonly List<IOnSceneAdditive> _stack = [];

    public void Push(IOnSceneAdditive scene)
    {
        YLog.Debug("SceneAdditiveMgr Push " + scene.GetType().FullName);
        Peek()?.OnAdditiveSceneOpen();
        _stack.Add(scene);
    }

    /// <summary>Null when there is none.</summary>
    public IOnSceneAdditive Pop()
    {
        if (Peek() is not { } scene)
            return null;
        _stack.RemoveAt(_stack.Count - 1);
        YLog.Debug("SceneAdditiveMgr Pop " + scene.GetType().FullName);
        Peek()?.OnAdditiveSceneClose();
        return scene;
    }

    public IOnSceneAdditive Peek() => _stack.Count > 0 ? _stack[^1] : null;

    /// <summary>Wherever it stands; the one below learns of it only if nothing covers it now.</summary>
    public void Remove(IOnSceneAdditive scene)
    {
        if (Peek() == scene)
            Pop();
        else
            _stack.Remove(scene);
    }

    /// <summary>Tells nobody.</summary>
    public void Clear() => _stack.Clear();
}
