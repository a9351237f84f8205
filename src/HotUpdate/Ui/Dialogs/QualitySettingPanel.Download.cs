/*
 * Handles the part of the quality page that fetches the better pictures: the question before the
 * download, its progress, and pausing and resuming. AskForDownload is reached from
 * UpdateSelectState and returns the choice through Accept. Buttons and Wi-Fi changes both go
 * through OnDownload and OnPauseDownload, so the display follows the download.
 */
using App.Common.Localization;

namespace KivoroFramework;

// The better pictures on their way.
public partial class QualitySettingPanel
{
    /// <summary>Until the answer, and without one, the choice stays what it was.</summary>
    void AskForDownload(UserSettingQualityLevel level)
    {
        // The tap has already switched the toggle, so it is set back first. From Medium, a tap on
        // High shows Medium again until the user confirms.
        ShowChoice();
        UIManager.Instance.ShowUI(UIType.CommonDialogPanel2, new DialogActionParamWithIconText
        {
            IconText = "🖼️",
            TitleKey = "settings_visual_quality_dialog_download_title",
            DescKey = "settings_visual_quality_dialog_download_message",
            DescParams = [Download.GetTotalDownloadSize()],
            RightBlackBtn = new()
            {
                Key = "settings_visual_quality_dialog_download_button_confirm",
                TextColor = Color.White,
                Action = () =>
                {
                    // Accept comes before ShowChoice, which shows whatever _quality holds.
                    Accept(level);
                    ShowChoice();
                    viewRef.DownloadRoot.SetActive(true);
                    OnDownload();
                },
            },
            LeftWhiteBtn = new() { Key = "global_popupbutton_general_center_think", TextColor = Color.Black, Action = () => _isNotAllowPopTips = true },
        });
    }

    void ShowChoice()
    {
        if (ToggleOf(_quality) is { } chosen)
            chosen.SetWithoutNotice(true);
        else
            viewRef.ToggleGroup.SetAllOff(tell: false);
    }

    void OnDownload()
    {
        Download.ResumeDownload();
        ShowPaused(false);
        _isNotAllowPopTips = true;
    }

    void OnPauseDownload()
    {
        Download.PauseDownload();
        ShowPaused(true);
    }

    /// <summary>
    /// Only one of the two buttons shows at a time: resume while paused, pause while running.
    /// </summary>
    void ShowPaused(bool isPaused)
    {
        viewRef.DownloadBtn.SceneObject.SetActive(isPaused);
        viewRef.PauseBtn.SceneObject.SetActive(!isPaused);
        viewRef.DescTxt.Text = LanguageManager.Instance.GetStringForKey(
            isPaused ? "settings_visual_quality_downloading_status_paused" : "settings_visual_quality_downloading_status");
    }

    void ShowProgress(string sizes, int percent)
    {
        viewRef.Progress.Value = percent;
        viewRef.ProgressTxt.Text = sizes;
        viewRef.ProgressValueTxt.Text = $"{percent}%";
    }

    void HideDownload() => viewRef.DownloadRoot.SetActive(false);

    void OnWifiStateChange(bool isWifi)
    {
        YLog.Error($"Wifi Change  isWifi : {isWifi}");
        // Wi-Fi matters only during a download: losing it pauses, and its return resumes, also
        // after a pause by hand.
        if (!Download.isDownloadHightModel)
            return;
        if (isWifi)
            OnDownload();
        else
            OnPauseDownload();
    }
}
