using System;

namespace Engine;

/// <summary>Some that begin together, at a time after the start of each turn.</summary>
[Serializable]
public struct ParticleBurst(float time, int count)
{
    public float Time = time;
    public int Count = count;
}
