/*
 * Moves the holder along X from where DefaultPose left it to the Default place, then enters
 * Complete. The tween does the moving, while Update keeps its own clock, so the state ends even if
 * no tween was started.
 */
using System.Numerics;

/// <summary>Slides in from the side.</summary>
public class PChatAvatarPlayAnimState(PChatAvatarStateMachine machine, ChatAvatarView view, string uid) : PChatAvatarState(machine, view, uid)
{
    const float Duration = 0.3f, Margin = 0.01f;

    Tween _doMoveX;
    float _playedTime;

    public override void Enter(params object[] args)
    {
        _playedTime = 0;
        var traps = PrivateChatTrapMgr.Instance;
        var target = traps == null ? null : traps.GetTrap(PrivateTrapType.Default, Side);
        // Without a place to go to there is no slide, and Update still leaves after 0.31 seconds.
        if (target == null)
            return;
        var holder = View.AvatarParentGo.Transform;
        // Y and Z are read anew at each step, so the slide changes X alone; Place then attaches
        // the holder to the new trap.
        _doMoveX = Tween.To(() => holder.Position.X, x => holder.Position = new Vector3(x, holder.Position.Y, holder.Position.Z), target.Transform.Position.X, Duration)
            .SetEase(Ease.OutQuart).SetTarget(View.AvatarParentGo).OnComplete(() => Place(PrivateTrapType.Default));
    }

    public override void Update()
    {
        _playedTime += Time.Delta;
        if (_playedTime <= Duration + Margin)
            return;
        if (_doMoveX is { IsPlaying: true })
            _doMoveX.Kill(true);
        _doMoveX = null;
        Machine.Enter(PChatAvatarStateMachine.StateType.Complete);
    }
}
