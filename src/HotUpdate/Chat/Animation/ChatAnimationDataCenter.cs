/*
 * Remembers, per user, the pose or state to fall back on, and one action for two that is shared by
 * both. Produce records an event when it is played, Cost takes it back when loading fails, and
 * GetCachedBaseOrCreate reads the records in the order together, pose, state, idle. Produce keeps
 * a user from having a pose and a state at once.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>What each avatar returns to after a one-off action: its pose or state, or what both do together.</summary>
public class ChatAnimationDataCenter : Singleton<ChatAnimationDataCenter>
{
    public ChatEventInfo togetherInfo;
    public readonly Dictionary<string, ChatEventInfo> poseInfoDic = new(2), stateInfoDic = new(2);

    public void Produce(ChatEventInfo info)
    {
        if (info == null || info.ignoreProduce || string.IsNullOrEmpty(info.userId))
            return;
        switch (info.actionType)
        {
            case ChatResType.State:
                stateInfoDic[info.userId] = info;
                togetherInfo = null;
                poseInfoDic.Remove(info.userId);
                break;
            // The poses and states stay recorded beneath it, so they can still be asked for with
            // notTogether.
            case ChatResType.Together:
                togetherInfo = info;
                break;
            case ChatResType.Pose:
                // The same pose again keeps its first record and moves that on to the next
                // variant; the new event isn't stored.
                if (poseInfoDic.TryGetValue(info.userId, out var known) && known.eventId == info.eventId)
                    known.poseIndex = Next(known);
                else
                    poseInfoDic[info.userId] = info;
                togetherInfo = null;
                stateInfoDic.Remove(info.userId);
                break;
        }
    }

    /// <summary>After its last variant a pose begins anew.</summary>
    static int Next(ChatEventInfo pose)
    {
        // With three nodes the index runs 0, 1, 2, 0. With one node or an unknown row it just
        // counts up.
        int count = ChatAnimHelper.GetAssetConf(pose.AssetId)?.Graphs?.FirstOrDefault()?.Nodes?.Count ?? 0;
        return count > 1 ? (pose.poseIndex + 1) % count : pose.poseIndex + 1;
    }

    /// <summary>It couldn't be loaded.</summary>
    public void Cost(ChatEventInfo info)
    {
        if (info == null || string.IsNullOrEmpty(info.userId))
            return;
        // Compared with the record first, so that a late failure doesn't wipe out an event
        // recorded since.
        if (info.actionType == ChatResType.Together && togetherInfo == info)
            togetherInfo = null;
        var mine = info.actionType switch { ChatResType.State => stateInfoDic, ChatResType.Pose => poseInfoDic, _ => null };
        if (mine?.GetValueOrDefault(info.userId) == info)
            mine.Remove(info.userId);
    }

    public ChatEventInfo GetCachedBaseOrCreate(string uid, bool notTogether)
    {
        if (!notTogether && togetherInfo != null)
            return togetherInfo;
        if ((poseInfoDic.GetValueOrDefault(uid ?? "") ?? stateInfoDic.GetValueOrDefault(uid ?? "")) is { } known)
            return known;
        var idle = CreateDefault(uid);
        // Producing a pose or state would end the action for two, so while one is recorded the
        // idle is returned without being stored.
        if (togetherInfo == null)
            Produce(idle);
        return idle;
    }

    public ChatEventInfo CreateDefault(string uid) => ChatConf.Instance.GetEventInfo(PassiveAniTrigger.Idle, uid);

    public void Clear()
    {
        togetherInfo = null;
        poseInfoDic.Clear();
        stateInfoDic.Clear();
    }
}
