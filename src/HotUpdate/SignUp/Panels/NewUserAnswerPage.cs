/*
 * Shows one question, takes the answer and moves the page in and out. The owner calls
 * SetClickedCallback and FillData first, then the animations; a chosen toggle goes through
 * Switched to the owner's callback. _slidingPositionState holds the place the page stands at or is
 * heading for: Slide sets it, and Back counts on from it. NewUserAnswerToggleMono keeps what
 * belongs to one toggle.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

using Item = NewUserMyImageModel.OptionsItem;
using State = NewUserMyImagePanel.ProgressState;

/// <summary>A question and its two answers. Pages come from the right and go to the left.</summary>
public class NewUserAnswerPageAnimationMono : Behaviour
{
    /// <summary>
    /// The order counts: Back adds 1 to go right, and Slide turns the value into a position, (to -
    /// 1) × Aside, so -Aside, 0 or +Aside.
    /// </summary>
    enum Place { Left, Center, Right }

    /// <summary>
    /// Wide is the least distance aside. With a reference height of 1600, a window of 900 × 2000 is
    /// 720 units wide, so 750 counts; one of 2000 × 1000 is 3200 wide, and that counts.
    /// </summary>
    const float Wide = 750, SlideSeconds = .5f, FadeSeconds = .3f;

    public Label QuestionText;
    public ToggleGroup AnswerContentToggleGroup;
    public Toggle AnswerOneToggle, AnswerTwoToggle;

    [Runtime] Action<string, Item, State> _switchAnswerCallback;
    [Runtime] int pageTrackIndex = 1;
    [Runtime] CurveManager _curve;
    [Runtime] Place _slidingPositionState = Place.Right;
    [Runtime] string _questionId;
    [Runtime] State CurrentProgressState;
    [Runtime] readonly List<NewUserAnswerToggleMono> _toggleItemsList = [];

    RectTransform Rect => (RectTransform)Transform;

    string PageName => "PageNewUserQuestion" + pageTrackIndex;

    /// <summary>Out of sight, in windows of any width.</summary>
    static float Aside => MathF.Max(Wide, Screen.Width * UIManager.Instance.CanvasScaler.ReferenceSize.Y / Screen.Height);

    public void SetClickedCallback(Action<string, Item, State> answered, int page, State state, CurveManager curves) =>
        (_switchAnswerCallback, pageTrackIndex, CurrentProgressState, _curve) = (answered, page, state, curves);

    public void FillData(NewUserMyImageModel.ResultItem question)
    {
        QuestionText.Text = question.question_text;
        _questionId = question.question_id;
        _toggleItemsList.Clear();
        Toggle[] toggles = [AnswerOneToggle, AnswerTwoToggle];
        // Exactly two options are needed. With null or another number both toggles are hidden and
        // no answer can be given.
        bool isWhole = question.options?.Count == toggles.Length;
        AnswerContentToggleGroup.AllowSwitchOff = true;
        for (int i = 0; i < toggles.Length; i++)
        {
            toggles[i].SceneObject.SetActive(isWhole);
            if (!isWhole)
                continue;
            var answer = toggles[i].SceneObject.GetOrAdd<NewUserAnswerToggleMono>();
            answer.InitText(toggles[i], i, question.options[i], false);
            // The page can be filled again; an old listener left here would report a second
            // answer.
            toggles[i].OnValueChanged.RemoveAll();
            toggles[i].OnValueChanged.Add(on => Switched(answer, on));
            _toggleItemsList.Add(answer);
        }
    }

    void Switched(NewUserAnswerToggleMono answer, bool isOn)
    {
        answer.SetSelected(isOn);
        if (!isOn)
            return;
        // From now on a tap on the chosen toggle can't switch it off; only the other one can
        // replace it.
        AnswerContentToggleGroup.AllowSwitchOff = false;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(PageName).SetActionID(answer.Model.option_letter));
        _switchAnswerCallback?.Invoke(_questionId, answer.Model, CurrentProgressState);
    }

    public void ClearToggleData()
    {
        // Must come first: a group that forbids switching off would keep one toggle on. Setting
        // IsOn leads to Switched, which only recolours the text when a toggle goes off.
        AnswerContentToggleGroup.AllowSwitchOff = true;
        foreach (var answer in _toggleItemsList)
            answer.Toggle.IsOn = false;
    }

    public void PageEnterAnimation()
    {
        ClearToggleData();
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = 0 };
        _slidingPositionState = Place.Center;
        Fade(0, 1, null);
        Exposed();
    }

    public void PageExitAnimation(Action then) => Fade(1, 0, then);

    public void SwitchExitAnimation() => Slide(Place.Left);

    public void SwitchEnterAnimation()
    {
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = Aside };
        Slide(Place.Center);
        Exposed();
    }

    /// <summary>One place to the right.</summary>
    public void Back()
    {
        ClearToggleData();
        // From Left it goes to Center, from Center to Right and out of sight; beyond that there is
        // no place.
        if (_slidingPositionState == Place.Right)
            YLog.Error("a page on the right can't go back");
        else
            Slide(_slidingPositionState + 1);
    }

    void Slide(Place to)
    {
        // Set before the movement, so a Back during the slide counts from the goal.
        _slidingPositionState = to;
        SceneObject.SetActive(true);
        Get<CanvasGroup>().Alpha = 1;
        // A slide still running would pull against the new one and switch the page by its own goal
        // at the end.
        Transform.KillTweens();
        Ease(Rect.TweenAnchoredX(((int)to - 1) * Aside, SlideSeconds), "AnswerSlidingCurve")
            .OnComplete(() => SceneObject.SetActive(to == Place.Center));
    }

    void Fade(float from, float to, Action then)
    {
        var group = Get<CanvasGroup>();
        group.Alpha = from;
        Ease(group.TweenAlpha(to, FadeSeconds), "AlphaCurve").OnComplete(() => then?.Invoke());
    }

    Tween Ease(Tween tween, string curve) => _curve != null && _curve.TryGetValue(curve, out var found) ? tween.SetEase(found) : tween;

    void Exposed() => BusinessTrackHelper.ExposePage(
        new BusinessTrackHelper.Builder().SetPage(PageName).SetParam("Question" + pageTrackIndex, _questionId).SetParam("is_abnormal", "0"));
}

public class NewUserAnswerToggleMono : Behaviour
{
    [Runtime] public Toggle Toggle;
    [Runtime] public Label ToggleText;
    [Runtime] public int ToggleIndex;
    [Runtime] public Item Model;
    [Runtime] public bool IsSelected;

    public void InitText(Toggle toggle, int index, Item option, bool isOn)
    {
        (Toggle, ToggleIndex, Model) = (toggle, index, option);
        ToggleText = toggle.SceneObject.GetInChildren<Label>(true);
        ToggleText.Text = option.option_text;
        // Without notice, so filling in doesn't count as an answer.
        toggle.SetWithoutNotice(isOn);
        SetSelected(isOn);
    }

    public void SetSelected(bool isOn)
    {
        IsSelected = isOn;
        ToggleText.Color = Color.Parse(isOn ? "#ffffff" : "#0B0B0B");
    }
}
