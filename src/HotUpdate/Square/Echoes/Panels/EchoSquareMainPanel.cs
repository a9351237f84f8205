/*
 * Frames the view of all answers with a title, the latest faces, a refresh button and a hint for
 * the first visit. SetData takes the shared model, and Update reads it each frame, because the
 * host's info and the answers arrive later than the panel opens. Refreshing, returning and opening
 * the list are passed to the current node after tracking. A stopwatch runs from SetData to OnClose
 * and reports how long the panel was open.
 */
using System.Diagnostics;

namespace KivoroFramework;

/// <summary>Around all who answered a post: whose it is, how many they are, and the next ones.</summary>
public class EchoSquareMainPanel : SquareBasePanel<APP.ShowOffSquareUnselectedPanelRef, EchoSquareWaitInputNode>
{
    const float HintSeconds = 5, ClickInterval = 1;

    readonly Stopwatch _stopwatch = new();

    [Runtime] SquareModel _squareModel;
    [Runtime] EchoHeader _header;
    /// <summary>
    /// -1 means no refresh yet, so the first click is always let through.
    /// </summary>
    [Runtime] double _lastClickTime = -1;
    [Runtime] bool _setTextFinish;

    EnterEchoSquareParameters Entered => _squareModel.EnterEchoSquareParameters;
    bool IsHost => Entered != null && DataManager.IsMe(Entered.UserId);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.OnClickReturnBtn());
        viewRef.BtnRefresh.OnClick.Add(OnClickRefreshBtn);
        viewRef.BtnName.OnClick.Add(ShowEchoSquareDetailPanel);
        viewRef.BtnAvatarGroup.OnClick.Add(ShowEchoSquareDetailPanel);
        viewRef.TxtSearch.SceneObject.SetActive(false);
        _header = new()
        {
            Title = viewRef.TxtTitleName, Groups = viewRef.Groups, NumItem = viewRef.NumItem, AvatarGroup = viewRef.AvatarGroup, HeadShot = viewRef.HeadShot,
        };
        _header.Hide();
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _squareModel = SquareMdu.Model;
        _stopwatch.Restart();
        // The flag lives in the model, not in the panel, so the hint doesn't come again when the
        // panel is reopened with the same model.
        if (!_squareModel.FirstOpenEchoSquareMainPanel)
            return;
        _squareModel.FirstOpenEchoSquareMainPanel = false;
        viewRef.TxtSearch.SceneObject.SetActive(true);
        Life.After(HintSeconds, () => viewRef.TxtSearch.SceneObject.SetActive(false));
    }

    void Update()
    {
        // Update can run before SetData has set the model, and Entered reads the model, so the
        // model is tested first.
        if (_squareModel == null || Entered == null)
            return;
        // Waits until one of the two sources knows the host, then sets the title and tracks the
        // opening a single time.
        if (!_setTextFinish && (Entered.EchoSquareShowOffInfo ?? _squareModel.EchoHostShowOffInfo) is { } host)
        {
            _setTextFinish = true;
            _header.ShowTitle(host.NickName);
            EchoSquareBusinessTrackHelper.ShowEchoSquareMainPanel(IsHost, Entered.ShowOffId, Entered.UserId);
        }
        // Others answer meanwhile.
        if (_squareModel.GetEchoSquareDataFinish)
            _header.ShowFaces(_squareModel.LatestProfileList, _squareModel.EchoTotalNum, _squareModel.EchoSquarePlimmoInfo);
    }

    void OnClickRefreshBtn()
    {
        EchoSquareBusinessTrackHelper.ClickRefreshBtn(IsHost, Entered?.UserId);
        double now = Time.UnscaledNow;
        // A refused click doesn't move the time. After a refresh at 10.0 a click at 10.8 only gets
        // the toast, and one at 11.1 goes through, since 1.1 is more than the interval.
        if (_lastClickTime >= 0 && now - _lastClickTime <= ClickInterval)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            return;
        }
        _lastClickTime = now;
        CurrentNode?.OnClickRefreshBtn();
    }

    void ShowEchoSquareDetailPanel()
    {
        EchoSquareBusinessTrackHelper.MainPanelShowEchoSquareDetailPanel(
            IsHost, Entered?.ShowOffId, Entered?.UserId, Entered?.EchoSquareShowOffInfo?.FiveFlag ?? false, _squareModel.EchoSquarePlimmoInfo == null ? 0 : 1);
        CurrentNode?.ShowEchoSquareDetailPanel();
    }

    public override void OnClose()
    {
        _stopwatch.Stop();
        // The panel may close without SetData having run; IsHost would then read a null model, so
        // nothing is tracked.
        if (_squareModel != null)
            EchoSquareBusinessTrackHelper.ShowEchoSquareMainPanelTime(IsHost, _stopwatch.ElapsedMilliseconds);
        base.OnClose();
    }
}
