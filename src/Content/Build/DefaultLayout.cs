/*
 * Builds the JSON tree of a layout, nodes with rects and components, and the list of references
 * through which code finds the elements in it. Of makes one instance for one template. The
 * constructor picks a shape by the template's name; Make pairs texts with buttons, has Add sort
 * the elements into arrays by kind, and stacks these as rows; Frame puts the rows on a card and
 * closes the tree. The arrays, the references and the id counter fill up along the way, so an
 * instance is good for one Make, and Frame has to come last.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Content.Build;

/// <summary>
/// A layout for a template that nobody has drawn yet, made from the list of its elements: a sheet at the bottom of the screen,
/// a card in its middle, or a list cell. Everything that code asks for is there and can be tapped.
/// </summary>
public sealed partial class DefaultLayout
{
    /// <summary>
    /// Coral is more than a colour: IsMain knows the main button by it, so no other button may have
    /// it.
    /// </summary>
    const string Ink = "#3B2A3A", Quiet = "#8D7A86", Paper = "#FFF7F1", Blush = "#FBE2D4", Card = "#FFFFFF", Coral = "#F2776B", Mint = "#7CCDB2";

    enum Shape { Sheet, Dialog, Cell }

    readonly BoundTemplate template;
    readonly Shape shape;
    /// <summary>
    /// Add sorts elements into these by their role, so the order of the rows comes from Make and
    /// not from the template.
    /// </summary>
    readonly JArray references = [], header = [], texts = [], pictures = [], lists = [], controls = [], buttons = [], others = [];
    readonly Dictionary<string, string> labels = [];
    /// <summary>
    /// One counter for the ids that begin with "e", "on" and "content", so no two of them share a
    /// number.
    /// </summary>
    int lastId;

    DefaultLayout(BoundTemplate template)
    {
        this.template = template;
        string name = template.Path[(template.Path.LastIndexOf('/') + 1)..];
        // The order decides where both fit: "ConfirmItem" is a dialog. "GiftItem2" ends like a
        // cell, while "ItemList" fits neither and becomes a sheet.
        shape = DialogNames().IsMatch(name) ? Shape.Dialog : CellNames().IsMatch(name) ? Shape.Cell : Shape.Sheet;
    }

    public static JObject Of(BoundTemplate template) => new DefaultLayout(template).Make();

    [GeneratedRegex("Dialog|Confirm|Tip|Toast|MessageBox|Popup|Warning|Error")]
    private static partial Regex DialogNames();

    [GeneratedRegex("(Item|Item\\d|Cell|Card|Bubble\\d?|Mono)$")]
    private static partial Regex CellNames();

    [GeneratedRegex("btn|button|txt|text|label|[^a-z0-9]", RegexOptions.IgnoreCase)]
    private static partial Regex Affixes();

    [GeneratedRegex("(?<=[a-z])(?=[A-Z0-9])|[_\\W]+")]
    private static partial Regex WordEnds();

    [GeneratedRegex("close|return|back|^cha(button|btn)", RegexOptions.IgnoreCase)]
    private static partial Regex Leaving();

    [GeneratedRegex("cancel|no$|skip|later|delete|report|refuse", RegexOptions.IgnoreCase)]
    private static partial Regex Secondary();

    JObject Make()
    {
        // A text that belongs to a button lies on it.
        var named = template.Elements.Where(e => e.Kind.EndsWith("button", StringComparison.OrdinalIgnoreCase)).GroupBy(e => Key(e.Name)).ToDictionary(g => g.Key, g => g.First().Name);
        // Labels must be complete before the first Add, since AddButton looks its text up there.
        // "TxtSave" goes onto "BtnSave", as Key makes "save" of both; a second text with that key
        // stays a row of its own.
        foreach (var (name, kind) in template.Elements)
            if (kind.EndsWith("text") && named.TryGetValue(Key(name), out string button))
                labels.TryAdd(button, name);
        foreach (var (name, kind) in template.Elements)
            if (!labels.ContainsValue(name))
                Add(name, kind);

        var rows = new JArray();
        if (header.Count > 0)
            rows.Add(Row("Header", header, 12));
        // True sorts above false and the sort is stable: titles come first, the rest keep their
        // order. These tokens already have a parent, so Json.NET puts copies into the rows, and
        // changes to them must come before this.
        foreach (var text in texts.OrderByDescending(IsTitle))
            rows.Add(text);
        if (pictures.Count > 0)
            rows.Add(Grid("Pictures", pictures, 120, 120));
        foreach (var row in lists.Concat(controls))
            rows.Add(row);
        // Up to four buttons get a row each, the main one on top. From five on they share a grid,
        // three abreast in the 650 that Grid asks for: 3 × 206 + 2 × 16 = 650.
        if (buttons.Count > 4)
            rows.Add(Grid("Buttons", buttons, 206, 84));
        else
            foreach (var button in buttons.OrderByDescending(IsMain))
                rows.Add(button);
        foreach (var other in others)
            rows.Add(other);
        return Frame(rows);
    }

    /// <summary>
    /// What a button and its text have in common: "Btn_SaveAll" and "txtSaveAll" both give
    /// "saveall". Affixes go wherever they stand, even inside a word.
    /// </summary>
    static string Key(string name) => Affixes().Replace(name, "").ToLowerInvariant();

    /// <summary>"BtnSaveAll" as "Save all".</summary>
    static string Words(string name)
    {
        // A word ends where a capital or digit follows a small letter, so a run of capitals is not
        // split: "BtnVIPRoom" gives "Viproom".
        var words = WordEnds().Split(Regex.Replace(name, "(?i)btn|button|txt|text", "")).Where(w => w != "").Select(w => w.ToLowerInvariant());
        string text = string.Join(' ', words);
        // Of a name like "Btn" nothing is left, and text[0] would fail on it.
        return text == "" ? "OK" : char.ToUpperInvariant(text[0]) + text[1..];
    }

    void Add(string name, string kind)
    {
        // The first case that fits wins, so those with a condition on the name stand before the
        // plain ones of the same kind.
        switch (kind)
        {
            case "image" when IsBackground(name):
                // The card is the background: code gets its image, and no element is made.
                references.Add(Reference(name, "#card:Image"));
                break;
            case "rectangle" or "rect" or "scene object" or "object" when name.Equals("root", StringComparison.OrdinalIgnoreCase):
                references.Add(Reference(name, kind is "rectangle" or "rect" ? "#card:RectTransform" : "#card"));
                break;
            case "button" when IsBackground(name):
                // Stretches over the card and stays out of the column's layout, so it takes up no
                // row.
                others.Add(Element(name, new { stretch = new[] { 0, 0, 0, 0 } }, Part("Button"), [Part("LayoutElement", ("IgnoreLayout", true))]));
                break;
            case "button" or "CustomButton" or "IntervalButton":
                AddButton(name, kind == "button" ? "Button" : kind);
                break;
            case "text" or "legacy text" or "emoji text":
                texts.Add(Label(name, kind));
                break;
            case "image" or "raw image":
                pictures.Add(Element(name, Size(120, 120), kind == "image" ? Part("Image", ("Color", Blush), ("Radius", 30)) : Part("RawImage", ("Color", Blush)), []));
                break;
            case "toggle":
                AddToggle(name);
                break;
            case "slider":
                controls.Add(Element(name, Size(600, 40), Part("Slider"), [Part("Image", ("Color", Blush), ("Radius", 20)), Height(40)]));
                break;
            // Capitals count here: "scroll bar" does not fit and goes on to AddOther.
            case var list when list.Contains("Scroll") || list == "scroll view":
                AddList(name, list == "scroll view" ? "ScrollRect" : list);
                break;
            default:
                AddOther(name, kind);
                break;
        }
    }

    static bool IsBackground(string name) => Regex.IsMatch(name, "^(bg|background|bgmask|bgbtn|mask)$", RegexOptions.IgnoreCase);

    void AddButton(string name, string type)
    {
        string label = labels.GetValueOrDefault(name);
        // A button with a text of its own stays among the others even if its name says close, for
        // the header shows only signs: a cross for "BtnClose", an angle for "BtnBack".
        if (label == null && Leaving().IsMatch(name))
        {
            header.Add(Element(
                name, Size(76, 76), Part(type), [Part("Image", ("Color", shape == Shape.Sheet ? Card : Paper), ("Radius", 38)), Part("PressScale"), Part("LayoutElement", ("PreferredWidth", 76), ("PreferredHeight", 76))],
                Text("Sign", name.Contains("lose") || name.Contains("Cha") ? "×" : "‹", 52, Ink)));
            return;
        }
        // The first button that is not secondary becomes the main one; with just "BtnCancel" and
        // "BtnNo" there is none.
        bool isMain = !Secondary().IsMatch(name) && !buttons.Any(IsMain);
        var text = Text(label ?? "Text", Words(label ?? name), 30, isMain ? Card : Ink);
        if (label != null)
            Bind(text, label, template.Elements.First(e => e.Name == label).Kind);
        buttons.Add(Element(
            name, Size(600, 92), Part(type), [Part("Image", ("Color", isMain ? Coral : shape == Shape.Sheet ? Card : Paper), ("Radius", 46)), Part("PressScale"), Height(92)], text));
    }

    /// <summary>
    /// Counts on the Image being the first component, as AddButton passes it and Element leaves it.
    /// </summary>
    static bool IsMain(JToken button) => (string)button["components"][0]["Color"] == Coral;

    void AddToggle(string name)
    {
        var mark = Node("On", new { anchors = new[] { 1, 0.5 }, position = new[] { -40, 0 }, size = new[] { 44, 44 } }, [Part("Image", ("Color", Mint), ("Radius", 22))]);
        // Element raises the counter only after its arguments are made, so Graphic below still
        // names this mark.
        mark["id"] = "on" + ++lastId;
        controls.Add(Element(
            name, Size(600, 72), Part("Toggle", ("Graphic", $"#on{lastId}:Image")), [Part("Image", ("Color", Card), ("Radius", 36)), Height(72)],
            mark, Text("Name", Words(name), 28, Ink)));
    }

    void AddList(string name, string type)
    {
        // Hangs from the list's top edge and grows downwards with its rows; the list is 420 high
        // and RectMask cuts off what goes beyond.
        var content = Node("Content", new { anchors = new[] { 0, 1, 1, 1 }, pivot = new[] { 0.5, 1 }, size = new[] { 0, 0 } },
            [Part("VerticalLayout", ("Spacing", 12), ("ControlWidth", true)), Part("ContentSizeFitter", ("Vertical", "Preferred"))]);
        content["id"] = "content" + ++lastId;
        lists.Add(Element(
            name, Size(600, 420), Part(type, ("Content", $"#content{lastId}:RectTransform")),
            [Part("Image", ("Color", "#FFFFFF00")), Part("RectMask"), Height(420)], content));
    }

    void AddOther(string name, string kind)
    {
        // Kinds come as types or as plain words: "CanvasGroup" stays, and "canvas group" becomes
        // the same. Null means no component of its own. An empty kind, or two spaces in a row,
        // would throw.
        string type = kind switch
        {
            "scene object" or "object" or "rectangle" or "rect" or "transform" => null,
            "size fitter" => "ContentSizeFitter",
            "scroll bar" => "Scrollbar",
            _ when char.IsUpper(kind[0]) => kind,
            _ => string.Concat(kind.Split(' ').Select(w => char.ToUpperInvariant(w[0]) + w[1..])),
        };
        var node = Element(name, Size(100, 100), type == null ? null : Part(type), [Part("LayoutElement", ("IgnoreLayout", true))]);
        // Without a component Element refers to the object itself, but code wants the
        // RectTransform of these. This changes the reference that Element has just added, so no
        // other may be added in between.
        if (type == null && kind is not ("scene object" or "object"))
            references.Last["Value"] = $"{references.Last["Value"]}:RectTransform";
        others.Add(node);
    }

    JObject Label(string name, string kind)
    {
        // IsTitle reads the name from a node, so the label is made plain first and made anew,
        // larger and darker, for a title.
        var label = Text(name, "", 28, Quiet);
        if (IsTitle(label))
            label = Text(name, "", 36, Ink);
        // Text stretches over a parent; as a row the label needs a size of its own.
        label["rect"] = JObject.FromObject(Size(600, 44));
        return Bind(label, name, kind);
    }

    static bool IsTitle(JToken label) => ((string)label["name"]).Contains("title", StringComparison.OrdinalIgnoreCase);

    /// <summary>A text over its whole parent.</summary>
    static JObject Text(string name, string text, int size, string color) => Node(
        name, new { stretch = new[] { 0, 0, 0, 0 } },
        [Part("Label", ("Text", text), ("FontSize", size), ("Weight", size >= 30 ? 600 : 400), ("Color", color), ("Align", "Center"), ("Anchor", "Middle"), ("RaycastTarget", false))]);

    JObject Bind(JObject label, string name, string kind)
    {
        string type = kind switch { "legacy text" => "Text", "emoji text" => "EmojiLabel", _ => "Label" };
        label["id"] = "e" + ++lastId;
        // Text gives the node a single component. Only its type is replaced, so the font size and
        // colour set there remain.
        label["components"][0]["type"] = type;
        references.Add(Reference(name, $"#e{lastId}:{type}"));
        return label;
    }

    /// <summary>A named element. Code gets the first part, or the object itself when that is null.</summary>
    JObject Element(string name, object rect, JObject bound, JObject[] parts, params JObject[] children)
    {
        // The bound part goes last, which keeps the Image first for IsMain.
        var node = Node(name, rect, bound == null ? parts : [.. parts, bound]);
        node["id"] = "e" + ++lastId;
        if (children.Length > 0)
            node["children"] = new JArray(children);
        references.Add(Reference(name, bound == null ? "#e" + lastId : $"#e{lastId}:{bound["type"]}"));
        return node;
    }

    static JObject Reference(string name, string value) => new() { ["Name"] = name, ["Value"] = value };

    static JObject Node(string name, object rect, JObject[] parts) => new() { ["name"] = name, ["rect"] = JObject.FromObject(rect), ["components"] = new JArray(parts) };

    static JObject Part(string type, params (string Name, object Value)[] fields)
    {
        var part = new JObject { ["type"] = type };
        foreach (var (name, value) in fields)
            part[name] = JToken.FromObject(value);
        return part;
    }

    static object Size(int width, int height) => new { size = new[] { width, height } };

    /// <summary>
    /// Frame's column controls the heights of its rows, so a row states its height here besides the
    /// one in its Size.
    /// </summary>
    static JObject Height(int height) => Part("LayoutElement", ("PreferredHeight", height));

    static JObject Row(string name, JArray children, int spacing)
    {
        var row = Node(name, Size(600, 76), [Part("HorizontalLayout", ("Spacing", spacing), ("ControlWidth", true), ("ControlHeight", true))]);
        row["children"] = children;
        return row;
    }

    static JObject Grid(string name, JArray children, int width, int height)
    {
        var grid = Node(name, Size(650, height), [Part("GridLayout", ("CellSize", new[] { width, height }), ("Spacing", new[] { 16, 16 }), ("Alignment", "UpperCenter"))]);
        grid["children"] = children;
        return grid;
    }

    JObject Frame(JArray rows)
    {
        // The column sets the widths too: in a dialog 620 - 36 - 36 = 548 remain for a row,
        // whatever its Size says.
        var column = Part(
            "VerticalLayout", ("Spacing", 18), ("ControlWidth", true), ("ControlHeight", true), ("ExpandWidth", true),
            ("Padding", new { Left = 36, Right = 36, Top = 36, Bottom = shape == Shape.Sheet ? 70 : 36 }));
        // The card's height follows its rows, so the 400 below is only a start.
        var fitter = Part("ContentSizeFitter", ("Vertical", "Preferred"));
        object place = shape == Shape.Sheet
            ? new { anchors = new[] { 0, 0, 1, 0 }, pivot = new[] { 0.5, 0 }, position = new[] { 0, 0 }, size = new[] { 0, 400 } }
            : Size(shape == Shape.Dialog ? 620 : 330, 400);
        var card = Node("Card", place, [
            Part("Image", ("Color", shape == Shape.Sheet ? Paper : Card), ("Radii", shape == Shape.Sheet ? new[] { 0, 62, 62, 0 } : [46, 46, 46, 46])),
            Part("SoftShadow"), column, fitter]);
        // The "#card" references that Add writes point to this id.
        card["id"] = "card";
        card["children"] = rows;
        var elements = Part("KivoroFramework.PrefabReference");
        elements["mProperties"] = references;
        string name = template.Path[(template.Path.LastIndexOf('/') + 1)..];
        // A cell needs no panel and no tweens, so the card itself is the outermost node and
        // carries the template's name and the references.
        if (shape == Shape.Cell)
        {
            ((JArray)card["components"]).Add(elements);
            card["name"] = name;
            return card;
        }

        // Root stands between panel and card to carry the tweens, so they leave the places of both
        // alone.
        var root = Node("Root", new { stretch = new[] { 0, 0, 0, 0 } }, shape == Shape.Sheet ? Slides() : Fades());
        root["children"] = new JArray(card);
        var panel = Node(name, new { stretch = new[] { 0, 0, 0, 0 } }, [
            shape == Shape.Sheet
                ? Part("KivoroFramework.UIDetail", ("HasBgMask", false), ("CanCloseByBgMask", false))
                : Part("KivoroFramework.UIDetail", ("BgMaskAlpha", 110)),
            elements]);
        panel["children"] = new JArray(root);
        return panel;
    }

    /// <summary>
    /// A sheet stands on the bottom edge, so at -900 one of up to 900 in height is out of sight; a
    /// taller one would still show its top.
    /// </summary>
    static JObject[] Slides() =>
    [
        Part("KivoroFramework.PositionTween", ("startPosition", new[] { 0, -900 }), ("duration", 0.32), ("EaseType", "OutCubic")),
        Part("KivoroFramework.PositionTween", ("endPosition", new[] { 0, -900 }), ("duration", 0.22), ("EaseType", "InCubic"), ("triggerType", "Exit")),
    ];

    /// <summary>
    /// On entering, the fade takes 0.16 s and the growth 0.28 s, and OutBack goes a little past
    /// full size before it settles. Leaving only fades.
    /// </summary>
    static JObject[] Fades() =>
    [
        Part("CanvasGroup"),
        Part("KivoroFramework.AlphaTween", ("endAlpha", 1), ("duration", 0.16)),
        Part("KivoroFramework.ScaleTween", ("startScale", new[] { 0.9, 0.9, 1 }), ("endScale", new[] { 1, 1, 1 }), ("duration", 0.28), ("EaseType", "OutBack")),
        Part("KivoroFramework.AlphaTween", ("startAlpha", 1), ("duration", 0.14), ("triggerType", "Exit")),
    ];
}
