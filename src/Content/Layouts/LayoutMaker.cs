/*
 * Turns the elements of one binding template into a UI layout as a JSON tree. Make wraps the
 * elements in pieces, has Nesting arrange them, and builds either an Item or a Panel, whose Shape
 * is guessed from the view's name. Panel makes the root and a page that fades in and out; Fill
 * sorts the pieces by role and hands them to Card for a dialog or to Around for the other shapes.
 * Pieces have to pass through Bind on the way, because Make ends by writing the recorded
 * references into the root's property list.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Bindings;
using Newtonsoft.Json.Linq;

namespace Content.Layouts;

/// <summary>
/// A usable layout for a list of elements, from their kinds and names: back and title on top, lists and texts in the middle, the thing to
/// press at the bottom. What comes and goes (faults, waits, marks) starts switched off.
/// </summary>
sealed partial class LayoutMaker(Styles styles, Icons icons, Words texts, Func<string, BindingFile.Template> findView, Func<string, string> findFile)
{
    /// <summary>
    /// Dialog is a card in the middle and Sheet a panel at the lower edge, both over a mask. Page
    /// centres its content; Scene has no mask and puts its content below.
    /// </summary>
    enum Shape { Dialog, Sheet, Page, Scene }

    /// <summary>
    /// Holds a node reference for a bound piece and a path for an asset. Make uses the first entry
    /// it finds for a piece.
    /// </summary>
    readonly List<(Piece Piece, string Value)> properties = [];
    BindingFile.Template template;
    List<Piece> pieces;
    int ids;
    bool isTitled;

    bool IsOfRows => template.Class.Contains("Visit") || template.Class.Contains("Friend") || template.Class.Contains("Note") || template.Class.Contains("Record")
        || template.Class.Contains("Guest") || template.Class.Contains("Request") || template.Class.Contains("Chat") || template.Class.Contains("EchoSquare")
        || template.Class.Contains("Growth") || template.Class.Contains("Buff") || template.Class.Contains("Pollen");

    public JObject Make(BindingFile.Template template, string view)
    {
        this.template = template;
        pieces = [.. template.Elements.Select(e => new Piece(e))];
        Nesting.Arrange(pieces);
        // The element named like the view is the root itself. Its children lose their host, so
        // they are laid out as top-level pieces, and it is bound to the root near the end.
        var own = pieces.Find(p => p.Name == view && p.Host == null);
        if (own != null)
            pieces.Where(p => p.Host == own).ToList().ForEach(p => p.Host = null);
        var free = pieces.Where(p => p.Host == null && p != own && p.Family != Family.Asset).ToList();

        JObject root;
        bool isItem = building.Count > 0;
        if (template.IsPanel && view.EndsWith("Item") == false && !view.EndsWith("Canvas"))
        {
            root = Panel(free, ShapeOf(view));
        }
        else
        {
            root = Item(free, own, view);
            isItem = true;
            if (template.IsPanel)
                Component(root, "KivoroFramework.UIDetail")["HasBgMask"] = false;
        }
        if (isItem)
            Component(root, view);
        root["name"] = view;
        if (own != null)
            Bind(root, own);
        // Shaders are left out of the property list. A piece that stays needs an entry in
        // properties, since a failed lookup gives a tuple with a null Piece.
        pieces.RemoveAll(p => p.Source.Kind == "shader");
        foreach (var asset in pieces.Where(p => p.Family == Family.Asset))
            properties.Add((asset, AssetFor(asset)));
        Component(root, "KivoroFramework.PrefabReference")["mProperties"] = new JArray(pieces
            .Select(p => properties.Find(v => v.Piece == p))
            .Select(v => new JObject { ["Name"] = v.Piece.Name, ["Value"] = v.Value }));
        return root;
    }

    string AssetFor(Piece asset) => asset.Source.Kind switch
    {
        "sprite" => Icons.Path(icons.Find(asset.Core) ?? "box"),
        "texture" => Icons.Folder + "icons.png",
        _ => "Assets/IncludeRes/ExportBundle/ui/aba_ui_common/uiCommonMat/mat/UIGray.mat",
    };

    /// <summary>
    /// The first match wins, so the order of the tests matters: GrowthDetail is a Page although it
    /// also contains Detail. CreatureDetail is kept from being a Sheet and ends as a Scene. Upper
    /// and lower case count.
    /// </summary>
    static Shape ShapeOf(string view)
    {
        bool Has(params ReadOnlySpan<string> parts)
        {
            foreach (var part in parts)
                if (view.Contains(part))
                    return true;
            return false;
        }
        if (Has("Dialog", "Confirm", "MessageBox", "GoStageTips", "GetInteractionGift", "GetFlowerSeed", "Warning", "FlowerTip", "UpgradeBuy", "PayPanel", "SpaceUnlock", "LocationRequest", "ThemePanel", "NickName"))
            return Shape.Dialog;
        if (Has("Loading", "Error", "Fault", "Introduce", "VersionCheck", "Setting", "TestPanel", "GrowthPanel", "GrowthDetail", "GrowthUpgradePanel", "RoomLevel", "VisitorRecord", "RoommateRequest", "Growth", "BasicInfo", "MyImage"))
            return Shape.Page;
        if (Has("Handle", "Operation", "Privilege", "VisibleRange", "Sort", "Detail", "BuffPanel", "PinList", "VisitorList", "FriendSpaceList", "IMAction", "Pollen", "Volume", "SeedSelect", "Guest", "NoteFold", "Queueing", "Feedback", "EnergyDetail", "Onboarding") && !Has("CreatureDetail", "ARAvatar"))
            return Shape.Sheet;
        return Shape.Scene;
    }

    JObject Panel(List<Piece> free, Shape shape)
    {
        var root = new JObject { ["name"] = "", ["rect"] = new JObject { ["stretch"] = new JArray(0, 0, 0, 0) } };
        var detail = Component(root, "KivoroFramework.UIDetail");
        if (shape is Shape.Dialog or Shape.Sheet)
        {
            detail["BgMaskAlpha"] = 110;
        }
        else
        {
            detail["HasBgMask"] = false;
            detail["CanCloseByBgMask"] = false;
        }
        var page = Look(shape == Shape.Page ? "Page" : "Holder", "Page");
        Component(page, "CanvasGroup");
        // Added straight to the array, since Component would return the Enter tween again when
        // asked for the Exit one. The CanvasGroup call has made sure that the array exists.
        foreach (var (trigger, from, to) in new[] { ("Enter", 0, 1), ("Exit", 1, 0) })
            ((JArray)page["components"]).Add(new JObject
            {
                ["type"] = "KivoroFramework.AlphaTween", ["triggerType"] = trigger, ["startAlpha"] = from, ["endAlpha"] = to, ["duration"] = 0.18f, ["EaseType"] = "OutQuad",
            });
        Add(root, page);
        Fill(page, free, shape);
        return root;
    }

    /// <summary>Everything of a page, or of a part that is one by itself.</summary>
    void Fill(JObject page, List<Piece> free, Shape shape)
    {
        var rest = free.ToList();
        // Moves the matching pieces out of rest, so a piece lands in the first group that wants it
        // and the order of the calls below sets the priority.
        List<Piece> Take(Func<Piece, bool> which)
        {
            var taken = rest.Where(which).ToList();
            rest.RemoveAll(taken.Contains);
            return taken;
        }

        var behind = Take(p => IsBackdrop(p) || p.Family == Family.Picture && p.Core.Length == 0 && p.Has("bg", "background") && !p.Has("icon") || p.Name == "RawImage");
        // A group with its own back button and more than four pieces is a page in itself, which
        // Fill lays out by calling itself.
        var pages = Take(p => p.Family == Family.Group && p.Inner.Any(IsBack) && p.All.Count() > 4);
        var backs = Take(IsBack);
        var states = Take(p => p.Family == Family.Group && p.IsState && p.IsVisible);
        var holders = Take(p => !p.IsVisible);
        var extras = Take(p => p.Family == Family.View && !styles.Has(p.Source.Kind) && findView(p.Source.Kind) == null);
        // A sheet with only buttons left is a menu. Tools and mains stay in rest then, and Around
        // draws them as rows.
        bool isMenu = shape == Shape.Sheet && rest.Count > 0 && rest.All(p => p.IsButton);
        var tools = shape is Shape.Dialog || isMenu ? [] : Take(IsTool);
        var title = shape is Shape.Dialog or Shape.Sheet ? null : rest.FirstOrDefault(p => p.Family == Family.Text && p.Has("title", "name"));
        if (title != null)
            rest.Remove(title);
        var mains = isMenu ? [] : Take(p => p.IsButton && IsMain(p));
        // A lone button becomes the main one whatever its words, even cancel, so this must run
        // before the others are taken.
        if (mains.Count == 0 && !isMenu && shape != Shape.Scene && rest.Count(p => p.IsButton) == 1)
            mains = Take(p => p.IsButton);
        var others = Take(p => p.IsButton && p.Has("cancel", "no", "ignore", "know", "skip", "later"));

        foreach (var piece in behind)
            Add(page, Backdrop(piece, shape));
        foreach (var piece in holders.Concat(extras))
            Add(page, Aside(piece));

        if (shape == Shape.Dialog)
            Add(page, Card(rest, mains, others, backs));
        else
            Around(page, shape, title, backs, tools, rest, mains, others);

        // A page with no other content shows its first state at once; otherwise states start
        // switched off. Each is inserted at index 0, before the backdrops.
        bool isFault = shape == Shape.Page && rest.Count + mains.Count == 0;
        foreach (var piece in states)
        {
            var node = Bind(Look("Cover", piece.Name), piece);
            if (!isFault || piece != states[0])
                node["active"] = false;
            Add(node, Column(piece.Inner, 620, piece.Has("loading") ? null : icons.Find(piece.Core) ?? "report"));
            ((JArray)(page["children"] ??= new JArray())).Insert(0, node);
        }
        for (int i = 0; i < pages.Count; i++)
        {
            var node = Bind(Look("Holder", pages[i].Name), pages[i]);
            // The first inner page is shown and later ones are off. A single one is off too if
            // more than six pieces are left in rest.
            if (i > 0 || pages.Count == 1 && rest.Count > 6)
                node["active"] = false;
            Fill(node, pages[i].Inner, Shape.Scene);
            Add(page, node);
        }
    }

    /// <summary>The bar on top and what stands at the lower edge.</summary>
    void Around(JObject page, Shape shape, Piece title, List<Piece> backs, List<Piece> tools, List<Piece> rest, List<Piece> mains, List<Piece> others)
    {
        bool isSheet = shape == Shape.Sheet;
        bool isMenu = isSheet && rest.Count > 0 && mains.Count == 0 && rest.All(p => p.IsButton);
        var body = isMenu ? [] : Blocks(rest, isSheet ? 700 : 460);
        if (isMenu)
            body.AddRange(rest.Select(p => Button(p, "RowBase", p.Has("delete", "report", "remove") ? "AlertText" : "SoftText")));
        if (isSheet && body.Count > 0 && Heading(rest) is { } heading)
            body.Insert(0, heading);
        if (shape == Shape.Page && template.View.Contains("Loading"))
            body.Insert(0, Look("Waiting", "Waiting"));
        else if (shape == Shape.Page && body.Count + mains.Count > 0 && (template.View.Contains("Error") || template.View.Contains("Fault")))
            body.Insert(0, Drawing("report"));
        foreach (var main in mains)
            body.Add(Button(main, main == mains[0] ? "ButtonBase" : "SoftButtonBase", main == mains[0] ? "ButtonText" : "SoftText"));
        foreach (var other in others)
            body.Add(Button(other, "SoftButtonBase", "SoftText"));
        if (body.Count > 0)
        {
            // All is also true for an empty list, so a scene with only main buttons stands bare,
            // without a sheet behind them.
            Add(page, shape == Shape.Page ? Middle(body) : Bottom(body, !isSheet && rest.All(p => p.IsButton), isSheet ? 1180 : 720));
        }

        // Spans the top edge, 84 down and 88 high; a width of -72 on stretched anchors leaves 36
        // free at each side.
        var bar = new JObject { ["name"] = "Top", ["rect"] = new JObject { ["anchors"] = new JArray(0, 1, 1, 1), ["pivot"] = new JArray(0.5f, 1), ["position"] = new JArray(0, -84), ["size"] = new JArray(-72, 88) } };
        for (int i = 0; i < backs.Count; i++)
        {
            var back = Button(backs[i], "RoundBase", "ButtonText");
            Place(back, [0, 1], [44, -44]);
            if (i > 0)
                back["active"] = false;
            Add(bar, back);
        }
        if (title != null || !isSheet && texts.Find([template.View]) != null)
        {
            var node = title == null ? Look("Title", "Title") : Text(title, "Title");
            if (title == null)
                Component(node, "Label")["Text"] = texts.Find([template.View]);
            // Keeps clear of the round buttons: 112 on the left for a back button, and 104 for
            // each of up to two tools, so three tools still give 208.
            node["rect"] = new JObject { ["stretch"] = new JArray(backs.Count > 0 ? 112 : 0, 0, Math.Min(tools.Count, 2) * 104, 0) };
            Component(node, title?.Class ?? "Label")["Align"] = "Left";
            Add(bar, node);
        }
        for (int i = 0; i < tools.Count; i++)
        {
            var tool = Button(tools[i], "RoundBase", "ButtonText");
            // Two tools sit side by side at -44 and -148; later ones go down the right edge, at
            // -164, then -284.
            Place(tool, [1, 1], i < 2 ? [-44 - 104 * i, -44] : [-44, -44 - 120 * (i - 1)]);
            Add(bar, tool);
        }
        if (bar["children"] != null)
            Add(page, bar);
    }

    JObject Card(List<Piece> rest, List<Piece> mains, List<Piece> others, List<Piece> backs)
    {
        var card = Look("Card", "Card");
        var body = Blocks(rest, 420, 560);
        if (body.Count + mains.Count + others.Count + backs.Count == 0)
            return Look("Holder", "Card");
        if (Heading(rest) is { } heading)
            body.Insert(0, heading);
        var pair = mains.Take(1).Concat(others.Take(1)).ToList();
        if (pair.Count == 2)
        {
            var line = Look("Line", "Choice");
            // The soft button stands left and the main one right; 268 + 268 in a line of 560
            // leaves 24 for the gap.
            foreach (var (button, style, text) in new[] { (pair[1], "SoftButtonBase", "SoftText"), (pair[0], "ButtonBase", "ButtonText") })
            {
                var node = Button(button, style, text);
                Resize(node, 268, 100);
                Add(line, node);
            }
            Resize(line, 560, 100);
            body.Add(line);
        }
        else
        {
            body.AddRange(pair.Select(p => Button(p, "ButtonBase", "ButtonText")));
        }
        foreach (var more in mains.Skip(1).Concat(others.Skip(1)))
            body.Add(Button(more, "SoftButtonBase", "SoftText"));
        var close = backs.Where(b => !b.Has("return")).ToList();
        // With an empty body, or no main or other button, the close buttons become full buttons in
        // the card. Clearing the list keeps them from being built again for the corner.
        if (body.Count == 0 || pair.Count == 0 && close.Count > 0)
        {
            foreach (var button in close)
                body.Add(Button(button, "ButtonBase", "ButtonText"));
            close.Clear();
        }
        Stack(card, body, new JObject { ["Left"] = 46, ["Bottom"] = 46, ["Right"] = 46, ["Top"] = 54 });
        Place(card, [0.5f, 0.5f], [0, 0], [650, 500]);
        foreach (var button in backs.Except(close.Count > 0 ? [] : backs))
        {
            var node = Button(button, "RoundBase", "ButtonText");
            // Without this the card's vertical layout would stack the corner button among the
            // blocks.
            Component(node, "LayoutElement")["IgnoreLayout"] = true;
            Place(node, [1, 1], [-8, -8], [76, 76]);
            Add(card, node);
        }
        return card;
    }

    /// <summary>For what has no title among its elements.</summary>
    JObject Heading(List<Piece> parts)
    {
        // No heading if the view has no known text, or if a title among the parts already does its
        // work.
        if (texts.Find([template.View]) is not { } called || parts.Exists(p => p.Family == Family.Text && p.Has("title")))
            return null;
        var node = Look("Heading", "Heading");
        Component(node, "Label")["Text"] = called;
        return node;
    }

    JObject Middle(List<JObject> body)
    {
        // The 23 is the spacing that Stack sets, so change both together. Ten blocks of 100 come
        // to 1230 and stay; eleven come to 1353 and scroll.
        if (body.Sum(b => Height(b) + 23) > 1240)
        {
            var scroll = Scrolling(body, 1260);
            Place(scroll, [0.5f, 0.5f], [0, -80], [RowWidth + 60, 1260]);
            return scroll;
        }
        var column = new JObject { ["name"] = "Middle" };
        Place(column, [0.5f, 0.5f], [0, -30], [RowWidth, 500]);
        Stack(column, body, null);
        return column;
    }

    JObject Bottom(List<JObject> body, bool isBare, float most)
    {
        var sheet = isBare ? new JObject { ["name"] = "Lower" } : Look("Sheet", "Sheet");
        if (isBare)
            Place(sheet, [0, 0, 1, 0], [0, 60], [0, 200], [0.5f, 0]);
        float height = body.Sum(b => Height(b) + 23);
        // A body that is too tall becomes a single block: one scrolling list of the greatest
        // height.
        if (height > most)
            body = [Scrolling(body, most)];
        Stack(sheet, body, isBare ? null : new JObject { ["Left"] = 38, ["Bottom"] = 120, ["Right"] = 38, ["Top"] = 58 });
        return sheet;
    }

    JObject Scrolling(List<JObject> body, float height)
    {
        var scroll = Look("List", "More");
        Resize(scroll, RowWidth + 60, height);
        // This content belongs to no piece, so it draws its own id from the counter for the scroll
        // component to point at.
        var content = new JObject { ["name"] = "Content", ["id"] = "e" + ++ids };
        Place(content, [0, 1, 1, 1], [0, 0], [0, 0], [0.5f, 1]);
        Stack(content, body, new JObject { ["Left"] = 0, ["Bottom"] = 30, ["Right"] = 0, ["Top"] = 10 });
        Component(scroll, "ScrollRect")["Content"] = "#" + (string)content["id"];
        Component(scroll, "ScrollRect")["Horizontal"] = false;
        return Add(scroll, content);
    }

    /// <summary>Lays the blocks below each other and makes the node as high as they are.</summary>
    static void Stack(JObject node, List<JObject> blocks, JObject padding)
    {
        var layout = Component(node, "VerticalLayout");
        layout["Spacing"] = 23;
        layout["Alignment"] = "UpperCenter";
        if (padding != null)
            layout["Padding"] = padding;
        // The fitter takes the height from the blocks, so the 500 given in Card and Middle is only
        // a starting value.
        Component(node, "ContentSizeFitter")["Vertical"] = "Preferred";
        foreach (var block in blocks)
            Add(node, block);
    }

    /// <summary>
    /// The core may hold only filler words, and a mask word must be present. An empty core passes
    /// the first test, so the second decides.
    /// </summary>
    static bool IsBackdrop(Piece p) =>
        p.IsButton && p.Core.All(w => w is "mask" or "click" or "close" or "blank" or "space" or "white" or "blocker" or "list") && p.Has("bg", "mask", "blank", "white", "blocker");

    /// <summary>
    /// The second list is a veto: back with home is no back button. One with a text piece is not
    /// either, as Around draws these round.
    /// </summary>
    static bool IsBack(Piece p) =>
        p.IsButton && p.Has("back", "batck", "return", "close", "exit", "quit", "cha") && !p.Has("mask", "room", "friend", "home", "card", "download", "color", "settlement") && p.Inner.Count(i => i.Family == Family.Text) == 0;

    /// <summary>
    /// Tools become round buttons on top, which show no label, so a button with text stays in the
    /// body.
    /// </summary>
    static bool IsTool(Piece p) =>
        p.IsButton && !p.Inner.Any(i => i.Family == Family.Text)
        && p.Has("more", "menu", "help", "music", "bgm", "share", "setting", "set", "report", "introduce", "history", "info", "guide", "ranking", "rankings", "detail", "refresh", "volume", "mute", "handle", "right", "location");

    /// <summary>
    /// The second list is a veto, so join with room is not a main button. Callers check IsButton
    /// themselves. Fill also lists know among the others, but takes the mains first.
    /// </summary>
    static bool IsMain(Piece p) => p.Has(
        "ok", "confirm", "sure", "done", "save", "submit", "post", "start", "continue", "next", "send", "publish", "pay", "buy", "apply", "yes", "join", "create",
        "retry", "enter", "unlock", "know", "comfirm", "award", "exchange") && !p.Has("add", "room", "edit", "1", "2", "3", "show");
}
