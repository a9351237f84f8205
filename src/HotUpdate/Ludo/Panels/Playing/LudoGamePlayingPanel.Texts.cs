/*
 * Puts game events into words for the line at the top of the board, with a vibration when the
 * player themselves is hit. InitTextEvents subscribes the handlers; each one picks a key by who
 * acts and who is hit, Text fills in the names, and FillBothTurnText hands the result to Tips at
 * one of its levels. The wording for aimed props comes from propTexts, which is read both while
 * targets are chosen and when the effect lands. Two flags outlive a single message: one holds back
 * the turn text, the other keeps a gained prop from being told twice. OnClose puts both back.
 */
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;
using Bot = Kivoro.Ludogame.Protobuf.IMGameBotChooseProp;
using Level = VibrateNativeService.VibrationLevel;

namespace KivoroFramework;

// One short text at a time, at the top: whose turn it is, what somebody is about to do, and whom it has hit.
public partial class LudoGamePlayingPanel
{
    /// <summary>What is said about using a thing: by whoever chooses, by whom it is meant for, and by everybody else.</summary>
    /// <param name="Choosing">As long as not all are chosen.</param>
    /// <param name="Chosen">One's own choice.</param>
    /// <param name="Mine">Somebody else thinks of oneself.</param>
    /// <param name="Others">Somebody else thinks of others.</param>
    /// <param name="HitTitle">For whom it has hit, with a line that says how.</param>
    readonly record struct PropTexts(string Choosing, string Chosen, string Mine, string Others, string HitTitle, string HitMe, string HitOthers);

    const string GoHome = "ludo_gamepage_title_gohome";
    /// <summary>
    /// Values of BizType in a robot's message: with Picked only the prop is announced, with Aimed
    /// its targets are told too.
    /// </summary>
    const int Picked = 1, Aimed = 2;

    /// <summary>
    /// Looked up by prop id. A prop without a row gets no text, neither while it is aimed nor when
    /// it hits, because both readers return quietly when the lookup fails.
    /// </summary>
    static readonly Dictionary<int, PropTexts> propTexts = new()
    {
        [LdSkillMgr.Rollback] = new("ludo_gamepage_top_tips_chooseoneback", "ludo_gamepage_top_tips_backsomeone", "ludo_gamepage_top_tips_youwillbebacked", "ludo_gamepage_top_tips_tobebacked",
            "ludo_gamepage_props_name_back", "ludo_gamepage_top_tips_confirm_youbebacked", "ludo_gamepage_top_tips_confirm_bebacked"),
        [LdSkillMgr.Steal] = new("ludo_gamepage_top_tips_chooseonesteal", "ludo_gamepage_top_tips_stealsomeone", "ludo_gamepage_top_tips_youwillbestealed", "ludo_gamepage_top_tips_tobestealed",
            "ludo_gamepage_props_name_steal", "ludo_gamepage_top_tips_confirm_youbestealed", "ludo_gamepage_top_tips_confirm_bestealed"),
        [LdSkillMgr.Kill] = new("ludo_gamepage_top_tips_chooseonegohome", "ludo_gamepage_top_tips_letsomeonegohome", "ludo_gamepage_top_tips_youwillbegethome", "ludo_gamepage_top_tips_tobegethome",
            GoHome, "ludo_gamepage_top_tips_confirm_youbegethome", "ludo_gamepage_top_tips_confirm_begethome"),
        [LdSkillMgr.Swap] = new("ludo_gamepage_top_tips_chooseonechange", "ludo_gamepage_top_tips_changetwo", "ludo_gamepage_top_tips_youbechanged", "ludo_gamepage_top_tips_tobechanged",
            "ludo_gamepage_props_name_change", "ludo_gamepage_top_tips_confirm_youbeexchanged", "ludo_gamepage_top_tips_confirm_exchange"),
    };

    /// <summary>Not while what one has confirmed is being shown: until then nothing is said about the turn.</summary>
    bool IsCanCheckTurnTextAfterMySelectPropEnd = true;

    /// <summary>
    /// Set by the first toast and put back only in OnClose, so it holds for as long as the panel
    /// stays open.
    /// </summary>
    bool IsDoneToastChosenPrepareProp;

    LudoTipsCtrl Tips => LudoMdu.CtrlGroup.LudoTipsCtrl;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>With as many names as the text has room for.</summary>
    static string Text(string key, params string[] names)
    {
        // The call with the key alone binds to the overload above, so this doesn't call itself.
        // Numbered places are filled by position: "%1$s, %2$s" with A and B gives "A, B". A bare
        // %s is replaced everywhere by the first name, so a text with two different names needs
        // the numbered form.
        string text = Text(key);
        for (int i = 0; i < names.Length; i++)
            text = text.Replace($"%{i + 1}$s", names[i]).Replace("%s", names[i]);
        return text;
    }

    /// <summary>
    /// An empty seat gives an empty name instead of failing.
    /// </summary>
    static string NameOf(int seat) => TextLooks.Plain(GetMemberByPlayerSeat(seat)?.UserInfo.NickNameBySplit ?? "");

    /// <summary>How loudly something is said: a headline, one line that grows quiet, or one that stands.</summary>
    public enum TextLevel { None, P0, P1, P2 }

    /// <param name="finalTextAfterKey">What remains of a headline.</param>
    void FillBothTurnText(TextLevel level, string titleTextAfterKey, string describeAfterKey, string finalTextAfterKey)
    {
        // Only P0 uses the title and the final text; P1 and P2 show the description alone, and
        // None shows nothing.
        if (level == TextLevel.P0)
            Tips.ShowTipP0(titleTextAfterKey, describeAfterKey, finalTextAfterKey);
        else if (level == TextLevel.P1)
            Tips.ShowTipP1(describeAfterKey);
        else if (level == TextLevel.P2)
            Tips.ShowTipP2(describeAfterKey);
    }

    void ShowTipP2(string key, params string[] names) => FillBothTurnText(TextLevel.P2, "", Text(key, names), "");

    public void PlayHurtVibrate(Level level) => LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(level);

    void InitTextEvents()
    {
        this.Life.Hear<bool, int, List<int>>(MsgType.LudoItemInPlaying, OnReceiveShowPropHurtImage);
        this.Life.Hear<int, int>(MsgType.LudoKillByWalk, OnReceiveShowPropHurtImageByWalk);
        this.Life.Hear<PropItem, PropBackType>(MsgType.MySelectPropEnd, OnReceiveMySelectPropEnd);
        this.Life.Hear<PropItem>(MsgType.LudoManualChosenPrepareProp, OnReceiveManualChosenPrepareProp);
    }

    void OnReceiveMySelectPropEnd(PropItem prop, PropBackType backType)
    {
        // Turns the light on again that OnReceiveMySelectPropEnter has put out. That happens even
        // while the flag holds back the turn text.
        SetBgImage(true);
        if (IsCanCheckTurnTextAfterMySelectPropEnd)
            GetTurnTextAfterKeyForWhoseTurn();
    }

    public void GetTurnTextAfterKeyForWhoseTurn()
    {
        if (GetCurrentTurnMember() is not { } member)
            return;
        // Others' turns get the line that grows quiet. On one's own turn, a state whose countdown
        // goes on chooses its own words; otherwise the headline mentions props only if one has
        // some.
        if (!member.IsMe)
            FillBothTurnText(TextLevel.P1, "", IsWhoseTurnAfterKey(), "");
        else if (UIMachine?.GetCurState() is LudoPlayingUIPropUnSelectState { IsGoOnCountDown: true } goesOn)
            goesOn.CheckGoOnDiceToast();
        else
            FillBothTurnText(TextLevel.P0, Text("ludo_gamepage_top_title_yourturn"), Text(IsIHavePropList() ? "ludo_gamepage_top_tips_throworprops" : "ludo_illustrate_gamerule_subtitle_throw"), IsYourTurnAfterKey());
    }

    /// <summary>One has used something, and still has the dice.</summary>
    public void GetTurnTextAfterKeyForDiceBegin()
    {
        // The same line serves as description and as what remains, so it still stands when the
        // headline has gone.
        if (IsMyTurn())
            FillBothTurnText(TextLevel.P0, Text("ludo_illustrate_gamerule_subtitle_throw"), Text("ludo_gamepage_top_tips_usepropsthrow"), Text("ludo_gamepage_top_tips_usepropsthrow"));
    }

    static string IsYourTurnAfterKey() => Text("ludo_gamepage_top_tip_yourturn");

    static string IsWhoseTurnAfterKey() => Text("ludo_gamepage_top_tips_othersturn", NameOf(Data.turnPlayerSeat));

    void WhoIsUsingPropAfterKey(string name, PropItem prop) => ShowTipP2("ludo_gamepage_top_tips_usingprop", name, Text(prop.NameKey));

    /// <summary>While somebody chooses whom to use it on.</summary>
    public void FillWillReturnTextAfterKeyWhenChoose(PropItem prop, IReadOnlyList<int> targets)
    {
        if (prop == null || !propTexts.TryGetValue(prop.PropId, out var texts))
            return;
        // Complete means exactly as many targets as the prop takes.
        bool isComplete = targets.Count == Data.ItemSelectNum(prop.PropId);
        // True sorts after false, so descending order puts oneself first, and the others keep the
        // order they were chosen in. With oneself on seat 0, targets [2, 0] become "me" and then
        // the name of seat 2.
        string[] names = [.. targets.OrderByDescending(Data.IsMe).Select(seat => Data.IsMe(seat) ? Text("ludo_avatar_name_me") : NameOf(seat))];
        // For a prop that takes two, whoever is on turn is asked to choose at none, to choose one
        // more at one, and reads both names at two. Onlookers read only which prop is being used
        // until the choice is complete. If they are among the targets themselves, the text
        // addresses them and names just the other targets.
        if (IsMyTurn() && !isComplete && targets.Count > 0)
            ToastChooseOneMore();
        else if (IsMyTurn())
            ShowTipP2(isComplete ? texts.Chosen : texts.Choosing, isComplete ? names : []);
        else if (!isComplete)
            WhoIsUsingPropAfterKey(NameOf(Data.turnPlayerSeat), prop);
        else if (targets.Any(Data.IsMe))
            ShowTipP2(texts.Mine, [.. targets.Where(seat => !Data.IsMe(seat)).Select(NameOf)]);
        else
            ShowTipP2(texts.Others, names);
    }

    void ToastChooseOneMore() => ShowTipP2("ludo_gamepage_top_tips_chooseonemore");

    /// <summary>It happens.</summary>
    void FillHurtTextAfterKey(int skill, IReadOnlyList<int> targets)
    {
        if (!propTexts.TryGetValue(skill, out var texts) || targets.Count == 0)
            return;
        // Whoever isn't hit gets a plain line, without vibration or headline.
        if (!targets.Any(Data.IsMe))
        {
            ShowTipP2(texts.HitOthers, [.. targets.Select(NameOf)]);
            return;
        }
        PlayHurtVibrate(Level.Level4);
        // One's own name is left out, since this text speaks to the reader; it is empty of names
        // when nobody else was hit.
        string how = Text(texts.HitMe, [.. targets.Where(seat => !Data.IsMe(seat)).Select(NameOf)]);
        FillBothTurnText(TextLevel.P0, Text(texts.HitTitle), how, how);
    }

    void OnReceiveShowPropHurtImage(bool isVisible, int skill, List<int> seats)
    {
        SwitchPropExpandBtn(false);
        if (isVisible)
        {
            // The clock rests while the hit is shown. The later message with isVisible false takes
            // the path below, which starts it again if a skill was used.
            PauseCountDown();
            FillHurtTextAfterKey(skill, seats);
            return;
        }
        // From here on the turn may be spoken of again; ShowTurnPlayer sets the same flag.
        IsCanCheckTurnTextAfterMySelectPropEnd = true;
        // Skill 0 leaves the countdown as it is.
        if (skill != 0)
        {
            // Whoever has used something has all their time again, for the dice.
            SetRemainingCountDownSecondsNumber(-1);
            StartCountDown();
        }
        // For a robot's turn the line is given as P2, so it stands rather than growing quiet.
        if (GetCurrentTurnMember() is { PlayerInfo.isBot: true })
            FillBothTurnText(TextLevel.P2, "", IsWhoseTurnAfterKey(), "");
        ExitProSelectState();
    }

    /// <summary>Somebody has come to a space where another one stood.</summary>
    void OnReceiveShowPropHurtImageByWalk(int promoterPlayerSeat, int hurtPlayerSeat)
    {
        // Both seats must be taken, otherwise nothing is said.
        if (GetMemberByPlayerSeat(promoterPlayerSeat) is { } promoter && GetMemberByPlayerSeat(hurtPlayerSeat) is { } hurt)
            FillHurtTextByWallKill(promoter, hurt);
    }

    void FillHurtTextByWallKill(AvatarProfileMemberModel promoter, AvatarProfileMemberModel hurt)
    {
        var (who, whom) = (TextLooks.Plain(promoter.UserInfo.NickNameBySplit), TextLooks.Plain(hurt.UserInfo.NickNameBySplit));
        // Three views of one event: the one who hit, the one who was hit, and the onlookers. Only
        // the one who was hit feels it and gets a headline, after which the line about whose turn
        // it is remains.
        if (promoter.IsMe)
            ShowTipP2("ludo_gamepage_top_tip_letonegohome", whom);
        else if (hurt.IsMe)
        {
            PlayHurtVibrate(Level.Level4);
            FillBothTurnText(TextLevel.P0, Text(GoHome), Text("ludo_gamepage_top_tips_youbegethome", who), IsWhoseTurnAfterKey());
        }
        else
            ShowTipP2("ludo_gamepage_top_tips_someonebegethome", who, whom);
    }

    void FillAddNewPropTurnText(int seat, int prop)
    {
        // An unknown prop or an empty seat is passed over without a text.
        if (Data.GetItemData(prop) is not { } row || GetMemberByPlayerSeat(seat) is not { } member)
            return;
        if (member.IsMe)
            ShowTipP2("ludo_gamepage_top_tips_gainaprop", Text(row.NameKey));
        else
            ShowTipP2("ludo_gamepage_top_tips_someonegainprop", NameOf(seat), Text(row.NameKey));
    }

    /// <summary>Chosen by oneself, or for oneself at the last moment: it is told once.</summary>
    void OnReceiveManualChosenPrepareProp(PropItem prop)
    {
        if (IsDoneToastChosenPrepareProp || prop == null)
            return;
        // Set only after the null check, so a message without a prop doesn't use up the one toast.
        IsDoneToastChosenPrepareProp = true;
        ShowTipP2("ludo_gamepage_top_tips_gainaprop", Text(prop.NameKey));
    }

    /// <summary>Robots think aloud. What the board shows of it is the board's.</summary>
    void OnReceivedGameBotChoosePropAction(Bot.Message told)
    {
        if (Data.GetItemData(told.PropId) is not { } prop)
            return;
        // A picked prop is announced under the name found by Uid, and nothing is said if no member
        // has it. For an aimed one, the name comes from the seat on turn.
        if (told.BizType == Picked && GetMemberByUserId(told.Uid) is { } robot)
            WhoIsUsingPropAfterKey(TextLooks.Plain(robot.UserInfo.NickNameBySplit), prop);
        else if (told.BizType == Aimed)
            FillWillReturnTextAfterKeyWhenChoose(prop, told.TargetPlayerSeats);
    }
}
