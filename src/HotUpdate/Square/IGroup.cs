/// <summary>The views that one kind of square shows.</summary>
public abstract class IGroup
{
    public abstract void Init();
    public abstract void Dispose();
}
