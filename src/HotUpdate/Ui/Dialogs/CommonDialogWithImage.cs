/*
 * Shows a CommonDialogWithImageParams, whose texts are already finished, with an icon loaded
 * synchronously from its path. A tap runs only the action of the record, so an action that is to
 * close the dialog must do that itself. OnEscape closes it directly.
 */
using framework.resourcemgr;

namespace KivoroFramework;

/// <summary>A dialog of our own with a picture on top. Its actions close it, or leave it open.</summary>
public class CommonDialogWithImage : UIPanelViewRef<APP.CommonDialogWithImageRef>
{
    CommonDialogWithImageParams _dialogParams;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Runs while _dialogParams still names the previous record, whose actions would otherwise
        // stay on the buttons.
        RemoveActions();
        _dialogParams = (CommonDialogWithImageParams)args[0];
        viewRef.TxtCancel.Text = _dialogParams.CancelText;
        viewRef.TxtSure.Text = _dialogParams.ConfirmText;
        viewRef.TxtMsgTitle.Text = _dialogParams.TitleText;
        viewRef.TxtMsgDes.Text = _dialogParams.DescText;
        viewRef.TxtMsgDes.SceneObject.SetActive(!string.IsNullOrEmpty(_dialogParams.DescText));
        viewRef.BtnSure.OnClick.Add(_dialogParams.OnConfirmBtnClick);
        viewRef.BtnCancel.OnClick.Add(_dialogParams.OnCancleBtnClick);
        viewRef.Icon.Sprite = AssetHandleWrapperPool.AssetHandleWrappersStaticCache.LoadAssetSync<Sprite>(_dialogParams.IconImagePath);
    }

    public override bool OnEscape()
    {
        Close();
        return true;
    }

    public override void OnClose()
    {
        base.OnClose();
        RemoveActions();
        // Kept in a local so that the field is already empty when the callback runs, and a record
        // set by the callback survives.
        var dialog = _dialogParams;
        _dialogParams = null;
        dialog?.OnDialogDismiss?.Invoke();
    }

    void RemoveActions()
    {
        if (_dialogParams == null)
            return;
        viewRef.BtnSure.OnClick.Remove(_dialogParams.OnConfirmBtnClick);
        viewRef.BtnCancel.OnClick.Remove(_dialogParams.OnCancleBtnClick);
    }
}
