using System.Numerics;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

// The phone's line to write in needs room, and whoever writes wants to see the boats.
namespace KivoroFramework;

public partial class FloatingTextChatPanel
{
    const float ResizeSeconds = 0.3f, RowAt = 196, AboveKeyboard = 16, AboveRow = 24, BelowTheCountdown = -818, BelowTheSeagull = -944, BelowTheBoats = 740;

    /// <summary>The keyboard goes because a photo is due: nothing need be seen to move.</summary>
    bool _isClickBtnExchangeImage;

    /// <summary>The row of the buttons for photos and questions.</summary>
    RectTransform BtnExchangeRect => (RectTransform)viewRef.BtnExchangeImage.Transform.Parent.Parent;

    protected override void Update()
    {
        base.Update();
        if (IsTyping && Input.IsPointerPressed && !RaycastUtility.IsPointerOverUIObject())
            Room.CloseKeyBoard();
        if (Meeting != null && !IsTyping && viewRef.TogIMMessage.IsOn && height != PanelHeight)
            ResizePanel(PanelHeight, Curve("BtnAnima"));
    }

    /// <param name="pixels">What the phone's line to write in takes of the screen.</param>
    void OnKeyboardHeight(int pixels)
    {
        bool isShown = IsTyping = pixels > 0;
        MessageArea.SetIsShowByCanvasGroup(!isShown);
        viewRef.BtnAction.Transform.Parent.SceneObject.SetActive(!isShown);
        viewRef.TextBar.SetActive(!isShown);
        if (isShown)
        {
            _isClickBtnExchangeImage = false;
            ScriptPanel?.ShowCampaignScript(false);
        }
        UseSky(isAtOnce: _isClickBtnExchangeImage);
        SightTip.SceneObject.SetActive(!isShown);
        ShowNames(!isShown && !viewRef.TogIMMessage.IsOn);
        if (isShown)
            MakeRoom(UIManager.GetRealHeightByNAHeight(pixels));
        else
            TakeRoomBack();
    }

    /// <summary>The conversation between the boats and the line to write in.</summary>
    void MakeRoom(float high)
    {
        var row = BtnExchangeRect;
        float bottom = high + AboveKeyboard + row.Size.Y + AboveRow;
        ShowList(true);
        MessagePanel.rectTransform.KillTweens();
        MessagePanel.rectTransform.AnchoredPosition = new(_originMessagePanelPosition.X, bottom);
        MessagePanel.rectTransform.SizeDelta = _originMessagePanelSizeDelta with { Y = -bottom - BelowTheBoats };
        MessagePanel.RefillCellsFromEnd();
        row.KillTweens();
        row.TweenAnchoredY(high + AboveKeyboard, UpSeconds).SetEase(Curve("BtnAnima"));
    }

    void TakeRoomBack()
    {
        bool isOpen = viewRef.TogIMMessage.IsOn;
        ShowList(isOpen);
        MessageArea.SetIsShowByCanvasGroup(!isOpen);
        ShowSmallNext(!isOpen);
        MessagePanel.rectTransform.TweenAnchoredPosition(_originMessagePanelPosition, DownSeconds).SetEase(Curve("BtnAnima"));
        ResizePanel(PanelHeight, Curve("BtnAnima"));
        var row = BtnExchangeRect;
        row.KillTweens();
        row.TweenAnchoredY(RowAt, DownSeconds).SetEase(Curve("BtnAnima"));
    }

    /// <summary>Whoever reads further up stays there.</summary>
    void ResizePanel(float to, AnimationCurve curve)
    {
        height = to;
        bool wasAtEnd = MessagePanel.LastVisibleItem >= MessagePanel.TotalCount - 1;
        var panel = MessagePanel.rectTransform;
        Tween.Between(panel.SizeDelta.Y, to, ResizeSeconds, y => panel.SizeDelta = panel.SizeDelta with { Y = y }).SetEase(curve).SetTarget(panel)
            .OnComplete(() =>
            {
                if (wasAtEnd)
                    MessagePanel.RefillCellsFromEnd();
            });
    }
}
