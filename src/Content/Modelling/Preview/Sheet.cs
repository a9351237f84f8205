/*
 * Copies pictures into the cells of a larger one, counted from 0 by rows: with 3 columns, number 4
 * lands in column 1 of row 1.
 */
namespace Content.Modelling.Preview;

/// <summary>Several pictures in rows.</summary>
public sealed class Sheet(int columns, int rows, int width, int height)
{
    public readonly Picture Picture = new(columns * width, rows * height);

    public void Put(int at, Picture picture)
    {
        int left = at % columns * width, top = at / columns * height;
        // The picture must be at least as large as a cell; anything beyond is cut off.
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                Picture.Pixels[left + x + (top + y) * Picture.Width] = picture.Pixels[x + y * picture.Width];
    }
}
