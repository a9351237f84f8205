/*
 * Handles the one thing chosen in the room, known by _furnitureId. OnSelectEquip replaces the
 * choice and shows the buttons, FocusOnFurniture turns the camera to the thing and puts the
 * buttons over it, and SetCamera takes the camera back. deltaHeight carries the camera's height
 * change between these two, and canSetPosition tells whether the camera is at a thing. The button
 * handlers check the choice and pass the work on as messages. A separate tip follows the first
 * thing that stands outside.
 */
using System.Collections.Generic;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

namespace KivoroFramework;

// Buttons at the thing that is chosen in the room; the camera looks at it.
public partial class RoomEditPanel
{
    const float dunziTipsHeight = 1, BlockTipSeconds = 5;

    /// <summary>
    /// True from the end of FocusOnFurniture until the camera is taken back or the focus is
    /// dropped; OnSwitchCameraState does nothing without it.
    /// </summary>
    bool canSetPosition;
    /// <summary>
    /// How much the camera was lowered for the present thing, to be added again later.
    /// </summary>
    float deltaHeight;
    /// <summary>
    /// Holds a time in seconds, not a number of frames; FollowBlockTip compares it with
    /// BlockTipSeconds.
    /// </summary>
    double LoadDunZiDoneFrameCount;

    static string Here => Room.SpaceId;
    /// <summary>
    /// Looked up anew on each use, so it is null when nothing is chosen, or the world or the view
    /// is gone.
    /// </summary>
    CFurnitureView ChosenView => _furnitureId == null ? null : World?.GetCFurnitureView(_furnitureId, Here);

    void ForgetSelected()
    {
        // Must happen while _furnitureId is still set, since the view is found through it.
        // Otherwise deleting a former thing would still move the camera.
        if (ChosenView is { } view)
            view.OnFurnitureViewDeleteCallBack = null;
        _furnitureId = null;
    }

    void OnSelectEquip(string id)
    {
        // With the colour that its palette didn't keep, the former one is done.
        bool wasPaletteOpen = IsPaletteOpen;
        // Comes before ForgetSelected, because giving a cube its old colour back needs the former
        // _furnitureId.
        CloseColorPanel();
        ForgetSelected();
        _furnitureId = id;
        if (ChosenView is { } view)
            view.OnFurnitureViewDeleteCallBack += () =>
            {
                // The thing is gone, so SetCamera shall add no height for it.
                deltaHeight = 0;
                SetCamera();
                Messenger.Broadcast(MsgType.FocusOnFurniture, false);
            };
        // Runs after the new id is set; it opens the palette again if it was open and the new
        // thing is a cube too.
        SetColor(wasPaletteOpen);
        SetSelectFuncBtnActive(true);
    }

    void ParkButtons() => viewRef.Pos.LocalPosition = new(Aside);

    void SetSelectFuncBtnActive(bool isActive)
    {
        Show(isActive, viewRef.BtnRotate.SceneObject, viewRef.BtnReturn.SceneObject, viewRef.BtnEdit.SceneObject);
        if (!isActive)
            ParkButtons();
        // Both states are set before the lower Show calls, which read them to decide what stays
        // visible.
        viewRef.BtnRotate.Interactable = CheckSelectEquipIsCanRotate();
        viewRef.BtnEdit.Interactable = CanEdit();
        // What can't be done isn't offered.
        Show(isActive && viewRef.BtnRotate.Interactable, viewRef.BtnRotate.SceneObject);
        Show(isActive && viewRef.BtnEdit.Interactable, viewRef.BtnEdit.SceneObject);
        SetBtnDetailActive(isActive);
    }

    bool CheckSelectEquipIsCanRotate() => _furnitureId != null && RoomTool.CheckSelectEquipIsCanRotate(_furnitureId);

    bool CanEdit()
    {
        if (_furnitureId == null)
            return false;
        var function = (FunctionType)RoomTool.GetFunctionType(_furnitureId, Here);
        // A photo wall is for its owner only; if its info isn't found, nobody's id matches and it
        // can't be edited.
        if (function == FunctionType.PhotoWall)
            return Room.RoomInfo?.FindFurnitureInfo(_furnitureId)?.owner_userid == Me;
        // A message board is known by its furniture type, the others by their function type.
        return function is FunctionType.PhotoFrame or FunctionType.Poster or FunctionType.ColorCube or FunctionType.video or FunctionType.PhotoBoard
            or FunctionType.ScrollHanging or FunctionType.DailyItem || RoomTool.GetFurnitureType(_furnitureId, Here) == (int)FURNITURETYPE.messageboard;
    }

    void SetBtnDetailActive(bool isActive) => Show(!IsCubes && isActive && _furnitureId != null, viewRef.BtnDetail.SceneObject);

    void SetPosition()
    {
        if (_furnitureId == null || Camera.Main is not { } camera || camera == null)
            return;
        // Ornaments are marked at their own position, other things at their centre. If the point
        // can't be converted, the buttons stay where they are.
        var place = ChosenView is COrnamentView ? RoomTool.GetFurniturePos(_furnitureId, Here) : RoomTool.GetFurnitureCenterPos(_furnitureId, Here);
        var screen = camera.WorldToScreen(place);
        if (viewRef.FurnitureOperationArea.ScreenToLocal(new(screen.X, screen.Y), out var local))
            viewRef.Pos.LocalPosition = new(local, 0);
    }

    void FocusOnFurniture(bool isFocus)
    {
        // Losing the focus only puts the buttons away; the camera is moved by SetCamera.
        if (!isFocus)
        {
            SetSelectFuncBtnActive(false);
            canSetPosition = false;
            return;
        }
        if (_furnitureId == null)
            return;
        var thing = RoomTool.GetFurnitureTransform(_furnitureId, Here);
        if (thing != null && RoomTool.RoomCamera is { } camera)
        {
            // What takes a whole wall is seen with it.
            bool isWide = ChosenView is COrnamentView || RoomTool.GetFunctionType(_furnitureId, Here) == (int)FunctionType.PhotoWall;
            camera.FocusOnAvatar(thing, !isWide);
            float lifted = isWide ? 0 : thing.Position.Y - RoomTool.GetFurniturePos(_furnitureId, Here).Y;
            // The former thing's share is added before the new one is taken off, so changes don't
            // pile up. From height 5, a thing with lifted 1 gives 4; a next one with 0.4 gives 4 -
            // 0.4 + 1 = 4.6, and SetCamera returns to 5.
            Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, camera.GetHeight() - lifted + deltaHeight);
            deltaHeight = lifted;
        }
        SetPosition();
        canSetPosition = true;
    }

    void SetCamera()
    {
        canSetPosition = false;
        if (RoomTool.RoomCamera is { } camera)
        {
            // Gives back what FocusOnFurniture took off; setting deltaHeight to 0 keeps a second
            // call from adding it again.
            Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, camera.GetHeight() + deltaHeight);
            deltaHeight = 0;
        }
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        if (isFull)
            Messenger.Broadcast(MsgType.UIFullScreen);
        else
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
    }

    void OnSwitchCameraState()
    {
        if (canSetPosition)
            CloseFocusCamera();
    }

    void CloseFocusCamera()
    {
        SetCamera();
        SetSelectFuncBtnActive(false);
    }

    void UseItemMove(bool isMove)
    {
        Show(!isMove, viewRef.BtnClose.SceneObject, viewRef.BtnDone.SceneObject,
            viewRef.LeftBtnArea, viewRef.RightBtnArea, viewRef.MidBtnArea);
        // Whether it can turn is asked again once the move ends.
        if (!isMove)
            viewRef.BtnRotate.Interactable = CheckSelectEquipIsCanRotate();
        CancelLoading();
    }

    void BtnRotateClick()
    {
        CancelLoading();
        Messenger.Broadcast(MsgType.UIRotate);
        Click("rotate_card");
    }

    void BtnReturnClick()
    {
        if (_furnitureId == null || Room.RoomInfo?.FindFurnitureInfo(_furnitureId) is not { } info)
            return;
        // In a room that isn't Personale, somebody else's message board or photo wall is refused
        // with a toast. Other things of theirs are taken back all the same, with a toast unless
        // they are isCouple.
        if (Room.RoomType != App.RoomType.Personale && info.owner_userid != Me)
        {
            if (AssetConfig<PrivateRoomItem>.Get(info.asset_id) is not { } conf)
            {
                YLog.Error("Room | PrivateRoomItem Config is missing!");
                return;
            }
            string refusal = conf.FurnitureType == nameof(FURNITURETYPE.messageboard) ? "mine_kzone_toast_note_cannot"
                : conf.FurnitureType == nameof(FURNITURETYPE.photowall) ? "mine_kzone_toast_picturewall_cannot" : null;
            if (refusal != null)
            {
                Toast(refusal);
                return;
            }
            if (!conf.isCouple)
                Toast("mine_kzone_toast_takeback");
        }
        SetSelectFuncBtnActive(false);
        Messenger.Broadcast(MsgType.UIDelete, Here);
        CancelLoading();
        Click("recycle_card");
    }

    static void BtnDetailClick() => Messenger.Broadcast(MsgType.UIEdit);

    /// <summary>Somebody changes the picture in a frame.</summary>
    public static void ClickEditDetailBussinessTrack(string objectId) =>
        BusinessTrackHelper.ClickWidget(On("edit_product_card").SetParam("product_id", objectId));

    void OnShopDetailClick()
    {
        // Cubes have no _furnitureId here, so their details come from the room's SkuRoomInfo.
        if (IsCubes)
        {
            if (Room.SkuRoomInfo is not { } cube)
            {
                YLog.Error("Room | SkuRoomInfo is missing!");
                return;
            }
            NativeUtil.ShowItemDetail(new() { sku_id = cube.sku_id, asset_id = cube.goods_id, show_buy = false, is_half = true });
            return;
        }
        if (_furnitureId == null)
            return;
        string assetId = RoomTool.GetFurnitureAssetId(_furnitureId, Here);
        bool isOrnament = ChosenView is COrnamentView;
        var detail = new ItemDetailInfo { sku_id = "", asset_id = assetId, show_buy = false, is_half = true, previousPage = Page };
        // Only an Activity or BSku card with the same first asset adds shop data; its first item's
        // id goes to goods_id or to bsku_id by card type. Ornaments skip the search.
        if (!isOrnament && curSelectedList.Find(c => c.GetFirstAssetId() == assetId && c.cardType is UICardOrItemType.Activity or UICardOrItemType.BSku) is { } card)
        {
            string itemId = card.itemList[0].itemId;
            detail.card_type = card.cardType;
            if (card.cardType == UICardOrItemType.Activity)
                detail.goods_id = itemId;
            else
                detail.bsku_id = itemId;
            (detail.activity_url, detail.activity_type) = (card.activityInfo?.activityURL ?? "", card.activityInfo?.activityType ?? 0);
        }
        NativeUtil.ShowItemDetail(detail);
        BusinessTrackHelper.ClickWidget(On("detail_card").SetAssetId(assetId).SetParam("user_is_vip", DataManager.GetMyModel().GetUserIsVip(out _) ? "1" : "-1")
            .SetParam("asset_is_vip", isOrnament ? "1" : "0"));
    }

    /// <summary>The first time that something stands outside.</summary>
    void LoadDunZiDone()
    {
        // The user's id is part of the key, so each account sees the tip once on a device.
        string key = Me + "_LoadDunZiDone";
        if (SharePreference.GetInt(key) == 1)
            return;
        SharePreference.SaveInt(key, 1);
        Show(true, viewRef.NoticeBubbleItemDunzi);
        LoadDunZiDoneFrameCount = Time.UnscaledNow;
        FollowBlockTip();
    }

    void FollowBlockTip()
    {
        var tip = viewRef.NoticeBubbleItemDunzi;
        if (!tip.IsActive)
            return;
        double shown = Time.UnscaledNow - LoadDunZiDoneFrameCount;
        // The release of the very press that brought the tip must not close it, so a release
        // counts only after some time has passed.
        bool isOver = shown > BlockTipSeconds || shown > 0 && Input.IsPointerReleased;
        // Without the thing or a camera there is nothing to point at, so the tip closes for good
        // rather than waiting.
        if (ChosenView?.Go is not { } thing || Camera.Main is not { } camera || camera == null || isOver)
        {
            Show(false, tip);
            return;
        }
        var screen = camera.WorldToScreen(thing.Transform.Position + new Vector3(0, dunziTipsHeight, 0));
        if (tip.Transform.Parent is RectTransform area && area.ScreenToLocal(new(screen.X, screen.Y), out var local))
            tip.Transform.LocalPosition = new(local, 0);
    }
}
