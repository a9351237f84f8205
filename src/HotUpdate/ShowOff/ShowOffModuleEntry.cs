/*
 * Ties the stage, Game.ShowOffWorld, to the life of a page in the phone app. OnEnter reads the
 * page's parameters and opens the stage, OnPause and OnResume pass the pause on and move it aside
 * and back, and OnExit closes it. Pages of this kind share one stage, so OnResume opens it anew if
 * another page has closed it.
 */
using App.Common.Localization;
using App.Data.Models;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page on which a new post is made.</summary>
public class ShowOffModuleEntry : NABaseModuleEntry, ITakesDeeplinks
{
    const string TipsKey = "ShowoffUpdateTips";
    const float TipsDelay = 0.5f;

    readonly Aside aside = new();

    public ShowOffModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        // Asked for early, because GetLocationInfo gives null until the place is known.
        if (LocationMgr.Instance.LocationDetail == null)
            LocationMgr.Instance.RequestLocation();
    }

    protected override string[] Templates => [Game.ShowOffWorld.Template];

    public override void OnEnter()
    {
        Open();
        // A banner would lie over the words.
        UnityInAppBannerManager.Instance.AddHandleAction(UnityInAppBannerManager.InAppBannerHandleType.Show, KeepBannersAway);
        // Names the same static method as the call above, so that what was added is what gets
        // removed.
        Life.OnEnd(() => UnityInAppBannerManager.Instance.RemoveHandleAction(UnityInAppBannerManager.InAppBannerHandleType.Show, KeepBannersAway));
    }

    void Open()
    {
        var message = string.IsNullOrEmpty(JsonParams) ? null : Json.Read<ShowoffEnterMsg>(JsonParams);
        // Set before OpenWorld, which hands it to the panel, and set anew on each opening because
        // CloseWorld clears it. Without parameters the source is 0, the activity is empty and
        // isQuick is false.
        Game.ShowOffWorld.openParam = new(message?.sourceType ?? 0, false, message?.activityId ?? "") { isQuick = message?.isQuick == true };
        Messenger.Broadcast(MsgType.OnConversationShow, false);
        Game.ShowOffWorld.OpenWorld();
    }

    static bool KeepBannersAway() => true;

    public override void OnResume()
    {
        // Another page like this one lay over it, and has closed the stage.
        if (!Game.ShowOffWorld.IsOpen)
            Open();
        aside.Return();
        Game.ShowOffWorld.OnResume();
        Life.After(TipsDelay, ShowTipsOnce);
    }

    static void ShowTipsOnce()
    {
        if (LocalStorage.GetInt(DataManager.MyKey(TipsKey)) != 0)
            return;
        // Marked before the dialog appears, so that a later resume doesn't show it again, whether
        // or not it was confirmed.
        LocalStorage.SetInt(DataManager.MyKey(TipsKey), 1);
        NativeDialogWidget.Instance.ShowDialog(new()
        {
            title = LanguageManager.Instance.GetStringForKey("map_showoff_popup_title_newboop"),
            content = LanguageManager.Instance.GetStringForKey("map_showoff_popup_content_newboop"),
            positive = LanguageManager.Instance.GetStringForKey("global_popupbutton_general_center_known"),
            showCancel = false,
        });
    }

    public override void OnPause()
    {
        Game.ShowOffWorld.OnPause();
        aside.Step(Game.ShowOffWorld);
    }

    public override void OnExit() => Game.ShowOffWorld.CloseWorld();
}
