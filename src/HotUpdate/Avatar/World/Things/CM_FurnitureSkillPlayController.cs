/*
 * Starts, stops and mutes the timelines in the skill graphs of the thing that owns this component.
 * The graphs belong to the data of an ET_AnimatedThing; with another owner there is no data, and
 * lookups give null while stopping does nothing. PlaySkillTimeline finds a node by id, may stop
 * the others, and passes it to PlaySkill, which starts it with the current mute setting.
 */
using System.Collections.Generic;

/// <summary>Plays the animations that belong to a thing itself.</summary>
public class CM_FurnitureSkillPlayController : CM_Component
{
    bool _isMuted;

    DT_AnimatedThing Data => (owner as ET_AnimatedThing)?.AnimatedData;

    IEnumerable<SkillTimeline> All
    {
        get
        {
            if (Data is not { } data)
                yield break;
            foreach (var graph in data.skillGraphGroup.skillGraphs.Values)
                foreach (var node in graph.skillTimelines.Values)
                    yield return node;
        }
    }

    /// <param name="blendTime">Where in its clips it begins; nothing is blended.</param>
    public SkillTimeline PlaySkillTimeline(string nodeId, bool reset = false, int loopCount = -1, float blendTime = 0, bool hideOther = true, bool isMirror = false)
    {
        // A single blank counts as no id too. Both failures are logged and give null, so callers
        // have to check the result.
        if (string.IsNullOrEmpty(nodeId) || nodeId == " ")
        {
            YLog.Error("nodeId is  empty or null");
            return null;
        }
        if (GetSkillTimeline(nodeId) is not { } node)
        {
            YLog.Error("find skill timeline fail  nodeId:" + nodeId);
            return null;
        }
        // The others stop before this one starts. Pass false to let several run side by side, such
        // as one for each seat.
        if (hideOther)
            StopOtherSkillTimeline(node, reset);
        node.SetSkillUnitParams<Framework.SkillUnitAvatar>(null, 0);
        node.SetSkillUnitParams<Framework.SkillUnitScene>(null, 0);
        PlaySkill(node, loopCount, blendTime, isMirror);
        return node;
    }

    public void PlaySkill(SkillTimeline skillTimeline, int loopCount = -1, float blendTime = 0, bool isMirror = false)
    {
        if (skillTimeline == null)
            return;
        // The owner is set ahead of Play on each start.
        skillTimeline.SetOwner(owner);
        skillTimeline.Play(false, loopCount, 0, blendTime, 1, _isMuted, true, isMirror, false);
    }

    public void StopOtherSkillTimeline(SkillTimeline skillTimeline, bool resetTree = true)
    {
        foreach (var node in All)
            if (node.nodeId != skillTimeline.nodeId)
                node.Stop(resetTree, true, true);
    }

    public void StopAllSkillTimeline()
    {
        foreach (var node in All)
            node.Stop(true, true, true);
    }

    /// <summary>
    /// An unknown id is ignored without a log entry, unlike in PlaySkillTimeline.
    /// </summary>
    public void StopSkillTimeline(string nodeId) => GetSkillTimeline(nodeId)?.Stop(true, true, true);

    public SkillTimeline GetSkillTimeline(string nodeId) => Data?.GetSkillTimeLine(nodeId);

    public void StopAll(bool reset = true) => Data?.skillGraphGroup.Stop(reset);

    /// <summary>
    /// True only if the graph has a current node and is one of this thing's own; a null graph gives
    /// false.
    /// </summary>
    public bool HasPlayingAnimGraph(SkillGraph graph) =>
        graph?.GetCurPlayNode() != null && Data?.skillGraphGroup.skillGraphs.ContainsValue(graph) == true;

    public void SetMuted(bool muted)
    {
        // Kept for timelines started later; the call below reaches those that the group already
        // holds.
        _isMuted = muted;
        Data?.skillGraphGroup.SetMuted(muted);
    }

    public override void DoRelease()
    {
        YLog.DevChannel1("cm FurnitureSkillPlayController do released");
        base.DoRelease();
    }
}
