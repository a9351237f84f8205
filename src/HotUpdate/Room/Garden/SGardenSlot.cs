/*
 * Computes where flowers can stand along the open edges of the room's cubes.
 * ProcessGardenSlotRefresh decides whether new slots are due, Lay gathers four for each edge
 * without a neighbouring cube, and SortGardenSlots orders and numbers them. The message sent at
 * the end makes SGardenView bind the flowers to the new slots.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.RoomECS;
using static BaseRoomStateMachine;

/// <summary>Lays out the places for flowers anew when the room's cubes have changed.</summary>
public class SGardenSlot : RoomSystemBase
{
    const int Cube = 16, Wide = 4;

    readonly Action<string, CGardenSlot> update;

    public SGardenSlot(WorldBase world) : base(world) => update = (_, garden) => ProcessGardenSlotRefresh(garden);

    public override void InitComponnentTypes() => _componenttypes = [nameof(CGardenSlot)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);

    public void ProcessGardenSlotRefresh(CGardenSlot cGardenSlot)
    {
        // While a cube is being dragged nothing is laid out; otherwise it happens on a refresh or
        // while the slots are incomplete.
        if (World.GetCRoomStateMachine(cGardenSlot.SpaceId)?.CurState == StateType.SpaceDragState || !cGardenSlot.IsRefresh()
            && cGardenSlot.IsComplete())
            return;
        Lay(cGardenSlot);
    }

    void Lay(CGardenSlot garden)
    {
        if (World.GetCRoomSpace(garden.SpaceId) is not { RoomSpaces: { } cubes } space)
            return;
        List<GardenSlotData> slots = [];
        foreach (var cube in cubes)
        {
            if (cube.SpaceInfo is not { } info)
                continue;
            var (hasLeft, hasRight) = space.IsHasDownLeftOrRightSpace(info.Index);
            if (!hasLeft)
                slots.AddRange(GenerateLeftGardenSlots(info.Index, info.Position));
            if (!hasRight)
                slots.AddRange(GenerateRightGardenSlots(info.Index, info.Position));
        }
        // With no slot found, the garden keeps those it has and no message goes out.
        if (slots.Count == 0)
            return;
        garden.UpdateGardenSlots(SortGardenSlots(slots));
        // Sent after the update, because the listener leads to a binding that reads the new slots.
        Messenger.Broadcast(MsgType.RefreshGardenFlowersShow);
    }

    public static List<GardenSlotData> GenerateLeftGardenSlots(int spaceIndex, Cells spacePosition) =>
        [.. Enumerable.Range(0, 4).Select(i => new GardenSlotData(spaceIndex, i,
            new(spacePosition.x + Cube, 0, spacePosition.z + Wide * i), 0))];

    /// <summary>
    /// Numbered backwards, so that posIndex runs on around the corner. For a cube at (0, 0, 0) the
    /// left edge gives 0 to 3 at x 16, z 0 to 12, and this one gives 4 to 7 at z 16, x 12 down to
    /// 0.
    /// </summary>
    public static List<GardenSlotData> GenerateRightGardenSlots(int spaceIndex, Cells spacePosition) =>
        [.. Enumerable.Range(0, 4).Select(i => new GardenSlotData(spaceIndex, 7 - i,
            new(spacePosition.x + Wide * i, 0, spacePosition.z + Cube), 0))];

    /// <summary>Along the garden, numbered. Where two share a place, as in an inner corner, the later one stays.</summary>
    public static List<GardenSlotData> SortGardenSlots(List<GardenSlotData> slots)
    {
        // DistinctBy keeps the first of equals, so the list is reversed before it to keep the
        // later one, and reversed back after it.
        var sorted = slots.OrderByDescending(s => s.Position.x).ThenBy(s => s.Position.z).Reverse().DistinctBy(s => s.Position).Reverse()
            .ToList();
        return [.. sorted.Select((slot, i) => slot with { RoomPosIndex = i })];
    }

    /// <summary>
    /// Only writes to the log; no slot is changed.
    /// </summary>
    public static void OnGardenSlotsGenerated(List<GardenSlotData> generatedSlots, CGardenSlot cGardenSlot)
    {
        YLog.Debug($"花园坑位生成完成 - 总数: {generatedSlots.Count}, 组件存储数量: {cGardenSlot.GardenSlots.Count}");
        foreach (var slot in generatedSlots)
            YLog.Debug($"生成花园坑位 - 地块索引: {slot.SpaceIndex}, 坐标: {slot.Position}");
    }
}
