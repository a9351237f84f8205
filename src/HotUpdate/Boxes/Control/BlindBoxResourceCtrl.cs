/*
 * Loads the prefabs, sprites and silhouette material that the box scenes show, and hands them out
 * by rarity level. LoadResource has to run once the model holds its config, because the series and
 * effect paths are looked up there; it fills the public fields and the sprite dictionary
 * synchronously through ahwPool. From then on callers read the fields or use the getters, which
 * turn a rarity number into one of the loaded objects. Tinted materials are the exception: they
 * are made on first request and cached until OnDispose.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Blindbox.Protobuf.GameResourcesConfig;
using static WebImagePool;

/// <summary>
/// A new member needs its own case in GetGoodsQualityNamePrefix, since InitGoodsQualitySpriteDict
/// walks the whole enum and the switch throws on one it doesn't know.
/// </summary>
public enum EGoodsQualityType { Frame, Bg, Tag }

/// <summary>
/// The numbers are the rarity levels that the getters receive, so a level is simply cast. The names
/// count too: lower-cased, they become part of the sprite file names.
/// </summary>
public enum EBlindBoxGoodsRarity { T3 = 100, T2 = 200, T1 = 300, T0 = 400 }

/// <summary>Templates, signs and pictures of the surprise boxes, kept until the visit ends.</summary>
public partial class BlindBoxResourceCtrl(BlindBoxMdu mdu) : BlindBoxBaseCtrl(mdu)
{
    const string
        Folder = "Assets/GameRes/Prefab/Scene/BlindBox/",
        Signs = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_blindbox_sprites/dynamic/";

    /// <summary>What the scenes are made of.</summary>
    public static readonly string[] Scenes =
        [Folder + "BlindBoxGame.prefab", Folder + "BlindBoxGotchaOne.prefab", Folder + "BlindBoxGotchaTen.prefab"];

    /// <summary>
    /// LoadResource picks by index, the box first and the backdrop second, so the order matters.
    /// </summary>
    static readonly string[] Parts = [Folder + "Prefabs/BlindBoxPrefabTest.prefab", Folder + "Prefabs/BlindBoxBg.prefab"];

    readonly AssetHandleWrapperPool ahwPool = new();
    /// <summary>
    /// Keyed by the colour text just as the caller wrote it, so f2776b and F2776B get a material
    /// apiece.
    /// </summary>
    readonly Dictionary<string, Material> albumGrayMatDict = [];
    readonly Dictionary<EGoodsQualityType, Dictionary<EBlindBoxGoodsRarity, Sprite>> goodsQualitySpriteDict = [];
    Material matSilhouette;

    public SceneObject goMap, goGotchaOne, goGotchaTen, goBoxStruct, goBgBase;

    /// <summary>One place a series; empty where it has no model.</summary>
    public List<SceneObject> goBoxList = [], goBgList = [];

    public SceneObject
        goBoxEffect_Boom_SS, goBoxEffect_HuoDe_SS, goBoxEffect_TurnOn_SS, goBoxEffect_Boom_S, goBoxEffect_HuoDe_S, goBoxEffect_TurnOn_S,
        goBoxEffect_Boom_A, goBoxEffect_HuoDe_A, goBoxEffect_TurnOn_A, goBoxEffect_Boom_B, goBoxEffect_HuoDe_B, goBoxEffect_TurnOn_B,
        goBoxEffect_Bonus, goBoxEffect_Open_Special, Settle_Star_SS, Settle_Star_S, Settle_Star_A, Settle_Star_B, Settle_Huode_AB, Settle_Huode_SS, Settle_Huode_S;

    BlindBoxModel Model => BlindBoxMdu.Model;

    public override void Init() { }

    public void LoadResource()
    {
        (goMap, goGotchaOne, goGotchaTen) = (Load(Scenes[0]), Load(Scenes[1]), Load(Scenes[2]));
        goBoxStruct = Load(Parts[0]);
        matSilhouette = ahwPool.LoadAssetSync<Material>("Assets/IncludeRes/ExportBundle/ui/aba_ui_effect/mat/gray_color.mat");
        goBgBase = Load(Parts[1]);
        LoadModelAndEffectResource();
        InitGoodsQualitySpriteDict();
    }

    SceneObject Load(string path) => ahwPool.LoadAssetSync<SceneObject>(path);

    void LoadModelAndEffectResource()
    {
        // ConvertAll keeps the order and leaves null for a gap, so index i in either list belongs
        // to series i of GetListSeries, which leaves out the bonus category.
        var all = Model.GetListSeries();
        goBoxList = all.ConvertAll(s => LoadOf(s, s.Asset, "Asset"));
        goBgList = all.ConvertAll(s => LoadOf(s, s.AssetBg, "Bg"));

        goBoxEffect_Bonus = Effect("vfx_caidan_01", "Bonus");
        (goBoxEffect_Boom_SS, goBoxEffect_Boom_S, goBoxEffect_Boom_A, goBoxEffect_Boom_B) = OfAll("boom", "Boom");
        (goBoxEffect_HuoDe_SS, goBoxEffect_HuoDe_S, goBoxEffect_HuoDe_A, goBoxEffect_HuoDe_B) = OfAll("huode", "HuoDe");
        (goBoxEffect_TurnOn_SS, goBoxEffect_TurnOn_S, goBoxEffect_TurnOn_A, goBoxEffect_TurnOn_B) = OfAll("turnon", "TurnOn");
        (Settle_Star_SS, Settle_Star_S, Settle_Star_A, Settle_Star_B) = OfAll("star", null);
        (Settle_Huode_AB, Settle_Huode_SS, Settle_Huode_S) = (Effect("vfx_ui_huode_ab_001"), Effect("vfx_ui_huode_ss_001"), Effect("vfx_ui_huode_s_001"));
        goBoxEffect_Open_Special = Effect("vfx_open_special");
    }

    SceneObject LoadOf(BlindBoxSeries series, string asset, string what)
    {
        if (!string.IsNullOrEmpty(asset))
            return Load(AssetUtility.LoadAssetItemResourcePath(asset));
        YLog.Error($"Series {series.SeriesId} {what} IsNullOrEmpty");
        return null;
    }

    (SceneObject, SceneObject, SceneObject, SceneObject) OfAll(string kind, string name)
    {
        // OfAll("boom", "Boom") asks for vfx_boom_ss_001 first and logs pathBoxEffect_Boom_SS if
        // that has no path. The order SS, S, A, B has to match the fields that the tuple is
        // assigned to.
        SceneObject Of(string rarity) => Effect($"vfx_{kind}_{rarity.ToLowerInvariant()}_001", name == null ? null : $"{name}_{rarity}");
        return (Of("SS"), Of("S"), Of("A"), Of("B"));
    }

    /// <param name="name">For the log; what has none may be missing.</param>
    SceneObject Effect(string key, string name = null)
    {
        if (Model.GetAssetPathByKey(key) is { Length: > 0 } path)
            return Load(path);
        if (name != null)
            YLog.Error($"pathBoxEffect_{name} IsNullOrEmpty");
        return null;
    }

    void InitGoodsQualitySpriteDict()
    {
        foreach (var mode in Enum.GetValues<EGoodsQualityType>())
            LoadGoodsQualitySprite(mode, Signs);
    }

    void LoadGoodsQualitySprite(EGoodsQualityType mode, string folder)
    {
        // Sprites already there are kept, so a second call loads just the missing ones. T0 as
        // Frame comes from img_frame_t0.png in the folder.
        if (!goodsQualitySpriteDict.TryGetValue(mode, out var sprites))
            goodsQualitySpriteDict[mode] = sprites = [];
        foreach (var rarity in Enum.GetValues<EBlindBoxGoodsRarity>().Where(r => !sprites.ContainsKey(r)))
            sprites[rarity] = ahwPool.LoadAssetSync<Sprite>($"{folder}{string.Format(GetGoodsQualityNamePrefix(mode), rarity.ToString().ToLowerInvariant())}.png");
    }

    static string GetGoodsQualityNamePrefix(EGoodsQualityType mode) => mode switch
    {
        EGoodsQualityType.Frame => "img_frame_{0}",
        EGoodsQualityType.Bg => "img_bg_{0}",
        EGoodsQualityType.Tag => "icon_{0}",
        _ => throw new ArgumentOutOfRangeException(nameof(mode)),
    };

    /// <summary>
    /// A level without a member, such as 150, finds no entry and gives null, as does a call before
    /// LoadResource.
    /// </summary>
    public Sprite GetGoodsQualitySprite(EGoodsQualityType mode, ulong rarityLevel) =>
        goodsQualitySpriteDict.GetValueOrDefault(mode)?.GetValueOrDefault((EBlindBoxGoodsRarity)rarityLevel);

    /// <summary>Shows nothing but an outline, in one colour.</summary>
    public Material GetAlbumGrayMat(string htmlColor)
    {
        if (albumGrayMatDict.TryGetValue(htmlColor, out var kept))
            return kept;
        // Nothing is cached here, so a call after LoadResource can still succeed.
        if (matSilhouette == null)
            return null;
        Color.TryParse("#" + htmlColor, out var colour);
        // A copy, so that the tint doesn't spread to the loaded material that the other colours
        // start from.
        var material = albumGrayMatDict[htmlColor] = new Material(matSilhouette);
        material.SetColor("_OverlayColor", colour);
        return material;
    }

    /// <summary>
    /// Levels other than 400, 300 and 200 fall to b, so 100 and unknown numbers look the same;
    /// GetGoodsQualitySprite gives null for unknown ones instead.
    /// </summary>
    static T ByRarity<T>(ulong rarityLevel, T ss, T s, T a, T b) => rarityLevel switch { 400 => ss, 300 => s, 200 => a, _ => b };

    public SceneObject GetBoomEffectByGoodsQuality(ulong rarityLevel) =>
        ByRarity(rarityLevel, goBoxEffect_Boom_SS, goBoxEffect_Boom_S, goBoxEffect_Boom_A, goBoxEffect_Boom_B);

    public SceneObject GetTurnOnEffectByGoodsQuality(ulong rarityLevel) =>
        ByRarity(rarityLevel, goBoxEffect_TurnOn_SS, goBoxEffect_TurnOn_S, goBoxEffect_TurnOn_A, goBoxEffect_TurnOn_B);

    public SceneObject GetHuoDeEffectByGoodsQuality(ulong rarityLevel) =>
        ByRarity(rarityLevel, goBoxEffect_HuoDe_SS, goBoxEffect_HuoDe_S, goBoxEffect_HuoDe_A, goBoxEffect_HuoDe_B);

    public SceneObject GetSettleEffectByGoodsQuality(ulong rarityLevel) => ByRarity(rarityLevel, Settle_Star_SS, Settle_Star_S, Settle_Star_A, Settle_Star_B);

    public override void OnDispose()
    {
        ahwPool.Destroy();
        ForgetPictures();
        goodsQualitySpriteDict.Clear();
        // These were made with new and don't come from the pool, so they are destroyed one by one,
        // before the dictionary forgets them.
        foreach (var material in albumGrayMatDict.Values)
            EngineObject.Destroy(material);
        albumGrayMatDict.Clear();
        Clear();
    }
}
