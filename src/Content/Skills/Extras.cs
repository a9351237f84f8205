/*
 * Reads which effects, sounds, props and hand places belong to which clip, and turns them into the
 * tracks of a skill. The constructor loads the known effects and sounds, then passes each line of
 * the source files to Read, which checks it against them and fills byClip. Afterwards Unit looks
 * up a node's clip and builds one "Scene" node from its extras, and PropOf tells what the hand
 * holds. A bad line is reported with its number and reading goes on.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Animation;
using Content.Avatar;
using Content.Build;
using Content.Effects;
using Content.Skills.Props;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>Effects, sounds and props that come along with a clip wherever it plays, from content/skills/extras.</summary>
public sealed class Extras
{
    const string Source = "content/skills/extras", Sounds = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_avatar";

    /// <summary>Files that the extras depend on.</summary>
    public static readonly string[] Inputs = ["content/skills", "content/effects", "content/sounds/people.txt", "src/Content/Skills", "src/Content/Effects", "src/Content/Modelling"];

    /// <param name="To">0 when it was given no end.</param>
    sealed record Extra(string Kind, string Name, float? From, float To);

    /// <summary>
    /// Clips named on one line share the same list, so a change to it would reach all of them.
    /// </summary>
    readonly Dictionary<string, List<Extra>> byClip = [];
    readonly IReadOnlyDictionary<string, EffectDraft> effects;
    readonly string sounds;
    readonly Stage stage;

    /// <summary>
    /// Effects and sounds have to be loaded before the lines are read, because Exists looks names
    /// up in both.
    /// </summary>
    public Extras(Stage stage)
    {
        this.stage = stage;
        effects = EffectFiles.Read(stage.Repository);
        sounds = File.ReadAllText(stage.Input("content/sounds/people.txt"));
        foreach (string file in Directory.GetFiles(stage.Input(Source), "*.txt"))
        {
            int line = 0;
            foreach (string raw in File.ReadLines(file))
            {
                line++;
                // Blank lines and those that begin with # are skipped. Read is called for its
                // effect on byClip too, not just for the problem it returns.
                if (raw.Trim() is not ("" or ['#', ..]) && Read(raw) is { } problem)
                    stage.Report(file, line, problem);
            }
        }
    }

    public IEnumerable<string> Clips => byClip.Keys;

    /// <returns>What is wrong with the line, or null.</returns>
    string Read(string line)
    {
        // Exactly one colon is allowed; with none or two the pattern fails.
        if (line.Split(':') is not [var clips, var rest])
            return "expected \"CLIP, CLIP: effect NAME, sound NAME 1.2\"";
        var extras = new List<Extra>();
        foreach (string text in rest.Split(','))
        {
            // The third word is a start, or a start and an end: "1.2-3.5" gives From 1.2 and To
            // 3.5, "1.2" leaves To at 0, and no third word leaves From null. A minus in front
            // leaves an empty first part, which doesn't parse.
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries), times = words.Length == 3 ? words[2].Split('-') : [];
            if (words.Length is < 2 or > 3 || times.Any(t => !float.TryParse(t, CultureInfo.InvariantCulture, out _)))
                return $"\"{text.Trim()}\" isn't understood";
            if (!Exists(words[0], words[1]))
                return $"there is no {words[0]} \"{words[1]}\"";
            float At(int i) => float.Parse(times[i], CultureInfo.InvariantCulture);
            extras.Add(new(words[0], words[1], times.Length > 0 ? At(0) : null, times.Length > 1 ? At(1) : 0));
        }
        // Reached only when every extra on the line is good, so a faulty one keeps the whole line
        // out. A clip may stand once across all files.
        foreach (string clip in clips.Split(',', StringSplitOptions.TrimEntries))
            if (!byClip.TryAdd(clip, extras))
                return $"{clip} stands twice";
        return null;
    }

    /// <summary>
    /// The blank after ".wav" and the word in front make the whole path match, not a part of a
    /// longer one. Places are accepted under any name, since they are created here and not looked
    /// up.
    /// </summary>
    bool Exists(string kind, string name) => kind switch
    {
        "effect" => effects.ContainsKey(name),
        "sound" => sounds.Contains($"sound {Sounds}/{name}.wav "),
        "prop" => Prop.All.ContainsKey(name),
        "placeR" or "placeL" => true,
        _ => false,
    };

    /// <summary>
    /// Searches the sound's own section, from its line to the next that starts with "sound ", or to
    /// the end of the text. The name must have passed Exists, or there is no start to cut from.
    /// </summary>
    bool IsVoice(string sound)
    {
        int from = sounds.IndexOf($"sound {Sounds}/{sound}.wav ", StringComparison.Ordinal), to = sounds.IndexOf("\nsound ", from, StringComparison.Ordinal);
        return sounds[from..(to < 0 ? sounds.Length : to)].Contains("\nvoice");
    }

    /// <summary>What the hand holds in a clip; null for nothing.</summary>
    internal Prop PropOf(string clip) => byClip.TryGetValue(clip, out var extras) && extras.Find(e => e.Kind == "prop") is { } held ? Prop.All[held.Name] : null;

    /// <summary>The part of a node's skill that holds them; null for a clip without any.</summary>
    internal JObject Unit(NodeDraft node)
    {
        if (!byClip.TryGetValue(node.Clip, out var extras))
            return null;
        var tracks = new List<JObject>();
        foreach (var extra in extras)
            switch (extra.Kind)
            {
                case "sound":
                    tracks.Add(Track("sound", "SkillTrackAudio", [], Event("SkillEventAudio", extra.From, ("audioData", new JObject { ["source"] = $"{Sounds}/{extra.Name}.wav", ["volume"] = .6f, ["isVoice"] = IsVoice(extra.Name) }))));
                    break;
                case "prop":
                    var prop = Prop.All[extra.Name];
                    tracks.Add(Track("BindProp Track", "SkillTrackBindProp", [], Event("SkillEventBindProp", extra.From, ("BindProp", new JObject
                    {
                        ["AssetId"] = prop.AssetId, ["JoinName"] = "Wrist_R_point", ["LocalPos"] = new JArray(prop.Place.X, prop.Place.Y, prop.Place.Z),
                    }))));
                    break;
                // Left for after the loop, because several places can share one root object.
                case "placeR" or "placeL":
                    break;
                default:
                    // Only effects get here, as Read lets no other kind through. The track count
                    // keeps names apart when an effect comes twice: the first may be "NAME 0", and
                    // as each adds three tracks, the next is "NAME 3".
                    tracks.AddRange(Effect(node, extra, $"{extra.Name} {tracks.Count}"));
                    break;
            }
        // One group for each hand and first part of the path: "placeR cup/a" and "placeR cup/b"
        // hang under one "cup".
        foreach (var places in extras.Where(e => e.Kind.StartsWith("place")).GroupBy(e => (e.Kind, e.Name.Split('/')[0])))
            tracks.AddRange(HandPlaces.Tracks(stage, node.Id, places.Key.Item2, places.Key.Kind == "placeR", [.. places.Select(p => (p.Name, p.From, p.To))]));
        return SkillTemplate.Node("Scene", SkillTemplate.Part("SkillUnitScene"), [.. tracks]);
    }

    /// <summary>It goes over to the avatar's head or feet, and is back when the skill stops.</summary>
    IEnumerable<JObject> Effect(NodeDraft node, Extra extra, string name)
    {
        var effect = effects[extra.Name];
        string id = $"{node.Id} {name}";
        // Object, effect track and transform track find each other by this name and id, so they
        // must change together. An end is only ever read along with a start, which is why From has
        // a value whenever To is above 0; 1.2-3.5 lasts 2.3 seconds.
        var shown = EffectFiles.Template(effect, extra.To > 0 ? extra.To - extra.From.Value : 0, id + " ");
        (shown["name"], shown["id"], shown["active"]) = (name, id, false);
        yield return shown;
        // It ends before its object goes back, so that what still flies stays where it is.
        yield return Track("effect", "SkillTrackEffect", [("effectObj", "#" + id)], Event("SkillEventPlayEffect", extra.From, ("isSteady", extra.From == null)));
        // The joint sits at another height than the middle of the head, so the difference is
        // added: a middle at 1.9 over a joint at 1.6 would give .3.
        yield return effect.IsAtHead ? GoesTo(node.Id, name, "Head_M_point", new(0, EffectFiles.HeadMiddle - AvatarRig.Rig.PlaceOf("Head_M_point").Y, 0)) : GoesTo(node.Id, name);
    }

    /// <summary>A track that hands an object of the animation to a joint, or to the avatar's feet, until the end.</summary>
    internal static JObject GoesTo(string node, string name, string joint = null, Vector3 place = default) =>
        Track("Transform vfx", "SkillTrackTransform", [], Event("SkillEventPlayTransform", 0, ("transformData", new JObject
        {
            ["childPath"] = $"Timelines/{node}/Scene/{name}",
            ["parentPath"] = joint == null ? "" : AvatarClips.PathOf(AvatarRig.Rig[joint]),
            ["LocalPos"] = new JArray(place.X, place.Y, place.Z),
        })));

    static JObject Track(string name, string type, (string, JToken)[] fields, JObject item) => SkillTemplate.Node(name, SkillTemplate.Part(type, fields), item);

    /// <summary>
    /// An extra without a time starts with the clip.
    /// </summary>
    static JObject Event(string type, float? time, params (string, JToken)[] fields) =>
        SkillTemplate.Node("event", SkillTemplate.Part(type, [("firetime", time ?? 0), .. fields]));
}
