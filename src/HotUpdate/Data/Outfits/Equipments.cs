using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace App.Data.Models;

/// <summary>An outfit: clothes by status, face parts, stickers, colours.</summary>
public class Equipments
{
    public Dictionary<string, DressPropertyItem<string>> dress = [];
    public List<string> facial = [];
    public List<string> sticker = [];
    public List<Color_info> color_info = [];
    public List<Color_info> clolor_shade_info = [];

    /// <summary>1 for the other way of colouring.</summary>
    public int qv_model;

    /// <summary>Reads the packed form; an empty outfit when that can't be read.</summary>
    public static Equipments GetEquipmentsFromGzip(string text, object userData)
    {
        try
        {
            return Json.Read<Equipments>(CompressUtility.GZipDeCompress(text)) ?? new();
        }
        catch (Exception e)
        {
            YLog.Error($"{e}\t{(userData is ValueType ? userData : Json.Write(userData))}");
            return new();
        }
    }

    public List<string> GetAssetIds() =>
        [.. (facial ?? []).Concat(sticker ?? []).Concat((dress ?? []).Values.SelectMany(d => d?.item ?? [])).Distinct()];

    public string DebugStr()
    {
        var text = new StringBuilder();
        foreach (var (status, worn) in dress ?? [])
        {
            text.Append(status).Append(":\n");
            foreach (string id in worn?.item ?? [])
                text.Append("   dress=assetId:").Append(id).Append(" path:").Append(AssetUtility.LoadAssetItemResourcePath(id)).Append('\n');
        }
        return text.ToString();
    }
}

/// <summary>An outfit as it is saved.</summary>
public class UserDressupProfile
{
    public Equipments user_profile;
}
