/*
 * Switches the parts of the sign-up stage on and off and starts their animations and sounds, step
 * by step, forward or back. A step sets what is visible with ShowOnly or ShowQuestions, starts
 * states through Play and clips through Sound. Two steps end by animation: PlayBirthdayAnimEnd and
 * page 1 of PlayAnswerAnimEnter store a callback, and NewUserEffectCalls passes the clip's event
 * to OnCardAnimEnd or OnQbtEnterEnd, which runs it. Delays counted in seconds go through After.
 * The camera moves apart from all this, by tweens.
 */
using System;
using System.Collections;
using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

namespace KivoroFramework;

/// <summary>
/// The stage of the sign-up: a card with name, gender and birthday, a little machine that takes it, a capsule that comes out with
/// each question, and the tags of the avatar that steps out of that.
/// </summary>
public partial class NewUserEffect : Behaviour
{
    const float CardTaken = 3.4f, AvatarShown = 1, CameraSeconds = .3f, CameraHeight = 1;

    public WorldLabel name, female, male, prefer, day, month, year, data;
    public SceneObject cam, card, cardchild, starteff, jiqi, jiqichild, dtbg, dtbgeff, qbt, qbtchild, loadingeff, bubbletextlist,
        bubbletext1, bubbletext2, bubbletext3;
    public SceneObject[] GenderRoot = [];
    public SceneObject BirthdayRoot;
    public AudioClip clickno, click, number, jiqistart, jiqicard, qbtenter, qbtfly, qbtloading, qbtdisapper;

    [Runtime] public Action cardAnimFinish, qbtEnterFinish;

    void Start()
    {
        // PrepareWheels does nothing as long as this is null, so the birthday step needs Start to
        // have run.
        numberWheelController = BirthdayRoot.GetInChildren<NumberWheelController>(true);
        var today = Time.Local;
        SetData($"{today.Year}/{today.Month}/{today.Day}");
        HideAllGenderObjects();
    }

    /// <summary>Some of its sounds have no end.</summary>
    void OnDisable() => AudioPlay.Instance.StopSFX();

    // The card.

    public void PlayNickNameAnim()
    {
        ShowOnly(card);
        EnableGenderInteraction(false);
    }

    public void PlayGenderAnim()
    {
        ShowOnly(card);
        Play(card, "step1");
        Play(starteff, "gender_start");
        Play(cardchild, "idle");
        // Loops until something calls StopSFX, such as a touched gender, the step back or the
        // birthday step.
        Sound(clickno, true);
        EnableGenderInteraction(true);
    }

    public void PlayGenderAnimBack()
    {
        ShowOnly(card);
        AudioPlay.Instance.StopSFX();
        Play(card, "step1back");
        Play(cardchild, "idle");
        EnableGenderInteraction(false);
    }

    /// <param name="born">What was chosen before the person went back; null at first.</param>
    public void PlayBirthdayAnimEnter(NewUserOnboardingModel.EBirthdayOrder order, DateTime? born = null)
    {
        ShowOnly(card);
        PrepareWheels(order, born);
        AudioPlay.Instance.StopSFX();
        Play(card, "step2");
        Play(cardchild, "idle");
        EnableGenderInteraction(false);
    }

    public void PlayBirthdayAnimBack()
    {
        ShowOnly(card);
        if (numberWheelController != null)
            numberWheelController.SetCanTouch(false);
        Play(card, "step2back");
        Play(cardchild, "idle");
        EnableGenderInteraction(true);
    }

    /// <summary>
    /// onComplete waits in cardAnimFinish until the clip of the leaving card calls OnCardAnimEnd.
    /// The card sound and the vibration come by time instead, 3.4 seconds from here.
    /// </summary>
    public void PlayBirthdayAnimEnd(Action onComplete)
    {
        cardAnimFinish = onComplete;
        if (numberWheelController != null)
            numberWheelController.SetCanTouch(false);
        ShowOnly(card);
        // ShowOnly has just hidden the machine, and here both have to be seen.
        jiqi.SetActive(true);
        Play(cardchild, "leave");
        Play(jiqichild, "jiqi_enter");
        After(CardTaken, () =>
        {
            Sound(jiqicard);
            VibrateNativeService.RequestVibrateService(VibrateNativeService.VibrateStrength.StrengthOneForSlight);
        });
    }

    /// <summary>The clip of the leaving card calls it.</summary>
    public void OnCardAnimEnd()
    {
        cardAnimFinish?.Invoke();
        Sound(jiqistart);
    }

    // The questions.

    public void PlayMyImageAnimEnter()
    {
        ShowOnly(jiqi);
        Play(jiqichild, "jiqi_idle");
    }

    /// <summary>
    /// Only page 1 keeps onComplete; the other pages don't call it. Page 3, for example, plays
    /// qbt3_enter and dtbg3 with the sound qbtfly. A page outside 1 to 4 hides the card, shows the
    /// question parts and starts no clip.
    /// </summary>
    public void PlayAnswerAnimEnter(int page, Action onComplete = null)
    {
        card.SetActive(false);
        ShowQuestions(false);
        if (page is < 1 or > 4)
            return;
        if (page == 1)
        {
            qbtEnterFinish = onComplete;
            jiqi.SetActive(true);
            Play(jiqichild, "jiqi_disappear");
        }
        else
        {
            jiqi.SetActive(false);
        }
        Play(qbtchild, $"qbt{page}_enter");
        Sound(page == 1 ? qbtenter : qbtfly);
        Play(dtbg, $"dtbg{page}");
    }

    /// <param name="page">That the person leaves.</param>
    public void PlayAnswerAnimBack(int page)
    {
        ShowQuestions(false);
        // Page 1 has no question before it. Leaving page 3 plays qbt2_enter, the entry of the page
        // before, and the dtbg state named dtbg3-1.
        if (page is < 2 or > 4)
            return;
        jiqi.SetActive(false);
        Play(qbtchild, $"qbt{page - 1}_enter");
        Sound(qbtfly);
        Play(dtbg, $"dtbg{page}-1");
    }

    /// <summary>The clip of the first capsule calls it.</summary>
    public void OnQbtEnterEnd()
    {
        var finish = qbtEnterFinish;
        // Cleared before the call, so that a repeated clip event runs nothing twice and the
        // callback can store a new one.
        qbtEnterFinish = null;
        finish?.Invoke();
    }

    // The avatar.

    public void PlayAvatarGenerating()
    {
        card.SetActive(false);
        jiqi.SetActive(false);
        ShowQuestions(true);
        Play(dtbg, "dtbg4_idle");
        Play(qbtchild, "qbt_loadingenter");
        Sound(qbtloading, true);
    }

    public void PlayAvatarReady(string tag1, string tag2, string tag3)
    {
        SetTagList(tag1, tag2, tag3);
        Play(qbtchild, "loading_disappear");
        // Ends the loop that PlayAvatarGenerating started. It has to come before the next sound,
        // which it would silence otherwise.
        AudioPlay.Instance.StopSFX();
        Sound(qbtdisapper);
        After(AvatarShown, () =>
        {
            card.SetActive(false);
            // ShowQuestions hides loadingeff and bubbletextlist, so they are switched on only
            // after it.
            ShowQuestions(false);
            loadingeff.SetActive(true);
            bubbletextlist.SetActive(true);
        });
    }

    // The camera goes down, so that the name goes up above the keyboard.

    public void PlayCamUPAnim(float pixels, Action onComplete)
    {
        // Stays 0 without an orthographic camera; the tween then goes to the present height and
        // still calls onComplete.
        float way = 0;
        if (Camera.Main is { Orthographic: true } camera)
            way = camera.ScreenToWorld(new(0, pixels, 0)).Y - camera.ScreenToWorld(default).Y;
        else
            YLog.Error("Camera.main == null || !Camera.main.orthographic");
        // The difference of two screen points cancels the camera's own position. With 10 world
        // units over 2000 pixels, 400 pixels make 2 units, and a camera at 1 goes to -1. The way
        // is taken from the present height, so a second call goes further down.
        MoveCamera(cam.Transform.LocalPosition.Y - way, onComplete);
    }

    public void PlayCamDefaultAnim(Action onComplete = null) => MoveCamera(CameraHeight, onComplete);

    void MoveCamera(float height, Action onComplete)
    {
        // A tween still under way would pull the camera to its old goal at the same time.
        cam.Transform.KillTweens();
        cam.Transform.TweenLocalPosition(cam.Transform.LocalPosition with { Y = height }, CameraSeconds)
            .SetEase(Ease.OutQuad).OnComplete(() => onComplete?.Invoke());
    }

    void ShowOnly(SceneObject shown)
    {
        // Only a part in this list can be shown here; with another one the whole list is hidden.
        foreach (var part in (ReadOnlySpan<SceneObject>)[card, jiqi, qbt, dtbg, dtbgeff, loadingeff, bubbletextlist])
            part.SetActive(part == shown);
    }

    /// <summary>
    /// Leaves card and jiqi to the caller.
    /// </summary>
    void ShowQuestions(bool isGenerating)
    {
        qbt.SetActive(true);
        dtbg.SetActive(true);
        dtbgeff.SetActive(isGenerating);
        loadingeff.SetActive(false);
        bubbletextlist.SetActive(false);
    }

    /// <summary>
    /// Starts at the beginning even when the state is already playing. The Animator has to sit on
    /// the part itself.
    /// </summary>
    static void Play(SceneObject part, string state) => part.Get<Animator>().Play(state, 0, 0);

    static void Sound(AudioClip clip, bool loops = false) =>
        AudioPlay.Instance.PlaySFX(clip, loops, 0, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK);

    /// <summary>
    /// Each call has its own routine, so several waits can run side by side.
    /// </summary>
    void After(float seconds, Action action)
    {
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return new WaitSeconds(seconds);
            action();
        }
    }
}

/// <summary>Beside the players whose clips tell the stage how far they are.</summary>
public class NewUserEffectCalls : Behaviour
{
    /// <summary>
    /// Has to be set before a clip calls, as both methods use it directly.
    /// </summary>
    public NewUserEffect effect;

    public void OnCardAnimEnd() => effect.OnCardAnimEnd();

    public void OnQbtEnterEnd() => effect.OnQbtEnterEnd();
}
