/*
 * Holds the loading screen until the environment info and the sitting-pose bundle have come, then
 * picks the first real screen. OnCreate starts both requests, whose callbacks raise flags; Update
 * polls those flags and the minimum delay, and _NextNode reads the entry params to choose between
 * recall, text search and start page. If the environment can't be had, its flag stays down and the
 * page is popped instead.
 */
using Boot.Module.Floating.MVC.Model;

/// <summary>Waits for what the page needs, and chooses where it begins.</summary>
public class FloatingInitNode : FloatingBaseBusinessNode
{
    /// <summary>So that a page that loads at once doesn't flash up.</summary>
    const float EnterDelay = 1;

    const int ToastFrames = 5;

    float _enterDelay;
    bool _environmentReadyFlag, _assetsReadyFlag;
    long _startTime;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.InitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        Net.GetFloatingEnvironmentInfo(Life, answer =>
        {
            if (!answer.IsGood)
            {
                Life.AfterFrames(ToastFrames, () =>
                {
                    FloatingNet.ShowWhy(answer);
                    Pop();
                });
                return;
            }
            Model.FloatingEnvironmentInfo = answer.Value;
            Ctrls.FloatingWeatherCtrl.LoadFloatingWeather(answer.Value.WeatherInfo);
            // Raised last, so that Model is filled before Update can move on.
            _environmentReadyFlag = true;
        });
        Ctrls.FloatingSoundCtrl.IsPlayMusic = true;
        AssetUtility.CreateBundleDownloader(FloatingAssetConfigs.FloatingPoseSit.assetId, Life.Guard<bool>(_ => _assetsReadyFlag = true));
    }

    public override void OnResume()
    {
        base.OnResume();
        ShowBindUI(UIType.FloatingLoadingPanel);
        _startTime = TimeUtility.GetTimeStamp();
    }

    public override void OnPause()
    {
        base.OnPause();
        // Measured from the latest OnResume: resumed at 1000 and paused at 3500 gives 2500, in the
        // unit of GetTimeStamp.
        FloatingBusinessTrackHelper.ExposePageFloatingLoadingPage(TimeUtility.GetTimeStamp() - _startTime);
    }

    public override void Update()
    {
        _enterDelay += Time.Delta;
        // All three must hold: with both flags up at 0.4 the page still waits until the sum passes
        // 1; with the last flag up at 3 it leaves on the next Update.
        if (_enterDelay > EnterDelay && _environmentReadyFlag && _assetsReadyFlag)
            _NextNode();
    }

    void _NextNode()
    {
        switch (Model.EnterFloatingParams)
        {
            // Whoever is called back without a route begins at the start.
            case { EnterType: FloatingMsg.EnterFloatingParams.Recall, RouteType: { } route }:
                Model.HomePageRouteType = route;
                Push(FloatingBusinessNodeType.RecallMatchingNode, FloatingBaseMatchingNode.On(route));
                break;
            case { EnterType: FloatingMsg.EnterFloatingParams.InWriting }:
                Model.HomePageRouteType = FloatingConst.Text;
                Push(FloatingBusinessNodeType.MatchingNode, FloatingBaseMatchingNode.On(FloatingConst.Text));
                break;
            default:
                Push(FloatingBusinessNodeType.HomeNode, null);
                break;
        }
    }
}
