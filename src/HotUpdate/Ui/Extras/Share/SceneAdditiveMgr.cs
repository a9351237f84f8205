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
    readonly Stack<IOnSceneAdditive> _stack = new();

    public void Push(IOnSceneAdditive scene)
    {
        YLog.Debug("SceneAdditiveMgr Push " + scene.GetType().FullName);
        Peek()?.OnAdditiveSceneOpen();
        _stack.Push(scene);
    }

    /// <summary>Null when there is none.</summary>
    public IOnSceneAdditive Pop()
    {
        if (!_stack.TryPop(out var scene))
            return null;
        YLog.Debug("SceneAdditiveMgr Pop " + scene.GetType().FullName);
        Peek()?.OnAdditiveSceneClose();
        return scene;
    }

    public IOnSceneAdditive Peek() => _stack.TryPeek(out var scene) ? scene : null;

    /// <summary>Tells nobody.</summary>
    public void Clear() => _stack.Clear();
}
