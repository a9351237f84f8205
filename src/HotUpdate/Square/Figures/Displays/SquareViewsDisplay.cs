/*
 * Keeps one disposable view per string key, with their objects gathered under a child of the item
 * root that carries the given name. A subclass builds views in Make and reaches them through
 * Create, TryGet and Remove, which share one dictionary. Create builds on first use of a key and
 * afterwards only moves what it holds.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Keeps the views of one kind, below an object of their own.</summary>
public abstract class SquareViewsDisplay<TItem, TView>(SquareMdu squareMdu, string rootName) : SquareDisplayBaseGroup(squareMdu)
    where TItem : ISquareItemBase where TView : class, ISquareView
{
    protected readonly Dictionary<string, TView> _views = [];

    /// <summary>Made again when it has gone.</summary>
    protected Transform Root
    {
        get
        {
            var items = SquareMdu.ItemRootRootTrans;
            var root = items.Find(rootName);
            if (root != null)
                return root;
            root = new SceneObject(rootName).Transform;
            root.SetParent(items, keepWorld: false);
            return root;
        }
    }

    /// <summary>
    /// Forgets the entries without disposing them; Reset is what ends the views.
    /// </summary>
    public override void Init() => _views.Clear();
    public override void Dispose() => Reset();

    public void Reset()
    {
        // The copy lets a view's disposal call Remove without breaking this enumeration.
        foreach (var view in _views.Values.ToArray())
            view.Dispose();
        _views.Clear();
    }

    protected abstract TView Make(TItem item, Transform root);

    /// <summary>One that is there is only put elsewhere.</summary>
    protected TView Create(string key, TItem item, Vector3 position, Quaternion rotation)
    {
        if (!_views.TryGetValue(key, out var view))
            _views.Add(key, view = Make(item, Root));
        view.Position = position;
        view.Rotation = rotation;
        return view;
    }

    protected bool TryGet(string key, out TView view)
    {
        // Assigned first because a null key skips the lookup that would otherwise fill it.
        view = null;
        return key != null && _views.TryGetValue(key, out view);
    }

    protected void Remove(string key)
    {
        if (key != null && _views.Remove(key, out var view))
            view.Dispose();
    }
}
