using System;
using System.Collections.Generic;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Somewhere the home page leads to.</summary>
/// <param name="Title">Its name, or the key of its name. The same goes for the line below it.</param>
/// <param name="Tab">Whether the tab bar leads there too.</param>
/// <param name="Picture">What one finds there, for <see cref="Sight"/>.</param>
public sealed record Place(string Title, string Line, string Icon, SKColor Colour, Func<Page> Open, bool Tab = false, string Picture = null);

/// <summary>Everything a person can reach from the home page. A place comes into this list when its page works.</summary>
public static class Places
{
    public static readonly Place
        Room = new("phone_room", "phone_room_line", "sofa", Theme.Mint, () => new RoomPage()),
        Outside = new("phone_nearby", "phone_nearby_line", "people", Theme.Mix(Theme.Mint, Theme.Sky, 0.5f), () => new NearbyPage());

    public static readonly List<Place> All =
    [
        new("phone_look", "phone_look_line", "shirt", Theme.Sky, () => new WardrobePage(), true),
        Room,
        new("phone_chats", "phone_chats_line", "chat", Theme.Lilac, () => new ChatsPage(), true),
        new("phone_posts", "phone_posts_line", "news", Theme.Coral, () => new PostsPage(), true),
        Outside,
        new("phone_play", "phone_play_line", "dice", Theme.Mix(Theme.Lilac, Theme.Coral, 0.35f), () => new PlayPage(), Picture: "ludo/rule_throw"),
        new("phone_map_card", "phone_map_card_line", "pin", Theme.Mix(Theme.Sky, Theme.Mint, 0.3f), () => new MapPage([], isNear: true), Picture: Sight.Drawn + "island"),
        new("phone_boxes", "phone_boxes_line", "gift", Theme.Mix(Theme.Coral, Theme.Lilac, 0.5f), () => RouteTable.Around("BlindBoxScene", new JObject { ["PreviousPage"] = "HomePage" }), Picture: "boxes/loading"),
        new("phone_creatures", "phone_creatures_line", "paw", Theme.Mix(Theme.Sun, Theme.Mint, 0.45f), () => RouteTable.Around("PlimmoWorld", new JObject()), Picture: "creatures/creature_pip"),
        new("phone_shop", "phone_shop_line", "bag", Theme.Mix(Theme.Coral, Theme.Sun, 0.6f), () => RouteTable.Around("ItemShopScene", new JObject { ["shopType"] = "fitmentProp", ["previousPage"] = "HomePage" }), Picture: "furniture/chair_orange"),
        new("phone_soulmate", "phone_soulmate_line", "heart", Theme.Sun, () => new SoulmatePage(), Picture: "echoes/heart"),
        new("phone_boats", "phone_boats_line", "boat", Theme.Mix(Theme.Sky, Theme.Lilac, 0.5f), () => RouteTable.Around("FloatingScene", new JObject()), Picture: Sight.Drawn + "boat"),
        new("phone_settings", "phone_settings_line", "settings", Theme.Mix(Theme.Quiet, Theme.Blush, 0.4f), () => new SettingsPage(), true),
    ];

    /// <summary>The benches of developers, for those who ask for them.</summary>
    public static readonly Place Workshop = new("phone_workshop", "phone_workshop_line", "tools", Theme.Mix(Theme.Lilac, Theme.Sky, 0.5f), () => new ScenePage("", WorkshopScene) { ClosesItself = true });

    public const string WorkshopScene = "[Workshop]";

    /// <summary>Shows the user's avatar behind the home page; null as long as there is none to show.</summary>
    public static (string Scene, JToken Data)? HomeScene = ("HomePageScene", new JObject { ["EnterModel"] = 0 });

    /// <summary>The 3D page in which two friends act out their chat; null for chats in words only.</summary>
    public static string ChatScene = "PrivateChatScene";

    /// <summary>Where the user chooses how good pictures are.</summary>
    public static Page Quality() => new ScenePage("", QualityScene) { ClosesItself = true };

    public const string QualityScene = "[QualitySetting]";

    public static Place Of3D(string title, string line, string icon, SKColor colour, string scene, JObject data = null, bool tab = false) =>
        new(title, line, icon, colour, () => new ScenePage(title, scene, data), tab);
}
