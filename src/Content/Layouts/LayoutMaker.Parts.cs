/*
 * Builds the JSON nodes for single elements such as texts, buttons, toggles and lists, and holds
 * the helpers that edit a node's rect, children and components. An element method takes a styled
 * node from Look, fills in words or sprites and calls Bind, which gives the node an id, puts the
 * wanted class on it and records a reference in properties. Bind may rename the style's Label or
 * Image, so fields are set under the usual name before it and under the piece's class after it.
 * The id counter and isTitled are shared across a whole layout.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

// One element each.
sealed partial class LayoutMaker
{
    /// <summary>Side by side or below each other, this wide at most.</summary>
    const float RowWidth = 674, Gap = 16;

    /// <summary>
    /// Expand gets Fail as its error callback, so a problem it reports there ends the build with an
    /// exception.
    /// </summary>
    JObject Look(string style, string name = null)
    {
        var node = styles.Expand(new JObject { ["style"] = style }, Fail);
        if (name != null)
            node["name"] = name;
        return node;
    }

    static void Fail(JToken where, string problem) => throw new InvalidOperationException(problem);

    /// <summary>
    /// Returns the parent, not the child. Json.NET copies a token that already has a parent, so
    /// pass a fresh child if later edits to it are to count.
    /// </summary>
    static JObject Add(JObject node, JObject child)
    {
        if (node["children"] is not JArray children)
            node["children"] = children = [];
        children.Add(child);
        return node;
    }

    /// <summary>
    /// A rect has either anchors or a stretch, so the stretch goes first. Null arguments leave the
    /// style's values. Four anchors span an edge: [0, 1, 1, 1] is the whole top.
    /// </summary>
    static void Place(JObject node, JArray anchors, JArray position = null, JArray size = null, JArray pivot = null)
    {
        var rect = node["rect"] as JObject ?? [];
        rect.Remove("stretch");
        rect["anchors"] = anchors;
        if (pivot != null)
            rect["pivot"] = pivot;
        if (position != null)
            rect["position"] = position;
        if (size != null)
            rect["size"] = size;
        // Assigned last, because Json.NET stores a copy if rect already hangs on the node, and
        // later edits would be lost.
        node["rect"] = rect;
    }

    static void Stretch(JObject node, float margin = 0) =>
        node["rect"] = new JObject { ["stretch"] = new JArray(margin, margin, margin, margin) };

    static void Resize(JObject node, float width, float height)
    {
        var rect = node["rect"] as JObject ?? [];
        rect.Remove("stretch");
        rect["size"] = new JArray(width, height);
        node["rect"] = rect;
    }

    static float Width(JObject node) => (float?)node["rect"]?["size"]?[0] ?? RowWidth;

    /// <summary>
    /// A node without a size, such as a stretched one, adds only its gap to the sums in Middle and
    /// Bottom.
    /// </summary>
    static float Height(JObject node) => (float?)node["rect"]?["size"]?[1] ?? 0;

    /// <summary>
    /// Finds the first component of this type or appends one. The object returned is the one inside
    /// the node, so fields set on it take effect.
    /// </summary>
    static JObject Component(JObject node, string type)
    {
        if (node["components"] is not JArray components)
            node["components"] = components = [];
        for (int i = 0; i < components.Count; i++)
            if (Styles.TypeOf(components[i]) == type)
            {
                if (components[i] is JObject known)
                    return known;
                components[i] = new JObject { ["type"] = type };
                return (JObject)components[i];
            }
        var added = new JObject { ["type"] = type };
        components.Add(added);
        return added;
    }

    /// <summary>Makes a node an element: its name, and the component that the list wants.</summary>
    JObject Bind(JObject node, Piece piece)
    {
        piece.Id ??= "e" + ++ids;
        if (node["id"] == null)
        {
            node["id"] = piece.Id;
            node["name"] = piece.Name;
        }
        else
        {
            // One node can serve several pieces: on a node with id e5, a second piece becomes e5
            // too and the name stays.
            piece.Id = (string)node["id"];
        }
        if (piece.Class is not ("SceneObject" or "RectTransform" or "Transform"))
            Turn(node, piece);
        // A reference such as #e5:Button, which Make finds again by its piece when it writes the
        // property list.
        properties.Add((piece, $"#{piece.Id}:{piece.Class}"));
        foreach (var beside in piece.Beside)
            Bind(node, beside);
        return node;
    }

    /// <summary>A style's label or image becomes one of the class that is asked for.</summary>
    static void Turn(JObject node, Piece piece)
    {
        string usual = piece.Family switch { Family.Text => "Label", Family.Picture => "Image", Family.Toggle => "Toggle", _ => null };
        int at = usual == null ? -1 : (node["components"] as JArray ?? []).ToList().FindIndex(c => Styles.TypeOf(c) == usual);
        if (at < 0)
        {
            Component(node, piece.Class);
            return;
        }
        var component = Component(node, usual);
        // Renaming in place keeps the style's fields. If the class differs, Component must be
        // asked for piece.Class from now on; asking for Label or Image would append a second
        // component.
        component["type"] = piece.Class;
        if (piece.Class == "FigmaImage")
        {
            // The colour moves to FillColor, white if there was none, and a single radius of 12
            // becomes [12, 12, 12, 12].
            component["FillColor"] = component["Color"] ?? "#FFFFFF";
            component.Remove("Color");
            if (component["Radius"] is { } radius)
                component["CornerRadius"] = new JArray(radius, radius, radius, radius);
            component.Remove("Radius");
        }
        if (piece.Class == "RawImage")
            component.Remove("PreserveAspect");
    }

    /// <summary>
    /// Words that only tell the kind are dropped: btn, save is looked up as save. Null means no
    /// text is known.
    /// </summary>
    string Says(Piece piece) => texts.Find(piece.Words.Where(w => w is not ("btn" or "txt" or "text" or "button" or "tmp")).ToArray());

    /// <summary>Without a text of its own a button says what it is called.</summary>
    string Label(Piece button) => button.Has("error", "fail", "failed", "later") ? "Try again" : Says(button) ?? Plain(button.Core);

    /// <summary>
    /// Words that begin with a digit are dropped and the first letter is raised: save, 2, photo
    /// gives Save photo. Words must not be empty, as w[0] is read.
    /// </summary>
    public static string Plain(string[] words)
    {
        string text = string.Join(' ', words.Where(w => !char.IsDigit(w[0])));
        return text == "" ? "" : char.ToUpperInvariant(text[0]) + text[1..];
    }

    JObject Text(Piece piece, string style = null)
    {
        // Names and titles do not get the text found for their words; they keep the style's, or
        // take the view's title once.
        bool isName = piece.Has("name", "title", "question", "theme", "nick") || piece.Words is ["title", ..];
        style ??= isName ? "Heading" : piece.Has("des", "desc", "tip", "tips", "info", "note", "time", "state", "distance", "reason", "location", "date") ? "Quiet" : "Text";
        var node = Look(style, piece.Name);
        if (Says(piece) is { } text && !isName)
            Component(node, "Label")["Text"] = text;
        else if (!isTitled && piece.Has("title") && texts.Find([template.View]) is { } called)
        {
            Component(node, "Label")["Text"] = called;
            isTitled = true;
        }
        return Bind(node, piece);
    }

    JObject TextBox(Piece piece)
    {
        var node = Look("TextBox", piece.Name);
        return Inside(Bind(node, piece), piece);
    }

    /// <summary>A button with what lies in it.</summary>
    JObject Button(Piece piece, string style, string textStyle)
    {
        var node = Bind(Look(style, piece.Name), piece);
        bool isRound = style == "RoundBase";
        var labels = piece.Inner.Where(p => p.Family is Family.Text).ToArray();
        // Pictures and empty groups count as signs; marks such as a red dot are left for the last
        // loop.
        var signs = piece.Inner.Where(p => p.Family is Family.Picture or Family.Group && p.Inner.Count == 0 && !p.Has("dot", "red", "tag", "loading", "effect")).ToArray();
        string drawing = icons.Find(piece.Core.Length > 0 ? piece.Core : piece.Words);

        for (int i = 0; i < signs.Length; i++)
        {
            // The sign's own words choose the icon, then the button's, then star. Signs share one
            // place, so only the first starts switched on.
            var sign = Sign(signs[i], icons.Find(signs[i].Core) ?? drawing ?? "star");
            if (i > 0)
                sign["active"] = false;
            if (!isRound)
                Place(sign, [0, 0.5f], [48, 0], [38, 38]);
            Add(node, sign);
        }
        if (isRound && signs.Length == 0)
        {
            var sign = Look("Sign", "Sign");
            Component(sign, "Image")["Sprite"] = Icons.Path(drawing ?? "star");
            Add(node, sign);
        }
        if (labels.Length == 0 && !isRound)
        {
            var label = Look(textStyle, "Text");
            Component(label, "Label")["Text"] = Label(piece);
            Add(node, label);
        }
        // Signs were added above, so children exists. The left margin of 76 keeps the text clear
        // of a sign 38 wide at 48.
        if (!isRound && signs.Length > 0)
            foreach (var label in node["children"].Where(c => (string)c["name"] == "Text"))
                label["rect"] = new JObject { ["stretch"] = new JArray(76, 0, 24, 0) };
        for (int i = 0; i < labels.Length; i++)
        {
            var label = Look(isRound ? "Mark" : textStyle, labels[i].Name);
            // Set before Bind can rename the Label. Words like error or later win over the label's
            // own text and give Try again.
            Component(label, "Label")["Text"] = isRound ? "" : piece.Has("error", "fail", "failed", "later") ? Label(piece) : Says(labels[i]) ?? Label(piece);
            if (i > 0)
                label["active"] = false;
            if (!isRound && signs.Length > 0)
                label["rect"] = new JObject { ["stretch"] = new JArray(76, 0, 24, 0) };
            Add(node, Bind(label, labels[i]));
        }
        foreach (var rest in piece.Inner.Except(labels).Except(signs))
            Add(node, Mark(rest));
        return node;
    }

    JObject Sign(Piece piece, string icon)
    {
        var node = Look("Sign", piece.Name);
        Component(node, "Image")["Sprite"] = Icons.Path(icon);
        return Inside(Bind(node, piece), piece);
    }

    /// <summary>A small thing at a corner: a red dot, a wait.</summary>
    JObject Mark(Piece piece)
    {
        if (piece.Family is Family.View or Family.Extra)
            return Inside(Bind(Look(styles.Has(piece.Source.Kind) ? piece.Source.Kind : "Holder", piece.Name), piece), piece);
        var node = piece.Has("loading", "circle", "waiting") ? Look("Spinner", piece.Name) : piece.Family is Family.Text ? Look("Mark", piece.Name) : Look("Dot", piece.Name);
        // Dots and spinners start switched off, while a text mark stays on.
        if (piece.Family is not Family.Text)
            node["active"] = false;
        return Inside(Bind(node, piece), piece);
    }

    JObject Picture(Piece piece)
    {
        bool isFace = piece.Has("head", "avatar", "portrait", "profile", "headshot", "player");
        // Only a plain image whose words have an icon is drawn as a sign; a face word rules that
        // out.
        bool isSmall = piece.Has("icon", "arrow", "arrows", "line", "img") && piece.Source.Kind == "image" && icons.Find(piece.Core) != null && !isFace;
        if (piece.Has("line"))
            return Bind(Look("Rule", piece.Name), piece);
        if (isSmall)
            return Sign(piece, icons.Find(piece.Core));
        var node = Bind(Look(isFace ? "Portrait" : "Picture", piece.Name), piece);
        return Inside(node, piece);
    }

    JObject Slider(Piece piece) => Inside(Bind(Look("Slider", piece.Name), piece), piece);

    JObject Toggle(Piece piece)
    {
        var node = Bind(Look(piece.Source.Kind == "ToggleController" ? "SlidingSwitch" : piece.Has("tab") ? "Tab" : "Switch", piece.Name), piece);
        var labels = piece.Inner.Where(p => p.Family == Family.Text).ToList();
        // Tabs keep their text inside. With text on any other toggle, the row is returned and the
        // bound switch lies in it.
        if (labels.Count == 0 || piece.Has("tab"))
            return Inside(node, piece);
        // What it switches stands at its left.
        var row = Look("Row", piece.Name + " row");
        foreach (var label in labels)
        {
            var text = Text(label, "Text");
            text["rect"] = new JObject { ["stretch"] = new JArray(36, 0, 160, 0) };
            Component(text, label.Class)["Align"] = "Left";
            if (Says(label) == null)
                Component(text, label.Class)["Text"] = Plain(label.Core);
            Add(row, text);
        }
        Place(node, [1, 0.5f], [-84, 0]);
        foreach (var rest in piece.Inner.Except(labels))
            Add(node, Aside(rest));
        return Add(row, node);
    }

    /// <summary>A row that the program fills with tabs.</summary>
    JObject Tabs(Piece piece)
    {
        var node = Bind(Look("Line", piece.Name), piece);
        Component(node, "HorizontalLayout")["Alignment"] = "MiddleLeft";
        Resize(node, RowWidth, 80);
        return Inside(node, piece);
    }

    /// <summary>
    /// The height passed in holds for upright lists; sideways ones are 260 high, or 80 for
    /// AdsorptiveScrollRect.
    /// </summary>
    JObject List(Piece piece, float height)
    {
        var node = Bind(Look("List", piece.Name), piece);
        Resize(node, RowWidth, height);
        bool isSideways = piece.Source.Kind.Contains("Horizontal") || piece.Source.Kind.Contains("Gallery") || piece.Source.Kind == "AdsorptiveScrollRect" || piece.Has("left", "horizontal", "hor", "pager");
        if (isSideways)
            Resize(node, RowWidth, piece.Source.Kind == "AdsorptiveScrollRect" ? 80 : 260);
        // Loop lists get no size fitter, no scroll direction and no nested views in their content.
        bool isLoop = piece.Source.Kind.Contains("Loop") || piece.Source.Kind is "recycling list" || piece.Source.Kind.StartsWith("MultiType");
        var contents = piece.Inner.Where(p => p.Has("content") && p.Family == Family.Group).ToArray();

        // The id is set before any Bind, so content pieces take it over and the scroll's reference
        // stays right.
        var content = new JObject { ["name"] = "Content", ["id"] = "e" + ++ids };
        Place(content, isSideways ? [0, 0, 0, 1] : [0, 1, 1, 1], [0, 0], [0, 0], isSideways ? [0, 0.5f] : [0.5f, 1]);
        string layout = contents.FirstOrDefault(c => c.Source.Kind.EndsWith("layout"))?.Class;
        // If no content piece names a layout, an upright loop list becomes a grid unless IsOfRows;
        // sideways lists get a row, the others a column.
        bool isGrid = layout == "GridLayout" || layout == null && isLoop && !isSideways && !IsOfRows;
        layout ??= isSideways ? "HorizontalLayout" : isGrid ? "GridLayout" : "VerticalLayout";
        var arranged = Component(content, layout);
        if (layout == "GridLayout")
        {
            // Three cells of 214 and two gaps of 16 fill the row width exactly: 642 + 32 = 674.
            arranged["CellSize"] = new JArray(214, 250);
            arranged["Spacing"] = new JArray(Gap, Gap);
            arranged["Constraint"] = "FixedColumns";
            arranged["ConstraintCount"] = 3;
        }
        else
        {
            arranged["Spacing"] = Gap;
        }
        if (!isLoop)
            Component(content, "ContentSizeFitter")[isSideways ? "Horizontal" : "Vertical"] = "Preferred";
        string id = (string)content["id"];
        foreach (var named in contents)
        {
            // Bind names only nodes that have no id yet, so the name is set here; the last content
            // piece wins.
            content["name"] = named.Name;
            Bind(content, named);
        }
        var scroll = Component(node, piece.Class);
        scroll["Content"] = "#" + id;
        if (!isLoop)
        {
            scroll["Horizontal"] = isSideways;
            scroll["Vertical"] = !isSideways;
        }
        // Handle and Sliding Area are skipped if there is a scroll bar, because Scrollbar binds
        // them to its own nodes.
        foreach (var inner in piece.Inner.Except(contents))
            if (inner.Source.Kind == "scroll bar")
                Add(node, Scrollbar(inner, piece));
            else if (inner.Name is "Handle" or "Sliding Area" && piece.Inner.Any(i => i.Source.Kind == "scroll bar"))
                continue;
            else if (inner.Family is Family.View && !isLoop)
                Add(content, Block(inner));
            else
                Add(node, Aside(inner));
        Add(node, content);
        return node;
    }

    JObject Scrollbar(Piece bar, Piece list)
    {
        var node = Look("Scrollbar", bar.Name);
        Bind(node, bar);
        // The Scrollbar style must have the sliding way as its first child and, as first child of
        // that, a handle with an id; the casts and the reference rely on it.
        var way = (JObject)node["children"][0];
        var handle = (JObject)way["children"][0];
        Component(node, "Scrollbar")["Handle"] = "#" + (string)handle["id"];
        // These parts are listed under the list, not the bar. Bind keeps the handle's id, so the
        // reference above stays valid.
        foreach (var part in list.Inner)
            if (part.Name == "Sliding Area")
                Bind(way, part);
            else if (part.Name == "Handle")
                Bind(handle, part);
        return node;
    }
}
