/*
 * Writes a small package into the packaged folder: a bundle with the given texts, the manifest
 * that lists it, and a file with the manifest's hash. Runtime.Begin must have set the folder
 * first, as the constructor of FreshStart does.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Boot.Tests;

/// <summary>An asset package among the program's files.</summary>
static class TestPackage
{
    /// <summary>As the program expects it.</summary>
    public const int Offset = 32;

    public static void Write(string folder, string name, string version, params (string Path, string Text)[] assets)
    {
        folder = Directory.CreateDirectory(Path.Combine(Runtime.PackagedFolder, folder)).FullName;
        var manifest = new PackageManifest { Package = name, Version = version };
        // Without assets there is no bundle, just a manifest with a version and its hash.
        if (assets.Length > 0)
        {
            using var stream = new MemoryStream();
            Bundle.Write(stream, Offset, [.. assets.Select(a => (a.Path, Encoding.UTF8.GetBytes(a.Text)))]);
            manifest.Bundles.Add(new() { FileName = name + ".bundle", Hash = Hash(stream.ToArray()), Size = stream.Length });
            SafeFile.Write(Path.Combine(folder, name + ".bundle"), stream.ToArray());
            manifest.Assets.AddRange(assets.Select(a => new AssetInfo { Path = a.Path }));
        }
        // Turned into bytes once, so that the hash is taken of exactly what is written to the
        // manifest's file.
        var bytes = manifest.ToBytes();
        SafeFile.Write(Path.Combine(folder, PackageManifest.FileName(name, version)), bytes);
        SafeFile.Write(Path.Combine(folder, PackageManifest.HashFileName(name, version)), Hash(bytes));
    }

    static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));
}
