/// <summary>Waits for the host to say who chats.</summary>
public class PrivateChatInitState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    /// <summary>
    /// Update runs again and again while the uid is missing; this keeps the error to a single entry
    /// in the log.
    /// </summary>
    bool _loged;

    public override void Enter(params object[] args)
    {
        PrivateChatUtilities.Log("initEnter private chat");
        PrivateChatNet.Instance.Init();
        // Each entry gets a new background, which is tied to the cameras only if their manager is
        // alive.
        PrivateChatMgr.Instance.ChatBackground = new();
        if (ChatCameraMgr.Ins.Alive() is { } cameras)
            PrivateChatMgr.Instance.ChatBackground.Init(cameras.SceneObject);
    }

    public override void Update()
    {
        bool isKnown = !string.IsNullOrEmpty(DataManager.GetMyUid());
        if (!isKnown && !_loged)
        {
            _loged = true;
            PrivateChatUtilities.LogError("[PrivateChatInitState] myUidIsNull");
        }
        // Both are needed: the user's own uid, and the model's word that its data is finished.
        if (isKnown && Model.IsFinish)
            Go(PrivateChatStateMachine.StateType.LoadAvatarState);
    }
}
