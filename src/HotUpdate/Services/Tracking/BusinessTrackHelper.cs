using System.Collections.Generic;

/// <summary>Events for the host's statistics.</summary>
public static partial class BusinessTrackHelper
{
    public static void PhotoError(string url, string referrer) =>
        BusinessTrackService.SendTrackMessage("photoError", new Dictionary<string, object> { ["photo_url"] = url, ["referrer"] = referrer });
}

public static partial class BusinessTrackService
{
    public static ServiceBusCaller.AsyncService SendTrackMessage(string eventName, object parameters) =>
        NativeManager.SendNativeService("StaticService", "track", new { @event = eventName, @params = parameters ?? "" });
}
