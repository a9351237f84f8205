/// <summary>Waits for what the page needs, and chooses where it begins.</summary>
public class FloatingInitNode : FloatingBaseBusinessNode
{
    /// <summary>So that a page that loads at once doesn't flash up.</summary>
    const float EnterDelay = 1;

    /// <summary>How it was opened; see <see cref="Boot.Module.Floating.MVC.Model.FloatingMsg.EnterFloatingParams"/>.</summary>
    const int AtOnce = 3;

    bool _environmentReadyFlag, _assetsReadyFlag;
    float _enterDelay;
    long _startTime;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.InitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        Net.GetFloatingEnvironmentInfo(Life, answer =>
        {
            if (!answer.IsGood)
            {
                FloatingNet.ShowWhy(answer);
                Life.AfterFrames(1, Pop);
                return;
            }
            Model.FloatingEnvironmentInfo = answer.Value;
            Ctrls.FloatingWeatherCtrl.LoadFloatingWeather(answer.Value.WeatherInfo);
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
        FloatingBusinessTrackHelper.ExposePageFloatingLoadingPage(TimeUtility.GetTimeStamp() - _startTime);
    }

    public override void Update()
    {
        _enterDelay += Time.Delta;
        if (_enterDelay <= EnterDelay || !_environmentReadyFlag || !_assetsReadyFlag)
            return;
        if (Model.EnterFloatingParams.EnterType == AtOnce)
            Push(FloatingBusinessNodeType.MatchingNode, FloatingMatchingNode.On(Model, Boot.Module.Floating.MVC.Model.FloatingConst.Text));
        else
            Push(FloatingBusinessNodeType.HomeNode, null);
    }
}
