using Engine;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>Outfits for those who have none, by region.</summary>
public class KVData
{
    public AvatarDressupInfoMsgNew defaultClothJson { get; set; }
    public AvatarDressupInfoMsgNew defaultClothJsonjp { get; set; }
    public AvatarDressupInfoMsgNew defaultClothJsonsg { get; set; }
    public AvatarDressupInfoMsgNew defaultClothJsontw { get; set; }
    public AvatarDressupInfoMsgNew defaultClothJsonph { get; set; }
    public AvatarDressupInfoMsgNew defaultClothJsonth { get; set; }
    public AvatarDressupInfoMsgNew defaultClothJsonmy { get; set; }
}

public class LocalConfigModule
{
    const string Path = "Assets/GameRes/Config/DefaultClothConfig/kvdata.txt";

    string region = "", kvDataJson;
    Material defaultBodyBase, defaultHeadBase;
    bool missingReported;

    /// <summary>The caller's own copy; empty as long as the packages can't give the file.</summary>
    public AvatarDressupInfoMsgNew GetDefaultDressupInfoClass()
    {
        var all = Read();
        var outfit = (region switch
        {
            "jp" => all?.defaultClothJsonjp,
            "sg" => all?.defaultClothJsonsg,
            "my" => all?.defaultClothJsonmy,
            "th" => all?.defaultClothJsonth,
            "ph" => all?.defaultClothJsonph,
            "tw" => all?.defaultClothJsontw,
            _ => null,
        }) ?? all?.defaultClothJson ?? new();
        outfit.property_list ??= new();
        return outfit;
    }

    KVData Read()
    {
        if (string.IsNullOrEmpty(kvDataJson ??= Load()))
            return null;
        try
        {
            return Json.Read<KVData>(kvDataJson);
        }
        catch (JsonException e)
        {
            YLog.Error(e, Path);
            kvDataJson = "";
            return null;
        }
    }

    public Material GetDefaultBodyBaseMat() => defaultBodyBase;

    public Material GetDefaultHeadBaseMat() => defaultHeadBase;

    string Load()
    {
        TextAsset file = null;
        if (ResourcesMgr.HasAsset(Path))
        {
            var handle = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>(Path);
            file = handle.GetAssetObject<TextAsset>();
            string text = file == null ? null : file.Text;
            ResourcesMgr.ReleaseAssetHandle(handle, "");
            if (text != null)
                return text;
        }
        if (!missingReported)
            YLog.Error("LocalConfigModule kvdata.txt is null!");
        missingReported = true;
        return null;
    }
}
