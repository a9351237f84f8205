/*
 * Keeps loaded chat actions in a queue and starts them by number, at most one for each Update2
 * call, so that a slow load does not change the order. Init2Player opens a session with two
 * avatars and the controllers they share; Input files each loaded action, and Update2 hands the
 * next one to Execute. Clear ends the session, after which the null queue turns further input
 * away. Queries and stops such as IsUsing and StopAllTogether go to the same controllers.
 */
using System.Collections.Generic;

/// <summary>Plays the chat's actions in the order in which they came, though they load in any order.</summary>
public partial class ChatActionCtrlMgr : SingletonBehaviour<ChatActionCtrlMgr>
{
    /// <summary>Numbers that nobody needs to wait for.</summary>
    public readonly List<int> skipedIndexList = [];

    public ChatActionCtrlTogether TogetherCtrl;
    public ChatActionCtrlEchoTogether EchoTogetherCtrl;
    public ChatActionCtrlTogetherWithoutItem TogetherWithoutItemCtrl;
    public ChatActionCtrlHurry HurryCtrl;

    /// <summary>The next number to hand out.</summary>
    public int Index;

    ChatAvatarView _me, _friend;
    /// <summary>
    /// The number last played or passed over. It starts at -1 because Init2Player sets Index to 0,
    /// so the first number awaited is 0.
    /// </summary>
    int curIndex = -1;
    readonly float _safeWaitTime = 2;
    /// <summary>
    /// Time spent waiting for a missing number. It grows only while something is queued and goes
    /// back to 0 when an action is taken out.
    /// </summary>
    float _waitTime;

    /// <summary>By falling number: the next to play is the last.</summary>
    List<ChatActionWrap> _actionQueue;

    public int Waiting => _actionQueue?.Count ?? 0;

    /// <summary>An asset and those that are loaded for the avatar and wait for their turn.</summary>
    public List<string> NeededSoon(ChatAvatarView view, string asset)
    {
        List<string> all = [asset];
        foreach (var waiting in _actionQueue ?? [])
            if (waiting.eventInfo.userId == view.Uid)
                all.Add(waiting.eventInfo.AssetId);
        return all;
    }

    /// <summary>
    /// Leaves out controllers that are null, so loops over this do nothing before Init2Player and
    /// after Clear, and need no null checks of their own.
    /// </summary>
    IEnumerable<ChatActionCtrlTogether> Together
    {
        get
        {
            foreach (var one in new[] { TogetherCtrl, EchoTogetherCtrl, TogetherWithoutItemCtrl })
                if (one != null)
                    yield return one;
        }
    }

    public void Init2Player(ChatAvatarView me, ChatAvatarView friend)
    {
        (_me, _friend) = (me, friend);
        skipedIndexList.Clear();
        TogetherCtrl = new(me, friend);
        EchoTogetherCtrl = new(me, friend);
        TogetherWithoutItemCtrl = new(me, friend);
        HurryCtrl = new(me, friend);
        // A queue that is not null marks the session as open: Input accepts actions from here on.
        _actionQueue = [];
        (curIndex, Index) = (-1, 0);
    }

    public void Input(AnimationConf conf, ChatAnimProp prop, ChatEventInfo eventInfo)
    {
        if (_actionQueue == null)
        {
            // Without a session nobody would take over the prop, so it is destroyed here.
            // Otherwise it belongs to the queue until its turn comes or Clear destroys it.
            prop?.Destroy();
            return;
        }
        // Finds the place that keeps the numbers falling. With 7, 5, 3 queued, a 4 finds the 5 at
        // position 1 and goes in at 2, giving 7, 5, 4, 3. In an empty queue FindLastIndex gives
        // -1, so the place is 0.
        int at = _actionQueue.FindLastIndex(w => w.eventInfo.Index >= eventInfo.Index) + 1;
        _actionQueue.Insert(at, new(conf, prop, eventInfo));
    }

    public void Update2()
    {
        if (_actionQueue is not { Count: > 0 })
            return;
        var next = _actionQueue[^1];
        if (next.eventInfo.Index == curIndex + 1)
        {
            _waitTime = 0;
            _actionQueue.RemoveAt(_actionQueue.Count - 1);
            // The number counts as played before Execute runs, and also when conf or prop is null,
            // so an action that failed to load does not hold up those behind it.
            curIndex = next.eventInfo.Index;
            if (next.conf != null && next.Prop != null)
                Execute(next.conf, next.Prop, next.eventInfo);
            return;
        }
        // A skipped number costs one call and no waiting. The check is reached only while a later
        // action is queued.
        if (skipedIndexList.Contains(curIndex + 1))
        {
            curIndex++;
            return;
        }
        _waitTime += Time.Delta;
        if (_waitTime < _safeWaitTime)
            return;
        PrivateChatUtilities.LogError($"ChatActionCtrlMgr.Update2(). curIndex:{curIndex} c:{_actionQueue.Count} _actionQueue[c - 1].eventInfo.Index:{next.eventInfo.Index}");
        // Gives up on the gap by pretending that the number before the next action was played.
        // With curIndex 4 and 7 next, two units of Time.Delta pass, curIndex becomes 6, and the
        // following call plays 7.
        curIndex = next.eventInfo.Index - 1;
    }

    public void Clear()
    {
        // The controllers are stopped while the avatars and fields are still set, since the loops
        // below read the fields that are emptied at the end.
        foreach (var view in new[] { _me, _friend })
        {
            view?.MotionCtrl.Stop(false, "");
            view?.PassiveCtrl.Stop(false, "");
            view?.PoseCtrl.Stop(false, "");
        }
        HurryCtrl?.Stop(false, "");
        foreach (var one in Together)
            one.Stop(false, "");
        foreach (var waiting in _actionQueue ?? [])
            waiting.Prop?.Destroy();
        (_me, _friend, _actionQueue, Index) = (null, null, null, 0);
        (TogetherCtrl, EchoTogetherCtrl, TogetherWithoutItemCtrl, HurryCtrl) = (null, null, null, null);
    }

    ChatActionCtrlTogether PlayingTogether()
    {
        foreach (var one in Together)
            if (one.IsRunning)
                return one;
        return null;
    }

    /// <summary>
    /// An action for two occupies both avatars, so it counts for whichever view is asked about.
    /// </summary>
    public bool IsPlaying(ChatAvatarView view) => PlayingTogether() != null || !string.IsNullOrEmpty(view?.GetOnePlayingSingleAnimAssetId());

    /// <summary>Whether that kind of action is just playing the asset.</summary>
    public bool IsUsing(bool isMe, ChatResType type, string assetId)
    {
        // Matters only for the kinds that each avatar has its own controller for; Hurry and the
        // three together kinds are shared, so isMe makes no difference there.
        var view = isMe ? _me : _friend;
        return type switch
        {
            ChatResType.Emotional => Uses(view?.MotionCtrl),
            ChatResType.Hurry => Uses(HurryCtrl),
            ChatResType.Passive => Uses(view?.PassiveCtrl),
            ChatResType.Pose => Uses(view?.PoseCtrl),
            ChatResType.Together => Uses(TogetherCtrl),
            ChatResType.State => Uses(view?.StateCtrl),
            ChatResType.Held => view?.HeldCtrlList.Exists(Uses) == true,
            ChatResType.EchoTogether => Uses(EchoTogetherCtrl),
            ChatResType.EchoShowoff => Uses(view?.EchoShowoffCtrl) || view?.EchoShowoffCtrl is { IsRunning: true } echo && echo.CurrentEventInfo.echoShowoffAdditiveAssetId == assetId,
            ChatResType.TogetherWithoutItem => Uses(TogetherWithoutItemCtrl),
            _ => false,
        };

        bool Uses(ChatActionCtrlBase one) => one is { IsRunning: true } && one.prop?.AssetId == assetId;
    }

    public ChatEventInfo GetPlayingInfo(string assetId, ChatAvatarView view)
    {
        foreach (var one in Together)
            if (one.IsPlaying(assetId))
                return one.CurrentEventInfo;
        return view?.GetPlayingInfo(assetId);
    }

    ChatAvatarView ViewOf(string uid) => DataManager.IsMe(uid) ? _me : _friend;

    public void StopMotion(string uid) => ViewOf(uid)?.MotionCtrl.Stop(false, "");

    public void StopPassive(string uid) => ViewOf(uid)?.PassiveCtrl.Stop(false, "");

    /// <summary>The avatar goes back to what it did before.</summary>
    public static ChatEventInfo SetDefaultPose(string uid, bool needClearAllOthers)
    {
        // A private copy, so needClearAllOthers can be set on it without touching the cached base.
        // It goes to the loader like other events instead of being played directly.
        var info = GetLastBaseInfo(uid, false);
        if (info == null)
            return null;
        info.needClearAllOthers = needClearAllOthers;
        ChatResLoaderMgr.Instance.InputEvent(info, false);
        return info;
    }

    public static ChatEventInfo GetLastBaseInfo(string uid, bool notTogether)
    {
        if (ChatAnimationDataCenter.Instance.GetCachedBaseOrCreate(uid, notTogether) is not { } known)
            return null;
        // The flags below must not reach the cached info, hence the deep copy. With needSendIm
        // false, Play does not report the action again; with isFromLastBase true, a pose that
        // can't be played does not call OnComplete, which could ask for the same base once more.
        var info = CloneUtility.DeepCopyWithJsonConvert(known);
        (info.needSendIm, info.isFromLastBase) = (false, true);
        return info;
    }

    public static bool IsPlayingSame(ChatActionCtrlBase controller, ChatEventInfo current, ChatEventInfo incoming) => IsPlayingSame(controller, current, incoming.AssetId);

    /// <summary>
    /// Compares the asset alone, so two different events with the same asset count as the same.
    /// </summary>
    public static bool IsPlayingSame(ChatActionCtrlBase controller, ChatEventInfo current, string assetId) => controller is { IsRunning: true } && current?.AssetId == assetId;

    public void StopAllTogether()
    {
        foreach (var one in Together)
            one.Stop(false, "");
    }

    public void StopAllSingle()
    {
        // Needs both avatars, so call it only between Init2Player and Clear.
        _me.StopAllSingleAnim();
        _friend.StopAllSingleAnim();
    }
}
