using System;
using System.Collections.Generic;

/// <summary>Dialogs that the host draws. The answer comes when the person has chosen.</summary>
public partial class NativeDialogWidget : Singleton<NativeDialogWidget>
{
    public const string NaWidgetServiceName = "WidgetService", NaWidgetAction = "dialog_widget";

    /// <summary>A question waits for its answer: whatever nobody has called comes later.</summary>
    public bool IsAsking { get; private set; }

    int asked;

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
        IsAsking = true;
        int mine = ++asked;
        NativeManager.SendNativeService(NaWidgetServiceName, NaWidgetAction, sent)?.AddCallback<string>(choice =>
        {
            End(mine);
            Action callback = choice switch
            {
                "positive" => param.positiveCallBack,
                "negative" => param.negativeCallBack,
                _ => param.canceledCallBack,
            };
            callback?.Invoke();
        }, _ => End(mine));
    }

    /// <summary>An earlier question may end while a newer one is shown.</summary>
    void End(int question) => IsAsking &= question != asked;

    /// <summary>Takes away the dialog that is shown.</summary>
    public void CancelDialog()
    {
        YLog.DevChannel1("CancelDialog");
        IsAsking = false;
        NativeManager.SendNativeService(NaWidgetServiceName, NaWidgetAction, new Dictionary<string, object> { ["cancel"] = true });
    }
}
