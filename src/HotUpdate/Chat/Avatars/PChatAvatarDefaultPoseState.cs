/*
 * Starts the avatar's first animation and waits until it plays, or for ten seconds at most. An
 * ordinary avatar waits at the Init place with its idle and goes on to Tween. One whose suit has
 * an entrance stands at the Default place at once, plays that and skips the slide, going to
 * Complete. Exit makes the holder visible in either case.
 */
using System.Numerics;

public class PChatAvatarDefaultPoseState(PChatAvatarStateMachine machine, ChatAvatarView view, string uid) : PChatAvatarState(machine, view, uid)
{
    const float LongestWait = 10;
    static readonly Vector3 outOfSight = new(1000);

    float _waitingAccTime;
    bool _isCustomWorkflow, _isPlayingCustom, _waitFrame;
    string _customSpawnAnimAssetId;
    PChatAvatarStateMachine.StateType _nextState = PChatAvatarStateMachine.StateType.Tween;
    Vector3 _originalPos;

    public override void Enter(params object[] args)
    {
        string spawn = View.GetCustomSpawnAnimAssetId();
        Machine.CustomSpawnAnim = !string.IsNullOrEmpty(spawn);
        Place(Machine.CustomSpawnAnim ? PrivateTrapType.Default : PrivateTrapType.Init);
        var info = Machine.CustomSpawnAnim ? Entrance(spawn) : ChatConf.Instance.GetEventInfo(PassiveAniTrigger.Idle, Uid);
        ChatResLoaderMgr.Instance.InputEvent(info, true);
    }

    ChatEventInfo Entrance(string asset)
    {
        (_customSpawnAnimAssetId, _isCustomWorkflow, _nextState) = (asset, true, PChatAvatarStateMachine.StateType.Complete);
        // ignoreProduce keeps the entrance from being recorded as the state to return to, and
        // doNotSync keeps it out of GetCurChatAnimInfo. The callbacks show the suit's effects just
        // while the entrance plays.
        return new()
        {
            assetInfo = new() { assetId = asset },
            eventId = asset,
            actionType = ChatResType.State,
            userId = Uid,
            ignoreProduce = true,
            forcePlayOnce = true,
            doNotSync = true,
            singleAnimPlayBeginCb = () => View.Avatar?.GetT0SuitHandle()?.SetIsShowAllEffect(true, false),
            singleAnimPlayEndCb = () => View.Avatar?.GetT0SuitHandle()?.SetIsShowAllEffect(false, false),
        };
    }

    public override void Update()
    {
        // The limit covers both ways, so an animation that fails to load can't hold the avatar
        // back for good.
        _waitingAccTime += Time.Delta;
        if (_waitingAccTime > LongestWait)
            Machine.Enter(_nextState);
        else if (_isCustomWorkflow)
            UpdateEntrance();
        else if (View.IsPlayingAnySingleAnim())
            Machine.Enter(_nextState);
    }

    // Drawn once out of sight, so that its first picture has the entrance's pose.
    void UpdateEntrance()
    {
        var holder = View.AvatarParentGo;
        // The branches run from the bottom up over successive updates: one notices that the
        // entrance plays, the next moves the holder away and shows it, the one after puts it back
        // and leaves.
        if (_waitFrame)
        {
            holder.Transform.LocalPosition = _originalPos;
            Machine.Enter(_nextState);
        }
        else if (_isPlayingCustom)
        {
            _originalPos = holder.Transform.LocalPosition;
            holder.Transform.LocalPosition = outOfSight;
            holder.SetActive(true);
            _waitFrame = true;
        }
        else
        {
            _isPlayingCustom = View.IsPlayingTarget(_customSpawnAnimAssetId);
        }
    }

    public override void Exit()
    {
        // LoadDress hid the holder; without an entrance this is where it appears again.
        if (View.AvatarParentGo != null)
            View.AvatarParentGo.SetActive(true);
    }
}
