/*
 * Checks how asset catalogue rows are written, found by id, matched to a quality level and judged
 * by app version. A test fills Files through Items, Catalogue or Table, and only Pack turns that
 * content into what the program can load, so each lookup has to come after it. Pack also empties
 * Errors, so assertions on Errors see only what was logged since the last Pack.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using AssetCfg;
using Cfg;
using static LoadAssetDefine;

namespace HotUpdate.Tests.Data;

public class CatalogueTests : DataTest
{
    /// <summary>
    /// PropertyId is the length of the id, so "wave" gets 4, a number one test reads back. Keys has
    /// two names but SuperLowValues a single value, which leaves key "b" without a file at the
    /// lowest quality.
    /// </summary>
    static AssetItem Item(string id, EquipmentConfType type = EquipmentConfType.Clothing, string min = null) => new()
    {
        ID = id, PropertyId = id.Length, EType = (int)type, MinVersion = min, Keys = ["a", "b"], Values = [id + ".full", "b.full"], LowValues = [id + ".low", "b.low"], SuperLowValues = [id + ".least"],
    };

    /// <summary>
    /// Replaces any asset catalogue put into Files before. ToDictionary throws if two items share
    /// an ID.
    /// </summary>
    void Items(params AssetItem[] items) => Catalogue(items.ToDictionary(i => i.ID));

    [Theory]
    [InlineData("Default_q5", "5")]
    [InlineData("q5", "5")]
    [InlineData("qq5", "qq5")]
    [InlineData("Q5", "5")]
    [InlineData("Default_qq5", "qq5")]
    public void An_asset_is_found_with_and_without_the_marks_of_its_id(string asked, string stored)
    {
        // Both "5" and "qq5" are stored, so stripping too much would not go unnoticed:
        // "Default_qq5" may lose its prefix but not a q, while "q5" and "Q5" have to come out as
        // "5".
        Items(Item("5"), Item("qq5"));
        Pack();
        Assert.Equal(stored, AssetConfig<AssetItem>.Get(asked).ID);
    }

    [Fact]
    public void Each_quality_has_its_own_files_and_borrows_none()
    {
        Items(Item("coat"));
        Pack();

        Assert.Equal("coat.low", AssetUtility.LoadAssetItemResourcePath("coat"));
        ResourcesMgr.IsFullDownload = true;
        Assert.Equal("coat.full", AssetUtility.LoadAssetItemResourcePath("coat"));
        // IsFullDownload is still true here, so this also shows that the super low setting wins
        // over it.
        ResourcesMgr.IsUseSuperLowPrefab = true;
        Assert.Equal(["coat.least"], AssetUtility.LoadAssetItemResourcePathList("coat"));
        // Key "b" has a low and a full value but no super low one; the callback must not run with
        // either of those instead.
        LocalAssets.LoadAssetInCurrentModule<TextAsset>("coat", "b", (_, _) => Assert.Fail("it has no such file"), E_ResLoadType.Sync);
    }

    [Fact]
    public void A_missing_catalogue_is_looked_for_again()
    {
        Pack();
        Assert.Null(AssetConfig<AssetItem>.Get("coat"));
        // The repeated call has to log a second failure, which shows that a miss is not
        // remembered. Otherwise the catalogue packed below would never be noticed.
        Assert.Null(AssetConfig<AssetItem>.Get("coat"));
        Assert.Equal(2, Errors.Count(e => e.Contains(" load " + CataloguePath<AssetItem>() + " fail")));

        Items(Item("coat"));
        Pack();
        Assert.NotNull(AssetConfig<AssetItem>.Get("coat"));
        Assert.Same(AssetConfig<AssetItem>.GetAll(), AssetConfig<AssetItem>.GetAll());
    }

    [Fact]
    public void The_kind_of_an_asset_says_where_its_row_is()
    {
        Items(Item("coat"), Item("rain", EquipmentConfType.Climate), Item("wave", EquipmentConfType.AnimGraphConf), Item("odd", EquipmentConfType.PartColor), Item("odder", (EquipmentConfType)42), Item("list", EquipmentConfType.AssetList));
        Catalogue(new Dictionary<string, ClothArtItem> { ["coat"] = new() { IsHat = true } });
        Catalogue(new Dictionary<string, PrivateClimateItem> { ["rain"] = new() { Scale = 3 } });
        Pack();

        Assert.True(((ClothArtItem)AssetConfig.GetByAssetId("Default_coat")).IsHat);
        Assert.Equal(3, ((PrivateClimateItem)AssetConfig.GetByAssetId("rain")).Scale);
        // No AnimGraphConf catalogue is packed, so the 4 can only come from the AssetItem row,
        // where it is the length of "wave".
        Assert.Equal(4, ((AnimGraphConf)AssetConfig.GetByAssetId("wave")).PropertyId);
        Assert.Null(AssetConfig.GetByAssetId("list"));
        // Has to stand before the last two lookups, because the undefined kind 42 is logged.
        // PartColor gives null without an entry.
        Assert.Empty(Errors);
        Assert.Null(AssetConfig.GetByAssetId("odd"));
        Assert.Null(AssetConfig.GetByAssetId("odder"));
        Assert.Equal(["UnKnow EquipmentConfType, type : 42"], Errors);
    }

    /// <summary>
    /// With the app at 2.0.0, an equal minimum passes and a higher one is refused. The shop minimum
    /// counts for Shop but not for Post: "1.9.9" with "2.1.0" fails for Shop and reports "2.1.0",
    /// while Post passes and reports "1.9.9". Text that is no version blocks nothing and is
    /// reported unchanged.
    /// </summary>
    [Theory]
    [InlineData("", "", BusinessType.Shop, null, "")]
    [InlineData("1.9.9", "2.1.0", BusinessType.Shop, ErrorCode.AssetPartiallyUnavailable, "2.1.0")]
    [InlineData("1.9.9", "2.1.0", BusinessType.Post, null, "1.9.9")]
    [InlineData("2.0.1", "1.0.0", BusinessType.Shop, ErrorCode.AssetGlobalUnavailable, "2.0.1")]
    [InlineData("2.0.0", "1.10.0", BusinessType.Shop, null, "2.0.0")]
    [InlineData("nine", "", BusinessType.Shop, null, "nine")]
    [InlineData("1.x.0", "", BusinessType.Shop, null, "1.x.0")]
    public void An_asset_needs_a_version_of_the_app(string min, string shop, BusinessType business, ErrorCode? error, string greater)
    {
        Allow("VersionNumber FromString error:nine", "VersionNumber FromString error:1.x.0");
        Allow("CheckAssetIsValid Error:The resource is globally unavailable due to");
        Allow("CheckAssetIsValid Error:The resource is partially unavailable due to", "ClothArtItem.bytes");
        CacheUtility.AppVersionNumber = new(2, 0, 0);
        Items(Item("coat", min: min));
        Table(new TbResourceCompatibilityList { DataList = { new ResourceCompatibilityItem { AssetId = "coat", Shop = shop } } });
        Pack();

        var info = LocalAssets.LoadJsonUrlInfo("coat", business);

        Assert.Equal(error, info.Error?.Code);
        Assert.Equal(error == null, LocalAssets.CheckAssetIsValid("coat", business));
        Assert.Equal(greater, info.MinUV);
    }

    [Fact]
    public void Nothing_and_the_unknown_are_told_apart()
    {
        // No catalogue is packed yet, and looking for one would log a failure. The empty Errors
        // below therefore shows that a blank id is refused before any catalogue is loaded.
        Pack();
        Assert.Equal(ErrorCode.AssetIdIsEmpty, LocalAssets.LoadJsonUrlInfo("   ", BusinessType.Global).Error.Code);
        Assert.Empty(Errors);
        Items();
        Pack();
        Assert.Equal(ErrorCode.AssetNotFound, LocalAssets.LoadJsonUrlInfo("coat", BusinessType.Global).Error.Code);
    }

    /// <summary>
    /// Rows are written as this class and read back as AssetConfArtItem, whose fields differ.
    /// </summary>
    public sealed class Older
    {
        public int Size = 7;
        public List<trans_base> Places = [];
        public string Gone;
        public Dictionary<string, float> Times = [];
    }

    [Fact]
    public void Fields_that_a_file_lacks_or_that_only_it_has_do_no_harm()
    {
        // Row "a" has its fields filled and "b" follows with defaults. A reader that lost its
        // place while skipping a field it does not know would not arrive at the key "b".
        var rows = CatalogueFile.Read<AssetConfArtItem>(CatalogueFile.Write(new Dictionary<string, Older> { ["a"] = new() { Places = [new()], Gone = "x", Times = { ["t"] = 1.5f } }, ["b"] = new() }));
        Assert.Equal(["a", "b"], rows.Keys);
        // Older has no Im, so the object has to be there although the file says nothing of it.
        Assert.NotNull(rows["a"].Im.Trigger);

        // 1L << 40 does not fit into 32 bits and -1 needs its sign, so a narrowed or unsigned
        // number would show up in the JSON comparison, as would a lost nested list.
        var whole = new AssetConfArtItem { PropertyId = 1L << 40, NodeDurations = { ["n"] = 2.5f }, Graphs = { new() { GroupId = "g", Nodes = { new() { NodeId = "n", LoopCount = -1 } } } } };
        var back = CatalogueFile.Read<AssetConfArtItem>(CatalogueFile.Write(new Dictionary<string, AssetConfArtItem> { ["a"] = whole }))["a"];
        Assert.Equal(Json.Write(whole), Json.Write(back));
        Assert.ThrowsAny<Exception>(() => CatalogueFile.Read<AssetItem>([1, 2, 3, 4, 5, 6]));
    }

    [Fact]
    public void A_large_catalogue_is_there_at_once()
    {
        Items([.. Enumerable.Range(0, 20000).Select(i => Item("piece_" + i))]);
        Pack();
        // Started after Pack, so the limit covers loading 20000 rows and finding the last one, but
        // not writing them.
        var clock = Stopwatch.StartNew();
        Assert.NotNull(AssetConfig<AssetItem>.Get("piece_19999"));
        Assert.InRange(clock.ElapsedMilliseconds, 0, 2000);
    }

    [Fact]
    public void Assets_are_fetched_ahead_by_their_ids()
    {
        Items(Item("1"), Item("2"), Item("3"));
        // Asset "3" is in the catalogue but has no file, so the second request fails as a whole
        // although "1" can be loaded. Low and full files are both given, so the quality setting
        // does not matter.
        Files["1.low"] = Files["2.low"] = Files["1.full"] = Files["2.full"] = [1];
        Pack();
        var told = new List<string>();
        void Fetch(params List<string> ids) => new HotUpdate.Application.Module.MultipleResPreload(ids, () => told.Add("all"), () => told.Add("failed")).Start();
        Fetch("1", "2");
        AppEntry.Update(0);
        Fetch("1", "3");
        AppEntry.Update(0);
        Assert.Equal(["all", "failed"], told);
    }
}
