/*
 * Builds the paths of resource files and maps each ResType to a file suffix and an asset class.
 * Persistent files lie in a folder per built-in version code, except the remote cache, whose path
 * stays the same across versions. The type lookups share the kinds table and ask IsKind first, so
 * a value outside it gives null or the unchanged name instead of an exception.
 */
using System;

namespace KivoroFramework
{
    public enum ResType
    {
        /// <summary>
        /// Being -1 leaves 0 for Scene, so that the values can index the kinds table. A new type
        /// goes before Num and needs its row at the same position there.
        /// </summary>
        None = -1,
        Scene,
        Prefab,
        Shader,
        Model,
        Material,
        Texture,
        Sprite,
        SpriteAtlas,
        AudioClip,
        AnimationClip,
        AnimatorController,
        Font,
        TextAsset,
        ScriptableObject,
        Num,
    }
}

/// <summary>Where the app's own resource files lie, and two switches that many server requests carry.</summary>
public static class ResHelper
{
    /// <summary>
    /// The rows must keep the order of ResType. Scene and ScriptableObject have no asset class, so
    /// a null from GetAssetTypeByResType doesn't prove the type invalid.
    /// </summary>
    static readonly (string Suffix, Type Asset)[] kinds =
    [
        ("scene", null),
        ("prefab", typeof(SceneObject)),
        ("shader", typeof(Shader)),
        ("model", typeof(SceneObject)),
        ("mat", typeof(Material)),
        ("tex", typeof(Texture2D)),
        ("sp", typeof(Sprite)),
        ("atlas", typeof(SpriteAtlas)),
        ("audio", typeof(AudioClip)),
        ("anim", typeof(AnimationClip)),
        ("anim_c", typeof(Animator)),
        ("fnt", typeof(FontAsset)),
        ("txt", typeof(TextAsset)),
        ("sco", null),
    ];

    public static readonly string PersistentDataAssetRootPath = Runtime.PersistentFolder + "/assets";

    public static string GetStreamingAssetsPath() => Runtime.PackagedFolder;
    public static string StreamingAssetsResPath => $"{Runtime.PackagedFolder}/{ResDefine.ResFolderName}";
    public static string PersistentAssetsResPath => GetPersistentDataAssetPath(ResDefine.ResFolderName);
    public static string RemoteCacheAssetsResPath => $"{PersistentDataAssetRootPath}/{ResDefine.RemoteResFolderName}";

    /// <summary>
    /// With version code 12, "res/a" lies in "v12/res/a" below the root, so another built-in
    /// version doesn't see these files.
    /// </summary>
    public static string GetPersistentDataAssetPath(string subPath) => $"{PersistentDataAssetRootPath}/v{AppEntry.BuiltInVersionCode}/{subPath}";

    public static string GetPersistentDataResPath(string resPath) => GetPersistentDataAssetPath($"{ResDefine.ResFolderName}/{resPath}");

    public static string GetResPath(string resName) => null;

    // There are no remote resources.
    public static string GetRemoteAssetUrl(string subPath) => "";
    public static string GetRemoteResUrl(string resPath) => "";

    public static string GetResTypeName(ResType type) => IsKind(type) ? kinds[(int)type].Suffix : null;
    public static string GetResTypeFilterName(ResType type) => IsKind(type) ? type.ToString() : null;
    public static Type GetAssetTypeByResType(ResType type) => IsKind(type) ? kinds[(int)type].Asset : null;
    /// <summary>
    /// "hero" as a Prefab gives "hero.prefab"; with None it stays "hero".
    /// </summary>
    public static string GetResName(string assetName, ResType type) => IsKind(type) ? $"{assetName}.{GetResTypeName(type)}" : assetName;

    // The servers take "false" for off here.
    public static string KivoroVipEntranceSwitch => DataManager.GetMyModel().GetIsInVipArea() ? "on" : "false";
    public static string KivoroVipEconomicEntranceSwitch => DataManager.GetMyModel().IsEcoSystemEnable() ? "on" : "false";

    /// <summary>
    /// Both ends are excluded: None is below the first row and Num, 14, is one past the last.
    /// </summary>
    static bool IsKind(ResType type) => type > ResType.None && type < ResType.Num;
}
