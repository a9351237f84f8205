using System;
using System.IO;
using System.IO.Compression;
using System.Text;
using App.Data.Models;
using Newtonsoft.Json.Linq;

/// <summary>Gzip, with base64 where a text is wanted.</summary>
public static class CompressUtility
{
    const int BufferSize = 4096;

    // Far more than any message, and little enough for one from somebody else.
    const int LongestText = 4 << 20;

    public static byte[] GZipCompress(byte[] bytes)
    {
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress))
            gzip.Write(bytes);
        return packed.ToArray();
    }

    public static byte[] GZipCompress(string text) => GZipCompress(Encoding.UTF8.GetBytes(text));

    public static string GZipCompressStr(string text) => Convert.ToBase64String(GZipCompress(text));

    /// <summary>Throws when it isn't gzip.</summary>
    public static string GZipDeCompress(byte[] press, int len)
    {
        using var gzip = new GZipStream(new MemoryStream(press), CompressionMode.Decompress);
        var text = new MemoryStream();
        byte[] buffer = new byte[len];
        for (int count; (count = gzip.Read(buffer)) > 0;)
        {
            text.Write(buffer, 0, count);
            if (text.Length > LongestText)
                throw new InvalidDataException("a packed text that grows beyond measure");
        }
        return Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
    }

    public static string GZipDeCompress(string dressData) => GZipDeCompress(Convert.FromBase64String(dressData), BufferSize);

    /// <summary>An empty outfit when the text can't be read.</summary>
    public static Equipments GetEquipments(string gzip, object userData = null) => Equipments.GetEquipmentsFromGzip(gzip, userData);

    /// <summary>The message packed inside {"gzip_data"}; false without one.</summary>
    public static bool TryGetGZipMsg<T>(string gZip, out T message)
    {
        message = default;
        if (string.IsNullOrEmpty(gZip) || Json.Parse(gZip) is not JObject reply)
            return false;
        string packed = (string)(reply["gzip_data"] ?? reply["GZipData"]);
        if (string.IsNullOrEmpty(packed))
            return false;
        message = Json.Read<T>(GZipDeCompress(packed));
        return message is not null;
    }
}
