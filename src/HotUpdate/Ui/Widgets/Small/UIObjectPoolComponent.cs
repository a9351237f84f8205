/*
 * Keeps copies of one prefab in a queue, so that they are switched off and on instead of being
 * created and destroyed each time. InitPool comes first, since it sets the template and the parent
 * of the waiting copies. GetObjectFromPool and ReturnObject then move copies out of the queue and
 * back.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>Copies of a template that wait far outside the view.</summary>
public class UIObjectPoolComponent
{
    static readonly Vector3 away = new(999);

    Queue<SceneObject> pool = [];
    SceneObject _myPrefab;
    Transform _hideRoot;

    public void InitPool(SceneObject template, SceneObject defaultParent, int amount)
    {
        pool = new(amount);
        _myPrefab = template;
        _hideRoot = defaultParent.Transform;
        for (int i = 0; i < amount; i++)
        {
            var copy = Copy();
            copy.Transform.SetParent(_hideRoot);
            copy.SetActive(false);
            pool.Enqueue(copy);
        }
    }

    /// <summary>
    /// An empty queue isn't a limit: after InitPool with 2, a third request makes a new copy, and
    /// returning all three leaves 3 waiting.
    /// </summary>
    public SceneObject GetObjectFromPool()
    {
        if (!pool.TryDequeue(out var copy))
            copy = Copy();
        copy.SetActive(true);
        copy.Transform.SetLast();
        return copy;
    }

    public void ReturnObject(SceneObject copy)
    {
        copy.SetActive(false);
        copy.Transform.Position = away;
        copy.Transform.SetParent(_hideRoot);
        pool.Enqueue(copy);
    }

    /// <summary>Those that are handed out stay.</summary>
    public void DestroyAllObject()
    {
        while (pool.TryDequeue(out var copy))
            EngineObject.DestroyNow(copy);
    }

    SceneObject Copy()
    {
        var copy = EngineObject.Instantiate(_myPrefab);
        copy.Transform.Place(away, Quaternion.Identity);
        return copy;
    }
}
