using System;
using System.Collections.Generic;
using static KivoroFramework.NewUserMyImagePanel;

namespace KivoroFramework;

/// <summary>Leads through the questions, forth and back, and keeps the answers.</summary>
public class QuestionPages
{
    public const int Count = 4, Answers = 2;
    const float TurnAfter = .1f, LastTurnAfter = .2f;

    readonly Lifetime life;
    readonly OrderedDictionary<string, string> answers;
    readonly NewUserAnswerPageAnimationMono[] pages;
    bool isTurning;

    public QuestionPages(Lifetime life, OrderedDictionary<string, string> answers, CurveManager curves,
        params NewUserAnswerPageAnimationMono[] pages)
    {
        (this.life, this.answers, this.pages) = (life, answers, pages);
        for (int i = 0; i < Count; i++)
            pages[i].SetClickedCallback(SwitchAnswer, i + 1, ProgressState.First + i, curves);
    }

    public ProgressState Current { get; private set; }

    /// <summary>The questions have come.</summary>
    public bool IsFilled { get; private set; }

    /// <summary>Another page came: the next one, or the one before.</summary>
    public Action Next, Back;

    /// <summary>The last answer is given, and its page has faded.</summary>
    public Action Done;

    public static bool CanShow(List<NewUserMyImageModel.ResultItem> questions)
    {
        if (questions.Count == Count && questions.TrueForAll(q => q?.options?.Count == Answers))
            return true;
        YLog.Error($"the list of questions has {questions.Count}, not {Count} with {Answers} answers each");
        return false;
    }

    public bool Fill(List<NewUserMyImageModel.ResultItem> questions)
    {
        if (!CanShow(questions))
            return false;
        for (int i = 0; i < Count && !IsFilled; i++)
            pages[i].FillData(questions[i]);
        return IsFilled = true;
    }

    public void Reset()
    {
        answers.Clear();
        isTurning = false;
        Current = ProgressState.None;
        foreach (var page in pages)
            page.SceneObject.SetActive(false);
    }

    public void Begin()
    {
        Current = ProgressState.First;
        pages[0].SceneObject.SetActive(true);
        pages[0].PageEnterAnimation();
    }

    void SwitchAnswer(string question, NewUserMyImageModel.OptionsItem option, ProgressState page)
    {
        answers[question] = option.option_letter;
        if (isTurning || page != Current)
            return;
        isTurning = true;
        life.After(page == ProgressState.Fourth ? LastTurnAfter : TurnAfter, NextPage);
    }

    void NextPage()
    {
        var page = pages[(int)Current - 1];
        if (Current == ProgressState.Fourth)
        {
            page.PageExitAnimation(Done);
            return;
        }
        isTurning = false;
        page.SwitchExitAnimation();
        pages[(int)Current].SwitchEnterAnimation();
        Current++;
        Next();
    }

    public void GoBack()
    {
        if (isTurning || Current is < ProgressState.Second or > ProgressState.Fourth)
            return;
        string page = $"PageNewUserQuestion{(int)Current}";
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(page).SetActionID("return"));
        pages[(int)Current - 1].Back();
        Current--;
        pages[(int)Current - 1].Back();
        Back();
    }
}
