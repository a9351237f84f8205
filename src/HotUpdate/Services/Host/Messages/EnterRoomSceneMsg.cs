/*
 * Describes how a room scene is entered and what to do once it is ready. The public fields go into
 * JSON under their own names, so renaming one changes the message.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>
/// Has no members; it lets room and show-off entries share one parameter type.
/// </summary>
public abstract class BaseEnterSceneMsg;

/// <summary>How a personal room is to be opened.</summary>
public partial class EnterRoomSceneMsg : BaseEnterSceneMsg
{
    public string userId;

    /// <summary>1 fills the screen.</summary>
    public int cameraFovType;

    public int roomType;
    public bool hideWallAndFloor;
    /// <summary>
    /// Starts filled, like the lists below, so callers can set parts of it without a null check.
    /// </summary>
    public EnterRoomSceneParams parameters = new();
    public List<int> menuIdList = [];
    public int menuType;
    public bool isPopSceneInEditState;
    public List<string> cardIds = [];
    public List<string> cardTypes = [];
    public string conversationId;
    public List<string> tempItemIds = [];

    /// <summary>1 opens the signed-in user's own.</summary>
    public int enterMyRoom;

    public bool OpenPlimmoEditPanel;
    public string SelectPlimmoAssetId, UrlImage;
    public bool NeedFlip;
    public PlimmoBookPanelParams bookPanelParams;
    public int _tabEnum, tabEnumIllustrated;
    public PlimmoNet.PlimmoInfo plimmoInfo;
    public bool CurrentIsFullScreen;
    public string SpaceId, targetSpaceId;

    /// <summary>
    /// Follows cameraFovType alone; SetCurrentScreenType changes the separate CurrentIsFullScreen.
    /// </summary>
    [JsonIgnore] public bool OpenRoomIsFullScreen => cameraFovType == 1;
    public void SetCurrentScreenType(bool isFullScreen) => CurrentIsFullScreen = isFullScreen;

    /// <summary>
    /// Left out of JSON, as _tabEnum already carries the value.
    /// </summary>
    [JsonIgnore] public int tabEnum { get => _tabEnum; set => _tabEnum = value; }
}

/// <summary>What happens once the room is ready.</summary>
public class EnterRoomSceneParams
{
    public bool isChangeRoomToCenter, forceRoomOperate, forceRoomEdit;
    public string ActionName;
    /// <summary>
    /// Untyped, so an object read from plain JSON arrives as a JObject.
    /// </summary>
    public object data;
}
