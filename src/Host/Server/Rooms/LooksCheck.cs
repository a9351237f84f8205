using System;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>Whether a phone can read what a room wears. One member of another kind, and nobody could open that room any more.</summary>
static class LooksCheck
{
    public static bool IsSound(JObject room) =>
        IsNoneOr(room["background"], IsSurface) && IsNoneOr(room["climate"], IsSurface)
        && IsNoneOr(room["background_music"], IsListOf(IsSurface)) && IsNoneOr(room["light"], IsListOf(IsSurface)) && IsNoneOr(room["block_infos"], IsListOf(IsCube));

    static bool IsNoneOr(JToken value, Func<JToken, bool> isSound) => value == null || value.Type == JTokenType.Null || isSound(value);

    static Func<JToken, bool> IsListOf(Func<JToken, bool> isSound) => value => value is JArray list && list.All(isSound);

    /// <summary>A thing and its colour.</summary>
    static bool IsSurface(JToken value) => value is JObject thing
        && thing.Properties().All(part => part.Name == "color" ? IsNoneOr(part.Value, AreNumbers) : part.Value is JValue);

    static bool IsCube(JToken value) => value is JObject cube && IsNoneOr(cube["index"], IsNumber) && cube["position"] is { } place && AreNumbers(place)
        && cube.Properties().All(part => part.Name == "position" || part.Value is JValue || IsSurface(part.Value));

    static bool AreNumbers(JToken value) => value is JObject parts && parts.Properties().All(part => IsNumber(part.Value));

    static bool IsNumber(JToken value) => value.Type == JTokenType.Integer && (double)value is >= int.MinValue and <= int.MaxValue;
}
