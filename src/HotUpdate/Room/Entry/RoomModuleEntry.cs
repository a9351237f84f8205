namespace HotUpdate.Application.NAModuleManage;

/// <summary>A personal room, one's own or a friend's. It stands only while its page is in front: each time it is built from fresh data.</summary>
public partial class RoomModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    EnterRoomSceneMsg _enterParams;

    public EnterRoomSceneMsg EnterParams => _enterParams;

    public override void OnEnter() { }
    public override void OnResume() { }
    public override void OnPause() { }
    public override void OnExit() { }

    /// <summary>Enters again in another way.</summary>
    public void ReloadRoom(EnterRoomSceneMsg enterParams)
    {
        OnPause();
        _enterParams = enterParams;
        OnResume();
    }
}
