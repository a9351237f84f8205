/*
 * Shows the loading progress of a home page and announces when waiting is over. Progress messages
 * only set targetValue; Update moves the bar towards it and broadcasts HomePageLoadingOutTime once
 * the target is full or five seconds have passed since SetData.
 */
using System;

namespace KivoroFramework;

/// <summary>How far a home page has loaded.</summary>
public class PersonalHomePageLoadingPanel : UIPanelViewRef<APP.PersonalHomePageLoadingPanelRef>
{
    const float LongestWait = 5, Near = 0.01f;

    float targetValue, loadingSpeed = 1, _timeCount;
    bool isInCenter;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackBtn.SceneObject.SetActive(false);
        viewRef.BackBtn.OnClick.Add(BtnCloseClick);
        Life.Hear(MsgType.HomePageUIHalfScreen, MoveToTop);
        Life.Hear(MsgType.HomePageUIFullScreen, MoveToCenter);
        Life.Hear<float>(MsgType.HomePageLoadingProgressChanged, OnHomePageLoadingProgressChanged);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _timeCount = 0;
        if (args is not [ScreenType type, ..])
            return;
        if (type == ScreenType.Center_BackBtn)
            viewRef.BackBtn.SceneObject.SetActive(true);
        if (type is ScreenType.Center_BackBtn or ScreenType.Center)
            MoveToCenter();
        else if (type == ScreenType.Top)
            MoveToTop();
    }

    void OnHomePageLoadingProgressChanged(float progress) => targetValue = progress;

    void MoveToCenter()
    {
        if (!isInCenter)
            PersonalHomePageHelper.Center(viewRef.BarContent.Rect);
        isInCenter = true;
    }

    void MoveToTop()
    {
        // Leaving the centre also calls the room back, so the guard keeps repeated messages from
        // doing that twice.
        if (!isInCenter)
            return;
        isInCenter = false;
        PersonalHomePageHelper.Top(viewRef.BarContent.Rect);
        NetManager.Instance.RoomNet.BackRoomAtHome();
    }

    void Update()
    {
        var bar = viewRef.LoadingBar;
        if (bar.Value != targetValue)
        {
            // Each frame covers a share of the remaining way: from 0 to 0.5 with a delta of 0.1
            // the bar gains 0.05. The clamp keeps a long frame from overshooting.
            bar.Value += (targetValue - bar.Value) * Math.Clamp(Time.Delta * loadingSpeed, 0, 1);
            // The steps keep shrinking, so the last 0.01 is jumped.
            if (Math.Abs(targetValue - bar.Value) < Near)
                bar.Value = targetValue;
        }
        // Judged by the target, not the bar, which may still be moving. The message repeats every
        // frame while the condition holds.
        if (targetValue >= 1 || _timeCount >= LongestWait)
            Messenger.Broadcast(MsgType.HomePageLoadingOutTime);
        if (_timeCount < LongestWait)
            _timeCount += Time.Delta;
    }

    void BtnCloseClick()
    {
        Close();
        NAModuleMgr.Instance.PopModule(null);
    }

    public override bool OnEscape() => false;
}
