using System.Collections.Generic;

namespace KivoroFramework.RoomECS;

/// <summary>The types a system works on, and the groups that have them all this frame.</summary>
public class ComponentGroup(List<string> types)
{
    readonly List<string> _types = types;

    public List<string> Types => _types;
    public List<int> MetaGroupIndex { get; private set; }
    public int TypeCount => _types.Count;
    public bool IsEmpty => MetaGroupIndex is not { Count: > 0 };

    public void SetMetaGroupIndex(int index) => (MetaGroupIndex ??= []).Add(index);

    public void ClearComponents() => MetaGroupIndex?.Clear();
}

/// <summary>Runs every frame as long as some group has all its types, even an empty one.</summary>
public abstract class SystemBase
{
    protected List<string> _componenttypes;
    protected readonly WorldBase _worldBase;

    /// <summary>Calls the derived class before its own constructor has run.</summary>
    protected SystemBase(WorldBase world)
    {
        _worldBase = world;
        InitComponnentTypes();
        ComponentGroup = new ComponentGroup(Componenttypes);
        RegisterEvent();
    }

    public List<string> Componenttypes => _componenttypes;
    public ComponentGroup ComponentGroup { get; }

    /// <summary>Fills the list of types.</summary>
    public abstract void InitComponnentTypes();

    public abstract void OnUpdate(ComponentGroup group);

    /// <summary>Once the room's data is there.</summary>
    public virtual bool CanUpdate() => DataManager.IsRoomReady;

    public virtual void Update(ComponentGroup group)
    {
        if (CanUpdate())
            OnUpdate(group);
    }

    public abstract void RegisterEvent();

    public abstract void UnRegisterEvent();

    public virtual void Destroy() => UnRegisterEvent();
}

public abstract class SystemManagerBase
{
    protected List<SystemBase> _componentSystems;

    public WorldBase WorldBase { get; internal set; }

    /// <summary>Makes the systems, in the order of their updates.</summary>
    public abstract void InitSystem();

    public void Init() => InitSystem();

    public void Update()
    {
        int count = _componentSystems?.Count ?? 0;
        for (int i = 0; i < count; i++)
        {
            var system = _componentSystems[i];
            system.ComponentGroup.ClearComponents();
            WorldBase.EntityManager.CollectComponents(system.ComponentGroup);
            if (system.ComponentGroup.IsEmpty)
                continue;
            try
            {
                system.Update(system.ComponentGroup);
            }
            catch (System.Exception e)
            {
                YLog.Error(e, system.GetType().Name);
            }
        }
    }

    public void Destroy()
    {
        foreach (var system in _componentSystems ?? [])
            system.Destroy();
        _componentSystems?.Clear();
    }
}
