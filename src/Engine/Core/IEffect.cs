namespace Engine;

/// <summary>Something to look at that runs by itself: sparks, smoke, a trail.</summary>
public interface IEffect
{
    /// <summary>Forgets what flies about and begins anew.</summary>
    void Restart();
}
