/*
 * Moves a flower that is being dragged between the garden's slots. Each frame Update looks at the
 * pointer and the brush and picks one of three steps: StartBrushFlower lifts the flower and frees
 * its slot, UpdateBrushFlower carries it to the nearest slot, and EndBrushFlower writes the result
 * and removes the brush. The slot it came from and the slot last reached are kept in fields
 * between frames, so the system follows one drag at a time. Slot data are changed at the start and
 * at the end, not while the flower moves.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>A flower follows the finger from place to place. Let go over another one, the two swap.</summary>
public class SBrushFlower : RoomSystemBase
{
    const float _offY = 1;

    /// <summary>
    /// Made once in the constructor, so OnUpdate needn't create a new delegate every frame.
    /// </summary>
    readonly Action<string, CBrushFlower, CGardenSlot, CRoomSlotView> update;
    float _movePlaneY;
    /// <summary>
    /// Distance from flower to finger, measured on the first frame of movement; null means not
    /// measured yet.
    /// </summary>
    Vector3? _mouseOffMove;
    GardenSlotData? _gardenSlotData, _startGardenSlotData;

    public SBrushFlower(WorldBase world) : base(world) => update = Update;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CBrushFlower), nameof(CGardenSlot), nameof(CRoomSlotView)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);

    void Update(string uid, CBrushFlower brush, CGardenSlot garden, CRoomSlotView slots)
    {
        // A page that was paused in between has missed the moment of letting go.
        if (!Input.IsPointerHeld)
        {
            EndBrushFlower(brush, garden, slots);
            Store.PersonalRoomData?.CheckRoomSlotViewActive(brush.SpaceId);
        }
        else if (brush.IsRefresh())
        {
            // Forgets the distance of the last drag, or the new flower would jump by it.
            _mouseOffMove = null;
            StartBrushFlower(brush, garden, slots);
            World.GetCRoom(brush.SpaceId)?.RoomSlotRoot.Alive()?.SetActive(true);
        }
        else
            UpdateBrushFlower(brush, garden, slots);
    }

    /// <summary>
    /// The slots are cleared before the checks, as EndBrushFlower can return without clearing them.
    /// If a check fails, nothing is lifted and SelectFlowerView isn't set here, which the other two
    /// steps test.
    /// </summary>
    public void StartBrushFlower(CBrushFlower cBrushFlower, CGardenSlot cGardenSlot, CRoomSlotView cRoomSlotView)
    {
        (_gardenSlotData, _startGardenSlotData) = (null, null);
        string id = RoomEditFlowerState.CurSelectFlowerObjectId, spaceId = cBrushFlower.SpaceId;
        if (World.GetCRoomStateMachine(spaceId)?.GetCurState() is not RoomDragEditState || string.IsNullOrEmpty(id)
            || World.GetCFlowerTransform(id, spaceId) is not { } place || World.GetCFlowerView(id, spaceId) is not { Go: { } shown })
            return;
        if (cGardenSlot.GetSlotDataByFlowerObjectId(id) is { } slot)
        {
            // The slot is remembered as empty and written back empty. Let go over its own slot,
            // the flower then finds no other one there to swap with.
            _startGardenSlotData = slot with { FlowerObjectId = "" };
            cGardenSlot.SetSlotDataFlowerObjectId(id, _startGardenSlotData.Value);
        }
        cBrushFlower.SelectFlowerView = place;
        shown.Transform.Position = place.Position + new Vector3(0, _offY, 0);
        // The raised height becomes the plane on which the finger is followed, so the flower keeps
        // level during the drag.
        _movePlaneY = shown.Transform.Position.Y;
        cBrushFlower.IsInit = true;
        cRoomSlotView.IsRefreshFlg = true;
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
    }

    public void UpdateBrushFlower(CBrushFlower cBrushFlower, CGardenSlot cGardenSlot, CRoomSlotView cRoomSlotView)
    {
        if (cBrushFlower.SelectFlowerView is not { } place || Camera.Main is not { } camera || camera == null
            || World.GetCFlowerView(place.BussinessId, place.SpaceId)?.Go is not { } shown)
            return;
        var finger = ScreenToWorldOnPlaneY(camera, Input.PointerPosition, _movePlaneY);
        // Keeps the grip where the finger took hold. With the flower at X 3 and the finger at X 5
        // the distance is 2, so a finger at X 9 means X 7.
        var at = finger - (_mouseOffMove ??= finger - place.Position);
        // There is no limit on distance: as long as the garden has slots, the flower sits on one
        // of them instead of floating between.
        if (Nearest(cGardenSlot, at) is { } slot)
        {
            _gardenSlotData = slot;
            cRoomSlotView.SelectRoomPosIndex = slot.RoomPosIndex;
            at = slot.Middle;
        }
        shown.Transform.Position = at with { Y = _movePlaneY };
        cBrushFlower.dragSession?.TryGetRay(out _, true);
    }

    /// <summary>
    /// Compares squared distances on the ground and leaves height out, since the flower is raised.
    /// From (1, 1), a middle at (0, 0) gives 2 and one at (3, 0) gives 5, so the first wins. On a
    /// tie the earlier slot stays; without slots the result is null.
    /// </summary>
    static GardenSlotData? Nearest(CGardenSlot garden, Vector3 at)
    {
        GardenSlotData? nearest = null;
        float least = float.MaxValue;
        foreach (var slot in garden.GardenSlots)
        {
            var middle = slot.Middle;
            float far = (middle.X - at.X) * (middle.X - at.X) + (middle.Z - at.Z) * (middle.Z - at.Z);
            if (far < least)
                (nearest, least) = (slot, far);
        }
        return nearest;
    }

    public void EndBrushFlower(CBrushFlower cBrushFlower, CGardenSlot cGardenSlot, CRoomSlotView cRoomSlotView)
    {
        string spaceId = cBrushFlower.SpaceId;
        // The brush is taken off before the checks below, so a drag that never lifted a flower
        // ends as well. The object in hand is still read afterwards.
        World.RemoveRoomComponent(spaceId, nameof(CBrushFlower));
        cBrushFlower.dragSession?.Dispose();
        if (World.GetCRoomStateMachine(spaceId) is { } machine)
            machine.CurState = cBrushFlower.NextState;
        if (cBrushFlower.SelectFlowerView is not { } place || World.GetCFlowerView(place.BussinessId,
            spaceId) is not { FlowerInfo: { } info })
            return;
        // Let go before it moved, it goes back.
        if ((_gardenSlotData ?? _startGardenSlotData) is { } target
            && cGardenSlot.GetSlotDataByRoomPosIndex(target.RoomPosIndex) is { } slot)
        {
            // Read before Put overwrites the slot. If flower A leaves slot 1 for slot 2 where B
            // stands, slot 2 gets A, and B gets slot 1, which was emptied at the start.
            string other = slot.FlowerObjectId;
            Put(cGardenSlot, slot, place, info);
            if (!string.IsNullOrEmpty(other) && other != place.BussinessId && _startGardenSlotData is { } start
                && World.GetCFlowerTransform(other, spaceId) is { } otherPlace
                    && World.GetCFlowerView(other, spaceId)?.FlowerInfo is { } otherInfo)
                Put(cGardenSlot, start, otherPlace, otherInfo);
            (cRoomSlotView.IsRefreshFlg, cRoomSlotView.SelectRoomPosIndex) = (true, slot.RoomPosIndex);
        }
        Messenger.Broadcast(MsgType.FlowerPositionChanged);
        (_gardenSlotData, _startGardenSlotData) = (null, null);
    }

    /// <summary>
    /// Slot, flower info and transform have to agree, so all three are updated here; the flag asks
    /// for the flower to be placed anew.
    /// </summary>
    static void Put(CGardenSlot garden, GardenSlotData slot, CFlowerTransform place, FlowersInfo info)
    {
        garden.SetSlotDataByRoomPosIndex(slot.RoomPosIndex, slot with { FlowerObjectId = place.BussinessId });
        (info.posIndex, info.spaceIndex) = (slot.PosIndex, slot.SpaceIndex);
        place.IsRefreshPos = true;
    }

    /// <summary>Where the camera's ray meets that height; zero when it never does.</summary>
    public static Vector3 ScreenToWorldOnPlaneY(Camera cam, Vector2 screenPos, float planeY)
    {
        var ray = cam.ScreenRay(screenPos);
        // The factor is the height still to go divided by the height gained per unit of direction:
        // from Y 10 with direction Y -.5 to a plane at Y 1 it is -9 / -.5 = 18. A nearly level ray
        // is sorted out first, as it would divide by almost zero.
        return MathF.Abs(ray.Direction.Y) < 1e-6f ? default : ray.Origin + ray.Direction * ((planeY - ray.Origin.Y) / ray.Direction.Y);
    }
}
