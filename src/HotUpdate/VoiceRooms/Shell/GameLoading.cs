using System;
using System.Collections.Generic;
using System.Globalization;
using static BusinessTrackHelper;

namespace VoiceRooms;

/// <summary>
/// What a game of the room needs before its stage can be built: a version that fits, and everything on the server's lists. It also tells how
/// long people have waited for it.
/// </summary>
public sealed class GameLoading(VoiceRoomModel room, Lifetime life)
{
    const float Megabyte = 1048576;

    double since;
    bool isShown;

    /// <summary>0 to 1.</summary>
    public float CurProgress { get; private set; }

    public long CurBytes { get; private set; }
    public long SumBytes { get; private set; }

    public static string PathOf(string path, string id) => string.IsNullOrEmpty(path) ? AssetUtility.LoadAssetItemResourcePath(id) : path;

    /// <summary>Why this program can't take part, as the key of a text; null when it can.</summary>
    /// <param name="oldest">The package that the game asks for at least.</param>
    public string Refuses(long version, long latest, long oldest)
    {
        if (version != latest)
            return "kivshow_list_profile_unsupported";
        if (room != null && room.CurrentGameConfigVersion != version)
            return "kivshow_list_profile_roomversiontoolow";
        string local = ResourcesMgr.GetResPackageVersion();
        if (long.TryParse(local, CultureInfo.InvariantCulture, out long installed) && installed >= oldest)
            return null;
        YLog.Error($"Med ResPackageVersion is too low localVersion = {local},serverVersion = {oldest}");
        return "global_general_tip_toast_restart";
    }

    /// <param name="then">Whether all of it is there.</param>
    public void Download(List<string> paths, Action<bool> then)
    {
        if (ResourcesMgr.CreateBundleDownloader(paths) is not { } download)
        {
            CurProgress = 1;
            then(true);
            return;
        }
        download.Progressed = (_, _, sum, now) => (SumBytes, CurBytes, CurProgress) = (sum, now, sum == 0 ? 1 : now / (float)sum);
        download.Finished = isGood =>
        {
            if (isGood)
                CurProgress = 1;
            if (!life.HasEnded)
                then(isGood);
        };
        life.OnEnd(() =>
        {
            if (!download.IsDone)
                download.Cancel();
        });
        download.Begin();
    }

    public void Show()
    {
        (since, isShown) = (Time.Now, true);
        ExposePage(Track());
    }

    /// <param name="isGood">The stage is there; else one has left before.</param>
    public void Hide(bool isGood)
    {
        if (!isShown)
            return;
        isShown = false;
        float seconds = (float)(Time.Now - since);
        PageTimeForLoading(seconds, isGood ? "success" : "fail");
        if (!isGood)
            ClickWidgetCloseBtnWhenLoading(CurBytes / Megabyte, SumBytes / Megabyte, CurProgress, seconds);
    }

    /// <summary>Nobody is told how long it took.</summary>
    public void Forget() => isShown = false;

    void PageTimeForLoading(float durationTime, string pageStatus) => PageTime(Track().SetParam("duration_time", durationTime).SetParam("page_status", pageStatus));

    void ClickWidgetCloseBtnWhenLoading(float loadedMegaNum, float totalNeedLoadMegaNum, float currentProgress, float loadedTime) => ClickWidget(Track().SetActionID("quit")
        .SetParam("loading_num", loadedMegaNum).SetParam("all_loading_num", totalNeedLoadMegaNum).SetParam("current_progress", currentProgress).SetParam("loading_dur", loadedTime));

    Builder Track() => new Builder().SetPage("PageVoiceRoom").SetCard("res_load_card").SetParam("room_id", room?.CurrentRoomId).SetParam("game_id", room?.CurrentGameId).SetParam("homeowner_user_id", room?.RoomOwnerUserId);
}
