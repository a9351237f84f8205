/*
 * Keeps a set of buttons beside an avatar's head and carries out what they do: changing pose,
 * turning, dressing, messaging, following. SetData picks the avatar and the buttons that fit it,
 * but the body stays hidden until the opening animation ends. From then on LateUpdate moves the
 * buttons along with the head and below chat bubbles, until OnClose stops it. Pose and rotation
 * change the local room data first and then post it through the room's sync, which limits how
 * often that may happen.
 */
using System;
using System.Linq;
using System.Numerics;
using App.KivoroFramework.Extension;

namespace KivoroFramework;

/// <summary>What one can do with an avatar, beside its head.</summary>
public class RoomPlayerPanel : UIPanelViewRef<APP.RoomPlayerPanelRef>
{
    const int Rest = 800;
    const string Clicked = "PageSpaceDetail";

    /// <summary>Where the buttons are, from the middle between them.</summary>
    const float Near = 150, Far = 330, AboveMiddle = 44, HalfButton = 38, Air = 10, Quick = 10;

    /// <summary>
    /// Added to the head's projected position; the negative Y puts the buttons below it.
    /// </summary>
    readonly Vector2 offset = new(0, -120);
    /// <summary>
    /// How far the buttons are pushed down at present. It lives on between frames so that
    /// SetPosition can ease it towards what Covered asks for.
    /// </summary>
    float down;

    [Runtime] string playerEntityUid;
    [Runtime] RoomPlayerPanel_SubType _subPanelType;
    [Runtime] CRoomAvatarView _cRoomAvatarView;
    /// <summary>
    /// True from the end of the opening animation until the panel closes.
    /// </summary>
    [Runtime] bool _canSetPosition;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    /// <summary>
    /// Null without a world or a synced room, so callers reach it with a null check.
    /// </summary>
    static RoomSyncBase Sync => World?.GetCRoomSync(Room.SpaceId)?.RoomSyncModuel;

    bool IsMeRoom => Room.IsMeRoom;
    bool IsMine => playerEntityUid == DataManager.GetMyUid();
    /// <summary>
    /// Looked up anew on each use, and null when the world has no such avatar.
    /// </summary>
    CRoomAvatarData Data => World?.GetCRoomAvatarData(playerEntityUid, Room.SpaceId);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ChangeBtn.OnClick.Add(ChangeBtnClick);
        viewRef.RotationBtn.OnClick.Add(RotationBtnBtnClick);
        viewRef.ChangeClothBtn.OnClick.Add(OnClickChangeClothBtn);
        viewRef.MessageBtn.OnClick.Add(((Action)OnClickMessageBtn).Throttle(Rest));
        viewRef.StatusBtn.OnClick.Add(((Action)OnClickStatusBtn).Throttle(Rest));
        viewRef.FollowBtn.OnClick.Add(OnClickFollowBtn);
        viewRef.PaperBtn.OnClick.Add(OnClickGiveBackBtn);
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<string, string>(MsgType.DeleteFurnitureEntity, OnAvatarViewDestroy);
        Life.Hear(MsgType.AnimInteractSucceed, SetButtonEnable);
        Life.Hear(MsgType.EventSpaceFollowSucc, OnEventSpaceFollowSucc);
    }

    /// <param name="args">A user's id, and how the panel is opened.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without a leading string the id is empty: no view is looked up and SetButtonEnable
        // returns at once.
        playerEntityUid = args is [string id, ..] ? id : "";
        _cRoomAvatarView = playerEntityUid == "" ? null : World?.GetCRoomAvatarView(playerEntityUid, Room.SpaceId);
        // The kind comes boxed, and unboxing to int takes an int or an enum based on int; a boxed
        // long would throw. A missing or null kind means Self.
        _subPanelType = args is [_, { } kind, ..] ? (RoomPlayerPanel_SubType)(int)kind : RoomPlayerPanel_SubType.Self;
        viewRef.Body.SceneObject.SetActive(false);
        SetButtonEnable();
        OnOpenLister = OnAnimEnd;
        SetPanelShowBtns();
        if (Room.RoomType == App.RoomType.POI)
            Transform.SetFirst();
    }

    void OnAnimEnd()
    {
        _canSetPosition = true;
        viewRef.Body.SceneObject.SetActive(true);
        SetPosition();
    }

    void SetPanelShowBtns()
    {
        bool isOnStage = IsMine && Room.RoomInfo?.FindUserAvatarInfo(playerEntityUid) != null;
        // The or belongs to the pattern, so IsMine is required for both room types.
        bool isHome = IsMine && Room.RoomType is App.RoomType.Personale or App.RoomType.CoupleRoom;
        Show(viewRef.ChangeBtn, isOnStage);
        Show(viewRef.RotationBtn, isOnStage);
        Show(viewRef.ChangeClothBtn, isHome);
        Show(viewRef.StatusBtn, isHome);
        Show(viewRef.TryonBtn, false);
        Show(viewRef.SayhiBtn, false);
        viewRef.Pos.SceneObject.SetActive(IsMine);
        viewRef.GuestPos.SceneObject.SetActive(!IsMine);
    }

    /// <summary>
    /// True when at least one held piece has a view that says it did not come from the bag. Missing
    /// data or a missing view compares null with a bool and counts as no.
    /// </summary>
    bool HoldsRoomThings => Data?.GetHeldFurnitureIds().Exists(
        id => World.GetCFurnitureView(id, Room.SpaceId)?.FurnitureSourceFromBag() == false) == true;

    static void Show(Component element, bool isShown) => element.SceneObject.SetActive(isShown);

    static void Enable(Button button, bool isEnabled)
    {
        button.Interactable = isEnabled;
        button.SceneObject.GetOrAdd<CanvasGroup>().Alpha = isEnabled ? 1 : .45f;
    }

    void SetButtonEnable()
    {
        if (string.IsNullOrEmpty(playerEntityUid))
            return;
        // Turning while on furniture turns the furniture, so it has to come from the bag and have
        // FaceY as its direction; without a configuration the button is disabled. An avatar on
        // nothing can turn freely.
        string used = Data?.GetFirstInteractFurnitureId();
        if (!string.IsNullOrEmpty(used) && World.GetCFurnitureView(used, Room.SpaceId) is { } seat)
            Enable(viewRef.RotationBtn, seat.FurnitureSourceFromBag() && seat.Conf?.faceDirection == (int)FaceDirection.FaceY);
        else
            Enable(viewRef.RotationBtn, true);
        Show(viewRef.PaperBtn, IsMine && HoldsRoomThings);
        // An avatar that holds or is held in an interaction can change pose if its view has extra
        // animations. Without an avatar entry the button keeps its state.
        if (Room.RoomInfo?.FindUserAvatarInfo(playerEntityUid) is { } info)
            Enable(viewRef.ChangeBtn,
                info is not ({ hold_with.Count: > 0 } or { interacted_by.Count: > 0 }) || _cRoomAvatarView?.AllExtraAnimCount() > 0);
    }

    void LateUpdate() => SetPosition();

    void SetPosition()
    {
        // The view, its object or the camera may be gone while the panel is still open; the
        // buttons then stay where they were.
        if (!_canSetPosition || _cRoomAvatarView?.Go == null || Camera.Main is not { } camera || camera == null)
            return;
        var head = camera.WorldToScreen(_cRoomAvatarView.GetTopPosition());
        if (!viewRef.Body.ScreenToLocal(new(head.X, head.Y), out var local))
            return;
        var place = new Vector3(local + offset, 0);
        // Covered gets the place without the present push, so its answer doesn't depend on down
        // and can't swing back and forth. With 60 left to go and a frame of 0.02, the step is 0.2
        // of it, or 12; the cap of 1 keeps a frame longer than 0.1 from overshooting.
        down += (Covered(local + offset) - down) * Math.Min(1, Quick * Time.Delta);
        place.Y -= down;
        viewRef.Pos.LocalPosition = viewRef.GuestPos.LocalPosition = viewRef.FollowPos.LocalPosition = place;
    }

    /// <summary>How far the buttons have to go down, so that none lies over what somebody says.</summary>
    float Covered(Vector2 place)
    {
        // One's own buttons reach from -330 to 330 and 82 above the middle; those for a guest lie
        // to the right, from 150 to 330 and 38 above.
        var (left, above) = IsMine ? (-Far, AboveMiddle + HalfButton) : (Near, HalfButton);
        float top = place.Y + above;
        // Bubbles are taken from the highest down, since moving below one may bring the row onto a
        // lower one. For a guest at height 0, top starts at 38; a bubble from 20 to 60 overlaps
        // and lowers top to 10, so the result is 28. Without overlap it is 0.
        foreach (var (low, high) in KivFieldChatBubble.Places().OrderByDescending(said => said.High.Y))
            if (viewRef.Body.ScreenToLocal(low, out var from) && viewRef.Body.ScreenToLocal(high, out var to)
                && from.X < place.X + Far && to.X > place.X + left && from.Y < top + Air && to.Y > top - 2 * HalfButton)
                top = from.Y - Air;
        return place.Y + above - top;
    }

    bool IsTooSoon()
    {
        // Without a sync the comparison is null against false, which counts as not too soon.
        if (Sync?.CanPostSyncMsg() != false)
            return false;
        UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
        return true;
    }

    /// <summary>Another way to do what it does.</summary>
    void ChangeBtnClick()
    {
        if (IsTooSoon() || Data is not { Info: { } info } data)
            return;
        // With no partner, held thing or pose, the avatar goes on to its next idle animation;
        // otherwise the view steps through the animations of what it is doing.
        if (info is not ({ interacted_by.Count: > 0 } or { hold_with.Count: > 0 } or { PoseAnimation.Count: > 0 }))
        {
            info.PersistentAnimation?.Clear();
            var idle = World.GetCRoomAvatarDefaultAnim(playerEntityUid, Room.SpaceId);
            // Stops at the first animation that SetNextAnim accepts and posts just then. The count
            // bounds the search, so a set in which none is accepted can't loop forever.
            for (int tries = Math.Max(1, idle?.GetHumanAnimCount() ?? 0); idle != null && tries > 0; tries--)
                if (idle.SetNextAnim())
                {
                    SyncUserAvatarInfo();
                    break;
                }
        }
        else
        {
            _cRoomAvatarView?.NextAnim();
            SyncUserAvatarInfo();
        }
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        Track("switch_card");
    }

    void OnClickGiveBackBtn()
    {
        RoomHands.GiveBack();
        // What is held may have changed, and the visibility of PaperBtn depends on it.
        SetButtonEnable();
    }

    void RotationBtnBtnClick()
    {
        if (IsTooSoon() || Data is not { } data)
            return;
        string used = data.GetFirstInteractFurnitureId();
        // An empty id means that the avatar itself turns and its own info is posted. On furniture
        // the seat turns, so the furniture's info is posted instead.
        if (used == "")
        {
            if (World.GetCAvatarTransform(playerEntityUid, Room.SpaceId) is { } place && place.Rotate(place.UID, out _, out _))
                _cRoomAvatarView?.Place(false, false);
            SyncUserAvatarInfo();
        }
        else if (World.GetCFurnitureTransform(used, Room.SpaceId) is { } seat)
        {
            seat.Rotate(seat.UID, out _, out _);
            var thing = World.GetCFurnitureData(used, Room.SpaceId);
            Sync?.PostDynamicData2Server_FurnitureInfoDataChange(thing.FurnitureInfo, thing.FurnitureConf?.furnitureType, true);
        }
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        Track("rotation_card");
    }

    static void SyncUserAvatarInfo() => Sync?.PostDynamicData2Server_UserAvatarInfo(true);

    /// <summary>
    /// The page name is put together, for example PageSpaceDetailMyself in one's own room.
    /// </summary>
    void Track(string card) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder()
        .SetPage(Clicked + (IsMeRoom ? "Myself" : "Friend")).SetCard(card).SetParam("space_id", Room.SpaceId));

    void OnClickChangeClothBtn()
    {
        Room.isExit2ChangeDressUp = true;
        Track("set_virtual_image");
        NativeUtil.OpenDressUpPage("PersonalSpacePage", Room.SpaceId);
    }

    /// <summary>Says why somebody may not speak.</summary>
    static bool MaySpeak()
    {
        // The order decides which reason is told: a suspended user in a muzzled group reads the
        // group's message, as that arm comes first. It is also tested when there is no account
        // info.
        string reason = DataManager.GetAvatarInfo(DataManager.GetMyUid())?.accountState switch
        {
            AccountState.Muzzled => "global_toast_account_banned",
            _ when Room.GetGroupMuzzled() => "backend_message_kzone_tips_banned",
            AccountState.Suspended => "mine_ootd_profile_toast_frozen",
            _ => null,
        };
        if (reason != null)
            UIManager.Instance.ShowMessageWithKey(reason);
        return reason == null;
    }

    void OnClickMessageBtn()
    {
        if (!MaySpeak())
            return;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder()
            .SetPage(IsMeRoom ? "PageMySpace" : "PageFriendSpace").SetCard("leave_message"));
        NativeUtil.OpenPrivateConversation(
            playerEntityUid, Room.GetUserNameFromDynamic(playerEntityUid), Room.GetUserIconPath(playerEntityUid), "PersonalSpacePage");
    }

    void OnClickStatusBtn()
    {
        if (!MaySpeak())
            return;
        UIManager.Instance.ShowUI(UIType.EmotionActionPanel);
        RoomTool.EnterRoomKnapsackState();
        Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, -6f);
        Close();
        Track("emoji");
    }

    /// <summary>
    /// Announces the tap and hands over the button's transform; the button goes away when
    /// EventSpaceFollowSucc comes back.
    /// </summary>
    void OnClickFollowBtn() => Messenger.Broadcast(MsgType.EventSpaceClickAvatar, viewRef.FollowBtn.Transform);

    void OnEventSpaceFollowSucc() => viewRef.FollowPos.SceneObject.SetActive(false);

    void OnAvatarViewDestroy(string uid, string spaceId)
    {
        // The message carries an entity's uid, which has to be turned into an object id before it
        // can be compared with the avatar's.
        if (RoomEntityFactory.GetObjectIdByUID(uid) == playerEntityUid)
            Close();
    }

    public override bool OnEscape()
    {
        if (RoomTool.IsNear())
            RoomTool.LeaveNear();
        return true;
    }

    public override void OnClose()
    {
        // Stops LateUpdate from placing the buttons until the next opening animation has ended.
        _canSetPosition = false;
        base.OnClose();
    }
}

/// <summary>
/// SetData casts an int to this, so changing the order changes what callers' numbers mean.
/// </summary>
public enum RoomPlayerPanel_SubType { Self, Friend, EventRoom }
