/*
 * Loads the bytes of a configuration table from the asset packages, by the lower-case name of its
 * message type, and turns engine vectors into those of System.Numerics. TableReader parses what
 * GetDataForType returns.
 */
using System;

namespace Cfg;

/// <summary>Reads the files of configuration tables. Keeps nothing.</summary>
public static class SchemaTool
{
    const string Folder = "Assets/LocalShare/ExportBundle/aba_setting/aba_shareResource/Data/";

    /// <summary>The file of a table message; throws when there is none.</summary>
    public static byte[] GetDataForType(Type type) => GetData(type.Name.ToLowerInvariant());

    public static byte[] GetData(string localPath)
    {
        string path = Folder + localPath + ".bytes";
        // Checked before anything is loaded: without a launcher in Host mode there is nothing to
        // read from.
        if (YooAssetLauncher.instance == null || YooAssetLauncher.instance.playMode != PlayMode.Host)
            throw new InvalidOperationException("no asset packages to read from: " + path);
        var handle = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>(path);
        var asset = handle.GetAssetObject<TextAsset>();
        // Copied before the handle is released, so the result doesn't depend on the asset staying
        // loaded. A missing asset passes through as null, so that its handle is released too
        // before the throw.
        byte[] bytes = asset == null ? null : (byte[])asset.Bytes.Clone();
        ResourcesMgr.ReleaseAssetHandle(handle, "");
        return bytes ?? throw new InvalidOperationException("can't be read: " + path);
    }

    public static System.Numerics.Vector2 GetVector2(Vector2 value) => new(value.X, value.Y);

    public static System.Numerics.Vector3 GetVector3(Vector3 value) => new(value.X, value.Y, value.Z);
}
