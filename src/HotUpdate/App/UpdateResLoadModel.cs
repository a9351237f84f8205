/*
 * Downloads an optional set of resources in the background and remembers the outcome in a tag
 * file. Init reads that file and prepares a downloader, then asks the host for the network;
 * SetWifi starts or resumes the download if it is wanted. The downloader's events lead to
 * ShowProgress and OnDownloadOver, which writes the finished tag. The field hightModelOperation is
 * the shared state: null means that there is nothing to fetch.
 */
using System;
using System.Collections.Generic;
using System.IO;
using App.Common.Localization;
using AppBoot;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>
/// Stored in the tag file, so values already written must stay readable. InProgress is 0 and thus
/// what a tag without the field gives.
/// </summary>
public enum FullModelProgress { InProgress, Finish }

public class FullModelTagInfo
{
    public FullModelProgress progress;
}

/// <summary>Fetches the high-quality clothes later, over Wi-Fi only. A small file tells the next start how far it came.</summary>
public partial class UpdateResLoadModel : Singleton<UpdateResLoadModel>
{
    /// <summary>
    /// Used both for the downloader and for the cached size, so that the two sizes add up for the
    /// same set.
    /// </summary>
    static readonly string[] tags = ["HeightCloth"];

    PackageDownloader hightModelOperation;
    long _cacheDownloadSize, _totalDownloadSize;
    bool _isWifi;

    /// <summary>The user wants them, and they aren't all here yet.</summary>
    public bool isDownloadHightModel { get; private set; }

    public int Progress { get; private set; }
    public string ProgressDesc { get; private set; }

    /// <summary>Sizes as text, percent.</summary>
    public event Action<string, int> OnUpdateProgress;
    public event Action OnDownloadFinish;
    public event Action<bool> OnWifiStateChange;

    public bool NeedDownload => hightModelOperation != null;

    public void Init()
    {
        if (ReadTag(out var tag))
        {
            // Can be null although the file was read; then nothing is prepared.
            if (tag != null)
            {
                ResourcesMgr.IsFullDownload = tag.progress == FullModelProgress.Finish;
                if (!ResourcesMgr.IsFullDownload)
                {
                    // Set before Prepare, which marks the set as finished only if it was wanted.
                    isDownloadHightModel = true;
                    Prepare();
                }
            }
        }
        else
        {
            // Without a tag the downloader is only made ready; it begins when ResumeDownload is
            // called, because isDownloadHightModel is still false.
            Prepare();
        }
        // Asked after Prepare, so that a Wi-Fi answer finds the downloader it has to resume.
        NativeManager.SendNativeService("NativeAccountService", "getPrivacyPermissionList")?.AddCallback((JToken result) =>
        {
            if (result is JObject && result["network_status"] is { } status)
                SetWifi((string)status);
        });
        NativeManager.AddNativeEvent("kNetworkTypeChangedStr", body =>
        {
            if (body is not JObject || body["networkType"] is not { } type)
                return;
            SetWifi((string)type);
            if (!_isWifi)
                PauseDownload();
        });
    }

    public void ResumeDownload()
    {
        if (hightModelOperation == null)
            return;
        if (!hightModelOperation.IsBegun && hightModelOperation.TotalBytes > 0)
        {
            // Written before the download begins, so that a start after an interruption finds
            // InProgress and takes it up again.
            WriteTag(FullModelProgress.InProgress);
            hightModelOperation.Begin();
        }
        if (hightModelOperation.IsBegun)
            hightModelOperation.Resume();
        isDownloadHightModel = true;
    }

    public void PauseDownload() => hightModelOperation?.Pause();

    /// <summary>A download that is wanted but has not begun counts as paused.</summary>
    public bool IsPause() => hightModelOperation != null && (hightModelOperation.IsBegun ? hightModelOperation.IsPaused : isDownloadHightModel);

    public string GetTotalDownloadSize() => Format(_totalDownloadSize);

    void Prepare()
    {
        if (hightModelOperation != null)
            return;
        ResourcesMgr.DownloadForTags(tags, E_YooAssetPackage.ResPackage, out hightModelOperation);
        // Nothing left to fetch. If the set was wanted, the tag becomes Finish; otherwise no tag
        // is written and the next start checks again.
        if (hightModelOperation is not { TotalBytes: > 0 })
        {
            // They are all here already.
            if (hightModelOperation != null && isDownloadHightModel)
            {
                Complete();
                ResourcesMgr.IsFullDownload = true;
            }
            hightModelOperation = null;
            return;
        }
        _cacheDownloadSize = ResourcesMgr.GetCacheDownloadSizeByTags(tags, E_YooAssetPackage.ResPackage);
        // TotalBytes covers only what is missing. With 30 MB cached and 70 MB to fetch, the total
        // is 100 MB and the display starts at 30 percent.
        _totalDownloadSize = _cacheDownloadSize + hightModelOperation.TotalBytes;
        ShowProgress(_cacheDownloadSize, _totalDownloadSize);
        // The downloader counts from zero, so the cached part is added to both numbers.
        hightModelOperation.Progressed += (_, _, totalBytes, currentBytes) =>
            ShowProgress(currentBytes + _cacheDownloadSize, totalBytes + _cacheDownloadSize);
        hightModelOperation.Finished += OnDownloadOver;
    }

    void ShowProgress(long downloaded, long total)
    {
        // While paused, the last text and percentage stay as they are.
        if (hightModelOperation.IsPaused)
            return;
        // The cast cuts off the fraction: 2 of 3 bytes gives 66. The total is above zero because
        // Prepare gives up earlier when there is nothing to fetch.
        Progress = (int)((float)downloaded / total * 100);
        ProgressDesc = $"{Format(downloaded)}/{Format(total)}";
        OnUpdateProgress?.Invoke(ProgressDesc, Progress);
    }

    void SetWifi(string network)
    {
        // Any other text, and null too, counts as no Wi-Fi.
        _isWifi = network == "wifi";
        OnWifiStateChange?.Invoke(_isWifi);
        if (_isWifi && isDownloadHightModel)
            ResumeDownload();
    }

    void OnDownloadOver(bool success)
    {
        // After a failure the downloader, the wish and the InProgress tag stay, so the next start
        // tries again.
        if (!success)
            return;
        Complete();
        bool inSquare = false;
        // Without a body for this partial method the call disappears and inSquare stays false.
        AskSquare(ref inSquare);
        if (inSquare)
            OfferRestart();
        OnDownloadFinish?.Invoke();
        // Cleared last: listeners of OnDownloadFinish still see NeedDownload as true.
        hightModelOperation = null;
    }

    void Complete()
    {
        WriteTag(FullModelProgress.Finish);
        isDownloadHightModel = false;
    }

    // Written where the map square is: only there the better clothes are worth a restart at once.
    partial void AskSquare(ref bool isShown);

    static void OfferRestart()
    {
        var texts = LanguageManager.Instance;
        NativeManager.SendNativeService("WidgetService", "dialog_widget", new Dictionary<string, object>
        {
            ["title"] = texts.GetStringForKey("map_square_visual_quality_dialog_downloaded_title"),
            ["content"] = texts.GetStringForKey("map_square_visual_quality_dialog_downloaded_message"),
            ["negative"] = texts.GetStringForKey("global_popupbutton_general_center_think"),
            ["positive"] = texts.GetStringForKey("map_square_visual_quality_dialog_downloaded_button_confirm"),
            ["showCancel"] = true,
        })?.AddCallback((JToken result) =>
        {
            // Any other answer leaves the app running; the new clothes then wait for the next
            // start, when Init reads the tag.
            if (Json.TextOf(result) == "positive")
                NetManager.Instance.GlobalNet.RestartApp();
        });
    }

    static string Format(long size) =>
        Utility.FormatSize(size, LanguageManager.Instance.CurLanguage is Language.id or Language.vi);

    // A file that can't be read counts as absent.
    static bool ReadTag(out FullModelTagInfo tag)
    {
        // Set first, so that the caller gets null on both paths that return false.
        tag = null;
        string path = AppResourceManifestsPathUtility.FullModelTagPath;
        if (!File.Exists(path))
            return false;
        try
        {
            tag = Json.Read<FullModelTagInfo>(File.ReadAllText(path));
            return true;
        }
        catch (JsonException e)
        {
            YLog.Error(e, path);
            return false;
        }
    }

    static void WriteTag(FullModelProgress progress) =>
        SafeFile.Write(AppResourceManifestsPathUtility.FullModelTagPath, Json.Write(new FullModelTagInfo { progress = progress }));
}
