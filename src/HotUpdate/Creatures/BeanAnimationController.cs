/*
 * Plays one clip at a time on a creature and runs callbacks at its start and end. An id goes
 * through BeanManager.SearchData to Switch, which stores state and callbacks, writes the events
 * into the clip and calls Play, at once or after a delay. The clip's events come back to
 * OnMoveStart, OnMoveEnd and OnAnimEnd by name, and the end callback often switches again. One of
 * the Init methods has to come first, since Begin fetches the ClipPlayer. LateUpdate measures the
 * charge and stretches the jump.
 */
using System;
using System.Numerics;
using static BeanManager;

/// <summary>Moves one creature's body: plays a movement, then what comes after it.</summary>
public class BeanAnimationController : Behaviour
{
    /// <summary>
    /// A scale this close to 1 counts as 1: 1.05 changes nothing, 1.4 does.
    /// </summary>
    const float Least = .1f;

    /// <summary>Of the creature's entity; empty outside a room.</summary>
    [Runtime] public string UID = "";
    /// <summary>
    /// baseState is the kind of movement to settle into after appearing; the other two follow each
    /// Switch.
    /// </summary>
    [Runtime] public AniState previousState, currentState = AniState.Appear, baseState;
    [Runtime] public AnimationClip currentClip;
    /// <summary>
    /// chargeTime grows during ChargeLoop. SetPositionScaleByChargeTime turns it into jumpScale: 1
    /// gives 1.4, and from 2.5 on it stays at 2.
    /// </summary>
    [Runtime] public float moveScale = 1, jumpScale = 1, chargeTime;
    [Runtime] public AudioSource audioSource;
    [Runtime] public AudioClip audioClip;

    /// <summary>Noted by whoever leads the creature.</summary>
    [Runtime] public bool inRVOClick, isInGroupMove, isPlayAudio;

    readonly BeanManager manager = BeanManager.Instance;
    AssetHandleWrapperPool ahwPool = new();
    ClipPlayer _animation;
    /// <summary>
    /// The move callbacks last until SetMoveEvent is called again, while _animStart and _animEnd
    /// are replaced by each Switch. The stash keeps a copy of those two across a switch.
    /// </summary>
    Action _moveStart, _moveEnd, _animStart, _animEnd, _animStartStash, _animEndStash;
    /// <summary>
    /// The timer of a delayed start, kept so that the next Switch can cancel it.
    /// </summary>
    int waiting;

    Transform Around => Transform.Parent != null ? Transform.Parent : Transform;

    public void Init(AniState state, bool playSound)
    {
        Begin(state);
        // The end callback reads baseState only when the appearing is over, so a Reborn in the
        // meantime still decides what follows.
        SwitchStateByID_CallBack(manager.GetRandomIDByState(AniState.Appear), null, () => SwitchRandom(baseState), false);
        manager.PlayVFX_Appear(Around, playSound);
    }

    /// <summary>
    /// As above, but afterwards this very id plays, and its kind becomes the base state.
    /// </summary>
    public void Init(long id)
    {
        Begin(GetAniState(id));
        SwitchStateByID_CallBack(manager.GetRandomIDByState(AniState.Appear), null, () => SwitchStateByID(id, false), false);
    }

    /// <summary>
    /// Plays a movement of the given state itself, without appearing first, and with the effect of
    /// disappearing. The callback hangs on the end event of that clip.
    /// </summary>
    public void InitWithCallback(AniState state, Action callback)
    {
        Begin(state);
        SwitchStateByID_CallBack(manager.GetRandomIDByState(state), null, callback, false);
        manager.PlayVFX_Disappear(Around, true);
    }

    // The model may have been somebody else's before.
    void Begin(AniState state)
    {
        baseState = state;
        (inRVOClick, isInGroupMove, chargeTime) = (false, false, 0);
        ReSetPositionScale();
        StopCharging();
        _animation = SceneObject.GetOrAdd<ClipPlayer>();
        _animation.PlayOnAwake = false;
    }

    /// <summary>It comes anew, unless it has only just come.</summary>
    public void Reborn(AniState state)
    {
        // Just after appearing it goes straight to the new state. While it is still appearing,
        // setting baseState can be enough, as the callback from Init reads it. Otherwise it
        // appears again first.
        baseState = state;
        if (previousState == AniState.Appear)
            SwitchRandom(state);
        else if (currentState != AniState.Appear)
            SwitchStateByID_CallBack(manager.GetRandomIDByState(AniState.Appear), null, () => SwitchRandom(baseState), false);
    }

    void SwitchRandom(AniState state) => SwitchStateByID(manager.GetRandomIDByState(state), false);

    public void SwitchStateByID(long id, bool randomDelay) => SwitchStateByID_CallBack(id, null, null, randomDelay);

    public void SwitchStateByID_CallBack(long id, Action start, Action end, bool randomDelay)
    {
        // State 0 means the id is unknown: what plays now goes on, and the new callbacks are not
        // taken over.
        var state = manager.SearchData(id, out var clip);
        if (state != 0)
            Switch(state, clip, start, end, randomDelay);
        // 0 is what a page that has just closed has for everything.
        else if (id != 0 && manager.ConfDic != null)
            YLog.Error($"no animation {id}");
    }

    /// <summary>Afterwards it does what it did before, and what was to follow that follows.</summary>
    public void SwitchStateByIDAndStashEvents(long id, bool randomDelay)
    {
        // Has to come before the switch, which overwrites both callbacks.
        StashAnimEvents();
        // The state is remembered, not the clip. If a poke interrupts Idle, then at its end the
        // stashed end callback runs first, and after it some Idle clip starts with the stashed
        // callbacks.
        var before = currentState;
        SwitchStateByID_CallBack(id, null, () =>
        {
            _animEndStash?.Invoke();
            SwitchStateByID_CallBack(manager.GetRandomIDByState(before), _animStartStash, _animEndStash, false);
        }, randomDelay);
    }

    public void SwitchToBaseIdle() => SwitchStateByID(BaseIdle, false);
    public AniState GetAniState(long id) => manager.SearchData(id, out _);
    public void SetMoveEvent(Action start, Action end) => (_moveStart, _moveEnd) = (start, end);
    public void StashAnimEvents() => (_animStartStash, _animEndStash) = (_animStart, _animEnd);
    public void PopAnimEvents() => (_animStart, _animEnd) = (_animStartStash, _animEndStash);

    /// <summary>The longer it was charged, the higher it jumps.</summary>
    public void SetPositionScaleByChargeTime() => (moveScale, jumpScale) = (1, 1 + MathF.Min(.4f * chargeTime, 1));

    public void ReSetPositionScale() => (moveScale, jumpScale) = (1, 1);

    void Switch(AniState state, AnimationClip clip, Action start, Action end, bool randomDelay)
    {
        (previousState, currentState, currentClip, _animStart, _animEnd) = (currentState, state, clip, start, end);
        // A start still waiting from an earlier switch would play the new clip a second time and
        // repeat its start callback.
        Timers.Cancel(waiting);
        if (clip == null)
        {
            YLog.Error($"{state} is null");
            return;
        }
        // The events must be in the clip before it plays, or its end would not be told.
        SetEvents(clip, state);
        // Leaving ChargeLoop ends its sound here, and entering it again does not leave two loops
        // sounding.
        StopCharging();
        if (state == AniState.ChargeLoop)
            audioSource = SoundPlay.PlaySFX(manager.GetAudioClipRes(BeanFXHelper.audio_Charge), true);
        if (!randomDelay)
        {
            Play();
            return;
        }
        // Waits between nothing and one clip length, so creatures that switch together do not move
        // in step. What played before goes on until then.
        waiting = Timers.After(Random.Shared.NextSingle() * clip.Length, () =>
        {
            // The creature may have been destroyed while the timer ran.
            if (this == null)
                return;
            if (currentClip == null)
                YLog.Error($"{currentState} is null");
            else
                Play();
        });
    }

    void Play()
    {
        if (_animation != null)
        {
            // A clip is added to the player under its name only once, since the same ones come
            // again and again.
            if (_animation[currentClip.Name] == null)
                _animation.Add(currentClip, currentClip.Name);
            _animation.Clip = currentClip;
            // Else what played before would still tell of its end.
            _animation.Stop();
            _animation.Play();
        }
        _animStart?.Invoke();
    }

    /// <summary>Clips are everybody's: the events of a state are always the same.</summary>
    static void SetEvents(AnimationClip clip, AniState state)
    {
        // A Move clip has to bring two events, whose times mark leaving the ground and landing.
        // With events at 0.2 and 0.7 and a length of 1, it ends up with OnMoveStart at 0.2,
        // OnMoveEnd at 0.7 and OnAnimEnd at 1.
        var events = clip.Events;
        if (state == AniState.Move && events.Count >= 2)
        {
            // Read before Clear, which would lose them.
            var (off, down) = (events[0].Time, events[1].Time);
            // Already rewritten by an earlier switch, perhaps of another creature.
            if (events.Count == 3 && events[0].Function == nameof(OnMoveStart) && events[2].Function == nameof(OnAnimEnd))
                return;
            events.Clear();
            events.Add(new(off, nameof(OnMoveStart)));
            events.Add(new(down, nameof(OnMoveEnd)));
        }
        else
        {
            events.Clear();
        }
        events.Add(new(clip.Length, nameof(OnAnimEnd)));
    }

    /// <summary>
    /// These three are reached through the names that SetEvents writes into the clip.
    /// </summary>
    public void OnMoveStart() => _moveStart?.Invoke();
    public void OnMoveEnd() => _moveEnd?.Invoke();
    public void OnAnimEnd() => _animEnd?.Invoke();

    public void SetAnimationSpeed(float speed)
    {
        // The speed belongs to the state playing now, so with none there is nothing to set.
        if (_animation == null || _animation.Current is not { } state)
            return;
        state.Speed = speed;
        _animation.Play();
    }

    public void StopAnimation()
    {
        if (_animation != null)
            _animation.Stop();
    }

    public void PlayAnimation()
    {
        if (_animation != null)
            _animation.Play();
    }

    void StopCharging()
    {
        if (audioSource != null)
            SoundPlay.StopSFX(audioSource);
        // Forgotten once stopped, so a second call does nothing.
        audioSource = null;
    }

    // After the movement of this frame has been put on the body.
    void LateUpdate()
    {
        if (currentState == AniState.ChargeLoop)
        {
            chargeTime += Time.Delta;
        }
        else if (currentState == AniState.ChargeEnd)
        {
            // Multiplies the positions in place, so the clip has to write them anew before each
            // LateUpdate. Otherwise a factor of 1.4 would be 1.96 after two frames.
            ScalePositions();
            // The charge is used up on the first frame of ChargeEnd, so
            // SetPositionScaleByChargeTime has to be called before that.
            chargeTime = 0;
        }
    }

    void ScalePositions()
    {
        bool isWide = MathF.Abs(moveScale - 1) > Least, isHigh = MathF.Abs(jumpScale - 1) > Least;
        if (!isWide && !isHigh)
            return;
        // moveScale stretches x and z, jumpScale the height: with 1 and 1.4 the factor is (1, 1.4,
        // 1).
        var scale = new Vector3(isWide ? moveScale : 1, isHigh ? jumpScale : 1, isWide ? moveScale : 1);
        Transform.LocalPosition *= scale;
        if (Transform.ChildCount >= 2)
            for (int i = 0; i < Transform.ChildCount; i++)
                Transform.GetChild(i).LocalPosition *= scale;
    }

    /// <summary>Its own voice, which one feels a little, too.</summary>
    public void PlayMusic()
    {
        // Once found, the voice is kept in audioClip and later calls skip the search.
        if (audioClip != null)
        {
            Speak();
            return;
        }
        // Without a UID or room data it falls back to the poke sound. Data with an empty path
        // leaves the creature silent, without vibration.
        var data = string.IsNullOrEmpty(UID) ? null : RoomMgr.Instance.ECSRoomWorld?.GetCPlimmoData(RoomEntityFactory.GetObjectIdByUID(UID), RoomEntityFactory.GetSpaceIdByUID(UID));
        if (data == null)
        {
            audioClip = manager.GetAudioClipRes(BeanFXHelper.audio_Poke);
            Speak();
        }
        else if (data.GetAudioPath() is { Length: > 0 } path)
        {
            ahwPool.LoadAssetAsync<AudioClip>(path, clip =>
            {
                // A voice that fails to load is replaced by the poke sound, which is then kept.
                audioClip = clip != null ? clip : manager.GetAudioClipRes(BeanFXHelper.audio_Poke);
                Speak();
            });
        }
    }

    void Speak()
    {
        // Without a clip there is still the vibration.
        if (audioClip != null)
            SoundPlay.PlaySFX(audioClip);
        VibrateNativeService.RequestVibrateService(VibrateNativeService.VibrateStrength.StrengthOneForSlight);
    }

    /// <summary>
    /// A child that is not found is passed on as null; the routine then logs it and runs the
    /// callback at once.
    /// </summary>
    public void InlayAppear(SceneObject parent, Vector3 start, Vector3 end, Action callback) =>
        StartRoutine(manager.InlayAppear(parent, ChildOf("tdbody_point"), ChildOf("tdprops_point"), start, end, callback));

    SceneObject ChildOf(string name) => Transform.FindDeep(name) is { } child ? child.SceneObject : null;

    /// <summary>
    /// The charging sound loops, so it would go on after the creature is switched off.
    /// </summary>
    void OnDisable() => StopCharging();

    void OnDestroy()
    {
        ahwPool.Destroy();
    }
}
