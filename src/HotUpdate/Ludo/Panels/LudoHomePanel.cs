/*
 * Shows the start screen and hands its clicks on: start, invite and introduce are reported through
 * Track first and then passed to LudoHomeNode. OnAwake hooks up the buttons and a repeating timer,
 * while SetData puts up a line of text at once and reports the view. Timer and SetData draw from
 * the same running index, and a stored flag decides whether the first-visit mark is visible.
 */
using App.Common.Localization;
using KivoroGame;
using Track = KivoroGame.LudoBusinessTrackHelper;

namespace KivoroFramework;

/// <summary>The way into a round, and now and then a word about what happens in one.</summary>
public class LudoHomePanel : LudoBasePanel<APP.LudoHomePanelRef, LudoHomeNode>
{
    const float IntervalTime = 4;

    static readonly string[] _introduceKeyArray =
    [
        "ludo_loadingpage_skill_gainprop", "ludo_loadingpage_skill_kill", "ludo_loadingpage_skill_time", "ludo_loadingpage_skill_back", "ludo_loadingpage_skill_steal",
        "ludo_loadingpage_skill_change", "ludo_loadingpage_skill_killhome", "ludo_loadingpage_skill_title", "ludo_loadingpage_skill_win",
    ];

    int _tipIndex;

    /// <summary>Until one has read how it is played.</summary>
    static bool WhetherOrNotToEnterLudoForTheFirstTime
    {
        // True while nothing is stored under this user's key; the property's own name is part of
        // that key, so renaming it would lose what was saved.
        get => SharePreferenceBridge.GetBoolean(DataManager.MyKey(nameof(WhetherOrNotToEnterLudoForTheFirstTime)), true);
        set => SharePreferenceBridge.SaveBoolean(DataManager.MyKey(nameof(WhetherOrNotToEnterLudoForTheFirstTime)), value);
    }

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(LudoHomeNode.OnReturnBtnClick);
        viewRef.BtnStart.OnClick.Add(_OnStartBtnClick);
        viewRef.BtnInvite.OnClick.Add(_OnInviteBtnClick);
        viewRef.BtnIntroduce.OnClick.Add(_OnIntroduceBtnClick);
        viewRef.BtnMusic.OnClick.Add(_OnMusicBtnClick);
        viewRef.FirstVisit.SetActive(WhetherOrNotToEnterLudoForTheFirstTime);
        this.Life.Every(IntervalTime, _UpdateIntroduceText);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _UpdateIntroduceText();
        Track.ShowLudoHomePanel();
    }

    void _OnStartBtnClick()
    {
        Track.ClickStartBtn();
        CurrentNode?.OnStartBtnClick();
    }

    void _OnInviteBtnClick()
    {
        Track.ClickInviteBtn();
        CurrentNode?.OnInviteBtnClick();
    }

    void _OnIntroduceBtnClick()
    {
        Track.ClickIntroduceBtn();
        LudoHomeNode.OnIntroduceBtnClick();
        // Opening the introduction is what ends the first visit, not seeing the panel; the mark is
        // hidden by hand since OnAwake reads the flag just once.
        WhetherOrNotToEnterLudoForTheFirstTime = false;
        viewRef.FirstVisit.SetActive(false);
    }

    static void _OnMusicBtnClick() => LudoVolumeCtr.ShowVolumeSettingPage("PageRumbalo", false);

    /// <summary>
    /// The index counts on and the remainder wraps it: with nine keys, 8 gives the last one and 9
    /// the first again.
    /// </summary>
    void _UpdateIntroduceText() => viewRef.IntroduceText.Text = LanguageManager.Instance.GetStringForKey(_introduceKeyArray[_tipIndex++ % _introduceKeyArray.Length]);
}
