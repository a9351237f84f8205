/*
 * Gathers the config, the owner's profile and the room data, then decides who may go on. Enter
 * resets two flags and sends the requests; their callbacks set the flags, and Update tests them
 * each frame together with the data that others fill in. A refusal goes to ShowError, either from
 * the profile's answer or from Update. Otherwise the wish is for the version check. The profile
 * request belongs to waiting, which Exit ends.
 */
using System;
using System.Globalization;
using App;
using static BaseRoomStateMachine;

/// <summary>Waits for all that must be known before the room can be built, and refuses whoever may not see it.</summary>
public abstract class BaseWaitDataState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    const int Yes = 1;

    /// <summary>
    /// Both must be true before Update decides anything. A refused profile leaves the second false,
    /// so Update can't lead past the refusal.
    /// </summary>
    bool _loadMaxSpaceCountSuccess, _loadAccoutPrivate;

    /// <summary>Answers of an earlier visit don't count.</summary>
    Lifetime waiting;

    /// <summary>Whose room it is, and how they stand to the signed-in user.</summary>
    public class Profile
    {
        public int is_private;
        public Relation Relation;

        /// <summary>
        /// Private only for those who don't follow: is_private 1 with follow_status 0 gives true,
        /// with follow_status 1 false. Without a Relation it is false.
        /// </summary>
        public bool IsPrivate => Relation is { IsFollow: false } && is_private == Yes;
        public bool IsBlock => Relation?.IsBlock == true;

        /// <summary>They follow each other's rooms, and nobody shut the other out.</summary>
        public bool ShowRoom => Relation is { IsFollow: true, IsBlock: false };
    }

    public class Relation
    {
        public int follow_status, followed_status, block_status, blocked_status, from;
        public string notename;

        /// <summary>
        /// Reads follow_status alone; followed_status has no part in it, nor in ShowRoom above.
        /// </summary>
        public bool IsFollow => follow_status == Yes;
        /// <summary>
        /// Either side is enough.
        /// </summary>
        public bool IsBlock => block_status == Yes || blocked_status == Yes;
    }

    public override void Enter(params object[] args)
    {
        Messenger.Broadcast(MsgType.RoomLoadingProgressChanged, RoomConst.RoomLoadDataProgressValue);
        _loadMaxSpaceCountSuccess = _loadAccoutPrivate = false;
        // Must come before the requests, as the profile is fetched through it.
        Net.Visit.Instead(ref waiting);
        RoomResMgr.Instance.ClearRoom(SpaceId);
        LoadDynamicConfig();
        LoadRoomAccoutPrivate();
        Net.GetCubeMsg(Store.Uid, SpaceId);
    }

    public override void Exit() => waiting.End();

    static Action Measure(string what)
    {
        // The start is captured here, and the returned action adds the trace with the time passed
        // when it is called.
        long since = TimeUtils.GetUtcTimeStamp();
        return () => RoomTool.AddTrace(what, (TimeUtils.GetUtcTimeStamp() - since).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>It is needed for decorating: a room can be entered before it is there.</summary>
    void LoadDynamicConfig()
    {
        // Config from an earlier load is used again, so no request is sent.
        if (RoomMgr.Instance.DynamicConfig != null)
        {
            _loadMaxSpaceCountSuccess = true;
            return;
        }
        var done = Measure("UserSpace LoadDynamicConfig Time");
        // Update does wait for this flag. The callback doesn't look at what came, so being called
        // is enough.
        Net.GetDynamicConfigMsg(RoomNet.MaxSpaceCountConfID, _ =>
        {
            done();
            _loadMaxSpaceCountSuccess = true;
        });
    }

    /// <summary>Without an answer nobody is refused: the server refuses, too.</summary>
    void LoadRoomAccoutPrivate()
    {
        // For a public room no profile is asked for, so the flag is set at once.
        if (Store.RoomType.IsPublic())
        {
            _loadAccoutPrivate = true;
            return;
        }
        var done = Measure("UserSpace LoadRoomAccoutPrivate Time");
        waiting.Fetch<Profile>("user/user/info/profile", new { userid = Store.Uid }, answer =>
        {
            if (answer.IsGood)
                done();
            // Null, meaning go on, for a failed answer and for one's own room; only a good answer
            // about someone else is judged.
            var refusal = answer.IsGood && !DataManager.IsMe(Store.Uid) ? RefusalOf(answer.Value) : null;
            if (refusal != null)
                _cRoomStateMachine.ShowError(refusal);
            else
                _loadAccoutPrivate = true;
        });
    }

    RoomErrorStatePanelParams RefusalOf(Profile profile)
    {
        // Stored before the verdict. Private comes before blocked, so a profile that is both is
        // reported as private.
        Store.IsUidAccoutPrivate = profile.IsPrivate;
        if (profile.IsPrivate)
            return RoomUtil.IsPrivate();
        return profile.Relation is { } relation ? Blocked(relation.block_status, relation.blocked_status) : null;
    }

    /// <summary>
    /// One's own block is named first: 1 and 1 gives IsBlock(0), 0 and 1 gives IsBlock(1), 0 and 0
    /// gives null.
    /// </summary>
    static RoomErrorStatePanelParams Blocked(int byMe, int byThem) => byMe == Yes ? RoomUtil.IsBlock(0) : byThem == Yes ? RoomUtil.IsBlock(1) : null;

    public override void Update()
    {
        // Comparing with true makes a missing world or missing room data count as incomplete.
        // Nothing is shown here; the next frame simply tests again.
        if (!_loadMaxSpaceCountSuccess || !_loadAccoutPrivate || RoomMgr.Instance.ECSRoomWorld?.GetCRoomData(SpaceId)?.IsComplete() != true
            || DataManager.GetMyAvatarInfo() == null || CacheUtility.AppVersion < 1)
            return;
        if (RefusalOfCouple() is { } refusal)
        {
            _cRoomStateMachine.ShowError(refusal);
            return;
        }
        // A public room counts as Normal whatever the store's account state says.
        var state = Store.RoomType.IsPublic() ? AccountState.Normal : (AccountState)Store.AccountState;
        // Muzzled and suspended owners' rooms can still be seen. A state in neither list changes
        // nothing, and the wait goes on.
        if (state is AccountState.Normal or AccountState.Muzzled or AccountState.Suspended)
            Wish = StateType.RoomVersionCheckState;
        else if (state is AccountState.SuspendedPermanently or AccountState.Cancelled)
            _cRoomStateMachine.ShowError(RoomUtil.IsAccountStateError(state));
    }

    /// <summary>Whoever goes right in must get along with both owners.</summary>
    RoomErrorStatePanelParams RefusalOfCouple()
    {
        // Null, meaning no refusal, unless all of this holds: a couple's room, entry straight to
        // operating or editing, a list of owners, and a visitor who is none of them.
        if (Store.RoomType != App.RoomType.CoupleRoom || !Store.CanEnterRoomOperateState && !Store.CanEnterEditState
            || Store.GetRoomInfo<RoomInfoNew>() is not { UserIdsList: { } owners } info || info.IsRoomOwnerByUserId(DataManager.GetMyUid()))
            return null;
        // The first owner with a block decides; owners without user info are passed over.
        foreach (string owner in owners)
            if (Store.PersonalRoomData.GetRoomUserInfo(owner) is { } user && Blocked(user.block_status, user.blockedStatus) is { } refusal)
                return refusal;
        return null;
    }
}
