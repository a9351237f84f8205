/*
 * Frames a PlimmoCollectListCell with a title, a sort button and a share button. SetData hands the
 * cell its wish, and the cell reports back through RequestSuccess when a page has come. The back
 * button and escape both go through OnBackBtn, so the caller's action runs either way.
 */
using System;
using System.Linq;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>The creatures that came from one place, or one land.</summary>
public class PlimmoBookPanel : UIPanelViewRef<APP.PlimmoBookPanelRef>
{
    const int Land = 2;

    /// <summary>
    /// Null if the second argument is missing or isn't an Action.
    /// </summary>
    Action left;
    PlimmoBookPanelParams _params;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(OnBackBtn);
        viewRef.BtnSort.OnClick.Add(OnSortButton);
        viewRef.RightButton.OnClick.Add(OnRightButton);
    }

    /// <param name="args">What to show, and what to do when one leaves it.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Further arguments are allowed, but without the right first one nothing changes.
        if (args is not [PlimmoBookPanelParams book, ..])
            return;
        (_params, left) = (book, args.ElementAtOrDefault(1) as Action);
        viewRef.TxtTitle.Text = LanguageManager.Instance.GetStringForKey(book.TitleKey);
        // Nothing to sort before something is there.
        viewRef.BtnSort.SceneObject.SetActive(false);
        // Assigned before the cell gets its data, because that starts the request which ends in
        // this call.
        viewRef.PlimmoCollectListCell.RequestSuccess = () => viewRef.BtnSort.SceneObject.SetActive(true);
        viewRef.PlimmoCollectListCell.SetData(book.PlimmoCollectListCellParams);
    }

    void OnBackBtn()
    {
        // The caller's action runs first, while this panel is still open.
        left?.Invoke();
        Close();
    }

    public override bool OnEscape()
    {
        OnBackBtn();
        return true;
    }

    /// <summary>
    /// The cell's own Sort receives the choice; it ignores the order that is already set.
    /// </summary>
    void OnSortButton() => PlimmoMgr.Instance.Sort(viewRef.PlimmoCollectListCell.Sort, viewRef.PlimmoCollectListCell.CurSortType);

    /// <summary>All of them on a picture for others.</summary>
    void OnRightButton()
    {
        var shown = _params?.PlimmoCollectListCellParams;
        // A country goes along only for type 2; for other types, or before SetData, it is null.
        PlimmoNet.Instance.Share.Post(Life, new() { country_code = shown?.plimmo_type == Land ? shown.region : null }, answer =>
        {
            if (answer.IsGood)
                PlimmoMgr.Instance.GroupShare(new() { GroupName = DataManager.GetMyName() ?? "", PlimmoCount = answer.Value.own_count, PlimmoIcons = answer.Value.recent_image_list });
            else
                UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
        });
    }
}
