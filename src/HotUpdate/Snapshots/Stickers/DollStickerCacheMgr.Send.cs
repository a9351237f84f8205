/*
 * Sends a sticker's path onward as a success, flagged true where DollStickerSnapshot passes false.
 */
namespace KivoroFramework;

public partial class DollStickerCacheMgr
{
    partial void Send(SnapShotShareData.OneDollStickerEntity sticker, string path) =>
        DollStickerSnapshotTask.SendDollStickerToNA(sticker.type_id, sticker.photo_id, path, true, DollStickerSnapshotTask.CodeSuccess);
}
