namespace KivoroFramework.RoomECS;

public enum COMPONENTSTATE { None, Preparing, Done }

public abstract class ComponentBase(string uid)
{
    /// <summary>For derived components to note how far they are.</summary>
    public COMPONENTSTATE CurComState;

    /// <summary>Of the entity.</summary>
    public string UID { get; } = uid;

    public abstract void InitParam();
    public abstract bool IsRefresh();
    public abstract bool IsComplete();
    public abstract void Destroy();
}

public abstract class ComponentFactory
{
    /// <summary>Null for types it doesn't make.</summary>
    public abstract ComponentBase CreateComponent(string uid, string componenttype, params object[] objs);
}
