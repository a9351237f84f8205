/*
 * Runs the sign-up as a module: it reads the parameters, shows the world and the music panel, and
 * has NewUserOnboardingClusterMgr create _mdu. Begin waits for that object while OnEnter goes on,
 * so _mdu can be null for a time, and OnResume and OnPause reach it through a null check. OnExit
 * disposes of it and closes the world.
 */
using Newtonsoft.Json;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The sign-up of a new person.</summary>
public class NewUserOnboardingModuleEntry : NABaseModuleEntry
{
    NewUserOnboardingMdu _mdu;
    readonly NewUserOnboardingParams _onboardingParams = new();

    public NewUserOnboardingModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        try
        {
            // Empty, null or broken JSON all leave an object with default values, so later code
            // never meets null here; broken text is logged too.
            if (!string.IsNullOrEmpty(jsonParams))
                _onboardingParams = Json.Read<NewUserOnboardingParams>(jsonParams) ?? new();
        }
        catch (JsonException e)
        {
            YLog.Error($"NewUserOnboardingModuleEntry parse params error:{e}");
        }
        if (string.IsNullOrEmpty(_onboardingParams.UserId))
            YLog.Error("NewUserOnboardingModuleEntry parse params error:newUserId is null or empty!!!");
        else
            DataManager.SetMe(_onboardingParams.UserId);
        // Set even when the id is missing.
        DataManager.SetIsNewUser(true);
    }

    public static void JumpToHomePage(string userId) => NativeUtil.OpenHomePageFromNewUser(userId, nameof(NewUserOnboardingModuleEntry));

    public override void OnEnter()
    {
        NewUserBgmPanel.ShowMyself(_onboardingParams.Mute);
        Game.NewUserOnBoardingWorld.OpenWorld();
        Begin();
        if (!AppLaunchMgr.Instance.IsFirstScreenLoadComplete)
            AppLaunchMgr.Instance.FirstScreenLoadComplete("");
        AppBoot.AppBoot.Instance.Alive()?.SetBgCameraColor();
    }

    async void Begin()
    {
        _mdu = await NewUserOnboardingClusterMgr.Instance.CreateMdu(_onboardingParams);
        // Somebody who has left meanwhile gets no message, and PopModule doesn't take away
        // whatever came after.
        if (_mdu != null || HasExited)
            return;
        // Nothing could ever show here.
        UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
        NAModuleMgr.Instance.PopModule(null);
    }

    Lifetime front;

    public override void OnResume()
    {
        _mdu?.OnResume();
        // A new part of Life for each time in front; OnPause ends it, so this back handler counts
        // only between the two.
        front = Life.Part();
        front.Back(_HandleBackKey);
        Game.NewUserOnBoardingWorld.Root.SetActive(true);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.NewUserOnboarding);
    }

    public override void OnPause()
    {
        _mdu?.OnPause();
        front?.End();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.NewUserOnboarding);
        Game.NewUserOnBoardingWorld.Root.SetActive(false);
    }

    public override void OnExit()
    {
        NewUserBgmPanel.CloseMyself();
        NewUserOnboardingClusterMgr.Instance.DisposeMdu();
        _mdu = null;
        Game.NewUserOnBoardingWorld.CloseWorld();
        // OnPause hides the root and OnEnter doesn't show it, so it is left active.
        Game.NewUserOnBoardingWorld.Root.SetActive(true);
    }

    public override void OnVisible() => LogStep("OnVisible");

    /// <summary>A step back, and never out of a sign-up that is half done.</summary>
    static bool _HandleBackKey()
    {
        // Whatever BackGesture did, the answer is true.
        UIManager.Instance.BackGesture();
        return true;
    }
}
