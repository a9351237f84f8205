/*
 * Collects named pictures and lays them out as cards in a grid under a title, saved as one PNG.
 * Callers fix the columns and cell size at construction, call Add for each picture in reading
 * order and then Save once. Save works out the size of the sheet from the number of cells, draws
 * them row by row and disposes of each picture as it goes.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Content.Build;
using Content.Modelling.Preview;
using SkiaSharp;

namespace Content.Sheets;

/// <summary>A titled sheet of pictures, each on a card with its name.</summary>
sealed class Board(string title, int columns, int width, int height)
{
    const int Edge = 48, Gap = 20, Name = 44, Top = 130;

    static readonly SKColor ink = SKColor.Parse("#3B2A3A"), paper = SKColor.Parse("#FFF7F1");
    /// <summary>
    /// Found once, when the class is first used; Letters looks here for its files.
    /// </summary>
    static readonly string fonts = Path.Combine(ContentBuild.FindRepository(), "build", "fonts");

    /// <summary>
    /// The board owns these images from Add until Save disposes of them.
    /// </summary>
    readonly List<(string Name, SKImage Picture)> cells = [];

    /// <summary>Behind pictures that can be seen through.</summary>
    public SKColor Ground = SKColors.White;

    public int Count => cells.Count;

    public void Add(string name, byte[] png) => cells.Add((name, SKImage.FromEncodedData(png)));

    public void Add(string name, Picture picture) => Add(name, picture.ToPng());

    public void Save(string file)
    {
        // Rounds up: 7 cells in 3 columns give (7 + 2) / 3 = 3 rows.
        int rows = (cells.Count + columns - 1) / columns;
        // Each cell counts one Gap, and the last one's is taken off again. Three columns of 200
        // give 96 - 20 + 3 * 220 = 736. A sheet with fewer cells than columns is only as wide as
        // its cells.
        using var surface = SKSurface.Create(new SKImageInfo(2 * Edge - Gap + Math.Min(columns, cells.Count) * (width + Gap), Top + Edge + rows * (height + Name + Gap) - Gap));
        var canvas = surface.Canvas;
        canvas.Clear(paper);
        using var paint = new SKPaint { Color = ink, IsAntialias = true };
        using var card = new SKPaint { Color = SKColors.White, IsAntialias = true, ImageFilter = SKImageFilter.CreateDropShadow(0, 4, 9, 9, ink.WithAlpha(22)) };
        using var heading = Letters("SemiBold", 44);
        using var small = Letters("Regular", 19);
        canvas.DrawText(title, Edge, 82, heading, paint);
        for (int i = 0; i < cells.Count; i++)
        {
            float x = Edge + i % columns * (width + Gap), y = Top + i / columns * (height + Name + Gap);
            var place = new SKRoundRect(new SKRect(x, y, x + width, y + height + Name), 24);
            canvas.DrawRoundRect(place, card);
            // The clip rounds the picture's corners to the card's; Restore lifts it again, or the
            // next cards would be cut off by it.
            canvas.Save();
            canvas.ClipRoundRect(place, antialias: true);
            using (var ground = new SKPaint { Color = Ground })
                canvas.DrawRect(x, y, width, height, ground);
            var picture = cells[i].Picture;
            // The smaller ratio fits the whole picture in without distortion: 400 by 200 in a cell
            // of 200 by 200 is drawn at 200 by 100, with 50 left above and below.
            float scale = Math.Min(width / (float)picture.Width, height / (float)picture.Height);
            var size = new SKSize(picture.Width * scale, picture.Height * scale);
            canvas.DrawImage(picture, SKRect.Create(x + (width - size.Width) / 2, y + (height - size.Height) / 2, size.Width, size.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.Restore();
            canvas.DrawText(cells[i].Name, x + width / 2f, y + height + 28, SKTextAlign.Center, small, paint);
            // After this the cells can't be drawn again, so a board is saved only once.
            picture.Dispose();
        }
        Directory.CreateDirectory(Path.GetDirectoryName(file));
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        using var to = File.Create(file);
        data.SaveTo(to);
        Console.WriteLine($"{Path.GetFileName(file)}: {cells.Count}");
    }

    static SKFont Letters(string weight, float size)
    {
        // Without the font file the sheet is still made, in the default typeface.
        string file = Path.Combine(fonts, $"Kanit-{weight}.ttf");
        return new(File.Exists(file) ? SKTypeface.FromFile(file) : SKTypeface.Default, size) { Subpixel = true };
    }
}
