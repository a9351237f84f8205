using System;
using System.Numerics;

/// <summary>What the states of one agent share.</summary>
public class SquareAgentContext : IDisposable
{
    public virtual void Dispose() { }
}

/// <summary>Of somebody who strolls.</summary>
public abstract class SquareWalkerContext : SquareAgentContext
{
    /// <summary>Units a second.</summary>
    public float Speed = .6f;
    public Vector3 TargetPosition;

    /// <summary>The last step, in cells.</summary>
    public (int x, int y) Direction;
    public bool IsMoving;
}

public class SquareShowOffAgentContext : SquareWalkerContext
{
    /// <summary>Null when the post can't be read.</summary>
    public AvatarShowOffAnim StatusAnim;

    public override void Dispose() => StatusAnim = null;
}

public class SquareUserAgentContext : SquareWalkerContext
{
    public AvatarAnimGraphResource StatusAnim;
    public AvatarStatusAnimGroupData StateGroup;

    /// <summary>What the friend does next.</summary>
    public AvatarStatusAnimClipData? StateAnim;

    public override void Dispose() => (StateGroup, StateAnim) = (null, null);
}

public class SquareStatePostAgentContext : SquareWalkerContext;
