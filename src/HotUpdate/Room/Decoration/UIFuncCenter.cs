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
    readonly List<Action> removals = [];
    bool _desposed;

    /// <summary>What was tapped last.</summary>
    string _furnitureId;

    static RoomDataModule RoomDataModule => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static RoomNet Net => NetManager.Instance.RoomNet;
    static string Here => RoomDataModule.SpaceId;
    static string Uid => DataManager.GetMyUid();

    public UIFuncCenter()
    {
        On<string>(MsgType.SelectEquip, id => _furnitureId = id);
        On(MsgType.UIRotate, OnBtnRotate);
        On<string>(MsgType.UIDelete, OnBtnDelete);
        On<GridItemSet>(MsgType.UIDeleteHierarchy, OnBtnDeleteHierarchy);
        On<HashSet<string>>(MsgType.UIDeleteFurnitures, DeleteFurnitures);
        On<AssetUIItemToView, bool>(MsgType.RoomEditorPanelItemClick, OnBtnRoomEditorPanelItemClick);
        On<List<AssetUIItemToView>, bool>(MsgType.RoomClickMoreItemClick, OnBtnRoomEditorPanelMoreItemClick);
        On(MsgType.UIEdit, OnBtnEdit);
        On(MsgType.UIFullScreen, () => Messenger.Broadcast(MsgType.ChangeRoomCameraStateFullScreen));
        On(MsgType.UIFullScreenToBefore, () => Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true));
        On<List<(ItemCategory, string)>>(MsgType.CancelItemDownLoad, _ => RoomResMgr.Instance.CancelLoad());
        On<bool>(MsgType.NoticeNativeRoomEditPanelState, Net.NoticeNativeRoomEditPanelState);
        On<string>(MsgType.RoomEditorPanelSpaceItemClick, id => YLog.Error("Nobody puts whole spaces into rooms: " + id));
        On(MsgType.RoomEditorPanelSpaceAddClick, () => YLog.Error("Nobody keeps a space this way"));

        On(MsgType.UISave, OnUISave);
        On(MsgType.UICancelSave, OnUICancelSave);
        On<bool>(MsgType.UIReset, OnBtnReset);

        On<(int, Color, bool)>(MsgType.RoomEditorPanelItemColorChange, change => OnUIRoomEditorPanelItemColorChange(change, false));
        On<(int, Color, bool)>(MsgType.RoomEditorPanelItemColorClick, OnRoomEditorPanelItemColorClick);
        On<string, ColorParam>(MsgType.CubeColorChange, OnCubeColorChange);
        On<string>(MsgType.UIColorSaveCube, OnBtnUICubeColorSave);
        On<string, ColorParam>(MsgType.UIColorCancelSaveCube, OnCubeColorChange);
        On<ItemCategory, ColorParam, RoomSpaceInfo>(MsgType.UIColorSaveWallFloorEnv, OnWallFloorColorSave);
        On<ItemCategory, ColorParam, RoomSpaceInfo>(MsgType.UIColorCancelSaveWallFloorEnv, OnWallFloorColorChange);
        On<ColorParam>(MsgType.UICollectColor, OnUICollectColor);
        On<(int, int)>(MsgType.UIColorDelete, OnUIColorDelete);

        On(MsgType.ExtendSpace, AddSpace);
        On(MsgType.RecycleSpace, RemoveCube);
        On<int>(MsgType.Apply2Global, RoomResMgr.Instance.Apply2Global);
        On<SpacePurchaseSate>(MsgType.SpacePurchaseStateRefresh, OnSpacePurchaseStateRefresh);
    }

    void On(int message, Callback handler)
    {
        Messenger.AddListener(message, handler);
        removals.Add(() => Messenger.RemoveListener(message, handler));
    }

    void On<T>(int message, Callback<T> handler)
    {
        Messenger.AddListener(message, handler);
        removals.Add(() => Messenger.RemoveListener(message, handler));
    }

    void On<T, U>(int message, Callback<T, U> handler)
    {
        Messenger.AddListener(message, handler);
        removals.Add(() => Messenger.RemoveListener(message, handler));
    }

    void On<T, U, V>(int message, Callback<T, U, V> handler)
    {
        Messenger.AddListener(message, handler);
        removals.Add(() => Messenger.RemoveListener(message, handler));
    }

    public void Dispose()
    {
        if (_desposed)
            return;
        _desposed = true;
        removals.ForEach(remove => remove());
    }

    void OnBtnRotate()
    {
        if (_furnitureId == null)
            return;
        var data = World?.GetCFurnitureData(_furnitureId, Here);
        if (data is { FurnitureInfo: FurnitureInfoOutRoom outside, FurnitureConf: not null } && World.GetCFurnitureView(_furnitureId, Here) != null)
        {
            outside.Rotation = outside.Rotation switch
            {
                ObjRotation.Zero => ObjRotation.Turn1, ObjRotation.Turn1 => ObjRotation.Turn2, ObjRotation.Turn2 => ObjRotation.Turn3,
                ObjRotation.Turn3 => ObjRotation.Zero, var other => other,
            };
            return;
        }
        if (World?.GetCRoomGrid(Here) is not { } grid)
            return;
        if (!RoomTool.RotateFurniture(_furnitureId, out var rotated, out var dropped)
            && !grid.RotateAside(RoomEntityFactory.GetEntityUid(Here, _furnitureId), out rotated, out dropped))
        {
            UIManager.Instance.ShowMessageWithKey("room_decorate_no_turn");
            return;
        }
        foreach (string uid in rotated)
            if (World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(uid), Here) is { } turned)
                turned.Placement = grid.GetInfo(uid).Placement;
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
        DeleteFurnitureWithChild(RoomEntityFactory.GetObjectIdByUID(set.Root), [.. set.All()]);
        Messenger.Broadcast(MsgType.SetSelectFuncBtnActive, false);
    }

    static void DeleteFurnitureWithChild(string rootId, List<string> uids)
    {
        if (string.IsNullOrEmpty(rootId) || World?.GetCFurnitureData(rootId, Here) == null)
            return;
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        // Its entities end with the records: those tell what goes back to whom.
        World.GetCRoomGrid(Here)?.RemoveStrict(RoomEntityFactory.GetEntityUid(Here, rootId));
        var freed = TakeOut(uids);
        World.GetCWindowMgr(Here)?.SelectLightWindow();
        RoomDataModule.BroadcastSelectedIds();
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

    static void DeleteFurnitures(HashSet<string> uids) => DeleteFurnitures((IEnumerable<string>)uids);

    /// <summary>Returns what its owner has free again.</summary>
    static List<(string, string, bool)> TakeOut(List<string> uids)
    {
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

    public static void DeleteOther(string uid, ItemCategory category)
    {
        if (!string.IsNullOrEmpty(uid))
            World?.DestroyEntity(uid);
        RoomDataModule.RemoveOtherObj(category);
    }
}
