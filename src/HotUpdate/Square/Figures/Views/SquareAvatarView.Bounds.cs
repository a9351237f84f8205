/*
 * Measures an avatar's box and derives from it where the name and the selection circle go.
 * CalculateBounds has to run once the avatar stands there; before that the info is null and fixed
 * or default values are given. BoundsMgr measures a single object in the same way.
 */
using System.Numerics;

// Its box, by which it is chosen and by which things are put around it.
public abstract partial class SquareAvatarView
{
    const float UsualHead = 1.25f, BelowFeet = .055f;

    Bounds? _bounds;
    SquareBoundsInfo _boundsInfo;

    public virtual void CalculateBounds()
    {
        var box = BoundsUtility.GetBounds([AvatarObject]);
        // The info object is made once and refilled. Its PositionDelta is position minus centre,
        // so Position minus the delta gives the centre back.
        _bounds = box;
        _boundsInfo ??= new(default, default);
        (_boundsInfo.Size, _boundsInfo.Extents, _boundsInfo.PositionDelta) = (box.Extents * 2, box.Extents, Position - box.Center);
        RootObject.GetOrAdd<SquareViewDataComponent>().boundsInfo = _boundsInfo;
    }

    public (bool hasBounds, SquareBoundsInfo info) GetBoundsInfo() => BoundsMgr.GetBoundsInfo(_boundsInfo);
    public Bounds? GetShowOffBounds() => _bounds;

    /// <summary>
    /// Centre plus half the height: with the root at 0, a centre at .9 and a height of 1.8, the
    /// name is at 1.8.
    /// </summary>
    public Vector3 GetHeadBubbleNamePositionByBox() => _avatarRoot.Transform.Position
        + (_boundsInfo == null ? new(0, UsualHead, 0) : new Vector3(0, _boundsInfo.Size.Y / 2, 0) - _boundsInfo.PositionDelta);

    /// <summary>
    /// The same box puts the circle at -.055, just below the feet.
    /// </summary>
    public (bool flag, Vector3 centre, Vector3 extents) GetSelectCirclePosition() => _boundsInfo == null
        ? (true, Vector3.Zero, Vector3.Zero)
        : (true, Position - _boundsInfo.PositionDelta - new Vector3(0, _boundsInfo.Size.Y / 2 + BelowFeet, 0), _boundsInfo.Extents);
}

/// <summary>Measures any one thing.</summary>
public static class BoundsMgr
{
    public static (bool hasBounds, SquareBoundsInfo info) CalculateGoodsBounds(SceneObject targetGo)
    {
        if (targetGo == null)
            throw new System.ArgumentNullException(null, "targetGo cannot be null in CalculateGoodsBounds() in BoundsMgr.");
        var box = BoundsUtility.GetBounds([targetGo]);
        return GetBoundsInfo(new(box.Extents * 2, box.Extents, targetGo.Transform.Position - box.Center));
    }

    public static (bool hasBounds, SquareBoundsInfo info) GetBoundsInfo(SquareBoundsInfo info) =>
        (info != null, info ?? SquareBoundsInfo.DefaultSquareBoundsInfo());
}
