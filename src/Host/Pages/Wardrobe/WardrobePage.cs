/*
 * Builds the page, starts the editing session and decides when the page may close. Build makes the
 * editor, the buttons and the sheet, so it has to run before SceneShown, which begins the session
 * once, takes in the first report and fills the row of menus. Open then switches between menus,
 * while Worn rebuilds the sets of worn things and colours from each report and lets TakeOffRest
 * finish an outfit that was put on. The flag changed ties the parts together: while it is set,
 * Leave asks before it closes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The wardrobe under the user's avatar. The 3D part dresses it and tells what it wears; the cards come from the server.</summary>
public sealed partial class WardrobePage : Page
{
    const float AvatarShare = 0.38f;

    /// <summary>
    /// The two rows stand side by side in the sheet: menus lies in a scroller, while kept stays in
    /// place beside it.
    /// </summary>
    readonly Stack menus = new() { Sideways = true, Gap = 8, Padding = (0, 8, 18, 18) }, kept = new() { Sideways = true, Padding = (18, 8, 8, 18) };

    /// <summary>What is looked at from near for a menu, if it isn't the whole avatar.</summary>
    readonly Dictionary<long, string> near = [];

    Editor editor;
    Button save;
    readonly View stage = new();
    View sheet, header;
    Grip grip;
    long menu = -1;
    bool begun, changed, isLeaving;

    /// <param name="tryOn">What the avatar puts on at once: ids of things.</param>
    public WardrobePage(IReadOnlyList<string> tryOn = null)
    {
        this.tryOn = tryOn;
        Scene = "UserAvatarSettings";
        SceneData = new JObject();
    }

    public override bool Opaque => false;

    protected override View Build()
    {
        editor = new(Screen, this);
        save = Buttons.Main(Say.Of("phone_save"), Save, "SaveLook");
        save.Height = 44;
        save.Corner = 22;
        save.Down = Align.Centre;
        // Saving stays off until SceneShown has a first report, so nothing can be saved before the
        // session has begun.
        save.Enabled = false;
        save.Opacity = 0.5f;
        undo = Buttons.Round("undo", Undo, "Undo");
        undo.Visible = false;
        undo.Margin = (0, 0, 12, 0);
        header = new Stack { Sideways = true, Height = Theme.StatusBar + 60, Padding = (18, Theme.HeaderTop, 18, 18.5f) }.Add(
            Buttons.Round("back", Leave, "Back"), new View { Grow = 1 }, undo, save);
        sheet = new Stack
        {
            Name = "WardrobeSheet", Grow = 1, Solid = true, Springy = false, Fill = Theme.Paper, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (0, 8, 0, 0),
        };
        grip = new Grip(sheet, 84) { Moved = down => _ = editor.Ask(down ? "FullScreen" : "FullScreenToBefore") };
        sheet.Add([
            grip,
            new Stack { Sideways = true, Height = 58 }.Add(kept, new Scroller(true) { Grow = 1 }.Add(menus)),
            new View { Grow = 1 }.Add(BuildCards()),
            .. BuildColours()]);
        Resized();
        return new View { Name = "Wardrobe" }.Add(
            new Stack().Add(header, stage, sheet)).Add(BuildFinish());
    }

    public override async void SceneShown()
    {
        // The scene may be shown more than once, but a second round would begin another session
        // and add every menu again.
        if (begun) return;
        begun = true;
        if (await editor.Begin() is not { } report)
        {
            waiting.Visible = false;
            empty.Text = Say.Of("phone_look_closed");
            return;
        }
        // The first report has to be taken in before the try-on below, which copies worn as the
        // look to go back to.
        Worn(report);
        save.Enabled = true;
        save.Opacity = 1;
        // Only now: the 3D part learns from these lists what is paid.
        var answer = await editor.List("getlistwithmenu", []);
        AddMenu(new JObject { ["menu_id"] = MyLooks }, "heart");
        foreach (var entry in (answer?["list"] as JArray ?? []).OfType<JObject>()) AddMenu(entry);
        if (answer?["list"]?.First is JObject first) Open(first.Get("menu_id", 0L));
        waiting.Visible = false;
        if (tryOn == null) return;
        // A copy is needed because Worn empties and refills the same set; the undo step would
        // otherwise lead back to the new look.
        string[] before = [.. worn];
        Remember("try on", () => PutOn(before, []));
        PutOn(tryOn, []);
    }

    void AddMenu(JObject entry, string icon = null)
    {
        var id = entry.Get("menu_id", 0L);
        var chip = Buttons.Chip(Screen.Localize(entry.Get("show_name_key", "")), () => Open(id), icon: icon);
        // A menu with an icon loses its last child, the wording, so the icon becomes the last one.
        // Open relies on that when it colours Children[^1].
        if (icon != null) chip.Remove(chip.Children[^1]);
        chip.Name = "Menu" + id;
        (id == MyLooks ? kept : menus).Add(chip);
        // A near of 1 looks at the head and a higher one at the feet; with 0 or none the menu
        // isn't entered, and Open falls back to the whole body.
        if (entry.Get("near", 0) is var part and > 0) near[id] = part == 1 ? "LookAtHead" : "LookAtFeet";
    }

    void Open(long id)
    {
        if (grip.IsDown) grip.Settle(false);
        // Who doesn't want to wait taps again.
        if (menu == id && empty.Text == "") return;
        // Compares with the menu that is being left, so it must run before menu is set. Going from
        // one head menu to another asks for nothing.
        if (near.GetValueOrDefault(id, "LookAtBody") is var look && look != near.GetValueOrDefault(menu, "LookAtBody")) _ = editor.Ask(look);
        menu = id;
        foreach (var chip in kept.Children.Concat(menus.Children))
        {
            // Chips are found again by name: id 7 belongs to the chip "Menu7" that AddMenu named.
            var here = chip.Name == "Menu" + id;
            if (chip.Children[^1] is Icon icon) icon.Colour = here ? SKColors.White : Theme.Coral;
            Buttons.Mark(chip, here);
            if (here) chip.Reveal();
        }
        ShowMenu();
    }

    /// <summary>What the avatar wears now, as the 3D part reports it.</summary>
    public void Worn(JObject report)
    {
        // A report without a list of ids leaves everything as it was, rather than undressing the
        // page's picture of the avatar.
        if (report["id_list"] is not JArray ids) return;
        worn.Clear();
        worn.UnionWith(ids.Select(id => (string)id));
        wornColours.Clear();
        foreach (var colour in (report["color_info"] as JArray ?? []).OfType<JObject>()) wornColours[colour.Get("tag", "")] = colour;
        own.Wear(wornColours.TryGetValue(Skin, out var skin) ? Swatch(skin) : null, wornColours.TryGetValue(Hair, out var hair) ? Swatch(hair) : null);
        if (report.Get("status", 0) == 1) Screen.Toast(Say.Of("phone_look_misfit"));
        rows?.Refresh();
        MarkColours();
        // Comes last because TakeOffRest looks in worn for the outfit just put on, and sends
        // nothing until a report names it.
        TakeOffRest();
    }

    public override bool Back()
    {
        Leave();
        return true;
    }

    public override void Hidden()
    {
        // Being hidden under another page isn't the end; the editor is closed only once the page
        // has left the stack.
        if (editor != null && !Screen.Stack.Contains(this)) editor.Closed = true;
    }

    async void Leave()
    {
        if (isLeaving) return;
        if (saving != null)
        {
            // Nobody is asked about a look that is being saved.
            isLeaving = true;
            await saving;
            isLeaving = false;
            // If changed is still set after the wait, the page stays open, so the look isn't lost.
            if (!changed) Close();
            return;
        }
        if (changed)
        {
            var answer = await Screen.Dialog(new JObject { ["title"] = Say.Of("phone_leave_ask"), ["content"] = Say.Of("phone_leave_line"), ["positive"] = Say.Of("phone_save"), ["negative"] = Say.Of("phone_leave") });
            if (answer == "positive") Screen.Display.Post(Save);
            // Only "negative" leaves without saving. "positive" starts the save and stays, and any
            // other answer, such as a dismissed dialog, just stays.
            if (answer != "negative") return;
        }
        Close();
    }
}
