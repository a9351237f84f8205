using AssetCfg;

/// <summary>What a thing in a room plays, and where avatars fit.</summary>
public static partial class RoomAnimHelper
{
    public static AssetConfArtItem GetAssetConf(string assetId) => string.IsNullOrEmpty(assetId) ? null : AssetConfig<AssetConfArtItem>.Get(assetId);

    public static AssetConfArtItem GetHumanAssetConf() => GetAssetConf(RoomConst.cRoomAnim);

    public static string GetFirstSeatName(AssetConfArtItem conf) => conf?.Seats?.Find(static s => !string.IsNullOrEmpty(s.SeatName))?.SeatName ?? "";

    /// <summary>The last node for an index past the end.</summary>
    public static string GetNodeIdByIndex(AssetConfArtItem conf, string graphId, int nodeIndex)
    {
        if (conf.Graphs.Find(g => g.GroupId == graphId) is not { Nodes.Count: > 0 } graph)
            return "";
        if (nodeIndex >= graph.Nodes.Count)
        {
            YLog.Warning("GetNodeIdByIndex nodeIndex out of range!");
            nodeIndex = graph.Nodes.Count - 1;
        }
        return graph.Nodes[nodeIndex].NodeId;
    }

    /// <summary>How an avatar holds it.</summary>
    public static (SkillGraph, string) GetHeldItemGraph(SkillGraphGroup group, AssetConfArtItem conf, int index)
    {
        if (conf?.HeldItemAnimSetting is not { GraphId: { Length: > 0 } id } setting || group?.GetSkillGraph(id = id.TrimEnd(' ')) is not { } graph)
            return (null, "");
        return (graph, ((index < 1 ? setting.DefaultNodeId : GetNodeIdByIndex(conf, id, index)) ?? "").TrimEnd(';'));
    }

    /// <summary>How an avatar sits there.</summary>
    public static (SkillGraph, string) GetGraphBySeatName(string seatName, SkillGraphGroup group, AssetConfArtItem conf, int index)
    {
        string missing = $"can not find seatData:{seatName}id:{conf.ID}";
        var seat = conf.Seats.Find(s => s.SeatName == seatName);
        if (seat == null)
        {
            YLog.Error(missing + " use first graph!!");
            seat = conf.Seats.Count > 0 ? conf.Seats[0] : null;
        }
        if (seat?.AvatarAnim is { } anim && group?.GetSkillGraph(anim.GraphId) is { } graph)
            return (graph, index < 1 ? anim.DefaultNodeId : GetNodeIdByIndex(conf, anim.GraphId, index));
        YLog.Error(missing);
        return (null, "");
    }
}
