/*
 * Drives what is seen during a round: a sliding number pad, a line of information or the countdown
 * for talking, with CurrentState telling which of them is current. SetState switches between them
 * and empties the pad for a new question. Keys of the pad and of the keyboard both end in
 * OnNumButtonClick, which edits strNum; that text goes to the server when it is confirmed, after a
 * pause in typing, or again through SayAgain. Update runs two clocks, m_fTime for the countdown
 * and m_endInputTime for the typing pause, and a negative value means that a clock stands still.
 */
using System.Globalization;
using System.Linq;
using App.Common.Localization;

namespace VoiceRooms;

/// <summary>While a round is on: the pad for one's answer, what the game has to say, and the time that is left to talk.</summary>
public class MedGamePlayingPanel : UIPanelViewRef<APP.MedGamePlayingPanelRef>
{
    public enum MyEnum { Answer, ShowInfo, CountDown }

    const string Page = "PageKivShowInRoom";
    const int MaxInputLength = 5;
    /// <summary>
    /// Times are in seconds. The pad slides between the heights -900 and 0, the countdown turns big
    /// below MinTime, and MaxInputTime is the pause after the last digit before it is sent
    /// unconfirmed.
    /// </summary>
    const float MinTime = 5, MaxInputTime = 2, Rising = 0.6f, Sinking = 0.5f, Hidden = -900, Shown = 0, BesideSkip = -215, Blinking = 0.25f;
    static readonly Color calm = new(0.3176471f, 0.9490196f, 0.8352941f), hurried = new(0.95f, 0.43f, 0);

    string strNum = "";
    float m_fTime = -1, m_endInputTime = -1;
    /// <summary>
    /// isAsking holds while the dialog about giving up is open, so that SetState knows it has one
    /// to close. isSaid is set by confirming as well as by giving up.
    /// </summary>
    bool isBig, isAsking, isSaid, hasGivenUp, isRebuildScheduled;

    public MyEnum CurrentState { get; private set; }

    static MedCore Core => MedCore.Instance;

    /// <summary>The open one, or a new one.</summary>
    public static MedGamePlayingPanel Open()
    {
        if (UIManager.Instance.GetUI<MedGamePlayingPanel>(UIType.MedGamePlayingPanel) is { } there && there != null)
            return there;
        UIManager.Instance.ShowUI(UIType.MedGamePlayingPanel);
        return UIManager.Instance.GetUI<MedGamePlayingPanel>(UIType.MedGamePlayingPanel);
    }

    public override void OnAwake()
    {
        base.OnAwake();
        // The name of a button's scene object is its key code, so renaming one in the layout
        // breaks its case in OnNumButtonClick.
        foreach (var key in viewRef.NumButtons.GetAllInChildren<Button>(true).Concat(viewRef.FuncButtons.GetAllInChildren<Button>(true)))
            key.OnClick.Add(() => OnNumButtonClick(key.SceneObject.Name));
        viewRef.SkipBut.OnClick.Add(SkipTalk);
        HideFlagPanel(true, true, true);
        viewRef.BingoShow.SceneObject.SetActive(false);
    }

    public void SetState(MyEnum state, float counttime)
    {
        var pad = viewRef.AnswerPanel.Transform;
        // Has to be read before CurrentState is overwritten, as it tells whether there is a pad to
        // slide away.
        bool wasPad = CurrentState == MyEnum.Answer && viewRef.AnswerPanel.ActiveSelf;
        CurrentState = state;
        // The question about giving up makes no sense once answering is over, so its dialog goes
        // with the state.
        if (isAsking && state != MyEnum.Answer)
        {
            isAsking = false;
            UIManager.Instance.CloseUI(UIType.CommonConfirmPanel2);
        }
        // An empty text keeps the panel hidden even in its own state; a later ShowInfo with a text
        // opens it.
        viewRef.ShowInfoPanel.SetActive(state == MyEnum.ShowInfo && viewRef.ShowInfoText.Text != "");
        viewRef.CountDownPanel.SetActive(state == MyEnum.CountDown);
        Tween.KillAll(pad);
        switch (state)
        {
            case MyEnum.Answer:
                Write("");
                SubmitBegin(false);
                (isSaid, hasGivenUp) = (false, false);
                viewRef.AnswerPanel.SetActive(true);
                Slide(Hidden, Shown, Rising);
                break;
            default:
                if (wasPad)
                    PutAway();
                break;
        }
        if (state != MyEnum.CountDown)
            return;
        m_fTime = counttime;
        // Comes before SetSkipButInfo, which returns at once while isBig is still set from the
        // countdown before.
        SetBig(false);
        // The total is the number of players who have answered. A player who has not gets the
        // disabled button from the start, as if already skipped; for a user without a character
        // GetMe gives null and the flag is false.
        SetSkipButInfo(0, Core.CharacterMgr.ListPlayer.Count(static player => player.HasAnswered), Core.CharacterMgr.GetMe() is { HasAnswered: false });
    }

    Tween Slide(float from, float to, float seconds)
    {
        var pad = viewRef.AnswerPanel.Rect;
        // Ends the slide before it, which SetTarget has tied to this rect, so that two tweens
        // don't pull at the same height.
        Tween.KillAll(pad);
        pad.AnchoredPosition = pad.AnchoredPosition with { Y = from };
        return Tween.Between(from, to, seconds, y => pad.AnchoredPosition = pad.AnchoredPosition with { Y = y }).SetEase(Ease.OutCubic).SetTarget(pad);
    }

    /// <summary>
    /// Starts from the present height, so a pad that is still rising turns back without a jump. It
    /// stays active while it sinks, and gone runs after it is hidden.
    /// </summary>
    void PutAway(System.Action gone = null) => Slide(viewRef.AnswerPanel.Rect.AnchoredPosition.Y, Hidden, Sinking).OnComplete(() =>
    {
        viewRef.AnswerPanel.SetActive(false);
        gone?.Invoke();
    });

    /// <summary>
    /// A false flag leaves its panel as it is rather than showing it, and CurrentState doesn't
    /// change.
    /// </summary>
    public void HideFlagPanel(bool isHideAnswer, bool isHideInfo, bool isHideCountDown)
    {
        if (isHideAnswer)
            viewRef.AnswerPanel.SetActive(false);
        if (isHideInfo)
            viewRef.ShowInfoPanel.SetActive(false);
        if (isHideCountDown)
            viewRef.CountDownPanel.SetActive(false);
    }

    public void SetBingoCount(int count)
    {
        viewRef.BingoShow.SceneObject.SetActive(count > 0);
        viewRef.BingoShow.Text = LanguageManager.Instance.StringFormat("kivshow_ingame_answering_bingocount", count.ToString());
        RebuildLayout();
    }

    public void ShowInfo(string info)
    {
        viewRef.ShowInfoText.Text = info;
        viewRef.ShowInfoPanel.SetActive(!string.IsNullOrEmpty(info));
    }

    public void HideInfo() => ShowInfo("");

    /// <summary>The last seconds.</summary>
    public void ShowBigCountDown(float minTime)
    {
        if (isBig)
            return;
        // A positive value restarts the clock from there. Update passes -1 because its own clock
        // is already running and should go on.
        if (minTime > 0)
            m_fTime = minTime;
        viewRef.CountDownPanel.SetActive(true);
        SetBig(true);
        MedCore.Vibrate(VibrateNativeService.VibrationLevel.Level5);
    }

    void SetBig(bool isOn)
    {
        isBig = isOn;
        viewRef.CountDownTime.SetActive(!isOn);
        viewRef.BigCountDownTime.SetActive(isOn);
        // The blinking loops without end, so it is stopped here in both directions: before a new
        // one starts and when the small countdown returns.
        Tween.KillAll(viewRef.BigCountDownTimeOutLine);
        if (!isOn)
            return;
        viewRef.BigCountDownTimeOutLine.Color = calm;
        viewRef.BigCountDownTimeOutLine.TweenColor(hurried, Blinking).SetLoops(-1, LoopKind.BackAndForth);
        HideSkipBut();
    }

    void HideSkipBut()
    {
        viewRef.SkipBut.SceneObject.SetActive(false);
        viewRef.SkipButDis.SetActive(false);
    }

    public void SetSkipButInfo(int skipped, int all, bool hasSkipped)
    {
        // Without this, a count arriving in the last seconds would bring back the button that
        // SetBig has hidden.
        if (isBig)
            return;
        viewRef.SkipText.Text = viewRef.SkipTextDis.Text = LanguageManager.Instance.StringFormat("kivshow_ingame_talking_button_skip", skipped.ToString(), all.ToString());
        bool isPlayer = Core.CharacterMgr.MyIsPlayers;
        viewRef.SkipBut.SceneObject.SetActive(isPlayer && !hasSkipped);
        viewRef.SkipButDis.SetActive(isPlayer && hasSkipped);
        // Whoever watches has nothing to skip beside it.
        viewRef.CountDownTime.Rect.AnchoredPosition = new(isPlayer ? BesideSkip : 0, 0);
        RebuildLayout();
    }

    /// <summary>Once in the next frame, however often it is asked for.</summary>
    public void RebuildLayout()
    {
        if (isRebuildScheduled)
            return;
        isRebuildScheduled = true;
        this.Life.AfterFrames(1, () =>
        {
            isRebuildScheduled = false;
            Layout.Rebuild((RectTransform)viewRef.IsPlayer.Transform.Parent);
        });
    }

    void Update()
    {
        // Whoever is asked whether to give up doesn't answer the quiz by the same key.
        bool isOpen = CurrentState == MyEnum.Answer && viewRef.AnswerPanel.ActiveSelf && !UIManager.Instance.GetUIIsOpenning(UIType.CommonConfirmPanel2);
        Input.HearsText = isOpen;
        if (isOpen)
            ReadKeys();
        // Runs before the return below, because the typing pause must be timed even when no
        // countdown is running.
        UpdateSubmit();
        if (m_fTime < 0)
            return;
        m_fTime -= Time.Delta;
        // The fraction is cut off: a step from 5.02 to 4.99 switches to the big countdown, which
        // then reads 4. The check of the state keeps a clock left over from talking from opening
        // it later.
        if (m_fTime < MinTime && !isBig && CurrentState == MyEnum.CountDown)
            ShowBigCountDown(-1);
        viewRef.CountDownText.Text = viewRef.BigCountDownText.Text = LanguageManager.Instance.StringFormat("global_content_general_countdown", ((int)System.Math.Max(0, m_fTime)).ToString());
    }

    void SubmitBegin(bool isTyping) => m_endInputTime = isTyping ? MaxInputTime : -1;

    /// <summary>What one types counts, also when one forgets to confirm it. The server knows what comes too late.</summary>
    void UpdateSubmit()
    {
        // The clock crosses zero once and then stays negative, so one pause sends at most one
        // answer. It is counted down before IsNumber is asked, so a text that is no number at that
        // moment is not sent until another digit restarts the clock.
        if (CurrentState == MyEnum.Answer && m_endInputTime >= 0 && (m_endInputTime -= Time.Delta) < 0 && IsNumber)
            Core.Net.SendAnswer(strNum, false, false);
    }

    /// <summary>What was said while the phone was out of reach has never arrived. Before the pad opens, it still holds what was said to the question before.</summary>
    public void SayAgain()
    {
        // isSaid goes along, so an answer that was typed but not confirmed is repeated as
        // unconfirmed.
        if (CurrentState == MyEnum.Answer && (hasGivenUp || IsNumber))
            Core.Net.SendAnswer(strNum, hasGivenUp, isSaid);
    }

    public override void OnClose()
    {
        base.OnClose();
        // Update sets this flag in each frame but stops with the panel, so it has to be cleared
        // here.
        Input.HearsText = false;
    }

    /// <summary>A keyboard is quicker than the pad.</summary>
    void ReadKeys()
    {
        foreach (char typed in Input.TypedText)
            if (char.IsAsciiDigit(typed))
                OnNumButtonClick(typed.ToString());
            else if (typed is '-' or '.' or ',' or '。')
                OnNumButtonClick(typed == '-' ? "LessBut" : "PointBut");
        if (Input.IsPressed(Key.Backspace))
            OnNumButtonClick("DeleteBut");
        if (Input.IsPressed(Key.Enter))
            OnNumButtonClick("OkBut");
    }

    /// <summary>
    /// The invariant culture makes '.' the point on any phone. "" and "-" are no numbers, while
    /// "3." is one.
    /// </summary>
    bool IsNumber => decimal.TryParse(strNum, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out _);

    void Write(string text) => viewRef.TextShow.Text = strNum = text;

    public void OnNumButtonClick(string key)
    {
        Core.SoundMgr.PlaySfxByKey("sound_med_like");
        MedCore.Vibrate(VibrateNativeService.VibrationLevel.Level1);
        switch (key)
        {
            // The limit of five includes sign and point, so "-1.25" is full. A second leading zero
            // is refused.
            case [>= '0' and <= '9'] when strNum.Length < MaxInputLength && !(key == "0" && strNum is "0" or "-0"):
                // A lone leading zero gives way to the digit: "0" and 7 become "7", "-0" and 7
                // become "-7".
                Write((strNum is "0" or "-0" ? strNum[..^1] : strNum) + key);
                SubmitBegin(true);
                break;
            // Needs something in front of it; after a bare minus a zero is put in, giving "-0.".
            case "PointBut" when strNum != "" && !strNum.Contains('.'):
                Write(strNum + (strNum == "-" ? "0." : "."));
                break;
            // The sign may also come after the digits: "12" becomes "-12". A second press doesn't
            // take it away again.
            case "LessBut" when !strNum.StartsWith('-') && strNum.Length < MaxInputLength:
                Write("-" + strNum);
                break;
            // Empties the whole text, not just the last character. A typing pause still running
            // then sends nothing, as "" is no number.
            case "DeleteBut":
                Write("");
                break;
            case "CancelBut":
                // Remembered now, so that GiveUp can tell whether the round has moved on while the
                // dialog was open.
                int turn = Core.TurnId;
                isAsking = true;
                UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "kivshow_ingame_answering_window_giveuptitle", "kivshow_ingame_answering_window_giveuptips",
                    (System.Action)(() => GiveUp(turn)), (System.Action)(() => isAsking = false), "kivshow_ingame_answering_button_giveup", "global_popupbutton_general_center_think");
                Track("answer_card", "give_up");
                break;
            case "OkBut" when IsNumber:
                isSaid = true;
                Core.Net.SendAnswer(strNum, false, true);
                Core.SoundMgr.PlaySfxByKey("sound_med_answer3");
                // The chat area changes after the pad has sunk out of sight, not while it is
                // moving.
                PutAway(static () => Core.VoiceRoomManager?.SettlementState(VoiceRoomManager.EChatAreaStyle.Default));
                Track("answer_card", "confirm");
                break;
            // Reached when the text is no number, such as "" or "-": the pad stays open and
            // nothing is sent.
            case "OkBut":
                YLog.Warning("请输入有效数字");
                break;
        }
    }

    /// <param name="turn">In which it was asked: one may think about it for longer than there is time.</param>
    void GiveUp(int turn)
    {
        isAsking = false;
        // The dialog can outlive the panel, the answering or the turn. In those cases a late yes
        // must not give up a question that the user was never asked about.
        if (this == null || CurrentState != MyEnum.Answer || turn != Core.TurnId)
            return;
        PutAway();
        isSaid = hasGivenUp = true;
        Core.Net.SendAnswer("", true, true);
        MedCore.CurMap.CamController.SetCameraState(MedCamController.CameraState.Default);
        Core.Med2DUIMachine.Enter(Med2DUIMachine.EStateType.Answering);
        Track("give_up_answer", "give_up");
    }

    void SkipTalk()
    {
        Core.Net.SkipTalk();
        BusinessTrackHelper.ClickCard(Card("skip_card").SetParam("duration_time", (int)(Time.Now - Core.DataMgr.TalkStart)));
    }

    static void Track(string card, string action) => BusinessTrackHelper.ClickDialog(Card(card).SetActionID(action));

    static BusinessTrackHelper.Builder Card(string card) => Core.GetCommonTrackParam(Page, Core.Net._panoramicInfo?.RoomRound).SetCard(card);
}
