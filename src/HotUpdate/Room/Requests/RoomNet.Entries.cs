/*
 * Leads from a profile's preview, or from the data a room was opened with, to a panel or effect in
 * that room. Given a result, the profile handlers first go through Entered, which lets
 * ChangeRoomCameraFov try to enter and reads its answer back; only after a true do they go on.
 * Handlers that read a space id from their data act only if it is the current room's. Refusals are
 * shown to the user and told to the phone app through Refuse.
 */
using App;
using Newtonsoft.Json.Linq;
using static BaseRoomStateMachine;
using static ServiceBusCaller;

// From the preview inside a profile into the room, and on to something in it.
public partial class RoomNet
{
    const int NewFlowerRules = 2, VisitorRecordTab = 3;
    const string FromChat = "PagePrivateLetterChat";

    public bool OldUser => Store.IsOldUser;
    public bool IsMeRoom => Store.IsMeRoom;

    /// <summary>A new user sees the guides first.</summary>
    bool IsGuided => IsMeRoom && !OldUser;

    /// <summary>The preview grows to the full window. The phone app hears whether it did; without an answer the call has failed.</summary>
    public void ChangeRoomCameraFov(Result result)
    {
        if (result == null)
            return;
        // IsHiddenCouple stands last because it shows a message when it refuses; it isn't run when
        // the network or the state machine is missing.
        if (!NetUtility.IsNetworkReachability() || World?.GetCRoomStateMachine(Store.SpaceId) is not { } machine || IsHiddenCouple())
        {
            result.Value = false;
            return;
        }
        bool isFull = false;
        switch (machine.CurState)
        {
            // Counts as entered already: the answer is true, and the screen type is left alone.
            case StateType.WaitInputOperateState:
                result.Value = true;
                return;
            // A retry doesn't enter the room, so the answer is still false and the preview has to
            // be opened again.
            case StateType.RoomErrorState:
                TryAgain();
                break;
            case StateType.RoomAtHomeState:
                isFull = EnterFromPreview();
                break;
            // Answers false like the default, but goes on to set the screen type.
            case StateType.RoomVersionCheckState:
                break;
            // The comparison follows the enum's numeric order, so moving a member of StateType can
            // change which states throw. Throwing leaves the result without a value.
            case StateType.SpaceDragState or > StateType.NoteLoadState:
                throw new System.InvalidOperationException($"the room is busy: {machine.CurState}");
            default:
                result.Value = false;
                return;
        }
        result.Value = isFull;
        if (Store.RoomSceneMsg is { } scene)
            scene.SetCurrentScreenType(isFull);
    }

    bool IsHiddenCouple()
    {
        // Hidden only if it is a couple's room, the user isn't an owner, and at least one owner
        // has either block field at 1. Data that isn't loaded fails the pattern and counts as not
        // hidden.
        if (Store is not { RoomType: RoomType.CoupleRoom, PersonalRoomData: { RoomInfo: { UserIdsList: { } owners } info } room }
            || info.IsRoomOwnerByUserId(DataManager.GetMyUid())
            || !owners.Exists(o => room.GetRoomUserInfo(o) is { blockedStatus: 1 } or { block_status: 1 }))
            return false;
        Refuse("mine_profile_otherprofile_center_blacklistunview");
        return true;
    }

    /// <summary>The page would try again, as it does while a room loads.</summary>
    void Refuse(string why)
    {
        UIManager.Instance.ShowMessageWithKey(why);
        TellHost("roomRefused");
    }

    static RoomErrorStatePanel ErrorPanel => UIManager.Instance.GetUI<RoomErrorStatePanel>(UIType.RoomErrorStatePanel);

    static void TryAgain()
    {
        if (ErrorPanel is not { } panel)
            return;
        // Reloading goes before the app store when the panel offers both.
        if (panel.CanReload)
            panel.OnReload();
        else if (panel.IsUpdateApp)
            panel.GotoAppStore();
    }

    bool EnterFromPreview()
    {
        if (UIManager.Instance.GetUI<RoomAtHomePanel>(UIType.RoomAtHomePanel) is not { } panel)
            return false;
        // A position conflict keeps out visitors only; one's own room is entered regardless.
        if (!IsMeRoom && Store.PersonalRoomData?.HasPosConflict() == true)
        {
            Refuse("kzone_personalspace_myspace_toast_properror");
            return false;
        }
        panel.OnClickEnterRoomBtn();
        return true;
    }

    /// <summary>
    /// Entering happens as a side effect of this test, so it has to come before any other condition
    /// that could skip it. A null result gives false.
    /// </summary>
    bool Entered(Result result)
    {
        ChangeRoomCameraFov(result);
        return result?.Value is true;
    }

    /// <summary>Without a result the room is open already.</summary>
    public void ProfileEnterNote(string data, Result result)
    {
        // Comes before Entered, so the preview doesn't grow when the new rules apply and the owner
        // has no note board. The result is then left without a value.
        if (Store.PersonalRoomData?.is_new_flower_version == NewFlowerRules && Store.GetNoteBoardFurnitureInfo(Store.Uid) == null)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_other_version_outdated");
            return;
        }
        if (result != null && !Entered(result))
        {
            ErrorPanel?.ShowToast();
            return;
        }
        // Checked after entering: new users in their own room still get the full view, just no
        // panel on top of the guides.
        if (IsGuided)
            return;
        // Raised before any panel opens, and taken back if the operate panel is already up. With a
        // note in the room or a noteId in the data, that panel is opened if needed and the fold
        // panel follows; with neither, only RoomPostNotePanel opens.
        RoomUtil.ProfileEnterNote = true;
        var panel = UIType.RoomPostNotePanel;
        if (RoomUtil.HaveNote() || !string.IsNullOrEmpty((string)Read<JObject>(data)?["noteId"]))
        {
            if (UIManager.Instance.GetUI(UIType.RoomOperateStatePanel) != null)
                RoomUtil.ProfileEnterNote = false;
            else
                UIManager.Instance.ShowUI(UIType.RoomOperateStatePanel);
            panel = UIType.RoomNoteFoldPanel;
        }
        UIManager.Instance.ShowUI(panel, Store.Uid);
    }

    /// <summary>The room's editor opens on the photo wall.</summary>
    public void ProfileEnterPhotoWall(string data, Result result)
    {
        if (!Entered(result) || IsGuided)
            return;
        // Opens no panel itself; it leaves in Store what the editor is to start with.
        var room = Store;
        room.CanEnterEditState = room.IsFromProfile = true;
        room.FromProfileFurnitureType = FURNITURETYPE.photowall;
        room.SetRoomEditPanelDefaultMenuType(RoomEditorMenuType.PersonalityDisplay);
    }

    public void ProfileEnterGoFriendSpacePanel(string data, Result result)
    {
        // Entered is tested first because it does the entering; a guided user gets the room but
        // not the list.
        if (Entered(result) && !IsGuided)
            UIManager.Instance.ShowUI(UIType.RoomGoFriendSpaceListPanel, VisitorRecordTab);
    }

    /// <summary>
    /// Null both when no prop can be read and when it belongs to another space, so callers need a
    /// single test.
    /// </summary>
    static RoomMessageConsumeProps PropHere(string data) =>
        Read<RoomMessageConsumeProps>(data) is { } prop && prop.SpaceId == Store.SpaceId ? prop : null;

    public void PlayFireworksFun(string data)
    {
        if (PropHere(data) is { } prop)
            PlayFirework(prop);
    }

    static void PlayFirework(RoomMessageConsumeProps prop)
    {
        // The entity has to be made first, since the component looked up next belongs to it.
        RoomEntityFactory.CreateFireworkEntity(prop.ObjectId, prop.SpaceId, false);
        if (World.GetFurnitureComponent<CFireworkAnim>(prop.ObjectId, prop.SpaceId, nameof(CFireworkAnim)) is { } firework)
            firework.FireWorkAssetID = prop.AssetId;
        else
            YLog.Error("no firework " + prop.ObjectId);
    }

    /// <summary>Says so when the stick's weather is over.</summary>
    public void OnCheckWeatherStick(string data)
    {
        // The message appears when the room has no stick, when another stick has taken this one's
        // place, or when no stick is in effect. A prop of another space stays silent.
        if (PropHere(data) is { } prop && (Store.GetRoomInfo<RoomInfoNew>() is not { weather_stick: { } stick } room
            || stick.object_id != prop.ObjectId || room.GetCurEffectWeatherStickInfo() == null))
            UIManager.Instance.ShowMessageWithKey("mine_kzone_weather_offeffect");
    }

    public void OnRemoveWeatherStick(string data)
    {
        // Only the stick that the room has now can be removed. Listeners are told before the
        // server is asked, and the reply is ignored.
        if (PropHere(data) is not { } prop || Store.GetRoomInfo<RoomInfoNew>()?.weather_stick?.object_id != prop.ObjectId)
            return;
        Messenger.Broadcast(MsgType.CancleCurWeatherStick, prop.ObjectId, prop.SpaceId);
        CancleInteractiveProps(prop.SpaceId, prop.ObjectId, prop.AssetId, null);
    }

    public void CancleInteractiveProps(string spaceId, string objectId, string assetId, System.Action<bool> callBack) =>
        Post(Us + "prop/weather_cancel", new { space_id = spaceId, object_id = objectId, asset_id = assetId }, reply =>
            callBack?.Invoke(reply.Success));

    public void OnOpenRoommateRequestPanel(string data)
    {
        // The pattern demands a non-null space id, so data without one can't match a room that has
        // no id either.
        if (Read<RoomMateRequestIMData>(data)?.spaceId is { } space && space == Store.SpaceId)
            UIManager.Instance.ShowUI(UIType.RoommateRequestListPanel, FromChat);
    }

    public void OnOpenRoomFlowerGrowthPanel(string data)
    {
        if (Read<RoomGrowthIMData>(data)?.spaceId is { } space && space == Store.SpaceId)
            UIManager.Instance.ShowUI(UIType.RoomFlowerGrowthPanel);
    }

    public void OnOpenRoomFlowerPollenPanel()
    {
        if (IsMeRoom)
            UIManager.Instance.ShowUI(UIType.RoomFlowerPollenPanel);
    }

    /// <summary>The profile shows the board's note; null when there is none.</summary>
    public void UpdateNote(NoteMsg note)
    {
        // A null note is sent on with empty texts, so that the profile can clear what it shows. A
        // note by anybody but the room's Uid is dropped.
        if (note == null || note.owner == Store.Uid)
            TellHost("Note", new
            {
                content = note?.content ?? "", installed = 1, note_id = note?.note_id ?? "", color = note?.color ?? "", user_id = Store.Uid,
            });
    }

    public AsyncService LikePublish(string userId) =>
        HttpRequest.HttpGetRequest(Us + "like/publish", new { target_userid = userId }, TimeoutSeconds);
}
