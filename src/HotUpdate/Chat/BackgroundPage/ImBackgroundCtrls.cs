/*
 * Controls the background page: keeps its panel in step with the module and passes background
 * changes to the scene. ImBackgroundCtrlGroup receives the module's lifecycle calls and hands them
 * to ImBackgroundMainCtrl, which opens the panel on Init and OnResume and closes it on OnPause.
 * ChangeBg records the new background in the model, tells the scene and broadcasts the matching
 * avatar animations. InitScene runs separately, once the scene has been made.
 */
using System;
using System.Linq;
using Cfg;
using KivoroFramework;

/// <summary>
/// Running is true from construction, before Init, and false after a pause or the end. Overrides
/// call the base method to keep it right.
/// </summary>
public abstract class ImBackgroundBaseCtrl(ImBackgroundMdu module)
{
    protected readonly ImBackgroundMdu Module = module;

    public bool Running { get; private set; } = true;

    public abstract void Init();

    public virtual void OnUpdate() { }

    public virtual void OnPause() => Running = false;

    public virtual void OnResume() => Running = true;

    public virtual void OnDispose() => Running = false;
}

public class ImBackgroundCtrlGroup(ImBackgroundMdu module) : ImBackgroundBaseCtrl(module)
{
    /// <summary>
    /// Gets the same module as the group, so both work on one model.
    /// </summary>
    public ImBackgroundMainCtrl ImBackgroundMainCtrl { get; } = new(module);

    public override void Init() => ImBackgroundMainCtrl.Init();

    public override void OnUpdate() => ImBackgroundMainCtrl.OnUpdate();

    public override void OnPause()
    {
        base.OnPause();
        ImBackgroundMainCtrl.OnPause();
    }

    public override void OnResume()
    {
        base.OnResume();
        ImBackgroundMainCtrl.OnResume();
    }

    public override void OnDispose()
    {
        base.OnDispose();
        ImBackgroundMainCtrl.OnDispose();
    }
}

public class ImBackgroundMainCtrl(ImBackgroundMdu module) : ImBackgroundBaseCtrl(module)
{
    /// <summary>Stands beside the user when the page is for all chats.</summary>
    public static string RobotUserId => APIEnvironmentUtility.IsOnlineEnvironment() ? "100000000000001" : "900000000000001";

    public override void Init() => ShowPanel();

    /// <summary>The panel is there while the page is in front.</summary>
    public override void OnPause()
    {
        base.OnPause();
        UIManager.Instance.CloseUI(UIType.IMBackgroundMainPanel);
    }

    public override void OnResume()
    {
        base.OnResume();
        ShowPanel();
    }

    /// <summary>
    /// Passes ShownBackground and not the background the page was opened with, so a preview chosen
    /// before the scene was there is shown too.
    /// </summary>
    public void InitScene()
    {
        var model = Module.Model;
        string owner = model.CurrentSelectChatBackGround.bgOwnerId;
        Game.ImBackgroundWorld.Scene?.Init(
            Game.ImBackgroundWorld, DataManager.GetMyUid(), string.IsNullOrEmpty(owner) ? RobotUserId : owner, model.ShownBackground, this);
    }

    void ShowPanel() => UIManager.Instance.ShowUI(UIType.IMBackgroundMainPanel, Module, Module.Model.CurrentSelectChatBackGround);

    public void ChangeBg(string targetBgAssetId)
    {
        // Stored before the scene is asked. If there is no scene yet, the call below does nothing
        // and InitScene picks the value up later.
        Module.Model.ShownBackground = targetBgAssetId;
        Game.ImBackgroundWorld.Scene?.ChangeBg(targetBgAssetId);
        PlayAvatarAnimationWithBgId(targetBgAssetId, true, null);
    }

    /// <summary>Finds what both avatars do in front of a background.</summary>
    public static void PlayAvatarAnimationWithBgId(string targetBgAssetId, bool isNeedBrodcast, Action<ImPreviewData> onComplete)
    {
        ImPreviewData row;
        // The usual room needs no row in the table: a row is made here that lets both avatars idle
        // without a node.
        if (string.IsNullOrEmpty(targetBgAssetId))
            row = new() { AssetID = "", AssetlDLeft = PrivateChatBGScene.Idle, AssetlDRight = PrivateChatBGScene.Idle, NodeIdLeft = "", NodeIdRight = "" };
        else if (Conf.Get<ImPreviewDataConf>()?.Dic is not { Count: > 0 } rows)
        {
            // A missing or empty table ends the call without onComplete, whereas an id without a
            // row does call it, with null.
            YLog.Error("PlayAvatarAnimationWithBgId ImPreviewDataConf is null");
            return;
        }
        else
        {
            row = rows.Values.FirstOrDefault(r => r.AssetID == targetBgAssetId);
            if (row == null)
            {
                YLog.Error("PlayAvatarAnimationWithBgId ImPreviewData is null,BgId=>" + targetBgAssetId);
                onComplete?.Invoke(null);
                return;
            }
        }
        // Goes out before onComplete, so listeners have the row by the time the caller continues.
        if (isNeedBrodcast)
            Messenger.Broadcast(MsgType.ImBackgroundChangeWithAnim, row);
        onComplete?.Invoke(row);
    }
}
