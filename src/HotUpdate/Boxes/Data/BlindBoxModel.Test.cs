/*
 * Fills the model without a server, so that the scenes can run on invented series, goods, effects
 * and draws. InitMock writes the same fields that real responses fill, and the small builders
 * below it make the goods, album series and effect list. ModifyBlindBoxAlbumDictMock then plays
 * the part of further album pages.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Blindbox.Protobuf.GamePanoramic;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;
using Kivoro.Blindbox.Protobuf.GameResult;

// Made-up data for the test scene.
public partial class BlindBoxModel
{
    const string Doll = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_blindbox_sprites/dynamic/test/img_doll.png";

    const string Box = "Assets/GameRes/Box/";

    /// <summary>
    /// Each name serves twice, in the asset's key and in its file path or model name.
    /// </summary>
    static readonly string[] boxes = ["sweets", "forest", "night"], sounds = ["bgm0", "bgm1", "playbox", "getspecial", "getnormal", "slip", "teartape", "boxarrange", "openten", "button"];

    /// <summary>
    /// Goods 1 to 20 take entry id % 4, so id 5 gets 200; goods 21 to 24 take entry id - 21, one
    /// rarity each.
    /// </summary>
    static readonly uint[] rarities = [100, 200, 300, 400];

    /// <summary>
    /// Init has to come first, as it creates the BlindBoxAlbumDict that is filled at the end.
    /// </summary>
    public void InitMock()
    {
        isTest = true;
        (curSeriesId, gotchaNum, accCardNum, bonusCurNum, kivoroCoinNum) = (1, 1, 1, 500, 9999999);
        nextAddNumTime = Now.AddHours(10);
        // The five series get ids 1 to 5 in categories 2, 1, 1, 1 and 3. Their models go round:
        // the fourth has index 3, and 3 % 3 = 0 gives sweets again.
        APIGameResourcesConfigData = new()
        {
            GameLogic = new() { SingeDrawBoosterCards = 24, TenDrawBoosterCards = 192, LuckyScoreEasterEgg = 100, TenDrawBoosterCardsDiscountRate = "30" },
            BoosterCard = new() { PriceBeans = 1, ReduceCoolDownSeconds = 3600 },
            BlindBoxCategorys = { new[] { 1ul, 2ul, 3ul }.Select(id => new BlindBoxCategory { CategoryId = id }) },
            BlindBoxSeries =
            {
                new[] { 2ul, 1ul, 1ul, 1ul, 3ul }.Select((category, i) => new BlindBoxSeries
                {
                    SeriesId = (ulong)i + 1, CategoryId = category, NameKey = $"{i + 1}", IconColor = "F2776B", Asset = "box_" + boxes[i % boxes.Length], AssetBg = "box_ground_" + boxes[i % boxes.Length],
                }),
            },
            GameAssetInfos = { Effects().Select(e => new GameAssetInfo { AssetKey = e.Key, AssetPath = $"{Box}Effects/{e.Name}.prefab" }) },
            GameSoundInfos = { sounds.Select(s => new GameSoundInfo { SoundKey = "sound_blindbox_" + s, AssetPath = $"{Box}Sounds/{s}.wav" }) },
            BlindBoxGoods = { Enumerable.Range(1, 24).Select(Made) },
        };
        // Reads the config just built, and so sets bonusNeedNum to 100.
        InitModel();
        // Assigned directly, because SetAPIPlayerHomeInfo would overwrite the counts above with
        // the zeros of an empty status.
        APIPlayerHomeInfoData = new() { StatusInfo = new(), CollectedGoods = { new CollectedBlindBoxGoods { GoodsId = "1" } } };
        // Next leaves out its upper bound, so the ten draws fall on goods 11 to 20, which are
        // those of series 2; the same one can come twice.
        APIPlayerOpenBoxData = new()
        {
            OpenBoxResult = new()
            {
                OpenBoxRewards = { Enumerable.Range(0, 10).Select(_ => new OpenBoxReward { BoxSeries = 2, GoodsId = $"{Random.Shared.Next(11, 21)}", IsCollect = true }) },
            },
        };
        APIPlayerExchangeEasterEggData = new() { ExchangeResult = new() { OpenBoxRewards = { new OpenBoxReward { BoxSeries = 5, GoodsId = "1" } } } };
        foreach (ulong category in new[] { 1ul, 2ul, 3ul })
            BlindBoxAlbumDict[category] = [MadeSeries(category, category)];
    }

    /// <summary>
    /// The keys have to match what BlindBoxResourceCtrl asks for: four kinds in four rarities,
    /// three for the settlement and two single ones, 21 in all.
    /// </summary>
    static IEnumerable<(string Key, string Name)> Effects() =>
    [
        .. from kind in new[] { "boom", "huode", "turnon", "star" } from rarity in new[] { "ss", "s", "a", "b" } select ($"vfx_{kind}_{rarity}_001", $"{kind}_{rarity}"),
        .. from rarity in new[] { "ab", "ss", "s" } select ($"vfx_ui_huode_{rarity}_001", "ui_" + rarity),
        ("vfx_caidan_01", "luck"), ("vfx_open_special", "special"),
    ];

    /// <summary>Ten of each of the first two series, and four that luck buys.</summary>
    static BlindBoxGoods Made(int id) => new()
    {
        GoodsId = $"{id}", SeriesId = id > 20 ? 5ul : id > 10 ? 2ul : 1ul, NameKey = $"{id}", ImagePath = Doll, RarityLevel = id > 20 ? rarities[id - 21] : rarities[id % 4],
    };

    /// <summary>
    /// Goods ids join the series id and the position, so series 2 holds 20 to 29. Positions 0, 3, 6
    /// and 9 are collected.
    /// </summary>
    static CollectBlindBoxSeries MadeSeries(ulong id, ulong category) => new()
    {
        BoxSeriesId = id, CategoryId = category, BoxSeriesNameKey = $"{id}", IconColor = "F2776B",
        BoxGoods = { Enumerable.Range(0, 10).Select(i => new CollectBlindBoxGoods { GoodsId = $"{id}{i}", GoodsRarityLevel = rarities[i % 4], GoodsImagePath = Doll, Collected = i % 3 == 0 }) },
    };

    public void ModifyBlindBoxAlbumDictMock(ulong categoryId)
    {
        // The category must already have an album. Ids follow its growing count: with one series
        // there, the new ones are 11, 12 and 13.
        if (categoryId != BlindBoxConst.CATEGORY_BONUS)
            for (int i = 0; i < 3; i++)
                BlindBoxAlbumDict[categoryId].Add(MadeSeries((ulong)BlindBoxAlbumDict[categoryId].Count + 10, categoryId));
    }
}
