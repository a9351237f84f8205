/*
 * Builds the prefab of a dressed character with one timeline for each mood, and adds it to the
 * catalogue. Write puts the tree together, Timeline makes a player for one mood, and Track lays
 * that mood's movements out in time, once for the body and once for the face.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Content.Avatar;
using Content.Build;
using Content.Catalogue;
using Newtonsoft.Json.Linq;

namespace Content.Chat;

/// <summary>Who helps to find friends, with a timeline for each mood.</summary>
static class MatchMaker
{
    const string Id = "25072805543210310001180";

    /// <summary>
    /// Has to be a key of Looks.All, from which Write takes the outfit.
    /// </summary>
    public const string Look = "ivy";

    /// <summary>Each mood's movements, one after the other, and how long each lasts.</summary>
    static readonly (string Mood, (string Clip, float Seconds)[] Plays)[] moods =
    [
        ("start", [("wave_both", 2.8f), ("point_at_you", 2)]),
        ("idle",
        [
            ("idle_akimbo", 3.4f), ("beckon", 2.6f), ("idle_rock", 3.7f), ("peace", 2.4f), ("dance_sway", 4), ("wave", 2.9f), ("idle_tap", 3), ("heart", 2.8f),
            ("idle_akimbo", 3.4f), ("giggle", 2), ("stretch", 3.6f),
        ]),
        ("wait", [("think", 4)]),
        ("doubt", [("shrug", 2.4f), ("idle_look", 3)]),
        ("match", [("cheer", 2.6f), ("clap", 2.4f)]),
    ];

    public static void Write(Stage stage)
    {
        string path = ChatFiles.Folder + "/MatchMaker.prefab";
        stage.Write(path, new JObject
        {
            ["name"] = "MatchMaker",
            ["components"] = new JArray(new JObject { ["type"] = "SoulmateCharacter", ["Outfit"] = WardrobeCatalogue.Outfit(Looks.All[Look]).ToString(Newtonsoft.Json.Formatting.None) }),
            ["children"] = new JArray(new JObject { ["name"] = "Timelines", ["children"] = new JArray(moods.Select(m => Timeline(m.Mood, m.Plays))) }),
        }.ToString());
        // The id leads to the file written above, so both have to use the same path.
        stage.Add(Id, new Asset { Type = EquipmentConfType.PrivateRoom, Model = path });
    }

    /// <summary>
    /// Both tracks come from the same plays, so body and face change together. Each clip name
    /// therefore stands for two animations, such as wave.anim and wave_face.anim.
    /// </summary>
    static JObject Timeline(string mood, (string Clip, float Seconds)[] plays) => new()
    {
        ["name"] = mood,
        ["components"] = new JArray(new JObject
        {
            ["type"] = "TimelinePlayer", ["PlayOnAwake"] = false, ["Timeline"] = new JObject { ["Tracks"] = new JArray(Track("body", "", plays), Track("face", "_face", plays)) },
        }),
    };

    static JObject Track(string name, string part, (string Clip, float Seconds)[] plays)
    {
        const float Blend = .3f;
        var clips = new List<JObject>();
        float at = 0;
        foreach (var (clip, seconds) in plays)
        {
            // A clip runs on for Blend seconds after the next has begun, so that the two overlap.
            // In "start", wave_both lasts from 0 to 3.1 and point_at_you begins at 2.8.
            clips.Add(new()
            {
                ["Start"] = at, ["Length"] = seconds + Blend, ["Action"] = new JObject { ["type"] = "PlayAnimation", ["Clip"] = $"Assets/GameRes/Animation/Avatar/{clip}{part}.anim", ["Repeat"] = true },
            });
            at += seconds;
        }
        return new() { ["type"] = "AnimationTrack", ["Name"] = name, ["Clips"] = new JArray(clips) };
    }
}
