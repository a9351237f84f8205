/*
 * Finds in an asset's configuration which graph and which node to play, for held things, seats,
 * states and the Open and Close animations. A lookup that fails answers with null or an empty
 * string instead of throwing, as long as the configuration itself is there where a method needs
 * it. For held things and seats an index below 1 means the default node, while states count from
 * 0.
 */
using AssetCfg;
using Cfg;

/// <summary>What a thing in a room plays, and where avatars fit.</summary>
public static partial class RoomAnimHelper
{
    public static AssetConfArtItem GetAssetConf(string assetId) => string.IsNullOrEmpty(assetId) ? null
        : AssetConfig<AssetConfArtItem>.Get(assetId);

    public static AssetConfArtItem GetHumanAssetConf() => GetAssetConf(RoomConst.cRoomAnim);

    /// <summary>
    /// Seats without a name are passed over; with no named seat the answer is empty.
    /// </summary>
    public static string GetFirstSeatName(AssetConfArtItem conf) =>
        conf?.Seats?.Find(static s => !string.IsNullOrEmpty(s.SeatName))?.SeatName ?? "";

    /// <summary>The last node for an index past the end.</summary>
    public static string GetNodeIdByIndex(AssetConfArtItem conf, string graphId, int nodeIndex)
    {
        if (conf.Graphs.Find(g => g.GroupId == graphId) is not { Nodes.Count: > 0 } graph)
            return "";
        // With 3 nodes, index 5 becomes 2. Negative indexes are not caught here; the callers in
        // this class pass 1 or more.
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
        // The id loses its trailing spaces before the lookup, and the node search below uses the
        // trimmed one too.
        if (conf?.HeldItemAnimSetting is not { GraphId: { Length: > 0 } id } setting
            || group?.GetSkillGraph(id = id.TrimEnd(' ')) is not { } graph)
            return (null, "");
        // Index 0 takes the default node, index 2 takes Nodes[2], the third. A trailing semicolon
        // is cut from either.
        return (graph, ((index < 1 ? setting.DefaultNodeId : GetNodeIdByIndex(conf, id, index)) ?? "").TrimEnd(';'));
    }

    /// <summary>How an avatar sits there.</summary>
    public static (SkillGraph, string) GetGraphBySeatName(string seatName, SkillGraphGroup group, AssetConfArtItem conf, int index)
    {
        // Needs a configuration that is not null, unlike the lookup for held things.
        string missing = $"can not find seatData:{seatName}id:{conf.ID}";
        var seat = conf.Seats.Find(s => s.SeatName == seatName);
        if (seat == null)
        {
            YLog.Error(missing + " use first graph!!");
            // An unknown name still gets an animation, from the first seat. Without seats it stays
            // null and falls through to the error below.
            seat = conf.Seats.Count > 0 ? conf.Seats[0] : null;
        }
        if (seat?.AvatarAnim is { } anim && group?.GetSkillGraph(anim.GraphId) is { } graph)
            return (graph, index < 1 ? anim.DefaultNodeId : GetNodeIdByIndex(conf, anim.GraphId, index));
        YLog.Error(missing);
        return (null, "");
    }

    /// <summary>
    /// False, with anim null, when the configuration, the key or its animation is missing.
    /// </summary>
    public static bool GetRoomParam(AssetConfArtItem conf, string key, out AnimKeyValue anim) =>
        (anim = conf?.ParamKvs?.Find(p => p.Key == key)?.Anim) != null;

    static (string, string) NodeOf(AssetConfArtItem conf, string key) => GetRoomParam(conf, key, out var anim)
        ? (anim.GraphId, anim.DefaultNodeId) : ("", "");

    public static (string, string) GetOpenAnimNodeId(AssetConfArtItem conf) => NodeOf(conf, "Open");
    public static (string, string) GetCloseAnimNodeId(AssetConfArtItem conf) => NodeOf(conf, "Close");

    /// <summary>
    /// A null configuration fails the comparison, so it takes the same way out as a bad index or an
    /// unnamed seat.
    /// </summary>
    public static string GetSeatNameByIndex(AssetConfArtItem conf, int index) =>
        index >= 0 && index < conf?.Seats?.Count && conf.Seats[index].SeatName is { Length: > 0 } name ? name : GetFirstSeatName(conf);

    public static bool IsSitItemOrState(AnimType? type) => type is AnimType.SitItem or AnimType.State;

    /// <summary>The graph that plays this node.</summary>
    public static SkillGraph GetNodeGraph(string nodeId, SkillGraphGroup group)
    {
        // A null group is searched as an empty one. The first graph with a timeline for the node
        // wins.
        foreach (var graph in (System.Collections.Generic.IEnumerable<SkillGraph>)group?.skillGraphs.Values ?? [])
            if (graph.GetTimeline(nodeId) != null)
                return graph;
        return null;
    }

    /// <summary>
    /// Reads only the first NodeId entry of the row; null when there is no row or no entry.
    /// </summary>
    static Google.Protobuf.Collections.RepeatedField<string> StatesOf(long propertyId) =>
        Conf.Get<PreviewConfArtItemConf>().TryGetDataById(propertyId, out var row) && row.NodeId.Count > 0 ? row.NodeId[0].ListStr : null;

    public static int GetStateAnimCount(long propertyId) => StatesOf(propertyId)?.Count ?? 0;

    /// <summary>What an avatar does there, of several things.</summary>
    public static (SkillGraph, string) GetStateItemGraph(SkillGraphGroup group, AssetConfArtItem conf, int index)
    {
        // The configured state counts only if some graph in the group can play it.
        if (conf != null && StatesOf(conf.PropertyId) is { } states && index >= 0 && index < states.Count
            && GetNodeGraph(states[index], group) is { } found)
            return (found, states[index]);
        // Otherwise the first graph answers with its own node at that index, or with an empty id
        // if it has none there.
        return group?.skillGraphs.Count > 0 && group.skillGraphs.GetAt(0).Value is var first
            ? (first, first.GetNodeByIndex(index)?.nodeId ?? "") : (null, "");
    }
}
