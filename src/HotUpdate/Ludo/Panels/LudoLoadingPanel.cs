using System.Collections.Generic;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;

namespace KivoroFramework;

/// <summary>Until all is there: how far it is, and something to know meanwhile.</summary>
public class LudoLoadingPanel : LudoBasePanel<APP.LudoLoadingPanelRef, LudoLoadingNode>
{
    const int Plain = 1, Percent = 2;
    const float IntervalTime = 4, Swing = 20, SwingSeconds = .5f;

    readonly List<string> _introduceKeyList = [];
    int _tipIndex;
    bool _showProgressTxt;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode.OnReturnBtnClick());
        viewRef.BtnIntroduce.OnClick.Add(LudoLoadingNode.OnIntroduceBtnClick);
        viewRef.BtnMusic.OnClick.Add(LudoVolumeCtr.ShowVolumeSettingPage);
        viewRef.BtnBackgroundDownload.OnClick.Add(() => CurrentNode.OnBackgroundDownloadBtnClick());
        viewRef.BtnBackgroundDownload.SceneObject.SetActive(false);
        var handle = viewRef.Handle.Transform;
        handle.LocalEuler = new(0, 0, -Swing);
        handle.TweenLocalEuler(new(0, 0, Swing), SwingSeconds).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.BackAndForth);
        this.Life.EachFrame(() => viewRef.Slider.Value = CurrentNode.GetCurProgress);
        this.Life.Every(IntervalTime, _UpdateIntroduceText);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.Slider.Value = 0;
        viewRef.TxtProgress.Text = "";
    }

    /// <summary>What the server thinks worth knowing.</summary>
    void _InitIntroduceText(IEnumerable<LoadTipInfo> tips)
    {
        foreach (var tip in tips)
            if (tip.NumType is Plain or Percent)
                _introduceKeyList.Add(Text(tip.ShowKey).Replace("%s", tip.NumType == Percent ? tip.ShowNum + "%" : FormatUtil.Instance.GetNumberFormat(tip.ShowNum, false)));
    }

    public void ShowTips(IEnumerable<LoadTipInfo> tips)
    {
        _InitIntroduceText(tips);
        _UpdateIntroduceText();
    }

    void _UpdateIntroduceText()
    {
        string size = _showProgressTxt ? " " + CurrentNode.GetCurProgressText : "";
        if (_introduceKeyList.Count > 0)
            viewRef.TxtProgress.Text = _introduceKeyList[_tipIndex++ % _introduceKeyList.Count] + size;
        else if (_showProgressTxt)
            viewRef.TxtProgress.Text = Text("global_loading_downloading_resource") + size;
    }

    public void ShowDownloadingUI()
    {
        _showProgressTxt = true;
        viewRef.BtnBackgroundDownload.SceneObject.SetActive(true);
        _UpdateIntroduceText();
    }

    public void ShowDownloadedUI() => viewRef.BtnBackgroundDownload.SceneObject.SetActive(false);

    public override bool OnEscape()
    {
        CurrentNode.OnReturnBtnClick();
        return true;
    }
}
