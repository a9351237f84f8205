/*
 * Shows the singer's name plate and arrow over the stage, and connects the tuning controls where
 * the view has them. SetData hides plate and arrow and then listens: KTVEnterGame fills or hides
 * the plate, MedUpdateSelectPlayer moves the arrow. Tune ties buttons, toggles and sliders to the
 * state controller, the singer and the ladder of the mouth. What is heard hangs on the lifetime in
 * shown, which OnClose ends.
 */
using System;
using System.Collections.Generic;

namespace VoiceRooms;

/// <summary>Over the stage: the singer's name, an arrow to whoever is meant, and for the workshop what tunes mouth and body.</summary>
public class KTVEffectPanel : UIPanelViewRef<APP.KTVEffectPanelRef>
{
    const float Fading = 0.2f;

    readonly List<KTVNameBg> listName = [];

    /// <summary>Lasts as long as one opening.</summary>
    Lifetime shown;
    /// <summary>
    /// Follows the button: Tune takes it from the singer at opening, and each click turns it round.
    /// </summary>
    bool isSeat;

    static KTVCore Core => KTVCore.Instance;
    static KTVCharacter Singer => Core.CharacterMgr.Character;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var life = this.Life.Instead(ref shown);
        listName.Clear();
        listName.Add(viewRef.KTVNameBg);
        viewRef.KTVNameBg.SceneObject.SetActive(false);
        viewRef.ImageArrow.SetActive(false);
        life.Hear(MsgType.KTVEnterGame, UpdateEnterGame);
        life.Hear<List<string>>(MsgType.MedUpdateSelectPlayer, UpdateSelectPlayer);
        Core.VoiceRoomManager?.SendQueryMicInfo(Core.NetMgr.OnMicUpdate);
        Tune(life);
    }

    public override void OnClose()
    {
        shown?.End();
        base.OnClose();
    }

    public void UpdateEnterGame()
    {
        // Goes on only with exactly one plate that still exists.
        if (listName is not [var name] || name == null)
            return;
        name.SceneObject.SetActive(false);
        // DestroyCharacter broadcasts KTVEnterGame after it has dropped the singer, so this branch
        // also clears the stage: the plate is off already, and the arrow follows.
        if (Singer is not { IsOnStage: true } singer)
        {
            viewRef.ImageArrow.SetActive(false);
            return;
        }
        // SetData uses the image and layout that the plate's Awake looks up, so the plate is
        // switched on first.
        name.SceneObject.SetActive(true);
        name.SetData(Core, singer);
    }

    /// <summary>There is only one to point at.</summary>
    public void UpdateSelectPlayer(List<string> people)
    {
        // The ids are not compared with the singer's: any entry in the list means the singer,
        // provided they are on stage.
        bool isMeant = people.Count > 0 && Singer is { IsOnStage: true };
        viewRef.ImageArrow.SetActive(isMeant);
        if (isMeant)
        {
            var follow = viewRef.ImageArrow.Get<UIFollowObject>();
            (follow.target, follow.change) = (Singer.Avatar.Transform, true);
        }
        viewRef.KTVNameBg.SetSelected(isMeant);
    }

    public KTVNameBg GetNameByUid(string uid) => listName.Find(name => name.GetUid() == uid);

    public void SetNameVisible(bool visible, bool isEcxptMe)
    {
        // With isEcxptMe the user's own plate is left as it is. FindAll gives a list of its own,
        // so the loop doesn't depend on listName staying unchanged.
        foreach (var name in listName.FindAll(name => name != null && !(isEcxptMe && DataManager.IsMe(name.GetUid()))))
        {
            // Switched on even for hiding, or the fade could not be seen. With visible false the
            // plate is on, fades to 0 in 0.2 seconds, and only then goes off.
            name.SceneObject.SetActive(true);
            name.SceneObject.GetOrAdd<CanvasGroup>().TweenAlpha(visible ? 1 : 0, Fading).OnComplete(() => name.SceneObject.SetActive(visible));
        }
    }

    void Tune(Lifetime life)
    {
        var (state, tuning) = (Core.KTVStateController, Transform.FindDeep("Tuning"));
        if (tuning == null)
            return;
        var seat = tuning.FindDeep("ButtonSeat");
        isSeat = Singer != null;
        ShowSeat();
        life.Hear(tuning.FindDeep("ButtonTest").Get<Button>().OnClick, () => Core.chorusController.Start());
        life.Hear(seat.Get<Button>().OnClick, () =>
        {
            isSeat = !isSeat;
            ShowSeat();
            if (isSeat)
                Core.CharacterMgr.CreateCharacter(null, null);
            else
                Core.CharacterMgr.DestroyCharacter();
            // CreateCharacter broadcasts this too, but while the old singer is gone and the new
            // one not yet set. This one comes after, so the plate finds the new singer.
            Messenger.Broadcast(MsgType.KTVEnterGame);
        });
        // The two shares add up to 1: a slider at 0.3 gives pitch 0.3 and volume 0.7.
        Bind(viewRef.SliderRate, state.normalizedPitchRate, x => (state.normalizedPitchRate, state.normalizedVolumeRate) = (x, 1 - x));
        // Only method 2 shows as on. Switching off writes 0, whatever the method was before.
        viewRef.ToggleMethod.SetWithoutNotice(state.normalizationMethod == 2);
        life.Hear(viewRef.ToggleMethod.OnValueChanged, on => state.normalizationMethod = on ? 2 : 0);
        viewRef.ToggleMethod3.SetWithoutNotice(state.useBlendTree);
        life.Hear(viewRef.ToggleMethod3.OnValueChanged, on =>
        {
            state.useBlendTree = on;
            Core.CharacterMgr.SwitchBodyAnimator(on);
        });
        // The mouth comes with the end of loading. Without it these sliders stay unbound.
        if (Singer is { Mouth.Ladder: { } mouth } singer)
        {
            // The place in the array is the index of the child that holds the slider. The entry
            // with null keeps the second child's place without binding it.
            Group(viewRef.SliderGroup, [(mouth.On, x => mouth.On = x), (0, null), (mouth.OffBalance, x => mouth.OffBalance = x), (mouth.NuanceBalance, x => mouth.NuanceBalance = x),
                (mouth.Triggers[0], x => mouth.Triggers[0] = x), (mouth.Triggers[1], x => mouth.Triggers[1] = x), (mouth.Triggers[2], x => mouth.Triggers[2] = x), (mouth.Triggers[3], x => mouth.Triggers[3] = x)]);
            Group(viewRef.GameObjectAnim, [(singer.animVoiceLimit, x => singer.animVoiceLimit = x), (singer.animLowLimit, x => singer.animLowLimit = x), (singer.animHighLimit, x => singer.animHighLimit = x), (state.animInterval, x => state.animInterval = x)]);
        }
        ShowValues();

        void ShowSeat() => seat.SceneObject.GetInChildren<Label>(true).Text = isSeat ? "下台" : "上台";

        void Group(SceneObject group, (float Now, Action<float> Set)[] values)
        {
            // Stops at the shorter of the two, so surplus values or children are left alone.
            for (int i = 0; i < values.Length && i < group.Transform.ChildCount; i++)
                if (values[i].Set is { } set)
                    Bind(group.Transform.GetChild(i).Get<Slider>(), values[i].Now, set);
        }

        void Bind(Slider slider, float now, Action<float> set)
        {
            // The slider shows the present value before anything listens, so opening the panel
            // writes nothing back.
            slider.SetWithoutNotice(now);
            life.Hear(slider.OnValueChanged, x =>
            {
                set(x);
                ShowValues();
            });
        }
    }

    void ShowValues()
    {
        UpdateParamLog();
        UpdateTip();
    }

    void UpdateParamLog()
    {
        var state = Core.KTVStateController;
        // Without a living mouth the text shows the values of a fresh ladder, which is kept
        // nowhere.
        var mouth = Singer?.Mouth.Alive()?.Ladder ?? new();
        viewRef.TextRate.Text = FormattableString.Invariant($"Pitch:{state.normalizedPitchRate}\nVolume:{state.normalizedVolumeRate}\nDurOn:{mouth.On}\nBalDurOff:{mouth.OffBalance}\nBalNuance:{mouth.NuanceBalance}\nViseme0:{mouth.Triggers[0]}\nViseme1:{mouth.Triggers[1]}\nViseme2:{mouth.Triggers[2]}\nViseme3:{mouth.Triggers[3]}");
    }

    void UpdateTip()
    {
        var state = Core.KTVStateController;
        viewRef.TextLog.Text = FormattableString.Invariant($"Pitch: {state.vPitch}\nVolume: {state.vVolume}\nNormal: {state.volumeNormalized}\nNormal: {state.spectrumNormalized}\nVoice: {Singer?.animVoiceLimit}\nLow: {Singer?.animLowLimit}\nHigh: {Singer?.animHighLimit}\nInterval: {state.animInterval}");
    }
}
