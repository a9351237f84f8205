/*
 * Reads named line drawings from a text file and paints them into one shared texture, with a small
 * JSON sprite for each that gives its rectangle there. The constructor fills names and paths, two
 * lists that run in step, and the table from words to names that Find uses. Write gives each
 * drawing the cell of its place in the lists, so the order of the lines in the file decides where
 * it lands.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Content.Layouts;

/// <summary>The line drawings of content/styles/icons.txt, on one texture; those with a * are filled.</summary>
sealed class Icons
{
    public const string Folder = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/icons/";
    const int Cell = 72, Columns = 8;
    const float Margin = 4;
    const char Filled = '*';

    readonly List<string> names = [], paths = [];
    readonly Dictionary<string, string> byWord = [];

    public Icons(string file)
    {
        foreach (var line in File.ReadLines(file))
        {
            int at = line.IndexOf(" = ", StringComparison.Ordinal);
            if (line.StartsWith('#') || at < 0)
                continue;
            // "bell alarm = M…" makes a drawing named bell that both words find. If an earlier
            // line has claimed a word, TryAdd leaves it there.
            var words = line[..at].Split(' ');
            names.Add(words[0]);
            paths.Add(line[(at + 3)..]);
            foreach (var word in words)
                byWord.TryAdd(word, words[0]);
        }
    }

    public static string Path(string icon) => Folder + icon + ".sprite";

    /// <summary>The drawing for the first word that has one; null when none has.</summary>
    public string Find(IEnumerable<string> words) => words.Select(w => byWord.GetValueOrDefault(w)).FirstOrDefault(i => i != null);

    public void Write(Build.Stage stage)
    {
        // Rounds up to whole rows: 9 drawings need 2 rows and a height of 144.
        int rows = (names.Count + Columns - 1) / Columns, height = rows * Cell;
        using var bitmap = new SKBitmap(new SKImageInfo(Columns * Cell, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var canvas = new SKCanvas(bitmap))
        using (var pen = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.6f, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round })
        {
            canvas.Clear(SKColors.Transparent);
            for (int i = 0; i < names.Count; i++)
            {
                int x = i % Columns * Cell, y = i / Columns * Cell;
                pen.Style = paths[i][0] == Filled ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Stroke;
                // The star is only a mark for filling and must go before the path is parsed.
                using var path = SKPath.ParseSvgPathData(paths[i].TrimStart(Filled)) ?? throw new FormatException($"icons.txt: {names[i]} is no path");
                canvas.Save();
                canvas.Translate(x + Margin, y + Margin);
                // Fits 24 units into 64 of the cell's 72 pixels; the margin of 4 on each side
                // keeps neighbours from running into each other.
                canvas.Scale((Cell - 2 * Margin) / 24);
                canvas.DrawPath(path, pen);
                canvas.Restore();
                // The canvas counts from the top but the rectangle from the bottom: with a height
                // of 144 the first row gets 72 and the second 0.
                stage.Write(Path(names[i]), new JObject { ["texture"] = Folder + "icons.png", ["rect"] = new JArray(x, height - y - Cell, Cell, Cell) }.ToString());
            }
        }
        // Works on the finished pixels, so it has to come after all drawing and before encoding.
        Edges.Spread(bitmap);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        stage.Write(Folder + "icons.png", data.ToArray());
    }
}
