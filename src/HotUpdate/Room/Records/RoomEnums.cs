namespace App.Data.Models;

/// <summary>Where a panel of the room has its place.</summary>
public enum ScreenType { Center, Top, TopBig, Center_BackBtn }

public enum RoomCameraType { Homepage, Room, RoomEdit }

public class RoomCameraParam
{
    public RoomCameraType cameraType;
    public float size;
    public System.Numerics.Vector3 position;
    public bool needAnim;
}

/// <summary>What the decoration panel opens with.</summary>
public class RoomEditPanelInfo
{
    public bool isOpenShop;
    public RoomEditorMenuType defaultTab = RoomEditorMenuType.None;
    public string extraInfo;
    public int defaultTabMenuId;
    public (string cardId, string cardType, int menuId, int menuType) defaultSelectedCardId;
    public System.Collections.Generic.List<string> theTempFittingIds;
}
