using System.Collections.Generic;
using System.Linq;

/// <summary>What is still loading. Whoever adds an item ends it, also when the model can't be had.</summary>
public class CRoomLoadingData(string uid) : RoomBaseComponent(uid)
{
    readonly Dictionary<string, bool> RoomLoadItemInfos = [];

    /// <summary>What was on its way when a new count began. It still arrives.</summary>
    readonly HashSet<string> earlier = [];

    bool _isStart;

    public bool IsStart
    {
        get => _isStart;
        set
        {
            _isStart = value;
            SendProgress();
        }
    }

    public override void InitParam()
    {
        IsStart = false;
        RoomLoadItemInfos.Clear();
    }

    public void AddItem(string uid)
    {
        if (!RoomLoadItemInfos.TryAdd(uid, false))
            YLog.Error("CRoomLoadingData AddItem is Repeated!  uid = " + uid);
    }

    public void RemoveItem(string uid)
    {
        if (!RoomLoadItemInfos.Remove(uid) && !earlier.Remove(uid))
            YLog.Error("CRoomLoadingData RemoveItem is Not Exist!  uid = " + uid);
    }

    /// <summary>What showed it is gone; it may come anew.</summary>
    public void Forget(string uid)
    {
        if (RoomLoadItemInfos.Remove(uid))
            SendProgress();
    }

    /// <summary>Nobody may wait for it any longer: the room was built anew meanwhile.</summary>
    public void Done(string uid)
    {
        if (RoomLoadItemInfos.ContainsKey(uid))
            UpdateItem(uid, true);
    }

    public void UpdateItem(string uid, bool isComplete)
    {
        if (RoomLoadItemInfos.ContainsKey(uid))
            RoomLoadItemInfos[uid] = isComplete;
        else if (!earlier.Remove(uid))
            YLog.Error("CRoomLoadingData UpdateItem is Not Exist!  uid = " + uid);
        SendProgress();
    }

    public void Clear()
    {
        IsStart = false;
        earlier.UnionWith(RoomLoadItemInfos.Where(item => !item.Value).Select(item => item.Key));
        RoomLoadItemInfos.Clear();
    }

    public bool IsLoadDone() => IsStart && RoomLoadItemInfos.Values.All(isComplete => isComplete);

    /// <summary>Nothing between half and done.</summary>
    void SendProgress()
    {
        if (IsStart)
            Messenger.Broadcast(MsgType.RoomLoadingProgressChanged, IsLoadDone() ? 1 + RoomConst.RoomLoadDataProgressValue : RoomConst.RoomLoadDataProgressValue);
    }
}
