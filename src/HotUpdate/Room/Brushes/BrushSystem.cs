/*
 * Runs a drag as a room component that is driven by a matching system. A derived component hands
 * its brush to Take, Start lifts the thing, Update passes on the frames, and End finishes the
 * brush and removes the component. BrushSystem<T> calls Update on the components of type T that
 * have their brush. Take must come before Start, which uses the brush without a check.
 */
using System;
using KivoroFramework.RoomECS;
using static BaseRoomStateMachine;

/// <summary>Exists while something is dragged.</summary>
public abstract class RoomBrushComponent(string uid) : RoomBaseComponent(uid), IBrushBase
{
    BrushBase _brush;
    bool isStarted;

    /// <summary>It has its brush.</summary>
    protected bool _isInit;

    public override void InitParam() => _isInit = false;

    public override bool IsComplete() => _isInit;

    /// <summary>
    /// Clears isStarted too, so a new brush gets no updates until it has been started.
    /// </summary>
    protected void Take(BrushBase brush) => (_brush, _isInit, isStarted) = (brush, true, false);

    public virtual void Start(StateType nextState)
    {
        try
        {
            // isStarted is set after this returns. If it throws, the state machine still moves on
            // to nextState and the exception travels further.
            _brush.Start(nextState);
            isStarted = true;
        }
        finally
        {
            // What can't be lifted holds nobody up.
            if (!isStarted)
                World.GetCRoomStateMachine(SpaceId).CurState = nextState;
        }
    }

    /// <summary>Goes on with the drag, once a frame.</summary>
    public virtual void Update()
    {
        if (isStarted)
            _brush.Update();
    }

    public virtual void End()
    {
        try
        {
            // A brush that was not lifted has nothing to end. The component is removed even if
            // ending the brush throws.
            if (isStarted)
                _brush.End();
        }
        finally
        {
            _isInit = isStarted = false;
            // The name of the runtime type is the key, the same name that BrushSystem<T> lists for
            // T.
            World.RemoveRoomComponent(SpaceId, GetType().Name);
        }
    }
}

public abstract class BrushSystem<T> : RoomSystemBase where T : RoomBrushComponent
{
    /// <summary>
    /// A component can exist before Take has given it a brush, and is skipped until then.
    /// </summary>
    static readonly Action<string, T> update = (_, brush) =>
    {
        if (brush.IsComplete())
            brush.Update();
    };

    protected BrushSystem(WorldBase world) : base(world) { }

    public override void InitComponnentTypes() => _componenttypes = [typeof(T).Name];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);
}

public class SRoomBrushAvatar(WorldBase world) : BrushSystem<CRoomBrushAvatar>(world);
public class SRoomBrushProps(WorldBase world) : BrushSystem<CRoomBrushProps>(world);
public class SRoomBrushFurniture(WorldBase world) : BrushSystem<CRoomBrushFurniture>(world);
public class SRoomBrushSpace(WorldBase world) : BrushSystem<CRoomBrushSpace>(world);
public class SRoomBrushHeldItem(WorldBase world) : BrushSystem<CRoomBrushHeldItem>(world);
public class SRoomBrushOrnament(WorldBase world) : BrushSystem<CRoomBrushOrnament>(world);
public class SRoomBrushPhotoWall(WorldBase world) : BrushSystem<CRoomBrushPhotoWall>(world);
