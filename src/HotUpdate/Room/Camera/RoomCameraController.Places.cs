using System;
using System.Collections.Generic;
using System.Numerics;
using App;
using static CameraHelper;

// Where the room is, how far one may look around, and what the camera follows.
public partial class RoomCameraController
{
    const int Cube = 16;

    /// <summary>How much of the limits holds: none while the whole room shows, the more the closer one is.</summary>
    public float GetPositionFactor(float size)
    {
        if (NoSwing)
            return 1;
        float far = 1 / MiddleSize, near = 1 / MinSize;
        return near <= far ? 0 : size * 0.4f * (Math.Clamp(1 / size, far, near) - far) / (near - far);
    }

    public float GetYRangeFactor(float angleX) => Math.Min(angleX, 0) / MinAngleX;

    /// <summary>How far the look goes when the room follows a finger.</summary>
    public Vector3 GetMoveVector(float dx, float dy)
    {
        float step = PixelStep;
        return -(_cameraTransform.Up * (dy * step) + _cameraTransform.Right * (dx * step));
    }

    public Vector2 ReverseMoveVector(Vector3 v) =>
        new Vector2(-Vector3.Dot(v, _cameraTransform.Right), -Vector3.Dot(v, _cameraTransform.Up)) / PixelStep;

    float PixelStep => 4f / Screen.Height * _camera.OrthographicSize;

    public void ClampPosition() => _limiter.ClampPosition(ref _currentParam.Position, ref _currentMmt.Position, _cameraTransform.Forward,
        GetPositionFactor(_shadow.Size), GetYRangeFactor(_shadow.Angle.X));

    public void SetRoomRange((int X, int Y, int Width, int Height) range, Cells roomSize)
    {
        var (width, height) = SetCenter(range);
        var reach = new Vector3(roomSize.x, roomSize.y, roomSize.z) * 0.375f;
        _limiter = new RoomCameraLimiter(-reach, reach);
        float whole = Math.Max(width, height) * 0.5f;
        _baseScale = DataManager.Instance.RoomDataModule.RoomType == RoomType.POI ? Math.Max(whole, 1) : whole;
    }

    public void RefreshCenterData() => SetCenter(DataManager.Instance.RoomDataModule.RoomRange);

    (float Width, float Height) SetCenter((int X, int Y, int Width, int Height) range)
    {
        var pier = CalculatePierOffsetSize();
        float width = range.Width + pier.width, height = range.Height + pier.height;
        float x = range.X + pier.x + width / 2, z = range.Y + pier.y + height / 2;
        _center = new((z - x) * 2 + 2, 2, (x + z) * 2 + 2);
        return (width, height);
    }

    /// <summary>What the pier beside the room adds to it.</summary>
    public RectFloat CalculatePierOffsetSize()
    {
        var result = new RectFloat();
        if (DataManager.Instance.RoomDataModule.GetRoomInfo<RoomInfoNew>() is not { } room || room.GetBlockInfo() is not { } pier
            || room.GetSpaceInfos() is not { Count: > 0 } spaces)
            return result;
        int minX = int.MaxValue, minZ = int.MaxValue, maxX = int.MinValue, maxZ = int.MinValue;
        foreach (var space in spaces)
        {
            (minX, minZ) = (Math.Min(minX, space.Position.x), Math.Min(minZ, space.Position.z));
            (maxX, maxZ) = (Math.Max(maxX, space.Position.x + Cube), Math.Max(maxZ, space.Position.z + Cube));
        }
        int px = pier.Position.x, pz = pier.Position.z;
        if (minX > px + 8)
            (result.x, result.width) = (0.375f, 0.5f);
        if (minZ > pz + 8)
            (result.y, result.height) = (-0.625f, 0.5f);
        if (maxX < px + 8)
            (result.x, result.width) = (-0.625f + 0.625f * Math.Clamp((pz - minZ) * 0.25f, 0, 1), 0.5f);
        if (maxZ < pz + 8)
            (result.x, result.height) = (0.375f - 0.375f * Math.Clamp((px - minX) * 0.25f, 0, 1), 0.5f);
        return result;
    }

    /// <summary>The points become what one can look around in, and their middle the centre.</summary>
    public void LimitRect(List<Vector3> points) => _limiter = new POICameraLimiter(points, ref _center);

    /// <summary>Follows it.</summary>
    public void FocusOnAvatar(Transform target, bool isNear) => FocusOnAvatar(target, isNear, LookAtSize);

    public void FocusOnAvatar(Transform target, bool isNear, float cameraSize)
    {
        if (target == null)
            return;
        _focuseTarget = target;
        Current = _current is State.Decoration or State.DecorationFocus ? State.DecorationFocus : State.NormalFocus;
        LookStraight(isNear ? cameraSize : FarSize);
        _positionMode = UpdateMode.Target;
    }

    /// <summary>Looks there once.</summary>
    public void FocusOnAvatar(Vector3 point, View view)
    {
        LookAt(point);
        if (view != View.Keep)
            LookStraight(view == View.Near ? LookAtSize : FarSize);
    }

    public void FocusOnAvatar(Vector3 point, float cameraSize)
    {
        _positionMode = UpdateMode.Target;
        LookAt(point);
        LookStraight(cameraSize);
    }

    public void SetFocusTargetNull() => _focuseTarget = null;

    public void SetGearTarget() => LookStraight(LookAtSize);

    public void SetFarWayCamera() => LookStraight(FarSize);

    float FarSize => MaxSize * QualityScale;

    void LookAt(Vector3 point)
    {
        _currentParam.Position = new(point.X - _center.X, 0, point.Z - _center.Z);
        ClampPosition();
    }

    void LookStraight(float size)
    {
        _angleMode = _scaleMode = UpdateMode.Target;
        (_currentParam.Size, _currentParam.Angle) = (size, default);
    }
}
