using System;
using System.Collections.Generic;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Somewhere the home page leads to.</summary>
/// <param name="Tab">The short word for the tab bar; null for a card only.</param>
public sealed record Place(string Title, string Line, string Icon, SKColor Colour, Func<Page> Open, string Tab = null);

/// <summary>Everything a person can reach from the home page. A place comes into this list when its page works.</summary>
public static class Places
{
    public static readonly List<Place> All =
    [
        new("My look", "Dress up", "shirt", Theme.Coral, () => new WardrobePage(), "My look"),
        new("Chats", "Friends are waiting", "chat", Theme.Lilac, () => new ChatsPage(), "Chats"),
        new("Soulmate", "Who’s there for you?", "heart", Theme.Sun, () => new SoulmatePage()),
    ];

    /// <summary>Shows the user's avatar behind the home page; null as long as there is none to show.</summary>
    public static (string Scene, JToken Data)? HomeScene;

    /// <summary>The 3D page in which two friends act out their chat; null for chats in words only.</summary>
    public static string ChatScene = "PrivateChatScene";

    /// <summary>Where the user chooses how good pictures are.</summary>
    public static Page Quality() => new ScenePage("", QualityScene) { ClosesItself = true };

    public const string QualityScene = "[QualitySetting]";

    public static Place Of3D(string title, string line, string icon, SKColor colour, string scene, JObject data = null, string tab = null) =>
        new(title, line, icon, colour, () => new ScenePage(title, scene, data), tab);
}
