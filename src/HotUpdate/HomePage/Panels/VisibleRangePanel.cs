/*
 * Lets a person choose who may see a post, with the choice marked that holds now. SetData takes
 * the post's id, the present choice and the callbacks; a click goes through Choose, which reports
 * the change at once or asks the server first, and then closes the panel. The server's answer may
 * therefore come after closing.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Who may see a post: everybody or friends. Without a post's id it only tells the choice.</summary>
public class VisibleRangePanel : UIPanelViewRef<APP.VisibleRangePanelRef>
{
    /// <summary>
    /// A holder instead of a bare Action: its field is read at closing, so a caller can still
    /// change it while the panel is open.
    /// </summary>
    public class CancelActionItem
    {
        /// <summary>Runs whenever the panel closes.</summary>
        public Action CancelAction;
    }

    string showoffId;
    /// <summary>
    /// The choice that holds now, not the one asked for: a refused request leaves it alone.
    /// </summary>
    bool isPublic = true;
    Action<bool> visibleRangeCallback;
    CancelActionItem CancelAction;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.AllVisibleBtn.OnClick.Add(OnAllVisibleBtnClick);
        viewRef.OnlyFriendVisibleBtn.OnClick.Add(OnOnlyFriendVisibleBtnClick);
        viewRef.CancelBtn.OnClick.Add(OnCancelBtnClick);
        viewRef.ClickBgMask.OnClick.Add(OnCancelBtnClick);
        viewRef.CancelBtn.GetInChildren<Label>().Text = Text("global_popupbutton_general_center_cancel");
        viewRef.TextOnlyFriend.Text = Text("space_showoff_option_onlyfriend");
        viewRef.TextAll.Text = Text("space_showoff_option_public");
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>
    /// The order is id, choice, callback, cancel holder. Missing or wrongly typed arguments become
    /// null, and any second argument but false, null included, counts as public.
    /// </summary>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        showoffId = args.Length > 0 ? args[0] as string : null;
        isPublic = args.Length <= 1 || args[1] is not false;
        visibleRangeCallback = args.Length > 2 ? args[2] as Action<bool> : null;
        CancelAction = args.Length > 3 ? args[3] as CancelActionItem : null;
        RefreshUI();
    }

    void RefreshUI()
    {
        viewRef.SelectedAll.SetActive(isPublic);
        viewRef.SelectedOnlyFriend.SetActive(!isPublic);
    }

    void OnAllVisibleBtnClick() => Choose(true, "mine_profile_showoff_toast_open");

    void OnOnlyFriendVisibleBtnClick() => Choose(false, "mine_profile_showoff_toast_friend");

    /// <summary>
    /// Choosing what already holds just closes the panel. Without an id, a change from public to
    /// friends calls back with false at once; with an id, the same call waits until the server has
    /// agreed.
    /// </summary>
    void Choose(bool wanted, string done)
    {
        if (wanted != isPublic && string.IsNullOrEmpty(showoffId))
        {
            isPublic = wanted;
            visibleRangeCallback?.Invoke(isPublic);
        }
        else if (wanted != isPublic)
        {
            // Kept in a local because the answer may come after another SetData has replaced the
            // field.
            var told = visibleRangeCallback;
            // What was refused is as it was, and nobody needs to hear of it but the person.
            ModifyVisibleRange(wanted, success =>
            {
                UIManager.Instance.ShowMessageWithKey(success ? done : "global_toast_server_popup_error");
                if (success)
                    told?.Invoke(isPublic = wanted);
            });
        }
        OnCancelBtnClick();
    }

    void ModifyVisibleRange(bool wanted, Action<bool> callback) =>
        NetManager.Instance.ShowOffNet.ChangeShowOffVisibility(showoffId, wanted ? 0 : 1, callback);

    void OnCancelBtnClick() => UIManager.Instance.CloseUI(UIType.VisibleRangePanel);

    public override void OnClose()
    {
        base.OnClose();
        var cancel = CancelAction;
        // Cleared before the call, so the action runs once even if it leads back into OnClose.
        CancelAction = null;
        cancel?.CancelAction?.Invoke();
    }
}
