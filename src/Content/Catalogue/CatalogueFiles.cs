/*
 * Gathers the assets written by hand and those added by other steps, checks each one and sorts its
 * parts into one table a row type. Run calls Add for each asset, which fills the dictionaries;
 * TableFiles then looks up numbers in them, and at the end each dictionary becomes a file. An
 * asset that breaks a rule is reported through Source.Try and the next one follows. The
 * dictionaries are fields that aren't cleared, so an instance serves for one run.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using AssetCfg;
using Content.Build;
using Content.Tables;
using Newtonsoft.Json.Linq;

namespace Content.Catalogue;

/// <summary>The art catalogue and the configuration tables, out of content/catalogue, content/tables and what other steps added.</summary>
public sealed partial class CatalogueFiles : Step
{
    const string Folder = "Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/ResData/";

    public override string Name => "catalogue";

    public override string[] Inputs =>
        ["content/catalogue", "content/tables", Slots.File, "src/Content/Catalogue", "src/Content/Tables", "src/Boot/Resources/AssetCfg.cs", "src/Boot/Resources/CatalogueFile.cs", "src/Wire/schema/schema.proto"];

    /// <summary>
    /// Needed because Run reads the rows that other steps added and checks that the files named by
    /// an asset have been staged.
    /// </summary>
    public override bool Gathers => true;

    sealed class Rows<T> : Dictionary<string, T>
    {
        /// <summary>
        /// Most assets carry few of the row kinds, so null is passed over. A repeated id would
        /// throw an ArgumentException, which Source.Try doesn't catch; the Add below rules that out
        /// by checking items first.
        /// </summary>
        public void Take(string id, T row)
        {
            if (row != null)
                Add(id, row);
        }
    }

    readonly Rows<AssetItem> items = [];
    readonly Rows<AssetConfArtItem> animations = [];
    readonly Rows<ClothArtItem> clothes = [];
    readonly Rows<FacePasteArtItem> stickers = [];
    readonly Rows<BlendShapeArtItem> faces = [];
    readonly Rows<MultiMountArtItem> ornaments = [];
    readonly Rows<PrivateRoomItem> furniture = [];
    readonly Rows<PrivateClimateItem> climates = [];
    readonly Rows<BeansTypeItem> creatures = [];
    readonly Rows<FloatingPictureItem> boatPictures = [];
    readonly Rows<LudoPictureItem> gamePictures = [];

    /// <summary>
    /// From number to id, to find two ids that share a number, whether it was hashed or written by
    /// hand.
    /// </summary>
    readonly Dictionary<long, string> numbers = [];

    public override void Run(Stage stage)
    {
        var slots = new Slots(stage.Repository);
        foreach (var (file, assets) in Sources(stage))
            foreach (var (id, asset) in assets)
                Source.Try(stage, file, asset, () => Add(stage, slots, id, Source.Read<Asset>(asset)));
        // Has to follow the loop, as the lookup only knows the assets added by then. One that was
        // refused above counts as missing here too.
        new TableFiles(stage, slots, id => items.TryGetValue(id, out var item) ? item.PropertyId : throw new FormatException($"there is no asset \"{id}\""), furniture.Values, animations.Values).Write();

        stage.Write("server/menus.json", Menus.Join(stage).ToString(Newtonsoft.Json.Formatting.None));
        Write(stage, items);
        Write(stage, animations);
        Write(stage, clothes);
        Write(stage, stickers);
        Write(stage, faces);
        Write(stage, ornaments);
        Write(stage, furniture);
        Write(stage, climates);
        Write(stage, creatures);
        Write(stage, boatPictures);
        Write(stage, gamePictures);
    }

    /// <summary>
    /// A hand-written file that can't be parsed is reported and left out. Files from other steps
    /// are parsed without that guard, so an error in them ends the run.
    /// </summary>
    static IEnumerable<(string File, JObject Assets)> Sources(Stage stage)
    {
        foreach (string file in stage.Sources("content/catalogue"))
        {
            JObject assets = null;
            Source.Try(stage, file, null, () => assets = Source.Parse<JObject>(file));
            if (assets != null)
                yield return (file, assets);
        }
        foreach (string file in stage.AddedRows)
            if (Source.Parse<JObject>(file)["assets"] is JObject assets)
                yield return (file, assets);
    }

    /// <summary>
    /// The type's name is the file's name: the items go to AssetItem.bytes.
    /// </summary>
    static void Write<T>(Stage stage, Dictionary<string, T> rows) => stage.Write(Folder + typeof(T).Name + ".bytes", CatalogueFile.Write(rows));

    /// <summary>
    /// The checks throw a FormatException, which the caller reports at the asset's line. The rows
    /// are added only after the last check, so a refused asset is in none of the tables.
    /// </summary>
    void Add(Stage stage, Slots slots, string id, Asset asset)
    {
        if (Shortened().IsMatch(id))
            throw new FormatException($"\"{id}\" would be looked up without its beginning");
        if (items.ContainsKey(id))
            throw new FormatException($"there is another asset \"{id}\"");
        long number = asset.PropertyId == 0 ? Asset.NumberOf(id) : asset.PropertyId;
        if (!numbers.TryAdd(number, id))
            throw new FormatException($"\"{id}\" and \"{numbers[number]}\" have the same number {number}; give one of them another PropertyId");

        var item = new AssetItem { ID = id, PropertyId = number, EType = (int)asset.Type, MinVersion = asset.MinVersion };
        // Keeps four parallel lists, in which one index means one resource. A missing lighter file
        // falls back to the next better one: with Low "b" for path "a" and no SuperLow, the values
        // are a, b, b.
        void Resource(string key, string path)
        {
            item.Keys.Add(key);
            item.Values.Add(path);
            item.LowValues.Add(asset.Low?.GetValueOrDefault(path) ?? path);
            item.SuperLowValues.Add(asset.SuperLow?.GetValueOrDefault(path) ?? asset.Low?.GetValueOrDefault(path) ?? path);
        }
        if (asset.Model != null)
            Resource("model", asset.Model);
        foreach (string path in asset.Models ?? [])
            Resource(Path.GetFileNameWithoutExtension(path), path);
        foreach (var (key, path) in asset.Resources ?? [])
            Resource(key, path);
        // Covers the lighter files as well, so a misspelt Low or SuperLow path is found at build
        // time.
        foreach (string path in item.Values.Concat(item.LowValues).Concat(item.SuperLowValues).Distinct())
            if (!stage.IsMade(path))
                throw new FormatException($"\"{id}\": nothing makes {path}");

        // Turns slot names into the mask, in the row itself; these are the objects that the tables
        // take below.
        foreach (SlotsConfItem worn in new SlotsConfItem[] { asset.ClothArtItem, asset.FacePasteArtItem, asset.BlendShapeArtItem, asset.MultiMountArtItem })
            if (worn != null)
                worn.Slots = slots.Mask(worn.Slots);
        // Refuses only a scale of 0 on all three axes, which would shrink the thing to nothing;
        // (1, 0, 1) passes.
        if (asset.ClothArtItem is { } cloth && cloth.PrTrans.Concat(cloth.EffectMountInfoList.SelectMany(e => e.prTrans ?? [])).Any(p => p.Scale is { X: 0, Y: 0, Z: 0 }))
            throw new FormatException($"\"{id}\" has a place without a Scale");
        if (asset.FacePasteArtItem is { } sticker)
            (sticker.ID, sticker.PropertyId) = (id, number);
        if (asset.MultiMountArtItem is { } ornament)
            ornament.ID = id;
        // A policy that the source gives is kept. Otherwise each node gets half its duration, at
        // most 0.5: 0.6 gives 0.3, and 3 gives 0.5.
        if (asset.AssetConfArtItem is { } animation)
        {
            (animation.ID, animation.PropertyId) = (id, number);
            // Where a figure that may not move holds still.
            animation.Ludo.SuperLowPolicyAnimStep ??= animation.NodeDurations?.ToDictionary(n => n.Key, n => Math.Min(0.5f, n.Value / 2));
        }
        if (asset.PrivateRoomItem is { } room)
            (room.ID, room.PropertyId) = (id, number);
        if (asset.PrivateClimateItem is { } climate)
            (climate.ID, climate.PropertyId) = (id, number);

        items.Add(id, item);
        animations.Take(id, asset.AssetConfArtItem);
        clothes.Take(id, asset.ClothArtItem);
        stickers.Take(id, asset.FacePasteArtItem);
        faces.Take(id, asset.BlendShapeArtItem);
        ornaments.Take(id, asset.MultiMountArtItem);
        furniture.Take(id, asset.PrivateRoomItem);
        climates.Take(id, asset.PrivateClimateItem);
        creatures.Take(id, asset.BeansTypeItem);
        boatPictures.Take(id, asset.FloatingPictureItem);
        gamePictures.Take(id, asset.LudoPictureItem);
    }

    /// <summary>
    /// Matches "Default_x" and "a1_hat", but not "hat1", since only the beginning counts.
    /// </summary>
    [GeneratedRegex("^(Default_|[a-zA-Z][0-9])")]
    private static partial Regex Shortened();
}
