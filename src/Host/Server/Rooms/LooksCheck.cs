using System;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>Whether a phone can read what a room wears. One member of another kind, and nobody could open that room any more.</summary>
static class LooksCheck
{
    /// <summary>The name of what nobody could read; null when all is well.</summary>
    public static string Fault(JObject room) =>
        room.Properties().FirstOrDefault(part => part.Value.Type != JTokenType.Null && !IsSound(part.Name, part.Value))?.ToString(Newtonsoft.Json.Formatting.None);

    public static bool IsSound(string part, JToken value) => part switch
    {
        "background" or "climate" => IsSurface(value),
        "weather_stick" => value is JObject,
        "background_music" or "light" => IsList(value, IsSurface),
        "block_infos" => IsList(value, IsCube),
        _ => value.Type != JTokenType.Null,
    };

    static bool IsList(JToken value, Func<JToken, bool> isSound) => value is JArray list && list.All(isSound);

    /// <summary>A thing and its colour.</summary>
    static bool IsSurface(JToken value) => value is JObject thing && thing.Properties().All(part => part.Value is JValue || part.Name == "color" && AreNumbers(part.Value, "r", "g", "b", "a"));

    static bool IsCube(JToken value) => value is JObject cube && AreNumbers(cube["position"], "x", "y", "z")
        && cube.Properties().All(part => part.Name == "position" || part.Value is JValue || IsSurface(part.Value));

    /// <summary>What else stands there isn't read.</summary>
    static bool AreNumbers(JToken value, params string[] names) => value is JObject parts && names.All(name => parts[name] is not { } part || part.Type == JTokenType.Integer);
}
