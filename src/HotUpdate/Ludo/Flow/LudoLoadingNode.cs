using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.APIGameResourcesConfig;
using KivoroFramework;
using Node = KivoroGame.LudoBusinessNodeType;
using Track = KivoroGame.LudoBusinessTrackHelper;

namespace KivoroGame;

/// <summary>Fetches what the game is made of, and asks whether one still plays, or has missed the end of a round.</summary>
public class LudoLoadingNode : LudoBaseBusinessNode
{
    const string IsFirstEnter = "LudoLoadingNode.IsFirstEnter";
    const int Over = 2;

    /// <summary>The bar doesn't jump, and nobody waits for what is here already.</summary>
    const float ProgressDuration = .5f;

    static readonly string downloader = LudoGameConst.LudoGameId.ToString();

    Lifetime trouble;
    double _startLoadingTimeFlag;
    float _progressTimer, fetched;
    long _curBytes, _sumBytes;
    bool _environmentReadyFlag, _clickBackgroundDownloadBtn, hasAsked;

    public override Node NodeType => Node.LudoLoadingNode;

    static LudoLoadingPanel View => UIManager.Instance.GetUI<LudoLoadingPanel>(UIType.LudoLoadingPanel).Alive();

    static int FirstEnter => SharePreference.GetBoolean(IsFirstEnter, true) ? 1 : 0;

    /// <summary>0 to 1.</summary>
    public float GetCurProgress => MathF.Min(fetched, _progressTimer / ProgressDuration);

    public string GetCurProgressText => $"({LudoHelper.FormatSize(_curBytes)}/{LudoHelper.FormatSize(_sumBytes)})";

    float Waited => _startLoadingTimeFlag == 0 ? 0 : (float)(Time.Now - _startLoadingTimeFlag);

    public override void OnCreate()
    {
        base.OnCreate();
        long known = LudoDiskCacheHelper.GetLudoEnvironmentInfo() == null ? 0 : LudoDiskCacheHelper.GetGameResourcesVersion();
        LudoNet.GetGameResourceConfig(Life, known, answer =>
        {
            // It is asked for again and again; meanwhile there is a way out.
            if (answer.IsUnknown)
            {
                Life.Instead(ref trouble).Pair(() => UIManager.Instance.ShowUI(UIType.CommonNetErrorPanel), () => UIManager.Instance.CloseUI(UIType.CommonNetErrorPanel));
                return;
            }
            trouble?.End();
            if (answer is { IsGood: true, Value.GameBoard: not null })
                Take(answer.Value, known);
            else
                Leave("global_toast_server_popup_error");
        });
    }

    protected override void Show()
    {
        Panel(UIType.LudoLoadingPanel);
        Track.ExposePageRumbaloLoading(FirstEnter);
    }

    static void Leave(string why)
    {
        UIManager.Instance.ShowMessageWithKey(why);
        LudoMdu.Leave();
    }

    /// <param name="known">The version that is kept here. As long as it is the newest, what is kept counts.</param>
    void Take(Response told, long known)
    {
        var model = LudoMdu.Model;
        LudoMdu.CtrlGroup.GameDataSyncCtrl.UpdateLudoEnvironmentInfo(told);
        if (known < told.GameResourcesVersion)
            LudoDiskCacheHelper.SetLudoEnvironmentInfo(model.LudoEnvironmentInfo);
        model.LudoEnvironmentInfo = LudoDiskCacheHelper.GetLudoEnvironmentInfo() ?? model.LudoEnvironmentInfo;
        View?.ShowTips(model.LudoEnvironmentInfo.LoadingTags);
        model.EnvironmentIsNewest = told.GameResourcesVersion >= told.LatestGameResourcesVersion;
        model.ResPackageVersionSupport = long.TryParse(ResourcesMgr.GetResPackageVersion(), out long installed) && installed >= told.AppSssetVersion;
        if (!model.ResPackageVersionSupport)
        {
            YLog.Error($"The board game needs resources {told.AppSssetVersion}, here are {installed}");
            Go(Node.LudoHomeNode);
            return;
        }
        LudoNet.GetGameChatAsset(Life, answer =>
        {
            if (answer.IsUnknown)
                return;
            if (answer.IsGood)
                model.CommonAnimAssetListMsg = answer.Value;
            StartLoadResource(GetLudoAsset(model));
        });
    }

    static List<string> GetLudoAsset(LudoModel model)
    {
        var info = model.LudoEnvironmentInfo;
        var actions = model.CommonAnimAssetListMsg?.list?.SelectMany(a => a.GetAssetIds()) ?? [];
        return [.. info.GameAssetInfos.Select(a => (a.AssetPath, a.AssetId)).Concat(info.GameSoundInfos.Select(s => (s.AssetPath, s.AssetId))).Concat(actions.Select(id => ("", id)))
            .Select(a => a.Item2.Length > 0 ? AssetUtility.LoadAssetItemResourcePath(a.Item2) : a.Item1).Where(path => !string.IsNullOrEmpty(path)).Distinct()];
    }

    /// <summary>What is on the way already goes on.</summary>
    void StartLoadResource(List<string> paths)
    {
        var manager = DownloaderManager.Instance;
        _startLoadingTimeFlag = Time.Now;
        manager.AddDownloader(downloader, paths, LudoMdu.Model.LudoJsonParams, true);
        Action<int, int, long, long> progress = (_, _, all, now) => (_sumBytes, _curBytes, fetched) = (all, now, all == 0 ? 1 : now / (float)all);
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
            YLog.Error("The board game can't be fetched");
            Leave("global_networkerrorpage_network_popup_error");
            return;
        }
        fetched = 1;
        View?.ShowDownloadedUI();
    }

    public override void Update()
    {
        if (_startLoadingTimeFlag > 0)
            _progressTimer += Time.Delta;
        if (hasAsked || GetCurProgress < 1)
            return;
        hasAsked = true;
        CheckGameingStatus();
    }

    /// <summary>Whoever knows nothing begins anew.</summary>
    void CheckGameingStatus() => LudoNet.GetPlayingGameRoom(Life, running =>
    {
        if (running.IsUnknown)
            return;
        // Whoever doesn't go back into it hears later how it ended.
        if (running.Value?.RoomTurn is { } turn)
        {
            NextNode(turn);
            return;
        }
        var (room, round) = LudoMdu.CtrlGroup.LudoRecoveryCtrl.GetCachedGameInfo();
        if (string.IsNullOrEmpty(room) || string.IsNullOrEmpty(round))
            NextNode(null);
        else
            LudoNet.GetGameRoundResult(Life, room, round, answer => NextNode(answer is { IsGood: true, Value.GameRoundResultInfo: { RoundState: Over } result }
                ? new Kivoro.Ludogame.Protobuf.IMGameRoundResult.Message { GameRoundResultInfo = result, RoomTurnInfo = answer.Value.RoomTurnInfo, UserInfo = { answer.Value.UserInfo } } : null));
    });

    void NextNode(IMessage found)
    {
        _environmentReadyFlag = true;
        LudoDiskCacheHelper.SetGameResourcesVersion(LudoMdu.Model.LudoEnvironmentInfo.GameResourcesVersion);
        Go(Node.LudoHomeNode, found);
    }

    public override void OnPause()
    {
        base.OnPause();
        Track.PageTimePageRumbaloLoading(Waited, _clickBackgroundDownloadBtn ? "back_loading" : _environmentReadyFlag ? "success" : GetCurProgress > 0 ? "loading" : "fail");
        SharePreference.SaveBoolean(IsFirstEnter, false);
    }

    public void OnReturnBtnClick()
    {
        DownloaderManager.Instance.PauseDownloaderById(downloader);
        Track.ClickWidgetRumbaloLoading(FirstEnter, LudoHelper.FormatSize(_curBytes), LudoHelper.FormatSize(_sumBytes), Waited);
        LudoMdu.Leave();
    }

    /// <summary>It goes on while one is elsewhere.</summary>
    public void OnBackgroundDownloadBtnClick()
    {
        _clickBackgroundDownloadBtn = true;
        Track.OnClickBackgroundDownloadBtn(LudoHelper.FormatSize(_curBytes), LudoHelper.FormatSize(_sumBytes), Waited);
        LudoMdu.Leave();
    }

    public static void OnIntroduceBtnClick() => NativeUtil.OpenHtmlPage("#/airplane-chess/rules", "", App.Common.Localization.LanguageManager.Instance.GetStringForKey("ludo_illustrate_title_introduction"));
}
