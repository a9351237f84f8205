using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

/// <summary>Nodes that share one part of the body, of which one plays at a time.</summary>
public class SkillGraph
{
    static readonly SlotBites face = SlotBites.FromLong((long)AvatarPart.Face);

    SkillTimeline _curNode;

    public string name;
    public long propertyId;

    /// <summary>By node id.</summary>
    public readonly System.Collections.Generic.OrderedDictionary<string, SkillTimeline> skillTimelines = [];

    public string GroupId { get; set; }
    public string AssetID { get; set; }

    /// <summary>A graph that needs the same part of the body took its place.</summary>
    public Action<SkillGraph> OnReplace;

    /// <summary>A node that nothing follows came to its end.</summary>
    public Action<SkillGraph> OnCompleted;

    public int Layer;

    /// <summary>The parts that it moves, without the face; none stands for the whole body.</summary>
    public SlotBites AvatarSlotBites { get; private set; }
    public BodyMask OriginAvatarMask { get; private set; }
    public BodyMask OriginFaceMask { get; private set; }
    public bool NullNotPlay { get; private set; }

    /// <summary>The lowest layer moves the whole body, so that nothing is left out.</summary>
    public BodyMask AvatarMask => Layer != 0 || NullNotPlay ? OriginAvatarMask : null;

    public BodyMask FaceMask => OriginFaceMask;

    /// <summary>Slots of the outfit that it hides whatever plays.</summary>
    public SlotBites DressUpSlots { get; private set; }

    public void AddTimeline(SkillTimeline skillTimeline) => skillTimelines.TryAdd(skillTimeline.nodeId, skillTimeline);

    public SkillTimeline GetTimeline(string nodeId) => nodeId != null && skillTimelines.TryGetValue(nodeId, out var node) ? node : null;

    public SkillTimeline GetTimelineWithName(string timelineName) => skillTimelines.Values.FirstOrDefault(n => n.timelineName == timelineName);

    /// <summary>The first one for a place that there isn't.</summary>
    public SkillTimeline GetNodeByIndex(int targetIndex) =>
        skillTimelines.Count == 0 ? null : skillTimelines.GetAt(targetIndex >= 0 && targetIndex < skillTimelines.Count ? targetIndex : 0).Value;

    public void SetAvatarMaskSlots(SlotBites maskSlots, bool nullNotPlay = false)
    {
        NullNotPlay = nullNotPlay;
        bool hasFace = maskSlots.Contains(face);
        OriginFaceMask = hasFace ? SkillGraphUtility.GetFaceMask() : null;
        AvatarSlotBites = hasFace ? maskSlots ^ face : maskSlots;
        OriginAvatarMask = SkillGraphUtility.GetCombineMask(AvatarSlotBites);
        DressUpSlots = SkillGraphUtility.GetCombineClothBites(AvatarSlotBites);
    }

    /// <summary>Whether the two can't play together.</summary>
    public bool CheckAvatarMask(SlotBites maskSlot) => SkillGraphUtility.CheckConflict(AvatarSlotBites, maskSlot);

    public SkillTimeline GetCurPlayNode()
    {
        if (_curNode is { NodeState: true })
            return _curNode;
        _curNode = null;
        for (int i = 0; i < skillTimelines.Count; i++)
            if (skillTimelines.GetAt(i).Value is { NodeState: true } node)
                _curNode = node;
        return _curNode;
    }

    public SlotBites GetGraphClothSlotBites(bool isMask = true) =>
        isMask ? GetGraphClothSlotBites(DressUpSlots) : GetCurPlayNode() is { } node ? node.nodeMask : DressUpSlots;

    public SlotBites GetGraphClothSlotBites(SlotBites dressUpSlots) => GetCurPlayNode() is { } node ? dressUpSlots | node.nodeMask : dressUpSlots;

    public void AbortSkills(bool resetPlayableTree = true)
    {
        foreach (var node in skillTimelines.Values)
            node.Abort(resetPlayableTree);
    }

    public void Stop(bool resetTree = true)
    {
        foreach (var node in skillTimelines.Values)
            node.Stop(resetTree);
    }

    public void SetMuted(bool muted)
    {
        foreach (var node in skillTimelines.Values)
            node.skill.isMuted = muted;
    }

    public void Dispose()
    {
        foreach (var node in skillTimelines.Values)
            node.Dispose();
    }
}
