using System;

public enum ChatActionStatus { unknow, pause, playing, stop }

/// <summary>Told when an action has come to its end.</summary>
public delegate void ChatActionComplete(AnimationConf conf, ChatEventInfo info, ChatAvatarView view, ChatActionCtrlBase controller);

/// <summary>Plays one kind of action.</summary>
public abstract class ChatActionCtrlBase
{
    public ChatActionStatus Status;

    /// <summary>Set before the action begins.</summary>
    public ChatActionComplete OnComplete;

    public ChatAnimProp prop;

    /// <summary>Null while nothing plays.</summary>
    public ChatEventInfo CurrentEventInfo;

    public abstract void Replay();

    /// <param name="forceRemoveAnim">Takes the animation off the avatar even if the action would leave it there.</param>
    /// <param name="conserveAssetId">Is never taken off.</param>
    public abstract void Stop(bool forceRemoveAnim, string conserveAssetId);

    public virtual void ClearTriggerred() { }

    public bool IsRunning => Status == ChatActionStatus.playing;

    public bool IsPlaying(string assetId) => !string.IsNullOrEmpty(assetId) && IsRunning && CurrentEventInfo != null
        && (assetId == CurrentEventInfo.AssetId || assetId == CurrentEventInfo.echoShowoffAdditiveAssetId);

    public string GetCurrentPlayingAimAssetId() => IsRunning ? CurrentEventInfo?.AssetId : null;

    /// <summary>What the friend does is mirrored.</summary>
    public bool IsMirror => CurrentEventInfo?.userId != PrivateChatViewMgr.Instance.myAvatarView?.Uid;

    /// <summary>-1 leaves it to the animation.</summary>
    public int LoopCount => CurrentEventInfo is { isHistory: true } or { forcePlayOnce: true } || PlaysOnce ? 1 : -1;

    protected virtual bool PlaysOnce => false;

    protected static void Guard(Action action, string where)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception e)
        {
            PrivateChatUtilities.LogError($"{where}e: {e}");
        }
    }
}
