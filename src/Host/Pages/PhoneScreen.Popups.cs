/*
 * Shows popups and turns what the person does with them into tasks. Dialog and Choose build the
 * contents, hand the popup to Show and return a task that ends with the choice, or with "" or -1
 * when the popup is dismissed. A choice sets the result first and then calls Leave; giving up goes
 * through Dismiss, whose handler sets the empty result. The popups stand in one list with the
 * newest last, which CloseTopPopup walks from the end.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

public sealed partial class PhoneScreen
{
    /// <summary>
    /// The latest dialog, also after it has closed. Dismissing it once more can't change its
    /// answer, since TrySetResult keeps the first.
    /// </summary>
    Popup dialog;

    /// <summary>The last one that opened. There is one at a time, so that nobody pays twice.</summary>
    internal Popup Till;

    /// <summary>An order is with the server.</summary>
    internal bool IsPaying;

    /// <summary>
    /// A popup on its way out is still a child but no longer counts.
    /// </summary>
    internal bool HasPopup => popups.Children.Any(one => one is Popup { Closing: false });

    /// <summary>
    /// Takes the focus from the page below and ends the toasts before the popup is added. If focus
    /// is being shown, the popup's first control gets it, so that keys work there at once.
    /// </summary>
    public Popup Show(Popup popup)
    {
        Display.SetFocus(null);
        toasts.End();
        popups.Add(popup);
        if (Display.ShowsFocus) Display.FocusFirst(popup);
        return popup;
    }

    /// <summary>
    /// Deals with the topmost popup that isn't closing. One that can't be cancelled stays, yet true
    /// is returned, so the request to close doesn't reach what lies beneath. With no popup open it
    /// is CloseCover's turn.
    /// </summary>
    bool CloseTopPopup()
    {
        for (var i = popups.Children.Count - 1; i >= 0; i--)
        {
            if (popups.Children[i] is not Popup { Closing: false } popup) continue;
            if (popup.Cancelable) popup.Dismiss();
            return true;
        }
        return CloseCover();
    }

    /// <summary>
    /// Asks a question. A countdown runs on the positive button and ends the dialog without a choice.
    /// An empty negative text means one button; "showCancel" gives the dialog a cross.
    /// </summary>
    public Task<string> Dialog(JObject request)
    {
        // A request with "cancel" opens nothing: it dismisses the current dialog, whose own task
        // then ends with "".
        if (request.Get<bool?>("cancel") == true)
        {
            dialog?.Dismiss();
            return Task.FromResult("");
        }
        var answer = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
        Popup popup = null;
        string title = Text(request, "title"), content = Text(request, "content"), negative = Text(request, "negative"), positive = Text(request, "positive");
        var align = Text(request, "textAlignment") switch { "start" => Align.Start, "end" => Align.End, _ => Align.Centre };
        var yes = Buttons.Main(positive.Length > 0 ? positive : Say.Of("phone_ok"), () => End("positive"), "DialogPositive");
        var no = negative.Length == 0 ? null : Buttons.Quiet(negative, () => End("negative"), "DialogNegative");
        var cross = request.Get<bool?>("showCancel") ?? true;
        // Two buttons stand side by side if both texts are narrower than 96: widths 60 and 90
        // share a row, 60 and 100 are stacked. In a row the negative one comes first, in a stack
        // the positive one.
        var buttons = new Stack { Gap = Theme.Space, Sideways = no != null && Math.Max(Wide(yes.Text), Wide(negative)) < 96, Margin = (0, 10, 0, 0) };
        if (buttons.Sideways)
        {
            yes.Grow = no.Grow = 1;
            yes.Padding = no.Padding = (8, 0);
            buttons.Add(no, yes);
        }
        else buttons.Add(yes, no);
        // The fixed height gives way to a least height, so that a long text can make its button
        // taller.
        foreach (var button in buttons.Children) (button.Height, button.MinHeight, button.Padding) = (float.NaN, Theme.ButtonHeight, button.Padding with { Top = 8, Bottom = 8 });
        var body = new Stack { Name = "Dialog", Gap = 10, Width = Math.Min(318, Display.Points.Width - 48), Padding = (24, 28, 24, 24) }.Add(
            title.Length == 0 ? null : new Label(title, new TextStyle(20, 27, 600), align: Align.Centre) { Margin = cross ? (18, 0) : default(Edges) },
            content.Length == 0 ? null : new Label(content, new TextStyle(15, 22, 400), title.Length > 0 ? Theme.Quiet : Theme.Ink, align, 14) { Margin = cross && title.Length == 0 ? (18, 0) : default(Edges) },
            buttons);
        popup = new Popup(new View { Across = Align.Centre, Down = Align.Centre }.Add(body, cross ? Cross() : null), cancelable: request.Get<bool?>("outsideCancelabel") ?? true)
        {
            Dismissed = () => answer.TrySetResult(""),
        };
        // The former dialog is dismissed before this one takes its place, so whoever waits for it
        // gets "" and isn't left hanging.
        dialog?.Dismiss();
        dialog = popup;
        Show(popup);
        if (request.Get<float?>("duration") is float seconds and > 0) Count(seconds);
        return answer.Task;

        View Cross() => new View
        {
            Name = "DialogClose", Width = 36, Height = 36, Corner = 18, Across = Align.End, Down = Align.Start, Margin = (0, 10, 10, 0),
            Tapped = () => popup.Dismiss(),
        }.Add(new Icon("close", 18, Theme.Quiet, 2.4f));

        void End(string choice)
        {
            answer.TrySetResult(choice);
            popup.Leave();
        }

        void Count(float left)
        {
            // The pattern is kept apart from the button's text, which Write overwrites. A text
            // without "%s" gets the number in brackets behind it.
            var text = yes.Text.Contains("%s") ? yes.Text : yes.Text + " (%s)";
            Write();
            Display.Motion.Each(popup, "countdown", passed =>
            {
                left -= passed;
                Write();
                // True keeps the countdown running for another step; at 0 the popup is dismissed
                // and the answer is "".
                if (left > 0) return true;
                popup.Dismiss();
                return false;
            });

            // Rounds up, so 2.3 seconds left shows 3, and 0 appears when the time is over.
            void Write() => yes.Text = text.Replace("%s", $"{Math.Max(0, Math.Ceiling(left)):0}");
        }
    }

    static float Wide(string text) => new Paragraph(text, new TextStyle(17, 24, 500)).Size.Width;

    /// <summary>
    /// Reads a value as text. A missing key, a JSON null, an object or an array gives "", never
    /// null, so callers test the length; a number comes as its digits.
    /// </summary>
    static string Text(JObject from, string key) => from[key] is JValue { Value: not null } value ? value.ToString() : "";

    /// <summary>The icon of the choice that holds now.</summary>
    internal const string Chosen = "check";

    /// <summary>Offers choices from below; answers the chosen one's place, or -1.</summary>
    public Task<int> Choose(string title, IReadOnlyList<(string Text, string Icon, SKColor Colour)> choices)
    {
        var answer = new TaskCompletionSource<int>(TaskCreationOptions.RunContinuationsAsynchronously);
        Popup popup = null;
        var list = new Stack { Fill = SKColors.White, Corner = Theme.CardCorner, Clips = true };
        for (var i = 0; i < choices.Count; i++)
        {
            var (text, icon, colour) = choices[i];
            // A copy for the tap handler: the loop's variable is shared by all rows and would have
            // reached choices.Count by the time of a tap.
            var index = i;
            if (i > 0) list.Add(new View { Height = 1, Fill = Theme.Faint.WithAlpha(130), Margin = (18, 0) });
            list.Add(new Stack
            {
                Name = text, Sideways = true, Gap = 14, Height = 56, Padding = (18, 0), Springy = false,
                Tapped = () =>
                {
                    // Set before the popup leaves, so the place counts and not the -1 of a
                    // dismissal.
                    answer.TrySetResult(index);
                    popup.Leave();
                },
            }.Add(icon is null or Chosen ? null : new Icon(icon, 22, colour), new Label(text, new TextStyle(16, 22, 500), colour, lines: 1) { Down = Align.Centre, Grow = 1 },
                icon == Chosen ? new Icon(icon, 22, Theme.Coral, 2.6f) : null));
        }
        // Cancel dismisses like any other way of giving up, so one handler answers -1 for all of
        // them.
        popup = new Popup(Sheet(title, list, Buttons.Quiet(Say.Of("phone_cancel"), () => popup.Dismiss(), "SheetCancel")), true) { Dismissed = () => answer.TrySetResult(-1) };
        Show(popup);
        return answer.Task;
    }

    /// <summary>The inside of a sheet: a grip, a title, and what follows.</summary>
    internal static View Sheet(string title, params ReadOnlySpan<View> content) => new Stack { Gap = 14, Padding = (18, 10, 18, 26) }
        .Add(new View { Width = 42, Height = 5, Corner = 2.5f, Fill = Theme.Faint, Across = Align.Centre },
            string.IsNullOrEmpty(title) ? null : new Label(title, Theme.Heading, align: Align.Centre, lines: 2))
        .Add(content);
}
