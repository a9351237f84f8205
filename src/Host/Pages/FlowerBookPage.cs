using System;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>All flowers there are; those that one has had are in colour. One of them may come first, larger.</summary>
sealed class FlowerBookPage(string first = "") : Page
{
    readonly Stack large = Stack.Column(0);
    readonly Grid all = new() { Columns = 2, Gap = 14, Fills = false };

    protected override View Build()
    {
        Screen.Ask("api/proxy/userspace/flower/handbook", new JObject { ["last_id"] = "" }, answer =>
        {
            if (answer is not JObject book)
            {
                Screen.Toast(Say.Of("phone_failed"));
                return;
            }
            foreach (var flower in (book["list"] as JArray ?? []).OfType<JObject>())
                if (flower.Get("asset_id", "") == first) large.Add(Card(flower, 220));
                else all.Add(Card(flower, 120));
        });
        return new Stack { Name = "FlowerBookPage", Fill = Theme.Paper, Solid = true }.Add(
            Header.Of(Say.Of("phone_flowers"), () => Close()),
            new Scroller { Grow = 1, MaxWidth = 560 }.Add(new Stack { Gap = 14, Padding = (18, 8, 18, 40) }.Add(large, all)));
    }

    View Card(JObject flower, float size)
    {
        var (known, isLarge) = (flower.Get("known", false) || flower.Get("asset_id", "") == first, flower.Get("asset_id", "") == first);
        var card = RoomPages.Card(
            new Picture(flower.Get("Polished_image", "")) { Height = size, Whole = true, Fill = SKColors.Transparent,
                Opacity = known ? 1 : .3f },
            new Label(known ? Screen.Localize(flower.Get("name_key", "")) : Say.Of("phone_flowers_unknown"),
                isLarge ? Theme.Heading : Theme.Strong, Theme.Ink, Align.Centre, 1),
            new Label(known ? Screen.Localize(flower.Get("flower_language", ""))
                : Say.Of("phone_merchant_level", flower.Get("level", "")), Theme.Small, Theme.Quiet, Align.Centre, 2));
        if (isLarge) card.Add(new Label(Say.Of("phone_flowers_life", Time(flower.Get("bloom_after", 0L)),
            flower.Get("energy", 0).ToString(), Time(flower.Get("energy_each", 0L))),
            Theme.Body, Theme.Quiet, Align.Centre, 4));
        return card;
    }

    static string Time(long milliseconds) => TimeSpan.FromMilliseconds(milliseconds) is var time && time.TotalHours >= 1
        ? Say.Of("phone_flowers_hours", ((int)time.TotalHours).ToString()) : Say.Of("phone_flowers_minutes", time.Minutes.ToString());
}
