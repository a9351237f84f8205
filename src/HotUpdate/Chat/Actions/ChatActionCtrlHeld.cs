/// <summary>One thing in the avatar's hand. Lives as long as the thing is held.</summary>
public class ChatActionCtrlHeld(ChatAvatarView view) : ChatActionCtrlAdditive(view)
{
    readonly ChatActionSound sound = new();

    /// <summary>
    /// A poseIndex below 1 takes the asset's default node. From 1 on it is a place in the node list
    /// of the graph that HeldItemAnimSetting names, held to the last one: with three nodes, 5 gives
    /// place 2. If that graph or its nodes are missing the id is empty.
    /// </summary>
    public override string GetNodeId()
    {
        var row = prop?.AssetConf;
        int index = _eventInfo.poseIndex;
        if (index < 1)
            return GetNodeIdForHeld(row);
        string graphId = row?.HeldItemAnimSetting?.GraphId?.TrimEnd();
        if (row?.Graphs?.Find(g => g.GroupId == graphId)?.Nodes is not { Count: > 0 } nodes)
            return "";
        if (index >= nodes.Count)
        {
            PrivateChatUtilities.LogWarning("GetNodeIdByIndex nodeIndex out of range!");
            index = nodes.Count - 1;
        }
        return nodes[index].NodeId.TrimEnd(';');
    }

    public static string GetNodeIdForHeld(string assetId) => GetNodeIdForHeld(ChatAnimHelper.GetAssetConf(assetId));

    static string GetNodeIdForHeld(AssetCfg.AssetConfArtItem row) => row?.HeldItemAnimSetting?.DefaultNodeId?.TrimEnd(';');

    public override void Play(AnimationConf conf, ChatEventInfo eventInfo, bool reset)
    {
        sound.Request();
        base.Play(conf, eventInfo, reset);
    }

    public override void Stop(bool forceRemoveAnim, string conserveAssetId)
    {
        sound.Abandon();
        // The avatar lets go of this controller while it is being stopped, so StopHeld walks
        // HeldCtrlList from its end.
        AvatarView.RemoveHeld(this);
        base.Stop(forceRemoveAnim, conserveAssetId);
    }

    public override void ClearTriggerred() => sound.Abandon();
}
