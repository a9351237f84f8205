/*
 * Builds a single list cell, bubble, name plate or tab from the pieces of its view. Item hands
 * tabs to TabItem and otherwise sorts the pieces into groups, then lays them out as a row, with
 * texts beside a picture and buttons at the right, or as an upright tile. Backgrounds then go
 * beneath all this, and click areas, states and holders on top. Each piece lands in one group
 * only, so the order of the sorting decides where it ends up.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

// List cells, bubbles, name plates, tabs.
sealed partial class LayoutMaker
{
    /// <summary>Cells that stand side by side whatever is in them.</summary>
    static readonly HashSet<string> tiles =
        ["PlimmoUnlockCell", "PlimmollustratedCell", "PlimmoCollectCell", "PlimmoCardCell", "CommonAnimAssetItem", "ShowOffDressupItem", "ShowOffVoiceItem", "StatusPostItem"];

    JObject Item(List<Piece> free, Piece own, string view)
    {
        // A copy, because Take removes from it and the caller's list must stay whole.
        var rest = free.ToList();
        List<Piece> Take(Func<Piece, bool> which)
        {
            // The list has to be made before the removal; a lazy query would be read again while
            // its source changes.
            var taken = rest.Where(which).ToList();
            rest.RemoveAll(taken.Contains);
            return taken;
        }

        if (own?.Family is Family.Toggle || view.Contains("Toggle") || view.Contains("TextItem") && rest.Any(p => p.Family == Family.Toggle))
            return TabItem(rest, own);

        // Buttons for the whole cell. All is true for an empty list, so a button with no core
        // words counts as one, too.
        var whole = Take(p => p.IsButton && p.Core.All(w => w is "core" or "item" or "select" or "click" or "grid" or "dressup") && !p.Has("resend"));
        var grounds = Take(p => p.Family == Family.Picture && p.Has("bg", "background", "outline", "frame", "ground") && p.Core.Length <= 1);
        var states = Take(p => p.Family != Family.Button && p.IsState && p.Family != Family.Text);
        var holders = Take(p => !p.IsVisible || p.Family is Family.Extra);
        var pictures = Take(p => p.Family == Family.Picture && !p.Has("line"));
        var lines = Take(p => p.Family is Family.Text or Family.TextBox);
        var buttons = Take(p => p.IsButton);

        bool isTile = tiles.Contains(view);
        // One button with one text makes a row, as do four texts; a picture with three texts stays
        // a tile. Views in the tiles list never become rows, though they can still be plates.
        bool isRow = !isTile && (IsOfRows || buttons.Count > 0 && lines.Count > 0 || lines.Count > 3 || rest.Count > 0 && lines.Count > 1);
        var root = Look("Card", view);
        bool isPlate = view.EndsWith("Name") || view.EndsWith("NameUI") || view.Contains("Bubble");
        float height = 0;
        if (isRow || isPlate)
        {
            // The height is provisional; it is set once the texts have been measured.
            Resize(root, isPlate ? 360 : RowWidth, 100);
            float left = 28;
            foreach (var picture in pictures)
            {
                var node = Picture(picture);
                float size = Math.Min(Width(node), 88);
                Place(node, [0, 0.5f], [left + size / 2, 0], [size, size]);
                // Only the first picture moves the texts aside, with a size of 88 to 28 + 88 + 20
                // = 136. Further ones start hidden.
                if (picture == pictures[0])
                    left += size + 20;
                else
                    node["active"] = false;
                Add(root, node);
            }
            var column = new List<JObject>();
            foreach (var line in lines)
            {
                var node = line.Family == Family.TextBox ? TextBox(line) : Text(line);
                if (line.Family == Family.Text)
                    Component(node, line.Class)["Align"] = "Left";
                column.Add(node);
            }
            column.AddRange(Blocks(rest, 260, 400));
            // 190 keeps the texts clear of the buttons, which are 156 wide. On a plate the buttons
            // stand beyond the right edge and need no room.
            float right = buttons.Count > 0 && !isPlate ? 190 : 28;
            float width = Width(root) - left - right;
            foreach (var node in column)
            {
                Resize(node, Math.Min(width, Width(node)), Height(node));
                // Offsets run down from the top edge, starting 24 below it; height sums up what
                // has been placed, with 6 after each node.
                Place(node, [0, 1], [left, -24 - height], null, [0, 1]);
                height += Height(node) + 6;
                Add(root, node);
            }
            float at = 0;
            foreach (var button in buttons)
            {
                var node = Button(button, isPlate ? "RoundBase" : "ChipBase", "ChipText");
                Resize(node, isPlate ? 64 : 156, isPlate ? 64 : 70);
                // Centres the buttons of a row on its middle: three get the offsets 80, 0 and -80.
                // On a plate they go outwards at 44, 120, 196.
                Place(node, [1, 0.5f], [isPlate ? 44 + 76 * at : -98, isPlate ? 0 : -at * 80 + (buttons.Count - 1) * 40], null);
                at++;
                Add(root, node);
            }
            // The tallest demand wins: two texts of 42 give 96 + 42 = 138, but three buttons in a
            // row need 270. The least is 124 with a picture and 76 without.
            Resize(root, Width(root), Math.Max(Math.Max(height + 42, isPlate ? 0 : buttons.Count * 80 + 30), pictures.Count > 0 ? 124 : 76));
        }
        else
        {
            Resize(root, 214, lines.Count > 0 ? 250 : 214);
            for (int i = 0; i < pictures.Count; i++)
            {
                var node = Picture(pictures[i]);
                // One inset grows from 16 to 62 when there are texts, which leaves them a strip
                // free of the picture.
                if (i == 0)
                    node["rect"] = new JObject { ["stretch"] = new JArray(16, lines.Count > 0 ? 62 : 16, 16, 16) };
                else
                    node["active"] = false;
                Add(root, node);
            }
            for (int i = 0; i < lines.Count; i++)
            {
                // A tile has room for two texts; further ones are present but hidden.
                if (i > 1)
                {
                    Add(root, Mark(lines[i]));
                    ((JObject)root["children"].Last)["active"] = false;
                    continue;
                }
                var node = lines[i].Family == Family.TextBox ? TextBox(lines[i]) : Text(lines[i], "ChipText");
                // Counts up from the lower edge: of two texts the first is at 68 and the second at
                // 34, and a single one is at 34.
                Place(node, [0, 0, 1, 0], [0, 34 + 34 * (Math.Min(lines.Count, 2) - 1 - i)], [-24, 36]);
                Add(root, node);
            }
            // Buttons and whatever is left over have no room in a tile, so they are shrunk to 180
            // by 60 at most and start hidden.
            foreach (var part in Blocks(buttons.Concat(rest).ToList(), 200, 190))
            {
                Place(part, [0.5f, 0], [0, 40], [Math.Min(Width(part), 180), Math.Min(Height(part), 60)]);
                part["active"] = false;
                Add(root, part);
            }
        }
        foreach (var ground in grounds)
            Under(root, ground);
        foreach (var button in whole)
        {
            var node = Bind(Look("Holder", button.Name), button);
            // The image is fully clear, so the button covers the cell without hiding it. It is
            // added after the contents to lie over them.
            Component(node, "Image")["Color"] = "#FFFFFF00";
            Component(node, "PressScale");
            Add(root, Inside(node, button));
        }
        foreach (var state in states)
            Add(root, Mark(state));
        foreach (var holder in holders)
            Add(root, Aside(holder));
        return root;
    }

    void Under(JObject root, Piece ground)
    {
        var node = Look("Card", ground.Name);
        Stretch(node);
        Bind(node, ground);
        var children = (JArray)(root["children"] ??= new JArray());
        // Goes in as the first child so that the others lie over it. With several grounds, the
        // last one handled ends up lowest.
        children.Insert(0, Inside(node, ground));
    }

    JObject TabItem(List<Piece> parts, Piece own)
    {
        // The view's own toggle comes before any among its parts; it may also be null when neither
        // exists.
        var toggle = own?.Family == Family.Toggle ? own : parts.Find(p => p.Family == Family.Toggle);
        // Rows look for the toggle on the tab itself.
        var root = toggle == null || toggle == own ? new JObject() : Bind(Look("Tab"), toggle);
        Resize(root, 180, 76);
        // The toggle is left out because the root already stands for it.
        foreach (var part in parts.Where(p => p != toggle))
            Add(root, part.Family switch
            {
                Family.Text => Text(part, "ChipText"),
                Family.Picture => TabSign(part),
                _ => Aside(part),
            });
        return root;
    }

    JObject TabSign(Piece part)
    {
        var node = Look("Sign", part.Name);
        // The picture for the "off" state starts hidden.
        if (part.Has("off"))
            node["active"] = false;
        Component(node, "Image")["Color"] = "#3B2A3A00";
        return Inside(Bind(node, part), part);
    }

    JObject Backdrop(Piece piece, Shape shape)
    {
        // Buttons and the shapes Dialog, Sheet and Scene get a bare holder, and only the rest the
        // look of a page.
        var node = Bind(Look(piece.IsButton || shape is Shape.Dialog or Shape.Sheet or Shape.Scene ? "Holder" : "Page", piece.Name), piece);
        if (piece.Family is Family.Button)
            Component(node, "Image")["Color"] = "#FFFFFF00";
        // Outside a page the picture is made fully clear. A FigmaImage keeps its colour under
        // another name, so the property depends on the class.
        if (piece.Family is Family.Picture && shape != Shape.Page)
            Component(node, piece.Class)[piece.Class == "FigmaImage" ? "FillColor" : "Color"] = "#FFFFFF00";
        return Inside(node, piece);
    }
}
