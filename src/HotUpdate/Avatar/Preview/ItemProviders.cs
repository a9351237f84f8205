using System;

public interface IIndependent3DItemProvider
{
    SceneObject GetItem();
}

public class FixedItemProvider(SceneObject item) : IIndependent3DItemProvider
{
    public SceneObject GetItem() => item;
}

/// <summary>Loads when asked, and again when what it had was destroyed.</summary>
public class LazyLoadItemProvider(Func<SceneObject> load) : IIndependent3DItemProvider
{
    SceneObject item;

    public SceneObject GetItem()
    {
        if (item == null)
            item = load();
        return item;
    }
}
