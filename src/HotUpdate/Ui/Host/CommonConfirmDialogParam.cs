using System;

/// <summary>A question that the host asks the person.</summary>
public class CommonConfirmDialogParam
{
    public string title = "", content = "", negative = "", positive = "";
    public bool showCancel = true;

    /// <summary>A touch beside the dialog cancels it.</summary>
    public bool outsideCancelabel = true;

    /// <summary>Above 0 it counts down.</summary>
    public float duration = -1;

    public string textAlignment = "center";
    public Action positiveCallBack, negativeCallBack, canceledCallBack;
}
