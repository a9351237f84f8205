/*
 * Offers the colours of the open menu's cards as round swatches, and a slider for the shade of the
 * skin. ShowColours builds the swatches anew when the cards change, while MarkColours only marks
 * which one is worn. Swatch and slider both end in Tint, which remembers the way back and hands
 * the colour to the editor. What is worn stands in wornColours by tag; Tint only reads it, so the
 * marks don't move by the tap alone.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// Colours of hair, eyes and brows, and the skin's shade.
public sealed partial class WardrobePage
{
    const string Skin = "SkinColor", Hair = "HairColor", Eyes = "EyeColor";

    readonly Dictionary<string, JObject> wornColours = [];
    readonly Stack colours = new() { Sideways = true, Gap = 12, Padding = (18, 8, 18, 16) };
    readonly Slide shade = new() { Name = "Shade", Grow = 1, Down = Align.Centre };
    Scroller colourRow;
    Stack shadeRow;

    View[] BuildColours()
    {
        colourRow = new Scroller(true) { Name = "Colours", Height = 62, Visible = false };
        colourRow.Add(colours);
        shadeRow = new Stack { Sideways = true, Gap = 14, Height = 62, Padding = (20, 4, 20, 14), Visible = false };
        shadeRow.Add(
            new Label(Say.Of("phone_look_lighter"), Theme.Small, Theme.Quiet, lines: 1) { Down = Align.Centre }, shade, new Label(Say.Of("phone_look_deeper"), Theme.Small, Theme.Quiet, lines: 1) { Down = Align.Centre });
        shade.Moved = Shade;
        return [colourRow, shadeRow];
    }

    /// <summary>Colours belong to a menu's things; all of them come in the same ones.</summary>
    IReadOnlyList<JObject> Palette => cards.Find(card => card.Colours.Count > 0)?.Colours ?? [];

    void ShowColours()
    {
        colours.Clear();
        foreach (var colour in Palette)
            colours.Add(new View
            {
                Name = "Colour" + colour.Get("asset_id", ""), Width = 38, Height = 38, Corner = 19, Fill = Swatch(colour), StrokeWidth = 3, Stroke = SKColors.White, Shadow = Theme.Soft, Down = Align.Centre,
                Tapped = () => Tint(colour),
            });
        colourRow.Visible = colours.Children.Count > 0;
        shadeRow.Visible = cards.Exists(card => card.Colour is { } colour && colour.Get("tag", "") == Skin);
        MarkColours();
    }

    void MarkColours()
    {
        var list = Palette;
        // Swatches and palette are matched by their order; both lengths are checked, as the cards
        // may have changed since the swatches were built.
        for (var i = 0; i < list.Count && i < colours.Children.Count; i++)
        {
            var swatch = colours.Children[i];
            swatch.Stroke = IsWornColour(list[i]) ? Theme.Ink : SKColors.White;
            swatch.Repaint();
        }
        if (!shadeRow.Visible || !wornColours.TryGetValue(Skin, out var skin)) return;
        var tone = Swatch(skin);
        (shade.From, shade.To) = (Theme.Mix(tone, SKColors.White, 0.25f), Theme.Mix(tone, Theme.Ink, 0.3f));
        // Left alone while a finger holds it, or it would jump away from under it. Without a
        // slide_percent it stands in the middle, 50 / 100 = 0.5.
        if (!shade.IsHeld) shade.Value = skin.Get("slide_percent", 50f) / 100;
    }

    /// <summary>
    /// The shade isn't compared, so a skin stays marked when only its slide_percent differs.
    /// </summary>
    bool IsWornColour(JObject colour) =>
        wornColours.TryGetValue(colour.Get("tag", ""), out var now) && string.Equals(now.Get("select_color", ""), colour.Get("select_color", ""), StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Takes the first of the three keys that holds a readable colour, and a faint one when none
    /// does.
    /// </summary>
    static SKColor Swatch(JObject colour)
    {
        foreach (var key in new[] { "select_color", "mid", "left" })
            if (colour.Get(key, "") is { Length: > 0 } text && SKColor.TryParse(text, out var found)) return found;
        return Theme.Faint;
    }

    void Tint(JObject colour)
    {
        var tag = colour.Get("tag", "");
        // The old colour is captured for the way back. With none known there is nothing to return
        // to, and only the change is noted.
        if (wornColours.TryGetValue(tag, out var before)) Remember(tag, () => SendColour(before));
        else changed = true;
        SendColour(colour);
    }

    void SendColour(JObject colour)
    {
        var from = menu;
        // The editor keeps just the newest colour that waits, so dragging the slider doesn't pile
        // up calls.
        editor.Tint(() => new JObject { ["assetItem"] = new JObject { ["color_info"] = colour.DeepClone() }, ["menuId"] = from });
    }

    void Shade(float part)
    {
        if (!wornColours.TryGetValue(Skin, out var skin)) return;
        // A copy, because the worn colour itself must keep its old shade for the way back.
        var shaded = (JObject)skin.DeepClone();
        shaded["slide_percent"] = MathF.Round(part * 100);
        Tint(shaded);
    }
}
