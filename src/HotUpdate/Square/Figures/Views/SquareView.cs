/*
 * Ties a scene object to an item of the square and offers its local pose. The constructor makes
 * RootObject below the given parent and registers view and item on it. Dispose destroys it and
 * sets RootObject to null, which is what the pose accessors and late loading callbacks check.
 */
using System.Numerics;

/// <summary>An object of the square that leads back to its item.</summary>
public abstract class SquareView : ISquareView
{
    readonly ISquareItemBase item;

    protected SquareView(ISquareItemBase item, Transform parent, SquareMdu squareMdu, string kind)
    {
        (this.item, SquareMdu) = (item, squareMdu);
        RootObject = Below(parent, kind + item.UniqueId);
        // The constructor bodies of derived classes haven't run yet, so Init mustn't read what
        // they set.
        RootObject.GetOrAdd<SquareViewDataComponent>().Init(this, item);
    }

    public SquareMdu SquareMdu { get; }

    /// <summary>Null once the view has gone.</summary>
    public SceneObject RootObject { get; set; }
    public string UniqueId => item?.UniqueId ?? "";

    public Vector3 Position
    {
        // After Dispose a read gives zero and a write is dropped; Rotation does likewise with the
        // identity.
        get => RootObject == null ? Vector3.Zero : RootObject.Transform.LocalPosition;
        set
        {
            if (RootObject != null)
                RootObject.Transform.LocalPosition = value;
        }
    }

    public Quaternion Rotation
    {
        get => RootObject == null ? Quaternion.Identity : RootObject.Transform.LocalRotation;
        set
        {
            if (RootObject != null)
                RootObject.Transform.LocalRotation = value;
        }
    }

    protected static SceneObject Below(Transform parent, string name)
    {
        var made = new SceneObject(name);
        made.Transform.SetParent(parent, keepWorld: false);
        return made;
    }

    public void Select(bool isOn) { }

    public virtual void Dispose()
    {
        if (RootObject != null)
            EngineObject.Destroy(RootObject);
        RootObject = null;
    }
}
