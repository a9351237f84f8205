/*
 * Shows a question with its title, colours and pictures, and lets the arrow ask for another. What
 * a tap does comes with the data of ShowBubble; the buttons are hooked up once and read the latest
 * data. The arrow turns if the owner's callback says that a question is on its way, and stops with
 * the next ShowBubble, HideRefreshingEffect or HideBubble.
 */
using System;
using System.Numerics;
using App.Common.Localization;
using Extension;

/// <summary>A question over the user's avatar. The arrow asks for another one.</summary>
public class TabQuestionBubble : Behaviour
{
    const float ShowSeconds = 0.5f, TurnSeconds = 1;

    /// <summary>
    /// OnRefreshImageClicked answers whether a request has started. The two keys are translated
    /// here, and the two colours are text that may fail to parse.
    /// </summary>
    public record BubbleInitData(
        bool IsNewUser, Action OnBubbleClicked, Action OnCloseImageClicked, Func<bool> OnRefreshImageClicked, string CustomIcon, string TittleKey, string ContentKey, string TittleBgColor, string MidCricleColor,
        string CustomBg);

    public SceneObject bg;
    public Image tittleBg, tittleIcon;
    public Label tittleText, contentText, newUserTipsText;
    public Button refreshBtn, closeBtn;

    /// <summary>
    /// Null until the first ShowBubble, and kept after hiding.
    /// </summary>
    BubbleInitData data;
    /// <summary>
    /// Not null while the arrow turns.
    /// </summary>
    Tween spin;

    void Awake()
    {
        bg.Get<Button>().OnClick.Add(() => data?.OnBubbleClicked());
        closeBtn.OnClick.Add(() => data?.OnCloseImageClicked());
        refreshBtn.OnClick.Add(() =>
        {
            if (data?.OnRefreshImageClicked() == true)
                ShowRefreshingEffect();
        });
        bg.SetActive(false);
    }

    public void ShowBubble(BubbleInitData question)
    {
        data = question;
        // A new question may be the answer to the arrow, so its turning ends here.
        HideRefreshingEffect();
        newUserTipsText.SceneObject.SetActive(question.IsNewUser);
        newUserTipsText.Text = Word("map_new_user_guide_step_4_44");
        (tittleText.Text, contentText.Text) = (Word(question.TittleKey), Word(question.ContentKey));
        // A missing or unreadable colour gives white. The background below is instead left in the
        // colour it has.
        tittleBg.Color = Color.TryParse(question.TittleBgColor, out var colour) ? colour : Color.White;
        if (Color.TryParse(question.MidCricleColor, out var paper))
            bg.Get<Image>().Color = paper;
        _ = bg.Get<Image>().LoadImageFromUrlAsync(question.CustomBg, isShowDefaultImage: false);
        tittleIcon.SceneObject.SetActive(!string.IsNullOrEmpty(question.CustomIcon));
        if (!string.IsNullOrEmpty(question.CustomIcon))
            _ = tittleIcon.LoadImageFromUrlAsync(question.CustomIcon);
        bg.SetActive(true);
        Layout.Rebuild(bg.Rect);
        bg.Transform.KillTweens();
        // Starts at 0.4 of its size and springs to full, also when a refresh replaces a question
        // already open.
        bg.Transform.LocalScale = new(0.4f);
        bg.Transform.TweenScale(1, ShowSeconds).SetEase(Ease.OutBack);
    }

    static string Word(string key) => string.IsNullOrEmpty(key) ? "" : LanguageManager.Instance.GetStringForKey(key);

    public void HideBubble()
    {
        HideRefreshingEffect();
        bg.Transform.KillTweens();
        bg.SetActive(false);
    }

    void ShowRefreshingEffect()
    {
        // A second effect on the same arrow would work against the first.
        if (spin != null)
            return;
        var arrow = refreshBtn.Transform;
        // One full turn a second, without end. The arrow is named as target so that KillTweens on
        // it finds this tween, which otherwise knows just the callback.
        spin = Tween.To(() => 0f, turn => arrow.LocalEuler = new(0, 0, turn), -360, TurnSeconds).SetTarget(arrow).SetLoops(-1);
    }

    public void HideRefreshingEffect()
    {
        // Cleared so that the next refresh can start a new turn.
        spin = null;
        refreshBtn.Transform.KillTweens();
        // Stopping leaves the arrow at whatever angle it had reached, so it is set upright again.
        refreshBtn.Transform.LocalEuler = Vector3.Zero;
    }
}
