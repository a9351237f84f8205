/*
 * Turns the skill descriptions into templates, catalogue rows, table rows, pictures and menu
 * offers. Run first reads all clips and descriptions and leaves out each skill that names an
 * unknown clip; everything after that looks clips up without asking again. Add then writes a
 * skill's template and catalogue row, and AddRows the table rows of each node. Graph, Picture and
 * the node ids tie these outputs together, so they have to be formed alike everywhere.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using AssetCfg;
using Cfg;
using Content.Animation;
using Content.Build;
using Content.Catalogue;
using Content.Skills.Props;
using Newtonsoft.Json.Linq;
using Matrix4x4 = System.Numerics.Matrix4x4;

namespace Content.Skills;

/// <summary>The avatar's animations as features know them: a template for each, its row in the art catalogue, and the tables that say what its nodes are for.</summary>
public sealed class SkillFiles : Step
{
    const string Source = "content/skills", Folder = "Assets/GameRes/Animation/Skills";

    /// <summary>How and where a status looks: at one angle, towards the camera.</summary>
    const int PickOne = 2;
    const float ToCamera = 180;

    /// <summary>What a thing in a room does that is nothing but an animation.</summary>
    const int PlaysAnimation = 1;

    public override string Name => "skills";

    /// <summary>
    /// Run also hands these to the key of the kept pictures, so a path added here becomes part of
    /// that key.
    /// </summary>
    public override string[] Inputs => [.. Extras.Inputs, AvatarClips.Source, "src/Content/Animation", "src/Content/Avatar/AvatarRig.cs", "src/Content/Avatar/Looks.cs"];

    public override void Run(Stage stage)
    {
        // Of clips with the same name the first one counts; without DistinctBy the dictionary
        // would throw.
        var clips = AvatarClips.Read(stage.Repository, (_, _, _) => { }).DistinctBy(c => c.Name).ToDictionary(c => c.Name);
        var skills = new List<SkillDraft>();
        // Row ids are counted in the order of reading, and GetFiles promises none, so the files
        // are sorted.
        foreach (string file in Directory.GetFiles(stage.Input(Source), "*.txt").Order(System.StringComparer.Ordinal))
        {
            // A reader remembers the last menu, so each file gets its own and starts without one.
            var reader = new SkillReader(stage.Report);
            reader.Read(file);
            // Only the first unknown clip of a skill is reported, and the whole skill is dropped,
            // even if its other nodes are fine.
            foreach (var skill in reader.Skills)
                if (skill.Nodes.FirstOrDefault(n => !clips.ContainsKey(n.Clip)) is { } unknown)
                    stage.Report(file, skill.Line, $"there is no clip \"{unknown.Clip}\"");
                else
                    skills.Add(skill);
        }
        var extras = new Extras(stage);
        foreach (string unknown in extras.Clips.Where(c => !clips.ContainsKey(c)))
            stage.Report(stage.Input(Source), 0, $"extras for a clip \"{unknown}\" that there isn't");
        Parallel.ForEach(Prop.All.Values, prop => prop.Write(stage));
        // Counted on over all skills: if the first has two nodes they get 1 and 2, and the next
        // skill begins at 3.
        int row = 0;
        // One framing for each clip, however many nodes play it. Distinct is needed because
        // ToDictionary refuses a name that comes twice.
        var framings = skills.SelectMany(s => s.Nodes).Select(n => n.Clip).Distinct().AsParallel().ToDictionary(name => name, name => new Framing(clips[name]));
        foreach (var skill in skills)
        {
            Add(stage, skill, clips, extras);
            foreach (var node in skill.Nodes)
                AddRows(stage, skill, node, clips[node.Clip], framings[node.Clip], ++row);
        }
        new Storyboards(stage, clips, extras).Write(Folder);
        var offered = skills.FindAll(s => s.Card != null);
        var pictures = new CardPictures();
        string code = Kept.KeyOfCode(stage.Repository, [.. Inputs, "src/Content/Avatar"]);
        // The picture shows the first node's clip, with the prop that extras give to that clip.
        Parallel.ForEach(offered, skill => stage.Write(Picture(skill), pictures.Draw(stage.Kept, code, clips[skill.Nodes[0].Clip], skill.Card, extras.PropOf(skill.Nodes[0].Clip))));
        (string Clip, float Second, string Look, float Aside, float Back, float Turn)[] greeters =
            [("wave", 1.2f, "leo", .68f, -.25f, -.2f), ("heart", 1.4f, "zoe", 0, 0, 0), ("peace", 1.2f, "sky", -.68f, -.25f, .2f)];
        // The turn stands before the shift, so each greeter turns on the spot and not around the
        // middle of the picture.
        stage.Write("server/actions/welcome.png", pictures.Draw([.. greeters.Select(g =>
            (clips[g.Clip], g.Second, g.Look, Matrix4x4.CreateRotationY(g.Turn) * Matrix4x4.CreateTranslation(g.Aside, 0, g.Back)))], 880, 880, isWhole: true).ToPng());
        Stickers.Write(stage, offered, name => framings[name]);
        // One after the other, so the offers come in the order of the files and their lines.
        foreach (var skill in offered)
            stage.Offer(skill.Card.Menu, new()
            {
                ["asset_id"] = skill.Id, ["name_key"] = skill.Id, ["thumb_path"] = Picture(skill), ["price"] = 0, ["vip"] = 0, ["min_uv"] = "",
                ["mood"] = skill.Card.Mood, ["act"] = skill.Kind.Act, ["whole"] = skill.Kind.Parts == 0,
            });
    }

    static string Picture(SkillDraft skill) => $"server/actions/{skill.Id}.png";

    /// <summary>What the node is for, in the table that features look it up in, and how it is photographed.</summary>
    static void AddRows(Stage stage, SkillDraft skill, NodeDraft node, ClipDraft clip, Framing framing, int id)
    {
        // Without a number of its own a skill gets one from its id. Add does the same for
        // StateGroupTypeData, so both tables mean the same skill.
        long number = skill.Number == 0 ? Asset.NumberOf(skill.Id) : skill.Number;
        stage.Add(framing.OnBoarding(Graph(skill), node.Id, number, id));
        // A skill without a card is photographed in the middle of the node's clip.
        stage.Add(framing.Photo(Graph(skill), node.Id, number, id, skill.Card?.Moment ?? clip.Length / 2));
        // Only "emotion" goes to EmotionData. "pose" and "state" both go to StateTypeData.
        if (skill.Kind.Act == "emotion")
            stage.Add(new EmotionData { Id = id, Name = node.Clip, PId = number, GraphId = Graph(skill), NodeId = node.Id, Time = node.Times });
        else
        {
            // One angle from the clip's framing serves standing, poking and idea alike.
            float direction = framing.Towards(ToCamera);
            stage.Add(new StateTypeData
            {
                Id = id, PId = number, GraphId = Graph(skill), NodeId = node.Id, Walkable = clip.Speed > 0 ? 1 : 0, Speed = 1, PokeSpeed = 1, Weight = 10,
                BlendTime = .3f, Minloopcount = 1, SquareType = PickOne, PokeType = PickOne, Direction = { direction }, DirectionPoke = { direction }, DirectionIdea = { direction },
                SlotId = Lies(skill) ? "back" : "",
            });
        }
    }

    /// <summary>
    /// Only the first node decides, for the slot as well as for the room a skill takes.
    /// </summary>
    static bool Lies(SkillDraft skill) => skill.Nodes[0].Clip is "lie" or "sleep";

    /// <summary>Its number in DressTypeData: nobody sleeps in shoes.</summary>
    const int ForBed = 2;

    static string Graph(SkillDraft skill) => skill.Id + "_graph";

    static void Add(Stage stage, SkillDraft skill, Dictionary<string, ClipDraft> clips, Extras extras)
    {
        string path = $"{Folder}/{skill.Id}.prefab";
        bool lies = Lies(skill);
        // With clips.ContainsKey the template can name a mirrored clip wherever there is one.
        var template = SkillTemplate.Of(skill, Length, extras, clips.ContainsKey);
        // In a room it is a thing, which needs a collider; a flat one, so that fingers find the avatar.
        if (skill.Card?.Menu.StartsWith("room_status") == true)
            template["components"] = new JArray(SkillTemplate.Part("BoxCollider", ("Center", new JArray(0, .02f, 0)), ("Size", new JArray(1, .04f, 1))));
        stage.Write(path, template.ToString(Newtonsoft.Json.Formatting.None));
        if (skill.Kind.Act == "state" && skill.Nodes[0].Clip == "sleep")
            stage.Add(new StateGroupTypeData { Id = (int)(skill.Number == 0 ? Asset.NumberOf(skill.Id) : skill.Number), DressType = ForBed });
        // A skill without a card gets no item for a room. One that lies takes 4 x 4 x 8 in place
        // of 4 x 11 x 4: height and depth change.
        stage.Add(skill.Id, new()
        {
            Type = EquipmentConfType.Animation,
            Model = path,
            PropertyId = skill.Number,
            // In a room it takes as much place as who does it.
            PrivateRoomItem = skill.Card == null ? null : new()
            {
                XSize = 4, YSize = lies ? 4 : 11, ZSize = lies ? 8 : 4, FaceDirection = 2, CanRotation = true, CanInteraction = skill.Kind.Act == "state", SeatsNum = 1, FunctionType = PlaysAnimation,
            },
            AssetConfArtItem = new()
            {
                AnimType = skill.Kind.Type,
                Graphs =
                [
                    new()
                    {
                        // GroupId is what the table rows give as GraphId. Timeline is the node's
                        // id because the template names its child below "Timelines" so.
                        GraphName = skill.Id,
                        GroupId = Graph(skill),
                        AvatarMaskPart = (int)skill.Kind.Parts,
                        AvatarShowOffMaskPart = (int)skill.Kind.ShowOffParts,
                        NewAvatarMaskPart = (int)skill.Kind.Claims,
                        Nodes = [.. skill.Nodes.Select(n => new NodeData { NodeName = n.Name, NodeId = n.Id, NextNode = n.Next, LoopCount = n.Times, Timeline = n.Id })],
                    },
                ],
                NodeDurations = skill.Nodes.ToDictionary(n => n.Id, Length),
            },
        });

        // The template's durations and NodeDurations both come from here and so agree.
        float Length(NodeDraft node) => clips[node.Clip].Length;
    }
}
