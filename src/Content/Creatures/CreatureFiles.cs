/*
 * Turns the creatures into models, sounds, catalogue rows, pictures and a list for the server. Run
 * hands each creature to Write, several at a time, which builds the model, plays the voice, adds
 * the row and draws the picture. Then it writes the movements, which belong to no single creature,
 * and last the list. Picture gives the path under which Write stores an image and the list names
 * it, so the two can't drift apart.
 */
using System.IO;
using System.Numerics;
using System.Threading.Tasks;
using AssetCfg;
using Cfg;
using Content.Build;
using Content.Catalogue;
using Content.Modelling;
using Content.Sounds;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vector3 = System.Numerics.Vector3;

namespace Content.Creatures;

/// <summary>Creatures as models with their voices and what they do, as rows of the catalogue, and for the server with a picture of each.</summary>
public sealed class CreatureFiles : Step
{
    const string Folder = "Assets/GameRes/Creatures";

    /// <summary>In cells.</summary>
    const int Wide = 2, High = 2;

    public override string Name => "creatures";

    public override string[] Inputs => ["src/Content/Creatures", "src/Content/Modelling", "src/Content/Sounds"];

    public override void Run(Stage stage)
    {
        // Write runs on several threads at once, so it must keep to its own creature and share
        // nothing with the others but the stage.
        Parallel.ForEach(Creature.All, creature => Write(stage, creature));
        foreach (var movement in Movements.All)
        {
            string path = $"{Folder}/Movements/{movement.Name}.anim";
            stage.Write(path, movement.Write().ToString(Formatting.None));
            stage.Add(new BeanAnimList { Id = movement.Id, AniType = movement.State, Path = path });
        }
        // Filled after the parallel part, by one thread: a JArray can't take rows from several,
        // and this way they keep the order of Creature.All.
        var list = new JArray();
        foreach (var creature in Creature.All)
            list.Add(new JObject
            {
                ["id"] = creature.Id, ["name_key"] = creature.English, ["english"] = creature.English, ["chinese"] = creature.Chinese, ["image"] = Picture(creature),
                ["home"] = creature.Home, ["grade"] = creature.Grade, ["colour"] = creature.ColourName,
            });
        stage.Write("server/creatures.json", new JObject { ["creatures"] = list }.ToString(Formatting.None));
    }

    static string Picture(Creature creature) => $"server/creatures/{creature.Id}.png";

    static void Write(Stage stage, Creature creature)
    {
        // Comes first, since Build runs Make, which sets the pivots that Pose reads for the
        // picture further down.
        var model = creature.Build();
        string voice = $"{Folder}/Voices/{creature.File}.wav";
        var score = new Score(voice) { Tempo = 130, Volume = .5 };
        // A voice such as "flute: G5>B5*.5; voice: D5>A5=u*.4" gives two lines. One with a problem
        // is reported under the creature's id, and the loop goes on.
        foreach (string line in creature.Voice.Split("; "))
            if (score.Add(line) is { } problem)
                stage.Report(stage.Input("src/Content/Creatures"), 0, $"{creature.Id}: {problem}");
        var (left, right) = score.Play();
        stage.Write(voice, Waves.Write(left, right));
        stage.Add(creature.Id, new()
        {
            Type = EquipmentConfType.PrivateRoom,
            Model = ModelFiles.Write(stage.Write, model, Folder + "/Beans"),
            BeansTypeItem = new() { soundPath = voice, xSize = Wide, ySize = High, zSize = Wide },
        });
        var middle = new Vector3(0, .25f, 0);
        var view = new Modelling.Preview.Stage { Clear = true, Floor = false, Target = middle, Eye = middle + Vector3.Normalize(new(.25f, .2f, 1)) * 5, FieldOfView = 7 };
        view.Add(model, 0, creature.Pose(), Matrix4x4.Identity);
        stage.Write(Picture(creature), view.Draw(256, 256).ToPng());
    }
}
