/*
 * Shows a bubble's text, with tags off and an outline, and lets the layout move and measure the
 * part around it. That part is looked up when first needed, and without it moving does nothing and
 * the size is zero.
 */
using System;
using System.Numerics;

namespace App.Modules.Common.Player.Bubble;

public class BubbleTextMono : FoldingView
{
    public Label textView;
    public Button theShowBtn;

    RectTransform _detailsRectTransform;
    string _currentPopupText;

    RectTransform Details => _detailsRectTransform != null ? _detailsRectTransform : _detailsRectTransform = Transform.FindDeep("TextDetail") as RectTransform;

    public void Init(Action showBtnClick) => SetClick(theShowBtn, showBtnClick);

    public void SetText(string text)
    {
        // A repeated text is skipped only while the label is inactive; an active label is written
        // again.
        if (textView == null || text == _currentPopupText && !textView.SceneObject.IsActive)
            return;
        _currentPopupText = text ?? "";
        textView.Markup = false;
        textView.Outline();
        textView.Text = _currentPopupText;
    }

    public void SetLocalPositionY(float y)
    {
        if (Details != null)
            Details.AnchoredPosition = Details.AnchoredPosition with { Y = y };
    }

    public Vector2 GetSize() => Details == null ? Vector2.Zero : Details.Size;
}
