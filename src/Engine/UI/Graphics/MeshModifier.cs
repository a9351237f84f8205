/*
 * Reworks a graphic's mesh in Modify; Set, enabling and disabling mark that graphic's vertices
 * dirty, even when the value set is the same.
 */
namespace Engine;

/// <summary>Changes the mesh of the graphic beside it.</summary>
public abstract class MeshModifier : Behaviour, IMeshModifier
{
    public abstract void Modify(MeshBuilder mesh, Graphic graphic);

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        Changed();
    }

    void Changed()
    {
        if (Owner is not null && Owner.Get<Graphic>() is { } graphic)
            graphic.SetVerticesDirty();
    }

    void OnEnable() => Changed();

    void OnDisable() => Changed();
}
