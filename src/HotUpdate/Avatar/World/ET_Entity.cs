/// <summary>Something that lives in a feature's world.</summary>
public abstract class ET_Entity
{
    /// <summary>Its model is there, clothes and textures included.</summary>
    public virtual bool IsSkinComplete() => false;
}
