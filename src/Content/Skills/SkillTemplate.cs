using System;
using System.Linq;
using Content.Animation;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>The tree that the program plays: below "Timelines" a skill for each node, with a track for the body and one for the face.</summary>
static class SkillTemplate
{
    public static JObject Of(SkillDraft skill, Func<NodeDraft, float> length, Extras extras) => Node(
        skill.Id, null,
        Node("Timelines", null, [.. skill.Nodes.Select(n => Node(n.Id, Part("Skill", ("duration", length(n))), extras.Unit(n) is { } scene ? [Unit(skill, n), scene] : [Unit(skill, n)]))]),
        Node("Statics", null),
        Node("Handles", null));

    static JObject Unit(SkillDraft skill, NodeDraft node)
    {
        var body = Track("body", AvatarClips.BodyPath(node.Clip));
        return Node("Avatar", Part("SkillUnitAvatar"), skill.Kind.HasFace ? [body, Track("face", AvatarClips.FacePath(node.Clip))] : [body]);
    }

    static JObject Track(string name, string clip) => Node(name, Part("SkillTrackAnimation"), Node("play", Part("SkillEventPlayAnimation", ("clip", clip))));

    public static JObject Node(string name, JObject component, params JObject[] children)
    {
        var node = new JObject { ["name"] = name };
        if (component != null)
            node["components"] = new JArray(component);
        if (children.Length > 0)
            node["children"] = new JArray(children);
        return node;
    }

    public static JObject Part(string type, params (string Name, JToken Value)[] fields)
    {
        var part = new JObject { ["type"] = type };
        foreach (var (name, value) in fields)
            part[name] = value;
        return part;
    }
}
