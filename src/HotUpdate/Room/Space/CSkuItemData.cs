using System.Collections.Generic;

/// <summary>What was put into things that aren't bought yet, by their ids.</summary>
public class CSkuItemData(string uid) : RoomBaseComponent(uid)
{
    readonly Dictionary<string, object> _CacheDict = [];

    public override void InitParam() => ClearSkuCache();
    public override void Destroy() => ClearSkuCache();

    public void PushSkuEditData(string objectId, object data) => _CacheDict[objectId] = data;

    /// <summary>Once; null without any.</summary>
    public object PopSkuEditData(string objectId) => _CacheDict.Remove(objectId, out object data) ? data : null;

    public void ModifySkuIdToObjectId(string skuId, string objectId)
    {
        if (_CacheDict.Remove(skuId, out object data))
            _CacheDict[objectId] = data;
    }

    public void ClearSkuCache() => _CacheDict.Clear();
}
