/*
 * Keeps the markers that stand on a garden's free places and works out which are missing or left
 * over. IsSlotDataChanged is the cheap test, and CheckAndRefreshSlots then gives the keys to show,
 * add and remove. Whoever makes the markers puts them into both the list and the dictionary:
 * showing, hiding and Destroy go by the list, comparisons by the dictionary. IsSlotsInitialized is
 * set from outside, and until then the places count as changed.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>On the room while flowers are planted: marks the free places.</summary>
public class CRoomSlotView(string uid) : RoomBaseComponent(uid)
{
    /// <summary>
    /// Keys stay distinct as long as a cube's place numbers are below PerCube: place 5 of cube 2
    /// has the key 20005.
    /// </summary>
    const int PerCube = 10000, Never = -9999999;

    /// <summary>The place marked as chosen; -1 for none.</summary>
    public int SelectRoomPosIndex = -1;

    /// <summary>The one that was shown last.</summary>
    public int preRoomPosIndex = Never;

    public bool IsRefreshFlg, IsSlotsInitialized;
    public readonly List<SceneObject> SlotViewObjects = [];

    /// <summary>By <see cref="KeyOf"/>.</summary>
    public readonly Dictionary<int, SceneObject> SlotViewDictionary = [];

    public override void InitParam() => IsRefreshFlg = true;
    public override bool IsRefresh() => IsRefreshFlg;
    public override bool IsComplete() => false;

    public override void Destroy()
    {
        // Told first, while the markers still exist and can be looked up.
        Messenger.Broadcast(MsgType.RemoveCRoomSlotViews);
        foreach (var marker in SlotViewObjects)
            Free(marker);
        SlotViewObjects.Clear();
        SlotViewDictionary.Clear();
        IsSlotsInitialized = IsRefreshFlg = false;
    }

    static void Free(SceneObject marker)
    {
        if (marker == null)
            return;
        // The material is destroyed together with its marker, so it must not be shared with
        // anything that lives on.
        if (marker.Get<MeshRenderer>() is { } drawn && drawn != null)
            EngineObject.Destroy(drawn.Material);
        SceneObject.Destroy(marker);
    }

    public void ShowAllSlots() => SetAll(true);
    public void HideAllSlots() => SetAll(false);

    void SetAll(bool isShown)
    {
        foreach (var marker in SlotViewObjects)
            if (marker != null)
                marker.SetActive(isShown);
    }

    /// <summary>
    /// Takes an index in the list of markers, not a key; null when it is out of range.
    /// </summary>
    public SceneObject GetSlotViewObject(int index) => index >= 0 && index < SlotViewObjects.Count ? SlotViewObjects[index] : null;
    public int GetSlotCount() => SlotViewObjects.Count;

    /// <summary>A marker's key: it stays when the list of places is made anew, unlike the number in that list.</summary>
    public static int CalculateRoomPosIndex(int spaceIndex, int posIndex) => posIndex + spaceIndex * PerCube;

    public static int KeyOf(GardenSlotData slot) => CalculateRoomPosIndex(slot.SpaceIndex, slot.PosIndex);

    public void CheckAndRefreshSlots(List<GardenSlotData> currentGardenSlots, out List<int> needToShowSlots,
        out List<int> needToAddSlots, out List<int> needToRemoveSlots)
    {
        // Holds the keys of all free places, also of those without a marker yet. With free keys 1
        // and 10002 and markers at 1 and 3, 10002 is to be added and 3 to be removed.
        needToShowSlots = [.. (currentGardenSlots ?? []).Where(s => s.IsFree).Select(KeyOf)];
        var free = needToShowSlots.ToHashSet();
        needToAddSlots = [.. free.Where(key => !SlotViewDictionary.ContainsKey(key))];
        needToRemoveSlots = [.. SlotViewDictionary.Keys.Where(key => !free.Contains(key))];
    }

    /// <summary>Asked each frame: allocates nothing.</summary>
    public bool IsSlotDataChanged(List<GardenSlotData> currentGardenSlots)
    {
        if (!IsSlotsInitialized)
            return true;
        int free = 0;
        foreach (var slot in currentGardenSlots ?? [])
        {
            if (!slot.IsFree)
                continue;
            free++;
            if (!SlotViewDictionary.ContainsKey(KeyOf(slot)))
                return true;
        }
        // Each free place has a marker by now, so a different count means that a marker is left on
        // a place that is no longer free.
        return free != SlotViewDictionary.Count;
    }

    /// <summary>
    /// The number is a key from KeyOf, not a slot's RoomPosIndex; under any other number the
    /// comparisons would miss the marker. Only the dictionary is filled here, so the caller adds
    /// the marker to SlotViewObjects.
    /// </summary>
    public void AddSlotToCache(int roomPosIndex, SceneObject slotObject)
    {
        if (slotObject == null)
        {
            YLog.Warning($"[CRoomSlotView] 尝试添加空的槽位对象到缓存，RoomPosIndex: {roomPosIndex}");
            return;
        }
        if (SlotViewDictionary.TryGetValue(roomPosIndex, out var old))
        {
            YLog.Warning($"[CRoomSlotView] RoomPosIndex {roomPosIndex} 已存在于缓存中，将覆盖旧对象");
            // Adding the same marker again must not destroy it.
            if (old != null && old != slotObject)
                SceneObject.Destroy(old);
        }
        SlotViewDictionary[roomPosIndex] = slotObject;
    }

    public void RemoveSlotFromCache(int roomPosIndex)
    {
        if (!SlotViewDictionary.Remove(roomPosIndex, out var marker))
        {
            YLog.Warning($"[CRoomSlotView] 尝试移除不存在的槽位，RoomPosIndex: {roomPosIndex}");
            return;
        }
        // Taken out of the list too, so that SetAll and Destroy don't meet a marker that is gone.
        SlotViewObjects.Remove(marker);
        Free(marker);
    }

    public SceneObject GetSlotByRoomPosIndex(int roomPosIndex) => SlotViewDictionary.GetValueOrDefault(roomPosIndex);
}
