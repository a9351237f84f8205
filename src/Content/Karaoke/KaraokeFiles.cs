/*
 * Builds the karaoke's content in one step of the build. Run lets the other writers put out the
 * hall, meshes, pictures, effects and camera paths, then writes three controllers that give body,
 * head and microphone the same states, and at last copies one JSON list to two places. The path
 * constants are shared with those writers, and Things hands its meshes back through Save.
 */
using System.Linq;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Karaoke;

/// <summary>The karaoke's stage, its microphone, all its effects, and the list by which server and stage find them.</summary>
public sealed class KaraokeFiles : Step
{
    public const string Own = "Assets/GameRes/Karaoke/", Bundle = "Assets/IncludeRes/ExportBundle/sc_ktv/";
    const string List = "content/karaoke.json", Clips = "Assets/GameRes/Animation/Avatar/ktv_";

    /// <summary>States of the singer by their clips; some lead on by themselves.</summary>
    static readonly (string State, string Clip, string Then)[] states =
    [
        ("ready", "ready", null), ("start", "start", "ready"), ("over", "over", "ready"), ("singlow", "singlow", null), ("singing", "singing", null), ("singhighprocess", "singhigh", null),
        ("L0", "L0", null), ("L1", "L1", null), ("L2", "L2", null), ("L3", "L3", null), ("R0", "R0", null), ("R1", "R1", null), ("R2", "R2", null), ("R3", "R3", null), ("end", "end", null),
    ];

    public override string Name => "karaoke";

    public override string[] Inputs => ["src/Content/Karaoke", "src/Content/Modelling", "src/Content/Skills/Props/Prop.cs", List];

    public override void Run(Stage stage)
    {
        Hall.Write(stage);
        Things.Write(stage);
        RecordPictures.Write(stage);
        StageEffects.Write(stage);
        CameraPaths.Write(stage);
        Controller(stage, "body", clip => $"{Clips}{clip}.anim");
        Controller(stage, "head", clip => $"{Clips}{clip}_face.anim");
        // The microphone follows the singer's states with two clips: "start" gets the full turn,
        // the other fourteen get the clip that holds it still. StageEffects.Moves writes both.
        Controller(stage, "mic", clip => $"{Own}{(clip == "start" ? "MicrophoneTurns" : "MicrophoneRests")}.anim");
        string list = System.IO.File.ReadAllText(stage.Input(List));
        stage.Write("server/karaoke.json", list);
        stage.Write(Own + "karaoke.json", list);
    }

    /// <summary>
    /// A state that stays is written as a bare clip path. One that leads on becomes an object:
    /// "start" holds its clip and a "to" entry with a fade of .5 into "ready".
    /// </summary>
    static void Controller(Stage stage, string part, System.Func<string, string> clip) => stage.Write($"{Bundle}anim/KTV{part}_BlendTree.controller", new JObject
    {
        ["states"] = new JObject(states.Select(s => new JProperty(s.State, s.Then == null
            ? clip(s.Clip)
            : new JObject { ["clip"] = clip(s.Clip), ["to"] = new JObject { [s.Then] = new JObject { ["fade"] = .5 } } }))),
    }.ToString(Formatting.None));

    public static void Save(Stage stage, string name, MeshMaker mesh) => stage.Write($"{Own}{name}.mesh", mesh.Finish(name, null, null, null).Write);
}
