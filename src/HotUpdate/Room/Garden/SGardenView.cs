/*
 * Binds the flowers of the room's record to garden slots and makes or destroys their entities to
 * match. Messages and changed flower data only raise a flag; Update does the work once the cubes
 * are complete. It first removes flowers whose record has gone, then Bind shares out the slots and
 * writes the result into both slots and records. Bind reads the place that SFlowerView cached, so
 * that a flower can follow an edge that has moved.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.RoomECS;
using static BaseRoomStateMachine;

/// <summary>Finds each flower a place in the garden, and keeps an entity for each that has one.</summary>
public class SGardenView : RoomSystemBase
{
    /// <summary>So many cubes further along its line a flower still follows an edge.</summary>
    const int Farthest = 10, Cube = 16;

    readonly Action<string, CGardenView, CGardenSlot, CRoomSpace> update;
    readonly List<(string Uid, CFlower Flower)> all = [];
    readonly GardenClock clock = new();

    public SGardenView(WorldBase world) : base(world) => update = Update;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CGardenView), nameof(CGardenSlot), nameof(CRoomSpace)];

    public override void RegisterEvent()
    {
        Life.Hear(MsgType.RefreshGardenFlowersShow, RefreshGardenFlowersShow);
        Life.Hear<string>(MsgType.DeleteCurSelectedFlower, DeleteFlower);
    }

    void RefreshGardenFlowersShow()
    {
        if (World?.GetCGardenView(Store.SpaceId) is { } garden)
            garden.IsRefreshView = true;
    }

    public override void OnUpdate(ComponentGroup group)
    {
        clock.Update(Store);
        ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);
    }

    void Update(string uid, CGardenView view, CGardenSlot slots, CRoomSpace cubes)
    {
        // The flag stays up on this way out, so the refresh is put off and not lost.
        if (!cubes.IsComplete())
            return;
        if (view.CheckFlowerDataChanged())
            view.IsRefreshView = true;
        if (!view.IsRefresh())
            return;
        // Cleared before the work starts, so that a request that comes in during it is kept for
        // the next update.
        view.IsRefreshView = false;
        CheckAndDestroyInvalidFlowers(view.SpaceId);
        CreateFlowerEntities(view, slots);
        view.UpdateFlowerObjectIdsList();
        Messenger.Broadcast(MsgType.FlowerPositionChanged);
    }

    void CheckAndDestroyInvalidFlowers(string spaceId)
    {
        var room = Store.GetRoomInfo<RoomInfoNew>();
        all.Clear();
        ECSUtil.All(_worldBase, all, nameof(CFlower));
        // The list was filled beforehand, so destroying entities doesn't disturb the loop. Without
        // room info, no flower has a record and each one goes.
        foreach (var (uid, flower) in all)
        {
            if (room?.GetFlowersInfo(flower.BussinessId) != null)
                continue;
            DeleteFlower(flower.BussinessId);
            _worldBase.DestroyEntity(uid);
        }
    }

    /// <summary>Frees its place. Its entity goes when its record has gone.</summary>
    public void DeleteFlower(string flowerObjectId)
    {
        if (World?.GetCGardenSlot(Store.SpaceId) is { } garden && garden.GetSlotDataByFlowerObjectId(flowerObjectId) is { } slot)
            garden.SetSlotDataFlowerObjectId(flowerObjectId, slot with { FlowerObjectId = "" });
        Store.PersonalRoomData?.CheckRoomSlotViewActive(Store.SpaceId);
    }

    void CreateFlowerEntities(CGardenView view, CGardenSlot garden)
    {
        if (Store.GetRoomInfo<RoomInfoNew>() is not { } room)
            return;
        var flowers = room.Flowers ??= [];
        if (flowers.Count > 0 && garden.IsComplete())
        {
            // Only in the hard decoration state do flowers without a cube look for a place again;
            // in others they stay out.
            Bind(flowers, garden, view.SpaceId, World.GetCRoomStateMachine(garden.SpaceId)?.CurState == StateType.HardDecorationState);
            foreach (var flower in flowers)
                if (flower.spaceIndex >= 0)
                    RoomEntityFactory.CreateRoomFlowerEntity(flower.object_id, view.SpaceId, flower.asset_id, true);
                else
                    _worldBase.DestroyEntity(RoomEntityFactory.GetEntityUid(view.SpaceId, flower.object_id));
        }
        Store.PersonalRoomData?.CheckRoomSlotViewActive(view.SpaceId);
    }

    /// <summary>
    /// Each flower stays where it is, or goes to the new edge before it, to another place of its cube, to any other; what finds none
    /// has no cube from then on, until there is room again.
    /// </summary>
    void Bind(List<FlowersInfo> flowers, CGardenSlot garden, string spaceId, bool findsAgain)
    {
        var slots = garden.GardenSlots;
        // All slots are emptied first, so that no flower stays bound to a place it no longer takes
        // below. Each changed copy has to be written back into the list.
        for (int i = 0; i < slots.Count; i++)
            slots[i] = slots[i] with { FlowerObjectId = "" };
        List<FlowersInfo> homeless = [];
        // Flowers whose place still exists take it before any homeless one looks round, so a moved
        // flower can't get there first.
        foreach (var flower in flowers.Where(f => f.spaceIndex >= 0 || findsAgain))
            if (!Take(flower, s => s.SpaceIndex == flower.spaceIndex && s.PosIndex == flower.posIndex))
                homeless.Add(flower);
        // The predicate does the work here: it takes a place and returns true, which drops the
        // flower from the list. The order of the three passes goes from the nearest fit to any
        // free slot.
        homeless.RemoveAll(ToNeighbour);
        homeless.RemoveAll(flower => Take(flower, s => s.IsFree && s.SpaceIndex == flower.spaceIndex));
        homeless.RemoveAll(flower => Take(flower, s => s.IsFree));
        foreach (var flower in homeless)
            flower.spaceIndex = -1;

        bool Take(FlowersInfo flower, Predicate<GardenSlotData> isIt)
        {
            // Takes the first match along the garden and writes both sides, so that slot and
            // record name each other.
            int at = slots.FindIndex(isIt);
            if (at < 0)
                return false;
            slots[at] = slots[at] with { FlowerObjectId = flower.object_id };
            (flower.spaceIndex, flower.posIndex) = (slots[at].SpaceIndex, slots[at].PosIndex);
            return true;
        }

        bool ToNeighbour(FlowersInfo flower)
        {
            // Without a view, or before SFlowerView has cached a place, there is nothing to
            // measure from, and the later passes decide.
            if (World.GetCFlowerView(flower.object_id, spaceId) is not { CachedSpaceIndex: >= 0 } view)
                return false;
            bool isFirstEdge = flower.posIndex < GardenSlotData.OtherEdge;
            // Tries the nearest cube first, and forwards before back: 16, -16, 32, -32 and so on
            // up to 160 cells. If a new cube covers the edge at x 16, a flower at (16, 0, 4) finds
            // its place again at (32, 0, 4).
            for (int i = 1; i <= Farthest; i++)
                foreach (int side in (ReadOnlySpan<int>)[1, -1])
                {
                    int far = Cube * i * side;
                    // The first edge moves along x and the other along z; the remaining coordinate
                    // has to stay the same.
                    var place = view.CachedSlotPosition + (isFirstEdge ? new Cells(far, 0, 0) : new Cells(0, 0, far));
                    if (Take(flower, s => s.IsFree && s.IsOnFirstEdge == isFirstEdge && s.Position == place))
                        return true;
                }
            return false;
        }
    }
}
