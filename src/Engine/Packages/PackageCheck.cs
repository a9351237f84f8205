using System.IO;
using System.Linq;

namespace Engine;

/// <summary>Whether all files of the packages in a folder are there and as long as they should be, or (slower) what they should be.</summary>
public static class PackageCheck
{
    /// <summary>The path of the first file that is missing or damaged, or null.</summary>
    public static string FindDamage(string folder, bool thorough = false)
    {
        string[] manifests = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.manifest", SearchOption.AllDirectories) : [];
        if (manifests.Length == 0)
            return Path.Combine(folder, "*.manifest");
        foreach (string file in manifests)
        {
            PackageManifest manifest;
            try
            {
                manifest = PackageManifest.Read(file);
            }
            catch (InvalidDataException)
            {
                return file;
            }
            string beside = Path.GetDirectoryName(file);
            if (manifest.Bundles.FirstOrDefault(b => !(thorough ? b.IsSound(Path.Combine(beside, b.FileName)) : b.IsWhole(Path.Combine(beside, b.FileName)))) is { } damaged)
                return Path.Combine(beside, damaged.FileName);
        }
        return null;
    }
}
