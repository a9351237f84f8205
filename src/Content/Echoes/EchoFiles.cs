/*
 * Turns the list in content/echoes.txt into things that can be thrown: for each line a prefab, a
 * picture for the server, a row of configuration and an entry in server/echo.json. Run builds a
 * shooter with Shooter, wraps it with Template and stores it with Save, which also registers the
 * prefab under its id. After the list come two fixed ones, for typing and speaking, and the spurt,
 * which is only registered. The effects that they name by path come from EffectFiles.
 */
using System;
using System.IO;
using System.Linq;
using AssetCfg;
using Content.Build;
using Content.Effects;
using Content.Layouts;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Echoes;

/// <summary>What is thrown at the avatars of posts: pictures that fly and burst, as templates, and the list from which one chooses.</summary>
public sealed class EchoFiles : Step
{
    const string Source = "content/echoes.txt", Folder = "Assets/GameRes/Echo/", Pictures = "content/drawings/" + Folder;
    /// <summary>
    /// BarKnows counts lines from the top of the list: those get no hitSound, the fourth and later
    /// ones do.
    /// </summary>
    const int Size = 150, BarKnows = 3;

    /// <summary>Features ask for these three by their ids.</summary>
    const string Spurt = "241121074903101100004010", Typing = "241126113815101200012010", Speaking = "241121081539101100003410";

    public override string Name => "echoes";

    public override string[] Inputs => [Source, Pictures, "src/Content/Echoes", "src/Content/Layouts/Drawings.cs"];

    public override void Run(Stage stage)
    {
        // A line is "name: id"; lines without ": " or with a leading # drop out here, before
        // anything is numbered.
        var lines = File.ReadLines(stage.Input(Source)).Where(line => line.Contains(": ") && !line.StartsWith('#'))
            .Select(line => line.Split(": ")).ToArray();
        var items = new JArray();
        // The index becomes the Id, and a line without a drawing still uses up its number. So a
        // missing picture shifts nothing, but lines put in or moved change the Ids of those after
        // them.
        for (int i = 0; i < lines.Length; i++)
        {
            string name = lines[i][0], picture = stage.Input($"{Pictures}{name}.txt");
            if (!File.Exists(picture))
            {
                stage.Report(stage.Input(Source), 0, $"\"{name}\" has no drawing");
                continue;
            }
            var shooter = Shooter([name], "echo_" + name);
            // Two effects belong to each name: "echo_NAME" for the hit and "echo_NAME_end" here.
            shooter["endObject"] = EffectFiles.PathOf($"echo_{name}_end");
            if (i >= BarKnows)
                shooter["hitSound"] = $"{Folder}{name}.wav";
            Save(stage, "echo_" + name, name, Template(name, shooter, [name]));
            stage.Write($"server/echoes/{name}.png", Drawings.Paint(stage, picture));
            // AssetId, the id given to Save and the asset_id for the server are the same text and
            // have to stay so, as it is what ties the three together.
            stage.Add(new Cfg.EchoAnimData { Id = i + 1, AssetId = "echo_" + name, IMAssetId = lines[i][1].Trim() });
            items.Add(new JObject
            {
                ["asset_id"] = "echo_" + name, ["name_key"] = "echo_" + name, ["thumb_path"] = $"server/echoes/{name}.png", ["price"] = 0,
            });
        }
        // Written once after the loop, with the entries that had a drawing.
        stage.Write("server/echo.json", new JObject { ["items"] = items }.ToString(Formatting.None));

        string[] letters = ["letter1", "letter2", "letter3", "letter4", "letter5"], notes = ["note1", "note2", "note3"];
        // Letters and notes have several pictures for one shooter: the first is the sprite at the
        // start, and all go into the textures.
        var typed = Shooter(letters, "echo_letter");
        (typed["isTyping"], typed["propLifeTime"], typed["scatterRange"]) = (true, .55f, 90);
        Save(stage, Typing, "typing", Template("typing", typed, letters, "Char"));
        var spoken = Shooter(notes, "echo_note");
        (spoken["propLifeTime"], spoken["spawnInterval"], spoken["scatterRange"]) = (.5f, .16f, 90);
        Save(stage, Speaking, "speaking", Template("speaking", spoken, notes));
        // No template is made for this one; its id leads straight to an effect's prefab.
        stage.Add(Spurt, new() { Type = EquipmentConfType.FloatingObj, Model = EffectFiles.PathOf("echo_spurt") });
    }

    static void Save(Stage stage, string id, string name, JObject template)
    {
        string path = $"{Folder}{name}.prefab";
        stage.Write(path, template.ToString(Formatting.None));
        stage.Add(id, new() { Type = EquipmentConfType.FloatingObj, Model = path });
    }

    /// <summary>
    /// "#prop" points at the child with the id "prop" in Template, so both must change together. A
    /// thing starts at .35 of its size, peaks at 1.1 and ends at .72. Callers add their own
    /// settings to the result before Template takes it.
    /// </summary>
    static JObject Shooter(string[] pictures, string hit) => new()
    {
        ["type"] = "EchoPropShoot", ["propObject"] = "#prop", ["hitObject"] = EffectFiles.PathOf(hit), ["hitLifeTime"] = .8f,
        ["sizeCurve"] = new JObject { ["Keys"] = new JArray(Key(0, .35f), Key(.3f, 1.1f), Key(1, .72f)) },
    };

    static JObject Key(float time, float value) => new() { ["Time"] = time, ["Value"] = value };

    /// <summary>Asleep until something is thrown.</summary>
    static JObject Template(string name, JObject shooter, string[] pictures, string kind = "Cool") => new()
    {
        ["name"] = name, ["active"] = false, ["rect"] = new JObject { ["size"] = new JArray(0, 0) }, ["components"] = new JArray(shooter),
        ["children"] = new JArray(new JObject
        {
            ["name"] = "Prop", ["id"] = "prop", ["active"] = false, ["rect"] = new JObject { ["size"] = new JArray(Size, Size) },
            ["components"] = new JArray(
                new JObject { ["type"] = "Image", ["Sprite"] = $"{Folder}{pictures[0]}.png", ["RaycastTarget"] = false },
                new JObject { ["type"] = "EchoPropRandomColor", ["Kind"] = kind, ["textures"] = new JArray(pictures.Select(p => $"{Folder}{p}.png")) }),
        }),
    };
}
