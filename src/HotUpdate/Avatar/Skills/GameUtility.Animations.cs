using System.Collections.Generic;
using System.Linq;
using AssetCfg;

// What the art catalogue says of animations: their nodes, how long they are and which parts of the body they take.
public static partial class GameUtility
{
    /// <summary>Bits of the body's parts without the face.</summary>
    const int WholeBody = 127;

    /// <summary>Null, and an error, for what is no animation.</summary>
    static List<GraphData> Graphs(string assetId, string operation)
    {
        if (AssetConfig<AssetConfArtItem>.Get(assetId)?.Graphs is { } graphs)
            return graphs;
        YLog.Error($"{operation} assetId:{assetId} null");
        return null;
    }

    static string Missing(string problem)
    {
        YLog.Error(problem);
        return "";
    }

    /// <summary>The first node of the first graph that has any; empty without one.</summary>
    public static string GetAssetConfArtFirstNodeId(string assetID) =>
        Graphs(assetID, nameof(GetAssetConfArtFirstNodeId)) is not { } graphs ? ""
        : graphs.Find(g => g.Nodes.Count > 0)?.Nodes[0].NodeId ?? Missing("the first node id is null");

    /// <summary>Counted over the nodes of all graphs.</summary>
    public static string GetAssetConfArtNodeIdFromIndex(string assetID, int index) =>
        Graphs(assetID, nameof(GetAssetConfArtFirstNodeId)) is not { } graphs ? ""
        : index >= 0 && graphs.SelectMany(g => g.Nodes).ElementAtOrDefault(index) is { } node ? node.NodeId : Missing($"the  node id index:{index} is null");

    public static string GetAssetConfArtRandomNodeId(string assetID)
    {
        if (Graphs(assetID, nameof(GetAssetConfArtRandomNodeId)) is not { } graphs)
            return "";
        var nodes = graphs.SelectMany(g => g.Nodes).ToArray();
        return nodes.Length > 0 ? nodes[System.Random.Shared.Next(nodes.Length)].NodeId : Missing("the random node id is null");
    }

    /// <summary>Seconds; -1 when nobody knows.</summary>
    public static float GetAssetConfArtDuration(string assetId, string nodeId) =>
        Graphs(assetId, nameof(GetAssetConfArtFirstNodeId)) != null && AssetConfig<AssetConfArtItem>.Get(assetId).NodeDurations?.TryGetValue(nodeId ?? "", out float seconds) == true ? seconds : -1;

    /// <summary>The node that plays a timeline of the animation's model.</summary>
    public static string GetSkillTimeNodeId(string assetId, string nodeName)
    {
        var node = AssetConfig<AssetConfArtItem>.Get(assetId)?.Graphs.SelectMany(g => g.Nodes).FirstOrDefault(n => n.Timeline == nodeName);
        if (node == null)
            YLog.Error("can not find node name:" + nodeName);
        return node?.NodeId;
    }

    /// <param name="nodeName">A node's id.</param>
    public static GraphData GetGraphData(string assetId, string nodeName)
    {
        if (AssetConfig<AssetConfArtItem>.Get(assetId) is not { } row)
        {
            YLog.Error($"assetConfArtItem:{assetId} == nll");
            return null;
        }
        var graph = row.Graphs.Find(g => g.Nodes.Exists(n => n.NodeId == nodeName));
        if (graph == null)
            YLog.Error("can not find node name:" + nodeName);
        return graph;
    }

    public static List<string> GetGraphIds(string assetId)
    {
        if (AssetConfig<AssetConfArtItem>.Get(assetId) is { } row)
            return row.Graphs.ConvertAll(g => g.GroupId);
        YLog.Error($"assetConfArtItem:{assetId} == nll");
        return null;
    }

    /// <summary>Two graphs want the same part of the body; none stands for all of it.</summary>
    public static bool CheckAvatarMask(int lastAvatarMaskPart, int curAvatarMaskPart) =>
        lastAvatarMaskPart == 0 || curAvatarMaskPart == 0 || (lastAvatarMaskPart & curAvatarMaskPart) != 0;

    public static SlotBites GetInverseAvatarMaskSlotBites(SlotBites origin) => origin ^ new SlotBites(0, WholeBody);

    /// <summary>The resident animation moves all that the prop leaves free.</summary>
    public static bool CheckShowOffPropMask(string residentAssetId, string residentNodeId, string propAssetId, string propNodeId)
    {
        static GraphData Graph(string asset, string node) => GetGraphData(asset, node == "0" ? GetAssetConfArtFirstNodeId(asset) : node);
        if (Graph(residentAssetId, residentNodeId) is not { } resident || Graph(propAssetId, propNodeId) is not { } prop)
            return false;
        int free = WholeBody & ~prop.AvatarShowOffMaskPart;
        return (resident.AvatarShowOffMaskPart & free) == free;
    }
}
