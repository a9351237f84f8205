/*
 * Opens the new-look flow for one person and shuts it down again. The constructor reads id, name
 * and progress from JSON into static members, which SkinToneUI and JumpToHomePage use without an
 * instance. OnEnter opens the world and the image panel; OnResume and OnPause show and hide the
 * world's root, and OnExit closes panel and world.
 */
namespace HotUpdate.Application.NAModuleManage;

/// <summary>A new look by four questions, for somebody who has signed up before.</summary>
public class NewUserModuleEntry : NABaseModuleEntry
{
    public class Data
    {
        public string userName, userId;
        public int registerFlowBlockingPhase;
    }

    static string _userId = "";

    public static string UserName { get; internal set; } = "";

    /// <summary>From 3 on the questions are answered already.</summary>
    public static int RegisterFlowBlockingProgress { get; private set; }

    public static string UserId => _userId;

    public NewUserModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        var data = string.IsNullOrEmpty(jsonParams) ? null : Json.Read<Data>(jsonParams);
        // Without data the static values of an earlier entry stay as they were.
        if (data == null)
        {
            YLog.Error("[NewUserModuleEntry][NewUserModuleEntry.ctor]"
                + "jsonParams is null or empty. Open NewUserModuleEntry failed!!!!!!!!!!!!");
            return;
        }
        (_userId, UserName, RegisterFlowBlockingProgress) = (data.userId, data.userName, data.registerFlowBlockingPhase);
        // An empty id is only logged: the entry goes on, without SetMe.
        if (string.IsNullOrEmpty(_userId))
            YLog.Error("[NewUserModuleEntry]newUserId is null or empty.");
        else
            DataManager.SetMe(_userId);
    }

    public static void JumpToHomePage() => NativeUtil.OpenHomePageFromNewUser(_userId, nameof(NewUserModuleEntry));

    public override void OnEnter()
    {
        Game.SkinToneWorld.OpenWorld();
        MyImagePanel.ShowMyself();
        Life.Back(UIManager.Instance.BackGesture);
        // A logout clears the name only; the id stays.
        Life.HearHost("LogoutSuccessNotification", _ => UserName = "");
        if (!AppLaunchMgr.Instance.IsFirstScreenLoadComplete)
            AppLaunchMgr.Instance.FirstScreenLoadComplete("");
        AppBoot.AppBoot.Instance.Alive()?.SetBgCameraColor();
    }

    public override void OnResume()
    {
        SkinEntityMgr.Instance.ResetRenderScale();
        Game.SkinToneWorld.Root.SetActive(true);
    }

    public override void OnPause() => Game.SkinToneWorld.Root.SetActive(false);

    public override void OnExit()
    {
        MyImagePanel.CloseMyself();
        Game.SkinToneWorld.CloseWorld();
        // OnPause may have hidden the root, and OnEnter doesn't show it, so it is left active for
        // the next visit.
        Game.SkinToneWorld.Root.SetActive(true);
    }

    public override void OnVisible() => SkinEntityMgr.Instance.ResetRenderScale();
}
