/*
 * Shows every picture named anywhere in the JSON it is given, side by side in a sideways scroller.
 * The constructor collects the addresses once; Build makes a picture as wide as the screen for
 * each, and a second button if the caller's showType offers removing or keeping.
 */
using System.Collections.Generic;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Pictures at full size, one beside the other.</summary>
public sealed class PicturePage : Page
{
    readonly List<string> pictures = [];

    readonly string offers;

    public PicturePage(JToken parameters)
    {
        Collect(parameters);
        // Null when the parameters are an array, as from the photo wall; the switch in Build then
        // adds no second button.
        offers = (parameters as JObject)?.Get("showType", "");
    }

    public override bool IsDark => true;

    void Collect(JToken from)
    {
        // Walks nested objects and arrays in document order and takes each address once. A bare
        // string is no container and yields nothing, so callers wrap a single address in an array.
        foreach (var value in (from as JContainer)?.DescendantsAndSelf() ?? [])
            if (value is JValue { Type: JTokenType.String } text && LooksLikePicture((string)text) && !pictures.Contains((string)text)) pictures.Add((string)text);
    }

    /// <summary>
    /// Web and file addresses count without an ending. A plain path needs a dot after its last
    /// slash: /a/c.png passes, /a.b/c does not.
    /// </summary>
    static bool LooksLikePicture(string text) =>
        text.StartsWith("http://") || text.StartsWith("https://") || text.StartsWith("file://") || text.StartsWith('/') && text.LastIndexOf('.') > text.LastIndexOf('/');

    protected override View Build()
    {
        var row = new Stack { Sideways = true };
        foreach (var source in pictures)
            row.Add(new Picture(source) { Whole = true, Fill = default, Width = Screen.Display.Points.Width });
        return new View { Name = "PicturePage", Fill = new SKColor(0x26, 0x1B, 0x26), Solid = true }.Add(
            new Scroller(true) { Fades = false }.Add(row),
            new View { Padding = (18, Theme.HeaderTop, 18, 0) }.Add(At(Buttons.Round("close", () => Close(), "Back")), offers switch
            {
                "more" => At(Buttons.Round("trash", Remove, "RemovePicture"), Align.End),
                "download" => At(Buttons.Round("album", Keep, "KeepPicture"), Align.End),
                _ => null,
            }));
    }

    static View At(View button, Align across = Align.Start)
    {
        (button.Across, button.Down) = (across, Align.Start);
        return button;
    }

    /// <summary>Takes it out of the post that is being written.</summary>
    void Remove()
    {
        Screen.Guest?.Call("ShowOffService", "BubblePicDelect");
        Close();
    }

    void Keep()
    {
        // Keeps all the pictures of the page, not just the one in view, with a message for each.
        foreach (var source in pictures)
            Pictures.Get(source, Screen.Display, picture =>
            {
                // A picture that did not load leaves data null, which ends in the message of
                // failure.
                using var data = picture?.Encode(SKEncodedImageFormat.Png, 90);
                var kept = data != null && Album.Keep(Screen.Options, data.ToArray());
                Screen.Toast(Say.Of(kept ? "phone_photo_kept" : "phone_failed"));
            });
    }
}
