/*
 * Reads the table of default asset ids at its first use and keeps it in a static field. The server
 * environment picks the production or the test file at that moment, so a later change of
 * environment leaves a loaded table as it is.
 */
using System.Collections.Generic;

/// <summary>Catalogue ids that stand where nothing was chosen.</summary>
public static class BasicResources
{
    const string Folder = "Assets/IncludeRes/ExportBundle/ab_setting/ApartmentAndRoomSetting/Conf/";

    static Dictionary<string, string> _defaultItemAssetId;

    /// <summary>
    /// Dropping the table makes the next read load it again.
    /// </summary>
    static BasicResources() => TestReset.Register(static () => _defaultItemAssetId = null);

    public static string DefaultAssetIdPath => DataManager.Instance.GlobalModel.GetServerEnv() is "prod" or "pre" or "prodpkg0"
        ? "default_asset_id_pro.txt"
        : "default_asset_id_test.txt";

    public static Dictionary<string, string> DefaultItemAssetId => _defaultItemAssetId ??= Load();

    /// <summary>Null for an unknown name.</summary>
    public static string GetDefaultAssetId(string name) => DefaultItemAssetId.GetValueOrDefault(name);

    static Dictionary<string, string> Load()
    {
        var handle = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>(Folder + DefaultAssetIdPath);
        string text = handle.GetAssetObject<TextAsset>().Text;
        // The text is taken out first, because the asset shouldn't be reached through a released
        // handle.
        handle.Release();
        return Json.Read<Dictionary<string, string>>(text);
    }
}
