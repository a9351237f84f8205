using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using AssetCfg;
using Content.Animation;
using Content.Build;
using Content.Catalogue;
using Content.Skills;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Content.Chat;

/// <summary>What two avatars do with each other: content/chat/together.txt.</summary>
sealed class ChatActions(Stage stage, string code)
{
    const string Source = "content/chat/together.txt";
    const int WithoutItem = 100;

    readonly Dictionary<string, ClipDraft> clips = AvatarClips.Read(stage.Repository, (_, _, _) => { }).DistinctBy(c => c.Name).ToDictionary(c => c.Name);

    readonly Extras extras = new(stage);
    readonly CardPictures pictures = new();

    public void Write()
    {
        int line = 0;
        foreach (string raw in File.ReadLines(stage.Input(Source)))
        {
            line++;
            string text = raw.Split('#')[0].Trim();
            if (text == "")
                continue;
            try
            {
                Together(text);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or KeyNotFoundException)
            {
                stage.Report(stage.Input(Source), line, e.Message);
            }
        }
    }

    void Together(string text)
    {
        string[] halves = text.Split('|'), head = halves[0].Split(':'), parts = [.. head[1].Split(',').Select(p => p.Trim())];
        string id = head[0].Trim();
        var (left, right) = (clips[parts[0]], clips[parts[1]]);
        float[] places = [.. parts[2].Split(' ').Select(p => float.Parse(p, CultureInfo.InvariantCulture))];
        float apart = places[0], aside = places.ElementAtOrDefault(1), turned = places.ElementAtOrDefault(2);
        int[] turns = parts.Length > 3 ? [.. parts[3].Split(' ').Select(int.Parse)] : [112, 248];
        // A round that would never end is danced twice.
        int times = left.Loop ? 2 : 1;
        Actor[] actors =
        [
            new(new(id + "_left", left.Name, times, ""), "left", "seat_L", -apart / 2, -aside / 2, turns[0]),
            new(new(id + "_right", right.Name, times, ""), "right", "seat_R", apart / 2, aside / 2, turns[1]),
        ];
        float Length(NodeDraft node) => clips[node.Clip].Length;
        string path = $"{ChatFiles.Folder}/Skills/{id}.prefab";
        stage.Write(path, Company.Template(id, actors, Length, extras, turned).ToString(Formatting.None));
        var row = Company.Row(actors, Length);
        row.Im = new() { AnimationType = WithoutItem };
        stage.Add(id, new Asset { Type = EquipmentConfType.Animation, Model = path, AssetConfArtItem = row });
        if (halves.Length > 1)
            Offer(id, left, right, halves[1].Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }

    void Offer(string id, ClipDraft left, ClipDraft right, string[] words)
    {
        string thumb = $"server/actions/{id}.png";
        float moment = float.Parse(words[1], CultureInfo.InvariantCulture);
        byte[] Draw(ClipDraft clip, string look) => pictures.Draw(stage.Kept, code, clip, new("", "", moment, look));
        stage.Write(thumb, Pair(Draw(left, words[2]), Draw(right, words[3])));
        stage.Offer("chat together", new()
        {
            ["asset_id"] = id, ["name_key"] = id, ["thumb_path"] = thumb, ["price"] = 0, ["vip"] = 0, ["min_uv"] = "", ["mood"] = words[0], ["act"] = "together",
        });
    }

    /// <summary>Both in one picture, turned to each other.</summary>
    static byte[] Pair(byte[] left, byte[] right)
    {
        const int size = 256, one = 176, top = 44;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var soft = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        using (var image = SKImage.FromEncodedData(left))
            surface.Canvas.DrawImage(image, SKRect.Create(-6, top, one, one), soft);
        surface.Canvas.Scale(-1, 1, size / 2f, 0);
        using (var image = SKImage.FromEncodedData(right))
            surface.Canvas.DrawImage(image, SKRect.Create(-6, top, one, one), soft);
        using var whole = surface.Snapshot();
        using var data = whole.Encode(SKEncodedImageFormat.Png, 95);
        return data.ToArray();
    }
}
