/*
 * Builds a rounded bar from a growing text field and a round button. The field's Entered and the
 * button's Tapped both run the local Send, which checks the length and hands the trimmed text to
 * Sent. The bar neither clears nor removes itself afterwards: whoever sets Sent decides that.
 */
using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A line to write in and a button that sends it.</summary>
public sealed class InputBar : View
{
    public const float Tall = 64, Widest = 640;

    public readonly TextField Field;
    public Action<string> Sent;

    /// <param name="least">With 0, nothing can be sent too.</param>
    public InputBar(string text = "", int most = 0, int least = 1, string placeholder = null)
    {
        Name = "InputBar";
        MaxWidth = Widest;
        Down = Align.End;
        Margin = (0, 0, 0, 60);
        Fill = Theme.Paper;
        Corners = [Theme.CardCorner, Theme.CardCorner, 0, 0];
        Shadow = Theme.Wide;
        Solid = true;
        KeepsFocus = true;
        Padding = (12, 10);
        Field = new TextField(placeholder ?? Say.Of("phone_say"), oneLine: false)
        {
            Name = "InputText", Fill = SKColors.White, Corner = 22, MaxLines = 4, MaxLength = most, Grow = 1, Padding = (18, 11.5f), Entered = Send,
        };
        if (text.Length > 0) Field.Text = text;
        Add(Stack.Row(10, Field, new View { Name = "Send", Width = 44, Height = 44, Corner = 22, Fill = Theme.Coral, Tapped = Send, Down = Align.End }
            .Add(new Icon("send", 22, SKColors.White, 2.6f))));

        void Send()
        {
            var written = Field.Text.Trim();
            // The minimum is checked against the untrimmed field, and blanks alone are refused
            // unless least is 0: three spaces with least 1 stop here, with least 0 they go out as
            // "".
            if (written.Length == 0 && least > 0 || Field.Count < least) return;
            Sent?.Invoke(written);
        }
    }
}
