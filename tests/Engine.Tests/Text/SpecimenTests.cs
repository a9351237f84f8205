using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

/// <summary>A page with all that texts can do. Set TEXT_PICTURES to a folder to look at it.</summary>
public class SpecimenTests
{
    const float PageWidth = 750, PageHeight = 1624;

    static readonly Color ink = Color.Parse("#3B2A3A"), quiet = Color.Parse("#8D7A86"), coral = Color.Parse("#F2776B");

    readonly List<(Label Label, Vector2 At)> page = [];
    float y = PageHeight - 20;

    Label Add(string text, float size, Color? color = null, float height = 0)
    {
        var o = new SceneObject("line", ui: true);
        var label = o.Add<Label>();
        o.Rect.Pivot = new(0, 1);
        label.Text = text;
        label.FontSize = size;
        label.Color = color ?? ink;
        o.Rect.Size = new(PageWidth - 60, 10);
        if (height == 0)
            height = label.PreferredHeight;
        o.Rect.Size = new(PageWidth - 60, height);
        page.Add((label, new(30, y)));
        y -= height;
        return label;
    }

    void Build()
    {
        Add("Good morning, Mia", 52).Style = TextStyle.Bold;
        Add("Eighteen units: the quick brown fox jumps over the lazy dog, 0123456789", 18, quiet);
        Add("Twenty-four: AVATAR, Type, Wave, To, fi fl ffi; café, naïve, Đặng Thị Ánh", 24);
        Add("Thirty: Mia invited you to her room 🏠 <b>Join now</b> or <i>later</i>", 30);
        Add("สวัสดีค่ะ ที่นี่คือห้องของฉัน ปู่กินน้ำ เชื่อมั่น ผู้ใหญ่", 36);
        Add("你好，世界！今天我们一起去海边看日落吧。「こんにちは、元気ですか？」 안녕하세요 친구들", 32);
        Add("😀😍🥳👍🏽👩‍👩‍👧‍👦🇹🇭🇯🇵 ❤️ 1️⃣ ☀️ ⭐ and text ★ ✓ → ∞", 40);
        Add("<color=#F2776B>Coral</color> <color=#7CCDB2>mint</color> <color=#7DB4EA>sky</color> <u>under</u> <s>struck</s> <mark=#FFC94D80>marked</mark> H<sub>2</sub>O x<sup>2</sup> <size=150%>Big</size>", 32);

        var outline = Add("Outline 0.1 and 0.3", 48, Color.White);
        outline.OutlineColor = coral;
        outline.OutlineWidth = 0.3f;

        var glow = Add("White rim 你好 ก็", 60, coral);
        var m = glow.OwnMaterial;
        m.SetKeyword(TextMaterial.Underlay, true);
        m.SetColor(TextMaterial.UnderlayColor, Color.Black);
        m.SetFloat(TextMaterial.UnderlayDilate, 0.6f);

        var shadow = Add("Soft shadow", 60);
        m = shadow.OwnMaterial;
        m.SetKeyword(TextMaterial.Underlay, true);
        m.SetColor(TextMaterial.UnderlayColor, new(0.6f, 0.3f, 0.3f, 0.6f));
        m.SetFloat(TextMaterial.UnderlayOffsetX, 0.4f);
        m.SetFloat(TextMaterial.UnderlayOffsetY, -0.4f);
        m.SetFloat(TextMaterial.UnderlaySoftness, 0.5f);

        Add("Gradient Ride", 90, Color.White).Gradient = [Color.Parse("#FFC94D"), coral];

        var fitted = Add("A long line that ends where there is no more room for it to go on", 32, height: 50);
        fitted.Overflow = TextOverflow.Ellipsis;
        var centered = Add("Centered lines\nthat stand in the middle", 28, quiet);
        centered.Align = TextAlign.Center;
        var right = Add("To the right", 28, quiet);
        right.Align = TextAlign.Right;
        Bend("Mia & Ben ห้องที่นี่ jumping glyphs", 180);
        Bend("Come and see my room!", 110);
    }

    void Bend(string text, float radius)
    {
        var bent = Add(text, 32, coral, height: 1);
        bent.Transform.SceneObject.Rect.Pivot = new(0.5f);
        bent.Wrap = false;
        bent.Align = TextAlign.Center;
        var circle = bent.Circle;
        (circle.On, circle.Middle, circle.Radius, circle.Spacing) = (true, true, radius, 20 / radius);
        bent.Rearrange();
        page[^1] = (bent, new(PageWidth / 2, 140));
    }

    [Theory]
    [InlineData(540, 1170)]
    [InlineData(1080, 2340)]
    public void Everything_on_the_specimen_page_draws(int width, int height)
    {
        FontFixture.Use();
        Build();
        var picture = new TextPicture(width, height, width / PageWidth, Color.Parse("#FFF7F1"));
        foreach (var (label, at) in page)
        {
            picture.Draw(label, at);
            foreach (var c in label.Layout.Characters)
                Assert.True(c.Visible || c.IsLineFeed || char.IsWhiteSpace((char)c.Code), $"U+{c.Code:X4} of \"{label.Text}\"");
        }
        if (Environment.GetEnvironmentVariable("TEXT_PICTURES") is { } folder)
            picture.Save($"{folder}/specimen-{width}.png");
    }
}
