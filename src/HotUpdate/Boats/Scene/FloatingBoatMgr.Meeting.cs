/*
 * Runs a meeting as a small state machine: Single, Join, Together, Dismiss and back to Single.
 * MeetOtherPlayer and DismissOtherPlayer check the state and start a workflow on the object's
 * Life; the workflows move _meetingState on and wait for the view or the animation. Changing the
 * state is also how a dismissal calls off a running join, since MeetingWorkflow looks at it after
 * each wait. A recovered meeting starts at Together.
 */
using System.Numerics;
using System.Threading.Tasks;
using Log = MyDebug<FloatingBoatMgrLogConfig>;

// How a stranger comes, and how both part.
public partial class FloatingBoatMgr
{
    public enum MeetingState { Single, Join, Together, Dismiss }

    const int Forever = int.MaxValue, PartSeconds = 5;
    static readonly Vector3 away = new(-8, 0, 0);

    MeetingState _meetingState;

    public MeetingState State => _meetingState;

    public void MeetOtherPlayer(string uid, DT_DressUp dressUp)
    {
        if (!IsReady)
            return;
        if (_otherPlayerView != null)
            Log.LogError("[MeetOtherPlayer]Already created.");
        else if (_meetingState != MeetingState.Single)
            Log.LogError($"[MeetOtherPlayer]Not in Single state. _meetingState:{_meetingState}");
        else
            this.Life.Play(() => MeetingWorkflow(uid, dressUp));
    }

    async Task MeetingWorkflow(string uid, DT_DressUp dressUp)
    {
        _meetingState = MeetingState.Join;
        CreateOtherPlayerView(uid, dressUp);
        // Kept in a local, since DestroyOtherPlayerView may set the field to null while the wait
        // below still asks.
        var view = _otherPlayerView;
        await this.Life.Until(() => _meetingState != MeetingState.Join || view.IsReady, Forever);
        if (_meetingState != MeetingState.Join)
            return;
        SetOtherBoatParentActive(true);
        _groupAnimController.PlayAnim(FloatingGroupAnimController.AnimNameOfOtherAppear);
        FloatingProcessLogHelper.StartMeeting(null);
        Messenger.Broadcast(MsgType.FloatingMeetingOtherAnimStart);
        // IsBusy stays true from OtherAppear into the TogetherJoin that follows by itself, so this
        // waits for both movements.
        await this.Life.Until(() => _meetingState != MeetingState.Join || !_groupAnimController.IsBusy, Forever);
        if (_meetingState != MeetingState.Join)
            return;
        _meetingState = MeetingState.Together;
        Messenger.Broadcast(MsgType.FloatingMeetingOtherAnimFinish);
    }

    public void DismissOtherPlayer()
    {
        if (!IsReady)
            return;
        if (_otherPlayerView == null)
            Log.LogError("[DismissOtherPlayer]Not created.");
        else if (_meetingState == MeetingState.Together)
            this.Life.Play(DismissWorkflow);
        else if (_meetingState == MeetingState.Join)
            this.Life.Play(DismissWorkflowWhenJoining);
        else
            Log.LogError($"[DismissOtherPlayer]Not in Together or Join state. _meetingState:{_meetingState}");
    }

    async Task DismissWorkflow()
    {
        _meetingState = MeetingState.Dismiss;
        _groupAnimController.PlayAnim(FloatingGroupAnimController.AnimNameOfTogetherDismiss);
        await this.Life.Until(() => !_groupAnimController.IsBusy, Forever);
        OnPostDismiss();
    }

    async Task DismissWorkflowWhenJoining()
    {
        _meetingState = MeetingState.Dismiss;
        // The timeline has to let go of the boats first, or it and the tweens would both move
        // them.
        _groupAnimController.StopAnim();
        selfBoatParent.TweenLocalPosition(default, PartSeconds);
        selfBoatParent.TweenLocalEuler(default, PartSeconds);
        otherBoatParent.TweenLocalPosition(away, PartSeconds);
        // As long as the tweens take, 5 * 1000 ms, so the stranger's view goes only once its boat
        // has drifted to x = -8.
        await this.Life.Wait(PartSeconds * 1000);
        OnPostDismiss();
    }

    /// <summary>
    /// A listener to the broadcast may start the next meeting at once, which needs both an empty
    /// view and Single.
    /// </summary>
    void OnPostDismiss()
    {
        DestroyOtherPlayerView();
        _meetingState = MeetingState.Single;
        Messenger.Broadcast(MsgType.FloatingMeetingDismissAnimFinish);
    }
}
