/*
 * Tells how many seconds are left and asks for a yes or no. SetData has to come before any press,
 * since the buttons wired in OnAwake read their actions from its data. The back key counts as a
 * cancel. The number is put in once and doesn't run down.
 */
using System;
using System.Globalization;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>The time for names is nearly over.</summary>
public class FloatingPublicWarningDialog : UIPanelViewRef<APP.FloatingPublicWarningDialogRef>
{
    public class PublicWarningDialogData
    {
        public Action OnConfirm, OnCancel;

        /// <summary>Seconds that were left when it opened.</summary>
        public int CountDown;
    }

    PublicWarningDialogData _publicWarningDialogData;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnSure.OnClick.Add(OnClickSureBtn);
        viewRef.BtnCancel.OnClick.Add(OnClickCancelBtn);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _publicWarningDialogData = (PublicWarningDialogData)args[0];
        viewRef.TxtMsgDes.Text = LanguageManager.Instance.GetStringForKey("world_floating_matching_public_remind_time")
            .Replace("%s", _publicWarningDialogData.CountDown.ToString(CultureInfo.InvariantCulture));
    }

    public override bool OnEscape()
    {
        OnClickCancelBtn();
        return true;
    }

    void OnClickSureBtn() => Answer(_publicWarningDialogData.OnConfirm);

    void OnClickCancelBtn() => Answer(_publicWarningDialogData.OnCancel);

    void Answer(Action then)
    {
        // Two quick taps must not run an action twice, or both of them. The action runs before
        // Close, so it finds this dialog still open.
        if (IsCloseing)
            return;
        then?.Invoke();
        Close();
    }
}
