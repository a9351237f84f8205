/*
 * Lays out whole pages of labels and draws them into a picture through a camera. A test adds
 * labels from the top of the page down, calls Show to copy their meshes into renderers, and then
 * calls Capture; a label changed after Show would not change in the picture. World labels have
 * their own renderers and need a turn of the loop in place of Show. The page tests check that
 * characters have something to draw, the others read pixels of the picture. The objects hang under
 * one root, which Dispose destroys after each test.
 */
using System;
using System.Linq;
using System.Numerics;
using SkiaSharp;
using Xunit;

namespace Engine.Tests;

/// <summary>Pages with all that texts can do. Set TEXT_PICTURES to a folder to look at them.</summary>
public sealed class SpecimenTests : IClassFixture<HiddenWindow>, IDisposable
{
    /// <summary>
    /// A picture of 750 by 1624 shows one unit per pixel, and the tests that read pixels count on
    /// this.
    /// </summary>
    const float PageWidth = 750, PageHeight = 1624;
    /// <summary>
    /// The camera sees nothing but this layer, so an object without it would be missing from the
    /// picture.
    /// </summary>
    const int Layer = 29;

    static readonly Color paper = Color.Parse("#FFF7F1"), ink = Color.Parse("#3B2A3A"), quiet = Color.Parse("#8D7A86"), coral = Color.Parse("#F2776B");

    readonly SceneObject root = new("page") { Layer = Layer };
    readonly Camera camera;
    /// <summary>
    /// The top of the next label. It starts 20 below the upper edge and sinks by the height of each
    /// label added.
    /// </summary>
    float y = PageHeight - 20;

    public SpecimenTests()
    {
        Fonts.Use();
        var eye = new SceneObject("eye", root.Transform);
        eye.Transform.Position = new(PageWidth / 2, PageHeight / 2, 0);
        camera = eye.Add<Camera>();
        // The camera stays switched off, as Capture calls on it directly.
        camera.Enabled = false;
        camera.Orthographic = true;
        // Half of the visible height, so the view reaches from 0 to 1624; the width follows from
        // the shape of the picture, which is why the sizes captured are all near 750 to 1624.
        camera.OrthographicSize = PageHeight / 2;
        (camera.Near, camera.Far) = (-500, 500);
        camera.CullingMask = 1 << Layer;
        camera.Background = paper;
    }

    public void Dispose() => EngineObject.DestroyNow(root);

    /// <summary>
    /// A height of 0 means that the label is as high as its text needs. This is measured before the
    /// caller sets a style or an outline on the returned label, so such changes do not move the
    /// labels below.
    /// </summary>
    Label Add(string text, float size, Color? color = null, float height = 0)
    {
        var o = new SceneObject("line", root.Transform, ui: true) { Layer = Layer };
        var label = o.Add<Label>();
        // With the pivot in the upper left corner the label hangs down from its position.
        o.Rect.Pivot = new(0, 1);
        label.Text = text;
        label.FontSize = size;
        label.Color = color ?? ink;
        // The width has to be set before the height is asked for, since the number of lines
        // depends on it. 60 less than the page leaves a margin of 30 on both sides.
        o.Rect.Size = new(PageWidth - 60, 10);
        if (height == 0)
            height = label.PreferredHeight;
        o.Rect.Size = new(PageWidth - 60, height);
        o.Rect.Position = new(30, y, 0);
        y -= height;
        return label;
    }

    void Bend(string text, float radius)
    {
        // A height of 1 keeps the ring from using up the column; it is then moved to its own place
        // at the foot of the page.
        var bent = Add(text, 32, coral, height: 1);
        bent.Rect.Pivot = new(0.5f);
        bent.Rect.Position = new(PageWidth / 2, 140, 0);
        bent.Wrap = false;
        bent.Align = TextAlign.Center;
        var circle = bent.Circle;
        (circle.On, circle.Middle, circle.Radius, circle.Spacing) = (true, true, radius, 20 / radius);
        // The circle was changed after the label had been measured, so the label has to lay out
        // again.
        bent.Rearrange();
    }

    static void Underlay(Label label, Color color, float dilate, float offset = 0, float softness = 0)
    {
        // Works on the label's own material, so the other labels on the page keep theirs.
        var m = label.OwnMaterial;
        m.SetKeyword(TextMaterial.Underlay, true);
        m.SetColor(TextMaterial.UnderlayColor, color);
        m.SetFloat(TextMaterial.UnderlayDilate, dilate);
        m.SetFloat(TextMaterial.UnderlayOffsetX, offset);
        // Y grows upwards, so a positive offset throws the underlay to the right and down.
        m.SetFloat(TextMaterial.UnderlayOffsetY, -offset);
        m.SetFloat(TextMaterial.UnderlaySoftness, softness);
    }

    void BuildPage()
    {
        Add("Good morning, Mia", 52).Style = TextStyle.Bold;
        Add("Eighteen units: the quick brown fox jumps over the lazy dog, 0123456789", 18, quiet);
        Add("Twenty-four: AVATAR, Type, Wave, To, fi fl ffi; café, naïve, Đặng Thị Ánh", 24);
        Add("Thirty: Mia invited you to her room 🏠 <b>Join now</b> or <i>later</i>", 30);
        Add("สวัสดีค่ะ ที่นี่คือห้องของฉัน ปู่กินน้ำ เชื่อมั่น ผู้ใหญ่", 36);
        Add("你好，世界！今天我们一起去海边看日落吧。「こんにちは、元気ですか？」 안녕하세요 친구들", 32);
        Add("😀😍🥳👍🏽👩‍👩‍👧‍👦🇹🇭🇯🇵 ❤️ 1️⃣ ☀️ ⭐ and text ★ ✓ → ∞", 40);
        Add("<color=#F2776B>Coral</color> <color=#7CCDB2>mint</color> <color=#7DB4EA>sky</color> <u>under</u> <s>struck</s> <mark=#FFC94D80>marked</mark> H<sub>2</sub>O x<sup>2</sup> <size=150%>Big</size>", 32);
        var outline = Add("Outline around letters", 48, Color.White);
        outline.OutlineColor = coral;
        outline.OutlineWidth = 0.3f;
        Underlay(Add("Rim 你好 ก็ from behind", 56, coral), Color.Black, dilate: 0.6f);
        Underlay(Add("Soft shadow", 60), new(0.6f, 0.3f, 0.3f, 0.6f), dilate: 0, offset: 0.4f, softness: 0.5f);
        Add("Gradient Ride", 90, Color.White).Gradient = [Color.Parse("#FFC94D"), coral];
        // A height of 50 has no second line at this size, so the end of the text must give way to
        // the ellipsis.
        Add("A long line that ends where there is no more room for it to go on", 32, height: 50).Overflow = TextOverflow.Ellipsis;
        Add("Centered lines\nthat stand in the middle", 28, quiet).Align = TextAlign.Center;
        Add("To the right", 28, quiet).Align = TextAlign.Right;
        // Both rings share one middle, the smaller inside the larger.
        Bend("Mia & Ben ห้องที่นี่ jumping glyphs", 180);
        Bend("Come and see my room!", 110);
    }

    /// <summary>Hands the labels' triangles to the scene, as a canvas would.</summary>
    void Show()
    {
        foreach (var label in root.GetAllInChildren<Label>())
        {
            Show(label);
            // Without the parts, emoji and letters from other fonts would be missing.
            foreach (var part in label.Parts)
                Show(part);
        }
    }

    void Show(Graphic graphic)
    {
        var mesh = graphic.Mesh;
        var renderer = new SceneObject("drawn", root.Transform) { Layer = Layer }.Add<GeometryRenderer>();
        renderer.Transform.Position = graphic.Rect.Position;
        // The vertices are relative to the label, so the renderer stands at the label's position
        // and they are copied as they are.
        renderer.Geometry.Vertices.AddRange(mesh.Vertices.ToArray());
        renderer.Geometry.Indices.AddRange(mesh.Indices.ToArray());
        renderer.Geometry.Draws.Add(new() { Material = graphic.Material, Texture = graphic.MainTexture, Count = mesh.IndexCount });
        // Tells the renderer that the lists have changed, since they are filled directly.
        renderer.Geometry.Revision++;
        // The bounds are not measured; 3000 is more than the page in both directions.
        renderer.LocalBounds = new(default, new(3000));
    }

    /// <summary>
    /// The picture is returned in any case, and a file is written only if the folder is named. The
    /// width is part of the file name, so two sizes of one page do not overwrite each other.
    /// </summary>
    Texture2D Capture(int width, int height, string name)
    {
        var picture = camera.Capture(width, height);
        if (Environment.GetEnvironmentVariable("TEXT_PICTURES") is not { } folder)
            return picture;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        // The picture begins with its lowest row and a PNG with its highest, so row 0 goes to row
        // height - 1.
        for (int row = 0; row < height; row++)
            picture.Pixels.AsSpan(row * width, width).CopyTo(System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan()).Slice((height - 1 - row) * width, width));
        System.IO.Directory.CreateDirectory(folder);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        System.IO.File.WriteAllBytes($"{folder}/{name}-{width}.png", data.ToArray());
        return picture;
    }

    [Fact]
    public void Every_script_on_the_page_is_drawn()
    {
        BuildPage();
        Show();
        foreach (var label in root.GetAllInChildren<Label>())
            foreach (var c in label.Layout.Characters)
                Assert.True(c.Visible || c.IsLineFeed || char.IsWhiteSpace((char)c.Code), $"U+{c.Code:X4} of \"{label.Text}\"");
        Capture(540, 1170, "page");
        Capture(1080, 2340, "page");
    }

    [Fact]
    public void Paragraphs_and_names_from_anywhere_are_drawn()
    {
        Add("Names from anywhere", 40).Style = TextStyle.Bold;
        Add("محمد علي · שרה לוי · राधिका शर्मा · Nguyễn Thị Ngọc · Şükrü Ğ · Ελένη · Наташа · ນາງ", 34);
        Add("𝓜𝓲𝓪 ꧁༺Mia༻꧂ ツ ♡ ✧ ｍｉａ ᴍɪᴀ Ｍ①②③ ½ ™ ©", 34);
        var justified = Add("A longer paragraph shows how words sit beside each other. It fills its lines up to the right edge, and only the last line ends where it wants to, as in a well set book about friends and the rooms that they live in.", 30);
        justified.Align = TextAlign.Justified;
        Add("เมื่อวานนี้ฉันไปเที่ยวทะเลกับเพื่อนๆ น้ำทะเลใสมากและอากาศก็ดีด้วย พวกเราถ่ายรูปกันเยอะมาก แล้วก็กินอาหารทะเลอร่อยๆ ก่อนกลับบ้านตอนเย็น", 30);
        Add("昨天我和朋友们一起去了海边，海水很清，天气也很好。我们拍了很多照片，还吃了美味的海鲜，傍晚才回家。（真开心！）", 30);
        Add("昨日は友達と海へ行きました。水がとてもきれいで、天気もよかったです。写真をたくさん撮って、夕方に帰りました。", 30);
        Add("어제 친구들과 바다에 갔어요. 물이 정말 맑고 날씨도 좋았어요. 사진도 많이 찍고 저녁에 집에 돌아왔어요.", 30);
        Add("<line-height=100%><size=26>Indented</size>\n<indent=2em>The first point of a list, which is long enough to need a second line of its own.</indent></line-height>", 26, quiet);
        Show();
        foreach (var label in root.GetAllInChildren<Label>())
            Assert.DoesNotContain(label.Layout.Characters.ToArray(), c => !c.Visible && c.Code > 32 && !c.IsMark && c.Code is not (0x3000 or '\n'));
        Capture(1080, 2340, "names");
    }

    [Fact]
    public void Outline_and_underlay_lie_around_the_letter_in_their_colours()
    {
        var label = Add("l", 1000, new(1, 0, 0));
        label.OutlineColor = new(0, 1, 0);
        label.OutlineWidth = 0.2f;
        Underlay(label, new(0, 0, 1), dilate: 0.8f);
        Show();
        var picture = Capture(750, 1624, "letter");
        var c = label.Layout.Characters[0];
        // Places are measured from the left edge of the letter at half its height. Reach is the
        // part of the font size that the distance field covers outside of a letter, so the offsets
        // below are shares of that distance.
        float x = label.Rect.Position.X + c.BottomLeft.X, middle = label.Rect.Position.Y + c.Center.Y, reach = 1000 * GlyphAtlas.Reach;
        string At(float offset) => Color.Unpack(picture.Pixels[(int)middle * 750 + (int)(x + offset)]).ToHex();
        // Positive is inside the stem. An outline of 0.2 counts double and ends at -0.4, so -0.2
        // is its middle. The underlay reaches to -0.8, so -0.6 is blue and -0.95 is bare paper.
        Assert.Equal("#FF0000FF", At(0.2f * reach));
        Assert.Equal("#00FF00FF", At(-0.2f * reach));
        Assert.Equal("#0000FFFF", At(-0.6f * reach));
        Assert.Equal(paper.ToHex(), At(-0.95f * reach));
    }

    [Fact]
    public void A_label_in_the_scene_is_a_tenth_as_large_and_its_parts_take_other_materials()
    {
        var o = new SceneObject("sign", root.Transform, ui: true) { Layer = Layer };
        var sign = o.Add<WorldLabel>();
        o.Rect.Position = new(375, 800, 0);
        sign.Text = "Sign 你好 😀";
        sign.FontSize = 1000;
        sign.Color = coral;
        sign.Align = TextAlign.Center;
        sign.Anchor = TextAnchor.Middle;
        // One turn of the loop lets the sign build its mesh and its parts, one for the Chinese
        // letters and one for the emoji.
        Loop.Frame(0.03);
        Assert.Equal(2, o.Transform.ChildCount);
        // The size of 1000 gives about 100 units of height here.
        Assert.InRange(sign.Renderer.LocalBounds.Size.Y, 70, 140);

        var other = new Material(sign.SharedMaterial);
        other.SetColor("_FaceColor", new(0, 0, 0));
        foreach (var part in sign.Parts)
            if (part.Source is FontAsset)
                part.SharedMaterial = other;
        var picture = Capture(750, 1624, "sign");
        // Neither the paper nor the coral is black, so an opaque black pixel can show that the
        // part took the new material.
        Assert.Contains(0xFF000000, picture.Pixels);
    }

    /// <summary>
    /// The rectangle of 2.5 by 1 at a scale of 100 covers x from 250 to 500 and 50 units above and
    /// below y. The parameter hides the field y, so the column of labels is not moved.
    /// </summary>
    WorldLabel Sign(string text, float y, string shader)
    {
        var o = new SceneObject("sign", root.Transform, ui: true) { Layer = Layer };
        var sign = o.Add<WorldLabel>();
        o.Transform.LocalScale = new(100);
        o.Rect.Position = new(375, y, 0);
        o.Rect.Size = new(2.5f, 1);
        sign.Text = text;
        sign.FontSize = 5;
        sign.Anchor = TextAnchor.Middle;
        sign.OwnMaterial.Shader = Shader.Find(shader);
        return sign;
    }

    [Fact]
    public void Running_and_patterned_letters()
    {
        var still = Sign("Photos", 700, "World/Text Screen");
        still.OwnMaterial.SetFloat("_DebugSwitch", 1);
        // This text is longer than the rectangle, so it shows whether letters are cut off at both
        // sides.
        var gone = Sign("Photos of a long summer", 600, "World/Text Screen");
        gone.OwnMaterial.SetFloat("_DebugSwitch", 1);
        gone.OwnMaterial.SetFloat("_DebugOffsetX", -1);

        // Point filtering keeps the two colours unmixed, so that they can be looked for exactly.
        var stripes = new Texture2D(2, 1) { Wrap = TextureWrap.Repeat, Filter = TextureFilter.Point };
        (stripes.Pixels[0], stripes.Pixels[1]) = (0xFF0000FF, 0xFFFF0000);
        stripes.Apply();
        var pattern = Sign("Pattern", 400, "World/Text Pattern");
        pattern.FontSize = 15;
        pattern.OwnMaterial.SetTexture("_PatternTex", stripes);
        pattern.OwnMaterial.SetVector("_PatternTex_ST", new(0.1f, 0.1f, 0, 0));

        // Half a round stands still; a quarter further the name has moved a quarter of the length to the left, out of its window.
        var names = new[] { 0.5f, 0.75f }.Select(round =>
        {
            var name = Add("Mia", 60, Color.Black);
            var m = name.OwnMaterial;
            m.Shader = Shader.Find("UI/Text Scroll");
            m.SetVector("_ScrollParams", new(0.1f, 400, 0, 200));
            m.SetFloat("_ScrollTimer", round * 10);
            return name;
        }).ToArray();
        Loop.Frame(0.03);
        // The signs draw themselves, but the names are UI labels and need their meshes handed
        // over.
        Show();
        var picture = Capture(750, 1624, "screens");
        // Looks through a block of pixels from its lower left corner, row by row, and stops at the
        // first match.
        bool Inked(float x, float y, float width, float height, Predicate<uint> match)
        {
            for (int py = (int)y; py < y + height; py++)
                if (Array.Exists(picture.Pixels[(py * 750 + (int)x)..(py * 750 + (int)(x + width))], match))
                    return true;
            return false;
        }
        bool Any(uint c) => c != paper.Pack();
        // One pixel on either side of the edges at 250 and 500 is left out, as it may be partly
        // covered.
        Assert.True(Inked(251, 650, 248, 100, Any) && !Inked(500, 650, 249, 100, Any));
        Assert.True(Inked(251, 550, 248, 100, Any) && !Inked(0, 550, 249, 100, Any) && !Inked(501, 550, 248, 100, Any));
        Assert.True(Inked(251, 330, 400, 140, c => c == 0xFF0000FF) && Inked(251, 330, 400, 140, c => c == 0xFFFF0000));
        // The position is the upper edge of the name, so this looks from 80 to 10 units below it
        // over the whole width.
        Assert.Equal([true, false], names.Select(n => Inked(0, n.Rect.Position.Y - 80, 749, 70, Any)));
    }
}
