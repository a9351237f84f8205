/*
 * Fills the full-window panel with the user's status and either the single or the couple layout,
 * and reports clicks and time spent. SetData fills it at once when a record is cached; otherwise
 * it shows the loading layout, and OnDataLoaded fills it when the data message comes. Both go
 * through Fill, which needs a record and sets status, skin and layout in that order. The skin
 * check also starts the question for the hint bubble. Buttons hand navigation to the current node,
 * while the panel itself only reads the cached record.
 */
using System;
using System.Numerics;
using Extension;

namespace KivoroFramework;

/// <summary>What stands around the user's avatar when it has the whole window: their status, or all about the two who belong together.</summary>
public partial class IntimateSquareFocusPanel : SquareBasePanel<APP.IntimateSquareFocusPanelRef, IntimateSquareFocusNode>
{
    public enum SkinType { Day, Night }

    const float Dark = 11 / 255f, Sheer = 206 / 255f;

    static readonly Color nearBlack = new(Dark, Dark, Dark), black = new(0, 0, 0);

    /// <summary>
    /// Seconds, set in SetData and read in OnClose for the time on the page.
    /// </summary>
    float _startTime;
    SkinType skinType;

    SquareStatePostInfo UserRecord => SquareMdu?.Model?.CachedStatePostInfo;
    /// <summary>
    /// False also while no record is cached, so code behind this check may use UserRecord without a
    /// null test.
    /// </summary>
    bool IsCouple => UserRecord is { HaveCouple: true };

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.FloatingHintBubble.SetActive(false);
        Life.Hear(MsgType.IntimateSquareDataLoadedSuccess, OnDataLoaded);
        Life.Hear(MsgType.IntimateSquareDataLoadedFailed, () => viewRef.LoadingSmileLayoutMono.SetLayoutStatus(LoadingSmileLayoutMono.LayoutStatus.RetryLayout));
        Life.Hear<SingleShowOffData>(MsgType.PostStatusSuccess, _ => HideStatus());
        // Another post's deletion leaves the panel alone; only the id of the shown record counts.
        Life.Hear<string>(MsgType.ShowOffDeleteCompleted, id =>
        {
            if (UserRecord?.ShowOffId == id)
                HideStatus();
        });
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.Back());
        viewRef.AddStatusBubbleBtn.OnClick.Add(() => AddStatus("goto_show_off"));
        viewRef.DressUpBtn.OnClick.Add(DressUp);
        viewRef.StatusBubbleContentLayout.OnClick.Add(ShowMyStatus);
        viewRef.BtnFloatingBubbleClose.OnClick.Add(CloseHint);
        viewRef.BtnGo.OnClick.Add(FollowHint);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _startTime = (float)Time.Now;
        bool isThere = UserRecord != null;
        viewRef.LoadingSmileLayoutMono.Init(
            () => CurrentNode?.Retry(), isThere ? LoadingSmileLayoutMono.LayoutStatus.None : LoadingSmileLayoutMono.LayoutStatus.LoadingSmile, true);
        // Without a record the content stays hidden, and both layouts are switched off so that
        // nothing of an earlier filling shows before Fill picks one.
        viewRef.ContentLayout.SetActive(isThere);
        viewRef.SinglePanel.SetActive(false);
        viewRef.CouplePanel.SetActive(false);
        if (isThere)
            Fill(true);
    }

    void OnDataLoaded()
    {
        viewRef.LoadingSmileLayoutMono.SetLayoutStatus(LoadingSmileLayoutMono.LayoutStatus.None);
        viewRef.ContentLayout.SetActive(UserRecord != null);
        if (UserRecord != null)
            Fill(false);
    }

    /// <summary>
    /// Callers check UserRecord first, as FillStatus reads it unguarded. The flag is true from
    /// SetData and false after a load, and goes on to BuildCouple alone.
    /// </summary>
    void Fill(bool isOpening)
    {
        FillStatus();
        CheckSkin();
        viewRef.SinglePanel.SetActive(!IsCouple);
        viewRef.CouplePanel.SetActive(IsCouple);
        if (IsCouple)
            BuildCouple(isOpening);
        else
            IntimateSquareTrackHelper.ExposePageIntimateSquare(1, null, 0);
    }

    /// <summary>
    /// Hides the button and the bubble together, whereas FillStatus shows exactly one of them; that
    /// choice returns with the next FillStatus.
    /// </summary>
    void HideStatus()
    {
        viewRef.AddStatusBubbleBtn.SceneObject.SetActive(false);
        viewRef.StatusBubbleContentLayout.SceneObject.SetActive(false);
    }

    void FillStatus()
    {
        var me = UserRecord;
        viewRef.AddStatusBubbleBtn.SceneObject.SetActive(!me.HasState);
        viewRef.StatusBubbleContentLayout.SceneObject.SetActive(me.HasState);
        // Without a status the bubble is hidden, so its old text and picture can stay as they are.
        if (!me.HasState)
            return;
        bool hasPicture = !string.IsNullOrEmpty(me.ContentImageUrl);
        viewRef.StatusImgLayout.SetActive(hasPicture);
        viewRef.StatusText.Text = me.ContentText;
        if (!hasPicture)
            return;
        // Not awaited: the text is already in place, and the rest of the filling goes on while the
        // picture loads.
        _ = viewRef.StatusImg.LoadImageFromUrlAsync(me.ContentImageUrl);
    }

    public void CheckSkin()
    {
        int period = SquareTimePeriodHelper.GetCurrentTimePeriod();
        // Period 0 is day; whatever else the helper returns counts as night.
        skinType = period == 0 ? SkinType.Day : SkinType.Night;
        bool isNight = skinType == SkinType.Night;
        // Words and ground are opposites, so one choice keeps them readable: near black on white
        // by day, white on black by night.
        var (words, ground) = isNight ? (Color.White, black) : (nearBlack, Color.White);
        viewRef.AddStatusText.Color = viewRef.StatusText.Color = viewRef.DressupText.Color = words;
        viewRef.AddStatusIcon.Color = viewRef.DressupIcon.Color = viewRef.BtnReturnIcon.Color = words;
        viewRef.StatusLine.Color = isNight ? Color.White.WithAlpha(13 / 255f) : nearBlack.WithAlpha(.2f);
        foreach (var button in new[] { viewRef.BtnReturn, viewRef.AddStatusBubbleBtn, viewRef.StatusBubbleContentLayout })
            button.Get<Image>().Color = ground.WithAlpha(Sheer);
        viewRef.DressUpBtn.Get<Image>().Color = ground.WithAlpha(.6f);
        if (Get<ThemedComponent>() is { } themed)
            themed.IsDark = isNight;
        // Comes after skinType is set, because DressHint reads it when the answer arrives.
        AskForHint();
    }

    void AddStatus(string action)
    {
        // Sets the flag before leaving, so that a later skin check may ask for the hint.
        // ShowMyStatus sets the same one, DressUp its own.
        SquareDiskCacheHelper.SetCanShowFloatingHintBubbleFromStatusPost();
        Track(action);
        CurrentNode?.OpenStatusPostPageByPath(IntimateSquareFocusNode.PageName);
    }

    void ShowMyStatus()
    {
        SquareDiskCacheHelper.SetCanShowFloatingHintBubbleFromStatusPost();
        Track("own_show_off");
        CurrentNode?.OpenSimilarStatusPage(IntimateSquareFocusNode.PageName, null);
    }

    void DressUp()
    {
        SquareDiskCacheHelper.SetCanShowFloatingHintBubbleFromDress();
        Track("dress_up");
        NativeUtil.OpenDressUpPage(IntimateSquareFocusNode.PageName, "");
    }

    void Track(string action)
    {
        // A couple is reported as 2 with partner, score and greeting, the score being 0 when the
        // couple data is missing; a single user as 1 with empty values.
        if (IsCouple)
            IntimateSquareTrackHelper.ClickWidgetPageIntimateSquare(action, 2, UserRecord.PartnerId, UserRecord.CoupleInfo.Couple?.CoupleScore ?? 0, greetingText);
        else
            IntimateSquareTrackHelper.ClickWidgetPageIntimateSquare(action, 1, null, 0, null);
    }

    public override void OnClose()
    {
        base.OnClose();
        // The page time goes out in milliseconds: opened at 12.5 s and closed at 20.25 s gives
        // 7750.
        BusinessTrackHelper.PageTime(new BusinessTrackHelper.Builder()
            .SetPage(IntimateSquareFocusNode.PageName).SetDurationTime((long)Math.Round(((float)Time.Now - _startTime) * 1000)));
    }
}
