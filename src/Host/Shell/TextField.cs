/*
 * Shows a TextEditor's text and turns touches and keys into edits on it. Layout builds the
 * paragraph for text and width and keeps it in shown, which painting, caret and hit tests use, so
 * Layout has to run before shown is read. After a change Edited lays out again, which brings
 * ArrangeContent and thereby FollowCaret to move the scroll, then restarts the caret and tells the
 * listeners. Positions in the editor's text and in the shown text differ while an input method
 * composes.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>A place to write in.</summary>
public sealed class TextField : View
{
    const float SmallestHint = 10;

    readonly TextEditor editor = new();
    Paragraph shown, hint;
    string shownText;
    float shownWidth, hintRoom, scroll;
    bool caretVisible = true;
    float lastHeight;

    public TextField(string placeholder = "", bool oneLine = true)
    {
        Placeholder = placeholder;
        editor.OneLine = oneLine;
        editor.Full = () => Full?.Invoke();
        Solid = true;
        Springy = false;
        Padding = (18, 14);
        Clips = true;
    }

    public TextStyle Style = Theme.Body;
    public SKColor Colour = Theme.Ink, PlaceholderColour = Theme.Quiet;
    public string Placeholder;
    public Align TextAlign = Align.Start;
    public int MaxLines = int.MaxValue;
    public int MaxLength { get => editor.MaxLength; set => editor.MaxLength = value; }

    public Action Changed, Full, Entered;
    public Action<float> HeightChanged;
    public Action<bool> FocusMoved;

    public TextEditor Editor => editor;

    public string Text
    {
        get => editor.Text;
        set
        {
            // Setting the same text again keeps the caret and the undo history, which the editor's
            // setter would reset.
            if (editor.Text == (value ?? "")) return;
            editor.Text = value;
            Edited(false);
        }
    }

    public int Count => editor.Count;

    public override string Words => editor.Text.Length > 0 ? editor.Text : Placeholder;

    public override bool TakesFocus => Enabled;

    /// <summary>Where the caret stands on the screen, for the window of an input method.</summary>
    public SKRect CaretOnScreen => OnScreen(CaretBox());

    float Room => Math.Max(1, Frame.Width - Padding.Across);

    Paragraph Layout(float width)
    {
        var text = editor.Shown;
        // An endless width keeps the text on one line, and scroll does the rest.
        if (editor.OneLine) width = float.PositiveInfinity;
        if (shown != null && shownText == text && shownWidth == width) return shown;
        shownText = text;
        shownWidth = width;
        return shown = new Paragraph(text, Style, width);
    }

    protected override SKSize MeasureContent(SKSize room)
    {
        var size = Layout(room.Width).Size;
        // Takes the whole width and the height of 1 to MaxLines lines: five lines of 21 with
        // MaxLines 3 give 63.
        return new SKSize(room.Width, Math.Min(MaxLines, Math.Max(1, size.Height / Style.Line)) * Style.Line);
    }

    int ShownCaret => editor.Composition.Length > 0 ? editor.From + editor.CompositionCaret : editor.Caret;

    SKPoint Origin => new(Padding.Left - (editor.OneLine ? scroll : 0), Padding.Top - (editor.OneLine ? 0 : scroll));

    SKRect CaretBox()
    {
        var box = Layout(Room).Caret(ShownCaret, Room, LineAlign);
        box.Offset(Origin);
        return SKRect.Create(box.Left, box.Top + 1, 2, box.Height - 2);
    }

    /// <summary>
    /// An overlong line starts at the left, where scroll counts from. Callers run Layout first, so
    /// shown is current here.
    /// </summary>
    Align LineAlign => editor.OneLine && shown != null && shown.Size.Width > Room ? Align.Start : TextAlign;

    /// <summary>One line that is too long becomes smaller, as nobody can scroll it.</summary>
    Paragraph LayoutHint()
    {
        hintRoom = Room;
        var style = Style;
        // Size 15 in a room of 200 with a hint 250 wide gives 12.
        if (editor.OneLine && new Paragraph(Placeholder, style, float.PositiveInfinity).Size.Width is var width && width > Room)
            style = style with { Size = MathF.Max(SmallestHint, MathF.Floor(style.Size * Room / width)) };
        return new Paragraph(Placeholder, style, Room, editor.OneLine ? 1 : MaxLines);
    }

    protected override void PaintSelf(SKCanvas canvas)
    {
        base.PaintSelf(canvas);
        canvas.Save();
        // 3 wider on both sides, so that the 2 wide caret isn't cut at the edge.
        canvas.ClipRect(new SKRect(Padding.Left - 3, 0, Frame.Width - Padding.Right + 3, Frame.Height));
        var text = Layout(Room);
        if (shownText.Length == 0)
        {
            if (hint?.Text != Placeholder || hintRoom != Room) hint = LayoutHint();
            hint.Draw(canvas, new SKPoint(Padding.Left, Padding.Top), Room, TextAlign, Paint(PlaceholderColour));
        }
        // Skipped while composing, since the composition stands in the selection's place.
        if (editor.From != editor.To && Focused && editor.Composition.Length == 0)
            foreach (var box in text.Boxes(editor.From, editor.To, Room, LineAlign))
            {
                box.Offset(Origin);
                canvas.DrawRoundRect(box, 4, 4, Paint(Theme.Mix(Theme.Coral, SKColors.White, 0.65f)));
            }
        if (shownText.Length > 0) text.Draw(canvas, Origin, Room, LineAlign, Paint(Colour));
        foreach (var box in text.Boxes(editor.From, editor.From + editor.Composition.Length, Room, LineAlign))
            canvas.DrawRect(box.Left + Origin.X, box.Bottom + Origin.Y - 3, box.Width, 1.5f, Paint(Theme.Coral));
        if (Focused && caretVisible) canvas.DrawRoundRect(CaretBox(), 1, 1, Paint(Theme.Coral));
        canvas.Restore();
    }

    void Edited(bool tell = true)
    {
        // Needed for bare caret moves too, as the scroll follows only in ArrangeContent.
        Relayout();
        Display?.Layout();
        Blink();
        if (!tell) return;
        Changed?.Invoke();
        var height = Layout(Room).Size.Height;
        if (height == lastHeight) return;
        // FocusGained sets the first height; without one there is nothing to compare with, so it
        // is only recorded.
        if (lastHeight > 0) HeightChanged?.Invoke(height + Padding.Down);
        lastHeight = height;
    }

    protected override void ArrangeContent(SKRect inside) => FollowCaret();

    /// <summary>Scrolls just as far as the caret needs.</summary>
    void FollowCaret()
    {
        var box = Layout(Room).Caret(ShownCaret, Room, LineAlign);
        // The extra 2 leaves room for the caret behind the last letter.
        var (at, window, length) = editor.OneLine
            ? (box.Left, Room, shown.Size.Width + 2)
            : (box.Bottom, Frame.Height - Padding.Down, shown.Size.Height);
        // With a window of 200 and scroll 0, a caret at 250 moves scroll to 50; going back to 40
        // it becomes 40, so the caret stays just inside. For several lines, first is the top of
        // the caret's line.
        var first = editor.OneLine ? at : at - Style.Line;
        scroll = Math.Min(Math.Max(scroll, at - window), first);
        // Text that became shorter pulls the scroll back, to 0 once it fits.
        scroll = Math.Clamp(scroll, 0, Math.Max(0, length - window));
    }

    void Blink()
    {
        caretVisible = true;
        Repaint();
        if (Display == null || !Focused) return;
        Display.Motion.After(this, "caret", 0.55f, Toggle);

        void Toggle()
        {
            // Not asking for another turn ends the blinking.
            if (!Focused) return;
            caretVisible = !caretVisible;
            Display.Damage(this, CaretBox());
            Display.Motion.After(this, "caret", 0.55f, Toggle);
        }
    }

    internal void FocusGained()
    {
        lastHeight = Layout(Room).Size.Height;
        Blink();
        FocusMoved?.Invoke(true);
    }

    internal void FocusLost()
    {
        if (editor.Composition.Length > 0) editor.Compose("", 0);
        Repaint();
        FocusMoved?.Invoke(false);
    }

    public void Insert(string text)
    {
        var before = editor.Text;
        editor.Insert(text);
        // Runs even if the text stayed the same, because the insert has ended the composition.
        Edited(before != editor.Text);
    }

    public void Compose(string text, int caret)
    {
        editor.Compose(text, caret);
        Edited(false);
    }

    internal override bool TakesTouch(SKPoint start) => true;

    float tappedAt;

    internal override void DragBegan(SKPoint at)
    {
        Display.SetFocus(this);
        var index = Layout(Room).IndexAt(at - Origin, Room, LineAlign);
        // A second press within 0.4 s and next to the caret or selection takes the word.
        var again = Display.Time - tappedAt < 0.4f && index <= editor.To + 1 && index >= editor.From - 1;
        tappedAt = Display.Time;
        if (again) editor.SelectWord(index);
        else editor.Place(index);
        Blink();
    }

    internal override void Dragged(SKPoint at, SKPoint by)
    {
        // Tiny shifts of a resting finger would otherwise change a selection made by a double tap.
        if (Math.Abs(by.X) + Math.Abs(by.Y) < 0.5f) return;
        editor.Place(Layout(Room).IndexAt(at - Origin, Room, LineAlign), true);
        Edited(false);
    }

    internal override bool Key(string key, KeyMods mods)
    {
        // Keys are swallowed while composing, so they can't edit the text under the composition.
        if (editor.Composition.Length > 0) return true;
        bool select = mods.HasFlag(KeyMods.Shift), word = mods.HasFlag(KeyMods.Control);
        var before = editor.Text;
        switch (key)
        {
            case "Backspace": editor.Backspace(word); break;
            case "Delete": editor.Delete(word); break;
            case "Left": editor.Left(select, word); break;
            case "Right": editor.Right(select, word); break;
            case "Home": editor.Place(word || editor.OneLine ? 0 : LineEdge(false), select); break;
            case "End": editor.Place(word || editor.OneLine ? editor.Text.Length : LineEdge(true), select); break;
            case "Up" or "Down":
                if (editor.OneLine) return false;
                var box = Layout(Room).Caret(editor.Caret, Room, LineAlign);
                var y = box.MidY + (key == "Up" ? -Style.Line : Style.Line);
                // Above the first line it goes to the start, below the last to the end; otherwise
                // to the same x one line on.
                editor.Place(y < 0 ? 0 : y > shown.Size.Height ? editor.Text.Length : shown.IndexAt(new SKPoint(box.Left, y), Room, LineAlign), select);
                break;
            case "Return":
                // Shift skips Entered, which is how a field of several lines still gets a break.
                if (Entered != null && !select) Entered();
                else if (editor.OneLine) Display.SetFocus(null);
                else editor.Insert("\n");
                break;
            case "A" when word: editor.SelectAll(); break;
            case "C" when word: Display.Copy(editor.Selected); break;
            case "X" when word:
                Display.Copy(editor.Selected);
                // Without a selection Delete would take the next letter.
                if (editor.From != editor.To) editor.Delete();
                break;
            case "V" when word: editor.Insert(Display.Paste()); break;
            // Must stand before the plain Z, which would match with Shift as well.
            case "Z" when word && select: editor.Redo(); break;
            case "Z" when word: editor.Undo(); break;
            case "Y" when word: editor.Redo(); break;
            default: return false;
        }
        // A handler such as Entered may have taken the field off the display.
        if (Display != null) Edited(before != editor.Text);
        return true;
    }

    int LineEdge(bool end)
    {
        var box = Layout(Room).Caret(editor.Caret, Room, LineAlign);
        // The far x aims past the line's end, the height keeps to the caret's line.
        return shown.IndexAt(new SKPoint(end ? 1e6f : -1e6f, box.MidY), Room, LineAlign);
    }
}
