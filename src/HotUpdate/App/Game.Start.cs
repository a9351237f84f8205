/*
 * Runs the start-up as one coroutine: managers, language, the user's record, then the messages
 * that tell the host the 3D part is ready. The order matters, as each step relies on the one
 * before. The language wait has a limit, the wait for the record has none. Mark and MarkSub time
 * the steps on the AppBoot stopwatch, and Guard keeps a failing step from ending the coroutine.
 */
using System;
using System.Collections;
using App.Common.Localization;
using AppBoot.AppBootTasks;
using HotUpdate.Application.NAModuleManage;

// From the first frame to the host knowing that the 3D part is ready.
public partial class Game
{
    /// <summary>
    /// 300 frames at 30 a second give the language about ten seconds.
    /// </summary>
    const int FrameRate = 30, LanguageFrames = 300;
    const float StartSettles = 2;

    /// <summary>The largest ones, which would hold up a frame when they first open.</summary>
    static readonly UIType[] soonNeeded =
        [UIType.PersonalHomePagePreviewPanel, UIType.RoomOperateStatePanel, UIType.ShowOffMainPanel, UIType.ItemShopPanel, UIType.RoomEditPanel];

    IEnumerator Start()
    {
        Runtime.RunInBackground = true;
        Mark("Game.Start");
        Runtime.TargetFrameRate = FrameRate;
        MarkSub("Game.InitMgrs() begin");
        yield return InitMgrs();
        MarkSub("Game.InitMgrs() end");

        // Waits through frames 0 to 299, then logs and goes on without the language.
        for (int frames = 0; !LanguageInitTask.IsDone; frames++)
        {
            if (frames == LanguageFrames)
            {
                YLog.Error("Wait LanguageInitTask.IsDone Timeout!");
                break;
            }
            MarkSub("Wait LanguageInitTask.IsDone");
            yield return null;
        }

        // Without the user's own record nothing can be shown: this may take as long as it takes.
        Mark("Wait DataManager.GetMyAvatarInfo()");
        // A new user passes at once; others wait for the first entry in the dictionary.
        while (!DataManager.GetIsNewUser() && DataManager.Instance.TotalAvatarInfoDic.Count == 0)
            yield return null;
        Mark("Wait DataManager.GetMyAvatarInfo() done");
        MonitorInitMgrsTask.InitMgrsFinish();

        Mark("SendNativeEvent UnityApplicationInitFinish");
        NativeManager.SendNativeEvent("UnityApplicationInitFinish");
        // Still not done after the time limit: a further start is tried, and not waited for.
        if (!LanguageInitTask.IsDone)
            Guard("LanguageInitTask", new LanguageInitTask().Start);
        if (AppBoot.AppBoot.Instance != null)
            AppBoot.AppBoot.Instance.HideUI();

        Mark("UpdateResLoadModel.Instance.Init() begin");
        Guard("UpdateResLoadModel", UpdateResLoadModel.Instance.Init);
        MarkSub("UpdateResLoadModel.Instance.Init() end");
        // Comes after the managers, since the choice of what to keep rests on the prefab level.
        if (YooAssetLauncher.IsDirty && YooAssetLauncher.instance != null)
            ClearUnusedCache();

        if (!AppLaunchMgr.Instance.IsFirstScreenLoadComplete)
            AppLaunchMgr.Instance.FirstScreenLoadComplete("");
        NativeManager.SendNativeEvent("UnityHomePageCompleted");
        CoroutineUtility.YieldTimeAction(StartSettles, MakeReady);

        if (!AppBoot.AppBoot.EarlyHideNaLoading)
            yield break;
        Mark("GameNAMgr.Recover begin");
        // Must be set before Recover, which returns at once without it. If the host's held calls
        // are not in yet, GameNAMgr calls Recover again when they are.
        GameNAMgr.UnityEngineReady = true;
        GameNAMgr.Recover();
        MarkSub("GameNAMgr.Recover end");
    }

    static void ClearUnusedCache()
    {
        // Super low wins when both flags are set.
        string kept = ResourcesMgr.IsUseSuperLowPrefab ? "SuperLowAsset" : ResourcesMgr.IsUseLowPrefab ? "LowAsset" : "LevelAsset";
        Mark("ClearUnusedCache begin");
        // Runs on by itself; the mark below doesn't mean that the cache is cleared.
        GlobalTask.StartCoroutine(YooAssetLauncher.instance.ClearUnusedCache(kept));
        MarkSub("ClearUnusedCache sync end");
    }

    /// <summary>
    /// Does nothing when there is no AppBoot, so the start-up also runs without it.
    /// </summary>
    static void Mark(string key)
    {
        if (AppBoot.AppBoot.Instance != null)
            AppBoot.AppBoot.Instance.Stopwatch_Mark(key);
    }

    static void MarkSub(string key)
    {
        if (AppBoot.AppBoot.Instance != null)
            AppBoot.AppBoot.Instance.Stopwatch_MarkSub(key);
    }
}
