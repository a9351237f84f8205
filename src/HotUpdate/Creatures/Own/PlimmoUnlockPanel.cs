using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A creature that waits, by itself.</summary>
public class PlimmoUnlockPanel : UIPanelViewRef<APP.PlimmoUnlockPanelRef>
{
    PlimmoUnlockPanelParams shown;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() => Close());
        viewRef.TxtTitle.Text = LanguageManager.Instance.GetStringForKey("plimmo_myplimmo_details_top_waitset");
        Life.Hear<string>(MsgType.PlimmoUnlockSuccess, id =>
        {
            if (id == shown?.UnlockDetail.object_id)
                Close();
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not [PlimmoUnlockPanelParams found, ..])
            return;
        shown = found;
        viewRef.PlimmoUnlockDetailCell.SetData(found);
    }
}

/// <summary>Its card, with the one thing that can be done: call it, or hurry it on.</summary>
public class PlimmoUnlockDetailCell : WaitingCreature
{
    public Label TipTxt, BottomBtnText;
    public SceneObject BottomBtnIcon;
    public Button BottomBtn;

    PlimmoUnlockPanelParams shown;

    void Awake() => BottomBtn.OnClick.Add(() =>
    {
        bool isReady = Stage == PlimmoHelper.Ready;
        ((isReady ? shown?.CollectButtonAction : shown?.AddSpeedButtonAction) ?? (Action)(() => { }))();
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PagePlimmoWaitCall").SetActionID(isReady ? "call" : "call_right_now")
            .SetParam("plimmo_id", Detail?.asset_id));
    });

    public void SetData(PlimmoUnlockPanelParams found)
    {
        shown = found;
        Begin(found.UnlockDetail);
    }

    protected override void StageChanged(bool isReady)
    {
        TipTxt.Text = LanguageManager.Instance.GetStringForKey(isReady ? "creature_is_here" : "plimmo_myplimmo_details_end_content_setnow");
        BottomBtnText.Text =
            LanguageManager.Instance.GetStringForKey(isReady ? "plimmo_myplimmo_details_bottom_set" : "plimmo_myplimmo_details_bottom_setnow");
        BottomBtnIcon.SetActive(!isReady);
        AddSpeedTxt.SceneObject.SetActive(!isReady);
    }
}
