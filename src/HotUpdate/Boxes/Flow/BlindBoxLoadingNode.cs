/*
 * Brings the flow from an empty state to its first screen. OnCreate asks for the game's config;
 * its versions are checked, the assets it lists are downloaded, and Go then prepares resources and
 * map while the home info is fetched alongside. Both answers end up in the model, which has to be
 * initialised before ShowFirst picks the next node. Failures offer a retry on the loading panel,
 * and version mismatches quit the module. One cancellation token stops the asynchronous part when
 * the node is destroyed or the module ends.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading;
using Task = System.Threading.Tasks.Task;

/// <summary>From nothing to the first screen: what there is to win, its files, what the person has, the scenes.</summary>
public class BlindBoxLoadingNode : BlindBoxBaseBusinessNode
{
    const int GameId = 100301, Config = 1, HomeInfo = 2;

    /// <summary>
    /// Static, so the last progress and byte counts can be read without the node and outlive it.
    /// </summary>
    public static float CurProgress;
    public static long CurBytes, SumBytes;

    readonly List<string> _assetPathList = [];
    CancellationTokenSource _cancellationTokenSource;
    PackageDownloader _operation;
    /// <summary>
    /// Set by the home info's answer and polled once a frame by ProcessLoadResources, which can't
    /// finish before.
    /// </summary>
    bool isGetHomeInfo;

    public override BlindBoxBusinessNodeType NodeType => BlindBoxBusinessNodeType.BlindBoxLoadingNode;

    /// <summary>
    /// Null when the panel isn't there, which is why callers use it with a question mark.
    /// </summary>
    static BlindBoxLoadingPanel Panel => (UIManager.Instance.GetUI(UIType.BlindBoxLoadingPanel) as BlindBoxLoadingPanel).Alive();

    public override void OnCreate()
    {
        base.OnCreate();
        _cancellationTokenSource = new();
        // The module may end without this node being destroyed first; loading is cancelled then as
        // well.
        BlindBoxMdu.Life.OnEnd(_cancellationTokenSource.Cancel);
        _LoadGameEnvironment();
    }

    public override void OnResume()
    {
        base.OnResume();
        ShowBindUI(UIType.BlindBoxLoadingPanel);
        ShowBindUI(UIType.BlindBoxMenuPanel);
    }

    public override void OnPause()
    {
        base.OnPause();
        CloseBindUI(UIType.BlindBoxLoadingPanel);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        CloseBindUI(UIType.BlindBoxLoadingPanel);
        CloseBindUI(UIType.BlindBoxMenuPanel);
        _cancellationTokenSource.Cancel();
        // Only a download still under way is stopped. Its callbacks are taken off before the
        // pause, so that it can't call into a node that has gone.
        if (_operation is { IsDone: false } running)
        {
            (running.Progressed, running.Finished) = (null, null);
            running.Pause();
        }
    }

    /// <summary>
    /// The answer may come after the node has been left and is dropped then. It only counts with
    /// both GameLogic and BoosterCard in it; otherwise the retry asks for the config again.
    /// </summary>
    void _LoadGameEnvironment() => Ctrl.NetCtrl.GameResourcesConfig(GameId, answer =>
    {
        if (!IsNodeActive())
            return;
        if (answer is not { IsGood: true, Value: { GameLogic: not null, BoosterCard: not null } })
        {
            YLog.Notice($"GetGameResourcesConfig error: {answer.Error}\n Exit BlindBox!");
            OnRetry(Config);
            return;
        }
        Model.APIGameResourcesConfigData = answer.Value;
        Model.SetServerDate();
        _CompareGameResourcesVersion();
        Panel?.UpdateLoadingImage();
    });

    /// <summary>
    /// The game resources version has to match exactly, while the package version only has to reach
    /// AppAssetVersion: with 120 wanted, 119 quits and 121 goes on. An AppAssetVersion of 0 skips
    /// the second check.
    /// </summary>
    void _CompareGameResourcesVersion()
    {
        var config = Model.APIGameResourcesConfigData;
        if (config.GameResourcesVersion != (long)config.LatestGameResourcesVersion)
        {
            Quit("kivshow_list_profile_unsupported");
            return;
        }
        // A version that isn't a number can only be asked for nothing.
        if (config.AppAssetVersion > 0 && (!long.TryParse(ResourcesMgr.GetResPackageVersion(), NumberStyles.Integer, CultureInfo.InvariantCulture, out long version)
            || version < (long)config.AppAssetVersion))
        {
            Quit("global_general_tip_toast_restart");
            return;
        }
        _CollectAssets();
        _StartLoadResource();
    }

    void Quit(string why)
    {
        UIManager.Instance.ShowMessageWithKey(why);
        BlindBoxMdu.SendQuit();
    }

    void _CollectAssets()
    {
        var config = Model.APIGameResourcesConfigData;
        // A retry comes through here again, so the list is emptied first and paths aren't gathered
        // twice.
        _assetPathList.Clear();
        _assetPathList.AddRange(config.GameAssetInfos.Select(a => BlindBoxModel.PathOf(a.AssetPath, a.AssetId))
            .Concat(config.GameSoundInfos.Select(s => BlindBoxModel.PathOf(s.AssetPath, s.AssetId))).Where(path => !string.IsNullOrEmpty(path)));
    }

    void _GetExtraAsset()
    {
        _CollectAssets();
        _StartLoadResource();
    }

    void _StartLoadResource()
    {
        _operation = ResourcesMgr.CreateBundleDownloader(_assetPathList);
        // No downloader means there is nothing to wait for, and loading goes straight on.
        if (_operation == null)
        {
            Go();
            return;
        }
        // A total of 0 counts as no progress instead of being divided by; 30 of 120 bytes give
        // 0.25.
        _operation.Progressed = (_, _, bytes, all) =>
        {
            (CurBytes, SumBytes, CurProgress) = (bytes, all, all == 0 ? 0 : (float)bytes / all);
            Panel?.SetProgress(CurProgress);
        };
        // After a failed download the retry starts over from the config request, versions
        // included.
        _operation.Finished = isThere =>
        {
            if (isThere)
                Go();
            else
                OnRetry(Config);
        };
        _operation.Begin();
    }

    /// <summary>
    /// Nobody awaits this, so exceptions have to end here: cancelling is silent, anything else is
    /// logged and offers a retry.
    /// </summary>
    async void Go()
    {
        CurProgress = 1;
        try
        {
            await ProcessLoadResources(_cancellationTokenSource.Token);
        }
        catch (OperationCanceledException)
        {
            // Somebody has left.
        }
        catch (Exception e)
        {
            YLog.Error(e, "The surprise boxes can't be shown");
            OnRetry(Config);
        }
    }

    async Task ProcessLoadResources(CancellationToken token)
    {
        // What was fetched may come after somebody has left.
        token.ThrowIfCancellationRequested();
        Ctrl.ResourceCtrl.PreloadAvatar();
        // Asked for early, so that the answer can arrive while resources are read; the loop
        // further down waits for it.
        RequestAPIPlayerHomeInfo();
        // A retry can run this whole method again, so the map is disposed of before InitMap is
        // called anew.
        Ctrl.MapCtrl.OnDispose();
        await Ctrl.ResourceCtrl.ReadAhead(token);
        token.ThrowIfCancellationRequested();
        Ctrl.ResourceCtrl.LoadResource();
        await Next(token);
        Ctrl.GotchaCtrl.InitMap();
        Panel?.SetProgress(0.9f);
        await Next(token);
        // There is no time limit: a failed request shows the retry, whose success ends the loop,
        // and leaving ends it through the token.
        while (!isGetHomeInfo)
            await Next(token);
        Panel?.SetProgress(1);
        // Needs config and home info in the model, and comes before ShowFirst, which reads what
        // the model holds about the user and the series.
        Model.InitModel();
        ShowFirst();
    }

    /// <summary>
    /// The token is checked after the frame, since the node may have been left during it.
    /// </summary>
    static async Task Next(CancellationToken token)
    {
        await Loop.NextFrame();
        token.ThrowIfCancellationRequested();
    }

    /// <summary>
    /// New users go to their own screen whatever series was wanted. Others go to the bonus screen
    /// if that series is in the bonus category, and to the main screen if not.
    /// </summary>
    void ShowFirst()
    {
        if (Model.isNewUser)
        {
            Push(BlindBoxBusinessNodeType.BlindBoxNewUserNode, null);
            return;
        }
        ulong wanted = Model.enterSeriesId;
        if (Model.GetCategoryBySeriesId(wanted)?.CategoryId == BlindBoxConst.CATEGORY_BONUS)
        {
            // The index is -1 if the series isn't in the list; the bonus panel then starts at its
            // first outfit.
            Model.enterBonusIndex = Model.GetBonusList().FindLastIndex(g => g.SeriesId == wanted);
            Push(BlindBoxBusinessNodeType.BlindBoxEasterEggNode, null);
            return;
        }
        Model.enterSeriesIndex = Model.GetListSeries().FindLastIndex(s => s.SeriesId == wanted);
        Push(BlindBoxBusinessNodeType.BlindBoxMainNode, null);
    }

    /// <summary>
    /// A retry after a failure repeats this request alone, so what has been downloaded isn't
    /// fetched again.
    /// </summary>
    void RequestAPIPlayerHomeInfo() => Ctrl.NetCtrl.RequestAPIPlayerHomeInfo(home =>
    {
        isGetHomeInfo = true;
        Model.SetAPIPlayerHomeInfo(home);
    }, _ => OnRetry(HomeInfo));

    void OnRetry(int kind) => Panel?.ShowRetry(() =>
    {
        if (kind == HomeInfo)
            RequestAPIPlayerHomeInfo();
        else
            _LoadGameEnvironment();
    });

    /// <summary>With made-up data, for the test scene.</summary>
    public async Task Test()
    {
        Model.InitMock();
        // Progress and seconds to wait; the four steps take 1 second together.
        foreach (var (progress, seconds) in new[] { (0f, 0.2f), (0.4f, 0.2f), (0.6f, 0.4f), (1f, 0.2f) })
        {
            Panel?.SetProgress(progress);
            await BlindBoxWaits.Seconds(seconds);
        }
        Ctrl.ResourceCtrl.LoadResource();
        Ctrl.GotchaCtrl.InitMap();
        Push(Model.isNewUser ? BlindBoxBusinessNodeType.BlindBoxNewUserNode : BlindBoxBusinessNodeType.BlindBoxMainNode, null);
    }
}
