using System;
using System.Collections.Generic;
using System.Linq;
using Content.Build;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>What people do in a chat, as stickers of their avatars: how each is photographed, and for the server which there are.</summary>
static class Stickers
{
    const string Folder = "Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/Jsons/";

    /// <summary>Menus of a chat, each a tab.</summary>
    static readonly string[] menus = ["feelings", "things", "moves"];

    /// <summary>The picture is taken this long after the moment that is asked for.</summary>
    const float Settled = .5f;

    public static void Write(Stage stage, IReadOnlyList<SkillDraft> offered, Func<string, Framing> framingOf)
    {
        var tabs = new JArray();
        foreach (string menu in menus)
        {
            var skills = offered.Where(s => s.Card.Menu == "chat " + menu).ToArray();
            string table = "stickers_" + menu;
            stage.Write($"{Folder}{table}.json", new JArray(skills.Select((s, i) => framingOf(s.Nodes[0].Clip).Sticker(i + 1, s.Id, s.Card.Moment))).ToString(Formatting.None));
            tabs.Add(new JObject
            {
                ["type_id"] = tabs.Count + 1, ["config_table_name"] = table,
                ["list"] = new JArray(skills.Select((s, i) => new JObject
                {
                    ["photo_id"] = s.Id, ["update_at"] = 1, ["asset_id"] = s.Id, ["config_id"] = i + 1, ["timeline_name"] = s.Nodes[0].Id, ["timeline_initialize_time"] = MathF.Round(s.Card.Moment - Settled, 3),
                })),
            });
        }
        stage.Write("server/stickers.json", new JObject { ["tabs"] = tabs }.ToString(Formatting.None));
    }
}
