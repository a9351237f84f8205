using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Short notes that come and go by themselves, one at a time, where they cover nothing that one reads or taps.</summary>
sealed class Toasts : View
{
    View shown;

    public Toasts() => IsUntouchable = true;

    public void Show(string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return;
        if (shown is { } before) Hide(before);
        var note = shown = new View
        {
            Name = "Toast", Fill = Theme.Ink.WithAlpha(235), Corner = 22, Padding = (20, 11), Margin = (32, 0), Shadow = Theme.Wide,
            Across = Align.Centre, Down = Align.Start,
        }.Add(new Label(text, Theme.Strong, SKColors.White, Align.Centre, 4));
        note.Margin = (32, Theme.StatusBar + 6, 32, 0);
        Add(note);
        note.Opacity = 0;
        Display.Motion.Spring(note, "y", -40, y => note.Y = y, 0, 0.3f, 0.85f);
        Display.Motion.Ease(note, "fade", 0, o => note.Opacity = o, 1, 0.15f);
        Display.Motion.After(note, "end", 1.8f + text.Length * 0.035f, () => Hide(note));
    }

    /// <summary>Makes way for what opens now.</summary>
    public void End()
    {
        if (shown is { } note) Hide(note);
    }

    void Hide(View note)
    {
        if (shown == note) shown = null;
        Display.Motion.Ease(note, "fade", note.Opacity, o => note.Opacity = o, 0, 0.2f, note.RemoveSelf);
    }
}
