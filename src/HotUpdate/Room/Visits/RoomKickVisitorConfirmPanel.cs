/*
 * Asks a question with a toggle and answers through the callbacks given to SetData. Both buttons
 * go through End; confirming also passes on the toggle's state.
 */
using System;

namespace KivoroFramework;

/// <summary>A question with an option to tick. Its texts come ready to read.</summary>
public class RoomKickVisitorConfirmPanel : UIPanelViewRef<APP.RoomKickVisitorConfirmPanelRef>
{
    [Runtime] Action<bool> confireCallback;
    [Runtime] Action cancelCallback;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ConfirmBtn.OnClick.Add(() => End(() => confireCallback?.Invoke(viewRef.OptionToggle.IsOn)));
        viewRef.CancelBtn.OnClick.Add(() => End(cancelCallback));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Arguments left off the end read as null, which means empty text or no callback.
        object At(int index) => index < args.Length ? args[index] : null;

        viewRef.ContentText.Text = At(0) as string ?? "";
        viewRef.OptionToggleLabel.Text = At(1) as string ?? "";
        (confireCallback, cancelCallback) = (At(2) as Action<bool>, At(3) as Action);
        // Left out, the button keeps the text it has; given as null, it becomes empty.
        if (args.Length > 4)
            viewRef.ConfirmText.Text = At(4) as string ?? "";
        if (args.Length > 5)
            viewRef.CancelText.Text = At(5) as string ?? "";
    }

    void End(Action answer)
    {
        Close();
        answer?.Invoke();
    }
}
