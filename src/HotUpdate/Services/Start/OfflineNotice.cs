/*
 * Shows one dialog at a time and remembers how it was left: trying again allows a later one,
 * cancelling rules it out for as long as this object lives.
 */
using System;
using App.Common.Localization;

/// <summary>Tells the user that the start waits for the network. Who has closed it isn't bothered again.</summary>
public sealed class OfflineNotice(Action tryAgain)
{
    bool isShown, isClosed;

    public void Show()
    {
        if (isShown || isClosed)
            return;
        isShown = true;
        var texts = LanguageManager.Instance;
        NativeDialogWidget.Instance.ShowDialog(new CommonConfirmDialogParam
        {
            content = texts.GetStringForKey("global_networkerrorpage_network_popup_error"),
            positive = texts.GetStringForKey("global_content_general_tryagain"),
            positiveCallBack = () =>
            {
                // Cleared before tryAgain, so that a failure inside it can show the dialog again.
                isShown = false;
                tryAgain();
            },
            canceledCallBack = () =>
            {
                isShown = false;
                isClosed = true;
            },
        });
    }

    public void Hide()
    {
        // The widget is shared, so only a dialog shown from here may be cancelled.
        if (!isShown)
            return;
        isShown = false;
        NativeDialogWidget.Instance.CancelDialog();
    }
}
