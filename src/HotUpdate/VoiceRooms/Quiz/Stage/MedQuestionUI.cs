/*
 * Runs the board through its phases. SetType starts the animator, the fades and, through Change,
 * the move of the question to the phase's Look. The host's text affects the question's height and
 * its ground, and since it may arrive after Talk has begun, SetTips applies both again a little
 * later. Begin must come before SetRound, or the number's slots stay empty.
 */
using System;
using System.Numerics;
using App.Common.Localization;

namespace VoiceRooms;

/// <summary>The board over the stage: which round, the question, the time, and what the host of the show adds. Each phase has its own look.</summary>
public class MedQuestionUI : UIItemViewRef<APP.QuestionBoardCanvasRef>
{
    /// <summary>
    /// The numbers are part of the animator's state names: SetActive plays "idle1" to "idle3", so
    /// the order matters.
    /// </summary>
    public enum QuestionType { None, Answer, ShowAll, Talk }

    /// <summary>How the question stands on the board.</summary>
    readonly record struct Look(Vector2 sizeDelta, float anchorPosY, float fontSize, float CharacterSpacing);

    const int FPS = 60;
    const float MaskAlpha = 0.84f;

    static readonly Look answer = new(new(520, 160), -6, 46, 0), showAll = new(new(520, 120), 0, 38, 1), talk = new(new(520, 104), 0, 35, 0);

    /// <summary>Where the question is while people talk: the more lines the host of the show needs, the higher.</summary>
    static readonly float[] txtQuestionY_Line = [0, 30, 44];

    MedAnswerTextManager digits;
    /// <summary>
    /// The board owns these copies and destroys each when another takes its slot.
    /// </summary>
    SceneObject currentTens, currentUnits;

    public QuestionType Type { get; private set; }

    /// <summary>
    /// Durations are counted in frames of a sixtieth of a second whatever the real frame rate: 50
    /// frames are about 0.83 s.
    /// </summary>
    static float GetTimeByFrame(int count) => count / (float)FPS;

    /// <param name="digits">Has the models for the round's number.</param>
    public void Begin(MedAnswerTextManager digits) => this.digits = digits;

    /// <summary>Back again, it stands as it did.</summary>
    public void SetActive(bool isActive)
    {
        // Switched on first, because an animator doesn't play on an inactive object.
        SceneObject.SetActive(isActive);
        if (isActive && Type != QuestionType.None)
            viewRef.ObjAnimator.Play("idle" + (int)Type, normalizedTime: 0);
    }

    public void SetType(QuestionType type)
    {
        // Setting the same phase again doesn't restart its animations.
        if (type == Type)
            return;
        var before = Type;
        // Set before the calls below, since ShowMask reads Type.
        Type = type;
        viewRef.TxtCountDown.SceneObject.SetActive(type == QuestionType.Answer);
        Fade(viewRef.TxtTips, type == QuestionType.Talk, type == QuestionType.Talk ? 50 : 10);
        ShowMask();
        switch (type)
        {
            case QuestionType.None:
                viewRef.ObjAnimator.Play("default", normalizedTime: 0);
                Fade(viewRef.TxtQuestion, false, 10);
                FadeNotice(false);
                break;
            // The question's visibility isn't touched here; ShowQuestionOrInfo decides between it
            // and the notice.
            case QuestionType.Answer:
                viewRef.ObjAnimator.Play("appear1", normalizedTime: 0);
                Change(answer, 20);
                break;
            case QuestionType.ShowAll:
                // Only the answers have been waited for.
                viewRef.ObjAnimator.Play(before == QuestionType.Answer ? "appear2" : "idle2", normalizedTime: 0);
                ShowQuestionOrInfo(true);
                Change(showAll, 10);
                break;
            case QuestionType.Talk:
                viewRef.ObjAnimator.Play("appear3", normalizedTime: 0);
                ShowQuestionOrInfo(true);
                Change(talk with { anchorPosY = TalkY }, 50);
                break;
        }
    }

    /// <summary>What the host of the show says stands on a ground of its own.</summary>
    void ShowMask()
    {
        Tween.KillAll(viewRef.MaskQuestion);
        // The ground is visible only in Talk and with a text; otherwise it fades to nothing.
        viewRef.MaskQuestion.TweenAlpha(Type == QuestionType.Talk && viewRef.TxtTips.Text != "" ? MaskAlpha : 0, GetTimeByFrame(10));
    }

    void Change(Look look, int frames)
    {
        var question = viewRef.TxtQuestion;
        // Starting from the present values lets a new change take over from an unfinished one
        // without a jump.
        var (size, y, font, spacing) = (question.Rect.Size, question.Rect.AnchoredPosition.Y, question.LargestSize, question.CharacterSpacing);
        Tween.KillAll(question.Rect);
        // The tween is tied to the Rect while Fade uses the text itself, so killing one leaves the
        // other running. Alignment waits for the end, as the number of lines depends on the final
        // size and font: only an answer question of several lines goes to the left.
        Tween.Between(0f, 1f, GetTimeByFrame(frames), t =>
        {
            question.Rect.SizeDelta = Vector2.Lerp(size, look.sizeDelta, t);
            question.Rect.AnchoredPosition = question.Rect.AnchoredPosition with { Y = float.Lerp(y, look.anchorPosY, t) };
            (question.LargestSize, question.CharacterSpacing) = (float.Lerp(font, look.fontSize, t), float.Lerp(spacing, look.CharacterSpacing, t));
        }).SetEase(Ease.OutQuad).SetTarget(question.Rect).OnComplete(() => question.Align = Type == QuestionType.Answer && question.Layout.Lines.Count > 1 ? TextAlign.Left : TextAlign.Center);
    }

    /// <summary>
    /// One line gives 30, two give 44, and five are clamped to the last entry, 44 too. A text whose
    /// layout has no lines yet counts as one; without a text the height is 0.
    /// </summary>
    float TalkY => viewRef.TxtTips.Text == "" ? 0 : txtQuestionY_Line[Math.Clamp(viewRef.TxtTips.Layout.Lines.Count, 1, txtQuestionY_Line.Length - 1)];

    /// <param name="countdown">Below 0 there is none.</param>
    public void SetCountdown(int countdown) => viewRef.TxtCountDown.Text = countdown < 0 ? "" : LanguageManager.Instance.StringFormat("global_content_general_countdown", countdown.ToString());

    public void SetRound(int roundNum)
    {
        // Keeps each part within 0 to 9: 7 becomes 0 and 7, and 120 is shown as 99.
        int number = Math.Clamp(roundNum, 0, 99);
        Put(ref currentTens, viewRef.SlotRoundNum01, number / 10);
        Put(ref currentUnits, viewRef.SlotRoundNum02, number % 10);
    }

    void Put(ref SceneObject digit, Transform slot, int value)
    {
        if (digit != null)
            Destroy(digit);
        // The value is an index, so digitPrefabs needs ten places, 0 to 9. A model that is missing
        // leaves the slot empty.
        digit = digits?.digitPrefabs[value].Alive() is { } model ? Instantiate(model, slot) : null;
    }

    public void SetQuestion(string question) => viewRef.TxtQuestion.Text = TextLooks.Plain(question) ?? "";

    public void SetTips(string tips)
    {
        viewRef.TxtTips.Text = TextLooks.Plain(tips) ?? "";
        // The delay equals the 50 frames that the move into Talk takes, so a text set together
        // with that phase doesn't cut the move short.
        if (viewRef.TxtTips.Text != "")
            this.Life.After(GetTimeByFrame(50), UpdateTalkQuestion);
    }

    /// <summary>The question makes room for what the host of the show says.</summary>
    void UpdateTalkQuestion()
    {
        // The phase may have changed during the delay, and another phase's look must not be
        // overwritten.
        if (Type != QuestionType.Talk)
            return;
        Change(talk with { anchorPosY = TalkY }, 10);
        ShowMask();
    }

    /// <summary>First that one comes, then the question.</summary>
    public void ShowQuestionOrInfo(bool showQuestion)
    {
        // The question fades in over 10 frames but leaves in none, so it is gone while the notice
        // is still coming.
        Fade(viewRef.TxtQuestion, showQuestion, showQuestion ? 10 : 0);
        FadeNotice(!showQuestion);
    }

    void FadeNotice(bool isShown)
    {
        Fade(viewRef.TxtQuestionComing, isShown, isShown ? 10 : 8);
        Fade(viewRef.TxtQuestionComingTips, isShown, isShown ? 10 : 8);
    }

    static void Fade(Graphic text, bool isShown, int frames)
    {
        // Without this an earlier fade could go on and undo the new one.
        Tween.KillAll(text);
        text.TweenAlpha(isShown ? 1 : 0, GetTimeByFrame(frames));
    }
}
