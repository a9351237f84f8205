/*
 * Builds the folder paths of a project from constant name parts. GetAssetIOPath supplies the root,
 * which the fields for full paths carry in front, while others stay relative to the asset folder
 * or begin with "Assets/". The static fields are filled once, from top to bottom, so an entry may
 * use only those above it.
 */
using System.Collections.Generic;

namespace framework.common;

/// <summary>Folders of a project.</summary>
public static class PathMgr
{
    public const string AssetDir = "Assets/";
    public const string HotRootDirFlag = "Prefab";
    public const string ABStreamFlag = "ABStreamingPath";
    public const string MediaFlag = "Media";
    public const string ResourcesFlag = "Resources";
    public const string ResourcesTempFlag = "ResourcesTemp";
    public const string AtlasDirFlag = "ABSpriteAtlas";
    public const string ShaderDirFlag = "Shader";
    public const string ABRes = "ABRes";
    public const string AtlasPostfix = ".spriteatlas";
    public const string MetaPostfix = ".meta";
    public const string AtlasExtendName = "_atlas";

    /// <summary>
    /// Filled by the first GetAssetIOPath call, which the initialiser of HotDir makes.
    /// </summary>
    static string assetIOPath;

    /// <summary>
    /// Must stay above ABBuildPath, StreamingAbBuildPath and RenameResPath, which would otherwise
    /// take in null.
    /// </summary>
    public static readonly string HotDir = GetAssetIOPath() + HotRootDirFlag;
    public static readonly string MediaDir = GetAssetIOPath() + MediaFlag;
    public static readonly List<string> ABBuildPath = [HotDir];
    public static readonly string StreamingAbBuildPath = HotDir + "/" + ABStreamFlag;
    public static readonly string AtlasDir = MediaDir + "/" + AtlasDirFlag;
    /// <summary>
    /// Relative and with a closing slash, "Media/UIDynamic/Atlas/", whereas DynamicUIPath carries
    /// the root and has no closing slash.
    /// </summary>
    public static readonly string DynamicSpriteDir = MediaFlag + "/UIDynamic/Atlas/";
    public static readonly string DynamicUIPath = GetAssetIOPath() + MediaFlag + "/UIDynamic";
    public static readonly List<string> RenameResPath = [HotDir, DynamicUIPath];
    public static readonly string StaticSpriteDir = MediaFlag + "/UI/Atlas/";
    public static readonly string ShaderSourceDir = MediaDir + "/" + ShaderDirFlag;
    public static readonly string AtlasCreatedRelativePath = MediaFlag + "/" + AtlasDirFlag;
    public static readonly List<string> AtlasSpriteSourcePaths = [DynamicSpriteDir, StaticSpriteDir];
    /// <summary>
    /// Comes to "Assets/Media/ABSpriteAtlas/".
    /// </summary>
    public static readonly string AtlasAssetPath = AssetDir + AtlasCreatedRelativePath + "/";
    public static readonly string AssetShaderPath = AssetDir + MediaFlag + "/" + ShaderDirFlag;

    /// <summary>
    /// The closing slash is added here, so names are appended without one.
    /// </summary>
    public static string GetAssetIOPath() => assetIOPath ??= Utility.UnityDefaultPath(UnityPathType.assetDataPath) + "/";
}
