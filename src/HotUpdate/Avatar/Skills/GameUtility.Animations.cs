using AssetCfg;

public static partial class GameUtility
{
    /// <summary>The first node of the first graph that has any; empty without one.</summary>
    public static string GetAssetConfArtFirstNodeId(string assetID)
    {
        if (AssetConfig<AssetConfArtItem>.Get(assetID) is not { Graphs: { } graphs })
        {
            YLog.Error("GetAssetConfArtFirstNodeId assetId:" + assetID + " null");
            return "";
        }
        foreach (var graph in graphs)
            if (graph.Nodes is [var node, ..])
                return node.NodeId;
        YLog.Error("the first node id is null");
        return "";
    }
}
