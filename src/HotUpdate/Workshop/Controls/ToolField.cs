/*
 * A click or a call of Write puts the field into the static writing and turns Input.TakesText on.
 * Update then handles keys in that field alone, until a press outside it or its being disabled
 * leads to Stop. Edits pass through Text, which redraws and raises Changed. Begin has to hand over
 * the label before anything can show.
 */
using System;
using System.Linq;

/// <summary>One line to write into. What is typed goes to the field that was touched last.</summary>
public class ToolField : Behaviour, IPointerClick
{
    const float BlinkSeconds = 0.5f;

    static ToolField writing;

    static ToolField() => TestReset.Register(static () => writing = null);

    Label shown;
    string hint, text = "";

    public event Action<string> Changed, Entered;

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value)
                return;
            // Stored before Changed is raised, so a handler reads the new text, and setting the
            // same text again there ends at the check above.
            text = value;
            Show();
            Changed?.Invoke(text);
        }
    }

    internal void Begin(string hint, Label shown)
    {
        (this.hint, this.shown) = (hint, shown);
        Show();
    }

    public void OnPointerClick(PointerEvent e) => Write();

    public void Write()
    {
        var before = writing;
        writing = this;
        Input.TakesText = true;
        if (before != null)
            before.Show();
        Show();
    }

    void OnDisable()
    {
        // Another field may be the one writing, and its input must stay on.
        if (writing == this)
            Stop();
    }

    void Stop()
    {
        writing = null;
        Input.TakesText = false;
        Show();
    }

    void Update()
    {
        if (writing != this)
            return;
        // The single | binds tighter than &&, so both tests count only on a press; with || a
        // pointer merely resting outside would end the writing.
        if (Input.IsPointerPressed && !Rectangle.ScreenToLocal(Input.PointerPosition, out var at) | !Rectangle.Rect.Contains(at))
        {
            Stop();
            return;
        }
        bool isControl = Input.IsHeld(Key.LeftControl) || Input.IsHeld(Key.RightControl);
        string typed = isControl && Input.IsPressed(Key.V) ? Window.Clipboard : isControl ? "" : Input.TypedText;
        if (typed is { Length: > 0 })
            Text += string.Concat(typed.Where(static c => !char.IsControl(c)));
        // A character outside the basic plane takes two chars, and both must go together.
        if (Input.IsPressed(Key.Backspace) && text.Length > 0)
            Text = isControl ? "" : text[..^(char.IsLowSurrogate(text[^1]) ? 2 : 1)];
        if (Input.IsPressed(Key.Enter))
            Entered?.Invoke(text);
        Show();
    }

    RectTransform Rectangle => (RectTransform)Transform;

    void Show()
    {
        if (shown == null)
            return;
        bool isWriting = writing == this;
        shown.Color = text.Length > 0 || isWriting ? ToolLook.Ink : ToolLook.Quiet;
        // The caret has a period of one second: at 3.2 s it shows, at 3.7 s a space stands in.
        shown.Text = isWriting ? text + (Time.UnscaledNow % (2 * BlinkSeconds) < BlinkSeconds ? "|" : " ") : text.Length > 0 ? text : hint;
    }
}
