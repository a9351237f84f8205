/*
 * Sends messages to the host's toast, converts between pixels and canvas units, and lends out the
 * blur material. The message methods end in ShowMessage; ShowReason tries the reason as a text key
 * first and falls back to a general one. The material and its handle are static: the getter fills
 * both on first use, and the manager's OnDestroy gives them back through ReleaseBlur.
 */
using System.Numerics;
using App.Common.Localization;

// Texts that the host shows, measures and looks.
public partial class UIManager
{
    static Material _uiBlurMat;
    static AssetHandleWrapper handlerWrap;

    static UIManager() => TestReset.Register(static () => (_uiBlurMat, handlerWrap) = (null, null));

    public void ShowMessage(string text) => NativeToastWidget.Instance.ShowToast(text);

    public void ShowMessageWithKey(string key) => ShowMessage(LanguageManager.Instance.GetStringForKey(key));

    /// <summary>The server's refusals are text keys; anything else is for the log. False when nothing was shown.</summary>
    public bool TryShowReason(string reason)
    {
        string text = LanguageManager.Instance.GetStringForKey(reason);
        // A lookup that returns the key itself, or an empty text for null, counts as no text
        // found.
        if (text == (reason ?? ""))
            return false;
        ShowMessage(text);
        return true;
    }

    public void ShowReason(string reason, string otherwise = "global_toast_server_popup_error")
    {
        if (!TryShowReason(reason))
            ShowMessageWithKey(otherwise);
    }

    /// <summary>What the server wants people to know when it refuses; it says so only in protobuf.</summary>
    public void ShowTips<T>(Answer<T> answer)
    {
        if (!answer.IsGood && !string.IsNullOrEmpty(answer.Error.tips))
            ShowMessage(LanguageManager.Instance.GetX7FLanguage(answer.Error.tips));
    }

    public DialogBuilder CreateCommonDialog() => new();

    public void CancelAllDialog() => NativeDialogWidget.Instance.CancelDialog();

    /// <summary>The host's pixels in canvas units.</summary>
    public static float GetRealHeightByNAHeight(float height)
    {
        var scaler = Instance.UICanvas.Get<CanvasScaler>();
        // On a screen 2400 high with a reference height of 1200, 100 pixels are 100 / 2 = 50
        // units. Zero, negative heights and a missing scaler give 0.
        return height <= 0 || scaler == null ? 0 : height / (Screen.Height / scaler.ReferenceSize.Y);
    }

    /// <summary>Canvas units in pixels.</summary>
    public static float UI2Pixel(float x)
    {
        var scaler = Instance.CanvasScaler;
        // The way back: 2400 / 1200 * 50 = 100 pixels.
        return x <= 0 || scaler == null ? 0 : Screen.Height / scaler.ReferenceSize.Y * x;
    }

    public AnimationCurve GetAnimCurve(Vector2 controlPoint1, Vector2 controlPoint2) =>
        AnimationCurve.Bezier(controlPoint1.X, controlPoint1.Y, controlPoint2.X, controlPoint2.Y);

    public static Material uiBlurMat
    {
        get
        {
            if (_uiBlurMat != null)
                return _uiBlurMat;
            // The handle is kept beside the material because ReleaseBlur needs it to release the
            // asset.
            handlerWrap = ResourcesMgr.LoadAssetSyncByHandle<Material>("Assets/IncludeRes/ExportBundle/ui/aba_ui_common/uiCommonMat/mat/UIBlur.mat");
            return _uiBlurMat = handlerWrap.GetAssetObject<Material>();
        }
    }

    static void ReleaseBlur()
    {
        // Without a handle the material was not loaded, so there is nothing to give back.
        if (handlerWrap == null)
            return;
        DestroyNow(_uiBlurMat);
        ResourcesMgr.ReleaseAssetHandle(handlerWrap, "UIManager");
        handlerWrap = null;
    }
}
