/*
 * Builds the JSON tree of a skill from two helpers, Node for a thing with children and Part for a
 * component. Of makes one child below "Timelines" for each node, with its duration and the
 * avatar's unit, and adds the scene from extras if there is one. Storyboards builds its camera
 * from the same helpers.
 */
using System;
using System.Linq;
using Content.Animation;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>The tree that the program plays: below "Timelines" a skill for each node, with a track for the body and one for the face.</summary>
static class SkillTemplate
{
    /// <param name="hasClip">Null for an animation that is never asked to be mirrored.</param>
    public static JObject Of(SkillDraft skill, Func<NodeDraft, float> length, Extras extras, Func<string, bool> hasClip = null) => Node(
        skill.Id, null,
        Node("Timelines", null, [.. skill.Nodes.Select(n => Node(n.Id, Part("Skill", ("duration", length(n))), extras.Unit(n) is { } scene ? [Unit(skill, n, hasClip), scene] : [Unit(skill, n, hasClip)]))]),
        Node("Statics", null),
        Node("Handles", null));

    /// <summary>
    /// The face gets a track only if the kind has one; otherwise it is left to whatever else plays.
    /// </summary>
    static JObject Unit(SkillDraft skill, NodeDraft node, Func<string, bool> hasClip)
    {
        // Null if hasClip is missing or doesn't know the mirrored name, and then neither track
        // gets a "mirrorClip".
        string mirrored = hasClip?.Invoke(node.Clip + AvatarClips.Mirrored) == true ? node.Clip + AvatarClips.Mirrored : null;
        var body = Track("body", AvatarClips.BodyPath(node.Clip), mirrored == null ? null : AvatarClips.BodyPath(mirrored));
        return Node("Avatar", Part("SkillUnitAvatar"), skill.Kind.HasFace ? [body, Track("face", AvatarClips.FacePath(node.Clip), mirrored == null ? null : AvatarClips.FacePath(mirrored))] : [body]);
    }

    static JObject Track(string name, string clip, string mirrored)
    {
        var play = Part("SkillEventPlayAnimation", ("clip", clip));
        if (mirrored != null)
            play["mirrorClip"] = mirrored;
        return Node(name, Part("SkillTrackAnimation"), Node("play", play));
    }

    /// <summary>
    /// Without a component or children their keys are left out altogether, so whoever adds to a
    /// node later must create or expect them.
    /// </summary>
    public static JObject Node(string name, JObject component, params JObject[] children)
    {
        var node = new JObject { ["name"] = name };
        if (component != null)
            node["components"] = new JArray(component);
        if (children.Length > 0)
            node["children"] = new JArray(children);
        return node;
    }

    /// <summary>
    /// "type" is set first; a field given twice keeps its last value.
    /// </summary>
    public static JObject Part(string type, params (string Name, JToken Value)[] fields)
    {
        var part = new JObject { ["type"] = type };
        foreach (var (name, value) in fields)
            part[name] = value;
        return part;
    }
}
