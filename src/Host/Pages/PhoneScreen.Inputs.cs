/*
 * Gives the 3D part native text input in two forms. Input keeps fields and vote cards in native,
 * keyed by kind and id, and creates, changes, reads or removes them as the request's type says;
 * what is typed in a field goes back through Tell. ShowInputBar puts up one bar at a time, held in
 * inputBar, and reports to the scene through Guest or, for a talk among several, sends the lines
 * with TalkIn. The bar's handlers compare themselves with inputBar to learn whether they still
 * count, so that field has to change before focus or views do.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

public sealed partial class PhoneScreen
{
    /// <summary>What is half written where several talk. Such a talk is over after a new start.</summary>
    readonly Drafts lines = new();

    /// <summary>
    /// The bar that holds now, or null. Handlers of an earlier bar recognise by it that their time
    /// is over.
    /// </summary>
    InputBar inputBar;

    /// <summary>Lets a field follow a talk among several: however often something comes between, its words are there again until they have arrived.</summary>
    /// <returns>Sends them.</returns>
    internal Action<string> TalkIn(TextField field, string talk, string path, Func<string, JObject> message)
    {
        // The signed-in id is part of the key, so two accounts in the same talk don't share a
        // draft.
        var draft = $"{MyId} {talk}";
        lines.Follow(field, draft);
        return words =>
        {
            // Taken before the request leaves; the returned callback is told later whether the
            // words arrived, which a null answer denies.
            var sent = lines.Send(draft);
            Ask(path, message(words), answer =>
            {
                if (answer == null) Toast(Say.Of("phone_not_sent"));
                sent(answer != null);
            });
        };
    }

    /// <summary>
    /// Carries out one request for a native input. "get_text" returns an object, everything else
    /// null. Apart from "alloc", a request for an id that isn't there does nothing.
    /// </summary>
    JToken Input(string kind, JObject request)
    {
        var key = (kind, Id(request));
        var view = native.GetValueOrDefault(key);
        var properties = request["properties"] as JObject;
        switch (Text(request, "type"))
        {
            case "alloc":
                // A second "alloc" with the same key replaces the view; without this the old one
                // would stay on the screen with nothing in native leading to it.
                view?.RemoveSelf();
                native[key] = view = kind == "vote_widget" ? new VoteCard() : Field(kind == "bubbleInput_widget");
                widgets.Add(view);
                Fill(view, properties);
                if (request.Get<bool?>("keybord_show") == true) Display.SetFocus(FirstField(view));
                break;
            case "update" when view != null:
                Fill(view, properties);
                break;
            case "show" when view != null:
                view.Visible = true;
                if (request.Get<bool?>("keybord_show") == true) Display.SetFocus(FirstField(view));
                break;
            case "hide" when view != null:
                // Focus is given up while the view is still in place, so the keyboard doesn't go
                // on writing into a hidden field.
                Unfocus(view);
                view.Visible = false;
                break;
            case "showKeybord" when view != null: Display.SetFocus(FirstField(view)); break;
            case "hideKeybord" when view != null: Unfocus(view); break;
            case "get_text" when view is VoteCard vote:
                return new JObject
                {
                    ["title_input_text"] = vote.Title.Text, ["option1_input_text"] = vote.First.Text, ["option2_input_text"] = vote.Second.Text,
                };
            case "get_text" when view is TextField field:
                return new JObject { ["input_text"] = field.Text, ["input_count"] = field.Count };
            case "delete" when view != null:
                Unfocus(view);
                view.RemoveSelf();
                native.Remove(key);
                break;
        }
        return null;
    }

    /// <summary>
    /// Searches depth first and answers the view itself if it is a field: for a vote card the first
    /// field among its children, or null if there is none.
    /// </summary>
    static TextField FirstField(View view) => view as TextField ?? view.Children.Select(FirstField).FirstOrDefault(f => f != null);

    /// <summary>
    /// Drops the focus if it lies within this view; a field elsewhere keeps the keyboard.
    /// </summary>
    void Unfocus(View view)
    {
        if (Display.Focus is { } focus && Holds(view, focus)) Display.SetFocus(null);
    }

    TextField Field(bool bubble)
    {
        var field = new TextField(oneLine: false) { Name = "Input", Padding = bubble ? (16, 12) : default(Edges) };
        if (bubble)
        {
            field.Fill = SKColors.White;
            field.Corner = 20;
            field.Shadow = Theme.Soft;
        }
        field.Changed = () => Tell("kInputWidgetTextChangedNotification", new JObject { ["input_text"] = field.Text, ["input_count"] = field.Count });
        field.Full = () => Tell("kInputWidgetMaxLimitNotification");
        // The scene counts in pixels, the field in points.
        field.HeightChanged = height => Tell("kInputWidgetHeightChangedNotification", new JObject { ["textView_height"] = height * Display.PixelsPerPoint });
        return field;
    }

    /// <summary>
    /// Applies a set of properties to a field or a vote card. Null changes nothing, but in a given
    /// set several missing entries fall back to defaults: no "max_length" means 0, no "placeholder"
    /// an empty one, no "text_alignment" the start.
    /// </summary>
    void Fill(View view, JObject properties)
    {
        if (properties == null) return;
        PlaceAt(view, properties["frame"] as JObject);
        if (view is VoteCard vote)
        {
            // Text is replaced when the request really carries a string, so an update without it
            // keeps what the person has written, while "" clears it.
            if (properties["input_text"]?.Type == JTokenType.String) vote.Title.Text = Text(properties, "input_text");
            vote.Limit(properties.Get<int?>("max_length") ?? 0);
            return;
        }
        var field = (TextField)view;
        field.MaxLength = properties.Get<int?>("max_length") ?? 0;
        if (properties["input_text"]?.Type == JTokenType.String) field.Text = Text(properties, "input_text");
        if (properties["font"] is JObject font)
        {
            field.Colour = Theme.Parse(Text(font, "color"), Theme.Ink);
            // A missing, zero or negative size becomes 15, others are held between 6 and 120. The
            // line is 1.4 times as high: 15 gives 21, 20 gives 28.
            var size = font.Get<float?>("size") is float given and > 0 ? Math.Clamp(given, 6, 120) : 15;
            field.Style = new TextStyle(size, MathF.Round(size * 1.4f), Text(font, "style") is "Bold" or "Medium" or "SemiBold" ? 500 : 400);
        }
        if (properties["placeholderFont"] is JObject hint) field.PlaceholderColour = Theme.Parse(Text(hint, "color"), Theme.Quiet);
        field.Placeholder = Text(properties, "placeholder");
        field.TextAlign = Text(properties, "text_alignment") switch { "center" => Align.Centre, "end" => Align.End, _ => Align.Start };
        field.Editor.OneLine = properties.Get<bool?>("canWrap") == false || properties.Get<int?>("num_line") == 1;
        // In a single line, Enter has no line break to make and puts the keyboard away instead.
        field.Entered = field.Editor.OneLine ? () => Display.SetFocus(null) : null;
        if (Text(properties, "backgroundColor") is { Length: > 0 } colour) field.Fill = Theme.Parse(colour, SKColors.Transparent);
        if (properties.Get<bool?>("dynamicHeight") == true)
        {
            field.MinHeight = field.Height;
            field.Height = float.NaN;
        }
        else if (properties.Get<bool?>("textVerticalAlignment") == true && field.Editor.OneLine)
            field.Padding = (field.Padding.Left, Math.Max(0, (field.Height - field.Style.Line) / 2));
        field.Relayout();
    }

    /// <summary>The bar above the keyboard with which a 3D page asks for a line of text.</summary>
    void ShowInputBar(JObject request)
    {
        inputBar?.RemoveSelf();
        var id = Text(request, "businessId");
        var most = request.Get<int?>("maxLength") ?? -1;
        // A missing or negative "maxLength" becomes 0, InputBar's own default. inputBar changes
        // here, before the focus moves, so that a former bar's Look sees it is replaced and lets
        // go of the event.
        var bar = inputBar = new InputBar(Text(request, "textValue"), Math.Max(0, most), request.Get<int?>("minLength") ?? 1);
        // Text given at the start counts as already there and isn't reported as newly typed.
        var count = bar.Field.Count;
        var group = Text(request, "groupId") ?? "";
        if (group.Length == 0)
            bar.Field.Changed = () =>
            {
                Sync("KeyBoardInputSync", false);
                TellCaret();
            };
        // Of a talk among several: each line goes there, and the next one can be written.
        if (group.Length > 0)
            bar.Sent = TalkIn(bar.Field, group, "phone/group/send", line => new JObject { ["group"] = group, ["kind"] = "RC:TxtMsg", ["content"] = new JObject { ["content"] = line } });
        else bar.Sent = _ => End(false);
        widgets.Add(bar);
        Display.SetFocus(bar.Field);
        Display.FocusChanged += Look;
        TellInputHeight();

        // The keyboard may walk on to the bar's own button.
        void Look()
        {
            // A bar that was replaced or hidden unsubscribes at the next change of focus. For the
            // current one, focus that leaves the bar means the person gave up.
            if (inputBar != bar) Display.FocusChanged -= Look;
            else if (Display.Focus == null || !Holds(bar, Display.Focus)) End(true);
        }

        // Where the 3D part may let letters fly from.
        void TellCaret()
        {
            // From 3 to 5 characters reports 2; from 5 to 4 reports nothing, but the new count is
            // still kept for the next comparison.
            var (added, caret) = (bar.Field.Count - count, bar.Field.CaretOnScreen);
            count = bar.Field.Count;
            if (added > 0)
                _ = Guest?.Call("SpeechAndKeyBoardSyncService", "KeyboardCursorSync", new JObject
                {
                    ["id"] = id, ["changeText"] = "", ["changeTextCount"] = added, ["cursorPositionX"] = ToPixels(caret.MidX), ["cursorPositionY"] = ToPixels(caret.MidY),
                });
        }

        void Sync(string action, bool cancelled)
        {
            // The text is read from the field as it stands, untrimmed, and not from what Sent was
            // given.
            var body = new JObject
            {
                ["id"] = id, ["inputText"] = bar.Field.Text, ["textLanguage"] = CultureInfo.CurrentUICulture.TwoLetterISOLanguageName, ["textCount"] = bar.Field.Count,
            };
            if (action == "KeyBoardCloseSync") body["isCancel"] = cancelled;
            _ = Guest?.Call("SpeechAndKeyBoardSyncService", action, body);
        }

        void End(bool cancelled)
        {
            // Clearing inputBar before the bar is removed makes a second call stop here, should
            // the removal move the focus and bring Look back to End.
            if (inputBar != bar) return;
            inputBar = null;
            if (group.Length == 0) Sync("KeyBoardCloseSync", cancelled);
            bar.RemoveSelf();
            TellInputHeight();
        }
    }

    /// <summary>
    /// Takes the bar away at the scene's side's wish: unlike End it sends no "KeyBoardCloseSync",
    /// just the new height.
    /// </summary>
    void HideInputBar()
    {
        if (inputBar is not { } bar) return;
        inputBar = null;
        bar.RemoveSelf();
        TellInputHeight();
    }

    /// <summary>What the bar takes of the 3D page; it is more pixels in a larger window.</summary>
    void TellInputHeight() => Tell("kKeyboardAndInputBarHeightUpdate", new JObject { ["height"] = inputBar == null ? 0 : ToPixels(InputBar.Tall + 60) });
}
