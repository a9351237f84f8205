using System;
using System.Collections.Generic;
using Host.Server.Play;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Something that people play together.</summary>
/// <param name="Title">The key of its name; the line below it has the same with "_line".</param>
/// <param name="Picture">What it is like, for <see cref="Sight"/>.</param>
/// <param name="Kind">Whose rooms are listed as open, if it has such rooms.</param>
/// <param name="Begin">Opens one's own round, or looks for others.</param>
/// <param name="Enter">Opens the page around a room that one has joined, from its record.</param>
public sealed record Game(string Title, string Icon, string Picture, SKColor Colour, PlayKind? Kind, Action<PhoneScreen> Begin, Action<PhoneScreen, JObject> Enter = null);

/// <summary>What the page "Play" offers. A game comes into this list when it works.</summary>
public static class Games
{
    public static readonly List<Game> All =
    [
        new("phone_play_topics", "chat", "actions/post_laugh", Theme.Lilac, PlayKind.Topics, OpenRoomSheet.Show, VoiceRoomPage.Open),
        new("phone_board", "dice", "ludo/rule_throw", Theme.Sky, PlayKind.BoardGame, screen => screen.Push(new BoardGamePage(null))),
        new("phone_play_karaoke", "mic", "actions/post_disco", Theme.Mint, PlayKind.Karaoke, VoiceRoomPage.OpenKaraoke, VoiceRoomPage.Open),
        new("phone_play_quiz", "sparkle", "actions/post_think", Theme.Coral, PlayKind.Quiz, QuizTopicSheet.OpenRoom, VoiceRoomPage.Open),
        new("phone_boats", "boat", Sight.Drawn + "boat", Theme.Mix(Theme.Sky, Theme.Lilac, 0.5f), null, screen => screen.Push(RouteTable.Around("FloatingScene", new JObject()))),
    ];

    public static Game Of(int kind) => All.Find(game => (int?)game.Kind == kind);
}
