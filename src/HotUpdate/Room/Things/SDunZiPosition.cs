/*
 * Keeps the pier's model clear of garden slots by shifting the drawn object, while the stored
 * position stays as it is. Both messages run the same check, which compares pier and slots in grid
 * cells through Overlapping and turns the edge number it gets back into a shift with Aside.
 * Without an overlap the view places itself again through SyncPos2; otherwise the model is moved,
 * and tested once more against slots on the other edge.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Moves the pier's model aside where it would hide flowers. Its record stays.</summary>
public class SDunZiPosition(WorldBase world) : RoomSystemBase(world)
{
    const int PierWidth = 8, SlotWidth = 4, OtherEdge = 4;
    const float Cell = .25f;

    // What the garden's table holds of its slots.
    const int SlotOffset = 0, SlotToEdge = 1, ColumnOffset = 2;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CDunZiPosition), nameof(CRoomStateMachine)];

    public override void RegisterEvent()
    {
        Life.Hear(MsgType.DunZiPositionChanged, CheckDunZiAndGardenSlot);
        Life.Hear(MsgType.FlowerPositionChanged, CheckDunZiAndGardenSlot);
    }

    public void CheckDunZiAndGardenSlot()
    {
        var store = DataManager.Instance.RoomDataModule;
        string spaceId = store.SpaceId;
        if (spaceId == null || World?.GetCGardenSlot(spaceId)?.GardenSlots is not { Count: > 0 } slots || store.GetRoomInfo<RoomInfoNew>()?.GetBlockInfo() is not { } pier
            || World.GetCFurnitureView(pier.object_id, spaceId) is not { Go: { } shown } view)
            return;
        // While flowers are edited, free slots show as well.
        bool showsAll = World.GetCRoomSlotView(spaceId) != null;
        var (x, y, z) = (pier.Position.x, pier.Position.y, pier.Position.z);
        if (Overlapping(slots, showsAll, x, z, _ => true) is not { } first)
        {
            view.SyncPos2(view.UID, false);
            return;
        }
        float height = y * Cell - RoomConst.DunziOffY;
        // Adding 1 turns the corner into the centre, as 8 cells of .25 are 2 wide: a corner at x =
        // 10 gives 2.5 + 1 = 3.5 before the shift.
        var place = new Vector3(x * Cell + 1, height, z * Cell + 1) + Aside(first);
        shown.Transform.Position = place;
        // The shifted centre is turned back into a corner cell, cut to a whole number. Slots on
        // the first edge are left out, so a second shift runs along the other axis.
        if (Overlapping(slots, showsAll, (int)((place.X - 1) / Cell), (int)((place.Z - 1) / Cell), p => p < OtherEdge != first < OtherEdge) is { } second)
            shown.Transform.Position = place + Aside(second);
    }

    static Vector3 Aside(int posIndex)
    {
        float width = RoomMgr.Instance.GetOffValueFromFlowerData(ColumnOffset);
        return posIndex < OtherEdge ? new(width, 0, 0) : new(0, 0, width);
    }

    /// <summary>Touching counts. Answers where on its edge the first such slot lies.</summary>
    static int? Overlapping(List<GardenSlotData> slots, bool showsAll, int x, int z, Predicate<int> isAsked)
    {
        // The table holds lengths in world units, slots count in cells, hence the division.
        float along = RoomMgr.Instance.GetOffValueFromFlowerData(SlotOffset) / Cell, away = RoomMgr.Instance.GetOffValueFromFlowerData(SlotToEdge) / Cell;
        foreach (var slot in slots)
        {
            if (!isAsked(slot.PosIndex) || !showsAll && string.IsNullOrEmpty(slot.FlowerObjectId))
                continue;
            bool isFirstEdge = slot.PosIndex < OtherEdge;
            float slotX = slot.Position.x + (isFirstEdge ? away : along), slotZ = slot.Position.z + (isFirstEdge ? along : away);
            // With x = 10 the pier spans 10 to 18, so a slot starting anywhere from 6 to 18 meets
            // it on this axis. Both axes must meet.
            if (slotX <= x + PierWidth && slotX + SlotWidth >= x && slotZ <= z + PierWidth && slotZ + SlotWidth >= z)
                return slot.PosIndex;
        }
        return null;
    }
}
