/*
 * Ties the status page to the steps of its module. OnEnter opens the world and starts the shared
 * StatusPostMdu, OnPause and OnResume stop and restart it, and OnExit closes the panel, the mdu
 * and the world in that order.
 */
using System;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page on which the user says how they are.</summary>
public class StatusPostModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    readonly Aside aside = new();
    StatusPostMdu _statusPostMdu;

    protected override string[] Templates => [Game.StatusPostWorld.Template];

    public override void OnEnter()
    {
        var parameters = string.IsNullOrEmpty(JsonParams) ? null : Json.Read<EnterStatusPostParams>(JsonParams);
        // The world is opened before Init, which looks for the camera and the quad under its root.
        Game.StatusPostWorld.OpenWorld();
        _statusPostMdu = StatusPostMdu.GetInstance();
        _statusPostMdu.Init(parameters ?? new());
        // A banner would lie over the words.
        UnityInAppBannerManager.Instance.AddHandleAction(UnityInAppBannerManager.InAppBannerHandleType.Show, KeepBannersAway);
        // Names the same method and type as the adding call, so that the handler is taken off when
        // the module's life ends.
        Life.OnEnd(() => UnityInAppBannerManager.Instance.RemoveHandleAction(UnityInAppBannerManager.InAppBannerHandleType.Show, KeepBannersAway));
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.LocalBuddy);
    }

    static bool KeepBannersAway() => true;

    public override void OnResume()
    {
        aside.Return();
        _statusPostMdu?.Resume();
    }

    public override void OnPause()
    {
        _statusPostMdu?.Pause();
        aside.Step(Game.StatusPostWorld);
    }

    public override void OnExit()
    {
        (UIManager.Instance.GetUI(UIType.StatusPostPanel) as StatusPostPanel).Alive()?.ExitStatusPost(false, true);
        // Follows the panel's exit, because the panel works with the model and controller cleared
        // here.
        _statusPostMdu?.Dispose();
        _statusPostMdu = null;
        Game.StatusPostWorld.CloseWorld();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.LocalBuddy);
    }
}
