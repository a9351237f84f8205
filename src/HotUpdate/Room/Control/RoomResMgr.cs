using System.Collections.Generic;

/// <summary>What is placed without being owned yet, and the loading of chosen things.</summary>
public partial class RoomResMgr : Singleton<RoomResMgr>
{
    // Written where decorating is.
    partial void MatchCache(HashSet<string> usedIds);
    partial void MakeObjectId(bool isSku, int wallIndex, bool isFloor, ref string id);

    public void CheckTheCacheInfo(HashSet<string> usedIds) => MatchCache(usedIds);

    /// <summary>Until it is bought.</summary>
    public string GetNewObjectId(bool isUnbought, bool isSku, int wallIndex, bool isFloor)
    {
        string id = null;
        MakeObjectId(isSku, wallIndex, isFloor, ref id);
        return id;
    }
}
