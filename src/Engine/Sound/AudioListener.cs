namespace Engine;

/// <summary>Whose ears hear sounds that come from a place. Without one they sound flat.</summary>
public sealed class AudioListener : Behaviour
{
    /// <summary>The latest that is on.</summary>
    public static AudioListener Current { get; private set; }

    void OnEnable() => Current = this;

    void OnDisable()
    {
        if (Current == this)
            Current = null;
    }
}
