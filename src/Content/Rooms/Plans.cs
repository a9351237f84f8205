using System;
using System.Globalization;
using System.IO;
using System.Linq;
using Content.Build;
using Newtonsoft.Json.Linq;

namespace Content.Rooms;

/// <summary>
/// Furnished rooms out of content/rooms.txt, for the server. "room NAME" and four colours begin one: left wall, right wall, floor, surroundings;
/// after them may come its light, as "roomlightNight", and its tune, as "music_stars".
/// "PIECE X Z TURN" puts something on the floor, or on what carries it there; "PIECE left X Y" and "PIECE right Z Y" hang it on a wall.
/// A category in place of a piece lets each room have another one.
/// </summary>
static class Plans
{
    public const string Source = "content/rooms.txt";

    /// <summary>What hangs in the frames of friends.</summary>
    public const string Photos = "content/drawings/server/photos";

    public static JObject Read(Stage stage)
    {
        string file = stage.Input(Source);
        var rooms = new JArray();
        foreach (var (text, line) in File.ReadLines(file).Select((t, i) => (t.Trim(), i + 1)).Where(l => l.Item1 != "" && l.Item1[0] != '#'))
        {
            string[] parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var tunes = parts.Skip(6).Where(part => Mood.All.Any(mood => mood.Kind == "music" && mood.Id == part)).ToArray();
            var lights = parts.Skip(6).Except(tunes).ToArray();
            if (parts is ["room", var name, _, _, _, _, ..] && tunes.Length <= 1 && lights.Length <= 1 && lights.All(RoomLight.Exists) && parts[2..6].All(c => c.Length == 6 && int.TryParse(c, NumberStyles.HexNumber, null, out _)))
                rooms.Add(new JObject { ["name"] = name, ["colours"] = new JArray(parts[2..6]), ["light"] = lights.FirstOrDefault(), ["tune"] = tunes.FirstOrDefault(), ["things"] = new JArray() });
            else if (rooms.Count > 0 && Place(parts) is { } place)
                ((JArray)rooms[^1]["things"]).Add(place);
            else
                stage.Report(file, line, "neither a room nor a thing that there is: " + text);
        }
        return new() { ["rooms"] = rooms, ["photos"] = new JArray(Directory.GetFiles(stage.Input(Photos)).Order().Select(f => $"content/server/photos/{Path.GetFileNameWithoutExtension(f)}.png")) };
    }

    static JObject Place(string[] parts)
    {
        if (parts.Length != 4 || !Furniture.All.Any(f => f.Id == parts[0] || f.Category == parts[0])) return null;
        if (!int.TryParse(parts[1] is "left" or "right" ? "0" : parts[1], out int x) || !int.TryParse(parts[2], out int second) || !int.TryParse(parts[3], out int third)) return null;
        return parts[1] switch
        {
            "left" => Thing(second, third, 0, 0, 4),
            "right" => Thing(0, third, second, 0, 1),
            _ => third is 0 or 90 or 180 or 270 ? Thing(x, 0, second, third, 2) : null,
        };

        JObject Thing(int atX, int atY, int atZ, int turn, int side) =>
            new() { ["what"] = parts[0], ["at"] = new JObject { ["x"] = atX, ["y"] = atY, ["z"] = atZ }, ["turn"] = turn, ["side"] = side };
    }
}
