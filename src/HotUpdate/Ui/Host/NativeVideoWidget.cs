/*
 * Creates, changes and removes video players by sending the host an id, a type and, where needed,
 * the properties. The cache holds the properties by id, because an update sends the full set even
 * when one value changes. CreateInputWidget has to come first, since UpdateWidget and Move ignore
 * ids that it didn't give out.
 */
using System;
using System.Collections.Generic;

/// <summary>Video players that the host draws over the picture, by their ids.</summary>
public class NativeVideoWidget : Singleton<NativeVideoWidget>
{
    const string _naWidgetServiceName = "WidgetService", _naWidgetAction = "videoPlayer_widget";

    /// <summary>Pixels from the screen's upper left corner.</summary>
    public struct InputFrameConfig
    {
        public int left, top, width, height;
    }

    public struct InputPropertiesConfig
    {
        public string videoUrl;
        public InputFrameConfig frame;
        public string coverImageUrl;
        public bool isMuted;
        public float cornerRadius;
    }

    /// <summary>
    /// Written when a player is made and when it is moved.
    /// </summary>
    readonly Dictionary<int, InputPropertiesConfig> _configsCache = [];
    int _lastid = 1000;

    /// <summary>Tells the id at once; the host's answer isn't waited for.</summary>
    public void CreateInputWidget(InputFrameConfig frameConfig, string url, bool isMuted, string coverUrl, Action<int> succesAction, Action failAction)
    {
        // Counts up before use, so the first player gets 1001.
        int id = ++_lastid;
        var properties = new InputPropertiesConfig { videoUrl = url, frame = frameConfig, coverImageUrl = coverUrl, isMuted = isMuted, cornerRadius = 2 };
        // Stored before succesAction runs, so the callback can already move or update the player.
        _configsCache[id] = properties;
        Send(id, "alloc", properties);
        succesAction?.Invoke(id);
    }

    /// <summary>Another video in the same place.</summary>
    public void UpdateWidget(int id, string url, Action onSuccesAction)
    {
        // For an unknown id nothing is sent and onSuccesAction isn't called.
        if (!_configsCache.TryGetValue(id, out var properties))
            return;
        // Frame, cover, sound and corners go out as cached, which keeps the new video in the same
        // place.
        properties.videoUrl = url;
        Send(id, "update", properties);
        onSuccesAction?.Invoke();
    }

    public void Move(int id, InputFrameConfig frame)
    {
        // Stores the new frame and sends it in one step, so a later UpdateWidget uses it: moved
        // from left 10 to left 50, the next video appears at 50.
        if (_configsCache.TryGetValue(id, out var properties))
            Send(id, "update", _configsCache[id] = properties with { frame = frame });
    }

    /// <summary>
    /// Carries the id and type alone; the cached properties stay as they are.
    /// </summary>
    public void HideWidget(int id) => Send(id, "hide");
    public void ShowWidget(int id) => Send(id, "show");
    public void DeleteWidget(int id) => Send(id, "delete");

    /// <summary>As it was made.</summary>
    public InputPropertiesConfig GetConfig(int id) => _configsCache.GetValueOrDefault(id);

    static void Send(int id, string type, InputPropertiesConfig? properties = null)
    {
        var sent = new Dictionary<string, object> { ["id"] = id, ["type"] = type };
        // Hide, show and delete pass no properties, and the key is then left out instead of being
        // sent as null.
        if (properties is { } given)
            sent["properties"] = given;
        NativeManager.SendNativeService(_naWidgetServiceName, _naWidgetAction, sent);
    }
}
