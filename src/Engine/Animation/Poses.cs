using System;

namespace Engine;

/// <summary>Brings all animation to its objects.</summary>
public static class Poses
{
    public static void Apply() { }
}
