/// <summary>A file that is on disk or on its way there.</summary>
public interface IWebResource : ICallbackWait
{
    string DiskPath { get; }

    /// <summary>In the queue for a download.</summary>
    bool IsWaiting { get; }

    IWebCacheMeta MetaData { get; }

    void Cancel();

    /// <summary>Whether it is newer than that version, which then becomes its own.</summary>
    bool NeedUpdate(ref string version);
}

/// <summary>What is known about a stored file.</summary>
public interface IWebCacheMeta
{
    string MetaFile { get; }
    bool IsValid { get; }

    /// <summary>The stored version; null without a sound file.</summary>
    string InitFromFile(string path);

    bool InitFromData(string url, string path, string version, byte[] data);

    bool GreaterThan(string version, string other);
}
