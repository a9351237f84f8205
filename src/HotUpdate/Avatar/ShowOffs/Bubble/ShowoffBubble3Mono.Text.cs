/*
 * Writes the post's words into two labels, one for the picture's side and one for the plain
 * window, then fits and scrolls them. SetText only marks the text as changed, and LateUpdate calls
 * FitText, which picks the label by mode. Play starts a countdown that Update runs through
 * FollowVoice. Scroll moves both windows and notes the place, so that a later fitting can return
 * to it.
 */
using System;
using System.Collections.Generic;
using System.Text;

// Words, and running along with the voice.
public partial class ShowoffBubble3Mono
{
    /// <summary>
    /// Mark the keywords while TextLooks.Plain works on the text; the size tags are written after
    /// it and so don't pass through it.
    /// </summary>
    const char KeyBegin = '\u0001', KeyEnd = '\u0002';
    const int LinesBesidePicture = 2;
    const float PictureTextHeight = 84;

    /// <summary>The rest of a longer text follows the voice.</summary>
    public int MostLines { get; set; } = 3;

    /// <summary>Of the texts in their windows.</summary>
    float _place = 1;

    public void SetText(string text, HashSet<string> keyWords)
    {
        // Gets the raw words, because Awake turns markup off for this label and size tags would
        // show as text.
        if (viewRef.RecScrollTextPic != null)
            viewRef.RecScrollTextPic.Text = text;
        if (viewRef.RecScrollText != null)
            viewRef.RecScrollText.Text = WithKeywords(text, keyWords);
        SetHintType(string.IsNullOrEmpty(text));
        _place = 1;
        _isTextRefresh = true;
    }

    /// <summary>Keywords are larger, with a space beside the next word.</summary>
    static string WithKeywords(string text, HashSet<string> keyWords)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        foreach (string word in keyWords ?? [])
            if (!string.IsNullOrEmpty(word))
                text = text.Replace(word, KeyBegin + word + KeyEnd);
        text = TextLooks.Plain(text);
        var marked = new StringBuilder();
        // With the keyword "happy", "sohappy!" becomes "so happy!" with "happy" enlarged: a space
        // is added beside a letter or digit, not beside a mark or at either end.
        for (int i = 0; i < text.Length; i++)
            if (text[i] == KeyBegin)
                marked.Append(i > 0 && char.IsLetterOrDigit(text[i - 1]) ? " " : "").Append("<size=32>");
            else if (text[i] == KeyEnd)
                marked.Append("</size>").Append(i + 1 < text.Length && char.IsLetterOrDigit(text[i + 1]) ? " " : "");
            else
                marked.Append(text[i]);
        return marked.ToString();
    }

    public void SetBubbleMode(ShowOffBubble.BubbleMode mode)
    {
        _mod = mode;
        var text = viewRef.RecScrollTextPic;
        if (text == null)
            return;
        text.Overflow = IsEdited ? TextOverflow.Overflow : TextOverflow.Ellipsis;
        FollowHeight(IsEdited);
    }

    /// <summary>The narrowest width in which the words need no more than its number of lines.</summary>
    public void FitWidth((float Width, int Lines)[] widths)
    {
        // Expects the widths from narrow to wide, as the first that fits ends the search; if none
        // fits, the last one stays. It fits at once instead of waiting for LateUpdate, because the
        // lines must be counted for each try.
        foreach (var (width, lines) in widths)
        {
            viewRef.ScrollTextRect.SizeDelta = new(width, noPicTextAreaSize.Y);
            FitText();
            if (viewRef.RecScrollText.Layout.Lines.Count <= lines)
                return;
        }
    }

    void FitText()
    {
        _isTextRefresh = false;
        if (IsEdited)
            FitPictureText();
        else
            FitLines();
    }

    /// <summary>Of a text that is too long, the window shows whole lines.</summary>
    void FitLines()
    {
        var text = viewRef.RecScrollText;
        Layout.Rebuild(text.Rect);
        var lines = text.Layout.Lines;
        // Of five lines with MostLines at 3, the window takes the height of the last three. A text
        // that fits leaves the window as it is.
        if (lines.Count > 0 && text.PreferredHeight > viewRef.ScrollTextRect.Size.Y)
            viewRef.ScrollTextRect.SetSize(1, HeightFrom(lines[Math.Max(0, lines.Count - MostLines)], lines[^1]));
        // Resizing the window can shift the text, so the noted place is set again.
        Scroll(_place);
    }

    /// <summary>
    /// Baselines 60 apart with an ascent of 20 and a descent of 6 give 86, so neither outer line is
    /// cut.
    /// </summary>
    static float HeightFrom(TextLine first, TextLine last) => Math.Abs(last.Baseline - first.Baseline) + first.Ascent + last.Descent;

    void FitPictureText()
    {
        var text = viewRef.RecScrollTextPic;
        Layout.Rebuild(text.Rect);
        text.Overflow = TextOverflow.Overflow;
        FollowHeight(text.Layout.Lines.Count > LinesBesidePicture);
    }

    void FollowHeight(bool follows)
    {
        var rect = viewRef.RecScrollTextPic.Rect;
        // The fitter has to let go before the fixed height is set, or it would overwrite it.
        rect.SceneObject.GetOrAdd<ContentSizeFitter>().Vertical = follows ? FitMode.Preferred : FitMode.Unconstrained;
        if (!follows)
            rect.SetSize(1, PictureTextHeight);
    }

    /// <summary>
    /// Depends on the mode, and SetBubbleMode doesn't refresh the hints, so the mode is set before
    /// the text.
    /// </summary>
    void SetHintType(bool isShow)
    {
        viewRef.CenterOnlyVoiceHint.SetActive(isShow && !IsEdited);
        viewRef.BottomAddTextHint.SetActive(isShow && IsEdited);
        viewRef.CenterAddTextHint.SetActive(isShow && IsEdited);
    }

    public void Play(float duration)
    {
        _isPlaying = true;
        _audioDuration = _audioLeftTime = duration;
        RefreshStataIcon();
    }

    public void Stop(bool isResetScroll)
    {
        _audioDuration = _audioLeftTime = 0;
        // In Normal mode the text stays where the voice left it.
        if (IsEdited)
            Scroll(1);
        _isScrollText = isResetScroll;
        _isPlaying = false;
        RefreshStataIcon();
    }

    public void SetScrollText(bool isScrollText, bool isResetScroll)
    {
        _isScrollText = isScrollText;
        if (isResetScroll)
            Scroll(0);
    }

    void FollowVoice()
    {
        if (_isScrollText)
            Scroll(VoiceLeft);
        if (_audioLeftTime <= 0)
        {
            _isPlaying = false;
            // A finished post keeps its place and its scrolling setting for the next play; while
            // writing, both are reset.
            if (IsEdited)
                SetScrollText(false, true);
            RefreshStataIcon();
        }
        _audioLeftTime -= Time.Delta;
    }

    /// <summary>1 is the top.</summary>
    void Scroll(float place)
    {
        _place = place;
        viewRef.ScrollText.VerticalNormalizedPosition = place;
        viewRef.PicScrollText.VerticalNormalizedPosition = place;
    }

    void RefreshStataIcon()
    {
        viewRef.StateIcon.SetActive(!_isPlaying);
        viewRef.StatePlayIcon.SetActive(_isPlaying);
    }
}
