/// <summary>One side of an entity: its place, its model, its animation. Most only apply what has changed in their data, in <see cref="Check"/>.</summary>
public abstract class CM_Component
{
    LODGroupEx _lODGroup;

    public bool isDoInit { get; set; }

    public ET_Entity owner { get; set; }

    /// <summary>Made on the owner's scene object when it is first asked for.</summary>
    public LODGroupEx lODGroup
    {
        get => _lODGroup != null ? _lODGroup : _lODGroup = owner.SceneObject.GetOrAdd<LODGroupEx>();
        set => _lODGroup = value;
    }

    public virtual void DoInit() { }

    public virtual void DoUpdate(float deltaTime) => Check();

    public virtual void DoRelease() { }

    public virtual void Check() { }
}
