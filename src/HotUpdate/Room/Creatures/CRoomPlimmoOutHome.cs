using System;
using System.Collections.Generic;
using KivoroFramework.RoomECS;

/// <summary>Creatures that stand about together.</summary>
public class PlimmoOutHomeGroup(int groupIndex)
{
    public readonly List<PlimmoInfo> AllPlimmoInfos = [];

    /// <summary>Three to five, and the same for everybody who looks.</summary>
    public readonly int MaxCount = new Random(unchecked(RoomUtil.RandomGenerator.NetSeed + groupIndex)).Next(3, 6);

    /// <summary>0 stands, anything else walks in a line.</summary>
    public int groupType;
    public int groupIndex { get; } = groupIndex;
}

/// <summary>Who lives around the house.</summary>
public class CRoomPlimmoOutHome(string uid) : RoomBaseComponent(uid)
{
    readonly List<PlimmoInfo> singles = [];
    readonly List<PlimmoOutHomeGroup> groups = [];

    public override void InitParam()
    {
        CurComState = COMPONENTSTATE.None;
        Clear();
    }

    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None;
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;

    public void Clear()
    {
        singles.Clear();
        groups.Clear();
    }

    public void AddOutHomeGroup(PlimmoOutHomeGroup group) => groups.Add(group);

    /// <summary>The first with room for one more.</summary>
    public PlimmoOutHomeGroup FindOutHomeGroup() => groups.Find(g => g.AllPlimmoInfos.Count < g.MaxCount);

    public void AddPlimmoInfo(PlimmoInfo creature, PlimmoOutHomeGroup group) => group.AllPlimmoInfos.Add(creature);
    public void AddSinglePlimmoInfo(PlimmoInfo creature) => singles.Add(creature);
    public int GetGroupPlimmoCount() => groups.Count;

    /// <summary>The first number that no group has.</summary>
    public int GetFreeGroupIndex()
    {
        int free = 0;
        while (groups.Exists(g => g.groupIndex == free))
            free++;
        return free;
    }

    public void RemovePlimmoInfo(string id)
    {
        foreach (var group in groups)
            if (group.AllPlimmoInfos.Find(c => c.object_id == id) is { } creature)
            {
                group.AllPlimmoInfos.Remove(creature);
                break;
            }
        groups.RemoveAll(g => g.AllPlimmoInfos.Count == 0);
    }
}
