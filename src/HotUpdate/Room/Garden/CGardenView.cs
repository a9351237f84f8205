/*
 * Remembers which flower records the garden showed last and tells when the room's records differ
 * from them. CheckFlowerDataChanged only compares, so it keeps answering true until
 * UpdateFlowerObjectIdsList has taken the records over. IsRefreshView is a separate flag, set from
 * outside.
 */
using System.Collections.Generic;
using static BaseRoomStateMachine;

/// <summary>A flower's record as it was last shown.</summary>
public readonly record struct FlowerData(string ObjectId, int PosIndex, int SpaceIndex);

/// <summary>On the room: which flowers its garden shows.</summary>
public class CGardenView(string uid) : RoomBaseComponent(uid)
{
    readonly List<FlowerData> _currentFlowerObjectIds = [];

    public bool IsRefreshView;

    static List<FlowersInfo> Records => DataManager.Instance.RoomDataModule.GetRoomInfo<RoomInfoNew>()?.Flowers;

    public override void InitParam()
    {
        IsRefreshView = false;
        _currentFlowerObjectIds.Clear();
    }

    public override bool IsRefresh() => IsRefreshView;
    public override void Destroy() => _currentFlowerObjectIds.Clear();

    static FlowerData Of(FlowersInfo flower) => new(flower.object_id, flower.posIndex, flower.spaceIndex);

    /// <summary>Asked each frame: allocates nothing. Never while a cube is dragged.</summary>
    public bool CheckFlowerDataChanged()
    {
        // Without a state machine for the room the answer is no change as well.
        if (World?.GetCRoomStateMachine(SpaceId) is not { } machine || machine.CurState == StateType.SpaceDragState)
            return false;
        var records = Records;
        // Missing records count as none, so a garden that still shows flowers then differs.
        if ((records?.Count ?? 0) != _currentFlowerObjectIds.Count)
            return true;
        if (records != null)
            foreach (var flower in records)
                if (!_currentFlowerObjectIds.Contains(Of(flower)))
                    return true;
        return false;
    }

    public void UpdateFlowerObjectIdsList()
    {
        _currentFlowerObjectIds.Clear();
        foreach (var flower in Records ?? [])
            _currentFlowerObjectIds.Add(Of(flower));
    }

    /// <summary>
    /// A copy, which the caller may keep or change while the list here is refilled.
    /// </summary>
    public List<FlowerData> GetCurrentFlowerObjectIds() => [.. _currentFlowerObjectIds];
}
