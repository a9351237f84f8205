/*
 * Takes the player from the opening of the game to the home page. OnCreate asks for the resource
 * config, Take compares versions and stores what is new, and StartLoadResource hands the asset
 * paths to the downloader, whose callbacks fill the byte counts and `fetched`. Update waits until
 * both the timer and the download are full, then asks once for a running or ended round. What is
 * found travels to the home node as an intent through _NextNode, while a failed config or download
 * ends in Leave.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Kivoro.Ludogame.Protobuf.APIGameResourcesConfig;
using KivoroFramework;
using Node = KivoroGame.LudoBusinessNodeType;
using Track = KivoroGame.LudoBusinessTrackHelper;

namespace KivoroGame;

/// <summary>Fetches what the game is made of, and asks whether one still plays, or has missed the end of a round.</summary>
public class LudoLoadingNode : LudoBaseBusinessNode
{
    static string IsFirstEnter => DataManager.MyKey("LudoLoadingNode.IsFirstEnter");
    /// <summary>
    /// Compared with RoundState in _CheckGameingStatus; a result in another state isn't handed on.
    /// </summary>
    const int Over = 2;

    /// <summary>The bar doesn't jump, and nobody waits for what is here already.</summary>
    const float ProgressDuration = 1;

    /// <summary>
    /// Named after the game and not after this node, so a later visit finds the same download
    /// again.
    /// </summary>
    static readonly string downloader = LudoGameConst.LudoGameId.ToString();

    /// <summary>
    /// 0 until StartLoadResource runs, so it also tells whether loading has begun.
    /// </summary>
    double _startLoadingTimeFlag;
    /// <summary>
    /// The bar shows the smaller of the two: with 0.8 fetched after half a second it stands at 0.5,
    /// after a full second at 0.8.
    /// </summary>
    float _progressTimer, fetched;
    long _curBytes, _sumBytes;
    /// <summary>
    /// The first is set only when the bar is full, and decides whether _NextNode saves the version.
    /// </summary>
    bool _environmentReadyFlag, _clickBackgroundDownloadBtn, hasAsked;

    public override Node NodeType => Node.LudoLoadingNode;

    static LudoLoadingPanel View => UIManager.Instance.GetUI<LudoLoadingPanel>(UIType.LudoLoadingPanel).Alive();

    /// <summary>
    /// Stays 1 through the whole first visit, since OnPause is what writes false.
    /// </summary>
    static int FirstEnter => SharePreference.GetBoolean(IsFirstEnter, true) ? 1 : 0;

    /// <summary>0 to 1.</summary>
    public float GetCurProgress => MathF.Min(fetched, _progressTimer / ProgressDuration);

    public long GetSumBytes => _sumBytes;

    public string GetCurProgressText => $"({LudoHelper.FormatSize(_curBytes)}/{LudoHelper.FormatSize(_sumBytes)})";

    float Waited => _startLoadingTimeFlag == 0 ? 0 : (float)(Time.Now - _startLoadingTimeFlag);

    public override void OnCreate()
    {
        base.OnCreate();
        LudoMdu.CtrlGroup.LudoVolumeCtr.QueryVolume();
        LoadLudoEnvironmentInfo();
    }

    void LoadLudoEnvironmentInfo()
    {
        // A version number without the stored info is worth nothing, so 0 is sent and Take stores
        // the info anew.
        long known = LudoDiskCacheHelper.GetLudoEnvironmentInfo() == null ? 0 : LudoDiskCacheHelper.GetGameResourcesVersion();
        LudoNet.GetGameResourceConfig(Life, known, answer =>
        {
            // A good answer without a game board counts as a failure too.
            if (answer is { IsGood: true, Value.GameBoard: not null })
                Take(answer.Value, known);
            else
                Leave("Ludo Game GetGameResourceConfig Fail");
        });
    }

    protected override void Show()
    {
        Panel(UIType.LudoLoadingPanel);
        Track.ExposePageRumbaloLoading(FirstEnter);
    }

    /// <summary>Whoever comes again later may have more luck.</summary>
    static void Leave(string why)
    {
        YLog.Error(why);
        UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        LudoMdu.Leave();
    }

    /// <param name="known">The version that is kept here. As long as it is the newest, what is kept counts.</param>
    void Take(Response told, long known)
    {
        var model = LudoMdu.Model;
        LudoMdu.CtrlGroup.GameDataSyncCtrl.UpdateLudoEnvironmentInfo(told);
        // With 7 kept and 8 told, the new info is written and then read back; with 7 and 7 the
        // kept copy replaces the one in the model.
        if (known < told.GameResourcesVersion)
            LudoDiskCacheHelper.SetLudoEnvironmentInfo(model.LudoEnvironmentInfo);
        model.LudoEnvironmentInfo = LudoDiskCacheHelper.GetLudoEnvironmentInfo() ?? model.LudoEnvironmentInfo;
        // While this is false, the home page refuses to start a match or open a room by its
        // buttons.
        model.EnvironmentIsNewest = told.GameResourcesVersion >= told.LatestGameResourcesVersion;
        // Nothing is downloaded on this way, so the bar stays at 0 and Update never asks for a
        // round.
        if (!CompareResVersion())
        {
            // On the home page one reads what to do.
            _NextNode(new());
            return;
        }
        // Should the answer come twice, the start time is no longer 0 and no second download
        // begins.
        LudoNet.GetGameChatAsset(Life, answer =>
        {
            if (answer.IsGood)
                model.CommonAnimAssetListMsg = answer.Value;
            // One can play without them, too.
            if (_startLoadingTimeFlag == 0)
                StartLoadResource(GetLudoAsset(model));
        });
    }

    bool CompareResVersion()
    {
        var model = LudoMdu.Model;
        string local = ResourcesMgr.GetResPackageVersion();
        // An equal version is enough; one that isn't a whole number counts as too low.
        model.ResPackageVersionSupport = long.TryParse(local, out long installed) && installed >= model.LudoEnvironmentInfo.AppSssetVersion;
        if (!model.ResPackageVersionSupport)
            YLog.Error($"Ludo ResPackageVersion is too low localVersion = {local},serverVersion = {model.LudoEnvironmentInfo.AppSssetVersion}");
        return model.ResPackageVersionSupport;
    }

    static List<string> GetLudoAsset(LudoModel model)
    {
        var info = model.LudoEnvironmentInfo;
        var actions = model.CommonAnimAssetListMsg?.list?.SelectMany(a => a.GetAssetIds()) ?? [];
        // An id wins over a path: ("a", "") stays "a", while ("a", "7") becomes whatever path is
        // looked up for 7. Actions have only ids. Empty paths and repeated ones drop out.
        return [.. info.GameAssetInfos.Select(a => (a.AssetPath, a.AssetId)).Concat(info.GameSoundInfos.Select(s => (s.AssetPath, s.AssetId))).Concat(actions.Select(id => ("", id)))
            .Select(a => a.Item2.Length > 0 ? AssetUtility.LoadAssetItemResourcePath(a.Item2) : a.Item1).Where(path => !string.IsNullOrEmpty(path)).Distinct()];
    }

    /// <summary>What is on the way already goes on.</summary>
    void StartLoadResource(List<string> paths)
    {
        var manager = DownloaderManager.Instance;
        _startLoadingTimeFlag = Time.Now;
        manager.AddDownloader(downloader, paths, LudoMdu.Model.LudoJsonParams, true);
        // The total comes before the current count: 200 and 50 give 0.25. A total of 0 means
        // nothing to fetch and counts as full, which also avoids dividing by zero.
        Action<int, int, long, long> progress = (_, _, all, now) => (_sumBytes, _curBytes, fetched) = (all, now, all == 0 ? 1 : now / (float)all);
        // Both calls need the same delegate in `progress`; a second lambda wouldn't be recognised
        // as the one to remove.
        Life.Pair(() => manager.AddListenerById(downloader, progress, OnFetched, null, null), () => manager.RemoveListenerById(downloader, progress, OnFetched, null, null));
        if (manager.GetIsFinishById(downloader))
        {
            OnFetched(true);
            return;
        }
        View?.ShowDownloadingUI();
        manager.ResumeDownloaderById(downloader);
    }

    void OnFetched(bool isDone)
    {
        if (!isDone)
        {
            Leave("Ludo GetLudoAsset Fail");
            return;
        }
        // Set by hand, because the last progress call may have stopped short of 1, or never come.
        fetched = 1;
        View?.ShowDownloadedUI();
    }

    public override void Update()
    {
        // Time spent on the config doesn't count, so even with everything on disk the bar takes
        // its one second.
        if (_startLoadingTimeFlag > 0)
            _progressTimer += Time.Delta;
        if (hasAsked || GetCurProgress < 1)
            return;
        // Set before the request goes out, as Update comes back while the answer is still under
        // way.
        hasAsked = _environmentReadyFlag = true;
        _CheckGameingStatus();
    }

    /// <summary>Whoever knows nothing begins anew.</summary>
    void _CheckGameingStatus() => LudoNet.GetPlayingGameRoom(Life, running =>
    {
        if (running.IsUnknown)
            return;
        // Whoever doesn't go back into it hears later how it ended.
        if (running.Value?.RoomTurn is { } turn)
        {
            _NextNode(new BusinessNodeIntent().PutExtra(LudoHomeNode.Type, LudoHomeNode.Running).PutExtra("RoomTurnInfo", turn));
            return;
        }
        // Only looks; the ids are forgotten further down, once the result has been answered.
        var (room, round) = LudoMdu.CtrlGroup.LudoRecoveryCtrl.GetCachedGameInfo(clear: false);
        if (string.IsNullOrEmpty(room) || string.IsNullOrEmpty(round))
            _NextNode(new());
        else
            LudoNet.GetGameRoundResult(Life, room, round, answer =>
            {
                // Without an answer one hears of it the next time.
                if (!answer.IsUnknown)
                    LudoMdu.CtrlGroup.LudoRecoveryCtrl.GetCachedGameInfo();
                // Anything but a good answer with a finished round gives an empty intent, which
                // the home node reads as Nothing.
                _NextNode(answer is { IsGood: true, Value.GameRoundResultInfo: { RoundState: Over } result } ? ResultIntent(result, answer.Value.RoomTurnInfo, answer.Value.UserInfo) : new());
            });
    });

    void _NextNode(BusinessNodeIntent found)
    {
        // This number is sent as `known` on the next visit. After a broken-off download the old
        // one stays, so the config is taken as new again.
        if (_environmentReadyFlag)
            LudoDiskCacheHelper.SetGameResourcesVersion(LudoMdu.Model.LudoEnvironmentInfo.GameResourcesVersion);
        Push(Node.LudoHomeNode, found);
    }

    public override void OnPause()
    {
        base.OnPause();
        // The first match counts: a tap on background download wins even over a full bar, and
        // "fail" means that the bar never moved.
        Track.PageTimePageRumbaloLoading(Waited, _clickBackgroundDownloadBtn ? "back_loading" : _environmentReadyFlag ? "success" : GetCurProgress > 0 ? "loading" : "fail");
        SharePreference.SaveBoolean(IsFirstEnter, false);
    }

    public void OnReturnBtnClick()
    {
        // Unlike the background button, this one halts the download; StartLoadResource resumes it.
        DownloaderManager.Instance.PauseDownloaderById(downloader);
        Track.ClickWidgetRumbaloLoading(FirstEnter, LudoHelper.FormatSize(_curBytes), LudoHelper.FormatSize(_sumBytes), Waited);
        LudoMdu.Leave();
    }

    /// <summary>It goes on while one is elsewhere.</summary>
    public void OnBackgroundDownloadBtnClick()
    {
        // Set before leaving, because OnPause reads it to name the outcome.
        _clickBackgroundDownloadBtn = true;
        Track.OnClickBackgroundDownloadBtn(LudoHelper.FormatSize(_curBytes), LudoHelper.FormatSize(_sumBytes), Waited);
        LudoMdu.Leave();
    }

    public static void OnIntroduceBtnClick() => NativeUtil.OpenHtmlPage("#/airplane-chess/rules", "", App.Common.Localization.LanguageManager.Instance.GetStringForKey("ludo_illustrate_title_introduction"));
}
