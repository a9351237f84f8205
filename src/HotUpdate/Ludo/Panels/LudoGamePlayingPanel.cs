using App.Common.Localization;
using KivoroGame;

namespace KivoroFramework;

/// <summary>Over the board: whose turn it is, how long, and the way out.</summary>
public class LudoGamePlayingPanel : LudoBasePanel<APP.LudoGamePlayingPanelRef, LudoGamePlayingNode>
{
    LdCore Core => CurrentNode.Core;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturnCancel.OnClick.Add(() => CurrentNode.AskToLeave());
        this.Life.Hear<int, int>(MsgType.LudoTurnStart, OnTurn);
        this.Life.Hear(MsgType.LudoGameTurnEndAutoDice, viewRef.UnPlayCountDown.HideCountDown);
        this.Life.Hear<int, int>(MsgType.LudoKillByWalk, (by, hurt) => Say("ludo_gamepage_top_tips_someonebegethome", NameOf(by), NameOf(hurt)));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.UnPlayCountDown.HideCountDown();
        viewRef.UnPlayTurnText.Text = LanguageManager.Instance.GetStringForKey("ludo_gamepage_top_tips_begins");
    }

    string NameOf(int seat) => TextLooks.Plain(Core.LudoGameData.GetUser(seat)?.NickName ?? "");

    void OnTurn(int seat, int countdown)
    {
        viewRef.UnPlayCountDown.StartCountDown(countdown < 0 ? Core.LudoGameData.Environment.Logic.TurnCountDown : countdown, Core.IsTurnPlayerMe);
        if (Core.IsTurnPlayerMe)
            Say("ludo_gamepage_top_tip_yourturn");
        else
            Say("ludo_gamepage_top_tips_othersturn", NameOf(seat));
    }

    void Say(string key, params string[] names)
    {
        string text = LanguageManager.Instance.GetStringForKey(key);
        for (int i = 0; i < names.Length; i++)
            text = text.Replace($"%{i + 1}$s", names[i]).Replace("%s", names[i]);
        viewRef.UnPlayTurnText.Text = text;
    }

    /// <summary>The back key asks as the button does.</summary>
    public override bool OnEscape()
    {
        CurrentNode.AskToLeave();
        return true;
    }
}
