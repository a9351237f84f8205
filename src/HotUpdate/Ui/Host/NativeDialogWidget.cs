using System;
using System.Collections.Generic;

/// <summary>Dialogs that the host draws. The answer comes when the person has chosen.</summary>
public partial class NativeDialogWidget : Singleton<NativeDialogWidget>
{
    public const string NaWidgetServiceName = "WidgetService", NaWidgetAction = "dialog_widget";

    public void ShowDialog(CommonConfirmDialogParam param)
    {
        var sent = new Dictionary<string, object>
        {
            ["title"] = param.title,
            ["content"] = param.content,
            ["negative"] = param.negative,
            ["positive"] = param.positive,
            ["showCancel"] = param.showCancel,
            ["textAlignment"] = param.textAlignment,
            ["type"] = param.duration > 0 ? "countdown" : "normal",
            ["outsideCancelabel"] = param.outsideCancelabel,
        };
        if (param.duration > 0)
            sent["duration"] = param.duration;
        NativeManager.SendNativeService(NaWidgetServiceName, NaWidgetAction, sent)?.AddCallback<string>(choice =>
        {
            Action callback = choice switch
            {
                "positive" => param.positiveCallBack,
                "negative" => param.negativeCallBack,
                _ => param.canceledCallBack,
            };
            callback?.Invoke();
        });
    }

    /// <summary>Takes away the dialog that is shown.</summary>
    public void CancelDialog()
    {
        YLog.DevChannel1("CancelDialog");
        NativeManager.SendNativeService(NaWidgetServiceName, NaWidgetAction, new Dictionary<string, object> { ["cancel"] = true });
    }
}
