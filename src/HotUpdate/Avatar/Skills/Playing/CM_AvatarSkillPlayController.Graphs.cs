using System.Collections.Generic;
using Framework;

// The graphs that the avatar plays at the same time, each on the layer of its place.
public partial class CM_AvatarSkillPlayController
{
    static readonly int LayerCount = System.Enum.GetValues<AnimationLayerType>().Length;

    public readonly List<SkillGraph> skillGraphs = new(LayerCount);

    /// <summary>A graph that needs a part of the body takes it from those that have it. Otherwise they lie over each other.</summary>
    public bool isUseGraphConflict { get; set; } = true;

    /// <summary>Whoever adds a graph names its layer.</summary>
    public bool isForceLayer { get; set; }

    public bool isNeedRefreshAvatarClothSlotBites { get; private set; } = true;

    /// <param name="forceLayer">-1 leaves the graph's own.</param>
    public void AddGraph(SkillGraph graph, int forceLayer = -1)
    {
        if (graph == null || skillGraphs.Contains(graph))
            return;
        var replaced = isUseGraphConflict ? skillGraphs.FindAll(g => g?.CheckAvatarMask(graph.AvatarSlotBites) == true) : [];
        // There are no more layers than that: what has ended makes room, else the oldest above the base.
        if (!isUseGraphConflict && skillGraphs.Count == LayerCount && !skillGraphs.Contains(null))
            replaced.Add(skillGraphs.Find(g => g.GetCurPlayNode() == null) ?? skillGraphs[1]);
        int index = skillGraphs.FindIndex(g => g == null || replaced.Contains(g));
        if (index >= 0)
        {
            skillGraphs[index] = graph;
        }
        else
        {
            index = skillGraphs is [{ Layer: 1 }] ? 0 : skillGraphs.Count;
            skillGraphs.Add(graph);
        }
        if (!isForceLayer)
            graph.Layer = FreeLayer(graph, index, replaced);
        else if (forceLayer != -1)
            graph.Layer = forceLayer;
        isNeedRefreshAvatarClothSlotBites = true;
        Bind(graph);
        // Whoever hears of it may change the list.
        foreach (var other in replaced)
        {
            other.AbortSkills(false);
            LeaveLayer(other);
            other.OnReplace?.Invoke(other);
        }
        RefreshGraphs();
    }

    /// <summary>The place in the list, unless a graph that plays on came to that layer earlier.</summary>
    int FreeLayer(SkillGraph graph, int index, List<SkillGraph> replaced)
    {
        bool IsFree(int layer) => !skillGraphs.Exists(g => g != null && g != graph && g.Layer == layer && !replaced.Contains(g));
        if (IsFree(index))
            return index;
        int free = 0;
        while (!IsFree(free))
            free++;
        return free;
    }

    void Bind(SkillGraph graph)
    {
        var outfit = owner.GetCom<CM_DressUp>()?.data;
        foreach (var node in graph.skillTimelines.Values)
        {
            node.SetSkillUnitParams<SkillUnitAvatar>(graph.AvatarMask, graph.Layer, graph.OriginFaceMask, graph.NullNotPlay);
            node.SetSkillUnitParams<SkillUnitScene>(null, graph.Layer);
            node.BindSkillTimeline(outfit?.bodyTM, outfit?.headTM);
        }
    }

    /// <summary>Upper layers fade out behind a graph that has ended. The lowest keeps its last pose until something else plays.</summary>
    void LeaveLayer(SkillGraph graph)
    {
        if (graph.Layer <= 0 || graph.GetCurPlayNode() != null || skillGraphs.Exists(g => g != graph && g?.Layer == graph.Layer) || owner.GetCom<CM_DressUp>()?.data is not { } outfit)
            return;
        Leave(outfit.bodyTM, graph.Layer);
        Leave(outfit.headTM, graph.Layer);

        static void Leave(Transform model, int layer)
        {
            if (model != null && model.Get<SkinPlayerAnimationLayer>() is { } player)
                player.GetSkinAnimationBlendTree(layer)?.RemoveFromLayer(false);
        }
    }

    public void UpdateSkillGraph(SkillTimeline skillTimeline) => AddGraph(skillTimeline.SkillGraph);

    public void RemoveGraph(string graphId, bool abortSkill = true, bool resetTree = true) => RemoveGraph(Listed(graphId), abortSkill, resetTree);

    public void RemoveGraph(SkillGraph graph, bool abortSkill = true, bool resetTree = true)
    {
        if (graph == null)
            return;
        bool wasListed = skillGraphs.Remove(graph);
        isNeedRefreshAvatarClothSlotBites = true;
        if (!abortSkill)
            return;
        graph.AbortSkills(resetTree);
        if (wasListed)
            LeaveLayer(graph);
    }

    public void RemoveGraphWithAssetId(string assetId, bool abortskill = true, bool reset = true)
    {
        if (string.IsNullOrEmpty(assetId))
            return;
        foreach (var graph in GraphsOf(assetId))
            RemoveGraph(graph.GroupId, abortskill, reset);
    }

    public void RemoveAllGraph()
    {
        foreach (var graph in skillGraphs)
            graph?.AbortSkills();
        skillGraphs.Clear();
        isNeedRefreshAvatarClothSlotBites = true;
    }

    /// <summary>Drops what has gone or has no nodes.</summary>
    public void RefreshGraphs()
    {
        for (int i = skillGraphs.Count - 1; i >= 0; i--)
            if (skillGraphs[i] is not { skillTimelines.Count: > 0 })
                skillGraphs.RemoveAt(i);
    }

    SkillGraph Listed(string graphId) => skillGraphs.Find(g => g?.GroupId == graphId);

    /// <summary>Among the graphs that it plays, then among all it has loaded.</summary>
    public SkillTimeline FindSkillTimeByEqumented(string nodeId)
    {
        foreach (var graph in skillGraphs)
            if (graph?.GetTimeline(nodeId) is { } node)
                return node;
        return data.GetSkillTimeLine(nodeId);
    }

    public SkillTimeline GetSkillTimeline(string nodeId) => FindSkillTimeByEqumented(nodeId);
    public bool HasSkillTimeline(string nodeId) => FindSkillTimeByEqumented(nodeId) != null;
    public bool HasPlayingSkillTimeline(string nodeId) => FindSkillTimeByEqumented(nodeId) is { NodeState: true };
    public SkillGraph GetSkillGraph(string graphId) => Listed(graphId) ?? data.GetSkillGraph(graphId);
    public List<SkillGraph> GetAllSkillGraphs() => data.GetAllSkillGraphs();
    public bool HasPlayingAnimGraph(SkillGraph graph) => graph?.GetCurPlayNode() != null && skillGraphs.Contains(graph);

    /// <summary>The list itself.</summary>
    public List<SkillGraph> GetAllSkillGraph()
    {
        RefreshGraphs();
        return skillGraphs;
    }

    public bool HasSkillGraph() => GetAllSkillGraph().Count > 0;
}
