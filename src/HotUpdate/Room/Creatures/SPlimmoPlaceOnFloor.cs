/*
 * Puts standing creatures on their cells and keeps those cells free of conflicts. A refreshed
 * component is placed once its view and data are complete, but the cell is checked with each
 * update, against the room's grid and against the other creatures. Whoever fails either check is
 * noted in a list and sent elsewhere after the visit. The static methods need no component of this
 * system, and the seating code uses TurnBody as well.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Puts creatures on their cells of the floor, and finds them others when something else stands there.</summary>
public class SPlimmoPlaceOnFloor(WorldBase world) : RoomSystemBase(world)
{
    /// <summary>
    /// Both the yaw that shows a face to the open corner and the largest turn a seated creature
    /// makes.
    /// </summary>
    const float ToCorner = 45;

    /// <summary>
    /// Filled during the visit and emptied after it, so GoElsewhere never runs inside ForEach.
    /// </summary>
    readonly List<(PlimmoInfo Creature, string SpaceId)> driven = [];
    Action<string, CPlimmoPlaceOnFloor, CPlimmoView, CPlimmoData> visit;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoPlaceOnFloor), nameof(CPlimmoView), nameof(CPlimmoData)];

    public override void OnUpdate(ComponentGroup group)
    {
        ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, visit ??= Visit);
        foreach (var (creature, spaceId) in driven)
            RoomUtil.GoElsewhere(creature, spaceId);
        driven.Clear();
    }

    void Visit(string uid, CPlimmoPlaceOnFloor floor, CPlimmoView view, CPlimmoData data)
    {
        if (view.IsComplete() && floor.IsRefresh() && data.IsComplete())
        {
            floor.CurComState = COMPONENTSTATE.Done;
            SyncPos(view, data.GetFurniturePlacement(), data.GetSize());
        }
        // Reached also by creatures already placed: furniture may be put on their cell later.
        if (data.GetPlimmoInfo() is not { } record)
            return;
        // Without a complete room grid there is nothing to test against, and the cell counts as
        // free.
        bool hasRoom = World.GetCRoomGrid(data.SpaceId) is not { HasRoomGrid: true } grid
            || grid.CheckSpace(data.GetSize(), data.GetFurniturePlacement(), StackType.None);
        if (!hasRoom || !PlimmodPosCheck(record.Position, record.object_id, data.SpaceId))
            driven.Add((record, data.SpaceId));
    }

    public static void SyncPos(CPlimmoView view, FurniturePlacement placement, Cells size)
    {
        view.IsSetPositon = true;
        // The record holds a cell and a direction; the size decides where the centre of the
        // covered cells lies.
        var place = FurnitureHelper.GetCubeCenterPosition(placement.Position, placement.Direction, size, placement.Rotation);
        SetPosition(view, place.position);
        SetRotation(view, place.angle);
        if (view.Go is { } shown)
            TurnBody(shown, false);
    }

    /// <summary>One looks into a room from its open corner: a creature that doesn't walk shows its face there, on a seat as far as it can.</summary>
    public static void TurnBody(SceneObject shown, bool onSeat)
    {
        // On the floor the turn is 45. On a seat it is what is missing from the present yaw to 45:
        // -45 is still made, while 135 becomes 0 and the creature looks straight ahead. The extra
        // degree in the limit lets through a turn that rounding puts just above 45. Only the first
        // child turns, so the root keeps its placement.
        float turn = onSeat ? Angles.Delta(shown.Transform.Euler.Y, ToCorner) : ToCorner;
        if (shown.Transform.ChildCount > 0)
            shown.Transform.GetChild(0).LocalEuler = new(0, MathF.Abs(turn) > ToCorner + 1 ? 0 : turn, 0);
    }

    public static void SetPosition(CPlimmoView view, Vector3 position)
    {
        if (view.Go is not { } shown)
            return;
        if (!shown.ActiveSelf)
            shown.SetActive(true);
        // A tween still running would pull the model away from the new place again.
        shown.Transform.KillTweens();
        shown.Transform.LocalPosition = position;
    }

    public static void SetRotation(CPlimmoView view, Quaternion rotation)
    {
        if (view.Go is { } shown)
            shown.Transform.LocalRotation = rotation;
    }

    /// <summary>No other creature that is shown has the cell.</summary>
    public static bool PlimmodPosCheck(Cells cell, string creatureId, string spaceId)
    {
        // Records tell who has the cell, but a record whose creature has no CPlimmo entity doesn't
        // block it. Without a store the cell is free.
        var room = RoomMgr.Instance.ECSRoomWorld;
        if (room?.GetCRoomDataModuleData(spaceId)?.RoomDataModule.GetAllPlimmoInfos() is { } creatures)
            foreach (var other in creatures)
                if (other.Position == cell && other.object_id != creatureId)
                    return room.GetCPlimmo(other.object_id, spaceId) == null;
        return true;
    }
}
