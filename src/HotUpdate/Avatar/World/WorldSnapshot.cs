/*
 * Keeps the entities of a world in a table keyed by uid, from NewEntity until their release.
 * Killing calls SetDestroy on an entity; a later DoUpdate releases it once isDestroy is set and
 * its skin is complete. DoUpdate first sorts the table into those that can go and those to update,
 * then runs the updates, then releases the first group. The world's DoRelease empties the table
 * and restarts the id counter, which is static and so shared between worlds.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

/// <summary>The entities of one world: hands out their ids, updates them, and releases the marked ones once their models have settled.</summary>
public class WorldSnapshot
{
    static int s_generateId;

    static WorldSnapshot() => TestReset.Register(static () => s_generateId = 0);

    readonly System.Collections.Generic.OrderedDictionary<string, ET_Entity> allEntities = [];
    readonly List<ET_Entity> _updateEntities = [];
    List<ET_Entity> _destoryEntities;
    bool _isReleased, isUpdating;

    public List<ET_Entity> destoryEntities => _destoryEntities ??= [];

    /// <param name="id">"0" asks for one that nobody has.</param>
    public T NewEntity<T>(string id) where T : ET_Entity, new()
    {
        // The counter is lowered before use, so from a fresh start the first two such ids are "-1"
        // and "-2".
        string uid = id == "0" ? (--s_generateId).ToString(CultureInfo.InvariantCulture) : id;
        if (allEntities.TryGetValue(uid, out var known))
        {
            YLog.Error($"uid{uid} has existed");
            // The entity already there is returned, or null if it is not a T; nothing is added.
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

    /// <summary>Asked for from within an update, it only releases what can go.</summary>
    public void DoUpdate(float deltaTime)
    {
        // UpdateAll is walking _updateEntities at this moment, and a nested run that refilled the
        // list would break its foreach.
        if (isUpdating)
        {
            ReleaseMarked([.. allEntities.Values.Where(CanGo)]);
            return;
        }
        isUpdating = true;
        try
        {
            UpdateAll(deltaTime);
        }
        finally
        {
            isUpdating = false;
        }
    }

    static bool CanGo(ET_Entity entity) => entity.data.isDestroy && entity.IsSkinComplete();

    void UpdateAll(float deltaTime)
    {
        _updateEntities.Clear();
        for (int i = 0; i < allEntities.Count; i++)
        {
            var entity = allEntities.GetAt(i).Value;
            (CanGo(entity) ? destoryEntities : _updateEntities).Add(entity);
        }
        foreach (var entity in _updateEntities)
        {
            // An earlier entity's update may have had this one released through a nested DoUpdate.
            if (!allEntities.ContainsKey(entity.data.uid))
                continue;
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
        // A copy, since a DoRelease that adds to destoryEntities would otherwise break the loop
        // over it.
        ReleaseMarked([.. _destoryEntities]);
        _destoryEntities.Clear();
    }

    void ReleaseMarked(List<ET_Entity> entities)
    {
        // Remove comes first and answers false the second time, so an entity listed twice is
        // released once.
        foreach (var entity in entities)
            if (allEntities.Remove(entity.data.uid))
                entity.DoRelease();
    }

    public void DoRelease()
    {
        if (_isReleased)
            return;
        // Set before the loop, so a DoRelease that calls back here returns at once.
        _isReleased = true;
        foreach (var entity in new List<ET_Entity>(allEntities.Values))
            entity.DoRelease();
        allEntities.Clear();
        s_generateId = 0;
    }
}
