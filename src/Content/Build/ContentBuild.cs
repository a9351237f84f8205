using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Content.Animation;
using Content.Avatar;
using Content.Layouts;
using Content.Catalogue;
using Content.Chat;
using Content.Effects;
using Content.Skills;
using Content.Sounds;
using Engine;

namespace Content.Build;

/// <summary>Runs the steps whose inputs have changed, then packs what they staged.</summary>
public static class ContentBuild
{
    /// <summary>Lists all files but the bundles, with their hashes.</summary>
    const string Packed = "packed.stamp";

    /// <summary>How all looked when it was last well.</summary>
    const string Seen = "seen.stamp";

    static readonly string[] Packages = ["fonts", "packaged", "server", "texts"];

    /// <summary>All kinds of content, slow ones first.</summary>
    static readonly Step[] steps =
    [
        new AvatarFiles(),
        new AnimationFiles(),
        new EffectFiles(),
        new SkillFiles(),
        new SoundStep(),
        new ChatFiles(),
        new Boxes.BoxFiles(),
        new Rooms.FurnitureFiles(),
        new Garden.FlowerFiles(),
        new Creatures.CreatureFiles(),
        new SignUp.SignUpFiles(),
        new VoiceRooms.TopicFiles(),
        new Quiz.QuizFiles(),
        new Karaoke.KaraokeFiles(),
        new Posts.PostStage(),
        new Stages.FittingRoom(),
        new Echoes.EchoFiles(),
        new Squares.Meadow(),
        new Boards.BoardFiles(),
        new Boats.BoatFiles(),
        new Talk.TalkFiles(),
        new AssetFiles(),
        new FontFiles(),
        new Texts(),
        new PanelFiles(),
        new Drawings(),
        new CatalogueFiles(),
    ];

    public static int Run(string[] args)
    {
        int at = Array.IndexOf(args, "--out");
        string repository = FindRepository();
        string output = Path.GetFullPath(at >= 0 && at + 1 < args.Length ? args[at + 1] : Path.Combine(repository, "build", "content"));
        if (!Build(repository, output))
            return 1;
        if (args.Contains("unchecked"))
            return 0;
        return Checks.ProgramCheck.RunIfNew(repository, output) ? 0 : 1;
    }

    /// <summary>The folder above this program or the working folder that holds "content".</summary>
    public static string FindRepository()
    {
        foreach (var start in new[] { Directory.GetCurrentDirectory(), AppContext.BaseDirectory })
            for (var folder = new DirectoryInfo(start); folder != null; folder = folder.Parent)
                if (Directory.Exists(Path.Combine(folder.FullName, "content")) && File.Exists(Path.Combine(folder.FullName, "Kivoro.slnx")))
                    return folder.FullName;
        throw new DirectoryNotFoundException("The program's sources are not here, and content is made from them.");
    }

    public static bool Build(string repository, string output)
    {
        var clock = Stopwatch.StartNew();
        string stages = Path.Combine(output, "stage");
        Directory.CreateDirectory(stages);
        string seen = Path.Combine(output, Seen);
        // Programs that start together wait for each other only while there is something to make.
        bool isReady = IsSeen(repository, output);
        using var mine = isReady ? null : WaitForOthers(Path.Combine(output, "build.lock"));
        if (isReady || IsSeen(repository, output))
        {
            Console.WriteLine("content is ready");
            return true;
        }
        foreach (var left in Directory.GetDirectories(stages).Where(d => steps.All(s => s.Name != Path.GetFileName(d))))
            Directory.Delete(left, true);

        var making = new Making(repository, stages, steps);
        bool changed = making.Run();
        var problems = making.Problems.ToList();
        string packed = Path.Combine(output, Packed);
        if (problems.Count == 0 && (changed || FindDamage(output) != null))
        {
            File.Delete(packed);
            problems.AddRange(new Packer(repository, output, [.. steps.Select(s => Path.Combine(stages, s.Name))]).Run());
            if (problems.Count == 0)
                File.WriteAllLines(packed, Packages.SelectMany(f => Directory.GetFiles(Path.Combine(output, f), "*", SearchOption.AllDirectories))
                    .Where(f => !f.EndsWith(".bundle")).Select(f => Hash(f) + " " + Path.GetRelativePath(output, f).Replace('\\', '/')));
        }
        if (problems.Count == 0 && steps.All(s => File.Exists(Path.Combine(stages, s.Name + ".stamp"))))
            File.WriteAllText(seen, Look(repository, output));
        foreach (var problem in problems)
            Console.Error.WriteLine(problem);
        Console.WriteLine(problems.Count == 0 ? $"content is ready ({clock.Elapsed.TotalSeconds:0.0} s)" : $"{problems.Count} mistakes in the content");
        return problems.Count == 0;
    }

    static bool IsSeen(string repository, string output)
    {
        string seen = Path.Combine(output, Seen);
        try
        {
            return File.Exists(seen) && File.ReadAllText(seen) == Look(repository, output);
        }
        catch (IOException)
        {
            return false; // Somebody is making it.
        }
    }

    /// <summary>The folder with what the last build made in this step, or null when its inputs have changed since.</summary>
    public static string FindMade(string repository, Step step)
    {
        string folder = Path.Combine(repository, "build", "content", "stage", step.Name), stamp = folder + ".stamp";
        return File.Exists(stamp) && File.ReadAllText(stamp) == Hash(repository, step.Inputs) ? folder : null;
    }

    /// <summary>Names, lengths and times of all that goes in and comes out: as long as they stay, nothing needs to be read.</summary>
    static string Look(string repository, string output)
    {
        string[] made = [Packed, .. Packages, .. steps.SelectMany(s => new[] { $"stage/{s.Name}.stamp", $"stage/{s.Name}.rows" })];
        var paths = steps.SelectMany(s => s.Inputs).Distinct().Select(i => Path.Combine(repository, i)).Concat(made.Select(m => Path.Combine(output, m))).ToArray();
        var texts = new string[paths.Length];
        // The window waits for it.
        Parallel.For(0, paths.Length, i =>
        {
            var folder = new DirectoryInfo(paths[i]);
            var text = new StringBuilder();
            foreach (var file in folder.Exists ? folder.EnumerateFiles("*", SearchOption.AllDirectories) : [new(paths[i])])
                text.AppendLine($"{file.FullName} {(file.Exists ? file.Length : -1)} {file.LastWriteTimeUtc.Ticks}");
            texts[i] = text.ToString();
        });
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(texts))));
    }

    /// <summary>What an older build of this program made of newer sources is made again the next time.</summary>
    internal static bool IsOfToday(string repository, Step step)
    {
        var built = File.GetLastWriteTimeUtc(typeof(ContentBuild).Assembly.Location);
        return step.Inputs.Select(i => Path.Combine(repository, i)).SelectMany(p => Directory.Exists(p) ? Directory.GetFiles(p, "*.cs", SearchOption.AllDirectories) : [p])
            .All(f => !f.EndsWith(".cs") || File.GetLastWriteTimeUtc(f) <= built);
    }

    /// <summary>Two programs that start together build one after the other, and the second finds all done.</summary>
    static FileStream WaitForOthers(string path)
    {
        for (bool told = false; ; told = true)
        {
            try
            {
                return new(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            catch (IOException) when (File.Exists(path))
            {
                if (!told)
                    Console.WriteLine("Another program is making the content. Waiting for it.");
                Thread.Sleep(200);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return null; // Nobody can write here.
            }
        }
    }

    /// <summary>
    /// The first file of finished content that is missing or damaged, or null. The program checks large ones as it opens them:
    /// only a thorough look reads them here.
    /// </summary>
    public static string FindDamage(string output, bool thorough = false)
    {
        string packed = Path.Combine(output, Packed);
        string[] files = File.Exists(packed) ? File.ReadAllLines(packed) : [];
        if (files.Length == 0 || files.Any(f => f.Length < 66 || f[64] != ' '))
            return packed;
        var damaged = files.AsParallel().AsOrdered().FirstOrDefault(line =>
            Path.Combine(output, line[65..]) is var file && (!File.Exists(file) || Hash(file) != line[..64]));
        return damaged == null ? PackageCheck.FindDamage(output, thorough) : Path.Combine(output, damaged[65..]);
    }

    static string Hash(string file)
    {
        using var stream = File.OpenRead(file);
        return Convert.ToHexStringLower(SHA256.HashData(stream));
    }

    /// <summary>The next build packs everything again, whatever has become of the packages.</summary>
    public static void ForgetPackages(string output) => File.Delete(Path.Combine(output, Packed));

    internal static string Hash(string repository, string[] inputs)
    {
        var files = inputs
            .Select(i => Path.Combine(repository, i))
            .SelectMany(p => Directory.Exists(p) ? Directory.GetFiles(p, "*", SearchOption.AllDirectories) : File.Exists(p) ? [p] : [])
            .Where(f => !f.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .Order(StringComparer.Ordinal)
            .ToArray();
        var hashes = new byte[files.Length][];
        Parallel.For(0, files.Length, i => hashes[i] = SHA256.HashData(File.ReadAllBytes(files[i])));
        using var all = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        for (int i = 0; i < files.Length; i++)
        {
            all.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(repository, files[i])));
            all.AppendData(hashes[i]);
        }
        return Convert.ToHexStringLower(all.GetHashAndReset());
    }
}
