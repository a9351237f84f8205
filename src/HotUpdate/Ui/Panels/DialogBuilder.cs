/*
 * Fills one parameter object step by step and hands it to the native dialog. Each setter writes a
 * field through Set and returns the builder; the Key variants look their text up first. Nothing is
 * shown before Show.
 */
using System;
using App.Common.Localization;

/// <summary>Describes a dialog of the host in one chain: <c>UIManager.Instance.CreateCommonDialog().SetTitleKey(...).Show()</c>.</summary>
public class DialogBuilder
{
    /// <summary>
    /// One object for the builder's whole life: setters for the same field overwrite each other, so
    /// after SetTitle and SetTitleKey the later call counts.
    /// </summary>
    readonly CommonConfirmDialogParam _dialogParam = new();

    public DialogBuilder SetTitle(string title) => Set(p => p.title = title);
    public DialogBuilder SetTitleKey(string key) => SetTitle(Text(key));
    public DialogBuilder SetContent(string content) => Set(p => p.content = content);
    public DialogBuilder SetContentKey(string key) => SetContent(Text(key));
    public DialogBuilder SetNegativeText(string text) => Set(p => p.negative = text);
    public DialogBuilder SetNegativeTextKey(string key) => SetNegativeText(Text(key));
    public DialogBuilder SetPositiveText(string text) => Set(p => p.positive = text);
    /// <summary>
    /// With isEncoderToValue false the key itself becomes the button's text, without a lookup.
    /// </summary>
    public DialogBuilder SetPositiveTextKey(string key, bool isEncoderToValue = true) => SetPositiveText(isEncoderToValue ? Text(key) : key);

    /// <summary>
    /// Only MiddleLeft and MiddleRight have a side of their own; UpperLeft, for one, becomes
    /// "center".
    /// </summary>
    public DialogBuilder SetContentTextAlignment(ChildAlignment anchor) => Set(p => p.textAlignment = anchor switch
    {
        ChildAlignment.MiddleLeft => "start",
        ChildAlignment.MiddleRight => "end",
        _ => "center",
    });

    /// <summary>Seconds of a countdown.</summary>
    public DialogBuilder SetDuration(float duration) => Set(p => p.duration = duration);

    public DialogBuilder SetShowCancel(bool showCancel) => Set(p => p.showCancel = showCancel);
    public DialogBuilder SetPositiveCallBack(Action callback) => Set(p => p.positiveCallBack = callback);
    public DialogBuilder SetNegativeCallBack(Action callback) => Set(p => p.negativeCallBack = callback);
    public DialogBuilder SetCanceledCallBack(Action callback) => Set(p => p.canceledCallBack = callback);

    public void Show() => NativeDialogWidget.Instance.ShowDialog(_dialogParam);

    DialogBuilder Set(Action<CommonConfirmDialogParam> change)
    {
        change(_dialogParam);
        return this;
    }

    /// <summary>
    /// Looked up when the setter is called, so the text keeps the language of that moment even if
    /// Show comes later.
    /// </summary>
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
}
