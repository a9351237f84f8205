/// <summary>Plays nothing.</summary>
public class ChatActionCtrlHurry(ChatAvatarView me, ChatAvatarView friend) : ChatActionCtrlBase
{
    readonly ChatAvatarView _me = me, _friend = friend;

    /// <summary>
    /// Leaves Status and CurrentEventInfo as they are and doesn't call OnComplete, so playing
    /// doesn't make IsRunning true.
    /// </summary>
    public void Play(AnimationConf conf, ChatEventInfo eventInfo, bool reset) { }

    public override void Replay() { }

    public override void Stop(bool forceRemoveAnim, string conserveAssetId) { }
}
