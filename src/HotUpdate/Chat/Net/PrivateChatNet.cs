/*
 * Connects the chat with the host in both directions. Init registers the handlers for two services
 * and for private chat messages on one Lifetime and, if the manager asks for it, starts the
 * recovery of earlier calls; Exist ends both. Outgoing calls go through NativeManager: instant
 * messages and history over CallImNetService, changes of the interface over SceneUiUpdateService
 * by way of Tell. The state of the chat lives in PrivateChatModel, while this class keeps the
 * latest messages and the id shown as loading.
 */
using System.Collections.Generic;
using App.Modules.Chat.PrivateChat.Net;
using App.Modules.Common.Helper.IM;

/// <summary>Everything that the chat and the host tell each other.</summary>
public partial class PrivateChatNet : Singleton<PrivateChatNet>
{
    /// <summary>
    /// Names agreed with the host and the server: a value changed here no longer meets its
    /// counterpart there.
    /// </summary>
    public const string
        InteractiveZoneService = "InteractiveZoneService", ChatMessageService = "ChatMessageService",
        SceneUiUpdateService = "SceneUiUpdateService", CallImNetService = "UnityImService",
        StartPrivateChatAction = "StartPrivateChat", PlayPrivateChatEventAction = "PlayPrivateChatEvent",
        ChangePrivateChatCameraFovAction = "ChangePrivateChatCameraFov",
        ChatShowDoWhatAction = "ChatShowDoWhat", ChatClearDoWhatAction = "ChatClearDoWhat",
        ChatInputStateChange = "ChatInputStateChange", ChatUseAsset = "ChatUseAsset",
        UpdateLoadingStatusAction = "updateLoadingStatus", ActionOfShowMoraEnter = "showMoraEnter", ActionOfStateChanged = "moraState",
        FingerGuessAcceptUrl = "kivoro-im-hub/api/v2/rock_paper_scissors/invite_accept";

    const string Private = "private", ActiveAction = "QV:ActiveAction", EchoGreeting = "QV:EchoGreeting";

    /// <summary>
    /// One dictionary shared by the calls below and handed out by GetPokeOption, so an entry
    /// changed by one user changes for all.
    /// </summary>
    static readonly Dictionary<string, string> pokeOption = new() { ["sceneName"] = "PrivateChatScene" };

    public PushActiveActionMsg imActiveMessage;
    PushPokeMsg _imPokeMsg;

    /// <summary>What the host marks as loading.</summary>
    string loadingId;

    static PrivateChatModel Model => DataManager.Instance.PrivateChatModel;

    Lifetime life;

    public void Init()
    {
        // An earlier Lifetime is not ended here, so Exist has to come before a second Init;
        // otherwise the old handlers can't be ended through this field any more.
        life = new();
        life.Serve(InteractiveZoneService, OnInteractiveZone);
        life.Serve(ChatMessageService, OnChatMessage);
        life.HearMessages(ImType.PrivateChat, InteractiveZoneIMReceive);
        if (!PrivateChatMgr.Instance.IsRecoverWorkFlow)
            return;
        PrivateChatUtilities.Log("[PrivateChatNet] StartRecoverFlow");
        StartRecoverFlow();
    }

    public void Exist()
    {
        // life is null if Init has not run yet.
        life?.End();
        StopRecoverFlow();
    }

    public static Dictionary<string, string> GetPokeOption() => pokeOption;

    /// <summary>Whom a message is for.</summary>
    public string GetTargetId(string senderId) => DataManager.IsMe(senderId) ? Model.FriendUid : DataManager.GetMyUid();

    public void CallNativePlayAnim(ChatEventInfo info) => CallNativePlayAnim(ChatEventInfo2ActiveMsg(info));

    /// <summary>
    /// Goes to the friend of the running chat with me as sender; FriendUid is null when no chat has
    /// begun.
    /// </summary>
    public void CallNativePlayAnim(PushActiveActionMsg message) => NativeManager.SendNativeService(CallImNetService, "unitySendMessage", new IMAnimMsg
    {
        targetId = Model.FriendUid,
        conversationType = Private,
        messageType = ActiveAction,
        senderUerId = DataManager.GetMyUid(),
        messageContent = Json.Write(message),
    }, pokeOption);

    /// <summary>
    /// Builds what is sent for an event of mine. itemId takes the AssetId as well, and allAnimInfo
    /// is asked from the views at the moment of the call, not taken from the event.
    /// </summary>
    public PushActiveActionMsg ChatEventInfo2ActiveMsg(ChatEventInfo info) => new()
    {
        actionType = ChatAnimUtil.ChatResType2ActionType(info.actionType),
        count = info.count,
        actionIcon = info.actionIcon,
        nickName = info.nickName,
        profile = info.profile,
        assetId = info.AssetId,
        itemId = info.AssetId,
        disposable = "0",
        actionDesc = info.actionDesc,
        showName = info.showName,
        conversationType = Private,
        thumbPath = info.thumbPath,
        allAnimInfo = PrivateChatViewMgr.Instance.GetAllAnimInfo(),
    };

    /// <summary>The latest of one kind.</summary>
    public ServiceBusCaller.AsyncService UnityGetHistoryMessages(string targetId, string messageType, int count = 1) =>
        NativeManager.SendNativeService(CallImNetService, "unityGetHistoryMessages", new HistoryParam
        {
            conversationType = Private,
            targetId = targetId,
            objectNames = [messageType],
            count = count,
            oldestMessageId = -1,
        }, pokeOption);

    public ServiceBusCaller.AsyncService UnityGetHistoryEchoMessages(string targetId) => UnityGetHistoryMessages(targetId, EchoGreeting);

    /// <summary>
    /// One id at a time is marked. After A, a call with B first tells the host to hide A, then to
    /// show B; the same id again sends nothing, and null hides the last one without a new mark.
    /// </summary>
    public void ShowResourceLoading(string assetId)
    {
        if (assetId == loadingId)
            return;
        if (!string.IsNullOrEmpty(loadingId))
            Tell(UpdateLoadingStatusAction, new LoadingParam { isShow = false, item_id = loadingId });
        loadingId = assetId;
        if (assetId != null)
            Tell(UpdateLoadingStatusAction, new LoadingParam { isShow = true, item_id = assetId });
    }

    public void OperateInputView(int operateType) => Tell("operateInputView", new U2NInputViewParam { operateType = operateType });

    public void OpenWhatsUpCamera(U2NOpenWhatsUpCamera param) => Tell("callNativeSystemAbility", param);

    public void OpenInteractivePanel() => Tell("openInteractivePanel", new Dictionary<string, int> { ["menuType"] = PushActiveActionMsg.Background });

    public void NotifyNaFingerGameResourcesReady() => Tell(ActionOfShowMoraEnter, null);

    public void NotifyNaFingerGameStateChanged(FingerGameStateInfo info) => Tell(ActionOfStateChanged, info);

    static void Tell(string action, object param) => NativeManager.SendNativeService(SceneUiUpdateService, action, param, pokeOption);
}
