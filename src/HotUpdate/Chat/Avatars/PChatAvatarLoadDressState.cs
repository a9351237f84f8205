/*
 * Fetches the user's record, builds the avatar from it and waits until it is dressed. Enter hides
 * the holder and calls Request, which answers from known data or over the net; CreateAvatar then
 * builds or asks for a retry, and OnDressUpComplete hands the avatar to the view. The callbacks
 * just set flags, and Update acts on them: it retries, or reports the loaded avatar and enters
 * DefaultPose.
 */
using System;
using System.Collections.Generic;

public class PChatAvatarLoadDressState : PChatAvatarState
{
    const string _logPrefix = "[PChatAvatarLoadDressState]";
    const bool _enableRetry = true;

    bool _isComplete, _isBuilding, _needRetry;
    int _leftRetryTimes = 10;

    public PChatAvatarLoadDressState(PChatAvatarStateMachine machine, ChatAvatarView view, string uid) : base(machine, view, uid)
    {
        if (string.IsNullOrEmpty(uid))
            PrivateChatUtilities.LogError(_logPrefix + "uid is null or empty.");
    }

    /// <summary>
    /// Answers may arrive after the chat has closed, so each callback asks this before it goes on.
    /// </summary>
    bool IsWanted => PrivateChatMgr.Instance.IsRunning() && Machine.Running;

    public override void Enter(params object[] args)
    {
        _isComplete = false;
        if (string.IsNullOrEmpty(Uid))
            return;
        View.AvatarParentGo.SetActive(false);
        Request();
    }

    void Request()
    {
        if (DataManager.TryGetAssetUserInfo(Uid, out var known))
        {
            CreateAvatar(known);
            return;
        }
        PrivateChatUtilities.Log($"{_logPrefix} begin GetAvatarInfo. uid is {Uid}.");
        GroupChatNet.Instance.GetAvatarInfo(Uid, (asset_user_info info) =>
        {
            // Noted for the friend when the record comes from the net, not when it was already
            // known.
            if (!View.IsMe)
                PrivateChatMgr.Instance.LookedAt = Time.Now;
            CreateAvatar(info);
        });
    }

    void CreateAvatar(asset_user_info info)
    {
        // _isBuilding stays set once building has begun, so a second answer can't create a second
        // avatar.
        if (!IsWanted || _isBuilding)
            return;
        if (info != null)
        {
            Build(info);
            return;
        }
        PrivateChatUtilities.LogError($"infoMy is null. uid is {Uid}. isMe is {View.IsMe}.");
        // With 10 retries there are up to 11 requests. Update lowers the count before asking, so
        // when the eleventh answer is null too it finds 0 left and builds from an empty record.
        if (_leftRetryTimes > 0)
            _needRetry = true;
        else
            Build(new());
    }

    /// <summary>Null when the record has none.</summary>
    internal static DT_DressUp OutfitOf(asset_user_info info) =>
        info?.GetEquipments() is { dress.Count: > 0 } worn ? GameUtility.CreateDressUp(GameUtility.Normal, worn, false) : null;

    void Build(asset_user_info info)
    {
        _isBuilding = true;
        View.Worn = Json.Write(info.GetEquipments());
        try
        {
            PrivateChatUtilities.Log($"---> CreateAvatar begin. uid is {Uid}. isMe is {View.IsMe}.");
            // A record without clothes gives no outfit, and the default one is worn instead.
            var avatar = Game.PrivateChatWorld.CreateAvatar<ET_ChatAvatar>(OutfitOf(info) ?? GameUtility.CreateDefaultDressUp(GameUtility.Normal));
            avatar.Person = Uid;
            avatar.RequireCom<CM_AvatarSkillPlayController>();
            avatar.GetCom<CM_DressUp>().onDressUpComplete += Dressed;

            void Dressed()
            {
                // Unsubscribes first, so that a later change of clothes on the same avatar doesn't
                // run the loading steps again.
                avatar.GetCom<CM_DressUp>().onDressUpComplete -= Dressed;
                OnDressUpComplete(avatar, info);
            }
        }
        catch (Exception e)
        {
            NativeManager.SendNativeService("LogService", "log", new Dictionary<string, object>
            {
                ["logLevel"] = 4,
                ["info"] = $"CreateAvatar Exception: {e.Message}. uid is {Uid}. isMe is {View.IsMe}.",
                ["tag"] = "PChatAvatarLoadDressState",
            });
        }
    }

    void OnDressUpComplete(ET_ChatAvatar avatar, asset_user_info info)
    {
        if (!IsWanted)
        {
            PrivateChatUtilities.Log($"<--- Avatar creating finish, but PrivateChat not running. Call avatar.SetDestroy(). uid is {Uid}.");
            // The view hasn't taken the avatar over yet, so its Dispose wouldn't destroy this one.
            avatar.SetDestroy(true);
            return;
        }
        try
        {
            PrivateChatUtilities.Log($"<--- CreateAvatar onDressUpComplete. uid is {Uid}. avatar.gameObject is {avatar.SceneObject.Name}.");
            avatar.GetT0SuitHandle()?.SetIsShowAllEffect(false, false);
            View.OnAvatarCreated(avatar);
            // The view ignores both calls until OnAvatarCreated has run, and SetGlitch needs to
            // know the frost. My own states come from DataManager, the friend's from the record.
            View.SetFrozen(View.IsMe ? DataManager.IsInFrozenState() : info.IsFrozen, false);
            View.SetGlitch(View.IsMe ? DataManager.IsInGlitchState() : info.IsGlitch);
        }
        catch (Exception e)
        {
            YLog.Error(e, _logPrefix);
        }
        // Set after a caught exception too, so the avatar still moves on to its next state.
        _isComplete = true;
    }

    public override void Update()
    {
        if (_isComplete)
        {
            PrivateChatViewMgr.Instance.OnHumanLoadComplete(View);
            Machine.Enter(PChatAvatarStateMachine.StateType.DefaultPose);
            return;
        }
        if (!_enableRetry || !_needRetry || _leftRetryTimes <= 0)
            return;
        PrivateChatUtilities.Log($"{_logPrefix} retry GetAvatarData. uid is {Uid}.");
        // Cleared before the request, because a known record or a quick answer may set it again
        // within the call.
        _needRetry = false;
        _leftRetryTimes--;
        Request();
    }
}
