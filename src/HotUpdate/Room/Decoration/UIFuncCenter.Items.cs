/*
 * Puts chosen things into the room or takes them out, and opens the editor that fits the selected
 * furniture. A tapped card is sorted by its kind: clothes, light and music have ways of their own,
 * and the rest goes to TakeDown or to the loaders. A list of cards takes the shorter way, which
 * skips those three kinds. OnBtnEdit starts from the furniture selected last and branches by its
 * function type.
 */
using System;
using System.Collections.Generic;
using AssetCfg;
using KivoroFramework;

// Things that are chosen from the menus, or chosen away, and what is in things.
public partial class UIFuncCenter
{
    const string Gift = "_gift";

    void OnBtnRoomEditorPanelItemClick(AssetUIItemToView item, bool isRemove)
    {
        if (item == null)
            return;
        var (assetId, id, category) = (item.asset_id, item.object_id, (ItemCategory)item.category);
        // An id that ends in _gift has to contain the player's own uid; otherwise nothing is
        // loaded or removed.
        if (id?.EndsWith(Gift) == true && !id.Contains(Uid))
        {
            YLog.Error("Somebody else's present: " + id);
            return;
        }
        // Clothes come first, whatever their category says. LoadCloth isn't told of isRemove, so
        // putting on and taking off arrive there alike.
        if (IsClothing(assetId) || category == ItemCategory.Dress)
            RoomResMgr.Instance.LoadCloth(assetId, id);
        else if (category == ItemCategory.Light)
            PickLight(assetId, id, isRemove);
        else if (category == ItemCategory.BackgroundMusic)
        {
            PickMusic(assetId, id, isRemove);
            // Music leaves here, before the refresh of the walls that the other kinds end with.
            return;
        }
        else if (isRemove)
            TakeDown(category, true);
        else
            RoomTool.LoadManual(assetId, id, false);
        RoomUtil.RefreshAllWalls(Here);
    }

    /// <summary>
    /// The type comes from the asset's configuration, not from the card. An empty id or one without
    /// configuration counts as no clothing.
    /// </summary>
    static bool IsClothing(string assetId) => !string.IsNullOrEmpty(assetId)
        && AssetConfig<AssetItem>.Get(assetId) is { } item && (EquipmentConfType)item.EType is EquipmentConfType.Clothing or EquipmentConfType.FaceOrnament;

    /// <summary>
    /// A room isn't left without a light: taking one away puts the default one in its place. While
    /// a weather stick is at work, a new light has to be confirmed, as it ends that weather.
    /// </summary>
    void PickLight(string assetId, string id, bool isRemove)
    {
        if (isRemove)
        {
            RoomTool.ShowReturnFurnitureTips(RoomNewDataUtil.GetDefaultRoomLight(RoomDataModule.RoomInfo));
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(Here, id));
            var usual = RoomConst.GetDefaultLight();
            RoomEntityFactory.CreateLightEntity(usual.object_id, Here, usual.asset_id, false, false);
            RoomDataModule.BroadcastSelectedIds();
        }
        else if (RoomDataModule.GetRoomInfo<RoomInfoNew>()?.weather_stick != null)
            AskForWeather(() =>
            {
                // The answer comes later, when the stick or the room may be gone, so both are read
                // again.
                if (RoomDataModule.GetRoomInfo<RoomInfoNew>() is not { weather_stick: { } stick } room)
                    return;
                // Here the light is written into the data and the broadcast tells the rest; the
                // branch without a stick creates the entity itself.
                RoomDataModule.SetLight(assetId, id, Uid, true);
                room.weather_stick = null;
                // The pattern above still holds the stick, so its id can be sent although the room
                // has let go of it.
                Messenger.Broadcast(MsgType.CancleCurWeatherStick, stick.object_id, Here);
            });
        else
            RoomEntityFactory.CreateLightEntity(id, Here, assetId, false, true);
    }

    /// <summary>Whether the weather that somebody made may end.</summary>
    public static void AskForWeather(Action confirm) => RoomResMgr.Ask(UIType.CommonConfirmPanel2, "mine_personalspace_weather_popup_title",
        "mine_personalspace_weather_popup_replace", "mine_personalspace_weather_popup_use", "mine_personalspace_spacepage_popup_rethink", confirm);

    static void PickMusic(string assetId, string id, bool isRemove)
    {
        if (!isRemove)
        {
            RoomResMgr.Instance.LoadSound(assetId, id, Here);
            return;
        }
        // What goes is the music found in the room's data, not the id on the card. Without any,
        // there is nothing to give back or to broadcast.
        if (RoomNewDataUtil.GetDefaultBackgroundMusic(RoomDataModule.RoomInfo) is not { } music)
            return;
        RoomTool.ShowReturnFurnitureTips(music);
        World?.DestroyEntity(RoomEntityFactory.GetEntityUid(Here, music.object_id));
        RoomDataModule.GetRoomInfo<RoomInfoNew>().BackgroundMusic = null;
        RoomDataModule.BroadcastSelectedIds();
    }

    /// <summary>The weather, or a wall of the chosen cube.</summary>
    static void TakeDown(ItemCategory category, bool tells)
    {
        if (category == ItemCategory.Weather && RoomDataModule.GetRoomInfo<RoomInfoNew>() is { Climate: { } climate } room)
        {
            // The tip and the uid need the record, so it is cleared after them.
            RoomTool.ShowReturnFurnitureTips(climate);
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(Here, climate.object_id));
            room.Climate = null;
            RoomDataModule.BroadcastSelectedIds();
        }
        else if (category is ItemCategory.LeftWall or ItemCategory.RightWall)
        {
            var cube = RoomDataModule.GetSpaceInfoByIndex(RoomDataModule.CurSelectSpaceIndex);
            // A cube without this wall skips the tip, the entity and the view, but the record is
            // still cleared and the selection sent out again.
            if ((category == ItemCategory.LeftWall ? cube?.WallLeft : cube?.WallRight) is { } wall)
            {
                if (tells)
                    RoomTool.ShowReturnFurnitureTips(wall);
                World?.DestroyEntity(RoomEntityFactory.GetEntityUid(Here, wall.object_id));
                RoomTool.GetSpaceView(cube)?.RemoveView(category);
            }
            RoomDataModule.RemoveOtherObj(category);
            RoomDataModule.BroadcastSelectedIds();
        }
        // Reached by other categories too, for which nothing has been taken down.
        RoomUtil.RefreshAllWalls(Here);
        World?.GetCWindowMgr(Here)?.SelectLightWindow();
    }

    void OnBtnRoomEditorPanelMoreItemClick(List<AssetUIItemToView> items, bool isRemove)
    {
        // A missing list counts as an empty one. Clothes, dresses, lights and music are passed
        // over, yet the walls are refreshed after them as well.
        foreach (var item in items ?? [])
        {
            var category = (ItemCategory)item.category;
            if (!IsClothing(item.asset_id) && category is not (ItemCategory.Dress or ItemCategory.Light or ItemCategory.BackgroundMusic))
            {
                if (isRemove)
                    TakeDown(category, false);
                else
                    RoomResMgr.Instance.LoadManual_Add(item.asset_id, "", item.object_id, item.isVip);
            }
            RoomUtil.RefreshAllWalls(Here);
        }
    }

    void EditPicture(string objectId, FunctionType type)
    {
        if (type == FunctionType.video)
        {
            // A video whose id contains "sku" doesn't open, nor does one that isn't complete yet.
            if (!objectId.Contains("sku") && World.GetCVideoView(objectId, Here) is { } video && video.IsComplete())
                UIManager.Instance.ShowUI(UIType.RoomVideoPanel, video);
            return;
        }
        // Frames and posters share the photo frame view; PhotoBoard has its own. A missing or
        // incomplete view opens no editor.
        CPictureView view = type == FunctionType.PhotoBoard ? World.GetCPhotoBoardView(objectId, Here) : World.GetCPhotoFrameView(objectId, Here);
        if (view?.IsComplete() == true)
            ContainerMod.EnterEdit(new RoomEditStrategy().BuilderPhotoStrategy(view));
    }

    static void EditPhotoWall(string objectId)
    {
        // It has to be bought first.
        if (!objectId.Contains("sku"))
            NetManager.Instance.RoomNet.OpenNativePhotoWallEditPanel(Here, objectId);
    }

    void OnBtnEdit()
    {
        if (_furnitureId == null || World?.GetCFurnitureData(_furnitureId, Here) is not { FurnitureConf: { } conf } data)
            return;
        // The account check calls back later, and another tap may have changed _furnitureId by
        // then. The copy keeps the edit on the thing it was asked for.
        string id = _furnitureId;
        switch ((FunctionType)conf.functionType)
        {
            case FunctionType.PhotoFrame or FunctionType.Poster:
                RoomMgr.Instance.OnAccountStateTipsAction(Uid, () =>
                {
                    EditPicture(id, (FunctionType)conf.functionType);
                    RoomEditPanel.ClickEditDetailBussinessTrack(id);
                });
                break;
            case FunctionType.ColorCube:
                Messenger.Broadcast(MsgType.ColorPanelShow, id);
                break;
            case FunctionType.PhotoBoard or FunctionType.video:
                EditPicture(id, (FunctionType)conf.functionType);
                break;
            case FunctionType.PhotoWall:
                EditPhotoWall(id);
                break;
        }
        // Message boards are known by their furniture type, not their function type, so this is
        // asked apart from the switch. The panel opens for the owner of the board, who may be
        // somebody else.
        if (conf.furnitureType == nameof(FURNITURETYPE.messageboard))
            UIManager.Instance.ShowUI(UIType.RoomNoteFoldPanel, data.RoomObjInfo.owner_userid);
    }
}
