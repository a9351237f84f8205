using System;
using System.IO;
using Engine;

namespace Benchmarks;

static class Program
{
    static int Main(string[] arguments)
    {
        string what = arguments.Length > 0 ? arguments[0] : "all";
        Runtime.Begin(AppContext.BaseDirectory, Path.Combine(Path.GetTempPath(), "kivoro-benchmarks"), Path.GetTempPath());
        using var window = new Window("Benchmarks", 540, 1170, hidden: true);
        Drawing.Begin(window);
        Console.WriteLine($"{Drawing.DeviceName}, {Environment.ProcessorCount} cores, {Screen.Width} x {Screen.Height}");
        if (what == "toys")
        {
            var camera = Toys.Build();
            Save(camera.Capture(900, 900), arguments[1]);
        }
        Drawing.End();
        return 0;
    }

    static void Save(Texture2D picture, string path) => File.WriteAllBytes(path, picture.EncodePng());
}
