/*
 * Fills the menu of kept looks, and keeps or deletes them. LoadLooks puts two cards that stand for
 * actions, keeping this look and asking for a new one, ahead of the looks from the server, and
 * FillLook draws what lies over each tile. KeepLook and ForgetLook go through the 3D part as well
 * as the screen, and load the list again afterwards.
 */
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// Looks that the person keeps, to wear them again.
public sealed partial class WardrobePage
{
    const long MyLooks = -2;
    const string KeepCard = "KeepLook", AskCard = "AskForLook";

    bool keeping;

    void LoadLooks() => Screen.Ask("phone/looks", null, answer =>
    {
        // The answer may come after another menu was opened, whose cards it would replace.
        if (menu != MyLooks) return;
        // With nothing to put in front, Address leaves the paths of looks as they are.
        thumbs = "";
        cards.Clear();
        cards.Add(new GoodsCard(KeepCard));
        cards.Add(new GoodsCard(AskCard));
        cards.AddRange(GoodsCard.ReadAll(answer));
        ShowCards(true);
    });

    void FillLook(View tile, GoodsCard card)
    {
        if (card.Id == AskCard)
        {
            tile.Add(new Stack { Gap = 4, Down = Align.Centre }.Add(
                new Icon("sparkle", 30, Theme.Lilac, 2.6f) { Across = Align.Centre }, new Label(Say.Of("phone_look_ask"), Theme.SmallStrong, Theme.Quiet, Align.Centre, 2)));
            return;
        }
        if (card.Id == KeepCard)
        {
            if (keeping) tile.Add(new Spinner(28));
            else tile.Add(new Stack { Gap = 4, Down = Align.Centre }.Add(
                new Icon("plus", 30, Theme.Coral, 2.6f) { Across = Align.Centre }, new Label(Say.Of("phone_look_keep"), Theme.SmallStrong, Theme.Quiet, Align.Centre, 2)));
            return;
        }
        tile.Add(new View
        {
            Name = "Forget" + card.Id, Width = 26, Height = 26, Corner = 13, Fill = SKColors.White, Shadow = Theme.Soft, Across = Align.End, Down = Align.End, Margin = 7,
            Tapped = () => ForgetLook(card.Id),
        }.Add(new Icon("close", 13, Theme.Quiet, 3)));
    }

    async void KeepLook()
    {
        // A second tap while a look is being kept does nothing; the card shows a spinner until
        // then.
        if (keeping) return;
        keeping = true;
        rows.Refresh();
        var pictures = await editor.Ask("SnapShoot", new JObject { ["snapImages"] = new JArray("has_state_path") });
        // The 3D part writes a picture, the screen keeps the file, and what it gives back goes
        // into the saved look. If either step yields nothing, no look is saved.
        var picture = pictures?.Get("has_state_path", "") is { Length: > 0 } file ? Screen.KeepFile?.Invoke(file) : null;
        var kept = picture == null ? null : await editor.Ask("SaveCollocation", new JObject { ["collocation_path"] = picture });
        keeping = false;
        if (kept?.Get("collocation_id", "") is { Length: > 0 } id)
        {
            // The avatar is wearing this look already, so its tile is marked as worn when the list
            // comes.
            worn.Add(id);
            Screen.Toast(Say.Of("phone_look_kept"));
        }
        else if (picture == null) Screen.Toast(Say.Of("phone_failed"));
        if (menu == MyLooks) LoadLooks();
    }

    async void ForgetLook(string id)
    {
        var answer = await Screen.Dialog(new JObject { ["title"] = Say.Of("phone_look_forget"), ["content"] = Say.Of("phone_look_forget_line"), ["positive"] = Say.Of("phone_look_forget_yes"), ["negative"] = Say.Of("phone_look_forget_no"), ["showCancel"] = false });
        if (answer != "positive") return;
        // The list is loaded again only once the server has answered, or the deleted look could
        // still be in it.
        Screen.Ask("phone/looks/delete", new JObject { ["collocation_id"] = id }, _ => LoadLooks());
        await editor.Ask("DeleteCollocation", new JObject { ["collocation_id"] = id });
    }
}
