/*
 * Plays a growing text as lines that are typed, rise and fade. Each frame UpdateText cuts the text
 * into lines, drops those that were deleted and lets Go start the next step. Rise lifts the
 * standing lines and ends in NextLine, whose last tween clears _isPlaying and so permits another
 * step. _curPlayIndex is the line being typed. Items move between _typewriterItems, the free ones,
 * and _curTypewriterItems, those in use from oldest to newest. Awake must have run Init, which
 * fills the pool.
 */
using System;
using System.Collections.Generic;

/// <summary>
/// A text that is being written: the last line is typed letter by letter, and each full one rises to up to four others that grow, turn and fade.
/// </summary>
public class ShowOffTypewriter : UIItemViewRef<APP.ShowOffTypewriterRef>
{
    const float LineWidth = 327, FullWidth = 360;
    /// <summary>
    /// One less than the six items that Init puts into the pool, so NextLine finds a free one even
    /// when this many lines stand.
    /// </summary>
    const int MostLines = 5;

    readonly record struct LineLook(int FontSize, Color Color, float Height, float Turn);

    // From the newest line to the oldest.
    static readonly LineLook[] _textComponentParamList =
    [
        new(38, new(0, 0, 0, 0), -718, 0),
        new(40, new(0, 0, 0, 0.35f), -660, 2),
        new(44, new(0, 0, 0, 0.45f), -605, 1.5f),
        new(48, new(0, 0, 0, 0.52f), -545, 1.2f),
        new(56, new(0, 0, 0, 0.6f), -485, 1),
        new(64, new(0, 0, 0, 0), -415, 1),
    ];

    public float _intervalDuration = 0.5f, _upMoveTime = 1 / 6f, _itemStartAngleZ = -20, _itemEndAngleZ = 6, _textAppearTime = 1, _lastLineRotationZ = 1;

    readonly List<Label> _textDisplayList = [];
    readonly List<ShowOffTypewriterItem> _typewriterItems = [], _curTypewriterItems = [];
    [Authored] string _showOffText = "";
    int _curPlayIndex = -1;
    float _interval;
    bool _isPlaying;

    /// <summary>
    /// The text that lines was cut from; the costly layout is repeated only when the text differs
    /// from it.
    /// </summary>
    string measured;
    List<string> lines = [];

    /// <summary>The whole text so far.</summary>
    public string Text { get => _showOffText; set => _showOffText = value ?? ""; }

    ShowOffTypewriterItem Typing => viewRef.CurText;

    public override void Awake()
    {
        base.Awake();
        Init();
    }

    public void Init()
    {
        // Emptied before filling, so that a second call doesn't enter the same labels and items
        // twice.
        _textDisplayList.Clear();
        _textDisplayList.AddRange([viewRef.Line0Txt, viewRef.Line1Txt, viewRef.Line2Txt, viewRef.Line3Txt, viewRef.Line4Txt, viewRef.Line5Txt]);
        _typewriterItems.Clear();
        _typewriterItems.AddRange([viewRef.Tween0, viewRef.Tween1, viewRef.Tween2, viewRef.Tween3, viewRef.Tween4, viewRef.Tween5]);
        foreach (var text in _textDisplayList)
            text.Text = "";
        // This label serves for measuring. Without markup its characters match the indexes of the
        // raw text, which GetTextWithinWidth cuts by.
        viewRef.EditTxt.Markup = false;
        viewRef.EditTxt.Text = "";
        Typing.SetText("", false, 0, false);
        _curTypewriterItems.Clear();
    }

    void Update() => UpdateText(Text);

    public void UpdateText(string text)
    {
        if (string.IsNullOrEmpty(text))
        {
            Clear();
            return;
        }
        if (text != measured)
            (measured, lines) = (text, GetTextWithinWidth(text, LineWidth));
        if (lines.Count == 0 || lines[0] == "")
            return;
        // The text became shorter than what was already played, and the code below reads lines by
        // this index.
        if (_curPlayIndex >= lines.Count)
            GoBack();
        if (_curPlayIndex >= 0)
            ShowTyped();
        // Nothing new starts while a step plays. Otherwise Go runs when _interval is 0, about once
        // in 0.5 seconds; if it returns false, _interval stays 0 and the next frame tries again.
        if (_isPlaying || _interval == 0 && !Go())
            return;
        _interval += Time.Delta;
        if (_interval >= _intervalDuration)
            _interval = 0;
    }

    void Clear()
    {
        // Already cleared, which spares the work in each frame that the text stays empty.
        if (_curPlayIndex < 0 && _curTypewriterItems.Count == 0 && !_isPlaying)
            return;
        foreach (var item in _curTypewriterItems)
            item.Rest();
        _typewriterItems.AddRange(_curTypewriterItems);
        _curTypewriterItems.Clear();
        foreach (var item in _typewriterItems)
        {
            item.SetText("", false, 0, false);
            item.SetRotationZContinuously(0);
        }
        Typing.SetActive(true);
        Typing.SetText("", false, 0, false);
        // With -1 and no items in use, the next text begins at its first line through NextLine.
        _curPlayIndex = -1;
        _isPlaying = false;
    }

    /// <summary>Lines were taken away: those above come down again.</summary>
    void GoBack()
    {
        foreach (var item in _curTypewriterItems)
            item.Rest();
        for (; _curPlayIndex >= lines.Count; _curPlayIndex--)
        {
            var newest = _curTypewriterItems[^1];
            _curTypewriterItems.RemoveAt(_curTypewriterItems.Count - 1);
            newest.SetText("", false, 0, false);
            _typewriterItems.Add(newest);
            if (_curTypewriterItems.Count >= _curPlayIndex)
                continue;
            var oldest = _typewriterItems[0];
            _typewriterItems.RemoveAt(0);
            oldest.SetActive(true);
            oldest.SetRotationZ(_itemEndAngleZ, false);
            _curTypewriterItems.Insert(0, oldest);
        }
        for (int i = 0; i < _curTypewriterItems.Count; i++)
        {
            var item = _curTypewriterItems[i];
            // Counted from the newest, which gets look 0. With three items the oldest gets look 2,
            // so the lines above sink and shrink by a place.
            var look = _textComponentParamList[_curTypewriterItems.Count - 1 - i];
            item.SetFontSize(look.FontSize, true, null, _upMoveTime);
            item.SetLocalPosition(look.Height, true, null, _upMoveTime);
            item.SetAlpha(look.Color.A, true, null, _upMoveTime);
            item.SetRotationZContinuously(look.Turn);
        }
        _curTypewriterItems[^1].SetRotationZ(_itemEndAngleZ, false);
        Typing.SetActive(true);
        Typing.SetText(lines[^1], false, 0, false);
        // The step in progress was cut short, so its state is reset here and Go can run within the
        // same UpdateText.
        _isPlaying = false;
        _interval = 0;
    }

    /// <summary>Each line is followed by all later ones.</summary>
    void ShowTyped()
    {
        int start = Math.Max(_curPlayIndex - MostLines + 1, 0), end = Math.Min(_curPlayIndex + 1, lines.Count);
        for (int k = 0; k < _curTypewriterItems.Count; k++)
            _curTypewriterItems[k].SetText(start + k < end ? string.Concat(lines[(start + k)..end]) : "", false, 0, false);
    }

    /// <summary>The next step. False while a line is being typed that others follow.</summary>
    bool Go()
    {
        int last = lines.Count - 1;
        if (_curPlayIndex > last)
            return true;
        // On the last line there is nothing to rise for; it just follows the letters that were
        // added.
        if (_curPlayIndex == last)
        {
            TypeOn();
            return true;
        }
        // Nothing stands yet, so the first line begins without a rise.
        if (_curTypewriterItems.Count == 0)
        {
            NextLine();
            return true;
        }
        // A later line is waiting. The current one is completed first unless it is already 360
        // wide, and the false result makes the next frame check again instead of waiting out the
        // interval.
        if (Typing.GetText() != lines[_curPlayIndex] && Typing.GetTextWidth() < FullWidth)
        {
            TypeOn();
            return false;
        }
        Rise();
        return true;
    }

    void TypeOn()
    {
        // The item under the typed line gets the same text, because it takes that line's place
        // when Rise hides Typing.
        _curTypewriterItems[^1].SetText(lines[_curPlayIndex], true, _upMoveTime, true);
        Typing.SetText(lines[_curPlayIndex], true, _textAppearTime, true);
    }

    void Rise()
    {
        _isPlaying = true;
        // From here the newest item stands in for the typed line. It takes over the turn and
        // starts almost clear, then fades in to the next look.
        Typing.SetActive(false);
        var newest = _curTypewriterItems[^1];
        newest.SetAlpha(0.08f, false);
        newest.SetRotationZ((Typing.Radians * MathF.PI - newest.HalfCharWidth) * Angles.ToDegrees, false);
        int count = _curTypewriterItems.Count;
        for (int i = 0; i < count; i++)
        {
            var item = _curTypewriterItems[i];
            // One place further than the item's present look. With three items the oldest gets
            // look 3 and the newest look 1, which leaves look 0 for the line that NextLine adds.
            // With five, the oldest gets look 5, whose alpha is 0.
            var look = _textComponentParamList[count - i];
            item.SetFontSize(look.FontSize, true, null, _upMoveTime);
            item.SetLocalPosition(look.Height, true, null, _upMoveTime);
            item.SetRotationZContinuously(look.Turn);
            // Just the newest item carries the callback, so NextLine runs once for a rise and not
            // once per line.
            item.SetAlpha(look.Color.A, true, item == newest ? NextLine : null, _upMoveTime);
        }
    }

    void NextLine()
    {
        // The rise has already faded this oldest line to alpha 0, so it can go back to the pool
        // without a visible jump.
        if (_curTypewriterItems.Count == MostLines)
        {
            var oldest = _curTypewriterItems[0];
            oldest.SetActive(false);
            _curTypewriterItems.RemoveAt(0);
            _typewriterItems.Add(oldest);
        }
        // Set here too, because the first line arrives without Rise.
        _isPlaying = true;
        _curPlayIndex++;
        // The text may have been shortened during the rise. The line is then empty, and the next
        // UpdateText goes back to one that exists.
        string line = _curPlayIndex < lines.Count ? lines[_curPlayIndex] : "";
        var item = _typewriterItems[0];
        _typewriterItems.RemoveAt(0);
        _curTypewriterItems.Add(item);
        // This look has alpha 0, so the new item waits unseen while Typing shows the same line.
        var look = _textComponentParamList[0];
        item.SetFontSize(look.FontSize, false);
        item.SetAlpha(look.Color.A, false);
        item.SetLocalPosition(look.Height, false);
        item.SetActive(true);
        item.SetText(line, false, 0, false);

        Typing.SetActive(true);
        Typing.SetRotationZ(0, false);
        Typing.SetRotationZContinuously(_lastLineRotationZ);
        Typing.SetText(line, true, _textAppearTime, false);

        item.SetRotationZ(_itemStartAngleZ, false);
        // Swings from -20 to 6 degrees in a sixth of a second. Its end hands over to the slow
        // turning and clears the flag that holds back Go.
        item.SetRotationZ(_itemEndAngleZ, true, () =>
        {
            item.SetRotationZ(_itemEndAngleZ, false);
            item.SetRotationZContinuously(look.Turn);
            _isPlaying = false;
        }, _upMoveTime);
    }

    /// <summary>Cuts wherever a line is full, between whole characters.</summary>
    public List<string> GetTextWithinWidth(string text, float maxWidth)
    {
        viewRef.EditTxt.Text = text;
        var cut = new List<string>();
        int start = 0;
        float width = 0;
        foreach (var c in viewRef.EditTxt.Layout.Characters)
        {
            width += c.Width;
            // The second test keeps at least one character in a line, so a character wider than
            // maxWidth can't yield an empty line. With characters of 100 and a limit of 327, the
            // sum passes the limit at the fourth, and the first cut falls at index 3.
            if (width <= maxWidth || c.Index == start)
                continue;
            cut.Add(text[start..c.Index]);
            start = c.Index;
            width = 0;
        }
        // Added without a test, so the result has at least one entry, which is "" for an empty
        // text.
        cut.Add(text[start..]);
        return cut;
    }

    /// <summary>Puts a text below the standing ones; the first goes.</summary>
    public void UpperText(string text)
    {
        var moved = _textDisplayList[0];
        _textDisplayList.RemoveAt(0);
        _textDisplayList.Add(moved);
        // Keeps the drawing order in step with the list, where the reused label now comes last.
        moved.Transform.SiblingIndex = _textDisplayList.Count - 1;
        moved.Text = text;
        // The rotation has moved each label by one place, so all are styled again by position.
        // This needs at least as many looks as labels; there are six of both.
        for (int i = 0; i < _textDisplayList.Count; i++)
        {
            _textDisplayList[i].FontSize = _textComponentParamList[i].FontSize;
            _textDisplayList[i].Color = _textComponentParamList[i].Color;
        }
    }
}
