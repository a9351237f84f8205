using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using AssetCfg;
using Content.Animation;
using Cfg;
using Content.Avatar;
using Content.Build;
using Content.Catalogue;
using Content.Modelling;
using Stage = Content.Build.Stage;
using Vector3 = System.Numerics.Vector3;
using Content.Skills;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Rooms;

/// <summary>Furniture as models with their seats, as rows of the catalogue, and for the server with a picture for its card.</summary>
public sealed class FurnitureFiles : Step
{
    public const string Folder = "Assets/GameRes/Room";

    /// <summary>Smaller numbers of that table belong to animations.</summary>
    const int FirstPhoto = 100000;

    const int SitItem = 1, HeldItem = 2;

    /// <summary>As long as the effects of fireworks.</summary>
    const float ShowSeconds = 7;

    public override string Name => "rooms";

    /// <summary>What everything sold for a room is called; its English name is its key.</summary>
    public static IEnumerable<(string English, string Chinese)> Names =>
        [.. Furniture.All.Select(piece => (piece.English, piece.Chinese)), .. Surface.Names, .. Mood.All.Select(mood => (mood.English, mood.Chinese))];

    public override string[] Inputs =>
        [.. Extras.Inputs, "content/animation", "src/Content/Animation", "src/Content/Avatar/AvatarRig.cs", "src/Content/Rooms", Plans.Source, Plans.Photos, Opening.Drawing];

    public override void Run(Stage stage)
    {
        var clips = AvatarClips.Read(stage.Repository, (_, _, _) => { }).DistinctBy(c => c.Name).ToDictionary(c => c.Name);
        var extras = new Extras(stage);
        Parallel.ForEach(Furniture.All, piece => Write(stage, piece, clips, extras));
        int photo = FirstPhoto;
        foreach (var piece in Furniture.All)
            foreach (var (i, seat) in piece.Seats.Index())
                stage.Add(Photo(piece, i, seat, clips[seat.Clip], photo++));
        stage.Write("server/furniture.json", new JObject { ["pieces"] = new JArray(Furniture.All.Where(piece => piece.Shown == null).Select(ForServer).Concat(Surface.All.Select(s => s.ForServer())).Concat(Mood.All.Select(m => m.ForServer()))), ["sets"] = new JArray(Surface.Sets), ["shown"] = new JArray(Furniture.All.Where(piece => piece.IsForPosts).Select(ForPosts)) }.ToString(Formatting.None));
        stage.Write("server/records.json", Disc.ForServer().ToString(Formatting.None));
        stage.Write("server/rooms.json", Plans.Read(stage).ToString(Formatting.None));
        Pieces.ReefTank.WriteWays(stage);
        Shell.Write(stage);
        Mood.Write(stage);
    }

    static void Write(Stage stage, Furniture piece, Dictionary<string, ClipDraft> clips, Extras extras)
    {
        var model = piece.Build();
        // Seats have a graph each, so that nobody who sits down ends how the others sit.
        NodeDraft[] nodes = piece.Held is { } held ? [.. held.Clips.Select(clip => new NodeDraft($"{piece.Id}_{clip}", clip, 0, ""))]
            : piece.Shown is { } shown ? [new($"{piece.Id}_{shown}", shown, 0, "")]
            : [.. piece.Seats.Select((s, i) => new NodeDraft(NodeOf(piece, i), s.Clip, 0, ""))];
        var seat = SkillKind.All[piece.Held != null ? "hand" : piece.Shown != null ? "shown" : "seat"];
        var template = SkillTemplate.Of(new(piece.Id, seat, nodes, 0), n => clips[n.Clip].Length, extras);
        if (piece.Held != null)
            IntoHand(template, piece.Held);
        var children = (JArray)template["children"];
        var levels = Models.Levels(stage, model);
        children.First(c => (string)c["name"] == "Statics")["children"] = levels;
        if (piece.Glow is { } glow)
            Models.AddLamp(levels, glow);
        if (piece.Glass is { } glass)
            levels.Add(glass.Write(stage, piece.Id));
        if (piece.Tube is { } tube)
            Models.AddTube(stage, piece.Id, levels, tube.Foot, tube.Top);
        foreach (var part in piece.Moving)
            levels.Add(part.Write(stage, piece.Id, model));
        if (piece.Pins.Count > 0)
            levels.Add(new JObject
            {
                ["name"] = "note_point",
                ["children"] = new JArray(piece.Pins.Select((pin, i) => new JObject
                {
                    ["name"] = (i + 1).ToString(), ["position"] = new JArray(pin.Place.X, pin.Place.Y, pin.Place.Z), ["rotation"] = new JArray(0, 0, pin.Tilt),
                })),
            });
        piece.Writing?.Write(levels);
        if (piece.Sign is { } sign)
            Writing.AddSign(levels, sign, piece.SignSize);
        var row = piece.Row();
        var resources = piece.Opening?.Write(stage, piece.Id, model, levels, row);
        stage.Write(Picture(piece), Card(model, piece.Hangs ? new(.3f, .2f, 1) : new(.6f, .55f, 1)));
        if (piece.Seats.Count > 0)
            children.Add(new JObject { ["name"] = "Traps", ["children"] = new JArray(piece.Seats.Select(Trap)) });
        foreach (var (name, place) in piece.Points)
            children.Add(new JObject { ["name"] = name, ["position"] = new JArray(place.X, place.Y, place.Z) });
        foreach (var (i, place) in (piece.Perch?.Places ?? []).Index())
        {
            children.Add(Perch($"plimmo{i}_s", place));
            children.Add(Perch($"plimmo{i}_e", piece.Perch.Exit ?? place));
        }
        // On a wall it looks along x.
        if (piece.Hangs)
            children.First(c => (string)c["name"] == "Statics")["rotation"] = new JArray(0, 90, 0);
        piece.Weather?.Write(stage, piece.Id, template);
        if (piece.IsStrewn)
            Shower.Write(stage, piece.Id, Card(model, new(.2f, .3f, 1)), template);
        if (piece.Launches is { } show)
            stage.Add(show, new()
            {
                Type = EquipmentConfType.PrivateRoom, Model = $"Assets/GameRes/Effect/{show}.prefab", PrivateRoomItem = new(),
                AssetConfArtItem = new() { AnimType = HeldItem, NodeDurations = new() { [show] = ShowSeconds } },
            });
        string path = $"{Folder}/{piece.Id}.prefab";
        template["components"] = new JArray(Models.Box(piece));
        stage.Write(path, template.ToString(Formatting.None));
        stage.Add(piece.Id, new()
        {
            Type = EquipmentConfType.PrivateRoom,
            Model = path,
            Resources = resources,
            PrivateRoomItem = row,
            AssetConfArtItem = piece.Launches != null ? new() { AnimType = HeldItem } : nodes.Length == 0 ? null : piece.Held != null ? Hold(nodes, seat, clips) : new()
            {
                AnimType = piece.Shown == null ? SitItem : seat.Type,
                Graphs = [.. nodes.Select(n => Graph(n, seat))],
                Seats = [.. nodes.Select((n, i) => new SeatData { SeatName = SeatName(i), SeatId = i.ToString(), AvatarAnim = new() { GraphId = n.Id + "_graph", DefaultNodeId = n.Id } })],
                NodeDurations = nodes.ToDictionary(n => n.Id, n => clips[n.Clip].Length),
            },
        });
    }

    static JObject Perch(string name, Vector3 place) => new() { ["name"] = name, ["position"] = new JArray(place.X, place.Y, place.Z) };

    /// <summary>Somebody on the seat, with the whole thing.</summary>
    static QbtPhotoData Photo(Furniture piece, int index, Seat seat, ClipDraft clip, int id)
    {
        var place = Matrix4x4.CreateRotationY(seat.Turn * System.MathF.PI / 180) * Matrix4x4.CreateTranslation(seat.Place);
        return new Framing(clip).Photo(NodeOf(piece, index) + "_graph", NodeOf(piece, index), Asset.NumberOf(piece.Id), id, clip.Length / 2, place, piece.Build().Root.Children[0].Mesh.Positions);
    }

    /// <summary>The model goes over to the avatar's hand for as long as it is held.</summary>
    static void IntoHand(JObject template, Grip grip)
    {
        foreach (var skill in template["children"].First(c => (string)c["name"] == "Timelines")["children"])
        {
            var parts = (JArray)skill["children"];
            if (parts.FirstOrDefault(p => (string)p["name"] == "Scene") is not JObject scene)
                parts.Add(scene = SkillTemplate.Node("Scene", SkillTemplate.Part("SkillUnitScene")));
            if (scene["children"] is not JArray tracks)
                scene["children"] = tracks = [];
            tracks.Add(SkillTemplate.Node("Transform Trac", SkillTemplate.Part("SkillTrackTransform"), SkillTemplate.Node("event",
                SkillTemplate.Part("SkillEventPlayTransform", ("firetime", 0), ("transformData", new JObject
                {
                    ["childPath"] = "Statics", ["parentPath"] = AvatarClips.PathOf(AvatarRig.Rig["Wrist_R_point"]),
                    ["LocalPos"] = new JArray(grip.Place.X, grip.Place.Y, grip.Place.Z), ["localScale"] = new JArray(grip.Scale, grip.Scale, grip.Scale),
                })))));
        }
    }

    static AssetConfArtItem Hold(NodeDraft[] nodes, SkillKind kind, Dictionary<string, ClipDraft> clips)
    {
        var graph = Graph(nodes[0], kind);
        graph.Nodes = [.. nodes.SelectMany(n => Graph(n, kind).Nodes)];
        return new()
        {
            AnimType = HeldItem, Graphs = [graph], HeldItemAnimSetting = new() { GraphId = graph.GroupId, DefaultNodeId = nodes[0].Id },
            NodeDurations = nodes.ToDictionary(n => n.Id, n => clips[n.Clip].Length),
        };
    }

    static string NodeOf(Furniture piece, int seat) => $"{piece.Id}_{SeatName(seat)}";

    static string SeatName(int seat) => "seat_" + (seat + 1);

    static JObject Trap(Seat seat, int index) => new()
    {
        ["name"] = SeatName(index),
        ["position"] = new JArray(seat.Place.X, seat.Place.Y, seat.Place.Z),
        ["rotation"] = new JArray(0, seat.Turn, 0),
        ["children"] = new JArray(new JObject { ["name"] = "zuowei" }),
    };

    static GraphData Graph(NodeDraft node, SkillKind kind) => new()
    {
        GraphName = node.Id,
        GroupId = node.Id + "_graph",
        AvatarMaskPart = (int)kind.Parts,
        AvatarShowOffMaskPart = (int)kind.ShowOffParts,
        NewAvatarMaskPart = (int)kind.Claims,
        Nodes = [new() { NodeName = node.Clip, NodeId = node.Id, NextNode = "", LoopCount = node.Times, Timeline = node.Id }],
    };

    static string Picture(Furniture piece) => $"server/furniture/{piece.Id}.png";

    internal static byte[] Card(Model model, Vector3 from)
    {
        var places = model.Root.Children[0].Mesh.Positions;
        var (low, high) = (places.Aggregate(Vector3.Min), places.Aggregate(Vector3.Max));
        var middle = (low + high) / 2;
        var towards = Vector3.Normalize(from);
        float half = places.Max(p => Vector3.Cross(p - middle, towards).Length()) * 1.04f;
        var view = new Modelling.Preview.Stage { Clear = true, Floor = false, Target = middle, Eye = middle + towards * 8 * half, FieldOfView = 2 * System.MathF.Atan(1 / 8f) * 180 / System.MathF.PI };
        view.Add(model, 0, _ => Matrix4x4.Identity, Matrix4x4.Identity);
        return view.Draw(256, 256).ToPng();
    }

    /// <summary>Like a movement.</summary>
    static JObject ForPosts(Furniture piece) => new() { ["asset_id"] = piece.Id, ["name_key"] = piece.English, ["thumb_path"] = Picture(piece), ["act"] = "state" };

    static JObject ForServer(Furniture piece) => new()
    {
        ["id"] = piece.Id, ["name_key"] = piece.English, ["english"] = piece.English, ["chinese"] = piece.Chinese, ["category"] = piece.Category,
        ["kind"] = piece.Kind, ["price"] = piece.Price, ["thumb_path"] = Picture(piece),
        ["size"] = Size(piece.Row()),
        ["hangs"] = piece.Hangs, ["carries"] = piece.Carries, ["on_top"] = piece.GoesOnTop, ["seats"] = piece.Seats.Count, ["held"] = piece.Held != null,
        ["function"] = piece.Function.Type, ["dyed_from"] = piece.DyedFrom ?? "",
    };

    static JArray Size(PrivateRoomItem row) => [row.XSize, row.YSize, row.ZSize];
}
