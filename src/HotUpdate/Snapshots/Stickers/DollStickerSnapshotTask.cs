using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using KivoroFramework;
using Newtonsoft.Json.Linq;

/// <summary>The signed-in user's stickers of one tab. Each is announced when it is there; what was taken earlier comes at once.</summary>
public class DollStickerSnapshotTask : SnapshotTaskBase
{
    public const int CodeSuccess = 0, CodeFail = -1;

    DollStickerEntity _dollStickerEntity;

    public override SnapshotStartupMode SnapshotStartupMode => SnapshotStartupMode.Single;
    public override string ActionName => "RawData";

    public override Task OnPrepare()
    {
        _dollStickerEntity = InputParam?.ToObject<DollStickerEntity>();
        return Task.CompletedTask;
    }

    public override async Task OnTake()
    {
        var page = _dollStickerEntity;
        page?.list?.RemoveAll(static sticker => sticker == null);
        if (page?.list is not { Count: > 0 })
            return;
        var cache = DollStickerCacheMgr.Instance;
        Life.OnEnd(cache.ReleaseAll);
        CheckStatus();
        string folder = cache.GetTypeIdDir(page.type_id);
        // A changed table asks for other pictures of the same stickers, also when this run won't get to all of them.
        if (cache.IsExcelUpdated(page.config_table_name))
            DollStickerCacheMgr.Discard(folder);
        if (cache.GetDictionary()?.GetValueOrDefault(page.config_table_name ?? "") is not { Length: > 0 } table)
            throw new InvalidOperationException($"no stickers are described in \"{page.config_table_name}\"");
        if ((page = cache.ReadCache(folder, page)) == null)
            return;
        await new DollStickerSnapshot().SnapshotDollSticker(page, Json.Read<List<DollStickerJsonEntity>>(table), Life);
    }

    /// <summary>Other clothes or another status of the user make all kept pictures old, wherever they were changed.</summary>
    public static void CheckStatus()
    {
        if (DataManager.GetMyAvatarInfo() is not { } me)
            return;
        var now = new DollStickerAssetStatusCache
        {
            Outfit = FileUtility.GetMD5Hash(Encoding.UTF8.GetBytes(Json.Write(me.assetInfo?.GetEquipments()))),
            Anims = [.. (me.statusInfo?.statusConf?.post?.AnimGroup?.GetAllAnimInfos() ?? []).Select(a =>
                new App.Data.Models.PostAnimItemModel { AssetId = a.AssetId, Index = a.Index })],
        };
        if (now.IsEqualTo(CacheStorageUtil.Load<DollStickerAssetStatusCache>(DollStickerConstant.StatusCacheKey)))
            return;
        DollStickerCacheMgr.Instance.NotifyAllExcelData(DollStickerCacheMgr.NotifyType.Delete);
        CacheStorageUtil.Save(DollStickerConstant.StatusCacheKey, now);
    }

    /// <summary>Tells the phone app; nothing when there is no file.</summary>
    public static void SendDollStickerToNA(int typeId, string photoId, string picturePath, bool isFromCache, int code)
    {
        if (!File.Exists(picturePath))
        {
            YLog.Error($"DollSticker Snapshot To Na==>Fail to snapshot :{picturePath} ");
            return;
        }
        NativeManager.SendNativeService(
            "SceneUiUpdateService", "shotCompleted",
            new { code, type_id = typeId, photo_id = photoId, paster_path = picturePath },
            new { sceneName = "StatusShotScene" });
    }
}
