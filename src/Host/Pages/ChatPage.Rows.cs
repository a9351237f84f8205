/*
 * Measures and fills the rows of the chat, one for each message and one more, past the end, for
 * the sign that the partner is typing. HeightOf works out a row's height without a view, and Fill
 * then dresses a Row for the same index, so sizes and paddings must agree in both. WhatATapDoes
 * chooses what the bubble answers to a tap.
 */
using System;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// How each message looks.
public sealed partial class ChatPage
{
    float HeightOf(int index, float width)
    {
        if (index >= messages.Count) return 42;
        var message = messages[index];
        if (message.Photo != null) return message.Sticker ? StickerHeight : PhotoHeight;
        // The numbers are the paddings Fill sets: a note has 14 at each side and 8 above and
        // below, so 28 and 16; words have 16 and 10, so 32 and 20.
        return message.Note ? new Paragraph(message.Text, Theme.SmallStrong, Widest - 28).Size.Height + 16 : new Paragraph(message.Text, style, Widest - 32).Size.Height + 20;
    }

    /// <summary>
    /// Sets each changing property for every kind of line, so nothing depends on what the row
    /// showed before.
    /// </summary>
    void Fill(View view, int index)
    {
        var (row, message) = ((Row)view, index < messages.Count ? messages[index] : null);
        var (bubble, words, photo) = (row.Bubble, row.Said, row.Photo);
        photo.Source = message?.Photo is { } kept ? Screen.AddressOf?.Invoke(kept) : null;
        photo.Visible = message?.Photo != null;
        // A photo's line is marked as a note too, but must not look like one, so only notes
        // without a photo count here.
        var (mine, note, frame) = (message?.Mine == true, message is { Note: true, Photo: null }, message is { Sticker: false });
        words.Text = message?.Text ?? "";
        words.Visible = message is { Photo: null };
        words.Style = note ? Theme.SmallStrong : style;
        words.Colour = note ? Theme.Quiet : mine ? SKColors.White : Theme.Ink;
        row.Typing.Visible = message == null;
        photo.Whole = !frame;
        // The 12 are the bubble's padding of 6 on both sides.
        photo.Width = photo.Height = (frame ? PhotoHeight : StickerHeight) - 12;
        photo.Fill = frame ? Theme.Mix(Theme.Blush, SKColors.White, 0.3f) : default;
        bubble.MaxWidth = Widest;
        bubble.Padding = photo.Visible ? (6, 6) : note ? (14, 8) : (16, 10);
        bubble.Fill = photo.Visible ? frame ? SKColors.White : default
            : note ? Theme.Mix(Theme.Blush, SKColors.White, 0.35f) : mine ? Theme.Coral : SKColors.White;
        bubble.Shadow = note || !frame ? null : Theme.Soft;
        bubble.Corners = note ? [17, 17, 17, 17] : mine ? [20, 20, 5, 20] : [20, 20, 20, 5];
        // A note stands in the middle, unless its action can be repeated: then its side tells
        // whose it was.
        bubble.Across = note && message.Action == null ? Align.Centre : mine ? Align.End : Align.Start;
        bubble.Tapped = WhatATapDoes(message, photo);
        // A line without a positive id offers nothing when held.
        bubble.Held = message is { Id: > 0 } ? () => Offer(message) : null;
        row.Relayout();
        bubble.Relayout();
    }

    /// <summary>
    /// The first match wins, so the order matters: a photo of a place that links to a room leads to
    /// the room, not to the large picture.
    /// </summary>
    Action WhatATapDoes(ChatLine message, Picture photo) => message switch
    {
        null => null,
        { Room: { } room } => () => Screen.Push(new RoomPage(room == Screen.MyId ? null : room)),
        { Board: { } board } => () => Screen.Push(BoardGamePage.Into(board)),
        { Photo: not null, Sticker: true } => null,
        { Photo: not null } => () => Screen.Push(new PicturePage(new JArray(photo.Source))),
        { Echo: { } echo } => () => ShowEcho(message.Mine, echo),
        { Action: { } action } when stage != null => () => stage.Repeat(message.Mine ? Screen.MyId : who.Id, action),
        _ => null,
    };

    sealed class Row : View
    {
        public readonly View Bubble = new() { Padding = (16, 10), Shadow = Theme.Soft };
        public readonly Label Said = new("", style);
        public readonly Spinner Typing = new(22) { Visible = false };
        public readonly Picture Photo = new(corner: 16) { Name = "Photo", Visible = false };

        public Row() => Add(Bubble.Add(Said, Typing, Photo));
    }
}
