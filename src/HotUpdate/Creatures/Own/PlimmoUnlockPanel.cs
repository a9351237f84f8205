/*
 * Shows one waiting creature by passing its data and the caller's button actions on to a detail
 * cell. It closes itself when a PlimmoUnlockSuccess message names this creature's object id;
 * messages about others leave it open.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A creature that waits, by itself.</summary>
public class PlimmoUnlockPanel : UIPanelViewRef<APP.PlimmoUnlockPanelRef>
{
    PlimmoUnlockPanelParams _params;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() => Close());
        Life.Hear<string>(MsgType.PlimmoUnlockSuccess, id =>
        {
            if (id == _params?.UnlockDetail.object_id)
                Close();
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not [PlimmoUnlockPanelParams found, ..])
            return;
        _params = found;
        // Stays empty until the cell calls LevelAction with a stage, and remains so for the Secret
        // one, so an earlier title can't linger.
        viewRef.TxtTitle.Text = "";
        viewRef.PlimmoUnlockDetailCell.SetData(new()
        {
            UnlockDetail = found.UnlockDetail, AddSpeedButtonAction = found.AddSpeedButtonAction, CollectButtonAction = found.CollectButtonAction,
            LevelAction = stage => viewRef.TxtTitle.Text = stage == PlimmoHelper.Secret ? "" : LanguageManager.Instance.GetStringForKey("plimmo_myplimmo_details_top_waitset"),
        });
    }
}
