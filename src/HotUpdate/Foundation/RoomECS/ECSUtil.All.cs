/*
 * Gathers components of many entities, with their uids, in a list the caller owns. The forms
 * without group indexes search all groups of the world and keep those whose MetaType has the
 * component classes; the forms with indexes take the groups they are given. In each chunk an
 * entity gets in only when all the components asked for are there and of the right class,
 * otherwise it is logged and left out.
 */
using System.Collections.Generic;

namespace KivoroFramework.RoomECS;

// Collects instead of calling back. Two of the forms clear the list first, two append.
public static partial class ECSUtil
{
    /// <summary>Clears the list.</summary>
    public static void All<T>(WorldBase world, List<(string, T)> result, string type) where T : ComponentBase
    {
        result.Clear();
        foreach (var group in world.EntityManager.AllGroups)
            if (group.MetaType.HasType(typeof(T).Name))
                Collect(group.Chunk, type, result);
    }

    /// <summary>Appends.</summary>
    public static void All<T1, T2>(WorldBase world, List<(string, (T1, T2))> result, List<string> types) where T1 : ComponentBase where T2 : ComponentBase
    {
        foreach (var group in world.EntityManager.AllGroups)
            if (group.MetaType.HasType(typeof(T1).Name, typeof(T2).Name))
                Collect(group.Chunk, typeof(T1).Name, typeof(T2).Name, result);
    }

    /// <summary>Clears the list.</summary>
    public static void All<T1, T2>(List<int> groupIndexes, WorldBase world, List<string> types, List<(string, (T1, T2))> result)
        where T1 : ComponentBase where T2 : ComponentBase
    {
        result.Clear();
        foreach (int index in groupIndexes)
            if (world.EntityManager.GetMeraGroupByIndex(index)?.Chunk is { } chunk)
                Collect(chunk, types[0], types[1], result);
    }

    /// <summary>Appends.</summary>
    public static void All<T1, T2, T3>(List<int> groupIndexes, WorldBase world, List<string> types, List<(string, (T1, T2, T3))> result)
        where T1 : ComponentBase where T2 : ComponentBase where T3 : ComponentBase
    {
        foreach (int index in groupIndexes)
        {
            if (world.EntityManager.GetMeraGroupByIndex(index)?.Chunk is not { } chunk)
                continue;
            foreach (string uid in chunk.Entities.Keys)
                if (chunk.GetComponent(uid, types[0]) is T1 one && chunk.GetComponent(uid, types[1]) is T2 two && chunk.GetComponent(uid, types[2]) is T3 three)
                    result.Add((uid, (one, two, three)));
                else
                    ReportMissing<T1>(uid);
        }
    }

    static void Collect<T>(EntityChunk chunk, string type, List<(string, T)> result) where T : ComponentBase
    {
        foreach (string uid in chunk.Entities.Keys)
            if (chunk.GetComponent(uid, type) is T component)
                result.Add((uid, component));
            else
                ReportMissing<T>(uid);
    }

    static void Collect<T1, T2>(EntityChunk chunk, string first, string second, List<(string, (T1, T2))> result) where T1 : ComponentBase where T2 : ComponentBase
    {
        foreach (string uid in chunk.Entities.Keys)
            if (chunk.GetComponent(uid, first) is T1 one && chunk.GetComponent(uid, second) is T2 two)
                result.Add((uid, (one, two)));
            else
                ReportMissing<T1>(uid);
    }

    static void ReportMissing<T>(string uid) => YLog.Error($"component is null UID = {uid}  type = {typeof(T).Name}");
}
