/*
 * Fills its own view from the arguments and answers through the callbacks of its base class.
 * SetData comes first, because it drops the waiting action, stops the loading state and shows the
 * cancel button again; SetConfirmLoading and HideCancel take effect only if called after it. A
 * confirm then closes the panel or, with a waiting action set, shows the spinner and runs that
 * action.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

/// <summary>A question of our own, whose confirm button can wait for what it started.</summary>
public class CommonConfirmPanel3 : ConfirmPanel<APP.CommonConfirmPanel3Ref>
{
    Action actionConfirmLoading;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (args is not { Length: > 0 })
            return;
        var dialog = ReadPlain(args);
        actionConfirmLoading = null;
        HideLoading();
        viewRef.CancelBtn.SceneObject.SetActive(true);
        viewRef.TitleText.Text = dialog.title;
        viewRef.ContentText.Text = dialog.content;
        viewRef.ContentText.SceneObject.SetActive(dialog.content != "");
        viewRef.ConfirmText.Text = dialog.positive;
        viewRef.CancelText.Text = dialog.negative;
        // Without this, a second SetData would attach the handlers twice and one tap would answer
        // twice.
        RemoveListeners();
        viewRef.ConfirmBtn.OnClick.Add(ConfirmBtnClick);
        viewRef.CancelBtn.OnClick.Add(CancelBtnClick);
    }

    public void SetConfirmLoading(Action action) => actionConfirmLoading = action;

    public void HideCancel() => viewRef.CancelBtn.SceneObject.SetActive(false);

    public void HideLoading() => SetLoading(false);

    protected override void ConfirmBtnClick()
    {
        // When this returns true the click ends here, without closing or loading.
        if (RunAnswer(confireCallback))
            return;
        if (actionConfirmLoading == null)
        {
            ClickAfterClose();
            return;
        }
        // Shown before the action runs, so that an action that finishes at once can still call
        // HideLoading. Until then the confirm button stays off.
        ShowLoading();
        actionConfirmLoading();
    }

    void ShowLoading()
    {
        SetLoading(true);
        var spinner = viewRef.ImageLoading.Transform;
        // HideLoading hides the spinner without ending its endless turn, so an earlier one is
        // ended before the next starts.
        spinner.KillTweens();
        spinner.TweenLocalEuler(new Vector3(0, 0, -360), 1).SetRelative().SetEase(Ease.Linear).SetLoops(-1, LoopKind.Incremental);
    }

    void SetLoading(bool isLoading)
    {
        viewRef.ImageLoading.SetActive(isLoading);
        viewRef.ConfirmBtn.Interactable = !isLoading;
        viewRef.ConfirmText.SceneObject.SetActive(!isLoading);
    }

    public override void OnClose()
    {
        viewRef.ImageLoading.Transform.KillTweens();
        RemoveListeners();
        actionConfirmLoading = null;
        base.OnClose();
    }

    void RemoveListeners()
    {
        viewRef.ConfirmBtn.OnClick.Remove(ConfirmBtnClick);
        viewRef.CancelBtn.OnClick.Remove(CancelBtnClick);
    }
}
