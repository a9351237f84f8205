using System.Text;

/// <summary>One naming rule for every picture kept on disk.</summary>
public static class PictureNames
{
    // Leaves room for what is written behind the name; file systems end at 255 bytes.
    const int LongestName = 230;

    /// <summary>Of the address without its query, and its type.</summary>
    public static string OfPicture(string address)
    {
        int query = address.IndexOf('?');
        if (query < 0)
            return Of(address);
        string type = System.Array.Find(address[(query + 1)..].Split('&'), item => item.StartsWith("type"));
        return Of(address[..query] + type);
    }

    public static string Of(string address)
    {
        string name = address.Replace("http://", "").Replace("https://", "").Replace('/', '+').Replace('\\', '+').Replace(':', '+');
        if (Encoding.UTF8.GetByteCount(name) <= LongestName)
            return name;
        // The end tells pictures apart better than the beginning, the digest does it for sure.
        string end = name[^60..];
        return name.Md5() + (char.IsLowSurrogate(end[0]) ? end[1..] : end);
    }
}
