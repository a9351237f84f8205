/*
 * Turns the stored standing of both avatars into animation events. Read parses it and must come
 * first, as the other methods work on the dictionary it fills. The restoring states then call
 * Together, or Poses if there was nothing to do together, followed by Held and States. An avatar
 * that is playing its custom spawn animation isn't interrupted by any of them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Modules.Chat.PrivateChat.Net;

/// <summary>Gives both avatars back what they were doing when the last action of the conversation was sent.</summary>
public class PrivateChatRestore
{
    /// <summary>
    /// Keyed by uid. After Read it is never null, though it may be empty, and holds no one but the
    /// user and the friend.
    /// </summary>
    Dictionary<string, AnimInfoCollection> _all;

    static PrivateChatViewMgr Views => PrivateChatViewMgr.Instance;

    /// <summary>The friend's side may have written it: what can't be read restores nothing.</summary>
    public void Read()
    {
        _all = [];
        string text = DataManager.Instance.PrivateChatModel.chatHistory?.content?.allAnimInfo;
        if (string.IsNullOrEmpty(text))
            return;
        try
        {
            _all = Json.Read<Dictionary<string, AnimInfoCollection>>(text) ?? [];
        }
        catch (Exception e)
        {
            PrivateChatUtilities.LogError($"allAnimInfo: {e.Message}");
        }
        // The strangers are listed before any is removed, so the dictionary doesn't change while
        // its keys are being walked.
        foreach (string stranger in _all.Keys.Where(uid => !Views.IsSelf(uid) && !Views.IsFriend(uid)).ToList())
            _all.Remove(stranger);
    }

    /// <summary>
    /// Looks at the user first, then at the friend, and starts at most one shared action. True
    /// means that one was stored, even if a spawn animation kept it from being played, so the
    /// caller doesn't add single poses to it.
    /// </summary>
    public bool Together()
    {
        foreach (string uid in new[] { Views.myAvatarView?.Uid, Views.friendAvatarView?.Uid })
        {
            if (uid == null || !_all.TryGetValue(uid, out var one) || string.IsNullOrEmpty(one.TogetherAssetId))
                continue;
            var info = ChatEventInfo.Of(uid, one.TogetherAssetId, ChatResType.Together);
            ChatAnimationDataCenter.Instance.Produce(info);
            if (!Views.IsOnePlayingCustomSpawnAnim())
                ChatResLoaderMgr.Instance.InputEvent(info, false);
            return true;
        }
        return false;
    }

    public void Poses() => Begin(ChatResType.Pose, one => one.SitAssetId);

    public void States() => Begin(ChatResType.State, one => one.StateAssetId);

    /// <summary>
    /// Gathers the held things of both avatars into one list and inputs them together. A missing
    /// list counts as empty.
    /// </summary>
    public void Held() => HeldAgain.Input([.. _all.Where(one => !Views.IsPlayingCustomSpawnAnim(one.Key))
        .SelectMany(one => (one.Value.HeldList ?? []).Where(asset => !string.IsNullOrEmpty(asset)).Select(asset => Make(one.Key, one.Value, asset, ChatResType.Held)))]);

    void Begin(ChatResType type, Func<AnimInfoCollection, string> assetOf)
    {
        foreach (var (uid, one) in _all)
        {
            if (string.IsNullOrEmpty(assetOf(one)))
                continue;
            var info = Make(uid, one, assetOf(one), type);
            // Recorded even if a spawn animation holds the avatar, while the loader gets only what
            // may be played now.
            ChatAnimationDataCenter.Instance.Produce(info);
            if (!Views.IsPlayingCustomSpawnAnim(uid))
                ChatResLoaderMgr.Instance.InputEvent(info, false);
        }
    }

    static ChatEventInfo Make(string uid, AnimInfoCollection one, string asset, ChatResType type)
    {
        var info = ChatEventInfo.Of(uid, asset, type);
        // An asset may have been at one of several nodes; the stored node of this very asset is
        // turned into the index to resume from.
        info.poseIndex = ChatAnimHelper.GetNodeIndex(asset, one.CurrentNodes?.GetValueOrDefault(asset)).Index;
        return info;
    }
}
