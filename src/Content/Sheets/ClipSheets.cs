/*
 * Draws every avatar clip as a row of moments and puts the strips on numbered sheets. A problem in
 * a clip file stops the work with its file and line.
 */
using System;
using System.IO;
using System.Linq;
using Content.Animation;
using Content.Build;

namespace Content.Sheets;

/// <summary>Every clip as a strip.</summary>
static class ClipSheets
{
    /// <summary>
    /// A strip is 8 * 116 = 928 wide, and two stand side by side on a sheet.
    /// </summary>
    const int Moments = 8, Width = 116, Height = 200, PerSheet = 20;

    public static void Make(string repository, string folder)
    {
        var clips = AvatarClips.Read(repository, (file, line, problem) => throw new InvalidDataException($"{file}:{line}: {problem}"));
        using var stage = new ClipStage("mia", 22);
        int sheet = 0;
        foreach (var part in clips.Chunk(PerSheet))
        {
            var board = new Board($"Clips {++sheet}", 2, Moments * Width, Height);
            foreach (var clip in part)
                board.Add($"{clip.Name.Replace('_', ' ')}, {clip.Length:0.0} s{(clip.Loop ? ", again and again" : "")}", stage.Strip(clip, Moments, Width, Height));
            board.Save($"{folder}/clips {sheet}.png");
        }
    }
}
