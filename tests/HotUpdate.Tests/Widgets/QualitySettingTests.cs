/*
 * Opens the quality page with a stored level and checks choosing, confirming and the question
 * about downloading better pictures. The level is saved before the panel is shown, because the
 * panel takes its first choice from the store. For the download tests a package with a tagged file
 * is opened first and UpdateResLoadModel initialised after it. Frames between the steps give
 * panels time to open and close.
 */
using System.Collections.Generic;
using System.IO;

namespace HotUpdate.Tests;

public class QualitySettingTests : WidgetTest
{
    const string Key = "key_quality_setting";

    QualitySettingPanel Open(int level)
    {
        BeginCanvas();
        HostEndpoint.Store.SaveString(Key, $$"""{"quality_level":{{level}}}""");
        Panels.ShowUI(UIType.QualitySettingPanel);
        Frame(3);
        return Panels.GetUI<QualitySettingPanel>(UIType.QualitySettingPanel);
    }

    [Fact]
    public void A_choice_is_kept_once_it_is_confirmed()
    {
        var page = Open(3);
        Assert.True(page.viewRef.HightToggle.IsOn);
        // Tapping the level already chosen changes nothing, so there is nothing to confirm yet.
        Tap(page.viewRef.HightToggle);
        Assert.False(page.viewRef.ConfirmBtn.Interactable);
        Tap(page.viewRef.LowToggle);
        Assert.True(page.viewRef.ConfirmBtn.Interactable);
        Tap(page.viewRef.ConfirmBtn);
        Assert.Equal(UserSettingQualityLevel.Low, DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel());
        Frame(10);
        // The variable still holds its reference; the engine's own == reports a destroyed object
        // as null, which Assert.Null would not see.
        Assert.True(page == null);
        Assert.Contains("PageRouterService/pop", Host.Told);
    }

    /// <summary>Sharper pictures lie on the server.</summary>
    QualitySettingPanel OpenWithDownload(int level, string tag = "HeightCloth")
    {
        BeginCanvas();
        TestPackage.Open(Folder, new Dictionary<string, byte[]> { ["Assets/coat.bytes"] = new byte[100000] }, "ResPackage", tag);
        UpdateResLoadModel.Instance.Init();
        HostEndpoint.Store.SaveString(Key, $$"""{"quality_level":{{level}}}""");
        Panels.ShowUI(UIType.QualitySettingPanel);
        Frame(10);
        return Panels.GetUI<QualitySettingPanel>(UIType.QualitySettingPanel);
    }

    CommonDialogPanel2 Question => Panels.GetUI<CommonDialogPanel2>(UIType.CommonDialogPanel2);

    [Fact]
    public void Better_pictures_are_fetched_when_the_user_agrees()
    {
        var page = OpenWithDownload(2);
        Assert.Null(Question);
        Tap(page.viewRef.HightToggle);
        Frame(12);
        // While the question is open the old level, 2, stays chosen; the back gesture then closes
        // the question without agreeing.
        Assert.True(page.viewRef.MiddleToggle.IsOn);
        Assert.True(Panels.BackGesture());
        Frame(12);
        Tap(page.viewRef.SuperToggle);
        Frame(12);
        bool isShown = false;
        // The progress display may come and go between two frames, so it is looked at on each
        // progress event. The view can be gone by then, hence the null check.
        UpdateResLoadModel.Instance.OnUpdateProgress += (_, _) => isShown |= page.viewRef?.DownloadRoot.ActiveSelf == true;
        Tap(Question.viewRef.BtnSure);
        Assert.True(page.viewRef.SuperToggle.IsOn);
        Until(() => isShown && !page.viewRef.DownloadRoot.ActiveSelf);
        Assert.True(File.Exists(AppBoot.AppResourceManifestsPathUtility.FullModelTagPath));
        Assert.False(UpdateResLoadModel.Instance.NeedDownload);
    }

    [Fact]
    public void The_question_goes_with_its_page_and_takes_the_back_key_first()
    {
        OpenWithDownload(3);
        Panels.Clear();
        SystemEventManager.Instance.Init();
        var page = new HotUpdate.Application.NAModuleManage.QualitySettingCtrl();
        // Sends the back key as the host would and waits for the reply, which contains "true" if a
        // panel used the key.
        bool TakesBack()
        {
            string call = Host.Call("systemEventService", "keypressBack", new { });
            Until(() => Host.Replies.ContainsKey(call));
            return Host.Replies[call].ToString().Contains("true");
        }
        page.Init();
        Frame(12);
        // The first back key closes the question, the second finds nothing to close and is left to
        // the host.
        Assert.True(TakesBack());
        Frame(12);
        Assert.Null(Question);
        Assert.False(TakesBack());
        page.Dispose();
        Frame(12);
        page.Init();
        Frame(12);
        // Closing by the back key is not declining, so the question returns when the page is
        // opened again. Disposing the page now must take the open question along, which the empty
        // UIList shows.
        Assert.NotNull(Question);
        page.Dispose();
        Frame(12);
        Assert.Empty(Panels.UIList);
    }

    [Fact]
    public void Who_declines_is_not_asked_again()
    {
        var page = OpenWithDownload(3);
        // Level 3 already needs the better pictures, so the question comes up without a tap.
        Assert.NotNull(Question);
        Tap(Question.viewRef.BtnCancel);
        Frame(12);
        Tap(page.viewRef.LowToggle);
        Tap(page.viewRef.SuperToggle);
        Frame(3);
        // After Cancel the higher level can be chosen without a question and without starting a
        // download.
        Assert.Null(Question);
        Assert.True(page.viewRef.SuperToggle.IsOn);
        Assert.False(UpdateResLoadModel.Instance.isDownloadHightModel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_is_asked_to_fetch_nothing(bool wasInterrupted)
    {
        string note = AppBoot.AppResourceManifestsPathUtility.FullModelTagPath;
        // The note of an unfinished download must be on disk before the model is initialised, so
        // that it is found there.
        if (wasInterrupted)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(note));
            File.WriteAllText(note, """{"progress":0}""");
        }
        var page = OpenWithDownload(2, "other");
        Tap(page.viewRef.SuperToggle);
        Frame(3);
        Assert.Null(Question);
        Assert.True(page.viewRef.ConfirmBtn.Interactable);
        Assert.False(page.viewRef.DownloadRoot.ActiveSelf);
        // With nothing left to fetch, an unfinished note is brought from progress 0 to 1. Without
        // one, no note of a finished download may appear.
        Assert.Equal(wasInterrupted, File.Exists(note) && File.ReadAllText(note).Contains('1'));
    }
}
