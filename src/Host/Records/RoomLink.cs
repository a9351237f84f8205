using System.Text.RegularExpressions;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>The way into somebody's room, as people send it to each other: a line of text, or a card with a picture.</summary>
static partial class RoomLink
{
    const string Start = "kivoro://room/";

    public static string To(string owner) => Start + owner;

    /// <summary>Whose room a text leads to; null without a link.</summary>
    public static string In(string text) => Link().Match(text ?? "") is { Success: true } found ? found.Groups[1].Value : null;

    /// <summary>Whose room a card leads to. Cards come from other people: they open rooms and nothing else.</summary>
    public static string In(JObject card) =>
        (card["extra"] as JObject)?["action"] is JObject action && action["parameters"] is JObject page && page.Get("sceneName", "") == "PersonalSpaceScene"
            && page["sceneData"] is JObject room && In(To(room.Get("userId", ""))) is { } owner ? owner : null;

    [GeneratedRegex(Start + "([A-Za-z0-9-]{1,64})(?![A-Za-z0-9_-])")]
    private static partial Regex Link();
}
