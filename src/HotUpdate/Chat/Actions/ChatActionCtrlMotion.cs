/// <summary>
/// Plays a motion of one avatar from its first moment and holds the audio focus from Play until
/// Stop or ClearTriggerred gives it up.
/// </summary>
public class ChatActionCtrlMotion(ChatAvatarView view) : ChatActionCtrlAdditive(view)
{
    readonly ChatActionSound sound = new();

    protected override bool StartsAnew => true;

    public override string GetNodeId() => ChatAnimHelper.GetFirstSeatNodeId(prop?.AssetConf);

    public override void Play(AnimationConf conf, ChatEventInfo eventInfo, bool reset)
    {
        // Must come before the request: a later Stop of the old motion would give up the new
        // focus.
        if (IsRunning)
            Stop(false, "");
        sound.Request();
        base.Play(conf, eventInfo, reset);
    }

    public override void Stop(bool forceRemoveAnim, string conserveAssetId)
    {
        sound.Abandon();
        base.Stop(forceRemoveAnim, conserveAssetId);
    }

    public override void ClearTriggerred() => sound.Abandon();
}
