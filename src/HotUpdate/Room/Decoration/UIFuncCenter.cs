/*
 * Joins the messages of the decoration panel to the code that carries them out, and holds the
 * turning and removing of furniture. The constructor subscribes every handler through one
 * Lifetime, and Dispose ends them together, so an instance that isn't disposed goes on answering.
 * SelectEquip sets _furnitureId, on which turning, deleting and editing rely. What leaves the room
 * passes through TakeOut, which drops the records and entities and tells what the owner has free
 * again.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>A thing of a menu, on its way into the room or out of it.</summary>
public class AssetUIItemToView
{
    public string asset_id, object_id;

    /// <summary>An <see cref="ItemCategory"/>.</summary>
    public int category;
    public bool isVip;
}

/// <summary>Does what the decoration panel and the brushes ask for, as long as the panel is open. They ask by messages.</summary>
public partial class UIFuncCenter : IDisposable
{
    readonly Lifetime life = new();

    /// <summary>What was tapped last.</summary>
    string _furnitureId;

    static RoomDataModule RoomDataModule => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static RoomNet Net => NetManager.Instance.RoomNet;
    /// <summary>
    /// Read anew at each use, so it follows the current room. Code that runs later and means the
    /// old room has to copy it first.
    /// </summary>
    static string Here => RoomDataModule.SpaceId;
    static string Uid => DataManager.GetMyUid();

    public UIFuncCenter()
    {
        life.Hear<string>(MsgType.SelectEquip, id => _furnitureId = id);
        life.Hear(MsgType.UIRotate, OnBtnRotate);
        life.Hear<string>(MsgType.UIDelete, OnBtnDelete);
        life.Hear<GridItemSet>(MsgType.UIDeleteHierarchy, OnBtnDeleteHierarchy);
        life.Hear<HashSet<string>>(MsgType.UIDeleteFurnitures, DeleteFurnitures);
        life.Hear<AssetUIItemToView, bool>(MsgType.RoomEditorPanelItemClick, OnBtnRoomEditorPanelItemClick);
        life.Hear<List<AssetUIItemToView>, bool>(MsgType.RoomClickMoreItemClick, OnBtnRoomEditorPanelMoreItemClick);
        life.Hear(MsgType.UIEdit, OnBtnEdit);
        life.Hear(MsgType.UIFullScreen, () => Messenger.Broadcast(MsgType.ChangeRoomCameraStateFullScreen));
        life.Hear(MsgType.UIFullScreenToBefore, () => Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true));
        life.Hear<List<(ItemCategory, string)>>(MsgType.CancelItemDownLoad, _ => RoomResMgr.Instance.CancelLoad());
        // A method passed like this is bound to the RoomNet of this moment, as Apply2Global below
        // is to its manager. The lambdas look theirs up when the message comes.
        life.Hear<bool>(MsgType.NoticeNativeRoomEditPanelState, Net.NoticeNativeRoomEditPanelState);
        life.Hear<string>(MsgType.RoomEditorPanelSpaceItemClick, id => YLog.Error("Nobody puts whole spaces into rooms: " + id));
        life.Hear(MsgType.RoomEditorPanelSpaceAddClick, () => YLog.Error("Nobody keeps a space this way"));

        life.Hear(MsgType.UISave, OnUISave);
        life.Hear(MsgType.UICancelSave, OnUICancelSave);
        life.Hear<bool>(MsgType.UIReset, OnBtnReset);

        life.Hear<(int, Color, bool)>(MsgType.RoomEditorPanelItemColorChange, change => OnUIRoomEditorPanelItemColorChange(change, false));
        life.Hear<(int, Color, bool)>(MsgType.RoomEditorPanelItemColorClick, OnRoomEditorPanelItemColorClick);
        life.Hear<string, ColorParam>(MsgType.CubeColorChange, OnCubeColorChange);
        life.Hear<string>(MsgType.UIColorSaveCube, OnBtnUICubeColorSave);
        life.Hear<string, ColorParam>(MsgType.UIColorCancelSaveCube, OnBtnUICubeColorCancelSave);
        life.Hear<ItemCategory, ColorParam, RoomSpaceInfo>(MsgType.UIColorSaveWallFloorEnv, OnWallFloorColorSave);
        life.Hear<ItemCategory, ColorParam, RoomSpaceInfo>(MsgType.UIColorCancelSaveWallFloorEnv, OnWallFloorColorCancelSave);
        life.Hear<ColorParam>(MsgType.UICollectColor, OnUICollectColor);
        life.Hear<(int, int)>(MsgType.UIColorDelete, OnUIColorDelete);

        life.Hear(MsgType.ExtendSpace, AddSpace);
        life.Hear(MsgType.RecycleSpace, RemoveCube);
        life.Hear<int>(MsgType.Apply2Global, RoomResMgr.Instance.Apply2Global);
        life.Hear<SpacePurchaseSate>(MsgType.SpacePurchaseStateRefresh, OnSpacePurchaseStateRefresh);
    }

    public void Dispose() => life.End();

    /// <summary>
    /// Things outside the room turn by their own record, the others by the grid, which may move
    /// neighbours or push things out.
    /// </summary>
    void OnBtnRotate()
    {
        if (_furnitureId == null)
            return;
        var data = World?.GetCFurnitureData(_furnitureId, Here);
        if (data is { FurnitureInfo: FurnitureInfoOutRoom outside, FurnitureConf: not null } && World.GetCFurnitureView(_furnitureId, Here) != null)
        {
            // Four steps lead back to the start: Zero, Turn1, Turn2, Turn3, Zero. Another value
            // stays as it is.
            outside.Rotation = outside.Rotation switch
            {
                ObjRotation.Zero => ObjRotation.Turn1, ObjRotation.Turn1 => ObjRotation.Turn2, ObjRotation.Turn2 => ObjRotation.Turn3,
                ObjRotation.Turn3 => ObjRotation.Zero, var other => other,
            };
            return;
        }
        if (World?.GetCRoomGrid(Here) is not { } grid)
            return;
        // RotateAside is tried once the plain turn has failed, and fills both lists anew. The
        // message appears if neither finds room.
        if (!RoomTool.RotateFurniture(_furnitureId, out var rotated, out var dropped)
            && !grid.RotateAside(RoomEntityFactory.GetEntityUid(Here, _furnitureId), out rotated, out dropped))
        {
            UIManager.Instance.ShowMessageWithKey("room_decorate_no_turn");
            return;
        }
        // The grid has the new places by now; they are copied into the furniture's data, or the
        // two would disagree. A uid without data is passed over.
        foreach (string uid in rotated)
            if (World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(uid), Here) is { } turned)
                turned.Placement = grid.GetInfo(uid).Placement;
        // What found no place after the turn leaves the room like anything deleted.
        if (dropped.Count > 0)
            DeleteFurnitures(dropped);
    }

    void OnBtnDelete(string spaceId)
    {
        RoomTool.DeleteFurniture(spaceId, _furnitureId);
        RoomUIBuryPoint.RecycleCardSoft();
    }

    public static void DeleteFurniture(string spaceId, string objectId) => RoomTool.DeleteFurniture(spaceId, objectId);

    void OnBtnDeleteHierarchy(GridItemSet set)
    {
        if (set == null)
            return;
        // The uids are copied into a list first, because the grid lets go of the root before
        // TakeOut goes through them.
        DeleteFurnitureWithChild(RoomEntityFactory.GetObjectIdByUID(set.Root), [.. set.All()]);
        Messenger.Broadcast(MsgType.SetSelectFuncBtnActive, false);
    }

    static void DeleteFurnitureWithChild(string rootId, List<string> uids)
    {
        // With this check passed, World isn't null in the lines below.
        if (string.IsNullOrEmpty(rootId) || World?.GetCFurnitureData(rootId, Here) == null)
            return;
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        // Its entities end with the records: those tell what goes back to whom.
        World.GetCRoomGrid(Here)?.RemoveStrict(RoomEntityFactory.GetEntityUid(Here, rootId));
        var freed = TakeOut(uids);
        World.GetCWindowMgr(Here)?.SelectLightWindow();
        RoomDataModule.BroadcastSelectedIds();
        // Sent even when nothing came free, unlike in DeleteFurnitures.
        Messenger.Broadcast(MsgType.RecoveryItemIdsChanged, freed);
    }

    /// <summary>By their uids.</summary>
    public static void DeleteFurnitures(IEnumerable<string> uids)
    {
        if (uids == null)
            return;
        var freed = TakeOut([.. uids]);
        RoomDataModule.BroadcastSelectedIds();
        if (freed.Count > 0)
            Messenger.Broadcast(MsgType.RecoveryItemIdsChanged, freed);
    }

    /// <summary>
    /// Takes the message's type. The cast picks the overload above; without it this method would
    /// call itself without end.
    /// </summary>
    static void DeleteFurnitures(HashSet<string> uids) => DeleteFurnitures((IEnumerable<string>)uids);

    /// <summary>Returns what its owner has free again.</summary>
    static List<(string, string, bool)> TakeOut(List<string> uids)
    {
        // Two rounds are needed. The first notes id, asset and kind while the data is there, then
        // drops record and entity; the second releases the ids when all of them have left the
        // room.
        List<(string, string, bool)> freed = [];
        List<(string Id, string AssetId, bool IsOrnament)> gone = [];
        foreach (string uid in uids)
        {
            string id = RoomEntityFactory.GetObjectIdByUID(uid);
            if (World?.GetCFurnitureData(id, Here)?.RoomObjInfo is { } info)
                gone.Add((id, info.asset_id, info is OrnamentInfo));
            else
                YLog.Error("Room | no data of what leaves the room, furnitureId = " + uid);
            RoomDataModule.Remove(id);
            World?.DestroyEntity(uid);
        }
        // What was on trial goes first, or it would be given an owned one.
        foreach (var (id, assetId, isOrnament) in gone.OrderBy(g => RoomResMgr.Instance.IsNonPurchasedSkuObjectId(g.Id) ? 0 : 1))
            if (RoomResMgr.Instance.Release(assetId, id))
                freed.Add((id, assetId, isOrnament));
        return freed;
    }

    /// <summary>
    /// For things outside the furniture records, such as the background. An empty uid means that no
    /// entity stands; the record goes all the same.
    /// </summary>
    public static void DeleteOther(string uid, ItemCategory category)
    {
        if (!string.IsNullOrEmpty(uid))
            World?.DestroyEntity(uid);
        RoomDataModule.RemoveOtherObj(category);
    }
}
