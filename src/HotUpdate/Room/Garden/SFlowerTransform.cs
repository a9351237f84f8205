/*
 * Sets each created flower's scene object on the garden slot that its record names. OnUpdate
 * passes the matching entities to Update, which looks the slot up, gets angles and scale from Pose
 * and then records the indices it used. Later updates stop early while those indices still match,
 * until a refresh is asked for or SFlowerView.Rebuild sets them to -1.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Puts each flower into its place. Those of the other edge are turned and mirrored, so that they look the same from the front.</summary>
public class SFlowerTransform : RoomSystemBase
{
    readonly Action<string, CFlowerTransform, CFlowerView> update;

    public SFlowerTransform(WorldBase world) : base(world) => update = Update;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerTransform), nameof(CFlowerView)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);

    void Update(string uid, CFlowerTransform place, CFlowerView view)
    {
        if (view.FlowerEntity == null || !view.IsFlowerCreated || view.FlowerInfo is not { } info)
            return;
        if (place.IsInit && !place.IsRefreshPos && info.posIndex == place.PosIndex && info.spaceIndex == place.SpaceIndex)
            return;
        // Nothing is recorded on this way out, so the next update tries again once garden, slot
        // and object are there.
        if (World.GetCGardenSlot(view.SpaceId) is not { } garden || garden.GetSlotDataByIndex(info.spaceIndex,
            info.posIndex) is not { } slot || view.Go == null)
            return;
        place.Position = slot.Ground;
        var (angles, scale) = Pose(garden, slot);
        view.Go.Transform.Place(place.Position, Angles.ToRotation(angles.X, angles.Y, angles.Z));
        view.Go.Transform.LocalScale = scale;
        (place.IsInit, place.IsRefreshPos, place.PosIndex, place.SpaceIndex) = (true, false, info.posIndex, info.spaceIndex);
    }

    public static (Vector3 Angles, Vector3 Scale) Pose(CGardenSlot garden, GardenSlotData slot)
    {
        // The two end slots stay unturned whichever edge they are on; they are told by
        // RoomPosIndex, which is numbered across the whole garden.
        bool isEnd = garden.GetLeftmostAndRightmostSlots(out var left, out var right)
            && (slot.RoomPosIndex == left?.RoomPosIndex || slot.RoomPosIndex == right?.RoomPosIndex);
        return slot.IsOnFirstEdge || isEnd ? (default, Vector3.One) : (new(0, 90, 0), new(-1, 1, 1));
    }
}
