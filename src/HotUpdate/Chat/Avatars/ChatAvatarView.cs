/*
 * Holds one avatar with its parent object and its action controllers, and answers what is playing
 * by asking those controllers. Initialize must come first, as it sets the uid and creates the
 * fixed controllers and the parent; OnAvatarCreated then hands over the dressed avatar and makes
 * the view count as loaded. Held controllers come and go through AddHeld and RemoveHeld. Dispose
 * ends the view by destroying both avatar and parent.
 */
using System.Collections.Generic;
using System.Numerics;
using App.Modules.Chat.PrivateChat.Net;

/// <summary>One of the two avatars: what carries it, and a controller for each kind of action.</summary>
public class ChatAvatarView
{
    const string RisingFrost = "_ClipY";
    const float AboveHead = 3.2f;

    /// <summary>
    /// Searches go through it in the order of adding, so when several controllers run, the earliest
    /// added one answers: pose, motion, passive, state, showoff, then the held ones.
    /// </summary>
    readonly List<ChatActionCtrlBase> _ctrlList = [];
    /// <summary>
    /// Lets the first SetFrozen through even for false, which equals the initial _lastIsFrozen and
    /// would otherwise be skipped as no change.
    /// </summary>
    bool _firstTimeSetFrozen = true, _lastIsFrozen;

    /// <summary>Carries the avatar; traps carry it.</summary>
    public SceneObject AvatarParentGo;

    public ET_ChatAvatar Avatar;

    /// <summary>The record of its clothes, to tell when it is another.</summary>
    public string Worn;

    public string Uid { get; private set; }

    /// <summary>The friend's.</summary>
    public bool IsMirror { get; private set; }

    public AniPart FreeAniPart = AniPart.All;
    public readonly List<ChatActionCtrlHeld> HeldCtrlList = [];
    public ChatActionCtrlPose PoseCtrl;
    public ChatActionCtrlMotion MotionCtrl;
    public ChatActionCtrlPassive PassiveCtrl;
    public ChatActionCtrlState StateCtrl;
    public ChatActionCtrlEchoShowoff EchoShowoffCtrl;

    public bool IsLoaded { get; private set; }

    public bool IsMe => DataManager.IsMe(Uid);

    public CM_AvatarSkillPlayController Player => Avatar?.GetCom<CM_AvatarSkillPlayController>();

    public void Initialize(string uid)
    {
        // Must be set before the rest, because IsMe compares this uid and both IsMirror and the
        // parent's name depend on it.
        Uid = uid;
        IsMirror = !IsMe;
        PoseCtrl = Add(new ChatActionCtrlPose(this));
        MotionCtrl = Add(new ChatActionCtrlMotion(this));
        PassiveCtrl = Add(new ChatActionCtrlPassive(this));
        StateCtrl = Add(new ChatActionCtrlState(this));
        EchoShowoffCtrl = Add(new ChatActionCtrlEchoShowoff(this));
        AvatarParentGo = new SceneObject($"PrivateChatAvatar_{uid}{(IsMe ? "_Me" : "")}");
    }

    T Add<T>(T controller) where T : ChatActionCtrlBase
    {
        _ctrlList.Add(controller);
        return controller;
    }

    public ChatActionCtrlHeld AddHeld()
    {
        var held = Add(new ChatActionCtrlHeld(this));
        HeldCtrlList.Add(held);
        return held;
    }

    /// <summary>
    /// A held controller is in two lists and has to leave both, or the searches through _ctrlList
    /// would still find it.
    /// </summary>
    public void RemoveHeld(ChatActionCtrlHeld held)
    {
        _ctrlList.Remove(held);
        HeldCtrlList.Remove(held);
    }

    public void OnAvatarCreated(ET_ChatAvatar avatar)
    {
        avatar.SetLayer("Player", true);
        avatar.SceneObject.GetOrAdd<PrivateChatPlayer>().Uid = Uid;
        // Only its own: the ones of its bones take the taps.
        if (avatar.GetBodyObj() is { } body && body != null && body.Get<CapsuleCollider>() is { } capsule)
            EngineObject.Destroy(capsule);
        Avatar = avatar;
        // The avatar takes its place from the parent, so its own offset and rotation are cleared
        // once it hangs there.
        avatar.Transform.SetParent(AvatarParentGo.Transform);
        (avatar.Transform.LocalPosition, avatar.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        IsLoaded = true;
    }

    public virtual void Dispose()
    {
        Avatar?.SetDestroy(true);
        Avatar = null;
        EngineObject.Destroy(AvatarParentGo);
        IsLoaded = false;
    }

    public SceneObject GetHead() => Avatar?.GetHeadObj();

    /// <summary>
    /// IsLoaded is asked first because Avatar is null before loading and after Dispose; the two
    /// methods below rely on that order.
    /// </summary>
    public bool IsT0Suit() => IsLoaded && Avatar.GetIsWearT0Suit();

    public string GetCustomSpawnAnimAssetId() => IsT0Suit() && Avatar.GetT0SuitHandle().TryGetSpawnAnimaAssetId(out var animation) ? animation.assetId : null;

    public string GetCustomIdleAnimAssetId() => IsT0Suit() && Avatar.GetT0SuitHandle().TryGetIdleAnimaAssetId(out var animation) ? animation.assetId : null;

    public string GetOnePlayingSingleAnimAssetId() => _ctrlList.Find(c => c.IsRunning)?.CurrentEventInfo.AssetId;

    public bool IsPlayingAnySingleAnim() => !string.IsNullOrEmpty(GetOnePlayingSingleAnimAssetId());

    public bool PlayingHeld => HeldCtrlList.Exists(c => c.IsRunning);

    public string GetOnePlayingHeldAssetId() => HeldCtrlList.Find(c => c.IsRunning)?.CurrentEventInfo.AssetId;

    public ChatEventInfo GetPlayingInfo(string assetId) => _ctrlList.Find(c => c.IsPlaying(assetId))?.CurrentEventInfo;

    public bool IsPlayingTarget(string assetId) => GetPlayingInfo(assetId) != null;

    public bool IsPlayingCustomSpawnAnim() => GetCustomSpawnAnimAssetId() is { Length: > 0 } spawn && IsPlayingTarget(spawn);

    public void StopAllSingleAnim()
    {
        PoseCtrl.Stop(false, "");
        StateCtrl.Stop(false, "");
        MotionCtrl.Stop(false, "");
        PassiveCtrl.Stop(false, "");
        // Backwards, so that a controller which removes itself from the list while stopping
        // doesn't make the loop skip its neighbour.
        for (int i = HeldCtrlList.Count - 1; i >= 0; i--)
            HeldCtrlList[i].Stop(false, "");
        EchoShowoffCtrl.Stop(false, "");
    }

    /// <param name="gradually">The frost rises within a second.</param>
    public void SetFrozen(bool isFrozen, bool gradually)
    {
        // Before loading nothing is remembered either, so the state has to be set again once the
        // avatar is there.
        if (!IsLoaded || !_firstTimeSetFrozen && isFrozen == _lastIsFrozen)
            return;
        (_firstTimeSetFrozen, _lastIsFrozen) = (false, isFrozen);
        if (!isFrozen)
        {
            Avatar.HideClothingEffects();
            return;
        }
        Avatar.ShowFrozenEffect();
        // Gradually, the value runs from 3.2 down to 0 in one second; otherwise it goes from 0 to
        // 0 in no time. It is a global shader value, not one of this avatar.
        Tween.Between(gradually ? AboveHead : 0, 0f, gradually ? 1 : 0, y => ShaderGlobals.SetFloat(RisingFrost, y));
    }

    public void SetGlitch(bool isGlitch)
    {
        if (!IsLoaded)
            return;
        // When a glitch ends, the frost comes back if the last SetFrozen asked for it, so the
        // frozen state has to be set before this is called.
        if (isGlitch)
            Avatar.ShowGlitchEffect();
        else if (_lastIsFrozen)
            Avatar.ShowFrozenEffect();
        else
            Avatar.HideClothingEffects();
    }

    /// <summary>What it does now, for whoever opens the chat next.</summary>
    public AnimInfoCollection GetCurChatAnimInfo()
    {
        var all = new AnimInfoCollection();
        if (Player is not { } player)
            return all;
        foreach (string asset in player.GetPlayingSkillGraphGroupAssetIDList())
        {
            // History events and those marked doNotSync are left out, as are kinds outside the
            // range from Emotional to Held.
            if (string.IsNullOrEmpty(asset) || ChatActionCtrlMgr.Instance.GetPlayingInfo(asset, this) is not { isHistory: false, doNotSync: false } info
                || info.actionType is < ChatResType.Emotional or > ChatResType.Held)
                continue;
            switch (info.actionType)
            {
                case ChatResType.Emotional: all.ExpressionAssetId = asset; break;
                case ChatResType.Pose: all.SitAssetId = asset; break;
                case ChatResType.State: all.StateAssetId = asset; break;
                // Both avatars may play the same action for two, but it is reported by the one
                // whose user the event names.
                case ChatResType.Together:
                    if (info.userId == Uid)
                        all.TogetherAssetId = asset;
                    break;
                case ChatResType.Held:
                    all.HeldList ??= [];
                    if (!all.HeldList.Contains(asset))
                        all.HeldList.Add(asset);
                    break;
                default: continue;
            }
            // The node is noted for each asset that got this far, as an empty string if the player
            // can't name it.
            string node = player.GetPlayingSkillGraphGroupNodeId(asset);
            if (string.IsNullOrEmpty(node))
                PrivateChatUtilities.LogError($"[ChatAvatarView.GetCurChatAnimInfo]playingAssetId({asset}) playingNodeId({node})");
            (all.CurrentNodes ??= [])[asset] = node ?? "";
        }
        // Asks the shared controller as well, so an action for two is reported even if the
        // player's list above didn't yield it.
        if (ChatActionCtrlMgr.Instance.TogetherCtrl is { IsRunning: true, CurrentEventInfo: { } together } && together.userId == Uid)
            all.TogetherAssetId = together.AssetId;
        return all;
    }
}
