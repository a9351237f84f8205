namespace App.Data.Models;

/// <summary>Where the pictures of cards and menus lie. Each reply with cards may name another place.</summary>
public static class ImageDomains
{
    static ImageDomains() => TestReset.Register(Reset);

    public static string Shop { get; set; } = EnvironmentUrl.cGlobalWebImageUrl;
    public static string Room { get; set; } = EnvironmentUrl.cGlobalWebImageUrl;
    public static string UserSpace { get; set; } = EnvironmentUrl.cGlobalWebImageUrl;
    public static string Vip { get; set; }

    /// <summary>A reply without one leaves it as it was.</summary>
    public static string Or(this string named, string before) => string.IsNullOrEmpty(named) ? before : named;

    static void Reset() => (Shop, Room, UserSpace, Vip) =
        (EnvironmentUrl.cGlobalWebImageUrl, EnvironmentUrl.cGlobalWebImageUrl, EnvironmentUrl.cGlobalWebImageUrl, null);
}
