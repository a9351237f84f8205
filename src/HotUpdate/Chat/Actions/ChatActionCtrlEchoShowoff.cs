/*
 * Plays the show-off once, as a state, under the node its event names, then loads a second
 * animation and plays it on top if the event names both an asset and a node for it. Play and
 * Replay each start that second one anew, and ClearTriggerred stops the routine that loads it.
 */
using System.Collections;

/// <summary>Someone's show-off, done again, with a second animation on top if it had one.</summary>
public class ChatActionCtrlEchoShowoff(ChatAvatarView view) : ChatActionCtrlState(view), IAvatarAnimMgrBase
{
    Routine _additive;

    protected override bool PlaysOnce => true;

    public override string GetNodeId() => _eventInfo.echoShowoffNodeId;

    public override void Play(AnimationConf conf, ChatEventInfo eventInfo, bool reset)
    {
        base.Play(conf, eventInfo, reset);
        PlayAdditive();
    }

    public override void Replay()
    {
        ChangeAnim(_curPlayingGraphId, _curPlayingNodeId);
        PlayAdditive();
    }

    public override void ClearTriggerred()
    {
        CoroutineUtility.StopCoroutine(_additive);
        _additive = null;
    }

    void PlayAdditive()
    {
        // Nothing is laid on top unless the base has the show-off running.
        if (!IsRunning || string.IsNullOrEmpty(_eventInfo.echoShowoffAdditiveAssetId) || string.IsNullOrEmpty(_eventInfo.echoShowoffAdditiveNodeId))
            return;
        PrivateChatUtilities.Log("[ChatActionCtrlEchoShowoff.PlayAdditive]---Begin");
        // Otherwise a routine still loading from an earlier call would play its animation as well.
        ClearTriggerred();
        _additive = CoroutineUtility.StartCoroutine(Additive(_eventInfo.echoShowoffAdditiveAssetId, _eventInfo.echoShowoffAdditiveNodeId, _eventInfo.echoShowoffAdditiveActionType));
        PrivateChatUtilities.Log("[ChatActionCtrlEchoShowoff.PlayAdditive]---End");
    }

    IEnumerator Additive(string asset, string node, ChatResType type)
    {
        var loader = new AvatarAnimLoader(this, AvatarView.Avatar, asset);
        while (!loader.IsDone)
            yield return null;
        // Read before Destroy, since the loader is given up whether or not the animation can be
        // used.
        bool isValid = loader.IsValid;
        loader.Destroy();
        if (!isValid)
            yield break;
        Player.ShowSkillGraphGroup(asset);
        Player.PlaySkillTimeline(node, false, 1, 0, type == ChatResType.Emotional ? 0 : -1, true, 1, IsMirror, false);
    }
}
