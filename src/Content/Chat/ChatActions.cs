/*
 * Turns each line of the list of shared actions into a skill prefab and an asset, and into an
 * offer with a thumbnail if the line has a card. Write reads the lines, Together builds one action
 * from the clips loaded at construction, and Offer draws and lists its card.
 */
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

namespace Content.Chat;

/// <summary>What two avatars do with each other: content/chat/together.txt.</summary>
sealed class ChatActions(Stage stage, string code)
{
    internal const string Source = "content/chat/together.txt";
    const int WithoutItem = 100;

    /// <summary>
    /// The first clip of a name wins; without DistinctBy a second one would make ToDictionary
    /// throw.
    /// </summary>
    readonly Dictionary<string, ClipDraft> clips = AvatarClips.Read(stage.Repository, (_, _, _) => { }).DistinctBy(c => c.Name).ToDictionary(c => c.Name);

    readonly Extras extras = new(stage);
    readonly CardPictures pictures = new();

    public void Write()
    {
        int line = 0;
        foreach (string raw in File.ReadLines(stage.Input(Source)))
        {
            // Counted before empty lines and comments are skipped, so that a report names the true
            // line.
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
                // A line that cannot be read is reported and the next one is tried; exceptions of
                // other kinds end the step.
                stage.Report(stage.Input(Source), line, e.Message);
            }
        }
    }

    void Together(string text)
    {
        var pair = Couple.Read(text, clips);
        string path = $"{ChatFiles.Folder}/Skills/{pair.Id}.prefab";
        var actors = pair.Actors;
        float Length(NodeDraft node) => clips[node.Clip].Length;
        stage.Write(path, Company.Template(pair.Id, actors, Length, extras, pair.Turned).ToString(Formatting.None));
        var row = Company.Row(actors, Length);
        row.Im = new() { AnimationType = WithoutItem };
        stage.Add(pair.Id, new Asset { Type = EquipmentConfType.Animation, Model = path, AssetConfArtItem = row });
        if (pair.Card is { Length: > 0 } card)
            Offer(pair, card);
    }

    /// <summary>
    /// The card holds, in order, the mood, a number that At takes first, and two more arguments for
    /// it. The number is read with a decimal point whatever the machine's culture; a missing field
    /// ends up as a report in Write.
    /// </summary>
    void Offer(Couple pair, string[] card)
    {
        string thumb = $"server/actions/{pair.Id}.png";
        stage.Write(thumb, pictures.Draw(stage.Kept, code, pair.At(float.Parse(card[1], CultureInfo.InvariantCulture), card[2], card[3])));
        stage.Offer("chat together", new()
        {
            ["asset_id"] = pair.Id, ["name_key"] = pair.Id, ["thumb_path"] = thumb, ["price"] = 0, ["vip"] = 0, ["min_uv"] = "", ["mood"] = card[0], ["act"] = "together",
        });
    }
}
