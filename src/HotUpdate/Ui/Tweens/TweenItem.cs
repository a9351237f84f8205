using System;
using System.Collections.Generic;
using System.Numerics;

namespace KivoroFramework;

public enum TweenType { Alpha, Move, LocalMove, Rotate, LocalRotate, Scale, Color, Sequence }

/// <summary>One animation of a <see cref="TweenGroup"/>. Alpha uses the values' x, colours use them as red, green and blue.</summary>
[Serializable]
public class TweenItem
{
    public SceneObject targetObject;
    public TweenType tweenType;
    public float duration = 1, delay;
    public Ease easeType = Ease.OutQuad;
    public Vector3 startValue, endValue = Vector3.One;

    /// <summary>The end value counts from the start value.</summary>
    public bool isRelative;

    /// <summary>From the end value to the start value.</summary>
    public bool isFrom;

    public bool loop;
    public LoopKind loopType;

    /// <summary>-1 for endless.</summary>
    public int loops = -1;

    /// <summary>Played one after another, with pauses between.</summary>
    public List<TweenItem> subItems = [];
    public float subItemInterval;

    internal bool CanPlay => tweenType == TweenType.Sequence || targetObject != null;
}
