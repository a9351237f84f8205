/*
 * Runs a load and reports its end through the Complete callback. Start checks the event's asset,
 * draws a fresh id and goes to LoadSingleAnim, which puts a model on an avatar's player, or to
 * LoadTogether, which creates furniture. Both end in Finish or Fail, which reset the loader
 * through Stop before calling back. Stop doesn't halt the load itself: it changes the current id,
 * so that a late arrival notices the mismatch, cleans up and has its event's number skipped.
 */
using System;
using System.Collections;
using System.Numerics;

/// <summary>One load at a time: an animation onto an avatar, or a thing that seats both.</summary>
public class ChatResLoader(bool isTogether)
{
    public delegate void Complete(bool s, string assetId, ET_Furniture togetherFurniture, AnimationConf conf, bool immediate);

    const int Idle = -1;

    /// <summary>
    /// Shared by all loaders and raised before use, so ids start at 1 and stay clear of Idle, which
    /// is -1.
    /// </summary>
    static int _loadingIdGenerator;

    readonly bool _isTogether = isTogether;
    Complete _onComplete;
    ChatEventInfo _chatEventInfo;
    AnimationConf _assetConf;
    bool _success;
    string _loadingAssetId;
    ChatResType _chatResType;
    int _currentLoadingGuid = Idle;

    /// <summary>Plays past the queue as soon as it is there.</summary>
    public bool Immediate { get; set; }

    public bool IsDownloading { get; private set; }
    public string LoadingAssetId => _loadingAssetId;
    public ChatEventInfo LoadingEvent => _chatEventInfo;

    public void Start(ChatResType type, ChatEventInfo info, Complete onComplete, bool immediate)
    {
        (_chatEventInfo, _onComplete, Immediate, IsDownloading, _success) = (info, onComplete, immediate, true, false);
        string asset = info.AssetId ?? "";
        if (asset == "")
        {
            PrivateChatUtilities.LogError("ChatResLoader non assetId");
            // The callback runs before Start returns, so a caller needs its own state ready
            // beforehand.
            Fail();
            return;
        }
        if (!LocalAssets.LoadJsonUrlInfo(asset, LoadAssetDefine.BusinessType.PrivateChat, false).IsValid)
        {
            Fail();
            PrivateChatUtilities.LogError("LocalAssets.LoadJsonUrlInfo not valid");
            return;
        }
        (_loadingAssetId, _chatResType, _currentLoadingGuid) = (asset, type, ++_loadingIdGenerator);
        if (_isTogether)
            LoadTogether(_currentLoadingGuid, asset);
        else
            LoadSingleAnim(_currentLoadingGuid, asset, type);
    }

    void LoadSingleAnim(int id, string asset, ChatResType type)
    {
        bool isMe = DataManager.IsMe(_chatEventInfo.userId);
        var view = PrivateChatViewMgr.Instance.GetChatAvatarView(_chatEventInfo.userId);
        var player = view.Player;
        // Kept in a local because Stop clears _chatEventInfo, and a late callback still needs the
        // number.
        int index = _chatEventInfo.Index;
        string where = $"[ChatResLoader.LoadSingleAnim({(isMe ? "me" : "friend")}, {id}, {type}, {asset})]";
        PrivateChatUtilities.Log(where + "Load begin.");
        if (player.GetSkillGraphGroup(asset) is { } known && known != null)
        {
            PrivateChatUtilities.Log(where + "Load finish. alreadyExist");
            Succeed(isMe, false, view.Avatar, known);
            return;
        }
        WaitingLoads.Add(player, asset, model =>
        {
            PrivateChatUtilities.Log(where + "Load finish.");
            // Only the current load may report. If load 7 is stopped and load 8 begins, the
            // callback of 7 compares 7 with 8 and goes on to the clean-up below.
            if (id == _currentLoadingGuid)
            {
                PrivateChatUtilities.Log(where + (model == null ? "Load failed." : "Load success."));
                if (model != null)
                {
                    Succeed(isMe, true, view.Avatar, model);
                    return;
                }
                player.RemoveSkillGraphGroup(asset, true);
                Fail();
                return;
            }
            PrivateChatUtilities.LogWarning($"{where}loadingId({id}) not equal _currentLoadingId({_currentLoadingGuid}).");
            // What is in use stays on the player. Otherwise a late group is removed if it has no
            // model, or if it is of one of the four listed types and this loader isn't loading the
            // same asset again; the newer load would need it.
            if (ChatActionCtrlMgr.Instance.IsUsing(isMe, type, asset))
            {
                PrivateChatUtilities.LogError(where + "isUsing is true.");
            }
            else if (model == null || _loadingAssetId != asset && type is ChatResType.Pose or ChatResType.State or ChatResType.Held or ChatResType.EchoShowoff)
            {
                player.RemoveSkillGraphGroup(asset, true);
                PrivateChatUtilities.LogWarning(where + "RemoveSkillGraphGroup.");
            }
            Skip(index);
        });
    }

    void Succeed(bool isMe, bool isNew, ET_ChatAvatar avatar, SkinEntity model)
    {
        if (isNew)
        {
            avatar.GetCom<CM_AvatarSkillPlayController>().HideSkillGraphGroup(_loadingAssetId);
            ResetRotate(isMe, model);
            // Measured after the turn, so that the bounds fit the new rotation.
            avatar.RecalculateBounds();
            PrivateChatUtilities.Log($"bounds is {avatar.GetBounds()}");
        }
        Finish(null);
    }

    // It turns towards the other avatar.
    void ResetRotate(bool isMe, SkinEntity model)
    {
        var row = ChatAnimHelper.GetAssetConf(_loadingAssetId);
        // Other types, and rows that IsSitOrState refuses, keep the rotation they were loaded
        // with.
        if (_chatResType is not (ChatResType.Pose or ChatResType.State or ChatResType.EchoShowoff) || model == null || !ChatAnimHelper.IsSitOrState(row))
            return;
        var before = model.Transform.Euler;
        ChatAutoAdjust.SetRotation(model.SceneObject, row, !isMe);
        PrivateChatUtilities.Log($"ChatResLoader.ResetRotate originalEulerAngles is {before}, newEulerAngles is {model.Transform.Euler}");
    }

    void LoadTogether(int id, string asset)
    {
        string where = $"[ChatResLoader.LoadTogether({asset})] ";
        int index = _chatEventInfo.Index;
        PrivateChatUtilities.Log(where + "Begin.");
        var furniture = Game.PrivateChatWorld.CreateFurniture(asset, Vector3.Zero);
        // Watches for a load that ends without a model, so that the loader doesn't wait for it
        // forever.
        CoroutineUtility.StartCoroutine(FailWithoutModel(id, furniture));
        furniture.GetCom<CM_Furniture>().onSkinComplete += () =>
        {
            PrivateChatUtilities.Log($"{where}End. {id}");
            furniture.SceneObject.SetActive(false);
            if (id != _currentLoadingGuid)
            {
                // Nobody takes over the furniture of a stopped load, so it is destroyed here;
                // after a success it goes to the callback.
                furniture.SetDestroy(true);
                PrivateChatUtilities.LogWarning($"{where}loadingId({id}) not equal _currentLoadingId({_currentLoadingGuid}). assetId:{asset}");
                Skip(index);
                return;
            }
            // RotationY is negated: 90 turns the model by -90. A missing row or Im gives 0.
            int turn = -(ChatAnimHelper.GetAssetConf(asset)?.Im?.RotationY ?? 0);
            if (furniture.GetSkinEntity() is { } model && model != null)
                model.RotateY(turn);
            PrivateChatUtilities.Log($"{where}rotateY is {turn}");
            Finish(furniture);
        };
    }

    IEnumerator FailWithoutModel(int id, ET_Furniture furniture)
    {
        // The load begins with the next update.
        yield return null;
        while (!furniture.data.isDestroy && !furniture.IsSkinComplete())
            yield return null;
        // With a model there, the onSkinComplete handler does the reporting, and destroyed
        // furniture needs nothing more.
        if (furniture.data.isDestroy || furniture.GetSkinEntity() is { } model && model != null)
            yield break;
        furniture.SetDestroy(true);
        // A stopped load loses its furniture too, but must not fail the load that came after it.
        if (id == _currentLoadingGuid)
            Fail();
    }

    void Finish(ET_Furniture furniture)
    {
        _success = true;
        // Copied first because Stop clears the fields, and stopped first so that the callback
        // finds the loader free for another Start. A success hands over an empty conf instead of
        // null.
        var (complete, asset, conf, immediate) = (_onComplete, _loadingAssetId, _assetConf ?? new(), Immediate);
        Stop();
        complete?.Invoke(true, asset, furniture, conf, immediate);
    }

    void Fail()
    {
        _success = false;
        ChatAnimationDataCenter.Instance.Cost(_chatEventInfo);
        UIManager.Instance.ShowMessageWithKey("mine_profile_otherprofile_updateversion");
        // The asset is read from the event, since Start can fail before _loadingAssetId is set.
        var (complete, asset, conf, immediate) = (_onComplete, _chatEventInfo.AssetId, _assetConf, Immediate);
        Stop();
        complete?.Invoke(false, asset, null, conf, immediate);
    }

    /// <summary>What is on its way finds nobody waiting.</summary>
    public void Stop() => (_chatEventInfo, Immediate, _onComplete, IsDownloading, _loadingAssetId, _assetConf, _currentLoadingGuid) = (null, false, null, false, null, null, Idle);

    public void Cancel()
    {
        // Unlike Stop, this reports a failure, with a null asset, but only if a load was running.
        var (isLoading, complete, immediate) = (IsDownloading, _onComplete, Immediate);
        Stop();
        if (isLoading)
            complete?.Invoke(false, null, null, null, immediate);
    }

    static void Skip(int index) => ChatActionCtrlMgr.Instance.skipedIndexList.Add(index);
}
