using System;
using System.Globalization;
using System.IO;
using System.Linq;
using Content.Build;
using SkiaSharp;

namespace Content.Layouts;

/// <summary>
/// Coloured pictures: content/drawings/a/b.txt becomes the asset a/b.png. Its first line is the size; each further line is a path,
/// "#F2776B = M…" filled or "#F2776B 8 = M…" drawn with a round pen of that width.
/// </summary>
public sealed class Drawings : Step
{
    /// <summary>Pixels for each unit, so that large screens get a crisp picture.</summary>
    const int Scale = 2;

    public override string Name => "drawings";

    public override string[] Inputs => ["content/drawings", "src/Content/Layouts/Drawings.cs"];

    /// <summary>The phone app shows them, too.</summary>
    static readonly string[] shared = ["asleep"];

    public override void Run(Stage stage)
    {
        string folder = stage.Input("content/drawings");
        foreach (string name in shared)
            stage.Write($"server/{name}.png", Paint(stage, Path.Combine(folder, "Assets", "GameRes", "Ui", name + ".txt")));
        foreach (var file in Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories))
            stage.Write(Path.ChangeExtension(Path.GetRelativePath(folder, file), ".png"), Paint(stage, file));
    }

    /// <summary>As a PNG.</summary>
    internal static byte[] Paint(Stage stage, string file)
    {
        var lines = File.ReadAllLines(file);
        var size = lines[0].Split(' ').Select(n => int.Parse(n, CultureInfo.InvariantCulture) * Scale).ToArray();
        using var bitmap = new SKBitmap(new SKImageInfo(size[0], size[1], SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(Scale);
            for (int i = 1; i < lines.Length; i++)
                if (lines[i].Trim() is not ("" or ['/', ..]) && !Draw(canvas, lines[i]))
                    stage.Report(file, i + 1, "a line is \"#colour = path\" or \"#colour width = path\"");
        }
        Edges.Spread(bitmap);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static bool Draw(SKCanvas canvas, string line)
    {
        int at = line.IndexOf(" = ", StringComparison.Ordinal);
        if (at < 0)
            return false;
        var words = line[..at].Split(' ');
        using var path = SKPath.ParseSvgPathData(line[(at + 3)..]);
        if (path == null || !SKColor.TryParse(words[0], out var color))
            return false;
        using var pen = new SKPaint { Color = color, IsAntialias = true };
        if (words.Length > 1)
        {
            pen.Style = SKPaintStyle.Stroke;
            pen.StrokeWidth = float.Parse(words[1], CultureInfo.InvariantCulture);
            pen.StrokeCap = SKStrokeCap.Round;
            pen.StrokeJoin = SKStrokeJoin.Round;
        }
        canvas.DrawPath(path, pen);
        return true;
    }
}
