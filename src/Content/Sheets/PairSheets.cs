/*
 * Draws each couple that has a card at eight moments of its clip and saves all of them on one
 * board, pairs.png.
 */
using System.IO;
using System.Linq;
using Content.Animation;
using Content.Chat;
using Content.Skills;

namespace Content.Sheets;

/// <summary>What two do with each other, moment by moment, as a chat shows it.</summary>
static class PairSheets
{
    const int Moments = 8, Size = 230;

    public static void Make(string repository, string folder)
    {
        // A problem in any clip stops the run. The first clip of a name is kept, since
        // ToDictionary would throw on a second.
        var clips = AvatarClips.Read(repository, (file, line, problem) => throw new InvalidDataException($"{file}:{line}: {problem}")).DistinctBy(c => c.Name).ToDictionary(c => c.Name);
        var pictures = new CardPictures();
        var board = new Board("For two", Moments, Size, Size);
        foreach (var pair in Couple.All(repository, clips).Where(p => p.Card != null))
            for (int i = 0; i < Moments; i++)
            {
                // The middle of each eighth of the clip: 4 s gives 0.25, 0.75 and so on to 3.75.
                float second = pair.Left.Length * (i + .5f) / Moments;
                board.Add($"{pair.Id["together_".Length..]} {second:0.0}", pictures.Draw(pair.At(second, pair.Card[2], pair.Card[3]), Size, Size, isWhole: i % 2 == 0));
            }
        board.Save($"{folder}/pairs.png");
    }
}
