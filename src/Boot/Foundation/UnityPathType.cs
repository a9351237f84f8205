namespace framework.common;

/// <summary>The folder that a relative path is taken from.</summary>
public enum UnityPathType
{
    assetDataPath,
    /// <summary>Has none: everything with it fails.</summary>
    abResourcePath,
    persistentDataPath,
    temporaryCachePath,
    /// <summary>Files that came with the program; read only.</summary>
    streamingAssetsPath,
}
