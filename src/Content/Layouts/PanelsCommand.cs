using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Content.Build;
using Content.Modelling.Preview;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

/// <summary>
/// Pictures the templates of panels and items with sample texts, twenty on a sheet, in the order of names.txt beside them. "hidden" shows what starts switched off. Reports what a template asks for and the program lacks.
/// </summary>
static class PanelsCommand
{
    const int Width = 375, Height = 812, PerSheet = 20, Columns = 10;

    static readonly Dictionary<string, EngineObject> assets = [];
    static readonly SortedSet<string> problems = [];
    static string[] folders;

    public static int Run(string[] args)
    {
        var options = args.Where(a => a.Contains('=')).ToDictionary(a => a[..a.IndexOf('=')], a => a[(a.IndexOf('=') + 1)..]);
        string repository = ContentBuild.FindRepository(), output = Path.GetFullPath(args[^1]);
        string staged = Path.Combine(output, "stage");
        var stage = new Build.Stage(repository, staged);
        new PanelFiles().Run(stage);
        foreach (var problem in stage.Problems)
            Console.Error.WriteLine(problem);
        folders = [staged, Path.Combine(repository, "content", "assets")];
        LoadProgram(repository);

        Engine.FontFiles.AddFolder(Path.Combine(repository, "build", "fonts"));
        MainThread.Adopt();
        using var window = new Window("panels", Width, Height, hidden: true);
        Drawing.Begin(window);
        var samples = new Words(stage.Input("content/styles/samples.txt"));
        string root = Path.Combine(staged, PanelFiles.Root);
        string[] only = options.GetValueOrDefault("only", "").Split(',');
        var files = Directory.GetFiles(root, "*.prefab", SearchOption.AllDirectories)
            .Select(f => Path.GetRelativePath(root, f).Replace('\\', '/'))
            .Where(f => only.Any(f.Contains))
            .Order(StringComparer.OrdinalIgnoreCase)
            .ToArray();
        File.WriteAllLines(Path.Combine(output, "names.txt"), files.Select((f, i) => $"{i / PerSheet + 1}.{i % PerSheet + 1} {f}"));
        for (int first = 0; first < files.Length; first += PerSheet)
        {
            int count = Math.Min(PerSheet, files.Length - first), columns = Math.Min(Columns, count);
            var sheet = new Sheet(columns, (count + columns - 1) / columns, Width, Height);
            for (int i = 0; i < count; i++)
                sheet.Put(i, Draw(PanelFiles.Root + files[first + i], samples, options.ContainsKey("hidden")));
            sheet.Picture.Save(Path.Combine(output, $"{first / PerSheet + 1:00}.png"));
        }
        Drawing.End();
        foreach (var problem in problems)
            Console.Error.WriteLine(problem);
        Console.WriteLine($"{files.Length} templates");
        return 0;
    }

    /// <summary>The features' own components, from where they were built last.</summary>
    static void LoadProgram(string repository)
    {
        var built = Directory.GetFiles(Path.Combine(repository, "src", "HotUpdate", "bin"), "HotUpdate.dll", SearchOption.AllDirectories).MaxBy(File.GetLastWriteTimeUtc)
            ?? throw new FileNotFoundException("Build the program first: the templates hold its components.");
        TypeNames.Add(Assembly.LoadFrom(built));
    }

    static Picture Draw(string path, Words samples, bool showsHidden)
    {
        var canvas = new SceneObject("Canvas", null, ui: true);
        canvas.Add<CanvasScaler>();
        canvas.Add<Canvas>();
        canvas.Add<EventSystem>();
        var scene = new SceneObject("Scene", canvas.Transform, ui: true);
        scene.Rect.Stretch(0, 0, 0, 0);
        scene.Add<Image>();
        var fade = scene.Add<ColorFade>();
        (fade.From, fade.To) = (Color.Parse("#DDEBF6"), Color.Parse("#F6D9CC"));

        if (Load(path, typeof(SceneObject)) is SceneObject template)
        {
            var panel = (SceneObject)EngineObject.Instantiate(template, canvas.Transform);
            foreach (var label in panel.GetAllInChildren<Label>(includeInactive: true))
                if (label.Text == "")
                    label.Text = samples.Find(Words.Split(label.Name)) ?? LayoutMaker.Plain(Words.Split(label.Name));
            foreach (var group in panel.GetAllInChildren<CanvasGroup>(includeInactive: true))
                group.Alpha = 1;
            foreach (var list in panel.GetAllInChildren<ScrollRect>())
                FillList(list);
            if (showsHidden)
                foreach (var rect in panel.GetAllInChildren<RectTransform>(includeInactive: true))
                    rect.SceneObject.SetActive(true);
        }
        for (int i = 0; i < 3; i++)
            Loop.Frame(1 / 30.0);
        var drawn = Drawing.TakePicture(null, null);
        EngineObject.DestroyNow(canvas);

        var picture = new Picture(Width, Height);
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
                picture.Pixels[x + y * Width] = x == 0 || y == 0 ? 0xFF808080 : drawn.Pixels[x + (Height - 1 - y) * Width];
        return picture;
    }

    /// <summary>Blank cells where the program will put real ones.</summary>
    static void FillList(ScrollRect list)
    {
        if (list.Content == null || list.Content.ChildCount > 0)
            return;
        var size = list.Content.Get<GridLayout>() is { } grid ? grid.CellSize : list.Horizontal ? new(list.View.Size.Y > 120 ? 180 : 150, list.View.Size.Y - 12) : new(670, 130);
        for (int i = 0; i < 9; i++)
        {
            var cell = new SceneObject("Cell", list.Content, ui: true);
            cell.Rect.SizeDelta = size;
            var image = cell.Add<Image>();
            image.Radius = Math.Min(36, size.Y / 2);
            cell.Add<SoftShadow>();
        }
    }

    /// <summary>An asset straight from its file.</summary>
    static EngineObject Load(string path, Type type)
    {
        if (assets.TryGetValue(path, out var known))
            return known;
        string file = folders.Select(f => Path.Combine(f, path)).FirstOrDefault(File.Exists);
        if (file == null)
            return assets[path] = null;
        switch (Path.GetExtension(path))
        {
            case ".prefab":
                var reader = new TemplateReader(path[PanelFiles.Root.Length..], Load);
                var template = reader.Read(JObject.Parse(File.ReadAllText(file)));
                problems.UnionWith(reader.Problems);
                return assets[path] = template;
            case ".png":
                return assets[path] = TextureFile.Decode(File.ReadAllBytes(file));
            case ".sprite":
                var json = JObject.Parse(File.ReadAllText(file));
                var rect = json["rect"].Select(n => (float)n).ToArray();
                return assets[path] = new Sprite((Texture)Load((string)json["texture"], typeof(Texture2D)), new(rect[0], rect[1], rect[2], rect[3]), new Vector2(0.5f)) { Name = path };
            case ".mat":
                return new Material(Shader.Find("UI/Default"));
            case ".shader":
                return Shader.Find("UI/Default");
            default:
                return null;
        }
    }
}
