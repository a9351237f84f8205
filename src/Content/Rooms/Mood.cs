using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Newtonsoft.Json.Linq;
using Stage = Content.Build.Stage;

namespace Content.Rooms;

/// <summary>What a room wears besides walls and floors: the light of another time of day, a tune. Its card's picture is the drawing of that name.</summary>
/// <param name="Kind">"light" or "music".</param>
sealed record Mood(string Id, string English, string Chinese, string Kind, int Price)
{
    public static IReadOnlyList<Mood> All { get; } =
    [
        new("roomlightMorning", "Morning sun", "清晨阳光", "light", 20), new("roomlightNight", "Blue night", "蓝色夜晚", "light", 25),
        new("roomlightSnow", "Clear winter day", "晴朗冬日", "light", 20),
        new("music_slippers", "Slippers on", "穿上拖鞋", "music", 15), new("music_musicbox", "Music box", "八音盒", "music", 20),
        new("music_stars", "Counting stars", "数星星", "music", 20),
    ];

    /// <summary>Lights have their models already.</summary>
    public static void Write(Stage stage)
    {
        foreach (var tune in All.Where(mood => mood.Kind == "music"))
            stage.Add(tune.Id, new() { Type = EquipmentConfType.PrivateRoom, Model = $"{FurnitureFiles.Folder}/Music/{tune.Id}.wav", PrivateRoomItem = new() });
    }

    public JObject ForServer() => new()
    {
        ["id"] = Id, ["name_key"] = English, ["english"] = English, ["chinese"] = Chinese, ["category"] = Kind, ["kind"] = Kind, ["price"] = Price,
        ["thumb_path"] = $"server/moods/{Id}.png", ["size"] = new JArray(0, 0, 0), ["hangs"] = false, ["carries"] = false, ["on_top"] = false, ["seats"] = 0,
    };
}
