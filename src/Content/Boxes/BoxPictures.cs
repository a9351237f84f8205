/*
 * Draws the PNG pictures of the blind boxes and hands each one to a callback together with its
 * path. Write is the way in: for each series it looks up a colour theme and the box model of the
 * same name, then draws cards, round icons and background layers, and afterwards the badges and
 * frames for each rarity. Flat pictures go through Draw, which owns the surface and encodes the
 * result. Picture instead renders the model in 3D, and Round decodes that PNG again to set it on a
 * disc. The two colour tables are only read, so the methods share no changing state.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Avatar.Wardrobe;
using Content.Modelling;
using Content.Modelling.Preview;
using SkiaSharp;

namespace Content.Boxes;

/// <summary>Backgrounds, series' signs, cards of the album, and stars for how rare something is.</summary>
static class BoxPictures
{
    /// <summary>Before it is fitted to the camera, which makes a quarter of it.</summary>
    public const float GroundWide = 46;

    /// <summary>
    /// Ends in a slash, because file names are appended to it directly.
    /// </summary>
    const string Signs = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_blindbox_sprites/dynamic/";

    /// <summary>
    /// Colours are 0xRRGGBB without alpha, which Sk adds. High and Low are the top and bottom of a
    /// gradient, Far and Near tint the hills of layers 1 and 2, and Bits are taken in turn for the
    /// floating pieces.
    /// </summary>
    sealed record Theme(int High, int Low, int Glow, int Far, int Near, int[] Bits);

    /// <summary>
    /// Keyed by the name of the series. Write indexes it directly, so a series added to
    /// BoxClothes.All needs an entry here or the lookup throws.
    /// </summary>
    static readonly Dictionary<string, Theme> themes = new()
    {
        ["sweets"] = new(0xFFE3DE, 0xFFF6EA, 0xFFFFFF, 0xFBC9CF, 0xF9B3C2, [0xFFFFFF, 0xFFD98A, 0x9ADBD0, 0xF27F96]),
        ["forest"] = new(0xDDF1DF, 0xFFF8E6, 0xFFFDE8, 0xB9DDBE, 0x8FC79E, [0xFFFFFF, 0xFFE39A, 0xF6A9A0, 0xBFE07A]),
        ["night"] = new(0x5058AE, 0xB7B4F0, 0xFFE9B0, 0x7A80CF, 0x9DA0E6, [0xFFFFFF, 0xFFE9B0, 0xF2C4E4, 0xC9D4FF]),
        ["luck"] = new(0xFFE9B8, 0xFFF8E6, 0xFFFFFF, 0xFBD58A, 0xF5BC5A, [0xFFFFFF, 0xF2776B, 0x7CCDB2, 0xFFC94D]),
    };

    /// <summary>
    /// The position is the number in the file names, and Write gives entry i 4 - i stars: the first
    /// gets four and the last one. A fifth entry would get a badge without stars.
    /// </summary>
    static readonly (int Light, int Deep)[] rarities = [(0xFFD45E, 0xF2776B), (0xCDB3F6, 0x9A78E0), (0x9CCBF4, 0x5E9BDC), (0xA8DFC8, 0x5FB594)];

    /// <summary>
    /// Needs at least one model, since models[0] is read after the loop even if no series has a
    /// model.
    /// </summary>
    public static void Write(Action<string, byte[]> write, BoxModel[] models)
    {
        foreach (var series in BoxClothes.All)
        {
            var theme = themes[series.Name];
            void Save(string kind, byte[] png) => write($"{BoxFiles.Server}{series.Name}_{kind}.png", png);
            Save("ground", Card(theme, false));
            Save("ground_rare", Card(theme, true));
            // A series without a model of its name still gets both cards and a logo, but no icons
            // and no background layers.
            if (Array.Find(models, m => m.Name == series.Name) is not { } model)
            {
                Save("logo", Clover());
                continue;
            }
            // Rendered once and used for three pictures; Round shrinks it from 320 to 192 pixels.
            var box = Picture(model, 320);
            Save("icon", Round(box, theme, false));
            Save("icon_chosen", Round(box, theme, true));
            Save("logo", Round(box, theme, true));
            // The loading picture is rendered anew at 512 rather than enlarged from 320, and only
            // for the first model.
            if (model == models[0])
                write(BoxFiles.Server + "loading.png", Picture(model, 512));
            // The four numbers are the cases Ground knows: 0 is the sky, 1 and 2 are hills, 3 is
            // the floating pieces.
            for (int layer = 0; layer < 4; layer++)
                write($"{BoxFiles.Folder}{model.Name}_ground{layer}.png", Ground(theme, layer, series.Name == "night"));
        }
        for (int i = 0; i < rarities.Length; i++)
        {
            write($"{Signs}icon_t{i}.png", Stars(4 - i, rarities[i]));
            write($"{Signs}img_frame_t{i}.png", Frame(rarities[i], false));
            write($"{Signs}img_bg_t{i}.png", Frame(rarities[i], true));
        }
        write(Signs + "test/img_doll.png", Picture(models[0], 256));
    }

    /// <summary>
    /// Each cast keeps the lowest eight bits, so 0xF2776B gives 0xF2, 0x77 and 0x6B.
    /// </summary>
    static SKColor Sk(int rgb, int alpha = 255) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, (byte)alpha);

    /// <summary>
    /// The surface begins transparent, and what the callback leaves unpainted stays so in the PNG;
    /// that is how round icons get clear corners. The bytes are copied out before the surface and
    /// its data are disposed.
    /// </summary>
    static byte[] Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>
    /// The caller owns the paint and has to dispose it.
    /// </summary>
    static SKPaint Fill(SKColor colour) => new() { Color = colour, IsAntialias = true };

    /// <summary>
    /// Runs downwards from y = 0 of the canvas, not from the top of the shape it fills, and keeps
    /// its last colour below the given height.
    /// </summary>
    static SKPaint Gradient(int from, int to, float height) => new()
    {
        IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [Sk(from), Sk(to)], SKShaderTileMode.Clamp),
    };

    /// <summary>The box from the front, a little from above.</summary>
    static byte[] Picture(BoxModel model, int size)
    {
        ModelNode Node(string name, IEnumerable<IPart> parts) =>
            new() { Name = name, Mesh = BoxModel.Mesh(name, 0, parts), Materials = [new() { Name = "cloth", Shading = Shading.Cloth }] };
        var whole = new Model { Name = model.Name, Root = { Name = model.Name } };
        whole.Root.Add(Node("down", model.Down()));
        whole.Root.Add(Node("up", model.Up()));
        // The strip is modelled with its outer side towards +z, so half a turn about y makes it
        // face -z, where the box's front and the camera are. With its own thickness of .0022 the
        // outer side ends up .0042 before the front.
        var tape = new ModelNode { Name = "tape", Mesh = Strip.Make(model.Tape), Materials = [new() { Name = "cloth", Shading = Shading.Cloth }], Position = new(0, BoxModel.Seam, -BoxModel.Half - .002f), Rotation = Quaternion.CreateFromYawPitchRoll(MathF.PI, 0, 0) };
        whole.Root.Add(tape);
        // The camera's numbers below are in enlarged units: a target height of .68 is .17 on the
        // model. Changing the scale means changing Eye and Target with it.
        const float scale = 4;
        var stage = new Stage { Clear = true, Floor = false, Eye = new(1.5f, 1.75f, -4.2f), Target = new(0, .68f, 0), FieldOfView = 21.5f, Sun = Vector3.Normalize(new(.42f, .78f, -.62f)) };
        stage.Add(whole, 0, _ => Matrix4x4.Identity, Matrix4x4.CreateScale(scale));
        return stage.Draw(size, size).ToPng();
    }

    /// <summary>
    /// The ring is 9 wide at radius 101, so it covers 96.5 to 105.5: it hides the edge of the disc
    /// at 100 and stays inside the 110 the canvas offers. Being chosen changes only the ring's
    /// colour.
    /// </summary>
    static byte[] Round(byte[] box, Theme theme, bool isChosen) => Draw(220, 220, canvas =>
    {
        using var picture = SKBitmap.Decode(box);
        using var ground = Gradient(theme.High, theme.Near, 220);
        using var ring = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, Color = isChosen ? Sk(0xF2776B) : Sk(0xFFFFFF) };
        canvas.DrawCircle(110, 110, 100, ground);
        canvas.DrawCircle(110, 110, 101, ring);
        using var image = SKImage.FromBitmap(picture);
        // Drawn last, so that the box may overlap the ring. Its middle is at y = 106, 4 above that
        // of the disc.
        canvas.DrawImage(image, new SKRect(14, 10, 206, 202), new SKSamplingOptions(SKCubicResampler.Mitchell));
    });

    /// <summary>
    /// Walks twice as many corners as there are points, outer and inner by turns. Minus the cosine
    /// makes the first point look up, as y grows downwards. With five points and a radius of 13,
    /// corner 1 lies at 36 degrees and 6.5 from the middle. The caller disposes the path.
    /// </summary>
    static SKPath Star(float x, float y, float radius, int points = 5, float inner = .5f)
    {
        var path = new SKPath();
        for (int i = 0; i < points * 2; i++)
        {
            float a = i * MathF.PI / points, r = i % 2 == 0 ? radius : radius * inner;
            var at = new SKPoint(x + MathF.Sin(a) * r, y - MathF.Cos(a) * r);
            if (i == 0) path.MoveTo(at); else path.LineTo(at);
        }
        path.Close();
        return path;
    }

    /// <summary>
    /// The width grows with the count so that the margins stay even: four stars give 184, with
    /// centres from 32 to 152, which leaves 32 at either end.
    /// </summary>
    static byte[] Stars(int count, (int Light, int Deep) colours) => Draw(24 + count * 40, 60, canvas =>
    {
        using var ground = Gradient(colours.Light, colours.Deep, 60);
        using var edge = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4, Color = SKColors.White };
        float wide = 24 + count * 40;
        // A corner radius of 27 is half the height of 54, which makes the ends half circles. The
        // inset of 3 leaves room for the outer 2 of the edge's stroke.
        canvas.DrawRoundRect(3, 3, wide - 6, 54, 27, 27, ground);
        canvas.DrawRoundRect(3, 3, wide - 6, 54, 27, 27, edge);
        // Stroking as well as filling, with round joins, blunts the points of the star and makes
        // it 2.5 larger all round.
        using var star = new SKPaint { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 5, StrokeJoin = SKStrokeJoin.Round };
        for (int i = 0; i < count; i++)
        {
            using var path = Star(32 + i * 40, 31, 13);
            canvas.DrawPath(path, star);
        }
    });

    /// <summary>Around an outfit of the album, or soft behind one that is worn.</summary>
    static byte[] Frame((int Light, int Deep) colours, bool isBehind) => Draw(256, 256, canvas =>
    {
        if (isBehind)
        {
            // The glow has faded to nothing at 126, before the circle ends at 128, so no rim
            // shows.
            using var glow = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(128, 128), 126, [Sk(colours.Light, 210), Sk(colours.Light, 0)], SKShaderTileMode.Clamp) };
            canvas.DrawCircle(128, 128, 128, glow);
            return;
        }
        // Only a line is drawn and the middle stays transparent, so that the outfit can be seen
        // through it.
        using var edge = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, Shader = SKShader.CreateLinearGradient(new(0, 0), new(256, 256), [Sk(colours.Light), Sk(colours.Deep)], SKShaderTileMode.Clamp) };
        canvas.DrawRoundRect(7, 7, 242, 242, 44, 44, edge);
    });

    static byte[] Card(Theme theme, bool isRare) => Draw(256, 256, canvas =>
    {
        using var ground = Gradient(isRare ? theme.Far : theme.High, isRare ? theme.Glow : theme.Low, 256);
        canvas.DrawRoundRect(0, 0, 256, 256, 44, 44, ground);
        // Set after the ground is painted and before the rays and the floor, which both reach past
        // the card and would otherwise fill its round corners.
        canvas.ClipRoundRect(new SKRoundRect(new SKRect(0, 0, 256, 256), 44), antialias: true);
        using var ray = Fill(Sk(0xFFFFFF, isRare ? 80 : 0));
        // Runs only for a rare card. A ray is .26 wide out of a step of about .52, so rays and
        // gaps are equal; a length of 260 passes even the farthest corner, about 190 away.
        for (int i = 0; i < 12 && isRare; i++)
        {
            using var path = new SKPath();
            float a = i * MathF.Tau / 12;
            path.MoveTo(128, 140);
            path.LineTo(128 + MathF.Sin(a) * 260, 140 - MathF.Cos(a) * 260);
            path.LineTo(128 + MathF.Sin(a + .26f) * 260, 140 - MathF.Cos(a + .26f) * 260);
            canvas.DrawPath(path, ray);
        }
        using var floor = Fill(Sk(theme.Near, 120));
        canvas.DrawOval(128, 250, 150, 40, floor);
    });

    static byte[] Clover() => Draw(220, 220, canvas =>
    {
        using var ground = Gradient(0xFFE9B8, 0xF5BC5A, 220);
        canvas.DrawCircle(110, 110, 104, ground);
        using var leaf = Fill(Sk(0x5FB370));
        using var light = Fill(Sk(0x8CD494));
        for (int i = 0; i < 4; i++)
        {
            // Each leaf is drawn upright and turned about the middle to 45, 135, 225 or 315
            // degrees. Without Save and Restore the turns would add up, and the stem would be
            // turned too.
            canvas.Save();
            canvas.RotateDegrees(45 + i * 90, 110, 104);
            canvas.DrawCircle(97, 66, 22, leaf);
            canvas.DrawCircle(123, 66, 22, leaf);
            canvas.DrawOval(110, 84, 22, 22, leaf);
            canvas.DrawCircle(97, 62, 9, light);
            canvas.Restore();
        }
        using var stem = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, StrokeCap = SKStrokeCap.Round, Color = Sk(0x4A9A5E) };
        using var path = new SKPath();
        path.MoveTo(110, 112);
        path.QuadTo(116, 150, 136, 172);
        canvas.DrawPath(path, stem);
    });

    /// <summary>From the sky to what floats before it: each layer slides by itself.</summary>
    static byte[] Ground(Theme theme, int layer, bool isNight) => Draw(1280, 720, canvas =>
    {
        // The seed depends only on layer and theme, so a new run gives the same picture. Adding,
        // dropping or reordering a call to random moves everything drawn after it.
        var random = new Random(layer * 7 + theme.High);
        // Only this layer covers the whole canvas; the others leave their upper part or their gaps
        // clear, so that what is behind shows.
        if (layer == 0)
        {
            using var sky = Gradient(theme.High, theme.Low, 720);
            canvas.DrawRect(0, 0, 1280, 720, sky);
            using var glow = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(640, 300), 420, [Sk(theme.Glow, isNight ? 150 : 230), Sk(theme.Glow, 0)], SKShaderTileMode.Clamp) };
            canvas.DrawCircle(640, 300, 420, glow);
            return;
        }
        if (layer == 3)
        {
            for (int i = 0; i < 90; i++)
            {
                using var bit = Fill(Sk(theme.Bits[i % theme.Bits.Length], 90 + random.Next(120)));
                // Place and size are drawn before the test below, so a skipped piece uses up its
                // numbers as well, and changing the band leaves the other pieces where they are.
                float x = random.Next(1280), y = random.Next(620), size = 2.5f + random.NextSingle() * 6;
                // The titles are read there.
                if (y is > 60 and < 175)
                    continue;
                // Every third piece is a star with four points, the rest are dots.
                if (i % 3 != 0)
                {
                    canvas.DrawCircle(x, y, size, bit);
                    continue;
                }
                using var star = Star(x, y, size * 2, 4, .32f);
                canvas.DrawPath(star, bit);
            }
            return;
        }
        // Soft hills of felt, the nearer ones lower and stronger.
        using var hill = Gradient(layer == 1 ? theme.Far : theme.Near, theme.Low, 900);
        // The crests lie between 39 above and 49 below this height, depending on the random
        // numbers. Circles are 170 apart with a radius of at least 190, so neighbours overlap and
        // leave no gap.
        float top = layer == 1 ? 430 : 540;
        for (int i = -1; i < 9; i++)
            canvas.DrawCircle(i * 170 + (layer == 1 ? 40 : 120), top + 190 + random.Next(50), 190 + random.Next(40), hill);
        canvas.DrawRect(0, top + 200, 1280, 400, hill);
    });
}
