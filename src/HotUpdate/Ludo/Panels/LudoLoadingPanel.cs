/*
 * Shows loading progress on a slider and rotates tips below it until the node is done. Follow runs
 * each frame: it waits for the tips to arrive in LudoEnvironmentInfo, then builds the list once
 * and starts the timer that changes the text. It also copies the node's progress to the slider.
 * ShowDownloadingUI switches the text to a form with progress in it and offers the background
 * download.
 */
using System.Collections.Generic;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;

namespace KivoroFramework;

/// <summary>Until all is there: how far it is, and something to know meanwhile.</summary>
public class LudoLoadingPanel : LudoBasePanel<APP.LudoLoadingPanelRef, LudoLoadingNode>
{
    const int Plain = 1, Percent = 2;
    const float IntervalTime = 4;

    /// <summary>Stands between two tips: while something is fetched it says so, otherwise the next tip takes its place.</summary>
    const string Placeholder = "Placeholder";

    /// <summary>
    /// Filled in pairs, a tip followed by Placeholder, so even positions hold tips and odd ones the
    /// gaps between them.
    /// </summary>
    readonly List<string> _introduceKeyList = [];
    int _tipIndex;
    string _downloadingTxt = "";
    bool _startUpdateIntroduceText, _showProgressTxt;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.OnReturnBtnClick());
        viewRef.BtnIntroduce.OnClick.Add(LudoLoadingNode.OnIntroduceBtnClick);
        viewRef.BtnMusic.OnClick.Add(() => LudoVolumeCtr.ShowVolumeSettingPage("PageRumbaloLoading", false));
        viewRef.BtnBackgroundDownload.OnClick.Add(() => CurrentNode?.OnBackgroundDownloadBtnClick());
        viewRef.BtnBackgroundDownload.SceneObject.SetActive(false);
        this.Life.EachFrame(Follow);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.Slider.Value = 0;
        viewRef.TxtProgress.Text = "";
        StartSwingAnimation(viewRef.Handle.Transform, 20, 1);
        _downloadingTxt = Text("global_loading_downloading_resource");
    }

    /// <param name="frequency">Times to and fro in a second.</param>
    static void StartSwingAnimation(Transform target, float swingAngle, float frequency)
    {
        target.KillTweens();
        target.LocalEuler = new(0, 0, -swingAngle);
        // One way takes half a period: at frequency 1 the handle goes from -20 to 20 degrees in .5
        // seconds and back in another .5, without end.
        target.TweenLocalEuler(new(0, 0, swingAngle), .5f / frequency).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.BackAndForth);
    }

    void Follow()
    {
        // On its way out it stays as it is.
        if (IsCloseing)
            return;
        // The flag lets this through a single time; without it the tips would be added again and
        // another timer started in each frame.
        if (!_startUpdateIntroduceText && LudoMdu.Model.LudoEnvironmentInfo is { LoadingTags.Count: > 0 } known)
        {
            _startUpdateIntroduceText = true;
            _InitIntroduceText(known.LoadingTags);
            _UpdateIntroduceText();
            this.Life.Every(IntervalTime, _UpdateIntroduceText);
        }
        // Zero or less leaves the slider where it stands.
        if (CurrentNode is { GetCurProgress: > 0 and var progress })
            viewRef.Slider.Value = progress;
    }

    /// <summary>What the server thinks worth knowing.</summary>
    void _InitIntroduceText(IEnumerable<LoadTipInfo> tips)
    {
        // Tips whose NumType is neither of the two are left out. A ShowNum of 30 becomes "30%" for
        // Percent and a formatted number for Plain.
        foreach (var tip in tips)
            if (tip.NumType is Plain or Percent)
                _introduceKeyList.AddRange([Text(tip.ShowKey).Replace("%s", tip.NumType == Percent ? tip.ShowNum + "%" : FormatUtil.Instance.GetNumberFormat(tip.ShowNum, false)), Placeholder]);
    }

    void _UpdateIntroduceText()
    {
        if (_introduceKeyList.Count == 0 || IsCloseing)
            return;
        // With tips A and B the list is A, gap, B, gap. Without progress a gap shows the tip after
        // it, so the texts run A, B, B, A, A and so on. With progress a gap shows the downloading
        // text instead, and the node's progress text is appended to tips and gaps alike; it is
        // read anew at each change of text, not in each frame.
        string text = _introduceKeyList[_tipIndex];
        if (_showProgressTxt)
            text = $"{(text == Placeholder ? _downloadingTxt : text)} {CurrentNode?.GetCurProgressText}";
        else if (text == Placeholder)
            text = _introduceKeyList[(_tipIndex + 1) % _introduceKeyList.Count];
        viewRef.TxtProgress.Text = text;
        _tipIndex = (_tipIndex + 1) % _introduceKeyList.Count;
    }

    public void ShowDownloadingUI()
    {
        _showProgressTxt = true;
        viewRef.BtnBackgroundDownload.SceneObject.SetActive(true);
    }

    public void ShowDownloadedUI() => viewRef.BtnBackgroundDownload.SceneObject.SetActive(false);

    public override bool OnEscape()
    {
        CurrentNode?.OnReturnBtnClick();
        return true;
    }
}
