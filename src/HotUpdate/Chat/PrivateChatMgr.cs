/*
 * Runs one private chat at a time. Init clears whatever ran before, starts a new state machine and
 * subscribes the handlers through one Lifetime. From then on each frame drives the state machine,
 * while messages become camera moves, animations and effects, and most signs of the friend pass
 * through Online. ExistChat ends the Lifetime and empties the state shared with the model, the
 * views and the loaders, so Init has to come before a chat and ExistChat after it.
 */
using System.Collections.Generic;
using App.Modules.Common.Helper.IM;
using App.Modules.Common.Helper.IM.Infos;

/// <summary>A private chat in which two avatars act out what is said, from the page's appearance to its end.</summary>
public partial class PrivateChatMgr : Singleton<PrivateChatMgr>, SceneInput.ISceneInputHandler
{
    /// <summary>The host opened the page before the program could listen.</summary>
    public bool IsRecoverWorkFlow { get; private set; }

    /// <summary>Null while no chat runs.</summary>
    public PrivateChatStateMachine PrivateChatStateMachine { get; private set; }

    public ChatBackground ChatBackground;

    /// <summary>What the last animation needs to be seen whole.</summary>
    public float LastCameraSizeOfAnim = ChatCameraMgr.NoSize;

    /// <summary>
    /// Owns the frame callback and all message subscriptions of one chat. It exists from the start
    /// because the first Init already ends it through ExistChat.
    /// </summary>
    Lifetime life = new();

    static PrivateChatModel Model => DataManager.Instance.PrivateChatModel;

    public static void Initialize() => ChatConf.Instance.ReadConfig();

    /// <summary>
    /// False when there is no state machine.
    /// </summary>
    public bool IsRunning() => PrivateChatStateMachine?.Running == true;

    public bool IsInChatState => PrivateChatStateMachine is { CurrentStateType: PrivateChatStateMachine.StateType.ChatState };

    public void Init(bool isRecoverContext)
    {
        IsRecoverWorkFlow = isRecoverContext;
        // Comes before the new state machine is made, since it sets that property to null. Without
        // it the old subscriptions would live on beside the new ones and handle each message
        // twice.
        ExistChat();
        // Without a living scene the chat still starts, but gets no gestures from it.
        if (PrivateChatScene.Instance.Alive() is { } scene && scene.sceneInput != null)
            scene.sceneInput.Init(this);
        PrivateChatStateMachine = new();
        PrivateChatStateMachine.Start();
        // The old one was ended by ExistChat, so the new subscriptions need their own.
        life = new();
        life.EachFrame(OnUpdate);
        life.Hear(MsgType.OnReceivePrivateChatStart, StartPrivateChat);
        life.Hear<string, UserRelationship>(MsgType.UpdateUser, OnUpdateFriend);
        life.Hear<string, UserRelationship>(MsgType.DeleteUser, OnDeleteFriend);
        life.Hear<ChatEventInfo>(MsgType.OnReceivePlayEvent, PlayEvent);
        life.Hear<CameraParamInfo>(MsgType.OnReceiveCameraChange, OnCameraChange);
        life.Hear(MsgType.OnReceivePrivateChatEnd, ExistChat);
        life.Hear<ChatInputStateChangeInfo>(MsgType.OnReceiveInputStateChange, OnFriendInputStateChange);
        life.Hear(MsgType.OnReceiveClearDoWhat, HideWhatsUp);
        life.Hear<ChatShowWhatsUpInfo>(MsgType.OnReceiveWhatsUp, ShowWhatsUpService);
        life.Hear<WhatsUpInfo>(MsgType.OnReceiveImWhatsUp, ShowWhatsUpIM);
        life.Hear<string>(MsgType.AvatarDataArrived, OnSelfAvatarDataArrived);
    }

    /// <summary>
    /// Also runs when no chat is on, as at the start of Init, and is itself the handler for the end
    /// message.
    /// </summary>
    public void ExistChat()
    {
        // First, so that messages raised during the clearing below do not come back into these
        // handlers.
        life.End();
        PrivateChatStateMachine = null;
        Timers.Cancel(Offline);
        StopFingerGuessing(true);
        PendingInviteData = null;
        StopCheckResources();
        // Lets the next chat look at its friend at once instead of waiting out the interval of
        // this one.
        LookedAt = double.NegativeInfinity;
        PrivateChatNet.Instance.Exist();
        PrivateChatViewMgr.Instance.Clear();
        Model.Clear();
        ChatResLoaderMgr.Instance.StopAll();
        ChatActionCtrlMgr.Instance.Clear();
        ExclusionMgr.Instance.Clear();
        ChatBackground?.Clear();
    }

    /// <summary>
    /// The look is asked for in each frame until the friend's record is known; LookAtFriend itself
    /// holds the requests apart.
    /// </summary>
    void OnUpdate()
    {
        PrivateChatStateMachine?.Update();
        // The server didn't say who it is: they stand there in the clothes of nobody.
        if (IsInChatState && !DataManager.TryGetAssetUserInfo(Model.FriendUid, out _))
            LookAtFriend();
    }

    void StartPrivateChat()
    {
        // The countdown starts even if a check below refuses the chat. If the friend has not come
        // online by its end, Offline does nothing.
        Timers.Cancel(Offline);
        Timers.After(ChatConf.OfflineSeconds, Offline);
        if (Model.FriendForbidden())
        {
            PrivateChatUtilities.LogWarning("Friend forbidden");
            return;
        }
        // Only a known state outside this list refuses the chat; when my own record is missing,
        // the pattern fails and the chat goes on.
        if (DataManager.GetMyAvatarInfo()?.accountState is { } state and not (AccountState.Normal or AccountState.Muzzled or AccountState.Suspended or AccountState.SuspendedPermanently))
        {
            PrivateChatUtilities.LogWarning($"My account state error. {state}");
            return;
        }
        MoveCamera(Model.StartInfo.cameraParam, true);
        Model.IsFinish = true;
    }

    void OnCameraChange(CameraParamInfo param) => MoveCamera(param, false);

    static void MoveCamera(CameraParamInfo param, bool isStart)
    {
        // Missing parameters fall back to camera type 0.
        if (ChatCameraMgr.Ins.Alive() is { } cameras)
            cameras.ChangeCamera((ChatCameraType)(param?.cameraFovType ?? 0), null, isStart);
    }

    void PlayEvent(ChatEventInfo info)
    {
        // A default animation, or one of my own, says nothing about the friend being there. Online
        // goes first because it may stop the friend's passive animation, which could otherwise hit
        // the one started below.
        if (!info.defaultAnimation && !DataManager.IsMe(info.userId))
            Online(false);
        CoroutineUtility.StartCoroutine(ChatAnimationMgr.Instance.Play(info));
    }

    void PlayConfigured(PassiveAniTrigger trigger, string uid)
    {
        // A trigger with no configured event for this user plays nothing.
        if (ChatConf.Instance.GetEventInfo(trigger, uid) is { } info)
            PlayEvent(info);
    }

    void OnUpdateFriend(string uid, UserRelationship relationship)
    {
        // Takes the record from DataManager, not from the message, so whoever broadcasts must have
        // stored it before.
        if (relationship == UserRelationship.Friend && DataManager.GetAvatarInfo(uid) is { } info)
            PrivateChatViewMgr.Instance.OnUpdateFriend(info);
    }

    void OnDeleteFriend(string uid, UserRelationship relationship)
    {
        // Hides the scene object only when the deleted friend is the one in this chat.
        if (relationship == UserRelationship.Friend && Model.StartInfo != null && Model.FriendUid == uid && PrivateChatTrapMgr.Instance.Alive() is { } traps)
            traps.SceneObject.SetActive(false);
    }

    void OnSelfAvatarDataArrived(string uid)
    {
        if (DataManager.IsMe(uid))
            PrivateChatViewMgr.Instance.RefreshFrozenStatus(uid, DataManager.IsInFrozenState());
    }

    /// <summary>
    /// The animation plays on the avatar that is poked, not on the one poking.
    /// </summary>
    public void OnPoke(PushPokeMsg message) => PlayConfigured(PassiveAniTrigger.Poke, message.receiverId);

    void ShowWhatsUpService(ChatShowWhatsUpInfo info)
    {
        if (PrivateWhatsUpMgr.Ins.Alive() is not { } effects)
            return;
        // A press shows the sending effect, anything else the receiving one.
        if (info.press)
            effects.PlaySendGif(info.count);
        else
            effects.PlayReceiveGif(info.count, PrivateReceiveWhatsUp.FromType.Service);
    }

    void ShowWhatsUpIM(WhatsUpInfo info)
    {
        // Unlike the service message, this one names a receiver and is shown only if that is me.
        if (DataManager.IsMe(info.receiverId) && PrivateWhatsUpMgr.Ins.Alive() is { } effects)
            effects.PlayReceiveGif(info.count, PrivateReceiveWhatsUp.FromType.IM);
    }

    void HideWhatsUp()
    {
        if (PrivateWhatsUpMgr.Ins.Alive() is { } effects)
            effects.HideWhatsUp();
    }

    public void OpenWhatsUpCamera() => PrivateChatNet.Instance.OpenWhatsUpCamera(new() { actionType = 1, operateId = Model.FriendUid });

    /// <summary>
    /// Of the gestures only a long tap does something; these are taken and ignored.
    /// </summary>
    public void OnClick(PointerEvent e) { }
    public void OnDoubleClick(PointerEvent e) { }
    public void OnBeginDrag(PointerEvent e) { }
    public void OnDrag(PointerEvent e) { }
    public void OnEndDrag(PointerEvent e) { }

    public void OnLongTap(PointerEvent e)
    {
        PrivateChatNet.Instance.OpenInteractivePanel();
        BusinessTrackHelper.PressWidget(new BusinessTrackHelper.Builder().SetPage("PagePrivateLetterChat").SetCard("u3d_area").SetFriendId(Model.FriendUid));
    }
}
