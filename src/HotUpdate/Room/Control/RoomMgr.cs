using System;
using System.Globalization;
using Cfg;

/// <summary>Holds the room's world and drives it.</summary>
public partial class RoomMgr : Singleton<RoomMgr>
{
    /// <summary>Fetched once a run.</summary>
    public DynamicConfigMsg DynamicConfig;

    /// <summary>Null until a room was opened; an ended one stays until the next.</summary>
    public ECSRoomWorld ECSRoomWorld;
    public Action OnRoomLoaded;

    /// <summary>Whose scene shows the room.</summary>
    public LogicWorld CurRoomWord;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    /// <summary>Of the room being shown.</summary>
    CRoomStateMachine Machine => ECSRoomWorld?.GetCRoomStateMachine(Store.SpaceId ?? DataManager.Instance.CurRoomSpaceId);

    bool isRunning;

    /// <summary>The world lives from now on.</summary>
    public void Init()
    {
        if (isRunning)
            return;
        isRunning = true;
        AppEntry.RegisterUpdate(OnUpdate);
        NativeManager.AddNativeEvent("kShareItemClickNotification", OnShareClickNotification);
        Messenger.AddListener<bool, Transform>(MsgType.ChangeRoomNearCameraState, OnChangeRoomNearState);
    }

    public void Quit()
    {
        if (!isRunning)
            return;
        isRunning = false;
        AppEntry.UnRegisterUpdate(OnUpdate);
        NativeManager.RemoveNativeEvent("kShareItemClickNotification", OnShareClickNotification);
        Messenger.RemoveListener<bool, Transform>(MsgType.ChangeRoomNearCameraState, OnChangeRoomNearState);
    }

    public void OnUpdate() => ECSRoomWorld?.Update();

    public void SetDynamicConfigMsg(string json) => DynamicConfig = Json.Read<DynamicConfigMsg>(json);

    /// <summary>What a kind of furniture asks of the program; 0 for those that always were.</summary>
    public int GetRoomFunctionVersionType(string furnitureType)
    {
        if (furnitureType == null || !Conf.Get<RoomFunctionVersionDataConf>().TryGetDataById(furnitureType, out var found))
            return 0;
        if (int.TryParse(found.Version, NumberStyles.Integer, CultureInfo.InvariantCulture, out int version))
            return version;
        YLog.Error($"RoomFunctionVersionData {furnitureType}: no version {found.Version}");
        return int.MaxValue;
    }
}
