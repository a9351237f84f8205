/*
 * Turns each player command into a named action with a dictionary of parameters and hands it to
 * NativeManager.SendNativeService under one service name. Commands that carry a place on the
 * screen pass through At first, which adds theme and position. The class keeps no state, and only
 * GetVideoViewShowStatus looks at the reply.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

/// <summary>The phone app's player of records.</summary>
public static class YouTubeIfamePlayerServiceNet
{
    const string Service = "YouTubeIfamePlayerService";

    public static void PlayMusic(string page, string musicId, int playMode) => Send("playMusic", new() { ["page"] = page, ["musicId"] = musicId, ["playMode"] = playMode });

    public static void Play(string page, PlayInfo info) => Send("play", At(info, new() { ["page"] = page, ["isShowVideo"] = info.IsShowVideo }));

    public static void PlayYoutubeVideo(string page, PlayYoutubeVideoInfo info) =>
        Send("playYoutubeVideo", At(info, new() { ["page"] = page, ["musicId"] = info.MusicId, ["playMode"] = info.PlayMode }));

    public static void Replay() => Send("replay");
    public static void Pause() => Send("pause");
    public static void Seek(float seconds) => Send("seek", new() { ["seconds"] = seconds });
    public static void Stop() => Send("stop");
    public static void CurrentSecond() => Send("currentSecond");
    public static void CloseVideo() => Send("closeVideo");
    public static void PauseVideo() => Send("closeVideo");

    /// <summary>Neither is called when the phone app doesn't know.</summary>
    public static AsyncService GetVideoViewShowStatus(Action isShow, Action isHide)
    {
        var call = Send("getVideoViewShowStatus");
        // Without a call to wait for, neither callback runs and the caller gets null back.
        if (call != null)
            call.completed += () =>
            {
                // A failed call, a result that isn't a JSON object or a missing isShow leaves this
                // null. The cast reads the number 1 and the text "1" alike.
                string shown = call.IsValid ? (string)(call.Result as JObject)?["isShow"] : null;
                if (shown == "1")
                    isShow?.Invoke();
                else if (shown == "0")
                    isHide?.Invoke();
            };
        return call;
    }

    /// <summary>
    /// Writes into the dictionary it was given and returns that same one, so the result can go
    /// straight to Send.
    /// </summary>
    static Dictionary<string, object> At(YouTubeVideoInfo place, Dictionary<string, object> parameters)
    {
        (parameters["themeType"], parameters["width"], parameters["top"], parameters["left"]) = (place.ThemeType, place.Width, place.Top, place.Left);
        return parameters;
    }

    static AsyncService Send(string action, Dictionary<string, object> parameters = null) => NativeManager.SendNativeService(Service, action, parameters ?? []);
}
