using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

// Ways back from what was tried on, and whole outfits at once.
public sealed partial class WardrobePage
{
    const int MostSteps = 30;
    const long Rest = Editor.Everywhere + 1;

    /// <summary>Each change, the last one last: what was put on, what was worn before it, and the way back.</summary>
    readonly List<(string What, string[] Before, Action Undo)> steps = [];
    readonly IReadOnlyList<string> tryOn;
    View undo;

    /// <summary>What comes off as soon as the outfit that was asked for is on.</summary>
    IReadOnlyList<Offer> rest = [];
    int outfits;

    void Remember(string what, Action back)
    {
        changed = true;
        // A slider moves in many small steps that are one.
        if (shade.IsHeld && steps.Count > 0 && steps[^1].What == what) return;
        if (steps.Count == MostSteps) steps.RemoveAt(0);
        steps.Add((what, [.. worn], back));
        undo.Visible = true;
    }

    void Undo()
    {
        if (steps.Count == 0) return;
        var back = steps[^1].Undo;
        steps.RemoveAt(steps.Count - 1);
        undo.Visible = steps.Count > 0;
        back();
    }

    /// <summary>What leads back from a tap on a card.</summary>
    Action Before(GoodsCard card)
    {
        if (!IsWhole(card) && IsWorn(card)) return () => Send(card, false);
        if (!IsWhole(card) && cards.Find(other => IsWorn(other)) is { } displaced) return () => Send(displaced, false);
        string[] before = [.. worn];
        var added = card.Offers.Where(offer => !before.Contains(offer.Asset)).ToList();
        return () => PutOn(before, added);
    }

    /// <summary>Takes off what the person doesn't buy after all; where it was, they wear again what they had there.</summary>
    public void PutBack(GoodsCard card)
    {
        var assets = card.Offers.Select(offer => offer.Asset).ToList();
        var step = steps.FindLast(step => step.What == card.Id);
        steps.Clear();
        undo.Visible = false;
        PutOn([.. step.Before ?? [], .. worn.Except(assets)], card.Offers, isPaid: true);
    }

    static bool IsWhole(GoodsCard card) => card.Kind is "suit" or "collocation";

    /// <summary>Puts on a whole outfit; of two things for one place the later one counts, and of all ids only those of the wardrobe.</summary>
    /// <param name="isPaid">Leaves out what would have to be paid and isn't worn now.</param>
    void PutOn(IReadOnlyList<string> assets, IReadOnlyList<Offer> without, bool isPaid = false) => Screen.Ask("phone/goods", new JObject { ["item_id"] = new JArray(assets.Distinct().Select(Offer.UnitOf)) }, async answer =>
    {
        var offers = GoodsCard.ReadAll(answer).Where(card => !IsWhole(card) && card.Colour == null).Select(card => card.Offers[0])
            .Where(offer => offer.IsOwned || !isPaid || worn.Contains(offer.Asset) && !without.Any(other => other.Asset == offer.Asset)).ToList();
        if (offers.Count == 0) return;
        if (offers.Exists(offer => !offer.IsOwned)) await LearnPrices();
        rest = without;
        var outfit = new GoodsCard($"outfit{++outfits}") { Kind = "suit", Offers = offers };
        editor.Wear(Editor.Everywhere, () => new JObject { ["assetItem"] = outfit.Write(), ["menuId"] = menu, ["isRemove"] = 0 });
    });

    void TakeOffRest()
    {
        if (rest.Count == 0 || !worn.Contains($"outfit{outfits}")) return;
        var others = new GoodsCard("rest") { Offers = [.. rest.Where(offer => worn.Contains(offer.Asset))] };
        rest = [];
        if (others.Offers.Count > 0) editor.Wear(Rest, () => new JObject { ["assetItem"] = others.Write(), ["menuId"] = menu, ["isRemove"] = 1 });
    }

    /// <summary>The 3D part asks to pay only for what it has seen in a list.</summary>
    async System.Threading.Tasks.Task LearnPrices()
    {
        for (var from = 0L; from >= 0;) from = (await editor.List("getAssetList", new JObject { ["menu_id"] = -1, ["last_id"] = from }))?.Get("last_id", -1L) ?? -1;
    }
}
