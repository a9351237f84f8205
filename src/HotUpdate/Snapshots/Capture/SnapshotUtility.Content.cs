/*
 * Finds the box around what a picture shows, as inclusive indexes. FindContent walks inward from
 * the bottom, top, left and right until a line holds content, with the test for content passed in.
 * TryFindContent runs it on block averages and scales the box back to pixels, while CalcCameraSize
 * calls CalcBbox2d on single pixels.
 */
using System;

// What a picture shows, as a box of columns and rows counted from the lower left.
public static partial class SnapshotUtility
{
    /// <summary>
    /// Times 255 this is about 249.9: a channel of 249 is below it, one of 250 isn't.
    /// </summary>
    const float AlmostWhite = 0.98f;

    /// <summary>Content is whatever isn't fully transparent.</summary>
    public static (int Left, int Right, int Bottom, int Top, bool Found) CalcBbox2d(uint[] pixels, int width, int height) =>
        FindContent(pixels, width, height, static p => p >> 24 > 0);

    /// <summary>Content is whatever isn't white.</summary>
    public static (int Left, int Right, int Bottom, int Top, bool Found) CalcBbox2dWhite(uint[] pixels, int width, int height) =>
        FindContent(pixels, width, height, static p => (p & 255) < AlmostWhite * 255 && (p >> 16 & 255) < AlmostWhite * 255);

    // Neither the first row nor the first column alone makes a box.
    static (int, int, int, int, bool) FindContent(uint[] pixels, int width, int height, Func<uint, bool> isContent)
    {
        bool InRow(int y) => Any(y * width, 1, width);
        bool InColumn(int x) => Any(x, width, height);
        bool Any(int at, int step, int count)
        {
            for (; count > 0; count--, at += step)
                if (isContent(pixels[at]))
                    return true;
            return false;
        }

        int bottom = 0, top = height - 1, left = 0, right = width - 1;
        while (bottom < height && !InRow(bottom))
            bottom++;
        // Also the way out for a height or width of zero, as with a picture smaller than one
        // block.
        if (bottom == height)
            return (-1, -1, -1, -1, false);
        while (top > 0 && !InRow(top))
            top--;
        if (top == 0)
            return (-1, -1, bottom, -1, false);
        // Needs no bound: a row with content was found, so some column has it too.
        while (!InColumn(left))
            left++;
        while (right > 0 && !InColumn(right))
            right--;
        return right == 0 ? (left, -1, bottom, top, false) : (left, right, bottom, top, true);
    }

    /// <summary>The content's box in pixels, found on blocks; not found is logged.</summary>
    static bool TryFindContent(Texture2D picture, bool onWhite, out int left, out int right, out int bottom, out int top)
    {
        const int Block = PictureContent.Block;
        int width = picture.Width / Block, height = picture.Height / Block;
        // A block whose alphas add up to less than 32 averages to 0 and so counts as empty.
        var blocks = PictureContent.Blocks(picture);
        var box = onWhite ? CalcBbox2dWhite(blocks, width, height) : CalcBbox2d(blocks, width, height);
        left = Block * box.Left;
        bottom = Block * box.Bottom;
        // The last pixel of the last block: block columns 2 to 5 give left 16 and right 47.
        right = Math.Min(picture.Width, Block * box.Right + Block - 1);
        top = Math.Min(picture.Height, Block * box.Top + Block - 1);
        if (!box.Found)
            ReportNoContent(left, right, bottom, top);
        return box.Found;
    }

    static void ReportNoContent(int left, int right, int bottom, int top) =>
        YLog.Error($"calcBbox2d result is false. left = {left}; right = {right}; top = {top}; bottom = {bottom}");
}
