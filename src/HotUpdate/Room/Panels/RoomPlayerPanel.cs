namespace KivoroFramework;

/// <summary>What one can do with an avatar, over its head.</summary>
public partial class RoomPlayerPanel : UIPanelViewRef<APP.RoomPlayerPanelRef>
{
    [Runtime] string playerEntityUid;
    [Runtime] RoomPlayerPanel_SubType _subPanelType;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        playerEntityUid = args is [string id, ..] ? id : "";
        _subPanelType = args is [_, { } kind, ..] ? (RoomPlayerPanel_SubType)kind : RoomPlayerPanel_SubType.Self;
    }
}

public enum RoomPlayerPanel_SubType { Self, Friend, EventRoom }
