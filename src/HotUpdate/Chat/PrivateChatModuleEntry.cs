/*
 * Ties the private chat to the life of its page. OnEnter builds the scene, OnResume shows it and
 * starts the chat through PrivateChatMgr.Init, OnPause sends the state machine to its quit state
 * and hides the scene, and OnExit closes the world. They share _prefabInstance: once it is null,
 * OnPause and OnExit only log.
 */
using System;

namespace HotUpdate.Application.NAModuleManage;

public class PrivateChatModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    const string LogTag = "[PrivateChatModuleEntry]";

    SceneObject _prefabInstance;

    /// <summary>The scene is gone.</summary>
    public bool HasDestroyed => _prefabInstance == null;

    protected override string[] Templates => [Game.PrivateChatWorld.Template];

    public override void OnEnter()
    {
        PrivateChatUtilities.Log(LogTag + " OnEnter");
        // The manager is a singleton, so the size from an earlier visit would otherwise carry
        // over.
        PrivateChatMgr.Instance.LastCameraSizeOfAnim = ChatCameraMgr.NoSize;
        Messenger.Broadcast(MsgType.OnConversationShow, false);
        // A leftover scene goes first, so the new one does not stand beside it.
        if (Game.PrivateChatWorld.IsScenePrefabExist())
            Game.PrivateChatWorld.DestroyScenePrefab();
        _prefabInstance = Game.PrivateChatWorld.CreateScenePrefab();
    }

    public override void OnResume()
    {
        PrivateChatUtilities.Log(LogTag + " OnResume");
        // Makes the scene again if it is missing by the time the page resumes.
        if (_prefabInstance == null)
            _prefabInstance = Game.PrivateChatWorld.CreateScenePrefab();
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.im_page);
        // Shown before Init, which connects the gestures only if it finds the scene alive.
        Game.PrivateChatWorld.ShowScenePrefab();
        PrivateChatMgr.Instance.Init(_needLoadTag);
    }

    public override void OnPause()
    {
        if (HasDestroyed)
        {
            PrivateChatUtilities.Log(LogTag + " OnPause, HasDestroyed");
            return;
        }
        PrivateChatUtilities.Log(LogTag + " OnPause");
        // A failure while quitting is only logged, so the message and the hiding below still
        // happen.
        try
        {
            PrivateChatMgr.Instance.PrivateChatStateMachine?.Enter(PrivateChatStateMachine.StateType.QuitChatState);
        }
        catch (Exception e)
        {
            PrivateChatUtilities.LogError($"{LogTag} OnPause Enter(PrivateChatStateMachine.StateType.QuitChatState). e : {e}");
        }
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.im_page);
        Game.PrivateChatWorld.HideScenePrefab();
    }

    public override void OnExit()
    {
        // A second OnExit stops here and does not broadcast again.
        if (HasDestroyed)
        {
            PrivateChatUtilities.Log(LogTag + " OnExit, HasDestroyed");
            return;
        }
        PrivateChatUtilities.Log(LogTag + " OnExit");
        Messenger.Broadcast(MsgType.OnConversationShow, true);
        Game.PrivateChatWorld.CloseWorld();
        // From here on HasDestroyed is true, and a late OnPause leaves the world alone.
        _prefabInstance = null;
    }

    public override void OnVisible()
    {
        PrivateChatUtilities.Log(LogTag + " OnVisible");
        base.OnVisible();
    }

    public override void OnInvisible()
    {
        PrivateChatUtilities.Log(LogTag + " OnInvisible");
        base.OnInvisible();
    }
}
