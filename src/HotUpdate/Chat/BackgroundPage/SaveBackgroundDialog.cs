/*
 * Asks a question whose two buttons both hide the dialog before running the caller's callback.
 * ShowUI doesn't consult IsAsk, so a caller that respects the stored choice checks it first.
 */
using System;

namespace KivoroFramework;

/// <summary>Offers a background that one chat got to all of them.</summary>
public class SaveBackgroundDialog : UIItemViewRef<APP.SaveBackgroundDialogRef>
{
    static string AskKey => DataManager.MyKey("key_im_background_save_ask");

    public static bool IsAsk
    {
        get => SharePreferenceBridge.GetBoolean(AskKey, true);
        set => SharePreferenceBridge.SaveBoolean(AskKey, value);
    }

    public void ShowUI(Action onSubmit, Action onCancel)
    {
        SceneObject.SetActive(true);
        viewRef.BtntCancel.onClick = () => Leave(onCancel);
        viewRef.BtntSubmit.onClick = () => Leave(onSubmit);
        // Handlers go before IsOn is set, so that showing the dialog again neither fires nor
        // stacks them.
        viewRef.TogAsk.OnValueChanged.RemoveAll();
        viewRef.TogAsk.IsOn = !IsAsk;
        viewRef.TogAsk.OnValueChanged.Add(isQuiet => IsAsk = !isQuiet);
    }

    void Leave(Action then)
    {
        SceneObject.SetActive(false);
        then?.Invoke();
    }
}
