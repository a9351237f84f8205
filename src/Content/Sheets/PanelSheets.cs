/*
 * Runs the gallery tests in a child process and puts the pictures that they leave onto sheets. The
 * environment variable tells the tests which temporary directory to fill; it is deleted at the
 * end, even after an exception. The start of a file's name decides whether it goes on a numbered
 * sheet of panels or on the one sheet of parts.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;

namespace Content.Sheets;

/// <summary>Panels of the features that are there, as the program opens them: the tests' gallery takes the pictures.</summary>
static class PanelSheets
{
    const int PerSheet = 12;

    /// <summary>Begins the names of pictures that show a panel in use.</summary>
    const string Mark = "panel, ";

    public static void Make(string repository, string folder)
    {
        string pictures = Directory.CreateTempSubdirectory("gallery").FullName;
        try
        {
            var start = new ProcessStartInfo("dotnet", ["test", Path.Combine(repository, "tests", "HotUpdate.Tests"), "-c", "Release", "--filter", "Gallery", "-v", "q", "--nologo"]) { RedirectStandardOutput = true };
            start.Environment["KIVORO_PICTURES"] = pictures;
            using var tests = Process.Start(start);
            // Read to its end before waiting: a child blocked on a full pipe would never exit.
            string said = tests.StandardOutput.ReadToEnd();
            tests.WaitForExit();
            // A failed run is only reported; whatever pictures it wrote still go onto sheets.
            if (tests.ExitCode != 0)
                Console.Error.WriteLine(said);
            var files = Directory.GetFiles(pictures, "*.png").Order(StringComparer.OrdinalIgnoreCase).ToLookup(f => Path.GetFileName(f).StartsWith(Mark));
            int sheet = 0;
            // 25 panels make sheets of 12, 12 and 1; none make no sheet, while the parts are saved
            // regardless.
            foreach (var part in files[true].Chunk(PerSheet))
                Save($"Panels {++sheet}", part);
            Save("Parts of panels", [.. files[false]]);
        }
        finally
        {
            Directory.Delete(pictures, true);
        }

        void Save(string title, string[] files)
        {
            var board = new Board(title, 6, 390, 845);
            foreach (string file in files)
                board.Add(Path.GetFileNameWithoutExtension(file).Replace(Mark, ""), File.ReadAllBytes(file));
            board.Save($"{folder}/{title.ToLowerInvariant()}.png");
        }
    }
}
