using KivoroFramework.RoomECS;

/// <summary>Of an entity of the room's world. Either it keeps <see cref="ComponentBase.CurComState"/>, or it answers from fields of its own.</summary>
public abstract class RoomBaseComponent(string uid) : ComponentBase(uid)
{
    public string SpaceId => RoomEntityFactory.GetSpaceIdByUID(UID);

    /// <summary>The id of the object, user or creature.</summary>
    public string BussinessId => RoomEntityFactory.GetObjectIdByUID(UID);

    protected static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>Comes again when the entity is asked for anew.</summary>
    public override void InitParam() { }

    /// <summary>There is work for its system.</summary>
    public override bool IsRefresh() => false;

    /// <summary>Others may use it.</summary>
    public override bool IsComplete() => true;

    public override void Destroy() { }
}

public abstract class RoomSystemBase(WorldBase world) : SystemBase(world)
{
    protected ECSRoomWorld World => (ECSRoomWorld)_worldBase;

    /// <summary>Until the room's world goes.</summary>
    protected Lifetime Life { get; } = new();

    public override void OnUpdate(ComponentGroup group) { }

    /// <summary>Comes before the derived constructor.</summary>
    public override void RegisterEvent() { }

    public override void UnRegisterEvent() => Life.End();
}
