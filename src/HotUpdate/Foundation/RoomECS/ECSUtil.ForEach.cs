using System;
using System.Buffers;
using System.Collections.Generic;

namespace KivoroFramework.RoomECS;

/// <summary>Visits the entities of a system's groups with their components. A visit may start another one.</summary>
public static partial class ECSUtil
{
    public static void ForEach<T>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T> callback)
        where T : ComponentBase
    {
        if (!HasWork(groupIndexes, types, 1))
            return;
        for (int g = 0, groups = groupIndexes.Count; g < groups; g++)
        {
            if (world.EntityManager.GetMeraGroupByIndex(groupIndexes[g])?.Chunk is not { } chunk)
                continue;
            var uids = Snapshot(chunk, out int count);
            for (int i = 0; i < count; i++)
            {
                string uid = uids[i];
                if (!chunk.Entities.ContainsKey(uid))
                    continue;
                var c1 = chunk.GetComponent(uid, types[0]) as T;
                if (c1 != null)
                    callback(uid, c1);
                else
                    YLog.Error($"component is null UID = {uid}  type = {typeof(T).Name}");
            }
            Return(uids, count);
        }
    }

    public static void ForEach<T1, T2>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T1, T2> callback)
        where T1 : ComponentBase where T2 : ComponentBase
    {
        if (!HasWork(groupIndexes, types, 2))
            return;
        for (int g = 0, groups = groupIndexes.Count; g < groups; g++)
        {
            if (world.EntityManager.GetMeraGroupByIndex(groupIndexes[g])?.Chunk is not { } chunk)
                continue;
            var uids = Snapshot(chunk, out int count);
            for (int i = 0; i < count; i++)
            {
                string uid = uids[i];
                if (!chunk.Entities.ContainsKey(uid))
                    continue;
                var c1 = chunk.GetComponent(uid, types[0]) as T1;
                var c2 = chunk.GetComponent(uid, types[1]) as T2;
                if (c1 != null && c2 != null)
                    callback(uid, c1, c2);
                else
                    YLog.Error($"componet is null UID = {uid}  type = {(c1 == null ? typeof(T1).Name : typeof(T2).Name)}");
            }
            Return(uids, count);
        }
    }

    public static void ForEach<T1, T2, T3>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T1, T2, T3> callback)
        where T1 : ComponentBase where T2 : ComponentBase where T3 : ComponentBase
    {
        if (!HasWork(groupIndexes, types, 3))
            return;
        for (int g = 0, groups = groupIndexes.Count; g < groups; g++)
        {
            if (world.EntityManager.GetMeraGroupByIndex(groupIndexes[g])?.Chunk is not { } chunk)
                continue;
            var uids = Snapshot(chunk, out int count);
            for (int i = 0; i < count; i++)
            {
                string uid = uids[i];
                if (!chunk.Entities.ContainsKey(uid))
                    continue;
                var c1 = chunk.GetComponent(uid, types[0]) as T1;
                var c2 = chunk.GetComponent(uid, types[1]) as T2;
                var c3 = chunk.GetComponent(uid, types[2]) as T3;
                if (c1 != null && c2 != null && c3 != null)
                    callback(uid, c1, c2, c3);
                else
                    YLog.Error($"componet is null UID = {uid}  type = {(c1 == null ? typeof(T1).Name : c2 == null ? typeof(T2).Name : typeof(T3).Name)}");
            }
            Return(uids, count);
        }
    }

    public static void ForEach<T1, T2, T3, T4>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T1, T2, T3, T4> callback)
        where T1 : ComponentBase where T2 : ComponentBase where T3 : ComponentBase where T4 : ComponentBase
    {
        if (!HasWork(groupIndexes, types, 4))
            return;
        for (int g = 0, groups = groupIndexes.Count; g < groups; g++)
        {
            if (world.EntityManager.GetMeraGroupByIndex(groupIndexes[g])?.Chunk is not { } chunk)
                continue;
            var uids = Snapshot(chunk, out int count);
            for (int i = 0; i < count; i++)
            {
                string uid = uids[i];
                if (!chunk.Entities.ContainsKey(uid))
                    continue;
                var c1 = chunk.GetComponent(uid, types[0]) as T1;
                var c2 = chunk.GetComponent(uid, types[1]) as T2;
                var c3 = chunk.GetComponent(uid, types[2]) as T3;
                var c4 = chunk.GetComponent(uid, types[3]) as T4;
                if (c1 != null && c2 != null && c3 != null && c4 != null)
                    callback(uid, c1, c2, c3, c4);
                else
                    YLog.Error($"componet is null UID = {uid}  type = {(c1 == null ? typeof(T1).Name : c2 == null ? typeof(T2).Name : c3 == null ? typeof(T3).Name : typeof(T4).Name)}");
            }
            Return(uids, count);
        }
    }

    public static void ForEach<T1, T2, T3, T4, T5>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T1, T2, T3, T4, T5> callback)
        where T1 : ComponentBase where T2 : ComponentBase where T3 : ComponentBase where T4 : ComponentBase where T5 : ComponentBase
    {
        if (!HasWork(groupIndexes, types, 5))
            return;
        for (int g = 0, groups = groupIndexes.Count; g < groups; g++)
        {
            if (world.EntityManager.GetMeraGroupByIndex(groupIndexes[g])?.Chunk is not { } chunk)
                continue;
            var uids = Snapshot(chunk, out int count);
            for (int i = 0; i < count; i++)
            {
                string uid = uids[i];
                if (!chunk.Entities.ContainsKey(uid))
                    continue;
                var c1 = chunk.GetComponent(uid, types[0]) as T1;
                var c2 = chunk.GetComponent(uid, types[1]) as T2;
                var c3 = chunk.GetComponent(uid, types[2]) as T3;
                var c4 = chunk.GetComponent(uid, types[3]) as T4;
                var c5 = chunk.GetComponent(uid, types[4]) as T5;
                if (c1 != null && c2 != null && c3 != null && c4 != null && c5 != null)
                    callback(uid, c1, c2, c3, c4, c5);
                else
                    YLog.Error($"componet is null UID = {uid}  type = {(c1 == null ? typeof(T1).Name : c2 == null ? typeof(T2).Name : c3 == null ? typeof(T3).Name : c4 == null ? typeof(T4).Name : typeof(T5).Name)}");
            }
            Return(uids, count);
        }
    }

    static bool HasWork(List<int> groupIndexes, List<string> types, int count) => groupIndexes is { Count: > 0 } && types?.Count >= count;

    // Entities may come and go while they are visited.
    static string[] Snapshot(EntityChunk chunk, out int count)
    {
        count = chunk.EntityCount;
        var uids = ArrayPool<string>.Shared.Rent(count);
        chunk.Entities.Keys.CopyTo(uids, 0);
        return uids;
    }

    static void Return(string[] uids, int count)
    {
        Array.Clear(uids, 0, count);
        ArrayPool<string>.Shared.Return(uids);
    }
}
