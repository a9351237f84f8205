using KivoroFramework.RoomECS;

/// <summary>The top of a stand, which goes with the nearest floor. Without a state it is chosen anew.</summary>
public class CDisplayPlatformView(string uid) : RoomBaseComponent(uid)
{
    public AssetHandleWrapper AssetHandleWrapper;
    public string Path;

    public string FloorAssetId { get; set; }
    public SceneObject Go { get; set; }

    public override void InitParam() => CurComState = COMPONENTSTATE.None;

    public override bool IsRefresh() => CurComState == COMPONENTSTATE.None;

    public override void Destroy()
    {
        if (AssetHandleWrapper != null)
            ResourcesMgr.ReleaseAssetHandle(AssetHandleWrapper, "");
        AssetHandleWrapper = null;
    }
}
