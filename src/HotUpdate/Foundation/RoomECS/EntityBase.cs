namespace KivoroFramework.RoomECS;

public class EntityBase(int groupIndex, string uid)
{
    /// <summary>Changes when components come or go.</summary>
    public int GroupIndex = groupIndex;
    public bool IsValid;

    public string UID { get; } = uid;

    public virtual void Destroy() { }
}
