using System;
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>The files of one game on their way here.</summary>
public class DownloaderModel
{
    public string GameId { get; set; }

    /// <summary>The caller's.</summary>
    public string UserData { get; set; }

    /// <summary>Missing in what was kept from an earlier run.</summary>
    [JsonIgnore] public PackageDownloader Operation { get; set; }

    /// <summary>Nothing left to fetch is all of it.</summary>
    public float Process => Operation is { TotalCount: 0 } ? 1 : Operation?.Progress ?? 0;

    /// <summary>0 not begun, 1 running, 2 paused, 3 done, 4 failed.</summary>
    public int Status { get; set; }

    public List<string> AssetPathList { get; set; }

    /// <summary>Everything was on the device already.</summary>
    public bool IsCacheLocal { get; set; }

    internal int LastPercent;
    internal Action<int, int, long, long> OnProgress;
    internal Action<bool> OnDone;
    internal Action<string, string> OnError;
    internal Action<string, long> OnFileStart;
}
