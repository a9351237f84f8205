using System;
using System.Numerics;
using static BaseRoomStateMachine;

/// <summary>Drags a thing over the faces that the finger points at: the floor, things' tops and sides, walls.</summary>
public abstract partial class NormalFace : BrushBase
{
    const float Missed = 1e20f;
    const int CellsPerLength = 4;

    protected readonly CRoomStateMachine _cRoomStateMachine;
    protected readonly CRoomGrid _cRoomGrid;
    protected readonly CGridShadow _cGridShadow;
    protected readonly CGridWallMgr _cGridWallMgr;
    protected readonly CRoomSpace _space;

    protected FurnitureData _data;

    /// <summary>Where the finger had it last.</summary>
    protected FurniturePlacement _lastPlacement;

    /// <summary>What the finger can point at.</summary>
    [Flags]
    public enum Flag
    {
        None = 0,

        /// <summary>The floor, when nothing else is there.</summary>
        YGround = 1,
        YPlatform = 2,

        /// <summary>Keeps what stands inside the room.</summary>
        YLimit = 4,
        XZGround = 8,
        XZPlatform = 16,

        /// <summary>Keeps what hangs inside the room.</summary>
        XZLimit = 32,
        Wall = 64,

        /// <summary>Sides of the room without a wall, too.</summary>
        IgnoreWall = 128,
    }

    /// <summary>What is dragged.</summary>
    public record struct FurnitureData(
        FurniturePlacement placement, Cells size, Flag flag, StateType nextState, FaceDirection confDirection)
    {
        public FurnitureData(CRoomAvatarView view, CRoomAvatarData data, Flag flag, StateType nextState)
            : this(view.Placement, data.Conf.size, flag, nextState, FaceDirection.FaceY) { }
    }

    protected NormalFace(DragSession dragSession) : base(dragSession)
    {
        string spaceId = DataManager.Instance.RoomDataModule.SpaceId;
        _cRoomStateMachine = World.GetCRoomStateMachine(spaceId);
        _cRoomGrid = World.GetCRoomGrid(spaceId);
        _cGridShadow = World.GetCGridShadow(spaceId);
        _cGridWallMgr = World.GetCGridWallMgr(spaceId);
        _space = World.GetCRoomSpace(spaceId);
    }

    protected static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>Lifts it.</summary>
    protected abstract FurnitureData OnStart(StateType nextState);
    protected abstract void OnUpdate(FurniturePlacement placement);
    protected abstract void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement);

    public override void Start(StateType nextState)
    {
        _data = OnStart(nextState);
        _lastPlacement = _data.placement;
        RoomSound.PickUp();
    }

    public override void Update()
    {
        if (CurrentPlacement(out var placement))
            OnUpdate(placement);
        else
            _cRoomStateMachine.CurState = _data.nextState;
    }

    public override void End()
    {
        base.End();
        ForgetPier();
        OnEnd(_data.placement, _lastPlacement);
        RoomSound.PutDown();
    }

    /// <summary>False once the finger has let go.</summary>
    public bool CurrentPlacement(out FurniturePlacement placement)
    {
        placement = default;
        if (!DragSession.TryGetRay(out var ray, true))
            return false;
        var inCells = new Ray(ray.Origin * CellsPerLength, ray.Direction);
        placement = FindFace(inCells, out var point, out var direction) ? ToCenter(point, direction, _data.placement.Rotation)
            : _data.placement;
        _lastPlacement = placement;
        return true;
    }

    bool Has(Flag flag) => (_data.flag & flag) != 0;

    bool FindFace(Ray ray, out Vector3 point, out FaceDirection direction)
    {
        RayLand x = RayLand.Max, y = x, z = x;
        if (Has(Flag.YPlatform))
            y = _cRoomGrid.RayTest(ray, FaceDirection.FaceY);
        if (Has(Flag.XZPlatform))
            (x, z) = (_cRoomGrid.RayTest(ray, FaceDirection.FaceX), _cRoomGrid.RayTest(ray, FaceDirection.FaceZ));
        if (Has(Flag.Wall))
        {
            bool noYGround = !Has(Flag.YGround), requireWall = !Has(Flag.IgnoreWall);
            x = Nearer(_cRoomGrid.RayWall(ray, FaceDirection.FaceX, noYGround, requireWall), x);
            z = Nearer(_cRoomGrid.RayWall(ray, FaceDirection.FaceZ, noYGround, requireWall), z);
        }
        if (MathF.Min(y.Distance, MathF.Min(x.Distance, z.Distance)) < Missed)
        {
            (point, direction) = y.Distance <= x.Distance && y.Distance <= z.Distance ? (y.Position, FaceDirection.FaceY)
                : x.Distance <= z.Distance ? (x.Position, FaceDirection.FaceX) : (z.Position, FaceDirection.FaceZ);
            return true;
        }
        // Here the greatest value is the best.
        x = y = z = RayLand.Min;
        if (Has(Flag.YGround))
            y = _cRoomGrid.RayToGround(ray, FaceDirection.FaceY);
        if (Has(Flag.XZGround))
            (x, z) = (_cRoomGrid.RayToGround(ray, FaceDirection.FaceX), _cRoomGrid.RayToGround(ray, FaceDirection.FaceZ));
        (point, direction) = y.Distance >= x.Distance && y.Distance >= z.Distance ? (y.Position, FaceDirection.FaceY)
            : x.Distance >= z.Distance ? (x.Position, FaceDirection.FaceX) : (z.Position, FaceDirection.FaceZ);
        return MathF.Max(y.Distance, MathF.Max(x.Distance, z.Distance)) >= -Missed;

        static RayLand Nearer(RayLand wall, RayLand side) => wall.Distance <= side.Distance ? wall : side;
    }

    /// <summary>Its middle goes where the finger points.</summary>
    public FurniturePlacement ToCenter(Vector3 point, FaceDirection direction, ObjRotation rotation)
    {
        if (_data.confDirection == FaceDirection.FaceY)
            direction = FaceDirection.FaceY;
        var half = GridHelper.GetGlobalSize(direction, _data.size, rotation).ToVector() / 2;
        point -= direction switch
        {
            FaceDirection.FaceX => half with { X = 0 },
            FaceDirection.FaceZ => half with { Z = 0 },
            _ => half with { Y = 0 },
        };
        var placement = new FurniturePlacement
        {
            Position = new((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y), (int)MathF.Floor(point.Z)),
            Direction = direction, Rotation = rotation,
        };
        if (Has(direction == FaceDirection.FaceY ? Flag.YLimit : Flag.XZLimit)
            && !_cRoomGrid.CheckNearest(_data.size, placement, out var nearest))
            placement.Position = nearest;
        return placement;
    }

    /// <summary>What one sees behind that point, or around it: people aim with their eyes.</summary>
    protected static T SeenAt<T>(Vector3 point, int layers) where T : Component
    {
        const float away = 30;
        if (Camera.Main is not { } camera || camera == null)
            return null;
        var along = camera.Transform.Forward;
        return Physics.Raycast(new Ray(point - along * away, along), out var hit, away * 2, layers)
            ? hit.SceneObject.GetInParents<T>() : null;
    }

    readonly GridItemSet single = new();

    protected FurniturePlacement FallDown(GridItemSet set, FurniturePlacement placement) => _cRoomGrid.FallDown(set, placement);

    protected FurniturePlacement FallDown(string id, FurniturePlacement placement, Cells size, StackType stackType)
    {
        single.RootInfo = new() { Id = id, Placement = placement, Conf = new() { Size = size, StackType = stackType } };
        return _cRoomGrid.FallDown(single, placement);
    }
}
