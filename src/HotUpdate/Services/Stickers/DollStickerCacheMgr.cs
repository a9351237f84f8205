using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using KivoroFramework.Utility;

namespace KivoroFramework;

/// <summary>Sticker pictures that were taken already, until the user looks different.</summary>
public partial class DollStickerCacheMgr : Singleton<DollStickerCacheMgr>
{
    public enum NotifyType { Get, Set, Delete }

    const string SaveFloder = "Screenshot/ScreenshotDollSticker";

    readonly DollStickerLoadJsonHelper tables = new();

    // Each table's text as it was seen last.
    Dictionary<string, string> ExcelDataDictionary;

    public static string GetExcelCacheKey() => DollStickerConstant.ExcelDataCacheKey + DataManager.GetMyUid();

    public string GetRootSaveDir() => Dirs.DataDir(SaveFloder);

    public string GetTypeIdDir(int typeId) => Path.Combine(GetRootSaveDir(), typeId.ToString(CultureInfo.InvariantCulture));

    /// <summary>Null when nothing is remembered.</summary>
    public Dictionary<string, string> GetDictionary() => ExcelDataDictionary ??= LocalStorage.GetObject<Dictionary<string, string>>(GetExcelCacheKey());

    public void NotifyDictionary(string table, string json)
    {
        if (string.IsNullOrEmpty(table) || string.IsNullOrEmpty(json))
            return;
        ExcelDataDictionary = GetDictionary() ?? [];
        ExcelDataDictionary[table] = json;
        NotifyAllExcelData(NotifyType.Set);
    }

    public void NotifyAllExcelData(NotifyType type)
    {
        try
        {
            if (type == NotifyType.Get)
                GetDictionary();
            else if (type == NotifyType.Set)
                LocalStorage.SetObject(GetExcelCacheKey(), ExcelDataDictionary);
            else
                Forget();
        }
        catch (Exception e)
        {
            YLog.Error(e.Message);
        }
    }

    void Forget()
    {
        ExcelDataDictionary = null;
        CacheStorageUtil.Delete(DollStickerConstant.StatusCacheKey);
        LocalStorage.Delete(GetExcelCacheKey());
        Discard(GetRootSaveDir());
    }

    public static void Discard(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        // New pictures may come while the old ones are still being deleted.
        string old = $"{folder}.{Guid.NewGuid():N}";
        Directory.Move(folder, old);
        System.Threading.Tasks.Task.Run(() => Directory.Delete(old, true));
    }

    /// <summary>Whether the table is another one than last time; from now on it isn't.</summary>
    public bool IsExcelUpdated(string table)
    {
        string now = tables.LoadJsonString(table);
        if (GetDictionary()?.GetValueOrDefault(table ?? "") == now)
            return false;
        NotifyDictionary(table, now);
        return true;
    }

    /// <summary>Hands over what is there; answers the page with what still has to be taken, or null.</summary>
    public DollStickerEntity ReadCache(string typeFolder, DollStickerEntity page)
    {
        var missing = new List<SnapShotShareData.OneDollStickerEntity>();
        foreach (var sticker in page.list)
        {
            sticker.type_id = page.type_id;
            if (NameOf(sticker) is { } name && File.Exists(Path.Combine(typeFolder, name)))
                Send(sticker, Path.Combine(typeFolder, name));
            else
                missing.Add(sticker);
        }
        YLog.Debug($"Stickers to take: {missing.Count} of {page.list.Count}");
        if (missing.Count == 0)
            return null;
        page.list = missing;
        return page;
    }

    /// <summary>Names come from a server: null for what isn't a plain one.</summary>
    public static string NameOf(SnapShotShareData.OneDollStickerEntity sticker) =>
        $"{sticker.photo_id}_{sticker.update_at}.png" is var name && name == Path.GetFileName(name) ? name : null;

    // Written where stickers are taken.
    partial void Send(SnapShotShareData.OneDollStickerEntity sticker, string path);

    public void ReleaseAll() => tables.ReleaseAll();
}
