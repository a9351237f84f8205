/*
 * Keeps the graphs of one animation asset by group id, in the order in which they were added, and
 * hands stop, mute and dispose on to each of them. Searches for a node walk the graphs in that
 * order and take the first match. SkillGraphUtility.BuildSkillGraph fills the group.
 */
using System.Collections.Generic;
using System.Text;

/// <summary>All graphs of one animation asset.</summary>
public class SkillGraphGroup
{
    public string name;

    public readonly System.Collections.Generic.OrderedDictionary<string, SkillGraph> skillGraphs = [];

    public bool ContainsKey(string key) => skillGraphs.ContainsKey(key);

    /// <summary>
    /// A second graph with the same group id is ignored and the first stays.
    /// </summary>
    public void AddSkillGraph(SkillGraph skillGraph) => skillGraphs.TryAdd(skillGraph.GroupId, skillGraph);

    /// <summary>
    /// A dictionary throws on a null key, so null is answered with null beforehand.
    /// </summary>
    public SkillGraph GetSkillGraph(string graphId) => graphId != null && skillGraphs.TryGetValue(graphId, out var graph) ? graph : null;

    public SkillTimeline GetSkillTimeline(string nodeId)
    {
        // If two graphs hold the same node id, the one added earlier answers.
        foreach (var graph in skillGraphs.Values)
            if (graph.GetTimeline(nodeId) is { } node)
                return node;
        return null;
    }

    /// <summary>By the name of its timeline.</summary>
    public SkillTimeline GetSkillTimelineWithName(string nodeName)
    {
        foreach (var graph in skillGraphs.Values)
            if (graph.GetTimelineWithName(nodeName) is { } node)
                return node;
        return null;
    }

    /// <summary>Where an avatar sits on the thing that the animation belongs to.</summary>
    public Transform GetSeatTrans(ET_Entity ownerOj, string seat)
    {
        // The seat is looked for below "Traps" only, so a child of that name elsewhere on the
        // owner isn't meant.
        if (Utility.FindChildTransform(ownerOj.Transform, "Traps") is { } traps)
            return Utility.FindChildTransform(traps, seat);
        YLog.Error("trap is null in GetSeatTrans owner:" + ownerOj.SceneObject.Name);
        return null;
    }

    public void Stop(bool reset)
    {
        foreach (var graph in skillGraphs.Values)
            graph.Stop(reset);
    }

    public void SetMuted(bool muted)
    {
        foreach (var graph in skillGraphs.Values)
            graph.SetMuted(muted);
    }

    /// <summary>
    /// The graphs stay in the dictionary after this, so lookups would still return disposed ones.
    /// </summary>
    public void Dispose()
    {
        foreach (var graph in skillGraphs.Values)
            graph.Dispose();
    }

    public string DebugStr()
    {
        var text = new StringBuilder();
        foreach (var (id, graph) in skillGraphs)
        {
            text.Append(id).Append('\n');
            foreach (var n in graph.skillTimelines.Values)
                text.Append($"   name:{n.name}  id:{n.nodeId} nextId:{n.nextId} loopCount:{n.loopCount} timelineName:{n.timelineName}\n");
        }
        return text.ToString();
    }
}
