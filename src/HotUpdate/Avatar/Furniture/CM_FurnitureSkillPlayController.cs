/*
 * Plays and stops the named timelines in the skill graphs that belong to the owning entity. Data
 * looks these graphs up afresh at each use, so nothing here has to be renewed when the owner's
 * data changes. PlaySkillTimeline finds the node, stops the others if asked and starts it through
 * PlaySkill. Without data, Graphs is empty: stopping does nothing, and playing logs an error and
 * returns null.
 */
using System.Collections.Generic;
using Framework;

/// <summary>Plays what a thing can do. Its kind of entity says where that is kept.</summary>
public partial class CM_FurnitureSkillPlayController : CM_Component
{
    bool _isMuted;

    DT_SkillAnimGroupAbs Data
    {
        get
        {
            // Null when the owner isn't furniture or its data has no skill graphs. FindOther gets
            // the variable by reference and may fill or replace it.
            var found = (owner as ET_Furniture)?.GetCom<CM_Furniture>()?.data as DT_SkillAnimGroupAbs;
            FindOther(ref found);
            return found;
        }
    }

    /// <summary>Written where photo boards and frames are.</summary>
    partial void FindOther(ref DT_SkillAnimGroupAbs found);

    IEnumerable<SkillGraph> Graphs => Data is { } data ? data.skillGraphGroup.skillGraphs.Values : [];

    public SkillTimeline PlaySkillTimeline(string nodeId, bool reset = false, int loopCount = -1, float blendTime = 0, bool hideOther = true, bool isMirror = false)
    {
        if (nodeId is null or "" or " ")
        {
            YLog.Error("nodeId is  empty or null");
            return null;
        }
        var node = GetSkillTimeline(nodeId);
        if (node == null)
        {
            YLog.Error("find skill timeline fail  nodeId:" + nodeId);
            return null;
        }
        if (hideOther)
            StopOtherSkillTimeline(node, reset);
        node.SetSkillUnitParams<SkillUnitAvatar>(null, 0);
        node.SetSkillUnitParams<SkillUnitScene>(null, 0);
        PlaySkill(node, loopCount, blendTime, isMirror);
        return node;
    }

    /// <param name="blendTime">Where in the animation it begins.</param>
    public void PlaySkill(SkillTimeline skillTimeline, int loopCount = -1, float blendTime = 0, bool isMirror = false)
    {
        if (skillTimeline == null)
            return;
        skillTimeline.SetOwner(owner);
        // Passes the remembered mute state, so a timeline started after SetMuted(true) begins
        // muted.
        skillTimeline.Play(false, loopCount, 0, blendTime, 1, _isMuted, true, isMirror);
    }

    public void StopOtherSkillTimeline(SkillTimeline skillTimeline, bool resetTree = true) => StopAll(resetTree, skillTimeline.nodeId);

    public void StopAllSkillTimeline() => StopAll(true, null);

    void StopAll(bool resetTree, string except)
    {
        foreach (var graph in Graphs)
            foreach (var node in graph.skillTimelines.Values)
                if (node.nodeId != except)
                    node.Stop(resetTree);
    }

    public void StopSkillTimeline(string nodeId) => GetSkillTimeline(nodeId)?.Stop();

    public SkillTimeline GetSkillTimeline(string nodeId) => string.IsNullOrEmpty(nodeId) ? null : Data?.skillGraphGroup.GetSkillTimeline(nodeId);

    public void StopAll(bool reset = true)
    {
        foreach (var graph in Graphs)
            graph.Stop(reset);
    }

    /// <summary>
    /// True only if the graph has a current node and is also one of this owner's graphs; a null
    /// graph gives false.
    /// </summary>
    public bool HasPlayingAnimGraph(SkillGraph graph) => graph?.GetCurPlayNode() != null && Data?.skillGraphGroup.skillGraphs.ContainsValue(graph) == true;

    public void SetMuted(bool muted)
    {
        // The field serves timelines started later, the loop those graphs that exist now.
        _isMuted = muted;
        foreach (var graph in Graphs)
            graph.SetMuted(muted);
    }
}
