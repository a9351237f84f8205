/*
 * Lays out a question and two answers as centred text fields on a white card, and leaves reading
 * them to whoever holds the card.
 */
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A question with two answers to write.</summary>
sealed class VoteCard : Stack
{
    /// <summary>
    /// Public, so that the owner reads what was written straight from the three fields.
    /// </summary>
    public readonly TextField Title = Line(Say.Of("phone_vote_ask"), "VoteTitle", new TextStyle(17, 23, 500), SKColors.Transparent);
    public readonly TextField First = Line(Say.Of("phone_vote_first"), "VoteFirst", Theme.Body, Theme.Tint(Theme.Mint));
    public readonly TextField Second = Line(Say.Of("phone_vote_second"), "VoteSecond", Theme.Body, Theme.Tint(Theme.Sky));

    public VoteCard()
    {
        Name = "Vote";
        Gap = Theme.Gap;
        Padding = 12;
        Fill = SKColors.White;
        Corner = Theme.CardCorner;
        Shadow = Theme.Soft;
        Pack = Align.Centre;
        Add(Title, First, Second);
    }

    /// <summary>
    /// One limit for the question and both answers alike.
    /// </summary>
    public void Limit(int most) => Title.MaxLength = First.MaxLength = Second.MaxLength = most;

    /// <summary>
    /// Static because the field initialisers call it, and those can't use the instance.
    /// </summary>
    static TextField Line(string hint, string name, TextStyle style, SKColor fill) => new(hint)
    {
        Name = name, Style = style, Fill = fill, Corner = 16, Padding = (14, 9), TextAlign = Align.Centre,
    };
}
