/*
 * Runs the page of a personal room. OnEnter reads the parameters, Show asks the server for the
 * room, and Build opens a new world from the answer, chooses between looking, moving about and
 * decorating, and creates the room. Clear is tied to the time in front and takes all that down
 * again, so coming back goes through Show and Build once more. Without parameters _enterParams
 * stays null and Show does nothing.
 */
using System.Linq;
using App;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>A personal room, one's own or a friend's. It stands only while its page is in front: each time it is built from fresh data.</summary>
public class RoomModuleEntry(string sceneName, string jsonParams, string containerId)
    : ShownPage<EnterRoomSceneMsg>(sceneName, jsonParams, containerId), IOnSceneAdditive
{
    const int FirstLoad = 1, MyRoom = 1;

    EnterRoomSceneMsg _enterParams;

    static UIManager Panels => UIManager.Instance;
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    public EnterRoomSceneMsg EnterParams => _enterParams;

    protected override string[] Templates => [Game.RoomWorld.Template];

    public override void OnEnter()
    {
        // Remains of an earlier room go first, even if this page then fails for want of
        // parameters.
        ClearData();
        if (string.IsNullOrEmpty(JsonParams))
        {
            YLog.Error("Personal module init error: The required initialization parameters are missing");
            return;
        }
        _enterParams = Opened;
        _enterParams.SetCurrentScreenType(_enterParams.OpenRoomIsFullScreen);
        // For one's own room the sender needn't know the uid; it is filled in here, before the
        // request uses it.
        if (_enterParams.enterMyRoom == MyRoom)
            _enterParams.userId = DataManager.GetMyUid();
        Life.OnEnd(ContainerMusicMgr.Instance.CloseVideo);
        ShowCover();
    }

    void ShowCover()
    {
        // Called on entering and at each showing. A panel that is still there is left alone; after
        // Clear has closed it, a new one opens.
        if (Panels.GetUI(UIType.PersonalSpaceLoadingPanel) == null)
            Panels.ShowUI(UIType.PersonalSpaceLoadingPanel, _enterParams.CurrentIsFullScreen ? ScreenType.Center : ScreenType.Top);
    }

    protected override void Show()
    {
        if (_enterParams == null)
            return;
        Front.TakeMusic();
        // Registered before the request goes out, so the way back is ready for whatever Build
        // opens.
        Front.OnEnd(Clear);
        RoomUtil.ProfileEnterNote = false;
        ShowCover();
        Front.Back(HandleBackKey, isFirst: true);
        NetManager.Instance.RoomNet.GetUserRoomMsgV_New_2(
            _enterParams.userId, _enterParams.targetSpaceId, FirstLoad, Front.Guard<bool>(_ => Build()));
    }

    /// <summary>Also after a refusal: the room's own modes say what is wrong.</summary>
    void Build()
    {
        var hub = DataManager.Instance;
        var reply = hub.RoomInfoReceiveMsg ?? hub.ErrorRoomInfoReceiveMsg;
        // An answer without a space, or no answer, is taken as a personal room whose space id is
        // the user's id. It is written back into the reply, so later readers find the same space.
        var owned = reply?.owned_space_info ?? new() { SpaceId = _enterParams.userId, SpaceType = (int)RoomType.Personale };
        if (reply != null)
            reply.owned_space_info = owned;
        // The id must be set before Store is read below, and Clear needs it in _enterParams to
        // know which room to take down.
        hub.CurRoomSpaceId = _enterParams.SpaceId = owned.SpaceId;
        SkinEntityMgr.Instance.ResetRenderScale();
        OpenWorld(owned.SpaceId);
        Front.Cover(this);
        // From here on the store is the one of this room.
        var store = Store;
        store.IsJoinChatGroup = store.RoomInfoIsReady = false;
        // An unknown type stops here, with the world open but no room created in it. Clear still
        // runs when the page leaves the front.
        if (!System.Enum.IsDefined((RoomType)owned.SpaceType) || owned.SpaceType == (int)RoomType.None)
        {
            YLog.Error(" RoomType error when enter personal space");
            return;
        }
        store.RoomType = (RoomType)owned.SpaceType;
        store.RoomSceneMsg = _enterParams;
        ChooseMode(store);
        ChooseEditing(store);
        store.RoomTraceId = RoomTool.GetRoomTraceId();
        RoomTool.StartTrace();
        RoomUtil.CreateRoom(_enterParams);
    }

    static void OpenWorld(string spaceId)
    {
        var rooms = RoomMgr.Instance;
        rooms.CurRoomWord = Game.RoomWorld;
        Game.RoomWorld.OpenWorld();
        // Both holders get the same new world, and CreateRoomEntity comes after them, since the
        // room's entity belongs in it.
        rooms.ECSRoomWorld = RoomEntityFactory.ECSRoomWorld = new(new(), new(), new());
        RoomEntityFactory.CreateRoomEntity(spaceId);
    }

    /// <summary>In the full window one can move about at once.</summary>
    void ChooseMode(RoomDataModule store)
    {
        // The parameters are made here if they are missing; ChooseEditing relies on that and has
        // to run afterwards.
        var wishes = _enterParams.parameters ??= new();
        wishes.forceRoomOperate = _enterParams.CurrentIsFullScreen || wishes.isChangeRoomToCenter;
        // The wish to move to the centre counts once. It is cleared so that the same parameters
        // don't bring it up again.
        wishes.isChangeRoomToCenter = false;
        store.CanEnterRoomOperateState = wishes.forceRoomOperate;
        // One who can't move about has no avatar selected either.
        if (!wishes.forceRoomOperate && RoomMgr.Instance.ECSRoomWorld.GetCRoomData(_enterParams.SpaceId) is { } data)
            data.SelectAvatarUserId = "";
    }

    /// <summary>Some open the room to decorate it, with a menu or a card chosen already.</summary>
    void ChooseEditing(RoomDataModule store)
    {
        // A list of menus wins over menuType, and its last entry is the menu to open: [3, 12]
        // gives menu 12 and type 0. With no list, a menuType of 1 gives menu 0 and type 1. No list
        // and a type below 1 means no decorating.
        bool hasMenus = _enterParams.menuIdList is { Count: > 0 };
        _enterParams.isPopSceneInEditState = hasMenus || _enterParams.menuType >= 1;
        int menuId = hasMenus ? _enterParams.menuIdList[^1] : 0;
        if (!_enterParams.isPopSceneInEditState)
        {
            store.SetRoomEditPanelDefaultMenuId(0);
            return;
        }
        (_enterParams.parameters.forceRoomOperate, _enterParams.parameters.forceRoomEdit) = (false, true);
        int menuType = hasMenus ? 0 : _enterParams.menuType;
        if (hasMenus)
            store.SetRoomEditPanelDefaultMenuId(menuId);
        else
            store.SetRoomEditPanelDefaultMenuType((RoomEditorMenuType)menuType);
        // The first card counts, together with the first type. If either is missing, the things to
        // try on are used instead, if there are some.
        if (_enterParams.cardIds?.FirstOrDefault() is { } card && _enterParams.cardTypes?.FirstOrDefault() is { } type)
            store.SetRoomEditPanelDefaultCardId(card, type, menuId, menuType);
        else if (_enterParams.tempItemIds is { Count: > 0 } tryOn)
            store.SetRoomEditPanelTempFittingData(tryOn);
    }

    void Clear()
    {
        Store.CanEnterEditState = false;
        CloseLoadingPanel();
        // ClearRoom comes before ClearData, which destroys the world that the room stands in.
        if (_enterParams.SpaceId is { } spaceId)
            RoomUtil.ClearRoom(spaceId);
        ClearData();
        Panels.CloseUI(UIType.RoomErrorStatePanel);
        ResourcesMgr.OnModuleExist(UniqueIdentifier);
    }

    public override void OnVisible()
    {
        base.OnVisible();
        if (Panels.GetUIIsOpenning(UIType.KnapsackPanel))
            Messenger.Broadcast(MsgType.UpdateKnapsackProp);
    }

    public void OnAdditiveSceneOpen() => Game.RoomWorld.HideWorld();

    public void OnAdditiveSceneClose() => Game.RoomWorld.ShowWorld();

    /// <summary>A guide that darkens the room goes first.</summary>
    static bool HandleBackKey() => OnboardingManager.Instance.Postpone();

    /// <summary>Enters again in another way.</summary>
    public void ReloadRoom(EnterRoomSceneMsg enterParams)
    {
        // The pause has to come before the new parameters: what is cleared then is found by the
        // old space id. OnResume shows the page again with the new ones.
        OnPause();
        _enterParams = enterParams;
        _enterParams.SetCurrentScreenType(_enterParams.OpenRoomIsFullScreen);
        OnResume();
    }

    public void CloseLoadingPanel() => Panels.CloseUI(UIType.PersonalSpaceLoadingPanel);

    /// <summary>
    /// Used before a room is built and after it has gone, so it has to bear that no world exists
    /// yet. The uid cache goes last, after the entities it names.
    /// </summary>
    void ClearData()
    {
        NetManager.Instance.RoomNet.Clear();
        NetManager.Instance.ItemShopNet.Clear();
        DataManager.Instance.NoteDataModule.Clear();
        RoomMgr.Instance.ECSRoomWorld?.Destroy();
        Game.RoomWorld.CloseWorld();
        RoomEntityFactory.ClearEntityUidCache();
    }
}
