/*
 * Builds the two avatar views of a private chat, runs a state machine for each and answers
 * questions about them by uid. CreateAvatarLoadTask has to come first: it makes views and
 * machines, starts the machines and hands both views to ChatActionCtrlMgr. As the views finish
 * loading, OnHumanLoadComplete works out IsLoadComplete from the pair. The lookups compare a uid
 * with the one held by a view, so they depend on the two view fields being set. Clear undoes it
 * all and returns the singleton to its empty state.
 */
using System.Collections.Generic;
using App.Modules.Chat.PrivateChat.Net;

/// <summary>The two avatars of the chat: the friend's on the left, the user's on the right.</summary>
public class PrivateChatViewMgr : Singleton<PrivateChatViewMgr>
{
    public bool IsLoadComplete { get; private set; }

    public ChatAvatarView myAvatarView, friendAvatarView;
    public PChatAvatarStateMachine MyMachine, FriendMachine;

    /// <summary>
    /// Needs the user's own uid. Without it the call logs and returns before it touches anything,
    /// so views from an earlier call stay as they were.
    /// </summary>
    public void CreateAvatarLoadTask(string friendUid)
    {
        string myUid = DataManager.GetMyUid();
        if (string.IsNullOrEmpty(myUid))
        {
            PrivateChatUtilities.LogError("myUid is null or empty.");
            return;
        }
        // A view left from an earlier call is disposed before the field is overwritten, because
        // the field is the reference this class would release it by.
        if (myAvatarView != null)
        {
            PrivateChatUtilities.Log("call ChatResMgr Init incorrect");
            myAvatarView.Dispose();
        }
        myAvatarView = CreateAvatarViewChat(myUid);
        MyMachine = new(myAvatarView, myUid, Trap(PrivateTrapSide.Right));
        MyMachine.Start();
        if (friendAvatarView != null)
        {
            PrivateChatUtilities.LogError("call ChatResMgr Init incorrect");
            friendAvatarView.Dispose();
        }
        friendAvatarView = CreateAvatarViewChat(friendUid);
        FriendMachine = new(friendAvatarView, friendUid, Trap(PrivateTrapSide.Left));
        FriendMachine.Start();
        ChatActionCtrlMgr.Instance.Init2Player(myAvatarView, friendAvatarView);

        // Without a living trap manager the machine is given null for its trap.
        static PrivateChatTrap Trap(PrivateTrapSide side) =>
            PrivateChatTrapMgr.Instance.Alive() is { } traps ? traps.GetTrap(PrivateTrapType.Init, side) : null;
    }

    public ChatAvatarView CreateAvatarViewChat(string uid)
    {
        var view = new ChatAvatarView();
        view.Initialize(uid);
        return view;
    }

    /// <summary>
    /// The flag is worked out from both views and not from the argument. While one of them is still
    /// missing, the flag keeps its value.
    /// </summary>
    public void OnHumanLoadComplete(ChatAvatarView view)
    {
        if (myAvatarView != null && friendAvatarView != null)
            IsLoadComplete = myAvatarView.IsLoaded && friendAvatarView.IsLoaded;
    }

    public void Clear()
    {
        IsLoadComplete = false;
        friendAvatarView?.Dispose();
        myAvatarView?.Dispose();
        MyMachine?.Stop();
        FriendMachine?.Stop();
        (friendAvatarView, myAvatarView, MyMachine, FriendMachine) = (null, null, null, null);
    }

    public bool IsSelf(string uid) => myAvatarView != null && myAvatarView.Uid == uid;

    public bool IsFriend(string uid) => friendAvatarView != null && friendAvatarView.Uid == uid;

    public string GetFriendUid() => friendAvatarView?.Uid;

    /// <summary>
    /// A uid that isn't the user's own yields the friend's view, whether or not it is the friend's;
    /// IsValid is the check for that. Without an own view the answer is null.
    /// </summary>
    public ChatAvatarView GetAvatarView(string uid) => myAvatarView == null ? null : GetAvatarView(IsSelf(uid));

    public ChatAvatarView GetAvatarView(bool self) => self ? myAvatarView : friendAvatarView;

    /// <summary>
    /// Asks DataManager who the user is, so unlike GetAvatarView(uid) it can find the friend's view
    /// when the own view is missing.
    /// </summary>
    public ChatAvatarView GetChatAvatarView(string uid) => GetAvatarView(DataManager.IsMe(uid));

    public ChatAvatarView GetOtherAvatarView(string uid) => GetAvatarView(!IsSelf(uid));

    /// <summary>Whether it is one of the two.</summary>
    public bool IsValid(string uid)
    {
        if (IsSelf(uid) || IsFriend(uid))
            return true;
        PrivateChatUtilities.LogError($"{uid} not valid! {myAvatarView?.Uid} {friendAvatarView?.Uid}");
        return false;
    }

    public void RefreshGlitchStatus(string uid, bool isGlitch) => GetAvatarView(uid)?.SetGlitch(isGlitch);

    public void RefreshFrozenStatus(string uid, bool isFrozen) => GetAvatarView(uid)?.SetFrozen(isFrozen, true);

    public bool IsPlayingCustomSpawnAnim(string uid) => IsValid(uid) && GetAvatarView(uid).IsPlayingCustomSpawnAnim();

    /// <summary>
    /// Comparing with true turns the null of a missing view into false.
    /// </summary>
    public bool IsOnePlayingCustomSpawnAnim() => myAvatarView?.IsPlayingCustomSpawnAnim() == true || friendAvatarView?.IsPlayingCustomSpawnAnim() == true;

    public void OnUpdateFriend(AvatarInfo info)
    {
        // IsFriend comes first because it also proves that friendAvatarView isn't null. Updates
        // for others, before loading has finished or without a usable outfit are dropped.
        if (!IsFriend(info.uid) || !friendAvatarView.IsLoaded || PChatAvatarLoadDressState.OutfitOf(info.assetInfo) is not { } outfit)
            return;
        friendAvatarView.Worn = Json.Write(info.assetInfo.GetEquipments());
        friendAvatarView.Avatar.RefreshDressUpData(outfit);
    }

    /// <summary>What both do now, by user.</summary>
    public string GetAllAnimInfo()
    {
        var all = new Dictionary<string, AnimInfoCollection>();
        // A view that is missing or not loaded is left out, so the result may hold two entries,
        // one or none.
        foreach (var view in new[] { myAvatarView, friendAvatarView })
            if (view is { IsLoaded: true })
                all[view.Uid] = view.GetCurChatAnimInfo();
        return Json.Write(all);
    }
}
