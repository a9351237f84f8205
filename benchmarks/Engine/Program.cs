/*
 * Starts the engine in a hidden window and runs what the first argument names. Without arguments
 * that is "all": the room, the particles and the crowd, in this order. The Drawing settings are
 * static and outlast the method that sets them, so the order matters: in "all" the particles are
 * drawn with what the room left. The measuring methods destroy their scenes at the end, to keep
 * them out of the next figures.
 */
using System;
using System.Collections.Generic;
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
        if (what == "gallery")
            Save(Gallery.Picture(arguments[1], arguments.Length > 3 ? float.Parse(arguments[3]) : 0), arguments[2]);
        if (what == "ui")
            UiSpeed.Run();
        if (what == "text")
            TextSpeed.Run();
        if (what is "toys" or "people")
            Drawing.SetQuality(3);
        if (what == "toys")
        {
            var camera = Toys.Build();
            Save(camera.Capture(900, 900), arguments[1]);
        }
        if (what == "people")
            People(arguments[1]);
        // The second argument is a prefix for file names here but a whole file name for the crowd
        // below; without it nothing is saved.
        if (what is "all" or "room")
            MeasureRoom(arguments.Length > 1 ? arguments[1] : null);
        if (what is "all" or "particles")
            ParticleSpeed.Run();
        if (what is "all" or "crowd")
            MeasureCrowd(arguments.Length > 1 ? arguments[1] : null);
        Drawing.End();
        return 0;
    }

    static void MeasureCrowd(string picture)
    {
        // Set anew because MeasureRoom leaves its best settings behind in a run of "all".
        Drawing.Samples = 1;
        Drawing.ShadowSize = 1024;
        Drawing.ShadowQuality = 0;
        Drawing.SimpleShading = true;
        var figures = new Figures("ana", "mia", "kim");
        var arms = new List<Transform>();
        var root = Crowd.Build(figures, 31, 2, arms);
        int frame = 0;
        // The wave moves on by one step a frame, whatever the clock says, so each run goes through
        // the same poses.
        Meter.Run("31 figures on a floor, lowest quality", () => Crowd.Wave(arms, frame++));
        if (picture != null)
            Save(Drawing.TakePicture(null, null), picture);
        EngineObject.DestroyNow(root);
    }

    static void MeasureRoom(string picture)
    {
        var figures = new Figures("mia");
        var root = Room.Build();
        var figure = figures.Create("mia", 0);
        figure.Transform.SetParent(root.Transform);
        figure.Transform.Euler = new(0, 190, 0);
        var arm = figure.Transform.FindDeep("Shoulder_R");
        int frame = 0;
        // The frame number goes on through the four runs, so the wave does not start over between
        // them.
        void Wave() => arm.LocalRotation = Angles.ToRotation(0, 0, MathF.Sin(frame++ * 0.2f) * 20);
        // Each row asks for more than the one before, so that two neighbouring lines show the cost
        // of a step.
        foreach (var (name, samples, size, quality, simple) in new[]
        {
            ("one figure in a room, lowest quality", 1, 1024, 0, true),
            ("the same, smooth edges", 4, 1024, 0, true),
            ("the same, smooth edges, full light", 4, 2048, 1, false),
            ("the same, best", 4, 2048, 2, false),
        })
        {
            (Drawing.Samples, Drawing.ShadowSize, Drawing.ShadowQuality, Drawing.SimpleShading) = (samples, size, quality, simple);
            Meter.Run(name, Wave);
            // Samples and quality make the name: the prefix out/ gives out/room10.png, then
            // room40, room41 and room42.
            if (picture != null)
                Save(Drawing.TakePicture(null, null), $"{picture}room{samples}{quality}.png");
        }
        EngineObject.DestroyNow(root);
    }

    static void People(string path)
    {
        string[] looks = ["ana", "mia", "kim"];
        var figures = new Figures(looks);
        for (int i = 0; i < looks.Length; i++)
        {
            // The figures stand at x = -0.95, 0 and 0.95, turned by 180 towards the camera at
            // negative z.
            var figure = figures.Create(looks[i], 0);
            figure.Transform.Position = new((i - 1) * 0.95f, 0, 0);
            figure.Transform.Euler = new(0, 180, 0);
        }
        var floor = Toys.Put("floor", Primitives.RoundedBox(new(5, 0.2f, 4), 0.1f), "#FFF1DE", new(0, -0.1f, 0));
        Toys.Sun();
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Background = Color.Parse("#FBE2D4");
        camera.FieldOfView = 26;
        camera.Transform.Position = new(0, 1.5f, -5.6f);
        camera.Transform.LookAt(new(0, 1.1f, 0));
        Save(camera.Capture(900, 1200), path + "people.png");
        // The second picture moves in on the middle figure, mia, with a narrower view.
        camera.Transform.Position = new(0.25f, 1.98f, -2.4f);
        camera.Transform.LookAt(new(0, 1.9f, 0));
        camera.FieldOfView = 22;
        Save(camera.Capture(900, 900), path + "face.png");
    }

    static void Save(Texture2D picture, string path) => File.WriteAllBytes(path, picture.EncodePng());
}
