/*
 * Draws chosen clips into one picture for a look by eye. Run splits the arguments into options
 * with an equals sign and plain words, reads the clips, and puts one strip per wanted clip into a
 * sheet, row by row. It returns 0 after saving and 1 when nothing was drawn.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Content.Build;
using Content.Modelling.Preview;

namespace Content.Animation;

/// <summary>A strip of pictures for each clip. A name may end in "*".</summary>
static class ClipPreview
{
    public static int Run(string[] args)
    {
        var options = args.Where(a => a.Contains('=')).ToDictionary(a => a[..a.IndexOf('=')], a => a[(a.IndexOf('=') + 1)..]);
        var plain = args.Where(a => !a.Contains('=')).ToArray();
        float Option(string name, float otherwise) => options.TryGetValue(name, out string text) ? float.Parse(text, System.Globalization.CultureInfo.InvariantCulture) : otherwise;
        int count = (int)Option("count", 10), width = (int)Option("width", 156), height = (int)Option("height", 290);

        bool wrong = false;
        var drafts = AvatarClips.Read(ContentBuild.FindRepository(), (file, line, problem) =>
        {
            wrong = true;
            Console.Error.WriteLine($"{file}:{line}: {problem}");
        });
        // The first plain word holds names parted by commas, the last is the path of the picture.
        // Rows follow the order of the names, and a clip that fits two of them gets two rows.
        var wanted = plain.Length < 2 ? [] : plain[0].Split(',').SelectMany(n => drafts.Where(d => n.EndsWith('*') ? d.Name.StartsWith(n[..^1]) : d.Name == n)).ToArray();
        // Any mistake in any description stops the preview, even if the wanted clips are fine.
        if (wrong || wanted.Length == 0)
        {
            Console.Error.WriteLine("Known: " + string.Join(' ', drafts.Select(d => d.Name)));
            return 1;
        }

        using var stage = new ClipStage(options.GetValueOrDefault("look", "mia"), Option("turn", 22), Option("zoom", 1));
        var sheet = new Sheet(1, wanted.Length, count * width, height);
        for (int row = 0; row < wanted.Length; row++)
            sheet.Put(row, stage.Strip(wanted[row], count, width, height, Option("from", 0), Option("to", 1)));
        sheet.Picture.Save(plain[^1]);
        return 0;
    }
}
