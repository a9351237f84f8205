/*
 * Builds a board for notes, the note that goes on it and a board for a line of writing. Make gives
 * each its shape, while the overridden properties say where notes, sign and writing belong. Those
 * places lie slightly before the surfaces that Make builds, so both must be moved together.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>Friends leave notes on it.</summary>
sealed class NoteBoard() : Furniture("board_notes", "Note board", "留言板", "picture", 40, 7, 5, 1)
{
    /// <summary>
    /// The grid behind Pins. Dividing i gives the row and its remainder the column: i = 5 is row 1,
    /// column 1, at (.19, -.195) with a tilt of 1.4. Tilts run from -5 to 4.6.
    /// </summary>
    const int Columns = 4, Rows = 2;

    public override bool Hangs => true;
    public override string Kind => "messageboard";

    /// <summary>Whose it is.</summary>
    public override Vector3? Sign => new(0, -.572f, .094f);
    public override float SignSize => .8f;

    // Whoever looks at it has x on the left.
    public override IReadOnlyList<(Vector3 Place, float Tilt)> Pins =>
        [.. Enumerable.Range(0, Columns * Rows).Select(i => (new Vector3(.57f - i % Columns * .38f, .215f - i / Columns * .41f, .046f), i * 5 % 7 * 1.6f - 5))];

    protected override void Make()
    {
        Board(new(0, 0, .02f), new(.8f, .55f, .02f), Tints.Cream, .01f, .05f);
        foreach (int side in new[] { -1, 1 })
        {
            Board(new(side * .82f, 0, .035f), new(.04f, .6f, .035f), Tints.Wood, .018f, .3f);
            Board(new(0, side * .56f, .034f), new(.8f, .04f, .034f), Tints.Wood, .018f, .3f);
        }
        // The plate under the sign: its front is at .09, and Sign lies .004 before it.
        Board(new(0, -.572f, .078f), new(.42f, .052f, .012f), 0x7A5A4C, .012f, .3f);
        // One slanting capsule, thick above and thin below, makes half a heart; its mirror image
        // makes the other half.
        Field heart = Fields.Blend(.02f, Fields.Mirror(Fields.Capsule(new(.035f, .575f, .075f), new(.004f, .53f, .075f), .036f, .02f)));
        Add(heart, Tints.Coral, new(0, .56f, .075f), new(.1f, .08f, .05f), 160, .4f, .012f);
    }
}

/// <summary>One of them. Its paper takes any colour.</summary>
sealed class NotePaper() : Furniture("qv_kj_notes_001_mod", "Note", "便签", "", 0, 2, 1, 1)
{
    public override string Kind => "note";

    // Paper is light all over.
    protected override float Ground(Vector3 p) => 1;

    protected override void Make()
    {
        Board(new(0, 0, .004f), new(.18f, .18f, .004f), 0xFFFFFF, .002f, .05f);
        // The third line is shorter but keeps the edge at x = .115, which is on the left for
        // whoever reads it, like the end of a paragraph.
        for (int i = 0; i < 3; i++)
            Board(new(i == 2 ? .03f : 0, .045f - i * .065f, .0085f), new(i == 2 ? .085f : .115f, .01f, .001f), 0xC9BCC0, 0, 0);
        Add(Fields.Sphere(new(0, .142f, .018f), .024f), 0xF2776B, new(0, .142f, .018f), new(.04f), 70, .5f, .01f);
    }
}

/// <summary>Its owner writes a line on it for all to read.</summary>
sealed class WordBoard() : Furniture("board_words", "Word board", "留言牌", "picture", 35, 6, 4, 1)
{
    const float Wide = .62f, High = .36f;

    public override bool Hangs => true;
    public override (int Type, string How) Function => (10, "");
    /// <summary>
    /// Wide and High are half sizes. The area floats .006 before the cream board.
    /// </summary>
    public override Writing Writing => new(new(0, -.04f, .046f), Wide, High);

    protected override void Make()
    {
        Board(new(0, -.04f, .02f), new(Wide + .02f, High + .02f, .02f), Tints.Cream, .01f, .05f);
        foreach (int side in new[] { -1, 1 })
        {
            Board(new(side * (Wide + .03f), -.04f, .035f), new(.035f, High + .065f, .035f), Tints.Mint, .016f, .35f);
            // The -.04 stays outside the product because the whole board hangs that much lower:
            // the rails come to .35 and -.43.
            Board(new(0, side * (High + .03f) - .04f, .034f), new(Wide, .035f, .034f), Tints.Mint, .016f, .35f);
            // Both strings start inside the upper rail and meet at the nail, whose height is
            // fixed. A greater High needs a higher nail.
            Add(Fields.Capsule(new(side * .3f, High + .02f, .03f), new(0, .475f, .02f), .012f, .012f), Tints.DarkWood, new(side * .15f, .43f, .025f), new(.18f, .07f, .03f), 60, .2f, .01f);
        }
        Add(Fields.Sphere(new(0, .475f, .025f), .022f), Tints.Sun, new(0, .475f, .025f), new(.03f), 60, .5f, .008f);
    }
}
