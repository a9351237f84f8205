/*
 * Carries the texts, icon path and actions for CommonDialogWithImage, and makes two ready AR
 * dialogs. Both factories go through Create, which turns keys into finished texts with
 * DialogText.Of, since the panel does no lookup.
 */
using System;

namespace KivoroFramework;

/// <summary>All texts are shown as they are.</summary>
public class CommonDialogWithImageParams
{
    const string Pictures = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_ar_sprites/ARAssetDetailPanel/";

    public Action OnConfirmBtnClick, OnCancleBtnClick, OnDialogDismiss;
    public string IconImagePath, ConfirmText, CancelText, TitleText, DescText;

    public static CommonDialogWithImageParams CreateARSpeedingDialogParam(Action confirm, Action cancel) => Create(
        "ar_speeding_dialog_icon.png", "map_ar_arfirstpage_popup_toofast", "global_popupbutton_general_center_ok", "global_operate_gerenal_ignore", confirm, cancel);

    public static CommonDialogWithImageParams CreateARPlayTooLongDialogParam(Action confirm, Action cancel) => Create(
        "ar_play_toolong_dialog_icon.png", "map_ar_arfirstpage_popup_toolong", "map_ar_arfirstpage_popup_toolongstop", "map_ar_arfirstpage_popup_toolongcontinue", confirm, cancel);

    /// <summary>
    /// The empty DescText makes the panel hide its description. The confirm action is passed on as
    /// it is, so the caller has to close the dialog in it; only cancel is wrapped to close by
    /// itself.
    /// </summary>
    static CommonDialogWithImageParams Create(string icon, string title, string positive, string negative, Action confirm, Action cancel) => new()
    {
        IconImagePath = Pictures + icon,
        TitleText = DialogText.Of(title),
        DescText = "",
        ConfirmText = DialogText.Of(positive),
        CancelText = DialogText.Of(negative),
        OnConfirmBtnClick = confirm,
        OnCancleBtnClick = () =>
        {
            // Closed before the caller's action runs, so that the action may open the same dialog
            // again. With a null cancel the button just closes.
            UIManager.Instance.CloseUI(UIType.CommonDialogWithImage);
            cancel?.Invoke();
        },
        OnDialogDismiss = static () => { },
    };
}
