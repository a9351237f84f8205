/*
 * Lets the user pick one of four picture qualities and stores and applies the pick on confirming.
 * A toggle's change goes to UpdateSelectState, which either accepts the level into _quality or
 * first asks for a download. Nothing is saved before OnConfirm; closing the page otherwise drops
 * the pick. The panel listens to the shared UpdateResLoadModel from OnAwake to OnClose.
 */
using App.Common.Localization;
using framework.resourcemgr;

namespace KivoroFramework;

/// <summary>How the phone app keeps the choice, too.</summary>
public struct QualitySettingData
{
    public int quality_level;
    /// <summary>
    /// Not set by this page, so it stays false in what OnConfirm stores.
    /// </summary>
    public bool auto_quality;
}

/// <summary>A page to choose how good pictures are. The better ones may have to be fetched first.</summary>
public partial class QualitySettingPanel : UIPanelViewRef<APP.QualitySettingRef>
{
    const string Page = "PageImageQualitySet", StoredChoice = "key_quality_setting";

    UserSettingQualityLevel _quality;
    /// <summary>
    /// _isNotAllowPopTips holds back the download question once it has been answered or a download
    /// was started.
    /// </summary>
    bool _isNotAllowPopTips, isSuperLowLite;
    Toggle[] toggles;

    static UpdateResLoadModel Download => UpdateResLoadModel.Instance;

    /// <summary>
    /// The order must match the toggles array in OnAwake, since ToggleOf and Listen pair the two by
    /// index.
    /// </summary>
    static UserSettingQualityLevel[] Levels => [UserSettingQualityLevel.Super, UserSettingQualityLevel.High, UserSettingQualityLevel.Medium, UserSettingQualityLevel.Low];

    public override void OnAwake()
    {
        base.OnAwake();
        SetTexts();
        toggles = [viewRef.SuperToggle, viewRef.HightToggle, viewRef.MiddleToggle, viewRef.LowToggle];
        _quality = DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel();
        isSuperLowLite = DynamicPerformanceUtility.GetCurrentDeviceLevelIsUseSuperLite();
        viewRef.ConfirmBtn.Interactable = false;
        // Done before Listen connects the toggles, so showing the current level does not count as
        // a choice by the user.
        if (ToggleOf(_quality) is { } chosen)
            chosen.IsOn = true;
        viewRef.DownloadRoot.SetActive(Download.isDownloadHightModel);
        ShowPaused(Download.IsPause());
        ShowProgress(Download.ProgressDesc, Download.Progress);
        Listen();
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(Page));
    }

    // A question must not come before the page is there.
    public override void OnStart()
    {
        base.OnStart();
        // Sends the current level through the same check as a tap, so a user already on High may
        // be asked for the download on opening.
        if (ToggleOf(_quality) != null)
            UpdateSelectState(_quality);
    }

    void SetTexts()
    {
        static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
        viewRef.Title.Text = Text("mine_settings_resolution_page_adjust_page_title");
        viewRef.ConfirmTxt.Text = Text("global_operate_general_top_complete");
        viewRef.SuperName.Text = Text("mine_settings_resolution_page_adjust_highest");
        viewRef.HightName.Text = Text("mine_settings_resolution_page_adjust_high");
        viewRef.MiddleName.Text = Text("mine_settings_resolution_page_adjust_middle");
        viewRef.LowName.Text = Text("mine_settings_resolution_page_adjust_low");
        viewRef.DownloadTitleTxt.Text = Text("settings_visual_quality_downloading_title");
        viewRef.DownloadTxt.Text = Text("settings_visual_quality_downloading_button_resume");
        viewRef.PauseTxt.Text = Text("settings_visual_quality_downloading_pause");
    }

    /// <summary>
    /// Gives null for a level outside Levels; callers then leave the toggles alone or switch them
    /// all off.
    /// </summary>
    Toggle ToggleOf(UserSettingQualityLevel level) => System.Array.IndexOf(Levels, level) is var at and >= 0 ? toggles[at] : null;

    void Listen()
    {
        viewRef.ConfirmBtn.OnClick.Add(OnConfirm);
        viewRef.Close.OnClick.Add(ClosePage);
        viewRef.DownloadBtn.OnClick.Add(OnDownload);
        viewRef.PauseBtn.OnClick.Add(OnPauseDownload);
        for (int i = 0; i < toggles.Length; i++)
        {
            // A variable of its own in each round, so that each handler keeps its own level.
            var level = Levels[i];
            toggles[i].OnValueChanged.Add(isOn =>
            {
                // The toggle that goes off reports a change too, and only the one going on is a
                // choice.
                if (isOn)
                    UpdateSelectState(level);
            });
        }
        Download.OnUpdateProgress += ShowProgress;
        Download.OnDownloadFinish += HideDownload;
        Download.OnWifiStateChange += OnWifiStateChange;
    }

    public override void OnClose()
    {
        viewRef.ConfirmBtn.OnClick.Remove(OnConfirm);
        viewRef.Close.OnClick.Remove(ClosePage);
        viewRef.DownloadBtn.OnClick.Remove(OnDownload);
        viewRef.PauseBtn.OnClick.Remove(OnPauseDownload);
        // These handlers are lambdas without a stored reference, so they can only be removed all
        // together.
        foreach (var toggle in toggles)
            toggle.OnValueChanged.RemoveAll();
        // The model is shared and can outlive the panel; without this it would go on calling a
        // closed page.
        Download.OnUpdateProgress -= ShowProgress;
        Download.OnDownloadFinish -= HideDownload;
        Download.OnWifiStateChange -= OnWifiStateChange;
        _isNotAllowPopTips = false;
        base.OnClose();
    }

    void UpdateSelectState(UserSettingQualityLevel level)
    {
        // One true condition is enough to skip the question. It comes only for High or Super, in a
        // low prefab area, with a download needed but not running, not yet answered, and on a
        // device that does not use super lite. Medium and Low are always accepted.
        bool isHere = !ResourcesMgr.IsLowPrefabArea || Download.isDownloadHightModel || !Download.NeedDownload || _isNotAllowPopTips || isSuperLowLite;
        if (isHere || level is not (UserSettingQualityLevel.High or UserSettingQualityLevel.Super))
            Accept(level);
        else
            AskForDownload(level);
    }

    void Accept(UserSettingQualityLevel level)
    {
        // The button starts disabled and is enabled by the first real change. It stays so
        // afterwards: from Medium to High and back, it can still be pressed.
        if (level != _quality)
            viewRef.ConfirmBtn.Interactable = true;
        _quality = level;
    }

    void OnConfirm()
    {
        YLog.Debug($"picture quality: {_quality}");
        FirstQuality.IsOnTrial = false;
        SharePreferenceBridge.SaveString(StoredChoice, Json.Write(new QualitySettingData { quality_level = (int)_quality }));
        DynamicPerformanceUtility.SetUserSettingQualityType(_quality);
        ClosePage();
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("ensure").SetActionID(((int)_quality).ToString()));
    }

    /// <summary>
    /// Closes the panel and also takes the page's module off, so that the user leaves the page as a
    /// whole.
    /// </summary>
    void ClosePage()
    {
        Close();
        NAModuleMgr.Instance.PopModule(null);
    }
}
