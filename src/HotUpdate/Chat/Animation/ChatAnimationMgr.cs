using System.Collections;

/// <summary>The way in for every animation of the chat.</summary>
public class ChatAnimationMgr : Singleton<ChatAnimationMgr>
{
    /// <summary>Waits for the avatars. An event belongs to the chat in which it came, and to one of its two avatars.</summary>
    public IEnumerator Play(ChatEventInfo info)
    {
        if (info == null || string.IsNullOrEmpty(info.userId))
            yield break;
        var chat = PrivateChatMgr.Instance.PrivateChatStateMachine;
        var views = PrivateChatViewMgr.Instance;
        while (!views.IsLoadComplete)
        {
            yield return null;
            if (PrivateChatMgr.Instance.PrivateChatStateMachine != chat)
                yield break;
        }
        if (!views.IsValid(info.userId))
            yield break;
        ChatAnimationDataCenter.Instance.Produce(info);
        if (info.actionType == ChatResType.Pose)
            DataManager.Instance.PrivateChatModel.SavePoseData();
        ChatResLoaderMgr.Instance.InputEvent(info, false);
    }

    public ChatEventInfo GetDefaultTogetherAnimation() => ChatAnimationDataCenter.Instance.togetherInfo;
}
