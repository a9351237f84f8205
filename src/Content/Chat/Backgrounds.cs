/*
 * Draws the chat backgrounds with Skia and writes for each a picture, a material, a prefab, a
 * thumbnail, an offer and a preview row. Write goes through the table of pictures in order, and
 * Paint hands each entry's Draw method a canvas shifted so that x from 0 to 1024 is the middle
 * part and the sides reach from -768 to 1792. The scene methods share the helpers, the size
 * constants and Ground, and they paint from back to front, so the order of their calls decides
 * what hides what. Whatever looks random comes from a seeded generator, so a scene repeats from
 * run to run.
 */
using System;
using System.IO;
using Content.Build;
using Content.Catalogue;
using AssetCfg;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Content.Chat;

/// <summary>Pictures that hang behind the two avatars, drawn here, with what both do in front of them in the page that offers them.</summary>
sealed class Backgrounds(Stage stage)
{
    /// <summary>What a phone shows lies in the middle part; the rest is for wide windows.</summary>
    const int Wide = 1024, High = 1280, Aside = 768, Left = -Aside, Right = Wide + Aside;
    /// <summary>
    /// Width of the middle part in the units of the mesh; the heights and the wide card are derived
    /// from it by the ratio of pixels.
    /// </summary>
    const float Width = 10;

    /// <summary>
    /// Draw gets a canvas that is already shifted: it must fill x from Left to Right and y from 0
    /// to High, with y growing downwards.
    /// </summary>
    sealed record Picture(string Id, string Colour, string Title, string Left, string Right, Action<SKCanvas> Draw)
    {
        /// <summary>One that is free stands for the room itself.</summary>
        public bool Vip = true, New;
    }

    /// <summary>
    /// The order matters, as Write numbers the preview rows by it. An entry is for VIPs and not new
    /// unless its initialiser says otherwise.
    /// </summary>
    static readonly Picture[] pictures =
    [
        new("chatbg_room", "#FBDCCB", "chat_background_room", "card_wave", "card_wave", Room) { Vip = false },
        new("chatbg_meadow", "#BFE3D3", "chat_background_meadow", "card_cheer", "card_wave", Meadow),
        new("chatbg_seaside", "#A9D8EE", "chat_background_seaside", "card_sway", "card_clap", Seaside),
        new("v230418200333010100000122", "#2E2A55", "chat_background_night", "card_heart", "card_heart", Night),
        new("chatbg_candy", "#F9C7D4", "chat_background_candy", "card_twirl", "card_kiss", Candy),
        new("chatbg_snow", "#D4E4F5", "chat_background_snow", "card_cheer", "card_jump", Snow) { New = true },
    ];

    /// <summary>
    /// Writes the shared meshes and the shadow first, then what belongs to each picture. Paths are
    /// put together from the id, so the id ties picture, material, prefab and thumbnail to each
    /// other.
    /// </summary>
    public void Write()
    {
        using (var bytes = new MemoryStream())
        {
            // The height follows from the pixels: 10 * 1280 / 1024 = 12.5, so the middle part is
            // not stretched.
            ChatFiles.Card(Width, Width * High / Wide).Write(bytes);
            stage.Write(ChatFiles.Folder + "/Backgrounds/card.mesh", bytes.ToArray());
        }
        using (var bytes = new MemoryStream())
        {
            // The same scale for the whole picture: 10 * 2560 / 1024 = 25 wide and again 12.5
            // high. The middle part therefore covers the same 10 units as on the narrow card.
            ChatFiles.Card(Width * (Right - Left) / Wide, Width * High / Wide).Write(bytes);
            stage.Write(ChatFiles.Folder + "/Backgrounds/wide_card.mesh", bytes.ToArray());
        }
        Material("shadow", "UnlitTransparent", Shadow());
        int row = 0;
        // The key is made from this one source path; drawing code that moves elsewhere has to be
        // named here as well if its changes are to count.
        string code = Kept.KeyOfCode(stage.Repository, ["src/Content/Chat/Backgrounds.cs"]);
        foreach (var picture in pictures)
        {
            byte[] png = stage.Kept.Get(picture.Id + ".png", code, () => Paint(canvas =>
            {
                // Moves the scene's x = -768 to pixel 0. Without it the left side would be cut off
                // and the right side of the picture would stay empty.
                canvas.Translate(Aside, 0);
                picture.Draw(canvas);
            }, Right - Left, High));
            Material(picture.Id, "Unlit", png);
            string folder = ChatFiles.Folder + "/Backgrounds/";
            string path = folder + picture.Id + ".prefab";
            // The prefab names the wide card and the material by path, so these must match what
            // was written above and in Material.
            stage.Write(path, new JObject { ["name"] = picture.Id, ["children"] = new JArray(ChatFiles.Drawn("picture", folder + "wide_card.mesh", folder + picture.Id + ".mat")) }.ToString());
            // The asset is added without a leading "v", while the files, the offer and the preview
            // row keep the id as it is in the table. Ids that start with another letter pass
            // through unchanged.
            stage.Add(picture.Id.TrimStart('v'), new Asset { Type = EquipmentConfType.PrivateRoom, Model = path });
            stage.Write($"server/chat/{picture.Id}.png", Small(png));
            stage.Offer("chat_background pictures", new()
            {
                ["asset_id"] = picture.Id, ["name_key"] = picture.Title, ["thumb_path"] = $"server/chat/{picture.Id}.png",
                ["card"] = new JObject { ["card_type"] = picture.Vip ? "vip" : "free", ["new"] = picture.New },
                ["content"] = new JObject { ["color_value"] = picture.Colour },
            });
            // Ids count from 1 in the order of the table: the room gets 1, the snow 6. An entry
            // put in between renumbers all that follow.
            stage.Add(new Cfg.ImPreviewData { Id = ++row, AssetID = picture.Id, AssetlDLeft = picture.Left, NodeIdLeft = "0", AssetlDRight = picture.Right, NodeIdRight = "0" });
        }
    }

    /// <summary>
    /// Writes the picture and a material that points to it under the same name, which is how the
    /// prefab finds it as the id plus ".mat".
    /// </summary>
    void Material(string name, string shader, byte[] png)
    {
        string path = $"{ChatFiles.Folder}/Backgrounds/{name}";
        stage.Write(path + ".png", png);
        stage.Write(path + ".mat", new JObject { ["shader"] = shader, ["properties"] = new JObject { ["_BaseMap"] = path + ".png" } }.ToString());
    }

    /// <summary>
    /// Runs the drawing on a new surface of the given size and returns it as PNG bytes. The surface
    /// starts out transparent, so what the drawing leaves bare stays see-through.
    /// </summary>
    static byte[] Paint(Action<SKCanvas> draw, int wide, int high)
    {
        using var surface = SKSurface.Create(new SKImageInfo(wide, high, SKColorType.Rgba8888, SKAlphaType.Premul));
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 95);
        return data.ToArray();
    }

    /// <summary>
    /// Cuts the thumbnail out of the finished picture. Here x counts in pixels of the whole
    /// picture, so Aside is added by hand: the cut starts at 768 + 307.2 = 1075.2 and is 409.6 by
    /// 573.44 large. That has the same proportions as 200 by 280, so nothing is distorted; another
    /// size must keep .4 to .56 in step with it. Mipmaps smooth the shrinking to about half.
    /// </summary>
    static byte[] Small(byte[] png)
    {
        using var whole = SKImage.FromEncodedData(png);
        return Paint(canvas => canvas.DrawImage(whole, SKRect.Create(Aside + Wide * .3f, High * .16f, Wide * .4f, Wide * .56f), SKRect.Create(200, 280), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)), 200, 280);
    }

    /// <summary>
    /// A soft round spot: alpha falls from 90 in the centre to 50 at 31 pixels and 0 at 62. The
    /// radius stays below the half width of 64, so no hard edge shows at the border. The colour
    /// itself is the same in all three stops, so only the opacity changes.
    /// </summary>
    static byte[] Shadow() => Paint(canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        using var shade = SKShader.CreateRadialGradient(new(64, 64), 62, [new SKColor(40, 24, 40, 90), new SKColor(40, 24, 40, 50), new SKColor(40, 24, 40, 0)], [0, .5f, 1], SKShaderTileMode.Clamp);
        paint.Shader = shade;
        canvas.DrawRect(0, 0, 128, 128, paint);
    }, 128, 128);

    // The ground on which the friends stand begins a little below the middle.
    const float Ground = High * .545f;

    static SKPaint Fill(string colour, byte alpha = 255) => new() { IsAntialias = true, Color = SKColor.Parse(colour).WithAlpha(alpha) };

    /// <summary>
    /// Fills a band over the whole width with colours spread evenly from top to bottom. It reaches
    /// one pixel beyond its end, where Clamp repeats the last colour, so that two bands that meet
    /// leave no seam; the next band is drawn over that pixel.
    /// </summary>
    static void Fade(SKCanvas canvas, float from, float to, params string[] colours)
    {
        using var shade = SKShader.CreateLinearGradient(new(0, from), new(0, to), Array.ConvertAll(colours, SKColor.Parse), SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade, IsDither = true };
        canvas.DrawRect(Left, from, Right - Left, to - from + 1, paint);
    }

    /// <summary>
    /// Fills everything from a wavy crest down to the lower edge, so hills have to be drawn from
    /// far to near. A positive sine lifts the crest, since y grows downwards. The waves are radians
    /// across the middle part, not a count: 6.28 gives one full wave there.
    /// </summary>
    static void Hill(SKCanvas canvas, string colour, float at, float swing, float waves, float phase)
    {
        using var path = new SKPath();
        path.MoveTo(Left, High);
        // The 2560 pixels divide evenly by 8, so the last point falls exactly on Right.
        for (int x = Left; x <= Right; x += 8)
            path.LineTo(x, at - swing * MathF.Sin(x / (float)Wide * waves + phase));
        path.LineTo(Right, High);
        path.Close();
        using var paint = Fill(colour);
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Four circles and a rounded bar around x and y. At size 1 the circles reach from -82 to 86,
    /// just as the bar does, and the bar ends at y + 36, level with the lowest circle, which gives
    /// the flat underside.
    /// </summary>
    static void Cloud(SKCanvas canvas, float x, float y, float size, string colour = "#FFFFFF", byte alpha = 230)
    {
        using var paint = Fill(colour, alpha);
        foreach (var (dx, dy, r) in new[] { (-52f, 6f, 30f), (-16f, -14f, 42f), (30f, -4f, 34f), (62f, 10f, 24f) })
            canvas.DrawCircle(x + dx * size, y + dy * size, r * size, paint);
        canvas.DrawRoundRect(x - 82 * size, y + 2 * size, 168 * size, 34 * size, 17 * size, 17 * size, paint);
    }

    /// <summary>Below the clock: what lies higher is cut off on a phone.</summary>
    static void Clouds(SKCanvas canvas, params (float X, float Y, float Size)[] clouds)
    {
        // Positions are shares of the middle part, so an x below 0 or above 1 lies at the side:
        // -.15 becomes about -154.
        foreach (var (x, y, size) in clouds)
            Cloud(canvas, Wide * x, High * y, size);
    }

    /// <summary>
    /// The count is meant for the middle part and is raised for the whole width: 130 become 130 *
    /// 2560 / 1024 = 325 dots. Colour, x, y and radius are drawn from the generator in this order;
    /// changing it changes the picture though the seed stays.
    /// </summary>
    static void Dots(SKCanvas canvas, int count, int seed, float top, float bottom, float small, float large, params string[] colours)
    {
        var random = new Random(seed);
        for (int i = 0; i < count * (Right - Left) / Wide; i++)
        {
            using var paint = Fill(colours[random.Next(colours.Length)]);
            canvas.DrawCircle(Left + random.NextSingle() * (Right - Left), top + random.NextSingle() * (bottom - top), small + random.NextSingle() * (large - small), paint);
        }
    }

    /// <summary>
    /// Five petals, each a fifth of a turn (1.2566 radians) from the last, on a ring flattened to
    /// .8. The heart comes last to cover their inner ends.
    /// </summary>
    static void Flower(SKCanvas canvas, float x, float y, float size, string colour)
    {
        using var petals = Fill(colour);
        using var heart = Fill("#FFD465");
        for (int i = 0; i < 5; i++)
            canvas.DrawCircle(x + MathF.Cos(i * 1.2566f) * size, y + MathF.Sin(i * 1.2566f) * size * .8f, size * .66f, petals);
        canvas.DrawCircle(x, y, size * .5f, heart);
    }

    static void Room(SKCanvas canvas)
    {
        Fade(canvas, 0, Ground, "#FBDCCB", "#F9D2C2");
        using (var window = Fill("#FFF0E4"))
        using (var sky = Fill("#A9D8EE"))
        {
            // The larger disc shows as a frame 18 pixels wide around the smaller one. The cloud
            // drawn next is not clipped, but at size .55 it is small enough to stay within the
            // glass.
            canvas.DrawCircle(Wide * .5f, High * .3f, 112, window);
            canvas.DrawCircle(Wide * .5f, High * .3f, 94, sky);
        }
        Cloud(canvas, Wide * .49f, High * .29f, .55f);
        // Covers the lowest 130 pixels of the wall with panelling, so it has to follow the wall.
        Fade(canvas, Ground - 130, Ground, "#FFF0E4", "#FBE4D6");
        Fade(canvas, Ground, High, "#E9B78B", "#E2A878");
        // Both frames hang outside the middle part, equally far from its centre, and leave a
        // border of 14 pixels around their pictures.
        foreach (float x in new[] { -.28f, 1.28f })
        {
            using var frame = Fill("#FFF0E4");
            using var picture = Fill(x < 0 ? "#BFE3D3" : "#F9C7D4");
            canvas.DrawRoundRect(Wide * x - 70, High * .25f, 140, 170, 14, 14, frame);
            canvas.DrawRoundRect(Wide * x - 56, High * .25f + 14, 112, 142, 8, 8, picture);
        }
        using var rug = Fill("#F9B9B0");
        // The upper edge of the oval is 70 - 52 = 18 pixels below Ground, so the rug lies wholly
        // on the floor.
        canvas.DrawOval(Wide * .5f, Ground + 70, 300, 52, rug);
    }

    static void Meadow(SKCanvas canvas)
    {
        Fade(canvas, 0, Ground, "#AEDCF5", "#E6F4F3", "#FFF3DF");
        using (var sun = Fill("#FFE08A"))
            canvas.DrawCircle(Wide * .62f, High * .27f, 46, sun);
        Clouds(canvas, (.40f, .29f, .8f), (.74f, .34f, .6f), (-.15f, .25f, 1.1f), (-.55f, .33f, .8f), (1.12f, .26f, 1), (1.5f, .32f, .9f));
        Hill(canvas, "#BFE3D3", High * .42f, 44, 5, .5f);
        Hill(canvas, "#A5D9C0", High * .47f, 30, 6, 2.6f);
        // With a swing of 12 this crest stays at least 8 pixels above Ground. It thus hides the
        // lower end of the sky, and each flower is centred on it.
        Hill(canvas, "#8CCFAD", Ground - 20, 12, 5, 4);
        var random = new Random(4);
        for (int i = 0; i < 225; i++)
        {
            // The height is drawn first because the size depends on it: flowers grow from 5 at
            // Ground to about 16 at the lowest, which makes the lower ones look nearer.
            float y = Ground + random.NextSingle() * High * .4f;
            Flower(canvas, Left + random.NextSingle() * (Right - Left), y, 5 + (y - Ground) * .022f, new[] { "#FFFFFF", "#F9B9C6", "#F2776B", "#C9B2F0" }[random.Next(4)]);
        }
    }

    static void Seaside(SKCanvas canvas)
    {
        Fade(canvas, 0, High * .4f, "#8FCDF0", "#CBEBF8", "#FFF0DC");
        Clouds(canvas, (.60f, .28f, .8f), (.34f, .33f, .6f), (-.1f, .24f, 1.2f), (-.5f, .32f, .8f), (1.05f, .25f, 1.1f), (1.45f, .31f, .8f));
        Fade(canvas, High * .4f, Ground, "#6FBFE0", "#8FD8DF", "#C4EEE4");
        using (var foam = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(190), Style = SKPaintStyle.Stroke, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round })
            for (int i = 0; i < 36; i++)
            {
                // Scatters the strokes without a generator: 811 and 2560 have no common divisor,
                // so the 36 starts all differ. The second stroke starts at 43, the fifth at 3244 %
                // 2560 - 768 = -84. Lower strokes are longer and so look nearer.
                float x = Left + i * 811 % (Right - Left), y = High * .42f + i * 3.6f;
                canvas.DrawLine(x, y, x + 60 + i * 2, y, foam);
            }
        using (var sail = Fill("#FFFFFF"))
        using (var boat = Fill("#F2776B"))
        {
            using var cloth = SKPath.ParseSvgPathData("M0 -74 L0 -8 L46 -8 Z M-6 -60 L-6 -8 L-34 -8 Z");
            using var hull = SKPath.ParseSvgPathData("M-48 -2 L56 -2 Q46 20 30 20 L-24 20 Q-42 20 -48 -2 Z");
            // The boat is drawn around its own origin. Translate adds to the shift already on the
            // canvas, and Restore takes back only this part, so the beach below lands in the right
            // place.
            canvas.Save();
            canvas.Translate(Wide * .5f, High * .41f);
            canvas.DrawPath(cloth, sail);
            canvas.DrawPath(hull, boat);
            canvas.Restore();
        }
        // Both crests have the same waves and phase but lie 10 pixels apart, so the white one
        // shows only as an even rim of surf along the sand. Change them together.
        Hill(canvas, "#FFFFFF", Ground - 6, 8, 9, 1);
        Hill(canvas, "#FBE3BC", Ground + 4, 8, 9, 1);
        Dots(canvas, 130, 7, Ground + 30, High, 2, 6, "#F4D3A0", "#FFF3DC", "#F9B9A8");
    }

    static void Night(SKCanvas canvas)
    {
        Fade(canvas, 0, Ground, "#1F1C44", "#3A3473", "#7A5C9C", "#E7A3A6");
        Dots(canvas, 170, 3, 0, High * .36f, .8f, 3.2f, "#FFFFFF", "#FFE9B8", "#CFC6FF");
        using (var moon = Fill("#FFF1C9"))
        using (var whole = new SKPath())
        using (var bite = new SKPath())
        {
            // The bite is cut out of the path instead of being painted over, so the sky and its
            // stars remain visible inside the crescent.
            whole.AddCircle(Wide * .61f, High * .28f, 46);
            bite.AddCircle(Wide * .61f + 22, High * .28f - 12, 40);
            using var crescent = whole.Op(bite, SKPathOp.Difference);
            canvas.DrawPath(crescent, moon);
        }
        // One generator serves both rows of houses. The number of windows decides how often it is
        // asked, so any change to a house alters the ones after it.
        var random = new Random(11);
        // The taller, lighter row comes first and the lower, darker one covers its foot. The upper
        // limits are exclusive: heights run from 120 to 249 and from 70 to 179.
        foreach (var (colour, low, high) in new[] { ("#5A4787", 120, 250), ("#3E3469", 70, 180) })
            for (float x = Left - 20; x < Right;)
            {
                float wide = 50 + random.Next(60), tall = low + random.Next(high - low);
                using var wall = Fill(colour);
                // Walls reach 30 pixels below Ground, where the last Fade hides their rounded
                // lower corners; that call must therefore stay behind this loop.
                canvas.DrawRoundRect(x, Ground - tall, wide, tall + 30, 8, 8, wall);
                using var light = Fill("#FFD98A", 220);
                // Windows keep clear of the walls: in a house 50 wide they start at 12 and 32, and
                // the last ends at 41. About two in three are lit.
                for (float wx = x + 12; wx < x + wide - 14; wx += 20)
                    for (float wy = Ground - tall + 16; wy < Ground - 24; wy += 26)
                        if (random.Next(3) > 0)
                            canvas.DrawRoundRect(wx, wy, 9, 12, 2, 2, light);
                x += wide + 6;
            }
        Fade(canvas, Ground, High, "#4A3E78", "#2E2A55");
    }

    static void Candy(SKCanvas canvas)
    {
        Fade(canvas, 0, High, "#FFD9E2", "#FFEFE4", "#E9DCFB");
        Clouds(canvas, (.37f, .27f, .7f), (.66f, .25f, .6f), (-.12f, .28f, 1.2f), (-.52f, .36f, .9f), (1.1f, .30f, 1.1f), (1.5f, .24f, .9f));
        // Radii go down by 30 while the strokes are 31 wide, so neighbouring bands overlap by a
        // pixel and no gap shows. The circles are whole; the clouds at their feet and the hill
        // drawn later turn them into a bow.
        foreach (var (radius, colour) in new[] { (330f, "#F8B3C2"), (300f, "#FFD9A8"), (270f, "#FFF0B8"), (240f, "#BFE8D4"), (210f, "#BCD8F6"), (180f, "#D6C4F5") })
        {
            using var band = new SKPaint { IsAntialias = true, Color = SKColor.Parse(colour).WithAlpha(200), Style = SKPaintStyle.Stroke, StrokeWidth = 31 };
            canvas.DrawCircle(Wide * .5f, Ground + 30, radius, band);
        }
        Cloud(canvas, Wide * .22f, Ground - 16, 1.5f);
        Cloud(canvas, Wide * .79f, Ground - 10, 1.5f);
        Clouds(canvas, (-.2f, .55f, 1.4f), (-.6f, .54f, 1.7f), (1.2f, .54f, 1.6f), (1.6f, .55f, 1.3f));
        Hill(canvas, "#FFFDF8", Ground + 6, 16, 16, 0);
        Dots(canvas, 150, 5, Ground + 50, High, 3, 7, "#F8B3C2", "#BFE8D4", "#BCD8F6", "#FFE08A");
    }

    static void Snow(SKCanvas canvas)
    {
        Fade(canvas, 0, Ground, "#B9D3F0", "#DDE9F8", "#FBEFEA");
        Hill(canvas, "#CBDCF1", High * .4f, 60, 7, 1.1f);
        Hill(canvas, "#E3EDF9", High * .47f, 34, 6, 3.3f);
        foreach (var (x, tall) in new[] { (-.62f, 200f), (-.45f, 140f), (-.2f, 220f), (.02f, 150f), (.20f, 190f), (.30f, 130f), (.71f, 150f), (.82f, 210f), (1.05f, 140f), (1.2f, 200f), (1.48f, 230f), (1.62f, 150f) })
            for (int i = 0; i < 4; i++)
            {
                // Four tiers from top to bottom, each wider and drawn over the one above. For a
                // tree of 200 the half widths are 48, 64, 80 and 96. Tiers begin .21 of the height
                // apart but are .34 high, so they overlap, and the last ends at .97, just above
                // Ground.
                float wide = tall * (.24f + i * .08f), top = Ground - tall + i * tall * .21f;
                using var path = new SKPath();
                path.MoveTo(Wide * x, top);
                path.LineTo(Wide * x + wide, top + tall * .34f);
                path.LineTo(Wide * x - wide, top + tall * .34f);
                path.Close();
                using var green = new SKPaint { IsAntialias = true, Color = SKColor.Parse(i % 2 == 0 ? "#7DB8A5" : "#8CC5B1"), StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 12, Style = SKPaintStyle.StrokeAndFill };
                canvas.DrawPath(path, green);
            }
        Hill(canvas, "#FBFDFF", Ground - 4, 12, 7, .4f);
        // Comes last so that the flakes also fall in front of the trees.
        Dots(canvas, 190, 9, 0, High * .95f, 2, 6, "#FFFFFF");
    }
}
