using System;

/// <summary>What is known of the downloads of all caches together.</summary>
public static class WebCacheFunctions
{
    static WebCacheFunctions() => TestReset.Register(static () => (Downloading, LastDownload) = (0, default));

    /// <summary>Slots at work.</summary>
    public static int Downloading { get; internal set; }

    /// <summary>When a slot last had nothing more to fetch.</summary>
    public static DateTime LastDownload { get; internal set; }

    /// <summary>The server's own number, or one above 600 where it gave none; 0 while it is under way.</summary>
    public static int GetStatus(WebRequest request) => request.Result switch
    {
        WebResult.Success or WebResult.ProtocolError => request.StatusCode,
        WebResult.ConnectionError => 601,
        WebResult.DataProcessingError => 602,
        _ => 0,
    };
}
