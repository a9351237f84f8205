/*
 * Builds the content, draws the chosen templates in a hidden window and saves the pictures on
 * sheets, panels and smaller items apart. Run sets up the window, the assets and the static
 * samples, then calls Draw for each path. Draw puts a copy on a canvas of its own, lets Fill give
 * it sample content, runs a few frames and copies the screen. The static fields must be set before
 * the first Draw, as Fill and its helpers read them.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling.Preview;
using Content.Sheets;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

/// <summary>Pictures the templates of panels and items with sample texts and pictures. "hidden" shows what starts switched off.</summary>
static class PanelsCommand
{
    /// <summary>
    /// An item gets half the height, 406 of 812, so its sheets hold twice as many, 36 instead of
    /// 18.
    /// </summary>
    const int Width = 375, Height = 812, PerSheet = 18;

    static Words samples;
    static JObject texts;
    static Texture2D[] faces, things;

    /// <summary>
    /// The last argument is the output folder. Options need an equals sign, so hidden counts only
    /// as hidden=1 or the like. Returns 1 when the content build fails and 0 at the end.
    /// </summary>
    public static int Run(string[] args)
    {
        var options = args.Where(a => a.Contains('=')).ToDictionary(a => a[..a.IndexOf('=')], a => a[(a.IndexOf('=') + 1)..]);
        string repository = ContentBuild.FindRepository(), output = Path.GetFullPath(args[^1]), built = Path.Combine(repository, "build", "content");
        if (!ContentBuild.Build(repository, built))
            return 1;

        Engine.FontFiles.AddFolder(Path.Combine(repository, "build", "fonts"));
        MainThread.Adopt();
        using var window = new Window("panels", Width, Height, hidden: true);
        Drawing.Begin(window);
        BuiltAssets.Open(repository);
        samples = new Words(Path.Combine(repository, "content", "styles", "samples.txt"));
        texts = JObject.Parse(File.ReadAllText(Path.Combine(built, "texts", "en-US.json")));
        Texture2D[] Read(string folder, string files) => [.. Directory.GetFiles(Path.Combine(built, "server", folder), files).Order().Select(f => TextureFile.Decode(File.ReadAllBytes(f)))];
        (faces, things) = (Read("wardrobe", "h*.png"), Read("wardrobe", "top_*.png"));

        string[] only = options.GetValueOrDefault("only", "").Split(',');
        // ToLookup draws everything at this point, before the sheets are laid out and before
        // Drawing.End.
        var pictures = BuiltAssets.Paths.Where(p => p.StartsWith(PanelFiles.Root) && p.EndsWith(".prefab"))
            .Select(p => p[PanelFiles.Root.Length..^".prefab".Length])
            .Where(p => only.Any(p.Contains))
            .Order(StringComparer.OrdinalIgnoreCase)
            .Select(p => (Name: p[(p.LastIndexOf('/') + 1)..], Drawn: Draw(PanelFiles.Root + p + ".prefab", options.ContainsKey("hidden"))))
            .ToLookup(p => p.Drawn.IsPanel);
        foreach (bool isPanel in new[] { true, false })
        {
            int sheet = 0;
            foreach (var part in pictures[isPanel].Chunk(isPanel ? PerSheet : 2 * PerSheet))
            {
                string title = $"{(isPanel ? "Templates" : "Items")} {++sheet}";
                var board = new Board(title, 6, Width, isPanel ? Height : Height / 2);
                foreach (var (name, drawn) in part)
                    board.Add(name, isPanel ? drawn.Picture : Middle(drawn.Picture));
                board.Save($"{output}/{title.ToLowerInvariant()}.png");
            }
        }
        Drawing.End();
        return 0;
    }

    /// <summary>
    /// Pixels lie row by row, so the middle half is one block: 406 rows from row 203 on, which
    /// starts at 375 * 203 = 76125.
    /// </summary>
    static Picture Middle(Picture whole)
    {
        var part = new Picture(Width, Height / 2);
        Array.Copy(whole.Pixels, Width * (Height / 4), part.Pixels, 0, part.Pixels.Length);
        return part;
    }

    static (Picture Picture, bool IsPanel) Draw(string path, bool showsHidden)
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

        bool isPanel = false;
        if (BuiltAssets.Load<SceneObject>(path) is { } template)
        {
            var panel = (SceneObject)EngineObject.Instantiate(template, canvas.Transform);
            // A root stretched over its whole parent, with anchors from 0,0 to 1,1, is a panel;
            // other anchors make it an item. If nothing loads, the background alone is drawn and
            // filed as an item.
            isPanel = panel.Rect is { } rect && rect.AnchorMin == Vector2.Zero && rect.AnchorMax == Vector2.One;
            Fill(panel);
            if (showsHidden)
                foreach (var hidden in panel.GetAllInChildren<RectTransform>(includeInactive: true))
                    hidden.SceneObject.SetActive(true);
        }
        // Three frames of 1/30 second give the components a tenth of a second to run before the
        // picture.
        for (int i = 0; i < 3; i++)
            Loop.Frame(1 / 30.0);
        var drawn = Drawing.TakePicture(null, null);
        // Removed before the next template is drawn, which would otherwise share the screen with
        // this one.
        EngineObject.DestroyNow(canvas);

        var picture = new Picture(Width, Height);
        // The rows are turned over: row 0 here is row 811 of what was drawn.
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
                picture.Pixels[x + y * Width] = drawn.Pixels[x + (Height - 1 - y) * Width];
        return (picture, isPanel);
    }

    /// <summary>What the program will put in.</summary>
    static void Fill(SceneObject panel)
    {
        // Samples by name come first; without one, the name's own words are used, less those such
        // as txt and btn that only tell the kind.
        foreach (var label in panel.GetAllInChildren<Label>(includeInactive: true))
            if (label.Text == "")
                label.Text = samples.Find(Words.Split(label.Name)) ?? LayoutMaker.Plain([.. Words.Split(label.Name).Where(w => w is not ("txt" or "text" or "tmp" or "label" or "btn"))]);
        foreach (var label in panel.GetAllInChildren<Label>(includeInactive: true))
            if (label.Text == "")
                label.Text = "All";
        // A behaviour of whatever type counts if it has a public LanguageKey field, hence the
        // reflection. This runs after the samples so that the real text replaces them.
        foreach (var translated in panel.GetAllInChildren<Behaviour>(includeInactive: true))
            if (translated.GetType().GetField("LanguageKey")?.GetValue(translated) is string { Length: > 0 } key && translated.Get<Label>() is var text && text != null)
                text.Text = (string)texts[key];
        foreach (var group in panel.GetAllInChildren<CanvasGroup>(includeInactive: true))
            group.Alpha = 1;
        // Picks pictures in turn. It starts from the name's length, not at random, so a panel gets
        // the same ones in each run.
        int number = panel.Name.Length;
        foreach (var list in panel.GetAllInChildren<ScrollRect>())
            if (list.Content != null && list.Content.ChildCount == 0)
                FillList(list, ref number);
        var empty = Color.Parse("#FBE2D4");
        // Looks for places meant for a picture: no sprite, this very colour, no button, wider than
        // 60 and nearly square, so 120 by 115 passes and 120 by 100 does not.
        foreach (var image in panel.GetAllInChildren<Image>(includeInactive: true))
            if (image.Sprite == null && image.Color == empty && image.Get<Button>() == null && MathF.Abs(image.Rect.Size.X - image.Rect.Size.Y) < 9 && image.Rect.Size.X > 60)
                Show(image, image.Radius > 40 ? faces : things, number++);
        foreach (var image in panel.GetAllInChildren<RawImage>(includeInactive: true))
            if (image.Texture == null)
                image.Texture = faces[number++ % faces.Length];
    }

    /// <summary>
    /// The number wraps round, so 7 with 5 pictures gives index 2; the array must not be empty. The
    /// picture goes into an inset child and takes over the image's corner radius.
    /// </summary>
    static void Show(Image image, Texture2D[] from, int number)
    {
        var inner = new SceneObject("Picture", image.Transform, ui: true);
        inner.Rect.Stretch(4, 4, 4, 4);
        var picture = inner.Add<Image>();
        var texture = from[number % from.Length];
        (picture.Sprite, picture.Radius) = (new Sprite(texture, new(0, 0, texture.Width, texture.Height), new Vector2(0.5f)), image.Radius);
    }

    /// <summary>Rows with somebody's name, or cards with something to wear.</summary>
    static void FillList(ScrollRect list, ref int number)
    {
        // A grid tells its cell size. Otherwise a sideways list 200 high gets cards of 180 by 188,
        // and an upright one gets rows of 670 by 130.
        var size = list.Content.Get<GridLayout>() is { } grid ? grid.CellSize : list.Horizontal ? new(list.View.Size.Y > 120 ? 180 : 150, list.View.Size.Y - 12) : new(670, 130);
        string[] names = ["Mia", "Leo", "Ivy", "Sam", "Zoe", "Kai", "Joy", "Noa", "Max"], notes = ["Just now", "Sit with me?", "2 min ago", "In the garden", "Today", "Online", "Yesterday", "300 m", "Tea, then a walk?"];
        for (int i = 0; i < 9; i++)
        {
            var cell = new SceneObject("Cell", list.Content, ui: true);
            cell.Rect.SizeDelta = size;
            var image = cell.Add<Image>();
            image.Radius = Math.Min(36, size.Y / 2);
            cell.Add<SoftShadow>();
            // A cell of 670 by 130 is a row, as 670 is more than 2.5 * 130 = 325; one of 180 by
            // 188 is a card.
            bool isRow = size.X > 2.5f * size.Y;
            // Leaves 18 free on either side: 130 gives 94. A cell less than 60 in its smaller
            // measure comes out below 24 and stays bare.
            float side = Math.Min(size.X, size.Y) - 36;
            if (side < 24)
                continue;
            var picture = new SceneObject("Picture", cell.Transform, ui: true);
            picture.Rect.AnchorMin = picture.Rect.AnchorMax = new(isRow ? 0 : .5f, .5f);
            picture.Rect.AnchoredPosition = new(isRow ? 18 + side / 2 : 0, 0);
            picture.Rect.SizeDelta = new(side);
            var place = picture.Add<Image>();
            (place.Color, place.Radius) = (isRow ? Color.Parse("#FBE2D4") : Color.ClearWhite, isRow ? side / 2 : 20);
            Show(place, isRow ? faces : things, number++);
            if (!isRow || size.X < 300)
                continue;
            Line(names[number % 9], 32, "#3B2A3A", 22);
            Line(notes[number % 9], 25, "#8D7A86", -22);

            // Text starts past the picture: with a side of 94 the picture ends at 112 and the line
            // begins at 138.
            void Line(string text, float letters, string color, float y)
            {
                var line = new SceneObject("Line", cell.Transform, ui: true);
                line.Rect.Stretch(side + 44, 0, 20, 0);
                line.Rect.AnchoredPosition += new Vector2(0, y);
                var label = line.Add<Label>();
                (label.Text, label.FontSize, label.Color, label.Anchor) = (text, letters, Color.Parse(color), TextAnchor.Middle);
            }
        }
    }
}
