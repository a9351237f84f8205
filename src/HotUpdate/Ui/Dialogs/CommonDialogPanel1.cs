/*
 * Turns a record of one or two buttons into the parameters of NativeDialogWidget and shows them
 * there. A button's answer closes this panel and then runs the action of the record. The counter
 * questions tells a late answer to an earlier dialog from one to the present dialog. For a
 * one-button record, OnClose also runs OnDialogDismiss.
 */
using System;

namespace KivoroFramework;

/// <summary>A dialog from a record of one or two buttons; the host draws it.</summary>
public class CommonDialogPanel1 : UIPanelViewRef<APP.CommonDialogPanel1Ref>
{
    DialogActionParam _actionParam;
    int questions;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not [not null])
            return;
        int question = ++questions;
        // The host takes a dialog away when the next one comes: the panel is that one's by then.
        Action close = () =>
        {
            // If question 2 is set while 1 is open, a late answer to 1 compares 1 with 2 and
            // leaves the panel alone.
            if (question == questions)
                CloseSelf();
        };
        var dialog = new CommonConfirmDialogParam { positiveCallBack = close, negativeCallBack = close, canceledCallBack = close };
        switch (args[0])
        {
            case DialogActionParam one:
                _actionParam = one;
                // Delegates run in the order they were added, so close comes before the action. A
                // null Action adds nothing.
                dialog.positiveCallBack += one.Action;
                dialog.positive = DialogText.Of(one.Key);
                dialog.title = DialogText.Of(one.TitleKey, one.TitleParams);
                dialog.content = DialogText.Of(one.DescKey, one.DescParams);
                dialog.showCancel = !one.NoNeedCloseBtn;
                dialog.textAlignment = one.textAlignment;
                break;
            case DialogActionParam2 two:
                // Forgets a one-button record from an earlier question, whose OnDialogDismiss
                // would otherwise run when this dialog closes.
                _actionParam = null;
                dialog.positiveCallBack += two.RightBlackBtn.Action;
                dialog.positive = DialogText.Of(two.RightBlackBtn.Key);
                dialog.negativeCallBack += two.LeftWhiteBtn.Action;
                dialog.negative = DialogText.Of(two.LeftWhiteBtn.Key);
                dialog.title = DialogText.Of(two.TitleKey, two.TitleParams);
                dialog.content = DialogText.Of(two.DescKey, two.DescParams);
                dialog.showCancel = !two.NoNeedCloseBtn;
                break;
            default:
                return;
        }
        NativeDialogWidget.Instance.ShowDialog(dialog);
    }

    public override bool OnEscape()
    {
        CloseSelf();
        return true;
    }

    public override void OnClose()
    {
        base.OnClose();
        // The field is emptied before the callback runs, so a callback that closes the panel again
        // can't run twice, and a new record it sets is not wiped.
        var dialog = _actionParam;
        _actionParam = null;
        dialog?.OnDialogDismiss?.Invoke();
    }

    void CloseSelf() => Close();
}
