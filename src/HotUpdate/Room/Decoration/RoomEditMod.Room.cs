/*
 * Fills in the partial methods through which RoomEditMod reaches the room, the panel and the
 * server. Results go to the static callbacks of RoomEditPanel, if they are set, and questions are
 * answered through the ref argument.
 */
using KivoroFramework;

namespace App.Data.Models;

// What the decoration menus' store asks of the room, and tells.
public partial class RoomEditMod
{
    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    /// <summary>The room's colour now, by category.</summary>
    public System.Collections.Generic.Dictionary<int, Color> GetCurColorCache() => Room.GetSelectColor();

    partial void ShowMenus(DecorationMenuMsg msg) => RoomEditPanel.CategoryListCallBack?.Invoke(msg);

    partial void ShowPage(bool isSuccess, int menuId, int cardCount) => RoomEditPanel.CategoryAssetListCallBack?.Invoke(isSuccess, menuId, cardCount);

    /// <summary>
    /// For an object that isn't found the owner counts as null, which doesn't match an existing
    /// uid.
    /// </summary>
    partial void AskIfMine(string objectId, ref bool isMine) => isMine = Room.GetRoomObjInfoFromCatch(objectId)?.owner_userid == DataManager.GetMyUid();

    /// <summary>
    /// False as well when the room has no RoomInfoNew.
    /// </summary>
    partial void AskForOutside(ref bool isOutside) => isOutside = Room.GetRoomInfo<RoomInfoNew>()?.GetBlockInfo() != null;

    partial void TellSeen(string assetId) => NetManager.Instance.RoomNet.PutAssetAndCancelNewTagToServer(assetId);
}
