using System.Collections.Generic;

/// <summary>Texts out of the asset packages, kept until they are released together.</summary>
public class DollStickerLoadJsonHelper
{
    const string Folder = "Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/Jsons/";

    readonly Dictionary<string, string> texts = [];
    readonly List<AssetHandleWrapper> handles = [];

    /// <summary>A table by its name; null for a name that is none.</summary>
    public string LoadJsonString(string table)
    {
        // It comes from a server's page.
        if (string.IsNullOrEmpty(table) || table.Contains('/') || table.Contains('\\') || table.Contains(".."))
            return null;
        if (!texts.TryGetValue(table, out string text))
            texts.Add(table, text = ReadJsonWithPath($"{Folder}{table.ToLowerInvariant()}.json"));
        return text;
    }

    /// <summary>Empty for a missing asset.</summary>
    public string ReadJsonWithPath(string path)
    {
        var handle = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>(path);
        handles.Add(handle);
        if (handle.GetAssetObject<TextAsset>() is { } asset)
            return asset.Text;
        YLog.Error("DollStickerLoadJsonHelper ReadJsonWithPath finalPath is null " + path);
        return "";
    }

    public void ReleaseAll()
    {
        foreach (var handle in handles)
            ResourcesMgr.ReleaseAssetHandle(handle, nameof(DollStickerLoadJsonHelper));
        handles.Clear();
        texts.Clear();
    }
}
