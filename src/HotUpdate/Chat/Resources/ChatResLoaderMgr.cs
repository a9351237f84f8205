/*
 * Takes a chat event from its arrival to the action queue. InputEvent refuses events whose avatar
 * is missing, deals with repeats, draws a queue number, gives up the loads that the event
 * displaces and starts the loader for its type. OnLoaded then passes the record to
 * ChatActionCtrlMgr, through Execute for immediate play and through Input otherwise. Where
 * InputEvent, GiveUp or OnLoaded drops a numbered event, its number goes into skipedIndexList.
 */
using System.Collections.Generic;

/// <summary>Loads what an event needs, gives it its number, and hands it to the action queue.</summary>
public partial class ChatResLoaderMgr : SingletonBehaviour<ChatResLoaderMgr>
{
    const string LogHead = "[ChatResLoaderMgr][InputEvent]";

    /// <summary>
    /// A loader holds one load at a time, so separate ones per type and side let both avatars load
    /// at once. Hurry and the types that seat both share one loader between the sides.
    /// </summary>
    public readonly ChatResLoader
        EmotionLoader = new(false), PoseLoader = new(false), PassiveLoader = new(false), StateLoader = new(false), HeldLoader = new(false), EchoShowoffLoader = new(false),
        FriendEmotionLoader = new(false), FriendPoseLoader = new(false), FriendPassiveLoader = new(false), FriendStateLoader = new(false),
        FriendHeldLoader = new(false), FriendEchoShowoffLoader = new(false),
        TogetherLoader = new(true), EchoTogetherLoader = new(true), TogetherWithoutItemLoader = new(true), HurryLoader = new(false);

    /// <summary>Marked in the host's menu until it is there.</summary>
    string _loadingItemId;

    /// <summary>
    /// StopAll reaches only what is listed here, so a new loader has to be added to this list too.
    /// </summary>
    IEnumerable<ChatResLoader> All =>
    [
        EmotionLoader, PoseLoader, PassiveLoader, StateLoader, HeldLoader, EchoShowoffLoader,
        FriendEmotionLoader, FriendPoseLoader, FriendPassiveLoader, FriendStateLoader, FriendHeldLoader, FriendEchoShowoffLoader,
        HurryLoader, TogetherLoader, EchoTogetherLoader, TogetherWithoutItemLoader,
    ];

    public ChatResLoader GetResLoader(ChatResType type, bool isMe)
    {
        var loader = type switch
        {
            ChatResType.Emotional => isMe ? EmotionLoader : FriendEmotionLoader,
            ChatResType.Hurry => HurryLoader,
            ChatResType.Passive => isMe ? PassiveLoader : FriendPassiveLoader,
            ChatResType.Pose => isMe ? PoseLoader : FriendPoseLoader,
            ChatResType.Together => TogetherLoader,
            ChatResType.State => isMe ? StateLoader : FriendStateLoader,
            ChatResType.Held => isMe ? HeldLoader : FriendHeldLoader,
            ChatResType.EchoTogether => EchoTogetherLoader,
            ChatResType.EchoShowoff => isMe ? EchoShowoffLoader : FriendEchoShowoffLoader,
            ChatResType.TogetherWithoutItem => TogetherWithoutItemLoader,
            _ => null,
        };
        if (loader == null)
            PrivateChatUtilities.LogError($"[GetResLoader]Not supported ChatResType: {type}");
        return loader;
    }

    public void StopAll()
    {
        // Stop runs no callback, so OnLoaded isn't reached from here.
        foreach (var loader in All)
            loader.Stop();
    }

    /// <summary>
    /// Only the signed-in user's items are marked, and a null itemId takes the mark away.
    /// </summary>
    public void CheckLoading(string fromUid, string itemId)
    {
        if (string.IsNullOrEmpty(fromUid) || !DataManager.IsMe(fromUid))
            return;
        _loadingItemId = itemId;
        PrivateChatNet.Instance.ShowResourceLoading(itemId);
    }

    /// <param name="immediate">Plays past the queue.</param>
    public void InputEvent(ChatEventInfo info, bool immediate)
    {
        if (info == null)
            return;
        bool isMe = DataManager.IsMe(info.userId);
        var view = PrivateChatViewMgr.Instance.GetChatAvatarView(info.userId);
        // Refused before a number is drawn, so there is none to skip.
        if (view?.Avatar == null || view.Uid != info.userId)
        {
            PrivateChatUtilities.LogError($"{LogHead}Discard event. Because avatar is null. uid is {info.userId}. isMe is {isMe}.");
            return;
        }
        var queue = ChatActionCtrlMgr.Instance;
        var slot = GetResLoader(info.actionType, isMe);
        if (slot is { IsDownloading: true } && isMe && !string.IsNullOrEmpty(info.itemId) && !info.isHistory && !info.isFromLastBase && info.itemId == _loadingItemId)
        {
            // A second tap on what loads ends it: the avatar doesn't come back to it later either.
            ChatAnimationDataCenter.Instance.Cost(slot.LoadingEvent);
            ChatAnimationDataCenter.Instance.Cost(info);
            // Cancel reaches OnLoaded as a failure, which clears the mark and skips the loading
            // event's number. The second tap itself hasn't drawn one.
            slot.Cancel();
            return;
        }
        if (slot is { IsDownloading: true } && slot.LoadingAssetId == info.AssetId && info.actionType != ChatResType.Together)
        {
            bool resetImmediate = immediate && !slot.Immediate;
            if (resetImmediate)
            {
                slot.Immediate = true;
                // If event 5 was loading for the queue, it now goes to Execute once loaded. Number
                // 5 won't arrive through Input, so it is skipped.
                queue.skipedIndexList.Add(slot.LoadingEvent.Index);
            }
            PrivateChatUtilities.LogWarning($"{LogHead}Discard event. Because the same asset is loading. isMe is {isMe}. assetId is {info.AssetId}. resetImmediate is {resetImmediate}.");
            return;
        }
        // An avatar waits behind the stage for how it stands: what takes that place plays at once, too.
        immediate |= slot is { IsDownloading: true, Immediate: true };
        // Immediate events draw no number, since they don't go through the queue.
        if (!immediate)
            info.Index = queue.Index++;
        PrivateChatUtilities.Log($"ChatResLoaderMgr.InputEvent. Index:{info.Index}. uid:{info.userId}. assetId:{info.AssetId}. itemId:{info.itemId}. eventId:{info.eventId}");
        foreach (var other in InTheWay(info.actionType, isMe))
            GiveUp(other);
        if (slot == null)
        {
            queue.skipedIndexList.Add(info.Index);
            return;
        }
        // The order matters. Cancel can run the old callback, which takes the loading mark away,
        // and Start can finish at once and do the same, so the new mark is set between the two.
        slot.Cancel();
        if (!info.isHistory)
            CheckLoading(info.userId, info.itemId);
        slot.Start(info.actionType, info, (isLoaded, asset, furniture, conf, isImmediate) => OnLoaded(info, immediate, isLoaded, asset, furniture, conf, isImmediate), immediate);
    }

    void OnLoaded(ChatEventInfo info, bool wasImmediate, bool isLoaded, string asset, ET_Furniture furniture, AnimationConf conf, bool isImmediate)
    {
        if (!info.isHistory)
            CheckLoading(info.userId, null);
        // wasImmediate tells how the event began, isImmediate how its load ended. An event that
        // began as immediate goes on to Execute even after a failure, with a null conf. One that
        // was made immediate on the way goes to Execute only if it has loaded.
        if (!isLoaded && !wasImmediate)
        {
            ChatActionCtrlMgr.Instance.skipedIndexList.Add(info.Index);
            return;
        }
        var prop = ChatAnimParserMgr.Instance.ParserPosture.Parser(asset, conf, null, furniture);
        if (isImmediate)
            ChatActionCtrlMgr.Instance.Execute(conf, prop, info);
        else
            ChatActionCtrlMgr.Instance.Input(conf, prop, info);
    }

    /// <summary>
    /// Names the loads that an event displaces. Pose and State push each other out on their own
    /// side, while Together clears poses, emotions and states on both. Types without a row displace
    /// nothing here.
    /// </summary>
    ChatResLoader[] InTheWay(ChatResType type, bool isMe)
    {
        var (emotion, pose, passive, state) = isMe ? (EmotionLoader, PoseLoader, PassiveLoader, StateLoader) : (FriendEmotionLoader, FriendPoseLoader, FriendPassiveLoader, FriendStateLoader);
        return type switch
        {
            ChatResType.Emotional or ChatResType.Passive => [passive],
            ChatResType.Hurry => [FriendEmotionLoader, EmotionLoader],
            ChatResType.Pose => [TogetherLoader, emotion, HurryLoader, state],
            ChatResType.Together => [PoseLoader, FriendPoseLoader, EmotionLoader, FriendEmotionLoader, StateLoader, FriendStateLoader],
            ChatResType.State => [TogetherLoader, emotion, pose],
            ChatResType.Held => [passive, emotion],
            _ => [],
        };
    }

    static void GiveUp(ChatResLoader loader)
    {
        // What plays past the queue comes before this one.
        if (!loader.IsDownloading || loader.Immediate)
            return;
        // Stop won't call OnLoaded, so the number is skipped here, and it has to be read before
        // Stop clears LoadingEvent.
        ChatActionCtrlMgr.Instance.skipedIndexList.Add(loader.LoadingEvent.Index);
        loader.Stop();
    }
}
