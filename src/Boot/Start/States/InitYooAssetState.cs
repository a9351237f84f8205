/*
 * Initializes the asset packages, installs the default text assets and enters the next state. When
 * the first attempt fails, the coroutine for failure restores the packaged addresses and TryAgain
 * makes a second one. GetBootConfigState must have run before, as it sets both coroutines that are
 * started here.
 */
using System;
using System.IO;
using System.Threading.Tasks;
using Engine;
using framework.common;
using framework.resourcemgr;
using KivoroFramework.TaskControl;

namespace AppBoot.AppBootStateMachine;

/// <summary>Makes the asset packages usable and chooses the way to the features.</summary>
public class InitYooAssetState(AppBootStateMachine machine) : AppBootStrapStateBase(machine)
{
    public const string DefaultFontAssetPath =
        "Assets/IncludeRes/ExportBundle/ui/aba_ui_common/uiCommonFont/Fonts & Materials/KivoroFont/Kanit-Regular SDF.asset";

    const string EmojiAssetPath = "Assets/IncludeRes/TextMesh Pro/Sprites/emoji_pretty_new.asset";

    public static string HasUrl;

    public override async void Enter(params object[] args)
    {
        _stateMachine.Log($"yooAsset init start  time:{Time.SinceStart}");
        await YooAssetLauncher.instance.InitAllPackage();
        bool isSuccess = YooAssetLauncher.instance.isSuccess;
        _stateMachine.Log($"yooAsset init start time:{Time.SinceStart}   isSuccess:{isSuccess}");
        if (!isSuccess)
        {
            // TryAgain runs when the coroutine has ended, with its exception or null. It calls
            // Step itself, so the return keeps the next state from being entered twice.
            GlobalTask.StartCoroutine(TaskSystem.WrapFinally(AppBoot.DownloadFailCallBack, TryAgain));
            return;
        }
        // Beside the rest of the start, and after it.
        GlobalTask.StartCoroutine(AppBoot.DownloadSuccessCallBack);
        _stateMachine.Log($"yooAsset DownloadSuccessCallBack start time:{Time.SinceStart}");
        AfterInitYooAsset();
        await Step();
        _stateMachine.Log($"yooAsset DownloadSuccessCallBack end time:{Time.SinceStart}");
    }

    /// <summary>Once, and on with the start whatever comes of it.</summary>
    async void TryAgain(Exception exception)
    {
        if (exception != null)
            Log.Exception(exception);
        await YooAssetLauncher.instance.InitAllPackage();
        // Show only logs and offers a restart; the lines below still run.
        if (!YooAssetLauncher.instance.isSuccess)
            BootFailure.Show(new IOException("The asset packages can't be used"));
        AfterInitYooAsset();
        await Step();
    }

    /// <summary>The assets that every text needs. They stay held.</summary>
    public void AfterInitYooAsset() => DefaultTextAssets.Install(DefaultFontAssetPath, EmojiAssetPath);

    /// <summary>
    /// Code modules disabled: straight to GameBootStrapState. Enabled with a server address:
    /// InitHybridCLR is awaited, then PrepareDataForHybrid. Enabled without one:
    /// PrepareDataForHybrid at once.
    /// </summary>
    public async Task Step()
    {
        var next = AppBootStateMachine.StateType.PrepareDataForHybrid;
        if (!AppBoot.Instance.ApkConf.enableHybridClR)
            next = AppBootStateMachine.StateType.GameBootStrapState;
        else if (CodeModuleServer() is { } address)
            await YooAssetLauncher.instance.InitHybridCLR(address);
        _stateMachine.Enter(next);
    }

    /// <summary>A developer may name another server, never in the online environment. Null when there is none.</summary>
    static string CodeModuleServer()
    {
        // The order is the precedence: the developer's server, then the folder of the saved code
        // address, then the configured test address.
        if (!APIEnvironmentUtility.IsOnlineEnvironment() && SharePreferenceBridge.GetBoolean(Boot.HotUpdate.cDebugFlag))
            return "http://" + SharePreferenceBridge.GetString(Boot.HotUpdate.cDebugIp);
        // "a/b/code.zip" gives "a/b". Without a "/" LastIndexOf returns -1, which would make the
        // range throw; Math.Max turns it into 0.
        if (AppBoot.ResourceVersionInfo.target_code is { Length: > 0 } code)
            return code[..Math.Max(0, code.LastIndexOf('/'))];
        string test = AppBoot.Instance.ApkConf.HybridCLRTestUrl;
        return string.IsNullOrEmpty(test) ? null : "http://" + test;
    }
}
