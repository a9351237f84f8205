/*
 * Starts the engine on the built content in a hidden window and runs one of three benchmarks,
 * chosen by the arguments. Main sets up the runtime and both asset packages before it branches;
 * Services.Run gets no world, while the other two share a Stage that the Driver updates. By
 * default Dress creates avatars three times, and Meter.Run then times the last twenty as they
 * wave. Open and Dress wait by stepping Loop.Frame until the work reports that it is done.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading;
using App.Data.Models;
using Engine;
using framework.common;
using framework.resourcemgr;
using KivoroFramework.TaskControl;
using KivoroFramework.Task;
using Newtonsoft.Json.Linq;

namespace Benchmarks;

/// <summary>
/// [LEVEL OF DETAIL ADDED] [PICTURE]: twenty dressed avatars that wave, from the program's own content.
/// "room" [PICTURE]: a full room with people in it.
/// "services": events, log lines and a list of pictures.
/// </summary>
static class Program
{
    const int Count = 20;

    sealed class Stage : LogicWorld
    {
        public override void OpenWorld() { }
    }

    sealed class Driver : Behaviour
    {
        [Runtime] public LogicWorld World;

        void Update()
        {
            // Both task systems are stepped before the world, so what they finish is there for the
            // world in the same frame.
            GlobalTask.Update();
            TaskManager.Instance.Update();
            World.DoUpdate(Time.Delta);
        }
    }

    static int Main(string[] arguments)
    {
        string content = Path.Combine(Repository(), "build", "content");
        Runtime.Begin(Path.Combine(content, "packaged"), Path.Combine(Path.GetTempPath(), "kivoro-benchmarks"), Path.GetTempPath());
        Log.Received += (text, _, kind) =>
        {
            // Errors and worse go to the error stream, which leaves standard output to the
            // results.
            if (kind >= LogKind.Error)
                Console.Error.WriteLine(text);
        };
        using var window = new Window("Avatars", 540, 1170, hidden: true);
        Drawing.Begin(window);
        MainThread.Adopt();
        TypeNames.Add(typeof(ET_Avatar).Assembly);
        HostEndpoint.Receiver = _ => { };
        Console.WriteLine($"{Drawing.DeviceName}, {Environment.ProcessorCount} cores, {Screen.Width} x {Screen.Height}, quality {Drawing.Quality}");

        new SceneObject("launcher").Add<YooAssetLauncher>();
        AssetSystem.Initialize();
        Open("ProPackage", Path.Combine(content, "packaged", "packages"));
        Open("ResPackage", Path.Combine(content, "server", "packages"));
        if (arguments is ["services"])
        {
            Services.Run(Path.Combine(content, "server", "wardrobe"));
            Drawing.End();
            return 0;
        }
        var world = new Stage { Root = new("[Stage]") };
        new SceneObject("driver").Add<Driver>().World = world;
        var looks = JObject.Parse(File.ReadAllText(Path.Combine(content, "server", "dress.json")))["looks"].ToObject<List<Equipments>>();
        // The driver above keeps the world going here, while FullRoom adds its own for the room.
        // Without a second argument ElementAtOrDefault gives null, and no picture is saved.
        if (arguments is ["room", ..])
        {
            FullRoom.Run(world, JObject.Parse(File.ReadAllText(Path.Combine(content, "server", "furniture.json"))), looks, arguments.ElementAtOrDefault(1));
            Drawing.End();
            return 0;
        }
        Light();
        // The first one pays for the code that is compiled and the tables that are read.
        Dress(world, looks, "alone", 1);
        Dress(world, looks, "for the first time");
        // Removes the 21 avatars made so far, so that the last call is measured with its own
        // twenty and with code and tables already in use.
        world.KillAllEntity(true);
        var avatars = Dress(world, looks, "again");

        int level = arguments.Length > 0 ? int.Parse(arguments[0]) : 0;
        SkinEntityMgr.Instance.SetEntitesQuality((int)PrefabQuality.Hight, level);
        // Arms come in pairs, so 2k and 2k + 1 belong to the same avatar.
        var arms = avatars.SelectMany(a => new[] { "Shoulder_L", "Shoulder_R" }.Select(a.Transform.FindDeep)).ToArray();
        // Kept because each swing starts from the rest pose; multiplying the current rotation
        // would add up from frame to frame.
        var rest = arms.Select(a => a.LocalRotation).ToArray();
        int time = 0;
        Meter.Run($"{Count} avatars, {level} levels of detail less", () =>
        {
            time++;
            // The whole-number i / 2 gives both arms of an avatar the same phase, and the next
            // avatar one radian more. The angle runs from -30 to 10.
            for (int i = 0; i < arms.Length; i++)
                arms[i].LocalRotation = rest[i] * Angles.ToRotation(0, MathF.Sin(time * .2f + i / 2) * 20 - 10, 0);
        });
        if (arguments.Length > 1)
            File.WriteAllBytes(arguments[1], Drawing.TakePicture(null, null).EncodePng());
        Drawing.End();
        return 0;
    }

    static ET_Avatar[] Dress(LogicWorld world, List<Equipments> looks, string when, int count = Count)
    {
        var began = DateTime.UtcNow;
        // Rows of five, centred on x = 0, each 1.5 behind the one before: avatar 7 is in column 2,
        // row 1, at (0, 0, -1.5). ToArray creates them at once, within the measured time.
        var avatars = Enumerable.Range(0, count).Select(i =>
        {
            var place = new Vector3((i % 5 - 2) * 1.05f, 0, i / 5 * -1.5f);
            return world.CreateAvatar<ET_Avatar>(GameUtility.CreateDressUp(GameUtility.Normal, looks[i % looks.Count], false), place);
        }).ToArray();
        double longest = 0;
        while (!avatars.All(a => a.IsSkinComplete()))
        {
            var frame = System.Diagnostics.Stopwatch.StartNew();
            Loop.Frame(1 / 30.0);
            // Read before the sleep, so the longest frame leaves out the pause, and the creation
            // above too; the total counts both.
            longest = Math.Max(longest, frame.Elapsed.TotalMilliseconds);
            Thread.Sleep(1);
        }
        Console.WriteLine($"{count} avatars dressed {when} in {(DateTime.UtcNow - began).TotalMilliseconds:0} ms, longest frame {longest:0} ms");
        return avatars;
    }

    static void Light()
    {
        new SceneObject("sun").Add<Light>().Transform.LookAt(new(-.42f, -.78f, -.62f));
        var camera = new SceneObject("cam").Add<Camera>();
        camera.Background = Color.Parse("#FBE2D4");
        camera.FieldOfView = 38;
        camera.Transform.Position = new(0, 3.4f, 10.5f);
        camera.Transform.LookAt(new(0, .9f, -1.5f));
    }

    /// <summary>
    /// Steps frames until the package is ready and throws with its error if it fails, so Main does
    /// not go on without its content.
    /// </summary>
    static void Open(string name, string folder)
    {
        var begun = AssetSystem.Create(name).Initialize(new() { PackagedFolder = folder, BundleOffset = _ => 32 });
        while (!begun.IsDone)
            Loop.Frame(1 / 30.0);
        if (!begun.Succeeded)
            throw new InvalidOperationException(begun.Error);
    }

    /// <summary>
    /// Climbs from the program's folder to the nearest one that holds Kivoro.slnx, so the program
    /// must lie somewhere below it.
    /// </summary>
    static string Repository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Kivoro.slnx")))
            folder = folder.Parent;
        return folder.FullName;
    }
}
