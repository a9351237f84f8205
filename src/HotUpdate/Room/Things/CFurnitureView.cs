using System;

public class CFurnitureView(string uid) : RoomBaseComponent(uid)
{
    public event Action OnLoadComplete;

    /// <summary>Null until the model is there.</summary>
    public virtual SceneObject Go => null;

    public virtual void SyncPos(string id, FurniturePlacement? placement) { }

    protected void TellLoaded() => OnLoadComplete?.Invoke();
}
