using App.Common.Localization;
using KivoroGame;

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

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnStart.OnClick.Add(() => CurrentNode.StartMatch());
        viewRef.BtnInvite.OnClick.Add(() => CurrentNode.InviteFriends());
        viewRef.BtnReturn.OnClick.Add(LudoMdu.Leave);
        viewRef.BtnMusic.OnClick.Add(LudoVolumeCtr.ShowVolumeSettingPage);
        this.Life.Every(IntervalTime, Next);
        Next();
    }

    void Next() => viewRef.IntroduceText.Text = LanguageManager.Instance.GetStringForKey(_introduceKeyArray[_tipIndex++ % _introduceKeyArray.Length]);
}
