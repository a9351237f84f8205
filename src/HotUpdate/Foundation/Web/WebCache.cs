/*
 * Gives the download cache its way of remembering stored files: a small JSON record next to each
 * one. The base class makes a DefaultMeta per file, calls InitFromFile to learn whether a usable
 * copy exists, and InitFromData once a download has arrived. GreaterThan then decides whether a
 * requested version justifies a new download.
 */
using System;
using System.IO;

/// <summary>Keeps beside each file where it came from, its version and its size.</summary>
public class WebCache(string _cachePath, int maxDownload) : WebCacheBase(_cachePath, maxDownload)
{
    public class ABInfo
    {
        public string Url, Version;
        public DateTime Time;
        public long Size;
    }

    /// <summary>Written "12" or "12:hash".</summary>
    readonly record struct VersionPair(long Version, string Hash);

    protected override IWebCacheMeta NewMetaData() => new DefaultMeta();

    public class DefaultMeta : IWebCacheMeta
    {
        const string Suffix = "_md5.json";

        ABInfo mInfo;
        string mFileName;

        /// <summary>
        /// Null until one of the Init methods has succeeded.
        /// </summary>
        public string MetaFile => mFileName == null ? null : mFileName + Suffix;

        public bool IsValid => mInfo != null;

        public string InitFromFile(string path)
        {
            try
            {
                if (!File.Exists(path) || !File.Exists(path + Suffix))
                    return null;
                var info = Json.Read<ABInfo>(File.ReadAllText(path + Suffix));
                // Catches a file that was cut short or changed in size: a record of 1000 bytes
                // beside a file of 600 counts as nothing stored.
                if (info == null || info.Size != new FileInfo(path).Length)
                    return null;
                (mInfo, mFileName) = (info, path);
                return info.Version;
            }
            catch (Exception e)
            {
                YLog.Error(e, "InitFromFile");
                // An unreadable record is treated like a missing one, which leads to a new
                // download instead of a failed load.
                return null;
            }
        }

        // The record comes last: without it the data counts as absent.
        public bool InitFromData(string url, string path, string version, byte[] data)
        {
            (mInfo, mFileName) = (null, null);
            // The old record goes first, or a stop in the middle of the write could leave it
            // vouching for bytes it doesn't describe.
            File.Delete(path + Suffix);
            SafeFile.Write(path, data);
            var info = new ABInfo { Url = url, Version = version, Time = DateTime.Now, Size = data.Length };
            SafeFile.Write(path + Suffix, Json.Write(info));
            (mInfo, mFileName) = (info, path);
            return true;
        }

        public bool GreaterThan(string version, string other)
        {
            var (a, b) = (Parse(version), Parse(other));
            // The number must grow and the hash, if given, must differ. "13:cd" and "13" are
            // greater than "12:ab"; "13:ab" isn't, as the content is the same, nor is "12:cd".
            return (a.Hash == "" || a.Hash != b.Hash) && b.Version < a.Version;
        }

        static VersionPair Parse(string text)
        {
            // No version counts as 0, so asking without one accepts a stored file of version 0 or
            // above.
            if (string.IsNullOrEmpty(text))
                return new(0, "");
            string[] parts = text.Split(':');
            try
            {
                return new(long.Parse(parts[0]), parts.Length > 1 ? parts[1] : "");
            }
            catch (Exception e)
            {
                YLog.Error(e, "GetVersion");
                return new(0, "");
            }
        }
    }
}
