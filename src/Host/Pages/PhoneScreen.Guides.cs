/*
 * Shows three kinds of help that the 3D part asks for: a guide sheet, a dialog of pictures with
 * text, and a short-lived bubble. The sheet and the dialog are popups and go through Show, while
 * the bubble is a plain view among the widgets, registered in native under its id. Guide is the
 * one that hands back an answer, through a task that ends when the person confirms or dismisses.
 */
using System;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

public sealed partial class PhoneScreen
{
    /// <summary>
    /// Remembered so that the next image dialog can send this one away; it keeps its value after
    /// the dialog has closed.
    /// </summary>
    Popup imageDialog;

    /// <summary>Turns text keys of the 3D part into words; keys stay as they are without it.</summary>
    public Func<string, string> Localize = key => key;

    /// <summary>
    /// Answers "confirm" for the button and "" when the sheet is dismissed. TrySetResult lets the
    /// first answer stand, so a later dismissal can't overwrite it.
    /// </summary>
    Task<JToken> Guide(JObject request)
    {
        var answer = new TaskCompletionSource<JToken>(TaskCreationOptions.RunContinuationsAsynchronously);
        Popup popup = null;
        var button = Text(request, "conformButton");
        popup = new Popup(Sheet(null,
            new Scenery { Height = 190, Corner = Theme.CardCorner, Clips = true },
            new Label(Text(request, "title"), new TextStyle(22, 29, 600), align: Align.Centre, lines: 3),
            new Label(Text(request, "summary"), Theme.Body, Theme.Quiet, Align.Centre, 8) { Margin = (8, 0, 8, 6) },
            Buttons.Main(button.Length > 0 ? button : Say.Of("phone_ok"), () =>
            {
                answer.TrySetResult("confirm");
                popup.Leave();
            }, "GuideConfirm")), true) { Dismissed = () => answer.TrySetResult("") };
        Show(popup);
        return answer.Task;
    }

    /// <summary>
    /// A missing "datas" gives a dialog without rows, and entries that aren't objects are skipped.
    /// The rows scroll within half the window's height, which keeps the button in reach however
    /// many there are.
    /// </summary>
    void ImageDialog(JObject request)
    {
        imageDialog?.Leave();
        var rows = new Stack { Gap = Theme.Space };
        foreach (var item in request["datas"] as JArray ?? [])
            if (item is JObject data)
                rows.Add(new Stack { Sideways = true, Gap = 14, Fill = Theme.Paper, Corner = 20, Padding = 10 }.Add(
                    new Picture(Text(data, "url"), 16) { Width = 68, Height = 68, Down = Align.Start },
                    new Stack { Gap = 2, Grow = 1, Down = Align.Centre }.Add(
                        new Label(Localize(Text(data, "titleKey")), Theme.Strong, lines: 2),
                        new Label(Localize(Text(data, "contentKey")), Theme.Small, Theme.Quiet, lines: 5))));
        Popup popup = null;
        popup = new Popup(new Stack { Name = "ImageDialog", Gap = 14, Width = Math.Min(330, Display.Points.Width - 40), Padding = (18, 24, 18, 20) }.Add(
            new Label(Localize(Text(request, "titleKey")), new TextStyle(20, 27, 600), align: Align.Centre, lines: 2),
            new Scroller { MaxHeight = Display.Points.Height * 0.5f }.Add(rows),
            Buttons.Main(Say.Of("phone_ok"), () => popup.Leave(), "ImageDialogClose")));
        imageDialog = popup;
        Show(popup);
    }

    /// <summary>
    /// A request first removes the bubble with the same id, so a repeated one replaces it. The
    /// types "hide", "delete" and "dismiss" end there; any other type, even an empty one, shows a
    /// new bubble.
    /// </summary>
    void Bubble(JObject request)
    {
        var key = ("bubble", Id(request));
        if (native.Remove(key, out var before)) before.RemoveSelf();
        if (Text(request, "type") is "hide" or "delete" or "dismiss") return;
        // An arrow at the top puts the bubble at the window's upper edge, otherwise it sits at the
        // lower one; the offsets then shift it from there.
        var up = Text(request, "arrowType").Contains("top", StringComparison.OrdinalIgnoreCase) || Text(request, "arrowType").Contains("up", StringComparison.OrdinalIgnoreCase);
        var bubble = new View
        {
            Name = "GuideBubble", Fill = Theme.Ink, Corner = 18, Padding = (16, 10), MaxWidth = 260, Across = Align.Centre, Down = up ? Align.Start : Align.End,
            Margin = (20, Theme.StatusBar + 20, 20, 40),
        }.Add(new Label(Text(request, "content"), Theme.Strong, SKColors.White, Align.Centre, 5));
        bubble.X = request.Get<float?>("horizontalOffset") ?? 0;
        bubble.Y = request.Get<float?>("verticalOffset") ?? 0;
        bubble.Tapped = () =>
        {
            native.Remove(key);
            bubble.RemoveSelf();
        };
        native[key] = bubble;
        widgets.Add(bubble);
        Display.Motion.Spring(bubble, "pop", 0.8f, s => bubble.Scale = s, 1, 0.35f, 0.6f);
        // After six seconds the bubble goes the same way as by a tap, leaving both native and the
        // widgets.
        Display.Motion.After(bubble, "end", 6, bubble.Tapped);
    }
}
