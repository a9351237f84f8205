using KivoroFramework.RoomECS;

/// <summary>A creature that has a place on a piece of furniture.</summary>
public class CPlimmoInteractFurniture(string uid) : RoomBaseComponent(uid)
{
    string _furnitureUid = "";
    int _setIndex;
    bool _needStop;

    public override void InitParam() => (CurComState, _furnitureUid) = (COMPONENTSTATE.None, "");
    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None && _furnitureUid != "";
    public override bool IsComplete() => CurComState == COMPONENTSTATE.Done;
    public override void Destroy() => _needStop = true;

    /// <summary>The object's id, in spite of the name.</summary>
    public string GetFurnitureUid() => _furnitureUid;
    public void SetFurnitureUid(string furniture) => _furnitureUid = furniture ?? "";

    /// <summary>Which of its places.</summary>
    public int GetSetIndex() => _setIndex;
    public void SetSetIndex(int index) => _setIndex = index;
    public bool GetNeedStop() => _needStop;
    public void SetNeedStop(bool stop) => _needStop = stop;
}
