/*
 * Keeps one table per row type, read from a bundle file that bears the type's name. Every way in
 * goes through Load, which does nothing once the table is there. A failed read leaves the table
 * null, so the next call tries again and logs again.
 */
using System;
using System.Collections.Generic;

namespace AssetCfg;

/// <summary>The art catalogue's rows of one type by asset id. Read once, when first asked for; shared with all callers.</summary>
public static class AssetConfig<T> where T : class
{
    const string Folder = "Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/ResData/";

    static DataFormat format;
    static Dictionary<string, T> _resStringTable;

    /// <summary>
    /// Runs once for each T, so each row type registers a reset for its own table.
    /// </summary>
    static AssetConfig() => TestReset.Register(static () => _resStringTable = null);

    static string Path => Folder + typeof(T).Name + ".bytes";

    /// <summary>During a start other packages are there before the catalogue's.</summary>
    public static bool IsThere => ResourcesMgr.HasAsset(Path);

    public static void Preload() => Load();

    public static void Reload() => Load();

    public static T Get(string id)
    {
        if (string.IsNullOrEmpty(id))
        {
            YLog.Error("id:" + id + " is is null or empty");
            return null;
        }
        // The lookup uses the id that CheckAssetId gives back, not the caller's own.
        id = ResourcesMgr.CheckAssetId(id);
        // Null both when the table couldn't be read and when the id isn't in it; the latter isn't
        // logged here.
        return GetAll()?.GetValueOrDefault(id);
    }

    /// <summary>The catalogue itself; null while there is none.</summary>
    public static Dictionary<string, T> GetAll()
    {
        Load();
        return _resStringTable;
    }

    static void Load()
    {
        if (_resStringTable != null)
            return;
        string path = Path;
        // Without a launcher, or in another play mode than Host, nothing is loaded and the empty
        // handle leads to the failure branch below.
        var handle = YooAssetLauncher.instance != null && YooAssetLauncher.instance.playMode == PlayMode.Host ? ResourcesMgr.LoadAssetSyncByHandle<TextAsset>(path) : null;
        var asset = handle?.GetAssetObject<TextAsset>();
        if (asset == null || asset.Bytes.Length == 0)
        {
            YLog.Error(" load " + path + " fail");
        }
        else
        {
            try
            {
                _resStringTable = format == DataFormat.Binary ? CatalogueFile.Read<T>(asset.Bytes) : Utility.DeserializeValue<Dictionary<string, T>>(asset.Bytes, format);
            }
            catch (Exception e)
            {
                // A broken file doesn't throw at the caller: the table stays null, and the check
                // below logs a second line.
                YLog.Error(e, path);
            }
            if (_resStringTable == null)
                YLog.Error($"load AssetItemConfig {typeof(T).FullName} failed!!!");
        }
        // Only after parsing, which needs the asset's bytes; a failed parse comes through here
        // too.
        ResourcesMgr.ReleaseAssetHandle(handle, "");
    }
}
