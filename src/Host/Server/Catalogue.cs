using System;
using System.Collections.Concurrent;
using System.IO;
using System.Security.Cryptography;
using Host.Bridge;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>
/// What the content compiler tells the server, one file an area: ContentFolder/server/NAME.json.
/// dress.json: {"menus": [{"id": 1, "name_key", "thumb_path", "wear": "dress" | "facial" | "sticker" | "color", "items": [
/// {"asset_id", "name_key", "thumb_path", "price": 0 = free, "vip": 0 | 1, "min_uv": "", "colors": [colour records]}]}],
/// "looks": [whole outfits for people: {"dress": {"normal": {"item": [ids]}}, "facial": [ids], "sticker": [ids], "color_info": [], "clolor_shade_info": [], "qv_model": 0,
/// "picture": their face, "portrait": the same before a colour, "figure": all of them, "gender": 1 | 2}]}.
/// An item's "card" and "content" objects add members to its card and to the card's first content.
/// menus.json: {"chat" | "chat_background" | "show_off" | "room" | "room_status": {"menus": [{"id", "type", "name_key", "icon_list", "default", "items": as above, "menus": menus under it}]}}.
/// Things of "chat" with a "mood" and an "act" are what simulated friends do there (see Gestures).
/// newcomer.json: {"skin_tones": [{"thumb_path", "color_info"}], "items": suits}.
/// echo.json: {"items": as above}. version.json: the addresses of the current resource package.
/// </summary>
public sealed class Catalogue(string contentFolder, HostLog log)
{
    readonly ConcurrentDictionary<string, JObject> files = new();

    public string Folder => contentFolder;

    /// <summary>Changes with the file's content.</summary>
    public string Stamp(string name) => File.Exists(FileOf(name)) ? Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(FileOf(name)))) : "";

    string FileOf(string name) => Path.Combine(contentFolder, "server", name + ".json");

    /// <summary>The file's content, an empty object when there is none.</summary>
    public JObject Read(string name) => files.GetOrAdd(name, _ =>
    {
        var file = FileOf(name);
        if (!File.Exists(file)) return [];
        try { return (JObject)Json.Parse(File.ReadAllText(file)); }
        catch (System.Exception e) when (e is JsonException or IOException or System.InvalidCastException)
        {
            log.Error($"Unreadable catalogue {file}: {e.Message}");
            return [];
        }
    });
}
