using System;

namespace Engine;

/// <summary>Brings all animation to its objects.</summary>
public static class Posing
{
    public static void Apply() { }
}
