/*
 * Turns pieces into JSON nodes that stand below each other, with small ones gathered side by side
 * in lines. Blocks sorts a list of pieces by Rank and picks a maker for each, while Block does so
 * for a single piece; through Inside and View both reach down into what is nested. View may start
 * a second LayoutMaker for a view within this one. The id counter is handed to it and back, and
 * the set of kinds being built stops a view from nesting in itself without end.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

// Elements below each other, small ones side by side.
sealed partial class LayoutMaker
{
    /// <param name="icon">Drawn large above it; or none.</param>
    JObject Column(List<Piece> parts, float width, string icon = null)
    {
        var column = new JObject { ["name"] = "Column" };
        Place(column, [0.5f, 0.5f], [0, 0], [width, 400]);
        var blocks = new List<JObject>();
        if (icon != null)
            blocks.Add(Drawing(icon));
        // Buttons are held back here so that they come last and at full size, however many there
        // are; Blocks would turn several into chips.
        var mains = parts.Where(p => p.IsButton).ToList();
        blocks.AddRange(Blocks([.. parts.Except(mains)], 420, width));
        blocks.AddRange(mains.Select(p => Button(p, "ButtonBase", "ButtonText")));
        Stack(column, blocks, null);
        return column;
    }

    JObject Drawing(string icon)
    {
        var drawing = Look("Drawing", "Drawing");
        // The "Drawing" look must have a first child, as that is where the image goes.
        Component((JObject)drawing["children"][0], "Image")["Sprite"] = Icons.Path(icon);
        return drawing;
    }

    /// <summary>
    /// The pieces come out in the order of Rank, not of the list. The lists among them share
    /// listHeight, and width limits both lines and single blocks.
    /// </summary>
    List<JObject> Blocks(List<Piece> parts, float listHeight, float width = RowWidth)
    {
        var blocks = new List<JObject>();
        var line = new List<JObject>();
        Family? row = null;

        // Closes the open line. A lone node goes in as it is, several are wrapped in a node as
        // tall as the tallest, and an empty line adds nothing, so it can be called before any
        // full-width block.
        void End()
        {
            if (line.Count == 1)
                blocks.Add(line[0]);
            if (line.Count > 1)
            {
                var node = Look("Line", "Line");
                Resize(node, width, line.Max(Height));
                foreach (var part in line)
                    Add(node, part);
                blocks.Add(node);
            }
            line.Clear();
            row = null;
        }
        void Beside(Family family, JObject node)
        {
            // A line holds one family only and breaks when full: with two nodes of 120 in it, a
            // third of 120 needs 360 plus two gaps. A node too wide for any line still gets its
            // own and is narrowed at the end.
            if (row != family || line.Sum(n => Width(n) + Gap) + Width(node) > width)
                End();
            row = family;
            line.Add(node);
        }

        // The sort is stable, so pieces of equal rank keep their order; it also brings families
        // together, without which the lines would break up.
        foreach (var piece in parts.OrderBy(Rank))
        {
            switch (piece.Family)
            {
                // Only a single main button is drawn large. Two or more fall through to the next
                // case and become chips.
                case Family.Button when IsMain(piece) && parts.Count(p => p.IsButton && IsMain(p)) == 1:
                    End();
                    blocks.Add(Button(piece, "ButtonBase", "ButtonText"));
                    break;
                case Family.Button:
                    Beside(Family.Button, Chip(piece));
                    break;
                case Family.Picture when !piece.Has("line"):
                    Beside(Family.Picture, Picture(piece));
                    break;
                // A toggle with a text in it takes a whole row; bare ones stand side by side.
                case Family.Toggle when piece.Inner.Exists(p => p.Family == Family.Text):
                    End();
                    blocks.Add(Toggle(piece));
                    break;
                case Family.Toggle:
                    Beside(Family.Toggle, Toggle(piece));
                    break;
                // Short figures get a fixed size so that several fit in one line.
                case Family.Text when piece.Has("count", "num", "value", "val", "price", "coin", "score", "time", "minute", "seconds", "minutes", "week", "month", "day"):
                    var figure = Text(piece);
                    Resize(figure, 200, 42);
                    Beside(Family.Text, figure);
                    break;
                case Family.List:
                    End();
                    // Two lists in a height of 420 would get 210 each and are raised to 260, so
                    // together they can exceed listHeight.
                    blocks.Add(List(piece, Math.Max(260, listHeight / Math.Max(1, parts.Count(p => p.Family == Family.List)))));
                    break;
                default:
                    End();
                    blocks.Add(Block(piece));
                    break;
            }
        }
        // The last line is still open when the pieces run out.
        End();
        foreach (var block in blocks)
            if (Width(block) > width)
                Resize(block, width, Height(block));
        foreach (var text in parts.Where(p => p.Family == Family.Text && p.IsState))
            blocks.Find(b => (string)b["name"] == text.Name)?.Add("active", false);
        return blocks;
    }

    /// <summary>
    /// The arms are tried from the top, so a text with "title" or "name" gets 0 before the general
    /// arm for texts could give it 2.
    /// </summary>
    static int Rank(Piece p) => p.Family switch
    {
        Family.Text when p.Has("title", "name") => 0,
        Family.Picture => p.Has("line") ? 3 : 1,
        Family.Text or Family.TextBox => 2,
        Family.Tabs => 4,
        Family.List or Family.View => 5,
        Family.Slider => 6,
        Family.Toggle => 7,
        Family.Group => 8,
        Family.Button => 9,
        _ => 10,
    };

    JObject Chip(Piece piece)
    {
        var node = Button(piece, "ChipBase", "ChipText");
        var label = piece.Inner.Find(p => p.Family == Family.Text);
        string text = label != null && Says(label) is { } says ? says : Label(piece);
        bool hasSign = piece.Inner.Any(p => p.Family is Family.Picture or Family.Group);
        // Estimates the width from the length of the text: 6 letters give 64 + 90 = 154, or 198
        // with a sign, while 2 letters give 94 and are raised to 120.
        Resize(node, Math.Clamp(64 + text.Length * 15 + (hasSign ? 44 : 0), 120, 420), 76);
        return node;
    }

    /// <summary>One element with all that lies in it.</summary>
    JObject Block(Piece piece)
    {
        switch (piece.Family)
        {
            case Family.Button:
                return Chip(piece);
            case Family.Text:
                return Inside(Text(piece), piece);
            case Family.TextBox:
                return TextBox(piece);
            case Family.Picture:
                return Picture(piece);
            case Family.Slider:
                return Slider(piece);
            case Family.Toggle:
                return Toggle(piece);
            case Family.Tabs:
                return Tabs(piece);
            case Family.List:
                return List(piece, 300);
            case Family.View:
                return View(piece);
            case Family.Group when piece.IsVisible:
                var group = new JObject { ["name"] = piece.Name };
                var blocks = Blocks(piece.Inner, 300);
                bool isLine = piece.Source.Kind == "horizontal layout";
                // Leaves 23 between blocks but not after the last: three of 76 make 3 * 99 - 23 =
                // 274.
                Resize(group, RowWidth, blocks.Sum(b => Height(b) + 23) - 23);
                // In these kinds the blocks are added as they are; all others go through Stack.
                if (piece.Source.Kind is "grid layout" or "horizontal layout")
                    foreach (var block in blocks)
                        Add(group, block);
                else
                    Stack(group, blocks, null);
                Bind(group, piece);
                if (piece.IsState)
                    group["active"] = false;
                return group;
            default:
                return Aside(piece);
        }
    }

    /// <summary>What has no look of its own takes no room in a column.</summary>
    JObject Aside(Piece piece)
    {
        if (piece.Family == Family.View)
            return View(piece);
        var node = Bind(Look(styles.Has(piece.Source.Kind) ? piece.Source.Kind : "Holder", piece.Name), piece);
        // Keeps the parent's layout from reserving room for the node.
        Component(node, "LayoutElement")["IgnoreLayout"] = true;
        return Inside(node, piece);
    }

    JObject Inside(JObject node, Piece piece)
    {
        foreach (var inner in piece.Inner)
        {
            // Goes down the tree: Block and Aside call back here for their own inner pieces, so
            // the whole depth of a piece is built.
            var child = inner.Family == Family.Text ? Text(inner, "ChipText") : inner.IsVisible ? Block(inner) : Aside(inner);
            if (inner.IsState)
                child["active"] = false;
            Add(node, child);
        }
        return node;
    }

    /// <summary>An item with a template of its own, or a component with a style of its own.</summary>
    JObject View(Piece piece)
    {
        string kind = piece.Source.Kind;
        JObject node;
        // A template file comes first, then a view that can be built here, and last a plain node
        // with the style of its kind or a holder.
        if (findFile(kind) is { } file)
        {
            node = new JObject { ["name"] = piece.Name, ["template"] = file };
            node["id"] = piece.Id = "e" + ++ids;
            // The value has the form that BindingCheck takes apart: "#e7:Kind" is the node e7 and
            // the type Kind.
            properties.Add((piece, $"#{piece.Id}:{kind}"));
        }
        else if (findView(kind) is { } list && !building.Contains(kind))
        {
            // The inner maker starts its ids 1000 further on and its last one is taken over
            // afterwards, so later ids go on from there. It gets a copy of the set with this kind
            // added, so neighbours may still use the same kind.
            var maker = new LayoutMaker(styles, icons, texts, findView, findFile) { ids = ids + 1000, building = [.. building, kind] };
            node = maker.Make(list, kind);
            ids = maker.ids;
            node["name"] = piece.Name;
            // An id that the inner maker gave its root is kept, since references made inside may
            // point to it.
            if (node["id"] != null)
                piece.Id = (string)node["id"];
            else
                node["id"] = piece.Id = "e" + ++ids;
            properties.Add((piece, $"#{piece.Id}:{kind}"));
        }
        else
        {
            node = Bind(Look(styles.Has(kind) ? kind : "Holder", piece.Name), piece);
            if (!styles.Has(kind))
                Component(node, "LayoutElement")["IgnoreLayout"] = true;
        }
        if (piece.IsState)
            node["active"] = false;
        return Inside(node, piece);
    }

    /// <summary>
    /// The kinds being built around this maker, from the outermost inwards. View skips the building
    /// of a kind found here and makes a plain node instead.
    /// </summary>
    HashSet<string> building = [];
}
