namespace Engine;

/// <summary>Where particles begin.</summary>
public enum ParticleShape
{
    /// <summary>Anywhere in the area; in one without size, at its middle.</summary>
    Box,
    Ball,

    /// <summary>On the edge of a level circle.</summary>
    Ring,
}
