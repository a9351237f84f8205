/*
 * Picks one of five optional actions by the state of an account and runs it. OnAccountStateAction
 * sorts the uid into the user, a friend or somebody else. The user's state is read from the avatar
 * info at each call, a friend's from the dictionary that SetAccountState fills, and both end in
 * AccountStateAction. A friend's state is used up by its action through HasGetNew, while the
 * user's can act again and again. CheckMyAccountStateAvailableWithToast stands apart: it answers
 * yes or no and shows a message.
 */
using System;
using System.Collections.Generic;

public class AccountStateExtend
{
    public AccountState State;

    /// <summary>Fetched, and its action has not run yet.</summary>
    public bool HasGetNew;
}

/// <summary>Runs what fits the state of someone's account.</summary>
public class AccountStateMgr : Singleton<AccountStateMgr>
{
    /// <summary>
    /// By uid. It holds the very object that was handed in, so clearing HasGetNew is seen by
    /// whoever else keeps that object.
    /// </summary>
    readonly Dictionary<string, AccountStateExtend> _totalAccountState = [];

    /// <summary>
    /// A later state for the same uid replaces the earlier entry with its flag, so one with
    /// HasGetNew set lets the friend's action run again.
    /// </summary>
    public void SetAccountState(string uid, AccountStateExtend state)
    {
        if (string.IsNullOrEmpty(uid))
            YLog.Error("request.userInfo is error");
        else
            _totalAccountState[uid] = state;
    }

    /// <summary>
    /// Only looks: HasGetNew stays as it is, so the friend's action can still run afterwards.
    /// </summary>
    public bool TryGetAccountState(string uid, out AccountStateExtend state) => _totalAccountState.TryGetValue(uid, out state);

    /// <summary>
    /// The user is tested before friends. Somebody who is neither gets the normal action without a
    /// look into the dictionary, even if a state is stored for that uid.
    /// </summary>
    public void OnAccountStateAction(
        string uid, Action normal = null, Action muzzled = null, Action suspended = null, Action suspendedPermanently = null, Action cancelled = null)
    {
        if (string.IsNullOrEmpty(uid))
        {
            YLog.Error("OnAccountStateAction uid is Null");
        }
        else if (DataManager.IsMe(uid))
        {
            OnSelfAccountStateAction(normal, muzzled, suspended, suspendedPermanently, cancelled);
        }
        else if (DataManager.IsFriend(uid))
        {
            OnFriendAccountStateAction(uid, normal, muzzled, suspended, suspendedPermanently, cancelled);
        }
        else
        {
            YLog.Debug(" uid  Is not MeOrFriend()  use normal");
            normal?.Invoke();
        }
    }

    /// <summary>
    /// Without avatar info no action runs, not even the normal one.
    /// </summary>
    public void OnSelfAccountStateAction(
        Action normal = null, Action muzzled = null, Action suspended = null, Action suspendedPermanently = null, Action cancelled = null)
    {
        if (DataManager.GetMyAvatarInfo() is { } me)
            AccountStateAction(me.accountState, normal, muzzled, suspended, suspendedPermanently, cancelled);
    }

    /// <summary>Once for each state that was fetched.</summary>
    public void OnFriendAccountStateAction(
        string uid, Action normal = null, Action muzzled = null, Action suspended = null, Action suspendedPermanently = null, Action cancelled = null)
    {
        // Checked here too, since this can be called directly and a dictionary throws on a null
        // key.
        if (string.IsNullOrEmpty(uid))
        {
            YLog.Error("OnAccountStateAction uid is Null");
            return;
        }
        if (!_totalAccountState.TryGetValue(uid, out var state) || !state.HasGetNew)
            return;
        AccountStateAction(state.State, normal, muzzled, suspended, suspendedPermanently, cancelled);
        // Cleared even if the caller gave no action for this state. A later call that does give
        // one then does nothing until the flag is set again.
        state.HasGetNew = false;
    }

    public void AccountStateAction(
        AccountState state, Action normal = null, Action muzzled = null, Action suspended = null, Action suspendedPermanently = null, Action cancelled = null)
    {
        // A state that is not listed, or whose action was left out, ends as null and nothing runs.
        var action = state switch
        {
            AccountState.Normal => normal,
            AccountState.Muzzled => muzzled,
            AccountState.Suspended => suspended,
            AccountState.SuspendedPermanently => suspendedPermanently,
            AccountState.Cancelled => cancelled,
            _ => null,
        };
        action?.Invoke();
    }

    /// <summary>Whether the user may act; says why not.</summary>
    public bool CheckMyAccountStateAvailableWithToast()
    {
        // Unknown info counts as not allowed, and is only logged: the user sees no message.
        if (DataManager.GetMyAvatarInfo() is not { } me)
        {
            YLog.Error("DataManager.GetMyAvatarInfo() is null!!!!");
            return false;
        }
        // The key doubles as the answer: null means the user may act. Normal falls to the last
        // case, as does a state not listed here.
        string key = me.accountState switch
        {
            AccountState.Muzzled => "global_security_toast_mineaccout_muted",
            AccountState.Suspended => "global_security_toast_mineaccout_frozen",
            AccountState.SuspendedPermanently or AccountState.Cancelled => "global_relationship_toast_blacked_sentfailed",
            _ => null,
        };
        if (key != null)
            UIManager.Instance.ShowMessageWithKey(key);
        return key == null;
    }
}
