/*
 * Adds cubes to the room and takes them away. Adding asks the room's CRoomSpace for a cube and
 * announces it. Removing goes through CanPerformRemoval, then through what hangs or stands in the
 * cube, which may refuse or ask the player, and ends in ExecuteRemoveSpace. A finished purchase
 * asks the server for the new numbers.
 */
using System.Collections.Generic;
using System.Linq;

// The cubes that the room is made of.
public partial class UIFuncCenter
{
    void AddSpace()
    {
        RoomUIBuryPoint.AddSpaceCard();
        if (RoomDataModule.GetRemainCubeCount() < 1 || World?.GetCRoomSpace(Here) is not { } cubes)
            return;
        cubes.AddSpace(out var added);
        // CRoomSpace may give no cube. Then nobody is told, as the count hasn't changed.
        if (added == null)
            return;
        Messenger.Broadcast(MsgType.SpaceCountChange);
        Messenger.Broadcast(MsgType.NewCubeAdd, added);
    }

    /// <summary>
    /// A missing target or a last cube is refused without a word; the other two refusals show a
    /// message. A couple's room with two cubes stops at the first of them, one with three goes on
    /// to CanRemoveSpace.
    /// </summary>
    static bool CanPerformRemoval(RoomSpaceInfo target, List<RoomSpaceInfo> spaces)
    {
        if (target == null || spaces is not { Count: > 1 })
            return false;
        string refusal = spaces.Count == 2 && RoomUtil.IsCoupleRoom ? "mine_personalspace_decorate_toast_norecyclingcell"
            : !RoomDataModule.CanRemoveSpace(target, spaces) ? "mine_personalspace_decorate_toast_norecyclingmidcell" : null;
        if (refusal != null)
            UIManager.Instance.ShowMessageWithKey(refusal);
        return refusal == null;
    }

    void RemoveCube()
    {
        var (target, spaces) = (ChosenCube, RoomDataModule.RoomInfo?.GetSpaceInfos());
        if (!CanPerformRemoval(target, spaces) || World?.GetCRoomSpace(Here) is not { } cubes)
            return;
        // The calls below fill these lists, whose owners decide what happens. Somebody else's
        // photo wall or note board stops the removal, and photos are looked at first.
        List<FurnitureWallIndex> photos = [], boards = [];
        bool hasPhotos = RoomTool.IsHavePhotoWall(target.Index, Here, photos);
        RoomTool.IsHaveNoteBoard(target.Index, Here, boards);
        if (photos.Exists(p => p.ownerId != Uid))
            UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_picturewall_cannot");
        else if (boards.Exists(b => b.ownerId != Uid))
            UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_note_cannot");
        else if (!hasPhotos && World.GetCRoomGrid(Here)?.GetEntityInCell(FurnitureHelper.SpacePos2CellPos(target))?.All().Any() == true)
            RoomResMgr.Ask(UIType.CommonConfirmPanel2, "room_decorate_cube_away", "room_decorate_cube_away_more", "global_popupbutton_general_center_confirm",
                "global_popupbutton_general_center_think", () => ExecuteRemoveSpace(cubes, target, spaces));
        else if (!hasPhotos)
            ExecuteRemoveSpace(cubes, target, spaces);
        else
            RoomResMgr.AskToUnload(() =>
            {
                // The photos come down first, while their cube still stands.
                RoomTool.TakePhotosDown(photos.Select(p => p.objectId), Here);
                ExecuteRemoveSpace(cubes, target, spaces);
            });
    }

    static void ExecuteRemoveSpace(CRoomSpace cubes, RoomSpaceInfo target, List<RoomSpaceInfo> spaces)
    {
        // Listeners hear of it before the cube goes, so they can still look it up by its index.
        Messenger.Broadcast(MsgType.DeleteSpace, target.Index);
        cubes.RemoveSpace(target, out _, out _);
        // The choice moves to a cube near the old place, or the chosen index would point at the
        // removed one. Its view may be missing; then the index alone is set.
        if (RoomDataModule.GetNearCube(target.Position, spaces) is { } near)
        {
            RoomDataModule.CurSelectSpaceIndex = near.Index;
            if (RoomTool.GetSpaceView(near) != null)
                RoomTool.SelectSpace(near.Index);
        }
        RoomUtil.RefreshAllWalls(Here);
        World.GetCWindowMgr(Here)?.SelectLightWindow();
        Messenger.Broadcast(MsgType.SpaceCountChange);
    }

    void OnSpacePurchaseStateRefresh(SpacePurchaseSate state)
    {
        // Success asks for both the wares and the cubes, SnapShotIdError for the wares alone.
        if (state is SpacePurchaseSate.Success or SpacePurchaseSate.SnapShotIdError)
            Net.GetSkuRoomMsg();
        if (state == SpacePurchaseSate.Success)
            Net.GetCubeMsg(RoomDataModule.Uid, Here);
    }
}
