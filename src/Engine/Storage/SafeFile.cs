using System.IO;
using System.Text;

namespace Engine;

/// <summary>Writes beside the file and renames, so that a crash leaves the old contents or the new ones, never half of them.</summary>
public static class SafeFile
{
    static readonly UTF8Encoding plain = new(false);

    public static void Write(string path, string text) => Write(path, plain.GetBytes(text));

    public static void Write(string path, byte[] bytes)
    {
        path = Path.GetFullPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        string beside = path + ".new";
        using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write, FileShare.None, 1))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }
}
