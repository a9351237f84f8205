/*
 * Shows the state of the turn over the board: the clock, a line of text and how far each player
 * has come. OnAwake subscribes to the game's messages, and SetData puts up the first view. OnTurn
 * starts the clock and OnThrow stops it; both drop an open item choice, which is handled in the
 * other parts of the class. Text goes through Say, which also makes the line visible.
 */
using System.Collections.Generic;
using App.Common.Localization;
using KivoroGame;

namespace KivoroFramework;

/// <summary>Over the board: whose turn it is, how long, and the way out.</summary>
public partial class LudoGamePlayingPanel : LudoBasePanel<APP.LudoGamePlayingPanelRef, LudoGamePlayingNode>
{
    /// <summary>
    /// One head for each colour, made when first needed and used again, so ShowWays may run as
    /// often as it likes.
    /// </summary>
    readonly Dictionary<FlyingColor, LudoAvatarSliderItem> ways = [];

    LdCore Core => CurrentNode.Core;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturnCancel.OnClick.Add(() => CurrentNode.AskToLeave());
        viewRef.LudoAvatarSliderRoundImgCommon.SceneObject.SetActive(false);
        AwakeProps();
        AwakeTalk();
        this.Life.Hear<int, int>(MsgType.LudoTurnStart, OnTurn);
        this.Life.Hear(MsgType.LudoGameTurnEndAutoDice, OnThrow);
        this.Life.Hear(MsgType.LudoGameStartLoadOk, ShowWays);
        // A colour whose head isn't made yet is skipped; ShowWays sets its place when it makes it.
        this.Life.Hear<FlyingColor, int, int>(MsgType.PlayerLessCount, (color, less, all) => ways.GetValueOrDefault(color)?.UpdateValue(less, all));
        this.Life.Hear<int, int>(MsgType.LudoKillByWalk, (by, hurt) =>
        {
            if (Data.IsMe(hurt))
                Say("ludo_gamepage_top_tips_youbegethome", NameOf(by));
            else if (Data.IsMe(by))
                Say("ludo_gamepage_top_tip_letonegohome", NameOf(hurt));
            else
                Say("ludo_gamepage_top_tips_someonebegethome", NameOf(by), NameOf(hurt));
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.UnPlayCountDown.HideCountDown();
        Say("ludo_gamepage_top_tips_begins");
        ShowWays();
        InitPropList();
        ShowMicrophone(!Room.IsMute);
    }

    /// <summary>How far each one has come.</summary>
    void ShowWays()
    {
        // SetData may come before the pawns do. LudoGameStartLoadOk then calls this again.
        if (!Core.HasPawns)
            return;
        foreach (var pawn in Core.CharacterMgr.listPlayer)
        {
            if (!ways.TryGetValue(pawn.TypeColor, out var way))
            {
                var model = viewRef.LudoAvatarSliderRoundImgCommon.SceneObject;
                var head = EngineObject.Instantiate(model);
                head.Transform.SetParent(model.Transform.Parent, false);
                head.SetActive(true);
                ways.Add(pawn.TypeColor, way = head.Get<LudoAvatarSliderItem>());
            }
            way.SetData(pawn.RoomUserInfo, pawn.TypeColor);
            // Spaces left and spaces in all: 14 of 56 puts the head at 0.75 of the way.
            way.UpdateValue(pawn.GetLessMapCount(), Core.Map.OneLineCount);
        }
        // One's own head lies above the others.
        if (Core.CharacterMgr.GetPlayerIsMe() is { } me)
            ways[me.TypeColor].Transform.SetLast();
    }

    /// <summary>The number says the rest.</summary>
    void OnThrow()
    {
        viewRef.UnPlayCountDown.HideCountDown();
        viewRef.UnPlayHangPoint.SetActive(false);
        Unchoose(PropBackType.AutoTime);
        // Needed although Unchoose calls it too, because that returns early when nothing was
        // chosen.
        ShowProps();
    }

    string NameOf(int seat) => TextLooks.Plain(Core.LudoGameData.GetUser(seat)?.NickName ?? "");

    void OnTurn(int seat, int countdown)
    {
        // A negative countdown means the configured length of a turn; 0 is taken as it is.
        viewRef.UnPlayCountDown.StartCountDown(countdown < 0 ? CurrentNode.LudoMdu.Model.LudoEnvironmentInfo.Logic.TurnCountDown : countdown, Data.IsMyTurn);
        if (Data.IsMyTurn)
            Say("ludo_gamepage_top_tip_yourturn");
        else
            Say("ludo_gamepage_top_tips_othersturn", NameOf(seat));
        Unchoose(PropBackType.AutoTime);
        ShowProps();
    }

    void Say(string key, params string[] names)
    {
        string text = LanguageManager.Instance.GetStringForKey(key);
        // The first name fills %1$s and every plain %s, so a text with two names has to number its
        // places for the second to appear.
        for (int i = 0; i < names.Length; i++)
            text = text.Replace($"%{i + 1}$s", names[i]).Replace("%s", names[i]);
        viewRef.UnPlayTurnText.Text = text;
        viewRef.UnPlayHangPoint.SetActive(true);
    }

    /// <summary>The back key asks as the button does.</summary>
    public override bool OnEscape()
    {
        CurrentNode.AskToLeave();
        return true;
    }
}
