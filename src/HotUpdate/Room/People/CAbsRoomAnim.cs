using System.Collections.Generic;

public abstract class CAbsRoomAnim(string uid) : RoomBaseComponent(uid)
{
    /// <summary>What others began, with its asset: its sound is heard for one round.</summary>
    protected readonly Dictionary<string, string> _syncAssetList = [];

    /// <summary>What is used or played now.</summary>
    protected string _curUid = "";

    public void HearOnce(string id, string assetId)
    {
        if (id != _curUid)
            _syncAssetList.TryAdd(id, assetId);
    }
}
