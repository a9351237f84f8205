/*
 * Lets the user judge another character's answer with a thumb up or down and shows how many votes
 * of both kinds there are. Begin hands over the core, the judged character and its number text,
 * wires the buttons and puts the view back to its unvoted look. A click goes through Vote to the
 * server together with the character's seat, and a first vote also flips the thumbs and plays the
 * effects. The counts are not added up here: a caller brings them in through ThumbCount.
 */
namespace VoiceRooms;

/// <summary>Thumbs in place of somebody's number: one vote for each answer, and how many others have given theirs.</summary>
public class MedEvaluationPanel : UIItemViewRef<APP.MedEvaluationPanelRef>
{
    const float Grown = 1.6f, Growing = 0.4f, Fading = 0.2f, UntilHearts = 0.2f;

    MedCore core;
    MedCharacter character;
    MedAnwserTextToUI AnwserTextToUI;

    /// <summary>The user has voted here.</summary>
    bool isOn;

    /// <summary>
    /// Must run before a click can be handled, since the handlers read core and character. Call it
    /// once for a panel, because OnClick.Add adds another handler with each call.
    /// </summary>
    public void Begin(MedCore core, MedCharacter character, MedAnwserTextToUI number)
    {
        (this.core, this.character, AnwserTextToUI) = (core, character, number);
        Get<Canvas>().Camera = MedCore.CurMap.CamController.mainCamera;
        viewRef.BtnThumbUp.OnClick.Add(OnThumbUp);
        viewRef.BtnThumbDown.OnClick.Add(OnThumbDown);
        EventTriggerListener.Get(viewRef.WhiteSpace.SceneObject).onDown = OnWhiteSpacePointerDown;
        ResetPanel();
    }

    /// <summary>The number comes back, unless the press is a long one.</summary>
    void OnWhiteSpacePointerDown()
    {
        AnwserTextToUI.RevertNumber();
        core.Answers.Raycast();
    }

    public void ResetPanel()
    {
        isOn = false;
        Show(viewRef.BtnThumbUp, viewRef.BtnThumbUpOn, false, true);
        Show(viewRef.BtnThumbDown, viewRef.BtnThumbDownOn, false, true);
        viewRef.TxtThumbUpCount.Text = viewRef.TxtThumbDownCount.Text = "0";
        viewRef.PanelThumbUpCount.Alpha = viewRef.PanelThumbDownCount.Alpha = 0;
    }

    static void Show(Button thumb, SceneObject chosen, bool isChosen, bool isOpen)
    {
        chosen.SetActive(isChosen);
        thumb.SceneObject.SetActive(!isChosen);
        thumb.Interactable = isOpen;
    }

    void OnEnable()
    {
        foreach (var thumb in new[] { viewRef.ThumbUpRoot, viewRef.ThumbDownRoot })
        {
            // Starting from zero size makes the thumbs pop up whenever the panel is enabled;
            // OutBack overshoots 1.6 a little before settling there.
            thumb.LocalScale = default;
            thumb.TweenScale(Grown, Growing).SetEase(Ease.OutBack);
        }
    }

    void OnThumbUp() => Vote(true);

    void OnThumbDown() => Vote(false);

    void Vote(bool isThumbUp)
    {
        if (!core.CharacterMgr.MyIsPlayers)
            return;
        if (!isOn)
            SetBtnThumbOn(isThumbUp);
        core.Net.SendLikeOrTrample(isThumbUp, character.SeatIndex);
    }

    void SetBtnThumbOn(bool isThumbUp)
    {
        isOn = true;
        core.SoundMgr.PlaySfxByKey("sound_med_like");
        Show(viewRef.BtnThumbUp, viewRef.BtnThumbUpOn, isThumbUp, false);
        Show(viewRef.BtnThumbDown, viewRef.BtnThumbDownOn, !isThumbUp, false);
        if (isThumbUp)
            core.PlayEffect("vfx_thumbup_01", default, 2, viewRef.ThumbUpRoot, 0.004f);
        // The place is read now, not in the callback, so the effect appears where the character
        // stood at the vote even if it moves during the 0.2 seconds.
        var place = character.Avatar.Transform.Position;
        core.Life.After(isThumbUp ? UntilHearts : 0, () => core.PlayEffect(isThumbUp ? "vfx_valuation_up01" : "vfx_valuation_down01", place, 3));
    }

    /// <summary>
    /// The text changes at once while the plate fades, so a count that falls to 0 still reads "0"
    /// as it disappears.
    /// </summary>
    public void ThumbCount(int count, bool isThumbUp)
    {
        (isThumbUp ? viewRef.TxtThumbUpCount : viewRef.TxtThumbDownCount).Text = count.ToString();
        (isThumbUp ? viewRef.PanelThumbUpCount : viewRef.PanelThumbDownCount).TweenAlpha(count > 0 ? 1 : 0, Fading);
    }

    /// <summary>After coming back: who has voted can't do it again.</summary>
    public void SetEnable(bool enable) => isOn = !enable;
}
