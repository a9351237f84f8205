/*
 * Shows a status text, shortened to fit the view, or an icon when there is no status. SetText
 * stores the full text, and LateUpdate fits it anew whenever the text, the width allowed or the
 * line limit has changed. The width depends on where camera and label stand, so it is worked out
 * each frame. MostWidth measures it and Fit places the line breaks and the ellipsis.
 */
using System;
using System.Numerics;
using System.Text;
using App.Common.Avatar.Controller;

namespace App.Common.Avatar.Bubble;

/// <summary>A status text, fitted every frame into a part of the view's width and a few lines.</summary>
public class PopupText : Behaviour, IPopUpBubble
{
    const float PartOfView = 0.384f;
    const string Ellipsis = "...";

    static readonly Color read = new(0.8679f, 0.8679f, 0.8679f, 0.6f);

    public Label textView;
    public Image bgImage, ThumbnilImg;
    public SceneObject TextImage, Thumbnil, SwitchPopUp;
    public Button SwitchPopupBut;

    string currentPopupText;
    Camera _camera;
    CanvasGroup _canvasGroup;
    IAvatarBubbleController _control;
    /// <summary>
    /// Compared with a line count that starts at 0, so 1 allows two lines.
    /// </summary>
    int _maxLineCount = 1;

    (string Text, float Width, int Lines) fitted;

    public void Init(IAvatarBubbleController c)
    {
        _control = c;
        _canvasGroup = Get<CanvasGroup>();
        bgImage.Get<Button>().OnClick.Add(OnTap);
        ThumbnilImg.Get<Button>().OnClick.Add(OnTap);
        SwitchPopupBut.OnClick.Add(OnTap);
    }

    void OnTap() => _control?.BubbleClicked();

    public void SetText(string text)
    {
        if (textView == null)
            return;
        currentPopupText = text;
        textView.Markup = false;
        textView.Outline();
        textView.Text = text;
        // Forces a new fit in the next LateUpdate, since the label now holds the whole text.
        fitted = default;
    }

    public void SetEmptyStatus()
    {
        SwitchPopUp.SetActive(true);
        ThumbnilImg.SceneObject.SetActive(false);
        TextImage.SetActive(false);
    }

    public void SetReadStatus(bool unRead)
    {
        ThumbnilImg.Color = unRead ? Color.White : read;
        ThumbnilImg.Transform.LocalScale = new(unRead ? 1.2f : 1);
    }

    public void DelayShow() => _canvasGroup.ShowLater();

    void LateUpdate()
    {
        if (textView == null || string.IsNullOrEmpty(currentPopupText))
            return;
        float width = MostWidth();
        // Skips the costly layout while nothing has changed.
        if (fitted == (currentPopupText, width, _maxLineCount))
            return;
        fitted = (currentPopupText, width, _maxLineCount);
        // The label itself serves as the ruler: first for the ellipsis, then for the full text,
        // and only then does it get the result.
        textView.Text = Ellipsis;
        float ellipsis = textView.PreferredWidth;
        // Removes the emoji variation selector. Fit must get this same string, because the
        // character indices refer to it.
        string text = currentPopupText.Replace("\uFE0F", "");
        textView.Text = text;
        textView.Text = Fit(text, textView.Layout.Characters, width, ellipsis, _maxLineCount);
    }

    /// <summary>In the label's own units.</summary>
    float MostWidth()
    {
        if (_camera == null)
            _camera = Camera.Main;
        if (_camera == null)
            return 0;
        var transform = textView.Transform;
        // Goes half the allowed part to each side of the label at its own depth, then turns both
        // points into local units. If the view is 10 units wide there, the result is 3.84.
        var middle = _camera.WorldToViewport(transform.Position);
        var half = new Vector3(PartOfView / 2, 0, 0);
        return transform.ToLocalPoint(_camera.ViewportToWorld(middle + half)).X - transform.ToLocalPoint(_camera.ViewportToWorld(middle - half)).X;
    }

    /// <summary>
    /// A line breaks after the character that takes it past the limit. With a limit of 10, an
    /// ellipsis of 3 and twelve letters of width 2, the first line takes six letters (12 is the
    /// first width over 10) and the second takes four, then "...".
    /// </summary>
    static string Fit(string text, ReadOnlySpan<TextCharacter> characters, float most, float ellipsis, int lastLine)
    {
        var result = new StringBuilder();
        float line = 0;
        int lines = 0;
        foreach (var c in characters)
        {
            // One character may span several chars, as an emoji does, and is copied whole.
            var own = text.AsSpan(c.Index, c.Length);
            if (c.IsLineFeed)
            {
                // More text would start a line too many, so the result ends here, with the line
                // feed kept.
                if (lines == lastLine)
                    return result.Append(Ellipsis).Append(own).ToString();
                result.Append(own);
                lines++;
                line = 0;
                continue;
            }
            result.Append(own);
            float longer = line + c.Width;
            // True at the character where the ellipsis would stop fitting; that character is
            // already in the result.
            if (lines == lastLine && line + ellipsis <= most && longer + ellipsis > most)
                return result.Append(Ellipsis).ToString();
            line = longer;
            if (line <= most)
                continue;
            result.Append('\n');
            lines++;
            line = 0;
        }
        return result.ToString();
    }

    /// <summary>
    /// Makes LateUpdate return early.
    /// </summary>
    void OnDestroy() => currentPopupText = null;
}
