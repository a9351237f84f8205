using System;
using System.Collections.Generic;
using System.Globalization;

/// <summary>The entities of one world: hands out their ids, updates them, and releases the marked ones once their models have settled.</summary>
public class WorldSnapshot
{
    static int s_generateId;

    static WorldSnapshot() => TestReset.Register(static () => s_generateId = 0);

    readonly System.Collections.Generic.OrderedDictionary<string, ET_Entity> allEntities = [];
    readonly List<ET_Entity> _updateEntities = [];
    List<ET_Entity> _destoryEntities;
    bool _isReleased;

    public List<ET_Entity> destoryEntities => _destoryEntities ??= [];

    /// <param name="id">"0" asks for one that nobody has.</param>
    public T NewEntity<T>(string id) where T : ET_Entity, new()
    {
        string uid = id == "0" ? (--s_generateId).ToString(CultureInfo.InvariantCulture) : id;
        if (allEntities.TryGetValue(uid, out var known))
        {
            YLog.Error($"uid{uid} has existed");
            return known as T;
        }
        var entity = new T { snapshot = this };
        entity.data.uid = uid;
        allEntities.Add(uid, entity);
        return entity;
    }

    public ET_Entity GetEntity(string id) => allEntities.GetValueOrDefault(id);

    /// <summary>To read, not to change.</summary>
    public System.Collections.Generic.OrderedDictionary<string, ET_Entity> GetAllEntities() => allEntities;

    public void KillEntity(string id) => GetEntity(id)?.SetDestroy(true);

    public void KillAllEntity()
    {
        // An entity may take others along.
        foreach (var entity in new List<ET_Entity>(allEntities.Values))
            entity.SetDestroy(true);
    }

    public void DoUpdate(float deltaTime)
    {
        _updateEntities.Clear();
        for (int i = 0; i < allEntities.Count; i++)
        {
            var entity = allEntities.GetAt(i).Value;
            (entity.data.isDestroy && entity.IsSkinComplete() ? destoryEntities : _updateEntities).Add(entity);
        }
        foreach (var entity in _updateEntities)
        {
            try
            {
                entity.DoUpdate(deltaTime);
            }
            catch (Exception e)
            {
                YLog.Error(e, entity.data.name);
            }
        }
        if (_destoryEntities is not { Count: > 0 })
            return;
        foreach (var entity in _destoryEntities)
        {
            allEntities.Remove(entity.data.uid);
            entity.DoRelease();
        }
        _destoryEntities.Clear();
    }

    public void DoRelease()
    {
        if (_isReleased)
            return;
        _isReleased = true;
        foreach (var entity in new List<ET_Entity>(allEntities.Values))
            entity.DoRelease();
        allEntities.Clear();
        s_generateId = 0;
    }
}
