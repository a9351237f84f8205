/*
 * Runs the main panel in two ways at once: OnAwake wires buttons and messages, and Update polls
 * the model on each frame. SetData must supply the model first; Update idles until then, and again
 * after OnClose empties it. Update compares the model's place, weather and filter with the last
 * ones shown and redraws what changed. Refresh, location, retry and cancel reset _currentDirection
 * and pass the request to CurrentNode; when a new place appears in the model, ShowPlace reads that
 * direction. StopWaiting ends the spinning signs after success, failure or the map opening.
 */
using System.Diagnostics;
using App.KivoroFramework.Extension;

namespace KivoroFramework;

/// <summary>What one can do on the map square: look who else is here, find oneself, go elsewhere. It follows the square's model.</summary>
public partial class SquareMainPanel : SquareBasePanel<APP.SquareMainPanelRef, MapSquareWaitInputNode>
{
    const float RefreshTurn = 100, CircleTurn = 150, ClickInterval = 1;
    const int MapThrottle = 300;
    const float MapSeconds = 2;

    readonly Stopwatch _stopwatch = new();

    [Runtime] SquareModel SquareModel;
    [Runtime] PlaceInfo _lastPlaceInfo;
    [Runtime] SquareWeatherInfo _lastWeatherInfo;
    [Runtime] FilterInfo _lastFilterInfo;
    [Runtime] bool _rotateBtnRefresh, _rotateTheCircle, _isSetFailure;
    [Runtime] RefreshDirection _currentDirection;
    /// <summary>
    /// -1 means no click yet. Starting mapAskedAt at -2 lets a request at time 0 through, since 0 +
    /// 2 is not below 2.
    /// </summary>
    [Runtime] double _lastClickTime = -1, mapAskedAt = -MapSeconds;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnRefresh.OnClick.Add(OnClickRefresh);
        viewRef.BtnLocation.OnClick.Add(OnClickLocation);
        viewRef.BtnRetry.OnClick.Add(OnClickRetry);
        viewRef.BtnCancelFilter.OnClick.Add(OnClickCancelFilter);
        viewRef.FilterRoot.OnClick.Add(() => NativeUtil.OpenNaMap(SquareModel.PlaceInfo, SquareModel.FilterInfo));
        viewRef.BtnPlaceName.OnClick.AddThrottleListener(OpenMap, MapThrottle);
        viewRef.BtnPlaceIcon.OnClick.AddThrottleListener(OpenMap, MapThrottle);
        viewRef.BtnReturn.OnClick.Add(() => SquareMdu.BusinessNodeManager.Push(SquareBusinessNodeType.MapSquareQuitNode, null));
        viewRef.BtnOpenLocation.OnClick.Add(() =>
        {
            MapSquareBusinessTrackHelper.ClickOpenPositioningBtn();
            CurrentNode?.OnClickOpenLocationBtn();
        });
        viewRef.BtnBoopBubble.OnClick.Add(() =>
        {
            MapSquareBusinessTrackHelper.ClickBoopBtn("show_off_bottom");
            CurrentNode?.OnClickBoopBubbleBtn();
        });
        viewRef.BtnPlimmoActivity.OnClick.Add(() => CurrentNode?.OnClickPlimmoActivityBtn());
        foreach (var hidden in new[] { viewRef.NetError, viewRef.LocationArea, viewRef.BoopBubbleArea })
            hidden.SetActive(false);
        viewRef.FilterRoot.SceneObject.SetActive(false);
        viewRef.PlaceIcon.SceneObject.SetActive(false);
        // These titles come from place and filter data, so tags in them must show as plain text.
        viewRef.TxtPlaceName.Markup = viewRef.TxtPlaceName2.Markup = viewRef.FilterTitle.Markup = false;
        viewRef.BtnPlimmoActivity.SceneObject.SetActive(false);
        ShowArrow(null, null);
        ShowCircle(RefreshDirection.None);
        ShowEarth(null);
        Listen();
    }

    void Listen()
    {
        Life.Hear(MsgType.RequestSquareDataSucceed, OnSucceeded);
        // Perhaps of another square.
        Life.Hear(MsgType.RequestSquareDataFailed, () =>
        {
            if (SquareModel is { GetSquareDataFailure: true })
                ShowFailure();
        });
        Life.Hear(MsgType.MapSquareOpenNaMap, OnMapOpens);
        Life.Hear<RefreshDirection>(MsgType.SquareSlidesToTheBorder, ShowGrayArrow);
        Life.Hear<RefreshDirection>(MsgType.SquareSlidesReturnTheBorders, ShowGrayArrow);
        Life.Hear<RefreshDirection, float>(MsgType.SquareGreyIconRatio, MoveGrayArrow);
        Life.Hear<RefreshDirection>(MsgType.SquareSlidesBeyondTheBorders, ShowBlackArrow);
        Life.Hear<RefreshDirection>(MsgType.SquareBoundaryStopsSliding, GoOver);
        Life.Hear<RefreshDirection>(MsgType.SquareSlidesEnterTheBorders, _ => ShowArrow(null, null));
        Life.Hear(MsgType.SquareCameraZoomEnterLimit, () => ShowEarth(viewRef.ImgGrayEarth));
        Life.Hear(MsgType.SquareCameraZoomMax, () =>
        {
            ShowEarth(viewRef.ImgBlackEarth);
            Vibrate();
        });
        Life.Hear(MsgType.SquareCameraZoomExitLimit, () => ShowEarth(null));
        Life.Hear(MsgType.SquareCameraZoomReturn, () => ShowEarth(null));
        Life.Hear(MsgType.OpenNativeMapFromSquare, () =>
        {
            ShowEarth(null);
            // It is on its way.
            if (Time.UnscaledNow - mapAskedAt < MapSeconds)
                return;
            // Only requests that get through set the time: after one at 10, another at 11.5 is
            // dropped and one at 12 opens the map.
            mapAskedAt = Time.UnscaledNow;
            OpenMap();
        });
        Life.Hear(MsgType.QuicklyShowOffEnter, () => ShowButtons(false));
        Life.Hear(MsgType.QuicklyShowOffExist, () => ShowButtons(true));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        SquareModel = SquareMdu.Model;
        viewRef.UpperLeft2.SetActive(false);
        viewRef.WeatherRoot.SetActive(false);
        viewRef.TxtPlaceName.Text = Words("map_square_place_title_locating");
        _stopwatch.Start();
    }

    public override void OnClose()
    {
        _stopwatch.Stop();
        MapSquareBusinessTrackHelper.SquareMainPanelDwellTime(_stopwatch.Elapsed.TotalSeconds);
        DropPictures();
        // One more update may come, and with it pictures that nobody would let go.
        SquareModel = null;
        base.OnClose();
    }

    void Update()
    {
        if (SquareModel == null)
            return;
        // _isSetFailure keeps this from clearing the data and stopping the signs again on each
        // frame while the model still reports failure.
        if (SquareModel.GetSquareDataFailure && !_isSetFailure)
        {
            ShowFailure();
            _isSetFailure = true;
        }
        // ShowPlace and ShowWeather store the new value themselves, after using the old one for
        // the outgoing signs. The filter has no outgoing sign, so its value is stored in the call.
        if (SquareModel.GetSquareDataDone && SquareModel.PlaceInfo != _lastPlaceInfo)
            ShowPlace();
        if (SquareModel.GetWeatherDone && SquareModel.SquareWeatherInfo != _lastWeatherInfo)
            ShowWeather();
        if (SquareModel.FilterInfo != _lastFilterInfo)
            ShowFilter(_lastFilterInfo = SquareModel.FilterInfo);
        // Scaled by frame time, so the speed does not depend on the frame rate: at 0.02 the circle
        // turns by 3 and the refresh button by -2. CircleOf gives null for None.
        if (_rotateTheCircle && CircleOf(_currentDirection) is { } circle)
            circle.Transform.Turn(new System.Numerics.Vector3(0, 0, CircleTurn * Time.Delta));
        if (_rotateBtnRefresh)
            viewRef.BtnRefresh.Transform.Turn(new System.Numerics.Vector3(0, 0, -RefreshTurn * Time.Delta));
    }

    void ShowButtons(bool isOn)
    {
        viewRef.BtnRefresh.SceneObject.SetActive(isOn);
        viewRef.BtnLocation.SceneObject.SetActive(isOn);
    }

    void OnSucceeded()
    {
        viewRef.NetError.SetActive(false);
        StopWaiting();
    }

    /// <summary>
    /// Leaves _currentDirection alone, because ShowPlace calls this first and reads the direction
    /// afterwards. The refresh button is turned back upright, as it stays visible while the circles
    /// are hidden.
    /// </summary>
    void StopWaiting()
    {
        _rotateBtnRefresh = _rotateTheCircle = false;
        ShowCircle(RefreshDirection.None);
        viewRef.BtnRefresh.Transform.LocalRotation = System.Numerics.Quaternion.Identity;
    }

    /// <summary>The square is empty until the next try works.</summary>
    void ShowFailure()
    {
        CurrentNode?.ClearCurSquareData();
        viewRef.WeatherRoot.SetActive(false);
        viewRef.PlaceIcon.SceneObject.SetActive(false);
        viewRef.NetError.SetActive(true);
        StopWaiting();
    }

    void OnMapOpens()
    {
        StopWaiting();
        ShowArrow(null, null);
        ShowEarth(null);
    }

    void OpenMap()
    {
        if (SquareModel.PlaceInfo is { } place)
            NativeUtil.OpenNaMap(place);
    }

    void OnClickRefresh()
    {
        MapSquareBusinessTrackHelper.ClickRefreshBtn();
        double now = Time.UnscaledNow;
        // A refused click restarts the wait: accepted at 10.0, refused at 10.8, still refused at
        // 11.5, since only 0.7 has passed.
        if (_lastClickTime >= 0 && now - _lastClickTime <= ClickInterval)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            _lastClickTime = now;
            return;
        }
        var node = CurrentNode;
        // Runs even when the square's data is not there yet or the titles are still moving.
        node?.RefreshMyShowOffData();
        if (SquareModel.GetSquareDataDone)
        {
            // A refresh has no side to come from, so ShowPlace will swap the titles without
            // sliding them.
            _currentDirection = RefreshDirection.None;
            // Titles are still on their way: leave without a new page and without recording the
            // click, so it does not count towards the interval.
            if (_havePlaceEffect && !_placeEffectFinish)
                return;
            _rotateBtnRefresh = true;
            // The last page only brings a message; the page number still goes up and the node is
            // still asked.
            if (SquareModel.IsTheLastPageOfData)
                UIManager.Instance.ShowMessageWithKey("map_square_toast_no_more_people");
            // Raised before the node is told, so the model already holds the new number when the
            // node acts.
            SquareModel.PageNum++;
            node?.OnClickRefreshBtn();
        }
        _lastClickTime = now;
    }

    void OnClickLocation()
    {
        MapSquareBusinessTrackHelper.ClickLocationBtn();
        if (!SquareModel.GetSquareDataDone)
            return;
        _currentDirection = RefreshDirection.None;
        CurrentNode?.OnClickLocationBtn();
    }

    void OnClickRetry()
    {
        // Unlike location and cancel, retry does not wait for finished data, since it is there for
        // when loading failed.
        _currentDirection = RefreshDirection.None;
        viewRef.NetError.SetActive(false);
        CurrentNode?.OnClickRetryBtn();
    }

    void OnClickCancelFilter()
    {
        if (!SquareModel.GetSquareDataDone)
            return;
        // Reset before the node is called, so the node acts on a model whose filter is already
        // reset. Update redraws or hides the filter sign once the value differs.
        SquareModel.ResetFilterInfo();
        _currentDirection = RefreshDirection.None;
        CurrentNode?.OnClickCancelFilterBtn();
    }
}
