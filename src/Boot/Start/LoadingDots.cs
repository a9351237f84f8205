using System;
using System.Numerics;
using Engine;

namespace AppBoot;

/// <summary>Lets the children hop one after the other while something loads.</summary>
public class LoadingDots : Behaviour
{
    /// <summary>In canvas units.</summary>
    public float Height = 18;

    /// <summary>Of one round.</summary>
    public float Seconds = 1.1f;

    void Update()
    {
        double round = Time.UnscaledNow / Seconds;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var dot = (RectTransform)Transform.GetChild(i);
            double phase = (round - i * 0.15) % 1;
            float hop = phase is > 0 and < 0.45 ? MathF.Sin((float)(phase / 0.45) * MathF.PI) : 0;
            dot.AnchoredPosition = new Vector2(dot.AnchoredPosition.X, hop * Height);
        }
    }
}
