/// <summary>The room's light.</summary>
public class CLightView(string uid) : RoomBaseComponent(uid)
{
    public string AssetId;

    /// <summary>The light that the room has just now.</summary>
    public string ShownId = "";
    public bool IsLoading, IsLoadModelDone;
    public AssetHandleWrapper AssetHandleWrapper;

    /// <summary>
    /// ShownId keeps its value here; clearing IsLoading is what makes SLightView.Load fetch the
    /// light again.
    /// </summary>
    public override void InitParam() => IsLoading = IsLoadModelDone = false;

    public override bool IsComplete() => IsLoadModelDone;

    public override void Destroy()
    {
        World?.GetCRoomLoadingData(SpaceId)?.Forget(UID);
        Release();
    }

    public void Release()
    {
        // The handle is dropped once released, so a second call does nothing; SLightView.Load
        // calls this before it takes a new handle.
        AssetHandleWrapper?.Release();
        AssetHandleWrapper = null;
    }
}
