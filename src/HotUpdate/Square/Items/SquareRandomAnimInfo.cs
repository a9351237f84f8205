using Newtonsoft.Json;

/// <summary>An animation that somebody may do, with its first node unless another one is named.</summary>
public class SquareRandomAnimInfo
{
    public string AssetId;
    public bool IsCouple;

    string nodeId;

    [JsonConstructor]
    public SquareRandomAnimInfo(string assetId, bool isCouple, string nodeId = null) => (AssetId, IsCouple, this.nodeId) = (assetId, isCouple, nodeId);

    public string NodeId => nodeId ??= ShowOffAnimHelper.GetDefaultNodeId(AssetId);
}
