/*
 * Calls back for each entity of the given groups that has all the components asked for. The
 * ForEach forms get chunk and uid from Entities, whose Visit struct drives the foreach, and look
 * up each component by the name at its place in types. Visit walks over a rented copy of a chunk's
 * uids, so callbacks may change the chunk, and each loop has its own state, so visits can nest.
 */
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
        foreach (var (chunk, uid) in Entities(groupIndexes, types, 1, world))
            if (chunk.GetComponent(uid, types[0]) is T c1)
                callback(uid, c1);
            else
                YLog.Error($"component is null UID = {uid}  type = {typeof(T).Name}");
    }

    public static void ForEach<T1, T2>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T1, T2> callback)
        where T1 : ComponentBase where T2 : ComponentBase
    {
        foreach (var (chunk, uid) in Entities(groupIndexes, types, 2, world))
            if (Find(chunk, uid, types[0], out T1 c1) && Find(chunk, uid, types[1], out T2 c2))
                callback(uid, c1, c2);
    }

    public static void ForEach<T1, T2, T3>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T1, T2, T3> callback)
        where T1 : ComponentBase where T2 : ComponentBase where T3 : ComponentBase
    {
        foreach (var (chunk, uid) in Entities(groupIndexes, types, 3, world))
            if (Find(chunk, uid, types[0], out T1 c1) && Find(chunk, uid, types[1], out T2 c2) && Find(chunk, uid, types[2], out T3 c3))
                callback(uid, c1, c2, c3);
    }

    public static void ForEach<T1, T2, T3, T4>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T1, T2, T3, T4> callback)
        where T1 : ComponentBase where T2 : ComponentBase where T3 : ComponentBase where T4 : ComponentBase
    {
        foreach (var (chunk, uid) in Entities(groupIndexes, types, 4, world))
            if (Find(chunk, uid, types[0], out T1 c1) && Find(chunk, uid, types[1], out T2 c2) && Find(chunk, uid, types[2], out T3 c3)
                && Find(chunk, uid, types[3], out T4 c4))
                callback(uid, c1, c2, c3, c4);
    }

    public static void ForEach<T1, T2, T3, T4, T5>(List<int> groupIndexes, List<string> types, WorldBase world, Action<string, T1, T2, T3, T4, T5> callback)
        where T1 : ComponentBase where T2 : ComponentBase where T3 : ComponentBase where T4 : ComponentBase where T5 : ComponentBase
    {
        foreach (var (chunk, uid) in Entities(groupIndexes, types, 5, world))
            if (Find(chunk, uid, types[0], out T1 c1) && Find(chunk, uid, types[1], out T2 c2) && Find(chunk, uid, types[2], out T3 c3)
                && Find(chunk, uid, types[3], out T4 c4) && Find(chunk, uid, types[4], out T5 c5))
                callback(uid, c1, c2, c3, c4, c5);
    }

    static bool Find<T>(EntityChunk chunk, string uid, string type, out T component) where T : ComponentBase
    {
        // A component of another class becomes null here and is treated as missing.
        component = chunk.GetComponent(uid, type) as T;
        if (component == null)
            YLog.Error($"componet is null UID = {uid}  type = {typeof(T).Name}");
        return component != null;
    }

    static Visit Entities(List<int> groupIndexes, List<string> types, int count, WorldBase world) =>
        new(groupIndexes, types?.Count >= count ? groupIndexes?.Count ?? 0 : 0, world);

    /// <summary>Entities may come and go while they are visited, and a frame allocates nothing for it.</summary>
    struct Visit(List<int> groupIndexes, int groups, WorldBase world) : IDisposable
    {
        EntityChunk chunk;
        string[] uids;
        /// <summary>
        /// group is the next group to open, next the next uid to test, count how many uids were
        /// copied. All start at 0, so the first MoveNext opens a group.
        /// </summary>
        int group, count, next;

        /// <summary>
        /// MoveNext has already stepped past the uid it found, hence the minus one. Valid only
        /// after it returned true.
        /// </summary>
        public readonly (EntityChunk Chunk, string Uid) Current => (chunk, uids[next - 1]);

        public readonly Visit GetEnumerator() => this;

        public bool MoveNext()
        {
            while (true)
            {
                // Asks the chunk again, as a callback may have removed the entity since the copy.
                // With a, b, c copied, if the visit of a removes b and adds d, only c follows.
                while (next < count)
                    if (chunk.Entities.ContainsKey(uids[next++]))
                        return true;
                // Gives back the array of the finished group and sets next and count to 0 for the
                // following one. Before the first group there is nothing to return.
                Dispose();
                if (group == groups)
                    return false;
                chunk = world.EntityManager.GetMeraGroupByIndex(groupIndexes[group++])?.Chunk;
                if (chunk == null)
                    continue;
                // Kept because a rented array can be longer than asked for, so its length says
                // nothing about the number of uids. For an empty chunk it is 0 and the loop goes
                // on to the next group.
                count = chunk.EntityCount;
                uids = ArrayPool<string>.Shared.Rent(count);
                chunk.Entities.Keys.CopyTo(uids, 0);
            }
        }

        /// <summary>
        /// foreach calls this also when a callback throws or leaves early, so the array gets back
        /// to the pool. Setting uids to null keeps a second call from returning it twice.
        /// </summary>
        public void Dispose()
        {
            if (uids != null)
            {
                // The pool keeps the array, which would otherwise hold on to the uid strings; only
                // the first count places were written.
                Array.Clear(uids, 0, count);
                ArrayPool<string>.Shared.Return(uids);
            }
            (uids, count, next) = (null, 0, 0);
        }
    }
}
