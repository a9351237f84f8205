using System;

/// <summary>Gives the views the square's camera and background, and frees what the avatars no longer need, now and then.</summary>
public class SquareILCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    int _seconds = -1;
    DateTimeOffset _nextUnload;
    bool _forceUnloadFlag;
    float _currentTime;

    public override void Init() { }
    public override void OnDispose() { }

    public override void OnUpdate()
    {
        if (!_forceUnloadFlag || (_currentTime -= Time.Delta) > 0)
            return;
        _forceUnloadFlag = false;
        Game.ForceUnLoadAssetForUserPool();
    }

    public Camera GetSquareMainCamera() => SquareMdu.ControllerGroup.SquareCameraCtrl.Alive()?.GetCurrentCamera();

    public void SetSquareBackground(Texture texture)
    {
        if (SquareMdu.Root.Transform.Find("MapSquareEnv/FullScreenBG")?.Get<RenderFullScreenBG>() is { } background)
            background.SetTexture(texture);
        else
            YLog.Error("Can not find FullScreenBG");
    }

    /// <summary>At once, at most every so many seconds, and once more afterwards.</summary>
    public void ForceUnLoadAssetForUserPool(int seconds)
    {
        if (seconds != _seconds)
            (_seconds, _nextUnload) = (seconds, default);
        if (Time.Clock.GetUtcNow() >= _nextUnload)
        {
            _nextUnload = Time.Clock.GetUtcNow().AddSeconds(seconds);
            Game.ForceUnLoadAssetForUserPool();
        }
        if (!_forceUnloadFlag)
            (_forceUnloadFlag, _currentTime) = (true, seconds);
    }
}
