using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using AssetCfg;
using Content.Animation;
using Content.Build;
using Content.Catalogue;
using Content.Skills;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Chat;

/// <summary>
/// What avatars do in a chat. content/chat/skills.txt holds single actions in the words of content/skills; together.txt actions of two:
/// "ID: CLIP of the friend, CLIP of the user, DISTANCE"; cards.txt what people can pick: "ID | emoji | mood | act".
/// </summary>
sealed class ChatActions(Stage stage)
{
    const string Source = "content/chat/";
    const string Picking = "002_hd_unactive_xuantu";

    readonly Dictionary<string, ClipDraft> clips = AvatarClips.Read(stage.Repository, (_, _, _) => { }).DistinctBy(c => c.Name).ToDictionary(c => c.Name);

    public void Write()
    {
        var reader = new SkillReader(stage.Report);
        reader.Read(stage.Input(Source + "skills.txt"));
        foreach (var skill in reader.Skills)
            Single(skill);
        foreach (var (line, number) in Lines("together.txt"))
            Together(line, number);
        Passives();
        Menus();
    }

    IEnumerable<(string Text, int Number)> Lines(string file) => File.ReadLines(stage.Input(Source + file))
        .Select((text, i) => (Text: text.Split('#')[0].Trim(), Number: i + 1)).Where(l => l.Text != "");

    bool Knows(string clip, string file, int line)
    {
        if (clips.ContainsKey(clip))
            return true;
        stage.Report(stage.Input(Source + file), line, $"there is no clip \"{clip}\"");
        return false;
    }

    void Single(SkillDraft skill)
    {
        if (!skill.Nodes.All(n => Knows(n.Clip, "skills.txt", skill.Line)))
            return;
        string path = $"{ChatFiles.Folder}/Skills/{skill.Id}.prefab";
        stage.Write(path, SkillTemplate.Of(skill, n => clips[n.Clip].Length).ToString(Formatting.None));
        var row = Row(skill.Kind.Type, Graph(skill.Id + "_graph", skill.Kind, skill.Nodes));
        // The friend has chosen a picture: the last node, which comes to its end.
        if (skill.Id == Picking)
            row.Im.Trigger = new() { GraphId = skill.Id + "_graph", DefaultNodeId = skill.Nodes[^1].Id };
        Add(skill.Id, path, row);
    }

    AssetConfArtItem Row(int type, params GraphData[] graphs) => new()
    {
        AnimType = type,
        Graphs = [.. graphs],
        NodeDurations = graphs.SelectMany(g => g.Nodes).ToDictionary(n => n.NodeId, n => clips[n.NodeName].Length),
    };

    static GraphData Graph(string id, SkillKind kind, IEnumerable<NodeDraft> nodes) => new()
    {
        GraphName = id,
        GroupId = id,
        AvatarMaskPart = (int)kind.Parts,
        AvatarShowOffMaskPart = (int)kind.ShowOffParts,
        NewAvatarMaskPart = (int)kind.Claims,
        Nodes = [.. nodes.Select(n => new NodeData { NodeName = n.Clip, NodeId = n.Id, NextNode = n.Next, LoopCount = n.Times, Timeline = n.Id })],
    };

    void Add(string id, string path, AssetConfArtItem row) => stage.Add(id, new Asset { Type = EquipmentConfType.Animation, Model = path, AssetConfArtItem = row });

    // Two seats, each with a graph of its own, so that neither ends the other.
    void Together(string text, int line)
    {
        string[] head = text.Split(':'), parts = [.. head[^1].Split(',').Select(p => p.Trim())];
        if (head.Length != 2 || parts.Length != 3 || !float.TryParse(parts[2], System.Globalization.CultureInfo.InvariantCulture, out float apart))
        {
            stage.Report(stage.Input(Source + "together.txt"), line, "expected \"ID: CLIP, CLIP, DISTANCE\"");
            return;
        }
        if (!Knows(parts[0], "together.txt", line) || !Knows(parts[1], "together.txt", line))
            return;
        string id = head[0].Trim();
        var kind = SkillKind.All["whole"];
        NodeDraft[] nodes = [new(id + "_left", parts[0], 1, ""), new(id + "_right", parts[1], 1, "")];
        var template = SkillTemplate.Of(new(id, kind, nodes, line), n => clips[n.Clip].Length);
        ((JArray)template["children"]).Add(new JObject
        {
            ["name"] = "Traps",
            ["children"] = new JArray(Seat("left", -apart / 2, 112), Seat("right", apart / 2, 248)),
        });
        string path = $"{ChatFiles.Folder}/Skills/{id}.prefab";
        stage.Write(path, template.ToString(Formatting.None));
        var row = Row(1, Graph(id + "_left_graph", kind, [nodes[0]]), Graph(id + "_right_graph", kind, [nodes[1]]));
        row.Seats = [SeatOf("left"), SeatOf("right")];
        row.Im.AnimationType = 100;
        Add(id, path, row);

        static JObject Seat(string name, float x, int turn) => new() { ["name"] = "seat_" + name, ["position"] = new JArray(x, 0, 0), ["rotation"] = new JArray(0, turn, 0) };

        SeatData SeatOf(string side) => new() { SeatName = "seat_" + side, SeatId = side, AvatarAnim = new() { GraphId = $"{id}_{side}_graph", DefaultNodeId = $"{id}_{side}" } };
    }

    // Which animation belongs to which moment of a chat; the numbers are the program's.
    void Passives()
    {
        const int poke = 3012, firstOfGame = 12;
        const string game = "250619015628103100002810";
        foreach (int moment in new[] { 1, 2, 4, 5, 6, 7, 8, 9 })
        {
            int id = moment == 9 ? poke : 3000 + moment;
            stage.Add(new Cfg.PassiveAniData { Id = id, PId = id });
            stage.Add(new Cfg.PassiveAniTriggerData { Id = moment, PassiveId = id, PassiveWeight = 1 });
        }
        string[] nodes = ["prepare", "rock_win", "scissors_win", "paper_win", "rock_lose", "scissors_lose", "paper_lose"];
        for (int i = 0; i < nodes.Length; i++)
            stage.Add(new Cfg.PassiveAniData { Id = firstOfGame + i, PId = 4000 + i, GraphId = game + "_graph", NodeId = "finger_" + nodes[i] });
    }

    void Menus()
    {
        var cards = new JArray();
        foreach (var (line, number) in Lines("cards.txt"))
        {
            string[] cells = [.. line.Split('|').Select(c => c.Trim())];
            if (cells.Length != 4)
            {
                stage.Report(stage.Input(Source + "cards.txt"), number, "a card is \"ID | emoji | mood | act\"");
                continue;
            }
            cards.Add(new JObject
            {
                ["asset_id"] = cells[0], ["name_key"] = "chat_action_" + cells[0].Split('_', 2)[1], ["emoji"] = cells[1], ["mood"] = cells[2], ["act"] = cells[3],
                ["card"] = new JObject { ["emoji"] = cells[1] },
            });
        }
        stage.Write("server/menus.json", new JObject
        {
            ["chat"] = Menu(1, 1, "chat_actions", cards),
            ["chat_background"] = Menu(16, 16, "chat_backgrounds", Backgrounds.Cards()),
        }.ToString());

        static JObject Menu(int id, int type, string title, JArray items) =>
            new() { ["menus"] = new JArray(new JObject { ["id"] = id, ["type"] = type, ["name_key"] = title, ["default"] = 1, ["items"] = items }) };
    }
}
