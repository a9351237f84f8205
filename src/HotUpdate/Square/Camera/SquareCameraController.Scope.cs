using System;
using System.Numerics;

// How far one may look, and what is in sight.
public partial class SquareCameraController
{
    const float LeastScopeX = 6, LeastScopeZ = 9, SoftEdge = 0.5f;
    const float XRadius = 3.75f, YRadiusOfShape = 0.25f * 1.9f * 15;

    // The highest pitch, the height that it looks at, and the room that somebody takes at the edge.
    const float SteepestSine = 0.4848f, BeyondMiddle = 2.9f, PersonWidth = 1;

    static readonly Vector2 nowhere = new(-10000);

    [Runtime] Vector2 _lastPosition = nowhere, _lastRadius;
    [Runtime] Vector2 _moveScopeMinPoint = new(-LeastScopeX, -LeastScopeZ), _moveScopeMaxPoint = new(LeastScopeX, LeastScopeZ);
    [Runtime] float _clampBuffer;
    [Runtime] RefreshDirection _refreshDirection;
    [Runtime] bool isOutRange, isReturnEdge, isOutRangeNeedRefreshSquare, broadCastOutOfRange, broadCastAtEdge;

    // The picture may be moved by one radius (half of it in depth) until the next report, and people come within 1.4 times the range.
    float _xRadius => Math.Max(XRadius, (MaxSize * targetCamera.Aspect + PersonWidth) / (2 * SquareConstant.SquareBoundsMultiplier - 1));
    float _yRadius => Math.Max(
        YRadiusOfShape / ((float)Screen.Width / Screen.Height),
        (FarSize / SteepestSine + BeyondMiddle) / (1.5f * SquareConstant.SquareBoundsMultiplier - 0.5f));

    public (Vector2 Min, Vector2 Max) GetScope() => (_moveScopeMinPoint, _moveScopeMaxPoint);

    public void SetScope(Vector3 minPoint, Vector3 maxPoint)
    {
        _moveScopeMinPoint = Vector2.Min(GroundOf(minPoint) - new Vector2(_clampBuffer), new(-LeastScopeX, -LeastScopeZ));
        _moveScopeMaxPoint = Vector2.Max(GroundOf(maxPoint) + new Vector2(_clampBuffer), new(LeastScopeX, LeastScopeZ));
    }

    public void SetBufferUnit(int buffer) => _clampBuffer = buffer;

    public Bounds GetCurrentBoundsRange() => new(new(_lastPosition.X, 0, _lastPosition.Y), new(4 * _xRadius, 0, 3 * _yRadius));

    public void BroadcastRangeChange() => OnBoundsRangeChange?.Invoke(GetCurrentBoundsRange());

    public void OnRestoreMomentDetailFailed() => BroadcastRangeChange();

    /// <summary>Where the middle of the picture may rest. In a window wider than the square, only around its middle.</summary>
    (Vector2 Min, Vector2 Max) GetSoftRange()
    {
        if (targetCamera == null)
        {
            YLog.Error("targetCamera is null");
            return (new(-LeastScopeX, -LeastScopeZ), new(LeastScopeX, LeastScopeZ));
        }
        float height = targetCamera.OrthographicSize * 2, width = height * targetCamera.Aspect;
        var edge = new Vector2(width / 3 - SoftEdge, height / 6);
        Vector2 min = _moveScopeMinPoint + edge, max = _moveScopeMaxPoint - edge, middle = (min + max) / 2;
        return (Vector2.Min(min, middle - new Vector2(SoftEdge)), Vector2.Max(max, middle + new Vector2(SoftEdge)));
    }

    static Vector2 Clamp(Vector2 point, Vector2 min, Vector2 max) => Vector2.Max(min, Vector2.Min(point, max));

    /// <summary>Whether a point is outside, and over which edge.</summary>
    public bool CalculateRefreshDirection(Vector2 point, (Vector2 Min, Vector2 Max) range)
    {
        var direction = DirectionOf(point, range);
        if (direction == RefreshDirection.None)
            return false;
        if (direction != _refreshDirection)
            broadCastAtEdge = broadCastOutOfRange = false;
        _refreshDirection = direction;
        return true;
    }

    /// <summary>The edge over which it has gone farthest.</summary>
    static RefreshDirection DirectionOf(Vector2 point, (Vector2 Min, Vector2 Max) range)
    {
        var outside = point - Clamp(point, range.Min, range.Max);
        if (outside == Vector2.Zero)
            return RefreshDirection.None;
        if (MathF.Abs(outside.X) >= MathF.Abs(outside.Y))
            return outside.X < 0 ? RefreshDirection.Left : RefreshDirection.Right;
        return outside.Y < 0 ? RefreshDirection.Down : RefreshDirection.Up;
    }

    /// <summary>Keeps a point inside, or not far outside while a finger pulls. True when it was outside; whoever listens hears how far.</summary>
    bool ClampPosition(ref Vector2 point)
    {
        var range = GetSoftRange();
        isOutRange = CalculateRefreshDirection(point, range);
        if (!isOutRange && broadCastAtEdge)
        {
            broadCastAtEdge = false;
            Messenger.Broadcast(MsgType.SquareSlidesEnterTheBorders, _refreshDirection);
        }
        else if (isOutRange && _isPanning)
        {
            TellEdge(point, range);
        }
        point = _isPanning || isReturnEdge ? Clamp(point, _moveScopeMinPoint, _moveScopeMaxPoint) : Clamp(point, range.Min, range.Max);
        return isOutRange;
    }

    void TellEdge(Vector2 point, (Vector2 Min, Vector2 Max) soft)
    {
        isOutRangeNeedRefreshSquare = PartOf(point, soft) > 1;
        if (!broadCastAtEdge)
        {
            broadCastAtEdge = true;
            Messenger.Broadcast(MsgType.SquareSlidesToTheBorder, _refreshDirection);
        }
        if (!isOutRangeNeedRefreshSquare)
        {
            if (broadCastOutOfRange)
            {
                broadCastOutOfRange = false;
                Messenger.Broadcast(MsgType.SquareSlidesReturnTheBorders, _refreshDirection);
            }
            Messenger.Broadcast(MsgType.SquareGreyIconRatio, _refreshDirection, Math.Clamp(PartOf(_currentParam.Position, soft), 0, 1));
        }
        else if (!broadCastOutOfRange)
        {
            broadCastOutOfRange = true;
            Messenger.Broadcast(MsgType.SquareSlidesBeyondTheBorders, _refreshDirection);
        }
    }

    /// <summary>How far a point has gone from the soft edge: 1 is half the way to the hard one.</summary>
    float PartOf(Vector2 point, (Vector2 Min, Vector2 Max) soft)
    {
        var (way, whole) = _refreshDirection switch
        {
            RefreshDirection.Left => (soft.Min.X - point.X, soft.Min.X - _moveScopeMinPoint.X),
            RefreshDirection.Right => (point.X - soft.Max.X, _moveScopeMaxPoint.X - soft.Max.X),
            RefreshDirection.Down => (soft.Min.Y - point.Y, soft.Min.Y - _moveScopeMinPoint.Y),
            _ => (point.Y - soft.Max.Y, _moveScopeMaxPoint.Y - soft.Max.Y),
        };
        // The sides of a wide window are no farther than its upper edge.
        return whole <= 0 ? 0 : way / (MathF.Min(whole, targetCamera.OrthographicSize / 3) / 2);
    }
}
