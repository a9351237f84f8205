using System;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Content.Rooms;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Quiz;

/// <summary>The quiz's stage, and the list by which server and stage find what one sees and hears there.</summary>
public sealed class QuizFiles : Step
{
    const string Folder = "Assets/GameRes/Kivshow", List = "content/quiz.json", Questions = "content/talk/quiz-questions.txt";

    /// <summary>As many stand first in the list: those that one can ask anybody.</summary>
    const int Harmless = 219;

    const int Cream = 0xFFF3E4;

    /// <summary>Where people stand: three in front, two behind them and higher. From the left, as one sees them: 0, 1, 4, 2, 3.</summary>
    static readonly (Vector3 Place, int Colour)[] places =
    [
        (new(1.78f, 0, 1), 0xF2776B), (new(.92f, 1.3f, -1.7f), 0xFFC94D), (new(-.92f, 1.3f, -1.7f), 0x7DB4EA), (new(-1.78f, 0, 1), 0xB79CE8), (new(0, 0, 1), 0x7CCDB2),
    ];

    public override string Name => "quiz";

    public override string[] Inputs => ["src/Content/Quiz", "src/Content/Modelling", List, Questions];

    public override void Run(Stage stage)
    {
        var maker = new MeshMaker();
        foreach (var (place, colour) in places)
        {
            Turn(maker, place, (.84f, -2.4f - place.Y, Cream), (.84f, -.2f, Cream), (.82f, -.16f, colour), (.8f, -.06f, colour), (.74f, -.01f, colour), (.64f, 0, Cream), (0, 0, Cream));
            Turn(maker, place, (.9f, -.34f, colour), (.93f, -.3f, colour), (.9f, -.26f, colour));
        }
        // One step leads up to the others.
        Turn(maker, new(0, -.5f, -.6f), (4.2f, -2, 0x8E5FA8), (4.2f, -.12f, 0x8E5FA8), (4.12f, 0, 0xB582C9), (0, 0, 0xB582C9));
        string path = Folder + "/stage.prefab";
        stage.Write(path, new JObject { ["name"] = "quiz_stage", ["children"] = new JArray(Models.Drawn(stage, Folder, maker.Finish("stage", null, null, null))) }.ToString(Formatting.None));
        stage.Add("quiz_stage", new() { Model = path });
        Digits.Write(stage);
        ResultStage.Write(stage, Folder, Folder + "/settlement.prefab");
        // In Chinese: for a quiz without the real server.
        string[] questions = [.. System.IO.File.ReadLines(stage.Input(Questions)).TakeWhile(static line => !line.StartsWith("= words")).Where(static line => line.Trim() is [not ('#' or '='), ..]).Select(static line => line.Split('|')[2].Trim())];
        stage.Write(Folder + "/questions.json", JsonConvert.SerializeObject(new[] { questions[..Harmless], questions[Harmless..] }));
        string list = System.IO.File.ReadAllText(stage.Input(List));
        stage.Write("server/quiz.json", list);
        stage.Write(Folder + "/quiz.json", list);
    }

    /// <summary>Something round, by its outline from below to the top.</summary>
    static void Turn(MeshMaker maker, Vector3 place, params (float Out, float Up, int Colour)[] outline)
    {
        const int around = 40;
        var points = new Vector3[around, outline.Length];
        for (int i = 0; i < around; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
            for (int j = 0; j < outline.Length; j++)
                points[i, j] = place + new Vector3(cos * outline[j].Out, outline[j].Up, sin * outline[j].Out);
        }
        maker.Net(points, true, (_, j) => Colour.Of(outline[j].Colour, .2f));
    }
}
