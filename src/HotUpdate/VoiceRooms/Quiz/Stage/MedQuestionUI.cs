using System;
using App.Common.Localization;

namespace VoiceRooms;

/// <summary>The board over the stage: which round, the question, the time, and what the host of the show adds.</summary>
public class MedQuestionUI : Behaviour
{
    public enum QuestionType { None, Answer, ShowAll, Talk }

    const float Fading = 10 / 60f, TipHeight = 34;

    public Label TxtQuestion, TxtCountDown, TxtQuestionComing, TxtTips, TxtRound;
    public SceneObject Board;

    public QuestionType Type { get; private set; }

    void Awake() => Show(QuestionType.None);

    public void SetType(QuestionType type)
    {
        if (type != Type)
            Show(type);
    }

    void Show(QuestionType type)
    {
        Type = type;
        Board.SetActive(type != QuestionType.None);
        TxtCountDown.SceneObject.SetActive(type == QuestionType.Answer);
        TxtTips.SceneObject.SetActive(type == QuestionType.Talk);
        if (type is QuestionType.ShowAll or QuestionType.Talk)
            ShowQuestionOrInfo(true);
        Place();
    }

    void Place() => TxtQuestion.Transform.LocalPosition = TxtQuestion.Transform.LocalPosition with { Y = Type == QuestionType.Talk && TxtTips.Text != "" ? TipHeight : 0 };

    /// <param name="countdown">Below 0 there is none.</param>
    public void SetCountdown(int countdown) => TxtCountDown.Text = countdown < 0 ? "" : LanguageManager.Instance.StringFormat("global_content_general_countdown", countdown.ToString());

    public void SetRound(int roundNum) => TxtRound.Text = Math.Clamp(roundNum, 0, 99).ToString();

    public void SetQuestion(string question) => TxtQuestion.Text = question ?? "";

    public void SetTips(string tips)
    {
        TxtTips.Text = tips ?? "";
        Place();
    }

    /// <summary>First that one comes, then the question.</summary>
    public void ShowQuestionOrInfo(bool showQuestion)
    {
        Fade(TxtQuestion, showQuestion);
        Fade(TxtQuestionComing, !showQuestion);
    }

    static void Fade(Label text, bool isShown)
    {
        Tween.KillAll(text);
        text.TweenAlpha(isShown ? 1 : 0, Fading);
    }
}
