/*
 * Owns the app's network classes and asks the host for settings once its init data are in. Init
 * listens for UnityInitDataFinishEvent, which UnityInitNet broadcasts; the handler then sends two
 * independent requests. One checks the app info, the other announces the avatar pull
 * configuration.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>
/// One network class a feature. Making the manager connects them with the host.
/// A feature adds its class beside it: <c>partial class NetManager { public RoomNet RoomNet { get; } = new(); }</c>
/// </summary>
public partial class NetManager : Singleton<NetManager>
{
    /// <summary>
    /// Initializers run from top to bottom, so GlobalNet's constructor registers its receivers
    /// before UnityInitNet and FriendsNet below are set, and can't rely on them.
    /// </summary>
    public GlobalNet GlobalNet { get; } = new();
    public UnityInitNet UnityInitNet { get; } = new();
    public FriendsNet FriendsNet { get; } = new();

    public void Init() => Messenger.AddListener(MsgType.UnityInitDataFinishEvent, OnUnityInitDataFinish);

    /// <summary>The network classes outlive a sign-out.</summary>
    public void Reset() { }

    public void OnUnityInitDataFinish()
    {
        GetAppInfo();
        QueryDovSpaceAvatarPullConfig();
    }

    public void GetAppInfo() => NativeManager.SendNativeService("BasicService", "getAppInfo")?.AddCallback(
        (JToken result) =>
        {
            try
            {
                var info = Json.Read<Dictionary<string, string>>(Json.TextOf(result));
                // The reply is only checked, not kept. tabbar_height has to be a whole number:
                // "83" passes, "83.5" is logged as an error.
                if (info == null || !info.TryGetValue("tabbar_height", out string height) || !int.TryParse(height, out _))
                    YLog.Error("OnUnityInitDataFinish GetAppInfo Result data is Null");
            }
            catch (System.Exception e)
            {
                YLog.Error("OnUnityInitDataFinish GetAppInfo parse failed => " + e.Message);
            }
        },
        _ => YLog.Error("OnUnityInitDataFinish GetAppInfo Failed"));

    public void QueryDovSpaceAvatarPullConfig() => NativeManager.SendNativeService(
        "AppConfig",
        "getDynamicConfig",
        new Dictionary<string, string> { ["conf_id"] = "u3d_global_config", ["type"] = "normal" })?.AddCallback((JToken result) =>
        {
            var config = Json.Parse(Json.TextOf(result));
            try
            {
                // The path goes down from global to space_avatar_pull_conf. If either is missing,
                // null is passed on and the update is still announced.
                SetDovSpaceAvatarPullConfig(config.SelectToken("global.space_avatar_pull_conf") is { } pull ? Json.Write(pull) : null);
            }
            catch (System.Exception e)
            {
                SetDovSpaceAvatarPullConfig(null);
                YLog.Error($"QueryDovSpaceAvatarPullConfig error => {e} : {config}");
            }
        });

    public void SetDovSpaceAvatarPullConfig(string config) => Messenger.Broadcast(MsgType.DovSpaceAvatarPullConfigUpdated);
}

/// <summary>How often the personal space asks for avatars.</summary>
public class DovSpaceAvatarPullConfig
{
    public bool shouldPull;
    public int interval;
}
