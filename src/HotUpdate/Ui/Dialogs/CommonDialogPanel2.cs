/*
 * Shows a two-button record on the panel's own view. OnAwake ties CloseSelf to the three buttons,
 * and SetData adds the actions of the record to the sure and cancel buttons beside it.
 * _actionParam holds the record whose actions are attached, because RemoveActions needs those same
 * delegates to take them off.
 */
namespace KivoroFramework;

/// <summary>A dialog of our own, with an emoji on top and two buttons.</summary>
public class CommonDialogPanel2 : UIPanelViewRef<APP.CommonDialogPanel2Ref>
{
    DialogActionParamWithIconText _actionParam;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(CloseSelf);
        viewRef.BtnSure.OnClick.Add(CloseSelf);
        viewRef.BtnCancel.OnClick.Add(CloseSelf);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Other arguments leave the panel with the record it had.
        if (args is not [DialogActionParamWithIconText dialog])
            return;
        // Has to come before _actionParam is replaced; afterwards the old actions could not be
        // found and would run along with the new ones.
        RemoveActions();
        _actionParam = dialog;
        Fill(viewRef.BtnSure, viewRef.TxtSure, dialog.RightBlackBtn);
        viewRef.BtnCancel.SceneObject.SetActive(true);
        Fill(viewRef.BtnCancel, viewRef.TxtCancel, dialog.LeftWhiteBtn);
        bool hasText = !string.IsNullOrEmpty(dialog.DescKey);
        viewRef.TxtMsgDesc.SceneObject.SetActive(hasText);
        if (hasText)
            viewRef.TxtMsgDesc.Text = DialogText.Of(dialog.DescKey, dialog.DescParams);
        viewRef.TxtMsgTitle.Text = DialogText.Of(dialog.TitleKey, dialog.TitleParams);
        viewRef.IconText.Text = dialog.IconText;
        viewRef.BtnClose.SceneObject.SetActive(!dialog.NoNeedCloseBtn);
    }

    public override void OnClose()
    {
        viewRef.BtnClose.OnClick.Remove(CloseSelf);
        viewRef.BtnSure.OnClick.Remove(CloseSelf);
        viewRef.BtnCancel.OnClick.Remove(CloseSelf);
        RemoveActions();
        _actionParam = null;
        base.OnClose();
    }

    /// <summary>
    /// The action record must not be null: it is read unchecked here and again in RemoveActions, so
    /// a dialog needs both of its buttons.
    /// </summary>
    static void Fill(Button button, Label text, ActionParam action)
    {
        button.OnClick.Add(action.Action);
        text.Text = DialogText.Of(action.Key);
        text.Color = action.TextColor;
    }

    void RemoveActions()
    {
        if (_actionParam == null)
            return;
        viewRef.BtnSure.OnClick.Remove(_actionParam.RightBlackBtn.Action);
        viewRef.BtnCancel.OnClick.Remove(_actionParam.LeftWhiteBtn.Action);
    }

    void CloseSelf() => Close();
}
