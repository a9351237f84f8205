/// <summary>
/// Loads the avatars and holds the chat back until both stand ready. Enter adjusts the scene,
/// applies a chosen background and orders the loading; Update drives both avatar machines, then
/// stops them and goes on to the history once the offline messages have arrived too.
/// </summary>
public class PrivateChatLoadAvatarState(PrivateChatStateMachine machine) : PrivateChatState(machine)
{
    public override void Enter(params object[] args)
    {
        if (SceneObject.Find("ChatSpace") is { } space && space != null)
            space.GetOrAdd<ChatAutoAdjust>().Forget();
        PrivateChatUtilities.Log("Enter Load Avatar State Private");
        if (Model.StartInfo.chatBackGround is { bgId.Length: > 0 } background)
            PrivateChatMgr.Instance.ChatBackground.UseChatBg(background.bgId, background.isDark);
        PrivateChatViewMgr.Instance.CreateAvatarLoadTask(Model.FriendUid);
    }

    public override void Update()
    {
        var views = PrivateChatViewMgr.Instance;
        views.MyMachine?.Update();
        views.FriendMachine?.Update();
        // A machine that doesn't exist yet counts as incomplete, so past this check neither is
        // null.
        if (!Model.receiveOfflineMsg || !IsComplete(views.MyMachine) || !IsComplete(views.FriendMachine))
            return;
        views.MyMachine.Stop();
        views.FriendMachine.Stop();
        Go(PrivateChatStateMachine.StateType.GetHistoryState);

        static bool IsComplete(PChatAvatarStateMachine one) => one is { CurrentStateType: PChatAvatarStateMachine.StateType.Complete };
    }
}
