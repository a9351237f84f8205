using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Text;

namespace App.Data.Models;

/// <summary>An outfit: clothes by status, face parts, stickers, colours.</summary>
public class Equipments
{
    /// <summary>Far more than any outfit, and little enough for a text from somebody else.</summary>
    const int LongestText = 4 << 20;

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
            return Json.Read<Equipments>(Unpack(text)) ?? new();
        }
        catch (Exception e)
        {
            YLog.Error($"{e}\t{(userData is ValueType ? userData : Json.Write(userData))}");
            return new();
        }
    }

    static string Unpack(string text)
    {
        using var from = new GZipStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress);
        var to = new MemoryStream();
        byte[] buffer = new byte[4096];
        for (int count; (count = from.Read(buffer)) > 0;)
        {
            to.Write(buffer, 0, count);
            if (to.Length > LongestText)
                throw new InvalidDataException("too long for an outfit");
        }
        return Encoding.UTF8.GetString(to.GetBuffer(), 0, (int)to.Length);
    }

    public List<string> GetAssetIds() =>
        [.. (facial ?? []).Concat(sticker ?? []).Concat((dress ?? []).Values.SelectMany(d => d?.item ?? [])).Distinct()];

    public string DebugStr()
    {
        var text = new StringBuilder();
        foreach (var (status, worn) in dress)
        {
            text.Append(status).Append(":\n");
            foreach (string id in worn.item)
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
