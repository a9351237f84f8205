/*
 * Keeps a room's places for flowers and finds them by cube and place, by flower, by number or by
 * their order along the garden. IsRefresh compares the room's cubes with the positions noted last
 * time, and new places are then handed in through UpdateGardenSlots. Slots are values, so a lookup
 * gives a copy, and a change to it lasts only once a SetSlotData method has written it back. The
 * garden's two ends are remembered for each list and looked for again when another list takes its
 * place.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>A place for a flower along the room's open edges. A value: change a copy and write it back.</summary>
public record struct GardenSlotData
{
    public const int OtherEdge = 4, PerCube = 8;

    public int SpaceIndex;

    /// <summary>0 to 3 on the cube's x edge, from 4 on the z edge.</summary>
    public int PosIndex;

    /// <summary>Its place in the room's list of them.</summary>
    public int RoomPosIndex;

    /// <summary>The cell of its lowest corner.</summary>
    public Cells Position;

    /// <summary>Empty for a free one.</summary>
    public string FlowerObjectId;

    public GardenSlotData(int spaceIndex, int posIndex, Cells position, int roomPosIndex) =>
        (SpaceIndex, PosIndex, Position, RoomPosIndex, FlowerObjectId) = (spaceIndex, posIndex, position, roomPosIndex, "");

    /// <summary>
    /// A null id counts as free too, as in a default slot that never went through the constructor.
    /// </summary>
    public readonly bool IsFree => string.IsNullOrEmpty(FlowerObjectId);
    public readonly bool IsOnFirstEdge => PosIndex < OtherEdge;

    /// <summary>The middle of its ground, where fingers reach for it.</summary>
    public readonly Vector3 Middle => new Vector3(Position.x + 2, Position.y - 1.5f, Position.z + 2) * .25f;

    /// <summary>Where what grows there stands.</summary>
    public readonly Vector3 Ground
    {
        get
        {
            // Offset 0 runs along the edge and offset 1 away from it. The edges lie at right
            // angles, so the two swap between x and z.
            var (along, away) = (RoomMgr.Instance.GetOffValueFromFlowerData(0), RoomMgr.Instance.GetOffValueFromFlowerData(1));
            return Middle + (IsOnFirstEdge ? new Vector3(away, 0, along) : new Vector3(along, 0, away));
        }
    }
}

/// <summary>All places for flowers that a room has. They are made anew when its cubes change.</summary>
public class CGardenSlot(string uid) : RoomBaseComponent(uid)
{
    CRoomSpace _cRoomSpace;
    /// <summary>
    /// One entry for each cube at the last look, in the cubes' order.
    /// </summary>
    readonly List<Cells> _cachedRoomSpacePositions = [];
    /// <summary>
    /// The list and the count for which the two indices below were found.
    /// </summary>
    List<GardenSlotData> _endsOf;
    int _endsCount, _leftmost, _rightmost;

    public List<GardenSlotData> GardenSlots = [];

    /// <summary>
    /// Looks the room's cubes up again as long as they haven't been found; null until then.
    /// </summary>
    List<RoomSpaceItem> Cubes => (_cRoomSpace ??= World?.GetCRoomSpace(SpaceId))?.RoomSpaces;

    public override void InitParam()
    {
        _cRoomSpace = World?.GetCRoomSpace(SpaceId);
        UpdateCachedRoomSpacePositions();
    }

    /// <summary>Whether cubes have come, gone or moved since it was last asked.</summary>
    public override bool IsRefresh()
    {
        // Without cubes to compare, nothing counts as changed and the noted positions stay.
        if (Cubes is not { } cubes || !HasChanged(cubes))
            return false;
        // Noting the new positions at once makes each change be reported a single time, so the
        // caller must act on that answer.
        UpdateCachedRoomSpacePositions();
        return true;
    }

    /// <summary>
    /// Compares positions without regard to order: two cubes that trade places are no change, while
    /// one that moves to a cell not noted before is.
    /// </summary>
    bool HasChanged(List<RoomSpaceItem> cubes)
    {
        if (cubes.Count != _cachedRoomSpacePositions.Count)
            return true;
        foreach (var cube in cubes)
            if (cube.SpaceInfo is { } info && !_cachedRoomSpacePositions.Contains(info.Position))
                return true;
        return false;
    }

    void UpdateCachedRoomSpacePositions()
    {
        _cachedRoomSpacePositions.Clear();
        // A cube without SpaceInfo is noted at the default cell, so that the counts still match;
        // if it were left out, HasChanged would see a difference at every call.
        foreach (var cube in Cubes ?? [])
            _cachedRoomSpacePositions.Add(cube.SpaceInfo?.Position ?? default);
    }

    public override bool IsComplete() => GardenSlots is { Count: > 0 };

    public override void Destroy()
    {
        _cachedRoomSpacePositions.Clear();
        GardenSlots.Clear();
        _cRoomSpace = null;
    }

    /// <summary>
    /// Copies the list, so later changes to the caller's own don't reach this one. The new list
    /// also makes the ends be looked for again. Null empties the garden.
    /// </summary>
    public void UpdateGardenSlots(List<GardenSlotData> slots) => GardenSlots = [.. slots ?? []];

    public int GetSlotsCount() => GardenSlots?.Count ?? 0;

    /// <summary>
    /// Goes by index so that a miss gives null. FirstOrDefault would give a default slot, which
    /// looks like place 0 of cube 0.
    /// </summary>
    GardenSlotData? First(Predicate<GardenSlotData> isIt) => GardenSlots.FindIndex(isIt) is >= 0 and var at ? GardenSlots[at] : null;

    public GardenSlotData? GetSlotDataByIndex(int spaceIndex, int posIndex) =>
        First(s => s.SpaceIndex == spaceIndex && s.PosIndex == posIndex);

    /// <summary>
    /// Gives the slot's lowest cell as a vector, neither Middle nor Ground; default along with
    /// false when there is no such place.
    /// </summary>
    public bool GetSlotPosition(int spaceIndex, int posIndex, out Vector3 position)
    {
        var slot = GetSlotDataByIndex(spaceIndex, posIndex);
        position = slot?.Position.ToVector() ?? default;
        return slot != null;
    }

    /// <summary>Asked each frame for each flower: allocates nothing.</summary>
    public GardenSlotData? GetSlotDataByFlowerObjectId(string flowerObjectId)
    {
        // Free places carry an empty id, so an empty search would otherwise hit the first free
        // one.
        if (!string.IsNullOrEmpty(flowerObjectId))
            foreach (var slot in GardenSlots)
                if (slot.FlowerObjectId == flowerObjectId)
                    return slot;
        return null;
    }

    public GardenSlotData? GetSlotByFlowerObjectId(string flowerObjectId) => GetSlotDataByFlowerObjectId(flowerObjectId);
    public GardenSlotData? GetSlotDataByRoomPosIndex(int roomPosIndex) => First(s => s.RoomPosIndex == roomPosIndex);
    public GardenSlotData? GetEmptySlotData() => First(s => s.IsFree);

    /// <summary>
    /// Overwrites the whole entry, its number included: a slot that carries another RoomPosIndex is
    /// found under that one from then on.
    /// </summary>
    public bool SetSlotDataByRoomPosIndex(int roomPosIndex, GardenSlotData slot) =>
        Replace(GardenSlots.FindIndex(s => s.RoomPosIndex == roomPosIndex), slot);

    /// <summary>
    /// The id is the one that the list holds now. The slot written there may carry another, or an
    /// empty one to free the place.
    /// </summary>
    public bool SetSlotDataFlowerObjectId(string flowerObjectId, GardenSlotData slot) =>
        !string.IsNullOrEmpty(flowerObjectId) && Replace(GardenSlots.FindIndex(s => s.FlowerObjectId == flowerObjectId), slot);

    /// <summary>
    /// Writes into the same list, so the remembered ends stay. They hang on Position alone, which a
    /// slot must therefore keep when it is written back.
    /// </summary>
    bool Replace(int at, GardenSlotData slot)
    {
        if (at < 0)
            return false;
        GardenSlots[at] = slot;
        return true;
    }

    /// <summary>The garden's two ends. Asked each frame: they are looked for once in each list.</summary>
    public bool GetLeftmostAndRightmostSlots(out GardenSlotData? leftmost, out GardenSlotData? rightmost)
    {
        (leftmost, rightmost) = (null, null);
        if (GardenSlots.Count == 0)
            return false;
        // A new list is told by its reference, and one that grew or shrank in place by its count.
        if (_endsOf != GardenSlots || _endsCount != GardenSlots.Count)
            FindEnds();
        (leftmost, rightmost) = (GardenSlots[_leftmost], GardenSlots[_rightmost]);
        return true;
    }

    /// <summary>
    /// Leftmost is the largest x and, among equals, the smallest z; rightmost is the reverse. Of
    /// the cells (x 8, z 0), (x 8, z 4) and (x 0, z 8), the first is leftmost and the last
    /// rightmost.
    /// </summary>
    void FindEnds()
    {
        (_endsOf, _endsCount, _leftmost, _rightmost) = (GardenSlots, GardenSlots.Count, 0, 0);
        for (int i = 1; i < GardenSlots.Count; i++)
        {
            Cells at = GardenSlots[i].Position, left = GardenSlots[_leftmost].Position, right = GardenSlots[_rightmost].Position;
            if (at.x > left.x || at.x == left.x && at.z < left.z)
                _leftmost = i;
            if (at.x < right.x || at.x == right.x && at.z > right.z)
                _rightmost = i;
        }
    }

    public bool GetMiddleSlotByRoomPosIndex(out GardenSlotData? middle)
    {
        // Counts planted places only. With an even number the later of the two middle ones is
        // taken: of four, the third.
        var planted = GardenSlots.Where(s => !s.IsFree).OrderBy(s => s.RoomPosIndex).ToList();
        middle = planted.Count > 0 ? planted[planted.Count / 2] : null;
        return middle != null;
    }

    /// <summary>
    /// The cast to a nullable makes an empty garden give null instead of a default slot. Free
    /// places are left out, unlike in the search for the ends.
    /// </summary>
    public GardenSlotData? GetSlotWithMinXMaxZ() => GardenSlots.Where(s => !s.IsFree).OrderBy(s => s.Position.x)
        .ThenByDescending(s => s.Position.z)
        .Select(s => (GardenSlotData?)s).FirstOrDefault();

    public List<GardenSlotData> GetSlotsBySpaceIndex(int spaceIndex) => GardenSlots.FindAll(s => s.SpaceIndex == spaceIndex);

    /// <summary>As one walks along the garden.</summary>
    public List<GardenSlotData> GetSortedGardenSlots()
    {
        // The first edge is walked by rising z. The places of the other edge are then woven in by
        // falling x, each before the first one whose z is not smaller.
        var sorted = GardenSlots.Where(s => s.IsOnFirstEdge).OrderBy(s => s.Position.z).ToList();
        int next = 0;
        foreach (var slot in GardenSlots.Where(s => !s.IsOnFirstEdge).OrderByDescending(s => s.Position.x))
        {
            int at = sorted.FindIndex(next, s => s.Position.z >= slot.Position.z);
            if (at < 0)
                at = sorted.Count;
            sorted.Insert(at, slot);
            // Searching on from behind the last insertion keeps the other edge in its own order.
            // With z 0, 4, 8 on the first edge and two places at z 4 on the other, A and then B,
            // the result is 0, A, B, 4, 8.
            next = at + 1;
        }
        return sorted;
    }

    /// <summary>The flowers along the garden, for panels that lead from one to the next.</summary>
    public List<string> GetSortedFlowers() => [.. GetSortedGardenSlots().Where(s => !s.IsFree).Select(s => s.FlowerObjectId)];
}
