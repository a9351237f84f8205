/*
 * Looks up catalogue rows and answers questions about their seats, graphs, nodes and type, with an
 * empty string, false or null where a row or node is missing. GetPrivateChatAnimType turns a row
 * into the kind of action the chat plays. InputPoke stands apart: it is a coroutine that waits for
 * the chat state.
 */
using System.Collections;
using App.Modules.Common.Helper.IM;
using AssetCfg;

/// <summary>What the catalogue says about an animation. An unknown one has nothing to say.</summary>
public static class ChatAnimHelper
{
    const string Poke = "000_hd_contact_chuoyichuo";
    const int PokeChecks = 200;

    public static AssetConfArtItem GetAssetConf(string assetId) => string.IsNullOrEmpty(assetId) ? null : AssetConfig<AssetConfArtItem>.Get(assetId);

    public static string GetFirstSeatNodeId(string assetId) => GetFirstSeatNodeId(GetAssetConf(assetId));

    public static string GetFirstSeatNodeId(AssetConfArtItem row)
    {
        // A row with seats is answered from its first seat even if that names no node; the graphs
        // count only for a row without seats.
        if (row?.Seats is { Count: > 0 } seats)
            return seats[0].AvatarAnim?.DefaultNodeId ?? "";
        return row?.Graphs is { Count: > 0 } graphs && graphs[0].Nodes is { Count: > 0 } nodes ? nodes[0].NodeId : "";
    }

    /// <summary>The one after the node, and after the last the first.</summary>
    public static string GetNextNodeInGraphDataNodes(AssetConfArtItem row, string graphId, string nodeId)
    {
        if (row?.Graphs?.Find(g => g.GroupId == graphId)?.Nodes is not { Count: > 0 } nodes)
            return "";
        // With three nodes, index 2 gives (2 + 1) % 3 = 0, the first. An unknown node gives -1 + 1
        // = 0, the first as well.
        return nodes[(nodes.FindLastIndex(n => n.NodeId == nodeId) + 1) % nodes.Count].NodeId;
    }

    /// <summary>
    /// Both ids must be there; if one is missing, both come out empty, so a caller gets no
    /// half-filled pair.
    /// </summary>
    public static bool TryGetTriggerNodeId(AssetConfArtItem row, out string graphId, out string nodeId)
    {
        (graphId, nodeId) = (row?.Im?.Trigger?.GraphId, row?.Im?.Trigger?.DefaultNodeId);
        if (!string.IsNullOrEmpty(graphId) && !string.IsNullOrEmpty(nodeId))
            return true;
        graphId = nodeId = "";
        return false;
    }

    public static bool IsSitOrState(ChatAnimProp prop) => IsSitOrState(prop?.AssetConf);

    public static bool IsSitOrState(AssetConfArtItem row) => row?.AnimType is 1 or 4;

    /// <summary>
    /// The index counts within the graph that is returned with it. An unknown node also yields
    /// index 0, so the empty graph id is what tells it from a real first node.
    /// </summary>
    public static (int Index, string GraphId) GetNodeIndex(string assetId, string nodeId)
    {
        foreach (var graph in GetAssetConf(assetId)?.Graphs ?? [])
            if (graph.Nodes?.FindIndex(n => n.NodeId == nodeId) is { } index and >= 0)
                return (index, graph.GroupId);
        return (0, "");
    }

    public static ChatResType GetPrivateChatAnimType(string assetId)
    {
        var row = GetAssetConf(assetId);
        if (row == null)
        {
            PrivateChatUtilities.LogError("not find assetConf  assetId:" + assetId);
            return ChatResType.Pose;
        }
        // These four kinds exist in the IM data alone, so they are taken from there before
        // AnimType is asked; another value there is ignored.
        if ((ChatResType?)row.Im?.AnimationType is { } own and (ChatResType.Hurry or ChatResType.Passive or ChatResType.Together or ChatResType.TogetherWithoutItem))
            return own;
        if (row.AnimType == 0)
            PrivateChatUtilities.Log("play an animation of an unknown type in IM");
        return row.AnimType switch { 2 => ChatResType.Held, 3 => ChatResType.Emotional, 4 => ChatResType.State, _ => ChatResType.Pose };
    }

    public static GraphData GetGraphData(AssetConfArtItem row, string nodeId)
    {
        var graph = row?.Graphs?.Find(g => g.Nodes?.Exists(n => n.NodeId == nodeId) == true);
        if (graph == null)
            PrivateChatUtilities.LogError("Not found. nodeId:" + nodeId);
        return graph;
    }

    /// <summary>Whether two animations need the same part of the body. One that names none needs it whole.</summary>
    public static bool CheckAvatarMask(int mask1, int mask2)
    {
        // The masks go to SlotBites as hexadecimal text, so 26 becomes "1a". A mask without slots
        // counts as a conflict with everything, itself included.
        string text1 = mask1.ToString("x"), text2 = mask2.ToString("x");
        var (slots1, slots2) = (SlotBites.FromString(text1), SlotBites.FromString(text2));
        bool isConflict = slots1.IsZero || slots2.IsZero || slots1.Conflict(slots2);
        PrivateChatUtilities.Log($"CheckAvatarMask conflict is {isConflict} \n\t{text1}\n\t{text2}");
        return isConflict;
    }

    public static bool IsChuoYiChuo(string assetId) => assetId == Poke;

    /// <summary>Pokes as soon as the chat runs, if that is soon.</summary>
    public static IEnumerator InputPoke(string receiverUid)
    {
        if (string.IsNullOrEmpty(receiverUid) || PrivateChatMgr.Instance.PrivateChatStateMachine == null)
            yield break;
        // One check per frame, the first at once. After 200 frames without the chat state the poke
        // is dropped.
        for (int i = 0; i < PokeChecks; i++)
        {
            if (PrivateChatMgr.Instance.IsInChatState)
            {
                PrivateChatMgr.Instance.OnPoke(new PushPokeMsg { receiverId = receiverUid });
                yield break;
            }
            yield return null;
        }
    }
}
