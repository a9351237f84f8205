using System;
using System.Numerics;

namespace Engine;

/// <summary>Scales a canvas so that its design fits the screen.</summary>
public sealed class CanvasScaler : Behaviour
{
    public Vector2 ReferenceSize = new(750, 1624);

    /// <summary>0 keeps the design's width, 1 its height.</summary>
    public float Match = 1;

    public float Factor => MathF.Pow(Screen.Width / ReferenceSize.X, 1 - Match) * MathF.Pow(Screen.Height / ReferenceSize.Y, Match);
}
