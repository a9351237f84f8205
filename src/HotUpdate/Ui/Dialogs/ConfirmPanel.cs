using System;

namespace KivoroFramework;

/// <summary>What the confirm panels share: two answers, after either of which the panel closes.</summary>
public abstract class ConfirmPanel<T> : UIPanelViewRef<T> where T : IPrefabRef
{
    protected const string DefaultPositive = "mine_personalspace_notes_delete_popup_discard", DefaultNegative = "mine_personalspace_notes_delete_popup_cancel";

    protected Action confireCallback, cancelCallback;

    int questions;

    /// <summary>The host shows the question still.</summary>
    bool isAsking;

    /// <summary>The host hears the key while it asks.</summary>
    public override bool OnEscape() => isAsking || base.OnEscape();

    protected virtual void ConfirmBtnClick() => Answer(confireCallback);

    protected void CancelBtnClick() => Answer(cancelCallback);

    /// <summary>The panel closes after its answer, unless that has asked the next question on it.</summary>
    void Answer(Action callback)
    {
        if (!RunAnswer(callback))
            ClickAfterClose();
    }

    /// <summary>Whether the panel has gone on to something else meanwhile.</summary>
    protected bool RunAnswer(Action callback)
    {
        int question = questions;
        isAsking = false;
        callback?.Invoke();
        return question != questions || this == null || IsLeaving;
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        questions++;
    }

    protected void ChaBtnClick() => CancelBtnClick();

    protected void ClickAfterClose() => Close();

    public override void OnClose()
    {
        confireCallback = cancelCallback = null;
        if (isAsking)
            NativeDialogWidget.Instance.CancelDialog();
        isAsking = false;
        base.OnClose();
    }

    protected void Ask(CommonConfirmDialogParam dialog)
    {
        isAsking = true;
        NativeDialogWidget.Instance.ShowDialog(dialog);
    }

    /// <summary>The host takes a question away when the next one comes, and says so: that is no answer to the next one.</summary>
    protected CommonConfirmDialogParam Answered(CommonConfirmDialogParam dialog)
    {
        int question = questions;
        dialog.positiveCallBack = () => Click(ConfirmBtnClick);
        dialog.negativeCallBack = () => Click(CancelBtnClick);
        dialog.canceledCallBack = () => Click(ChaBtnClick);
        return dialog;

        void Click(Action button)
        {
            if (question == questions)
                button();
        }
    }

    /// <summary>A title, up to two actions, up to two keys of buttons, and whether there is a close button.</summary>
    protected CommonConfirmDialogParam ReadPlain(object[] args)
    {
        var dialog = new CommonConfirmDialogParam { title = (string)args[0] };
        if (args.Length > 1)
        {
            confireCallback = (Action)args[1];
            cancelCallback = args.Length > 2 ? (Action)args[2] : null;
            dialog.positive = DialogText.Of(args.Length > 3 ? (string)args[3] : DefaultPositive);
            dialog.negative = DialogText.Of(args.Length > 4 ? (string)args[4] : DefaultNegative);
        }
        if (args.Length > 5)
            dialog.showCancel = (bool)args[5];
        return Answered(dialog);
    }
}

/// <summary>Title, content and buttons by a type; the host draws it.</summary>
public abstract class TypedConfirmPanel<T> : ConfirmPanel<T> where T : IPrefabRef
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        string Key(int index) => args.Length > index ? (string)args[index] : null;

        confireCallback = args.Length > 3 ? args[3] as Action : null;
        cancelCallback = args.Length > 4 ? args[4] as Action : null;
        const int OkCancel = 2, Ok = 1, OkClose = 3;
        int type = args.Length > 0 ? Convert.ToInt32(args[0]) : OkCancel;
        Ask(Answered(new()
        {
            title = DialogText.Of(Key(1)),
            content = DialogText.Of(Key(2)),
            positive = DialogText.Of(Key(5) ?? DefaultPositive),
            negative = type is Ok or OkClose ? "" : DialogText.Of(Key(6) ?? DefaultNegative),
            showCancel = type is not (Ok or OkCancel),
        }));
    }
}
