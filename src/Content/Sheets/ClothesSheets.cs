/*
 * Draws each piece of the wardrobe on a figure, one sheet for each kind, and then a last sheet
 * that shows clothes in several poses. The kind of a piece is read from the start of its name, up
 * to the first underscore.
 */
using System.Linq;
using Content.Avatar;

namespace Content.Sheets;

/// <summary>Every piece of the wardrobe on somebody, a sheet for each kind.</summary>
static class ClothesSheets
{
    /// <summary>
    /// Slot is the start of the piece names, View the part of the figure that Portrait draws.
    /// </summary>
    static readonly (string Slot, string Title, string View)[] kinds =
    [
        ("top", "Tops", "top"), ("bottom", "Bottoms", "hips"), ("suit", "Outfits", "front"), ("shoes", "Shoes", "feet"), ("hair", "Hair", "face"),
        ("hat", "Hats", "face"), ("glasses", "Glasses", "face"), ("eyes", "Eyes", "face"), ("brows", "Brows", "face"),
    ];

    public static void Make(string repository, string folder)
    {
        // Prepares all the pieces of these kinds in one go before any is drawn.
        Portrait.Prepare(AvatarLibrary.Names.Where(n => kinds.Any(k => n.StartsWith(k.Slot + "_"))));
        foreach (var (slot, title, view) in kinds)
        {
            var pieces = AvatarLibrary.Names.Where(n => n.StartsWith(slot + "_")).ToArray();
            var board = new Board(title, pieces.Length > 12 ? 7 : 4, 300, 360);
            // Brows and hats have a figure of their own; the other kinds are put on "mia".
            foreach (string piece in pieces)
                board.Add(Portrait.Title(piece), Portrait.Draw(Looks.All[slot switch { "brows" => "ana", "hat" => "noa", _ => "mia" }].With(piece), view, "stand", 300, 360));
            board.Save($"{folder}/clothes {title.ToLowerInvariant()}.png");
        }
        // Needs no Prepare of its own, as tops, bottoms and suits are among the kinds above.
        Moving(folder);
    }

    /// <summary>One colour of each is enough to see whether it bends well.</summary>
    static void Moving(string folder)
    {
        string[] poses = ["walk", "sit", "up", "jump"];
        string[] pieces = [.. AvatarLibrary.Names.Where(n => n.StartsWith("top_") || n.StartsWith("bottom_") || n.StartsWith("suit_"))];
        // Four poses times three make 12 columns, so each row holds three pieces. A name that
        // continues another piece's name after an underscore counts as its colour and is left out:
        // with "top_a" there, "top_a_red" is skipped.
        var board = new Board("In movement", poses.Length * 3, 250, 340);
        foreach (string piece in pieces.Where(n => !pieces.Any(other => n.StartsWith(other + "_"))))
            foreach (string pose in poses)
                board.Add($"{Portrait.Title(piece)}, {pose}", Portrait.Draw(Looks.All["mia"].With(piece), "quarter", pose, 250, 340));
        board.Save($"{folder}/clothes in movement.png");
    }
}
