using System;
using System.Diagnostics;
using System.IO;
using System.Linq;

namespace Content.Sheets;

/// <summary>Panels of the features that are there, as the program opens them: the tests' gallery takes the pictures.</summary>
static class PanelSheets
{
    const int PerSheet = 18;

    public static void Make(string repository, string folder)
    {
        string pictures = Directory.CreateTempSubdirectory("gallery").FullName;
        try
        {
            var start = new ProcessStartInfo("dotnet", ["test", Path.Combine(repository, "tests", "HotUpdate.Tests"), "-c", "Release", "--filter", "Gallery", "-v", "q", "--nologo"]) { RedirectStandardOutput = true };
            start.Environment["KIVORO_PICTURES"] = pictures;
            using var tests = Process.Start(start);
            string said = tests.StandardOutput.ReadToEnd();
            tests.WaitForExit();
            if (tests.ExitCode != 0)
                Console.Error.WriteLine(said);
            int sheet = 0;
            foreach (var part in Directory.GetFiles(pictures, "*.png").Order(StringComparer.OrdinalIgnoreCase).Chunk(PerSheet))
            {
                var board = new Board($"Panels {++sheet}", 6, 390, 845);
                foreach (string file in part)
                    board.Add(Path.GetFileNameWithoutExtension(file), File.ReadAllBytes(file));
                board.Save($"{folder}/panels {sheet}.png");
            }
        }
        finally
        {
            Directory.Delete(pictures, true);
        }
    }
}
