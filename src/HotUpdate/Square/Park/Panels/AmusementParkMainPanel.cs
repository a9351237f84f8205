/*
 * Shows the park through its own camera and offers the ways out of it. OnAwake binds buttons and
 * messages; SetData resets the look, asks for the love bell's state and the boat icon, and starts
 * Follow, which polls the model in each frame. The model's done and failure flags are paired with
 * _isSet flags here, so that polling puts a result on screen once, until Retry lowers those for
 * failure and permissions. The ways out pass through Once to the current node, and OnClose gives
 * back the borrowed texture.
 */
using System;
using System.Diagnostics;
using App.KivoroFramework.Extension;

namespace KivoroFramework;

/// <summary>The park with all its ways in: boats, love bell, board game, the square, and who is near.</summary>
public partial class AmusementParkMainPanel : SquareBasePanel<APP.AmusementParkMainPanelRef, AmusementParkWaitInputNode>
{
    const int Throttle = 5000, Margin = 48, NarrowestScreen = 400;
    const float LockSeconds = 5, LoadingFaceSeconds = 2, PictureHeight = 810f / 1624;

    /// <summary>
    /// Restarted in SetData and read in OnClose, which reports the time between as dwell time.
    /// </summary>
    readonly Stopwatch _stopwatch = new();
    [Runtime] readonly ImageLoader pictures = new();
    SquareModel _squareModel;
    RenderTexture _renderTexture;
    double _startLoadFloatingIconTime;
    bool _isSetFailure, _isSetPermissions, _isSetPlimmoData, _isSetFloatingData, _setRTFinish, _isButtonClicked, _rumbaloSwitch;

    public override void OnAwake()
    {
        base.OnAwake();
        Life.Hear(MsgType.RequestSquareDataFailed, RequestDataFailed);
        Life.Hear(MsgType.RequestSquareDataSucceed, () => Show(false, viewRef.NetError));
        Life.Hear(MsgType.RumbaloSwitchUpdate, () =>
        {
            // The message alone doesn't prove a change, so the entry is redrawn only when the
            // switch differs from the value last shown.
            if (_rumbaloSwitch != UnityGlobalConfigManager.RumbaloSwitch)
                SetRumbaloEntry();
        });
        Way(viewRef.BtnFloatingEntr, CountFloating, node => node.OnClickFloatingEntrBtn());
        Way(viewRef.BtnLoveBellEntr, AmusementParkBusinessTrackHelper.ClickLoveBellBtn, node => node.OnClickLoveBellEntrBtn());
        Way(viewRef.BtnSquareEntr, AmusementParkBusinessTrackHelper.ClickSquareEntrBtn, node => node.OnClickSquareEntrBtn());
        Way(viewRef.BtnFocusAvatar, AmusementParkBusinessTrackHelper.ClickFocusAvatarBtn, node => node.OnClickFocusAvatarBtn());
        viewRef.BtnPlimmoActivity.OnClick.Add(() => Once(node => node.OnClickPlimmoActivityBtn()));
        viewRef.BtnRumbalo.OnClick.AddThrottleListener(OnClickRumbalo, Throttle);
        viewRef.BtnRetry.OnClick.Add(Retry);
        viewRef.BtnOpenPositioning.OnClick.Add(() =>
        {
            AmusementParkBusinessTrackHelper.ClickOpenPositioningBtn();
            Show(false, viewRef.BtnOpenPositioning.SceneObject);
        });
        // These stay hidden until a failure, a click or the polled data gives a reason to show
        // them.
        Show(false, viewRef.NetError, viewRef.BtnOpenPositioning.SceneObject, viewRef.BtnPlimmoActivity.SceneObject, viewRef.Nearby.SceneObject,
            viewRef.FirstNearby.SceneObject, viewRef.ImgFloatingActBg, viewRef.TxtFloatingDes.SceneObject);
    }

    static void Show(bool isOn, params ReadOnlySpan<SceneObject> parts)
    {
        foreach (var part in parts)
            part.SetActive(isOn);
    }

    /// <summary>
    /// There are two brakes: the throttle works per button, the lock in Once across all ways.
    /// Tracking sits inside Once, so a refused click isn't counted.
    /// </summary>
    void Way(Button button, Action track, Action<AmusementParkWaitInputNode> go) => button.OnClick.AddThrottleListener(() => Once(node =>
    {
        track();
        go(node);
    }), Throttle);

    /// <summary>One way at a time.</summary>
    void Once(Action<AmusementParkWaitInputNode> go)
    {
        // Without a current node this returns before the lock is set, so a click that leads
        // nowhere doesn't block the next one.
        if (_isButtonClicked || CurrentNode is not { } node)
            return;
        _isButtonClicked = true;
        // Time alone opens the lock, whatever became of the way that was taken.
        Life.After(LockSeconds, () => _isButtonClicked = false);
        go(node);
    }

    void OnClickRumbalo()
    {
        // Counted before the account check and outside Once, so unlike the ways bound by Way, a
        // click counts here even if it is then turned down.
        AmusementParkBusinessTrackHelper.ClickRumbaloBtn();
        if (DataManager.GetMyAvatarInfo()?.accountState == AccountState.Suspended)
            UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_frozen");
        else
            Once(node => node.OnClickRumbaloBtn());
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Show(false, viewRef.FloatingIcon.SceneObject, viewRef.LoadingFace1);
        Show(true, viewRef.FloatingIconDefault);
        _squareModel = SquareMdu.Model;
        _stopwatch.Restart();
        SetRumbaloEntry();
        SetUI();
        CurrentNode?.CheckAmoretState(state => SetAmoretUI(state));
        _startLoadFloatingIconTime = Time.Now;
        // The default icon stays on screen unless the callback brings a path.
        FloatingIcon.LoadFloatingIcon(Life, SquareMdu, Life.Guard<string>(path => ShowIcon(path)));
        // Started here and not in OnAwake, because Follow reads _squareModel, which is first set
        // above.
        Life.EachFrame(Follow);
    }

    void SetUI()
    {
        Show(false, viewRef.NetError);
        Show(true, viewRef.ImgFloatingBg, viewRef.ImgLoveBellBg, viewRef.TxtLoveBellDes.SceneObject);
    }

    void SetRumbaloEntry()
    {
        _rumbaloSwitch = UnityGlobalConfigManager.RumbaloSwitch;
        // The plain and the big effect exclude each other: the big one shows while the board
        // game's entry is hidden.
        Show(_rumbaloSwitch, viewRef.Rumbalo, viewRef.AmoretEffext);
        Show(!_rumbaloSwitch, viewRef.AmoretBigEffext);
    }

    void SetAmoretUI(AmoretAnimationState state)
    {
        if (this == null)
            return;
        // Both sizes get the state, so SetRumbaloEntry can swap them later without asking the
        // phone app again.
        Show(state == AmoretAnimationState.Normal, viewRef.AmoretNormal, viewRef.AmoretBigNormal);
        Show(state == AmoretAnimationState.Awaiting, viewRef.AmoretAwaiting, viewRef.AmoretBigAwaiting);
        Show(state == AmoretAnimationState.Insight, viewRef.AmoretInsight, viewRef.AmoretBigInsight);
    }

    void ShowIcon(string path)
    {
        viewRef.FloatingIcon.Texture = WebImagePool.LoadLocalTexture(path, 0, 0);
        Show(true, viewRef.FloatingIcon.SceneObject);
        Show(false, viewRef.LoadingFace1, viewRef.FloatingIconDefault);
    }

    void Follow()
    {
        if (viewRef.FloatingIconDefault.ActiveSelf && Time.Now - _startLoadFloatingIconTime > LoadingFaceSeconds)
            Show(false, viewRef.LoadingFace1);
        ShowPark();
        if (_squareModel.GetAmusementParkDataDone && !_isSetPermissions)
        {
            _isSetPermissions = true;
            // The positioning button gives way to the activity button, here if that is already
            // showing and below if its data comes later.
            Show(!_squareModel.IsPermissions && !viewRef.BtnPlimmoActivity.SceneObject.ActiveSelf, viewRef.BtnOpenPositioning.SceneObject);
            SetUI();
            ShowNearby();
        }
        // Catches a failure from before this panel was listening; the message brings the later
        // ones.
        if (_squareModel.GetAmusementParkDataFailure && !_isSetFailure)
            RequestDataFailed();
        if (_squareModel.GetPlimmoActivityDataDone && !_isSetPlimmoData)
        {
            // Raised even when there is no item, so an empty answer is looked at once and leaves
            // the buttons as they are.
            _isSetPlimmoData = true;
            if (_squareModel.SquarePlimmoActivityMsg?.ItemInfo != null)
            {
                Show(false, viewRef.BtnOpenPositioning.SceneObject);
                Show(true, viewRef.BtnPlimmoActivity.SceneObject);
            }
        }
        if (_squareModel.GetFloatingActivityDataDone && !_isSetFloatingData)
        {
            _isSetFloatingData = true;
            Introduce(_squareModel.SquareFloatingActivityMsg);
        }
        TurnIntroduction();
    }

    /// <summary>What the park's own camera sees.</summary>
    void ShowPark()
    {
        var camera = CurrentNode?.GetMainCamera();
        if (camera == null)
        {
            viewRef.RawImg.Texture = null;
            return;
        }
        // The texture is set up once; while the screen is narrower than 400, the next frame tries
        // again.
        if (_setRTFinish || Screen.Width < NarrowestScreen)
            return;
        _setRTFinish = true;
        // A screen of 1080 by 1624 gives 1080 - 48 = 1032 by 810.
        _renderTexture = RenderTexture.Borrow(Screen.Width - Margin, (int)MathF.Round(Screen.Height * PictureHeight));
        (camera.Target, camera.Background) = (_renderTexture, Color.Clear);
        viewRef.RawImg.Texture = _renderTexture;
    }

    void RequestDataFailed()
    {
        // Raised here and not in Follow, so a failure that came by message isn't handled a second
        // time by the polling.
        _isSetFailure = true;
        AmusementParkBusinessTrackHelper.ShowAmusementParkMainPanelErrorUI();
        CurrentNode?.ClearCurSquareData();
        Show(true, viewRef.NetError);
        Show(false, viewRef.TxtFloatingDes.SceneObject, viewRef.TxtLoveBellDes.SceneObject, viewRef.Nearby.SceneObject, viewRef.FirstNearby.SceneObject);
    }

    void Retry()
    {
        AmusementParkBusinessTrackHelper.ClickRetryBtn();
        // Both must drop, or Follow would skip the next result. The node lowers the model's own
        // flags within the same call, so no frame comes between to show the old result again.
        _isSetFailure = _isSetPermissions = false;
        Show(false, viewRef.NetError);
        CurrentNode?.OnClickRetryBtn();
    }

    public override void OnClose()
    {
        base.OnClose();
        // The camera lets go before the texture is returned, or it would go on drawing into one
        // that is no longer the panel's. A target set by someone else is left alone.
        if (CurrentNode?.GetMainCamera() is { } camera && camera != null && camera.Target == _renderTexture)
            camera.Target = null;
        // There may be no texture, if no camera was there or the screen stayed too narrow.
        _renderTexture.Alive()?.Return();
        _renderTexture = null;
        pictures.Dispose();
        AmusementParkBusinessTrackHelper.AmusementParkMainPanelDwellTime(_stopwatch.Elapsed.TotalSeconds);
    }
}
