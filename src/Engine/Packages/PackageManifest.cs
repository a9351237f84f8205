using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>What one version of a package holds: its files, and which asset lies in which.</summary>
public sealed class PackageManifest
{
    const uint Magic = 0x314D_4B50;

    public string Package = "";

    /// <summary>Decimal digits.</summary>
    public string Version = "";
    public List<BundleInfo> Bundles = [];
    public List<AssetInfo> Assets = [];

    Dictionary<string, AssetInfo> byPath;

    public AssetInfo Find(string path)
    {
        if (byPath == null)
        {
            byPath = new(Assets.Count, StringComparer.Ordinal);
            foreach (var asset in Assets)
                byPath[asset.Path] = asset;
        }
        return path != null && byPath.TryGetValue(path, out var found) ? found : null;
    }

    /// <summary>Reads a manifest whose hash stands in the file beside it.</summary>
    public static PackageManifest Read(string file)
    {
        var bytes = File.ReadAllBytes(file);
        string hash = Path.ChangeExtension(file, ".hash");
        if (!File.Exists(hash) || Convert.ToHexStringLower(SHA256.HashData(bytes)) != File.ReadAllText(hash).Trim())
            throw new InvalidDataException($"{Path.GetFileName(file)} is damaged");
        return FromBytes(bytes);
    }

    /// <summary>The paths of assets that need each other, or null.</summary>
    public List<string> FindCircle()
    {
        var done = new HashSet<int>();
        var way = new List<int>();
        return Enumerable.Range(0, Assets.Count).Any(Closes) ? [.. way.Select(i => Assets[i].Path)] : null;

        bool Closes(int asset)
        {
            if (way.IndexOf(asset) is var from and >= 0)
            {
                way.RemoveRange(0, from);
                return true;
            }
            if (!done.Add(asset))
                return false;
            way.Add(asset);
            if (Assets[asset].Needs.Any(Closes))
                return true;
            way.RemoveAt(way.Count - 1);
            return false;
        }
    }

    public static string FileName(string package, string version) => $"{package}_{version}.manifest";

    public static string HashFileName(string package, string version) => $"{package}_{version}.hash";

    public byte[] ToBytes()
    {
        using var stream = new MemoryStream();
        using var w = new BinaryWriter(stream, Encoding.UTF8);
        w.Write(Magic);
        w.Write(Package);
        w.Write(Version);
        w.Write(Bundles.Count);
        foreach (var bundle in Bundles)
        {
            w.Write(bundle.FileName);
            w.Write(bundle.Hash);
            w.Write(bundle.Size);
            w.Write(bundle.Tags.Length);
            foreach (var tag in bundle.Tags)
                w.Write(tag);
        }
        w.Write(Assets.Count);
        foreach (var asset in Assets)
        {
            w.Write(asset.Path);
            w.Write(asset.Bundle);
            w.Write(asset.Needs.Length);
            foreach (int need in asset.Needs)
                w.Write(need);
        }
        w.Flush();
        return stream.ToArray();
    }

    public static PackageManifest FromBytes(byte[] bytes)
    {
        try
        {
            using var r = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
            if (r.ReadUInt32() != Magic)
                throw new InvalidDataException("not a package manifest");
            var manifest = new PackageManifest { Package = r.ReadString(), Version = r.ReadString() };
            for (int i = Count(r); i > 0; i--)
            {
                var bundle = new BundleInfo { FileName = r.ReadString(), Hash = r.ReadString(), Size = r.ReadInt64(), Tags = new string[Count(r)] };
                for (int j = 0; j < bundle.Tags.Length; j++)
                    bundle.Tags[j] = r.ReadString();
                // A file name from outside must stay one.
                if (bundle.FileName != Path.GetFileName(bundle.FileName) || bundle.FileName is "" or "." or "..")
                    throw new InvalidDataException("a bundle's name is no file name");
                manifest.Bundles.Add(bundle);
            }
            for (int i = Count(r); i > 0; i--)
            {
                var asset = new AssetInfo { Path = r.ReadString(), Bundle = r.ReadInt32(), Needs = new int[Count(r)] };
                for (int j = 0; j < asset.Needs.Length; j++)
                    asset.Needs[j] = r.ReadInt32();
                manifest.Assets.Add(asset);
            }
            return manifest;
        }
        catch (Exception e) when (e is EndOfStreamException or OverflowException or OutOfMemoryException or FormatException)
        {
            throw new InvalidDataException("damaged package manifest", e);
        }
    }

    /// <summary>Of things that follow: each takes a byte at least.</summary>
    static int Count(BinaryReader r)
    {
        int count = r.ReadInt32();
        return count >= 0 && count <= r.BaseStream.Length - r.BaseStream.Position ? count : throw new InvalidDataException("damaged package manifest");
    }
}

/// <summary>A file that holds one or more assets, and is fetched whole.</summary>
public sealed class BundleInfo
{
    public string FileName = "";

    /// <summary>SHA-256 of the file, lower-case hexadecimal.</summary>
    public string Hash = "";
    public long Size;
    public string[] Tags = [];

    /// <summary>There, and not cut off.</summary>
    public bool IsWhole(string path) => new FileInfo(path) is { Exists: true } file && file.Length == Size;

    /// <summary>There, and what was packed: a machine that lost its power leaves files of the right length with nothing in them.</summary>
    public bool IsSound(string path)
    {
        if (!IsWhole(path))
            return false;
        using var file = File.OpenRead(path);
        return Convert.ToHexStringLower(SHA256.HashData(file)) == Hash;
    }

    public bool HasAny(ReadOnlySpan<string> tags)
    {
        foreach (var tag in tags)
            if (Array.IndexOf(Tags, tag) >= 0)
                return true;
        return false;
    }
}

/// <summary>An asset: its path, and the index of the bundle that holds it.</summary>
public sealed class AssetInfo
{
    public string Path = "";
    public int Bundle;

    /// <summary>Indices of the assets that this one refers to, in the same manifest.</summary>
    public int[] Needs = [];
}
