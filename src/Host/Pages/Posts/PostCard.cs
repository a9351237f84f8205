/*
 * Draws one post as a card. The constructor builds the whole tree once, with every part a post
 * might need, and Show fills it from a post and hides the parts that have nothing to say. Show
 * sets each part that depends on the post, so the same card can be filled again with another one.
 * ShowLikes updates the heart alone. The parts made public get no tap handlers here, which leaves
 * those to the card's user.
 */
using System;
using Host.Records;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>One post of the feed: who, what in the colour of its mood, a picture, and what it joins.</summary>
sealed class PostCard : Stack
{
    /// <summary>
    /// Half of this is the corner of both the portrait and the view behind it, which makes them
    /// round.
    /// </summary>
    const float Face = 46;

    public readonly View Writer, Bubble, Listen, Where, More;
    public readonly Label Called = new("", new TextStyle(16, 22, 600), lines: 1);
    public readonly Picture Photo = new(corner: 18) { Name = "Photo", Height = 210 };
    public readonly Tally Heart = new("Like", "heart"), Echoes = new("Echoes", "chat");
    public readonly MovingPicture Film = new() { Name = "Film", Height = 230, Corner = 18 };
    readonly Picture portrait = new(corner: Face / 2) { Fill = default };
    readonly Label when = new("", Theme.Small, Theme.Quiet, lines: 1), words = new("", new TextStyle(17, 24, 500)), translation = new("", Theme.Body, Theme.Quiet) { Name = "Translation" };
    readonly Label activity = new("", Theme.SmallStrong, lines: 1) { Down = Align.Centre };
    readonly Picture sign = new(corner: 12) { Width = 24, Height = 24, Fill = default, Down = Align.Centre };
    readonly Stack chip;
    readonly Icon voice = new("sound", 20) { Across = Align.Centre, Down = Align.Centre }, friends = new("people", 15, Theme.Quiet) { Down = Align.Centre };

    public PostCard()
    {
        Name = "Post";
        Gap = 12;
        Padding = (16, 16, 16, 12);
        Corner = Theme.CardCorner;
        Fill = SKColors.White;
        Shadow = Theme.Soft;
        // Heads are cut out.
        Writer = new View { Name = "Writer", Width = Face, Height = Face, Corner = Face / 2 }.Add(portrait);
        More = new View { Name = "More", Width = 36, Height = 36, Corner = 18, Down = Align.Start, Margin = (0, -4, -8, 0) }.Add(new Icon("more", 20, Theme.Quiet, 2.6f));
        // The negative margins move the button out of the text area into the bubble's padding. On
        // the right that is 46 - 44 = 2 from the edge, and below 12 - 10 = 2. Change the size,
        // these margins and the bubble's padding together, or words will run under the button.
        Listen = new View { Name = "Listen", Width = 44, Height = 44, Corner = 22, Across = Align.End, Down = Align.End, Margin = (0, -10, -44, -10) }.Add(voice);
        Bubble = new View { Name = "Bubble", Padding = (16, 12, 46, 12), Corners = [6, 20, 20, 20], StrokeWidth = 1.5f }.Add(new Stack { Gap = 5 }.Add(words, translation), Listen);
        chip = (Stack)new Stack { Name = "Activity", Sideways = true, Gap = 7, Height = 32, Corner = 16, Padding = (4, 0, 13, 0) }.Add(sign, activity);
        // The name above it has a finger of its own.
        Where = new Stack { Name = "Where", Sideways = true, Gap = 5, LetsThrough = at => at.Y < 0 }.Add(friends, when);
        // In the last row the empty growing view takes up the spare width, so the two tallies stay
        // at the right even when the activity chip is hidden.
        Add(new Stack { Sideways = true, Gap = 12 }.Add(
                Writer, new Stack { Gap = 1, Grow = 1, Down = Align.Centre }.Add(Called, Where), More),
            Bubble, Film, Photo,
            new Stack { Sideways = true }.Add(chip, new View { Grow = 1 }, Echoes, Heart));
    }

    public void Show(Post post, DateTimeOffset now)
    {
        // One mood colour, mixed with white in different amounts, tints the portrait's ground, the
        // bubble and the film's ground; mixed with ink it colours the sound icon.
        var colour = MoodColours.Of(post.Colour);
        portrait.Source = post.Face;
        Writer.Fill = Theme.Mix(SKColors.White, colour, 0.45f);
        Called.Text = post.Name;
        // The dot is added only with a place, so a post without one does not end in a loose
        // separator.
        when.Text = post.Place == "" ? Say.Ago(post.At, now) : Say.Ago(post.At, now) + " · " + post.Place;
        friends.Visible = post.IsForFriends;
        // A post without text shows a quieter hint to listen instead. It is seen only when there
        // is a voice, as the bubble is hidden when both are missing.
        words.Text = post.Text != "" ? post.Text : Say.Of("phone_post_listen");
        words.Colour = post.Text != "" ? Theme.Ink : Theme.Quiet;
        translation.Text = post.Translation;
        translation.Visible = post.Translation != "";
        Bubble.Visible = post.Text != "" || post.Voice != "";
        Bubble.Fill = Theme.Mix(SKColors.White, colour, 0.2f);
        Bubble.Stroke = Theme.Mix(SKColors.White, colour, 0.55f);
        Listen.Visible = post.Voice != "";
        voice.Colour = Theme.Mix(colour, Theme.Ink, 0.45f);
        Film.Visible = post.Film != "";
        Film.Source = post.Film;
        Film.Fill = Theme.Mix(SKColors.White, colour, 0.4f);
        Film.FillBelow = Theme.Mix(SKColors.White, colour, 0.12f);
        Photo.Visible = post.Picture != "";
        Photo.Source = post.Picture;
        chip.Visible = post.Activity != "";
        // The chip takes the activity's own colour, not the mood's, with Blush as the fallback.
        chip.Fill = Theme.Tint(Theme.Parse(post.ActivityColour, Theme.Blush), 0.2f);
        sign.Source = post.ActivityPicture;
        activity.Text = post.Activity;
        // Only what avatars act out can be answered so.
        Echoes.Visible = post.Colour != "";
        Echoes.Number = post.Echoes;
        ShowLikes(post);
        // Has to come last: the texts and the visible parts set above change how high the card is.
        Relayout();
    }

    /// <summary>
    /// Apart from Show so that a like can be shown without filling the whole card again. It does
    /// not lay the card out itself.
    /// </summary>
    public void ShowLikes(Post post) => (Heart.Number, Heart.IsFull) = (post.Likes, post.IsLiked);
}
